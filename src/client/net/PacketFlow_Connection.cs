/*
 * Logs the player in and carries a move from one game server to the next. Either login request
 * ends in Recv_SA_Login, which fills the account on success and otherwise leads to a logout, an
 * error or a restriction notice. For a move, Recv_SC_ChangeServer stores the new address and pass,
 * drops the old connection and raises OnRecvChangeServer; Recv_SC_ChangeServerPrepared later
 * raises OnChangeServerComplete. Both events lose their listeners when raised, so they must be
 * subscribed again for each move.
 */
using System.Runtime.InteropServices;
using Brask;
using Engine;

/// <summary>Logging in, and moving from one game server to another.</summary>
public static partial class PacketFlow_Connection
{
    private const int LoginVersion = 10014;

    /// <summary>Answers one <see cref="Send_CS_ChangeServer"/>. Subscribe before each.</summary>
    public static Action<E_RESULT>? OnRecvChangeServer;

    /// <summary>The new game server is ready, once. What the server was changed for goes on here.</summary>
    public static Action? OnChangeServerComplete;

    /// <summary>From the permission to change the server until the new one has been told who comes.</summary>
    public static bool IsServerChangeState { get; set; }

    /// <summary>Logs in by name alone.</summary>
    public static void Send_CQ_LoginDebug()
    {
        // TryLock does not say whether the lock was already held, so a second login is stopped
        // here, before anything is sent.
        if (PacketLock<CS_LoginDebug>.IsLock)
            return;

        // Sets the time-over handler before taking the lock. Without a reply within five seconds
        // the player sees a message and returns to the intro.
        PacketFlow.TryLock<CS_LoginDebug>();
        IsServerChangeState = false;
        var platform = PlatformZelqo.instance;
        var system = new OperatingSystemInfo();
        NetworkManager.instance.SendToLoginServer(new CS_LoginDebug
        {
            userID = UserDataStorage.AccountInfo.Value.LoginID,
            memType = platform.MemType,
            version = LoginVersion,
            clientVersion = OrlinClientVer.GetVerForPacket(),
            marketType = system.MarketType,
            osType = system.OSType,
            osVersion = system.Version.ToString(3),
            country = UtilCode.GetCountry(),
            lumoxaCode = platform.LumoxACode,
            uuid = platform.GetUUID(),
            deviceModel = OperatingSystemInfo.DeviceModel,
            isAcceptPush = platform.PushAgree,
        });
    }

    /// <summary>Logs in with what the publisher's account service gave.</summary>
    public static void Send_CS_LoginZelqo()
    {
        // A login starts with no server change under way, so a flag left over from an earlier move
        // is cleared before the request goes out.
        IsServerChangeState = false;
        var platform = PlatformZelqo.instance;
        var system = new OperatingSystemInfo();
        NetworkManager.instance.SendToLoginServer(new CS_LoginZelqo
        {
            lumoxsn = platform.LumoxSN,
            lumoxToken = platform.LumoxToken,
            serviceId = platform.ServiceID,
            memType = platform.MemType,
            memId = UserDataStorage.AccountInfo.Value.LoginID,
            version = LoginVersion,
            clientVersion = OrlinClientVer.GetVerForPacket(),
            marketType = system.MarketType,
            osType = system.OSType,
            osVersion = system.Version.ToString(3),
            country = UtilCode.GetCountry(),
            lumoxaCode = platform.LumoxACode,
            uuid = platform.GetUUID(),
            deviceModel = OperatingSystemInfo.DeviceModel,
            isAcceptPush = platform.PushAgree,
        });
    }

    public static void Recv_SA_Login(SC_Login reply)
    {
        // Both logins are answered here, but of the two senders only Send_CQ_LoginDebug takes this
        // lock. It is released whatever the result, so that a refused login can be tried again.
        PacketLock<CS_LoginDebug>.Unlock();
        switch (reply.eResult)
        {
            case E_RESULT.SUCCESSED:
                SetAccount(reply);
                break;
            case E_RESULT.FAILED_ZELQO_SERVICE:
            case E_RESULT.FAILED_ZELQO_SERVICE_AUTHORITY:
            case E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION:
            case E_RESULT.FAILED_ZELQO_TOKEN_EXPIRE:
            case E_RESULT.FAILED_ZELQO_UNHANDLED:
            case E_RESULT.FAILED_ZELQO_INVALID_LUMOXTOKEN_LENGTH:
            case E_RESULT.FAILED_ZELQO_TOKEN_FALSIFIED_APP:
                // Failures of the account service go through its logout instead of the error
                // message used for other results.
                DisconnectHandler.instance.ZelqoLogout(reply.eResult);
                break;
            case E_RESULT.FAILED_CLIENT_VERSION:
                PlatformZelqo.instance.OnFailedClientVer();
                CrashReporter.instance.Log($"FAILED_CLIENT_VERSION : {reply.masterNo}");
                PacketFlow.ShowErrorAndGoIntro(reply.eResult);
                break;
            case E_RESULT.FAILED_RESTRICTION_BLOCK:
                PacketFlow.RestrictionBlockAndGoIntro((RestrictionReason)reply.byRestrictionReason, reply.nEpochTimeRestrictionExpire);
                break;
            default:
                PacketFlow.ShowErrorAndGoIntro(reply.eResult);
                break;
        }
    }

