/*
 * Turns one intensity into the emission rates of two emitters, drops and mist. Each frame compares
 * it with the last value applied and touches the emitters only on a change. Subclasses can
 * override the rates.
 */
using Engine;

namespace Brask.Weather;

/// <summary>Lets drops and mist fall in proportion to an intensity.</summary>
public class FallingParticleScript : Component
{
    private const float LeastIntensity = 0.001f;

    [Optional] public Camera? Camera;

    /// <summary>0 is dry, 1 is full rain.</summary>
    public float Intensity;
    public ParticleEmitter? ParticleSystem;
    [Optional] public ParticleEmitter? MistParticleSystem;

    /// <summary>
    /// Lies outside the range of Intensity, so the next check applies the rates even if the
    /// intensity is 0.
    /// </summary>
    private float lastIntensityValue = -1;

    public virtual float EmissionRate() => RateOf(ParticleSystem);

    public virtual float MistEmissionRate() => RateOf(MistParticleSystem);

    public void CheckForIntensityChange()
    {
        if (Intensity == lastIntensityValue)
            return;

        lastIntensityValue = Intensity;
        Apply(ParticleSystem, EmissionRate());
        Apply(MistParticleSystem, MistEmissionRate());
    }

    protected override void EachFrame() => CheckForIntensityChange();

    /// <summary>Hidden emitters stop, and have to be started again.</summary>
    protected override void WhenDisabled() => lastIntensityValue = -1;

    /// <summary>
    /// Half intensity with a MaxCount of 1000 gives 500; a missing emitter gives 0.
    /// </summary>
    private float RateOf(ParticleEmitter? emitter) => emitter.Exists() ? Intensity * emitter.MaxCount : 0;

    private void Apply(ParticleEmitter? emitter, float rate)
    {
        if (!emitter.Exists())
            return;

        // Below this threshold the emitter is stopped and its rate left as it was.
        if (Intensity < LeastIntensity)
        {
            emitter.Stop();
            return;
        }

        emitter.Rate = rate;
        emitter.Play();
    }
}
