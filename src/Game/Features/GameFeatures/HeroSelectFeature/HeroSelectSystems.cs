using Game.Runtime.Features.GameFeatures.HeroSelectFeature.Systems;

namespace Game.Runtime.Features.GameFeatures.HeroSelectFeature;

/// <summary>
/// Which heroes wait for an order. The squad bar asks for one at a time; whoever taps a hero or its tile goes through the bar.
/// </summary>
public sealed class HeroSelectSystems : Feature
{
    public HeroSelectSystems(Contexts contexts)
    {
        Add(new HeroSelectionEventCleanupSystem(contexts));
        Add(new RegularUnitSelectionControlSystem(contexts));
        Add(new SelectHeroSystem(contexts));
        Add(new SelfSelectHeroSystem(contexts));
        Add(new DeselectHeroOnDeactivateSystem(contexts));
        Add(new SelectHeroOnActivateSystem(contexts));
        Add(new DeselectHeroOnAppStateSystem(contexts));
        Add(new DeselectHeroSystem(contexts));
        Add(new SelfDeselectHeroSystem(contexts));
        Add(new OnPlayerUnitSelectHighlight(contexts));
        Add(new BuildingsHighlightSystem(contexts));
        Add(new TilesHighlightSystem(contexts));
    }
}
