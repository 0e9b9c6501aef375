/*
 * Builds a skinned hero from lofted rings and writes it, with its skeleton and all moves, to a
 * binary glTF file. Save is the way in: it exports the bones, then the mesh from Body, then each
 * move. Body models the right arm, leg and shoulder, mirrors them, and adds the parts that are
 * made whole: trunk, head, cape and weapon. Everything is placed in model space in the resting
 * pose, so the rings around a joint must keep to its place in Skeleton. A Dress supplies the
 * colours and also decides hair and weapon.
 */
namespace Modeller;

/// <summary>
/// The order is also the index of each bone in Skeleton and in the exported file, and the names are
/// exported too. A last letter L or R marks a side, which Opposite relies on.
/// </summary>
public enum Bones
{
    Root, Hips, Spine, Chest, Neck, Head,
    ArmL, ForearmL, HandL, ArmR, ForearmR, HandR,
    ThighL, ShinL, FootL, ThighR, ShinR, FootR,
    Cape, CapeMiddle, CapeEnd,
}

/// <summary>What is peculiar to a figure; the body and its moves are the same for all.</summary>
public sealed record Dress(Look Look, Color Skin, Color Hair, Color Leather, Color Metal)
{
    public static readonly Dress Tarsk = new(Look.Tarsk, Look.Hex("D9A07C"), Look.Hex("3A2420"), Look.Hex("4A3028"), Look.Hex("5C5A66"));
    public static readonly Dress Hollin = new(Look.Hollin, Look.Hex("EBBF9C"), Look.Hex("D8C08A"), Look.Hex("6E4E34"), Look.Hex("A8B8AC"));
}

/// <summary>A hero of a realm, one metre eighty, looking along +z with his arms down.</summary>
public static class Figure
{
    /// <summary>
    /// Rows must follow the order of Bones, because Save finds a parent by its number. Places are
    /// measured from the ground in model space, not from the parent, and the right side is +x. The
    /// root names itself as parent.
    /// </summary>
    private static readonly (Bones Bone, Bones Parent, Vector3 Place)[] Skeleton =
    [
        (Bones.Root, Bones.Root, Vector3.Zero),
        (Bones.Hips, Bones.Root, new(0, 0.98f, 0)),
        (Bones.Spine, Bones.Hips, new(0, 1.1f, 0)),
        (Bones.Chest, Bones.Spine, new(0, 1.27f, 0)),
        (Bones.Neck, Bones.Chest, new(0, 1.5f, 0)),
        (Bones.Head, Bones.Neck, new(0, 1.58f, 0.01f)),
        (Bones.ArmL, Bones.Chest, new(-0.2f, 1.43f, 0)),
        (Bones.ForearmL, Bones.ArmL, new(-0.25f, 1.15f, 0)),
        (Bones.HandL, Bones.ForearmL, new(-0.285f, 0.9f, 0.01f)),
        (Bones.ArmR, Bones.Chest, new(0.2f, 1.43f, 0)),
        (Bones.ForearmR, Bones.ArmR, new(0.25f, 1.15f, 0)),
        (Bones.HandR, Bones.ForearmR, new(0.285f, 0.9f, 0.01f)),
        (Bones.ThighL, Bones.Hips, new(-0.095f, 0.94f, 0)),
        (Bones.ShinL, Bones.ThighL, new(-0.11f, 0.52f, 0.01f)),
        (Bones.FootL, Bones.ShinL, new(-0.115f, 0.1f, -0.01f)),
        (Bones.ThighR, Bones.Hips, new(0.095f, 0.94f, 0)),
        (Bones.ShinR, Bones.ThighR, new(0.11f, 0.52f, 0.01f)),
        (Bones.FootR, Bones.ShinR, new(0.115f, 0.1f, -0.01f)),
        (Bones.Cape, Bones.Chest, new(0, 1.46f, -0.12f)),
        (Bones.CapeMiddle, Bones.Cape, new(0, 1.1f, -0.2f)),
        (Bones.CapeEnd, Bones.CapeMiddle, new(0, 0.75f, -0.26f)),
    ];