    /// <summary>The server is full. Whoever waits for his turn has not lost his reply.</summary>
    public static void Recv_SC_LoginQueueRegister(SC_LoginQueueRegister notice)
    {
        // Waiting in the queue can take longer than the lock's five seconds. If it were kept, its
        // time-over handler would send a waiting player back to the intro.
        PacketLock<CS_LoginDebug>.Unlock();
        var queue = UIManager.instance.GetOrNew<UI_ServerWait_Popup>();
        queue.Init(notice.queueTicketNum);
        queue.OpenWithDelay();
    }

    public static void Recv_SC_LoginQueueUpdate(SC_LoginQueueUpdate notice)
    {
        // An update changes a popup that is already loaded and never opens one. Without it the
        // notice is dropped.
        if (PacketFlow.TryGetScreen<UI_ServerWait_Popup>(out var queue))
            queue.DecreaseWaitQueue(notice.loginQueuePopCount);
    }

    public static void Recv_SC_DomainGroupNotify(SC_DomainGroupNotify notice) => DomainManager.instance.Recv_SC_DomainGroupNotify(notice);

    /// <summary>Asks for the game server that has what the player wants to join.</summary>
    public static void Send_CS_ChangeServer(int serverIndex) =>
        NetworkManager.instance.SendToGameServer(new CS_ChangeServer { serverIndex = serverIndex });

    public static void Recv_SC_ChangeServer(SC_ChangeServer reply)
    {
        switch (reply.result)
        {
            case E_RESULT.SUCCESSED:
                // The address and the pass are stored before the disconnect, so they are in place
                // for whatever the lost connection sets off. The flag is raised after it, so code
                // running inside DisconnectGameServer still reads the earlier value.
                NetworkManager.ChangeServerInfo = new(reply.serverIp, reply.serverPort, reply.connectPass);
                UserDataStorage.AccountInfo.Value.ConnectPass = reply.connectPass;
                NetworkManager.instance.DisconnectGameServer();
                IsServerChangeState = true;
                break;
            // Already on the right server: address, connection and flag stay as they are.
            // Listeners of OnRecvChangeServer have to tell this result from SUCCESSED, as no
            // disconnect has taken place.
            case E_RESULT.SUCCESSED_SAME_SERVER:
                break;
            default:
                Debug.LogError($"ChangeServer Failed!!! [{reply.result}]");
                break;
        }
        // Raised for failures too, and only after the new state is stored, so listeners can read
        // it.
        PacketFlow.RaiseOnce(ref OnRecvChangeServer, reply.result);
    }

    public static void Recv_SC_ChangeServerPrepared(SC_ChangedServerIsPrepared notice) => PacketFlow.RaiseOnce(ref OnChangeServerComplete);

    /// <summary>The player has linked his account to another service.</summary>
    public static void Send_CS_ChangeLoginMemType(E_LOGIN_MEM_TYPE memType) =>
        NetworkManager.instance.SendToGameServer(new CS_ChangeLoginMemType { memType = memType });

    private static void SetAccount(SC_Login reply)
    {
        var account = UserDataStorage.AccountInfo.Value;
        // The old login, realm and character data go first; clearing after SetLoginInfo would wipe
        // what the reply brought.
        account.ClearLoginInfo();
        account.ClearRealmInfo();
        account.ClearCharacterInfo();
        account.SetLoginInfo(reply);
        // The account is changed in place, not replaced, so its listeners are notified by hand
        // once it is complete.
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        UserDataStorage.AccountLocalInfo.SetMasterNumber(account.MasterNumber);
    }

    /// <summary>What the servers are told of the device.</summary>
    public sealed class OperatingSystemInfo
    {
        /// <summary>
        /// Gives the processor architecture, such as Arm64, not a product name.
        /// </summary>
        public static string DeviceModel => RuntimeInformation.OSArchitecture.ToString();

        public E_OS_TYPE OSType { get; } = Platform.Current switch
        {
            PlatformKind.Android => E_OS_TYPE.ANDROID,
            PlatformKind.IPhone => E_OS_TYPE.IOS,
            _ => E_OS_TYPE.UNKNOWN,
        };

        /// <summary>
        /// Follows from the platform alone; the store is not looked up.
        /// </summary>
        public E_MARKET MarketType { get; } = Platform.Current switch
        {
            PlatformKind.Android => E_MARKET.GOOGLE_STORE,
            PlatformKind.IPhone => E_MARKET.APPLE_STORE,
            _ => E_MARKET.NONE,
        };

        /// <summary>
        /// ParseVersion fills three components on every path, which ToString(3) in the login
        /// requests relies on: it throws for a version with fewer.
        /// </summary>
        public Version Version { get; } = ParseVersion(RuntimeInformation.OSDescription);

        /// <summary>The first dotted number of the system's description, else its last plain one.</summary>
        public static Version ParseVersion(string description)
        {
            var major = 0;
            foreach (var piece in description.Split([' ', '(', ')'], StringSplitOptions.RemoveEmptyEntries))
            {
                if (piece.Contains('.', StringComparison.Ordinal))
                {
                    // A piece made only of dots splits into nothing, fails the pattern and lets
                    // the search go on. Absent second and third numbers reach Part as null.
                    if (piece.Split('.', StringSplitOptions.RemoveEmptyEntries) is [var first, .. var rest])
                        return new(Part(first), Part(rest.ElementAtOrDefault(0)), Part(rest.ElementAtOrDefault(1)));
                }
                else if (int.TryParse(piece, out var number))
                {
                    major = Math.Max(0, number);
                }
            }
            return new(major, 0, 0);
        }

        /// <summary>
        /// Version throws on negative components, hence the lower bound of zero.
        /// </summary>
        private static int Part(string? text) => Math.Max(0, text.ToInt32());
    }
}
