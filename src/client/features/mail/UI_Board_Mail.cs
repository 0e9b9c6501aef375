/*
 * Fills one row of the mailbox from a MailInfo and handles its two buttons. UpdateView skips a
 * mail that is already drawn in the same state; otherwise it binds the row to the mail and fills
 * the widgets. Binding subscribes to the mail's time updates, so the expiry text keeps changing
 * without another UpdateView, until the row is bound again or disabled. Rewards are taken through
 * the mailbox store, while opening a message marks it read, sorts the store again and has the
 * surrounding mailbox redraw.
 */
using Engine;
using static E_REWARD_TYPE;

/// <summary>A row of the mailbox: a reward to take, or a message to read.</summary>
public sealed class UI_Board_Mail : UIBase
{
    private const string MailIcon = "Icon_Mail_Normal";

    private MailInfo? m_mailInfo;

    public Label m_sender;
    public Label m_content;
    public Label m_expireTime;
    public SceneObject m_expireObject;
    public Label m_JobText;
    public Button m_retrieveItemButton;
    public Button m_viewMessageButton;

    /// <summary>Greys out a mail that was taken or read.</summary>
    public Image m_disableMaskImage;
    public Image m_profileImage;
    public SceneObject m_itemObject;
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public SceneObject m_DimensionMail;

    public MailInfo? Mail => m_mailInfo;

    private static MailInformation Store => UserDataStorage.MailBoxInfo.Value;

