using System.Numerics;
using Engine;

/// <summary>A filled image that glides to its value, and things that stay at the end of what is filled.</summary>
public class UI_GaugeSimple : UI_BaseGauge
{
    public Image m_ImageGauge;
    [Optional] public Label? m_Message;

    /// <summary>{0} is the value, {1} the maximum.</summary>
    public string m_TextFormat = "{0}/{1}";

    /// <summary>0 jumps to the value.</summary>
    public float m_AnimationTime;
    public Ease m_EaseType = Ease.Linear;

    /// <summary>How far the followers go.</summary>
    public Vector2 ClampMin;
    public Vector2 ClampMax;
    [Optional] public Box[] m_RepositionRectTransforms = [];

    public Image ImageGauge => m_ImageGauge;

    public override void UpdateView() => UpdateViewWithAnimation(true);

    public void UpdateViewWithAnimation(bool useAnimation)
    {
        Tweens.StopTagged(this);
        m_Message.Write(MakeMessageText());
        if (m_ImageGauge.Mode != ImageMode.Filled)
            return;

        if (useAnimation && m_AnimationTime > 0 && IsLive)
            UpdateView(m_AnimationTime, m_EaseType);
        else
            Fill(Ratio);
    }

    /// <summary>Glides to the value.</summary>
    public void UpdateView(float animationRunningTime, Ease easeType)
    {
        Tweens.StopTagged(this);
        if (m_ImageGauge.Amount != Ratio)
            Tweens.Value(m_ImageGauge.Amount, Ratio, animationRunningTime, Fill).Eased(easeType).Tagged(this);
    }

    public virtual string MakeMessageText() => ShortTexts.Format(m_TextFormat, CurValue, MaxValue);

    public void SetAnchoredRectTransform() => GaugeFollowers.Place(m_ImageGauge, m_RepositionRectTransforms, ClampMin, ClampMax);

    private void Fill(float amount)
    {
        m_ImageGauge.Amount = amount;
        SetAnchoredRectTransform();
    }
}

/// <summary>Knows the value in hundredths of the maximum too: {2}.</summary>
public class UI_GaugeSimpleArenaPvp : UI_GaugeSimple
{
    public override string MakeMessageText() =>
        ShortTexts.Format(m_TextFormat, CurValue, MaxValue, Ratio * 100);
}

/// <summary>Puts things at the end of what is filled of a gauge.</summary>
internal static class GaugeFollowers
{
    public static void Place(Image gauge, Box[] followers, Vector2 min, Vector2 max)
    {
        if (followers.Length == 0)
            return;

        var end = gauge.Box.Size * gauge.Amount;
        foreach (var follower in followers)
        {
            if (gauge.Fill is Fill.FromLeft or Fill.FromRight)
                follower.Place = follower.Place with { X = Clamp(end.X, min.X, max.X) };
            else if (gauge.Fill is Fill.FromBottom or Fill.FromTop)
                follower.Place = follower.Place with { Y = Clamp(end.Y, min.Y, max.Y) };
        }
    }

    private static float Clamp(float value, float min, float max) => MathF.Max(min, MathF.Min(value, max));
}
