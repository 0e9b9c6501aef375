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

    /// <summary>The story goes on by itself as soon as it has said how, also after a step with nothing to walk to, or one by hand.</summary>
    public bool IsStoryLeading =>
        CurMainQuest is { } story && (LastUserTargetQuestGroupIndex == story.QuestGroupIndex || LastUserTargetQuestGroupIndex == 0 && IsRemembered(story))
        && Configuration.UseAutoPlayByQuestTracking && !MustQuestWait;

    /// <summary>Followed again after a scene change and with each new step; 0 for none.</summary>
    public int LastUserTargetQuestGroupIndex { get; set; }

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
        if (!userClick && (MustQuestWait || IsDrawnElsewhere))
        {
            LetWait(group);
            return;
        }

        if (userClick)
            (m_leftStep, step.IsRejectQuest) = (null, false);
        if (Intent.IsOn)
            m_pressed = (step, Intent.Current);
        StopOtherChases();

        // A word with the town's merchants leaves the patrol waiting at home, a quest chosen there ends it.
        if (Scenes.IsTownScene())
            FieldManager.instance.ForgetPatrol();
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
        if (ConflictManager.instance.IsPlayerEngaged && m_hasComeForConflict || next == TracingType.FieldBoss || FieldManager.instance.IsPursuing)
            (m_leftStep, m_stepAfterFight) = (null, m_leftStep ?? m_stepAfterFight);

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

    private static bool LiesIn(QuestDataBlock.Handle step, Area area) =>
        step.RefZoneIndexList.Any(id => area.ZoneList.Contains(ZoneManager.instance.GetZone(id)!)) || step.RefAreaIndexList.Any(id => AreaManager.instance.GetArea(id) == area);

    private bool IsHereOrReachable(QuestProcess step, int map) =>
        map == CurrentMap || step != m_leftStep && PlayerController.TryGetCurrent(out var controller)
            && MapObjectManager.instance.GetPortalEventObjectByLinkedMap(map, controller.APINav.NavMeshAgent).Exists();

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
