/*
 * Describes water, its waves and bridges, and gives a land its shores. ShoreAt is the measure that
 * the ground, plants and paving also go by: HeightAt sinks the bed with it, and SaveWater then
 * lays a surface wherever the ground is below WaterLevel. PlantShores strews stones and floating
 * things by the same two measures. Build returns a bridge's frame but also fills the caller's
 * decks and the shared solids, so it must run before Save writes the ground and the solid model.
 * Without Waters, ShoreAt gives 1000 and no water is saved.
 */
using System.Text.Json.Nodes;

namespace Modeller;

/// <summary>A river along its points, or with few of them a pool.</summary>
public sealed record Water(float HalfWidth, params Vector2[] Course);

/// <param name="Speed">Of two layers of waves, in twentieths of a metre a second.</param>
/// <param name="Scale">Waves repeat this often in each metre.</param>
public sealed record Waves(string Shading, Vector4 Speed, float Scale)
{
    public static Waves OfWater { get; } = new("MirrorWater", new(9, 4.5f, -16, -7), 0.063f);
    public static Waves OfLava { get; } = new("Lava", new(1.5f, -4, 20, 12), 0.11f);

    /// <summary>
    /// The name decides the alpha mode, so it must stay "Lava" in both places. Water needs BLEND
    /// for the alpha that SaveWater puts in its corners; OPAQUE ignores alpha.
    /// </summary>
    public JsonObject ToMaterial() => new()
    {
        ["name"] = Shading,
        ["alphaMode"] = Shading == "Lava" ? "OPAQUE" : "BLEND",
        ["extras"] = new JsonObject
        {
            ["Shading"] = Shading,
            ["Values"] = new JsonObject { ["WaveSpeed"] = new JsonArray(Speed.X, Speed.Y, Speed.Z, Speed.W), ["_WaveScale"] = new JsonArray(Scale) },
        },
    };
}

/// <summary>Both ends lie on dry land.</summary>
public readonly record struct Bridge(Vector2 From, Vector2 To, bool IsTimber = false);

public sealed partial class Land
{
    /// <summary>The ground begins to fall this far from the water.</summary>
    private const float Bank = 1.8f;
    /// <summary>
    /// How far the bed lies below WaterLevel. HeightAt gets halfway there at the shoreline and all
    /// the way 1.8 metres inside it, so narrow waters stay shallower.
    /// </summary>
    private const float Depth = 0.9f;

    public Water[] Waters { get; init; } = [];
    /// <summary>
    /// WaveAt keeps open ground half a metre above this; the default is so low that it changes
    /// nothing.
    /// </summary>
    public float WaterLevel { get; init; } = -100;
    public bool IsLava { get; init; }

    /// <summary>How far shores wander from their course; canals have 0.</summary>
    public float Meander { get; init; } = 1.3f;
    public Bridge[] Bridges { get; init; } = [];

    /// <summary>What lies on the shores, if anything, and what floats, each by a seed.</summary>
    public Func<Look, int, Shape>? Stones { get; init; }
    public Func<Look, int, Shape> Floats { get; init; } = Props.Lilies;

    /// <summary>Metres to the nearest water; below 0 within it.</summary>
    private float ShoreAt(Vector2 place) => Waters.Length == 0
        ? 1000
        : Waters.Min(water => DistanceToLine(place, water.Course) - water.HalfWidth) + Noise.At(place.X / 6, place.Y / 6, seed + 80) * Meander;

    /// <summary>Its own model, level with its object: a river or lake is one surface that moves and mirrors.</summary>
    private void SaveWater(string folder)
    {
        if (Waters.Length == 0)
            return;

        // A square stays if even one corner is under water, so the surface runs on into the bank
        // and the ground hides its jagged edge. Corners have Y 0, so the test has to ask HeightAt
        // again.
        var surface = Grid(
            (x, z) =>
            {
                // Goes from 0 at 0.26 metres outside the shoreline to 1 at 2.34 metres within it.
                var inner = Smooth(0.1f - ShoreAt(new(x, z)) / 2.6f);
                var ripple = Noise.At(x / 2.1f, z / 2.9f, seed + 84) * (IsLava ? 0.5f : 0.2f);
                var color = Color.Mix(look.Water.Shallow, look.Water.Deep, Math.Clamp(inner * 0.85f + ripple, 0, 1));
                // Alpha is 0.25 where ground and water meet, 0.625 at half of Depth and 1 at full
                // Depth. It reaches 0 where the ground stands 0.3 metres above the water.
                return new(new(x, 0, z), color with { A = Math.Clamp(0.25f + 0.75f * (WaterLevel - HeightAt(x, z)) / Depth, 0, 1) });
            },
            point => HeightAt(point.X, point.Z) < WaterLevel);
        var water = new GlbWriter { Waves = IsLava ? Waves.OfLava : Waves.OfWater };
        AddPieces(water, "Water", surface);
        water.Save(Path.Combine(folder, "Water.glb"));
    }

