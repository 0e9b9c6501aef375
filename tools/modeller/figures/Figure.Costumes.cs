/*
 * Builds the costume tops and trousers that Save writes beside the ordinary gear. Costumes yields
 * them by name, passing what each builder returns through Fitted. The tops start from Bodice, a
 * loft through the rings of Girths; belts, strips, buttons and lapels look up the same table
 * through GirthAt, OnTrunk and PullAt, so they lie on the trunk and move with it. Sleeves, arms
 * and trousers are modelled on the right, at positive x, and doubled by Paired. Add changes the
 * shape it is called on, which the loops rely on when they ignore its result.
 */
namespace Modeller;

// What is worn in the place of tops and bottoms. Each piece belongs to one of the four areas that take the colours of the item:
// cloth, lining, trim and leather. Its own colour is only light and shade.
public static partial class Figure
{
    /// <summary>Half width and half depth of a trunk, from the belt up.</summary>
    private static readonly (float Height, float Width, float Depth, Pull Pull)[] Girths =
    [
        (0.9f, 0.16f, 0.125f, Bones.Hips),
        (1, 0.165f, 0.125f, Bones.Hips),
        (1.09f, 0.14f, 0.108f, Pull.Between(Bones.Hips, Bones.Spine)),
        (1.18f, 0.145f, 0.112f, Bones.Spine),
        (1.3f, 0.182f, 0.135f, Pull.Between(Bones.Spine, Bones.Chest, 0.7f)),
        (1.4f, 0.195f, 0.132f, Bones.Chest),
        (1.47f, 0.15f, 0.105f, Bones.Chest),
        (1.52f, 0.07f, 0.065f, Bones.Chest),
    ];

    /// <summary>
    /// Cape mixes Cloth with ClothDark, so with greys it gives nothing but shading, and CostumeCape
    /// can leave the hue to the dyes.
    /// </summary>
    private static readonly Look Undyed = Look.Tarsk with { Cloth = Grey(1), ClothDark = Grey(0.7f), Trim = Grey(1) };

    private static IEnumerable<(string, Shape)> Costumes(Hero hero)
    {
        yield return ("Top_Festival", Fitted(hero, Festival(hero)));
        yield return ("Top_Moonlight", Fitted(hero, Moonlight(hero)));
        yield return ("Top_Starlight", Fitted(hero, Starlight(hero)));
        yield return ("Top_Sunset", Fitted(hero, Sunset(hero)));
        // A bulge of 0.03 widens the leg at 0.53 from 0.058 to 0.088 and the band below it from
        // 0.066 to 0.081. The last ring, at 0.32, is only 0.048 wide and so ends inside the shaft
        // of the boot.
        yield return ("Bottoms_Festival", Fitted(hero, Trousers(Dye.Lining, 0.03f, Dye.Trim).Paired()));
        yield return ("Bottoms_Moonlight", Fitted(hero, Trousers(Dye.Leather, 0, Dye.Cloth).Paired()));
    }

    /// <summary>A robe that is crossed before the chest, with wide sleeves, a broad sash and a bow behind.</summary>
    private static Shape Festival(Hero hero)
    {
        // The right half of the bow, a loop and a hanging end. Paired gives the left half, while
        // the knot at x 0 is added once.
        var wing = Shape.Egg(new(0.1f, 1.12f, -0.17f), new(0.11f, 0.06f, 0.035f), Grey(0.95f), Bones.Hips)
            .Add(Shape.Tube(4, Grey(0.85f), new(0.02f, 1.08f, -0.16f, 0.03f, Bones.Hips), new(0.06f, 0.76f, -0.25f, 0.05f, Bones.Hips), new(0.065f, 0.7f, -0.26f, 0.052f, Bones.Hips)));
        // The lifts decide what lies on top: the second lapel (0.016) crosses over the first
        // (0.012), and the narrow belt stands 0.008 further out than the sash. The outer skirt
        // leaves out 28 degrees in front, where the lining shows, and its hem rises from about
        // 0.62 there to 0.74 behind.
        return Bodice(Dye.Cloth)
            .Add(Lapel((0.088f, 1.47f), (0.012f, 1.26f), 0.012f), Lapel((-0.088f, 1.47f), (0.055f, 1.12f), 0.016f))
            .Add(Neck(Dye.Lining, 0.02f))
            .Add(Belt(Dye.Leather, 1, 1.14f), Belt(Dye.Trim, 1.055f, 1.08f, 0.008f))
            .Add(wing.Paired().Dyed(Dye.Leather), Shape.Egg(new(0, 1.1f, -0.175f), new(0.035f, 0.045f, 0.035f), Grey(1), Bones.Hips).Dyed(Dye.Trim))
            .Add(Skirt(hero, Dye.Lining, (-180, 180), static _ => 0.6f, 0.19f), Skirt(hero, Dye.Cloth, (14, 346), static angle => 0.68f - 0.06f * MathF.Cos(angle), 0.27f, 0.02f))
            .Add(WideSleeve().Paired());
    }

