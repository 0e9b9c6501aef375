/*
 * Requests the waiting dispatch reward as soon as the window is shown, and lists it when the
 * answer comes. WhenEnabled chooses between the empty and the filled view and sends the request
 * through DailyRewardManager. The manager's OnDispatchRewardReceived then fills the time and the
 * list, and a short notice follows.
 */
using System.Globalization;
using Engine;
using static SystemDefine.SpecialSpriteNames;

/// <summary>What has gathered while the character was away. To show it is to take it.</summary>
[PlainTemplate(false)]
public sealed class UI_DispatchReward : UIBase
{
    private const float NoticeDelay = 0.3f;
    private const int GradeOfNoItem = 99;

    public SceneObject m_uiNone, m_uiExist;
    public Label m_uiTime;
    public UI_ScrollViewTemplate m_uiScrollView;

    private static DailyRewardManager Manager => DailyRewardManager.instance;

    public override void OnAwake()
    {
        Manager.CreateRewardItems();
        WhileAlive.Add(Manager.OnDispatchRewardReceived, OnDispatchRewardReceived);
    }

    public void GetReward() => Manager.Send_CS_DispatchRewardReceive();

    protected override void WhenEnabled()
    {
        var isWaiting = Manager is { HasDispatchReward: true, IsDispatchRewardReceived: false };
        (m_uiNone.Active, m_uiExist.Active) = (!isWaiting, isWaiting);
        m_uiTime.Text = "";
        // The list stays hidden until the answer, so that no earlier rewards are seen.
        m_uiScrollView.SetActiveObject(false);
        if (isWaiting)
            GetReward();
    }

    /// <summary>
    /// Drops a notice still waiting for its delay, which would otherwise appear after the window
    /// was left.
    /// </summary>
    protected override void WhenDisabled() => CancelTimers();

    private void OnDispatchRewardReceived()
    {
        UpdateView();
        // The view is filled in any case, but the notice is only started while the window is live.
        if (IsLive)
            After(NoticeDelay, static () => UI_BMessageBox_Item.Show(RewardItem.CreateRewardItem(EtcItemClient.Create("", RewardIconPackage, GradeOfNoItem, 0, false))!,
                TextEnum.MESSAGE_UI_DispatchReward_01.Text()));
    }

    private void UpdateView()
    {
        // 135 minutes give "2 : 15 : 00"; 45 give "45 : 00", without an hour. The seconds are
        // fixed text.
        var (hours, minutes) = Math.DivRem(Manager.DispatchRewardTime, 60);
        m_uiTime.Text = string.Create(CultureInfo.InvariantCulture, $"{(hours > 0 ? $"{hours} : " : "")}{minutes:00} : 00");
        m_uiScrollView.SetActiveObject(true);
        m_uiScrollView.SetData(Enumerable.Range(0, Manager.GetDispatchRewardCount()).Select(Manager.GetDispatchReward));
    }
}
