/*
 * Makes plants, stones and fungi from a look and a seed, for the maps themselves, for Plants and
 * for the landmarks. The seed goes to Chance with a different index for each trait, so that traits
 * vary apart from one another. Where a kind is given, it is an index into the look's Leaves and
 * must lie within them; Crystals and Mushroom take the last entry, so the list must not be empty.
 * With isFar set, a shape gets fewer sides or parts but keeps its main sizes. Around and Several,
 * at the end, do the repeating for most shapes here.
 */
namespace Modeller;

// What grows and lies about beyond the woods of the start maps.
public static partial class Props
{
    /// <summary>
    /// Seen from afar, the tree keeps its trunk and the first two of its five branches, with the
    /// same numbers from Chance, so its outline changes little.
    /// </summary>
    public static Shape DeadTree(Look look, int seed, bool isFar = false)
    {
        var tall = 3.2f + Chance(seed, 0) * 1.6f;
        var tree = Shape.Tube(5, look.Timber, new(0, -0.4f, 0, 0.42f), new(0.1f, 0.6f, 0, 0.24f), new(-0.2f, tall * 0.6f, 0.1f, 0.17f), new(0.25f, tall, 0, 0.02f));
        for (var i = 0; i < (isFar ? 2 : 5); i++)
        {
            var reach = 0.9f + Chance(seed, 5 + i) * 0.8f;
            // A branch is built at the origin, turned there and only then lifted, to between 0.3
            // and 0.7 of the trunk's height. Add changes the tree itself, so its result can be
            // dropped.
            tree.Add(Shape.Tube(4, look.Timber, new(0, 0, 0, 0.13f), new(reach * 0.7f, 0.4f, 0.1f, 0.08f), new(reach, 1.3f, -0.1f, 0.01f))
                .Turn(0, i * 137 + seed, 0).Move(-0.1f, tall * (0.3f + i * 0.1f), 0));
        }
        return tree.Shade(0, tall, 0.7f);
    }

    /// <summary>A pillar of soft rock that the wind has left standing under a harder stone.</summary>
    public static Shape Hoodoo(Look look, int seed)
    {
        // Looks without Strata use the colour of their stone tops for the light bands.
        var (tall, light) = (2.6f + Chance(seed, 0) * 2, look.Strata ?? look.StoneTop);
        // The radius jumps from 0.36 to 0.8 within 7 percent of the height, which forms the
        // overhanging cap.
        return Shape.Loft(
            6,
            new Ring(-0.8f, 0.95f, look.Cliff), new Ring(tall * 0.25f, 0.55f, light), new Ring(tall * 0.45f, 0.62f, look.Cliff),
            new Ring(tall * 0.75f, 0.36f, light), new Ring(tall * 0.82f, 0.8f, look.Cliff), new Ring(tall, 0.6f, light)).Roughen(0.16f, 1.4f, seed);
    }

    /// <summary>
    /// The first column stands in the middle, and the other five take the remaining steps of 60
    /// degrees around it, which leaves one side open.
    /// </summary>
    public static Shape Basalt(Look look, int seed) => Around(6, i =>
        Shape.Loft(6, new Ring(-0.6f, 0.33f, Darker(look.Stone, 0.6f)), new Ring(0.3f + Chance(seed, i) * 1.2f, 0.31f, Color.Mix(look.Stone, look.StoneTop, Chance(seed, 9 + i) * 0.6f)))
            .Move(0, 0, i == 0 ? 0 : 0.52f));

    public static Shape Crystals(Look look, int seed) => Around(5, i =>
    {
        // The first crystal is upright and the rest lean out by 28 degrees. The stone at their
        // foot joins after Glow and stays dull.
        var (tall, (low, high)) = (0.6f + Chance(seed, i) * 0.7f, look.Leaves[^1]);
        return Shape.Loft(5, new Ring(-0.1f, 0.11f, low), new Ring(tall * 0.75f, 0.17f, high), new Ring(tall, 0.01f, high)).Glow().Turn(i == 0 ? 0 : 28, 0, 0).Move(0, 0, i == 0 ? 0 : 0.2f);
    }).Add(Rock(look, seed, 0).Scale(0.5f, 0.25f, 0.5f));

