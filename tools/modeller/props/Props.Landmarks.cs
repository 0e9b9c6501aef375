/*
 * Builds the large shapes that belong to single maps and lists them in Landmarks with the look
 * that colours them. Each maker takes a look and assembles primitives in metres, with y upwards
 * and the ground near zero; feet go below it to hide the seam. The order of chained calls matters:
 * a step acts on what has been gathered so far, so parts added after a Turn, Scale, Roughen or
 * Paint are left out of it. Several and Around, from the same partial class, repeat parts, and
 * Paired mirrors one side onto the other.
 */
namespace Modeller;

// What only one map has, in that map's colours.
public static partial class Props
{
    /// <summary>
    /// A maker may depend on the look in its row: RockArch needs one with Strata and throws without
    /// it. In MoonCap, only the middle mushroom is scaled by 2.6, because the small ones are added
    /// afterwards.
    /// </summary>
    public static readonly (string Name, Look Look, Func<Look, Shape> Make)[] Landmarks =
    [
        ("Forge", Look.Snow, Forge),
        ("Anvil", Look.Snow, Anvil),
        ("GreatTree", Look.Blossom, GreatTree),
        ("Windmill", Look.Blossom, Windmill),
        ("Boat", Look.Blossom, Boat),
        ("Mine", Look.Canyon, Mine),
        ("Ribs", Look.Canyon, Ribs),
        ("RockArch", Look.Canyon, RockArch),
        ("Volcano", Look.Canyon, Volcano),
        ("MoonCap", Look.Marsh, static look => Mushroom(look, 3).Scale(2.6f).Add(Around(5, i => Mushroom(look, i).Scale(0.5f).Move(0, -0.2f, 2.2f)))),
        ("Menhir", Look.Marsh, Menhir),
        ("Web", Look.Marsh, Web),
        ("Sword", Look.Plain, Sword),
        ("Column", Look.Plain, static look => Column(look, 5.2f).Add(Shape.Block(1.5f, 0.4f, 1.5f, look.StoneTop).Move(0, 5.2f, 0))),
        ("BrokenColumn", Look.Plain, static look => Column(look, 1.7f).Add(Drum(look, 1.6f).Turn(0, 0, 90).Turn(0, 30, 0).Move(2.4f, 0.35f, 0.2f))),
        ("Ruin", Look.Plain, Ruin),
        ("Graves", Look.Plain, Graves),
    ];

    /// <summary>A hall between two chimneys, with a furnace mouth for a gate.</summary>
    private static Shape Forge(Look look)
    {
        // The walls are 7.5 high and sunk by 0.5, so they end at 7, the same figure that Gabled
        // receives.
        var forge = Shape.Block(13, 7.5f, 8, look.Stone, 0.96f).Move(0, -0.5f, 0).Shade(0, 6, 0.7f).Add(Gabled(look with { Plaster = look.StoneTop }, 12.6f, 7.6f, 7, 4.4f));
        // The ember band is slightly wider than the chimney, 2.15 against 2.1 at height 5, so that
        // it shows outside the wall. The flag is added after the move and is therefore placed from
        // the middle of the forge, yet still gets mirrored with the chimney.
        var wing = Shape.Loft(8, new Ring(-0.5f, 2.7f, Darker(look.Stone, 0.7f)), new Ring(5, 2.1f, look.Stone), new Ring(13.5f, 1.3f, look.Stone), new Ring(13.7f, 1.7f, look.StoneTop), new Ring(14.6f, 1.7f, look.StoneTop))
            .Add(Shape.Loft(8, new Ring(5, 2.15f, Embers), new Ring(5.35f, 2.12f, Embers)).Glow(), Shape.Loft(8, new Ring(14.5f, 1.3f, Embers), new Ring(14.7f, 1.2f, Embers)).Glow())
            .Move(8, 0, -1).Add(Flag(look, 1.5f, 4).Move(4.6f, 6.4f, -4.1f));
        // A block with a disc on top forms a round-headed opening. Its radius of 2.1 and its
        // springing height of 2.6 must match those given to Arch below. The disc is a little
        // thinner than the block, so that their faces do not coincide.
        var fire = Shape.Block(4.2f, 2.6f, 0.2f, Embers).Add(Shape.Loft(12, new Ring(-0.09f, 2.1f, Embers), new Ring(0.09f, 2.1f, Embers)).Turn(90, 0, 0).Move(0, 2.6f, 0))
            .Paint(static (position, color) => Color.Mix(Look.Hex("FFD060"), Darker(color, 0.5f), Math.Clamp(position.Y / 4, 0, 1))).Glow();
        // The bars stand at x from −1.5 to 1.5, just before the fire, and the outer ones end
        // within the stones of the arch.
        var bars = Several(5, i => Shape.Block(0.12f, 4.6f, 0.12f, Darker(look.Stone, 0.3f)).Move(i * 0.75f - 1.5f, 0, -0.2f));
        return forge.Add(wing.Paired(), fire.Add(bars, Arch(look, 2.1f, 2.6f, 9)).Move(0, 0, -4.05f), Emblem(look).Scale(1.4f).Move(0, 8.2f, -3.9f));
    }

