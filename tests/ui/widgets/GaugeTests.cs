/*
 * Drives gauges and a gliding number, and checks what they show: text, bar width, fill amount and
 * value over time. The gauges are made from markup with Make, are given values and are read back
 * through their images, boxes and texts. UI_Gauge answers to Initialize and to CurValue directly,
 * while the gauges handled as UI_BaseGauge get CurValue and MaxValue first and then UpdateView.
 * Where a movement is tested, the length of each Wait decides whether it is caught halfway or at
 * its goal.
 */
using System.Globalization;
using Engine;

namespace Tests.UI;

public class GaugeTests : WidgetTest
{
    /// <summary>
    /// Fractions are cut, not rounded: 999 of 2000 is 49.95% and reads 49%. An empty range of 0 of
    /// 0 has to read 0% instead of failing on the division.
    /// </summary>
    [Theory]
    [InlineData(UI_Gauge.TextType.Fraction, 999, 2000, "49%(999/2,000)")]
    [InlineData(UI_Gauge.TextType.Fraction, 0, 0, "0%(0/0)")]
    [InlineData(UI_Gauge.TextType.Percentage, 999, 2000, "49%")]
    [InlineData(UI_Gauge.TextType.ProgressValue, 1234.5f, 2000, "1,234/2,000")]
    [InlineData(UI_Gauge.TextType.ProgressValueIfFullOffText, 999, 1000, "999/1,000")]
    [InlineData(UI_Gauge.TextType.ProgressValueIfFullOffText, 1000, 1000, "")]
    public void A_gauge_says_its_value(UI_Gauge.TextType type, float value, float max, string text)
    {
        // The expected texts have a comma between thousands, which depends on the culture of the
        // machine unless it is set here.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en-US");
        var gauge = Make<UI_Gauge>("<UI_Gauge />");
        gauge.m_textType = type;
        // Starts full, so that the text must come from the second call. For 999 of 1000 this also
        // proves that a text hidden by a full gauge comes back.
        gauge.Initialize(1, 1);
        gauge.Initialize(value, max);
        Assert.Equal(text, gauge.m_uiGaugeText!.Text);
    }

    [Fact]
    public void A_bar_is_as_long_as_its_value_whatever_its_frame_measures()
    {
        // The frame takes 4 of the width: 204 leaves 200, of which 25 of 100 is 50, and 404 leaves
        // 400, which gives 100.
        var gauge = Make<UI_Gauge>("""<UI_Gauge Size="204 20" />""", active: false);
        gauge.Initialize(25, 100);
        // The values came while the gauge was inactive and have to show once it wakes.
        gauge.Owner.Active = true;
        Assert.Equal(50, gauge.m_uiGaugeFront.Box.Width);
        // Only the width changes here, so the bar must follow its frame without a new value.
        gauge.rectTransform.Width = 404;
        Assert.Equal(100, gauge.m_uiGaugeFront.Box.Width);
        gauge.CurValue = 50;
        Assert.Equal(200, gauge.m_uiGaugeFront.Box.Width);
        // Three times the maximum stops at the full 400.
        gauge.CurValue = 300;
        Assert.Equal(400, gauge.m_uiGaugeFront.Box.Width);
    }

    [Fact]
    public void A_ring_runs_along_its_part_and_flickers_when_it_is_low()
    {
        // The ring uses only the part from 0.25 to 0.75, so the amount is 0.25 + ratio × 0.5: 10
        // of 100 gives 0.3 and 0 gives 0.25.
        var gauge = Make<UI_Gauge>("""<UI_Gauge Style="Ring" m_minRatio="0.25" m_maxRatio="0.75" m_uiGaugeFlicker="Low"><Node Name="Low" /></UI_Gauge>""");
        var seen = new List<(float, bool)>();
        // The order counts: 50.5 would be 0.5025, but after 50 the amount is expected to stay at
        // 0.5. Low is active at 10, yet not at 0.
        foreach (var value in new[] { 50, 50.5f, 10, 0 })
        {
            gauge.Initialize(value, 100);
            seen.Add((gauge.m_uiGaugeFront.Amount, gauge.m_uiGaugeFlicker!.Active));
        }
        Assert.Equal([(0.5f, false), (0.5f, false), (0.3f, true), (0.25f, false)], seen);

        // After InitializeAmount the value fills the whole image from the bottom: 70 gives 0.7,
        // where the ring's part would give 0.6.
        gauge.InitializeAmount(40, 100);
        gauge.CurValue = 70;
        Assert.Equal((Fill.FromBottom, 0.7f), (gauge.m_uiGaugeFront.Fill, gauge.m_uiGaugeFront.Amount));
    }