    /// <summary>The bone on the other side.</summary>
    public static int Opposite(int bone)
    {
        var name = ((Bones)bone).ToString();
        // ArmL gives ArmR, and Chest gives itself. A bone whose name ends in L or R but has no
        // twin makes the parse throw.
        var other = name.EndsWith('L') ? $"{name[..^1]}R" : name.EndsWith('R') ? $"{name[..^1]}L" : name;
        return (int)Enum.Parse<Bones>(other);
    }

    public static void Save(Dress dress, string path)
    {
        var writer = new GlbWriter();
        // The root's parent becomes -1 here, since its own number would make a circle.
        writer.AddSkeleton([.. Skeleton.Select(static bone => (bone.Bone.ToString(), bone.Bone == Bones.Root ? -1 : (int)bone.Parent, bone.Place))]);
        writer.Add("SkinnedMesh", Body(dress), crease: 55, isSkinned: true);
        // Moves need each bone's place relative to its parent: ForearmR is (0.25, 1.15, 0) less
        // (0.2, 1.43, 0), so (0.05, -0.28, 0). The root has no parent and keeps its own place.
        foreach (var (name, move) in Moves.All)
            move.Write(name, writer, [.. Skeleton.Select(static bone => bone.Bone == Bones.Root ? bone.Place : bone.Place - Skeleton[(int)bone.Parent].Place)]);
        writer.Save(path);
    }

    private static Shape Body(Dress dress)
    {
        // Records compare by value, so a Dress with even one other colour does not count as Tarsk
        // and gets the slender blade.
        var (look, isTarsk) = (dress.Look, dress == Dress.Tarsk);
        var half = new Shape().Add(Arm(dress), Leg(dress), Shoulder(dress));
        var body = half.Copy().Add(half.Mirrored());
        // These are added after the mirroring, or the weapon would appear in both hands and the
        // trunk twice.
        body.Add(Trunk(dress), Head(dress), Cape(look), isTarsk ? Sword(dress) : Blade(dress));
        // Light from above gathers on head and shoulders, and leads the eye there.
        return body.Shade(-0.1f, 1.35f, 0.68f);
    }

