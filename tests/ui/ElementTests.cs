/*
 * Checks tweens, flashes, effects, sliders and safe areas on elements placed under a real layer of
 * the UI manager. Make builds an element while it is inactive, sets its fields and then activates
 * it; the tests let time pass with Wait or Step and read the visible result.
 */
using System.Numerics;
using Engine;

namespace Tests.UI;

/// <summary>What templates put on the elements of screens to move them and to adorn them.</summary>
public class ElementTests : UITest
{
    private T Make<T>(Action<T>? set = null, bool active = true) where T : Component
    {
        // Stays inactive until its fields are set, since the components under test start when they
        // are enabled and would otherwise run with default values.
        var item = new SceneObject(typeof(T).Name, Manager.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.POPUP).Owner) { Active = false };
        Box.Of(item);
        item.Add<Group>();
        item.Add<Image>();
        var made = item.Add<T>();
        set?.Invoke(made);
        item.Active = active;
        return made;
    }

    [Fact]
    public void A_position_plays_once_and_again_when_its_end_changes()
    {
        var tween = Make<TweenPosition>(tween => (tween.m_From, tween.m_To, tween.m_durationTime) = (new(0, 10, 0), new(0, 20, 0), 0.5f));
        Wait(0.6);
        Assert.Equal(20, tween.rectTransform.Place.Y);
        // Appearing again does not replay a finished tween; the Y stays 20.
        tween.Owner.Active = false;
        tween.Owner.Active = true;
        Step(2);
        Assert.Equal(20, tween.rectTransform.Place.Y);
        // A new end puts the position back to its start of 10 at once and plays from there.
        tween.to = new(0, 50, 0);
        Assert.Equal(10, tween.rectTransform.Place.Y);
        Wait(0.6);
        Assert.Equal(50, tween.rectTransform.Place.Y);
    }

    /// <summary>
    /// In the first two rows the delay of 0.5 holds, so after 0.73 seconds the fade has run for
    /// 0.23, about 0.25. With a pause between loops the delay is skipped and it has run for 0.73,
    /// about 0.75.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.25f)]
    [InlineData(-1, 0, 0.25f)]
    [InlineData(-1, 1, 0.75f)]
    public void A_group_fades_whenever_it_appears(int loops, float pause, float alphaAfterHalf)
    {
        var tween = Make<TweenCanvasAlpha>(tween =>
        {
            tween.m_canvasGroup = tween.Owner.Get<Group>()!;
            (tween.m_loopCount, tween.m_loopDelayime, tween.m_delayime) = (loops, pause, 0.5f);
        });

        // A tween with pauses between its passes has no delay before the first.
        Wait(0.73);
        Assert.Equal(alphaAfterHalf, tween.m_canvasGroup.Alpha, 0.05f);
        // An inactive tween stands still, so the alpha must be the same after 30 steps.
        tween.Owner.Active = false;
        Step(30);
        Assert.Equal(alphaAfterHalf, tween.m_canvasGroup.Alpha, 0.05f);
    }

    [Fact]
    public void Parts_open_together_and_then_sway()
    {
        var scale = Make<TweenUI_Scale>(scale =>
            (scale.open, scale.idle) = (new() { Value = 0.5f, duration = 0.2f }, new() { Value = 2, duration = 1 }));
        // Holds an inactive part as well, which must not keep the sequence from opening or from
        // ending.
        var sequence = Make<TweenUI_Sequence>(sequence => sequence.tweens = [scale, Make<TweenUI_Color>(active: false)]);
        sequence.DOOpen();
        // Opening starts from its Value of 0.5 at once and reaches 1 after 0.2 seconds. The sway
        // towards 2 has then begun, which is why the next check allows 0.2 around 1.
        Assert.Equal(0.5f, scale.Owner.LocalScale.X);
        Wait(0.25);
        Assert.Equal(1, scale.Owner.LocalScale.X, 0.2f);
        Wait(1);
        Assert.Equal(2, scale.Owner.LocalScale.X, 0.1f);
        sequence.DOClose();
        Wait(1);
        Assert.False(sequence.IsPlaying);
    }

    [Fact]
    public void A_flash_is_black_at_once_and_gone_in_the_end()
    {
        var fader = Manager.Flash(UIFrame.Layer.Fader, null, 0, 0.5f)!;
        Step();
        Assert.Equal(Color.Black, fader.flashImage.Color);
        Wait(0.6);
        // The fader removes itself when its 0.5 seconds are over.
        Assert.False(fader.Exists());
        // For this layer number Flash gives null instead of throwing.
        Assert.Null(Manager.Flash((UIFrame.Layer)8, null, 0, 0));
    }

    [Fact]
    public void An_effect_plays_on_its_screens_layer_for_its_time()
    {
        var text = """<Node Class="UIEffect" Size="10 10"/>"""u8.ToArray();
        // Serves the effect's template from memory, so the loader finds "Sparkle" without content
        // on disk.
        var file = new ContentFile("ui/Sparkle.xml", "Sparkle.xml", () => new MemoryStream(text));
        Assets.Open(new ContentIndex([file]));
        var screen = Make<UIFrame>(frame => frame.subLayer = UIFrame.SubLayer.POPUP);
        var loader = screen.Owner.Add<UIEffectLoader>();
        (loader.m_name, loader.m_duration, loader.m_delay, loader.playType) = ("Sparkle", 1, 0.5f, UIEffectLoader.PlayType.OnEnable);
        // The loader was added to an active screen, before its fields were set. Turning the screen
        // off and on enables it again, now with those values.
        screen.Owner.Active = false;
        screen.Owner.Active = true;
        // The delay of 0.5 and the duration of 1 make it play from 0.5 to 1.5 seconds: the checks
        // fall at 0.4, 0.6 and 1.6.
        Wait(0.4);
        Assert.False(loader.IsPlaying);
        Wait(0.2);
        Assert.True(loader.IsPlaying);
        Assert.Equal("POPUP", loader.Effect!.Owner.Get<Canvas>()!.Layer);
        Wait(1);
        Assert.False(loader.IsPlaying);

        loader.m_name = "Nothing";
        loader.Load();
        loader.Play();
        Assert.False(loader.IsPlaying);
        // Load and Play with an unknown name leave two log lines between them and do not throw.
        Assert.Equal(2, Logged.Count(line => line.Contains("Nothing", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_slider_says_its_value()
    {
        var shown = Make<UISliderWithValue>(shown =>
        {
            (shown.slider, shown.unit) = (new SceneObject("Slider", Manager.Owner).Add<Slider>(), "%");
            // The maximum goes up first, so that 1234.5 lies within the range when it is set.
            shown.slider.Max = 2000;
            shown.text = new SceneObject("Text", Manager.Owner).Add<Label>();
        });
        shown.slider.Value = 1234.5f;
        // Thousands are grouped, two decimals are shown, and the unit follows after a space.
        Assert.Equal("1,234.50 %", shown.text.Text);
    }

    [Fact]
    public void A_safe_area_keeps_hidden_layers_hidden()
    {
        // The table is static, so the notch is set just for the time in which the area is made and
        // enabled.
        ClientConfigMobileModelTable.Data.Notch = 1;
        var (seen, hidden) = (Make<Image>().Box, Make<Image>().Box);
        seen.Cover();
        hidden.Cover();
        Manager.SetLayerOnOff(hidden, false);
        var area = Make<UISafeArea>(area =>
        {
            (area.canvas, area.targetTransforms, area.scale) = (Manager.canvas2DNode, [seen, null, hidden], 1);
            area.originalResoultion = new(0, 0, 1280, 720);
            area.safeArea = new(40, 0, 1200, 720);
        });
        ClientConfigMobileModelTable.Data.Notch = 0;
        Step();
        // The safe area begins at 40 and is 1200 wide, which leaves 1280 - 40 - 1200 = 40 on the
        // right, so both sides move in by 40.
        Assert.Equal((new Vector2(40, 0), new Vector2(-40, 0)), (area.offsetMin, area.offsetMax));
        Assert.True(UIManager.IsLayerOn(seen) && !UIManager.IsLayerOn(hidden));
    }
}
