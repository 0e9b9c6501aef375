/*
 * Carries the followed quest and the quest screens from one scene to the next. A change of scene
 * comes in three steps: the start of loading pauses quests, stores the followed group's index and
 * drops what belongs to the old scene; the loaded scene resets its lists, asks for the tracker
 * panel and follows the stored index again; the completed join ends the pause and queues a story
 * step that was not told. LastUserTargetQuestGroupIndex and m_untoldStep bridge the gap between
 * these steps. Apart from that, each frame advances quest events and may lead an idle player out
 * of town, and a routine reports how he controls his character.
 */
using System.Collections;
using Engine;

// Start-up, scene changes, and the screens that the manager owns.
public sealed partial class QuestManager
{
    private const float ControlReportSeconds = 60;

    private readonly Subscriptions m_subscriptions = new();
    private UI_Quest_Reward_Edit? m_uiQuestReward;
    private UI_Quest_RewardView? m_uiQuestAccept;
    private Routine? co_sendLog;

    /// <summary>With it a part of the story begins, but the player was in a dungeon before he was told: a lesson has led him there, or a menu.</summary>
    private int m_untoldStep;

    /// <summary>Loaded in quest-play scenes only.</summary>
    public UI_QuestPartyList? UIQuestPartyList { get; private set; }

    /// <summary>
    /// Null until OnPanelLoaded has run and again after ClearUI, so callers check it on each use.
    /// </summary>
    private UI_PlayQuestSystem? Tracker => UIQuestPartyList.Exists() ? UIQuestPartyList.UIPlayQuestSystem : null;

    public void OnSceneLoadStart(SceneData sceneToLoad)
    {
        // What is only left to be handed in has no map: the way back from its dungeon is part of the repeat.
        if (sceneToLoad.SceneID != GetMapIndexForSelectedActiveQuest() && SelectedActiveQuestGroup?.IsReadyToHandIn() != true)
            CancelIfAutoRepeat(AutoRepeatState.dailyQuest);
        // From a repeated dungeon something else has led him away, as a call to a war.
        if (AutoRepeat is AutoRepeatState.normalDungeon or AutoRepeatState.eliteDungeon && sceneToLoad.SceneID != AutoRepeatIndex && !IndunManager.instance.IsRetrying)
            CancelAutoRepeat();
        // Held over the whole change: OnSceneJoinComplete releases it, not OnSceneLoaded.
        Pause(QuestLockType.SceneLoad);
        if (Scenes.IsQuestPlayScene() && UserTargetQuest is { } tracked)
        {
            // An index that is already set is kept, as it may name a quest chosen to come next.
            // With group 12 followed, 0 becomes 12, but 15 stays 15.
            if (LastUserTargetQuestGroupIndex == 0)
                LastUserTargetQuestGroupIndex = tracked.QuestGroupIndex;
            // InterruptUserTargetQuest would not do here: it also sets the index to 0, and
            // OnSceneLoaded would have nothing to follow.
            StopFollowing();
            ClearTargetZoneList();
        }

        ClearUI();
        RemoveAllInfiltrationQuest();
        // Must come before LeaveFor, which looks up the step that he leaves by
        // LastUserTargetQuestGroupIndex. If that is still 0, the quest followed at home fills it
        // here.
        TakeUpQuestAtHome();
        LeaveFor(sceneToLoad);
        // The last chance to show a level-up that was held back, since
        // ClearQuestInfoForBattleScene sets the level to 0 once the scene is loaded.
        if (m_levelForEffect != 0)
        {
            CharacterManager.instance.UpdateLevelUpByReserveLevelUpEffect(m_levelForEffect);
            m_levelForEffect = 0;
        }
        if (Controller.Exists())
            Controller.ResetAutoQuest();
    }

