using Engine;
using static E_CONFLICT_EVENT_STATE;
using MatchTypes = PartyMatchingManager.PartyMatchTypes;

// The holy war: how it is called out and joined, the way into it and back, and the dungeons that it opens.
public sealed partial class ConflictManager
{
    private const float MessageSeconds = 5;

    /// <summary>The place among a war's arguments that names the state which pays for a revival.</summary>
    private const int PlaceOfRevivalState = 4;

    /// <summary>The war that the player is invited to, or in.</summary>
    private ConflictData? m_conflictData;
    private bool m_IsConnectedHolyWar;

    /// <summary>Who takes part in one war, or does not, whatever he does with all others; and when that begins.</summary>
    private (long Character, float Begin, bool TakesPart) m_choice;

    /// <summary>The last notice that the alarm has shown.</summary>
    public SC_ConflictFieldNoti? HolyWarNoti { get; private set; }

    /// <summary>When the announced state ends, in real time since the start of the game.</summary>
    public float HolyWarRemainTime { get; private set; }

    /// <summary>So many seconds before a war nobody can join it any more.</summary>
    public float HolyWarStartMargin =>
        CommonConfigDataTable.instance.FindFloatValue(CommonConfigData.Keys.HolyWarUserDivisionStartCountdownSeconds, 0);

    /// <summary>The war that the player is in has been decided, and its result is shown.</summary>
    public bool IsHolyWarOver => SceneManager.instance.IsHolyWarScene() && CurrentConflictStateType == END_EVENT;

    public SC_HolyDungeonOpenInfo? InfoPacket { get; private set; }

    private static float Now => (float)Clock.RealTime;
    private static ConflictData? War => ConflictDataTable.instance.GetHolyWarData();
    private static E_REALM Realm => SceneDataTable.SelectedRealm;
    private static BattleStateController? BattleState => Player is var player && player.Exists() ? player.Controllers.BattleStateController : null;

    public void SetHolyWarData(ConflictData? data) => m_conflictData = data;

    public int GetHolyWarGrade() => m_conflictData?.Grade ?? 0;

    public void SetHolyWarConflictGaugeInfo(SC_ConflictFieldNoti notice) => HolyWarNoti = notice;

    public void StartHolyWarJoin() => PacketFlow_Conflict.Send_CS_HolyWarJoin();

    public void OnHolyWarJoin(SC_HolyWarJoin reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
        {
            PartyMatchingManager.instance.ClearPartyMatchInfo();
            HostEntry.Refuse(HostEntry.ReasonOf(reply.result, TextEnum.BATTLEFIELD_MSG_114), Clear);
            return;
        }

        m_conflictData = ConflictDataTable.instance.Get(reply.conflictIndex);
        HostEntry.Await(reply.clientHostEntryInfo, OnStandingInHolyWar, Clear);
    }

    /// <param name="openPage">Not used.</param>
    /// <param name="target">Where the player goes; by default to where he came from.</param>
    public void ExitHolyWarField(bool openPage, SceneData? target)
    {
        if (!SceneManager.instance.CanMoveField())
            return;

        InputManager.instance.Unlock();
        Clear();
        PartyPlayManager.instance.ExitBattleField();
        if (target is not null)
            SceneManager.instance.GoToNextScene(target);
        else if (m_IsConnectedHolyWar)
            SceneManager.instance.GoToPrevField();
        else
            GameApp.LoadFieldBySceneID(SceneManager.instance.Sequence.GetLastField()?.SceneID ?? 0, E_FIELD_JOIN_TYPE.REALM);
    }

    /// <summary>It takes the player no more by itself, until he joins it on its page.</summary>
    public void StayAwayFromComingWar() => Choose(takesPart: false);

    /// <summary>Another map has taken his place in the queue. He joins it again there.</summary>
    public void ComeBackToQueue() => Choose(takesPart: true);

    public void PlaySolo()
    {
        m_choice = default;
        if (War is { } war)
            PartyMatchingManager.instance.StartAutoMatch(MatchTypes.HolyWar, war.MapIndex);
    }

    public void PlayPartyMatching()
    {
        m_choice = default;
        if (War is { } war)
            PartyMatchingManager.instance.StartManualMatchingUI(MatchTypes.HolyWar, war.MapIndex, requireTicket: 0);
    }

