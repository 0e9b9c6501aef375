/*
 * Applies the server's quest messages to the local quest lists and sends the client's own reports
 * of progress. OnQuestInfos rebuilds the accepted quests from scratch; the other handlers change
 * single steps or groups, and OnQuestComplete and OnQuestCancel ask for that full list when they
 * meet a step that is not held here. An ordinary completion reports the step, removes it and
 * accepts the next one by calling OnQuestAccept itself. The reward message comes separately and is
 * attached to the group whose completion event is queued or running.
 */
using Engine;

// What the server's quest messages do.
public sealed partial class QuestManager
{
    private const int AutoMoveMinutes = 20, AutoMoveFields = 5;

    /// <summary>
    /// While set, accept, progress and cancel messages are dropped, and of a completion message the
    /// move to a random field remains. The full list, the rewards and the list of completed groups
    /// are still taken in.
    /// </summary>
    private bool m_testPacketBlock;

    /// <summary>The minute on the clock at which the last field was joined.</summary>
    public int _Time { get; set; }

    /// <summary>For developers: the messages about single steps are ignored.</summary>
    public void OnPacketBlock() => m_testPacketBlock = true;

    public void OffPacketBlock() => m_testPacketBlock = false;

    public void SendQuestInfo() => PacketFlow.Send_CS_QuestInfos();

    /// <summary>
    /// Asks for one more than the count held here. The local count stays until OnQuestProgress
    /// brings the server's answer, so two calls before that send the same number.
    /// </summary>
    public void ProgressQuest(QuestProcess? process, QUEST_TARGET targetType)
    {
        if (process?.TargetType == targetType)
            PacketFlow.Send_CS_QuestProgress(process.QuestIndex, process.ProgressCount + 1);
    }

    public void ProgressQuest(QUEST_TARGET targetType)
    {
        foreach (var step in AcceptedQuestProcessDic.Values)
            ProgressQuest(step, targetType);
    }

    public void SendProgressQuest_Adventure() => ProgressQuest(QUEST_TARGET.UI_ADVENTURE);

    public void OnQuestInfos(SC_QuestInfos packet)
    {
        ClearAllQuestInfo();
        foreach (var info in packet.infos.Where(static info => IsKnownStep((int)info.dwQuestIndex)))
        {
            var group = AddQuest((int)info.dwQuestIndex);
            if (group.QuestGroupData.TimeLimit != 0)
                group.LimitServerTime = info.questGroupLimitServerTime;
            group.SetAllQuestProgress((int)info.dwQuestIndex, (int)info.dwProgressCount);
        }

        SelectedActiveQuestGroup = AcceptedTwinOf(SelectedActiveQuestGroup);
        UpdateActiveQuest();
        // The groups have been built anew, so the tracked one is found again by its number. That
        // happens before StopFollowing and is applied after it, so tracking outlasts the rebuild
        // if the group is still accepted.
        var tracked = AcceptedTwinOf(UserTargetQuest);
        StopFollowing();
        if (tracked is not null)
            SetUserTargetQuest(tracked, userClick: false);
        if (Tracker.Exists())
            Tracker.Refresh();
        SetCompletedQuestGroup((int)packet.completeQuestGrp);
    }

    /// <param name="limitTime">When the group's time is up; 0 when the server has not said.</param>
    public void OnQuestAccept(int questIndex, int limitTime)
    {
        if (m_testPacketBlock || !IsKnownStep(questIndex))
            return;

        var group = AddQuest(questIndex);
        var step = group.GetQuestProcess(questIndex)!;
        group.SetAllQuestProgress(questIndex, 0);
        // A later step that comes with 0, as from Complete, leaves the group's limit as it is; a
        // first step with 0 starts the time from the table.
        if (limitTime != 0)
            group.LimitServerTime = limitTime;
        else if (step == group.GetFirstQuestProcess())
            group.LimitTime = (int)group.QuestGroupData.TimeLimit;

        if (step.TargetType == QUEST_TARGET.UI_LOBBY)
            (WaitAnswerLobby, m_gotoLobbyQuest) = (true, step);
        if (group.QuestGroupIndex == AutoRepeatQuestGroupIndex)
            SetAutoRepeatQuest(AutoRepeatQuestGroupIndex);
        if (group.IsFirstCurQuestProcess())
            ActivateNewGroup(group);
        else
            ActivateNextStep(group);

        if (ActiveQuestProcessDic.ContainsKey(questIndex))
            AddQuestProcessForEvent(QuestEventType.Accept, step);
        OnEventQuestAccept.DoEach(step);
        if (group.IsReadyToHandIn() && group.QuestGroupData.IsDaily)
            UtilCode.Vibrate(SystemDefine.VibrationType.Quest);
    }