    public void OnSceneLoaded(SceneData data)
    {
        ClearQuestInfoForBattleScene();
        if (!Scenes.IsBattleScene(data))
            CurTargetQuestProcess = null;

        // The next character may hold the same quest, and have tickets for what this one repeated.
        if (Scenes.IsCreateCharacterScene(data))
        {
            // Also sets the index to 0, so that the old character's quest is not followed.
            // OnCharacterSelected fills it again.
            InterruptUserTargetQuest();
            CancelAutoRepeat();
            // With 0, LeaveFor takes the next home map for the character's first: in a field it
            // holds back no step, in a town it keeps the step as left, so that no gate there leads
            // him away.
            m_lastMap = 0;
        }

        if (Scenes.IsQuestPlayScene(data))
        {
            // The panel arrives later through a callback. Following can start below without it,
            // because the tracker is only updated if it exists.
            LoadUIForBattleScene();
            UpdateAcceptableNpcList();
            // It has led him to the entry, which he has closed. Now he has come in his own time.
            if (LastUserTargetQuestGroupIndex == 0 && QuestOfDungeon?.GetCurQuestProcess() is { TargetType: QUEST_TARGET.CLEAR_DUNGEON, IsRejectQuest: true } step)
                LastUserTargetQuestGroupIndex = step.ParentQuestGroup.QuestGroupIndex;
            // Not a click of the player, so a halt, a fight by hand or a chase elsewhere can still
            // turn this into waiting.
            SetUserTargetQuestByLastGroupIndex();
        }
        else if (data.Type is SceneData.SceneType.Lobby or SceneData.SceneType.GameSystem)
        {
            ProgressQuest(QUEST_TARGET.UI_LOBBY);
            SetAutoRepeatQuest(0);
        }
    }

    public void OnSceneJoinComplete()
    {
        Resume(QuestLockType.SceneLoad);
        Resume(QuestLockType.RaidComplete);
        UpdateActiveQuest();
        if (!IsAtHome)
            return;

        GoOnWithRepeatedQuest();

        // Who left before a step that only tells something had been told has nothing else to do for it.
        if (CurMainQuest?.GetCurQuestProcess() is { } step && (step.QuestIndex == m_untoldStep || step.TargetType is QUEST_TARGET.UI_EVENT or QUEST_TARGET.ESCORT_EVENT))
            AddQuestProcessForEvent(QuestEventType.Accept, step);
        // Reached at home only. After a dungeon or another scene away from home, the early return
        // above keeps the step for the next home map.
        m_untoldStep = 0;
    }

    public void ClearUI()
    {
        DirectionManager.instance.RemoveFromWait(DirectionType.QuestStart);
        if (UIQuestPartyList.Exists())
            UIQuestPartyList.Close();
        UIQuestPartyList = null;
        // Has to be read before the event list is cleared below. Only the first step of the main
        // quest counts, and only if its event is still queued, or is current with its state at
        // None.
        if (CurMainQuest?.GetFirstQuestProcess() is { } step && (CurQuestEvent == step && CurQuestEventState == QuestEventState.None || m_questProcessListForEvent.Any(next => next.Step == step)))
            m_untoldStep = step.QuestIndex;
        ClearQuestEventList();
        ProcessNextQuestEvent();
        // Drops a departure that was waiting for these events, which would otherwise be carried
        // into the next scene.
        m_leaveAfterEvents = null;
        (WaitAnswerLobby, WaitAnswerMoveMap) = (false, false);
    }

    public void RemoveAllInfiltrationQuest()
    {
        // The matches are copied to a list first, so that RemoveQuest can take entries out of the
        // dictionary during the loop.
        foreach (var step in AcceptedQuestProcessDic.Values.Where(static step => step.ParentQuestGroup.QuestType == QUEST_TYPE.INFILTRATION).ToList())
            RemoveQuest(step.QuestIndex, byCancel: true);
    }

    public void ClearQuestInfoForBattleScene()
    {
        (m_isHeldByEvent, IsQuestRewardEvent, IsDungeonQuestStopped, m_levelForEffect) = (false, false, false, 0);
        m_acceptableNPCList.Clear();
        UpdateTargetZoneList();
    }