    /// <summary>A long coat that opens over a pale dress, below a mantle and a cape.</summary>
    private static Shape Moonlight(Hero hero)
    {
        // Three stars on the right become six once paired. The outermost takes a share of the
        // arm's pull because the mantle below it is lifted by the arm too.
        var stars = Shape.Egg(new(0.15f, 1.335f, 0.152f), new(0.016f), Grey(1), Bones.Chest, 0).Add(
            Shape.Egg(new(0.275f, 1.335f, 0), new(0.016f), Grey(1), Pull.Between(Bones.Chest, Bones.ArmR, 0.3f), 0), Shape.Egg(new(0.17f, 1.33f, -0.13f), new(0.016f), Grey(1), Bones.Chest, 0));
        // Where the dye changes, two bands lie almost at one height, such as 1.29 and 1.292, so
        // that trim and lining meet in a narrow line. FollowArms replaces the chest pull that is
        // given here.
        var mantle = Shape.Loft(
            16,
            Band(Dye.Trim, 1.27f, 0.304f, 0.179f, Bones.Chest),
            Band(Dye.Trim, 1.29f, 0.3f, 0.177f, Bones.Chest),
            Band(Dye.Lining, 1.292f, 0.299f, 0.176f, Bones.Chest, 0.9f),
            Band(Dye.Lining, 1.42f, 0.276f, 0.16f, Bones.Chest),
            Band(Dye.Lining, 1.5f, 0.2f, 0.125f, Bones.Chest),
            Band(Dye.Lining, 1.525f, 0.13f, 0.105f, Bones.Chest),
            Band(Dye.Trim, 1.53f, 0.12f, 0.1f, Bones.Chest),
            Band(Dye.Trim, 1.565f, 0.08f, 0.08f, Bones.Chest)).Change(FollowArms);
        // The lining covers only the front, from -80 to 80 degrees. The coat begins at 26 degrees
        // on either side, so the two overlap by 54 degrees and no gap opens between them. The moon
        // stands at z 0.178, about 0.01 before the mantle at that height.
        return Bodice(Dye.Cloth)
            .Add(mantle, stars.Paired().Dyed(Dye.Trim), Crescent().Move(-0.012f, 1.365f, 0.178f))
            .Add(Belt(Dye.Leather, 1, 1.05f))
            .Add(Skirt(hero, Dye.Lining, (-80, 80), static _ => 0.62f, 0.2f), Skirt(hero, Dye.Cloth, (26, 334), static angle => 0.46f + 0.05f * MathF.Cos(angle), 0.26f, 0.02f))
            .Add(CloseSleeve(Dye.Cloth, Dye.Leather, 0.044f).Paired(), CostumeCape());
    }

