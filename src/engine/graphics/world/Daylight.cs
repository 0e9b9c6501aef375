using System.Numerics;

namespace Engine;

/// <summary>The light over a scene: one sun that throws shadows, the sky's and the ground's own light, and fog.</summary>
public sealed class Daylight
{
    /// <summary>Where the sunlight goes.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new(0.45f, -1f, 0.55f));
    public Color Sun { get; set; } = new(0.88f, 0.81f, 0.70f);

    /// <summary>Light on what faces up and on what faces down.</summary>
    public Color Sky { get; set; } = new(0.42f, 0.47f, 0.56f);
    public Color Ground { get; set; } = new(0.30f, 0.28f, 0.27f);

    public Color Fog { get; set; } = new(0.62f, 0.68f, 0.76f);
    public float FogStart { get; set; } = 60f;

    /// <summary>Where the fog hides all; at or below <see cref="FogStart"/> there is none.</summary>
    public float FogEnd { get; set; } = 220f;

    /// <summary>Shadows fall this far from the camera.</summary>
    public float ShadowDistance { get; set; } = 32f;

    /// <summary>How much of the sunlight a shadow takes, 0..1.</summary>
    public float ShadowStrength { get; set; } = 0.85f;
}
