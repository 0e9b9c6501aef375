/*
 * Plays what the player sees when quest steps are accepted or completed, one event at a time.
 * AddQuestProcessForEvent fills the queue, and UpdateQuestEvent, which must be called repeatedly,
 * fetches an entry when none is current and passes it to Advance. Advance is a state machine over
 * CurQuestEventState: it begins an event at None, waits for talk, rewards, answers or times, and
 * comes to WaitNextEvent, where EndEvent fetches the next entry. Locks in PauseFlag keep accept
 * events from beginning, and OnLockEvent pauses the talk, the party list and the reward.
 */
using Engine;

/// <summary>The start banner of a quest group, as a direction.</summary>
public sealed class QuestParameter(QuestProcess? questProcess, DirectionType type, DirectionAddType addType, float delay, DirectionType[]? conditions = null)
    : DirectionParameter(type, addType, delay, conditions)
{
    /// <summary>
    /// Leaves the step null. DirectionQuestStart returns for such a parameter without calling its
    /// callback.
    /// </summary>
    public QuestParameter() : this(null, default, default, 0) { }

    public QuestProcess? questProcess = questProcess;
}

// What the player sees when a step begins or ends: the events wait in a queue and are played one at a time.
public sealed partial class QuestManager
{
    public enum QuestEventType
    {
        Accept = 0,
        Complete = 1,
    }

    /// <summary>
    /// Advance leads CompleteTalkEvent through CompleteRewardEvent to CompletePlayQuestUIEvent,
    /// while CompleteTalkAndRewardEvent waits for talk and reward together and goes there directly.
    /// The states that wait for an answer, the level-up effect or a tutorial go on to
    /// WaitNextEvent.
    /// </summary>
    public enum QuestEventState
    {
        None = 0,
        QuestGroupStartEvent = 1,
        AcceptTalkEvent = 2,
        AcceptEventEnd = 3,
        WaitAskGotoLobby = 4,
        WaitAskMoveMap = 5,
        CompleteTalkEvent = 6,
        CompleteRewardEvent = 7,
        CompleteTalkAndRewardEvent = 8,
        CompletePlayQuestUIEvent = 9,
        ShowLevelUpEffect = 10,
        WaitTutorial = 11,
        WaitNextEvent = 12,
    }

    /// <summary>
    /// Each value is a bit of its own, so several locks can stand side by side in one mask. A new
    /// lock needs a free bit too.
    /// </summary>
    public enum QuestLockType
    {
        SceneLoad = 2,
        MovieScene = 4,
        BattleState = 8,
        RaidComplete = 16,
    }

    private const float WAIT_NEXT_EVENT_TIME = 0.3f;

    /// <summary>
    /// Each entry carries the intent that was current when it was queued, because it may be played
    /// long after the player's press.
    /// </summary>
    private readonly Queue<(QuestEventType Type, QuestProcess Step, Intent Intent)> m_questProcessListForEvent = [];

    /// <summary>The player has asked for the event that is played: he has handed the quest in, or taken the next one.</summary>
    private Intent m_eventIntent;
    private QuestEventState m_preQuestEventState;
    private double m_waitEventTime;
    private bool m_wasLocked, m_isHeldByEvent;

    public BehaveiorFlag<QuestLockType> PauseFlag { get; } = new();
    public bool IsPause => PauseFlag.IsLock;

    public QuestProcess? CurQuestEvent { get; private set; }

    /// <summary>Keeps its value when the queue runs empty.</summary>
    public QuestEventType CurQuestEventType { get; private set; }
    public QuestEventState CurQuestEventState { get; private set; }

    /// <summary>Automatic quest play stands still meanwhile: for what a quest says, and for what it will say when its turn has come.</summary>
    public bool IsWaitQuestEvent => m_isHeldByEvent || !TutorialManager.instance.IsDoingTutorial && HasWordsToCome();

    /// <summary>One has begun to be played, or is the next that the player sees: he has pressed for it.</summary>
    public bool IsEventUnderWay => CurQuestEvent is not null
        ? CurQuestEventState != QuestEventState.None || m_eventIntent.IsValid
        : m_questProcessListForEvent.TryPeek(out var next) && next.Intent.IsValid;

