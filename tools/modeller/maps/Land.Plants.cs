namespace Modeller;

public sealed partial class Land
{
    /// <summary>Shares of the look's leaves among the trees.</summary>
    public required float[] Leaves { get; init; }

    /// <summary>By the kind of leaves, a seed, and whether it is only seen from far.</summary>
    public required Func<Look, int, int, bool, Shape> Tree { get; init; }
    public Func<Look, int, int, Shape> Bush { get; init; } = Props.Bush;
    public Func<Look, int, Shape> Rock { get; init; } = static (look, seed) => Props.Rock(look, seed);

    /// <summary>How thick groves and the woods around are, up to 1.</summary>
    public float Woods { get; init; } = 1;

    /// <summary>Shares of the open ground that have a tree, and a rock.</summary>
    public float LoneTrees { get; init; }
    public float Rocks { get; init; } = 0.05f;

    /// <summary>Metres from the middle of a tree, bush or rock to where it meets the ground.</summary>
    private const float Foot = 0.7f;

    /// <summary>Trees, bushes and rocks, thicker towards the hills, none on the ways. A few of each kind are seen in many places.</summary>
    private void Grow(GlbWriter within, GlbWriter around, Random chance)
    {
        foreach (var building in Buildings)
            shadows.Add((building with { Radius = building.Radius * 1.05f }, 0.35f));

        var kinds = Enumerable.Range(0, Leaves.Length).ToArray();
        var trees = Array.ConvertAll(kinds, kind => Several(5, number => Tree(look, kind, number, false)));
        var farTrees = Array.ConvertAll(kinds, kind => Several(3, number => Tree(look, kind, number, true)));
        var bushes = Array.ConvertAll(kinds, kind => Several(2, number => Bush(look, kind, number)));
        var rocks = Several(5, number => Rock(look, number));

        for (var x = -Half.X + 3; x < Half.X - 3; x += 4.4f)
        {
            for (var z = -Half.Y + 3; z < Half.Y - 3; z += 4.4f)
            {
                var place = new Vector2(x + chance.NextSingle() * 3.6f, z + chance.NextSingle() * 3.6f);
                var (roll, kind, size) = (chance.NextSingle(), KindFor(chance.NextSingle()), chance.NextSingle());
                if (Room(place) < 2.4f)
                    continue;

                var beyond = Beyond(place);
                var isFar = beyond > 63;
                var grove = Noise.Hills(place.X / 19, place.Y / 19, seed + 40);
                var density = (Math.Clamp((beyond - 36) / 16, 0, 0.85f) + Math.Clamp(grove * 1.6f - 0.35f, 0, 0.6f)) * Woods + LoneTrees;
                if (roll < density)
                    Put(isFar ? farTrees[kind] : trees[kind], place, 0.85f + size * 0.5f, isFar ? 0 : 2.6f, solid: 0.35f);
                else if (roll < density + Rocks)
                    Put(rocks, place, 0.7f + size * 1.3f, 1.3f, solid: 0.8f);
                else if (roll < density + Rocks + 0.11f && !isFar)
                    Put(bushes[kind], place, 0.8f + size * 0.5f, 1.1f);
            }
        }

        int[] Several(int count, Func<int, Shape> make) => [.. Enumerable.Range(0, count).Select(number =>
        {
            var shape = make(seed + number * 7);
            around.AddMesh("Plant", shape);
            return within.AddMesh("Plant", shape);
        })];

        int KindFor(float left)
        {
            var kind = 0;
            for (; kind < Leaves.Length - 1 && left > Leaves[kind]; kind++)
                left -= Leaves[kind];
            return kind;
        }

        void Put(int[] meshes, Vector2 place, float scale, float shadow, float solid = 0)
        {
            // Chance is drawn first, so that a new row of a table moves no other plant.
            var (mesh, turn, ground) = (meshes[chance.Next(meshes.Length)], chance.NextSingle() * 360, OnGround(place));
            if (Places.Any(taken => taken.DistanceTo(place) < solid * scale))
                return;

            // On a slope the lower side would hang in the air.
            var normal = NormalAt(place);
            var slope = MathF.Min(new Vector2(normal.X, normal.Z).Length() / normal.Y, 1.5f);
            (Beyond(place) < 43 ? within : around).Place(mesh, ground - new Vector3(0, Foot * scale * slope, 0), turn, scale);
            if (shadow > 0)
                shadows.Add((new(place.X, place.Y, shadow), 0.42f));
            if (solid > 0 && Beyond(place) < Edge + 2)
                solids.Add(Shape.Block(solid * scale * 2, 3, solid * scale * 2, Color.White).Move(ground - new Vector3(0, 0.5f, 0)));
        }
    }

    /// <summary>Metres to the nearest road, clearing, building, water or cliff.</summary>
    private float Room(Vector2 place)
    {
        var room = MathF.Min(RoadAt(place) - 2.6f, MathF.Min(ShoreAt(place) - 1.5f, MathF.Abs(CliffAt(place) + 2.5f) - 1));
        foreach (var clearing in Clearings)
            room = MathF.Min(room, clearing.DistanceTo(place) + clearing.Radius * 0.15f);
        foreach (var spot in Buildings.Concat(Squares))
            room = MathF.Min(room, spot.DistanceTo(place));
        return room;
    }
}
