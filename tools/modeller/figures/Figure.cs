/*
 * Builds a hero's body and gear out of lofted rings, blocks and cloth, and saves them with the
 * skeleton. Gear makes the named parts for one outfit: Save writes those of three outfits together
 * with costumes and signs, while Body and Whole join the parts of one into a single shape. Fitted
 * widens a garment by the hero's build, with the square root of it in depth, and then passes it to
 * Lit for shading. Limbs are modelled on the right and doubled by Paired before that. Rings,
 * joints and pulls use the same coordinates in metres, so moving a joint means checking the rings
 * around it.
 */
namespace Modeller;

/// <summary>A body with all that it wears, one metre eighty, looking along +z with its arms down.</summary>
public static partial class Figure
{
    /// <summary>
    /// A joint is given as bone, parent and place, and the place is measured from the ground, not
    /// from the parent. Limbs are listed for the right side, at positive x, though FollowLegs and
    /// FollowArms name left bones as well.
    /// </summary>
    public static readonly Rig Rig = new(
        new(Bones.Hips, Bones.Root, new(0, 0.98f, 0)),
        new(Bones.Spine, Bones.Hips, new(0, 1.1f, 0)),
        new(Bones.Chest, Bones.Spine, new(0, 1.27f, 0)),
        new(Bones.Neck, Bones.Chest, new(0, 1.5f, 0)),
        new(Bones.Head, Bones.Neck, new(0, 1.58f, 0.01f)),
        new(Bones.ArmR, Bones.Chest, new(0.2f, 1.43f, 0)),
        new(Bones.ForearmR, Bones.ArmR, new(0.25f, 1.15f, 0)),
        new(Bones.HandR, Bones.ForearmR, new(0.285f, 0.9f, 0.01f)),
        new(Bones.ThighR, Bones.Hips, new(0.095f, 0.94f, 0)),
        new(Bones.ShinR, Bones.ThighR, new(0.11f, 0.52f, 0.01f)),
        new(Bones.FootR, Bones.ShinR, new(0.115f, 0.1f, -0.01f)),
        new(Bones.Cape, Bones.Chest, new(0, 1.46f, -0.12f)),
        new(Bones.CapeMiddle, Bones.Cape, new(0, 1.1f, -0.2f)),
        new(Bones.CapeEnd, Bones.CapeMiddle, new(0, 0.75f, -0.26f)));

    /// <summary>
    /// Goes along with the saved files as the colours for hair, skin and eyes. Head uses the hero's
    /// own instead.
    /// </summary>
    private static readonly (Color Hair, Color Skin, Color Eye) Unchosen = (Look.Hex("6A4430"), Look.Hex("EBBE9E"), Look.Hex("5A7A8C"));

    /// <summary>A class: one mesh for each thing that it can wear, and its own movements.</summary>
    public static void Save(Hero hero, string path) => Rig.Save(path, [.. Gear(hero, "01"), .. Gear(hero.Fine, "02"), .. Gear(hero.Parade, "Parade"), .. Costumes(hero), .. Signs(hero)], hero.Moves(), dyes: Unchosen);

    /// <summary>A face or hair that players can choose, for every class.</summary>
    public static void SaveOnHead(string name, Shape shape, string path) =>
        Rig.Save(path, [(name, Lit(shape))], [], crease: 80, dyes: Unchosen);

    /// <summary>All in one, for those who never change clothes.</summary>
    public static Shape Whole(Hero hero) => Body(hero).Add(Head(hero));

    /// <summary>
    /// Headgear is worn only if the hero has no Hair to call: a null there skips Dyed as well.
    /// Settle comes after both are joined, so that it reaches the face and the hair together.
    /// </summary>
    public static Shape Head(Hero hero) => Lit(
        hero.Face.ToShape().Add(hero.Hair?.Invoke().Dyed(Dye.Hair) ?? hero.Headgear(hero)).Settle(hero.HairColor, hero.Skin, hero.Eye));

    /// <summary>Dressed and armed, without a head.</summary>
    public static Shape Body(Hero hero) => new Shape().Add([.. Gear(hero, "").SkipLast(1).Select(static part => part.Shape)]);

    /// <summary>
    /// The head must stay last, because Body drops the last entry to get a figure without one. The
    /// collar is added after Fitted, so it keeps its width and goes without the shading, whatever
    /// the build. Weapon and headgear aren't scaled either. The grade only goes into the names.
    /// </summary>
    private static (string Name, Shape Shape)[] Gear(Hero hero, string grade) =>
    [
        ($"Top_{grade}", Fitted(hero, Top(hero)).Add(Collar(hero.Look))),
        ($"Bottoms_{grade}", Fitted(hero, Leg(hero).Paired())),
        ($"Gloves_{grade}", Fitted(hero, Glove(hero).Paired())),
        ($"Shoes_{grade}", Fitted(hero, Boot(hero).Paired())),
        ($"Weapon_{grade}", Lit(hero.Arms(hero))),
        ($"Head_{grade}", Lit(hero.Headgear(hero))),
    ];

