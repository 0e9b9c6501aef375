/*
 * Draws three kinds of lists in a real window and saves a picture of each, without comparing it to
 * anything. The test skips itself where there is no display and otherwise runs DrawLists in a
 * process of its own. DrawLists fills one screen after another and has Draw run the frames for
 * each.
 */
using Engine;

namespace Tests.UI;

/// <summary>Keeps pictures of lists as they look without a file of their own: build/pictures/List*.png.</summary>
public class ListPictureTests
{
    [Fact]
    public void Lists_appear_in_a_real_window()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(DrawLists);
    }

    private static void DrawLists()
    {
        using var display = new WindowDisplay(frameCap: 0);
        var input = new RawInput();
        // The host is disposed before the display its canvas draws to, because using declarations
        // end in reverse order.
        using var host = new Host(live: false, new CanvasSystem(display, input), new TweenSystem());
        var manager = UITest.StartUI();

        var allies = manager.New<UI_TestAllies>();
        allies.Show(10_000);
        allies.m_Allies.Ensure(500, true);
        Draw("Rows");
        // Each screen is deleted before the next is made, or it would still be in the next
        // picture.
        manager.DeleteAll();

        manager.New<UI_TestStory>().m_Story.SetDataSource([new Chapter("The broken bridge"), new Episode("Morning patrol"), new Episode("Wolves"), new Chapter("Letters for the keep")]);
        Draw("Mixed");
        manager.DeleteAll();

        UI_NoticeMessage.Show(new(default, ChatTabType.NORMAL) { textChat = new("The siege of the northern keep begins in ten minutes.") });
        UI_NoticeMessage.Show(new(default, ChatTabType.NORMAL) { textChat = new("鷹の巣がギルドに加わりました。") });
        Draw("Notices");

        void Draw(string name)
        {
            // Sixty steps of a tenth of a second pass first, so six seconds of opening and moving
            // are over when frame 60 is saved.
            for (var frame = 0; frame <= 60; frame++)
            {
                display.ReadInput(input);
                display.BeginFrame(new Color(0.34f, 0.45f, 0.4f));
                if (frame == 60)
                    display.SaveScreenshot(Pictures.PathOf($"List{name}.png"));
                host.Step(1 / 10.0);
                display.EndFrame();
            }
        }
    }
}
