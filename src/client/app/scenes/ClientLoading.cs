using Engine;

/// <summary>What a move does with the server's answer to its join; it returns a result of its own.</summary>
public delegate E_RESULT JoinFieldCommon(E_RESULT result, uint sceneID);

/// <summary>
/// The way onto a host of the server. Whoever moves the player sets <see cref="On_SC_JoinField_Common"/> and then asks to
/// join here; the reply comes back here and runs that callback once, which loads the scene or shows why not. When the scene
/// is loaded, the host is told, and its answer puts the player in his place.
/// </summary>
public sealed partial class ClientLoading : SingletonBehaviour<ClientLoading>
{
    private static readonly Action<E_RESULT, uint> NoRejoin = static (_, _) => { };

    private static E_RESULT m_hostLoadCompleteResult;

    /// <summary>Waits for the reply to the next join. There is one place: the last move to set it wins.</summary>
    public static JoinFieldCommon? On_SC_JoinField_Common { get; set; }

    /// <summary>Takes a successful reply that nobody waits for, or whose callback could not use it.</summary>
    public static Action<E_RESULT, uint> On_SC_ReJoinField_Common { get; set; } = NoRejoin;

    /// <summary>Told once whether the host let the player in.</summary>
    public static XAction<E_RESULT> On_SC_HostLoadingComplete { get; } = new();

    /// <summary>The next loading screen leaves a black screen behind, from which the field fades in.</summary>
    public static bool ReadyFadeOut { get; set; }

    /// <summary>The answer to the last join; <see cref="E_RESULT.FAILED"/> again once the host was told.</summary>
    public static E_RESULT eJoinFieldResult { get; private set; }

    public static bool IsJoinFieldSucc => eJoinFieldResult == E_RESULT.SUCCESSED;

    /// <summary>The host knows that the player is there; in a lobby there is none to ask.</summary>
    public static bool isHostLoadComplete => m_hostLoadCompleteResult == E_RESULT.SUCCESSED ||
        SceneManager.instance is var scenes && scenes.Exists() && !scenes.IsHostEnterScene();

    /// <summary>The player has left his host to join a field, and waits for the reply. The joins of a login are not his own.</summary>
    public static bool IsTravelling { get; set; }

    /// <summary>For who has left his host and is let in nowhere: his field, or the one that he came from. Nothing else is joined without its own way in.</summary>
    public static SceneData? SceneToRejoin => SceneManager.instance.Sequence.GetLastField();

    public static void SetHostLoadCompleteResult(E_RESULT e) => m_hostLoadCompleteResult = e;

    /// <summary>Every reply to a join comes by here.</summary>
    /// <param name="channelFailed">The player stays on the host that he is on.</param>
    public static void Recv_SC_JoinField_Common(E_RESULT result, uint sceneID, bool channelFailed)
    {
        (eJoinFieldResult, IsTravelling) = (result, false);
        m_hostLoadCompleteResult = channelFailed ? E_RESULT.SUCCESSED : E_RESULT.FAILED;

        // Gone before it is called, which may begin the next move.
        var callback = On_SC_JoinField_Common;
        On_SC_JoinField_Common = null;
        var isUsed = callback?.Invoke(result, sceneID) == E_RESULT.SUCCESSED;
        if (result != E_RESULT.SUCCESSED || isUsed)
            return;

        var rejoin = On_SC_ReJoinField_Common;
        On_SC_ReJoinField_Common = NoRejoin;
        rejoin(result, sceneID);
    }

    /// <summary>
    /// What moves do when a join fails: the player is told, and joins his field again. If that fails too, he chooses a character.
    /// </summary>
    public static void ReSend_CS_JoinField(E_RESULT joinResult, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        On_SC_ReJoinField_Common = static (result, sceneID) =>
        {
            if (result == E_RESULT.SUCCESSED)
                SceneManager.instance.LoadScene((int)sceneID);
        };
        On_SC_HostLoadingComplete.Clear();

        ShowRefusal(joinResult).WhenClosed(_ =>
        {
            On_SC_JoinField_Common = LeaveIfRefused;
            Send_CS_JoinField((uint)(SceneToRejoin?.SceneID ?? 0), fieldJoinType);
        });
    }

    /// <summary>The player has left his host, where a fight would never end: he reads it at once, and goes on without that if he is away.</summary>
    public static UI_BMessageBox ShowRefusal(string reason)
    {
        var box = UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), reason);
        box.IsUrgent = true;
        box.After(PacketFlow.SecondsToRead, box.OnClickOK);
        return box;
    }

    /// <summary>A success is left to the rejoin.</summary>
    private static E_RESULT LeaveIfRefused(E_RESULT result, uint sceneID)
    {
        // Who is told that he is there already has never left.
        if (result is not (E_RESULT.SUCCESSED or E_RESULT.FAILED_ALREADY_SAME_FIELD))
            ShowRefusal(result).WhenClosed(static _ => SceneManager.ReturnToCharacters());
        return E_RESULT.FAILED;
    }

    private static UI_BMessageBox ShowRefusal(E_RESULT result) =>
        ShowRefusal(PartyMatchingManager.GetErrorCodeMessage(result) is { Length: > 0 } reason ? reason : $"{TextEnum.MSG_FAIL_ENTER_MAP.Text()}({(int)result})");

    /// <summary>Tells the host that the scene is loaded; once for each join.</summary>
    public static void Send_CS_HostLoadingComplete()
    {
        if (!IsJoinFieldSucc || PacketFlow.LockAndNewPacket<CS_HostLoadingComplete>() is not { } packet)
            return;

        NetworkManager.instance.SendToGameServer(packet);
        eJoinFieldResult = E_RESULT.FAILED;
    }

    /// <summary>Tells the host once more, if the line was lost before it could answer.</summary>
    public static void OnReconnect()
    {
        ForgetMoves();
        if (isHostLoadComplete || !SceneManager.instance.IsSceneDataLoaded)
            return;

        eJoinFieldResult = E_RESULT.SUCCESSED;
        Send_CS_HostLoadingComplete();
    }
}
