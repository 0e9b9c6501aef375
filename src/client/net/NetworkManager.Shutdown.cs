/*
 * Tells the player at chosen moments how long the server stays open. SetShutdownTime turns the
 * seconds it is given into a fixed end, m_shutdownTime, and starts a timer of one second. Each
 * tick measures what is left and hands it on to be announced in seconds or in minutes. Once the
 * end has passed, the timer cancels itself.
 */
using Engine;

// Counts down to the moment at which the server closes.
public sealed partial class NetworkManager
{
    private const long SECOND_TEN = 10;
    private const long SECOND_TWENTY = 20;
    private const long SECOND_THIRTY = 30;
    private const long SECOND_FORTY = 40;
    private const long SECOND_FIFTY = 50;
    private const long MINUTES = 60;
    private const long MINUTES_THREE = 3 * MINUTES;
    private const long MINUTES_FIVE = 5 * MINUTES;
    private const long MINUTES_TEN = 10 * MINUTES;
    private const long MINUTES_TWENTY = 20 * MINUTES;
    private const long MINUTES_THIRTY = 30 * MINUTES;
    private const long HOUR = 60 * MINUTES;
    private const float NoticeSeconds = 5;

    private DateTime m_shutdownTime;

    /// <param name="shutdownTime">Seconds from now; below one the server stays open after all.</param>
    public void SetShutdownTime(int shutdownTime)
    {
        // Cancelled before the test, so a new time replaces the running countdown and a value
        // below one ends it.
        CancelTimer(UpdateShutdownTime);
        if (shutdownTime < 1)
            return;

        // By the time of the frame: a moment later less would be left, and the first notice skipped.
        m_shutdownTime = ServerNow.AddSeconds(shutdownTime);
        Every(1, 1, UpdateShutdownTime);
        UpdateShutdownTime();
    }

    private void UpdateShutdownTime()
    {
        var left = m_shutdownTime - ServerNow;
        if (left < TimeSpan.Zero)
        {
            CancelTimer(UpdateShutdownTime);
            return;
        }

        // Fractions are cut off: with 180.9 seconds left, total is 180 and meets the exact number
        // that a notice needs.
        var total = (long)left.TotalSeconds;
        // 60 belongs to the seconds and is announced as 60, not as 1. Above 3600 nothing is said
        // yet.
        if (total <= MINUTES)
            ShowMessageBySecond(total);
        else if (total <= HOUR)
            ShowMessageByMinutes(total);
    }

    private static void ShowMessageBySecond(long total)
    {
        if (total is >= 1 and <= SECOND_TEN or SECOND_TWENTY or SECOND_THIRTY or SECOND_FORTY or SECOND_FIFTY or MINUTES)
            Announce(TextEnum.NETWORKMANAGER_OPEN_IN_SEC_FORMAT, total);
    }

    private static void ShowMessageByMinutes(long total)
    {
        // These are whole multiples of 60, so the division leaves no rest: 180 gives 3, 3600 gives
        // 60.
        if (total is MINUTES_THREE or MINUTES_FIVE or MINUTES_TEN or MINUTES_TWENTY or MINUTES_THIRTY or HOUR)
            Announce(TextEnum.NETWORKMANAGER_OPEN_IN_MIN_FORMAT, total / MINUTES);
    }

    private static void Announce(TextEnum format, long count)
    {
        var notice = TextDataTable.instance.GetTextFormat(format, count);
        UI_SystemMessage.Show(notice, playTime: NoticeSeconds);
        if (ChatManager.instance is var chat && chat.Exists())
            chat.Recv_SC_ChatMessage_System(notice);
    }
}
