/*
 * Reads the triggers of a map's scene file once, in the constructor, and answers from them which
 * areas hold a place, whether it is near an area and whether a move leads from gate to gate. Each
 * of these answers rests on Shape.IsWithin. Without a scene file both lists are empty: At yields
 * nothing, IsWarp is false and IsNear is true.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Server;

/// <summary>Where the areas and gates of a map lie, by the triggers in its scene.</summary>
internal sealed class MapAreas
{
    private const float GateReach = 4;

    private readonly List<(AreaData Row, Shape Shape)> areas;
    private readonly List<Shape> gates;

    public MapAreas(Tables tables, string scenes, SceneData map)
    {
        var file = Path.Combine(scenes, map.SceneFileName + ".xml");
        var scene = File.Exists(file) ? XElement.Load(file) : new("Scene");
        gates = [.. scene.Descendants("WarpPortal").Select(static gate => new Shape(VectorIn(gate, "At"), default, GateReach))];
        // Each trigger needs a name of its own; a missing or repeated one throws.
        var shapes = scene.Descendants(nameof(AreaCollider)).ToDictionary(static trigger => trigger.Attribute("Name")!.Value, Shape.Read);
        // Rows without a trigger are dropped here, which is why IsNear finds no shape for them.
        areas = [.. from row in tables.Rows<AreaData>(map) where shapes.ContainsKey(row.ColliderGroupName) select (row, shapes[row.ColliderGroupName])];
    }

    public IEnumerable<AreaData> At(Pos3D place) => areas.Where(area => area.Shape.IsWithin(place, 0)).Select(static area => area.Row);

    /// <summary>An area whose trigger is not in the scene itself may be anywhere.</summary>
    public bool IsNear(int area, Pos3D place, float reach) => areas.Find(other => other.Row.ID == area).Shape?.IsWithin(place, reach) ?? true;

    /// <summary>From one gate to another.</summary>
    public bool IsWarp(Pos3D from, Pos3D to) => gates.Exists(gate => gate.IsWithin(from, 0)) && gates.Exists(gate => gate.IsWithin(to, 0));

    private static Vector3 VectorIn(XElement element, string name) => (element.Attribute(name)?.Value ?? "0 0 0").Replace(' ', ',').ToVector3();

    /// <param name="Radius">0 for a box.</param>
    private sealed record Shape(Vector3 Centre, Vector3 Extents, float Radius)
    {
        public static Shape Read(XElement trigger)
        {
            var collider = trigger.Element("Component")!;
            // Size is the full width, so a Size of 10 extends 5 to either side of the centre.
            return new(VectorIn(trigger, "At") + VectorIn(collider, "Center"), VectorIn(collider, "Size") / 2, collider.Attribute("Radius")?.Value.ToFloat() ?? 0);
        }

        /// <summary>Seen from above.</summary>
        public bool IsWithin(Pos3D place, float reach)
        {
            var (x, z) = (MathF.Abs(place.fX - Centre.X), MathF.Abs(place.fZ - Centre.Z));
            // Reach widens a box along each axis, so its corners stay square, but a circle by its
            // radius.
            return Radius > 0 ? float.Hypot(x, z) <= Radius + reach : x <= Extents.X + reach && z <= Extents.Z + reach;
        }
    }
}
