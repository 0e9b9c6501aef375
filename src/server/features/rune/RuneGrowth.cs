/*
 * Raises the level of runes, resets it, and turns runes into ones of the next grade. Each handler
 * finds the rune with FindRune, tests everything else that can refuse, and pays last, so a refusal
 * costs nothing. Then it changes the bag and calls Relics.RuneChanged, which recalculates the
 * stats if the rune is worn. Upgrade and Compose do not edit the rune but use Replace, which
 * creates a new item with its own serial and puts it into the old one's slot.
 */
using static E_RESULT;

namespace Server;

/// <summary>Reinforcing runes, and the two ways to the next grade. A rune of a new grade takes the slot of the old one.</summary>
internal sealed class RuneGrowth : GrowthFeature
{
    /// <summary>
    /// Certain is the exclusive upper end of the percentage rolls: they yield 0 to 99, so a chance
    /// of 100 always hits and one of 0 never does.
    /// </summary>
    private const int TopGrade = 6, Certain = 100;

    private Relics Relics => World.Get<Relics>();
    private ILookup<E_ITEM_SUB_TYPE, RuneOption> Options => field ??= Tables.Rows<RuneOption>().ToLookup(option => option.Type);
    private ItemGrowCostDataTable Costs => field ??= new() { List = [.. Tables.Rows<ItemGrowCostData>()] };

    /// <summary>Draws each option that is not kept: the first from those of the kind of rune, and one more with each grade. No stat comes twice.</summary>
    public uint[] RollOptions(ItemRawData rune, uint[]? kept)
    {
        // Works on a copy, so the array of the old rune is untouched. Going from grade 3 to 4 with
        // three options kept, positions 0 to 2 are skipped and position 3 is drawn.
        uint[] options = [.. kept ?? new uint[ItemDataBlock.Handle.OptionCount]];
        for (var position = 0; position < rune.grade; position++)
        {
            if (options[position] != 0)
                continue;

            // Collected anew for each position, so that an option drawn a moment ago also rules
            // out its stat.
            var stats = options.Select(option => Tables.Find<RuneOption>(option)?.StatusIndex).ToList();
            // The weight halves with each grade of the option, from 32 at grade 1 down to 1 at
            // grade 6. A grade above TopGrade would make the shift negative and the weight
            // meaningless.
            var drawn = World.Random.Draw(
                Options[position == 0 ? rune.SubType : E_ITEM_SUB_TYPE.NONE].Where(option => !stats.Contains(option.StatusIndex)), option => 1 << (TopGrade - option.Grade));
            // When no option is left to draw the position stays 0, which counts as empty.
            options[position] = (uint)(drawn?.Index ?? 0);
        }
        return options;
    }

    protected override void Register()
    {
        On<CS_RuneReinforce, SC_RuneReinforce>(Reinforce);
        On<CS_RuneReinforceInit, SC_RuneReinforceInit>(Reset);
        On<CS_RuneUpgrade, SC_RuneUpgrade>(Upgrade);
        On<CS_RuneCompose, SC_RuneCompose>(Compose);
        Cheat(E_CHEAT_TYPE.ALL_EQUIP_RUNE_GROW, SetLevels);
        When<Deed>(CountArrival);
    }

    private E_RESULT Reinforce(Player player, CS_RuneReinforce request)
    {
        var character = player.Character;
        if (FindRune(player, request.charNo, request.itemSerial, out var refusal) is not { } main)
            return refusal;
        // No step for this grade and level means that the rune cannot be reinforced further.
        if (request.numOfMaterials != 1 || Relics.Table.GetReinforce(main.Grade, main.Level) is not { } step)
            return FAILED_WRONG_INPUT1;
        // The materials are looked up before the payment, as a wrong one must not cost coins.
        if (!TryFindMaterials(player, main, request.materialSerials, (_, rune) => rune is { Type: E_ITEM_TYPE.RUNE, Expires: false }, out var materials, out refusal)
            || !World.TryPay(character, out refusal, Coins(World.Get<EventCalendar>().Price(E_EVENT_TYPE.RUNE_REINFORCE_COST, step.Cost))))
            return refusal;

        // The material and the coins are gone before the roll, whether it hits or not.
        var consumed = Consume(player, materials);
        // The chance depends on the grade of the material. With a chance of 30, rolls of 0 to 29
        // hit.
        var isHit = World.Random.Next(Certain) < step.GetChanceMaterial(materials[0].Grade);
        var rune = isHit ? BagOf(player).Update(Raise(BagOf(player)[main.Serial])) : BagOf(player)[main.Serial];
        // Every attempt counts for this goal, while the one below needs a hit.
        World.Raise(new Acted(character, CONTENTS_ACTION.RUNE_REINFORCE_COUNT, Subject: main.Index));
        if (isHit)
        {
            // Levels start at 1, so a rune of level 4 has been reinforced 3 times.
            World.Raise(new Acted(character, CONTENTS_ACTION.RUNE_REINFORCE_MAX, rune.nLv - 1, main.Index));
            Relics.RuneChanged(player, main.Serial);
        }
        // A miss is answered with the full reply and not just an error code, because the client
        // has to learn which material was used up.
        return Reply(player, new SC_RuneReinforce
        {
            result = isHit ? SUCCESSED : FAILED_RUNE_REINFORCE_HIT_FAIL,
            reinforcedLevel = rune.nLv,
            charNo = character.Number,
            itemSerial = main.Serial,
            numOfMaterials = consumed.Length,
            materialSerials = consumed,
            runeItem = rune,
        });
    }

