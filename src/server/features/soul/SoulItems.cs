/*
 * Raises the enchant level of soul items by a paid roll and keeps a list of the highest levels
 * reached. Enchant checks the request and takes the payment, Roll decides the outcome without
 * changing the item, and Apply writes it to the bag, the records and the worn presets. The reply
 * made by Roll is passed along and sent by Apply. Once paid, the request counts as SUCCESSED even
 * if the roll fails; isSuccessEnchant tells the difference.
 */
using static E_RESULT;

namespace Server;

/// <summary>The highest enchant levels that characters have reached with a soul item: one entry for each, the best first.</summary>
internal sealed class SoulRecords
{
    private const int Length = 10;

    public List<Entry> Entries { get; } = [];

    /// <summary>Of equal levels, the earlier stays ahead.</summary>
    public void Note(Entry reached)
    {
        // A character has one entry for all his items, so an equal or lower level is dropped even
        // when it is reached with another item.
        if (Entries.Exists(entry => entry.Character == reached.Character && entry.Level >= reached.Level))
            return;

        Entries.RemoveAll(entry => entry.Character == reached.Character);
        // The list runs from high to low, so the number of entries at least as high is the place
        // to insert: a new 7 among 9, 7, 7, 5 goes to index 3. It grows by one at most, so
        // removing one entry is enough to keep the length.
        Entries.Insert(Entries.Count(entry => entry.Level >= reached.Level), reached);
        if (Entries.Count > Length)
            Entries.RemoveAt(Length);
    }

    internal sealed record Entry(long Character, int Item, int Level);
}

/// <summary>Strengthening soul items, and the list of those who got furthest.</summary>
internal sealed class SoulItems : GrowthFeature
{
    /// <summary>
    /// Built from the table on first use and then kept.
    /// </summary>
    private SoulItemEnchantDataTable Steps => field ??= SoulItemEnchantDataTable.Of(Tables.Rows<SoulItemEnchantData>());

    /// <summary>The character has awakened far enough for the content, and is not in the body that its soul items make.</summary>
    public bool MayHandle(Character character, E_CONTENT_TYPE content) =>
        !World.Get<ContentLimits>().IsLocked(character, content) && !World.Get<Transformations>().IsUnderWay(character);

    protected override void Register()
    {
        On<CS_SoulItemEnchant, SC_SoulItemEnchant>(Enchant);
        On<CS_SoulItemEnchantTopLevelCharacterList>(SendRecords);
        When<Deed>(CountArrival);
    }

    private E_RESULT Enchant(Player player, CS_SoulItemEnchant request)
    {
        if (!MayHandle(player.Character, E_CONTENT_TYPE.SOUL_ITEM_ENCHANT))
            return FAILED_CANNOT_ENTER_CONTENTS;
        if (Find(player, request.itemSerial) is not { } item)
            return FAILED_NOT_EXIST_ITEM;
        if (item.IsLocked)
            return FAILED_ITEM_IS_LOCK;
        // Looks up the step to the next level. An item with no further step gets the same refusal
        // as one of the wrong type or one that expires.
        if (item is not { Type: E_ITEM_TYPE.SOUL_ITEM_EQUIP, Expires: false } || Steps.GetData(item.SubType, item.Index, item.EnchantLevel + 1) is not { IsNotNull: true } step)
            return FAILED_WRONG_ITEM_TYPE;

        // The player has agreed to the risk of one step, and to no other.
        if (request.nextEnchantLevel != step.EnchantLevel)
            return FAILED_WRONG_INPUT1;

        var (bag, scrollCount) = (BagOf(player), request.isUseScroll ? step.ScrollItemCount : 0);
        // The serials are read before paying, because paying may use up a stack and the reply
        // still has to name it.
        var (material, scrolls) = (bag.StackOf(step.MaterialItemIndex).itemSerial, scrollCount > 0 ? bag.StackOf(step.ScrollItemIndex).itemSerial : 0);
        if (!World.TryPay(player.Character, out var refusal,
            Coins(step.GoldCost), new ItemCost(step.MaterialItemIndex, step.MaterialItemCount), new ItemCost(step.ScrollItemIndex, scrollCount)))
            return refusal;

        // The price is already gone here, and a failed roll gives nothing back.
        var reply = Roll(item, step, request.isUseScroll);
        (reply.materialItemSerial, reply.materialItemRemainCount) = (material, bag[material].wStackCnt);
        (reply.scrollItemSerial, reply.scrollItemRemainCount) = (scrolls, bag[scrolls].wStackCnt);
        // Apply sends the reply, so the remaining counts have to be filled in before.
        Apply(player, item, reply);
        World.Raise(new Acted(player.Character, CONTENTS_ACTION.ENCHANT_SOUL_ITEM_TRY, Subject: item.Index));
        return SUCCESSED;
    }

