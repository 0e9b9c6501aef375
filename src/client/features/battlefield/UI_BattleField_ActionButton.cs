/*
 * Runs the button that fills with the player's score and, once full, trades it for a timed buff.
 * Scores arrive through onUpdatePlayScoreUI, and a release of the button sends the request; a long
 * hold shows a tooltip instead. The gauge has two uses, and m_buffEnds decides between them: the
 * score while it is 0, the time left while a buff runs.
 */
using Engine;

/// <summary>Spends the score on a buff once there is enough, and counts down the buff.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_ActionButton : UIBase
{
    private readonly TooltipHold m_hold = new();
    private int m_PlayScore;
    /// <summary>
    /// On the scale of Clock.RealTime, in seconds; 0 means that no buff runs.
    /// </summary>
    private double m_buffEnds;

    public Image m_PlayScoreGauge;
    public Label m_PlayScoreText;
    public SceneObject m_ActiveBuffEffect;

    private static BattleFieldManager Fields => BattleFieldManager.instance;
    private static BattleFieldRuleData? Rule => Fields.SelectRuleData;

    /// <summary>In seconds.</summary>
    private static float BuffTime => Rule is { } rule && StateDataTable.instance.GetItemFromPool(rule.ScoreStateIndex) is { } state ? state.WorkTime : 0;

    public bool IsMaxPlayScore => Rule is { } rule && m_PlayScore >= rule.MaxScore;

    public void InitializeView()
    {
        // Cleared first, because UpdateActiveScore draws nothing while a buff end is set.
        m_buffEnds = 0;
        UpdateActiveScore(Fields.PlayScore);
    }

    public void OnPointerDown() => m_hold.Begin();

    public void OnPointerUp()
    {
        if (!m_hold.End() || !IsMaxPlayScore || m_buffEnds > Clock.RealTime)
            return;
        // The countdown starts at once, without waiting for an answer, and thereby also blocks a
        // second release.
        m_buffEnds = Clock.RealTime + BuffTime;
        PacketFlow_BattleField.Send_CS_BattleFieldUseScore();
        if (CharacterManager.instance.Player is var player && player.Exists())
            EffectManager.instance.CreateEffectAsync("FX_BattleField_Buff_start", player, player.Owner, CreateOptions.Link);
    }

    protected override void WhenEnabled()
    {
        m_hold.ReadDuration();
        WhileShown.Add(Fields.onUpdatePlayScoreUI, UpdateActiveScore);
    }

    /// <summary>
    /// The result is dropped, so hiding the button spends nothing.
    /// </summary>
    protected override void WhenDisabled() => m_hold.End();

    protected override void EachFrame()
    {
        if (m_hold.EndIfLong())
        {
            SkillTooltipManager.instance.Show(
                -1, (int)BuffTime, TextEnum.UI_BattleField_Alarm_13010055.Text(), TextEnum.UI_BattleField_Alarm_13010056.Text(),
                UI_PlayActionButtons.SkillTooltipPositionClassType.Tooltip_UI_BattleField_AttributeSkill);
        }

        if (m_buffEnds == 0)
            return;
        var left = m_buffEnds - Clock.RealTime;
        // With 7.3 of 10 seconds left the gauge is at 0.73 and the text says 8.
        if (left <= 0)
            InitializeView();
        else
            (m_PlayScoreGauge.Amount, m_PlayScoreText.Text, m_ActiveBuffEffect.Active) = ((float)left / BuffTime, $"{(int)left + 1}", false);
    }

    private void UpdateActiveScore(int playScore)
    {
        // Kept even while the buff hides it. Whole-number division rounds down, so 599 of 600
        // shows 99%, and 100% goes together with IsMaxPlayScore.
        m_PlayScore = playScore;
        if (Rule is not { } rule || m_buffEnds > 0)
            return;
        var percent = Math.Min(playScore * 100 / rule.MaxScore, 100);
        (m_PlayScoreGauge.Amount, m_PlayScoreText.Text, m_ActiveBuffEffect.Active) = (percent / 100f, $"{percent}%", IsMaxPlayScore);
    }
}