    /// <summary>A quest's reward or offer is before the player, and not hidden by a fight.</summary>
    public bool IsRewardOrOfferShown => IsInView(m_uiQuestReward) || IsInView(m_uiQuestAccept);

    public bool IsWarningShown => IsInView(m_uiQuestAccept) && m_uiQuestAccept!.OnlyWarns;

    private static OpeningQueue Openings => GameApp.instance.OpeningQueue;

    private static bool IsTalking => EventSayManager.instance.IsShowEventSay;

    /// <summary>
    /// While this is true UpdateQuestEvent does nothing at all, but the clock runs on, so a pause
    /// may be over by the time the events continue. A tutorial that waits for an open UI does not
    /// hold them, nor does a missing realm: only a realm whose nickname is not valid does.
    /// </summary>
    private bool AreEventsHeld =>
        PauseFlag.HasLockFlag(QuestLockType.SceneLoad) || MovieSceneManager.instance.WaitMovieScene || Scenes.IsTutorialIntroScene()
        || TutorialManager.instance.IsDoingTutorial && TutorialManager.instance.WaitReason != TutorialData.TutorialWaitReasons.TutorialEventHasOpenUI
        || UserDataStorage.AccountInfo.Value.SelectedRealm is { IsValidNickName: false };

    public void Pause(QuestLockType type) => PauseFlag.Lock(type);

    public void Resume(QuestLockType type) => PauseFlag.Unlock(type);

    /// <summary>
    /// Afterwards PauseFlag still locks and unlocks, but talk, party list and reward no longer
    /// follow it.
    /// </summary>
    public void ClearOnLockEvent() => PauseFlag.OnLockEvent -= OnLockEvent;

    public void AddQuestProcessForEvent(QuestEventType type, QuestProcess step) => m_questProcessListForEvent.Enqueue((type, step, Intent.Current));

    public (QuestEventType Type, QuestProcess Step)? GetNextQuestEventInfo() => m_questProcessListForEvent.TryPeek(out var next) ? (next.Type, next.Step) : null;

    /// <summary>
    /// Drops only what is waiting. The event being played goes on to its end.
    /// </summary>
    public void ClearQuestEventList() => m_questProcessListForEvent.Clear();

    public bool ContainQuestEvent() => CurQuestEvent is not null || m_questProcessListForEvent.Count > 0;

    /// <summary>
    /// CurQuestEvent has to be checked along with the type, because the type outlives its event.
    /// </summary>
    public bool ContainQuestCompleteEvent() => CurQuestEvent is not null && CurQuestEventType == QuestEventType.Complete
        || m_questProcessListForEvent.Any(static next => next.Type == QuestEventType.Complete);

    /// <summary>
    /// Wipes what the last event left behind before it takes the next, so no reserved request or
    /// checked tutorial carries over. With an empty queue only the wiping happens, and
    /// m_eventIntent keeps its old value; IsEventUnderWay therefore reads it only while an event is
    /// current.
    /// </summary>
    public void ProcessNextQuestEvent()
    {
        (CurQuestEvent, CurQuestEventState, IsQuestRewardEvent) = (null, QuestEventState.None, false);
        (m_playQuestUIEventTime, m_waitEventTime, m_waitCancelRewardTime) = (0, 0, 0);
        (m_checkedQuestCompleteTutorial, m_showedCompleteTalk) = (false, false);
        (m_reserveRequestInfiltration, m_reserveAcceptNextDailyQuest) = (false, false);
        if (m_questProcessListForEvent.TryDequeue(out var next))
            (CurQuestEventType, CurQuestEvent, m_eventIntent) = next;
    }

    /// <summary>The short pause that ends every event.</summary>
    public void WaitNextQuestEvent() => (m_waitEventTime, CurQuestEventState) = (Clock.Time + WAIT_NEXT_EVENT_TIME, QuestEventState.WaitNextEvent);

    public void DirectionQuestStart(Action callback, DirectionParameter? param)
    {
        if (param is not QuestParameter { questProcess: { } step })
            return;

        MovieSceneManager.instance.PlayQuestGroupStartEvent(step);
        callback();
    }

