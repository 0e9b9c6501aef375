/*
 * Takes one field session through popups, pages, previews and cut-scenes, and checks after each
 * which layers the main camera draws. The blocks run in one session and build on each other: each
 * starts from the mask, graphics option and view target that the last one left. The mask read at
 * the start is the yardstick for a shown world, and 0 stands for a hidden one. The last blocks
 * check when the camera's effects rest and which colour table they use.
 */
using Brask;
using Engine;

namespace Tests;

public class CameraSwitchWalks
{
    [Fact]
    public void The_switch_keeps_a_hidden_world_hidden_and_brings_the_colours_of_a_map_back() => Walk.Run(Switch);

    private static void Switch()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 12, Map = 2001 }, WalkSetup.Unseen);
        var (cameras, told) = (CameraController.instance.CameraSwitch!, new List<string>());
        MainCameraSwitch.OnMainWillCameraChange.Add(camera => told.Add($"from {camera!.Name}"));
        MainCameraSwitch.OnMainCameraChangedEvent.Add(camera => told.Add($"to {camera!.Name}"));
        var (camera, world) = (cameras.Current!, cameras.CullLayerMask);
        // The shift binds tighter than the and, so this tests the single bit of the UI layer.
        Assert.Equal(0, world & 1 << Layers.IndexOf("UI"));

        // Tuple parts run from left to right. The second call finds the world hidden already and
        // must still return its mask, since a 0 remembered here could not bring the world back.
        Assert.Equal((world, 0, 0), (cameras.SetCullingMaskOff(true), cameras.SetCullingMaskOff(true), camera.SeenLayers));
        Configuration.CameraEffect = Configuration.BasicOption.LOW;
        Assert.Equal(["from Camera", "to Camera"], told);
        Assert.Equal((0, false), (camera.SeenLayers, camera.Owner.Get<CameraPostProcessingUber>()!.Enabled));
        Assert.Equal((0, world), (cameras.SetCullingMaskOff(false), camera.SeenLayers));

        // A popup covers the world and closes during a cut-scene.
        var screens = UIManager.instance;
        screens.CreateBlurScreenShot();
        UIManager.HideWorld(true);
        using (new MovieSceneManager.MovieSceneModeScope(MovieSceneManager.UIFlag.ALL))
        {
            MovieSceneManager.instance.OffUILayerExcept([]);
            UIManager.HideWorld(false);
            screens.ReleaseBlurScreenShot();
        }
        // World and screenshot were both let go inside the cut-scene, so its end must not restore
        // the covered state from its beginning.
        Assert.False(screens.ShowBlurScreenShot(false));

        // A skill's black-out ends during a cut-scene over a page.
        screens.PageController.Open<UIPage_Craft>();
        UIManager.HideWorld(true);
        using (new MovieSceneManager.MovieSceneModeScope(MovieSceneManager.UIFlag.ALL))
        {
            MovieSceneManager.instance.OffUILayerExcept([]);
            CameraController.instance.DoFadingBackground(false);
            Assert.Equal(world, camera.SeenLayers);
        }
        // The page is still open, so the end of the cut-scene hides the world again until the
        // first page returns.
        Assert.Equal(0, camera.SeenLayers);
        screens.PageController.BackToFirst();
        Assert.Equal(world, camera.SeenLayers);

        // So does a page that shows a figure.
        var field = screens.PageController.CurrentPage!;
        field.EnablePreviewCamera(true);
        using (new MovieSceneManager.MovieSceneModeScope(MovieSceneManager.UIFlag.ALL))
        {
            // The target is set after the scope has begun, and closing the preview inside it must
            // not replace that target when the scope ends.
            MovieSceneManager.instance.SetCamViewTargetAfterSave(CameraController.ViewTargets.FieldCharacter);
            field.EnablePreviewCamera(false);
        }
        Assert.Equal(CameraController.ViewTargets.FieldCharacter, CameraController.instance.ViewTarget);
        Configuration.CameraEffect = Configuration.BasicOption.HIGH;
        Assert.Equal(world, camera.SeenLayers);
        var picture = camera.Owner.Get<CameraPostProcessingUber>()!;
        Assert.Equal((false, true, true), (picture.m_bloomSettings.enabled, picture.m_bloomOptSettings.enabled, picture.m_lutSettings.enabled));

        // The effects rest behind a page, but a cut-scene over it has them.
        var drawn = new RenderTexture(64, 36);
        screens.CreateBlurScreenShot();
        // The count is 1, so the single Apply below uses it up and the chain rests.
        picture.StopAfterFrame(1);
        picture.Apply(drawn, drawn.Depth, drawn);
        Assert.False(picture.IsNeeded);
        using (new MovieSceneManager.MovieSceneModeScope(MovieSceneManager.UIFlag.ALL))
            Assert.True(picture.IsNeeded);
        screens.ReleaseBlurScreenShot();

        var own = Assert.IsType<Texture>(picture.m_lutSettings.texture);
        // Two tables are set before one restore, which must lead back to the camera's own table
        // and not to the first replacement.
        cameras.ChangePostProcessingLUT(LutComponent.GenerateIdentityLut(16));
        var second = LutComponent.GenerateIdentityLut(16);
        cameras.ChangePostProcessingLUT(second);
        Assert.Equal(second, picture.uberMaterial.GetTexture("_LutTex"));
        cameras.RestorePostProcessingLUT();
        Assert.Equal((own, own), (picture.m_lutSettings.texture, picture.uberMaterial.GetTexture("_LutTex")));

        // A page shows its figure in neutral colours with the middle option, too.
        Configuration.CameraEffect = Configuration.BasicOption.MIDDLE;
        var page = new SceneObject("Page").Add<CameraPostProcessingUber>();
        page.SetUpPreview(picture);
        Assert.Equal("LUT_Standard_ANDROID", page.m_lutSettings.texture!.Name);
    }
}
