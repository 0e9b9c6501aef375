/*
 * Keeps a count for each quest group and rings an alarm while at least one group with a known
 * quest that has zones is active. UpdateInfiltrationAlarm only records a report;
 * InfiltrationAlarmInfoChanged then rebuilds the zone set, starts or stops the ringing and tells
 * the listeners. The zone set is derived from the dictionary and decides whether the alarm rings.
 * ClearInfiltrationInfo resets all of it.
 */
using System.Collections;
using Engine;

// While invaders are at their quests, an alarm rings and their zones are marked on the map.
public partial class FieldManager
{
    private const float InfiltrationAlarmPeriod = 30, InfiltrationMessageSeconds = 5;

    /// <summary>By quest group.</summary>
    private readonly Dictionary<int, InfiltrationAlarmInformation> m_InfiltrationAlarmDictionary = [];
    /// <summary>
    /// Not null just while the alarm rings, so it also tells whether there is an alarm to end.
    /// </summary>
    private Routine? m_InfiltrationAlarmCoroutine;

    public HashSet<int> InfiltrationAlarmZoneSet { get; } = [];
    public XAction OnInfiltrationAlarmInfoChanged { get; } = new();

    public bool IsRingingInfiltrationAlarm() => InfiltrationAlarmZoneSet.Count > 0;

    /// <summary>A count of 0 silences the group. It keeps the quest with which it was first reported.</summary>
    public void UpdateInfiltrationAlarm(int questGroupIndex, int alarmOnQuestIndex, int count)
    {
        // Only the record changes here; zones, alarm and listeners wait for
        // InfiltrationAlarmInfoChanged.
        if (m_InfiltrationAlarmDictionary.TryGetValue(questGroupIndex, out var known))
            known.SetCount(count);
        else
            m_InfiltrationAlarmDictionary.Add(questGroupIndex, new(alarmOnQuestIndex, count));
    }

    /// <summary>To be called after a batch of reports.</summary>
    public void InfiltrationAlarmInfoChanged()
    {
        // Rebuilt from nothing, so that the zones of silenced groups drop out while a zone shared
        // with an active group stays.
        InfiltrationAlarmZoneSet.Clear();
        foreach (var alarm in m_InfiltrationAlarmDictionary.Values)
        {
            // A group whose quest is not found adds no zones, and so cannot ring the alarm by
            // itself.
            if (alarm.Count > 0 && QuestDataTable.instance.Get(alarm.AlarmOnQuestIndex) is { IsNotNull: true } quest)
                InfiltrationAlarmZoneSet.UnionWith(quest.RefZoneIndexList);
        }

        if (IsRingingInfiltrationAlarm())
        {
            // A running alarm is left alone, or each batch of reports would show the message again
            // and restart the 30 seconds.
            m_InfiltrationAlarmCoroutine ??= StartRoutine(RingInfiltrationAlarm());
        }
        else if (m_InfiltrationAlarmCoroutine is not null)
        {
            // Reached only if the alarm was ringing, so the closing message is shown once and not
            // after each quiet report.
            StopInfiltrationAlarm();
            UI_SystemMessage.Show(TextEnum.MESSAGE_FieldManager_01, playTime: InfiltrationMessageSeconds);
        }
        OnInfiltrationAlarmInfoChanged.DoEach();
    }

    public void UpdateInfiltrationAlarmTest(int questGroupIndex, int alarmOnQuestIndex, int count)
    {
        UpdateInfiltrationAlarm(questGroupIndex, alarmOnQuestIndex, count);
        InfiltrationAlarmInfoChanged();
    }

    /// <summary>
    /// Ends the alarm quietly: no closing message is shown, and OnInfiltrationAlarmInfoChanged is
    /// not raised.
    /// </summary>
    public void ClearInfiltrationInfo()
    {
        m_InfiltrationAlarmDictionary.Clear();
        InfiltrationAlarmZoneSet.Clear();
        StopInfiltrationAlarm();
    }

    private static IEnumerator RingInfiltrationAlarm()
    {
        // Shows the first message at once and never ends by itself; StopInfiltrationAlarm has to
        // stop it.
        while (true)
        {
            UI_SystemMessage.Show(TextEnum.MESSAGE_FieldManager_02, playTime: InfiltrationMessageSeconds);
            yield return Wait.Seconds(InfiltrationAlarmPeriod);
        }
    }

    private void StopInfiltrationAlarm()
    {
        StopRoutine(m_InfiltrationAlarmCoroutine);
        // Without this, the next alarm would not start, as a routine is started only while the
        // field is null.
        m_InfiltrationAlarmCoroutine = null;
    }

    private sealed class InfiltrationAlarmInformation(int alarmOnQuestIndex, int count)
    {
        public int AlarmOnQuestIndex => alarmOnQuestIndex;
        public int Count { get; private set; } = count;

        public void SetCount(int value) => Count = value;
    }
}