    public override void OnAwake() => m_ItemSlotHolder.SetOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));

    public void UpdateView(MailInfo mail)
    {
        if (!IsUpdate(mail))
            return;
        // Must come before UpdateView_ExpireTime, which reads the bound mail.
        AttachMailInfo(mail);

        var isMessage = mail.Type == E_MAIL_TYPE.MESSAGE;
        m_sender.Text = mail.Sender;
        // A message gets its line breaks turned into spaces for the row; OnViewMessage passes on
        // the content unchanged.
        m_content.Text = NounSubstitutionUtil.instance.Do(isMessage ? mail.Content.ReplaceLineEndings(" ") : GetContentString(mail)).text;
        m_JobText.Text = GetJobText(mail.Reward);
        UpdateView_ExpireTime();
        m_expireObject.Active = mail.ExpireSeconds != MailInfo.NeverExpires;

        m_profileImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(MailIcon);
        m_DimensionMail.Active = mail.CanDimensionMaill;
        m_viewMessageButton.ShowIf(isMessage);
        m_retrieveItemButton.ShowIf(!isMessage);
        m_retrieveItemButton.Interactable = !mail.IsRetrieveItem;
        m_disableMaskImage.ShowIf(isMessage ? StoredMailInfoDataTable.instance.IsRead(mail) : mail.IsRetrieveItem);
        // On a message the mask lets hits through, so one already read can still be opened again.
        m_disableMaskImage.TakesHits = !isMessage;
        m_itemObject.Active = !isMessage;
        if (!isMessage)
            m_ItemSlotHolder.UpdateView(RewardItem.CreateRewardItem(mail.Reward, CharacterManager.instance.SelectedCharacterIndex.Value));
    }

    public void OnRetrieveItem()
    {
        // The callback captures the mail of this moment, so the mail that was clicked is taken
        // even if the row shows another one by the time the callback runs.
        if (m_mailInfo is { } mail)
            MailInformation.TakeOrAskToLeaveMatching(MailInformation.IsRaidTicket(mail.Reward), () => Store.OnRetrieveItem(mail));
    }

    public void OnViewMessage()
    {
        var mailbox = Owner.GetAbove<UI_MailSystem>();
        if (m_mailInfo is not { } mail || !mailbox.Exists())
            return;

        UIManager.instance.New<UI_BMessageBox_Message>(parent: mailbox.Owner).SetMessage(mail, mail.Content);
        // Marked as read before the event and the sort, so that both already find the new state.
        StoredMailInfoDataTable.instance.SetRead(mail);
        // Set by hand because IsUpdate does not look at the read state: if the row keeps this
        // mail, the redraw below skips it.
        m_disableMaskImage.ShowIf(true);
        Store.OnChangeMailCountEvent();
        Store.SortForce(exceptRetrieve: false);
        mailbox.UpdateView_ScrollView(resetScroll: true);
    }

    /// <summary>
    /// Also clears the bound mail, so the next UpdateView draws the row in full.
    /// </summary>
    protected override void WhenDisabled() => DetachMailInfo();

    private static string GetExpireTimeText(int expireSeconds)
    {
        // Units are left out until the first that is above zero; after it the smaller ones follow
        // even when zero. 1 day, 0 hours and 5 minutes shows all three, 5 minutes alone shows only
        // minutes. With less than a minute left no unit is written and the fallback text is
        // returned.
        var left = MailManager.GetRemainTime(expireSeconds);
        var text = left.Days > 0 ? TextEnum.MailManager_100382.Text(left.Days) : "";
        if (left.Hours > 0 || text.Length > 0)
            text += TextEnum.MailManager_100383.Text(left.Hours);
        if (left.Minutes > 0 || text.Length > 0)
            text += TextEnum.MailManager_100384.Text(left.Minutes);
        return text.Length > 0 ? text : TextEnum.MailManager_100385.Text();
    }

    private static string GetContentString(MailInfo mail) =>
        mail.Type != E_MAIL_TYPE.SHARE && GetSubContents(mail.Reward) is { Length: > 0 } line ? $"{mail.Content}\n{line}" : mail.Content;

    private static string GetSubContents(Reward reward)
    {
        // The order of the arms matters: both package types are tried by the name of their first
        // entry, and only without one do they reach the arms that give just the amount. An item or
        // ticket missing from its table ends at the empty text, and GetContentString then adds no
        // line.
        return reward.type switch
        {
            COIN or CHAR_CASH or EXP or OPAL or USER_CASH or GUILD_MARK or EMERALD or SAPPHIRE or USER_CASH_BONUS =>
                TextEnum.MailManager_100375.Text(reward.amount, reward.type.ToDisplayString(default)),
            ITEM when ItemDataTable.instance.GetItemFromPool(reward.refIndex) is { IsNotNull: true } item => Named(item.ItemName),
            PACKAGE or SELECT_PACKAGE when RewardDataTable.instance.GetRewardPackageShowDatas((int)reward.refIndex) is [{ Name.Length: > 0 } cover, ..] => Named(cover.Name),
            TICKET when TicketDataTable.instance.Get((int)reward.refIndex) is { } ticket => Named(ticket.ItemName),
            REWARD_RANDOM or REWARD_RANDOM_SET => Counted(TextEnum.MailManager_100377),
            PACKAGE => Counted(TextEnum.MailManager_100378),
            HONOR => Counted(TextEnum.MailManager_100379),
            SELECT_PACKAGE => Counted(TextEnum.MailManager_100380),
            REWARD_CHARACTER_ITEM => Counted(TextEnum.MailManager_100381),
            _ => "",
        };

        string Named(string name) => TextEnum.MailManager_100376.Text(name, reward.amount);
        string Counted(TextEnum text) => text.Text(reward.amount);
    }

    private static string GetJobText(Reward reward) =>
        reward.type == ITEM && ItemDataTable.instance.GetItemFromPool(reward.refIndex) is { IsNotNull: true } item
        && CharacterDataTable.instance.GetItemFromPool(item.refUsingCharacterClassIndex) is { } user
            ? user.Name + TextEnum.MailManager_100374.Text()
            : "";

    /// <summary>
    /// At the last draw Interactable was set to the opposite of IsRetrieveItem. If the two are now
    /// equal, the mail's state has changed since: a button still interactable on a mail now taken
    /// gives true == true, so the row is drawn again.
    /// </summary>
    private bool IsUpdate(MailInfo mail) => mail != m_mailInfo || m_retrieveItemButton.Interactable == mail.IsRetrieveItem;

    private void AttachMailInfo(MailInfo mail)
    {
        // Detaching first leaves one subscription per row, also when the same mail is attached
        // again.
        DetachMailInfo();
        m_mailInfo = mail;
        mail.m_timeUpdateAction += UpdateView_ExpireTime;
    }

    private void DetachMailInfo()
    {
        // Does nothing without a bound mail, so detaching twice is harmless. The handler has to go
        // before the reference is cleared.
        m_mailInfo?.m_timeUpdateAction -= UpdateView_ExpireTime;
        m_mailInfo = null;
    }

    /// <summary>
    /// Runs only between attach and detach, which is why the mail cannot be null here.
    /// </summary>
    private void UpdateView_ExpireTime() => m_expireTime.Text = GetExpireTimeText(m_mailInfo!.ExpireSeconds);
}
