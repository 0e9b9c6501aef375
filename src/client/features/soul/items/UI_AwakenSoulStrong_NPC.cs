/*
 * Opening the page for a keeper stores his table index in a static, because the page is opened by
 * type alone and takes no argument. The screen asks the server for the highest characters when it
 * is enabled, and UpdateView draws that list beside the keeper's picture. The button leads on to
 * the soul item inventory in its develop mode.
 */
using Brask.DataTypes;
using Engine;

/// <summary>At a soul keeper, who leads on to strengthening.</summary>
public sealed class UIPage_AwakenSoulStrong_NPC : UIPageBase
{
    /// <summary>
    /// Open sets this before it opens the page, and UpdateView reads it. An index without a row
    /// makes UpdateView leave the screen as it is.
    /// </summary>
    public static int s_ReservedNpcIndex { get; set; } = -1;

    public static void Open(NPCData keeper)
    {
        s_ReservedNpcIndex = keeper.Index;
        UIManager.instance.PageController.Open<UIPage_AwakenSoulStrong_NPC>();
    }

    public override TextEnum GetTitleTextKey() => TextEnum.AWAKEN_SOUL_ITEM_MSG_69;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_AwakenSoulStrong_NPC>();
    }
}

/// <summary>The keeper, and the characters who have raised a soul item highest.</summary>
public sealed class UI_AwakenSoulStrong_NPC : PageScreen
{
    public Image m_NpcImage;
    public UI_ScrollViewTemplate m_LogList;
    public SceneObject m_EmptyText;

    /// <param name="topLevelChars">The best comes last.</param>
    public void UpdateView(SoulItemEnchantTopLevelCharacter[] topLevelChars)
    {
        if (NPCDataTable.instance.GetItemFromPool(UIPage_AwakenSoulStrong_NPC.s_ReservedNpcIndex) is not { } keeper)
            return;

        m_NpcImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(keeper.NpcImage);
        // The reversal puts the best on top: records at levels 5, 8 and 9 are listed as 9, 8, 5.
        m_LogList.SetData(Enumerable.Reverse(topLevelChars).Select(EntryOf));
        m_EmptyText.Active = topLevelChars.Length == 0;
    }

    public void OnMoveDevelopButtonClick()
    {
        if (UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.SOUL_ITEM_INVENTORY))
            return;

        // Set before the page opens, so that the mode is in place when the page loads.
        UIPage_SoulItemInventory.s_SoulItemInvenMode = SoulItemInvenMode.Develop;
        UIManager.instance.PageController.Open<UIPage_SoulItemInventory>();
    }

    protected override void WhenEnabled() => PacketFlow_Awaken.Secd_CS_SoulItemEnchantTopLevelCharacterList();

    /// <summary>
    /// A record whose item is not in the table keeps its line, with an empty item name.
    /// </summary>
    private static AwakenSoulStrong_NPC_LogData EntryOf(SoulItemEnchantTopLevelCharacter record) => new(TextEnum.AWAKEN_SOUL_ITEM_MSG_73.Text(
        record.charNick, ItemDataTable.instance.GetItemFromPool(record.itemIndex) is { IsNotNull: true } item ? item.ItemName : "", record.enchantLevel));
}

public sealed record AwakenSoulStrong_NPC_LogData(string m_LogMsg);

public sealed class UI_AwakenSoulStrong_NPC_LogItem : ScrollViewSlot
{
    public Label m_Text;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is AwakenSoulStrong_NPC_LogData entry)
            m_Text.Text = entry.m_LogMsg;
    }
}
