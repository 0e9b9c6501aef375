/*
 * Shows one page of special missions together with the details of a selected one. Mission events
 * run UpdateMissionEvent, which compares the current page and the mission under way with the pair
 * it saw last: a new pair loads that page, the same pair only redraws the page on view. The arrow
 * buttons load their page by the same method, and both ways end in UpdateSpecialMissionGroupInfo,
 * which fills the details and hands each slot its mission. The slots call back into the window
 * when clicked and read CharacterViewIndex and ProgressingPage while drawing, so both must be set
 * before the slots are updated.
 */
using Engine;

/// <summary>The special missions of new and returning players: a path of eight at a time, and the details of one.</summary>
public sealed class UI_NewReturnMission : UIPopup
{
    private List<MissionData> m_CurrentSpecialMissions = [];
    /// <summary>
    /// The selection is a position on the page, while the requested mission is held by its own
    /// index, with 0 for no request waiting. The progressing page is the last one loaded with a
    /// mission under way.
    /// </summary>
    private int m_SelectMissionIndex, m_CurrentPageIndex, m_ProgressingPage, m_RequestMissionCompleteIndex;
    /// <summary>
    /// Null from opening until the first update, so the first comparison fails and a page is
    /// loaded. The mission part is 0 when none is under way.
    /// </summary>
    private (int page, int mission)? m_due;

    public UI_NewReturnMissionSlot[] m_NewReturnMissionSlots = [];
    public Label m_NewReturnMissionTitle, m_SelectMissionName, m_SelectMissionDesc;
    public UI_ItemSlotHolder m_SelectMissionReward;
    public Button m_SelectMissionPlayButton, m_SelectMissionClaimButton, m_LeftButton, m_RightButton;

    /// <summary>The place on the page where the figure stands.</summary>
    public int CharacterViewIndex { get; private set; }
    /// <summary>
    /// Loading a page without a mission under way leaves m_ProgressingPage alone, so leafing away
    /// turns this false and coming back turns it true again.
    /// </summary>
    public bool ProgressingPage => Table.CanSpecialMission() && m_CurrentPageIndex == m_ProgressingPage;

    private static SpecialMissionGroupDataTable Table => SpecialMissionGroupDataTable.instance;

    /// <summary>
    /// The index of the last mission itself, not its position; −1 for an empty page.
    /// </summary>
    public int GetCurrentPageLastIndex() => m_CurrentSpecialMissions.LastOrDefault()?.index ?? -1;

    public void RequestMissionComplete(int missionIndex)
    {
        PacketFlow_Mission.Send_CS_MissionComplete(missionIndex, false, 0);
        // Kept until a redraw finds this mission completed, which is when its slot plays the
        // effect. A second request before that replaces the first, and only the later one gets the
        // effect.
        m_RequestMissionCompleteIndex = missionIndex;
    }

    public void OnClickDirectMissionPlay()
    {
        if (m_CurrentSpecialMissions.ElementAtOrDefault(m_SelectMissionIndex) is not { } mission)
            return;

        Close();
        MissionViews.GoToGoal(mission.Record);
    }

    public void OnClickClaim()
    {
        if (m_CurrentSpecialMissions.ElementAtOrDefault(m_SelectMissionIndex) is { IsDone: true } mission)
            RequestMissionComplete(mission.index);
    }

    public void OnClickLeftButton() => TurnPage(-1);

    public void OnClickRightButton() => TurnPage(1);

    /// <summary>
    /// The arrow buttons pass true for canPageMove. The slot of the figure is then not offered as
    /// begun, unless it directly follows a completed mission.
    /// </summary>
    public void UpdateSpecialMissionGroupInfo(int slotIndex, bool canPageMove)
    {
        if (m_CurrentSpecialMissions.ElementAtOrDefault(slotIndex) is not { Record: var row } selected)
            return;

        m_SelectMissionIndex = slotIndex;
        m_NewReturnMissionTitle.Text = row.Title;
        m_SelectMissionName.Text = TextEnum.SPECIAL_MISSION_TITLE_COUNT.Text(row.Description, $"({selected.ShownValue}/{row.GoalCount})");
        m_SelectMissionDesc.Text = row.MissionTip;
        m_SelectMissionReward.ShowReward(row.RewardInfo);
        m_SelectMissionReward.SetOnClick(OnClickItemSlot);
        m_SelectMissionPlayButton.ShowIf(!selected.IsDone);
        m_SelectMissionClaimButton.ShowIf(selected.IsDone);
        foreach (var (position, slot) in m_NewReturnMissionSlots.Index())
        {
            slot.ShowIf(position < m_CurrentSpecialMissions.Count);
            if (m_CurrentSpecialMissions.ElementAtOrDefault(position) is not { } mission)
                continue;

            // With positions 0 to 2 completed and the rest locked, only 3 is next, since 4 has a
            // locked one before it. Position 0 asks for −1, finds nothing and is not next.
            var isNext = mission.IsLocked && m_CurrentSpecialMissions.ElementAtOrDefault(position - 1) is { IsCompleted: true };
            slot.UpdateView(mission, position == slotIndex, isNext || (!canPageMove && position == CharacterViewIndex));
            if (mission.index == m_RequestMissionCompleteIndex && mission.IsCompleted)
            {
                // Cleared before the effect plays, so that later redraws of the same completed
                // mission do not play it again.
                m_RequestMissionCompleteIndex = 0;
                slot.UpdateMissionCompletedEffect();
            }
        }
    }