    private void PlantShores(GlbWriter around, Random chance)
    {
        if (Waters.Length == 0)
            return;

        // Without Stones the array is empty and the shores stay bare, while floats are still
        // placed.
        var (stones, floats) = (Stones is null ? [] : Several(Stones), Several(Floats));
        for (var i = 0; i < 5000; i++)
        {
            var place = (new Vector2(chance.NextSingle(), chance.NextSingle()) * 2 - Vector2.One) * Reach;
            // Drawn before any test, so a moved road changes no later try. Next(3) has to match
            // the three meshes that Several makes.
            var (number, turn, size) = (chance.Next(3), chance.NextSingle() * 360, 0.7f + chance.NextSingle() * 0.6f);
            if (RoadAt(place) < 3.8f)
                continue;

            var ground = OnGround(place);
            // The inner braces matter: without them the else would belong to the check for stones,
            // and nothing would float.
            if (ShoreAt(place) is > -0.3f and < 1.1f)
            {
                if (stones.Length > 0)
                    around.Place(stones[number], ground, turn, size);
            }
            else if (ground.Y < WaterLevel - 0.5f && i % 4 == 0)
                around.Place(floats[number], ground with { Y = WaterLevel }, turn, size);
        }

        int[] Several(Func<Look, int, Shape> make) => [.. Enumerable.Range(0, 3).Select(number => around.AddMesh("Shore", make(look, seed + number)))];
    }

    /// <summary>Adds the deck, which is ground to walk on, to <paramref name="decks"/>.</summary>
    /// <returns>Rails and piers.</returns>
    private Shape Build(Bridge bridge, Shape decks)
    {
        const float HalfWidth = 2.5f;
        var (from, to) = (OnGround(bridge.From), OnGround(bridge.To));
        var way = bridge.To - bridge.From;
        // A way of 10.3 metres gives 20 planks of 0.515 each, as At divides the whole way by their
        // number. Under half a metre there are none, and nothing is built.
        var (planks, turn) = ((int)(way.Length() / 0.5f), MathF.Atan2(way.X, way.Y) * Angles.ToDegrees);
        var right = Vector3.Normalize(new(way.Y, 0, -way.X)) * HalfWidth;
        var surface = bridge.IsTimber ? Color.Mix(look.Timber, look.Plaster, 0.3f) : look.StoneTop;
        var frame = new Shape();
        for (var i = 0; i < planks; i++)
        {
            var (near, far) = (At(i), At(i + 1));
            var color = Props.Darker(surface, 0.8f + i % 2 * 0.1f + Noise.Hash(i, 0, 0, seed) * 0.1f);
            // The corners go round as those of the ground do, so the deck faces up.
            decks.Quad(new(near - right, color), new(near + right, color), new(far + right, color), new(far - right, color));

            // Negative while the deck climbs, which lifts the far end of the rail.
            var pitch = MathF.Atan2(near.Y - far.Y, 0.5f) * Angles.ToDegrees;
            foreach (var edge in (Vector3[])[(near + far) / 2 - right, (near + far) / 2 + right])
            {
                frame.Add(Rail(isPost: i % 4 == 0 || i == planks - 1, pitch).Turn(0, turn, 0).Move(edge));
                // At 0.6 long on planks of about 0.5, the blocks overlap and leave no gap to slip
                // through.
                solids.Add(Shape.Block(0.4f, 1, 0.6f, Color.White).Turn(0, turn, 0).Move(edge));
            }
        }
        return frame;

        // An arch over the line between both ends: 0.07 above it at either end, 0.77 in the
        // middle.
        Vector3 At(int plank) => Vector3.Lerp(from, to, (float)plank / planks) + new Vector3(0, 0.07f + MathF.Sin(plank * MathF.PI / planks) * 0.7f, 0);

        Shape Rail(bool isPost, float pitch)
        {
            var rail = bridge.IsTimber
                ? Shape.Block(0.1f, 0.1f, 0.56f, surface).Move(0, 0.8f, 0).Add(Shape.Block(0.2f, 0.3f, 0.56f, look.Timber).Move(0, -0.22f, 0))
                : Shape.Block(0.4f, 1.2f, 0.56f, look.Stone).Move(0, -0.55f, 0);
            // Tilted before the post is joined on, so rails follow the arch while posts stay
            // upright.
            rail.Turn(pitch, 0, 0);
            if (!isPost)
                return rail;
            return rail.Add((bridge.IsTimber ? Shape.Block(0.22f, 4.1f, 0.22f, look.Timber) : Shape.Block(0.66f, 3.95f, 0.66f, look.StoneTop, 0.9f)).Move(0, -3, 0).Shade(-2, 0.8f));
        }
    }
}