    private static Shape Trunk(Dress dress)
    {
        var look = dress.Look;
        // Rings go from the hips up to the neck, and those between two bones share their pull so
        // that the waist bends softly. The ring at 1.3 has the same share, 0.7, as the
        // breastplate's ring at that height. Change both together, or the cloth may come through
        // the metal.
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

        // A breastplate over the cloth, with a bright edge.
        trunk.Add(Shape.Loft(
            12,
            new Ring(new(0, 1.14f, 0.012f), 0.13f, 0.118f, look.Trim, Bones.Spine),
            new Ring(new(0, 1.165f, 0.014f), 0.15f, 0.128f, dress.Metal, Bones.Spine),
            new Ring(new(0, 1.3f, 0.022f), 0.186f, 0.15f, dress.Metal, Pull.Between(Bones.Spine, Bones.Chest, 0.7f)),
            new Ring(new(0, 1.405f, 0.014f), 0.178f, 0.142f, dress.Metal, Bones.Chest),
            new Ring(new(0, 1.43f, 0.01f), 0.158f, 0.128f, look.Trim, Bones.Chest)));
        // The half turn carries the emblem from z -0.168 round to the front, close to the plate's
        // surface at 0.022 + 0.15. Its corners are then all given to the chest, so that it stays
        // stiff.
        trunk.Add(Props.Emblem(look).Scale(0.062f, 0.062f, 0.12f).Move(0, 1.315f, -0.168f).Turn(0, 180, 0)
            .Change(static corner => corner with { Pull = Bones.Chest }));

        // Belt and skirt: its sides follow the thighs.
        trunk.Add(Shape.Loft(
            12,
            new Ring(new(0, 1, 0), 0.178f, 0.138f, dress.Leather, Bones.Hips),
            new Ring(new(0, 1.06f, 0), 0.168f, 0.13f, dress.Leather, Bones.Hips)));
        // Reaches from 0.993 to 1.068, a little past both edges of the belt, and stands just in
        // front of it.
        trunk.Add(Shape.Block(0.085f, 0.075f, 0.03f, look.Trim, 1, Bones.Hips).Move(0, 0.993f, 0.142f));
        // The rings go down to the hem at 0.655, and the last one turns back up inside to 0.7,
        // which gives the cloth a visible thickness.
        trunk.Add(Shape.Loft(
            14,
            new Ring(new(0, 1.01f, 0), 0.168f, 0.13f, look.ClothDark, Bones.Hips),
            new Ring(new(0, 0.86f, 0), 0.215f, 0.168f, look.Cloth, Bones.Hips),
            new Ring(new(0, 0.69f, 0.005f), 0.25f, 0.2f, look.Cloth, Bones.Hips),
            new Ring(new(0, 0.655f, 0.005f), 0.256f, 0.206f, look.Trim, Bones.Hips),
            new Ring(new(0, 0.7f, 0.005f), 0.2f, 0.15f, look.ClothDark, Bones.Hips)).Change(corner =>
            {
                var position = corner.Position;
                // The thigh's share grows downwards from 0.97 and outwards from the middle, up to
                // 0.72. A corner at x 0.25 and y 0.69 gets 0.93 * 1 * 0.72, about 0.67. At x 0 the
                // share is 0, so the cloth does not tear where the choice changes from one thigh
                // to the other.
                var share = Math.Clamp((0.97f - position.Y) / 0.3f, 0, 1) * Math.Clamp(MathF.Abs(position.X) / 0.12f, 0, 1) * 0.72f;
                return corner with { Pull = Pull.Between(Bones.Hips, position.X < 0 ? Bones.ThighL : Bones.ThighR, share) };
            }));
        return trunk;
    }

    /// <summary>
    /// The right arm, from shoulder to fingers. The rings at 1.17 and 1.13 lie on either side of
    /// the elbow at 1.15 and give the forearm 40% and 80%, which spreads the bend over both.
    /// </summary>
    private static Shape Arm(Dress dress)
    {
        var look = dress.Look;
        var arm = Shape.Loft(
            8,
            new Ring(new(0.185f, 1.475f, 0), 0.05f, 0.055f, look.Cloth, Bones.Chest),
            new Ring(new(0.212f, 1.4f, 0), 0.062f, 0.068f, look.Cloth, Pull.Between(Bones.ArmR, Bones.Chest, 0.2f)),
            new Ring(new(0.228f, 1.28f, 0), 0.054f, 0.06f, look.Cloth, Bones.ArmR),
            new Ring(new(0.248f, 1.17f, 0), 0.046f, 0.05f, look.ClothDark, Pull.Between(Bones.ArmR, Bones.ForearmR, 0.4f)),
            new Ring(new(0.254f, 1.13f, 0), 0.046f, 0.05f, dress.Leather, Pull.Between(Bones.ForearmR, Bones.ArmR, 0.2f)),
            new Ring(new(0.285f, 0.9f, 0.01f), 0.034f, 0.038f, dress.Leather, Bones.ForearmR));
        // A bracer, and a strong hand.
        arm.Add(Shape.Loft(
            8,
            new Ring(new(0.256f, 1.115f, 0), 0.062f, 0.066f, look.Trim, Bones.ForearmR),
            new Ring(new(0.258f, 1.095f, 0), 0.06f, 0.064f, dress.Metal, Bones.ForearmR),
            new Ring(new(0.277f, 0.955f, 0.007f), 0.046f, 0.05f, dress.Metal, Bones.ForearmR),
            new Ring(new(0.279f, 0.935f, 0.008f), 0.05f, 0.054f, look.Trim, Bones.ForearmR)));
        // The hand starts at 0.92, above the wrist joint at 0.9 and inside the sleeve's end, so
        // that no gap opens when it turns.
        arm.Add(Shape.Loft(
            7,
            new Ring(new(0.285f, 0.92f, 0.01f), 0.032f, 0.038f, dress.Leather, Bones.HandR),
            new Ring(new(0.288f, 0.87f, 0.018f), 0.036f, 0.052f, dress.Leather, Bones.HandR),
            new Ring(new(0.286f, 0.815f, 0.026f), 0.038f, 0.05f, dress.Leather, Bones.HandR),
            new Ring(new(0.278f, 0.785f, 0.026f), 0.026f, 0.036f, dress.Leather, Bones.HandR)));
        return arm;
    }

