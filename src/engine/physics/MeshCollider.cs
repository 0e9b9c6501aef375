/*
 * Lets a surface of triangles take part in overlap tests and casts. The mesh keeps its triangles
 * in its own space with a tree of their boxes, and the collider adds where they stand in the
 * world. A query carries its box and way into mesh space to walk the tree, then carries each
 * candidate triangle into world space for the exact test. Queries read the matrices that Place has
 * set, so Place must run after a move and before them, as PhysicsSystem.Refresh sees to.
 */
using System.Numerics;

namespace Engine;

/// <summary>Triangles for colliders, found quickly by place. Shared by all colliders that stand for the same thing.</summary>
public sealed class ColliderMesh
{
    private readonly Vector3[] points;
    private readonly int[] corners;

    /// <param name="points">Places in the object's own space.</param>
    /// <param name="corners">Three places in <paramref name="points"/> for each triangle.</param>
    public ColliderMesh(Vector3[] points, int[] corners)
    {
        if (corners.Length % 3 != 0 || Array.Exists(corners, corner => corner < 0 || corner >= points.Length))
            throw new ArgumentException("corners must name existing points, three for each triangle", nameof(corners));

        this.points = points;
        this.corners = corners;
        var (triangles, extents) = (new int[corners.Length / 3], new Extent[corners.Length / 3]);
        for (var i = 0; i < triangles.Length; i++)
        {
            // A triangle is known by the index of its first corner: the third one is 6 and owns
            // corners 6, 7 and 8. The tree hands out these numbers and Triangle takes them.
            var first = triangles[i] = i * 3;
            extents[i] = Extent.Around(points[corners[first]], points[corners[first + 1]]).With(points[corners[first + 2]]);
            Extent = i == 0 ? extents[i] : Extent.With(extents[i]);
        }
        // The tree keeps both arrays and splits its branches only when a search reaches them, so a
        // query also writes to the shared mesh.
        Tree.Fill(triangles, extents);
    }

    internal ExtentTree<int> Tree { get; } = new(margin: 0.001f);
    internal Extent Extent { get; }

    internal Convex Triangle(int first, in Matrix4x4 toWorld) => Convex.Triangle(
        Vector3.Transform(points[corners[first]], toWorld),
        Vector3.Transform(points[corners[first + 1]], toWorld),
        Vector3.Transform(points[corners[first + 2]], toWorld));
}

/// <summary>The surface of a mesh, hit from both sides: ground, walls, rocks. It is hollow, so a trigger is better made of boxes.</summary>
public sealed class MeshCollider : Collider
{
    private ColliderMesh? mesh;
    private Matrix4x4 toWorld, fromWorld;
    private Extent extent;

    [Stored, Optional]
    public ColliderMesh? Mesh
    {
        get => mesh;
        set => Change(ref mesh, value);
    }

    internal override Extent Extent => extent;

    internal override void Place()
    {
        // Center comes first in the product, so it counts in the owner's space and is turned and
        // scaled with the owner.
        toWorld = Matrix4x4.CreateTranslation(Center) * Owner.ToWorld;
        // Nothing is found in a mesh that is flat from all sides.
        if (!Matrix4x4.Invert(toWorld, out fromWorld))
            fromWorld = Matrix4x4.CreateTranslation(new(float.MaxValue));
        extent = mesh?.Extent.Transformed(toWorld) ?? new(Owner.Position, Owner.Position);
    }

    internal override bool Meets(in Convex body)
    {
        foreach (var triangle in Near(body.Extent, Vector3.Zero))
        {
            if (mesh!.Triangle(triangle, toWorld).Meets(body))
                return true;
        }
        return false;
    }

    internal override bool Meets(Collider other)
    {
        // The other collider tests each triangle in its own manner; if it is a mesh too, it
        // searches its own tree once for each triangle near it.
        foreach (var triangle in Near(other.Extent, Vector3.Zero))
        {
            if (other.Meets(mesh!.Triangle(triangle, toWorld)))
                return true;
        }
        return false;
    }

    internal override bool Stops(in Convex line, Vector3 direction, float distance, out Contact contact)
    {
        // Starting at infinity lets the first hit win, and makes the last comparison fail when
        // nothing was met.
        contact = new(default, default, float.PositiveInfinity);
        foreach (var triangle in Near(line.Extent, direction * distance))
        {
            if (mesh!.Triangle(triangle, toWorld).Stops(line, direction, distance, out var met) && met.Distance < contact.Distance)
                contact = met;
        }
        return contact.Distance <= distance;
    }

    internal override bool IsEntered(Vector3 origin, Vector3 direction, float distance, out Contact contact)
    {
        contact = new(default, default, float.PositiveInfinity);
        foreach (var triangle in Near(new(origin, origin), direction * distance))
        {
            if (mesh!.Triangle(triangle, toWorld).IsEntered(origin, direction, distance, out var met) && met.Distance < contact.Distance)
                contact = met;
        }
        return contact.Distance <= distance;
    }

    /// <summary>
    /// The way is carried without the translation, as it is a difference and not a place. Its
    /// fractions stay the same under scale: halfway along 10 units is halfway along the 5 that
    /// remain in a mesh scaled by 2. A default walk has an empty stack and ends before it touches a
    /// tree.
    /// </summary>
    private ExtentTree<int>.Walk Near(in Extent box, Vector3 way) =>
        mesh is null ? default : mesh.Tree.Along(box.Transformed(fromWorld), Vector3.TransformNormal(way, fromWorld));
}
