/*
 * Decides which of the quest, squad and party lists is shown and which tab buttons are visible.
 * Requests pass through SelectTab, which lets UpdateTabUI settle the buttons and then selects on
 * m_TabControl; OnTabSelected answers by recording the tab and switching the lists. Party, squad
 * and tutorial events, subscribed to in OnAwake, all lead into this path. The fields remember the
 * current tab, the company list last seen, and the tabs to return to after a flash or a tutorial.
 * As OnTabSelected resets the flash, flash state has to be set after a selection.
 */
using Engine;

/// <summary>The play screen's side panel, with a tab each for the quests, the squad and the party. Of the last two one button is seen at most.</summary>
[PlainTemplate(false)]
public sealed partial class UI_QuestPartyList : UIBase
{
    /// <summary>
    /// The numbers are given to m_TabControl as indexes and cast back in OnTabSelected, so they
    /// must match its tabs; None lies outside them.
    /// </summary>
    public enum TabType
    {
        None = -1,
        Quest = 0,
        Squad = 1,
        Party = 2,
    }

    private const float FlashSeconds = 3;

    public UI_TabControl_Basic m_TabControl;
    public UI_TabButton_Basic m_QuestTabButton;
    public UI_TabButton_Basic m_SquadTabButton;
    public UI_TabButton_Basic m_PartyTabButton;
    public SceneObject m_ChangeIconInSquadTab;
    public SceneObject m_ChangeIconInPartyTab;
    public SceneObject m_PartyMenu;
    public UI_PlayQuestSystem m_UIPlayQuestSystem;
    public UI_PartyList m_UIPartyList;
    public UI_SquadList m_UISquadList;

    /// <summary>
    /// m_LastTabType is the tab to restore after a tutorial. m_CurrentPartyTabType is the squad or
    /// party tab last opened, and it decides which button shows when both lists are available.
    /// </summary>
    private TabType m_CurrentTabType = TabType.None, m_LastTabType = TabType.Quest, m_CurrentPartyTabType = TabType.None;

    /// <summary>The tab that comes back when the quests have been shown for a moment; their own when they stay.</summary>
    private TabType m_tabBeforeFlash = TabType.Quest;
    /// <summary>
    /// True in a squad whose list can't be shown yet; OnPlayerSquadUpdate uses it to notice the
    /// moment the list becomes available.
    /// </summary>
    private bool m_JoinedSquadButNotShow;

    public UI_PlayQuestSystem UIPlayQuestSystem => m_UIPlayQuestSystem;

    private static PartyManager Parties => PartyManager.instance;
    private static SceneManager Scenes => SceneManager.instance;
    private static bool HasParty => Parties.HasPlayerParty;
    private static bool HasSquadList => Parties.CanShowPlayerSquadList;
    private static bool IsFightingFieldBoss => FieldManager.instance.Exists() && FieldManager.instance.IsFieldBossOpenAndInvolved;

    /// <summary>
    /// False during a field boss fight and in the scenes named here. Without a scene manager only
    /// the fight counts.
    /// </summary>
    private static bool CanUseQuestTabButton => !IsFightingFieldBoss && !(Scenes.Exists() && (
        Scenes.IsArenaScene() || Scenes.IsRaidTypeScene() || Scenes.IsBattleFieldScene() || Scenes.IsGuildWarScene() || Scenes.IsSpecialDungeonScene()
        || Scenes.IsEternalSanctumScene() || Scenes.IsSiegeWarOrSkirmishScene() || Scenes.IsGenocideDungeonScene() || Scenes.IsHolyWarScene()));

    public override void OnAwake()
    {
        // Comes first, so that the selections made just below already reach OnTabSelected.
        Subscribe();
        if (Parties.HasPlayerSquad)
            OnPlayerJoinSquad();
        // The squad goes before the party: the party tab is opened here only if the squad list
        // can't be shown.
        if (!HasSquadList && HasParty)
            OnJoinParty();
        else if (!HasSquadList)
            UpdateTabUI(TabType.None);

        if (EventSayManager.instance.IsShowMiniSay())
            Hide();
        SetUpHostedPanels();
    }

    /// <param name="force">Also while a talk bubble stands in its place; one that a fight hides does not.</param>
    public void Show(bool force)
    {
        if (force || !EventSayManager.instance.IsShowMiniSay() || QuestManager.instance.IsPause)
            SetActiveObject(true);
    }

    public void Hide() => SetActiveObject(false);

    public void SelectTab(TabType type)
    {
        type = type == TabType.None ? TabType.Quest : type;
        UpdateTabUI(type);
        // Where the quest tab can't be used, asking for it only refreshes the buttons, though
        // UpdateTabUI may itself select the company's list.
        if (type != TabType.Quest || CanUseQuestTabButton)
            m_TabControl.SelectTabView((int)type);
    }

