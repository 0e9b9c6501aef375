using static CONTENTS_ACTION;
using static E_RESULT;

namespace Server;

internal sealed class WingBook
{
    /// <summary>By the wing's row.</summary>
    public Dictionary<int, CollectedWing> Wings { get; } = [];
}

/// <param name="Level">The highest that one of these wings has had.</param>
/// <param name="Step">The one in use; 0 for none.</param>
internal sealed record CollectedWing(int Level, int Step);

/// <summary>Keeps how far each wing of a character has grown, and gives the stats of the steps that it uses.</summary>
internal sealed class WingCollections : Feature
{
    protected override void Register()
    {
        On<CS_CharacterWingCollectionSet>(Use);
        WhenInGame(SendAll, order: -1);
        When<Acted>(acted =>
        {
            if (acted.Action is GET_EQUIP_ITEM or LEVELUP_WING_ITEM)
                Announce(acted.Character, Survey(acted.Character));
        });
        Fills((Character character, ref Loadout loadout) =>
        {
            foreach (var wing in character.State<WingBook>().Wings.Values)
                SkillOf(wing.Step)?.AddStats(loadout.Status);
        });
        Cheat(E_CHEAT_TYPE.WINGCOLLCETION_CLEAR, Clear);
    }

    private static WingCollectioninfo Describe(int wing, CollectedWing state) => new() { wingitemIndex = wing, wingItemLevel = state.Level, currentWingCollectionIndex = state.Step };

    private SkillPassiveLevelData? SkillOf(int step) => Tables.Find<CharacterWingCollectionData>(step) is { } row
        ? Tables.Rows<SkillPassiveLevelData>().FirstOrDefault(level => level.SkillIndex == row.SkillIndex && level.Level == row.SkillLevel)
        : null;

    /// <summary>Takes note of the levels of all wings in the bag.</summary>
    /// <returns>The wings that are new or have grown.</returns>
    private List<int> Survey(Character character)
    {
        var wings = character.State<WingBook>().Wings;
        List<int> changed = [];
        foreach (var item in character.State<Bag>().Items)
        {
            var (index, known) = ((int)item.dwItemIndex, wings.GetValueOrDefault((int)item.dwItemIndex));
            if (Tables.Find<ItemRawData>(index) is not { SubType: E_ITEM_SUB_TYPE.EQUIP_WING } || known?.Level >= item.nLv)
                continue;

            wings[index] = new(item.nLv, known?.Step ?? 0);
            changed.Add(index);
        }
        return changed;
    }

    private void SendAll(Player player)
    {
        Survey(player.Character);
        Announce(player.Character, player.Character.State<WingBook>().Wings.Keys, evenNone: true);
    }

    private void Announce(Character character, IReadOnlyCollection<int> wings, bool evenNone = false)
    {
        if (wings.Count > 0 || evenNone)
            World.PlayerOf(character)?.Send(new SC_CharacterWingCollectionGet
            {
                result = SUCCESSED,
                charNo = character.Number,
                wingCollectionInfoVec = [.. wings.Select(wing => Describe(wing, character.State<WingBook>().Wings[wing]))]
            });
    }

    /// <summary>Only the step after the one in use. The level that the client names is not asked.</summary>
    private void Use(Player player, CS_CharacterWingCollectionSet request)
    {
        var (wings, index) = (player.Character.State<WingBook>().Wings, request.wingCollectionInfo.wingitemIndex);
        var wing = wings.GetValueOrDefault(index);
        var next = Tables.Rows<CharacterWingCollectionData>().FirstOrDefault(step => step.ConditionIndex == index && step.Index > (wing?.Step ?? 0));
        if (wing is null || next is null || next.Index != request.wingCollectionInfo.currentWingCollectionIndex || wing.Level < next.ConditionLevel)
        {
            player.Refuse<SC_CharacterWingCollectionSet>(FAILED_WINGCOLLECTION_CONDITION_LEVEL);
            return;
        }

        wings[index] = wing with { Step = next.Index };
        player.Send(new SC_CharacterWingCollectionSet { result = SUCCESSED, charNo = player.Character.Number, wingCollectionInfo = Describe(index, wings[index]) });

        // The totals wait behind the news of the step.
        World.Get<Equipment>().Refresh(player);
    }

    private bool Clear(Player player, string[] arguments)
    {
        var wings = player.Character.State<WingBook>().Wings;
        foreach (var (index, wing) in wings.ToList())
            wings[index] = wing with { Step = 0 };
        Announce(player.Character, wings.Keys);
        World.Get<Equipment>().Refresh(player);
        return true;
    }
}