    /// <summary>
    /// Five bars share 1000, so one is worth 200. 650 is three bars and a quarter: the fourth is
    /// 100 of 400 wide and another lies below. At exactly 800 the fifth still counts, with width 0.
    /// On the last bar, and below zero, there is no count.
    /// </summary>
    [Theory]
    [InlineData(1000, 400, false, "×5")]
    [InlineData(650, 100, true, "×4")]
    [InlineData(800, 0, true, "×5")]
    [InlineData(100, 200, false, "")]
    [InlineData(-10, 0, false, "")]
    public void Under_a_bar_lies_the_next_one(float value, float width, bool hasNext, string count)
    {
        var gauge = Make<UI_GaugeNested>("""<UI_GaugeNested m_maxWidth="400" m_maxBarCount="5" m_barColrs="health, mana" />""");
        gauge.MaxValue = 1000;
        gauge.CurValue = value;
        Assert.Equal((width, hasNext, count), (gauge.m_uiMaskFront1.Width, gauge.m_uiMaskFront2.Owner.Active, gauge.m_uiBarCount!.Text));
    }

    [Theory]
    [InlineData("UI_GaugeSimple")]
    [InlineData("UI_GaugeSimplePro")]
    public void A_gauge_glides_and_takes_its_followers_along(string name)
    {
        var gauge = Make<UI_BaseGauge>($"""<{name} Size="204 20" m_AnimationTime="1" m_EaseType="Linear" ClampMax="1000 0" m_RepositionRectTransforms="Spark"><Node Name="Spark" /></{name}>""");
        (gauge.CurValue, gauge.MaxValue) = (1, 2);
        // Starts the glide from 0 to 1/2, which is linear and lasts one second, so half a second
        // later the amount is near 0.25. The tolerance allows for the length of a frame.
        gauge.UpdateView();
        var (image, spark) = (gauge.Owner.FindBelow("m_ImageGauge")!.Get<Image>()!, Box.Of(gauge.Owner.FindBelow("Spark")!));
        Wait(0.5);
        Assert.Equal(0.25f, image.Amount, 0.03f);
        Wait(0.6);
        // After 1.1 seconds the glide is over and the values are exact. Spark stands at 100, not
        // at 102, the half of the full 204.
        Assert.Equal((0.5f, 100), (image.Amount, spark.Place.X));

        // An inactive gauge takes its new value without a glide, hence no Wait before the check.
        gauge.Owner.Active = false;
        gauge.CurValue = 0;
        gauge.UpdateView();
        Assert.Equal(0, image.Amount);
    }

    [Fact]
    public void A_gauge_that_changes_its_look_shows_its_value_at_once()
    {
        var gauge = Make<UI_GaugeSimplePro>("""<UI_GaugeSimplePro m_AnimationTime="1"><Image Name="Poisoned" Mode="Filled" Active="false" /></UI_GaugeSimplePro>""");
        var poisoned = gauge.Owner.FindBelow("Poisoned")!.Get<Image>()!;
        gauge.m_ImageGaugeList = [gauge.m_ImageGauge, poisoned];
        (gauge.CurValue, gauge.MaxValue) = (1, 2);
        gauge.UpdateView();
        Wait(0.1);
        // Comes early in a glide of one second. A glide that went on would be near 0.2 at the
        // check, so 0.5 shows that the new image got the goal itself.
        gauge.UpdateGaugeType(UI_GaugeSimplePro.GaugeTypes.DotDamageState);
        Wait(0.1);
        Assert.Equal((true, 0.5f), (poisoned.Owner.Active, poisoned.Amount));
    }

    [Fact]
    public void A_number_glides_from_its_last_goal()
    {
        var number = new DynamicNumber(0);
        number.SetValue(100, 0.5f);
        Wait(0.24);
        // A steady run would be at 48 after 0.24 of 0.5 seconds; this one is faster at its start.
        Assert.InRange(number.GetValue_ForView(), 66, 74);
        Wait(0.5);
        Assert.Equal((100, true), (number.GetValue_ForView(), number.isStable));
        // The actual value moves from 100 to 60 at once, while the value for the view still has
        // its glide before it.
        number.MoveValue(-40, 1);
        Assert.Equal((100, 60), (number.GetValue_ForView(), number.GetValue_Actual()));
    }
}
