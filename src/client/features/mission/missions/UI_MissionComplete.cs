/*
 * Fills one popup in either of two layouts: the reward of a single mission, or the completion of a
 * page or of all pages of special missions. UpdateView with an index and NewReturnMissionComplete
 * each switch the layout through SetByMissionType before they write their texts. The layout is
 * remembered, because closing the special one also tells the mission manager to go on. The
 * sentence about the reward is chosen by the reward's type, with packages handled apart.
 */
using Brask;
using Engine;

/// <summary>Announces a mission's reward, or the end of a page of special missions.</summary>
public sealed class UI_MissionComplete : UIPopupTween, INotice, IHoldsStatusGrowth
{
    /// <summary>
    /// True while the layout for special missions is shown. CloseMissionCompleteUI reads it to
    /// decide whether to raise the update event.
    /// </summary>
    private bool m_CheckNewReturnMission;

    public Label title, rewardMessage;
    public Image icon;
    public UI_ItemSlotHolder rewardItem;
    public SceneObject m_MissionSlot, m_MissionTitle, m_MissionSubTitle, m_NewReturnMissionRoot;
    public Button m_CloseButton;
    public Label m_NewReturnMissionTitle, m_NewReturnMissionSubTitle;

    /// <summary>One for each realm.</summary>
    public SceneObject[] m_NewReturnMissionCompletes = [], m_NewReturnMissionAllClears = [];

    public override bool Instant => true;

    public void UpdateView(int missionIndex)
    {
        // An unknown index leaves the popup's layout and texts as they were.
        if (MissionDataTable.instance.GetItemFromPool(missionIndex) is not { } row)
            return;

        SetByMissionType(false);
        UpdateView(row);
    }

    /// <summary>
    /// Fills in the texts and images but doesn't switch the layout, so a caller that passes a row
    /// itself has to call SetByMissionType(false) if the special layout may be up.
    /// </summary>
    public void UpdateView(MissionDataRecord row)
    {
        title.Text = row.Title;
        icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.Icon);
        rewardItem.ShowReward(row.RewardInfo);
        rewardMessage.Text = NounSubstitutionUtil.instance.Do(RewardMessage(row)).text;
    }

    public void NewReturnMissionComplete(bool allClear)
    {
        // Asks for the group without the test for an open page. After the last page that test
        // fails, and Get would return null just when the end has to be announced.
        if (SpecialMissionGroupDataTable.instance.GetStrictlyData() is not { } group)
            return;

        SetByMissionType(true);
        // The arrays start at 0 and the realms at 1, so realm 1 selects the first object.
        var realm = (int)MissionViews.Realm - 1;
        // One of the two sets gets the realm's position and the other gets -1, which matches no
        // object, so the two announcements don't show together.
        m_NewReturnMissionCompletes.ShowOnly(allClear ? -1 : realm);
        m_NewReturnMissionAllClears.ShowOnly(allClear ? realm : -1);
        m_NewReturnMissionTitle.Text = (allClear ? TextEnum.UI_MissionComplete_125 : TextEnum.UI_MissionComplete_123).Text(group.TitleName);
        m_NewReturnMissionSubTitle.Text = (allClear ? TextEnum.UI_MissionComplete_126 : TextEnum.UI_MissionComplete_124).Text();
    }

    public void SetByMissionType(bool newReturnMission)
    {
        m_CheckNewReturnMission = newReturnMission;
        foreach (var part in (SceneObject[])[title.Owner, icon.Owner, rewardItem.Owner, rewardMessage.Owner, m_MissionSlot, m_MissionTitle, m_MissionSubTitle])
            part.Active = !newReturnMission;
        // The opposite of the parts above, so each call sets both layouts in full and nothing from
        // the former one remains.
        m_NewReturnMissionRoot.Active = m_NewReturnMissionTitle.Owner.Active = m_NewReturnMissionSubTitle.Owner.Active = newReturnMission;
    }

    public void CloseMissionCompleteUI()
    {
        // The event is raised before the popup closes, and not at all if it's already closed, so
        // closing twice doesn't raise it twice.
        if (m_CheckNewReturnMission && !Closed)
            MissionManager.instance.CallNewReturnMissionUpdateEvent();
        Close();
    }

    public override bool OnDownBackButton()
    {
        // The back button takes the same way as the close button's method, so the update event
        // isn't missed.
        CloseMissionCompleteUI();
        return true;
    }

    protected override void OnClose()
    {
        base.OnClose();
        UI_StatusGrowth.ShowTotalAttackDefenseChange(true);
    }

    private static string One(string name) => TextEnum.UI_RatingReward_10000062.Text(name);

    private static string Several(string name, int count) => TextEnum.UI_RatingReward_10000063.Text(name, count);

    /// <summary>
    /// An item is named with its count only from 2 on: an amount of 1 gives just the name, 5 gives
    /// name and count. If no item can be made from the reward, the guard fails and the text is
    /// empty, as for types not listed. For a ticket the reference index is the ticket's type.
    /// </summary>
    private static string RewardMessage(MissionDataRecord row) => row.RewardType switch
    {
        E_REWARD_TYPE.COIN => TextEnum.UI_RatingReward_10000060.Text(row.RewardAmount),
        E_REWARD_TYPE.CHAR_CASH => TextEnum.UI_RatingReward_10000061.Text(row.RewardAmount),
        E_REWARD_TYPE.ITEM when MissionViews.ItemOf(row.RewardInfo) is { } item => row.RewardAmount > 1 ? Several(item.Name, row.RewardAmount) : One(item.Name),
        E_REWARD_TYPE.PACKAGE => PackageMessage(row),
        E_REWARD_TYPE.HONOR => TextEnum.UI_RatingReward_10000067.Text(row.RewardAmount),
        E_REWARD_TYPE.TICKET => Several(row.RewardType.ToDisplayString((E_TICKET_TYPE)row.RewardRefIndex), row.RewardAmount),
        E_REWARD_TYPE.REWARD_RANDOM_SET => One(row.RewardType.ToDisplayString(0)),
        E_REWARD_TYPE.CHARACTER_TITLE => TextEnum.UI_MissionComplete_17007054.Text(CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(row.RewardRefIndex, true)),
        _ => "",
    };

    /// <summary>
    /// Prefers the package's own display entries and names only the first. Without one, the items
    /// are created and counted: none gives a general text, one gives its name, and several give the
    /// first one's name with its own stack count, not the number of items.
    /// </summary>
    private static string PackageMessage(MissionDataRecord row) => RewardDataTable.instance.GetRewardPackageShowDatas(row.RewardRefIndex) is [var shown, ..]
        ? One(shown.Name)
        : RewardItem.CreateRewardItems(row.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value, true) switch
        {
            [] => TextEnum.UI_MissionComplete_10000066.Text(),
            [var only] => One(only.Name),
            [var first, ..] => Several(first.Name, first.stack_count),
        };
}