    /// <summary>A rosette of long leaves.</summary>
    public static Shape Agave(Look look, int kind, int seed) => Around(11, i =>
    {
        var (low, high) = look.Leaves[kind];
        // One number sets both height and reach, so a leaf is either flat, 0.4 high and 1.1 out,
        // or steep, up to 1.1 high and 0.5 out, at nearly the same length.
        var tip = new Vector3(0, 0.4f + Chance(seed, i) * 0.7f, 1.1f - Chance(seed, i) * 0.6f);
        // The middle has 0.7 of the height at only 0.45 of the reach, so the leaf arches.
        var middle = tip * new Vector3(1, 0.7f, 0.45f);
        return Shape.Fan(new(default, low), new(middle with { X = -0.14f }, high), new(tip, high), new(middle with { X = 0.14f }, Color.Mix(low, high, 0.6f)));
    });

    /// <summary>
    /// The turn depends on the seed itself, so that pebbles with successive seeds, as in a clump,
    /// face different ways.
    /// </summary>
    public static Shape Pebble(Look look, int seed) =>
        Shape.Loft(4, new Ring(0, 0.1f + Chance(seed, 0) * 0.1f, look.Cliff), new Ring(0.1f + Chance(seed, 1) * 0.08f, 0.05f, look.Grass[1])).Turn(0, seed * 47, 0);

    /// <summary>Cooled stone that drifts on lava.</summary>
    public static Shape Crust(Look look, int seed) =>
        Shape.Loft(6, new Ring(-0.05f, 0.8f, look.Water.Shallow), new Ring(0.1f, 0.6f, look.Shore)).Bend(position => position * new Vector3(1 + 0.5f * Noise.At(position * 2, seed), 1, 0.7f));

    /// <summary>
    /// Roughened while still round, so that the flattening lowers the bumps as well.
    /// </summary>
    public static Shape Drift(Look look, int seed) => Shape.Ball(look.Grass[2]).Roughen(0.25f, 1.5f, seed).Scale(1.3f, 0.45f, 0.9f);

    /// <summary>A leaning tree whose crown hangs down in strands.</summary>
    public static Shape Willow(Look look, int kind, int seed, bool isFar = false)
    {
        var (tall, (low, high)) = (4.2f + Chance(seed, 0) * 1.2f, look.Leaves[kind]);
        var trunk = Shape.Tube(isFar ? 4 : 6, look.Timber, new(0, -0.4f, 0, 0.7f), new(0.1f, 0.6f, 0, 0.36f), new(0.55f, tall * 0.55f, 0, 0.28f), new(0.4f, tall, 0, 0.15f)).Shade(0, 2.5f);
        // The crown is built and painted around the origin, then set on the trunk's last point at
        // (0.4, tall).
        var crown = Shape.Ball(low, isFar ? 0 : 1).Roughen(0.2f, 1.8f, seed).Scale(2.3f, 1.2f, 2.3f).Paint((position, _) => Color.Mix(low, high, Math.Clamp(position.Y * 0.5f + 0.35f, 0, 1)));
        // Strands begin inside the crown and hang at most 3.2 below its middle; on the shortest
        // tree, 4.2 high, they still end a metre above the ground.
        crown.Add(Around(isFar ? 6 : 14, i => Shape.Tube(
            3, low, new(0, 0.55f, 1.6f, 0.4f, Color: high), new(0, -0.4f, 2.3f, 0.36f, Color: Color.Mix(low, high, 0.6f)), new(0, -2 - Chance(seed, i) * 1.2f, 2.45f, 0.03f))));
        return trunk.Add(crown.Move(0.4f, tall, 0));
    }

    /// <summary>As tall as a tree, with glowing gills and spots.</summary>
    public static Shape Mushroom(Look look, int seed, bool isFar = false)
    {
        var (tall, wide, (low, high)) = (2.6f + Chance(seed, 0) * 1.8f, 1.5f + Chance(seed, 1) * 0.6f, look.Leaves[^1]);
        var sides = isFar ? 6 : 10;
        var stem = Shape.Tube(6, look.Plaster, new(0, -0.3f, 0, 0.5f), new(0.15f, tall * 0.4f, 0, 0.28f), new(0, tall, 0, 0.26f)).Shade(0, tall, 0.5f);
        // The glowing gills are 2 percent wider than the cap, so a bright line shows under its rim
        // from the side.
        var cap = Shape.Loft(sides, new Ring(0, wide, low), new Ring(0.5f, wide * 0.75f, Color.Mix(low, high, 0.6f)), new Ring(0.85f, wide * 0.3f, high))
            .Add(Shape.Loft(sides, new Ring(-0.35f, 0.3f, look.Flower), new Ring(-0.02f, wide * 1.02f, look.Flower)).Glow());
        // The spots' heights and distances follow the rings of the cap and must change with them.
        if (!isFar)
            cap.Add(Around(7, i => Shape.Ball(look.Flower, 0).Scale(0.17f, 0.09f, 0.17f).Glow().Move(0, i % 2 == 0 ? 0.48f : 0.72f, wide * (i % 2 == 0 ? 0.75f : 0.45f))));
        // The cap tilts before it is lifted, and so pivots on the end of the stem.
        return stem.Add(cap.Turn(Chance(seed, 2) * 12, 0, 0).Move(0, tall, 0));
    }

