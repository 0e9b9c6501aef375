using System.Numerics;

namespace Engine;

/// <summary>Decides where its object stands below the parent, in place of the object's own local position.</summary>
public abstract class Placement : Component
{
    public abstract Vector3 LocalPosition { get; set; }

    /// <summary>The object or one above it was moved, turned, scaled, resized or put elsewhere.</summary>
    protected internal virtual void WhenMoved() { }
}
