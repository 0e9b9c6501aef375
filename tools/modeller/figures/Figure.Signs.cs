/*
 * Builds the signs that Save adds to a hero's file, in three grades for each of the hero's lights.
 * Signs names and fits them, and Sign builds one, each grade keeping what the lower ones have. The
 * side pieces are gathered in half and doubled by Paired; the middle and the crown are added after
 * that.
 */
namespace Modeller;

// The signs of an awakened class, worn over the gear of any grade.
public static partial class Figure
{
    /// <summary>The first grade has a lit collar, the second wings of light behind the shoulders, the third a crown.</summary>
    private static IEnumerable<(string, Shape)> Signs(Hero hero)
    {
        // The first light gives Awakened_1 to Awakened_3, a later one Awakened_1B to Awakened_3B,
        // so names stay distinct for two lights at most.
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
        // Grade 1 skips this loop; grade 3 makes the feathers 1.35 times as long.
        for (var i = 0; i < 3 && grade > 1; i++)
        {
            var root = new Vector3(0.13f + i * 0.02f, 1.44f - i * 0.08f, -0.22f);
            half.Add(Shape.Spike(root, root + new Vector3(0.3f - i * 0.05f, 0.34f - i * 0.2f, -0.12f) * (grade > 2 ? 1.35f : 1), 0.045f, light, Bones.Chest).Glow());
        }

        var sign = half.Paired().Add(Shape.Egg(new(0, 1.36f, -0.2f), new(0.04f, 0.06f, 0.02f), light, Bones.Chest, 0).Glow());
        // Nine spikes, 40 degrees apart and leaning outwards; 0, 3 and 6 take the light.
        for (var i = 0; i < 9 && grade > 2; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 9);
            var foot = new Vector3(sine * 0.125f, 1.86f, cosine * 0.125f);
            sign.Add(Shape.Spike(foot, foot + new Vector3(sine * 0.035f, 0.09f, cosine * 0.035f), 0.02f, i % 3 == 0 ? light : gold, Bones.Head).Glow());
        }
        return sign;
    }
}
