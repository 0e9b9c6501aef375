/*
 * Runs particle emitters and a trail for a set time and compares what is alive or drawn with
 * values worked out from rate, speed and lifetime. The emitter sits on an inactive object, so a
 * test first sets its properties and then activates the object to start it. Time passes through
 * Step, in frames of a sixtieth of a second, or through Host.Step with a length in seconds. Drawn
 * shows what the system would hand to the renderer at that moment.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class ParticleTests : HostTest
{
    private readonly EmitterSystem system;
    private readonly ParticleEmitter emitter;

    /// <summary>
    /// Goes through the private constructor so that the base class and the field get the same
    /// system.
    /// </summary>
    public ParticleTests() : this(new EmitterSystem()) { }

    private ParticleTests(EmitterSystem system) : base(system)
    {
        this.system = system;
        var item = new SceneObject("effect") { Active = false };
        emitter = item.Add<ParticleEmitter>();
    }

    /// <summary>
    /// Collects into a new list and copies the first batch, so a result stays as it was when later
    /// steps move the particles. No batch at all gives an empty array.
    /// </summary>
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
        // At double speed 15 frames are half a second of play, and 60 a second bring 30 particles.
        Step(15);
        Assert.Equal(30, emitter.Count);
        emitter.Stop();
        // After 14 frames the youngest are about 0.47 seconds old; after 17 more, about 1.03, past
        // their lifetime of 1.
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
        // The burst of 5 and 100 a second over the duration of 0.1 make 15; counting the whole
        // frame would make 20. The 13 frames that follow last 0.217 seconds, longer than a
        // lifetime.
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
        // Moved without a further step: a particle tied to its object would now be drawn at x = 0
        // instead of 1.
        emitter.Owner.LocalPosition = Vector3.Zero;

        var particle = Assert.Single(Drawn());
        // It flies along z at 4 a second, so its place tells its age. The fall is then half of 10
        // times the age squared, and at about half its lifetime of 2 both opacity and size are
        // halved.
        var age = particle.Position.Z / 4;
        Assert.Equal(1, age, 0.02f);
        Assert.Equal(1, particle.Position.X);
        Assert.Equal(-5 * age * age, particle.Position.Y, 0.01f);
        Assert.Equal(0.5f, particle.Color.A, 0.02f);
        Assert.Equal(emitter.Size / 2, particle.Size, 0.01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_seed_repeats_the_particles_and_the_scale_of_the_object_enlarges_them(bool inWorld)
    {
        (emitter.Rate, emitter.Burst, emitter.Seed, emitter.Variety, emitter.Gravity) = (0, 4, 7, 0.5f, 3);
        (emitter.Shape, emitter.Extent, emitter.InWorld) = (EmitterShape.Sphere, Vector3.One, inWorld);

        // Zip pairs the particles by index, so equal seeds must also give an equal order. Doubling
        // the positions works as a check because the object is not moved from its place.
        var (small, large) = (PlayAt(scale: 1), PlayAt(scale: 2));

        Assert.Equal(4, small.Select(particle => particle.Position).Distinct().Count());
        Assert.All(small.Zip(large), pair =>
        {
            Assert.Equal(0, Vector3.Distance(pair.First.Position * 2, pair.Second.Position), 0.001f);
            Assert.Equal(pair.First.Size * 2, pair.Second.Size, 0.001f);
        });

        // Switching off and on starts the emitter afresh, so that both runs begin with the same
        // seed; the scale is set in between.
        Particle[] PlayAt(float scale)
        {
            emitter.Owner.Active = false;
            emitter.Owner.LocalScale = new(scale);
            emitter.Owner.Active = true;
            Step(10);
            return Drawn();
        }
    }

    [Fact]
    public void A_delayed_burst_shorter_than_a_frame_is_seen_at_its_first_sprite_frame()
    {
        (emitter.Rate, emitter.Burst, emitter.Delay, emitter.Lifetime, emitter.Frames) = (0, 1, 0.15f, 0.04f, new(2, 2));
        emitter.Owner.Active = true;
        Host.Step(0.1);
        Assert.Empty(Drawn());
        // The burst is due at 0.15 and would be 0.05 old at 0.2, past its lifetime of 0.04. It is
        // drawn all the same, as if just born.
        Host.Step(0.1);
        Assert.Equal(new Rect(0, 0, 0.5f, 0.5f), Assert.Single(Drawn()).Uv);
        // An age of 0.025 in 0.04 is 0.625 of the life, and times 4 sprite frames that is 2.5: the
        // third frame, first in the second row.
        Host.Step(0.025);
        Assert.Equal(new Rect(0, 0.5f, 0.5f, 0.5f), Assert.Single(Drawn()).Uv);
    }

    [Fact]
    public void A_trail_is_as_long_as_the_way_of_its_lifetime_and_ends_after_a_stop()
    {
        var trail = new SceneObject("arrow").Add<Trail>();
        trail.Lifetime = 0.25f;
        for (var frame = 0; frame < 10; frame++)
        {
            trail.Owner.LocalPosition += Vector3.UnitZ;
            Host.Step(0.1);
        }

        var scene = new DrawList();
        system.AddTo(scene);
        var ribbon = scene.Particles[0].Ribbon;
        // The object moves 10 a second, so 0.25 seconds leave 2.5. That is no whole number of
        // frames, so the tail must end between two of the places visited. The ribbon runs from the
        // oldest point to the newest.
        Assert.Equal(2.5f, ribbon[^1].Position.Z - ribbon[0].Position.Z, 0.01f);
        trail.Stop();
        Host.Step(0.3);
        Assert.False(trail.IsAlive);
    }
}