    private static Shape Shoulder(Dress dress)
    {
        var look = dress.Look;
        // One pull for every ring keeps a plate in one piece. It follows the arm a little more
        // than the chest, so a raised arm lifts it only partly.
        var pull = Pull.Between(Bones.Chest, Bones.ArmR, 0.55f);
        var plates = new Shape();
        for (var i = 0; i < 2; i++)
        {
            // The second plate is 14% smaller, 0.05 lower and 0.02 further out, so it shows from
            // under the first.
            var size = 1 - i * 0.14f;
            // The bend slopes the plate down and outwards: a corner at x 0.3 drops by 0.028, while
            // one at 0.2 stays.
            plates.Add(Shape.Loft(
                8,
                new Ring(new(0.235f + i * 0.02f, 1.385f - i * 0.05f, 0), 0.098f * size, 0.112f * size, look.Trim, pull),
                new Ring(new(0.232f + i * 0.02f, 1.405f - i * 0.05f, 0), 0.1f * size, 0.114f * size, dress.Metal, pull),
                new Ring(new(0.215f + i * 0.02f, 1.475f - i * 0.05f, 0), 0.08f * size, 0.092f * size, dress.Metal, pull),
                new Ring(new(0.19f + i * 0.02f, 1.515f - i * 0.05f, 0), 0.035f * size, 0.045f * size, dress.Metal, pull)).Bend(position =>
                    position with { Y = position.Y - (position.X - 0.2f) * 0.28f }));
        }
        return plates;
    }

