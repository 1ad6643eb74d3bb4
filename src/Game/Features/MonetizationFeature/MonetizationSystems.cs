namespace Game.Runtime.Features.MonetizationFeature;

/// <summary>Advertisements, the store of the platform and reports about play.</summary>
public sealed class MonetizationSystems : Feature
{
    public MonetizationSystems(Contexts contexts)
    {

    }
}