    /// <summary>A parade coat with epaulettes and two rows of buttons, short in front and with tails behind.</summary>
    private static Shape Starlight(Hero hero)
    {
        var pull = Pull.Between(Bones.Chest, Bones.ArmR, 0.5f);
        // Built around the body's axis and then brought to the shoulder. The turn is about the
        // origin: a point 1.45 up swings about 0.35 outwards and comes down to about 1.41, and the
        // move then sets it near x 0.21, y 1.47. Changing the angle therefore calls for a new move
        // as well.
        var epaulette = Shape.Loft(
            10,
            Band(Dye.Trim, 1.43f, 0.07f, 0.085f, pull, 0.8f),
            Band(Dye.Trim, 1.475f, 0.078f, 0.094f, pull),
            Band(Dye.Lining, 1.48f, 0.07f, 0.086f, pull),
            Band(Dye.Lining, 1.505f, 0.045f, 0.06f, pull)).Turn(0, 0, -14).Move(-0.145f, 0.06f, 0);
        var buttons = new Shape();
        // The buttons climb from 1.15 to 1.39 and drift outwards from 0.058 to 0.082, beside the
        // slanting trim. Position and pull are taken at the same height, so they stay on the cloth
        // when the trunk bends.
        for (var i = 0; i < 4; i++)
            buttons.Add(Shape.Egg(OnTrunk(0.058f + i * 0.008f, 1.15f + i * 0.08f, 0.012f), new(0.013f, 0.013f, 0.008f), Grey(1), PullAt(1.15f + i * 0.08f), 0));
        return Bodice(Dye.Cloth)
            .Add(Strip(Dye.Lining, 0.085f, 0.011f, (0, 1.48f), (0, 1.05f)), Strip(Dye.Trim, 0.012f, 0.009f, (0.075f, 1.47f), (0.048f, 1.05f)), Strip(Dye.Trim, 0.012f, 0.009f, (-0.075f, 1.47f), (-0.048f, 1.05f)))
            .Add(buttons.Paired().Dyed(Dye.Trim), Neck(Dye.Lining, 0.06f), epaulette.Paired())
            .Add(Belt(Dye.Leather, 1, 1.05f), Shape.Egg(new(0, 1.025f, 0.146f), new(0.03f, 0.03f, 0.014f), Grey(1), Bones.Hips, 0).Dyed(Dye.Trim))
            .Add(Skirt(hero, Dye.Lining, (60, 300), static angle => 0.62f + 0.12f * MathF.Cos(angle), 0.2f))
            .Add(Skirt(hero, Dye.Cloth, (8, 176), Tail, 0.25f, 0.02f), Skirt(hero, Dye.Cloth, (184, 352), Tail, 0.25f, 0.02f))
            .Add(CloseSleeve(Dye.Cloth, Dye.Lining).Paired());

        // The angle comes in radians, 0 in front: the hem is at 0.81 there and falls to 0.47
        // behind. The two panels leave a slit of 16 degrees in front and one of 8 degrees behind.
        static float Tail(float angle) => 0.64f + 0.17f * MathF.Cos(angle);
    }

    /// <summary>Bare arms, a scarf whose ends blow behind, and a skirt like a flower.</summary>
    private static Shape Sunset(Hero hero)
    {
        var coins = new Shape();
        // Seven coins from -1.08 to 1.08 radians, about 62 degrees to either side of the front.
        // The row already covers both sides, so it isn't paired.
        for (var i = -3; i <= 3; i++)
        {
            var angle = i * 0.36f;
            coins.Add(Shape.Egg(new(MathF.Sin(angle) * 0.19f, 0.985f, MathF.Cos(angle) * 0.15f), new(0.017f, 0.02f, 0.008f), Grey(1), Bones.Hips, 0));
        }
        // The move puts the ring around the arm: Along has its centre at x 0.224 for the height
        // 1.315, halfway up the ring.
        var ring = Shape.Loft(8, Band(Dye.Trim, 1.3f, 0.062f, 0.068f, Bones.ArmR), Band(Dye.Trim, 1.33f, 0.064f, 0.07f, Bones.ArmR)).Move(0.224f, 0, 0);
        var scarf = Shape.Loft(
            12,
            Band(Dye.Lining, 1.42f, 0.15f, 0.13f, Bones.Chest, 0.85f),
            Band(Dye.Lining, 1.47f, 0.155f, 0.135f, Bones.Chest),
            Band(Dye.Lining, 1.53f, 0.12f, 0.115f, Bones.Chest),
            Band(Dye.Lining, 1.56f, 0.08f, 0.08f, Bones.Chest, 0.8f));
        // The absolute sine and cosine of three times the angle repeat every 60 degrees, which
        // makes six petals. They are half a petal apart: in front the outer hem is at its highest,
        // 0.8, where the inner one is at its lowest, 0.6.
        return Bodice(Dye.Cloth)
            .Add(scarf, ScarfEnds(), Arm().Paired(), ring.Paired())
            .Add(Strip(Dye.Trim, 0.02f, 0.008f, (0.12f, 1.4f), (0, 1.2f)), Strip(Dye.Trim, 0.02f, 0.008f, (-0.12f, 1.4f), (0, 1.2f)))
            .Add(Belt(Dye.Leather, 1, 1.1f), coins.Dyed(Dye.Trim))
            .Add(Skirt(hero, Dye.Lining, (-180, 180), static angle => 0.6f + 0.07f * MathF.Abs(MathF.Sin(angle * 3)), 0.22f))
            .Add(Skirt(hero, Dye.Cloth, (-180, 180), static angle => 0.7f + 0.1f * MathF.Abs(MathF.Cos(angle * 3)), 0.31f, 0.02f));
    }

