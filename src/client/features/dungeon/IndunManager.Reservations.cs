/*
 * Opens dungeon pages and entry windows once the counters have arrived. The Reserve methods store
 * a delegate in OnSC_IndunInfo, and the handler of the reply passes the packet to
 * RunReserved_IndunInfo; a failed reply or a time-out goes to CancelReserved_IndunInfo instead.
 * Reserve before sending the request, so that the reply finds something to run. The page openings
 * share Open, while the two entry windows check the map's rule at the moment they run.
 */
using static DungeonText;

// What needs fresh counters reserves an action and then asks for them; the reply runs it once.
public sealed partial class IndunManager
{
    /// <summary>
    /// The item grade whose colour AskForQuest borrows for the quest's name.
    /// </summary>
    private const int QuestNameGrade = 6;

    /// <summary>
    /// Holds one action at a time: a new reservation replaces one that has not run yet.
    /// </summary>
    private Action<SC_IndunInfo?>? OnSC_IndunInfo;

    public bool IsWaitingForIndunInfo { get; set; }

    public void RunReserved_IndunInfo(SC_IndunInfo? packet)
    {
        // The action is taken out before it runs, so it may reserve another one. Clearing the
        // field after the call would erase that new reservation.
        var reserved = OnSC_IndunInfo;
        OnSC_IndunInfo = null;
        reserved?.Invoke(packet);
    }

    /// <summary>No reply will come, and a later one must not run what was meant for this.</summary>
    public void CancelReserved_IndunInfo() => (OnSC_IndunInfo, IsWaitingForIndunInfo) = (null, false);

    /// <summary>For a portal in the field, which leads in at once.</summary>
    public void Reserve_IndunInfo_OpenDungeonEnterUI(int mapIndex, MapObjectData? mapObjectData) => OnSC_IndunInfo = _ =>
    {
        // A map without a rule and a player in battle mode both end here without a message.
        if (RuleOf(mapIndex) is not { } rule || SceneManager.instance.CheckPlayerBattleMode())
            return;
        // Three outcomes: no entry info means not open, an available and unlocked rule enters at
        // once, and the rest is refused with the reason.
        if (rule.ShowingEntryInfo is null)
            Refuse(TextEnum.Dungeon_NotOpen);
        else if (rule.IsAvailableOnRealm(DungeonAccess.Realm) && rule.IsUnlocked)
            SingleDungeonEnter(mapIndex, IndunEnterMethod.BY_GAMEFIELD_PORTAL, null, null);
        else
            RefuseLocked(rule, DungeonAccess.Realm, AskForQuest);

        static string AskForQuest(int group) =>
            $"<color={ItemDataTable.GetGradeColorHexString(QuestNameGrade)}>{DungeonAccess.DescribeQuestGroup(group)}</color> {TextEnum.Dungeon_OpensAfterQuest.Text()} ";
    };

    /// <summary>Also sends the request.</summary>
    public void Reserve_IndunInfo_OpenDungeonEnterUI_ByQuest(int mapIndex)
    {
        // The rule and the open screens are checked when the reply comes, not when the quest is
        // clicked.
        OnSC_IndunInfo = _ => OpenEntryForQuest(mapIndex);
        PacketFlow_Indun.CS_IndunInfo(mapIndex);
    }

    /// <summary>
    /// Sends nothing itself. The caller follows up with CS_IndunInfo, or runs the action directly
    /// as Raid does.
    /// </summary>
    public void Reserve_IndunInfo_OpenDungeonUIPage(Action? done = null) => Reserve<UIPage_Dungeon>(done);

    public void Reserve_IndunInfo_OpenAttributeDungeonUIPage(Action? done = null) => Reserve<UIPage_AttributeDungeon>(done);

    public void Reserve_IndunInfo_OpenPartyRaidDungeonUIPage(Action? done = null) => Reserve<UIPage_DungeonPartyRaid>(done);

    public void Reserve_IndunInfo_OpenEventDungeonUIPage() => Reserve<UIPage_EventDungeon>(null);

    public void Reserve_IndunInfo_OpenGuildDungeonUIPage(Action? done = null) => OnSC_IndunInfo = _ =>
    {
        // Set when the action runs and before the page opens, so a cancelled reservation leaves
        // the flag alone.
        UserDataStorage.GuildDungeonInfo.OpGuildDungeonPage = true;
        Open<UIPage_Guild>(done);
    };

    public void OnClick_MenuEliteDungeon() => OnClick_MenuEliteDungeon(null);

    public void OnClick_MenuEliteDungeon(Action? done)
    {
        // A repeated touch, locked content or a running match ends the click before anything is
        // reserved.
        if (!UtilCode.IsFirstTouch || UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.ELITE_DUNGEON) || LinkToContentsInfomation.IsMatching())
            return;
        Reserve_IndunInfo_OpenAttributeDungeonUIPage(done);
        PacketFlow_Indun.CS_IndunInfo(0);
    }

    private void Reserve<T>(Action? done) where T : UIPageBase, new() => OnSC_IndunInfo = _ => Open<T>(done);

    private static void Open<T>(Action? done) where T : UIPageBase, new()
    {
        UIManager.instance.PageController.Open<T>();
        // Runs after the page has opened; the dungeon links pass CloseWindows here.
        done?.Invoke();
    }

    private void OpenEntryForQuest(int mapIndex)
    {
        // With the list or an entry window already up, a second popup is not stacked on it.
        if (RuleOf(mapIndex) is null || PacketFlow.TryGetScreen<UI_Dungeon>(out _) || PacketFlow.TryGetScreen<UI_DungeonEnter>(out _))
            return;
        // In the shop the daily quest's auto repeat is cancelled and no popup opens over the page.
        if (UIManager.instance.PageController.CurrentPage is UIPage_Shop)
        {
            QuestManager.instance.CancelIfAutoRepeat(QuestManager.AutoRepeatState.dailyQuest);
            return;
        }

        IsCallByQuestUI = true;
        UIManager.instance.New<UI_DungeonEnter>().Init(UI_DungeonEnter.UIType.Popup, mapIndex);
    }
}
