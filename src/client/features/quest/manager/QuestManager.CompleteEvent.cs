/*
 * Carries a finished quest step through its closing events and what they lead to.
 * BeginCompleteEvent shows the talk and asks ShowRewardUI for the reward, repeating while the
 * reward packet is awaited. RunFollowUp then takes one reserved matter per call: a level-up, the
 * next infiltration or the next daily quest. Progress is recorded in CurQuestEventState, while the
 * reservations and deadlines are fields that are cleared as they are used. Tutorials are asked
 * through event arguments whether the sequence has to wait for them.
 */
using Engine;

// A step ends: the complete talk, the reward, the tracker's animation, a level-up, tutorials, and what is to be repeated.
public sealed partial class QuestManager
{
    private const float PLAYQUEST_UI_EVENT_TIME = 1, DungeonUIEventTime = 0.01f, WAIT_LEVELUP_EFFECT_TIME = 1, WAIT_REWARD_PACKET_TIME = 3;

    /// <summary>Set by the reward popup; they run when the event is over.</summary>
    public bool m_reserveRequestInfiltration, m_reserveAcceptNextDailyQuest;

    /// <summary>
    /// Both are points on Clock.Time, not durations. A zero in m_waitCancelRewardTime means that no
    /// wait for a reward is running.
    /// </summary>
    private double m_playQuestUIEventTime, m_waitCancelRewardTime;
    private bool m_waitTutorial, m_checkedQuestCompleteTutorial, m_showedCompleteTalk;
    private int m_levelForEffect;
    private List<string> m_rewardTextsForEffect = [];

    /// <summary>A reward is being shown.</summary>
    public bool IsQuestRewardEvent { get; private set; }

    private static bool IsDungeonInProgress => IndunManager.instance.DungeonState != DungeonProgressState.None;

    public void EndQuestReward() => IsQuestRewardEvent = false;

    public void OnTutorialsCompleted() => m_waitTutorial = false;

    /// <summary>
    /// Level 0 stands for nothing reserved. A second call before the effect is shown replaces the
    /// level and texts of the first.
    /// </summary>
    public void SetReserveLevelUpEffect(int newLevel, List<string> rewardTexts) => (m_levelForEffect, m_rewardTextsForEffect) = (newLevel, rewardTexts);

    /// <summary>False while the reward of a finished group may still arrive.</summary>
    public bool ShowRewardUI(QuestProcess step)
    {
        var group = step.ParentQuestGroup;
        // Only the last step of a group brings a reward, so any other step has nothing to wait
        // for.
        if (!group.IsLastQuestProcess(step.QuestIndex))
            return true;

        IsQuestRewardEvent = false;
        // During a dungeon the reward is neither shown nor awaited here.
        if (IsDungeonInProgress)
            return true;
        if (group.m_completeRewardPacket is not { } reward)
            return HasGivenUpOnReward();

        // The packet has come, so the deadline is cleared and the next reward gets its full
        // waiting time.
        m_waitCancelRewardTime = 0;
        // A group of type DUNGEON gets neither presentation below, so it must not be marked as
        // showing a reward.
        IsQuestRewardEvent = group.QuestType != QUEST_TYPE.DUNGEON;
        if (group.QuestType is QUEST_TYPE.MAIN or QUEST_TYPE.INFILTRATION)
            MovieSceneManager.instance.PlayQuestReward(step);
        else if (IsQuestRewardEvent)
            GetUIQuestReward(create: true)!.Show(group, reward);
        return true;
    }

    public void ShowPlayQuestUIEvent(QuestProcess step)
    {
        if (!UIQuestPartyList.Exists())
            return;

        // The shorter time inside a dungeon keeps the sequence moving there: 0.01 seconds instead
        // of 1.
        m_playQuestUIEventTime = Clock.Time + (IsDungeonInProgress ? DungeonUIEventTime : PLAYQUEST_UI_EVENT_TIME);
        UIQuestPartyList.ShowQuestEvent();
        Tracker!.ShowPlayQuestUIEvent(step);
    }

    private bool HasGivenUpOnReward()
    {
        // The first call sets the deadline and later calls test it. Started at 100, it answers
        // false up to and including 103; the first call after that clears the deadline and answers
        // true, so the sequence goes on without a reward.
        if (m_waitCancelRewardTime == 0)
            m_waitCancelRewardTime = Clock.Time + WAIT_REWARD_PACKET_TIME;
        if (Clock.Time <= m_waitCancelRewardTime)
            return false;

        m_waitCancelRewardTime = 0;
        return true;
    }

