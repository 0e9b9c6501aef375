/*
 * Fits a speech bubble to its line: the bubble shrinks to its awake-time width and a minimal
 * height when a speech is set up, then grows to the preferred text size plus padding.
 */
using Engine;

/// <summary>A speech bubble that is as large as its text.</summary>
public sealed class UI_Quest_TalkMin : UI_EventSay
{
    private const float EmptyHeight = 10;

    public Box speechBubbleRect;
    public float m_HeightPadding = 50;
    public float m_WidthPadding = 50;

    private float OriginSpeechBubbleWidth;

    public override void OnAwake()
    {
        base.OnAwake();
        OriginSpeechBubbleWidth = speechBubbleRect.Width;
    }

    public void OnPointClick() => Advance();

    public void ExOpen() => Open();

    public void ExClose() => Close();

    protected override void OnInitStartSpeech() => speechBubbleRect.Size = new(OriginSpeechBubbleWidth, EmptyHeight);

    /// <summary>
    /// With the default paddings, a preferred text size of 300 by 40 gives a bubble of 350 by 90.
    /// </summary>
    protected override void OnPostInitStartSpeech() => speechBubbleRect.Size = new(m_preferredWidth + m_WidthPadding, m_preferredHeight + m_HeightPadding);

    protected override void OnClose()
    {
        base.OnClose();
        HandBack();
    }
}
