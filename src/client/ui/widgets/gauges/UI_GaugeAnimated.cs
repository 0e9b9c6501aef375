/*
 * Shows a value by the X place of a moving image, which a DynamicNumber glides to its target.
 * Setting CurValue starts a glide, while Initialize jumps. UpdateView enables the component so
 * that EachFrame runs, and EachFrame disables it again once the glide is over. OnAwake has to run
 * before values are set, because it measures the travel.
 */
using Engine;

/// <summary>A bar that slides into its frame as the value grows.</summary>
public class UI_GaugeAnimated : UI_BaseGauge
{
    private const float GlideSeconds = 0.5f;

    private readonly DynamicNumber m_gaugePosition = new(1);
    private float m_curValue;
    private float m_maxValue;
    private float m_max;

    public Image m_uiGaugeImageToMove;
    public Image m_uiGaugeFront;
    public Image m_uiGaugeFrontMaxPoint;
    [Optional] public Label? m_uiGaugeText;

    public override float CurValue
    {
        get => m_curValue;
        set
        {
            m_curValue = value;
            // Needs m_curValue stored already, as Position reads it through Ratio.
            m_gaugePosition.SetValue(Position, GlideSeconds);
            UpdateView();
        }
    }

    public override float MaxValue
    {
        get => m_maxValue;
        set
        {
            m_maxValue = value;
            UpdateView();
        }
    }

    /// <summary>
    /// In the image's own units: with m_max 200, a value of 50 out of 100 gives 100. Until OnAwake
    /// sets m_max, it gives 0.
    /// </summary>
    private float Position => Math.Clamp(Ratio, 0, m_max) * m_max;

    public override void OnAwake()
    {
        m_max = m_uiGaugeImageToMove.Box.ExtraSize.X;
        m_gaugePosition.SetValue(m_max);
    }

    public void Initialize(float amount, float totalAmount, string name)
    {
        m_uiGaugeText.Write(name);
        (m_curValue, m_maxValue) = (amount, totalAmount);
        // Start and target become equal, so a glide still running shows the new place at once.
        m_gaugePosition.SetValue(Position);
        UpdateView();
    }

    public void SettingForPlayer() => SetLook(21, new(240 / 255f, 240 / 255f, 80 / 255f), new(0, 1, 0));

    public void SettingForMonster() => SetLook(18, Color.White, new(1, 0, 0));

    public override void UpdateView()
    {
        ShowPosition();
        Enabled = true;
    }

    protected override void EachFrame()
    {
        if (m_gaugePosition.isStable)
            Enabled = false;
        // Drawn even on the frame that disables the component, or the bar would stop just short of
        // its target.
        ShowPosition();
    }

    private void ShowPosition()
    {
        var box = m_uiGaugeImageToMove.Box;
        box.Place = box.Place with { X = m_gaugePosition.GetValue_ForView() };
    }

    private void SetLook(float fontSize, Color text, Color bar)
    {
        if (m_uiGaugeText.Exists())
            (m_uiGaugeText.FontSize, m_uiGaugeText.Color) = (fontSize, text);
        m_uiGaugeFront.Color = m_uiGaugeFrontMaxPoint.Color = bar;
    }
}
