using System.Numerics;
using Engine;

/// <summary>The plants of one square. They fade in when the camera's sphere touches theirs, and out when it has left.</summary>
public sealed class CullingGroupObject(TerrainDetailData.PlaceGroup group, float radius, ShaderValues values)
{
    /// <summary>At this value all is seen; the shader counts like that of monsters.</summary>
    public const float WholeFadeValue = 0.9f;
    private const float FADE_SPEED = 3;

    /// <summary>The first fade begins half way.</summary>
    private float m_CurrentFadeValue = 0.5f;

    public enum VisibleStates
    {
        None = 0,
        Visible = 1,
        Invisible = 2,
        BecomeVisible = 3,
        BecomeInvisible = 4,
    }

    public VisibleStates VisibleState { get; private set; } = VisibleStates.Invisible;
    public Matrix4x4[] DrawTransforms => group.Transforms;

    /// <summary>The shader's values while it fades.</summary>
    public ShaderValues Values => values;

    /// <returns>Whether it began to fade, in or out.</returns>
    public bool Look(Vector3 center, float reach)
    {
        var isNear = Vector3.DistanceSquared(center, group.Center) < (reach + radius) * (reach + radius);
        if (isNear == VisibleState is VisibleStates.Visible or VisibleStates.BecomeVisible)
            return false;

        VisibleState = isNear ? VisibleStates.BecomeVisible : VisibleStates.BecomeInvisible;
        return true;
    }

    /// <summary>Slow motion does not slow it.</summary>
    /// <returns>False when the fade is over.</returns>
    public bool UpdateFade()
    {
        var isComing = VisibleState == VisibleStates.BecomeVisible;
        m_CurrentFadeValue = Math.Clamp(m_CurrentFadeValue + Clock.UnscaledDelta * (isComing ? FADE_SPEED : -FADE_SPEED), 0, WholeFadeValue);
        values.Set(ShaderHash.CrossFadeFactor, m_CurrentFadeValue);
        if (m_CurrentFadeValue != (isComing ? WholeFadeValue : 0))
            return true;

        VisibleState = isComing ? VisibleStates.Visible : VisibleStates.Invisible;
        return false;
    }
}
