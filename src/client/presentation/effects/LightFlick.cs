using Engine;

/// <summary>Lets a light flicker. On an object with a visual, the light goes out when that leaves the view.</summary>
[Addition]
public sealed class LightFlick : Component
{
    [Optional] public PointLight? m_Target;
    public float m_MinIntensity = 2;
    public float m_MaxIntensity = 5;

    /// <summary>Seconds between two changes.</summary>
    public float m_Delay = 0.07f;
    public float m_RemainDelay;

    private Visual? visual;
    private bool wasSeen;

    protected override void WhenStarted() => visual = Owner.Get<Visual>();

    protected override void EachFrame()
    {
        if (!m_Target.Exists())
            return;

        if (visual.Exists() && visual.IsSeen != wasSeen)
            m_Target.Enabled = wasSeen = visual.IsSeen;

        m_RemainDelay -= Clock.Delta;
        if (m_RemainDelay > 0)
            return;

        m_RemainDelay = m_Delay;
        // Not from Chance: one more lamp in a map must not change the course of a seeded fight.
        m_Target.Intensity = float.Lerp(m_MinIntensity, m_MaxIntensity, System.Random.Shared.NextSingle());
    }
}