    public static Shape Toadstool(Look look, int seed)
    {
        var tall = 0.35f + Chance(seed, 0) * 0.5f;
        return Shape.Loft(3, new Ring(0, 0.06f, look.Plaster), new Ring(tall, 0.04f, look.Plaster))
            .Add(Shape.Loft(6, new Ring(tall, 0.26f, Darker(look.Flower, 0.6f)), new Ring(tall + 0.16f, 0.1f, look.Flower)).Glow());
    }

    /// <summary>
    /// Sizes grow from 0.7 to 1.3 around the ring.
    /// </summary>
    public static Shape Toadstools(Look look, int seed) => Around(4, i => Toadstool(look, seed + i).Scale(0.7f + i * 0.2f).Turn(10, 0, 0).Move(0, 0, 0.35f));

    public static Shape Poplar(Look look, int kind, int seed, bool isFar = false)
    {
        // At no less than 6 metres, the second ring lies at 1.92 or higher, safely above the fixed
        // first one at 1.2.
        var (tall, (low, high)) = (6 + Chance(seed, 0) * 2.5f, look.Leaves[kind]);
        var crown = Shape.Loft(
            isFar ? 5 : 7,
            new Ring(1.2f, 0.4f, low), new Ring(tall * 0.32f, 1.15f, Color.Mix(low, high, 0.3f)), new Ring(tall * 0.55f, 1.1f, Color.Mix(low, high, 0.6f)),
            new Ring(tall * 0.8f, 0.7f, high), new Ring(tall, 0.08f, high));
        // The trunk joins after the roughening to stay straight, and ends at 1.8, hidden in the
        // crown.
        return crown.Roughen(0.25f, 1.1f, seed).Add(Shape.Loft(5, new Ring(-0.3f, 0.28f, look.Timber), new Ring(1.8f, 0.16f, look.Timber)));
    }

    public static Shape Reeds(Look look, int seed) => Around(9, i =>
    {
        var (root, tip) = (new Vector3(0, -0.2f, 0.1f + Chance(seed, i) * 0.45f), new Vector3(0.1f, 0.9f + Chance(seed, 20 + i) * 0.7f, 0.6f));
        var reed = Shape.Fan(new(tip, look.Grass[2]), new(root with { X = -0.06f }, look.Grass[0]), new(root with { X = 0.06f }, look.Grass[0]));
        // Every third reed bears a head, whose top is level with the tip of the leaf.
        return i % 3 == 0 ? reed.Add(Shape.Block(0.07f, 0.25f, 0.07f, look.Timber).Move(tip - new Vector3(0, 0.25f, 0.03f))) : reed;
    });

    /// <summary>
    /// Only the flower in the middle glows, and only in looks that are set at night.
    /// </summary>
    public static Shape Lilies(Look look, int seed) =>
        Around(4, i => Shape.Loft(7, new Ring(0, 0.22f + Chance(seed, i) * 0.2f, look.Grass[1]), new Ring(0.03f, 0.2f, look.Grass[2])).Move(0, 0, 0.55f))
            .Add(Shape.Loft(5, new Ring(0.02f, 0.04f, look.Flower), new Ring(0.18f, 0.17f, look.Flower)).Change(corner => corner with { Glow = look.IsNight }));

    /// <summary>Shapes turned evenly about the upright axis.</summary>
    private static Shape Around(int count, Func<int, Shape> make) => Several(count, i => make(i).Turn(0, i * 360f / count, 0));

    /// <summary>
    /// Calls make with 0 up to count − 1 and merges the results into a new shape; placing them is
    /// left to make, and a count of 0 gives an empty shape.
    /// </summary>
    private static Shape Several(int count, Func<int, Shape> make) => new Shape().Add([.. Enumerable.Range(0, count).Select(make)]);
}