    public bool EntableHolyWar()
    {
        if (War is not { } war || !IsOpenTo(war))
            return false;

        var info = UserDataStorage.ConflictInfo.Value;
        var isListed = false;
        for (var i = 0; i < info.GetEnterableInfoCount() && !isListed; i++)
        {
            var entry = info.GetEnterableInfo(i);
            isListed = entry.State == PRE_EVENT && entry.RemainTime < PRE_EVENT_TIME_BEFORE_CONFLICT_START
                && ConflictDataTable.instance.Get(entry.ConflictIndex)?.Type == E_FIELD_CONFLICT.HOLY_WAR;
            if (isListed)
                HolyWarRemainTime = Now + entry.RemainTime;
        }
        return HolyWarNoti is not null ? HolyWarRemainTime - Now >= HolyWarStartMargin : isListed;
    }

    public void UpdateHolyWarInfo()
    {
        LoadHolyWarAlarm();
        if (InfoPacket is null)
            PacketFlow_Conflict.Send_CS_HolyDungeonOpenInfo(useScreenLock: true);
    }

    /// <summary>Shows the alarm again, as long as one can still join.</summary>
    public void LoadHolyWarAlarm()
    {
        if (HolyWarNoti is not { } notice || UIManager.instance.GetLoadedUI<UI_HolyWar_Alarm>().Exists() || HolyWarRemainTime - Now < HolyWarStartMargin)
            return;
        notice.remainedSeconds = (int)(HolyWarRemainTime - Now);
        UpdateAlarm(notice);
    }

    public void UpdateAlarm(SC_ConflictFieldNoti notice)
    {
        if (ConflictDataTable.instance.Get(notice.conflictIndex) is not { Type: E_FIELD_CONFLICT.HOLY_WAR } row)
            return;

        if (notice.eventState == PRE_EVENT)
            HolyWarRemainTime = Now + notice.remainedSeconds;
        if (!SceneManager.instance.IsFieldTypeScene() || SceneManager.instance.IsHolyWarScene() || !IsOpenTo(row))
            return;
        if (notice.eventState == IN_PROGRESS)
        {
            UIManager.instance.Close<UI_HolyWar_Alarm>();
            return;
        }

        HolyWarNoti = notice;
        UIManager.instance.GetOrNew<UI_HolyWar_Alarm>().UpdateNoti(notice);
        OnChangeProgressHolyWar.DoEach();
        if (EntableHolyWar())
            OnEnterableHolyWarMatch();
    }

