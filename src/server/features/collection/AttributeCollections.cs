/*
 * Turns the attribute levels of a character's items into achievement progress, and adds the stats
 * of the activated steps to its loadout. Survey runs when items are gained or grow and on entering
 * the game, and raises the achievements of the matching steps. Activate asks those achievements
 * whether a step is reached, then puts it in the AttributeBook in place of the line's earlier one.
 * The loadout reads that book, so it has to be refreshed after a change.
 */
using static CONTENTS_ACTION;
using static E_RESULT;

namespace Server;

internal sealed class AttributeBook
{
    /// <summary>The rows of the steps that count, one for each line.</summary>
    public List<int> Active { get; } = [];
}

/// <summary>Counts how far the attributes of a character's items have grown, and lets it use the bonus of one step of each line.</summary>
internal sealed class AttributeCollections : GrowthFeature
{
    private IReadOnlyList<ItemAttributeCollectionData> Steps => Tables.Rows<ItemAttributeCollectionData>();

    protected override void Register()
    {
        On<CS_ItemAttributeCollectionActive, SC_ItemAttributeCollectionActive>(Activate);
        WhenInGame(SendAll, order: -1);
        When<Acted>(acted =>
        {
            // The actions after which an item may have a new or higher attribute; others are
            // ignored to spare a walk through the bag.
            if (acted.Action is GET_EQUIP_ITEM or GET_ATTRIBUTE_EQUIP_ITEM or UPGRADE_EQUIP_ITEM or LEVELUP_ATTRIBUTE_ITEM)
                Survey(acted.Character);
        });
        Fills((Character character, ref Loadout loadout) =>
        {
            // An index whose row is gone from the tables adds nothing.
            foreach (var step in character.State<AttributeBook>().Active)
                Tables.Find<ItemAttributeCollectionData>(step)?.AddStats(loadout.Status);
        });
    }

    /// <summary>
    /// A line is the pair of option type and item subtype.
    /// </summary>
    private static bool IsSameLine(ItemAttributeCollectionData one, ItemAttributeCollectionData other) => (one.AttributeOptionType, one.SubType) == (other.AttributeOptionType, other.SubType);

    /// <summary>Each step has an achievement, which the client reads its progress from.</summary>
    private void Survey(Character character)
    {
        // Walks over a copy, so a change to the bag set off by Raise could not break the loop.
        foreach (var item in character.State<Bag>().Items.Where(static item => item.attributeOptionIndex != 0).ToList())
        {
            if (Tables.Find<ItemRawData>(item.dwItemIndex) is not { } row || World.Get<ItemAttributes>().Attributes.ActiveOption(new(item, row)) is not { } option)
                continue;
            // Each step of the line gets the level, also those beyond it: an item at level 3
            // reports 3 to all of them, and IsReached later tells which are met.
            foreach (var step in Steps.Where(step => step.AttributeOptionType == option.OptionType && step.SubType == row.SubType))
                World.Get<Achievements>().Raise(character, step.RefAchieveIndex, option.AttributeLevel);
        }
    }

    private void SendAll(Player player)
    {
        // Counts what the bag holds already before the active steps are sent.
        Survey(player.Character);
        player.Send(new SC_ItemAttributeCollectionInit
        {
            infoVec =
            [
                .. from index in player.Character.State<AttributeBook>().Active
                   let step = Tables.Find<ItemAttributeCollectionData>(index)
                   where step is not null
                   select new AttributeCollectionInfo { optionType = step.AttributeOptionType, itemSubType = step.SubType, currentActiveCollectionIndex = index },
            ],
        });
    }

    /// <summary>Only the next step of a line, and only once its level is reached.</summary>
    private E_RESULT Activate(Player player, CS_ItemAttributeCollectionActive request)
    {
        var active = player.Character.State<AttributeBook>().Active;
        if (Tables.Find<ItemAttributeCollectionData>(request.collectionIndex) is not { } step)
            return FAILED_WRONG_INPUT1;

        // Null if the line has no active step yet, which counts as level 0 below.
        var current = active.Select(index => Tables.Find<ItemAttributeCollectionData>(index)).FirstOrDefault(other => other is not null && IsSameLine(other, step));
        // With steps at levels 1, 3 and 5, the next is 1 at first and 5 once 3 is active. After
        // the last there is none, and null matches no request.
        var next = Steps.Where(other => IsSameLine(other, step) && other.ItemLevel > (current?.ItemLevel ?? 0)).MinBy(static other => other.ItemLevel);
        if (next != step || !World.Get<Achievements>().IsReached(player.Character, step.RefAchieveIndex))
            return FAILED_WRONG_INPUT1;

        // The old step leaves before the new one enters, which keeps one step for each line; two
        // would add their stats together.
        active.Remove(current?.CollectionIndex ?? 0);
        active.Add(step.CollectionIndex);
        // Must follow the change of the list, from which the loadout takes its stats.
        World.Get<Equipment>().Refresh(player);
        player.Send(new SC_ItemAttributeCollectionActive { result = SUCCESSED, collectionIndex = step.CollectionIndex });
        return SUCCESSED;
    }
}
