/*
 * Shows the members in the hall, and the bag items usable where the player stands. The member
 * window draws what GuildHallManager holds, asks for a fresh list and redraws on its signal. The
 * item bar gathers its own list and serves it to its scroll view. A click on one of its slots
 * opens the shared tooltip, which uses the item and closes when the item is no longer usable in
 * the area.
 */
using System.Numerics;
using Engine;

/// <summary>The members who are in the hall now.</summary>
public sealed class UI_GuildAgit_Member : UIPopup, IGuildWindow
{
    public Label m_MemberCountText;
    public UI_ScrollViewTemplate m_ScrollView;

    private static GuildHallManager Hall => GuildHallManager.instance;

    public void UpdateView()
    {
        m_MemberCountText.Text = $"{Hall.GuildHallMemberCount}/{UserDataStorage.GuildInfo.Value.Guild.maxMemberCount}";
        m_ScrollView.SetDataSource(Hall.GuildHallMemberInfos);
        m_ScrollView.UpdateRect(false);
    }

    protected override void WhenEnabled()
    {
        // Draws the data at hand first, so the window is not blank until the answer comes.
        UpdateView();
        // Registered before the request, because without a guild the manager clears the list and
        // raises the signal within that very call.
        WhileShown.Add(Hall.OnGuildHallMemberInfoChanged, UpdateView);
        Hall.RefreshGuildHallMemberInfo();
    }
}

public sealed class UI_GuildAgit_MemberSlot : ScrollViewSlot
{
    public Label m_NumberText, m_NameText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data, null included, leaves the old texts in place.
        if (data is GuildHallMemberInfo member)
            (m_NumberText.Text, m_NameText.Text) = (member.Index, member.Nickname);
    }
}

/// <summary>The items of the bag that can be used where the player stands, and nowhere else.</summary>
public sealed class UI_GuildAgit_Inventory : UIBase, IDataSource
{
    /// <summary>
    /// Rebuilt by each UpdateView; the scroll view reads it through GetTotalCount and GetData.
    /// </summary>
    private readonly List<InvenItemClient> m_UsableInvenItemClients = [];

    public UI_ScrollViewTemplate m_ScrollView;

    /// <summary>
    /// Bound to the life of the bar and not to its being shown: UpdateView can hide it, and a
    /// change in the bag must be able to bring it back.
    /// </summary>
    public override void OnAwake() => WhileAlive.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateView());

    public int GetTotalCount() => m_UsableInvenItemClients.Count;

    public object? GetData(int index) => m_UsableInvenItemClients.ElementAtOrDefault(index);

    public void UpdateView()
    {
        m_UsableInvenItemClients.Clear();
        var bag = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
        for (var usable = ItemAreaManager.instance.GetCurrentAreaUsableItemIndexEnumerator(); usable.MoveNext();)
        {
            // The area allows item indexes, whether or not the player owns such an item; those not
            // in the bag are passed over.
            if (bag.GetStackableItem(usable.Current) is { } item)
                m_UsableInvenItemClients.Add(item);
        }

        // With nothing to use the bar hides itself, and the list need not be drawn.
        Owner.Active = m_UsableInvenItemClients.Count > 0;
        if (!Owner.Active)
            return;
        m_ScrollView.SetDataSource(this);
        m_ScrollView.UpdateRect(true);
    }

    protected override void WhenDisabled()
    {
        // The tooltip belongs to a slot of the bar, so it goes with it. The bar may be switched
        // off when the manager is already gone, hence the first test.
        if (UIManager.instance.Exists() && UIManager.instance.GetLoadedUI<UI_GuildAgitItemTooltip>() is var tooltip && tooltip.Exists())
            tooltip.Hide();
    }
}

public sealed class UI_GuildAgit_InventorySlot : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_CountText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Null or data of another type counts as an empty slot, with no number on it.
        var item = data as InvenItemClient;
        m_ItemSlotHolder.UpdateView(item, false, null);
        m_CountText.Text = item is null ? "" : StringUtil.StringThousandsSeperate(item.stack_count);
    }

    /// <summary>
    /// Show returns the tooltip even for a null item, when it has just hidden it, so placing it
    /// works in both cases.
    /// </summary>
    public void OnClickViewDetail(ItemClient? item) =>
        UI_GuildAgitItemTooltip.Show(this, item as InvenItemClient).PanelRect.SetRelatedPosition(m_ItemSlotHolder.Owner.Get<Box>()!, Vector2.Zero);

    protected override void WhenStarted() => m_ItemSlotHolder.SetOnClick(OnClickViewDetail);
}

/// <summary>One of those items, and the button that uses it.</summary>
public sealed class UI_GuildAgitItemTooltip : UIPopup, IGuildWindow
{
    private const float LineSpace = 4;

    /// <summary>
    /// The item on show; Hide sets it to null.
    /// </summary>
    private InvenItemClient? m_InvenItemClient;

    public Box PanelRect;
    public Label m_NameText, m_AmountText, m_DescriptionText;
    public UI_ClickOutsideChecker m_ClickOutsideChecker;

    public static UI_GuildAgitItemTooltip Show(UI_GuildAgit_InventorySlot slotUI, InvenItemClient? item)
    {
        var tooltip = UIManager.instance.GetOrNew<UI_GuildAgitItemTooltip>();
        tooltip.Open(slotUI, item);
        return tooltip;
    }

    public override void OnAwake() => m_ClickOutsideChecker.OnTouchOutside.Add(Hide);

    public void Open(UI_GuildAgit_InventorySlot slotUI, InvenItemClient? item)
    {
        if (item is null)
        {
            Hide();
            return;
        }
        m_InvenItemClient = item;
        m_NameText.Text = item.item_name;
        m_AmountText.Text = StringUtil.StringThousandsSeperate(item.stack_count);
        m_DescriptionText.Text = item.itemData.ItemDesc.Trim();
        // Measured after the text is set, since the height follows from it.
        m_DescriptionText.Box.Height = m_DescriptionText.PreferredHeight + LineSpace;
        m_ClickOutsideChecker.ResetAdditionalCheckTransform(slotUI.Owner);
        Owner.Active = true;
    }

    /// <summary>
    /// Stays open as long as the index of its item is among those usable here. Without an item
    /// nothing matches, and it hides.
    /// </summary>
    public void OnUsableAreaChecked()
    {
        for (var usable = ItemAreaManager.instance.GetCurrentAreaUsableItemIndexEnumerator(); usable.MoveNext();)
        {
            if (usable.Current == m_InvenItemClient?.index)
                return;
        }
        Hide();
    }

    public void OnClickUse()
    {
        // Comes before Hide, which would clear the item.
        UI_UseItemAmountManualPopup.TryUseItem(m_InvenItemClient, "", 0);
        Hide();
    }

    public void Hide()
    {
        m_InvenItemClient = null;
        Owner.Active = false;
    }

    public override bool OnDownBackButton()
    {
        Hide();
        return true;
    }

    /// <summary>
    /// Listens only while shown; the next opening starts with an item chosen from the bar.
    /// </summary>
    protected override void WhenEnabled() => WhileShown.Add(ItemAreaManager.instance.OnUsableAreaChecked, OnUsableAreaChecked);
}