    public void UpdateQuestEvent()
    {
        if (AreEventsHeld)
            return;

        if (CurQuestEvent is null)
        {
            // Reached only when no event is current. EndEvent may fetch the next entry itself, and
            // then the hold lasts on across both events.
            m_isHeldByEvent = false;
            if (m_questProcessListForEvent.Count > 0)
                ProcessNextQuestEvent();
            else
                LeaveIfAsked();
        }
        // Called before Advance, so a state is logged on the update after the one that set it.
        LogStateChange();
        // Advance runs under the intent stored with the event, not under that of the caller. The
        // scope ends with this method.
        using var scope = m_eventIntent.Resume();
        if (CurQuestEvent is { } step)
            Advance(step);
    }

    private static bool IsInView(UIPopup? screen) => screen.Exists() && screen.Owner.Active && !screen.uiFrame.IsAside;

    /// <summary>
    /// An index without a row gives null, which is not equal to FULLSCREEN, so the answer is false.
    /// </summary>
    private static bool IsFullScreenTalk(int index) => EventSayDataTable.instance.Get(index)?.SayType == EventSayData.SAY_TYPE.FULLSCREEN;

    /// <summary>The player has pressed for what follows, such as the reward, and what comes before that waits for no end of a fight.</summary>
    private bool IsHandedIn(QuestProcess step) => m_questProcessListForEvent.Any(next => next.Intent.IsValid && next.Step.ParentQuestGroup == step.ParentQuestGroup);

    /// <summary>
    /// A talk index of 0 counts as no talk. A title counts as words only for an accept event.
    /// </summary>
    private static bool HasWords(QuestEventType type, QuestProcess step) => type == QuestEventType.Complete
        ? step.ProcessData.CompleteEventTalkIndex != 0
        : step.ProcessData.AcceptEventTalkIndex != 0 || HasTitle(step);

    private bool HasWordsToCome()
    {
        // The current event counts only until it begins. From then on IsWaitQuestEvent relies on
        // m_isHeldByEvent and on the entries still queued.
        if (CurQuestEvent is { } step && CurQuestEventState == QuestEventState.None && HasWords(CurQuestEventType, step))
            return true;
        foreach (var (type, next, _) in m_questProcessListForEvent)
        {
            if (HasWords(type, next))
                return true;
        }
        return false;
    }

    private void Advance(QuestProcess step)
    {
        // At most one case runs per call, and if no guard holds the state simply waits for the
        // next update. The order matters: the first case catches complete events at None, so the
        // second, which doesn't check the type, sees accept events only.
        switch (CurQuestEventState)
        {
            case QuestEventState.None when CurQuestEventType == QuestEventType.Complete:
                // Who hands a quest in himself sees the reward where he is. One that has begun only waits for its reward.
                if (m_showedCompleteTalk || step.TargetType == QUEST_TARGET.UI_COMPLETE_BTN || Openings.CanTalk(isWanted: Intent.IsOn || IsHandedIn(step)))
                    BeginCompleteEvent(step);
                break;
            // The title takes life and buttons from the screen.
            case QuestEventState.None when !IsPause && Openings.CanTalk(isWanted: IsHandedIn(step)) && !(HasTitle(step) && OpeningQueue.IsInDanger):
                BeginAcceptEvent(step);
                break;
            case QuestEventState.QuestGroupStartEvent:
                ShowAcceptTalkEvent();
                break;
            case QuestEventState.AcceptTalkEvent when !IsTalking:
                if (Tracker.Exists())
                    Tracker.OnAcceptQuest(step);
                CurQuestEventState = QuestEventState.AcceptEventEnd;
                break;
            case QuestEventState.AcceptEventEnd:
                EndAcceptEvent(step);
                break;
            // ShowRewardUI acts inside the guard: once the talk is over it is called on each
            // update until it returns true. It must stay behind the IsTalking check, or the reward
            // would come up during the talk.
            case QuestEventState.CompleteTalkEvent when !IsTalking && ShowRewardUI(step):
                CurQuestEventState = QuestEventState.CompleteRewardEvent;
                break;
            case QuestEventState.CompleteRewardEvent when !IsQuestRewardEvent:
            case QuestEventState.CompleteTalkAndRewardEvent when !IsTalking && !IsQuestRewardEvent:
                ShowPlayQuestUIEvent(step);
                CurQuestEventState = QuestEventState.CompletePlayQuestUIEvent;
                break;
            case QuestEventState.CompletePlayQuestUIEvent when Clock.Time > m_playQuestUIEventTime:
                RestartIfRepeated(step.ParentQuestGroup);
                WaitNextQuestEvent();
                break;
            // These waits differ only in their guards. The level-up effect uses m_waitEventTime as
            // its own end, and WaitNextQuestEvent then overwrites it: at 12.0 it becomes 12.3.
            case QuestEventState.WaitAskGotoLobby when !WaitAnswerLobby:
            case QuestEventState.WaitAskMoveMap when !WaitAnswerMoveMap:
            case QuestEventState.ShowLevelUpEffect when Clock.Time > m_waitEventTime:
            case QuestEventState.WaitTutorial when !m_waitTutorial:
                WaitNextQuestEvent();
                break;
            // Has no guard, since EndEvent checks the time itself and asks for a follow-up before
            // the pause is over.
            case QuestEventState.WaitNextEvent:
                EndEvent(step);
                break;
        }
    }

