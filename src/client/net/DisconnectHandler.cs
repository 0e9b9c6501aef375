using Engine;

/// <summary>
/// Keeps the connection to the game server alive from the player's point of view: a lost line is opened again and again while the world
/// stands still, and only when that fails for good does the player hear of it.
/// </summary>
public sealed partial class DisconnectHandler : SingletonBehaviour<DisconnectHandler>
{
    private readonly TickTimer m_reconnectTick = new();
    private ServerConnectState m_serverConnectState;
    private int m_tryCount;
    private float m_latencyTime;

    /// <summary>Failures after which a series of attempts goes on.</summary>
    public int m_maxTryCount = 4;

    /// <summary>Seconds without a sign of the server after which the line counts as lost; also how long the screen lock holds.</summary>
    public float m_runReconnectTime = 10;

    /// <summary>Seconds between two attempts.</summary>
    public float m_reconnectInterval = 3;

    /// <summary>The player is back, and what others did meanwhile is unknown: ask the server again for whatever you keep.</summary>
    public event Action? OnReconnect;
    public event Action? OnDisconnect;

    /// <summary>Clear it while a request is under way that must not be taken up by a new connection.</summary>
    public bool IsReconnectActive { get; set; } = true;
    public bool IsTryingReconnect { get; private set; }

    /// <summary>The second series, after the server said that it was not ready or the player asked for it. It lasts until the reply.</summary>
    public bool IsReTryingReconnect { get; private set; }

    public ServerConnectState CurrentConnectState
    {
        get => m_serverConnectState;
        set
        {
            m_serverConnectState = value;
            CancelTimer(CountSilence);
            m_latencyTime = 0;
            if (value == ServerConnectState.GameServer_Connected)
                Every(1, 1, CountSilence);
        }
    }

    /// <summary>The line to the game server is lost.</summary>
    public void OnDisconnect_GameServer()
    {
        if (!IsReconnectActive)
        {
            ShowMessageBox(ReconnectType.ReconnectFail_ServerResponse);
            return;
        }
        if (SceneManager.instance.IsMainLoginScene())
            return;

        m_tryCount = 0;
        BeginSeries(0);
        Lock();
        OnDisconnect.RaiseEach();
    }

    /// <summary>The login is done. A line that was lost since then is taken up only now, as its scenes leave it alone.</summary>
    public void OnLoginSceneLeft()
    {
        if (NetworkManager.instance.GameServerConnector?.Session is { } session && !session.IsConnect() && !IsTryingReconnect)
            OnDisconnect_GameServer();
    }

    /// <summary>One attempt has failed.</summary>
    public void OnTryReconnectFalse()
    {
        m_tryCount++;
        if (m_tryCount > m_maxTryCount)
        {
            OnFailedReconnect(ReconnectType.ReconnectFail_TimeOver, shutdownGameServer: false);
            return;
        }
        CloseScreenLock();
        OpenScreenLock();
    }

    public void OnTryReconnectTrue() => EndSeries();

    /// <summary>The line is back; the reply to <see cref="CS_Reconnect"/> decides. Without one the player is asked.</summary>
    public void StopReconnect()
    {
        var isSecond = IsReTryingReconnect;
        EndSeries();
        IsReTryingReconnect = isSecond;
        After(m_runReconnectTime, OnNoReply);
    }

    public void OnFailedReconnect(ReconnectType reconnectType, bool shutdownGameServer)
    {
        if (shutdownGameServer)
            NetworkManager.instance.ShutdownGameServer(tryReconnect: false);

        if (reconnectType == ReconnectType.ReconnectFail_ServerNotReady && !IsReTryingReconnect)
        {
            RetryReconnect(10);
            return;
        }
        EndSeries();
        ShowMessageBox(reconnectType);
    }

    public void OnReconnectSuccess_GameServer()
    {
        EndSeries();
        Unlock();
        CurrentConnectState = ServerConnectState.GameServer_Connected;
        NetworkManager.instance.ExpireLocks();
        OnReconnect.RaiseEach();
        LostQuestions.AskAgain();
        ActorManager.instance.OnReconnect();
        ClientLoading.OnReconnect();
        ShowMessageBox(ReconnectType.ReconnectSuccess);

        var scenes = SceneManager.instance;
        if ((scenes.IsFieldTypeScene() || scenes.IsArenaColosseumScene()) && PacketFlow.TryGetScreen<UI_GameResult_Popup>(out var result))
            result.TryReviveNearRepeating();
    }

