using System.Numerics;
using Engine;

/// <summary>Moves an object along curves that chance stretches once, so that many copies do not move in step.</summary>
public sealed class AnimationCurveModifier : Component
{
    private Vector3 valueFactors = Vector3.One;
    private float m_timeRandom = 1;
    private bool m_created;
    private float? time;

    public SceneObject m_target;

    /// <summary>The target's local x, y and z over seconds.</summary>
    public Curve[] m_curves = [];

    /// <summary>The curves whose values are stretched too; all share one stretch of time.</summary>
    public int[] m_selectedIndex = [];
    public float m_timeRandomMin = 1;
    public float m_timeRandomMax = 1;
    public float m_valueRandomMin = 1;
    public float m_valueRandomMax = 1;

    public float Length
    {
        get
        {
            var longest = 0f;
            foreach (var curve in m_curves)
                longest = Math.Max(longest, curve.Points[^1].Time);
            return longest * m_timeRandom;
        }
    }

    /// <summary>Draws the factors; only the first call does anything.</summary>
    public void Reset()
    {
        if (m_created)
            return;

        m_created = true;
        m_timeRandom = float.Lerp(m_timeRandomMin, m_timeRandomMax, Chance.Source.NextSingle());
        foreach (var axis in m_selectedIndex)
            valueFactors[axis] = float.Lerp(m_valueRandomMin, m_valueRandomMax, Chance.Source.NextSingle());
    }

    public void Play() => time = 0;

    public void Stop() => time = null;

    protected override void EachFrame()
    {
        if (time is not { } before)
            return;

        time = before + Clock.Delta;
        var position = Vector3.Zero;
        for (var axis = 0; axis < m_curves.Length; axis++)
            position[axis] = m_curves[axis].At(time.Value / m_timeRandom);
        m_target.LocalPosition = position * valueFactors;
    }
}