    /// <summary>Now and then a level brings a bonus to one of the options.</summary>
    private InvenItem Raise(InvenItem rune)
    {
        // Copied because a record's with shares its arrays; counting up in place would also change
        // the rune that the bag still holds.
        byte[] bonuses = [.. rune.bonusOptions ?? new byte[ItemDataBlock.Handle.OptionCount]];
        // The maximum applies to the bonuses of all options together. The position is drawn below
        // the number of filled options, which works because options fill from the front: with 3 of
        // them it is 0, 1 or 2.
        if (bonuses.Sum(static count => count) < Tables.Config(Keys.RuneReinforceBonusMax).IntValue
            && World.Random.Next(Certain) < Tables.Config(Keys.RuneReinforceBonusChance).IntValue)
            bonuses[World.Random.Next(rune.pOptionIndex.Count(static option => option != 0))]++;
        return rune with { nLv = rune.nLv + 1, bonusOptions = bonuses };
    }

    /// <summary>Back to the first level, without bonuses.</summary>
    private E_RESULT Reset(Player player, CS_RuneReinforceInit request)
    {
        // This request is checked against the player's own number, so that test cannot fail here.
        if (FindRune(player, player.Character.Number, request.itemSerial, out var refusal) is not { } rune)
            return refusal;
        // A rune at the first level has nothing to reset, and the player is not charged for it.
        if (rune.Level <= 1)
            return FAILED_WRONG_INPUT1;
        var price = new Money(E_PRICE_TYPE.CASH, Tables.Config(Keys.RuneReinforceInitialization).IntValue);
        if (!World.TryPay(player.Character, out refusal, new AgreedPrice(price, request.reqUseUserCash)))
            return refusal;

        // Only the level and the bonuses change; serial and options remain, so the slot in a relic
        // needs no update.
        var reset = BagOf(player).Update(BagOf(player)[rune.Serial] with { nLv = 1, bonusOptions = new byte[ItemDataBlock.Handle.OptionCount] });
        Relics.RuneChanged(player, rune.Serial);
        return Reply(player, new SC_RuneReinforceInit { result = SUCCESSED, itemSerial = rune.Serial, runeItem = reset });
    }

    /// <summary>The same rune in the next grade. It keeps its options and bonuses, and gains one more option.</summary>
    private E_RESULT Upgrade(Player player, CS_RuneUpgrade request)
    {
        if (FindRune(player, request.charNo, request.itemSerial, out var refusal) is not { } rune)
            return refusal;
        // The cast needs the kinds of rune to have the same values in both enums.
        if (!MayRise(rune) || Costs.Get((E_ITEM_GROW_TYPE)rune.SubType, rune.Grade) is not { } cost || Tables.Find<ItemRawData>(rune.NextGradeIndex) is not { } next)
            return FAILED_WRONG_ITEM_TYPE;

        // Read before anything is taken: afterwards the old rune is gone, and a stack that was
        // used up could no longer be found by its item.
        var (bag, old, stones) = (BagOf(player), BagOf(player)[rune.Serial], BagOf(player).StackOf(cost.RefItemIndex).itemSerial);
        if (!World.TryPay(player.Character, out refusal, Coins(cost.Coin), new ItemCost(cost.RefItemIndex, cost.ItemCount)))
            return refusal;

        var upgraded = Replace(player, rune, next);
        // The new item takes over options, bonuses and lock, but not the level. RollOptions fills
        // the position that the higher grade opens.
        upgraded = bag.Update(upgraded with { pOptionIndex = RollOptions(next, old.pOptionIndex), bonusOptions = old.bonusOptions, isLock = old.isLock });
        Relics.RuneChanged(player, upgraded.itemSerial);
        // The serial is that of the old rune, by which the client knows it; the new one is inside
        // runeItem.
        return Reply(player, new SC_RuneUpgrade
        {
            result = SUCCESSED,
            charNo = player.Character.Number,
            itemSerial = rune.Serial,
            consumedItem = stones,
            consumedItemRemains = bag[stones].wStackCnt,
            runeItem = upgraded,
        });
    }

