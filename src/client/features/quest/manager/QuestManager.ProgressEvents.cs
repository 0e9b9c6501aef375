/*
 * Runs the small effects that the quest tables attach to a step: an item notice, a timed
 * animation, a fixed or a random line of talk. They start from a step's progress or from entering
 * a zone, and both ways end in RunProgressEvent, which looks the handler up by event type and
 * hands it the step's count, target and group. RegisterProgressEvents has to run first, since a
 * type without a handler is passed over in silence.
 */
using System.Collections;
using Engine;

// The small things that the quest table attaches to a step's progress and to zones.
public sealed partial class QuestManager
{
    private delegate void ProgressEventHandler(List<string> parameters, int count, int targetCount, QuestGroup group);

    private readonly Dictionary<QuestProgressEventType, ProgressEventHandler> questProgressEventDic = new(QuestProgressEventTypeComparer.Comparer);
    /// <summary>
    /// −1 until a line has been drawn. All random talk shares this one position, so it may lie
    /// beyond the end of the next list; DrawOther checks for that.
    /// </summary>
    private int m_PreviousRandomTalkIndex = -1;

    public void CallProgressEvent(QuestProcess step)
    {
        foreach (var (type, parameters) in step.ProcessData.ProgressEventData)
            RunProgressEvent(type, parameters, step);
    }

    public void OnEnterZone(int zoneIndex)
    {
        if (QuestDataTable.instance.GetZoneEventData(QuestDataBlock.ZoneKey(CurrentMap, zoneIndex)) is not { } events)
            return;

        foreach (var step in GetActiveQuestProcessListByMapIndex(CurrentMap))
        {
            // FindIndex gives −1 for a step without an event here, and of several for one step the
            // first runs.
            if (events.FindIndex(zoneEvent => zoneEvent.QuestIndex == step.QuestIndex) is >= 0 and var found)
                RunProgressEvent(events[found].EventType, events[found].EventParameters, step);
        }
    }

    public void ProcessGetItemEvent(List<string> parameters, int count, int targetCount, QuestGroup group)
    {
        if (parameters is [var icon, var name] && PacketFlow.TryGetScreen<UI_AlarmManager>(out var alarm))
            alarm.SetQuestItemGet(name, icon, count, targetCount, group.QuestGroupData);
    }

    public void ProcessPlayAnimationEvent(List<string> parameters, int count, int targetCount, QuestGroup group)
    {
        if (parameters is [var state, var seconds])
            StartRoutine(PlayAnimation((AIStateTypes)state.ToInt32(), seconds.ToFloat()));
    }

    /// <summary>Successive counts say the lines in turn.</summary>
    public void ProcessTalkEvent(List<string> parameters, int count, int targetCount, QuestGroup group)
    {
        if (parameters.Count > 0 && !IsTalking)
            ShowTalk(parameters[Math.Max(count - 1, 0) % parameters.Count].ToInt32());
    }

    public void ProcessRandomTalkEvent(List<string> parameters, int count, int targetCount, QuestGroup group)
    {
        if (IsTalking)
            return;

        m_PreviousRandomTalkIndex = DrawOther(parameters.Count, m_PreviousRandomTalkIndex);
        if (m_PreviousRandomTalkIndex >= 0)
            ShowTalk(parameters[m_PreviousRandomTalkIndex].ToInt32());
    }

    /// <summary>A random position, other than the previous one where there is a choice; −1 among none.</summary>
    private static int DrawOther(int count, int previous)
    {
        if (count < 2)
            return count - 1;
        if (previous < 0 || previous >= count)
            return Chance.Source.Next(count);

        // Draws from one place fewer and steps over the previous one: of four with 1 before, 0, 1
        // and 2 become 0, 2 and 3.
        var drawn = Chance.Source.Next(count - 1);
        return drawn >= previous ? drawn + 1 : drawn;
    }

    private static void ShowTalk(int index)
    {
        if (index > 0)
            EventSayManager.instance.ShowEventSay(index);
    }

    private static IEnumerator PlayAnimation(AIStateTypes state, float seconds)
    {
        if (Controller.Exists())
            Controller.StopNavigation();
        if (Player.Exists())
            Player.SetAiState(state);
        yield return Wait.Seconds(seconds);
        // Player is read anew, as it may have changed or died during the wait; a dead one is not
        // put back to Idle.
        if (Player is var player && player.Exists() && !player.IsDie())
            player.SetAiState(AIStateTypes.Idle);
    }

    private void RegisterProgressEvents()
    {
        questProgressEventDic[QuestProgressEventType.GetItem] = ProcessGetItemEvent;
        questProgressEventDic[QuestProgressEventType.PlayAnimation] = ProcessPlayAnimationEvent;
        questProgressEventDic[QuestProgressEventType.Talk] = ProcessTalkEvent;
        questProgressEventDic[QuestProgressEventType.RandomTalk] = ProcessRandomTalkEvent;
    }

    private void RunProgressEvent(QuestProgressEventType type, List<string> parameters, QuestProcess step) =>
        questProgressEventDic.GetValueOrDefault(type)?.Invoke(parameters, step.ProgressCount, step.ProcessData.TargetCount, step.ParentQuestGroup);
}
