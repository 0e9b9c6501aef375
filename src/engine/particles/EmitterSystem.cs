namespace Engine;

/// <summary>Lets the particles of a host live and die, drawn or not.</summary>
public sealed class EmitterSystem : HostSystem<EmitterSystem>
{
    private readonly List<ParticleEmitter> emitters = [];

    public override void Animate()
    {
        foreach (var emitter in emitters)
            emitter.Advance(Clock.Delta);
        emitters.RemoveAll(static emitter => !(emitter.IsListed = emitter.IsAlive));
    }

    /// <summary>Adds all particles to what a scene shows; called by whoever draws it.</summary>
    public void AddTo(DrawList scene)
    {
        foreach (var emitter in emitters)
        {
            if (emitter.Count > 0)
                scene.Add(emitter.Draw());
        }
    }

    internal void Add(ParticleEmitter emitter)
    {
        if (emitter.IsListed)
            return;

        emitter.IsListed = true;
        emitters.Add(emitter);
    }
}
