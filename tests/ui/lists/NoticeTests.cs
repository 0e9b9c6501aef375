/*
 * Checks two things that wait their turn: notices that run through a strip, and contents that one
 * popup introduces in order. Both are started by static calls, after which the test finds the
 * strip or popup through its Manager.
 */
using Engine;

namespace Tests.UI;

public class NoticeTests : UITest
{
    private static ChatClass Line(string text) => new(default, ChatTabType.NORMAL) { textChat = new(text) };

    [Fact]
    public void Notices_run_through_one_after_the_other()
    {
        UI_NoticeMessage.Show(Line("Short"));
        UI_NoticeMessage.Show(Line("Another"));
        Await(() => Manager.Get<UI_NoticeMessage>().Exists());
        Step();
        var strip = Manager.Get<UI_NoticeMessage>()!;
        strip.m_Speed = 1000;
        var texts = strip.Owner.GetAllBelow<TextChat>();
        // The second notice is waiting: it may enter only when the first has left room for it.
        Assert.Single(texts);

        Wait(0.3);
        texts = strip.Owner.GetAllBelow<TextChat>();
        Assert.Equal(["Short", "Another"], texts.Select(text => text.Text));
        // The next text begins no nearer than the end of the one before it plus the gap.
        Assert.True(texts[1].Box.Place.X >= texts[0].Box.Place.X + texts[0].Box.Width + strip.m_Gap);

        Wait(2);
        // With nothing left to run the strip goes to sleep, and the next notice has to wake it.
        Assert.False(strip.Owner.Active);
        UI_NoticeMessage.Show(Line("Later"));
        Step();
        Assert.Contains("Later", strip.Owner.GetAllBelow<TextChat>().Select(text => text.Text));
    }

    [Fact]
    public void Contents_are_introduced_one_after_the_other() => FreshProcess.Run(Introduce);

    /// <summary>
    /// Being static, it makes its own NoticeTests to have a Manager in the new process, and
    /// disposes it at the end.
    /// </summary>
    private static void Introduce()
    {
        using var test = new NoticeTests();
        UI_ShowContent_Popup.ShowContentPopup([1, 2], 0);
        // This joins the popup already open, so three contents are waiting and the third click on
        // OK closes it. IsUnread is true again as soon as the second content comes up.
        UI_ShowContent_Popup.ShowContentPopup(3, 0);
        var popup = test.Manager.Get<UI_ShowContent_Popup>()!;
        Assert.False(popup.m_MoveDirectButton.Owner.Active);
        test.Wait(1);
        Assert.False(popup.uiFrame.IsUnread);
        popup.OnClickOKButton();
        Assert.True(popup.uiFrame.IsUnread);
        popup.OnClickOKButton();
        Assert.False(popup.Closed);
        popup.OnClickOKButton();
        Assert.True(popup.Closed);
        // An empty list of contents opens no popup.
        UI_ShowContent_Popup.ShowContentPopup([], 0);
        Assert.Null(test.Manager.Get<UI_ShowContent_Popup>());
    }
}