    /// <summary>A monument, in a ring of embers.</summary>
    private static Shape Anvil(Look look)
    {
        var iron = Look.Hex("565A6C");
        // The parts are stacked by hand, each starting where the one below ends: 1.1 + 0.7 = 1.8,
        // then 2.5, then 3.05. A new height for one means moving all above it. The embers rise
        // only 0.04 above the base, as a ring around the plinth.
        return Shape.Loft(12, new Ring(-0.3f, 3, look.Stone), new Ring(0.5f, 2.9f, look.StoneTop)).Add(
            Shape.Loft(12, new Ring(0.45f, 2.5f, Embers), new Ring(0.54f, 2.45f, Embers)).Glow(),
            Shape.Loft(12, new Ring(0.5f, 1.9f, look.Stone), new Ring(1.1f, 1.7f, look.StoneTop)),
            Shape.Block(2.2f, 0.7f, 1.5f, iron, 0.5f).Move(0, 1.1f, 0),
            Shape.Block(1.1f, 0.7f, 0.7f, iron, 1.8f).Move(0, 1.8f, 0),
            Shape.Block(2.8f, 0.55f, 1.3f, Darker(iron, 1.3f)).Move(-0.2f, 2.5f, 0),
            Shape.Tube(6, Darker(iron, 1.3f), new(1.1f, 2.68f, 0, 0.42f), new(2.5f, 2.95f, 0, 0.03f)),
            Shape.Block(0.6f, 0.6f, 1, look.Trim).Move(-0.5f, 3.05f, 0),
            Shape.Tube(5, look.Timber, new(-0.5f, 3.4f, 0, 0.1f), new(1.2f, 4.6f, 0, 0.1f)));
    }

    /// <summary>In flower, hung with lanterns. Its crown is above the camera.</summary>
    private static Shape GreatTree(Look look)
    {
        var (low, high) = look.Leaves[0];
        // Only the trunk is roughened, since roots and boughs join after that; the shading then
        // covers all three.
        var tree = Shape.Loft(9, new Ring(0, 2.2f, look.Timber), new Ring(2, 1.5f, look.Timber), new Ring(7, 1.25f, look.Timber), new Ring(13, 0.7f, look.Timber)).Roughen(0.2f, 0.7f, 2).Add(
            Around(7, _ => Shape.Tube(5, look.Timber, new(0, 2.2f, 1, 0.6f), new(0.2f, 0.8f, 2.1f, 0.5f), new(0, 0.2f, 3.3f, 0.15f))),
            Around(6, i => Shape.Tube(5, look.Timber, new(0, 6 + i % 2, 0.5f, 0.7f), new(0.4f, 9, 3.4f, 0.45f), new(0, 12, 6, 0.2f)))).Shade(0, 7, 0.7f);
        // Eight balls at alternating heights ring a larger one. The paint comes after the moves,
        // so it goes by height in the tree: low up to 10.5, an even mix at 13.75 and high from 17.
        var crown = Around(8, i => Shape.Ball(low).Roughen(0.22f, 1.9f, i).Scale(3.6f, 2.3f, 3.6f).Move(0, 13 + i % 2 * 1.2f, 5.4f))
            .Add(Shape.Ball(low, 2).Roughen(0.18f, 2.4f, 9).Scale(5.5f, 3.4f, 5.5f).Move(0, 16, 0))
            .Paint((position, _) => Color.Mix(low, high, Math.Clamp((position.Y - 10.5f) / 6.5f, 0, 1)));
        // Cords of 4 or 3 metres start at 5 or 6, so all end at height 9, on the bend of a bough.
        // Both circles must keep the count of six for cords and boughs to meet.
        var lanterns = Around(6, i => Shape.Block(0.03f, 4 - i % 2, 0.03f, look.Plaster).Add(Shape.Ball(Embers, 0).Scale(0.28f, 0.36f, 0.28f).Glow()).Move(0.4f, 5 + i % 2, 3.4f));
        var bed = Shape.Loft(14, new Ring(-0.2f, 3.9f, look.Stone), new Ring(0.45f, 3.8f, look.StoneTop)).Add(Shape.Loft(14, new Ring(0.4f, 3.5f, look.Grass[0]), new Ring(0.6f, 3.1f, look.Grass[1])));
        return tree.Add(crown, lanterns, bed);
    }

