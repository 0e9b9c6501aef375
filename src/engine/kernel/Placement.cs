using System.Numerics;

namespace Engine;

/// <summary>Decides where its object stands below the parent, in place of the object's own local position.</summary>
public abstract class Placement : Component
{
    public abstract Vector3 LocalPosition { get; set; }
}