    /// <summary>A garment that is made for a body of average breadth.</summary>
    public static Shape Fitted(Hero hero, Shape shape) => Lit(shape.Scale(hero.Build, 1, MathF.Sqrt(hero.Build)));

    /// <summary>Light from above gathers on head and shoulders, and leads the eye there.</summary>
    private static Shape Lit(Shape shape) => shape.Shade(-0.1f, 1.35f, 0.68f);

    private static Shape Top(Hero hero)
    {
        var top = Trunk(hero).Add(Sleeve(hero).Paired());
        if (hero.HasPlate)
            top.Add(Shoulder(hero).Paired());
        // The cape hangs across the middle and is added once, unlike sleeves and shoulders.
        return hero.HasCape ? top.Add(Cape(hero.Look)) : top;
    }

    /// <summary>
    /// These eight rings have the heights, girths and pulls of Girths, by which Sash is laid on the
    /// chest. Change both together, or the sash and the costumes no longer match the body.
    /// </summary>
    private static Shape Trunk(Hero hero)
    {
        var look = hero.Look;
        var trunk = Shape.Loft(
            12,
            new Ring(new(0, 0.9f, 0), 0.16f, 0.125f, look.ClothDark, Bones.Hips),
            new Ring(new(0, 1, 0), 0.165f, 0.125f, look.ClothDark, Bones.Hips),
            new Ring(new(0, 1.09f, 0), 0.14f, 0.108f, look.Cloth, Pull.Between(Bones.Hips, Bones.Spine)),
            new Ring(new(0, 1.18f, 0.005f), 0.145f, 0.112f, look.Cloth, Bones.Spine),
            new Ring(new(0, 1.3f, 0.012f), 0.182f, 0.135f, look.Cloth, Pull.Between(Bones.Spine, Bones.Chest, 0.7f)),
            new Ring(new(0, 1.4f, 0.008f), 0.195f, 0.132f, look.Cloth, Bones.Chest),
            new Ring(new(0, 1.47f, -0.005f), 0.15f, 0.105f, look.Cloth, Bones.Chest),
            new Ring(new(0, 1.52f, -0.005f), 0.07f, 0.065f, look.ClothDark, Bones.Chest));

        if (hero.HasPlate)
            trunk.Add(Plate(hero));
        // The sash brings its own lift of 0.046, enough to clear the breastplate: at 1.3 it lies
        // about 0.015 before the metal.
        if (hero.IsOnParade)
            trunk.Add(Sash(look));
        if (hero.HasEmblem)
        {
            // The turn is about the origin and comes after the move, so it carries the emblem from
            // z -0.168 to 0.168, onto the chest. The last step ties its corners to the chest bone
            // alone.
            trunk.Add(Props.Emblem(look).Scale(0.062f, 0.062f, 0.12f).Move(0, 1.315f, -0.168f).Turn(0, 180, 0)
                .Change(static corner => corner with { Pull = Bones.Chest }));
        }

        // Belt and skirt: its sides follow the thighs.
        trunk.Add(Shape.Loft(
            12,
            new Ring(new(0, 1, 0), 0.178f, 0.138f, hero.Leather, Bones.Hips),
            new Ring(new(0, 1.06f, 0), 0.168f, 0.13f, hero.Leather, Bones.Hips)));
        trunk.Add(Shape.Block(0.085f, 0.075f, 0.03f, look.Trim, 1, Bones.Hips).Move(0, 0.993f, 0.142f));
        // A hem at 0.655 or higher keeps the half width of 0.25, and a lower one spreads: 0.355
        // gives 0.25 + 0.3 * 0.24 = 0.322.
        var (hem, width) = (hero.Hem, 0.25f + MathF.Max(0, 0.655f - hero.Hem) * 0.24f);
        // The rings go downwards in order as long as the hem is below 0.655, since the one at hem
        // + 0.035 has to stay under the fixed one at 0.69. The last ring is narrower and higher
        // than the hem, which turns the edge inwards.
        trunk.Add(Shape.Loft(
            14,
            new Ring(new(0, 1.01f, 0), 0.168f, 0.13f, look.ClothDark, Bones.Hips),
            new Ring(new(0, 0.86f, 0), 0.215f, 0.168f, look.Cloth, Bones.Hips),
            new Ring(new(0, 0.69f, 0.005f), 0.25f, 0.2f, look.Cloth, Bones.Hips),
            new Ring(new(0, (0.69f + hem) / 2, 0.005f), (0.25f + width) / 2, (0.2f + width * 0.84f) / 2, Color.Mix(look.Cloth, look.ClothDark, 0.2f), Bones.Hips),
            new Ring(new(0, hem + 0.035f, 0.005f), width, width * 0.82f, look.ClothDark, Bones.Hips),
            new Ring(new(0, hem, 0.005f), width + 0.006f, width * 0.82f + 0.006f, look.Trim, Bones.Hips),
            new Ring(new(0, hem + 0.045f, 0.005f), width * 0.8f, width * 0.62f, look.ClothDark, Bones.Hips)).Change(FollowLegs));
        return trunk;
    }

