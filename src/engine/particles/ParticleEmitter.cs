using System.Numerics;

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

    /// <summary>From a circle across +z, evenly spaced, leaning outwards by the angle.</summary>
    Ring,

    /// <summary>From the surface of a sphere, outwards; with a negative speed they gather.</summary>
    Shell,

    /// <summary>From the triangles of <see cref="ParticleEmitter.ShapeMesh"/>, away from their fronts.</summary>
    Mesh,
}

/// <summary>
/// Lets particles out. It knows of each only how it began, so their time is right and costs nothing when nobody draws
/// them.
/// </summary>
public sealed partial class ParticleEmitter : Emitter
{
    private const float GoldenTurn = 0.618034f;

    private readonly List<Born> alive = [];
    private double owed;
    private uint random;
    private int bornSinceBegin;
    private Vector3? lastPosition;

    /// <summary>Seconds for which it lets particles out; 0 goes on until it is stopped.</summary>
    public float Duration;

    /// <summary>Particles a second.</summary>
    public float Rate = 10;

    /// <summary>So many at once when it begins.</summary>
    public int Burst;
    public int MaxCount = 1000;

    /// <summary>The same number gives the same particles at every play; 0 gives new ones each time.</summary>
    public int Seed;

    /// <summary>Units a second at the beginning.</summary>
    public float Speed = 1;

    /// <summary>How quickly particles lose their speed: they come to rest after Speed / Drag units.</summary>
    public float Drag;
    public float Size = 0.2f;

    /// <summary>By how much lifetime, speed and size may fall short: 0.3 gives from 70 to 100 percent.</summary>
    public float Variety;

    /// <summary>Pulls down, or up when it is below 0.</summary>
    public float Gravity;

    /// <summary>Degrees a second that a particle turns; with any, each starts at an angle of its own.</summary>
    public float Spin;

    /// <summary>Degrees a second that particles circle about +z; only for those that move with the emitter.</summary>
    public float Orbit;
    public EmitterShape Shape = EmitterShape.Cone;

    /// <summary>Of the sphere, the disc or the ring its radius, of the box half its sides.</summary>
    public Vector3 Extent;

    /// <summary>How far from +z the particles of a cone or a ring fly, in degrees.</summary>
    public float Angle = 20;

    /// <summary>Particles stay where they are when the emitter moves on.</summary>
    public bool InWorld = true;

    /// <summary>For the shape <see cref="EmitterShape.Mesh"/>; of few triangles, as each birth goes through all of them.</summary>
    public Mesh? ShapeMesh { get; set; }

    public int Count => alive.Count;

    private protected override bool HasRemains => alive.Count > 0;

    public override void Clear() => alive.Clear();

    private protected override void Begin()
    {
        // All at once: effects that play again and again would else go on growing for minutes.
        alive.EnsureCapacity((int)Math.Min(MaxCount, Burst + Math.Ceiling(Rate * Lifetime) + 1));
        (owed, bornSinceBegin, lastPosition) = (0, 0, null);
        random = (uint)(Seed != 0 ? Seed : Chance.Source.Next());
    }

    private protected override void Live(float seconds)
    {
        if (IsEmitting && Time >= Began)
            Emit(Math.Min(seconds, Time - Began));

        for (var i = alive.Count - 1; i >= 0; i--)
        {
            if (Time - alive[i].Time < alive[i].Life)
                continue;

            alive[i] = alive[^1];
            alive.RemoveAt(alive.Count - 1);
        }
    }

    private void Emit(double seconds)
    {
        // A burst begins its life now, so that it is seen however long the frame was.
        while (bornSinceBegin < Burst && alive.Count < MaxCount)
            alive.Add(Bear(Time, Vector3.Zero));

        var left = Duration > 0 ? Math.Max(0, Began + Duration - (Time - seconds)) : seconds;
        owed += Rate * Math.Min(seconds, left);
        var count = (int)(owed + 1e-4);
        owed -= count;
        var position = Owner.Position;
        var wayBack = (lastPosition ?? position) - position;
        for (var i = 0; i < count && alive.Count < MaxCount; i++)
            alive.Add(Bear(Time - seconds * i / count, wayBack * i / count));
        lastPosition = position;
        if (Duration > 0 ? left <= seconds : Rate <= 0)
            IsEmitting = false;
    }

    /// <param name="shift">From where the emitter is to where it was at that time.</param>
    private Born Bear(double when, Vector3 shift)
    {
        var (position, direction) = Shape switch
        {
            EmitterShape.Sphere => FromSphere(MathF.Cbrt(Next())),
            EmitterShape.Shell => FromSphere(1),
            EmitterShape.Cone => FromDisc(Next(), MathF.Sqrt(Next())),
            EmitterShape.Ring => FromDisc(Rate > 0 ? bornSinceBegin * GoldenTurn : (float)bornSinceBegin / Burst, 1),
            EmitterShape.Box => (Extent * new Vector3(Either(), Either(), Either()), Vector3.UnitZ),
            EmitterShape.Mesh when ShapeMesh is { } mesh => FromMesh(mesh),
            _ => (Vector3.Zero, Vector3.UnitZ),
        };
        bornSinceBegin++;
        var scale = InWorld ? WorldScale : 1;
        if (InWorld)
            (position, direction) = (Owner.PointToWorld(position) + shift, Vector3.Transform(direction, Owner.Rotation));
        return new Born(when, Vary(Lifetime), position, direction, Vary(Speed) * scale, Vary(Size) * scale, Spin == 0 ? 0 : Either() * MathF.PI);
    }

    private (Vector3, Vector3) FromSphere(float away)
    {
        var height = Either();
        var (sine, cosine) = MathF.SinCos(Either() * MathF.PI);
        var across = MathF.Sqrt(1 - height * height);
        var direction = new Vector3(cosine * across, sine * across, height);
        return (direction * Extent.X * away, direction);
    }

    private (Vector3, Vector3) FromDisc(float turns, float away)
    {
        var (sine, cosine) = MathF.SinCos(turns * MathF.Tau);
        var (across, along) = MathF.SinCos(Angle * Angles.ToRadians * away);
        return (new Vector3(cosine, sine, 0) * Extent.X * away, new Vector3(cosine * across, sine * across, along));
    }

    private (Vector3, Vector3) FromMesh(Mesh mesh)
    {
        var (chosen, total) = ((Vector3.Zero, Vector3.UnitZ), 0f);
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var corner = mesh.Vertices[mesh.Indices[i]].Position;
            var (first, second) = (mesh.Vertices[mesh.Indices[i + 1]].Position - corner, mesh.Vertices[mesh.Indices[i + 2]].Position - corner);
            var normal = Vector3.Cross(first, second);

            // Each triangle takes over by its share of the area so far, which spreads the particles evenly.
            total += normal.Length();
            if (Next() * total < normal.Length())
                chosen = (corner + Vector3.Lerp(first, second, Next()) * MathF.Sqrt(Next()), Vector3.Normalize(normal));
        }
        return chosen;
    }

    private float Vary(float value) => value * (1 - Variety * Next());

    private float Either() => Next() * 2 - 1;

    /// <summary>From 0 up to 1, by hashing a counter.</summary>
    private float Next()
    {
        var bits = random += 0x9E3779B9;
        bits = (bits ^ bits >> 16) * 0x21F0AAAD;
        bits = (bits ^ bits >> 15) * 0x735A2D97;
        return (bits >> 8) / (float)(1 << 24);
    }

    /// <summary>How a particle began; all that it does later follows from it.</summary>
    private readonly record struct Born(double Time, float Life, Vector3 Position, Vector3 Direction, float Speed, float Size, float Turn);
}