    private static Shape Leg(Dress dress)
    {
        var look = dress.Look;
        // Lays a ring upright across z, so that the foot can be lofted from heel to toe. The
        // ring's second radius then measures height.
        var flat = Angles.ToRotation(new(90, 0, 0));
        var leg = Shape.Loft(
            8,
            new Ring(new(0.085f, 0.97f, 0), 0.08f, 0.1f, look.ClothDark, Bones.Hips),
            new Ring(new(0.098f, 0.86f, 0), 0.085f, 0.098f, look.ClothDark, Pull.Between(Bones.ThighR, Bones.Hips, 0.2f)),
            new Ring(new(0.106f, 0.64f, 0.004f), 0.066f, 0.075f, look.ClothDark, Bones.ThighR),
            new Ring(new(0.11f, 0.52f, 0.01f), 0.056f, 0.062f, look.ClothDark, Pull.Between(Bones.ThighR, Bones.ShinR)),
            new Ring(new(0.112f, 0.42f, 0), 0.06f, 0.066f, look.ClothDark, Bones.ShinR),
            new Ring(new(0.114f, 0.2f, -0.006f), 0.048f, 0.052f, dress.Leather, Bones.ShinR));
        // The boot is wider than the leg inside it and begins just below the knee at 0.52. Near
        // the ankle at 0.1 it passes from shin to foot.
        leg.Add(Shape.Loft(
            8,
            new Ring(new(0.112f, 0.475f, 0.004f), 0.078f, 0.084f, look.Trim, Bones.ShinR),
            new Ring(new(0.112f, 0.45f, 0.003f), 0.074f, 0.08f, dress.Leather, Bones.ShinR),
            new Ring(new(0.113f, 0.3f, -0.004f), 0.062f, 0.068f, dress.Leather, Bones.ShinR),
            new Ring(new(0.115f, 0.12f, -0.01f), 0.05f, 0.056f, dress.Leather, Pull.Between(Bones.ShinR, Bones.FootR, 0.3f)),
            new Ring(new(0.115f, 0.05f, -0.01f), 0.05f, 0.058f, dress.Leather, Bones.FootR)));
        // Covers the knee from 0.46 to 0.61 but belongs to the shin, so it swings with the lower
        // leg.
        leg.Add(Shape.Block(0.085f, 0.15f, 0.05f, dress.Metal, 0.72f, Bones.ShinR).Move(0.111f, 0.46f, 0.07f));
        // From heel to cap, each ring's height less its second radius is about 0.002 to 0.005,
        // which keeps the sole just above the ground. Change the two together. The tip lifts to
        // 0.01.
        leg.Add(Shape.Loft(
            8,
            new Ring(new(0.115f, 0.055f, -0.075f), 0.042f, 0.05f, dress.Leather, Bones.FootR) { Tilt = flat },
            new Ring(new(0.116f, 0.068f, -0.02f), 0.054f, 0.066f, dress.Leather, Bones.FootR) { Tilt = flat, Squareness = 2.6f },
            new Ring(new(0.12f, 0.052f, 0.08f), 0.056f, 0.05f, dress.Leather, Bones.FootR) { Tilt = flat, Squareness = 2.8f },
            new Ring(new(0.122f, 0.038f, 0.15f), 0.042f, 0.036f, dress.Metal, Bones.FootR) { Tilt = flat, Squareness = 2.8f },
            new Ring(new(0.122f, 0.03f, 0.175f), 0.02f, 0.02f, dress.Metal, Bones.FootR) { Tilt = flat }));
        return leg;
    }

    private static Shape Head(Dress dress)
    {
        var look = dress.Look;
        // Eyes, nose, brows and ears below have their own fixed heights, so moving this middle
        // means moving them as well.
        var middle = new Vector3(0, 1.7f, 0.015f);
        var head = Shape.Loft(8, new Ring(new(0, 1.47f, -0.005f), 0.056f, 0.056f, dress.Skin, Bones.Neck), new Ring(new(0, 1.62f, 0), 0.05f, 0.054f, dress.Skin, Bones.Head));
        head.Add(Shape.Ball(dress.Skin, 2, Bones.Head).Bend(position =>
        {
            // Cheeks run down to a chin that stands forward a little.
            var down = Math.Clamp(-position.Y, 0, 1);
            // Only the lower half is touched, as down is 0 above the middle. At the very bottom
            // the width shrinks to 64%.
            position.X *= 1 - down * 0.36f;
            position.Z = position.Z * (1 - down * 0.15f) + down * 0.14f;
            // Scaling comes last, because the steps above count on a ball of radius 1 around the
            // origin. The chin ends up at 1.7 - 0.122, about 1.58, which is the height of the
            // head's joint.
            return position * new Vector3(0.092f, 0.122f, 0.105f);
        }).Move(middle));
        head.Add(Shape.Loft(4, new Ring(new(0, 1.655f, 0.122f), 0.014f, 0.013f, dress.Skin, Bones.Head), new Ring(new(0, 1.71f, 0.112f), 0.008f, 0.008f, dress.Skin, Bones.Head)));
        // The head is not mirrored like the limbs, so the sign of side places each feature and
        // also flips the angles of the brows.
        foreach (var side in (float[])[-1, 1])
        {
            head.Add(Shape.Ball(Color.White, 0, Bones.Head).Scale(0.016f, 0.011f, 0.006f).Move(side * 0.036f, 1.7f, 0.11f));
            // Its front lies at 0.1205 and that of the white at 0.116, so the iris shows instead
            // of being buried.
            head.Add(Shape.Ball(Look.Hex("20303A"), 0, Bones.Head).Scale(0.0085f, 0.011f, 0.006f).Move(side * 0.035f, 1.7f, 0.1145f));
            head.Add(Shape.Block(0.036f, 0.008f, 0.01f, dress.Hair, 1, Bones.Head).Turn(0, side * 14, side * 7).Move(side * 0.037f, 1.723f, 0.11f));
            head.Add(Shape.Ball(dress.Skin, 0, Bones.Head).Scale(0.012f, 0.026f, 0.018f).Move(side * 0.09f, 1.695f, 0.01f));
        }

        head.Add(Hair(dress));
        head.Add(Shape.Loft(
            12,
            new Ring(new(0, 1.752f, 0.012f), 0.1f, 0.112f, look.Trim, Bones.Head) { Tilt = Angles.ToRotation(new(-9, 0, 0)) },
            new Ring(new(0, 1.768f, 0.01f), 0.1f, 0.112f, look.Trim, Bones.Head) { Tilt = Angles.ToRotation(new(-9, 0, 0)) }));

        // A collar closes the armour towards the neck.
        return head.Add(Shape.Loft(
            10,
            new Ring(new(0, 1.455f, -0.01f), 0.13f, 0.105f, look.ClothDark, Bones.Chest),
            new Ring(new(0, 1.5f, -0.01f), 0.108f, 0.096f, look.Cloth, Bones.Chest),
            new Ring(new(0, 1.55f, -0.015f), 0.086f, 0.085f, look.Trim, Bones.Chest),
            new Ring(new(0, 1.54f, -0.01f), 0.066f, 0.064f, look.ClothDark, Bones.Chest)));
    }

