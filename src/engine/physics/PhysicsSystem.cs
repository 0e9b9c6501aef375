using System.Numerics;

namespace Engine;

/// <summary>Keeps the colliders of a host in order of place, and reports in each fixed step who met whom.</summary>
public sealed class PhysicsSystem : HostSystem<PhysicsSystem>
{
    private readonly List<Collider> stale = [];

    public PhysicsSystem() => Encounters = new(Tree);

    /// <summary>Whether queries report triggers too.</summary>
    public bool HitsTriggers { get; set; } = true;

    internal ExtentTree<Collider> Tree { get; } = new(margin: 0.2f);
    internal Encounters Encounters { get; }

    public override void FixedStep()
    {
        Refresh();
        Encounters.Step();
    }

    internal void Update(Collider collider)
    {
        Encounters.LookAgain(collider);
        if (collider.IsStale)
            return;

        collider.IsStale = true;
        stale.Add(collider);
    }

    internal void Remove(Collider collider)
    {
        Encounters.Forget(collider);
        TakeOut(collider);
    }

    /// <summary>Puts those that moved into their places; each query begins with it, so it sees what was moved just before.</summary>
    internal void Refresh()
    {
        foreach (var collider in stale)
        {
            collider.IsStale = false;
            if (collider.World != this)
                continue;

            collider.Place();
            if (collider.Extent.IsNowhere)
                TakeOut(collider);
            else if (collider.Leaf < 0)
                collider.Leaf = Tree.Add(collider, collider.Extent);
            else
                Tree.Move(collider.Leaf, collider.Extent);
        }
        stale.Clear();
    }

    private void TakeOut(Collider collider)
    {
        if (collider.Leaf >= 0)
            Tree.Remove(collider.Leaf);
        collider.Leaf = -1;
    }

    /// <summary>The nearest solid thing in the way of an upright capsule as large as the collider; what it stands in already does not count.</summary>
    internal bool IsBlocked(Collider collider, Vector3 direction, float distance, out Contact nearest)
    {
        Refresh();
        var (middle, half) = (collider.Extent.Center, collider.Extent.Half);
        var radius = MathF.Min(half.Y, MathF.Min(half.X, half.Z));
        var end = new Vector3(0, half.Y - radius, 0);
        var line = Convex.Line(middle - end, middle + end, radius);
        nearest = new(default, default, float.PositiveInfinity);
        foreach (var other in Tree.Along(line.Extent, direction * distance))
        {
            if (other.IsTrigger || other.Owner == collider.Owner || !other.Stops(line, direction, distance, out var contact))
                continue;
            if (contact.Distance > 0 && contact.Distance < nearest.Distance && !other.Owner.IsGoing)
                nearest = contact;
        }
        return nearest.Distance <= distance;
    }
}
