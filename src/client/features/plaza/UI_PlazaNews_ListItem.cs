/*
 * Fills one row of the news list and the character block inside it. UpdateView looks up the news
 * and the subject's class, passes the subject to UI_PlazaNews_ListItem_Type1, and offers the
 * reward if the subject's realm is the selected one. EachFrame keeps the age text current. Clicks
 * send packets, with the news uid for the reward or the subject's numbers for his popup.
 */
using Engine;

/// <summary>A row of the news: the deed, who did it, and the reward for a reader of his realm.</summary>
public sealed class UI_PlazaNews_ListItem : ScrollViewSlot
{
    private PlazaNews? m_plazaNews;
    /// <summary>
    /// The age last written, in seconds. UpdateView sets it to -1, which no computed age can equal,
    /// so new data is written at once.
    /// </summary>
    private int m_shownSeconds;

    public Label m_TextTitle;
    public Image m_ImageTitleGrade;
    public Label m_TextTitlePassedTime;
    public Label m_TextTitleCountLike;
    public UI_ItemSlotHolder m_rewardSlotHolder;
    public Button m_ButtonReceiveReward;
    public SceneObject m_ButtonReceiveRewardComplete;
    public SceneObject m_MyRealmArea;
    public SceneObject m_OtherTeamArea;
    public UI_PlazaNews_ListItem_Type1 m_Type1;

    private static int OwnClass => CharacterManager.instance.SelectedCharacterIndex.Value;

    public override void UpdateView(object? data, bool isSelected)
    {
        m_plazaNews = data as PlazaNews;
        // Data of another type leaves m_plazaNews null, which also silences the timer and the
        // reward click.
        if (m_plazaNews is not { m_plazaNews: var entry } news)
            return;

        var row = PlazaNewsDataTable.instance.GetItemFromPool(entry.newsIndex);
        var subjectClass = CharacterDataTable.instance.GetItemFromPool((int)(news.Subject?.charIndex ?? 0));
        m_TextTitle.Text = row?.Desc ?? "";
        m_ImageTitleGrade.Color = PlazaNewsDataTable.GetGradeColor(row?.Grade ?? 0);
        m_TextTitleCountLike.Text = TextEnum.PLAZA_MSG_21.Text($"{entry.congratsCount:N0}");
        m_Type1.UpdateView(news.Subject, subjectClass);
        m_shownSeconds = -1;
        SetPassedTimeText();

        // Without a class this is a comparison with null, which matches no actual realm.
        var isOwnRealm = (E_REALM?)subjectClass?.Realm == SceneDataTable.SelectedRealm;
        m_OtherTeamArea.Active = subjectClass is not null && !isOwnRealm;
        m_MyRealmArea.Active = row is not null && isOwnRealm;
        // The area is active only when a row was found, which is what allows row! below.
        if (m_MyRealmArea.Active)
            ShowReward(row!, PlazaManager.instance.IsRecvPlazaNewsReward(entry.newsUid));
    }

    public void OnClickReward()
    {
        if (m_plazaNews is not null)
            PacketFlow_Plaza.Send_CS_PlazaNewsReceiveReward(m_plazaNews.m_plazaNews.newsUid);
    }

    protected override void EachFrame() => SetPassedTimeText();

    private static void OnClickRewardItemSlot(ItemClient? item) => UI_RewardPopupUtility.ShowPopup(item, OwnClass, enableLinkToContents: true, null);

    private void ShowReward(PlazaNewsData row, bool isReceived)
    {
        m_ButtonReceiveReward.ShowIf(!isReceived);
        m_ButtonReceiveRewardComplete.Active = isReceived;
        m_rewardSlotHolder.UpdateView(RewardItem.CreateRewardItem(row.ReaderRewardInfo, OwnClass));
        m_rewardSlotHolder.SetOnClick(OnClickRewardItemSlot);
    }

    private void SetPassedTimeText()
    {
        if (m_plazaNews is null)
            return;
        // The remaining time of a past moment is negative, so its negation is the age: news from
        // 90 seconds ago gives -90 and then 90. A timestamp at or ahead of server time counts as 1
        // second.
        var seconds = Math.Max((int)-NetworkManager.instance.serverTime.CalcRemainTime(m_plazaNews.m_plazaNews.timestamp).TotalSeconds, 1);
        if (seconds == m_shownSeconds)
            return;
        m_shownSeconds = seconds;
        m_TextTitlePassedTime.Text = $"{UtilCode.ConvertToSimpleTimeString(seconds)} {TextEnum.UI_PlazaNews_ListItem_0.Text()}".ReplaceLineEndings("");
    }
}

/// <summary>The character in a row of the news. A click on him opens his popup.</summary>
public sealed class UI_PlazaNews_ListItem_Type1 : BComponent
{
    /// <summary>
    /// A missing subject becomes the default value, whose charNo of 0 makes the click do nothing.
    /// </summary>
    private PlazaSubjectChar m_subject;
    private CharacterDataRecord? m_class;

    public Image m_ImageJobMask;
    public Label m_TextDesc0;
    public Label m_TextDesc1;

    public void UpdateView(PlazaSubjectChar? subject, CharacterDataRecord? subjectClass)
    {
        (m_subject, m_class) = (subject ?? default, subjectClass);
        Owner.Active = subjectClass is not null;
        if (subjectClass is null)
            return;
        m_ImageJobMask.Sprite = GameResourceManager.instance.GetSpriteFromPool(subjectClass.IconClassEmblem);
        (m_TextDesc0.Text, m_TextDesc1.Text) = (m_subject.charNick, subjectClass.Name);
    }

    /// <summary>The first news of a world is about its guards, who have no number.</summary>
    public void OnClick_User()
    {
        // The player's own character opens no popup either.
        if (m_class is not null && m_subject.charNo != 0 && m_subject.charNo != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber)
            PacketFlow_Chat.Send_CS_ChatLinkCharacter((E_REALM)m_class.Realm, m_subject.userNo, m_subject.charNo, isUnique: false);
    }
}
