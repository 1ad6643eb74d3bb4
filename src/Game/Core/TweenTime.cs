using Engine;

namespace Game.Runtime.Core;

/// <summary>Moves all tweens that follow the game's time. The scene needs exactly one.</summary>
public sealed class TweenTime : Component, IStep
{
    public void Step() => Tweens.Update(Time.deltaTimeTween, Time.unscaledDeltaTimeTween);
}
