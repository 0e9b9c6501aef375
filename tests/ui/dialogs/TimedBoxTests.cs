/*
 * Tests boxes whose life depends on time: a countdown, a room merge that can be put out of sight,
 * and a gift box held by a pending reply. Waits are chosen just past the moment when a box should
 * change.
 */
using Engine;

namespace Tests.UI;

/// <summary>Boxes that end by themselves, or wait for a reply.</summary>
public class TimedBoxTests : UITest
{
    [Fact]
    public void A_countdown_writes_its_time_and_ends()
    {
        var calls = 0;
        var box = Manager.New<UI_BMessageBox_CountDown>();
        (box.ExpressType, box.CountDownText, box.OnTimerExpired) = (UI_BMessageBox_CountDown.ExpressTypes.Minute, "{0}:{1}", () => calls++);
        box.SetRemainTime(61.5f);
        Step();
        // 61.5 seconds are 1 minute and 1 second: the fraction is dropped and nothing is padded.
        Assert.Equal("1:1", box.m_CountDownText.Text);
        PressBack();
        Assert.True(box.Exists());
        Wait(62);
        // Expiry calls the handler exactly once and removes the box, which the back button could
        // not do.
        Assert.Equal((1, false), (calls, box.Exists()));
    }

    [Fact]
    public void Whoever_stays_in_his_room_is_not_asked_again()
    {
        var box = Manager.New<UI_BMessageBox_MergeRoom>();
        box.SetRemainTime(0, 125.5f);
        Step();
        var shown = box.m_CountDownText.Text;
        box.SetRemainTime(125, 0);
        Step();
        // The same time gives the same text through either argument.
        Assert.Equal(shown, box.m_CountDownText.Text);

        box.OnClickCancel();
        // New time arrives after the refusal, but the box stays hidden and leaves the back button
        // to others.
        box.SetRemainTime(130, 0);
        Assert.False(box.IsVisible);
        Assert.False(box.OnDownBackButton());

        // The gauge's button brings it back.
        box.SetVisible(true);
        Assert.True(box.IsVisible);
        // Once brought back, the box goes by itself within 11 seconds, well before the 130 are
        // over.
        Wait(11);
        Assert.False(box.Exists());
    }

    [Fact]
    public void A_lost_reply_does_not_hold_the_gift_box()
    {
        var box = Manager.New<UI_BMessageBox_Present>();
        PacketLock<CS_GuildMemberGiftBuff>.Lock(useScreenLock: false);
        PressBack();
        Assert.True(box.Exists());
        // While the lock holds, back is ignored. It lapses after WAIT_SECONDS without a reply, and
        // then back closes the box.
        Wait(PacketLock<CS_GuildMemberGiftBuff>.WAIT_SECONDS + 0.1);
        PressBack();
        Step();
        Assert.False(box.Exists());
    }
}
