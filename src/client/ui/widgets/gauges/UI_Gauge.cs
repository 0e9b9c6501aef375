using System.Numerics;
using Engine;

/// <summary>A bar, which shows the value by its length, or a ring or another filled image, which shows it by how much is filled.</summary>
public class UI_Gauge : UI_BaseGauge
{
    public enum TextType
    {
        /// <summary>"50%(1,000/2,000)".</summary>
        Fraction = 0,
        Percentage = 1,

        /// <summary>What <see cref="OnCustomStringFormat"/> says.</summary>
        Custom = 2,

        /// <summary>What its owner writes.</summary>
        Name = 3,

        /// <summary>"1,000/2,000".</summary>
        ProgressValue = 4,

        /// <summary>The same, and nothing once it is full.</summary>
        ProgressValueIfFullOffText = 5,

        /// <summary>As <see cref="Fraction"/>.</summary>
        FractionNotComma = 6,
    }

    /// <summary>The least change of a ring that is worth drawing.</summary>
    private const float LeastChange = 0.01f;

    private float m_curValue;
    private float m_maxValue;
    private float m_appliedFillAmount = -1;
    private Vector2 m_initExtraSize;
    private float m_initAnchorMax;
    private bool m_awakeDone;
    private bool m_IsDirty;

    public TextType m_textType;
    public Image m_uiGaugeFront;
    [Optional] public Image? m_uiGaugeBack;
    [Optional] public Label? m_uiGaugeText;

    /// <summary>The label's box follows its text.</summary>
    public bool m_IsChangeableText = true;

    /// <summary>The part of a ring that the value runs along.</summary>
    public float m_minRatio;
    public float m_maxRatio = 1;

    /// <summary>Seen while the value is low.</summary>
    [Optional] public SceneObject? m_uiGaugeFlicker;
    public float m_FlickerRatio = 0.1f;
    public bool m_UseLayoutGroupEnabled;

    /// <summary>Writes the label from the value and the maximum.</summary>
    public Func<float, float, string>? OnCustomStringFormat { get; set; }

    public override float CurValue
    {
        get => m_curValue;
        set => Set(ref m_curValue, value);
    }

    public override float MaxValue
    {
        get => m_maxValue;
        set => Set(ref m_maxValue, value);
    }

    public float MinRatio
    {
        get => m_minRatio;
        set => Set(ref m_minRatio, value);
    }

    public float MaxRatio
    {
        get => m_maxRatio;
        set => Set(ref m_maxRatio, value);
    }

    public string GaugeText
    {
        set
        {
            if (!m_uiGaugeText.Exists() || m_uiGaugeText.Text == value)
                return;

            m_IsDirty = true;
            m_uiGaugeText.Text = value;
            if (m_IsChangeableText)
                m_uiGaugeText.Box.Size = new(m_uiGaugeText.PreferredWidth, m_uiGaugeText.PreferredHeight);
        }
    }

    public Image UIGaugeFront => m_uiGaugeFront;
    public bool IsVisible { get; set; }

    public override void OnAwake()
    {
        if (!m_uiGaugeFront.Exists())
            return;

        var front = m_uiGaugeFront.Box;
        if (front.Width * front.Height == 0 && Owner.Get<Image>().Exists())
            front.Size = rectTransform.Size;
        (m_initExtraSize, m_initAnchorMax) = (front.ExtraSize, front.AnchorMax.X);
        m_awakeDone = true;
        if (m_curValue != 0 || m_maxValue != 0)
            UpdateView();
    }

    public void Initialize(float current, float max)
    {
        if (current == m_curValue && max == m_maxValue)
            return;

        (m_curValue, m_maxValue) = (current, max);
        UpdateView();
    }

    /// <summary>Has its front filled from below.</summary>
    public void InitializeAmount(float current, float max)
    {
        (m_curValue, m_maxValue) = (current, max);
        (m_uiGaugeFront.Mode, m_uiGaugeFront.Fill) = (ImageMode.Filled, Fill.FromBottom);
        UpdateView();
    }

    /// <summary>Has <see cref="UpdateLayoutGroups"/> called at the end of the frame.</summary>
    public void SetDirty() => m_IsDirty = true;

