namespace Game.Runtime.Features.GameFeatures.BurningTileFeature;

/// <summary>The place for burning tiles in the battle's order. Their settings are loaded, but nothing sets a tile on fire.</summary>
public sealed class BurningTileSystems : Feature;
