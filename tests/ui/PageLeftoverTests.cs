/*
 * Opens and closes one large page over and over and checks that nothing piles up in memory.
 * OpenAndClose runs through FreshProcess.Run, builds a host with no display, and does four equal
 * rounds of 300 openings. After each round it counts the reachable objects by type, and
 * Reachable.Growing must find no type to name. The log sink is replaced before the host starts, so
 * that faults logged on the way fail the test as well.
 */
using Engine;

namespace Tests.UI;

public sealed class UIPage_WidgetGallery : UIPageBase
{
    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_WidgetGallery>();
    }
}

public class PageLeftoverTests
{
    private const double Frame = 1 / 30.0;

    [Fact]
    public void A_large_page_leaves_nothing_behind_however_often_it_opens() => FreshProcess.Run(OpenAndClose);

    private static void OpenAndClose()
    {
        var faults = new List<string>();
        Log.Sink = (level, text) =>
        {
            if (level != LogLevel.Info)
                faults.Add(text);
        };
        using var host = new Host(live: false, new CanvasSystem(new NoDisplay { Renderer = new UnseenRenderer() }, new RawInput()), new TweenSystem());
        var manager = UITest.StartUI();
        WidgetGalleryTests.AddGallery();
        var pages = manager.PageController;
        pages.Open<UIPage_TestField>();

        var counts = new List<Dictionary<Type, int>>();
        for (var i = 0; i < 4; i++)
        {
            Open(300);
            counts.Add(Reachable.Count());
        }
        Assert.Equal("", Reachable.Growing(counts));
        Assert.Empty(faults);

        void Open(int times)
        {
            var nodes = 0;
            for (var i = 0; i < times; i++)
            {
                pages.Open<UIPage_WidgetGallery>();
                host.Step(Frame);
                // Counted while the page is open, inactive boxes included. The check for 500 below
                // keeps the test from passing on a page that is almost empty.
                nodes = manager.Get<UI_WidgetGallery>()!.Owner.GetAllBelow<Box>(inactiveToo: true).Length;
                pages.BackTo();
                host.Step(Frame);
            }
            Assert.True(nodes >= 500);

            // The last fade ends.
            for (var i = 0; i < 60; i++)
                host.Step(Frame);
        }
    }

    /// <summary>Has everything prepared for the screen and shows none of it.</summary>
    private sealed class UnseenRenderer : IRenderer
    {
        public bool Draws => true;

        public void DrawQuads(QuadBuffer quads, in QuadPass pass) { }

        public void DrawWorld(View view, DrawList scene, Daylight light) { }
    }
}
