/*
 * Shows the bonuses and the time left of one map's hot time, read from the shared
 * EventHotTimeInfo. Show opens the popup and hands it the map once the screen is there; from then
 * on a timer repeats Refresh, so the countdown runs and the panels go when the time is up.
 */
using Engine;

/// <summary>What the hot time of a map adds to its quests, and how long it lasts.</summary>
public sealed class UI_HotTimeInfo_Popup : UIPopup
{
    private const float RefreshSeconds = 0.5f;

    /// <summary>
    /// No map has been chosen while this is -1; ShowMap sets it and refreshes at once, without
    /// waiting for the timer.
    /// </summary>
    private int m_mapIndex = -1;

    public Label m_notice, m_mapName, m_remainTime, m_hotTimeExp, m_hotTimeGold, m_hotTimeQuestTicketDiscountRate;
    public SceneObject m_mapTimeInfo, m_hotTimeRewardBuffInfo, m_hotTimeBonusItem, m_hotTimeQuestTicketDiscountInfo;

    private static EventHotTimeInfomation HotTimes => UserDataStorage.EventHotTimeInfo.Value;

    public static void Show(int mapIndex)
    {
        // The manager may be gone, for instance while the game shuts down, and then nothing opens.
        if (UIManager.instance.Exists())
            UIManager.instance.GetOrNewAsync<UI_HotTimeInfo_Popup>((_, screen) => ((UI_HotTimeInfo_Popup)screen).ShowMap(mapIndex));
    }

    protected override void WhenStarted()
    {
        UI_RewardPopupUtility.RaiseOverQuestReward(this);
        Every(RefreshSeconds, RefreshSeconds, Refresh);
    }

    /// <summary>
    /// Turns a fraction into a percentage, 0.15 into 15. The conversion from float to decimal
    /// rounds to about seven digits, which drops the float's tiny error.
    /// </summary>
    private static decimal Percent(float fraction) => (decimal)(fraction * 100);

    private static void ShowBonus(Label line, TextEnum text, float fraction)
    {
        line.ShowIf(fraction > 0);
        line.Text = text.Text(Percent(fraction));
    }

    private void ShowMap(int mapIndex)
    {
        m_mapIndex = mapIndex;
        Refresh();
    }

    private void Refresh()
    {
        var (scene, left) = (SceneDataTable.instance.Get(m_mapIndex), HotTimes.GetRemainTime(m_mapIndex));
        // Both a known map and time left are needed; at exactly zero the hot time is over.
        var isRunning = scene is not null && left > TimeSpan.Zero;
        var (experience, gold, hasItem) = (HotTimes.GetExpBonusRate(m_mapIndex), HotTimes.GetGoldBonusRate(m_mapIndex), HotTimes.GetIsItemBonus(m_mapIndex));
        var discount = HotTimes.GetTicketDiscountRate(m_mapIndex);
        m_notice.Text = (scene is null ? TextEnum.HotTimeUnknownMap : isRunning ? TextEnum.MESSAGE_UI_HotTimeInfo_Popup_01 : TextEnum.MESSAGE_UI_HotTimeInfo_Popup_05).Text();
        m_mapTimeInfo.Active = isRunning;
        m_mapName.Text = scene?.SceneName ?? "";
        m_remainTime.Text = RemainingTime.Of(left);

        // One bonus is enough for the panel; ShowBonus then hides the lines whose fraction is
        // zero.
        m_hotTimeRewardBuffInfo.Active = isRunning && (experience > 0 || gold > 0 || hasItem);
        ShowBonus(m_hotTimeExp, TextEnum.MESSAGE_UI_HotTimeInfo_Popup_02, experience);
        ShowBonus(m_hotTimeGold, TextEnum.MESSAGE_UI_HotTimeInfo_Popup_03, gold);
        m_hotTimeBonusItem.Active = hasItem;
        m_hotTimeQuestTicketDiscountInfo.Active = isRunning && discount > 0;
        // The cast cuts the decimals off: a discount of 0.125 is shown as 12.
        m_hotTimeQuestTicketDiscountRate.Text = TextEnum.MESSAGE_UI_HotTimeInfo_Popup_04.Text((int)Percent(discount));
    }
}