    /// <summary>Short and rough, or long down the back.</summary>
    private static Shape Hair(Dress dress)
    {
        var bright = Color.Mix(dress.Hair, Color.White, 0.16f);
        // The fall is the chest's share of the pull, and anything above 0 also brightens the
        // colour. Long hair needs it: at 0.9 the ends rest on the back and hardly swing when the
        // head turns. Short hair leaves it at 0 and stays with the head.
        Ring At(float height, float back, float width, float depth, float fall = 0) =>
            new(new(0, height, back), width, depth, fall > 0 ? bright : dress.Hair, Pull.Between(Bones.Head, Bones.Chest, fall));
        var hair = Shape.Ball(dress.Hair, 1, Bones.Head).Scale(0.106f, 0.1f, 0.114f).Move(0, 1.752f, -0.016f);
        hair.Add(dress == Dress.Tarsk
            ? Shape.Loft(9, At(1.78f, -0.03f, 0.09f, 0.09f), At(1.71f, -0.05f, 0.108f, 0.078f), At(1.645f, -0.066f, 0.092f, 0.058f), At(1.585f, -0.078f, 0.05f, 0.03f))
            : Shape.Loft(9, At(1.78f, -0.03f, 0.09f, 0.09f), At(1.7f, -0.055f, 0.11f, 0.076f), At(1.6f, -0.082f, 0.098f, 0.052f), At(1.47f, -0.128f, 0.088f, 0.036f, 0.4f), At(1.36f, -0.16f, 0.07f, 0.03f, 0.8f), At(1.27f, -0.172f, 0.022f, 0.014f, 0.9f)));
        // Three locks over the forehead, as sideways place and extra drop. The tips spread to 1.5
        // times the side, so the first ends at x -0.075 and y 1.745.
        foreach (var (side, drop) in ((float, float)[])[(-0.05f, 0.03f), (0.01f, 0.012f), (0.06f, 0.035f)])
        {
            hair.Add(Shape.Loft(
                5,
                new Ring(new(side * 0.6f, 1.835f, 0.04f), 0.022f, 0.03f, dress.Hair, Bones.Head),
                new Ring(new(side, 1.805f, 0.092f), 0.028f, 0.016f, dress.Hair, Bones.Head),
                new Ring(new(side * 1.5f, 1.775f - drop, 0.106f), 0.006f, 0.005f, bright, Bones.Head)));
        }
        // Comes after the locks are added, so that all the hair is roughened together.
        return hair.Roughen(0.012f, 26, 5);
    }

