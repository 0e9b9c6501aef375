/*
 * Checks the arithmetic of Box: size, edges, anchors, pivot and place are views of one state, and
 * changing one must show in the others at once. The second test covers boxes whose size comes from
 * the screen, and there a Step follows each Resize before the canvas is measured.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class BoxTests : CanvasTest
{
    [Fact]
    public void All_views_show_one_state_also_on_inactive_objects()
    {
        var panel = Make<Box>(0, 0, 400, 200);
        panel.Owner.Active = false;
        var box = Make<Box>(below: panel);
        box.Cover(10);
        Near(new(380, 180), box.Size);

        panel.Size = new(600, 200);
        Near(new(580, 180), box.Size);

        box.Owner.LocalPosition += new Vector3(0, 10000, 0);
        Near(new(10, 10010), box.LowerLeft);
        Near(new(-10, 9990), box.UpperRight);
        box.LowerLeft = new(20, 10);
        box.UpperRight = new(-10, -10);
        Near(new(570, 180), box.Size);

        // The parent is 600 wide and the anchors still span it, so a width of 100 is stored as 100
        // - 600 = -500.
        box.Width = 100;
        Near(new(-500, -20), box.ExtraSize);
        Near(new(0, 0), box.AnchorMin);

        // The pivot stays where it is; the rectangle moves about it.
        box.Pivot = new(0, 1);
        Near(new(0, -180), box.Rect.Min);
        Near(new(5, 0), box.Place);
    }

    [Fact]
    public void A_box_without_a_parent_is_measured_as_if_it_lay_on_the_screen()
    {
        var template = SceneObject.NewPrototype("Page");
        template.Add<Box>().Cover();
        Near(new(1280, 720), Box.Of(template).Size);

        // The longer axis grows: 4:3 gives more height, 2:1 more width.
        Display.Resize(1024, 768);
        Step();
        Near(new(1280, 960), Box.Of(template).Size);
        Near(new(1280, 960), Box.Of(Screen).Size);
        Display.Resize(2880, 1440);
        Step();
        Near(new(1440, 720), Box.Of(Screen).Size);
        Near(new(2880, 1440), Box.Of(Screen).ToScreen(new(720, 360)));

        var copy = Box.Of(template.Copy(Screen));
        Near(new(1440, 720), copy.Size);
        copy.Owner.LocalScale = new(0.5f);
        // The point lies 720 pixels left of the middle; the canvas scale 2 and the local scale 0.5
        // cancel out.
        Near(new(-720, 0), copy.FromScreen(new(720, 720)));
    }
}
