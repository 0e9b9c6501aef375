using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class ParticleEmitter
{
    private static readonly Texture Dot = MakeDot();

    /// <summary>Seconds of flight that a particle is drawn out over, as sparks are.</summary>
    public float Stretch;

    /// <summary>Particles lie across the emitter's +z and do not face the camera.</summary>
    public bool IsFlat;

    /// <summary>Draws them so much nearer to the camera, so that the body in which they are born does not hide them.</summary>
    public float Nearer;

    /// <summary>Columns and rows of the frames in the sprite, played row by row.</summary>
    public Vector2 Frames = Vector2.One;

    /// <summary>Frames a second; with 0 they play once over the life.</summary>
    public float FrameRate;

    /// <summary>Particles are lit meshes that point where they set out for, or tumble when they spin.</summary>
    public ParticleMesh Mesh;

    /// <summary>A <see cref="CanvasParticles"/> draws them.</summary>
    internal bool IsInCanvas { get; set; }

    internal override void AddTo(DrawList scene)
    {
        if (IsInCanvas || alive.Count == 0)
            return;

        if (Mesh == ParticleMesh.None)
            scene.Add(Fill(InWorld ? Matrix4x4.Identity : Owner.ToWorld, WorldScale));
        else
            AddMeshes(scene);
    }

    /// <summary>The particles as they are now.</summary>
    internal ParticleBuffer Fill(in Matrix4x4 place, float scale)
    {
        ResetBuffer(Dot);
        buffer.Nearer = Nearer * scale;
        var normal = IsFlat ? Owner.Forward : Vector3.Zero;
        foreach (ref readonly var born in CollectionsMarshal.AsSpan(alive))
        {
            var age = (float)(Time - born.Time);
            var part = age / born.Life;
            var (position, velocity) = Flight(born, age, place, scale);
            buffer.Add(new Particle
            {
                Position = position,
                Size = born.Size * SizeAt(part) * (InWorld ? 1 : scale),
                Turn = born.Turn + Spin * Angles.ToRadians * age,
                Stretch = velocity * Stretch,
                Normal = normal,
                Color = ColorAt(part),
                Uv = FrameAt(age, part),
            });
        }
        return buffer;
    }

    private void AddMeshes(DrawList scene)
    {
        var (place, scale) = (InWorld ? Matrix4x4.Identity : Owner.ToWorld, WorldScale);
        var (mesh, material) = (ParticleMeshes.Of(Mesh), ParticleMeshes.MaterialOf(glows: Glow > 0));
        foreach (ref readonly var born in CollectionsMarshal.AsSpan(alive))
        {
            var age = (float)(Time - born.Time);
            var part = age / born.Life;
            var size = born.Size * SizeAt(part) * (InWorld ? 1 : scale);
            if (size <= 0)
                continue;

            var turn = born.Turn + Spin * Angles.ToRadians * age;
            var rotation = Spin == 0
                ? Angles.Looking(Vector3.TransformNormal(born.Direction, place))
                : Quaternion.CreateFromYawPitchRoll(turn, turn * 0.7f, born.Turn);
            var pose = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(rotation);
            pose.Translation = Flight(born, age, place, scale).Position;
            ref var item = ref scene.Add(mesh, material, pose);
            (item.Layer, item.Color, item.CastsShadow) = (Owner.Layer, ColorAt(part), false);
        }
    }

    private (Vector3 Position, Vector3 Velocity) Flight(in Born born, float age, in Matrix4x4 place, float scale)
    {
        var kept = Drag > 0 ? MathF.Exp(-Drag * age) : 1;
        var position = born.Position + born.Direction * (born.Speed * (Drag > 0 ? (1 - kept) / Drag : age));
        var velocity = born.Direction * (born.Speed * kept);
        if (Orbit != 0 && !InWorld)
        {
            var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Orbit * Angles.ToRadians * age);
            position = Vector3.Transform(position, turn);
            velocity = Vector3.Transform(velocity, turn) + Vector3.Cross(Vector3.UnitZ, position) * (Orbit * Angles.ToRadians);
        }
        var fall = new Vector3(0, -Gravity * scale * age, 0);
        return (Vector3.Transform(position, place) + fall * (age / 2), Vector3.TransformNormal(velocity, place) + fall);
    }

    private Rect FrameAt(float age, float part)
    {
        var (columns, rows) = (Math.Max(1, (int)Frames.X), Math.Max(1, (int)Frames.Y));
        var count = columns * rows;
        var frame = FrameRate > 0 ? (int)(age * FrameRate) % count : Math.Min((int)(part * count), count - 1);
        var (row, column) = Math.DivRem(frame, columns);
        return new Rect((float)column / columns, (float)row / rows, 1f / columns, 1f / rows);
    }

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
}
