namespace Game.Runtime.Features.MetaFeatures.IslandFeature;

// Provinces, islands, stages and difficulties are locked or unlocked. Events stand until the campaign's list begins in the
// next frame.

[Meta] public sealed class IslandLockedStateComponent : IComponent;
[Meta] public sealed class IslandLockedStateEventComponent : IComponent;
[Meta] public sealed class IslandUnlockedStateComponent : IComponent;
[Meta] public sealed class IslandUnlockedStateEventComponent : IComponent;

// The stage's progress; at most one of these is set.
[Meta] public sealed class IslandNormalStateComponent : IComponent;
[Meta] public sealed class IslandNormalStateEventComponent : IComponent;
[Meta] public sealed class IslandHardStateComponent : IComponent;
[Meta] public sealed class IslandHardStateEventComponent : IComponent;
[Meta] public sealed class IslandInsaneStateComponent : IComponent;
[Meta] public sealed class IslandInsaneStateEventComponent : IComponent;
[Meta] public sealed class IslandGrindStateComponent : IComponent;

/// <summary>The farthest stage that is open.</summary>
[Meta] public sealed class IslandHeadStateComponent : IComponent;
[Meta] public sealed class IslandHeadStateEventComponent : IComponent;

/// <summary>The state comes from the profile, not from play.</summary>
[Meta] public sealed class IslandOnLoadedStateEventComponent : IComponent;

/// <summary>The stage and the difficulty that are being played, from the start of loading until the main screen.</summary>
[Meta] public sealed class IslandCurrentStateComponent : IComponent;

[Meta] public sealed class RequestIslandsLoadDataComponent : IComponent;
[Meta] public sealed class RequestSelfIslandSaveDataComponent : IComponent;

/// <summary>Opens what comes after this stage, island or province.</summary>
[Meta] public sealed class RequestSelfUnlockNextComponent : IComponent;
[Meta] public sealed class RequestSelfUnlockComponent : IComponent;
