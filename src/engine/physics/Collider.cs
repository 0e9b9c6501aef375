using System.Numerics;

namespace Engine;

/// <summary>
/// Gives its object a body that queries hit, in the object's layer. A trigger is passed through and tells who enters and
/// leaves it; switching a collider off and on makes it enter anew.
/// </summary>
public abstract class Collider : Component
{
    private Vector3 center;
    private bool isTrigger;

    /// <summary>The middle of the body, in the object's own space.</summary>
    [Stored, Optional]
    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    [Stored, Optional]
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value)
                return;

            isTrigger = value;
            World?.Encounters.ChangeKind(this);
        }
    }

    /// <summary>The physics that it takes part in; missing while it is switched off.</summary>
    internal PhysicsSystem? World { get; private set; }

    /// <summary>Counts how often it was switched on, to tell what happened to an earlier stay.</summary>
    internal int Stay { get; private set; }

    /// <summary>Its place in the tree of all colliders; −1 until it was placed.</summary>
    internal int Leaf { get; set; } = -1;

    /// <summary>It moved or changed since the last query.</summary>
    internal bool IsStale { get; set; }

    /// <summary>What it touches now, as of the last fixed step.</summary>
    internal List<Meeting> Meetings { get; } = [];

    /// <summary>It moved or changed since the last fixed step.</summary>
    internal bool IsChanged { get; set; }

    /// <summary>The next fixed step reports its triggers again.</summary>
    internal bool MeetsAgain { get; set; }

    /// <summary>The last search that came across it.</summary>
    internal int LastSearch { get; set; }

    internal abstract Extent Extent { get; }

    /// <summary>The upright box around it, in the world.</summary>
    public Bounds Bounds => new(Extent.Center, Extent.Half);

    /// <summary>
    /// In the next fixed step the triggers that it stands in hear again that it entered, and those that it was moved out of hear
    /// that it left. Switched off and on, it would leave those silently.
    /// </summary>
    public void MeetAgain()
    {
        MeetsAgain = true;
        Update();
    }

    protected internal override void WhenEnabled()
    {
        World = PhysicsSystem.Running;
        if (World is null)
            return;

        Stay++;
        Owner.Moved += Update;
        Update();
    }

    protected internal override void WhenDisabled()
    {
        if (World is null)
            return;

        Owner.Moved -= Update;
        World.Remove(this);
        World = null;
    }

    /// <summary>Works out where its body is now.</summary>
    internal abstract void Place();

    internal abstract bool Meets(in Convex body);

    internal abstract bool Meets(Collider other);

    /// <summary>Where a line with a radius touches it first on its way.</summary>
    internal abstract bool Stops(in Convex line, Vector3 direction, float distance, out Contact contact);

    internal abstract bool IsEntered(Vector3 origin, Vector3 direction, float distance, out Contact contact);

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Update();
    }

    private void Update() => World?.Update(this);
}
