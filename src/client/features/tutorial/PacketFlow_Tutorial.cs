using Engine;

public static partial class PacketFlow
{
    /// <summary>Every answer to a <see cref="CS_TutorialStart"/>, also one that comes late.</summary>
    public static Action<SC_TutorialComplete>? OnTutorialCompelte;

    /// <summary>No answer came in time.</summary>
    public static Action? OnTutorialTimeout;

    /// <summary>Sends nothing while another tutorial waits for its answer.</summary>
    public static void CS_TutorialStart(int index, bool notRecvTutorialReward)
    {
        if (PacketLock<CS_TutorialStart>.IsLock)
            return;

        PacketLock<CS_TutorialStart>.OnTimeOver = static () => OnTutorialTimeout?.Invoke();
        PacketLock<CS_TutorialStart>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServerHostLoadComplete(new CS_TutorialStart { tutorialIndex = index, notRecvReward = notRecvTutorialReward });
    }

    public static void SC_TutorialComplete(SC_TutorialComplete reply)
    {
        PacketLock<CS_TutorialStart>.Unlock();
        OnTutorialCompelte?.Invoke(reply);
    }

    public static void SC_TutorialList(SC_TutorialList notice)
    {
        var remaining = TutorialManager.instance.Model.RemainTutorialIndices;
        remaining.Clear();
        remaining.AddRange(notice.remainedTutorials);
    }
}