    public void LoadUIForBattleScene()
    {
        if (!UIQuestPartyList.Exists())
            UIManager.instance.GetOrNewAsync<UI_QuestPartyList>(OnPanelLoaded);
    }

    /// <summary>
    /// Gives 0 without a selected quest or a current step. OnSceneLoadStart then sees a different
    /// map and ends a daily repeat, unless the quest is ready to be handed in.
    /// </summary>
    public int GetMapIndexForSelectedActiveQuest() => SelectedActiveQuestGroup?.GetCurQuestProcess()?.MapIndex ?? 0;

    public UI_Quest_Reward_Edit? GetUIQuestReward(bool create) => Kept(ref m_uiQuestReward, "Quest/UI_Quest_Reward_Edit", create);

    public UI_Quest_RewardView? GetUIQuestAccept(bool create) => Kept(ref m_uiQuestAccept, "Quest/UI_Quest_RewardView", create);

    /// <summary>For automatic play; false when no quest is on offer that the player could accept.</summary>
    public bool AcceptOffer() => m_uiQuestAccept.Exists() && m_uiQuestAccept.ActiveSelf && m_uiQuestAccept.AcceptIfAllowed();

    public void UpdateQuestSystemIndicator(bool show)
    {
        if (Tracker.Exists())
            Tracker.UpdateIndicator(show);
    }

    public void ForceHideUI_QuestPartyList()
    {
        if (UIQuestPartyList.Exists())
            UIQuestPartyList.Hide();
    }

    public void ClickMainQuest()
    {
        if (Tracker.Exists())
            Tracker.ClickMainQuest();
    }

    public int ClickAndGetActiveQuestListIndex() => Tracker.Exists() ? Tracker.ClickAndGetActiveQuestListIndex() : -1;

    public void ClickQuestByListIndex(int index)
    {
        if (Tracker.Exists())
            Tracker.ClickQuestByListIndex(index);
    }

    /// <summary>
    /// Ends a running report before it starts another, so one loop runs at a time. The new loop has
    /// no memory of what was sent and reports afresh.
    /// </summary>
    public void StartSendLog()
    {
        StopRoutine(co_sendLog);
        co_sendLog = StartRoutine(ReportControlType());
    }