    public void OnQuestProgress(SC_QuestProgress packet)
    {
        var info = packet.stFieldQuestInfo;
        if (m_testPacketBlock || GetAcceptedQuestProcess((int)info.dwQuestIndex) is not { } step)
            return;

        step.ParentQuestGroup.LimitServerTime = info.questGroupLimitServerTime;
        // The time limit has been taken over even if the count is the same, but a repeated count
        // must not run the step's talk or animation again.
        if (step.ProgressCount == info.dwProgressCount)
            return;

        // Set first, because CallProgressEvent passes on the step's own count, from which for
        // example the line of talk is chosen.
        step.SetProgressCount((int)info.dwProgressCount);
        if (ActiveQuestProcessDic.ContainsKey(step.QuestIndex))
            CallProgressEvent(step);
        OnEventQuestProgress.DoEach(step);
    }

    public void OnQuestComplete(SC_QuestComplete packet)
    {
        if (Configuration.AutoMoveWorldMap)
            MoveToRandomField();
        if (m_testPacketBlock)
            return;

        foreach (var group in packet.completeGroupArr)
            SetCompletedQuestGroup((int)group);
        // A forced completion names whole groups, an ordinary one a single step. If that step is
        // not held here, the lists have drifted apart and the full one is requested.
        if (packet.isForceComplete)
            CompleteByForce(packet.completeGroupArr);
        else if (GetAcceptedQuestProcess((int)packet.dwQuestIndex) is { } step)
            Complete(step, (int)packet.nextQuestIndex);
        else
            SendQuestInfo();
    }

    public void OnQuestCompleteReward(SC_QuestCompleteReward packet)
    {
        if (packet.isForceComplete)
        {
            GetUIQuestReward(create: true)!.ShowForceComplete(packet);
            return;
        }

        var groupIndex = packet.completeGroupArr.FirstOrDefault();
        // The completion event may be running already or still wait in the queue; the packet is
        // left on its group in both cases. Without such an event it is dropped.
        if (CurQuestEventType == QuestEventType.Complete && CurQuestEvent?.ParentQuestGroup.QuestGroupIndex == groupIndex)
        {
            CurQuestEvent.ParentQuestGroup.m_completeRewardPacket = packet;
            return;
        }
        foreach (var (type, step, _) in m_questProcessListForEvent)
        {
            if (type == QuestEventType.Complete && step.ParentQuestGroup.QuestGroupIndex == groupIndex)
                step.ParentQuestGroup.m_completeRewardPacket = packet;
        }
    }

    public void OnQuestCompleted(SC_QuestCompleted packet)
    {
        m_completedSubQuestGroupIndexSet.Clear();
        // Both ends belong to a range, and Zip pairs them by position: begins 3 and 10 with ends 5
        // and 10 give 3, 4, 5 and 10.
        foreach (var (begin, end) in packet.completeBegin.Zip(packet.completeEnd))
        {
            // A long can count past an end at the very top of the int or uint range, where a
            // narrower counter would wrap and never leave the loop.
            for (long index = begin; index <= end; index++)
                m_completedSubQuestGroupIndexSet.Add((int)index);
        }
        UpdateActiveQuest();
        UserDataStorage.ContentLimitInfo.NotifyValueChange(ParameterType.None);
        SpecialPackageManager.instance.IndicatorUpdateQuest();
    }

    public void OnQuestCancel(int questIndex)
    {
        if (m_testPacketBlock)
            return;
        if (GetAcceptedQuestProcess(questIndex) is not { } step)
        {
            SendQuestInfo();
            return;
        }

        if (step.ParentQuestGroup.QuestGroupIndex == AutoRepeatQuestGroupIndex)
            SetAutoRepeatQuest(0);
        CancelIfAutoRepeatWithQuestIndex(questIndex);
        RemoveQuest(questIndex, byCancel: true);
        OnEventQuestCancel.DoEach(step);
    }

    public void OnQuestHint(SC_QuestHint packet)
    {
        if (GetAcceptedQuestProcess((int)packet.questIndex)?.TargetType == packet.targetType && Controller.Exists())
            Controller.SetAutoQuestTarget_EscortBotActorId(packet.actorId);
    }

    private static bool IsKnownStep(int questIndex)
    {
        if (QuestGroupDataTable.instance.Get(GroupIndexOf(questIndex)) is not null)
            return true;

        Debug.LogWarning($"The server reports quest {questIndex}, which the tables do not have");
        return false;
    }

    private QuestGroup? AcceptedTwinOf(QuestGroup? group) => AcceptedQuestGroupDic.GetValueOrDefault(group?.QuestGroupIndex ?? 0);

