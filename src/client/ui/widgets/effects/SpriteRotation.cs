using Engine;

/// <summary>Turns an image like the hand of a clock.</summary>
[Addition]
public sealed class SpriteRotation : BComponent
{
    private float m_angle;

    /// <summary>Degrees in a second.</summary>
    public float m_RPS = 360;
    public Image m_timerObject;

    protected override void EachFrame()
    {
        m_angle = (m_angle + m_RPS * Clock.Delta) % 360;
        m_timerObject.Owner.LocalAngles = new(0, 0, -m_angle);
    }
}