    /// <summary>Moves it out of sight and back to the middle of its parent.</summary>
    public void SetVisibleTo(bool visible)
    {
        m_IsDirty |= visible && !IsVisible;
        IsVisible = visible;
        rectTransform.Place = visible ? Vector2.Zero : UIManager.INVALID_POSITION;
        SetLocaleOnOff(visible);
    }

    public void SetLocaleOnOff(bool on) => Owner.LocalScale = on ? Vector3.One : UIManager.OFFSCREEN_SCALE;

    public void SetActiveGaugeFront(bool show) => Show(m_uiGaugeFront, show);

    public void ShowFrontImageAndText(bool show)
    {
        Show(m_uiGaugeFront, show);
        Show(m_uiGaugeText, show);
    }

    public override void UpdateView()
    {
        if (m_uiGaugeText.Exists())
            UpdateText(m_uiGaugeText);
        if (!m_awakeDone)
            return;

        if (m_uiGaugeFront.Mode != ImageMode.Filled)
            UpdateBar();
        else if (m_uiGaugeFront.Fill is Fill.Clockwise or Fill.Anticlockwise)
            UpdateRing();
        else
            m_uiGaugeFront.Amount = Ratio;
    }

    /// <summary>For gauges that lay out their pieces themselves.</summary>
    protected virtual void UpdateLayoutGroups() { }

    protected override void EachLateFrame()
    {
        if (!m_IsDirty)
            return;

        m_IsDirty = false;
        UpdateLayoutGroups();
    }

    private void Set(ref float stored, float value)
    {
        stored = value;
        UpdateView();
    }

    private void Show(Graphic? part, bool show)
    {
        if (!part.Exists() || part.Owner.Active == show)
            return;

        part.Owner.Active = show;
        m_IsDirty = true;
    }

    private void UpdateText(Label label)
    {
        var percent = Ratio * 100;
        switch (m_textType)
        {
            case TextType.Fraction:
                GaugeText = ShortTexts.Of($"{(int)percent}%({Amounts})");
                break;
            case TextType.FractionNotComma:
                GaugeText = ShortTexts.Of($"{(int)MathF.Floor(percent)}%({Amounts})");
                break;
            case TextType.Percentage:
                GaugeText = ShortTexts.Of($"{(int)percent}%");
                break;
            case TextType.Custom when OnCustomStringFormat is { } write:
                GaugeText = write(m_curValue, m_maxValue);
                break;
            case TextType.ProgressValueIfFullOffText when m_curValue == m_maxValue:
                label.Text = "";
                break;
            case TextType.ProgressValue or TextType.ProgressValueIfFullOffText:
                GaugeText = Amounts;
                break;
        }
    }

    private string Amounts => ShortTexts.Of($"{(int)MathF.Round(m_curValue):#,##0}/{(int)MathF.Round(m_maxValue):#,##0}");

    private void UpdateRing()
    {
        if (m_maxValue <= 0)
        {
            m_uiGaugeFront.Amount = m_appliedFillAmount = 1;
            m_uiGaugeFlicker.ShowIf(false);
            return;
        }

        var ratio = Math.Clamp(Ratio, 0, 1);
        var span = m_maxRatio - m_minRatio;
        var fill = span > 0 ? Math.Clamp(m_minRatio + ratio * span, 0, 1) : ratio;
        if (MathF.Abs(fill - m_appliedFillAmount) >= LeastChange)
            m_uiGaugeFront.Amount = m_appliedFillAmount = fill;
        m_uiGaugeFlicker.ShowIf(ratio > 0 && ratio <= m_FlickerRatio);
    }

    private void UpdateBar()
    {
        // It keeps its share of a parent that gets its width only later, as in a list that is laid out.
        var (front, ratio) = (m_uiGaugeFront.Box, Math.Clamp(Ratio, 0, 1));
        front.AnchorMax = front.AnchorMax with { X = float.Lerp(front.AnchorMin.X, m_initAnchorMax, ratio) };
        front.ExtraSize = m_initExtraSize with { X = m_initExtraSize.X * ratio };
    }
}
