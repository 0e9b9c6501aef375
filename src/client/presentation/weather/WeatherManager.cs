/*
 * Keeps at most one rain, a copy of a template, and remembers it with its script and camera.
 * CreateRain makes the copy and sets it up, or hands over to DestroyAll when one already stands.
 * DestroyAll clears all three fields, so the next CreateRain starts afresh.
 */
using Engine;

namespace Brask.Weather;

/// <summary>Starts and ends rain at run time.</summary>
public sealed class WeatherManager : SingletonBehaviour<WeatherManager>
{
    private const string RainPath = "Weather/RainPrefab";

    [Optional] public Camera? m_camera;

    private SceneObject? m_rain;
    private FallingParticleScript? m_rainScript;

    public enum Quality
    {
        HIGH,

        /// <summary>Without mist.</summary>
        LOW,
    }

    /// <summary>Toggles: while it rains, this ends the rain.</summary>
    public void CreateRain(Quality quality)
    {
        if (!m_camera.Exists())
            m_camera = Camera.Main;

        if (m_rain.Exists())
        {
            DestroyAll();
            return;
        }

        var template = GameResourceManager.instance.Load<SceneObject>(RainPath);
        if (!template.Exists())
        {
            Log.Error($"The template {RainPath} is missing");
            return;
        }

        m_rain = template.Copy(Owner);
        m_rainScript = m_rain.Get<FallingParticleScript>()!;
        (m_rainScript.Camera, m_rainScript.Intensity) = (m_camera, 1);
        // Only LOW goes on from here: it destroys the mist's owner and then clears the script's
        // reference to it.
        if (quality != Quality.LOW)
            return;

        if (m_rainScript.MistParticleSystem.Exists())
            m_rainScript.MistParticleSystem.Owner.Destroy();
        m_rainScript.MistParticleSystem = null;
    }

    /// <summary>
    /// Forgets the camera too, so unless it is set again, the next rain takes whichever is the main
    /// one then.
    /// </summary>
    public void DestroyAll()
    {
        if (m_rain.Exists())
            m_rain.Destroy();
        (m_camera, m_rain, m_rainScript) = (null, null, null);
    }
}
