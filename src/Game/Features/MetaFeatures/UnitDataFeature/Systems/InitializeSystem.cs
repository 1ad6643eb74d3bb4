/*
 * Starts the filling of the unit catalogue. For each start-up entity that asks, Execute creates
 * one request per unit kind, fifteen in all, and moves the start-up from asking to initializing.
 * The parser systems answer the requests in their own Execute and report completion on an entity
 * marked as initializing.
 */
namespace Game.Runtime.Features.MetaFeatures.UnitDataFeature.Systems;

/// <summary>Asks for every kind of unit when the start-up asks for the catalogue.</summary>
public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<MetaEntity> requests = contexts.meta.GetGroup(MetaMatcher.RequestMetaDataUnitsInitialize);

    public void Execute()
    {
        foreach (var startUp in requests.GetEntities())
        {
            // Each request needs an entity of its own, because the parser that answers it destroys
            // that entity. A second request on it would be lost, and so would the start-up if it
            // carried one.
            contexts.meta.CreateEntity().isRequestUnitPlayerSwordsmanDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitPlayerArcherDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitPlayerMageDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitPlayerPikemanDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemySwordsmanDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyArcherDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyGolemDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyIncorporealDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyCatapultDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemySlimeDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyWolfDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyAntiInfantryCatapultDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyNecromancerDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyShieldDataInitialize = true;
            contexts.meta.CreateEntity().isRequestUnitEnemyShamanDataInitialize = true;
            // Clearing the request keeps the next Execute from asking for everything again.
            startUp.isRequestMetaDataUnitsInitialize = false;
            startUp.isMetaDataUnitsInitialization = true;
        }
    }
}
