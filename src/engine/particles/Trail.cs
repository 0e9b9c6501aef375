using System.Numerics;

namespace Engine;

/// <summary>A ribbon along the way that its object has come. Colour and size over the life run from its head to its end.</summary>
public sealed class Trail : Emitter
{
    private const float ShortestStep = 0.03f;

    private readonly List<Point> points = [];

    /// <summary>Of a ribbon that faces the camera.</summary>
    public float Width = 0.2f;

    /// <summary>When given, the ribbon is the surface that the line from the object to this local point has swept, as a blade does.</summary>
    public Vector3 Tip;

    /// <summary>Seconds for which it is laid; 0 goes on until it is stopped.</summary>
    public float Duration;

    private protected override bool HasRemains => points.Count > 0;

    public override void Clear() => points.Clear();

    internal override void AddTo(DrawList scene)
    {
        if (points.Count < 2)
            return;

        ResetBuffer();
        var width = Width * WorldScale;
        (MeshVertex Base, MeshVertex Tip) before = default;
        for (var i = 0; i < points.Count; i++)
        {
            var point = points[i];
            var part = (float)(Time - point.Time) / Lifetime;
            var position = point.Position;
            if (part > 1 && i + 1 < points.Count)
            {
                // The end moves on between two points, or it would jump at a low frame rate.
                position = Vector3.Lerp(position, points[i + 1].Position, (float)((Time - Lifetime - point.Time) / (points[i + 1].Time - point.Time)));
            }
            part = Math.Min(part, 1);
            if (Tip == Vector3.Zero)
            {
                buffer.Add(new RibbonPoint(position, width * SizeAt(part), ColorAt(part), part));
                continue;
            }

            var (color, tip) = (ColorAt(part).ToRgba32(), position + point.Blade);
            (MeshVertex Base, MeshVertex Tip) here = (
                new() { Position = tip - point.Blade * SizeAt(part), Uv = new(part, 0.98f), Color = color },
                new() { Position = tip, Uv = new(part, 0.02f), Color = color });
            if (i > 0)
                buffer.AddQuad(before.Base, here.Base, here.Tip, before.Tip);
            before = here;
        }
        scene.Add(buffer);
    }

    private protected override void Begin() => points.Clear();

    private protected override void Live(float seconds)
    {
        if (Duration > 0 && Time > Began + Duration)
            IsEmitting = false;
        if (IsEmitting && Time >= Began && seconds > 0)
            Lay(new(Time, Owner.Position, Vector3.TransformNormal(Tip, Owner.ToWorld)));
        while (points.Count > 0 && Time - points[Math.Min(1, points.Count - 1)].Time >= Lifetime)
            points.RemoveAt(0);
    }

    private void Lay(Point point)
    {
        if (points.Count == 0 || Vector3.Distance(points[^1].Position + points[^1].Blade, point.Position + point.Blade) >= ShortestStep)
            points.Add(point);
    }

    private readonly record struct Point(double Time, Vector3 Position, Vector3 Blade);
}