    /// <summary>Turns to the quests for a moment.</summary>
    public void ShowQuestEvent()
    {
        // During a flash the current tab is already Quest, so a second event ends here and the
        // first timer and return tab stay.
        if (!Owner.IsLive || m_CurrentTabType == TabType.Quest)
            return;

        var previous = m_CurrentTabType;
        SelectTab(TabType.Quest);
        // OnTabSelected cancels the timer as well, but it doesn't run when the quest tab can't be
        // selected, and then an older timer would still be waiting.
        CancelTimer(EndFlash);
        // Stored after SelectTab, because OnTabSelected sets this field back to Quest.
        m_tabBeforeFlash = previous;
        After(FlashSeconds, EndFlash);
    }

    public void UpdateFieldBossOpenState() => UpdateTabUI(TabType.None);

    private void Subscribe()
    {
        WhileAlive.Add(m_TabControl.OnSelectTabEvent, OnTabSelected);
        WhileAlive.Add(m_TabControl.OnSelectAlreadySelectedButton, OnSelectAlreadySelectedButton);
        WhileAlive.Add(Parties.OnPlayerJoinParty, _ => OnJoinParty());
        WhileAlive.Add(Parties.OnUpdatePlayerParty, _ => m_UIPartyList.UpdatePartyMemberList());
        WhileAlive.Add(Parties.OnPlayerLeaveParty, _ => LeaveTab(TabType.Party));
        WhileAlive.Add(Parties.OnPlayerJoinSquad, _ => OnPlayerJoinSquad());
        WhileAlive.Add(Parties.OnPlayerLeaveSquad, _ => OnPlayerLeaveSquad());
        WhileAlive.Add(Parties.OnUpdatePlayerSquad, _ => OnPlayerSquadUpdate());
        WhileAlive.Listen(UserDataStorage.ContentLimitInfo, (_, _) => UpdateViewGrowAssignment());
        WhileAlive.Add(TutorialManager.instance.OnTutorialStarted, _ => OnTutorialStarted());
        WhileAlive.Add(TutorialManager.instance.OnTutorialsCompleted, OnTutorialCompleted);
    }

    /// <summary>
    /// The argument names the company button wanted; None, or Quest while in company, leaves the
    /// choice to the method.
    /// </summary>
    private void UpdateTabUI(TabType show)
    {
        var (canUseQuests, hasCompany) = (CanUseQuestTabButton, HasParty || HasSquadList);
        // A hunt raises the panel: the tabs would lie on the player's own gauge, and it has no quests.
        m_TabControl.SetActiveObject(hasCompany && !SceneManager.instance.IsGenocideDungeonScene());
        // Disabled equal to canUseQuests means the button is in the wrong state: disabled though
        // usable, or the reverse. SetDisable is called only then.
        if (hasCompany && m_QuestTabButton.Disabled == canUseQuests)
            m_QuestTabButton.SetDisable(!canUseQuests);
        // With nothing selected yet the quests open; with neither quests nor company the selection
        // is cleared.
        if (canUseQuests && m_CurrentTabType == TabType.None)
            m_TabControl.SelectTabView((int)TabType.Quest);
        else if (!canUseQuests && !hasCompany)
            m_TabControl.SelectTabView((int)TabType.None);
        m_QuestTabButton.SetActiveObject(!IsFightingFieldBoss);

        // The && covers both alternatives of the pattern. Without company, show stays None or
        // Quest and both company buttons are hidden below.
        if (show is TabType.None or TabType.Quest && hasCompany)
        {
            // Without a party it is the squad. With both lists the one last opened wins, so after
            // viewing the squad it stays Squad; otherwise it is Party.
            show = !HasParty || HasSquadList && m_CurrentPartyTabType == TabType.Squad ? TabType.Squad : TabType.Party;
            // Without usable quests the company's list is opened too, unless it is open already.
            if (!canUseQuests && show != m_CurrentTabType)
                m_TabControl.SelectTabView((int)show);
        }

        m_SquadTabButton.SetActiveObject(show == TabType.Squad);
        m_PartyTabButton.SetActiveObject(show == TabType.Party);
        // Can only close the menu; OnTabSelected is what opens it.
        m_PartyMenu.Active &= show == TabType.Party;
        // The sign for switching appears only if a second press has another list to go to.
        m_ChangeIconInSquadTab.Active = m_ChangeIconInPartyTab.Active = HasParty && HasSquadList;
    }

