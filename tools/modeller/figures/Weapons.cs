/*
 * Builds each weapon from lofted rings, blocks and plates around the origin, where the hand grips
 * it, and then fits it to the figure. Most go through Hold, which first lets Graded enlarge and
 * recolour them, then moves them to a hand and ties every corner to its bone. Grading has to come
 * before the move, since scaling afterwards would also shift the grip. Shield and quiver are added
 * after Hold, so they keep their size, place and bone whatever the hero's grade.
 */
namespace Modeller;

/// <summary>What heroes hold and wear for the fight, in the place of their hands at rest.</summary>
public static class Weapons
{
    /// <summary>
    /// Also a marker: Graded repaints exactly this colour with the hero's accent, so a part made of
    /// it changes on a fine weapon.
    /// </summary>
    private static readonly Color Steel = Look.Hex("D8DEE8");
    /// <summary>
    /// Rings lie across y unless tilted. This quarter turn about x makes them face along z, so
    /// their second radius then reaches along y.
    /// </summary>
    private static readonly Quaternion Forward = Angles.ToRotation(new(90, 0, 0));

    public static Shape SwordAndShield(Hero hero)
    {
        var shield = Lens(hero.Look.Cloth, hero.Look.Trim, 0.055f, [(0.34f, 0), (0.3f, 0.2f), (0, 0.235f), (-0.26f, 0.14f), (-0.42f, 0), (-0.26f, -0.14f), (0, -0.235f), (0.3f, -0.2f)])
            .Add(Props.Emblem(hero.Look).Scale(0.13f, 0.13f, 0.3f).Turn(0, 90, 0).Move(-0.03f, 0.04f, 0));
        // Tied to the forearm and not the hand, so that bending the wrist leaves the shield where
        // it is.
        return Sword(hero, 0.055f, 0.052f, 0).Add(shield.Move(-0.345f, 1.02f, 0.03f).Change(static corner => corner with { Pull = Bones.ForearmL }));
    }

    public static Shape TwinBlades(Hero hero)
    {
        // The sword is already at the hand here, so only z may shrink: scaling x or y would pull
        // the grip away from it. The grip's own z merely goes from 0.03 to about 0.025.
        return Sword(hero, 0.03f, 0.04f, 0.12f).Scale(1, 1, 0.82f).Paired();
    }

    public static Shape Axe(Hero hero)
    {
        var axe = Pole(-0.35f, 0.82f, 0.019f, hero.Leather);
        foreach (var side in (float[])[-1, 1])
        {
            // The negative side mirrors the blade to below the pole at full size, reaching 0.29;
            // the upper one reaches 0.29 × 0.72, about 0.21.
            var size = side < 0 ? 1 : 0.72f;
            axe.Add(Lens(hero.Metal, Steel, 0.02f, [(0, 0.06f), (0.1f, 0.08f), (0.25f, 0.2f), (0.29f, 0.02f), (0.25f, -0.17f), (0.1f, -0.07f), (0, -0.06f)]).Scale(1, side * size, size).Move(0, 0, 0.7f));
        }
        axe.Add(Shape.Ball(hero.Look.Trim, 0).Scale(0.035f, 0.05f, 0.07f).Move(0, 0, 0.7f), Shape.Ball(hero.Look.Trim, 0).Scale(0.03f).Move(0, 0, -0.36f));
        return Hold(hero, axe.Turn(20, 0, 0), Bones.HandR);
    }

    /// <summary>Upright, with an ember in its head.</summary>
    public static Shape Staff(Hero hero)
    {
        var staff = Shape.Loft(7, new Ring(-0.8f, 0.012f, hero.Look.Trim), new Ring(-0.7f, 0.018f, hero.Leather), new Ring(0.86f, 0.02f, hero.Leather), new Ring(0.9f, 0.034f, hero.Look.Trim), new Ring(0.95f, 0.026f, hero.Look.Trim));
        for (var i = 0; i < 3; i++)
        {
            // Three claws, 120 degrees apart, bulge to 0.085 from the axis and close in again,
            // which leaves room for the ember of radius 0.045.
            staff.Add(Shape.Loft(4, new Ring(new(0, 0.93f, 0.015f), 0.014f, 0.014f, hero.Look.Trim), new Ring(new(0, 1.02f, 0.085f), 0.012f, 0.012f, hero.Look.Trim), new Ring(new(0, 1.17f, 0.05f), 0.002f, 0.002f, hero.Look.Trim)).Turn(0, i * 120, 0));
        }
        // Glow is called on the ember before it joins the staff, so the wood and claws are left
        // out of it.
        staff.Add(Shape.Loft(5, new Ring(0.97f, 0.004f, Look.Hex("E06030")), new Ring(1.05f, 0.045f, Look.Hex("F08040")), new Ring(1.18f, 0.003f, Look.Hex("F0A050"))).Glow());
        return Hold(hero, staff, Bones.HandR);
    }

