using Engine;

/// <summary>Shows some images for a moment.</summary>
[Addition]
public sealed class Flasher : BComponent
{
    private float m_Time;

    public float m_FlashTime = 0.2f;
    public Image[] m_ImageFlashers = [];

    /// <summary>A flash that is still seen goes on for as long as a new one.</summary>
    public void Do()
    {
        Show(true);
        m_Time = MathF.Max(m_FlashTime, m_Time);
    }

    protected override void EachFrame()
    {
        if (m_Time <= 0)
            return;

        m_Time -= Clock.Delta;
        if (m_Time <= 0)
            Show(false);
    }

    private void Show(bool shown)
    {
        foreach (var image in m_ImageFlashers)
            image.Enabled = shown;
    }
}
