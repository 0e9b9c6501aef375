/*
 * Compares pictures of one pond at three effect levels, and then with two kinds of depth of field.
 * The game clock stands still for them all, so what differs comes from the settings. The picture
 * at the highest level is the reference for both blurs, and each blur is removed before the next
 * check.
 */
using System.Numerics;
using Brask;
using Engine;
using SkiaSharp;
using static Configuration;
using static Tests.GraphicsOptionWalks;

namespace Tests.Presentation;

/// <summary>Water and depth of field, as they look at the pond of the marsh.</summary>
public class LensWalks
{
    private static readonly SKRectI Pond = new(500, 90, 700, 190), Hero = new(600, 330, 680, 430), Ground = new(560, 460, 720, 560);

    [Fact]
    public void Water_bends_and_mirrors_as_the_effect_level_says_and_cut_scenes_blur_the_distance() => Walk.Run(Look);

    private static void Look()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 12, Map = 2003, Position = new(-14, 0.3f, -13) }, name: nameof(LensWalks));
        walk.StepSeconds(3);

        // Waves and rain stand still between the pictures.
        Clock.Scale = 0;
        var pictures = new List<SKBitmap>();
        foreach (var (level, share) in new[] { (BasicOption.LOW, 0f), (BasicOption.MIDDLE, 0.25f), (BasicOption.HIGH, 0.5f) })
        {
            EffectLevel = level;
            walk.StepSeconds(0.2);
            // The copy behind the water has a share of the picture's width: 0, 320 and 640 for a
            // width of 1280. At LOW there is no copy, which counts as 0.
            Assert.Equal((int)(new WalkSetup().Size.Width * share), Camera.Main!.Behind?.Width ?? 0);
            pictures.Add(Take(walk, $"Water{level}"));
        }
        Assert.True(Difference(pictures[0], pictures[1], Pond) > 1, "what lies below is bent");
        Assert.True(Difference(pictures[1], pictures[2], Pond) > 1, "the bank is mirrored");

        // The far plane is noted before the static blur pulls it in to 20, to check that it comes
        // back.
        var (events, far) = (MovieSceneManager.instance.Owner.GetBelow<MovieSceneEventPlayer>()!, Camera.Main!.Far);
        events.CameraDepthOfField_C(0, "fx_hit", 10, 0.15f, 9, 2);
        walk.StepSeconds(0.2);
        var focused = Take(walk, "FocusOnHero");
        Assert.True(Difference(pictures[2], focused, Pond) > 1, "the distance is blurred");
        // The hero is in focus, so his part may hardly change while the pond behind him blurs.
        Assert.InRange(Difference(pictures[2], focused, Hero), 0, 2);
        events.CameraDepthOfFieldDestroy();

        events.CreateStaticDOF(20, 4, 0.1f, 9, SkyboxMesh.Shape.Cube, 0.95f);
        walk.StepSeconds(0.2);
        var backdrop = Take(walk, "Backdrop");
        Assert.Equal(20, Camera.Main!.Far);
        Assert.InRange(Difference(pictures[2], backdrop, Pond), 1, 30);
        Assert.InRange(Difference(pictures[2], backdrop, Ground), 0, 1);
        events.DestroyStaticDOF();
        walk.Step();
        Assert.Equal(far, Camera.Main!.Far);

        // Nobody needs the copy when the water is gone.
        Clock.Scale = 1;
        // Switching off the water ends the need, but the copy goes only after some time, hence the
        // 2.5 seconds.
        Loaded.First<RefractWater>()!.Owner.Active = false;
        walk.StepSeconds(2.5);
        Assert.Null(Camera.Main!.Behind);
    }
}
