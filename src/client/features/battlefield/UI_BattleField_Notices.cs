/*
 * Keeps the player informed outside and inside a battlefield with three independent widgets, which
 * all take their facts from BattleFieldManager. They differ in what drives them: the shortcut
 * refreshes on events, the opening alarm looks each frame, and the alarm for boxes and dragon runs
 * on a timer of one second.
 */
using Engine;

/// <summary>Leads from the field to the battlefields, while there is one to join.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Shortcut : UIBase
{
    public Button m_battlefieldMenuBtn;

    public void OnClick() => UIManager.instance.PageController.Open<UIPage_InGameBattleFieldStage>(true, UIPageBase.UIPageType.UIPage_BattleField);

    public override void OnAwake()
    {
        BattleFieldManager.ListenForWayIn(WhileAlive, Refresh);
        // Sets the button for the present state, without waiting for the first event.
        Refresh();
    }

    public void Refresh() =>
        m_battlefieldMenuBtn.Owner.Active = !UIManager.instance.Get<UI_HolyWar_Alarm>().Exists() && BattleFieldManager.instance.CanJoinAnyProgressBattleField();
}

/// <summary>Counts down in the field to the next battlefield.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_OpenAlarm : UIBase
{
    private int m_shownSeconds;

    public SceneObject m_goContent;
    public Label m_txtOpenAlarm;

    public void OnClick_Help() => BattleFieldManager.instance.ShowBattlefieldHelpMsg();

    protected override void EachFrame()
    {
        m_goContent.Active = BattleFieldManager.instance.IsShowRemainOpenTime();
        var seconds = (int)BattleFieldManager.instance.OpenRemainSec;
        // The text is rebuilt only when the whole second has changed, and not while hidden. 125
        // seconds read 02:05.
        if (!m_goContent.Active || seconds == m_shownSeconds)
            return;
        m_shownSeconds = seconds;
        m_txtOpenAlarm.Text = TextEnum.UI_BattleField_Alarm_13010002.Text($"\n{seconds / 60:00}:{seconds % 60:00}");
    }
}

/// <summary>When the boxes and the dragon come.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Alarm : UIBase
{
    public Label m_boxText;
    public Label m_dragonText;

    /// <summary>
    /// Below one second a fixed text replaces the countdown.
    /// </summary>
    public void writeText(Label uiText, int sec) =>
        uiText.Text = sec < 1 ? TextEnum.UI_BattleField_Alarm_13010052.Text() : $"{sec / 60:00}:{sec % 60:00}";

    protected override void WhenEnabled() => Every(0, 1, UpdateView);

    /// <summary>
    /// Pairs with WhenEnabled: without it, each new showing would add another timer.
    /// </summary>
    protected override void WhenDisabled() => CancelTimers();

    private void UpdateView()
    {
        writeText(m_boxText, BattleFieldManager.instance.GetSpawnRemainSec(eTraceTarget.eGoldBox));
        writeText(m_dragonText, BattleFieldManager.instance.GetSpawnRemainSec(eTraceTarget.eDragonBoss));
    }
}
