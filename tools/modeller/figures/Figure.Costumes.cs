namespace Modeller;

// What is worn over the gear of any grade: costumes, whose pale cloth takes the colour of the item, and the signs of an awakened class.
public static partial class Figure
{
    private static readonly Look Pale = Look.Tarsk with { Cloth = Look.Hex("F6F0E6"), ClothDark = Look.Hex("CFC6BC"), Trim = Look.Hex("FFE9A0") };

    private static IEnumerable<(string, Shape)> Costumes(Hero hero)
    {
        var festival = hero with { Look = Pale, Leather = Look.Hex("A89888"), Metal = Pale.Cloth, HasPlate = false, HasCape = false, HasEmblem = false, Hem = 0.6f };
        var moonlight = festival with { HasCape = true, Hem = 0.52f };
        yield return ("Top_Festival", Fitted(hero, Trunk(festival).Add(WideSleeve(festival).Paired(), Sash(festival))).Add(Collar(Pale)));
        yield return ("Top_Moonlight", Fitted(hero, Trunk(moonlight).Add(Sleeve(moonlight).Paired(), Mantle(moonlight), Cape(Pale))).Add(Collar(Pale)));
        yield return ("Bottoms_Costume", Fitted(hero, Leg(festival).Paired()));
    }

    /// <summary>Opens towards the hand.</summary>
    private static Shape WideSleeve(Hero hero) => Shape.Loft(
        10,
        new Ring(new(0.185f, 1.475f, 0), 0.052f, 0.058f, hero.Look.Cloth, Bones.Chest),
        new Ring(new(0.212f, 1.4f, 0), 0.068f, 0.074f, hero.Look.Cloth, Pull.Between(Bones.ArmR, Bones.Chest, 0.2f)),
        new Ring(new(0.232f, 1.26f, 0), 0.07f, 0.08f, hero.Look.Cloth, Bones.ArmR),
        new Ring(new(0.254f, 1.14f, -0.005f), 0.078f, 0.1f, hero.Look.Cloth, Pull.Between(Bones.ForearmR, Bones.ArmR, 0.4f)),
        new Ring(new(0.272f, 1, -0.02f), 0.088f, 0.13f, hero.Look.Cloth, Bones.ForearmR),
        new Ring(new(0.28f, 0.96f, -0.025f), 0.09f, 0.136f, hero.Look.Trim, Bones.ForearmR),
        new Ring(new(0.278f, 1, -0.02f), 0.07f, 0.11f, hero.Look.ClothDark, Bones.ForearmR));

    /// <summary>A broad belt with a bow behind.</summary>
    private static Shape Sash(Hero hero)
    {
        var (color, edge) = (Look.Hex("8C7468"), hero.Look.Trim);
        var sash = Shape.Loft(
            12,
            new Ring(new(0, 1, 0), 0.18f, 0.14f, edge, Bones.Hips),
            new Ring(new(0, 1.01f, 0), 0.18f, 0.14f, color, Bones.Hips),
            new Ring(new(0, 1.13f, 0.004f), 0.162f, 0.126f, color, Pull.Between(Bones.Hips, Bones.Spine)),
            new Ring(new(0, 1.14f, 0.004f), 0.16f, 0.124f, edge, Bones.Spine));
        var wing = Shape.Egg(new(0.1f, 1.09f, -0.17f), new(0.1f, 0.055f, 0.035f), color, Bones.Hips)
            .Add(Shape.Tube(4, color, new(0.02f, 1.06f, -0.16f, 0.03f, Bones.Hips), new(0.07f, 0.74f, -0.24f, 0.045f, Bones.Hips), new(0.075f, 0.7f, -0.245f, 0.046f, Bones.Hips, edge)));
        return sash.Add(wing.Paired(), Shape.Egg(new(0, 1.08f, -0.175f), new(0.035f, 0.045f, 0.035f), edge, Bones.Hips));
    }

    /// <summary>A short cape over the shoulders, set with stars.</summary>
    private static Shape Mantle(Hero hero)
    {
        var (look, pull) = (hero.Look, Pull.Between(Bones.Chest, Bones.ArmR, 0.3f));
        var half = Shape.Egg(new(0.15f, 1.33f, 0.15f), new(0.018f), look.Trim, Bones.Chest, 0).Add(
            Shape.Egg(new(0.275f, 1.33f, 0), new(0.018f), look.Trim, pull, 0), Shape.Egg(new(0.17f, 1.32f, -0.13f), new(0.018f), look.Trim, Bones.Chest, 0));
        return Shape.Loft(
            16,
            new Ring(new(0, 1.27f, 0), 0.295f, 0.172f, look.Trim, Bones.Chest),
            new Ring(new(0, 1.285f, 0), 0.29f, 0.17f, look.Cloth, Bones.Chest),
            new Ring(new(0, 1.42f, 0), 0.25f, 0.145f, look.Cloth, Bones.Chest),
            new Ring(new(0, 1.5f, 0), 0.14f, 0.105f, look.ClothDark, Bones.Chest),
            new Ring(new(0, 1.54f, -0.005f), 0.08f, 0.075f, look.Trim, Bones.Chest)).Add(half.Paired());
    }

    /// <summary>The first grade has a lit collar, the second wings of light behind the shoulders, the third a crown.</summary>
    private static IEnumerable<(string, Shape)> Signs(Hero hero)
    {
        foreach (var (branch, light) in hero.Lights.Index())
        {
            for (var grade = 1; grade <= 3; grade++)
                yield return ($"Awakened_{grade}{(branch == 0 ? "" : "B")}", Fitted(hero, Sign(grade, light)));
        }
    }

    private static Shape Sign(int grade, Color light)
    {
        var gold = Look.Hex("F0C860");
        var half = new Shape();
        for (var i = 0; i < 3; i++)
        {
            var (from, to) = (new Vector3(0.06f + i * 0.045f, 1.5f - i * 0.02f, -0.11f + i * 0.02f), new Vector3(0.1f + i * 0.07f, 1.66f - i * 0.035f, -0.19f + i * 0.02f));
            half.Add(Shape.Spike(from, to, 0.024f, i == 1 ? light : gold, Bones.Chest));
        }
        half.Add(Shape.Egg(new(0.12f, 1.5f, -0.09f), new(0.022f), light, Bones.Chest, 0).Glow());
        for (var i = 0; i < 3 && grade > 1; i++)
        {
            var root = new Vector3(0.13f + i * 0.02f, 1.44f - i * 0.08f, -0.22f);
            half.Add(Shape.Spike(root, root + new Vector3(0.3f - i * 0.05f, 0.34f - i * 0.2f, -0.12f) * (grade > 2 ? 1.35f : 1), 0.045f, light, Bones.Chest).Glow());
        }

        var sign = half.Paired().Add(Shape.Egg(new(0, 1.36f, -0.2f), new(0.04f, 0.06f, 0.02f), light, Bones.Chest, 0).Glow());
        for (var i = 0; i < 9 && grade > 2; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 9);
            var foot = new Vector3(sine * 0.125f, 1.86f, cosine * 0.125f);
            sign.Add(Shape.Spike(foot, foot + new Vector3(sine * 0.035f, 0.09f, cosine * 0.035f), 0.02f, i % 3 == 0 ? light : gold, Bones.Head).Glow());
        }
        return sign;
    }
}
