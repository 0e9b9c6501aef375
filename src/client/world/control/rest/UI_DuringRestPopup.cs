/*
 * Shows the time, experience, gold, deaths and items that a RestResult holds. UpdateView is the
 * way in: it fills the labels, then joins the items from bag and mailbox into one list. Equipment
 * is summed by grade into the ItemCount labels; everything else, and unique equipment, goes into
 * m_CollectItemList. The scroll view asks OnUpdateItemDelegate to fill its slots from that list,
 * so the list has to be complete before the view is resized. From OnAwake until WhenDestroyed the
 * popup is registered with LinkToContentsInfo.
 */
using Engine;

/// <summary>What the character has gained while the player was away.</summary>
public sealed class UI_DuringRestPopup : UIPopup
{
    private const long GOLDLIMITED = 999_999, EXPLIMITED = 999_999, KILLLIMITED = 999;
    private const string ResultSound = "UI#PICK#PICK_RESULT_1_4";

    public Label m_AccrueTime;
    public Label m_AccrueExp;
    public Label m_AccrueGold;

    /// <summary>How often the character was killed.</summary>
    public Label m_AccrueKill;
    public SceneObject m_Revenge;
    public Button m_RevengeButton;
    public SceneObject m_GroupListEquip;
    public SceneObject m_GroupListItem;
    public UI_ScrollViewTemplate m_ItemScrollView;

    /// <summary>Pieces of equipment by grade; the last counts all higher ones too.</summary>
    public Label[] ItemCount = [];

    /// <summary>
    /// Slots look items up here by index, so its length must match the count last given to the
    /// scroll view.
    /// </summary>
    private List<ItemClient> m_CollectItemList = [];

    private static bool IsRevengeLocked => UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.REVENGE, 0, 0);

    /// <summary>
    /// The plus appears only above the limit: with a limit of 999, 999 stays plain and 1000 becomes
    /// 999 with a plus.
    /// </summary>
    public static string Capped(long amount, long limit) => StringUtil.StringThousandsSeperate(Math.Min(amount, limit)) + (amount > limit ? "+" : "");

    public override void OnAwake() => UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);

    public void UpdateView(RestResult rest)
    {
        SoundManager.instance.PlayUISoundByKey(ResultSound);
        UpdateView_Info(rest);
        UpdateView_Item([.. InBag(rest.InBag), .. InMailbox(rest.InMail)]);
    }

    public void OnClickSlot(ItemClient? itemClient) => UI_RewardPopup.Show(itemClient, enableLinkToContents: true, Owner);

    public void OnClickRevenge()
    {
        if (IsRevengeLocked)
        {
            ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.REVENGE, false);
            return;
        }

        Close();
        UIManager.instance.PageController.Open<UIPage_Revenge>();
    }

    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);

    /// <summary>Copies: everywhere else an item goes on to tell how many of it there are.</summary>
    private static IEnumerable<ItemClient> InBag(Dictionary<int, int> counts)
    {
        foreach (var (serial, count) in counts)
        {
            // A serial that the inventory does not hold is skipped, so its count is not shown at
            // all.
            if (UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[serial] is not { } item)
                continue;

            var found = InvenItemClient.Create(item);
            (found.IsUnique, found.CollectItemCount) = (item.IsUnique, count);
            yield return found;
        }
    }

    /// <summary>
    /// The key is the item's id; a reward whose id the item table does not know is left out.
    /// </summary>
    private static IEnumerable<ItemClient> InMailbox(Dictionary<uint, RewardItem> rewards) =>
        rewards.Where(static reward => ItemDataTable.instance.GetItemFromPool((int)reward.Key).IsNotNull).Select(static reward => reward.Value);

    /// <summary>
    /// An item without an invenItemClient gives null here, which matches neither type, so it is
    /// listed and not counted.
    /// </summary>
    private static bool IsEquipment(ItemClient item) => item.invenItemClient?.itemData.Type is E_ITEM_TYPE.EQUIP or E_ITEM_TYPE.COSTUME;

    private void UpdateView_Info(RestResult rest)
    {
        m_AccrueTime.Text = TextDataTable.instance.GetTextFormat(TextEnum.UI_DuringRestPopup_17005368, (int)MathF.Ceiling(rest.Seconds / 60));
        m_AccrueExp.Text = Capped(rest.Exp, EXPLIMITED);
        m_AccrueGold.Text = Capped(rest.Gold, GOLDLIMITED);
        m_AccrueKill.Text = Capped(rest.Deaths, KILLLIMITED);
        m_Revenge.Active = rest.Deaths > 0;
        if (rest.Deaths > 0 && !IsRevengeLocked)
            m_RevengeButton.Owner.Get<Image>()!.Color = new Color(0.5f, 0.5f, 0.5f);
    }

    /// <summary>Equipment is only counted, unless it is unique.</summary>
    private void UpdateView_Item(List<ItemClient> gained)
    {
        var equipment = gained.FindAll(IsEquipment);
        m_GroupListEquip.Active = equipment.Count > 0;
        foreach (var (index, label) in ItemCount.Index())
        {
            // Grades count from 1, labels from 0. With four labels, grade 2 goes to index 1, and
            // grade 6 is cut to 4 and goes to index 3. Unique pieces are included, although they
            // are listed as well.
            label.Text = $"x{equipment.Where(item => Math.Min(item.grade, ItemCount.Length) == index + 1).Sum(static item => item.CollectItemCount)}";
            label.Color = ItemDataTable.GetGradeColor(index + 1, E_ITEM_SUB_TYPE.NONE);
        }

        var notices = GameApp.instance.UniqueNotificationManager;
        // Unique items come first; the sort is stable, so within each group the bag stays ahead of
        // the mailbox. The list is built in full before the notices below are touched, so those
        // calls cannot alter the selection or the order.
        m_CollectItemList = [.. gained.Where(item => !IsEquipment(item) || notices.IsUnique(item)).OrderByDescending(notices.IsUnique)];
        foreach (var item in m_CollectItemList)
        {
            notices.TryEnqueue(item);
            notices.OnVisible(item);
        }

        m_GroupListItem.Active = m_CollectItemList.Count > 0;
        // The delegate is set before the resize, so that slots filled from then on already have
        // their source.
        m_ItemScrollView.SetUpdateItemDelegate(OnUpdateItemDelegate);
        m_ItemScrollView.Resize(m_CollectItemList.Count);
        m_ItemScrollView.UpdateRect(true);
    }

    private void OnUpdateItemDelegate(int uiIndex, int dataIndex)
    {
        var (holder, item) = (m_ItemScrollView.Children[uiIndex].Owner.GetBelow<UI_ItemSlotHolder>()!, m_CollectItemList[dataIndex]);
        var type = item is RewardItem ? ITEMSLOT_HOLDER_TYPE.REWARD : ITEMSLOT_HOLDER_TYPE.INVEN;
        // A slot may have held the other type before. It is closed while Type still names the old
        // one, and only then switched.
        if (holder.Type != type)
            holder.OnClose();
        holder.Type = type;
        holder.SetOnClick(OnClickSlot);
        holder.UpdateView(item);
    }
}
