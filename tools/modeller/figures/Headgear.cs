/*
 * Builds a helmet, a hat or a hood in the colours of the hero it is given, with an extra ornament
 * when IsFine is set. Helmet and Hood start from Cap, a ball whose lower front is pressed flat to
 * leave the face free; Hat starts from a hairstyle instead. Sizes are absolute heights on the
 * standing body, so these pieces fit only a head centred near 1.735.
 */
namespace Modeller;

/// <summary>What is worn on the head. The hair is not shown below it; what shows hair brings its own, in the chosen colour.</summary>
public static class Headgear
{
    /// <summary>Open before the face, with a crest of the realm's colour.</summary>
    public static Shape Helmet(Hero hero)
    {
        var helmet = Cap(hero.Metal, new(0.122f, 0.128f, 0.132f));
        helmet.Add(Shape.Loft(
            12,
            new Ring(new(0, 1.764f, 0.004f), 0.124f, 0.134f, hero.Look.Trim, Bones.Head),
            new Ring(new(0, 1.784f, 0.002f), 0.12f, 0.13f, hero.Look.Trim, Bones.Head)));
        // The half turn makes the block hang from the band, with its narrow end down, as a guard
        // for the nose.
        helmet.Add(Shape.Block(0.02f, 0.1f, 0.016f, hero.Look.Trim, 0.6f, Bones.Head).Turn(180, 0, 0).Move(0, 1.77f, 0.132f));
        for (var i = 0; i < 7; i++)
        {
            // Each plate is first moved out by 0.118, then turned about the centre of the cap, and
            // only then lifted to it; another order would scatter the crest. The turns go from 62
            // degrees forward to 100 back.
            var angle = -42 + i * 27;
            helmet.Add(Shape.Block(0.026f, 0.11f - MathF.Abs(i - 2.5f) * 0.008f, 0.07f, i % 2 == 0 ? hero.Look.Cloth : hero.Look.ClothDark, 0.8f, Bones.Head)
                .Move(0, 0.118f, 0).Turn(-angle + 20, 0, 0).Move(0, 1.735f, -0.006f));
        }
        return hero.IsFine ? helmet.Add(Shape.Spike(new(0.1f, 1.78f, 0), new(0.2f, 1.95f, -0.1f), 0.035f, hero.Look.Trim, Bones.Head).Paired()) : helmet;
    }

    /// <summary>A pointed hat over loose hair.</summary>
    public static Shape Hat(Hero hero)
    {
        var (cloth, dark, trim) = (hero.Look.Cloth, hero.Look.ClothDark, hero.Look.Trim);
        var tilt = Angles.ToRotation(new(-9, 0, 0));
        // Tuck halves what rises above 1.79, so a lock at 1.87 comes down to 1.83, inside the hat.
        // The dye is applied before the hat is added, so that only the hair takes the chosen
        // colour.
        var hat = Hairs.Women[0]().Bend(Tuck).Dyed(Dye.Hair);
        // The rings go from the brim to the tip. Pairs almost at the same height, such as 1.855
        // and 1.86, keep the change of colour sharp.
        hat.Add(Shape.Loft(
            16,
            new Ring(new(0, 1.79f, -0.005f), 0.25f, 0.26f, trim, Bones.Head) { Tilt = tilt },
            new Ring(new(0, 1.797f, -0.005f), 0.245f, 0.255f, dark, Bones.Head) { Tilt = tilt },
            new Ring(new(0, 1.815f, -0.005f), 0.14f, 0.15f, cloth, Bones.Head) { Tilt = tilt },
            new Ring(new(0, 1.822f, -0.006f), 0.118f, 0.126f, trim, Bones.Head) { Tilt = tilt },
            new Ring(new(0, 1.855f, -0.01f), 0.112f, 0.118f, trim, Bones.Head) { Tilt = tilt },
            new Ring(new(0, 1.86f, -0.011f), 0.106f, 0.112f, cloth, Bones.Head) { Tilt = tilt },
            new Ring(new(0, 1.97f, -0.04f), 0.066f, 0.068f, cloth, Bones.Head) { Tilt = tilt },
            new Ring(new(0, 2.07f, -0.095f), 0.036f, 0.034f, cloth, Bones.Head) { Tilt = Angles.ToRotation(new(-35, 0, 0)) },
            new Ring(new(0, 2.12f, -0.18f), 0.008f, 0.008f, dark, Bones.Head) { Tilt = Angles.ToRotation(new(-60, 0, 0)) }));
        return hero.IsFine ? hat.Add(Shape.Egg(new(0, 1.84f, 0.118f), new(0.024f, 0.03f, 0.016f), hero.Accent, Bones.Head).Glow()) : hat;

        // Under the brim the hair lies close.
        static Vector3 Tuck(Vector3 place) => place.Y < 1.79f ? place : new(place.X * 0.8f, 1.79f + (place.Y - 1.79f) * 0.5f, place.Z * 0.8f);
    }

    /// <summary>Drawn up over the head, with a tip behind.</summary>
    public static Shape Hood(Hero hero)
    {
        var (cloth, dark, trim) = (hero.Look.Cloth, hero.Look.ClothDark, hero.Look.Trim);
        // The scarf is bound to chest, neck and head in turn, so it stretches when the head moves.
        var hood = Cap(cloth, new(0.118f, 0.134f, 0.134f)).Add(Scarf(cloth), Shape.Spike(new(0, 1.78f, -0.09f), new(0, 1.7f, -0.27f), 0.07f, dark, Bones.Head));
        // Thirteen knots, 21.3 degrees apart with 0 at the top, follow the opening of the cap. Its
        // flat front lies at about 0.034, just behind their 0.036.
        Knot[] edge = [.. Enumerable.Range(0, 13).Select(static i => Edge(-128 + i * 256f / 12))];
        hood.Add(Shape.Tube(5, trim, edge));
        return hero.IsFine ? hood.Add(Shape.Egg(new(0, 1.868f, 0.04f), new(0.02f, 0.026f, 0.016f), hero.Accent, Bones.Head).Glow()) : hood;

        static Knot Edge(float angle)
        {
            var (sine, cosine) = MathF.SinCos(angle * MathF.PI / 180);
            return new(sine * 0.112f, 1.735f + cosine * 0.126f, 0.036f, 0.011f, Bones.Head);
        }
    }

    /// <summary>Open before the face.</summary>
    private static Shape Cap(Color color, Vector3 radii) => Shape.Ball(color, 2, Bones.Head)
        .Bend(static position => position.Z > 0.3f && position.Y < 0.25f ? position with { Z = 0.3f } : position).Scale(radii.X, radii.Y, radii.Z).Move(0, 1.735f, -0.006f);

    /// <summary>From the nape onto the shoulders.</summary>
    private static Shape Scarf(Color color) => Shape.Loft(
        12,
        new Ring(new(0, 1.46f, -0.03f), 0.17f, 0.13f, color, Bones.Chest),
        new Ring(new(0, 1.53f, -0.03f), 0.12f, 0.105f, color, Bones.Neck),
        new Ring(new(0, 1.6f, -0.035f), 0.088f, 0.082f, color, Bones.Neck),
        new Ring(new(0, 1.7f, -0.05f), 0.095f, 0.07f, color, Bones.Head));
}