    /// <summary>What lies over the shoulders is lifted by the arms.</summary>
    private static Corner FollowArms(Corner corner) =>
        corner with { Pull = Pull.Between(Bones.Chest, corner.Position.X < 0 ? Bones.ArmL : Bones.ArmR, Math.Clamp((MathF.Abs(corner.Position.X) - 0.12f) * 4, 0, 0.7f)) };

    private static Color Grey(float light) => new(light, light, light);

    /// <summary>
    /// The ring is centred on the body's axis; whoever needs it elsewhere moves the finished shape
    /// or replaces Center, as Bodice does.
    /// </summary>
    private static Ring Band(Dye dye, float height, float width, float depth, Pull pull, float light = 1) => new(new(0, height, 0), width, depth, Grey(light), pull) { Dye = dye };

    /// <summary>
    /// The centre lies 0.006 forward, the same offset that OnTrunk adds, so the two must change
    /// together. The rings at 1.09 and 1.18 are darker, which shades the waist.
    /// </summary>
    private static Shape Bodice(Dye dye) =>
        Shape.Loft(12, [.. Girths.Select(girth => Band(dye, girth.Height, girth.Width, girth.Depth, girth.Pull, girth.Height is > 1.05f and < 1.25f ? 0.86f : 1) with { Center = new(0, girth.Height, 0.006f) })]);

    private static Shape Belt(Dye dye, float from, float to, float lift = 0)
    {
        // Stands 0.014 off the trunk at the sides and 0.016 in front. From 1 to 1.05 the half
        // width thus goes from 0.179 to 0.165, following the waist.
        var (low, high) = (GirthAt(from), GirthAt(to));
        return Shape.Loft(
            12,
            Band(dye, from, low.X + 0.014f + lift, low.Y + 0.016f + lift, PullAt(from), 0.85f),
            Band(dye, to, high.X + 0.014f + lift, high.Y + 0.016f + lift, PullAt(to)));
    }

    /// <summary>Stands up around the neck.</summary>
    private static Shape Neck(Dye dye, float height) => Shape.Loft(
        12,
        Band(dye, 1.48f, 0.11f, 0.085f, Bones.Chest, 0.85f),
        Band(dye, 1.515f, 0.092f, 0.088f, Bones.Chest),
        Band(dye, 1.53f + height, 0.084f, 0.086f, Bones.Chest),
        Band(dye, 1.52f + height, 0.068f, 0.066f, Bones.Chest, 0.6f));

    /// <summary>Runs across the chest, with a bright edge towards the shoulder.</summary>
    private static Shape Lapel((float X, float Y) from, (float X, float Y) to, float lift)
    {
        // The edge goes to the side on which the lapel starts, and stays there when the lapel
        // crosses the middle. With half widths of 0.026 and 0.0065, an offset of 0.032 lets the
        // two strips overlap by half a millimetre; the extra lift of 0.002 keeps the edge on top.
        var out_ = MathF.Sign(from.X) * 0.032f;
        return Strip(Dye.Lining, 0.052f, lift, from, to).Add(Strip(Dye.Trim, 0.013f, lift + 0.002f, (from.X + out_, from.Y - 0.004f), (to.X + out_, to.Y)));
    }