    public void OnHolyDungeonOpenInfo(SC_HolyDungeonOpenInfo message)
    {
        InfoPacket = message;
        if (!message.byClientRequest)
        {
            if (!SceneManager.instance.IsFieldTypeScene() || UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.HOLY_WAR, 0, 0))
                return;
            GameApp.instance.OpeningQueue.AddBanner<UI_HolyWar_Result>(ShowResult);
        }
        OnChangeDungeonInfo.DoEach();
    }

    /// <summary>That of the last war, however many the player has fought through.</summary>
    private void ShowResult() => UIManager.instance.GetOrNew<UI_HolyWar_Result>().UpdateView(InfoPacket!.openList);

    /// <summary>Whose flag flies over the map.</summary>
    public E_REALM GetHolyWarResult(int mapIndex) => Find(open => open.ownRealm is E_REALM.TARSK or E_REALM.HOLLIN
        && ConflictDataTable.instance.Get(open.conflictIndex) is { Type: E_FIELD_CONFLICT.HOLY_WAR } row && row.LinkField == mapIndex);

    /// <summary>Who holds the dungeon.</summary>
    public E_REALM GetRealm(int mapIndex) => Find(open => open.dungeonIndex == mapIndex);

    public bool EntableDungeon()
    {
        // The red dot asks on the way to another map too, where the player has no body.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } player || InfoPacket is null)
            return false;

        var tickets = PartyMatchingManager.CountOwnTickets(E_TICKET_TYPE.HOLY_DUNGEON);
        return tickets > 0 && IndunRuleDataTable.instance.GetHolyWarDungeonDataList()
            .Exists(rule => GetRealm(rule.RefMapIndex) == Realm && rule.IsAvailableOnLevel(player.Level) && tickets >= rule.TicketCountPerEnter);
    }

    public void OnConflictPlayEvent(SC_ConflictPlayEvent notice)
    {
        if (!SceneManager.instance.IsHolyWarScene() || notice.playEventType != ConflictPlayEvent.KILL_MOB || notice.playEventValue != War?.ConflictObject)
            return;
        if (CharacterManager.instance.GetCharacterObjectByActorID((uint)notice.who) is var taker && taker.Exists())
            UIManager.instance.GetOrNew<UI_HolyWar_GetItemAlarm>().UpdateView(taker.CharacterData.CharacterNumber);
    }

    /// <summary>How often the player may still stand up where he has fallen.</summary>
    public int GetBuffCount()
    {
        if (War?.GetArg(PlaceOfRevivalState) is not { } state || Player is var player && !player.Exists())
            return 0;
        foreach (var active in player.Controllers.StateController.StateInfoList)
        {
            if (active.StateData.Index == (int)state)
                return active.StackCount;
        }
        return 0;
    }

    private bool TakesPart => m_choice.Character == CharacterManager.instance.SelectedCharacterNumber.Value && Now < m_choice.Begin
        ? m_choice.TakesPart
        : Configuration.AutoHolyWarMatch;

    private void Choose(bool takesPart) => m_choice = (CharacterManager.instance.SelectedCharacterNumber.Value, HolyWarRemainTime, takesPart);

    private static bool IsOpenTo(ConflictData war) =>
        Realm is E_REALM.TARSK or E_REALM.HOLLIN && QuestManager.instance.IsCompletedMainQuest(war.GetCondQuestIndex(Realm))
        && !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.HOLY_WAR, 0, 0);

    private E_REALM Find(Predicate<HolyDungeonOpenInfo> which) => InfoPacket is { } info ? Array.Find(info.openList, which).ownRealm : E_REALM.NONE;

    private void OnStandingInHolyWar()
    {
        m_IsConnectedHolyWar = true;
        PacketFlow.OnLeaveFieldComplete = () => m_IsConnectedHolyWar = false;
        UI_SystemMessage.Show(TextEnum.HOLYWAR_TEXT_08, useQueue: false, MessageSeconds);
    }

    /// <summary>For who has chosen to take part in each war, or has joined this one. It waits until he is back from his menus, and from a fight with another player.</summary>
    private void OnEnterableHolyWarMatch()
    {
        var (matching, pages) = (PartyMatchingManager.instance, UIManager.instance.PageController);
        if (!TakesPart || matching.IsPartyMatching || IndunManager.instance.IsRetrying || QuestManager.instance.AutoRepeat == QuestManager.AutoRepeatState.infiltration)
            return;

        // Who has just stolen into the other realm has yet to hear of his quest there.
        if (SceneManager.instance.CurrentScene?.IsOpenFor(Realm) == false)
            return;
        if (pages.PageCount != 1)
        {
            pages.OnUIPageChaged.Remove(OnUIPageChaged);
            pages.OnUIPageChaged.Add(OnUIPageChaged);
            return;
        }
        if (SceneManager.instance.IsPlayerBattleMode)
        {
            if (BattleState is { } battle)
            {
                battle.OnBattleModeChangedEvent -= OnBattleModeChanged;
                battle.OnBattleModeChangedEvent += OnBattleModeChanged;
            }
            return;
        }
        if (War is not { } war)
            return;

        m_choice = default;
        var parties = PartyManager.instance;
        if (parties.IsPlayerMasterOfParty)
            matching.StartManualMatch(MatchTypes.HolyWar, war.MapIndex, [.. parties.PlayerParty!.MemberList.Where(static member => !member.IsPlayer)], 0, 0, null);
        else if (parties.HasPlayerParty)
            return;
        else
            matching.StartAutoMatch(MatchTypes.HolyWar, war.MapIndex);
        UI_SystemMessage.Show(TextEnum.HOLYWAR_TEXT_69, useQueue: false, MessageSeconds);
    }

    private void OnUIPageChaged(UIPageBase page, int stackCount)
    {
        if (stackCount != 1)
            return;
        UIManager.instance.PageController.OnUIPageChaged.Remove(OnUIPageChaged);
        if (EntableHolyWar())
            OnEnterableHolyWarMatch();
    }

    private void OnBattleModeChanged(bool isBattleMode)
    {
        if (isBattleMode)
            return;
        BattleState!.OnBattleModeChangedEvent -= OnBattleModeChanged;
        if (EntableHolyWar())
            OnEnterableHolyWarMatch();
    }
}
