using Engine;

namespace Brask.Weather;

/// <summary>Ties the rain that stands in a scene to a camera, by default the main one.</summary>
public sealed class WeatherScript : Component
{
    [Optional] public Camera? Camera;
    public SceneObject Rain;

    public FallingParticleScript? RainScript { get; private set; }

    protected override void WhenStarted()
    {
        if (!Camera.Exists())
            Camera = Camera.Main;

        RainScript = Rain.Get<FallingParticleScript>();
        if (RainScript.Exists())
            RainScript.Camera = Camera;
    }
}
