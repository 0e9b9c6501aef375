using System.Collections;
using Engine;
using static UI_AchieveAlarm;

// Banners come in bursts, and are shown one after the other.
public sealed partial class AchieveManager
{
    private const float AlarmSeconds = 2;

    private readonly Queue<AlarmNode> alarmQueue = [];
    private bool isShowingAlarms;

    public void FireAchieveAlarm(int achieveIndex) => FireRowAlarm(UI_Type.Achieve, achieveIndex);

    public void FireQuestMileageAlarm(int achieveIndex) => FireRowAlarm(UI_Type.QuestMileage, achieveIndex);

    public void FireQuestCompleteAlarm(int questIndex) => Fire(new(UI_Type.Quest) { completeQuestIndex = questIndex });

    public void FireCharacterTitleAlarm(string icon, string title) => Fire(new(UI_Type.CharacterTitle, icon, title));

    public void FirePlazaNewsAlarm(string description, Color gradeColor, string userNames) =>
        Fire(new(UI_Type.Plaza, Title: description) { gradeColor = gradeColor, subTitle = userNames });

    private void FireRowAlarm(UI_Type kind, int achieveIndex)
    {
        if (AchieveDataTable.instance.GetItemFromPool(achieveIndex) is { IsNotNull: true } row)
            Fire(new(kind, row.Icon, row.Title) { eventAchieve = row.IsEventActive > 0 });
    }

    private void Fire(AlarmNode alarm)
    {
        alarmQueue.Enqueue(alarm);
        if (!isShowingAlarms)
            StartRoutine(AchieveNotification_CO());
    }

    private IEnumerator AchieveNotification_CO()
    {
        isShowingAlarms = true;
        while (alarmQueue.TryDequeue(out var alarm))
        {
            if (alarm.uiType != UI_Type.Plaza && UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.ACHIEVE, 0, 0))
                continue;

            yield return Wait.While(static () => !GameApp.instance.OpeningQueue.CanShow<UI_AchieveAlarm>());
            UIManager.instance.CreateUIAchieveAlram();
            var banner = UIManager.instance.uiAchieveAlarm;
            if (!banner.Exists())
                continue;

            banner.Show(alarm);
            yield return Wait.Seconds(AlarmSeconds);
            if (banner.Exists())
                banner.Close();
            yield return Wait.While(() => banner.Exists() && !banner.CloseAnimEnd);
        }
        isShowingAlarms = false;
        UIManager.instance.DestroyUIAchieveAlram();
    }

    public readonly record struct AlarmNode(UI_Type uiType, string Icon = "", string Title = "")
    {
        public Color gradeColor { get; init; }
        public string subTitle { get; init; } = "";
        public int completeQuestIndex { get; init; }
        public bool eventAchieve { get; init; }
    }
}
