/*
 * Checks the game's short-lived messages: boxes that ask, lines and system messages that pass,
 * alerts, and the screen lock. Tests open them through their static Show or Lock methods, answer
 * by calling the click handlers directly, and move time on with Step or Wait. Closing takes effect
 * only after such a step, so existence is asserted behind it. Faults thrown by callbacks are
 * looked for in Logged.
 */
using Engine;

namespace Tests.UI;

public class MessageTests : UITest
{
    [Fact]
    public void A_box_reports_its_answer_and_goes()
    {
        var calls = new List<string>();
        var box = UI_BMessageBox.ShowOkCancel("Title", "Text");
        box.TempValue = 7;
        box.OnOK = () => calls.Add("OK");
        box.OnClosing.Add(args =>
        {
            calls.Add($"{args.Result} {args.Value}");
            // The count includes the entry just added. The first answer makes 2 entries, so
            // closing is cancelled; the second makes 4, so the box may go.
            args.Cancel = calls.Count < 3;
        });
        box.OnClickOK();
        Assert.False(box.Owner.IsLeaving);

        // The second answer closes it; a press in the same frame comes too late.
        box.OnClickOK();
        box.OnClickCancel();
        Assert.Equal(["OK", "Ok 7", "OK", "Ok 7"], calls);
        Step();
        Assert.False(box.Exists());
    }

    [Fact]
    public void A_box_closes_though_its_caller_fails()
    {
        var box = UI_BMessageBox.Show("Title", "Text");
        // The fault must neither reach the click nor keep the box open; it is expected in the log
        // instead.
        box.OnOK = () => throw new InvalidOperationException("a fault of the caller");
        box.OnClickOK();
        Step();
        Assert.False(box.Exists());
        Assert.Contains(Logged, line => line.Contains("a fault of the caller", StringComparison.Ordinal));
    }

    [Fact]
    public void A_line_lies_above_the_dialog_that_it_answers()
    {
        UI_BMessageLine.Show("An earlier one");
        var dialog = UIManager.instance.New<UI_BMessageBox_Coupon>();
        var line = UI_BMessageLine.Show("No such coupon.");
        // The line's parent is compared with the dialog itself, since siblings are drawn in order.
        // The earlier line is there so that a place taken before the dialog opened cannot be kept.
        Assert.True(line.Owner.Parent!.SiblingIndex > dialog.Owner.SiblingIndex);
    }

    [Fact]
    public void A_notice_that_passes_by_does_not_lie_on_a_banner_with_a_button()
    {
        var call = UIManager.instance.New<UI_Conflict_Call>();
        UI_SystemMessage.Show("An enemy has come.");
        Step();
        Assert.False(AreaOf(call).Overlaps(AreaOf(UIManager.instance.Get<UI_SystemMessage>()!)));

        static Rect AreaOf(UIBase screen) => Box.Of(screen.Owner).AreaOnScreen(Box.Of(screen.Owner).Rect);
    }

    [Fact]
    public void A_box_answers_by_itself_when_its_time_is_over()
    {
        var result = "";
        var box = UI_BMessageBox.ShowOkCancel("Title", "Text");
        box.OnCancel = () => result = "Cancel";
        box.SetAutoCountDown(UI_BMessageBox.AutoCountDownType.Cancel, 3, UI_BMessageBox.CountDownDisplayType.InButton);
        Assert.Equal("3", box.m_uiTextBtnOk.Text);
        // Of 3 seconds 1.8 are left, shown rounded up as 2. The next wait brings the total to 3.2,
        // past the limit, and the box cancels itself although the number stands in its OK button.
        Wait(1.2);
        Assert.Equal("2", box.m_uiTextBtnOk.Text);
        Wait(2);
        Assert.Equal("Cancel", result);
    }

