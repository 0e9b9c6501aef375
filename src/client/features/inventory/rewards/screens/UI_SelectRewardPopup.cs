/*
 * Lists the rewards of a mail and claims the one that the player takes. UpdateView expands the
 * rewards and puts the mail's id on each entry. A click shows the entry in a shared item popup,
 * whose receive event sends the reward with that id to MailManager and closes this popup.
 */
using Engine;

/// <summary>The rewards of a mail from which the player takes one.</summary>
public sealed class UI_SelectRewardPopup : UIPopup
{
    /// <summary>From the top of the screen.</summary>
    private static readonly System.Numerics.Vector2 ItemPopupPlace = new(0, -80);

    /// <summary>
    /// Made at the first click and then reused. A request to close only hides it, so listView_Click
    /// has to activate it again each time.
    /// </summary>
    private UI_ItemInfo_Popup? m_ItemPopup;

    [Rows(typeof(UI_ItemSlotHolder))] public UI_ScrollViewTemplate m_ListView;
    public UI_ItemInfo_Popup m_ItemPopupTemplate;

    public void UpdateView(Reward[] rewards, int count, long mailId)
    {
        // Only the first count elements are used. Expand can turn one reward into several entries,
        // so the list may have more rows than count.
        List<RewardItem> entries = [.. rewards.Take(count).SelectMany(static reward => UI_RewardPopupUtility.Expand(new(reward)))];
        entries.ForEach(entry => entry.MailID = mailId);
        m_ListView.SetData(entries);
        m_ListView.SetOnClickSlot((_, entry) => listView_Click((RewardItem)entry!));
    }

    public void OnClick_Close() => Close();

    private void listView_Click(RewardItem entry)
    {
        if (!m_ItemPopup.Exists())
            m_ItemPopup = CreateItemPopup();
        m_ItemPopup.SetActiveObject(true);
        // The last flag is false for pets and equipment, and true for the rest, including an entry
        // without an item.
        m_ItemPopup.UpdateView(entry, false, false, entry.invenItemClient?.itemData.Type is not (E_ITEM_TYPE.PET or E_ITEM_TYPE.EQUIP));
        m_ItemPopup.UpdateReceiveInfo(entry);
    }

    private UI_ItemInfo_Popup CreateItemPopup()
    {
        var popup = m_ItemPopupTemplate.Owner.Copy(Owner).Get<UI_ItemInfo_Popup>()!;
        popup.rectTransform.Place = ItemPopupPlace;
        popup.OnRequestClosing.Add(static sender => sender.SetActiveObject(false));
        popup.OnReceive.Add(OnReceiveReward);
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
        return popup;
    }

    private void OnReceiveReward(UI_ItemInfo_Popup popup, RewardItem? reward)
    {
        if (reward is null)
            return;
        MailManager.instance.Send_CS_MailRetrieve(reward.MailID, reward.info.ConvertToRewardData());
        Close();
    }
}
