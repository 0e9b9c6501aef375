using System.Globalization;
using Engine;

/// <summary>Several bars on top of each other, as bosses have: under the one that shrinks the next one shows.</summary>
public class UI_GaugeNested : UI_BaseGauge
{
    private float m_curValue;
    private float m_maxValue;

    /// <summary>The next bar, and what cuts it off.</summary>
    public Image m_uiGaugeFront2;
    public Box m_uiMaskFront2;

    /// <summary>The bar that shrinks, and what cuts it off.</summary>
    public Image m_uiGaugeFront1;
    public Box m_uiMaskFront1;
    [Optional] public Label? m_uiBarCount;

    /// <summary>Of a full bar.</summary>
    public float m_maxWidth;
    public string m_barCountStringFormat = "×{0}";

    /// <summary>The colours of the bars from the last one up, again and again.</summary>
    public Color[] m_barColrs = [Color.White];
    public int m_maxBarCount = 1;

    public override float CurValue
    {
        get => m_curValue;
        set
        {
            var changes = value != Math.Clamp(m_curValue, 0, Math.Max(0, m_maxValue));
            m_curValue = value;
            if (changes)
                UpdateView();
        }
    }

    public override float MaxValue
    {
        get => m_maxValue;
        set
        {
            var changes = value != Math.Max(0, m_maxValue);
            m_maxValue = value;
            if (changes)
                UpdateView();
        }
    }

    public int MaxBarCount
    {
        get => m_maxBarCount;
        set
        {
            if (m_maxBarCount == value)
                return;

            m_maxBarCount = value;
            UpdateView();
        }
    }

    public string BarCountStringFormat
    {
        get => m_barCountStringFormat;
        set => m_barCountStringFormat = value;
    }

    public override void UpdateView()
    {
        var count = Math.Max(1, m_maxBarCount);
        if (m_curValue == m_maxValue)
        {
            m_uiGaugeFront1.Color = ColorOf(count - 1);
            m_uiMaskFront1.Width = m_maxWidth;
            ShowCount(count);
            return;
        }

        var bars = Ratio * count;
        var bar = (int)Math.Clamp(MathF.Floor(bars), 0, count - 1);
        m_uiGaugeFront1.Color = ColorOf(bar);
        m_uiMaskFront2.Owner.Active = bar > 0;
        if (bar > 0)
            m_uiGaugeFront2.Color = ColorOf(bar - 1);

        m_uiMaskFront1.Width = Math.Clamp(bars - bar, 0, 1) * m_maxWidth;
        m_uiMaskFront2.Width = m_maxWidth;
        ShowCount(bar + 1);
    }

    private Color ColorOf(int bar) => m_barColrs[bar % m_barColrs.Length];

    /// <summary>One bar needs no number.</summary>
    private void ShowCount(int bars) =>
        m_uiBarCount.Write(bars > 1 ? string.Format(CultureInfo.CurrentCulture, m_barCountStringFormat, bars) : "");
}
