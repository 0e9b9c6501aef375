/// <summary>What one craft takes of one thing, and how much of it the player has.</summary>
public sealed record CraftMaterial(RewardInformation Info, bool IsLostOnFailure)
{
    public bool IsItem => Info.Type is E_REWARD_TYPE.ITEM or E_REWARD_TYPE.REWARD_CHARACTER_ITEM;

    /// <summary>For the player's class; 0 for what is no item.</summary>
    public uint ItemIndex => Info.Type == E_REWARD_TYPE.ITEM ? (uint)Info.RefIndex : IsItem ? CreateItem()?.invenItemClient?.index ?? 0 : 0;

    public long Held => IsItem ? UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItem(ItemIndex)?.stack_count ?? 0
        : Info.Type == E_REWARD_TYPE.TICKET ? Account.SelectedRealm?.TicketInfos.GetCount((E_TICKET_TYPE)Info.RefIndex) ?? 0
        : Account.GetCurrency(UtilCode.ConvertToCurrencyType(Info.Type, Info.RefIndex), 0);

    /// <summary>How many crafts it suffices for, with the sealed items that could be opened.</summary>
    public long Batches => Info.Amount == 0 ? 0 : (Held + (IsItem ? Sealed.GetItemCount(ItemIndex) : 0)) / Info.Amount;

    internal static ExchangeSealItemInfomation Sealed => UserDataStorage.ExchangeSealItemInfo.Value;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    public RewardItem? CreateItem() => CraftData.CreateItem(Info);
}

// A recipe as the selected character sees it.
public sealed partial class CraftData
{
    private static CraftInformation Crafts => UserDataStorage.CraftInfo.Value;

    public bool IsLearned => !CraftLearn || Crafts.IsCharacterCraftAtCraftIndex(Index);
    public bool IsRunning => Crafts.IsCraftConditionAtCraftIndex(Index);

    /// <summary>How often the materials allow it, not counting an item to convert.</summary>
    public int CraftableCount => (int)FurtherMaterials.Select(static material => material.Batches).Append(Materials.Count > 0 ? MostAtOnce : 1).Min();

    /// <summary>The place in the list: running, possible, short of materials, not learned.</summary>
    public int craftState => IsRunning ? 1 : !IsLearned ? 4 : CraftIndicatorInformation.IsMaterialComplete(this) ? 2 : 3;

    /// <summary>Of the running craft, within the recipe's time.</summary>
    public TimeSpan TimeLeft => TimeSpan.FromSeconds(Crafts.GetCraftingItemAtCraftIndex(Index) is { } running
        ? Math.Clamp((UtilCode.EpochToDateTime(running.completeEpochTime) - BDateTime.Now).TotalSeconds, 0, CraftingTimeSec)
        : 0);

    public string TimeLeftText => TimeLeft is var left && left.TotalHours >= 1
        ? ShortTexts.Of($"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}")
        : ShortTexts.Of($"{left.Minutes:D2}:{left.Seconds:D2}");

    public static RewardItem? CreateItem(RewardInformation info) => RewardItem.CreateRewardItem(info, CharacterManager.instance.SelectedCharacterIndex.Value);

    /// <summary>With the attribute that it will have.</summary>
    public RewardItem? CreateProduct()
    {
        var product = CreateItem(RewardInfo);
        if (CompletionAttributeIndex != 0)
            product?.invenItemClient?.SetAttributeIndex(CompletionAttributeIndex);
        else
            product?.invenItemClient?.AttributeOptionType = ConvertAttribute;
        return product;
    }
}