    protected override void WhenEnabled()
    {
        Table.SetNewReturnMissionUIEnable(true);
        (m_RequestMissionCompleteIndex, m_due) = (0, null);
        // The slots need their window and position before the first update below, because drawing
        // asks the window where the figure stands.
        foreach (var (position, slot) in m_NewReturnMissionSlots.Index())
            slot.Initialize(this, position);
        // Draws the first state at once; the events below only bring later changes.
        UpdateMissionEvent();
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
        WhileShown.Add(MissionManager.instance.OnMissionUpdatedEvent, UpdateMissionEvent);
        WhileShown.Add(MissionManager.instance.OnNewReturnMissionUpdateEvent, UpdateMissionEvent);
    }

    protected override void WhenDisabled() => Table.SetNewReturnMissionUIEnable(false);

    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);

    /// <summary>
    /// A mission whose reward is still to be claimed counts too, so the figure stays with it and
    /// does not move on.
    /// </summary>
    private static bool IsUnderWay(MissionData mission) => mission.IsProgressing || mission.IsDone;

    private static void OnClickItemSlot(ItemClient? item) => UI_RewardPopupUtility.ShowPopupFixLayer(item, Table.GetNewReturnMissionRewardOpenLayer());

    /// <summary>Each kill of a hunt comes by here, so it turns the page and selects only when another mission is due.</summary>
    private void UpdateMissionEvent()
    {
        // Comes before the reads below, so that the pair is compared on refreshed data.
        Table.RefreshCurrentPageData();
        var page = Table.GetSpecialMissionCurrentPage();
        // While kills add up, a pair such as (2, 1105) stays equal and the page stays put. Once
        // 1106 is under way the pair is (2, 1106), and the page is loaded with the figure's
        // mission selected.
        var due = (page, Table.GetCurrentPageMissions()?.Find(IsUnderWay)?.index ?? 0);
        if (due == m_due)
        {
            // Fetches the page on view, not the one that is due, so a player who has leafed
            // elsewhere stays there with the same selection.
            m_CurrentSpecialMissions = Table.GetStrictlyPageMissions(m_CurrentPageIndex);
            UpdateSpecialMissionGroupInfo(m_SelectMissionIndex, false);
            return;
        }

        m_due = due;
        // A negative page means that the table names no current one, so the page on view is loaded
        // again.
        SpecialMissionGroupDataLoad(page >= 0 ? page : m_CurrentPageIndex, false);
    }

    /// <summary>
    /// The maximum serves as the last page itself, not as a number of pages: with 3, pages 0 to 3
    /// can be reached, and the right button hides on 3.
    /// </summary>
    private void TurnPage(int step) => SpecialMissionGroupDataLoad(Math.Clamp(m_CurrentPageIndex + step, 0, Table.GetSpecialMissionPageMaxCount()), true);

    private void SpecialMissionGroupDataLoad(int page, bool canPageMove)
    {
        m_CurrentPageIndex = page;
        m_LeftButton.ShowIf(page > 0);
        m_RightButton.ShowIf(page < Table.GetSpecialMissionPageMaxCount());
        m_CurrentSpecialMissions = Table.GetStrictlyPageMissions(page);

        // The figure stands at the first mission under way. Without one it goes to the place after
        // the last completed mission: with 0 to 2 of eight completed that is 3, and with all eight
        // completed the minimum holds it at 7.
        CharacterViewIndex = m_CurrentSpecialMissions.FindIndex(IsUnderWay);
        if (CharacterViewIndex >= 0)
            m_ProgressingPage = page;
        else if (m_CurrentSpecialMissions.FindLastIndex(static mission => mission.IsCompleted) is > 0 and var completed)
            CharacterViewIndex = Math.Min(completed + 1, m_CurrentSpecialMissions.Count - 1);
        else
            CharacterViewIndex = 0;
        UpdateSpecialMissionGroupInfo(CharacterViewIndex, canPageMove);
    }
}

