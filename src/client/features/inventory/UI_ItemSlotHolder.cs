using Engine;

/// <summary>A place for an item on a screen.</summary>
public partial class UI_ItemSlotHolder : BComponent
{
    private Action<ItemClient?>? m_ButtonEvents;

    public UI_ItemThumbnail m_slot;

    public ItemClient? ItemData { get; private set; }

    public void UpdateView(ItemClient? item)
    {
        ItemData = item;
        m_slot.UpdateView(item);
    }

    public void AddOnClick(Action<ItemClient?> onClick) => m_ButtonEvents += onClick;

    public void RemoveOnClick(Action<ItemClient?> onClick) => m_ButtonEvents -= onClick;

    public void ClearOnClick() => m_ButtonEvents = null;

    public void OnClickItem() => m_ButtonEvents?.Invoke(ItemData);
}

/// <summary>A slot that says whether its item is a bonus, or for the guild.</summary>
public partial class UI_ItemSlotHolderShopPreview : UI_ItemSlotHolder
{
    [Optional] public SceneObject? m_BonusTag;
    [Optional] public SceneObject? m_GuildBonusTag;

    public void UpdateView(ItemClient item, bool useBonusTag, bool useGuildBonusTag)
    {
        UpdateView(item);
        if (m_BonusTag.Exists())
            m_BonusTag.Active = useBonusTag;
        if (m_GuildBonusTag.Exists())
            m_GuildBonusTag.Active = useGuildBonusTag;
    }
}

/// <summary>A reward in a list; a click shows what it is.</summary>
public partial class UI_ItemSlotHolderRewardScrollItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolderReward;

    public override void UpdateView(object? data, bool isSelected) => m_ItemSlotHolderReward.UpdateView(data as RewardItem);

    protected override void WhenCreated() =>
        m_ItemSlotHolderReward.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
}