    /// <summary>The sides of a coat go with the thighs, and far below with the shins.</summary>
    public static Corner FollowLegs(Corner corner)
    {
        var position = corner.Position;
        var (thigh, shin) = position.X < 0 ? (Bones.ThighL, Bones.ShinL) : (Bones.ThighR, Bones.ShinR);
        // 0 in the middle of the body and 1 from 0.12 outwards, so that above 0.45 the middle of
        // the cloth stays with the hips when the legs part.
        var aside = Math.Clamp(MathF.Abs(position.X) / 0.12f, 0, 1);
        // From 0.97 down to 0.67 the share of the thigh grows to at most 0.72. A corner at x 0.06
        // and y 0.82 gets 0.5 * 0.5 * 0.72 = 0.18. Below 0.45 the hips have no share, and the shin
        // takes up to half.
        return corner with
        {
            Pull = position.Y < 0.45f
                ? Pull.Between(thigh, shin, 0.5f * aside)
                : Pull.Between(Bones.Hips, thigh, Math.Clamp((0.97f - position.Y) / 0.3f, 0, 1) * aside * 0.72f),
        };
    }

    /// <summary>A breastplate with a bright edge.</summary>
    private static Shape Plate(Hero hero) => Shape.Loft(
        12,
        new Ring(new(0, 1.14f, 0.012f), 0.13f, 0.118f, hero.Look.Trim, Bones.Spine),
        new Ring(new(0, 1.165f, 0.014f), 0.15f, 0.128f, hero.Metal, Bones.Spine),
        new Ring(new(0, 1.3f, 0.022f), 0.186f, 0.15f, hero.Metal, Pull.Between(Bones.Spine, Bones.Chest, 0.7f)),
        new Ring(new(0, 1.405f, 0.014f), 0.178f, 0.142f, hero.Metal, Bones.Chest),
        new Ring(new(0, 1.43f, 0.01f), 0.158f, 0.128f, hero.Look.Trim, Bones.Chest));

    private static Shape Sleeve(Hero hero)
    {
        var look = hero.Look;
        // From 1.13 down the sleeve is leather and narrow enough to run through the bracer of the
        // glove, which is 0.062 wide at its upper edge.
        return Shape.Loft(
            8,
            new Ring(new(0.185f, 1.475f, 0), 0.05f, 0.055f, look.Cloth, Bones.Chest),
            new Ring(new(0.212f, 1.4f, 0), 0.062f, 0.068f, look.Cloth, Pull.Between(Bones.ArmR, Bones.Chest, 0.2f)),
            new Ring(new(0.228f, 1.28f, 0), 0.054f, 0.06f, look.Cloth, Bones.ArmR),
            new Ring(new(0.248f, 1.17f, 0), 0.046f, 0.05f, look.ClothDark, Pull.Between(Bones.ArmR, Bones.ForearmR, 0.4f)),
            new Ring(new(0.254f, 1.13f, 0), 0.046f, 0.05f, hero.Leather, Pull.Between(Bones.ForearmR, Bones.ArmR, 0.2f)),
            new Ring(new(0.285f, 0.9f, 0.01f), 0.034f, 0.038f, hero.Leather, Bones.ForearmR));
    }

