/*
 * Drives the waves of a surface from values read off its first material. Enabling finds the
 * material and reads speed and scale; each frame then passes them to Waves.Move with the time
 * since creation.
 */
using System.Numerics;
using Engine;

/// <summary>Moves the waves of a surface that mirrors nothing, such as lava.</summary>
public sealed class WaterReflectProbe : Component
{
    /// <summary>The second layer's waves are so much wider.</summary>
    public float m_subWaveScaleFactor = 0.04f;

    private Visual? surface;
    private Material? m_mat;
    private Vector4 m_waveSpeed;
    private float m_waveScale;
    private double began;

    protected override void WhenCreated() => began = Clock.PreciseTime;

    protected override void WhenEnabled()
    {
        // Copied on enabling, so later changes to the material's values do not reach the waves
        // until then.
        if (FindMaterial())
            (m_waveSpeed, m_waveScale) = (m_mat!.Get(Waves.Speed), m_mat.GetFloat(Waves.Scale));
    }

    protected override void EachFrame()
    {
        if (m_mat is null && !FindMaterial())
            return;

        // A factor of 0.04 makes the second layer repeat 25 times less often.
        var sub = m_waveScale * m_subWaveScaleFactor;
        Waves.Move(surface!, m_waveSpeed, new(m_waveScale, m_waveScale, sub, sub), Clock.PreciseTime - began);
    }

    private bool FindMaterial()
    {
        surface = Owner.Get<Visual>();
        m_mat = surface.Exists() && surface.Materials.Count > 0 ? surface.Materials[0] : null;
        return m_mat is not null;
    }
}