    private SC_SoulItemEnchant Roll(GrowthItem item, SoulItemEnchantDataBlock.Handle step, bool usesScroll)
    {
        var succeeds = World.Random.NextDouble() < step.Chance(usesScroll);
        // EnchantPenalty is the percentage of failures that destroy the item, as Next(100) gives 0
        // to 99. From level 5 with a penalty of 30, 30 of 100 failures destroy it and the other 70
        // leave it at level 4. With a penalty of 0 a failure changes nothing, and no level falls
        // below 0.
        return new()
        {
            result = SUCCESSED,
            itemSerial = item.Serial,
            isSuccessEnchant = succeeds,
            isDeleteTargetItem = !succeeds && World.Random.Next(100) < step.EnchantPenalty,
            newEnchantLevel = succeeds ? step.EnchantLevel : step.EnchantPenalty == 0 ? item.EnchantLevel : Math.Max(0, item.EnchantLevel - 1),
        };
    }

    private void Apply(Player player, GrowthItem item, SC_SoulItemEnchant outcome)
    {
        // A destroyed item is taken from the bag and then out of the presets. Returning here keeps
        // the update below from looking for an item that is gone.
        if (outcome.isDeleteTargetItem)
        {
            Consume(player, item);
            Reply(player, outcome);
            World.Get<Equipment>().SoulItemDestroyed(player, item.Serial);
            return;
        }

        // The bag is updated before the presets are announced, so that what is shown carries the
        // new level.
        BagOf(player).Update(BagOf(player)[item.Serial] with { magicEnchantLv = (byte)outcome.newEnchantLevel });
        // Only successes are noted. A later failure lowers the item but not the record.
        if (outcome.isSuccessEnchant)
            World.State<SoulRecords>().Note(new(player.Character.Number, item.Index, outcome.newEnchantLevel));
        World.Get<Equipment>().SoulItemsChanged(player, serial => serial == item.Serial);
        Reply(player, outcome);
    }

    /// <summary>
    /// Sent in reverse, the lowest first, without changing the stored order. Characters who can no
    /// longer be found are left out, so the list may be shorter than the records.
    /// </summary>
    private void SendRecords(Player player, CS_SoulItemEnchantTopLevelCharacterList request) => player.Send(new SC_SoulItemEnchantTopLevelCharacterList
    {
        result = SUCCESSED,
        topLevelCharacterList =
        [
            .. from entry in Enumerable.Reverse(World.State<SoulRecords>().Entries)
               let holder = World.Accounts.FindCharacter(entry.Character)
               where holder is not null
               select new SoulItemEnchantTopLevelCharacter { charNick = holder.Name, itemIndex = entry.Item, enchantLevel = entry.Level },
        ],
    });

    private void CountArrival(Deed deed)
    {
        // The subject of a GotItem deed is looked up as an item index; one without a row is passed
        // over. The deed's count is handed on, so three items at once count as three.
        if (deed.Kind == DeedKind.GotItem && Tables.Find<ItemRawData>(deed.Subject)?.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP)
            World.Raise(new Acted(deed.Character, CONTENTS_ACTION.GET_SOUL_ITEM, deed.Count, deed.Subject));
    }
}
