/*
 * Lists the blocked characters in a popup, with their number and the allowed maximum, and lets the
 * player lift a block. Show gives the scroll view its delegates, which read the manager's list by
 * position, and then fills the popup. RefershUI fills it again, but only if it exists and is
 * active. A row keeps the index of its block and passes it to the manager to cancel the ban.
 */
using Engine;

/// <summary>The characters that the player has blocked.</summary>
public sealed class UI_BMessageBox_NoChatList : UIPopup
{
    public Label m_Empty, m_BlockUserCount;
    public UI_ScrollViewTemplateFlexable m_ScrollView;

    private static List<ChatBlock> Blocks => ChatManager.instance.m_ChatBlockVec;

    public static void Show() => UIManager.instance.GetOrNewAsync<UI_BMessageBox_NoChatList>(static (_, screen) =>
    {
        var box = (UI_BMessageBox_NoChatList)screen;
        box.m_ScrollView.SetDelegateFunctions(UpdateItem, static () => Blocks.Count, static item => Row(item).GetIndex(), static at => Blocks[at].index, null);
        box.UpdateView();
    });

    public static void RefershUI()
    {
        if (PacketFlow.TryGetScreen<UI_BMessageBox_NoChatList>(out var box) && box.Owner.Active)
            box.UpdateView();
    }

    private static UI_NoChatListItem Row(SceneObject item) => item.Get<UI_NoChatListItem>()!;

    private static float UpdateItem(SceneObject item, int dataIndex, bool justCalcHeight)
    {
        // A call that only measures leaves the row untouched, as the height comes from its box and
        // not from the block shown.
        if (!justCalcHeight)
            Row(item).UpdateView(Blocks[dataIndex]);
        return Box.Of(item).Height;
    }

    private void UpdateView()
    {
        // Sorted before anything is drawn, because the delegates find a block by its position in
        // this same list.
        ChatManager.instance.SortChatBlockVec();
        var most = CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.ChatBlockCountMax, 0);
        m_BlockUserCount.Text = TextDataTable.instance.GetTextFormat(TextEnum.UI_BMESSAGEBOX_NOCHATLIST_COUNT_FORMAT, Blocks.Count, most);
        m_Empty.Owner.Active = Blocks.Count == 0;

        // Unlike a chat, this list has its newest on top and stays where the player has left it.
        var place = m_ScrollView.m_rectContent.Place;
        m_ScrollView.Resize();
        m_ScrollView.m_rectContent.Place = place;
        // Comes after the place is put back, so that the rows are updated for that place and not
        // for the one Resize left.
        m_ScrollView.UpdateRect();
    }
}

public sealed class UI_NoChatListItem : BComponent
{
    private ulong m_Index;

    public Image m_Job;
    public Label m_Name, m_Date;

    public ulong GetIndex() => m_Index;

    public void UpdateView(ChatBlock chatBlock)
    {
        // A row that already shows this block is left alone; texts and icon are set only when the
        // row is given another block.
        if (m_Index == chatBlock.index)
            return;

        var since = chatBlock.banDate;
        (m_Index, m_Name.Text, m_Job.Sprite) = (chatBlock.index, chatBlock.charNick, UtilCode.GetIconByCharacterClassEmblem((int)chatBlock.characterIndex));
        m_Date.Text = TextDataTable.instance.GetTextFormat(TextEnum.UI_NoChatListItem_15000162, since.Year, since.Month, since.Day);
    }

    public void OnClick_CancelBan() => ChatManager.instance.CancelBan(m_Index);
}
