using System.Numerics;
using Brask;
using Engine;
using SkiaSharp;
using static Configuration;

namespace Tests.Presentation;

/// <summary>Water, depth of field and light shafts, as they look on a field.</summary>
public class LensWalks
{
    private static readonly SKRectI Pond = new(100, 330, 420, 460), Woods = new(450, 60, 860, 200);

    private static MovieSceneEventPlayer Events => MovieSceneManager.instance.Owner.GetBelow<MovieSceneEventPlayer>()!;

    [Fact]
    public void Water_moves_bends_and_mirrors_and_cut_scenes_blur_the_distance() => Walk.Run(Look);

    private static void Look()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 12, Map = 2003, Position = new(-14, 0.3f, -13) }, name: nameof(LensWalks));
        walk.StepSeconds(1);
        CameraEffect = BasicOption.HIGH;
        foreach (var level in new[] { BasicOption.LOW, BasicOption.MIDDLE, BasicOption.HIGH })
        {
            EffectLevel = level;
            walk.StepSeconds(3);
            walk.Keep($"Water{level}");
            Log.Info($"{level}: {Camera.Main!.Behind?.Width}");
        }

        var far = Camera.Main!.Far;
        Events.CameraDepthOfField_C(0, "fx_hit", 10, 0.15f, 9, 2);
        walk.StepSeconds(0.5);
        walk.Keep("FocusOnHero");
        Events.CameraDepthOfFieldDestroy();
        Events.CreateStaticDOF(20, 4, 0.1f, 9, SkyboxMesh.Shape.Cube, 0.95f);
        walk.StepSeconds(1);
        walk.Keep("Backdrop");
        Events.DestroyStaticDOF();
        walk.StepSeconds(0.5);
        Assert.Equal(far, Camera.Main!.Far);

        var picture = Camera.Main.Owner.Get<CameraPostProcessingUber>()!;
        picture.VolumetricLight.BloomOptSettings.enabled = true;
        walk.StepSeconds(0.5);
        walk.Keep("Shafts");
        CutsceneWalks.Travel(walk, 2001);
        picture = Camera.Main!.Owner.Get<CameraPostProcessingUber>()!;
        CameraController.instance.API_RotateAroundY(Camera.Main!.Owner.Forward.YawTo(-Loaded.First<SceneLight>()!.Owner.Forward));
        walk.StepSeconds(1);
        walk.Keep("WithoutShafts");
        picture.VolumetricLight.BloomOptSettings.enabled = true;
        walk.StepSeconds(1);
        walk.Keep("Shafts");
    }
}
