using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public enum EmitterShape
{
    /// <summary>From one point, along +z.</summary>
    Point,

    /// <summary>From within a sphere, outwards.</summary>
    Sphere,

    /// <summary>From a disc across +z, spreading by the angle.</summary>
    Cone,

    /// <summary>From within a box, along +z.</summary>
    Box,
}

/// <summary>
/// Lets particles out. It knows of each only how it began, so their time is right and costs nothing when nobody draws
/// them.
/// </summary>
public sealed class ParticleEmitter : Component
{
    private static readonly Texture Dot = MakeDot();

    private readonly List<Born> alive = [];
    private readonly ParticleBuffer buffer = new();
    private double time, began;
    private double owed;

    /// <summary>Begins by itself whenever its object appears.</summary>
    public bool PlaysWhenShown = true;

    /// <summary>Seconds for which it lets particles out; 0 goes on until it is stopped.</summary>
    public float Duration;

    /// <summary>Particles a second.</summary>
    public float Rate = 10;

    /// <summary>So many at once when it begins.</summary>
    public int Burst;
    public int MaxCount = 1000;

    /// <summary>Seconds that a particle lives at the longest.</summary>
    public float Lifetime = 1;

    /// <summary>Units a second at the beginning.</summary>
    public float Speed = 1;
    public float Size = 0.2f;

    /// <summary>By how much lifetime, speed and size may fall short: 0.3 gives from 70 to 100 percent.</summary>
    public float Variety;

    /// <summary>Pulls down, or up when it is below 0.</summary>
    public float Gravity;

    /// <summary>Degrees a second that a particle turns in the picture.</summary>
    public float Spin;
    public EmitterShape Shape = EmitterShape.Cone;

    /// <summary>Of the sphere or the disc its radius, of the box half its sides.</summary>
    public Vector3 Extent;

    /// <summary>How far from +z the particles of a cone fly, in degrees.</summary>
    public float Angle = 20;
    public Color Color = Color.White;

    /// <summary>The colour at the end of the life.</summary>
    [Optional] public Color? EndColor;

    /// <summary>Factors over the life, from 0 to 1.</summary>
    [Optional] public Curve? SizeOverLife;
    [Optional] public Curve? AlphaOverLife;

    /// <summary>Particles stay where they are when the emitter moves on.</summary>
    public bool InWorld = true;

    /// <summary>Seconds of flight that a particle is drawn out over, as sparks are.</summary>
    public float Stretch;

    /// <summary>A soft dot when missing.</summary>
    [Optional] public Texture? Texture;
    public Blending Blending = Blending.Additive;

    /// <summary>How fast all of it runs: 2 is twice as fast.</summary>
    public float PlaySpeed = 1;

    public bool IsEmitting { get; private set; }

    /// <summary>It emits, or particles of it are left.</summary>
    public bool IsAlive => IsEmitting || alive.Count > 0;
    public int Count => alive.Count;

    /// <summary>Begins; goes on when it does already.</summary>
    public void Play()
    {
        if (IsEmitting || !IsLive)
            return;

        (IsEmitting, began, owed) = (true, time, Burst);
        EmitterSystem.Running?.Add(this);
    }

    /// <summary>Lets no more out. Those that live finish their lives.</summary>
    public void Stop() => IsEmitting = false;

    public void Clear() => alive.Clear();

    protected internal override void WhenEnabled()
    {
        if (PlaysWhenShown)
            Play();
    }

    protected internal override void WhenDisabled()
    {
        Stop();
        Clear();
    }

    internal bool IsListed { get; set; }

    internal void Advance(float seconds)
    {
        seconds *= PlaySpeed;
        time += seconds;
        if (IsEmitting)
            Emit(seconds);

        for (var i = alive.Count - 1; i >= 0; i--)
        {
            if (time - alive[i].Time < alive[i].Life)
                continue;

            alive[i] = alive[^1];
            alive.RemoveAt(alive.Count - 1);
        }
    }