    private void EndEvent(QuestProcess step)
    {
        var isComplete = CurQuestEventType == QuestEventType.Complete;
        // The order counts: a complete event's follow-up is asked on each update, even during the
        // pause, but its tutorial only afterwards. With an end at 12.3, an update at 12.3 still
        // returns and a later one goes on.
        if (isComplete && RunFollowUp(step) || Clock.Time <= m_waitEventTime || isComplete && StartsTutorial(step))
            return;

        // If the queue was empty, CurQuestEventType still names the kind of event that has just
        // ended, and the check below relies on that. If another event was fetched, TalkToNpcObject
        // refuses, because CurQuestEvent is set again.
        ProcessNextQuestEvent();

        // Who already stands before the step's NPC need not press the talk button.
        if (CurQuestEventType == QuestEventType.Accept && step.TargetType == QUEST_TARGET.NPC_QUEST_ANSWER && Controller.Exists() && !Controller.IsAutoTypeQuest
            && NPCManager.instance.TargetNPC is var npc && npc.Exists() && npc.m_npcData.Index == step.ProcessData.FirstTarget && !step.IsComplete)
        {
            TalkToNpcObject(npc, step);
        }
    }

    private void LeaveIfAsked()
    {
        var leave = m_leaveAfterEvents;
        // Cleared before the call, so the action runs once, and a new one that it may set is not
        // lost.
        m_leaveAfterEvents = null;
        leave?.Invoke();
    }

    private void LogStateChange()
    {
        if (CurQuestEventState == m_preQuestEventState)
            return;

        var name = CurQuestEvent?.ParentQuestGroup.QuestGroupData.QuestGroupName;
        CrashReporter.instance.Log($"[Quest]{name} Event:{m_preQuestEventState} to {CurQuestEventState}{name}");
        m_preQuestEventState = CurQuestEventState;
    }

    /// <summary>Only the first lock and the last release count: a popup that opened under one lock must outlast the others.</summary>
    private void OnLockEvent(bool isLocked, uint mask)
    {
        if (isLocked == m_wasLocked)
            return;

        m_wasLocked = isLocked;
        // What one branch pauses or hides the other must bring back, so a change to one needs its
        // counterpart. Each screen is checked anew, as it may have come or gone in between.
        if (isLocked)
        {
            EventSayManager.instance.Pause();
            if (UIQuestPartyList.Exists())
                UIQuestPartyList.Hide();
            if (m_uiQuestReward.Exists())
                m_uiQuestReward.Pause();
        }
        else
        {
            EventSayManager.instance.Resume();
            if (UIQuestPartyList.Exists())
                UIQuestPartyList.Show(force: false);
            if (m_uiQuestReward.Exists())
                m_uiQuestReward.Resume();
        }
    }
}