/// <summary>A step on the path of special missions. A click takes its reward, or shows its details.</summary>
public sealed class UI_NewReturnMissionSlot : BComponent
{
    private UI_NewReturnMission? m_UINewReturnMission;
    /// <summary>
    /// The mission drawn last, which a click acts on; null until the first update.
    /// </summary>
    private MissionData? m_MissionData;
    private int m_SlotIndex;

    public Label m_NewReturnMissionSlotGoal;
    public Image m_NewReturnMissionSlotIcon, m_NewReturnMissionSlotIconRune, m_NewReturnMissionSlotIconRuneSymbol;
    public SceneObject m_NewReturnMissionSlotSelect, m_NewReturnMissionSlotProgress, m_NewReturnMissionSlotDone, m_NewReturnMissionSlotCompleted;
    public UI_Gauge m_NewReturnMissionSlotGauge;
    public UIEffectLoader m_CompletedEffect;

    /// <summary>The figure of each realm.</summary>
    public SceneObject[] m_NewReturnMissionSlotCharacter = [];

    /// <summary>
    /// The position is what a click hands back to the window, and what is compared with the place
    /// of the figure.
    /// </summary>
    public void Initialize(UI_NewReturnMission window, int position) => (m_UINewReturnMission, m_SlotIndex) = (window, position);

    /// <param name="playMission">It may look begun although the server has not said so yet.</param>
    public void UpdateView(MissionData mission, bool select, bool playMission)
    {
        m_MissionData = mission;
        // A locked mission looks begun only if the caller allows it, the progressing page is on
        // view and the figure stands on this slot.
        var isUnderWay = mission.IsProgressing || (playMission && CanSpecificSituation(mission));
        m_NewReturnMissionSlotCompleted.Active = mission.IsCompleted;
        m_NewReturnMissionSlotDone.Active = mission.IsDone;
        m_NewReturnMissionSlotProgress.Active = isUnderWay;
        m_NewReturnMissionSlotSelect.Active = select;
        if (MissionViews.ItemOf(mission.Record.RewardInfo) is { } reward)
            ShowIcon(reward);
        m_NewReturnMissionSlotGoal.Text = mission.Record.Description;
        m_NewReturnMissionSlotGauge.Initialize(mission.ShownValue, mission.Record.GoalCount);
        // Realm 1 takes entry 0 of the array. A mission neither under way nor done passes −1,
        // which is no entry.
        m_NewReturnMissionSlotCharacter.ShowOnly(isUnderWay || mission.IsDone ? (int)MissionViews.Realm - 1 : -1);
    }

    public void OnClickMission()
    {
        if (!m_UINewReturnMission.Exists() || m_MissionData is null)
            return;

        // A done mission is claimed without being selected first; any other becomes the selected
        // one.
        if (m_MissionData.IsDone)
            m_UINewReturnMission.RequestMissionComplete(m_MissionData.index);
        else
            m_UINewReturnMission.UpdateSpecialMissionGroupInfo(m_SlotIndex, false);
    }

    public void UpdateMissionCompletedEffect() => m_CompletedEffect.Play();

    private bool CanSpecificSituation(MissionData mission) =>
        mission.IsLocked && m_UINewReturnMission.Exists() && m_UINewReturnMission.ProgressingPage && m_UINewReturnMission.CharacterViewIndex == m_SlotIndex;

    private void ShowIcon(RewardItem reward)
    {
        // A reward without an inventory item counts as no rune and takes the plain icon.
        var isRune = reward.invenItemClient?.itemData.Type == E_ITEM_TYPE.RUNE;
        m_NewReturnMissionSlotIcon.ShowIf(!isRune);
        m_NewReturnMissionSlotIconRune.ShowIf(isRune);
        var icon = isRune ? m_NewReturnMissionSlotIconRuneSymbol : m_NewReturnMissionSlotIcon;
        // White resets the tint for plain icons, while a rune's symbol is coloured by its grade.
        icon.Color = isRune ? ItemDataBlock.Handle.GetRuneSymbolColor(reward.grade) : Color.White;
        icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(reward.icon_name);
    }
}