    /// <summary>Runs again in each frame in which the reward is awaited.</summary>
    private void BeginCompleteEvent(QuestProcess step)
    {
        var talk = step.ProcessData.CompleteEventTalkIndex;
        // The method runs again while the reward is awaited, and the flag keeps the talk from
        // starting anew each time.
        if (talk != 0 && !m_showedCompleteTalk)
            EventSayManager.instance.ShowEventSay(talk);
        m_showedCompleteTalk = true;

        var isBlocking = talk != 0 && IsFullScreenTalk(talk);
        // Since && binds tighter than ||, any of three cases holds the events: a full-screen talk,
        // a step without a complete talk that has an ask talk, or a next step that leads to the
        // camp.
        m_isHeldByEvent = isBlocking || talk == 0 && step.ProcessData.AskEventTalkIndex != 0 || NextStepLeadsToCamp();
        // A full-screen talk puts the reward off, as ShowRewardUI is not called in that case. If
        // ShowRewardUI answers false, the state stays as it was and the step is tried again.
        if (isBlocking)
            CurQuestEventState = QuestEventState.CompleteTalkEvent;
        else if (ShowRewardUI(step))
            CurQuestEventState = talk != 0 ? QuestEventState.CompleteTalkAndRewardEvent : QuestEventState.CompleteRewardEvent;
    }

    /// <summary>Then the character will recall there, and need not start walking.</summary>
    private bool NextStepLeadsToCamp() =>
        GetNextQuestEventInfo() is (QuestEventType.Accept, { TargetType: QUEST_TARGET.NPC_QUEST_ANSWER } next) && Scenes.ReturnCampAreaIndex > 0
        && NPCManager.instance.GetNPCByIndex(next.ProcessData.FirstTarget) is var npc && npc.Exists() && npc.m_areaID == Scenes.ReturnCampAreaIndex;

    private void RestartIfRepeated(QuestGroup group)
    {
        // The group is accepted again from its first step, and only when its last step is complete
        // and it is the group chosen for repetition.
        if (group.GetLastQuestProcess() is { IsComplete: true } && group.QuestGroupIndex == AutoRepeatQuestGroupIndex)
            PacketFlow.Send_CS_QuestAccept(group.GetFirstQuestProcess()!.QuestIndex);
    }

    /// <summary>False when none is left.</summary>
    private bool RunFollowUp(QuestProcess step)
    {
        // The order matters: a reserved level-up goes first, and the other reservations stay set
        // for later calls. Each is cleared when it is taken, so it runs once.
        if (m_levelForEffect != 0)
        {
            ShowReservedLevelUp();
        }
        else if (m_reserveRequestInfiltration)
        {
            m_reserveRequestInfiltration = false;
            RepeatInfiltration(step.ParentQuestGroup.QuestGroupData.RefMapIndex);
        }
        else if (m_reserveAcceptNextDailyQuest)
        {
            m_reserveAcceptNextDailyQuest = false;
            RepeatDailyQuest();
            ProcessNextQuestEvent();
        }
        else
        {
            return false;
        }
        return true;
    }

    private void ShowReservedLevelUp()
    {
        var level = m_levelForEffect;
        m_levelForEffect = 0;
        CharacterManager.instance.ShowLevelUpEffect(Player, level, m_rewardTextsForEffect, checkQuestEvent: false);
        CurQuestEventState = QuestEventState.ShowLevelUpEffect;
        m_waitEventTime += WAIT_LEVELUP_EFFECT_TIME;

        var tutorial = new TutorialPalyerLevelEventArgs { Level = level };
        TutorialManager.instance.OnPlayerLevelup.DoEach(tutorial);
        // Handlers must set Cancel before they return, because it is read right after the event.
        // Unless they do, WaitTutorial replaces the ShowLevelUpEffect state set above, and
        // OnTutorialsCompleted later clears the flag of that wait.
        if (!tutorial.Cancel)
            WaitForTutorial();
        ContentLimitManager.instance.OnLevelChange(level);
    }

    private void RepeatInfiltration(int map)
    {
        if (UI_Infiltration.CanStartInfiltrationWithConflictState(map))
        {
            PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Infiltration, map);
            ProcessNextQuestEvent();
            return;
        }

        // When the map cannot be started, the message joins the opening queue and the repetition
        // ends.
        GameApp.instance.OpeningQueue.AddWindow(static () => UI_BMessageBox.Show(TextEnum.PVP_OK, TextEnum.MESSAGE_UI_Infiltration_Popup_02));
        CancelAutoRepeat();
    }

    private bool StartsTutorial(QuestProcess step)
    {
        // The completion event is raised once for as long as this flag stays set; further calls
        // answer false, even if the first one began a tutorial.
        if (m_checkedQuestCompleteTutorial)
            return false;

        m_checkedQuestCompleteTutorial = true;
        var args = new QuestCompletedEventArgs();
        OnEventQuestCompleted.DoEach(step, args);
        if (args.WaitTutorial)
            WaitForTutorial();
        return args.WaitTutorial;
    }

    private void WaitForTutorial() => (m_waitTutorial, CurQuestEventState) = (true, QuestEventState.WaitTutorial);
}
