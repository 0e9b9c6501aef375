namespace Engine;

/// <summary>
/// The light of a scene: a sun that shines along +z of this object, the light of the sky and of the ground, and fog. Of
/// several, the newest counts.
/// </summary>
public sealed class SceneLight : Component
{
    public Color Sun = new(0.88f, 0.81f, 0.70f);

    /// <summary>Multiplies <see cref="Sun"/>.</summary>
    public float Intensity = 1;

    /// <summary>Without it only sky and ground give light.</summary>
    public bool HasSun = true;

    /// <summary>Light on what faces up, and on what faces down.</summary>
    public Color Sky = new(0.42f, 0.47f, 0.56f);
    public Color Ground = new(0.30f, 0.28f, 0.27f);

    public Color Fog = new(0.62f, 0.68f, 0.76f);
    public float FogStart = 60;

    /// <summary>Where the fog hides all; at or below <see cref="FogStart"/> there is none.</summary>
    public float FogEnd = 220;

    public bool Shadows = true;

    /// <summary>How much of the sunlight a shadow takes, 0..1.</summary>
    public float ShadowStrength = 0.85f;

    /// <summary>Shadows fall this far from the camera.</summary>
    public float ShadowDistance = 32;

    protected internal override void WhenEnabled() => WorldSystem.Running?.Add(this);

    protected internal override void WhenDisabled() => WorldSystem.Running?.Remove(this);

    internal void Shine(Daylight light)
    {
        var strength = HasSun ? Intensity : 0;
        var sun = new Color(Sun.R * strength, Sun.G * strength, Sun.B * strength);
        (light.SunDirection, light.Sun, light.Sky, light.Ground) = (Owner.Forward, sun, Sky, Ground);
        (light.Fog, light.FogStart, light.FogEnd) = (Fog, FogStart, FogEnd);
        (light.ShadowStrength, light.ShadowDistance) = (Shadows ? ShadowStrength : 0, ShadowDistance);
    }
}
