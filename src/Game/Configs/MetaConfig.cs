/*
 * Gathers three required assets under one object; CampaignRules goes through the tasks found here
 * to check that players can own their rewards.
 */
using Engine;
using Game.Runtime.Features.MetaFeatures.BurningTileFeature;
using Game.Runtime.Features.MetaFeatures.DamageOverTimeFeature;
using Game.Runtime.Features.MetaFeatures.TaskFeature;

namespace Game.Runtime.Configs;

public sealed class MetaConfig : ConfigurationAsset
{
    [Required] public DamageOverTimeFireTypeConfig DamageOverTimeFireConfig = null!;
    [Required] public BurningTileConfig BurningTileConfig = null!;
    [Required] public TasksConfig tasksConfig = null!;
}
