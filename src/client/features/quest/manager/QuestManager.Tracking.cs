using Engine;
using Keys = ClientConfigData.Keys;

// The one active quest that the player follows; automatic quest play works through its current step.
public sealed partial class QuestManager
{
    private const float AlertSeconds = 1, AutoMoveSeconds = 3, AbsenceSeconds = 120;

    private Action? m_leaveAfterEvents;

    /// <summary>The step that the player has pressed, until its page opens.</summary>
    private (QuestProcess? Step, Intent Intent) m_pressed;

    public QuestGroup? UserTargetQuest
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            OnUserTargetQuestChanged.DoEach();
        }
    }

    private int m_followedInfiltration;

    /// <summary>The player has gone to another map in the midst of it, or begins to play in a town. It does not lead him away from there, unless he presses it.</summary>
    private QuestProcess? m_leftStep;

    /// <summary>Of those at home, since he chose his character.</summary>
    private int m_lastMap;

    /// <summary>He goes to the next one for a quest.</summary>
    private bool m_movesForQuest;

    /// <summary>He is in a town, and goes on with it elsewhere. Nothing that he does there takes its place.</summary>
    private QuestGroup? LeftQuest => Scenes.IsTownScene() && UserTargetQuest is null && !HasRememberedQuestLedHere ? AcceptedQuestGroupDic[RememberedQuest] : null;

    /// <summary>Automatic play goes on with it. An infiltration's quest does not take the place of the one at home.</summary>
    private int RememberedQuest
    {
        get => CurInfiltrationQuest is null ? Local.FollowedQuest : m_followedInfiltration;
        set
        {
            if (CurInfiltrationQuest is null)
                Local.FollowedQuest = value;
            else
                m_followedInfiltration = value;
        }
    }

    private static AccountLocalData Local => UserDataStorage.AccountLocalInfo;

    /// <summary>The story goes on by itself as soon as it has said how, also after a step with nothing to walk to, or one by hand.</summary>
    public bool IsStoryLeading =>
        CurMainQuest is { } story && (LastUserTargetQuestGroupIndex == story.QuestGroupIndex || LastUserTargetQuestGroupIndex == 0 && IsRemembered(story))
        && Configuration.UseAutoPlayByQuestTracking && !MustQuestWait;

    /// <summary>Where the quests of fields are played. What the player chooses elsewhere changes nothing about them.</summary>
    private static bool IsAtHome => Scenes.CurrentScene is { } scene && IsHome(scene);

    /// <summary>He has come here for it, or does not hold it any more.</summary>
    private bool HasRememberedQuestLedHere => AcceptedQuestGroupDic.GetValueOrDefault(RememberedQuest)?.GetCurQuestProcess() is not { } step || step.MapIndex == CurrentMap;

    /// <summary>The player has switched automatic play off here: no quest leads him until he switches it on, or chooses one.</summary>
    public bool IsHalted => IsAtHome && Local.IsFollowedQuestWaiting;

    /// <summary>Nor does one lead him while he fights by hand for a conflict, or elsewhere: he would not defend himself on his way.</summary>
    private bool MustQuestWait => IsHalted
        || UserDataStorage.BattleInfo is { IsAutoPlayRefused: true, PlayType.Value: BattlePlayType.Manual } && (!IsAtHome || ConflictManager.instance.IsPlayerEngaged);

    /// <summary>The player has steered by hand, or logged in again, since he followed a quest.</summary>
    public bool IsUserTargetQuestInterrupted =>
        UserTargetQuest is null && LastUserTargetQuestGroupIndex == 0 && !IsPause && !IsHalted
        && ActiveQuestGroupDic.TryGetValue(RememberedQuest, out var group) && CanProcessInCurrentConflictState(group.GetCurQuestProcess());

    /// <summary>Automatic play in a field goes on with it, whatever interrupts that.</summary>
    public bool IsRemembered(QuestGroup group) => RememberedQuest == group.QuestGroupIndex;

    /// <summary>Followed again after a scene change and with each new step; 0 for none.</summary>
    public int LastUserTargetQuestGroupIndex { get; set; }

    /// <summary>On its way he has fallen alone to a stronger enemy. He tries again at his next level, if nobody has come by then.</summary>
    public QuestGroup? QuestToRetry { get; set; }

    public QuestProcess? CurTargetQuestProcess { get; set; }

    public XAction OnUserTargetQuestChanged { get; } = new();

    /// <param name="userClick">The player chose it, and is told what to do when it cannot be followed here.</param>
    public void SetUserTargetQuest(QuestGroup group, bool userClick)
    {
        if (Scenes.IsLockStartBattlePlayTypeData())
            return;
        if (!IsActiveQuestGroup(group) || group.GetCurQuestProcess() is not { IsComplete: false } step)
        {
            SendQuestInfo();
            return;
        }
        if (!userClick && MustQuestWait)
        {
            LetWait(group);
            return;
        }

        if (userClick)
            m_leftStep = null;
        if (Intent.IsOn)
            m_pressed = (step, Intent.Current);
        StopOtherChases();
        if (Controller.Exists())
            Controller.ResetAutoQuest();
        if (!CanProcessInCurrentConflictState(step))
        {
            ClearUserTargetQuest();
            ShowCannotProcessInConflictStateMessage();
        }
        else if (CanTargetQuestProcess(step) && (userClick || step.TargetType is not (QUEST_TARGET.CLEAR_QUESTGROUP or QUEST_TARGET.CLEAR_QUESTGROUPTYPE)))
        {
            if (userClick)
                AskToBeLed();
            Follow(step);
        }
        else
        {
            ClearUserTargetQuest();
            if (userClick)
                ExplainHowToGoOn(step);
        }

        // A later step, or another map, may lead him on with it.
        if (!userClick && UserTargetQuest is null && LastUserTargetQuestGroupIndex == group.QuestGroupIndex)
            Remember(group);
    }

    /// <summary>The player wants to see how this step goes on, whatever happens meanwhile.</summary>
    public bool IsPressed(QuestProcess step) => m_pressed.Step == step && m_pressed.Intent.IsValid;

    public Intent TakeIntent(QuestProcess step)
    {
        var intent = IsPressed(step) ? m_pressed.Intent : Intent.None;
        m_pressed = default;
        return intent;
    }

    public void ClearUserTargetQuest()
    {
        if (UserTargetQuest?.QuestGroupIndex == RememberedQuest)
            ForgetRememberedQuest();
        StopFollowing();
    }

    /// <summary>The player has tapped the quest that led him through this dungeon. It waits until he taps it again, or chooses how to fight.</summary>
    public bool IsDungeonQuestStopped { get; set; }

    /// <summary>Stops following, also after the next scene change or step.</summary>
    public void ForgetUserTargetQuest()
    {
        ForgetRememberedQuest();
        InterruptUserTargetQuest();
    }

    /// <summary>Stops following until automatic play goes on with it.</summary>
    public void InterruptUserTargetQuest()
    {
        StopFollowing();
        LastUserTargetQuestGroupIndex = 0;
    }

    /// <summary>Stops following until <see cref="GoOnWithUserTargetQuest"/>, or the next scene.</summary>
    public void SetUserTargetQuestAside()
    {
        if (CurInfiltrationQuest is null && (UserTargetQuest?.QuestGroupIndex ?? LastUserTargetQuestGroupIndex) is not 0 and var followed)
            Local.FollowedQuest = followed;
        InterruptUserTargetQuest();
    }

    /// <summary>The player has switched automatic play off. At home his quest waits until he switches it on there, over any change of scene and any login.</summary>
    public void Halt()
    {
        SetUserTargetQuestAside();
        if (IsAtHome && !ConflictManager.instance.IsPlayerEngaged)
            Local.IsFollowedQuestWaiting = true;
    }

    /// <summary>The player has switched automatic play on.</summary>
    public void EndHalt()
    {
        if (IsAtHome)
            Local.IsFollowedQuestWaiting = false;
        GoOnWithUserTargetQuest();
    }

    /// <summary>The player has chosen a quest, or to repeat one: it leads him, and he fights by himself.</summary>
    public void AskToBeLed()
    {
        UserDataStorage.BattleInfo.ForgetRefusal();
        if (IsAtHome)
            Local.IsFollowedQuestWaiting = false;
    }

    /// <summary>
    /// Follows the quest that was set aside or interrupted, as after the tap that began it. One that was chosen since then has its place.
    /// </summary>
    public void GoOnWithUserTargetQuest()
    {
        if (UserTargetQuest is null)
        {
            if (LastUserTargetQuestGroupIndex == 0)
                LastUserTargetQuestGroupIndex = RememberedQuest;
            SetUserTargetQuestByLastGroupIndex();
        }
        if (UserTargetQuest is not null)
            FightByItself();
    }

    /// <summary>Nobody comes, and no match is awaited: another map would end that.</summary>
    private bool IsLeftAlone => GameApp.instance.BreakTimeManager.IsResting && !PartyMatchingManager.instance.IsPartyMatching
        && IsAtHome && !IsHalted && !WaitAnswerMoveMap && UserTargetQuest is null;

    /// <summary>The quest that led him here is over, and nobody comes for its reward.</summary>
    public bool IsRewardLeft => IsLeftAlone && LastUserTargetQuestGroupIndex == 0
        && SelectedActiveQuestGroup is { } over && over.IsReadyToHandIn() && over.GetCurQuestProcess()!.MapIndex == CurrentMap;

    /// <summary>He goes on with the quest that he has left, or with the story. While that waits for a level, and after its end, he hunts in the field that he was in before.</summary>
    public void LeaveTown()
    {
        var map = Scenes.Sequence.GetLastScene([SceneData.SceneType.Field])!.SceneID;
        if ((LeftQuest ?? CurMainQuest) is { } quest && SceneDataTable.instance.Get(quest.GetCurQuestProcess()?.MapIndex ?? 0) is { } next && Character!.Level >= next.LimitLevel)
        {
            KeepUserTargetQuest(quest, userClick: false);
            map = next.SceneID;
        }
        if (UserTargetQuest is not null)
            return;

        var battle = UserDataStorage.BattleInfo;
        if (battle.PlayType.Value != BattlePlayType.Manual)
            battle.FieldPlayType = battle.PlayType.Value;
        WaitAnswerMoveMap = true;
        AskToMove(map, groupIndex: 0, isMoving => WaitAnswerMoveMap &= isMoving, isLed: true);
    }

    /// <summary>The character goes on as he was when he left, from his first map on.</summary>
    public void OnCharacterSelected() => LastUserTargetQuestGroupIndex = Local.FollowedQuest;

    /// <summary>Automatic play goes on with it once the player has switched that on.</summary>
    private void LetWait(QuestGroup group)
    {
        InterruptUserTargetQuest();
        Remember(group);
    }

    private void Remember(QuestGroup group)
    {
        if (Scenes.IsFieldTypeScene())
            RememberedQuest = group.QuestGroupIndex;
    }

    private void LeaveFor(SceneData scene)
    {
        if (!IsHome(scene))
            return;

        if (m_lastMap != scene.SceneID)
            m_leftStep = m_movesForQuest || (m_lastMap == 0 && !scene.IsTown()) ? null : AcceptedQuestGroupDic.GetValueOrDefault(LastUserTargetQuestGroupIndex)?.GetCurQuestProcess();
        (m_lastMap, m_movesForQuest) = (scene.SceneID, false);
    }

    private void TakeUpQuestAtHome()
    {
        if (UserTargetQuest is null && LastUserTargetQuestGroupIndex == 0)
            LastUserTargetQuestGroupIndex = Local.FollowedQuest;
    }

    private void OnPlayerLevelup(int level)
    {
        if (QuestToRetry is not null && UserTargetQuest is null)
            RememberedQuest = QuestToRetry.QuestGroupIndex;
        QuestToRetry = null;
    }

    /// <summary>What waits at home, for the button or for the end of a conflict outlasts whatever the player does until then.</summary>
    private void ForgetRememberedQuest()
    {
        var isWaiting = Local.IsFollowedQuestWaiting || UserTargetQuest is null && ConflictManager.instance.IsPlayerEngaged || !IsAtHome && !HasRememberedQuestLedHere || LeftQuest is not null;
        if (CurInfiltrationQuest is not null || !isWaiting)
            RememberedQuest = 0;
    }

    /// <summary>Follows a group, also after the next scene change or step.</summary>
    public void KeepUserTargetQuest(QuestGroup group, bool userClick)
    {
        SetUserTargetQuest(group, userClick);
        LastUserTargetQuestGroupIndex = group.QuestGroupIndex;
    }

    /// <summary>The player has pressed a quest that he does not hold yet, as he presses one in the tracker. That of a scroll has come just before.</summary>
    public void FollowOnceAccepted(int groupIndex)
    {
        AskToBeLed();
        LastUserTargetQuestGroupIndex = groupIndex;
        SetUserTargetQuestByLastGroupIndex();
    }

    public void SetUserTargetQuestByLastGroupIndex()
    {
        if (AcceptedQuestGroupDic.TryGetValue(LastUserTargetQuestGroupIndex, out var group))
            SetUserTargetQuest(group, userClick: false);
    }

    public void OnTracingChanged(TracingType prev, TracingType next)
    {
        if (next == TracingType.None || prev == TracingType.FieldBoss || Player.Exists() && Player.LivingData.ClientControlLock.IsLock)
            return;

        // The fight for which he has come leads him back to it.
        if (ConflictManager.instance.IsPlayerEngaged || next == TracingType.FieldBoss || FieldManager.instance.IsPursuing)
            m_leftStep = null;

        // The ways of a contest do not take the place of what was followed before it, nor does that to a chosen enemy or to a killer.
        if (ConflictManager.instance.IsPlayerEngaged || next == TracingType.FieldBoss)
            SetUserTargetQuestAside();
        else if (Controller.Exists() && Controller.HasReservedSkill || FieldManager.instance.IsPursuing)
            InterruptUserTargetQuest();
        else if (Scenes.IsQuestPlayScene())
            ForgetUserTargetQuest();
        else
            ClearUserTargetQuest();
    }

    public void SetTargetQuestProcess(QuestProcess? step)
    {
        if (!Scenes.IsBattleScene())
            return;

        var next = CanTargetQuestProcess(step) ? step : null;
        if (next != CurTargetQuestProcess || !HasTargetZone())
        {
            CurTargetQuestProcess = next;
            UpdateTargetZoneList();
        }
        if (Tracker.Exists())
            Tracker.UpdateTargetQuest();
    }

    public bool CanTargetQuestProcess(QuestProcess? step) => step?.TargetType switch
    {
        QUEST_TARGET.GET_HARVEST => step.MapIndex == CurrentMap,
        QUEST_TARGET.NPC_QUEST_ANSWER => NPCManager.instance.NPCObjectDic.ContainsKey(step.ProcessData.FirstTarget),
        QUEST_TARGET.MOVE_MAP => IsHereOrReachable(step, step.ProcessData.FirstTarget),
        >= QUEST_TARGET.START_INFILTRATE and <= QUEST_TARGET.CLEAR_ARENA_PVP => true,
        (>= QUEST_TARGET.KILL and <= QUEST_TARGET.DAMAGE_MOB) or (>= QUEST_TARGET.GET_COIN and <= QUEST_TARGET.GET_ITEM) or QUEST_TARGET.MOVE_ZONE
            or QUEST_TARGET.MOVE_AREA or QUEST_TARGET.UI_LOBBY or (>= QUEST_TARGET.ESCORT and <= QUEST_TARGET.ESCORT_EVENT) =>
            step.ProcessData.RefMapIndex == 0 ? step.MapIndex == CurrentMap : IsHereOrReachable(step, step.MapIndex),
        _ => false,
    };

    public bool IsQuestTargetProcess(QUEST_TARGET target) => CurTargetQuestProcess is { ProcessData.IsNotNull: true } step && step.TargetType == target;

    public bool IsAutoBattleForQuestTarget() =>
        UserTargetQuest is not null && UserDataStorage.BattleInfo.PlayType.Value != BattlePlayType.Manual && Scenes.IsFieldTypeScene();

    /// <summary>Nothing is hunted or gathered in an area that the realms are fighting over.</summary>
    public bool CanProcessInCurrentConflictState(QuestProcess? step)
    {
        if (step is not { ProcessData.IsNotNull: true })
            return false;

        var conflict = ConflictManager.instance;
        if (step.TargetType is not (>= QUEST_TARGET.KILL and <= QUEST_TARGET.KILL_MAP or QUEST_TARGET.GET_HARVEST)
            || conflict.CurrentConflictStateType != E_CONFLICT_EVENT_STATE.IN_PROGRESS || conflict.CurrentConflictArea is var area && !area.Exists())
        {
            return true;
        }
        return !LiesIn(step.ProcessData, conflict.CurrentConflictArea!);
    }

    public void ShowCannotProcessInConflictStateMessage()
    {
        if (PacketFlow.TryGetScreen<UI_Alarm_Message>(out var alarm))
            alarm.AddMessage(TextEnum.CurTargetQuestProcess_2000910.Text(), true);
    }

    /// <summary>Waits for the talks, rewards and tutorials that are still to come, which leaving would drop. Only the last wish counts.</summary>
    public void LeaveAfterEvents(Action leave)
    {
        if (ContainQuestEvent())
            m_leaveAfterEvents = leave;
        else
            leave();
    }

    public void AskMoveSceneForQuest(QuestGroup group)
    {
        if (group.GetCurQuestProcess() is not { } step)
            return;

        var map = step.TargetType == QUEST_TARGET.MOVE_MAP ? step.ProcessData.FirstTarget : step.MapIndex;
        if (map == CurrentMap)
            return;

        AskToMove(map, group.QuestGroupIndex, isMoving =>
        {
            if (isMoving)
                AskToBeLed();
            else
                UIManager.instance.uiAlertWindow.ShowAlert(TextEnum.CurTargetQuestProcess_100036.Text(), AlertSeconds);
        });
        if (SceneDataTable.instance.Get(map) is { Type: SceneData.SceneType.Dungeon })
            PacketFlow_Indun.CS_IndunInfo(map);
    }

    public void AskMoveToPvPArena()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.CurTargetQuestProcess_100037);
        box.SetOKCancelText(TextEnum.MSG_COMMON_02.Text(), TextEnum.MSG_COMMON_03.Text());
        box.OnOK = static () => SceneManager.CancelMatchingFirst(static () =>
        {
            ColosseumManager.instance.ArenaPvpModeController.AskForLobby();
            Scenes.BackToLobby(UIPageBase.UIPageType.UIPage_ArenaPvp);
        });
    }

    public void SetRejectQuest(QuestProcess step)
    {
        step.IsRejectQuest = true;
        if (UserTargetQuest?.GetCurQuestProcess() == step)
            ClearUserTargetQuest();
        if (PlayerController.TryGetCurrent(out var controller) && controller.IsAutoTypeQuest)
            controller.ResetAutoQuest();
    }

    private static bool IsHome(SceneData scene) => Scenes.IsFieldTypeScene(scene) && Scenes.IsQuestPlayScene(scene) && scene.IsOpenFor(SceneDataTable.SelectedRealm);

    private static bool LiesIn(QuestDataBlock.Handle step, Area area) =>
        step.RefZoneIndexList.Any(id => area.ZoneList.Contains(ZoneManager.instance.GetZone(id)!)) || step.RefAreaIndexList.Any(id => AreaManager.instance.GetArea(id) == area);

    private bool IsHereOrReachable(QuestProcess step, int map) =>
        map == CurrentMap || step != m_leftStep && PlayerController.TryGetCurrent(out var controller) && MapObjectManager.instance.GetPortalEventObjectByLinkedMap(map, controller.APINav.NavMeshAgent).Exists();

    private static void StopOtherChases()
    {
        FieldManager.instance.ClearTracing(forceClear: false);
        if (Scenes.IsInOwnField)
            FieldManager.instance.ForgetPatrol();
        ConflictManager.instance.StopAutoConflictChase();
    }

    private void StopFollowing()
    {
        if (UserTargetQuest is null)
            return;

        UserTargetQuest = null;
        SetTargetQuestProcess(null);
        if (UI_MapChaseIndicator.GetUIType() == UI_MapChaseIndicator.TextType.QuestTarget)
            UI_MapChaseIndicator.Hide(true);
        if (Controller.Exists())
            Controller.SetQuestControl(false);
    }

    private void Follow(QuestProcess step)
    {
        (UserTargetQuest, IsDungeonQuestStopped) = (step.ParentQuestGroup, false);
        Remember(UserTargetQuest);
        ConflictManager.instance.PassBy();
        SetTargetQuestProcess(step);
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.QuestTarget);
        if (Controller.Exists())
            Controller.SetQuestControl(true);
        if (Scenes.IsManualBattlePlayScene)
            UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.AutoNormalAttack;
        else if (!Scenes.IsRaidTypeScene())
            FightByItself();
    }

    /// <summary>With each step that is followed.</summary>
    public void FightByItself()
    {
        if (MustQuestWait)
            LetWait(UserTargetQuest!);
        else if (Configuration.UseAutoPlayByQuestTracking)
            FieldManager.instance.SetPlayerAuto();
    }

    private void ExplainHowToGoOn(QuestProcess step)
    {
        if (step.TargetType is not (QUEST_TARGET.KILL_MAP_FOR_CLIENT or QUEST_TARGET.GET_LEVEL))
        {
            LeaveAfterEvents(() => AskMoveSceneForQuest(step.ParentQuestGroup));
            return;
        }

        var key = (step.TargetType, SceneDataTable.SelectedRealm) switch
        {
            (QUEST_TARGET.GET_LEVEL, E_REALM.TARSK) => Keys.TRACE_LEVELUP_EVENTSAY_INDEX_TARSK,
            (QUEST_TARGET.GET_LEVEL, E_REALM.HOLLIN) => Keys.TRACE_LEVELUP_EVENTSAY_INDEX_HOLLIN,
            (_, E_REALM.TARSK) => Keys.TraceMapKillQuestEventTarsk,
            (_, E_REALM.HOLLIN) => Keys.TraceMapKillQuestEventHollin,
            _ => "",
        };
        ShowTalk(ClientConfigDataTable.instance.FindIntValue(key, 0));
    }

    /// <summary>Automatic quest play does not wait for the answer.</summary>
    private void AskToMove(int map, int groupIndex, Action<bool> onAnswer, bool isLed = false, float seconds = AutoMoveSeconds)
    {
        m_leaveAfterEvents = null;
        var isAutomatic = isLed || AutoRepeat == AutoRepeatState.dailyQuest && AutoRepeatIndex == groupIndex || Controller.Exists() && Controller.IsAutoTypeQuest;
        Scenes.AskToMoveScene(SceneDataTable.instance.Get(map), new(), OnAnswer, isAutomatic ? seconds : 0, checkSameScene: true);

        void OnAnswer(bool isMoving)
        {
            m_movesForQuest = isMoving;
            onAnswer(isMoving);
        }
    }
}
