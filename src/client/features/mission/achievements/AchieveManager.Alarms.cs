/*
 * Queues banners for achievements, quests, titles and plaza news, and shows them one at a time.
 * The Fire methods build an AlarmNode and pass it to Fire, which appends it and starts the routine
 * AchieveNotification_CO if none is running. The routine waits until banners may be shown, drops
 * those that no longer matter, and puts back one that was covered too soon. When the queue is
 * empty it destroys the banner UI and ends, and the next Fire starts it again.
 */
using System.Collections;
using Engine;
using static UI_AchieveAlarm;

// Banners come in bursts, and are shown one after the other.
public sealed partial class AchieveManager
{
    /// <summary>A banner that something else has covered sooner comes again.</summary>
    private const float AlarmSeconds = 2, ReadSeconds = 1;

    /// <summary>
    /// A linked list, because new alarms join at the end while an interrupted banner returns to the
    /// front.
    /// </summary>
    private readonly LinkedList<AlarmNode> alarmQueue = [];
    private Routine? alarm_CO;

    public void FireAchieveAlarm(int achieveIndex) => FireRowAlarm(UI_Type.Achieve, achieveIndex);

    public void FireQuestMileageAlarm(int achieveIndex) => FireRowAlarm(UI_Type.QuestMileage, achieveIndex);

    public void FireQuestCompleteAlarm(int questIndex) => Fire(new(UI_Type.Quest) { completeQuestIndex = questIndex });

    public void FireCharacterTitleAlarm(string icon, string title) => Fire(new(UI_Type.CharacterTitle, icon, title));

    public void FirePlazaNewsAlarm(PlazaNews news)
    {
        // News whose index has no row in the table is dropped silently.
        if (PlazaNewsDataTable.instance.GetItemFromPool(news.m_plazaNews.newsIndex) is { } row)
            Fire(new(UI_Type.Plaza, Title: row.Desc) { gradeColor = PlazaNewsDataTable.GetGradeColor(row.Grade), subTitle = news.userNames });
    }

    /// <summary>Those that still wait were for the character before.</summary>
    public void ForgetAlarms() => alarmQueue.Clear();

    /// <summary>A page that covers the world also hides the layer of the banners.</summary>
    private static bool CanShowAlarm() =>
        UIManager.instance.IsOnLayer(UIFrame.Layer.STATIC, UIFrame.SubLayer.NONE) && GameApp.instance.OpeningQueue.CanShow<UI_AchieveAlarm>();

    private void FireRowAlarm(UI_Type kind, int achieveIndex)
    {
        // An unknown achievement index fires nothing. A value of IsEventActive above 0 marks the
        // banner as an event's.
        if (AchieveDataTable.instance.GetItemFromPool(achieveIndex) is { IsNotNull: true } row)
            Fire(new(kind, row.Icon, row.Title) { achieveIndex = achieveIndex, eventAchieve = row.IsEventActive > 0 });
    }

    private void Fire(AlarmNode alarm)
    {
        // Added before the routine starts, which would otherwise find an empty queue and end. A
        // running routine picks the alarm up by itself.
        alarmQueue.AddLast(alarm);
        if (alarm_CO is not { IsRunning: true })
            alarm_CO = StartRoutine(AchieveNotification_CO());
    }

    private IEnumerator AchieveNotification_CO()
    {
        while (alarmQueue.Count > 0)
        {
            if (!CanShowAlarm())
            {
                // The alarm stays queued while the routine checks again in the next frame.
                yield return null;
                continue;
            }

            // There is no yield between the count check and this line, so the queue cannot have
            // been emptied by ForgetAlarms in between.
            var alarm = alarmQueue.First!.Value;
            alarmQueue.RemoveFirst();
            // While achievements are locked, alarms are discarded instead of kept for later; plaza
            // news is exempt.
            if (alarm.uiType != UI_Type.Plaza && UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.ACHIEVE, 0, 0))
                continue;
            // It waited behind the page on which the player has taken the reward.
            if (GetAchieveData(alarm.achieveIndex) is { State: AchieveState.Completed })
                continue;

            UIManager.instance.CreateUIAchieveAlram();
            var banner = UIManager.instance.uiAchieveAlarm;
            if (!banner.Exists())
                continue;

            banner.Show(alarm);
            var shownAt = Clock.Time;
            // Ends after two seconds, or sooner when the banner is no longer seen.
            while (banner.IsSeen && Clock.Time - shownAt < AlarmSeconds)
                yield return null;
            // A banner covered after 0.4 seconds goes back to the front and is shown again; one
            // covered after 1.3 seconds counts as read.
            if (Clock.Time - shownAt < ReadSeconds)
                alarmQueue.AddFirst(alarm);
            if (banner.Exists())
                banner.Close();
            // Waits for this banner to close before the next one is taken.
            yield return new WaitForClosePopup(banner);
        }
        UIManager.instance.DestroyUIAchieveAlram();
    }

    /// <summary>
    /// The kind decides which values are filled in: a quest sets completeQuestIndex, plaza news the
    /// color and the subtitle. Strings not given are empty, not null.
    /// </summary>
    public readonly record struct AlarmNode(UI_Type uiType, string Icon = "", string Title = "")
    {
        public Color gradeColor { get; init; }
        public string subTitle { get; init; } = "";
        public int completeQuestIndex { get; init; }
        public int achieveIndex { get; init; }
        public bool eventAchieve { get; init; }
    }
}