    private void ActivateNewGroup(QuestGroup group)
    {
        var isInDungeon = Scenes.IsDungeonScene() || Scenes.IsDungeonPartyRaidScene() || Scenes.IsGuildDungeonScene();
        SelectActiveQuest(isInDungeon ? UserTargetQuest : group);
        UpdateActiveQuest();
        // The order decides who is tracked: a group that has to wait is set aside, then the last
        // tracked group keeps its place while active, and after that the new one takes over.
        if (IsActiveQuestGroup(group) && (MustQuestWait || IsDrawnElsewhere))
        {
            LetWait(group);
        }
        else if (IsActiveQuestGroup(LastUserTargetQuestGroupIndex))
        {
            SetUserTargetQuestByLastGroupIndex();
        }
        else if (IsActiveQuestGroup(group))
        {
            if (group.QuestType == QUEST_TYPE.MAIN)
                LastUserTargetQuestGroupIndex = group.QuestGroupIndex;
            SetUserTargetQuest(group, userClick: false);
        }
    }

    private void ActivateNextStep(QuestGroup group)
    {
        UpdateActiveQuest();
        var wasLastTracked = LastUserTargetQuestGroupIndex == group.QuestGroupIndex;
        // A group that is ready to hand in is no longer tracked. Its number is forgotten too, as
        // ActivateNewGroup would otherwise go back to it while it is active instead of turning to
        // a new group.
        if ((wasLastTracked || UserTargetQuest == group) && group.IsReadyToHandIn())
        {
            ClearUserTargetQuest();
            if (wasLastTracked)
                LastUserTargetQuestGroupIndex = 0;
        }
        else if (wasLastTracked || UserTargetQuest == group)
        {
            SetUserTargetQuest(group, userClick: false);
        }
        if (Tracker.Exists())
            Tracker.UpdateDisplayQuest();
    }

    private void Complete(QuestProcess step, int nextQuestIndex)
    {
        step.CompleteQuest();
        CallProgressEvent(step);
        // In the book the player also hands in what has no place in the tracker, and sees what he gets for it.
        if (ActiveQuestProcessDic.ContainsKey(step.QuestIndex) || step.TargetType == QUEST_TARGET.UI_COMPLETE_BTN)
        {
            // This has to come before RemoveCompleted, as the test for an active step relies on
            // its still being listed.
            AddQuestProcessForEvent(QuestEventType.Complete, step);
        }
        else
        {
            // Without a queued event the step is announced here. Dungeon steps get no alarm but
            // still count for the platform's achievements.
            if (step.ParentQuestGroup.QuestType != QUEST_TYPE.DUNGEON)
                AchieveManager.instance.FireQuestCompleteAlarm(step.QuestIndex);
            PlatformAchievement.instance.OnQuestDone(step.QuestIndex);
        }
        RemoveCompleted(step, withGroup: false);
        if (nextQuestIndex == 0)
            return;

        OnQuestAccept(nextQuestIndex, 0);
        UserDataStorage.DailyRewardInfo.Value.Update();
        UserDataStorage.DailyRewardInfo.NotifyValueChange(ParameterType.None);
    }

    private void CompleteByForce(uint[] groups)
    {
        foreach (var row in groups.SelectMany(static group => QuestDataTable.instance.GetQuestGroupQuests((int)group) ?? []))
        {
            if (GetAcceptedQuestProcess(row.QuestIndex) is not { } step)
                continue;

            step.CompleteQuest();
            CallProgressEvent(step);

            // Its later steps will never be accepted, so the group must not wait for its last one.
            RemoveCompleted(step, withGroup: true);
        }

        // Those are all of today's daily quests. A refusal names none.
        if (groups.Length > 0)
            CancelIfAutoRepeat(AutoRepeatState.dailyQuest);
    }

    private void RemoveCompleted(QuestProcess step, bool withGroup)
    {
        RemoveQuest(step.QuestIndex, byCancel: withGroup);
        m_mapEventHandler.CompleteQuest(step.QuestIndex);
        OnEventQuestComplete.DoEach(step);
    }

    /// <summary>For unattended test runs.</summary>
    private void MoveToRandomField()
    {
        var fields = SceneDataTable.instance.GetAll().Values.Where(static scene => scene.Type == SceneData.SceneType.Field).Take(AutoMoveFields).ToList();
        // Just the minutes of the hour are compared, with 60 added to pass the full hour: joined
        // at 50, it is 25 minutes at 15 past, which moves, and 15 at 5 past, which does not. After
        // 70 minutes it counts 10 again.
        if ((DeviceClock.Now.Minute - _Time + 60) % 60 <= AutoMoveMinutes || fields.Count == 0)
            return;

        // One draw per call: if the field is not open to the selected realm, nothing happens until
        // the next completion.
        var field = fields[Chance.Source.Next(fields.Count)];
        if (field.CanEnterRealm == E_REALM.NONE || field.CanEnterRealm == SceneDataTable.SelectedRealm)
            Scenes.GoToScene(field.SceneID, E_FIELD_JOIN_TYPE.REALM_EXTRA);
    }
}
