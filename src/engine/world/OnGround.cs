using System.Numerics;

namespace Engine;

/// <summary>
/// Puts its object onto the ground when it appears; its own height counts from there. So the ground of a map may change
/// without all that stands on it.
/// </summary>
public sealed class OnGround : Component
{
    private const float Highest = 1000;

    /// <summary>The layer of what counts as ground.</summary>
    public string Ground = "Map";

    protected internal override void WhenCreated()
    {
        var place = Owner.Position;
        var layer = Layers.IndexOf(Ground);
        if (layer >= 0 && Physics.CastRay(place with { Y = Highest }, -Vector3.UnitY, Highest * 2, 1 << layer, out CastHit ground))
            Owner.Position = ground.Point with { Y = ground.Point.Y + place.Y };
    }
}