    /// <summary>Lets the player go on as after a reconnect.</summary>
    public void ForceUnlock()
    {
        OnReconnectSuccess_GameServer();
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.Controllers?.LivingObjectUtilityController?.SetAiState(AIStateTypes.Idle, false, false);
    }

    /// <summary>The server has answered; the line is alive.</summary>
    public void OnLatencyUpdate(int latencyMesc) => m_latencyTime = 0;

    /// <summary>The account logged in somewhere else.</summary>
    public void OnDisconnect_LoginDuplicate() =>
        GiveUp(ServerConnectState.GameServer_LoginDuplIcate, ReconnectType.ReconnectFail_ServerResponse);

    public void OnDisconnect_Maintenance() =>
        GiveUp(ServerConnectState.GameServer_Maintenance, ReconnectType.ReconnectFail_Maintenence);

    /// <summary>Logs out of the publisher's account service, whose login the server did not accept.</summary>
    public void ZelqoLogout(E_RESULT errorResult) => StartRoutine(PlatformZelqo.instance.CO_Logout());

    /// <summary>There is something to do in a frame only while a series runs.</summary>
    protected override void WhenCreated() => Enabled = false;

    protected override void EachFrame()
    {
        if (!IsTryingReconnect || IsPlayerFlying || !m_reconnectTick.Tick())
            return;

        if (!GameApp.IsPaused)
        {
            if (string.IsNullOrEmpty(NetworkManager.instance.GameServerConnector?.Session?.ReconnectPass))
            {
                OnFailedReconnect(ReconnectType.ReconnectFail_NotExistSessionReconnectPass, shutdownGameServer: false);
                return;
            }
            if (!NetworkManager.instance.ReconnectGameServer())
                OnTryReconnectFalse();
        }
        m_reconnectTick.SetTimer(m_reconnectInterval);
    }

    private void RetryReconnect(float timeSec)
    {
        IsReTryingReconnect = true;
        BeginSeries(timeSec);
    }

    private void BeginSeries(float delay)
    {
        CancelTimer(OnNoReply);
        IsTryingReconnect = true;
        m_reconnectTick.SetTimer(delay);
        Enabled = true;
        CurrentConnectState = ServerConnectState.GameServer_TryReconnect;
        ShowMessageBox(ReconnectType.TryReconnect);
        OpenScreenLock();
    }

    private void EndSeries()
    {
        CancelTimer(OnNoReply);
        CloseScreenLock();
        Enabled = false;
        IsTryingReconnect = false;
        IsReTryingReconnect = false;
    }

    private void OnNoReply() => OnFailedReconnect(ReconnectType.ReconnectFail_TimeOver, shutdownGameServer: true);

    private void GiveUp(ServerConnectState state, ReconnectType reason)
    {
        CurrentConnectState = state;
        NetworkManager.instance.ShutdownGameServer(tryReconnect: false);
        EndSeries();
        ShowMessageBox(reason);
    }

    private void OpenScreenLock() =>
        UI_ScreenLock.Lock(ScreenLockKeys.RECONNECT, m_runReconnectTime, null, UI_ScreenLock.LockMessageTypes.Reconnect);

    private static void CloseScreenLock() => UI_ScreenLock.Unlock(ScreenLockKeys.RECONNECT);

    /// <summary>Runs every second while connected. A game that sleeps answers no pings, so nothing comes back either.</summary>
    private void CountSilence()
    {
        m_latencyTime = GameApp.IsPaused ? 0 : m_latencyTime + 1;
        if (m_latencyTime > m_runReconnectTime)
            ForceDisconnect_GameServer();
    }

    private void ForceDisconnect_GameServer()
    {
        NetworkManager.instance.ShutdownGameServer(tryReconnect: true);
        CurrentConnectState = ServerConnectState.GameServer_ForceDisconnect;
    }
}
