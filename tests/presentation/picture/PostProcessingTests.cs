/*
 * Checks the settings, shader keywords and counters of the post-processing steps on materials and
 * tables, without comparing rendered pictures. Single steps are set up with Init and take over
 * their settings in Reset, so the tests call them in that order. The last tests drive the whole
 * chain through Apply, where each call counts as one frame, and read IsNeeded in between.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>The steps and the counting of the chain, without drawing; <see cref="GraphicsOptionWalks"/> looks at pictures.</summary>
public class PostProcessingTests : HostTest
{
    /// <summary>
    /// Serves as source and target of each Apply at once, which is enough because nobody looks at
    /// its pixels.
    /// </summary>
    private static readonly RenderTexture Picture = new(64, 36);

    /// <summary>
    /// xUnit makes a new instance for each test case, so no keyword or value reaches the next one.
    /// </summary>
    private readonly PassMaterial uber = new(ImageEffectShaders.Find("Brask/ImageEffect/CameraPostProcessingUber"));

    /// <summary>
    /// A table is valid when its width is the square of its height, as in 256 by 16. 512 by 16 and
    /// a missing one, given as 0, are replaced by one 256 wide.
    /// </summary>
    [Theory]
    [InlineData(256, 16, true, 256)]
    [InlineData(1024, 32, true, 1024)]
    [InlineData(512, 16, false, 256)]
    [InlineData(0, 0, false, 256)]
    public void A_colour_table_of_the_wrong_shape_is_replaced_by_one_that_changes_nothing(int width, int height, bool isValid, int usedWidth)
    {
        var settings = new LutComponent.LUTSettingsSerializedData { enabled = true, contribution = 0.5f, texture = width > 0 ? new Texture(width, height) : null };
        var step = new LutComponent(settings);
        step.Init(uber);
        Assert.False(uber.IsOn("ENABLE_COLOR_GRADING"));

        step.Reset();
        var used = uber.GetTexture("_LutTex")!;
        Assert.Equal((isValid, usedWidth, isValid), (step.validUserLutSize, used.Width, used == settings.texture));
        // For 256 by 16 this is (1/256, 1/16, 15, 0.5): the size of a texel, the last index of a
        // colour and the contribution.
        Assert.Equal(new(1f / used.Width, 1f / used.Height, used.Height - 1, 0.5f), uber.Get("_LutParams"));
    }

    [Fact]
    public void The_identity_table_holds_each_colour_at_its_own_place()
    {
        // The table is a row of 16 tiles, one for each blue. Red runs to the right within a tile
        // and green upwards. (5, 10, 15) lies at column 15 * 16 + 5 = 245 and row 15 - 10 = 5.
        var table = LutComponent.GenerateIdentityLut(16);
        Assert.All([(0, 0, 0), (15, 0, 0), (0, 15, 0), (0, 0, 15), (5, 10, 15)], ((int Red, int Green, int Blue) place) =>
            Assert.Equal(new Color(place.Red / 15f, place.Green / 15f, place.Blue / 15f), table.ColorAt(place.Blue * 16 + place.Red, 15 - place.Green)));
    }

    [Fact]
    public void Colour_grading_bakes_a_table_in_which_each_control_does_its_own()
    {
        // 0.2, 0.4 and 0.6 are steps 3, 6 and 9 of 15, so they lie exactly on entries of the
        // table.
        var (grey, wine) = (new Color(0.4f, 0.4f, 0.4f), new Color(0.6f, 0.2f, 0.2f));
        Near(wine, Graded(static _ => { }, wine));
        // The grey follows from a weight of 0.3 for red: 0.6 * 0.3 + 0.2 * 0.7 = 0.32.
        Near(new(0.32f, 0.32f, 0.32f), Graded(static settings => settings.basics.saturation = 0, wine));
        Near(new(0.2f, 0.6f, 0.2f), Graded(static settings => settings.basics.hue = 1 / 3f, wine));
        Near(new(0.2f, 0.2f, 0.6f), Graded(static settings => settings.channelMixer.channels = [Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX], wine));
        Near(Color.White, Graded(static settings => settings.colorWheels.shadows = new(1, 0.5f, 0.5f), Color.White));
        Assert.True(Graded(static settings => settings.colorWheels.shadows = new(0.5f, 0.5f, 1), grey) is { R: < 0.4f, B: > 0.41f });
        Assert.True(Graded(static settings => settings.basics.temperatureShift = 0.5f, grey) is { R: > 0.4f, B: < 0.4f });

        static void Near(Color expected, Color found) =>
            Assert.True(MathF.Abs(expected.R - found.R) + MathF.Abs(expected.G - found.G) + MathF.Abs(expected.B - found.B) < 0.02f, $"{found}, not {expected}");

        static Color Graded(Action<ColorGradingComponent.ColorGradingSettingsSerializedData> change, Color color)
        {
            var settings = new ColorGradingComponent.ColorGradingSettingsSerializedData();
            change(settings);
            var table = new ColorGradingComponent(settings).BakeLUT();
            // Wine is read at column 3 * 16 + 9 = 57 and row 15 - 3 = 12. The casts cut off
            // fractions, so a colour between two entries would be read from the lower one.
            return table.ColorAt((int)(color.B * 15) * 16 + (int)(color.R * 15), 15 - (int)(color.G * 15));
        }
    }

    [Fact]
    public void Only_one_tone_curve_is_on()
    {
        var settings = new TonemapperComponent.TonemapperSettingsSerializedData { enabled = true, tonemapper = TonemapperComponent.Tonemapper.ACES, exposure = 2 };
        var step = new TonemapperComponent(settings);
        step.Init(uber);
        step.Reset();
        Assert.Equal((false, true), (uber.IsOn("TONEMAPPING_PHOTOGRAPHIC"), uber.IsOn("TONEMAPPING_ACES")));
        // The step holds the same settings object, so the change arrives with the next Reset,
        // which must also clear the keyword of the old curve.
        settings.tonemapper = TonemapperComponent.Tonemapper.Photographic;
        step.Reset();
        Assert.Equal((true, false, 2), (uber.IsOn("TONEMAPPING_PHOTOGRAPHIC"), uber.IsOn("TONEMAPPING_ACES"), uber.Get("_Exposure").X));
    }

    /// <summary>
    /// 360 is 90 doubled twice, and it gets two levels more. What is left over is the same, so both
    /// have the same scale.
    /// </summary>
    [Theory]
    [InlineData(360, 2, 4, 0.99f)]
    [InlineData(90, 1, 2, 0.99f)]
    public void The_glow_is_halved_as_often_as_its_picture_is_high(int height, float radius, int levels, float scale)
    {
        var (found, sampleScale) = BloomTextures.LevelsFor(height, radius);
        Assert.Equal((levels, scale), (found, MathF.Round(sampleScale, 2)));
    }

    [Fact]
    public void The_only_step_takes_its_new_settings_when_it_is_switched_on_again()
    {
        var chain = new SceneObject("camera").Add<CameraPostProcessingUber>();
        foreach (var contribution in (float[])[0.5f, 0.25f])
        {
            (chain.m_lutSettings.enabled, chain.m_lutSettings.contribution) = (true, contribution);
            chain.Apply(Picture, Picture.Depth, Picture);
            Assert.Equal(contribution, chain.uberMaterial.Get("_LutParams").W);

            chain.m_lutSettings.enabled = false;
            // Switching the step off does not end the need at once: one more Apply has to notice
            // it. The second round then shows that 0.25 replaces the old 0.5.
            Assert.True(chain.IsNeeded);
            chain.Apply(Picture, Picture.Depth, Picture);
            Assert.False(chain.IsNeeded);
        }
    }

    [Fact]
    public void After_a_blurred_copy_the_chain_rests_until_it_is_restarted()
    {
        var chain = new SceneObject("camera").Add<CameraPostProcessingUber>();
        Assert.False(chain.IsNeeded);
        chain.StopAfterFrame(1);
        Assert.False(chain.IsNeeded, "the countdown waits for a texture");

        chain.m_lutSettings.enabled = true;
        chain.Capture3DSceneBlur(new(16, 9));
        Assert.Equal((true, true), (chain.IsNeeded, chain.TakesCopy));
        Show();
        Assert.Equal((false, false), (chain.IsNeeded, chain.TakesCopy));

        chain.Restart();
        Assert.True(chain.IsNeeded);
        // The count is in calls of Apply: the chain is still needed after the first and rests
        // after the second.
        chain.StopAfterFrame(2);
        Show();
        Assert.True(chain.IsNeeded);
        Show();
        Assert.False(chain.IsNeeded);

        void Show() => chain.Apply(Picture, Picture.Depth, Picture);
    }
}
