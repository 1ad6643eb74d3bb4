using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>The agent of a unit. It walks in Game time, so it follows pause, slow motion and the battle's speed.</summary>
public sealed class AdvancedAgentPath : PathAgent
{
    protected override void Move(float seconds) => base.Move(Time.deltaTimeGame);
}
