using System.Globalization;
using Engine;

/// <summary>The course of a match: the time that is left, and each side's kills and rounds.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Gauge : UIBase
{
    private const float m_EmphasisStartRemainTime = 30;

    private int m_ShownSeconds = -1;

    public Label m_TitleText;
    public Label m_TimerText;

    /// <summary>Glows in the last seconds.</summary>
    public SceneObject m_TimerEffect;

    /// <summary>Says in the title's place that it is overtime.</summary>
    public SceneObject m_PreTimerText;

    /// <summary>The player's side, then the other one.</summary>
    public UI_Colosseum_GaugeRealm[] m_RealmGauges = [];

    private static ColosseumManager Match => ColosseumManager.instance;

    protected override void WhenEnabled()
    {
        var controller = Match.ArenaColosseumModeController;
        m_TitleText.Text = (controller.IsRankGame ? TextEnum.ColosseumManager_7002018 : TextEnum.ColosseumManager_7002017).Text();
        foreach (var side in m_RealmGauges)
            side.ShowRounds(controller.RuleData is { ModeWinRoundCount: > 1 and var rounds } ? rounds : 0);
    }

    protected override void EachFrame()
    {
        m_TimerText.Owner.Active = Match.IsPlaying;
        m_TimerEffect.Active = Match.IsPlaying && Match.RemainSeconds < m_EmphasisStartRemainTime;
        m_PreTimerText.Active = Match.CurrentFieldState == FIELD_STATE.ARENA_PLAY_OVERTIME;
        m_TitleText.Owner.Active = !m_PreTimerText.Active;
        if ((int)Match.RemainSeconds is var seconds && seconds != m_ShownSeconds)
        {
            m_ShownSeconds = seconds;
            m_TimerText.Text = $"{seconds / 60:00}:{seconds % 60:00}";
        }
        for (var i = 0; i < m_RealmGauges.Length; i++)
            m_RealmGauges[i].Show(Match.Score[i], Match.RoundScore[i]);
    }
}

/// <summary>One side's kills in the round, and a mark for each round that it has won.</summary>
public sealed class UI_Colosseum_GaugeRealm : BComponent
{
    private (int Score, int Rounds) m_Shown = (-1, -1);

    public Label m_GaugeText;
    public SceneObject[] m_GaugeRoundScoreFrame = [];
    public SceneObject[] m_GaugeRoundScoreValue = [];

    /// <param name="count">How many decide the match; 0 when there is only one.</param>
    public void ShowRounds(int count)
    {
        for (var i = 0; i < m_GaugeRoundScoreFrame.Length; i++)
            m_GaugeRoundScoreFrame[i].Active = i < count;
    }

    public void Show(int score, int rounds)
    {
        if (m_Shown == (score, rounds))
            return;

        m_Shown = (score, rounds);
        m_GaugeText.Text = score.ToString(CultureInfo.InvariantCulture);
        for (var i = 0; i < m_GaugeRoundScoreValue.Length; i++)
            m_GaugeRoundScoreValue[i].Active = i < rounds;
    }
}
