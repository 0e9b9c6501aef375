/*
 * Draws translucent shapes where attacks hit: a box, a sphere or an extruded ring sector. The
 * static Create methods check the options and hand a mesh, a pose and a colour to the shared Show,
 * which makes the renderer component on first use and takes a marker from its pool. EachFrame then
 * counts each marker's seconds down and hides it at zero, which also frees it for a later Show.
 * Show relies on its callers to have checked that GameApp.instance exists.
 */
using System.Numerics;
using Engine;

/// <summary>Shows the areas of attacks for a moment, while <see cref="GameApp.OptionCollection_Skill.m_VisibleAttackBounds"/> is on.</summary>
public abstract class DamageAreaRenderer<TSelf> : Component where TSelf : DamageAreaRenderer<TSelf>
{
    /// <summary>
    /// A static field of a generic class exists once for each TSelf, so cubes, spheres and arcs
    /// have separate renderers and pools.
    /// </summary>
    private static TSelf? m_Renderer;

    /// <summary>A marker with no seconds left is free.</summary>
    private readonly List<(MeshVisual Marker, float Seconds)> m_Pool = [];

    private protected static bool IsOn => GameApp.instance is var app && app.Exists() && app.m_SkillOption.m_VisibleAttackBounds;

    /// <param name="seconds">0 or less takes the option's time.</param>
    private protected static void Show(string rootName, Mesh mesh, Vector3 position, Quaternion rotation, Vector3 scale, Color color, float seconds)
    {
        var app = GameApp.instance;
        if (!m_Renderer.Exists())
            m_Renderer = new SceneObject(rootName, app.Owner).Add<TSelf>();

        var marker = m_Renderer.Take(seconds > 0 ? seconds : app.m_SkillOption.m_VisibleAttackBoundsTime);
        (marker.Owner.Position, marker.Owner.LocalRotation, marker.Owner.LocalScale, marker.Owner.Active) = (position, rotation, scale, true);
        marker.Show(mesh, new Material { Shading = Shading.Unlit, Blending = Blending.Transparent, DoubleSided = true, Color = color });
    }

    protected override void EachFrame()
    {
        for (var i = 0; i < m_Pool.Count; i++)
        {
            var (marker, seconds) = m_Pool[i];
            // The entry is a tuple value, so the new time has to be written back. With 0.02 left
            // and a frame of 0.03 it is held at 0, and the next line hides the marker.
            m_Pool[i] = (marker, Math.Max(0, seconds - Clock.Delta));
            marker.Owner.Active = m_Pool[i].Seconds > 0;
        }
    }

    private MeshVisual Take(float seconds)
    {
        var free = m_Pool.FindIndex(static entry => entry.Seconds <= 0);
        if (free >= 0)
            return (m_Pool[free] = (m_Pool[free].Marker, seconds)).Marker;

        // The pool grows when all its markers are busy, and it does not shrink.
        m_Pool.Add((new SceneObject("Marker", Owner).Add<MeshVisual>(), seconds));
        return m_Pool[^1].Marker;
    }
}

public sealed class DamageCubeRenderer : DamageAreaRenderer<DamageCubeRenderer>
{
    private static readonly Mesh Cube = Primitives.Box();

    public static void Create(Vector3 center, Vector3 bounds, Quaternion rotation, Color color, float time = 0)
    {
        if (IsOn && !GameAppPrePlay.IsPrePlay)
            Show("DamageCubePool", Cube, center, rotation, bounds, color, time);
    }
}

public sealed class DamageSphereRenderer : DamageAreaRenderer<DamageSphereRenderer>
{
    private static readonly Mesh Sphere = Primitives.Sphere();

    public static void Create(Vector3 position, float radius, Color color, float time = 0)
    {
        // The scale is the diameter: a radius of 1.5 gives 3 on each axis.
        if (IsOn && !GameAppPrePlay.IsPrePlay)
            Show("DamageSpherePool", Sphere, position, Quaternion.Identity, new(radius * 2), color, time);
    }

    /// <summary>What a projectile hits with, while <see cref="GameApp.OptionCollection_Skill.m_VisibleProjectileCollider"/> is on.</summary>
    public static void CreateForProjectile(LivingObject attacker, Vector3 position, float radius)
    {
        // Has its own option and its own time, and does not depend on IsOn, but shares the pool of
        // the damage spheres.
        if (GameApp.instance is var app && app.Exists() && app.m_SkillOption.m_VisibleProjectileCollider)
            Show("DamageSpherePool", Sphere, position, Quaternion.Identity, new(radius * 2), DamageArcRenderer.ColorOf(attacker), app.m_SkillOption.m_VisibleProjectileColliderTime);
    }
}