    /// <summary>A bracer, and a strong hand.</summary>
    private static Shape Glove(Hero hero)
    {
        var (look, arm) = (hero.Look, new Shape());
        arm.Add(Shape.Loft(
            8,
            new Ring(new(0.256f, 1.115f, 0), 0.062f, 0.066f, look.Trim, Bones.ForearmR),
            new Ring(new(0.258f, 1.095f, 0), 0.06f, 0.064f, hero.Metal, Bones.ForearmR),
            new Ring(new(0.277f, 0.955f, 0.007f), 0.046f, 0.05f, hero.Metal, Bones.ForearmR),
            new Ring(new(0.279f, 0.935f, 0.008f), 0.05f, 0.054f, look.Trim, Bones.ForearmR)));
        // The hand has its own bone and starts at 0.92, above the end of the sleeve at 0.9, so the
        // two overlap at the wrist.
        arm.Add(Shape.Loft(
            7,
            new Ring(new(0.285f, 0.92f, 0.01f), 0.032f, 0.038f, hero.Leather, Bones.HandR),
            new Ring(new(0.288f, 0.87f, 0.018f), 0.036f, 0.052f, hero.Leather, Bones.HandR),
            new Ring(new(0.286f, 0.815f, 0.026f), 0.038f, 0.05f, hero.Leather, Bones.HandR),
            new Ring(new(0.278f, 0.785f, 0.026f), 0.026f, 0.036f, hero.Leather, Bones.HandR)));
        return arm;
    }

    private static Shape Shoulder(Hero hero)
    {
        var look = hero.Look;
        // Nearly half of the pull comes from the chest, so the plates rise only partly with the
        // arm.
        var pull = Pull.Between(Bones.Chest, Bones.ArmR, 0.55f);
        var plates = new Shape();
        for (var i = 0; i < 2; i++)
        {
            // The second plate is 0.86 times the size, 0.05 lower and 0.02 further out, so it
            // shows below the first.
            var size = 1 - i * 0.14f;
            // Bend slopes the plates away from the neck: at x 0.3 they sink by 0.028, and inside
            // 0.2 they rise a little.
            plates.Add(Shape.Loft(
                8,
                new Ring(new(0.235f + i * 0.02f, 1.385f - i * 0.05f, 0), 0.098f * size, 0.112f * size, look.Trim, pull),
                new Ring(new(0.232f + i * 0.02f, 1.405f - i * 0.05f, 0), 0.1f * size, 0.114f * size, hero.Metal, pull),
                new Ring(new(0.215f + i * 0.02f, 1.475f - i * 0.05f, 0), 0.08f * size, 0.092f * size, hero.Metal, pull),
                new Ring(new(0.19f + i * 0.02f, 1.515f - i * 0.05f, 0), 0.035f * size, 0.045f * size, hero.Metal, pull)).Bend(position =>
                    position with { Y = position.Y - (position.X - 0.2f) * 0.28f }));
        }
        if (hero.IsFine)
        {
            plates.Add(Shape.Spike(new(0.24f, 1.46f, 0), new(0.38f, 1.63f, -0.02f), 0.045f, look.Trim, pull));
            plates.Add(Shape.Egg(new(0.25f, 1.42f, 0.1f), new(0.025f), hero.Accent, pull, 0).Glow());
        }
        return plates;
    }

    private static Shape Leg(Hero hero)
    {
        var cloth = hero.IsOnParade ? hero.Look.Cloth : hero.Look.ClothDark;
        // The last ring, at 0.2, is hidden in the shaft of the boot, which reaches up to 0.475.
        return Shape.Loft(
            8,
            new Ring(new(0.085f, 0.97f, 0), 0.08f, 0.1f, cloth, Bones.Hips),
            new Ring(new(0.098f, 0.86f, 0), 0.085f, 0.098f, cloth, Pull.Between(Bones.ThighR, Bones.Hips, 0.2f)),
            new Ring(new(0.106f, 0.64f, 0.004f), 0.066f, 0.075f, cloth, Bones.ThighR),
            new Ring(new(0.11f, 0.52f, 0.01f), 0.056f, 0.062f, cloth, Pull.Between(Bones.ThighR, Bones.ShinR)),
            new Ring(new(0.112f, 0.42f, 0), 0.06f, 0.066f, cloth, Bones.ShinR),
            new Ring(new(0.114f, 0.2f, -0.006f), 0.048f, 0.052f, hero.Leather, Bones.ShinR));
    }

