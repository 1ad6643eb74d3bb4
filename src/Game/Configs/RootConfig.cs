using Engine;
using Game.Runtime.Core;
using Game.Runtime.Data;

namespace Game.Runtime.Configs;

/// <summary>The root of all tuning: every feature reaches its configuration through one of these fields.</summary>
public sealed class RootConfig : ConfigurationAsset
{
    static RootConfig? instance;

    /// <summary>Loaded on first use. Tests may put their own in its place.</summary>
    public static RootConfig Instance
    {
        get => instance ??= Assets.Current.Load<RootConfig>("RootConfig");
        set => instance = value;
    }

    [Required] public GameSettings gameSettings = null!;
    [Required] public TimeControlConfig timeControlConfig = null!;
    [Required] public GameItemDataBaseConfig gameItemDataBaseConfig = null!;
}