    /// <summary>Any rune of the same kind in the next grade, with options of its own.</summary>
    private E_RESULT Compose(Player player, CS_RuneCompose request)
    {
        var character = player.Character;
        if (FindRune(player, request.charNo, request.itemSerial, out var refusal) is not { } main)
            return refusal;
        // A locked rune is refused because composing uses it up.
        if (!MayRise(main) || main.IsLocked || Costs.Get(E_ITEM_GROW_TYPE.RUNE_COMPOSE, main.Grade) is not { } cost)
            return FAILED_WRONG_ITEM_TYPE;
        if (request.materialSerials.Length != cost.ItemCount)
            return FAILED_WRONG_INPUT1;
        if (!TryFindMaterials(player, main, request.materialSerials, IsAlike, out var materials, out refusal))
            return refusal;
        // The draw comes before the payment, so an outcome other than exactly one item of the same
        // kind is refused while coins and materials are still there.
        if (World.Get<Packages>().Open(character, Reward.Of(E_REWARD_TYPE.REWARD_RANDOM, 1, main.ComposeReward)) is not [{ type: E_REWARD_TYPE.ITEM } drawn]
            || Tables.Find<ItemRawData>(drawn.refIndex) is not { } next || next.SubType != main.SubType)
            return FAILED_WRONG_ITEM_TYPE;
        if (!World.TryPay(character, out refusal, Coins(cost.Coin)))
            return refusal;

        var consumed = Consume(player, materials);
        var composed = Replace(player, main, next);
        Relics.RuneChanged(player, composed.itemSerial);
        return Reply(player, new SC_RuneCompose
        {
            result = SUCCESSED,
            charNo = character.Number,
            itemSerial = main.Serial,
            numOfMaterials = consumed.Length,
            materialSerials = consumed,
            runeItem = composed,
        });

        // The level of a material does not matter, only its kind and grade.
        static bool IsAlike(GrowthItem main, GrowthItem rune) => rune.SubType == main.SubType && rune.Grade == main.Grade && !rune.Expires;
    }

    /// <summary>
    /// A rune must have reached the full reinforcement of its grade before it may rise.
    /// </summary>
    private bool MayRise(GrowthItem rune) => rune.Grade < TopGrade && Relics.Table.IsFull(rune.Grade, rune.Level);

    /// <summary>A rune that may grow: the sender's own, which never expires.</summary>
    private GrowthItem? FindRune(Player player, long charNo, int serial, out E_RESULT refusal)
    {
        var rune = Find(player, serial);
        // The test for null has to precede the one for the type, since a missing rune would also
        // fail the pattern and be reported as the wrong type.
        refusal = Relics.IsLocked(player.Character) ? FAILED_CANNOT_ENTER_CONTENTS
            : charNo != player.Character.Number ? FAILED_WRONG_INPUT1
            : rune is null ? FAILED_NOT_EXIST_ITEM
            : rune is not { Type: E_ITEM_TYPE.RUNE, Expires: false } ? FAILED_WRONG_ITEM_TYPE
            : SUCCESSED;
        return refusal == SUCCESSED ? rune : null;
    }

    /// <summary>
    /// Leaves the refresh to the caller, because Upgrade still has to copy the options onto the new
    /// rune.
    /// </summary>
    private InvenItem Replace(Player player, GrowthItem old, ItemRawData next)
    {
        var character = player.Character;
        Consume(player, old);
        var rune = Inventory.Create(character, next);
        // Does nothing if the old rune was not worn.
        character.State<WornRunes>().Replace(old.Serial, rune.itemSerial);
        World.Raise(new Deed(character, DeedKind.GotItem, next.Index));
        return rune;
    }

    /// <summary>
    /// Runes gained in any way that raises GotItem arrive here, including those from Replace. Each
    /// counts twice: for its own index and for its grade.
    /// </summary>
    private void CountArrival(Deed deed)
    {
        if (deed.Kind != DeedKind.GotItem || Tables.Find<ItemRawData>(deed.Subject) is not { Type: E_ITEM_TYPE.RUNE } rune)
            return;

        World.Raise(new Acted(deed.Character, CONTENTS_ACTION.RUNE_GET, deed.Count, rune.Index));
        World.Raise(new Acted(deed.Character, CONTENTS_ACTION.RUNE_GET_GRADE, deed.Count, rune.grade));
    }

    /// <summary>Takes the reinforcement that all worn runes shall have, as far as their grade goes.</summary>
    private bool SetLevels(Player player, string[] arguments)
    {
        if (arguments is not [var text, ..] || !int.TryParse(text, out var level) || level < 0)
            return false;

        var bag = BagOf(player);
        int[] worn = [.. player.Character.State<WornRunes>().Serials.Where(serial => serial != 0)];
        // The level is capped by what the grade allows: 20 asked for with a maximum of 15 gives
        // nLv 16, as levels start at 1. A grade without an entry stays at 1.
        InvenItem[] changed =
            [.. worn.Select(serial => bag.Update(bag[serial] with { nLv = 1 + Math.Min(level, Relics.Table.ReinforceMaxLevel.GetValueOrDefault(Find(player, serial)!.Value.Grade)) }))];
        World.Get<Equipment>().Refresh(player);
        player.Send(new SC_ItemUpdateSlot { charNo = player.Character.Number, invenItemArrCnt = changed.Length, invenItemArr = changed });
        return true;
    }
}
