/*
 * Turns the user content configuration into meta entities, one for each entry that is not
 * disabled. Create goes through the entries by kind and hands them to Add, directly or through
 * AddSlots and AddUnits, which also number the entries of a list. Add gives every item its id,
 * stage, texts and starting state, so the systems that unlock and receive can treat all kinds
 * alike.
 */
using Game.Runtime.Configs;
using Game.Runtime.Data;
using Game.Runtime.Features.MetaFeatures.IslandFeature;

namespace Game.Runtime.Features.MetaFeatures.UserContentFeature;

/// <summary>Makes an entity of everything that the configuration lets open.</summary>
static class UserContentItems
{
    public static void Create(MetaContext context, UserContentConfig config, IEnumerable<UserContent> news)
    {
        // The order of these ids matters: AddUnits pairs them with its contents by position, so
        // swords take units[0] and mages units[3].
        LocalDataBase.GetIdsByTable(Table.PlayerUnits, out var units);

        Add(item => item.isUserContentItemSquadsMenuUpgrade = true, config.squadsMenuUpgrade);
        Add(item => item.isUserContentItemSquadsMenuHeal = true, config.squadsMenuHeal);
        Add(item => item.isUserContentItemSquadsMenuAbility = true, config.squadsMenuAbility);
        AddSlots(item => item.isUserContentItemSquadsMenuControl = true,
            config.squadsMenuSummon1, config.squadsMenuSummon2, config.squadsMenuSummon3, config.squadsMenuSummon4);
        AddUnits(item => item.isUserContentItemUnitUpgradeMenu = true,
            config.unitUpgradeMenuSwords, config.unitUpgradeMenuBows, config.unitUpgradeMenuSpears, config.unitUpgradeMenuMages);
        AddUnits(item => item.isUserContentItemUnit = true, config.unitSwords, config.unitBows, config.unitSpears, config.unitMages);
        AddSlots(item => item.isUserContentItemMonastery = true,
            config.buildingMonasteryLevel1, config.buildingMonasteryLevel2, config.buildingMonasteryLevel3);
        Add(item => item.isUserContentItemMana = true, config.mana);
        AddSlots(item => item.isUserContentItemNavigationMenu = true, config.navigationMenuOption1, config.navigationMenuOption2,
            config.navigationMenuOption3, config.navigationMenuOption4, config.navigationMenuOption5);
        Add(item => item.isUserContentItemConsumables = true, config.consumables);
        // News entries get no kind flag, only what all items have in common.
        foreach (var told in news) Add(null, told);

        void AddUnits(Action<MetaEntity> mark, params ReadOnlySpan<UserContent> contents)
        {
            for (var i = 0; i < contents.Length; i++)
            {
                var item = Add(mark, contents[i]);
                // The index is the place in the list, not a running count: with the second of four
                // disabled, the others keep 0, 2 and 3.
                item?.AddIndex(i);
                // For a disabled entry the item is null and units[i] is not even read.
                item?.AddUnitMetaId(units[i]);
            }
        }

        void AddSlots(Action<MetaEntity> mark, params ReadOnlySpan<UserContent> contents)
        {
            for (var i = 0; i < contents.Length; i++) Add(mark, contents[i])?.AddIndex(i);
        }

        MetaEntity? Add(Action<MetaEntity>? mark, UserContent content)
        {
            // Null tells the callers that there is no entity to give an index or a unit id to.
            if (content.disabled) return null;
            var item = context.CreateEntity();
            item.isUserContentItem = true;
            mark?.Invoke(item);
            item.AddMetaId(content.id);
            // Province, island and level become one stage id, which the unlocking systems compare
            // with that of the campaign's head.
            item.CreateIslandStageMetaId(content.province, content.island, content.level);
            item.AddUserContentUnlockHeader(content.header);
            item.AddUserContentUnlockDescription(content.description);
            item.AddUserContentUnlockIcon(content.icon);
            // An item starts either as locked alone, or as unlocked, received and permanently
            // unlocked together. No event is raised for the latter, since there is nothing to
            // announce.
            item.isUserContentLockedState = !content.unlocked;
            item.isUserContentUnlockedState = content.unlocked;
            item.isUserContentReceivedState = content.unlocked;
            item.isUserContentPermanentUnlockedState = content.unlocked;
            return item;
        }
    }
}