    /// <summary>
    /// A sheet in which u runs across and v from the shoulders down to the hem, each from 0 to 1.
    /// </summary>
    private static Shape Cape(Look look) => Shape.Cloth(6, 8, (u, v) =>
    {
        var side = u * 2 - 1;
        var width = float.Lerp(0.17f, 0.36f, MathF.Pow(v, 0.8f));
        // Folds deepen with v, so the cloth lies flat at the shoulders. The colour below uses the
        // same wave, which keeps light and dark in step with the folds.
        var folds = MathF.Cos(side * 9) * 0.022f * v;
        // Falls from 1.48 to 0.32 and drifts back by 0.2. The square of side brings both edges
        // forward around the body, more so at the hem.
        var position = new Vector3(side * width, 1.48f - v * 1.16f, -0.115f - v * 0.2f + side * side * (0.05f + v * 0.07f) + folds);
        var color = v > 0.98f ? look.Trim : Color.Mix(look.Cloth, look.ClothDark, v * 0.5f + MathF.Cos(side * 9) * 0.12f);
        // The cases are tried from the top. The first row is fixed to the chest so that the cape
        // cannot leave the shoulders, and the rest passes down the three cape bones. At v 0.5 the
        // end bone has 0.15 / 0.7, about 21%. From 0.7 on it has everything.
        var pull = v switch
        {
            < 0.01f => Bones.Chest,
            < 0.35f => Pull.Between(Bones.Cape, Bones.CapeMiddle, v),
            < 0.7f => Pull.Between(Bones.CapeMiddle, Bones.CapeEnd, (v - 0.35f) / 0.7f),
            _ => (Pull)Bones.CapeEnd,
        };
        return new(position, color, pull);
    });

    /// <summary>A broad sword, held low.</summary>
    private static Shape Sword(Dress dress) => Held(dress, 0.055f, 0.052f, 0);

    /// <summary>A slender one with a sweep.</summary>
    private static Shape Blade(Dress dress) => Held(dress, 0.032f, 0.044f, 0.12f);

    /// <summary>
    /// Shared by both weapons, which differ in width and sweep. All parts hang on the right hand,
    /// so the weapon moves stiffly with it.
    /// </summary>
    private static Shape Held(Dress dress, float root, float middle, float sweep)
    {
        var steel = Look.Hex("D8DEE8");
        var flat = Angles.ToRotation(new(90, 0, 0));
        // The square of along bends the blade mostly near its tip: a sweep of 0.12 lifts it by
        // about 0.125 at 1.02, and 0 keeps it straight.
        Ring At(float along, float width, Color color) =>
            new(new(0, along * along * sweep, along), 0.009f, width, color, Bones.HandR) { Tilt = flat };
        // Built along z with the grip around the origin, then dipped by 24 degrees and only then
        // moved into the palm. The other order would swing it out of the hand. The last width,
        // 0.002, closes the blade to a point.
        return Shape.Loft(4, At(0.08f, root, steel), At(0.5f, middle, steel), At(0.84f, middle * 0.86f, Color.White), At(1.02f, 0.002f, Color.White))
            .Add(
                Shape.Block(0.035f, 0.2f, 0.035f, dress.Look.Trim, 1, Bones.HandR).Move(0, -0.1f, 0.075f),
                Shape.Loft(6, new Ring(new(0, 0, -0.11f), 0.016f, 0.016f, dress.Leather, Bones.HandR) { Tilt = flat }, new Ring(new(0, 0, 0.07f), 0.018f, 0.018f, dress.Leather, Bones.HandR) { Tilt = flat }),
                Shape.Ball(dress.Look.Trim, 0, Bones.HandR).Scale(0.03f).Move(0, 0, -0.125f))
            .Turn(24, 0, 0).Move(0.285f, 0.835f, 0.03f);
    }
}