    private void OnTabSelected(int index)
    {
        // A second press on the company's tab shows its other list.
        LatePresses.TakeAsOne();
        // Any selection ends a running flash, so a tab picked by the player isn't taken away when
        // the timer would have fired.
        CancelTimer(EndFlash);
        (m_CurrentTabType, m_tabBeforeFlash) = ((TabType)index, TabType.Quest);
        if (m_CurrentTabType is TabType.Squad or TabType.Party)
            m_CurrentPartyTabType = m_CurrentTabType;

        m_UIPlayQuestSystem.SetActiveObject(m_CurrentTabType == TabType.Quest);
        m_UISquadList.SetActiveObject(m_CurrentTabType == TabType.Squad);
        m_UIPartyList.SetActiveObject(m_PartyMenu.Active = m_CurrentTabType == TabType.Party);
        UpdateViewGrowAssignment();
        if (m_CurrentTabType == TabType.Quest)
            m_UIPlayQuestSystem.RearrangeQuestListItems();
    }

    /// <summary>
    /// Swaps between squad and party, and does nothing if the other list isn't available.
    /// </summary>
    private void OnSelectAlreadySelectedButton(int index)
    {
        if ((TabType)index == TabType.Squad && HasParty)
            SelectTab(TabType.Party);
        else if ((TabType)index == TabType.Party && HasSquadList)
            SelectTab(TabType.Squad);
    }

    private void OnJoinParty()
    {
        Show(force: false);
        SelectTab(TabType.Party);
    }

    /// <summary>The tab has nothing to show any more.</summary>
    private void LeaveTab(TabType tab)
    {
        // With another tab open, only the buttons need to follow the loss.
        if (m_CurrentTabType == tab)
            SelectTab(InsteadOf(tab));
        else
            UpdateTabUI(TabType.None);
    }

    /// <summary>
    /// The other company list if there is one, else the quests: leaving the party with a squad list
    /// available gives Squad.
    /// </summary>
    private static TabType InsteadOf(TabType tab) => tab switch
    {
        TabType.Party when HasSquadList => TabType.Squad,
        TabType.Squad when HasParty => TabType.Party,
        _ => TabType.Quest,
    };

    /// <summary>The party or the squad may have ended in the meantime.</summary>
    private void GoBackTo(TabType tab) =>
        SelectTab(tab == TabType.Party && !HasParty || tab == TabType.Squad && !HasSquadList ? InsteadOf(tab) : tab);

    private void OnPlayerJoinSquad()
    {
        Show(force: false);
        m_JoinedSquadButNotShow = !HasSquadList;
        // The list opens by itself only for squad types with automatic view; otherwise the calls
        // below just refresh buttons and grade.
        if (HasSquadList && Parties.IsAutoViewSquadType)
            SelectTab(TabType.Squad);
        UpdateTabUI(TabType.None);
        UpdateFieldBossRewardGrade();
    }

    private void OnPlayerLeaveSquad()
    {
        m_JoinedSquadButNotShow = false;
        LeaveTab(TabType.Squad);
        UpdateFieldBossRewardGrade();
    }

    private void OnPlayerSquadUpdate()
    {
        // The old value is kept before it is overwritten, since both branches below compare before
        // and after.
        var wasHidden = m_JoinedSquadButNotShow;
        m_JoinedSquadButNotShow = !HasSquadList;
        // The list has just stopped being available while open, so the tab is left and the list
        // isn't refreshed.
        if (!wasHidden && !HasSquadList && m_CurrentTabType == TabType.Squad)
        {
            LeaveTab(TabType.Squad);
            return;
        }

        if (wasHidden && HasSquadList && Parties.IsAutoViewSquadType)
        {
            // A fight may have taken the quests away in the meantime.
            Show(force: false);
            SelectTab(TabType.Squad);
        }
        UpdateTabUI(TabType.None);
        m_UISquadList.UpdateSquadMemberList();
        m_UISquadList.UpdateSquadUI();
        UpdateFieldBossRewardGrade();
    }

    private void OnTutorialStarted()
    {
        // During a flash the current tab is Quest, though the player had, say, Party open;
        // m_tabBeforeFlash then holds the real choice.
        var chosen = m_tabBeforeFlash == TabType.Quest ? m_CurrentTabType : m_tabBeforeFlash;
        if (chosen == TabType.Quest)
            return;

        m_LastTabType = chosen;
        SelectTab(TabType.Quest);
    }

    private void OnTutorialCompleted()
    {
        if (m_LastTabType != m_CurrentTabType)
            GoBackTo(m_LastTabType);
        // Back to Quest, because OnTutorialStarted stores nothing when the quests are already
        // open, and an old value would be restored by mistake.
        m_LastTabType = TabType.Quest;
    }

    /// <summary>Also while a talk or a cut-scene hides the panel.</summary>
    private void EndFlash() => GoBackTo(m_tabBeforeFlash);
}