    private static Shape Windmill(Look look)
    {
        // The panels lie on one side of the spar, with gaps of 0.1, and the last ends at 5.3, just
        // short of its tip.
        var sail = Shape.Block(0.16f, 5.4f, 0.16f, look.Timber).Add(Several(4, i => Shape.Block(1.3f, 0.95f, 0.05f, i == 3 ? look.Cloth : look.Plaster).Move(0.7f, 1.2f + i * 1.05f, 0)));
        // Two rings only 0.02 apart turn stone into plaster at a sharp edge instead of a long
        // blend. The sails turn about their foot first and then move to the axle, whose middle is
        // at 7.8.
        return Shape.Loft(8, new Ring(-0.6f, 3, look.Stone), new Ring(1.2f, 2.8f, look.Stone), new Ring(1.22f, 2.7f, look.Plaster), new Ring(8, 1.9f, look.Plaster)).Add(
            Spire(look, 2.4f, 3).Move(0, 8, 0),
            Door(look).Move(0, 0, -2.85f),
            Shape.Block(0.4f, 0.4f, 1.6f, look.Timber).Move(0, 7.6f, -2.3f),
            Several(4, i => sail.Copy().Turn(0, 0, 35 + i * 90)).Move(0, 7.8f, -3));
    }

    /// <summary>
    /// The dark inset rises 0.01 above the rim and makes the closed hull look hollow; the benches
    /// lie just over it.
    /// </summary>
    private static Shape Boat(Look look) => Shape.Loft(8, new Ring(new(0, -0.1f, 0), 0.4f, 1.2f, look.Timber), new Ring(new(0, 0.4f, 0), 0.7f, 1.8f, look.Cloth)).Add(
        Shape.Loft(8, new Ring(new(0, 0.38f, 0), 0.58f, 1.6f, Darker(look.Timber, 0.6f)), new Ring(new(0, 0.41f, 0), 0.58f, 1.6f, Darker(look.Timber, 0.6f))),
        Several(2, i => Shape.Block(1.2f, 0.06f, 0.3f, look.Plaster).Move(0, 0.42f, i * 1.1f - 0.55f)));

    /// <summary>A timbered adit, with rails that lead out of it.</summary>
    private static Shape Mine(Look look)
    {
        var (rock, wood) = (look with { Stone = look.Cliff, StoneTop = look.Grass[1] }, Color.Mix(look.Timber, look.Plaster, 0.3f));
        // Rock, post and rail are described for one side only and mirrored. The dark block starts
        // at z = 0, behind the timber, and passes for the depth of the tunnel.
        return Shape.Block(3.4f, 4, 3, Look.Hex("100A0C")).Move(0, -0.5f, 1.5f).Add(
            Rock(rock, 2).Scale(2, 4.2f, 2.8f).Move(3.6f, 0, 1.8f).Add(Shape.Block(0.45f, 4, 0.5f, wood).Move(1.7f, -0.5f, -0.1f), Shape.Block(0.08f, 0.3f, 6, look.StoneTop).Move(0.5f, -0.1f, -3)).Paired(),
            Rock(rock, 5).Scale(4, 2, 3).Move(0, 4.2f, 2.2f),
            Shape.Block(4.6f, 0.5f, 0.6f, wood).Move(0, 3.3f, -0.1f),
            Shape.Block(0.3f, 0.4f, 0.3f, Embers).Glow().Move(0, 2.85f, -0.3f),
            Several(7, i => Shape.Block(1.5f, 0.3f, 0.25f, look.Timber).Move(0, -0.18f, -0.4f - i * 0.85f)));
    }

