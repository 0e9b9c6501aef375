/*
 * Keeps the enchant level of each artifact slot and adds the matching table rows to the
 * character's stats. Enchant checks the request, takes the payment, rolls the chance and reports
 * the outcome. Levels are stored in the character's ArtifactBook under a number packed from
 * artifact and slot, and adding the level to that number gives the key of the table row. After a
 * level changes, Equipment must be refreshed so that the stats follow.
 */
namespace Server;

/// <summary>The levels of a character's artifact slots, by <see cref="ArtifactDataTable.MakeKey(int, int)"/>.</summary>
internal sealed class ArtifactBook
{
    public Dictionary<int, int> Levels { get; } = [];
}

/// <summary>Raises the slots of artifacts, or not: a failed attempt costs as much.</summary>
internal sealed class Artifacts : Feature
{
    /// <summary>
    /// The bound of the roll, which makes the probabilities in the table percentages.
    /// </summary>
    private const int Certain = 100;

    private Dictionary<int, ArtifactEnchantData>? rows;

    /// <summary>
    /// Built at first use and then kept, so the table is not searched for each slot whenever stats
    /// are gathered.
    /// </summary>
    private Dictionary<int, ArtifactEnchantData> Rows =>
        rows ??= Tables.Rows<ArtifactEnchantData>().ToDictionary(static row => ArtifactDataTable.MakeKey(row.ArtifactIndex, row.SlotIndex, row.SlotLevel));

    protected override void Register()
    {
        On<CS_CharacterArtifactEnchant>(Enchant);
        // A level without a table row adds nothing instead of failing.
        Fills((Character character, ref Loadout loadout) =>
        {
            foreach (var (slot, level) in character.State<ArtifactBook>().Levels)
                Find(slot, level)?.AddStats(loadout.Status);
        });
        // Takes the packed slot apart again: artifact 3, slot 2 is 3 * 256 + 2 = 770, and 770 >> 8
        // is 3, 770 & 0xFF is 2. The count is set from the same array, so the two agree.
        Fills((Character character, ref SC_CharacterSelect reply) => reply.enchantedSlotNum = (reply.artifactEnchantInfo = [.. character.State<ArtifactBook>().Levels
            .Select(static slot => new ArtifactEnchantInfo { artifactIndex = slot.Key >> 8, slotIndex = slot.Key & 0xFF, enchantLevel = slot.Value })]).Length);
        // Sends the levels again as if each slot had just been raised, one message for each.
        When<Reconnected>(again =>
        {
            foreach (var (slot, level) in again.Player.Character.State<ArtifactBook>().Levels)
                again.Player.Send(new SC_CharacterArtifactEnchant { result = E_RESULT.SUCCESSED, artifactIndex = slot >> 8, slotIndex = slot & 0xFF, resultEnchantLevel = level });
        });
        Cheat(E_CHEAT_TYPE.ARTIFACT_ENCHANT, SetLevel);
    }

    /// <summary>
    /// Must pack as MakeKey does with three arguments. Slot 770 at level 5 becomes 770 * 256 + 5 =
    /// 197125; a level above 255 would run into the bits of the slot.
    /// </summary>
    private ArtifactEnchantData? Find(int slot, int level) => Rows.GetValueOrDefault((slot << 8) | level);

    private void Enchant(Player player, CS_CharacterArtifactEnchant request)
    {
        var (character, levels) = (player.Character, player.Character.State<ArtifactBook>().Levels);
        var slot = ArtifactDataTable.MakeKey(request.artifactIndex, request.slotIndex);
        var level = levels.GetValueOrDefault(slot);
        // The order matters. The slot number must fit its 8 bits, or it would spill into the
        // artifact's part of the key. A slot exists if it has a row for level 0, and it is at its
        // highest level if the next row is missing. The required character level is read last,
        // when that row is known to exist.
        var refusal = request.slotIndex is < 1 or > byte.MaxValue || Find(slot, 0) is null ? E_RESULT.FAILED_NOT_EXIST_ARTIFACT_INFO
            : Find(slot, level + 1) is null ? E_RESULT.FAILED_ALREADY_ARTIFACT_MAX_ENCHANT_LEVEL
            : character.Level < Find(slot, level + 1)!.RequireCharacterLevel ? E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT
            : E_RESULT.SUCCESSED;
        if (refusal != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_CharacterArtifactEnchant>(refusal);
            return;
        }

        var next = Find(slot, level + 1)!;
        // The row of the level aimed at sets scroll, price and chance. The serial is noted before
        // the payment, which may use up the stack, because the reply has to name it.
        var (bag, scrolls) = (character.State<Bag>(), character.State<Bag>().StackOf(next.RequireItemIndex).itemSerial);
        var price = World.Get<EventCalendar>().Price(E_EVENT_TYPE.ARTIFACT_ENCHANT_COST, next.Price);
        // Money and scrolls are asked for in one call, before the roll, and a refusal ends the
        // attempt with the level unchanged.
        if (!World.TryPay(character, out refusal, new Money(next.PriceType, price), new ItemCost(next.RequireItemIndex, next.RequireItemAmount)))
        {
            player.Refuse<SC_CharacterArtifactEnchant>(refusal);
            return;
        }

        // The roll is 0 to 99, so a probability of 30 succeeds on 0 to 29, 100 always succeeds and
        // 0 never does.
        var hasRisen = World.Random.Next(Certain) < next.Probability;
        if (hasRisen)
        {
            // Raises the local value too, so the reply carries the new level after a success and
            // the old one after a failure.
            levels[slot] = ++level;
            World.Get<Equipment>().Refresh(player);
        }
        player.Send(new SC_CharacterArtifactEnchant
        {
            result = hasRisen ? E_RESULT.SUCCESSED : E_RESULT.FAILED_ARTIFACT_ENCHANT,
            artifactIndex = request.artifactIndex,
            slotIndex = request.slotIndex,
            resultEnchantLevel = level,
            requiredItemSerial = scrolls,
            remainItemAmount = bag[scrolls].wStackCnt,
            costType = next.PriceType,
            remainCost = int.CreateSaturating(character.Balance(UtilCode.ConvertToCurrencyType(next.PriceType))),
        });

        // The reply has 32 bits for a balance that may need more.
        player.Send(Currencies.WithTotals(character, new SC_UpdateCoinCash()));
    }

    /// <summary>The client learns of it with the next selection of the character.</summary>
    private bool SetLevel(Player player, string[] arguments)
    {
        // Wants three whole numbers and a table row for that very level, so a slot cannot be set
        // to a level that gives no stats. Otherwise nothing changes and the cheat reports failure.
        if (arguments is not [var artifact, var slot, var level] || !int.TryParse(artifact, out var a) || !int.TryParse(slot, out var s) || !int.TryParse(level, out var l)
            || Find(ArtifactDataTable.MakeKey(a, s), l) is null)
            return false;

        player.Character.State<ArtifactBook>().Levels[ArtifactDataTable.MakeKey(a, s)] = l;
        World.Get<Equipment>().Refresh(player);
        return true;
    }
}
