/*
 * Compares the order in which the game's systems are registered with lists written out by hand.
 * The whole tree of systems is built once, on first use, and Nested flattens it into an array of
 * all lists within it. Each row of the theory then picks one list by the end of its type name,
 * Members puts its systems into one sequence, and their names are compared with the row. The
 * systems are only constructed and looked at; the test itself runs none of their steps.
 */
using System.Reflection;
using Game.Runtime.Core;

namespace Game.Tests.Core;

/// <summary>Who comes first decides who sees whose requests and events in a frame, so a list is changed only on purpose: here, too.</summary>
public class SystemOrderTests
{
    /// <summary>
    /// The first argument is the end of a type's full name, with as much of the namespace as it
    /// takes to be unique: IslandSystems is found under MetaSystems and under GameSystems, so the
    /// row for the former begins with "MetaFeatures.IslandFeature". The second names the direct
    /// members only. A list within a list is a single name there, and what it holds is compared
    /// only if it has a row of its own, as HealthSystems has and AiSystems has not. Whoever adds,
    /// removes or moves a system has to change the row of the list that holds it.
    /// </summary>
    [Theory]
    [InlineData("GameCoreSystems",
        "AppStateSystems InputSystems PlayerControlSystems MetaSystems GameSystems UISystems CameraSystems FeedbackSystems MonetizationSystems")]
    [InlineData("AppStateSystems",
        "InitializeSystem AppStateEventCleanupSystem AppStateDelaySystem SetAppStateSystem BootstrapStartSystem BootstrapCompleteSystem")]
    [InlineData("InputSystems", """
        CleanupEventsSystem BootstrapInputSystem TouchDetectSystem InputSwipeSystem CleanupSwipeEventsSystem InputSwipeBeganSystem
        InputSwipeProcessSystem InputSwipeEndSystem InputEventSystems
        """)]
    [InlineData("PlayerControlSystems", """
        PlayerControlBegunTouchReactSystem PlayerControlDelayReactSystem CreateCommandOnTouchEndSystem RaycastCommandHitSystem
        ResolveHitToGameEntitySystem CommandHandleConsumableTileTargetSystem CommandHandleConsumableMonasteryTargetSystem
        CommandHandleBuildingSelectSystem CommandHandleHeroSelectSystem CommandHandleTileSelectSystem CommandHandleEmptyClickSystem
        PlayerCommandCleanupSystem
        """)]
    [InlineData("MetaSystems", """
        MetaDataInitializeSystem MetaDataInitializeCompletedSystem TaskSystems BattleEnergySystems RewardSystems WalletSystems
        ConsumablesSystems IslandSystems IslandsGearSystems UserContentSystems UnitsDataSystems InitializeTutorialMetaSystem
        DamageOverTimeSystems BurningTileSystems MetaEventSystems MetaCleanupSystems
        """)]
    [InlineData("TaskSystems", """
        InitializeSystem TaskEventCleanupSystem CompleteTaskOpenGameSystem CompleteTaskKillEnemySystem CompleteTaskSpendCurrencyGameSystem
        CompleteTaskSquadAbilitySystem CompleteTaskSquadHealSystem CompleteTaskSquadHireSystem CompleteTaskWinBattleGameSystem
        CompleteTaskGainManaSystem CompleteTaskSquadBattleUpgradeSystem CompleteTaskSquadMetaUpgradeSystem TaskListRemainingTimeCounterSystem
        TaskListSetNewTasksSystem TaskCounterSystem TaskListStateUpdateSystem SetTaskInactiveStateSystem SetTaskActiveStateSystem
        SetTaskCompletedStateSystem OnTaskCompleteSystem
        """)]
    [InlineData("BattleEnergySystems", "EventCleanupSystem InitializeSystem RequestHandlerSystem GainSystem SpendSystem AddSystem")]
    [InlineData("WalletSystems", """
        CleanupSystem InitializeSystem LoadDataSystem RequestHandlerSystem RequestAmountCorrectorSystem IncomeSystem SpendSystem
        AmountChangedSystem SaveDataSystem CommitTransactionSystem
        """)]
    [InlineData("ConsumablesSystems", "EventsCleanupSystem InitializeSystem LoadDataSystem BoosterSubSystems SaveDataSystem UnknownRequestSystem")]
    [InlineData("BoosterSubSystems", """
        RequestHandlerSystem QuantityIncreaseSystem QuantityIncreaseLoadSystem QuantityDecreaseSystem UseEventCleanupSystem
        ConsumableBoosterActivateSelectSystem ConsumableBoosterTryUseSystem TheStaffOfFrostSystem ManaAmuletUseSystem
        ThunderlordUseSystem ConsumableCooldownTickSystem ConsumableStartCooldownOnUsedSystem ConsumableBoosterDeactivateSelectSystem
        """)]
    [InlineData("MetaFeatures.IslandFeature.IslandSystems", """
        EventsCleanupSystem InitializeSystem LoadDataSystem EndGameSystemSystem EndVictorySystem CurrentStateResetSystem
        TryUnlockNextIslandStageSystem TryUnlockNextIslandSystem TryUnlockNextProvinceSystem UnlockProvinceSystem UnlockIslandSystem
        UnlockIslandStageSystem UnlockIslandStageDifficultySystem RequestUnlockCleanupSystem SelectHeadIslandStageSystem SelectIslandSystem
        SelectIslandStageSystem SelectIslandStageDifficultySystem SelfSelectIslandStageDifficultySystem
        SelfDeselectIslandStageDifficultySystem StartSelectedIslandStageSystem RestartSystem UnloadSystem SendRequestsCreateModifiersSystem
        LoadIslandSystem SaveDataSystem
        """)]
    [InlineData("UserContentSystems", "UserContentCleanupSystem InitializeSystem UnlockOnIslandLevelSystem UnlockSystem ReceiveSystem")]
    [InlineData("GameSystems", """
        GameStateSystems HeroSelectSystems IslandSystems IslandChunkSystems TileSystems BuildingSystems ManaSystems HeroAbilitySystems
        AiSystems EnemyBehaviourSystems EnemySiegeProjectileSystems NavigationSystems HeroPathDrawSystem UnitSpawnSystems
        HealthSystems UnitHealInBuildingSystems CombatSystems MeleeHitSystems ArcherProjectileSystems UnitSwordsmanSystems
        UnitArcherSystems UnitMageSystems UnitPikemanSystems GolemSystems IncorporealSystems UnitCatapultSystems
        UnitSlimeSystems UnitWolfSystems UnitAntiInfantryCatapultSystems UnitNecromancerSystems UnitShieldSystems
        UnitShamanSystems DamageOverTimeSystems BurningTileSystems ModifierSystems UnitAnimationSystems TimeControlSystems
        GameEventSystems GameCleanupSystems
        """)]
    [InlineData("EnemySiegeProjectileSystems", """
        SiegeProjectileEventCleanupSystem SiegeProjectileMoveSystem SiegeProjectileDetectHitSystem CreateSiegeProjectileSystem
        """)]
    [InlineData("HealthSystems", """
        InitializeSystem HealthEventCleanupSystem CalculateDamageAfterResistSystem PlayerUnitHitSystem EnemyUnitHitSystem SendHitEvent
        SendCriticalHitEvent HitIgnitionSystem RequestHitCleanupSystem KillSystem PlayerHeroAliveSystem PlayerRegularAliveSystem EnemyUnitAliveSystem
        KillAllUnitsOnHeroDeathSystem UnitDeadEventSystem UnitDelayBeforeBodyRemovedSystem UnitLastGetDamageTimeSystem
        UnitClearHighlightGetDamageSystem UnitHighlightGetCriticalDamageSystem UnitHighlightGetDamageSystem
        """)]
    [InlineData("CombatSystems", """
        CombatEventsCleanupSystem AttackEventsCleanupSystem FightPairEventsCleanupSystem DetectionTargetsSystem DetectAttackTargetsSystem
        UnlinkCombatAfterDeathSystem DetectDuelsTargetsSystem DetectFightTargetForEnemyMeleeSystem DetectPlayerRangeTargetSystem
        DetectEnemyRangeTargetSystem CombatUnlinkByHeroIdSystem CombatUnlinkByEnemyIdSystem StrikeInProgressSystem
        StrikeReloadInProgressSystem EnemyClearAttackOccupiedPositionsByDeathSystem DestroyFightPairSystem
        DestroyFightPairByPlayerDistanceSystem DestroyFightPairByEnemyDistanceSystem CombatLinkSystem
        """)]
    [InlineData("MeleeHitSystems", """
        MeleeHitAnimationDelaySystem MeleeHitExecuteSystem AreaMeleeHitExecuteSystem CreateMeleeHitSystem
        """)]
    [InlineData("ArcherProjectileSystems", """
        ArcherProjectileEventsCleanupSystem ProjectileLifeTimeSystem ProjectileBulletMoveSystem ProjectileLinearBulletMoveSystem MissedArrowSystem
        ProjectileDetectHitSystem CreateProjectileSystem ProjectilePoolingSystem
        """)]
    [InlineData("UnitSwordsmanSystems", """
        EnemySwordsmanMoveToPairTargetSystem DetectFightTargetForPlayerSwordsmanSystem SendPlayerSwordsmanInFightByTimer
        PlayerSwordsmanInMeleeFightDistributionSystem SwordsmanInMeleeFightFollowTargetSystem SwordsmanInMeleeFightMoveAwayFromTargetSystem
        SwordsPassiveAbilityHealSpeedSystem SwordsPassiveAbilityMoveSpeedSystem SwordsPassiveAbilityCriticalHitSystem
        """)]
    [InlineData("UnitArcherSystems", """
        ArcherEventsCleanupSystem LastShotTimeCounterSystem PlayerUnitsRangeAttackSystem EnemyUnitsRangeAttackSystem
        PlayerUnitsMakeShotSystem EnemyUnitsMakeShotSystem EnemyUnitsMoveForSpreadSystem EnemyUnitsRunAwayFromSwordsmanSystem
        ArcherPassiveAbilityAttackRangeSystem ArcherPassiveAbilityAttackSpeedSystem ArcherPassiveAbilityAttackDamageSpeedSystem
        ArcherPassiveAbilityAccuracySystem
        """)]
    [InlineData("UnitMageSystems", """
        MageEventsCleanupSystem UnitMageDetectEnemySystem UnitMageStartChargingProjectileSystem UnitMageChargingProjectileSystem
        UnitMageCancelChargingProjectileSystem UnitMageCreateProjectileSystem UnitMageProjectileReloadSystem
        UnitMageTrackTargetPositionSystem UnitMageProjectileMoveSystem CreateUnitMageProjectileExplosionSystem
        MagePassiveAbilityExplosionRangeSystem MagePassiveAbilityCriticalStrikeSystem MagePassiveAbilityEnemySpeedDecreaseSystem
        """)]
    [InlineData("UnitPikemanSystems", """
        UnitPikemanPushTargetSystem UnitPushInProgressSystem PikemanPassiveAbilityPushSystem PikemanPassiveAbilityDamageResistSystem
        PikemanPassiveAbilityCriticalHitSystem PikemanPassiveAbilityRegenerationSystem
        """)]
    [InlineData("UISystems", """
        InitializeUiStaticSystem SelectActionCleanupSystem ButtonsSystems PauseMenuSystems GameSettingsMenuSystems NavigationMenuSystems
        BattleButtonMenuSystems UnitUpgradeMenuSystems ProvincesMenuSystems IslandsMenuSystems GameConsumablesMenuSystems
        SquadsMenuSystems MonasteryMenuSystems TimeControlMenuSystems StoreMenuSystems PurchaseMenuSystems
        BattleEnergyPurchaseMenuSystems LoadingAppMenuSystems LoadingGameMenuSystems TopMenuSystems PromotionMenuSystems
        DefeatMenuSystems VictoryMenuSystems GameRewardMenuSystems UnlockContentMenuSystems GameWavesMenuSystems ManaMenuSystems
        MiscSystems SlowMotionMenuSystems UnitHealInBuildingSystems NotificationWidgetSystems ModifierDescriptionPopupSystems
        PerkCardSystems ConsumablesSelectionMenuSystems ConsumablesReceiveAnimationSystems AdsSystems DevToolsSystems
        UiEventSystems UiCleanupSystems
        """)]
    [InlineData("EnemyBehaviourSystems", """
        EnemyStateEventCleanupSystem SelfEnemyIdleStateSystem SelfEnemySiegeStateSystem SelfEnemyCombatStateSystem
        EnemyInfluenceAtBuildingEventCleanupSystem EnemySiegeActivationSystem EnemySiegeStateResetSystem EnemyInfluenceAtBuildingSystem
        EnemySiegeMoveSystem OnEnemySiegeStateSystem EnemyAttackBuildingStateCleanupSystem EnemyAttackBuildingCooldownSystem
        EnemyAttackBuildingStateStartSystem EnemyAttackBuildingStateStopSystem EnemyAttackBuildingSystem EnemyUpdateBuildingTargetSystem
        EnemyMoveToTileNearTargetBuildingSystem EnemyPrepareToCombatSystem EnemyGiveUpAttackPositionSystem
        EnemyTauntActivationSystem EnemyDistributionSystem
        """)]
    [InlineData("BuildingSystems", """
        ActivatedEventCleanupSystem ActiveStateSystem InactiveStateSystem BuildingDesecratedStateAtStartCleanupSystem
        BuildingDesecratedStateAtStartSystem OnActiveStateEventSystem OnInactiveStateEventSystem BuildingStateOnGameEndSystem
        CleansedDesecratedStateEventsCleanupSystem SelfSetBuildingStateSystem OnAnyDetectionEventCleanupSystem DetectPlayerSystem
        ShrineProtectedStateEventCleanupSystem ShrineProtectedStateSystem ShrineCleansingStartStateEventCleanupSystem
        ShrineCleansingProcessSystem RequestSelfSetBuildingShrineCleansingSystem ShrineCleansingSystem MonasteryLevelsSystem
        MonasteryLevelUpSystem BuildingUpdateDataSystem BuildingManaChargedSystem BuildingManaChargedEventsCleanupSystem
        BuildingChargeStartSystem BuildingChargeStopSystem BuildingManaChargingSystem ApplyManaGenerationSpeedToBuildingsSystem
        HealthEventsCleanupSystem BuildingHitSystem BuildingHealthRegenerationSystem HealthSystem BuildingReleaseSystem
        BuildingOccupancySystem CleanupSelectBuildingEventSystem SelectBuildingSystem HighlightHealingBuildingSystem
        HighlightBuildingOnStateChangedSystem HighlightMonasteryBuildingSystem
        """)]
    [InlineData("ManaSystems", """
        ChangedEventsCleanupSystem InitializeSystem SetLimitSystem GainSystem SpendSystem CleanupManaWorldSystem SetEnemyManaCountSystem
        DropEnemyManaSystem ManaWorldGainSystem
        """)]
    [InlineData("UnitHealInBuildingFeature.UnitHealInBuildingSystems", """
        CleanupHealingEventsSystem ReleaseBuildingOnHeroDeathSystem ExitBuildingOnDesecrationSystem ExitBuildingOnHeroDeselectSelectSystem
        SetUnitHeroExitBuildingStateSystem BuildingExitSystem SendUnitHeroToBuildingSystem SendUnitsInsideBuildingSystem HealingSquadSystem
        """)]
    [InlineData("ModifierSystems", """
        ApplyPlayerUnitHealthModifiersSystem ApplyPlayerUnitDamageModifiersSystem ApplyInitSquadSwordsModifierSystem
        ApplyInitSquadSpearsModifierSystem ApplyInitSquadMagesModifierSystem ApplyInitSquadBowsModifierSystem ApplySpeedModifierSystem JoinSquadSpeedSystem
        ApplySanctuaryHealthModifiersSystem ApplyMonasteryHealthModifiersSystem ApplyStartingManaSettingModifiersSystem
        ApplyIgniteModifiersSystem ApplyManaRegenModifierSystem ApplyCriticalStrikeModifierSystem ApplyEnemyUnitHealthModifiersSystem
        ApplyEnemyUnitDamageModifiersSystem ApplyUnitPassiveAbilityModifiersSystem ApplyMageBlowRadiusModifierSystem
        SendRequestsCreateMetaUpgradeModifiersSystem ModifierApplyEventCleanupSystem CreateModifierSystem
        """)]
    [InlineData("NavigationSystems", """
        CleanupNavigationEventsSystem InitializeSystem ScanSystem ScanAreaSystem ScanProcessSystem AgentPathFindingSystems
        UnitNavigationEventCleanupSystem TeleportSquadToTargetTileSystem SendHeroProtectMonasterySystem
        SetNearestFreeTargetTileIdToHeroSystem LookingForNearestFreeTargetTileSystem SetTargetTileIdToHeroSystem MoveHeroSystem
        MoveUnitToPositionSystem UnitsNavigationPathSystem NavigationEventCleanupSystem CheckHeroReachedTileSystem UnitsToIdleSystem
        SetTilesPathToUnitSystem CatchUpWithHeroSystem SyncUnitWithHeroSystem EnemyUnitSetPathSystem EnemyUnitMoveToTileIdSystem
        EnemyUnitNavigationPathSystem EnemyReachedTargetTileSystem SetUnitCurrentTileIdSystem UnitMovementTrackSystem
        CheckUnitFallOffMapSystem SetMovementStopTemporarySystem MovementStopDurationCounterSystem MovementSpeedControlSystems
        """)]
    [InlineData("UnitSpawnSystems", """
        CleanupActivateEventsSystem SpawnEventsCleanupSystem SpawnResetOnExitSystem SpawnUnitPlayerSystem CleanupSpawnPlayerSquadEventSystem
        SpawnUnitPlayerHeroSystem SpawnInitialSquadsSystem HeroUnitSetShaderDataSystem ActivateUnitPlayerSystem
        UnitHeroCreateSquadPositionsSystem UnitPlayerReleaseSquadPositionSystem UnitPlayerTakeSquadPositionSystem
        CleanupUpgradeUnitPlayerSquadEventSystem UpgradeUnitPlayerSquadSystem SpawnUnitEnemySystem SpawnUnitEnemyOneSystem
        EnemySpawnFromUnderGroundMoveSystem ActivateUnitEnemySystem SetEnemyParentSystem SetAttackPointSystem UnitsReturnToPoolHandlerSystem
        """)]
    [InlineData("CameraSystems", """
        BootstrapCameraSystem CameraActivationSystem ZoomResetDelayCounterSystem SlowMotionCameraDistanceMoveSystem
        SlowMotionCameraResetSystem PlayerControlSystem PlayerInputSystem SetCameraStateSystem CyclicRotationActivationTimerResetSystem
        CyclicRotationActivationTimerSystem FinalScreenUpdateBoundsSystem UpdateBoundsSystem CameraPhaseActivateSystem
        CameraPhaseDestroySystem CameraPhaseResetSystem RotateSystem CyclicRotationSystem ZoomSystem ZoomStateResetSystem ZoomStateSystem
        MoveSystem MoveFinalScreenSystem PanoramaSystem PanoramaResetSystem UpdateSystem CameraPositionResetSystem CameraEventSystems
        CameraCleanupSystems
        """)]
    [InlineData("FeedbackSystems", """
        InitializeSystem CleanupSystem GameplayFeedbackSystem HouseFeedbackSystem IslandFeedbackSystem ManaFeedbackSystem
        SquadFeedbackSystem UnitFeedbackSystem UnitPlayerFeedbackSystem UnitEnemyFeedbackSystem ConsumablesFeedbackSystem
        UiFeedbackSystem InputTouchFeedbackSystem CleanupStateEventsSystem DurationSystem FollowTargetSystem LinearMoveSystem
        UpdateSimulationSpeedSystem SelfAppearSystem SelfDisappearSystem SelfEnableSystem SelfDisableSystem ResetMaterialsSystem
        FeedbackEventSystems FeedbackCleanupSystems
        """)]
    [InlineData("MonetizationSystems", """
        EventsCleanupSystem InitializeSystem ResponseHandlerSystem InitializeCompleteSystem StoreSubSystem AdvertisementSubSystem
        AnalyticsSubSystem
        """)]
    public void Systems_run_in_their_order(string list, string order)
    {
        // The dot makes the match begin at a whole name: without it "BuildingSystems" would also
        // fit UnitHealInBuildingSystems, which ends in the same letters. Single throws when no
        // list fits, as after a renaming, and also when more than one does. In the second case the
        // row needs more of the namespace in front, as the row for UnitHealInBuildingFeature has.
        var systems = Lists.Value.Single(found => found.GetType().FullName!.EndsWith("." + list));
        // Only the plain type name is taken, without its namespace, which keeps the rows readable.
        // Several lists have an InitializeSystem of their own, and in each row it is simply called
        // that. A member may be a single system or a whole list; both are treated alike here.
        string[] actual = [.. Members(systems).Select(member => member.GetType().Name)];
        // Without separators Split cuts at any white space, so the long rows may be broken and
        // indented at will. Dropping the empty entries takes care of the runs of blanks and line
        // breaks in them: "A B", a line break, some blanks and "C" give three names. The cast
        // tells the compiler which overload the null is meant for. The two arrays are compared
        // item by item, so an extra, a missing or a moved system fails the row.
        Assert.Equal(order.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), actual);
    }

    /// <summary>
    /// Static and lazy, because xUnit makes a new instance of the class for each row and the tree
    /// of all systems would otherwise be built again every time. The rows can share it, as they
    /// only read from it. Should the construction throw, Lazy keeps the exception and throws it
    /// again for each further row, so one broken constructor makes all rows fail with the same
    /// message; look there first when everything here is red.
    /// </summary>
    static readonly Lazy<Ecs.Systems[]> Lists = new(static () =>
    {
        // Stands within the factory so that it runs once, and before the first system is
        // constructed. In the test method it would run for each row, and only after the lists
        // exist.
        StaticState.Reset();
        // The spread walks the tree right here and keeps the result. Nested alone would hand out a
        // lazy sequence, which would go through the whole tree, reflection included, again for
        // each row that searches it.
        return [.. Nested(new GameCoreSystems(new()))];
    });

    /// <summary>
    /// Gives the list itself first and then, depth first, the lists within it: a root that holds A
    /// and B, where A holds C, gives root, A, C, B. Plain systems are left out by OfType, and a
    /// list without inner lists ends the descent. As Members decides what is visited, an inner list
    /// is reached whether it is registered for the initialize, the execute or the cleanup step.
    /// </summary>
    static IEnumerable<Ecs.Systems> Nested(Ecs.Systems list) => Members(list).OfType<Ecs.Systems>().SelectMany(Nested).Prepend(list);

    /// <summary>Members in their order; those without an execute step come before or after the others, as their step does.</summary>
    static object[] Members(Ecs.Systems list)
    {
        // Read once and used three times below: as the middle part, and twice to take out what it
        // already holds.
        var execute = Read("executeSystems");
        // A system with several steps stands in several of the arrays but is to be named once, at
        // the place of its execute step. With A and B to initialize, B and C to execute, and C and
        // D to clean up, the result is A, B, C, D. Except keeps the order of what is left. Systems
        // without an execute step have no place in the middle, so they go to the front or to the
        // end; one with both other steps but no execute step would be named at both ends.
        return [.. Read("initializeSystems").Except(execute), .. execute, .. Read("cleanupSystems").Except(execute)];

        // The arrays are private, so they are reached by reflection, under names that the compiler
        // cannot check: after a renaming of a field, GetField returns null and every row fails
        // with a NullReferenceException. The field is looked up on Ecs.Systems itself and not on
        // the type of the list, because private fields of a base class are not found through a
        // derived type. The cast works for an array of any reference type, but not for another
        // kind of collection.
        object[] Read(string field) => (object[])typeof(Ecs.Systems).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(list)!;
    }
}
