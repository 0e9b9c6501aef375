using System.Numerics;
using Engine;

namespace Tests;

public class ParticleTests : HostTest
{
    private readonly EmitterSystem system;
    private readonly ParticleEmitter emitter;

    public ParticleTests() : this(new EmitterSystem()) { }

    private ParticleTests(EmitterSystem system) : base(system)
    {
        this.system = system;
        var item = new SceneObject("effect") { Active = false };
        emitter = item.Add<ParticleEmitter>();
    }

    private Particle[] Drawn()
    {
        var scene = new DrawList();
        system.AddTo(scene);
        return scene.Particles.Length == 0 ? [] : scene.Particles[0].Particles.ToArray();
    }

    [Fact]
    public void Live_particles_finish_after_a_stop()
    {
        (emitter.Rate, emitter.Lifetime, emitter.PlaySpeed) = (60, 1, 2);
        emitter.Owner.Active = true;
        Step(15);
        Assert.Equal(30, emitter.Count);
        emitter.Stop();
        Step(14);
        Assert.True(emitter.IsAlive);
        Step(17);
        Assert.False(emitter.IsAlive);
        emitter.Play();
        Step();
        Assert.Equal(2, emitter.Count);
        emitter.Owner.Active = false;
        Assert.False(emitter.IsAlive);
    }

    [Fact]
    public void A_burst_with_a_duration_ends_by_itself()
    {
        (emitter.Rate, emitter.Burst, emitter.Duration, emitter.Lifetime) = (100, 5, 0.1f, 0.2f);
        emitter.Owner.Active = true;
        // One long frame brings no more than a tenth of a second has.
        Host.Step(0.15);
        Assert.Equal((15, false), (emitter.Count, emitter.IsEmitting));
        Step(13);
        Assert.False(emitter.IsAlive);
    }

    [Fact]
    public void They_fly_fall_fade_and_stay_behind()
    {
        (emitter.Rate, emitter.Burst, emitter.Lifetime, emitter.Speed, emitter.Gravity) = (0, 1, 2, 4, 10);
        (emitter.Shape, emitter.EndColor, emitter.SizeOverLife) = (EmitterShape.Point, Color.Clear, new Curve((0, 1), (1, 0)));
        emitter.Owner.LocalPosition = new(1, 0, 0);
        emitter.Owner.Active = true;
        Step(61);
        emitter.Owner.LocalPosition = Vector3.Zero;

        var particle = Assert.Single(Drawn());
        var age = particle.Position.Z / 4;
        Assert.Equal(1, age, 0.02f);
        Assert.Equal(1, particle.Position.X);
        Assert.Equal(-5 * age * age, particle.Position.Y, 0.01f);
        Assert.Equal(0.5f, particle.Color.A, 0.02f);
        Assert.Equal(emitter.Size / 2, particle.Size, 0.01f);
    }
}