    /// <summary>In the left hand; its arrows are on the back.</summary>
    public static Shape Bow(Hero hero)
    {
        var limbs = new Ring[13];
        for (var i = 0; i < limbs.Length; i++)
        {
            var along = i / 6f - 1;
            // The square bends the limbs back and the sixth power, felt only near the tips, curls
            // them forward again: z is 0 at the grip, about −0.049 halfway and −0.13 at the tips.
            // The string at −0.135 therefore ends inside the limbs.
            var curve = -along * along * 0.2f + MathF.Pow(MathF.Abs(along), 6) * 0.07f;
            limbs[i] = new(new(0, along * 0.64f, curve), 0.012f + (1 - MathF.Abs(along)) * 0.008f, 0.018f, i is 0 or 12 || i is > 4 and < 8 ? hero.Look.Trim : hero.Leather);
        }
        var bow = Shape.Loft(5, limbs).Add(Shape.Loft(3, new Ring(new(0, -0.62f, -0.135f), 0.003f, 0.003f, Color.White), new Ring(new(0, 0.62f, -0.135f), 0.003f, 0.003f, Color.White)));
        var quiver = Shape.Loft(7, new Ring(-0.2f, 0.05f, hero.Leather), new Ring(0.16f, 0.062f, hero.Leather), new Ring(0.2f, 0.066f, hero.Look.Trim));
        for (var i = 0; i < 5; i++)
        {
            // 1.26 radians is close to a fifth of a circle, which spreads the five arrows evenly.
            var (sine, cosine) = MathF.SinCos(i * 1.26f);
            quiver.Add(Shape.Loft(3, new Ring(new(sine * 0.03f, 0.1f, cosine * 0.03f), 0.005f, 0.005f, hero.Look.Plaster), new Ring(new(sine * 0.036f, 0.34f, cosine * 0.036f), 0.005f, 0.005f, hero.Look.Plaster)));
            quiver.Add(Shape.Block(0.034f, 0.09f, 0.006f, hero.Look.Cloth).Turn(0, i * 50, 0).Move(sine * 0.036f, 0.27f, cosine * 0.036f));
        }
        return Hold(hero, bow, Bones.HandL).Add(quiver.Turn(-8, 0, -28).Move(0.05f, 1.33f, -0.19f).Change(static corner => corner with { Pull = Bones.Chest }));
    }

    /// <summary>Gauntlets as large as his head.</summary>
    public static Shape Fists(Hero hero)
    {
        var fist = Shape.Loft(
            8,
            new Ring(new(0, 0.2f, -0.01f), 0.075f, 0.08f, hero.Look.Trim),
            new Ring(new(0, 0.17f, -0.01f), 0.078f, 0.083f, hero.Metal),
            new Ring(new(0, 0.06f, 0), 0.066f, 0.072f, hero.Metal),
            new Ring(new(0, 0.02f, 0.005f), 0.082f, 0.1f, hero.Metal) { Squareness = 3 },
            new Ring(new(0, -0.11f, 0.01f), 0.084f, 0.102f, hero.Metal) { Squareness = 3 },
            new Ring(new(0, -0.14f, 0.01f), 0.06f, 0.08f, hero.Look.Trim) { Squareness = 3 });
        for (var i = 0; i < 3; i++)
            fist.Add(Shape.Loft(4, new Ring(0, 0.022f, hero.Look.Trim), new Ring(0.07f, 0.002f, Steel)).Turn(0, 0, -90).Move(0.075f, -0.05f, i * 0.055f - 0.045f));
        // The result is dropped because these calls change fist itself. Hold is not used, as a
        // gauntlet sits further out than a grip, at 0.35 instead of 0.285.
        Graded(hero, fist).Move(0.35f, 0.88f, 0.01f).Change(static corner => corner with { Pull = Bones.HandR });
        return fist.Paired();
    }

    public static Shape None(Hero hero) => new();

    /// <summary>
    /// Narrow at the root and curved: the sweep grows with the square of the length, from 0.035
    /// halfway to about 0.146 at the tip.
    /// </summary>
    public static Shape Sabre(Hero hero) => Sword(hero, 0.035f, 0.06f, 0.14f);

    public static Shape Hammer(Hero hero) =>
        Hold(hero, Pole(-0.1f, 0.42f, 0.018f, hero.Leather).Add(Shape.Block(0.1f, 0.2f, 0.11f, hero.Metal).Move(0, -0.1f, 0.42f)).Turn(20, 0, 0), Bones.HandR);