    private static Shape Boot(Hero hero)
    {
        var (look, leg) = (hero.Look, new Shape());
        // Lays the rings of the foot on their side by a quarter turn about x, so that their loft
        // runs forward along z instead of upwards.
        var flat = Angles.ToRotation(new(90, 0, 0));
        // The shaft goes down to 0.05, into the foot, and passes from shin to foot at the ankle,
        // so the joint stays closed when the foot bends.
        leg.Add(Shape.Loft(
            8,
            new Ring(new(0.112f, 0.475f, 0.004f), 0.078f, 0.084f, look.Trim, Bones.ShinR),
            new Ring(new(0.112f, 0.45f, 0.003f), 0.074f, 0.08f, hero.Leather, Bones.ShinR),
            new Ring(new(0.113f, 0.3f, -0.004f), 0.062f, 0.068f, hero.Leather, Bones.ShinR),
            new Ring(new(0.115f, 0.12f, -0.01f), 0.05f, 0.056f, hero.Leather, Pull.Between(Bones.ShinR, Bones.FootR, 0.3f)),
            new Ring(new(0.115f, 0.05f, -0.01f), 0.05f, 0.058f, hero.Leather, Bones.FootR)));
        leg.Add(Shape.Block(0.085f, 0.15f, 0.05f, hero.Metal, 0.72f, Bones.ShinR).Move(0.111f, 0.46f, 0.07f));
        // From the heel at z -0.075 to the toe at 0.175. The rings between are squarer, for a
        // flatter sole, and the last two are metal.
        leg.Add(Shape.Loft(
            8,
            new Ring(new(0.115f, 0.055f, -0.075f), 0.042f, 0.05f, hero.Leather, Bones.FootR) { Tilt = flat },
            new Ring(new(0.116f, 0.068f, -0.02f), 0.054f, 0.066f, hero.Leather, Bones.FootR) { Tilt = flat, Squareness = 2.6f },
            new Ring(new(0.12f, 0.052f, 0.08f), 0.056f, 0.05f, hero.Leather, Bones.FootR) { Tilt = flat, Squareness = 2.8f },
            new Ring(new(0.122f, 0.038f, 0.15f), 0.042f, 0.036f, hero.Metal, Bones.FootR) { Tilt = flat, Squareness = 2.8f },
            new Ring(new(0.122f, 0.03f, 0.175f), 0.02f, 0.02f, hero.Metal, Bones.FootR) { Tilt = flat }));
        return leg;
    }

    /// <summary>Closes the armour towards the neck.</summary>
    private static Shape Collar(Look look)
    {
        // The last ring is narrower and 0.01 lower than the one before, so the rim folds inwards
        // and shows some thickness.
        return Shape.Loft(
            10,
            new Ring(new(0, 1.455f, -0.01f), 0.13f, 0.105f, look.ClothDark, Bones.Chest),
            new Ring(new(0, 1.5f, -0.01f), 0.108f, 0.096f, look.Cloth, Bones.Chest),
            new Ring(new(0, 1.55f, -0.015f), 0.086f, 0.085f, look.Trim, Bones.Chest),
            new Ring(new(0, 1.54f, -0.01f), 0.066f, 0.064f, look.ClothDark, Bones.Chest));
    }

    /// <summary>
    /// Seven columns of corners from side to side and nine rows from shoulders to hem, with v
    /// growing downwards.
    /// </summary>
    private static Shape Cape(Look look) => Shape.Cloth(6, 8, (u, v) =>
    {
        var side = u * 2 - 1;
        var width = float.Lerp(0.17f, 0.36f, MathF.Pow(v, 0.8f));
        // Six columns move side by a third, and so the angle by 3 radians, almost half a turn:
        // neighbouring columns lie on opposite sides of a fold. Another number of columns needs
        // another factor than 9. Multiplying by v leaves the cloth smooth at the shoulders.
        var folds = MathF.Cos(side * 9) * 0.022f * v;
        // Falls from 1.48 to 0.32 and moves away from the body on the way. The square of side
        // brings both edges forward around the back, by 0.12 at the hem.
        var position = new Vector3(side * width, 1.48f - v * 1.16f, -0.115f - v * 0.2f + side * side * (0.05f + v * 0.07f) + folds);
        // Uses the cosine of the folds again, so what lies deeper towards the body is darker. Only
        // the last row exceeds 0.98 and takes the trim.
        var color = v > 0.98f ? look.Trim : Color.Mix(look.Cloth, look.ClothDark, v * 0.5f + MathF.Cos(side * 9) * 0.12f);
        // The top row is held by the chest alone. Further down the pull passes from Cape through
        // CapeMiddle to CapeEnd: the row at 0.5 gives CapeEnd a share of 0.15 / 0.7 = 0.21, and
        // from 0.7 on it has the cloth to itself.
        return new(position, color, CapePull(v));
    });

    /// <param name="down">0 at the shoulders, 1 at the hem.</param>
    private static Pull CapePull(float down) => down switch
    {
        < 0.01f => Bones.Chest,
        < 0.35f => Pull.Between(Bones.Cape, Bones.CapeMiddle, down),
        < 0.7f => Pull.Between(Bones.CapeMiddle, Bones.CapeEnd, (down - 0.35f) / 0.7f),
        _ => (Pull)Bones.CapeEnd,
    };
}