    /// <summary>The bones of a drake, to walk through along z.</summary>
    private static Shape Ribs(Look look)
    {
        var bone = Look.Hex("EADCC0");
        return Several(6, i =>
        {
            // The third pair is the tallest; the first shrinks to 0.86 and the last to 0.79, in
            // height only.
            var size = 1 - MathF.Abs(i - 2) * 0.07f;
            // Vertebra and spine come after the mirroring, since they sit on the middle line and
            // would otherwise be doubled.
            return Shape.Tube(5, bone, new(3.6f, -0.7f, 0, 0.22f), new(4.1f, 1.8f, 0, 0.3f), new(3, 4.3f, 0, 0.28f), new(0.2f, 5.3f, 0, 0.2f)).Paired()
                .Add(Shape.Egg(new(0, 5.3f, 0), new(0.5f, 0.5f, 1.1f), bone, default, 0), Shape.Spike(new(0, 5.5f, 0), new(0, 6.7f, 0.4f), 0.3f, bone, default))
                .Scale(1, size, 1).Move(0, 0, i * 1.9f - 4.75f);
        }).Paint((position, color) => Color.Mix(look.Grass[1], color, Math.Clamp(position.Y / 2 + 0.3f, 0, 1)));
    }

    /// <summary>
    /// The bands follow the height after roughening, so they stay level across both legs, and
    /// repeat about every 4.2 metres.
    /// </summary>
    private static Shape RockArch(Look look) =>
        Shape.Tube(7, look.Cliff, new(-6.4f, -1.5f, 0, 2.5f), new(-6, 2, 0, 1.7f), new(-5.4f, 5, 0, 1.5f), new(-3.2f, 8, 0, 1.4f), new(0, 9, 0, 1.1f), new(3.4f, 8.2f, 0, 1.4f), new(5.6f, 5, 0, 1.6f), new(6, 2, 0, 1.8f), new(6.4f, -1.5f, 0, 2.6f))
            .Roughen(0.45f, 0.6f, 4).Paint((position, color) => Color.Mix(color, look.Strata!.Value, 0.5f + MathF.Sin(position.Y * 1.5f) / 2));

    /// <summary>
    /// The streams end on the slope: the first at height 55, 37 out, the last at 43, 45 out, where
    /// the cone's radius is about 37 and 46. Changes to the cone's rings must be carried over to
    /// them.
    /// </summary>
    private static Shape Volcano(Look look) => Shape.Loft(14, new Ring(-10, 95, look.Cliff), new Ring(35, 52, look.Stone), new Ring(70, 26, look.Shore), new Ring(92, 16, look.Shore))
        .Add(
            Shape.Loft(14, new Ring(90, 17.5f, look.Water.Shallow), new Ring(94, 14, look.Water.Deep)).Glow(),
            Around(5, i => Shape.Tube(4, look.Water.Deep, new(0, 92, 15, 3), new(2, 70, 25, 2.6f), new(-3, 55 - i * 3, 37 + i * 2, 0.6f)).Glow()))
        .Roughen(2.5f, 0.05f, 1);

    /// <summary>
    /// The marks are repeated on the back by the half turn, and only they glow.
    /// </summary>
    private static Shape Menhir(Look look) => Shape.Loft(5, new Ring(new(0, -0.5f, 0), 0.8f, 0.5f, Darker(look.Stone, 0.7f)), new Ring(new(0, 1.8f, 0), 0.72f, 0.45f, look.Stone), new Ring(new(0.1f, 3.2f, 0), 0.4f, 0.3f, look.StoneTop))
        .Add(Around(2, _ => Several(3, i => Shape.Block(0.42f - i * 0.08f, 0.09f, 0.3f, look.Flower).Turn(0, 0, i % 2 * 50 - 25).Move(0, 1 + i * 0.42f, -0.32f))).Glow());

    /// <summary>Spun between two dead trees.</summary>
    private static Shape Web(Look look)
    {
        // Raises the web by its own radius of 1.9, so that the lowest spoke just reaches the
        // ground.
        Shape Thread(Vector2 from, Vector2 to) => Shape.Tube(3, look.Plaster, new(from.X, from.Y + 1.9f, 0, 0.025f), new(to.X, to.Y + 1.9f, 0, 0.025f));
        static Vector2 At(int spoke, float radius) => new Vector2(MathF.Cos(spoke * MathF.Tau / 8) * 1.15f, MathF.Sin(spoke * MathF.Tau / 8)) * radius;
        // Each spoke also ties three threads to the next one; the eighth reaches spoke 8, which
        // has the angle of spoke 0 and closes the rings.
        return Several(8, spoke => Thread(default, At(spoke, 1.9f)).Add(Several(3, ring => Thread(At(spoke, 0.5f + ring * 0.5f), At(spoke + 1, 0.5f + ring * 0.5f)))))
            .Add(DeadTree(look, 1).Move(2.1f, 0, 0).Paired());
    }