    public static Shape Club(Hero hero) => Hold(
        hero,
        Shape.Tube(6, Look.Hex("9A7048"), new Knot(0, 0, -0.1f, 0.025f), new(0, 0, 0.3f, 0.04f), new(0, 0, 0.7f, 0.12f), new(0, 0, 0.85f, 0.07f)).Roughen(0.02f, 9, 3).Turn(20, 0, 0),
        Bones.HandR);

    /// <summary>
    /// Its rings follow y and nothing turns it, so it stands upright in the hand, as the staff
    /// does.
    /// </summary>
    public static Shape Spear(Hero hero) => Hold(
        hero,
        Shape.Loft(5, new Ring(-0.8f, 0.016f, hero.Leather), new Ring(1.1f, 0.016f, hero.Leather), new Ring(1.12f, 0.03f, hero.Look.Trim), new Ring(1.2f, 0.05f, Steel), new Ring(1.5f, 0.002f, Steel)),
        Bones.HandR);

    private static Shape Sword(Hero hero, float root, float middle, float sweep)
    {
        Ring At(float along, float width, Color color) => new(new(0, along * along * sweep, along), 0.009f, width, color) { Tilt = Forward };
        // Only the first two rings are steel and can take the accent; the white ones towards the
        // tip stay white.
        var sword = Shape.Loft(4, At(0.08f, root, Steel), At(0.5f, middle, Steel), At(0.84f, middle * 0.86f, Color.White), At(1.02f, 0.002f, Color.White));
        sword.Add(Shape.Block(0.035f, 0.2f, 0.035f, hero.Look.Trim).Move(0, -0.1f, 0.075f), Pole(-0.11f, 0.07f, 0.017f, hero.Leather), Shape.Ball(hero.Look.Trim, 0).Scale(0.03f).Move(0, 0, -0.125f));
        // Turned once guard, grip and pommel are on, so that they tilt together with the blade.
        return Hold(hero, sword.Turn(24, 0, 0), Bones.HandR);
    }

    /// <summary>A better weapon is larger, and its edges have the colour of its class.</summary>
    private static Shape Graded(Hero hero, Shape shape) => !hero.IsFine ? shape : shape
        .Scale(1.18f)
        .Paint((_, color) => color == Steel ? hero.Accent : color)
        .Add(Shape.Egg(new(0, 0, 0.09f), new(0.04f), hero.Accent, default, 0).Glow());

    /// <summary>Puts what was made around the origin into a hand.</summary>
    private static Shape Hold(Hero hero, Shape shape, Bones hand) => Graded(hero, shape)
        .Move(hand == Bones.HandR ? 0.285f : -0.285f, 0.835f, 0.03f)
        .Change(corner => corner with { Pull = hand });

    private static Shape Pole(float from, float to, float radius, Color color) => Shape.Loft(
        6,
        new Ring(new(0, 0, from), radius, radius, color) { Tilt = Forward },
        new Ring(new(0, 0, to), radius, radius, color) { Tilt = Forward });

    /// <summary>A plate across x, thick in the middle and sharp along its outline, given as y and z.</summary>
    private static Shape Lens(Color color, Color edge, float thickness, (float Y, float Z)[] outline)
    {
        var plate = new Shape();
        // The outline is filled as a fan from this mean point, so each stretch of it must be in
        // plain view from there.
        var middle = new Vector3(0, outline.Average(static point => point.Y), outline.Average(static point => point.Z));
        for (var i = 0; i < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            var (a, b) = (new Vector3(0, from.Y, from.Z), new Vector3(0, to.Y, to.Z));
            foreach (var side in (float[])[-1, 1])
            {
                var out_ = new Vector3(side * thickness, 0, 0);
                // An inner rim at 82% of the way out and 60% of the thickness parts the bevel from
                // the face. For the shield x goes from 0 at the outline to 0.033 here and 0.055 in
                // the middle. Its corners are made twice, once in each colour, to keep the border
                // sharp.
                var (inA, inB) = (Vector3.Lerp(middle, a, 0.82f) + out_ * 0.6f, Vector3.Lerp(middle, b, 0.82f) + out_ * 0.6f);
                var faces = new Shape()
                    .Quad(new(a, edge), new(b, edge), new(inB, edge), new(inA, edge))
                    .Face(new(inA, color), new(inB, color), new(middle + out_, color));
                // The same order of corners runs the other way round when seen from the opposite
                // side, so one half is flipped to match.
                plate.Add(side > 0 ? faces : faces.Flip());
            }
        }
        return plate.Outward();
    }
}