    protected override void WhenStarted()
    {
        if (!Main_Intro.UseTool)
            EventSayDataTable.instance.GetAll();
        Subscribe();
        RegisterProgressEvents();
        DailyQuestStartLevel = CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.QuestDailyLevel, 0);
        DailyQuestMaxRequest = CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.QuestDailyMaxRequest, 0);
        m_QuestGuideUseMapSceneIDs = ConfiguredIndexes(ClientConfigData.Keys.QuestGuideUseMap);
        StartSendLog();
    }

    /// <summary>
    /// LeaveTown ends its own condition: it either follows a quest or sets WaitAnswerMoveMap, and
    /// both make IsLeftAlone false. So the question is not put again each frame while an answer is
    /// awaited. Pending quest events come first, since leaving would drop them.
    /// </summary>
    protected override void EachFrame()
    {
        UpdateQuestEvent();
        UpdateQuestTicketTime();
        if (IsLeftAlone && !IsPause && !ContainQuestEvent() && LeftQuest is not null && Configuration.UseAutoPlayByQuestTracking)
            LeaveTown();
    }

    protected override void WhenDestroyed() => m_subscriptions.Clear();

    private static List<int> ConfiguredIndexes(string key) => QuestRawData.ParseIndexes(ClientConfigDataTable.instance.Get(key)?.RawValue ?? "");

    /// <summary>
    /// Works on the caller's field: a screen that no longer exists is replaced by a new one, or by
    /// null if none is to be created.
    /// </summary>
    private static T? Kept<T>(ref T? screen, string path, bool create) where T : UIBase
    {
        if (!screen.Exists())
            screen = create ? UIManager.instance.New<T>(path) : null;
        return screen;
    }

    private static IEnumerator ReportControlType()
    {
        // No known control type equals UNKNOWN, so the first look at one is always sent.
        var reported = (Type: PlayerControlType.UNKNOWN, IsAutoQuest: false);
        while (true)
        {
            // Stands before the check, so that the retry waits a frame instead of looping without
            // end while there is no host or player.
            yield return null;
            if (!ClientLoading.isHostLoadComplete || !PlayerController.TryGetCurrent(out var controller))
                continue;

            var now = (Type: ControlTypeOf(UserDataStorage.BattleInfo.PlayType.Value), IsAutoQuest: controller.IsAutoTypeQuest);
            if (now != reported)
                PacketFlow.Send_CS_PlayerControlTypeUpdate(now.Type, now.IsAutoQuest);
            reported = now;
            // A change is noticed at the next look only. Switched to automatic after 10 seconds,
            // it is sent after 60; switched back by then, it is not sent at all.
            yield return Wait.Seconds(ControlReportSeconds);
        }
    }

    /// <summary>
    /// AutoNormalAttack counts as manual. Follow sets that type in scenes that are fought by hand,
    /// so following a quest there does not report automatic play.
    /// </summary>
    private static PlayerControlType ControlTypeOf(BattlePlayType type) => type switch
    {
        BattlePlayType.Manual or BattlePlayType.AutoNormalAttack => PlayerControlType.MANUAL,
        BattlePlayType.AutoSkillAttack or BattlePlayType.Auto => PlayerControlType.AUTO,
        _ => PlayerControlType.UNKNOWN,
    };

    private void Subscribe()
    {
        PauseFlag.OnLockEvent += OnLockEvent;
        m_subscriptions.Add(Scenes.OnSceneLoadStart, OnSceneLoadStart);
        m_subscriptions.Add(Scenes.OnSceneLoaded, OnSceneLoaded);
        m_subscriptions.Add(Scenes.OnSceneJoinComplete, OnSceneJoinComplete);
        m_subscriptions.Add(TutorialManager.instance.OnTutorialsCompleted, OnTutorialsCompleted);
        // OnTracingChanged ignores a change to None, so the clearing of a trace in StopOtherChases
        // does not drop the quest that is about to be followed.
        m_subscriptions.Add(FieldManager.instance.OnTracingChangedEvent, OnTracingChanged);
        m_subscriptions.Add(CharacterManager.instance.OnPlayerStatusChanged, OnPlayerStatusChanged);
        m_subscriptions.Add(CharacterManager.instance.OnPlayerCharacterLevelup, OnPlayerLevelup);
        m_subscriptions.Add(OnQuestTicketCountChanged, OnTicketCountChanged);
        m_subscriptions.Add(() => DisconnectHandler.instance.OnReconnect += ForgetMove, () => DisconnectHandler.instance.OnReconnect -= ForgetMove);
        m_subscriptions.Add(
            () => Configuration.OnUseRecommendQuestChangedEvent += OnUseRecommendQuestChanged,
            () => Configuration.OnUseRecommendQuestChangedEvent -= OnUseRecommendQuestChanged);
        CompletedMainQuestGroupIndex.AddListenerDelegate(ContentLimitManager.instance.OnCompletedMainQuestGroupIndexChanged, getValue: false);
        OnEventQuestComplete.Add(ContentLimitManager.instance.OnCompleteQuestComplete);
    }

    /// <summary>The way to the quest's map may have been lost with the line, and no change of scene would end the wait for it.</summary>
    private void ForgetMove() => WaitAnswerMoveMap = false;

    private void OnPanelLoaded(string path, UIBase loaded)
    {
        // The cast gives null for a failed load or another type, and the check below then leaves
        // the panel unset.
        UIQuestPartyList = loaded as UI_QuestPartyList;
        if (!UIQuestPartyList.Exists() || !Scenes.IsRaidTypeScene())
            return;

        UIQuestPartyList.SetScore(0);
        if (UIQuestPartyList.UIDailyDungeonWave is var waves && waves.Exists())
            waves.SetActiveObject(false);
    }
}
