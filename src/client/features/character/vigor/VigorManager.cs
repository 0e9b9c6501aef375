/*
 * Supplies the texts of the vigor screens and reminds a player in a field that his vigor is spent.
 * Loading a scene decides whether the alarm is allowed and reads its settings; that and each
 * change of condition arm or disarm it through ActivateVigorAlarm. While it is armed, OnFrame
 * tries about once a second to show the bubble, and LowVigorAlarm refuses until the delay has
 * passed and the screen is free.
 */
using Engine;

/// <summary>The words of the vigor screens, and the speech bubble that reminds a player in a field that his vigor is spent.</summary>
public sealed class VigorManager : GameAppManager
{
    private const float CheckSeconds = 1;

    /// <summary>By realm, which count from 1.</summary>
    private readonly int[] LowVigorAlarmEventSayIndex = new int[3];
    private readonly Subscriptions m_subscriptions = new();
    private float LowVigorAlarmInterval;
    private bool allowVigorAlarm;
    /// <summary>
    /// Negative infinity makes the time since the last bubble infinite, so the first one need not
    /// wait.
    /// </summary>
    private float m_lastLowVigorAlarmEventSay = float.NegativeInfinity;

    /// <summary>Null while the alarm is off.</summary>
    private (float NextCheck, float Delay)? m_alarm;

    private static VigorInformation Vigor => UserDataStorage.VigorInfo;

    public static string GetStateName(VigorConditionData data) => TextDataTable.instance.GetText(data.NameTextID);

    public static string GetConditionDesc(VigorConditionData data) => TextDataTable.instance.GetText(data.DescTextID);

    public static string GetStateFormattedDesc(VigorConditionData data, uint currentPoint) =>
        ((TextEnum)data.DescFormatTextID).Text(GetStateName(data), currentPoint, data.Max, GetConditionDesc(data));

    public static uint GetResetCost(uint currentResetCount) => VigorDataTable.instance.GetResetCost(currentResetCount);

    public static string GetResetCountDesc() => $"{Vigor.ResetCount.Value}/{VigorDataTable.instance.ResetDailyLimit}";

    public static void ShowResetAlarm() => UI_BMessageLine.Show(TextEnum.VIGOR_NOTICE_RESET.Text());

    public override void OnCreate(GameApp app)
    {
        m_subscriptions.Add(SceneManager.instance.OnSceneLoaded, OnSceneLoaded);
        // The condition may change without a new scene, so the alarm has to follow it as well.
        m_subscriptions.Bind(Vigor.CurrentCondition, UpdateVigorAlarmActive);
    }

    public override void OnDestroy() => m_subscriptions.Clear();

    public override void OnFrame()
    {
        if (m_alarm is not { } alarm || Clock.UnscaledTime < alarm.NextCheck)
            return;

        // Armed again before the attempt, so a refused bubble is tried a second later. With a
        // delay of 60 and a bubble at 100, the checks go on each second but pass the delay from
        // 160 on.
        ActivateVigorAlarm(true, alarm.Delay, CheckSeconds);
        LowVigorAlarm(alarm.Delay);
    }

    /// <param name="delay">The least time between two bubbles.</param>
    public void ActivateVigorAlarm(bool active, float delay, float firstCheckIn = 0) =>
        m_alarm = allowVigorAlarm && active ? (Clock.UnscaledTime + firstCheckIn, delay) : null;

    public void LowVigorAlarm(float delay)
    {
        // Without a realm the index is 0, an entry that is not filled and stays 0; an index
        // outside the array also gives 0. Both mean no bubble.
        var bubble = LowVigorAlarmEventSayIndex.ElementAtOrDefault(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);
        if (bubble == 0 || Clock.UnscaledTime - m_lastLowVigorAlarmEventSay < delay)
            return;
        // Asked once a second, it would have an open question go and come back each time.
        if (!OpeningQueue.IsAtPlay || !GameApp.instance.OpeningQueue.CanTalk())
            return;

        // Noted after the refusals, so an attempt that showed nothing does not use up the delay.
        m_lastLowVigorAlarmEventSay = Clock.UnscaledTime;
        EventSayManager.instance.ShowEventSay(bubble);
    }

    private void UpdateVigorAlarmActive(VigorConditionData? data, ParameterType param1) => ActivateVigorAlarm(Vigor.IsLowVigor, LowVigorAlarmInterval);

    private void OnSceneLoaded(SceneData sceneData)
    {
        // Passing through the lobby forgets the last bubble, so the next field can remind at once.
        if (SceneManager.instance.IsLobbyScene())
            m_lastLowVigorAlarmEventSay = float.NegativeInfinity;
        // Has to be set before ActivateVigorAlarm at the end, which turns the alarm off in scenes
        // that are no field.
        allowVigorAlarm = sceneData.IsField();
        if (allowVigorAlarm)
        {
            var config = ClientConfigDataTable.instance;
            // A missing interval counts as 0, which puts no wait between bubbles beyond the check
            // itself.
            LowVigorAlarmInterval = config.Get(ClientConfigData.Keys.LOW_VIGOR_ALARM_INTERVAL)?.FloatValue ?? 0;
            LowVigorAlarmEventSayIndex[(int)E_REALM.TARSK] = config.FindIntValue("LowVigorAlarmEventSayIndex_T", 0);
            LowVigorAlarmEventSayIndex[(int)E_REALM.HOLLIN] = config.FindIntValue("LowVigorAlarmEventSayIndex_H", 0);
        }
        ActivateVigorAlarm(Vigor.IsLowVigor, LowVigorAlarmInterval);
    }
}
