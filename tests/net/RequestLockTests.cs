/*
 * Checks the lock that holds back a second request of the same kind until a reply or a time limit
 * releases it. The lock belongs to the packet type through the static PacketLock<T>, so the tests
 * use different types to stay out of each other's way. A screen lock under the type's name goes
 * with it. The NetworkManager made in the constructor counts the time as the test steps or waits.
 */
using Engine;
using Tests.UI;

namespace Tests.Net;

public class RequestLockTests : UITest
{
    private readonly NetworkManager network;

    public RequestLockTests()
    {
        network = new SceneObject("Network").Add<NetworkManager>();
        network.Enabled = true;
        Step();
    }

    [Fact]
    public void A_request_waits_for_its_reply()
    {
        var request = PacketFlow.LockAndNewPacket<Answered>();

        Assert.NotNull(request);
        Assert.Null(PacketFlow.LockAndNewPacket<Answered>());
        Assert.True(UI_ScreenLock.IsLock(nameof(Answered)));

        // The two locks are separate: the screen can be freed while the request is still held
        // back.
        PacketLock<Answered>.UnlockOnlyScreenLock();
        Assert.False(UI_ScreenLock.IsLock(nameof(Answered)));
        Assert.True(PacketLock<Answered>.IsLock);

        PacketLock<Answered>.Unlock();
        Assert.NotNull(PacketFlow.LockAndNewPacket<Answered>());
    }

    [Fact]
    public void Without_a_reply_it_may_go_out_again_after_five_seconds()
    {
        List<string> events = [];
        PacketLock<Lost>.OnTimeOver = () =>
        {
            events.Add("time over");
            PacketLock<Lost>.OnTimeOver = () => events.Add("again");
            // Sending from inside the callback has to work, so the lock must be released before
            // the callback runs.
            events.Add(PacketFlow.LockAndNewPacket<Lost>() is null ? "still locked" : "sent again");
        };
        PacketLock<Lost>.Lock(useScreenLock: true);

        Wait(4.9);
        Assert.Empty(events);
        Assert.True(PacketLock<Lost>.IsLock);

        Wait(0.1);
        Assert.Equal(["time over", "sent again"], events);
        Assert.True(UI_ScreenLock.IsLock(nameof(Lost)));

        // The request sent by the callback gets a full five seconds of its own. This time nothing
        // is sent again, so both locks end up open.
        Wait(5);
        Assert.Equal("again", events[^1]);
        Assert.False(PacketLock<Lost>.IsLock);
        Assert.False(UI_ScreenLock.IsLock(nameof(Lost)));
    }

    [Fact]
    public void A_callback_that_fails_costs_only_itself()
    {
        var others = 0;
        // Both locks run out together, so the exception from the first must neither keep the
        // second callback from running nor leave the first screen lock behind.
        network.Lock("first", 1, () => throw new InvalidOperationException("the first"), useScreenLock: true);
        network.Lock("second", 1, () => others++, useScreenLock: true);

        Wait(1.1);

        Assert.Equal(1, others);
        Assert.False(UI_ScreenLock.IsLock("first"));
        Assert.Contains(Logged, text => text.Contains("the first", StringComparison.Ordinal));
    }

    private sealed class Answered() : Packet(10001);

    private sealed class Lost() : Packet(10002);
}
