/*
 * Turns the result of a grant into a list of RewardItem entries, with the fixed amounts and
 * messages that go with them, and serves that list by index. The two-argument constructor lists
 * everything with event bonuses split off; the one with a category adds only the chosen parts,
 * without that split; the last lists a single mailed reward. For a whole result, Note runs before
 * entries are added, so the amounts and the mail notice belong to it. Entries pile up over calls
 * to Add, while the fixed amounts are those of the latest result.
 */
using Brask.UI;

/// <summary>What a grant has come to, as the entries of a result screen.</summary>
public sealed class RewardResultData() : IDataSource
{
    /// <summary>
    /// Each value is a bit of its own, so parts combine with | and are tested with HasFlag: All is
    /// 2 + 4 + 8 = 14.
    /// </summary>
    [Flags]
    public enum DisplayCategories
    {
        ITEM = 2,
        CURRENCY = 4,
        MAIL = 8,
        All = ITEM | CURRENCY | MAIL,
    }

    /// <summary>
    /// Null until a result with mail is noted; the text itself is looked up only when
    /// RewardToMailMessage is read.
    /// </summary>
    private TextEnum? m_rewardToMailMessage;

    /// <summary>Everything. What an event has added stands apart, and is not counted with the rest.</summary>
    public RewardResultData(RewardToInvenResult result, int characterIndex) : this()
    {
        Note(result);
        Reward[] bonuses = result.rewardEventItemArr ?? [], mailed = result.rewardToMailArr ?? [];
        foreach (var reward in Currencies(result))
            Add(RewardItem.CreateRewardItem(reward, characterIndex));
        foreach (var stack in result.rewardInvenItemArr ?? [])
        {
            // Reward is a struct, so no match gives a default one, whose isUnique is false, and
            // not null.
            var granted = (result.rewardInvenItemUnmergeArr ?? []).FirstOrDefault(reward => reward.refIndex == stack.invenItem.dwItemIndex);
            // The event's share is taken off, as it gets its own entry below: 5 added with a bonus
            // of 2 shows 3, and 2 with a bonus of 2 shows nothing here. The subtraction is done in
            // long, so a larger bonus goes below zero instead of wrapping round.
            if (stack.addStackCount - BonusOf(stack.invenItem.dwItemIndex) is > 0 and var count)
                Add(WithUniqueFlag(Held(stack, (int)count), granted));
        }
        foreach (var reward in mailed)
        {
            if (reward.amount - BonusOf(reward.refIndex) is > 0 and var count)
                AddMailed(reward with { amount = (uint)count }, characterIndex);
        }
        foreach (var bonus in bonuses)
            AddBonus(RewardItem.CreateRewardItem(bonus, characterIndex), mailed.Any(reward => reward.refIndex == bonus.refIndex));

        long BonusOf(uint itemIndex) => bonuses.Where(bonus => bonus.refIndex == itemIndex).Sum(bonus => bonus.amount);
    }

    public RewardResultData(RewardToInvenResult result, int characterIndex, DisplayCategories category) : this() => Add(result, characterIndex, category);

    public RewardResultData(Reward mailReward, int characterIndex) : this() => AddMailed(mailReward, characterIndex);

    public List<RewardItem> RewardItems { get; } = [];

    /// <summary>A line for each bonus of an event.</summary>
    public List<string> RewardEventItemMessageList { get; } = [];
    public long FixedCoin { get; private set; }
    public long FixedExp { get; private set; }

    /// <summary>Empty when everything found room.</summary>
    public string RewardToMailMessage => m_rewardToMailMessage is { } text ? TextDataTable.instance.GetText(text) : "";

    /// <summary>
    /// Whatever is no item counts as stackable. An item that the table doesn't hold does not, so
    /// AddMailed lists it piece by piece.
    /// </summary>
    public static bool IsStackableReward(Reward reward) =>
        reward.type != E_REWARD_TYPE.ITEM || ItemDataTable.instance.GetItemFromPool(reward.refIndex) is { IsNotNull: true, MaxStack: > 1 };

    /// <summary>
    /// Adds to what is already listed, in the order currencies, items, mail. It doesn't read
    /// rewardEventItemArr, so bonuses stay within the counts and get no message.
    /// </summary>
    public void Add(RewardToInvenResult result, int characterIndex, DisplayCategories category)
    {
        Note(result);
        foreach (var reward in category.HasFlag(DisplayCategories.CURRENCY) ? Currencies(result) : [])
            Add(WithUniqueFlag(RewardItem.CreateRewardItem(reward, characterIndex), reward));
        if (category.HasFlag(DisplayCategories.ITEM))
            AddItems(result, characterIndex);
        foreach (var reward in category.HasFlag(DisplayCategories.MAIL) ? result.rewardToMailArr ?? [] : [])
            AddMailed(reward, characterIndex);
    }

