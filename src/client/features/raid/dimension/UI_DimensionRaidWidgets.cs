/*
 * Shows the pieces of a dimension raid: the start banner, the gauge of the guarded object, the
 * result banner and the radar. The two banners take their texts and sprites from the raid's rule
 * through UpdateView. The gauge is given its object by SetData, which subscribes to that object's
 * health; later changes then reach UpdateHp without another call. The result banner fills its
 * label and icon first and then passes the result to its switcher, whose contexts pair results
 * with tween sequences.
 */
using Brask.UI.BattleRadar;
using Engine;

/// <summary>The stage's name as the fight begins.</summary>
[PlainTemplate(false)]
public sealed class UI_DimensionRaidStart : UIPopupTweenSeq, IBanner
{
    public const float DELAY_TIME = 3;

    public Label m_Title;
    public Image m_Icon;

    public void UpdateView(DimensionRaidRuleData rule) =>
        (m_Title.Text, m_Icon.Sprite) = (TextDataTable.instance.GetText(rule.StartNotifyText), DungeonLooks.SpriteOf(rule.StartNotifyIcon));
}

/// <summary>How much is left of what the party guards.</summary>
[PlainTemplate(false)]
public sealed class UI_DimensionRaidInhibitor : UIBase
{
    /// <summary>
    /// A share of the maximum, not a percentage, and the limit itself counts as an alert: 100 of
    /// 1000 health already warns.
    /// </summary>
    private const float AlertRatio = 0.1f;

    private readonly Subscriptions m_Health = new();
    private LivingObjectData? m_Model;

    public Image m_Icon;
    public Image m_DeadIcon;
    public Image m_Warning;
    public UI_GaugeSimple m_Gauge;

    /// <summary>Marks the end of what is filled.</summary>
    public Image m_GaugeHandleImage;
    public Label m_GaugeCurrent;
    public Label m_ObjectName;
    public Color m_NormalColor = Color.White;
    public Color m_AlertColor = Color.White;

    public void SetData(LivingObjectData? monster)
    {
        Owner.Active = monster is not null;
        // Visibility is set before this test, so repeated calls with the same object still show
        // the widget but do not subscribe a second time.
        if (monster == m_Model)
            return;

        // The old subscriptions go before the model changes; otherwise the former object's health
        // would keep redrawing a gauge that now belongs to another.
        m_Health.Clear();
        m_Model = monster;
        if (monster is null)
            return;
        m_ObjectName.Text = monster.Name;
        m_Health.Listen(monster.Health, UpdateHp);
        // Current and maximum health share one handler, because the ratio changes when either
        // does.
        m_Health.Bind(monster.MaxHealth, UpdateHp);
    }

    protected override void WhenDestroyed() => m_Health.Clear();

    private void UpdateHp(float value, ParameterType parameter)
    {
        if (m_Model is not { } monster)
            return;

        (m_Gauge.MaxValue, m_Gauge.CurValue) = (monster.MaxHealth.Value, monster.Health.Value);
        m_Gauge.UpdateView();
        // A maximum of zero gives ratio 0 instead of a division by zero, so the gauge then shows
        // the alert colour and the warning.
        var ratio = monster.MaxHealth.Value > 0 ? monster.Health.Value / monster.MaxHealth.Value : 0;
        // The cast cuts off decimals: 50 of 2000 gives 0.025 and shows 2%. A living object can
        // therefore read 0%, which is why the icons below test the health itself.
        m_GaugeCurrent.Text = $"{(int)(ratio * 100)}%";
        m_Gauge.ImageGauge.Color = m_GaugeHandleImage.Color = m_GaugeCurrent.Color = ratio <= AlertRatio ? m_AlertColor : m_NormalColor;
        m_Warning.Owner.Active = ratio <= AlertRatio;
        (m_Icon.Owner.Active, m_DeadIcon.Owner.Active) = (monster.Health.Value > 0, monster.Health.Value <= 0);
    }
}

/// <summary>The banner at the end of a run.</summary>
[PlainTemplate(false)]
public sealed class UI_DimensionRaidResult : UIBase, IBanner
{
    public DimensionRaidResultSwitcher m_Switcher;
    public Label m_ResultMessageVictory, m_ResultMessageTimeOver, m_ResultMessageFail;
    public Image m_ResultIconVictory, m_ResultIconTimeOver, m_ResultIconFail;

    public void UpdateView(DimensionRaidPlayResult result)
    {
        // Any result other than success or time-out falls to the last arm and uses the failure
        // label and icon.
        var (message, icon) = result switch
        {
            DimensionRaidPlayResult.SUCCESSED => (m_ResultMessageVictory, m_ResultIconVictory),
            DimensionRaidPlayResult.FAILED_TIME_OUT => (m_ResultMessageTimeOver, m_ResultIconTimeOver),
            _ => (m_ResultMessageFail, m_ResultIconFail),
        };
        // Without a rule the label and icon keep what they had, but the switcher still runs. A
        // time-out shares the losing text with a failure; only its label and icon differ.
        if (DimensionRaidManager.instance.Context.RuleData is { } rule)
        {
            message.Text = TextDataTable.instance.GetText(result == DimensionRaidPlayResult.SUCCESSED ? rule.ResultWinTextIndex : rule.ResultLoseTextIndex);
            icon.Sprite = DungeonLooks.SpriteOf(rule.StartNotifyIcon);
        }
        m_Switcher.UpdateView(result);
    }
}

[Record]
public sealed class DimensionRaidResultSwitchContext : SequenceSwitcher<DimensionRaidPlayResult>.SwitchContext
{
    public DimensionRaidPlayResult m_Type;
    public TweenUI_Sequence m_Item;

    public override DimensionRaidPlayResult Type => m_Type;
    public override TweenUI_Sequence Item => m_Item;
}

public sealed class DimensionRaidResultSwitcher : SequenceSwitcher<DimensionRaidPlayResult>
{
    public DimensionRaidResultSwitchContext[] m_RaidStates = [];

    protected override int Count => m_RaidStates.Length;

    protected override SwitchContext GetAt(int index) => m_RaidStates[index];
}

/// <summary>The radar of a dimension raid. The pings are those of the fields.</summary>
[PlainTemplate(false)]
public sealed class UI_DimensionRaidRadar : UI_BattleRadar
{
    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        WhileShown.Add(SceneManager.instance.OnHostActionCommand, ShowCommandFromServer);
        ShowArea(UI_DungeonPartyRaidRadar.LairArea);

        // In a fight a click shows the party a place.
        OnCommandChanged(CommandType.HelpPing, activation: true);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        // When the game ends inside a raid, the scenes may go first.
    }
}
