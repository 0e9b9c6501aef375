using Engine;

/// <summary>A button that acts again and again while it is held, faster and faster.</summary>
public class UI_HoldButton : Button
{
    private bool m_PointDown;
    private float m_RaiseTime;
    private float m_RasieTimeBase;

    /// <summary>Seconds until the first repeat.</summary>
    public float m_RasieTimeBaseMax = 0.5f;

    /// <summary>Seconds between two repeats at the end.</summary>
    public float m_RasieTimeBaseMin = 0.01f;

    /// <summary>Each interval is shorter than the one before by this factor.</summary>
    public float m_Quickening = 5;

    /// <summary>Switched off while it is held, it tells that the hold has ended.</summary>
    public bool m_DisableEndHolding = true;
    public Signal OnBeginHolding = new();
    public Signal OnHolding = new();
    public Signal OnEndHolding = new();

    public void SetDisableEndHolding(bool disableEndHolding) => m_DisableEndHolding = disableEndHolding;

    public override void WhenPressed(Pointer pointer)
    {
        base.WhenPressed(pointer);
        m_PointDown = true;
        m_RaiseTime = m_RasieTimeBase = m_RasieTimeBaseMax;
        OnBeginHolding.Raise();
    }

    public override void WhenReleased(Pointer pointer)
    {
        base.WhenReleased(pointer);
        m_PointDown = false;
        OnEndHolding.Raise();
    }

    protected override void EachFrame()
    {
        if (!m_PointDown)
            return;

        m_RaiseTime -= Clock.Delta;
        if (m_RaiseTime > 0)
            return;

        UISystemSound.PlayClick();
        m_RaiseTime = m_RasieTimeBase = Math.Max(m_RasieTimeBaseMin, m_RasieTimeBase / m_Quickening);
        OnHolding.Raise();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        var wasHeld = m_PointDown;
        m_PointDown = false;
        if (wasHeld && m_DisableEndHolding)
            OnEndHolding.Raise();
    }
}