    [Fact]
    public void A_box_shows_what_its_opener_needs()
    {
        var pay = UI_BMessageBox.ShowPay("Title", "Text", 1500, E_PRICE_TYPE.COIN, false, 1499);
        Assert.Equal("1,500", pay.m_priceText.Text);
        Assert.True(pay.m_price.Active && !pay.m_price2.Active && !pay.m_uiButtonCancel.Active);
        var rich = UI_BMessageBox.ShowPay("Title", "Text", 1500, E_PRICE_TYPE.COIN, false, 1500);
        // The boxes differ only in the last argument, 1499 against 1500 at a price of 1500, so the
        // colour must change exactly where the amount reaches the price.
        Assert.NotEqual(pay.m_priceText.Color, rich.m_priceText.Color);

        var button = UI_BMessageBox.ShowButtonPrice("Title", "Text", CurrencyType.Gold, 10, CurrencyType.None, 0, null);
        Assert.False(button.m_uiButtonPriceExtraText.Owner.Active || button.m_uiButtonOk.Owner.Active);
        Assert.False(UI_BMessageBox.ShowCancel("Title", "Text").m_uiButtonOk.IsUsable);

        var reported = -1;
        var report = UI_BMessageBox.ShowChatReport();
        report.OnReport = reason => reported = reason;
        report.OnClick_ReportButton((int)ChatReportType.ADVERTISE);
        report.OnClick_Report();
        Assert.Equal((int)ChatReportType.ADVERTISE, reported);
        Assert.True(report.Owner.IsLeaving);
    }

    [Fact]
    public void System_messages_wait_for_their_turn()
    {
        string? Shown() => Manager.Get<UI_SystemMessage>() is var message && message.Exists() ? message.m_txtMessage.Text : null;
        UI_SystemMessage.Show("one", playTime: 2);
        UI_SystemMessage.Show("two", useQueue: true, playTime: 10);
        // Without the queue this replaces "one" immediately, though that had 2 seconds. After 1.1
        // seconds its own second is over and the queued "two" follows.
        UI_SystemMessage.Show("at once", playTime: 1);
        Assert.Equal("at once", Shown());
        Wait(1.1);
        Assert.Equal("two", Shown());
        // "two" asked for 10 seconds but must be gone after 5.1, so a queued message does not get
        // such a long time in full.
        Wait(5.1);
        Assert.Null(Shown());
    }

    [Fact]
    public void Lines_go_by_themselves_and_alerts_fade()
    {
        var line = UI_BMessageLine.Show("a line");
        Manager.uiAlertWindow.ShowAlert("an alert", 1);
        Wait(1.4);
        Assert.False(Manager.uiAlertWindow.alert.Owner.Active);
        // At 1.4 seconds the alert of 1 second has faded, while the line is still fully opaque; by
        // 3.2 seconds it has gone as well.
        Assert.Equal(1, line.m_backImage.Color.A);
        Wait(1.8);
        Assert.False(line.Exists());
    }

    [Fact]
    public void An_alert_and_a_message_stand_one_below_the_other()
    {
        UI_SystemMessage.Show("a kill", playTime: 2);
        Manager.uiAlertWindow.ShowAlert("a revenge", 1);
        Wait(0.1);
        var message = Manager.Get<UI_SystemMessage>()!.rectTransform;
        Assert.False(AreaOf(message).Overlaps(AreaOf(Manager.uiAlertWindow.alert.rectTransform)));
        // After 1.5 seconds in all the alert is over but the message of 2 seconds still stands, so
        // its place is read without the alert beside it.
        Wait(1.4);
        Assert.Equal(-146, message.Place.Y);

        static Rect AreaOf(Box box) => box.AreaOnScreen(box.Rect);
    }

    [Fact]
    public void The_lock_goes_with_its_last_key()
    {
        UI_ScreenLock.Lock("a");
        UI_ScreenLock.Lock("b", UI_ScreenLock.LockMessageTypes.Channel);
        UI_ScreenLock.Unlock("a");
        // Releasing an unknown key must change nothing: "b" still holds the lock.
        UI_ScreenLock.Unlock("no such key");
        Assert.True(UI_ScreenLock.IsLock("b") && !UI_ScreenLock.IsLock("a"));
        UI_ScreenLock.Unlock("b");
        Assert.Null(Manager.Get<UI_ScreenLock>());
    }

    [Fact]
    public void A_key_that_lapses_may_be_taken_again_by_its_owner()
    {
        var lapsed = 0;
        UI_ScreenLock.Lock("a", 1, Again, UI_ScreenLock.LockMessageTypes.Normal);
        Wait(1.1);
        Assert.Equal(1, lapsed);
        Assert.True(UI_ScreenLock.IsLock("a"));
        Wait(10.1);
        Assert.False(UI_ScreenLock.IsLock("a"));
        Assert.Contains(Logged, line => line.Contains("a fault of the owner", StringComparison.Ordinal));

        void Again()
        {
            lapsed++;
            // Runs while the old key lapses. The key taken here must survive that clean-up and the
            // exception below. It has no callback, so `lapsed` stays at 1, and without a limit of
            // its own it must still lapse within 10.1 seconds.
            UI_ScreenLock.Lock("a");
            throw new InvalidOperationException("a fault of the owner");
        }
    }
}
