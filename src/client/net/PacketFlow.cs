using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>
/// Requests to the game server and what is done with its replies. Each feature has a class of its own beside this one,
/// <c>PacketFlow_Guild</c>; here is what they share, and what belongs to none of them.
/// </summary>
public static partial class PacketFlow
{
    /// <summary>
    /// The start of every request: a new message, while the player waits behind a screen lock. Null when the reply to the last one of
    /// its class is not here yet, and then nothing is to be sent.
    /// </summary>
    public static T? LockAndNewPacket<T>() where T : Packet, new()
    {
        if (PacketLock<T>.IsLock)
            return null;
        PacketLock<T>.Lock(useScreenLock: true);
        return new T();
    }

    /// <summary>
    /// Sends the request while the player waits behind a screen lock. False, with nothing sent, while the last one of its class waits,
    /// and without a connection: then its time is over at once.
    /// </summary>
    public static bool LockAndSend<T>(T request, bool useScreenLock = true) where T : Packet
    {
        if (PacketLock<T>.IsLock)
            return false;
        if (!NetworkManager.instance.SendToGameServer(request))
        {
            PacketLock<T>.OnTimeOver?.Invoke();
            return false;
        }

        PacketLock<T>.Lock(useScreenLock);
        return true;
    }

    /// <summary>Takes the lock of a request without which there is no playing: without a reply the player returns to the intro.</summary>
    public static void TryLock<T>() where T : Packet
    {
        PacketLock<T>.OnTimeOver = ShowTimeOver<T>;
        PacketLock<T>.Lock(useScreenLock: true);
    }

    /// <summary>
    /// Raises an event that answers one request. Its listeners are gone before they are called, so that one of them can send the
    /// next request and wait for that.
    /// </summary>
    public static void RaiseOnce(ref Action? listeners)
    {
        var once = listeners;
        listeners = null;
        once.RaiseEach();
    }

    /// <inheritdoc cref="RaiseOnce(ref Action?)"/>
    public static void RaiseOnce<T>(ref Action<T>? listeners, T value)
    {
        var once = listeners;
        listeners = null;
        once.RaiseEach(value);
    }

    /// <inheritdoc cref="RaiseOnce(ref Action?)"/>
    public static void RaiseOnce<T1, T2>(ref Action<T1, T2>? listeners, T1 first, T2 second)
    {
        var once = listeners;
        listeners = null;
        once.RaiseEach(first, second);
    }

    /// <summary>The open screen of the class, hidden or not.</summary>
    public static bool TryGetScreen<T>([NotNullWhen(true)] out T? screen) where T : UIBase
    {
        screen = UIManager.instance.Exists() ? UIManager.instance.GetLoadedUI<T>() : null;
        return screen.Exists();
    }

    /// <summary>The request's name helps whoever the player asks for help.</summary>
    private static void ShowTimeOver<T>()
    {
        var texts = TextDataTable.instance;
        UI_BMessageBox.Show(texts.GetText(TextEnum.MSG_TITLE_NOTICE), $"{texts.GetText(TextEnum.LoginServer_fail_Msg)}\n({typeof(T).Name})")
            .WhenClosed(static _ => UtilCode.GoIntro());
    }
}