    /// <summary>
    /// Takes null because CreateRewardItem gives null for a reward that comes to nothing.
    /// </summary>
    public void Add(RewardItem? entry)
    {
        if (entry is not null)
            RewardItems.Add(entry);
    }

    public void AddRange(IEnumerable<RewardItem> entries) => RewardItems.AddRange(entries);

    /// <summary>
    /// Empties the entries only: fixed amounts, event lines and the mail notice stay.
    /// </summary>
    public void Clear() => RewardItems.Clear();

    /// <summary>Beware: true for a position that is NOT in the list.</summary>
    public bool IsValid(int index) => index < 0 || index >= RewardItems.Count;

    public RewardItem? GetRewardItem(int index) => IsValid(index) ? null : RewardItems[index];

    public object? GetData(int index) => GetRewardItem(index);

    public int GetTotalCount() => RewardItems.Count;

    private static IEnumerable<Reward> Currencies(RewardToInvenResult result) =>
        (result.rewardInvenWithoutItemArr ?? []).Where(reward => reward.type is not (E_REWARD_TYPE.EXP or E_REWARD_TYPE.ARENA_COIN));

    private static RewardItem? Held(RewardInvenItem stack, int count)
    {
        var entry = RewardItem.CreateRewardItem(InvenItemClient.Create(stack.invenItem));
        // RewardItem passes the count on to the item it wraps, which was made from the record just
        // above, so the bag's own object keeps its count.
        entry?.stack_count = count;
        return entry;
    }

    private static RewardItem? WithUniqueFlag(RewardItem? entry, Reward reward)
    {
        entry?.IsUnique = reward.isUnique;
        return entry;
    }

    /// <summary>The items that went into the bag, with those of one stack added up.</summary>
    private static List<Reward> Merge(RewardToInvenResult result)
    {
        List<Reward> merged = [];
        foreach (var reward in result.rewardInvenItemUnmergeArr ?? [])
        {
            // What went to the mailbox is left out, as it is listed under MAIL.
            if (reward.amount == 0 || result.rewardToMailArr?.Any(mailed => mailed.refIndex == reward.refIndex) == true)
                continue;

            var twin = merged.FindIndex(kept => (kept.type, kept.refIndex, kept.isUnique) == (reward.type, reward.refIndex, reward.isUnique));
            // Stackable twins become one entry in the place of the first: 3 and 4 give 7. Two
            // pieces of the same gear stay two entries.
            if (twin >= 0 && IsStackableReward(reward))
                merged[twin] = reward with { amount = merged[twin].amount + reward.amount };
            else
                merged.Add(reward);
        }
        return merged;
    }

    private void Note(RewardToInvenResult result)
    {
        (FixedCoin, FixedExp) = (result.fixedCoin, result.fixedExp);
        // The first text is for a grant that went partly to the bag, the second for one of which
        // no item did.
        if (result.rewardToMailArrCount > 0)
            m_rewardToMailMessage = result.rewardInvenItemArrCount > 0 ? TextEnum.MESSAGE_RewardData_01 : TextEnum.MESSAGE_RewardData_02;
    }

    private void AddItems(RewardToInvenResult result, int characterIndex)
    {
        // A copy, since stacks are removed below as they are used and the result must stay whole.
        List<RewardInvenItem> stacks = [.. result.rewardInvenItemArr ?? []];
        foreach (var reward in Merge(result))
        {
            var found = stacks.FindIndex(stack => stack.invenItem.dwItemIndex == reward.refIndex);
            if (found < 0)
            {
                // No stack is left for this reward, so its entry is built from the tables instead
                // of the real item.
                Add(RewardItem.CreateRewardItem(reward, characterIndex));
                continue;
            }
            Add(WithUniqueFlag(Held(stacks[found], stacks[found].addStackCount), reward));
            // Each stack serves one reward, so two pieces of gear with the same index show two
            // different items.
            stacks.RemoveAt(found);
        }
    }

    /// <summary>Gear stands piece by piece, as it does when it finds room: its slots show no count.</summary>
    private void AddMailed(Reward reward, int characterIndex)
    {
        // 30 of a stackable item give one entry of 30; 3 pieces of gear give three entries of 1.
        var (entries, each) = IsStackableReward(reward) ? (1, reward.amount) : (reward.amount, 1u);
        for (var i = 0; i < entries; i++)
        {
            var entry = RewardItem.CreateRewardItem(reward with { amount = each }, characterIndex);
            entry?.IsInMail = true;
            Add(entry);
        }
    }

    private void AddBonus(RewardItem? entry, bool isInMail)
    {
        if (entry is null)
            return;

        (entry.IsEvent, entry.IsInMail) = (true, isInMail);
        Add(entry);
        // A bonus without a name is still listed, but gets no line.
        if ((entry.HasShowName ? entry.ShowName : entry.item_name) is { Length: > 0 } name)
            RewardEventItemMessageList.Add(TextDataTable.instance.GetTextFormat(TextEnum.UI_TBL_EVENT_ITEM_BUFF_01, name));
    }
}
