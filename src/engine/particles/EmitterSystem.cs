namespace Engine;

/// <summary>Lets the particles, trails and shapes of a host live and die, drawn or not.</summary>
public sealed class EmitterSystem : HostSystem<EmitterSystem>
{
    private readonly List<Emitter> emitters = [];

    internal GroundHeights Ground { get; } = new();

    public override void Animate()
    {
        foreach (var emitter in emitters)
            emitter.Advance(Clock.Delta);
        emitters.RemoveAll(static emitter => !(emitter.IsListed = emitter.IsAlive));
    }

    /// <summary>Adds all of them to what a scene shows; called by whoever draws it.</summary>
    public void AddTo(DrawList scene)
    {
        foreach (var emitter in emitters)
        {
            if (emitter.IsAlive)
                emitter.AddTo(scene);
        }
    }

    internal void Add(Emitter emitter)
    {
        if (emitter.IsListed)
            return;

        emitter.IsListed = true;
        emitters.Add(emitter);
    }
}