    /// <summary>Lies on the front of the trunk.</summary>
    private static Shape Strip(Dye dye, float width, float lift, (float X, float Y) from, (float X, float Y) to)
    {
        // Only the corners are laid on the trunk, so a long strip is cut into pieces to follow its
        // curve. With fewer, the flat quads would cut into the chest.
        const int Pieces = 7;
        var strip = new Shape();
        for (var i = 0; i < Pieces; i++)
            strip.Quad(At(i, -1), At(i, 1), At(i + 1, 1), At(i + 1, -1));
        return strip.Toward(static _ => Vector3.UnitZ);

        Corner At(int piece, int side)
        {
            var (x, y) = (float.Lerp(from.X, to.X, (float)piece / Pieces), float.Lerp(from.Y, to.Y, (float)piece / Pieces));
            // The width is measured along x, not across the strip, so a slanting strip looks
            // narrower than its number.
            return new(OnTrunk(x + side * width / 2, y, lift), Grey(1), PullAt(y), Dye: dye);
        }
    }

    private static Vector3 OnTrunk(float x, float y, float lift)
    {
        var girth = GirthAt(y);
        // Solves the ellipse of the trunk at this height for z. For x 0.058, y 1.15 and lift
        // 0.012, the girth is 0.143 by 0.111, aside is 0.405, and z becomes 0.101 + 0.006 + 0.012
        // = 0.119. The clamp keeps the root real for an x beyond the side, where the depth stays
        // at 0.31 of the full one.
        var aside = Math.Clamp(x / girth.X, -0.95f, 0.95f);
        return new(x, y, girth.Y * MathF.Sqrt(1 - aside * aside) + 0.006f + lift);
    }

    private static Vector2 GirthAt(float height)
    {
        // Finds the first row at or above the height and blends it with the row below, which needs
        // Girths sorted from low to high. For 1.05 these are the rows 1 and 1.09, blended at 0.56,
        // which gives a half width of 0.151. A height below the table gets the lowest row.
        var i = Math.Clamp(Array.FindIndex(Girths, girth => girth.Height >= height), 1, Girths.Length - 1);
        var (low, high) = (Girths[i - 1], Girths[i]);
        return Vector2.Lerp(new(low.Width, low.Depth), new(high.Width, high.Depth), Math.Clamp((height - low.Height) / (high.Height - low.Height), 0, 1));
    }

    /// <summary>
    /// Takes the pull of one row without blending. The 0.03 lets a point just below a row already
    /// count as part of it: 1.38 moves with the chest row at 1.4. The height must be at least 0.87
    /// to find a row.
    /// </summary>
    private static Pull PullAt(float height) => Array.FindLast(Girths, girth => girth.Height <= height + 0.03f).Pull;

    /// <summary>Hangs from the belt, from one angle to another, counted from the front. Whoever wears long robes has it longer.</summary>
    private static Shape Skirt(Hero hero, Dye dye, (float From, float To) angles, Func<float, float> hem, float flare, float lift = 0)
    {
        const float Waist = 1.03f, Edge = 0.93f;
        // A hem of 0.6 means a fall of 0.43 from the waist; for a long robe it becomes 0.645, and
        // the skirt ends at 0.385.
        var length = hero.Hem < 0.4f ? 1.5f : 1;
        // Rounded down, so a column spans 20 degrees or a little more: 332 degrees give 16
        // columns. The hem is sampled only at their edges, and a span below 20 degrees would give
        // no column at all.
        var columns = (int)((angles.To - angles.From) / 20);
        // The cloth stops at Edge and the trim starts there with the same positions, so the seam
        // stays closed. At sets no pull, because FollowLegs derives it from the finished position.
        return Shape.Cloth(columns, 4, (u, v) => At(u, v * Edge, dye, 1 - v * 0.14f))
            .Add(Shape.Cloth(columns, 1, (u, v) => At(u, float.Lerp(Edge, 1, v), Dye.Trim, 1))).Change(FollowLegs);

        Corner At(float u, float v, Dye area, float light)
        {
            var angle = float.Lerp(angles.From, angles.To, u) * Angles.ToRadians;
            var fall = (Waist - hem(angle)) * length * v;
            // The skirt widens by the full flare for the first 0.4 of its fall and by four fifths
            // of it below, so that long robes don't spread too far.
            var radius = 0.168f + lift + MathF.Min(fall, 0.4f) * flare + MathF.Max(fall - 0.4f, 0) * flare * 0.8f;
            var (sine, cosine) = MathF.SinCos(angle);
            return new(new(sine * radius, Waist - fall, cosine * radius * 0.82f), Grey(light), Dye: area);
        }
    }