    /// <summary>The particles as they are now.</summary>
    internal ParticleBuffer Draw()
    {
        buffer.Clear();
        buffer.Layer = Owner.Layer;
        buffer.Material.Texture = Texture ?? Dot;
        buffer.Material.Blending = Blending;
        var place = InWorld ? Matrix4x4.Identity : Owner.ToWorld;
        foreach (ref readonly var born in CollectionsMarshal.AsSpan(alive))
        {
            var age = (float)(time - born.Time);
            var part = age / born.Life;
            var speed = born.Velocity - new Vector3(0, Gravity * age, 0);
            var color = EndColor is { } end ? Color.Mix(Color, end, part) : Color;
            buffer.Add(new Particle
            {
                Position = Vector3.Transform(born.Position + (born.Velocity + speed) / 2 * age, place),
                Size = born.Size * (SizeOverLife?.At(part) ?? 1),
                Turn = born.Turn + Spin * Angles.ToRadians * age,
                Stretch = Vector3.TransformNormal(speed * Stretch, place),
                Color = AlphaOverLife is null ? color : color.WithAlpha(color.A * AlphaOverLife.At(part)),
                Uv = new Rect(0, 0, 1, 1),
            });
        }
        return buffer;
    }

    private void Emit(float seconds)
    {
        var left = Duration > 0 ? Math.Max(0, began + Duration - (time - seconds)) : seconds;
        owed += Rate * Math.Min(seconds, left);
        var count = (int)(owed + 1e-4);
        owed -= count;
        for (var i = 0; i < count && alive.Count < MaxCount; i++)
            alive.Add(Bear(time - seconds * i / count));
        if (Duration > 0 && left <= seconds)
            IsEmitting = false;
    }

    private Born Bear(double when)
    {
        var (position, direction) = Shape switch
        {
            EmitterShape.Sphere => FromSphere(),
            EmitterShape.Cone => FromCone(),
            EmitterShape.Box => (Extent * new Vector3(Either(), Either(), Either()), Vector3.UnitZ),
            _ => (Vector3.Zero, Vector3.UnitZ),
        };
        if (InWorld)
            (position, direction) = (Owner.PointToWorld(position), Vector3.Transform(direction, Owner.Rotation));
        return new Born(when, Vary(Lifetime), position, direction * Vary(Speed), Vary(Size), Spin == 0 ? 0 : Either() * MathF.PI);
    }

    private (Vector3, Vector3) FromSphere()
    {
        var height = Either();
        var (sine, cosine) = MathF.SinCos(Either() * MathF.PI);
        var across = MathF.Sqrt(1 - height * height);
        var direction = new Vector3(cosine * across, sine * across, height);
        return (direction * Extent.X * MathF.Cbrt(Random.Shared.NextSingle()), direction);
    }

    private (Vector3, Vector3) FromCone()
    {
        var (sine, cosine) = MathF.SinCos(Either() * MathF.PI);
        var from = MathF.Sqrt(Random.Shared.NextSingle());
        var (across, along) = MathF.SinCos(Angle * Angles.ToRadians * from);
        return (new Vector3(cosine, sine, 0) * Extent.X * from, new Vector3(cosine * across, sine * across, along));
    }

    private float Vary(float value) => value * (1 - Variety * Random.Shared.NextSingle());

    private static float Either() => Random.Shared.NextSingle() * 2 - 1;

    private static Texture MakeDot()
    {
        const int Side = 32;
        var pixels = new byte[Side * Side * 4];
        for (var i = 0; i < Side * Side; i++)
        {
            var away = new Vector2(i % Side + 0.5f, i / Side + 0.5f) / (Side / 2f) - Vector2.One;
            var light = MathF.Pow(Math.Clamp(1 - away.Length(), 0, 1), 1.5f);
            pixels.AsSpan(i * 4, 4).Fill((byte)(light * 255));
        }
        return new Texture(Side, Side, pixels);
    }

    /// <summary>How a particle began; all that it does later follows from it.</summary>
    private readonly record struct Born(double Time, float Life, Vector3 Position, Vector3 Velocity, float Size, float Turn);
}
