/*
 * Draws the widget gallery in a window, one page after another, and stores a screenshot of each;
 * the one thing it asserts is that nothing was logged at a level other than Info. Without a
 * display the test is skipped, otherwise Draw runs through FreshProcess. Draw's local functions
 * share the gallery, the display and the raw input: Keep shows a page and pictures it, Press lays
 * touches on named buttons, and both run their frames through Step. AddGallery must come before
 * the gallery is created, because it puts the template among the content.
 */
using System.Numerics;
using Engine;

namespace Tests.UI;

/// <summary>Keeps pictures of the building blocks, to be looked at: build/pictures/Widgets*.png.</summary>
public class WidgetGalleryTests
{
    private const string Gallery = "UI_WidgetGallery.xml";

    [Fact]
    public void WidgetGallery_appears_in_a_real_window()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Draw);
    }

    /// <summary>Puts the gallery's template, which is no part of the game, among its content.</summary>
    internal static void AddGallery()
    {
        var file = Path.Combine(AppContext.BaseDirectory, "../../../ui/widgets", Gallery);
        Assets.Open(Assets.Content.With(new ContentFile($"ui/{Gallery}", Gallery, () => File.OpenRead(file))));
    }

    private static void Draw()
    {
        var faults = new List<string>();
        // Set before the display and the host are built, so that faults logged while they start
        // are collected too.
        Log.Sink = (level, text) =>
        {
            if (level != LogLevel.Info)
                faults.Add($"{level}: {text}");
        };
        using var display = new WindowDisplay(frameCap: 0);
        var input = new RawInput();
        using var host = new Host(live: false, new CanvasSystem(display, input), new TweenSystem());
        var manager = UITest.StartUI();
        AddGallery();

        var gallery = manager.New<UI_WidgetGallery>();
        Keep("Tabs");
        Press("Pressed1", "Pressed2");
        Keep("Buttons", page: 1);
        input.Touches.Clear();

        Step();
        gallery.m_Pages.OnSelectTab(2);
        gallery.m_Combo.Show();
        gallery.m_Sort.OnClickToggle();
        gallery.m_DropDown.Open();
        gallery.m_Menu.Open();
        Keep("Choices", page: 2);
        gallery.m_DropDown.Close();
        gallery.m_Simple.MaxValue = 100;
        gallery.m_Simple.CurValue = 70;
        gallery.m_Simple.UpdateView();
        Keep("Values", page: 3);

        // Hidden, so that the timer and the countdown are pictured without the gallery.
        gallery.Owner.Active = false;
        UI_Timer.Show("The gates open", 42);
        manager.Open<UI_CountDown>().StartCount(3, 0);
        Keep("Countdown");
        Assert.Equal("", string.Join('\n', faults));

        void Keep(string name, int page = 0)
        {
            gallery.m_Pages.OnSelectTab(page);
            Step(30);
            display.SaveScreenshot(Pictures.PathOf($"Widgets{name}.png"));
            Step();
        }

        void Press(params string[] names)
        {
            // The page is shown for one frame before the buttons' boxes are read, as the touches
            // are placed by them.
            gallery.m_Pages.OnSelectTab(1);
            Step();
            for (var i = 0; i < names.Length; i++)
                input.Touches.Add(new(i, Box.Of(gallery.Owner.FindBelow(names[i])!).ToScreen(Vector2.Zero)));
        }

        void Step(int frames = 1)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                input.ClearMoments();
                display.BeginFrame(new Color(0.34f, 0.45f, 0.4f));
                host.Step(1 / 30.0);
                display.EndFrame();
            }
        }
    }
}