    /// <summary>Runs across a breastplate, from the shoulder to the belt.</summary>
    private static Shape Sash(Look look) => Strip(Dye.None, 0.07f, 0.046f, (0.1f, 1.42f), (-0.09f, 1.08f)).Change(corner => corner with { Color = look.ClothDark });

    /// <summary>Opens towards the hand.</summary>
    private static Shape WideSleeve()
    {
        var (arm, fore) = (Pull.Between(Bones.ArmR, Bones.Chest, 0.2f), Pull.Between(Bones.ForearmR, Bones.ArmR, 0.4f));
        // The rings run down the outside, turn at the hand and go back up inside in the lining's
        // colour, so whoever looks into the sleeve sees a darker inner side.
        return Shape.Loft(
            10,
            At(0.185f, 1.475f, 0, 0.052f, 0.058f, Dye.Cloth, Bones.Chest),
            At(0.212f, 1.4f, 0, 0.068f, 0.074f, Dye.Cloth, arm),
            At(0.232f, 1.26f, 0, 0.07f, 0.08f, Dye.Cloth, Bones.ArmR),
            At(0.254f, 1.14f, -0.005f, 0.078f, 0.1f, Dye.Cloth, fore),
            At(0.27f, 1.01f, -0.02f, 0.086f, 0.13f, Dye.Cloth, Bones.ForearmR),
            At(0.27f, 1.005f, -0.02f, 0.088f, 0.132f, Dye.Trim, Bones.ForearmR),
            At(0.28f, 0.96f, -0.025f, 0.09f, 0.138f, Dye.Trim, Bones.ForearmR),
            At(0.28f, 0.962f, -0.025f, 0.084f, 0.13f, Dye.Lining, Bones.ForearmR),
            At(0.276f, 1.02f, -0.02f, 0.07f, 0.105f, Dye.Lining, Bones.ForearmR, 0.6f));

        static Ring At(float x, float y, float z, float width, float depth, Dye dye, Pull pull, float light = 1) =>
            new(new(x, y, z), width, depth, Grey(light), pull) { Dye = dye };
    }

    /// <summary>Fits below a glove.</summary>
    /// <param name="shoulder">Its radius there: less below a mantle.</param>
    private static Shape CloseSleeve(Dye upper, Dye lower, float shoulder = 0.068f) => Shape.Loft(
        8,
        Along(1.5f, shoulder * 0.35f, upper, Bones.Chest),
        Along(1.475f, shoulder * 0.8f, upper, Bones.Chest),
        Along(1.4f, shoulder, upper, Pull.Between(Bones.ArmR, Bones.Chest, 0.2f)),
        Along(1.28f, MathF.Min(shoulder, 0.057f), upper, Bones.ArmR),
        Along(1.175f, 0.05f, upper, Pull.Between(Bones.ArmR, Bones.ForearmR, 0.4f)),
        Along(1.17f, 0.058f, lower, Pull.Between(Bones.ArmR, Bones.ForearmR, 0.4f)),
        Along(1.12f, 0.056f, lower, Pull.Between(Bones.ForearmR, Bones.ArmR, 0.2f)),
        Along(0.9f, 0.035f, lower, Bones.ForearmR));

    /// <summary>
    /// Shares its centre line with CloseSleeve through Along and ends at 0.9 as that does, where
    /// the hand of the glove already covers it.
    /// </summary>
    private static Shape Arm() => Shape.Loft(
        8,
        Along(1.5f, 0.022f, Dye.Skin, Bones.Chest),
        Along(1.475f, 0.048f, Dye.Skin, Bones.Chest),
        Along(1.41f, 0.06f, Dye.Skin, Pull.Between(Bones.ArmR, Bones.Chest, 0.2f)),
        Along(1.29f, 0.051f, Dye.Skin, Bones.ArmR),
        Along(1.17f, 0.043f, Dye.Skin, Pull.Between(Bones.ArmR, Bones.ForearmR, 0.4f)),
        Along(1.11f, 0.046f, Dye.Skin, Pull.Between(Bones.ForearmR, Bones.ArmR, 0.2f)),
        Along(0.9f, 0.033f, Dye.Skin, Bones.ForearmR));

