/*
 * Drives the canvas with a made-up mouse and fingers and checks which objects hear of it, and in
 * which order. Listen hangs handlers on an object that write into the shared list of calls; Told
 * returns that list as one text and empties it, so each check sees only what came since the one
 * before. Mouse and ClickAt count from the middle of the 1280 by 720 screen, whereas touches and
 * HitAt take pixels, with (640, 360) as the middle. Other tests ask HitAt directly, or turn points
 * from box to screen and back.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class PointerTests : CanvasTest
{
    private readonly List<string> calls = [];

    private string Told()
    {
        var told = string.Join(", ", calls);
        calls.Clear();
        return told;
    }

    /// <summary>
    /// The drag handlers are only added on request, because an object without them lets a drag pass
    /// to the next one above that has them.
    /// </summary>
    private PointerTriggers Listen(Component on, string name, bool drags = false)
    {
        var triggers = on.Owner.Add<PointerTriggers>();
        triggers.OnPress.Add(_ => calls.Add($"{name} pressed"));
        triggers.OnRelease.Add(_ => calls.Add($"{name} released"));
        triggers.OnClick.Add(_ => calls.Add($"{name} clicked"));
        if (drags)
        {
            triggers.OnDragBegin.Add(_ => calls.Add($"{name} drag"));
            triggers.OnDragEnd.Add(_ => calls.Add($"{name} dropped"));
        }
        return triggers;
    }

    [Fact]
    public void The_nearest_handler_above_the_hit_graphic_takes_a_click_and_a_drag_cancels_it()
    {
        var list = Make<Image>(width: 400, height: 400);
        Listen(list, "list", drags: true);
        var button = Make<Image>(below: list);
        Listen(button, "button");
        // This small image lies on top and is what the pointer hits, but it has no handlers, so
        // the button above it in the tree is told.
        Make<Image>(below: button, width: 20, height: 20);

        ClickAt(0, 0);
        Assert.Equal("button pressed, button released, button clicked", Told());

        Mouse(0, 0, pressed: true);
        // A move of 5 is still a press and 15 is a drag. The button then gets its release without
        // a click, and the list takes over.
        Mouse(0, 5, pressed: true);
        Assert.Equal("button pressed", Told());
        Mouse(0, 15, pressed: true);
        Assert.Equal("button released, list drag", Told());
        Mouse(0, 0);
        Assert.Equal("list dropped", Told());

        // Pressed here and let go there is no click.
        Mouse(0, 0, pressed: true);
        Mouse(0, 9, pressed: true);
        // The pointer stays within the drag distance, but the button is gone from under it. It
        // still hears the release, so that no press is left open.
        button.Owner.LocalPosition = new(0, 10000, 0);
        Mouse(0, 9);
        Assert.Equal("button pressed, button released", Told());
    }

    [Fact]
    public void Who_moves_on_in_the_frame_in_which_he_lets_go_has_clicked()
    {
        var list = Make<Image>(width: 400, height: 400);
        Listen(list, "list", drags: true);
        Listen(Make<Image>(below: list), "button");
        Mouse(0, 0, pressed: true);
        // Move and release arrive in one step. At 150 the pointer is far outside the button, yet
        // no frame saw it held there, so it counts as a click and not as a drag.
        Mouse(0, 150);
        Assert.Equal("button pressed, button released, button clicked", Told());
    }

    [Fact]
    public void All_that_listen_hear_the_click_by_which_a_button_hides()
    {
        var image = Make<Image>();
        image.Owner.Add<Button>().OnClick.Add(() => image.Owner.Active = false);
        // These triggers are added after the Button, whose handler has already made the object
        // inactive when the click reaches them.
        Listen(image, "sound");
        ClickAt(0, 0);
        Assert.Equal("sound pressed, sound released, sound clicked", Told());
        Assert.False(image.IsLive);
    }

    /// <summary>
    /// Most entries act on the image's parent, so the image needs one of its own that does not also
    /// hold the image behind it.
    /// </summary>
    public static TheoryData<string, Action<Image>> WaysToHide => new()
    {
        { "moved away", image => image.Owner.Parent!.LocalPosition = new(0, 10000, 0) },
        { "shrunk", image => image.Owner.Parent!.LocalScale = new(0, 0, 1) },
        { "inactive", image => image.Owner.Parent!.Active = false },
        { "leaving", image => image.Owner.Parent!.Destroy() },
        { "not to be hit", image => image.TakesHits = false },
        { "disabled", image => image.Enabled = false },
        { "group without hits", image => image.Owner.Parent!.Add<Group>().TakesHits = false },
        { "canvas without input", image => image.Owner.Parent!.Add<Canvas>().TakesInput = false },
        { "cut off", image => Cut(image) },
    };

    private static void Cut(Image image)
    {
        Box.Of(image.Owner.Parent!).Size = new(10);
        image.Box.Place = new(60, 0);
        image.Owner.Parent!.Add<Mask>();
    }

    /// <summary>
    /// The cases hold delegates, which the test runner cannot serialize, so they are listed only
    /// when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(WaysToHide), DisableDiscoveryEnumeration = true)]
    public void What_cannot_be_seen_or_hit_lets_the_pointer_through(string way, Action<Image> hide)
    {
        var behind = Make<Image>();
        var image = Make<Image>(below: Make<Box>());
        Assert.Same(image, CanvasSystem.Running!.HitAt(new(640, 360)));
        hide(image);
        // No Step lies between hiding and asking: HitAt has to see the change at once. The name of
        // the way is the message if it fails.
        Assert.True(behind == CanvasSystem.Running!.HitAt(new(640, 360)), way);
    }

    [Fact]
    public void Each_finger_has_its_own_widget()
    {
        Listen(Make<Image>(-200), "left");
        Listen(Make<Image>(200), "right");
        // The list keeps its fingers from step to step: adding one is a touch, removing one is
        // lifting it. Pixel 440 is 640 - 200, the left image, and 840 the right one.
        var touches = Display.NextInput.Touches;
        touches.Add(new(7, new(440, 360)));
        Step();
        touches.Add(new(8, new(840, 360)));
        Step();
        Assert.Equal("left pressed, right pressed", Told());
        Assert.True(Pointers.IsOnCanvas(7));
        // Lifts finger 7 while 8 stays down, so only the left image may hear of it.
        touches.RemoveAt(0);
        Step();
        Assert.Equal("left released, left clicked", Told());
        touches.Clear();
        Step();
        Assert.Equal("right released, right clicked", Told());

        Pointers.Enabled = false;
        ClickAt(200, 0);
        Assert.Equal("", Told());
    }

    [Fact]
    public void Who_leaves_the_window_with_a_button_held_does_not_press_it()
    {
        Listen(Make<Image>(), "button");
        Mouse(0, 0, pressed: true);
        Display.Focused = false;
        // The mouse is up and still over the button, but the window has lost the focus, so there
        // is a release and no click.
        Mouse(0, 0);
        Assert.Equal("button pressed, button released", Told());

        // The next press is one, also where nobody gives the window the focus.
        ClickAt(0, 0);
        Assert.Equal("button pressed, button released, button clicked", Told());
    }

    [Fact]
    public void A_press_elsewhere_takes_the_selection_and_says_what_it_hit()
    {
        var host = Make<Image>(-200);
        var triggers = host.Owner.Add<PointerTriggers>();
        // The pointer is null when code took the selection away. Otherwise its Hit tells what was
        // pressed, and does not exist if there was no graphic.
        triggers.OnDeselect.Add(pointer =>
            calls.Add(pointer is null ? "by code" : pointer.Hit.Exists() ? $"by {pointer.Hit.Name}" : "by the world"));
        Make<Image>(200).Owner.Name = "other";

        Pointers.Select(host.Owner);
        // A click on the selected object itself leaves the selection alone.
        ClickAt(-200, 0);
        Assert.Equal("", Told());
        ClickAt(200, 0);
        Assert.Equal("by other", Told());
        Pointers.Select(host.Owner);
        ClickAt(0, 200);
        Pointers.Select(host.Owner);
        Pointers.Select(null);
        Assert.Equal("by the world, by code", Told());
    }

    [Fact]
    public void Enter_and_leave_reach_all_objects_above()
    {
        var panel = Make<Image>(width: 300, height: 300);
        var button = Make<Image>(below: panel);
        foreach (var (item, name) in new[] { (panel, "panel"), (button, "button") })
        {
            var triggers = item.Owner.Add<PointerTriggers>();
            triggers.OnEnter.Add(_ => calls.Add($"into {name}"));
            triggers.OnLeave.Add(_ => calls.Add($"out of {name}"));
        }
        // Entering is told from the inside out. At 100 the pointer has left the button but not the
        // panel, which ends at 150.
        Mouse(0, 0);
        Mouse(0, 100);
        Mouse(0, 300);
        Assert.Equal("into button, into panel, out of button, out of panel", Told());
    }

    [Fact]
    public void A_canvas_in_the_world_is_hit_where_the_camera_sees_it()
    {
        var view = new View();
        view.SetPerspective(60, 16f / 9);
        view.LookAt(new(0, 0, -10), Vector3.Zero);
        Canvas.MainView = view;
        var tag = new SceneObject("Tag") { LocalPosition = new(2, 1, 0), LocalScale = new(0.01f) };
        var canvas = tag.Add<Canvas>();
        canvas.Mode = CanvasMode.World;
        canvas.Box.Size = new(200, 100);
        var image = new SceneObject("Image", tag).Add<Image>();

        var pixel = image.Box.ToScreen(Vector2.Zero);
        // Half the screen height, 360, spans tan(30°) at distance 1. The tag is 2 to the right and
        // 1 up at distance 10, so it lies about 124.7 and 62.4 pixels from the middle.
        Near(new(640 + 2 / 10f * 360 / MathF.Tan(MathF.PI / 6), 360 + 1 / 10f * 360 / MathF.Tan(MathF.PI / 6)), pixel, by: 0.5f);
        Assert.Same(image, CanvasSystem.Running!.HitAt(pixel));
        Near(Vector2.Zero, image.Box.FromScreen(pixel), by: 0.1f);

        // One that fills the camera's view covers the screen, however the camera stands.
        view.LookAt(new(5, 3, -8), new(1, 1, 1));
        canvas.Mode = CanvasMode.Camera;
        Step();
        image.Box.Cover();
        Near(new(1280, 720), image.Box.ToScreen(new(640, 360)), by: 0.5f);
        Near(new(-640, -360), image.Box.FromScreen(Vector2.Zero), by: 0.5f);
    }
}