    /// <summary>A giant's sword, driven into the rock, with the colours of both realms on its guard.</summary>
    private static Shape Sword(Look look)
    {
        var steel = Look.Hex("B4BCC4");
        // The tilt of 5 degrees comes before the rocks are added, so sword and flags lean while
        // the rocks stay level.
        return Shape.Loft(4, new Ring(new(0, -1, 0), 0.9f, 0.25f, Darker(steel, 0.6f)), new Ring(new(0, 10, 0), 1.25f, 0.35f, steel)).Add(
            Shape.Block(6, 0.7f, 0.9f, look.Trim, 1.08f).Move(0, 10, 0),
            Shape.Loft(6, new Ring(10.6f, 0.4f, look.Timber), new Ring(13.4f, 0.34f, look.Timber)),
            Shape.Ball(look.Trim).Scale(0.7f).Move(0, 13.8f, 0),
            Flag(Look.Tarsk, 1.3f, 4.5f).Move(-2.2f, 10, -0.2f),
            Flag(Look.Hollin, 1.3f, 4.5f).Move(2.2f, 10, -0.2f))
            .Turn(0, 0, 5).Add(Around(6, i => Rock(look, i).Scale(1.1f + i % 2 * 0.4f).Move(0, 0, 1.3f)));
    }

    /// <summary>
    /// The drum starts at the ground, inside the base, so the height counts from zero and a
    /// capstone can be set at the same figure.
    /// </summary>
    private static Shape Column(Look look, float height) => Shape.Block(1.5f, 1, 1.5f, look.Stone, 0.92f).Move(0, -0.6f, 0).Add(Drum(look, height));

    private static Shape Drum(Look look, float height) => Shape.Loft(9, new Ring(0, 0.56f, look.Stone), new Ring(height, 0.48f, look.StoneTop));

    /// <summary>Six metres of a fallen wall.</summary>
    private static Shape Ruin(Look look) => Several(24, i =>
    {
        // The wall is highest at column 1 and loses 0.8 of a row for each step away: columns 0 to
        // 5 keep 3, 4, 3, 2, 1 and 0 stones. The bottom row is taller and sunk, and ends at 0.68,
        // just below the next row at 0.7.
        var (column, row) = (i % 6, i / 6);
        return row > 3 - MathF.Abs(column - 1) * 0.8f
            ? new Shape()
            : Shape.Block(0.97f, row == 0 ? 1.4f : 0.68f, 0.85f + Chance(i, 0) * 0.15f, Color.Mix(look.Stone, look.StoneTop, Chance(i, 1))).Move(column - 2.6f + row % 2 * 0.3f, row == 0 ? -0.72f : row * 0.7f, 0);
    }).Add(Several(3, i => Shape.Block(0.8f, 0.5f, 0.6f, look.Stone).Turn(10, i * 50, 0).Move(i * 1.3f, -0.1f, 0.9f - i % 2 * 1.9f)));

    /// <summary>Spears and shields, left where their bearers fell.</summary>
    private static Shape Graves(Look look) => Around(5, i =>
    {
        var spear = Shape.Block(0.06f, 2.2f, 0.06f, look.Timber).Add(Shape.Block(0.18f, 0.4f, 0.05f, look.StoneTop, 0.05f).Move(0, 2.2f, 0)).Turn(8 + i * 4, 0, i * 5 - 10);
        var cloth = Darker((i % 2 == 0 ? Look.Tarsk : Look.Hollin).Cloth, 0.75f);
        var shield = Shape.Loft(8, new Ring(0, 0.48f, look.Stone), new Ring(0.06f, 0.42f, cloth), new Ring(0.12f, 0.13f, cloth), new Ring(0.16f, 0.09f, look.Stone));
        // The first three spears get a shield; the move outwards comes last, so that Around can
        // spread them in a ring.
        return (i < 3 ? spear.Add(shield.Turn(50, 0, 0).Move(0.3f, 0.45f, 0.3f)) : spear).Move(0, -0.2f, 0.6f + Chance(i, 0));
    });

    /// <summary>Two jambs and the stones between them, around an opening.</summary>
    private static Shape Arch(Look look, float radius, float jamb, int stones) => Shape.Block(0.8f, jamb, 0.9f, look.StoneTop).Move(radius + 0.4f, 0, 0).Paired().Add(
        Several(stones, i => Shape.Block(radius * 3.2f / stones, 0.85f, 0.9f, Darker(look.StoneTop, 1 - i % 2 * 0.18f), 1.3f).Move(0, radius, 0).Turn(0, 0, (i + 0.5f) * 180 / stones - 90)).Move(0, jamb, 0));
}
