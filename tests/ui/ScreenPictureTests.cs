/*
 * Draws a row of typical screens in a real window and saves one picture of each. It checks nothing
 * about their looks; a person has to view them. DrawScreens runs through FreshProcess.Run, starts
 * the UI on a window display and then alternates between opening something and calling Draw. What
 * is open stays in the next picture too, until DeleteAll clears it.
 */
using Engine;

namespace Tests.UI;

/// <summary>Keeps pictures of the screens that everyone meets, to be looked at: build/pictures/Screen*.png.</summary>
public class ScreenPictureTests
{
    [Fact]
    public void Screens_appear_in_a_real_window()
    {
        // Without a display the test counts as skipped and not as failed.
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(DrawScreens);
    }

    public sealed class UIPage_Hall : UIPageBase
    {
        protected override void OnOpen()
        {
            base.OnOpen();
            LoadUI<UI_Hall>();
        }
    }

    public sealed class UI_Hall : UIBase
    {
        public Label m_Name;
        public Slider m_Donation;
        public Button m_ButtonDonate;
        public Image[] m_Members = [];

        public void OnClickDonate() { }
    }

    private static void DrawScreens()
    {
        // Loaded before the UI starts, so that screens find their texts when they are built.
        GameTexts.Load(Languages.Japanese);
        using var display = new WindowDisplay(frameCap: 0);
        var input = new RawInput();
        using var host = new Host(live: false, new CanvasSystem(display, input), new TweenSystem());
        var manager = UITest.StartUI();

        manager.PageController.Open<UIPage_Hall>();
        manager.uiGameSystemTopBar.m_txtPageCurrentTitle.Text = "Guild hall";
        Draw("Page");
        // No DeleteAll comes before this, so the box is drawn with the guild page behind it.
        UI_BMessageBox.ShowOkCancel("Leave the guild", "You will lose your contribution of this week.\nDo you want to leave the Eyrie?");
        Draw("Question");
        UI_BMessageBox.Show("Notice", "The gates of the keep stay closed until the siege has ended. " +
            "Guild leaders may enter the war room at any time. Everyone else will be called as soon as the realm is ready.");
        Draw("LongNotice");
        manager.DeleteAll();
        // An open page can switch off sublayers such as GADGET. Both calls switch the layers on
        // again, so that the pictures that follow do not depend on the page that was open before.
        manager.OnLayerAll();
        manager.OnSubLayerAll();

        UI_BMessageBox.ShowThreePay("Repair", "Repair the bridge?",
            12_500, CurrencyType.Gold, 30, CurrencyType.UserCash, 5, CurrencyType.CharacterCash);
        Draw("Prices");
        manager.DeleteAll();
        UI_BMessageBox.ShowButtonPrice("Shop", "A sack of grain", CurrencyType.Gold, 300, CurrencyType.UserCash, 2, "Buy");
        Draw("PriceButton");
        manager.DeleteAll();
        UI_BMessageBox.ShowChatReport();
        UI_BMessageBox.ShowWarning("Danger", "An enemy of the realm is near.");
        Draw("Warning");
        manager.DeleteAll();
        UI_BMessageBox.ShowChatReport().m_uiTextContents.Text = "Why do you report this player?";
        Draw("Report");
        manager.DeleteAll();

        // The messages from here to the screen warning share one picture, so they have to be shown
        // before the single call of Draw.
        UI_BMessageLine.Show("The gift is on its way.");
        UI_BMessageLine.Show("鷹の巣がギルドに加わりました。");
        UI_SystemMessage.Show("You cannot do this while you are fighting.");
        manager.uiAlertWindow.ShowAlert("The camp of Tarsk", 5);
        manager.New<UI_ContentsOpen_Message>().UpdateView("Guild", "Found a guild or join one.", "Icon_Guild", true);
        manager.GetOrNew<UI_SystemMessage_Alert>().Show("The siege begins in 30 seconds", 5);
        manager.ScreenWarning.Lock(ScreenWarningTypes.LowHeath);
        Draw("Messages");
        manager.DeleteAll();
        UI_ScreenLock.Lock(ScreenLockKeys.OPEN_GUILD);
        Draw("Lock");

        void Draw(string name)
        {
            // Thirteen frames of 1/12 second: twelve full steps, one second in all, pass before
            // the frame that is saved, which gives opening tweens time to end.
            for (var frame = 0; frame <= 12; frame++)
            {
                display.ReadInput(input);
                display.BeginFrame(new Color(0.34f, 0.45f, 0.4f));
                // The picture is asked for inside the last frame, after BeginFrame and before the
                // step and EndFrame that complete it. Keep this order when the loop changes.
                if (frame == 12)
                    display.SaveScreenshot(Pictures.PathOf($"Screen{name}.png"));
                host.Step(1 / 12.0);
                display.EndFrame();
            }
        }
    }
}