public sealed class DamageArcRenderer : DamageAreaRenderer<DamageArcRenderer>
{
    private const int Segments = 60;

    // Where each ring of vertices begins.
    private const int OuterBottom = 0;
    /// <summary>
    /// Sixty segments have 61 edges, so the rings begin at 0, 61, 122 and 183.
    /// </summary>
    private const int InnerBottom = Segments + 1;
    private const int OuterTop = InnerBottom * 2;
    private const int InnerTop = InnerBottom * 3;

    /// <summary>Shows a ring sector of so many degrees, centred <paramref name="rotateAngle"/> degrees from the owner's facing.</summary>
    public static void Create(
        LivingObject owner,
        Vector3 position,
        float damageAngle,
        float rotateAngle,
        float innerRadius,
        float outerRadius,
        float height,
        bool allowUserColliderOffset)
    {
        if (!IsOn)
            return;

        var facing = owner.Owner.Rotation;
        var ahead = allowUserColliderOffset ? owner.Owner.Forward * owner.Controllers.BController.m_colliderRadius : Vector3.Zero;
        var mesh = new Mesh(GetArcVertexTotal(facing, damageAngle, innerRadius, outerRadius, height), GetArcTriangles(damageAngle));
        // The mesh sweeps from 0 to damageAngle, so turning it back by half centres it: 90 degrees
        // at a rotateAngle of 30 start at -15 and end at 75. The facing is already in the
        // vertices, and so are the sizes, hence the scale of one.
        Show("TestDonutsMesh", mesh, position + ahead, Angles.ToRotation(new(0, rotateAngle - damageAngle / 2, 0)), Vector3.One, ColorOf(owner), 0);
    }

    public static Color ColorOf(LivingObject owner) =>
        owner.LivingObjectType == LivingObjectTypes.Monster ? new(0.5f, 1, 0.1f, 0.2f) : new(1, 0.5f, 0.1f, 0.2f);

    private static MeshVertex[] GetArcVertexTotal(Quaternion facing, float angle, float innerRadius, float outerRadius, float height)
    {
        var vertices = new MeshVertex[InnerBottom * 4];
        // The last edge is included; with an angle of 90, edge 30 lies at 30 * 90 / 60 = 45
        // degrees.
        for (var i = 0; i <= Segments; i++)
        {
            var turn = facing * Angles.ToRotation(new(0, i * angle / Segments, 0));
            (vertices[OuterBottom + i], vertices[InnerBottom + i]) = (Vertex(0, outerRadius), Vertex(0, innerRadius));
            (vertices[OuterTop + i], vertices[InnerTop + i]) = (Vertex(height, outerRadius), Vertex(height, innerRadius));

            MeshVertex Vertex(float up, float radius) => new() { Position = Vector3.Transform(new Vector3(0, up, radius), turn), Color = uint.MaxValue };
        }
        return vertices;
    }

    private static int[] GetArcTriangles(float angle)
    {
        var indices = new List<int>();
        for (var i = 0; i < Segments; i++)
            AddSegment(i, i + 1);
        // A full circle has no ends, so edge 60 is joined to edge 0. Anything less is closed by a
        // flat wall at each end.
        if (angle >= 360)
        {
            AddSegment(Segments, 0);
        }
        else
        {
            AddQuad(OuterBottom, OuterTop, InnerTop, InnerBottom);
            AddQuad(OuterBottom + Segments, InnerBottom + Segments, InnerTop + Segments, OuterTop + Segments);
        }
        return [.. indices];

        void AddSegment(int from, int to)
        {
            AddQuad(OuterBottom + from, InnerBottom + from, InnerBottom + to, OuterBottom + to);
            AddQuad(InnerBottom + from, InnerTop + from, InnerTop + to, InnerBottom + to);
            AddQuad(OuterTop + from, OuterTop + to, InnerTop + to, InnerTop + from);
            AddQuad(OuterBottom + from, OuterBottom + to, OuterTop + to, OuterTop + from);
        }

        // Splits a quad into the triangles abc and acd, so the corners must be given in order
        // round its edge.
        void AddQuad(int a, int b, int c, int d) => indices.AddRange([a, b, c, a, c, d]);
    }
}
