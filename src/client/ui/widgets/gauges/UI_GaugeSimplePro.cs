/*
 * Draws a value as the filled part of an image, with an optional text. The plain UpdateView writes
 * the text, then fills at once or starts a glide, whose tween calls Step on its way. Amounts reach
 * the image through Fill, which keeps m_appliedFillAmount equal to them. Tweens are tagged with
 * this object, so an old one can be stopped before anything new is drawn.
 */
using System.Numerics;
using Engine;

/// <summary>As <see cref="UI_GaugeSimple"/>, with several images to choose from. Changes too small to be seen are not drawn.</summary>
public class UI_GaugeSimplePro : UI_BaseGauge
{
    public enum GaugeTypes
    {
        Normal = 0,
        DotDamageState = 1,
    }

    private const float LeastChange = 0.01f;

    /// <summary>
    /// At -1 it is a whole 1 away from 0, so even an empty gauge is drawn the first time.
    /// </summary>
    private float m_appliedFillAmount = -1;

    public Image m_ImageGauge;

    /// <summary>By <see cref="GaugeTypes"/>.</summary>
    [KeyedBy(typeof(GaugeTypes)), Optional] public Image[] m_ImageGaugeList = [];
    [Optional] public Label? m_Message;
    public string m_TextFormat = "{0}/{1}";
    public float m_AnimationTime;
    public Ease m_EaseType = Ease.Linear;
    public Vector2 ClampMin;
    public Vector2 ClampMax;
    [Optional] public Box[] m_RepositionRectTransforms = [];

    public Image ImageGauge => m_ImageGauge;

    public override void UpdateView()
    {
        Tweens.StopTagged(this);
        m_Message.Write(ShortTexts.Format(m_TextFormat, CurValue, MaxValue));
        if (m_ImageGauge.Mode != ImageMode.Filled)
            return;

        if (m_AnimationTime > 0 && Enabled && Owner.Active)
        {
            UpdateView(m_AnimationTime, m_EaseType);
            return;
        }

        if (IsWorthDrawing(Ratio))
            Fill(Ratio);
        SetAnchoredRectTransform();
    }

    /// <summary>Glides to the value.</summary>
    public void UpdateView(float animationRunningTime, Ease easeType)
    {
        Tweens.StopTagged(this);
        if (m_ImageGauge.Amount == Ratio)
            return;

        // Step drops what is too small: a glide from 0.5 to 0.505 may move nothing until its end,
        // where Fill sets the exact Ratio.
        Tweens.Value(m_ImageGauge.Amount, Ratio, animationRunningTime, Step).Eased(easeType).Tagged(this).WhenComplete(() =>
        {
            Fill(Ratio);
            SetAnchoredRectTransform();
        });
    }

    public void SetAnchoredRectTransform() => GaugeFollowers.Place(m_ImageGauge, m_RepositionRectTransforms, ClampMin, ClampMax);

    /// <summary>Colours the first of the images, whichever is shown.</summary>
    public void UpdateImageGaugeColor(Color color) => m_ImageGaugeList.FirstOrDefault().Paint(color);

    /// <summary>Shows another of the images.</summary>
    public void UpdateGaugeType(GaugeTypes type)
    {
        if ((int)type >= m_ImageGaugeList.Length || m_ImageGaugeList[(int)type] == m_ImageGauge)
            return;

        // Step writes to whichever image is current, so a tween left running would carry on in the
        // new one.
        Tweens.StopTagged(this);
        m_ImageGauge.Owner.Active = false;
        m_ImageGauge = m_ImageGaugeList[(int)type];
        m_ImageGauge.Owner.Active = true;
        // IsWorthDrawing is not asked, because m_appliedFillAmount tells of the old image and the
        // new one may hold another amount.
        Fill(Ratio);
    }

    /// <summary>
    /// Measured from the last drawn amount, so small changes add up: after 0.5, 0.505 is skipped
    /// but 0.512 is drawn.
    /// </summary>
    private bool IsWorthDrawing(float amount) => MathF.Abs(amount - m_appliedFillAmount) >= LeastChange;

    private void Step(float amount)
    {
        if (!IsWorthDrawing(amount))
            return;

        Fill(amount);
        SetAnchoredRectTransform();
    }

    private void Fill(float amount) => m_ImageGauge.Amount = m_appliedFillAmount = amount;
}