    /// <summary>A cross-section of the right arm.</summary>
    private static Ring Along(float height, float radius, Dye dye, Pull pull)
    {
        // The centre line has a bend at 1.4: x goes from 0.185 to 0.212 above it and on to 0.285
        // at 0.9. Lerp also runs past its ends, so the ring at 1.5 lies further in, at 0.176.
        var x = height > 1.4f ? float.Lerp(0.185f, 0.212f, (1.475f - height) / 0.075f) : float.Lerp(0.212f, 0.285f, (1.4f - height) / 0.5f);
        return new(new(x, height, 0), radius, radius * 1.1f, Grey(1), pull) { Dye = dye };
    }

    /// <param name="bulge">How much they widen above the boot.</param>
    private static Shape Trousers(Dye dye, float bulge, Dye band) => Shape.Loft(
        8,
        At(0.085f, 0.97f, 0.08f, dye, Bones.Hips),
        At(0.098f, 0.86f, 0.086f, dye, Pull.Between(Bones.ThighR, Bones.Hips, 0.2f)),
        At(0.106f, 0.64f, 0.068f + bulge * 0.4f, dye, Bones.ThighR),
        At(0.11f, 0.53f, 0.058f + bulge, dye, Pull.Between(Bones.ThighR, Bones.ShinR)),
        At(0.111f, 0.5f, 0.066f + bulge * 0.5f, band, Bones.ShinR),
        At(0.112f, 0.47f, 0.064f + bulge * 0.3f, band, Bones.ShinR),
        At(0.113f, 0.32f, 0.048f, dye, Bones.ShinR));

    private static Ring At(float x, float height, float radius, Dye dye, Pull pull) => new(new(x, height, 0), radius, radius * 1.1f, Grey(1), pull) { Dye = dye };

    /// <summary>With an edge of the trim's colour.</summary>
    private static Shape CostumeCape() => Cape(Undyed).Change(static corner => corner with { Dye = corner.Position.Y < 0.33f ? Dye.Trim : Dye.Cloth });

    /// <summary>The two ends of a scarf, on the back.</summary>
    private static Shape ScarfEnds() => Shape.Cloth(1, 7, static (u, v) =>
    {
        var width = 0.06f + 0.07f * v;
        // The lower edge slants, as the fall is 0.7 on one side and 0.62 on the other. Only the
        // last of the seven rows has v above 0.99 and takes the trim. The pull stops at 0.6, so
        // the ends swing less than the hem of a cape.
        return new(new(0.025f + 0.09f * v + (u - 0.5f) * width, 1.5f - v * (0.7f - 0.08f * u), -0.12f - v * 0.24f), Grey(1 - v * 0.2f), CapePull(v * 0.6f), Dye: v > 0.99f ? Dye.Trim : Dye.Lining);
    }).Paired();

    /// <summary>A moon, open to its left.</summary>
    private static Shape Crescent()
    {
        const int Pieces = 8;
        var moon = new Shape();
        for (var i = 0; i < Pieces; i++)
            moon.Quad(At(i, 0), At(i + 1, 0), At(i + 1, 1), At(i, 1));
        return moon.Toward(static _ => Vector3.UnitZ);

        static Corner At(int piece, int inner)
        {
            // Runs from -2.2 to 2.2 radians, about 126 degrees to either side of +x, which leaves
            // the opening towards -x.
            var (sine, cosine) = MathF.SinCos((piece / (float)Pieces - 0.5f) * 4.4f);
            // The cosine is 1 in the middle and practically 0 at both ends: the inner edge has a
            // radius of 0.02 in the middle and meets the outer one, 0.05, at the tips.
            var width = MathF.Cos((piece / (float)Pieces - 0.5f) * MathF.PI) * 0.03f * inner;
            return new(new(cosine * (0.05f - width), sine * (0.05f - width), 0), Grey(1), Bones.Chest, Dye: Dye.Cloth);
        }
    }
}
