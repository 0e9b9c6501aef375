using System.Globalization;
using BNetwork;
using Engine;

/// <summary>From the first message to the game server to a selected character, and back to the choice of characters.</summary>
public static partial class PacketFlow_Login
{
    /// <summary>Told of each reply to the choice of a realm, refusals too.</summary>
    public static Action<SC_SelectUserRealm>? OnSCSelectUserRealm;
    public static Action<SC_CharacterBuy>? OnSCCharacterBuy;

    /// <summary>The server has made no character, or has not answered: the player may try again.</summary>
    public static Action? OnCharacterBuyFailed;
    public static Action<SC_ResetUserData>? OnSCResetUserData;
    public static Action<SC_CharacterRemove>? OnSCCharacterRemove;
    public static Action<SC_CharacterRestore>? OnSCCharacterRestore;

    /// <summary>What the server says to a name, whatever it is.</summary>
    public static Action<E_RESULT>? OnSCCharacterNickChecked;

    /// <summary>The server has not answered the choice of a character, or has not let it into the world.</summary>
    public static Action? OnCSCharacterSelectTimeout;

    public static void CS_InquiryUserInfo(AccountInformation account)
    {
        if (PacketLock<CS_InquiryUserInfo>.IsLock)
            return;

        var isServerChange = PacketFlow_Connection.IsServerChangeState;
        PacketFlow_Connection.IsServerChangeState = false;
        if (!isServerChange)
        {
            ForgetListeners();
            PacketFlow.TryLock<CS_InquiryUserInfo>();
        }

        var system = new PacketFlow_Connection.OperatingSystemInfo();
        var language = CultureInfo.InstalledUICulture;
        NetworkManager.instance.SendToGameServer(new CS_InquiryUserInfo
        {
            masterNo = account.MasterNumber,
            szConnectPass = account.ConnectPass ?? "",
            eMarket = system.MarketType,
            ifServerChangeThenTrue = isServerChange,
            ifServerChangeAndJoinTransThenSetJoinKey = JoinKeyForInquiry(),
            osType = system.OSType,
            osVersion = system.Version.ToString(3),
            country = UtilCode.GetCountry(),
            language = (language.IsNeutralCulture ? language : language.Parent).EnglishName,
            assetVersion = GameApp.VersionInfo.AssetVersion,
            tableVersion = GameApp.VersionInfo.TableVersion,
            memType = PlatformZelqo.instance.MemType,
            lumoxToken = PlatformZelqo.instance.LumoxToken,
        });
    }

    public static void SC_InquiryUserInfo(SC_InquiryUserInfo reply)
    {
        PacketLock<CS_InquiryUserInfo>.Unlock();
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            PacketFlow.ShowErrorAndGoIntro(reply.eResult);
            return;
        }

        var account = UserDataStorage.AccountInfo.Value;
        account.ClearRealmInfo();
        account.ClearCharacterInfo();
        account.SetDomainId(reply.domainId);
        account.SetRealmList(reply);
        NetworkManager.instance.serverTime.SetLoginTime(reply.serverTime, isReconnect: false);

        var realms = UIManager.instance.CharacterCreateRealmStatus;
        realms.Clear();
        realms[SystemDefine.RealmID.Realm1] = reply.statusTarsk;
        realms[SystemDefine.RealmID.Realm2] = reply.statusHollin;

        if (account.SelectedRealm is { } realm)
        {
            PacketLock<CS_SelectUserRealm>.OnTimeOver = static () => NetworkManager.instance.OnLoginFail();
            CS_SelectRealmInfo((byte)realm.Index);
            OnSCSelectUserRealm += GoToCharacters;
        }
        else
        {
            // What was picked before an error led back to the title is not the account's.
            UIPage_CreateCharacter.VisibleRealmIndex = -1;
            LoadCharacterScene();
        }
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);

        static void GoToCharacters(SC_SelectUserRealm selected)
        {
            OnSCSelectUserRealm -= GoToCharacters;
            PacketLock<CS_SelectUserRealm>.OnTimeOver = null;
            if (selected.eResult != E_RESULT.SUCCESSED)
                return;

            (UIPage_CreateCharacter.VisibleRealmIndex, UIPage_CreateCharacter.OpenType) = (selected.realm, UIPage_CreateCharacter.OpenTypes.Create);
            LoadCharacterScene();
        }
    }

    public static void CS_SelectRealmInfo(byte realm)
    {
        if (PacketFlow.LockAndNewPacket<CS_SelectUserRealm>() is not { } request)
            return;

        request.realm = realm;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void SC_SelectRealmInfo(SC_SelectUserRealm reply)
    {
        PacketLock<CS_SelectUserRealm>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
        {
            var account = UserDataStorage.AccountInfo.Value;
            account.SelectedCharacter = null;
            account.SetSelectedRealm(reply);
            UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
            OnSCSelectUserRealm.RaiseEach(reply);
            return;
        }

        OnSCSelectUserRealm.RaiseEach(reply);
        if (reply.eResult != E_RESULT.FAILED_RESTRICTION_BLOCK)
        {
            PacketFlow.ShowErrorAndGoIntro(reply.eResult);
            return;
        }

        var texts = TextDataTable.instance;
        var end = UtilCode.UTC_BASE_TIME.AddSeconds(reply.epochTimeRestrictionExpire).ToString(GameApp.ActiveCultureInfo);
        PacketFlow.ShowErrorAndGoIntro(
            reply, $"{reply.eResult}{texts.GetText(TextEnum.PACKETFLOW_LOGIN_REGION_BLOCKED)}{end}{texts.GetText(TextEnum.PACKETFLOW_LOGIN_DUE_TO)}");
    }

    public static void CS_ReturnToRealmScene()
    {
        PacketLock<CS_ReturnToRealmScene>.Lock(useScreenLock: true);
        PartyManager.instance.ClearSimplePartyList();
        NetworkManager.instance.SendToGameServer(new CS_ReturnToRealmScene());
    }

    public static void SC_ReturnToRealmScene(SC_ReturnToRealmScene reply)
    {
        PacketLock<CS_ReturnToRealmScene>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            PacketFlow.ShowErrorAndGoIntro(reply.result);
            return;
        }

        UI_MenuMain.ResetLastSelectedCategorySlotType();
        UI_MenuArena.ResetLastSelectedTabType();
        LoadCharacterScene();
    }

    /// <summary>The server hangs up and says why. Only a second login needs more than the connection itself does.</summary>
    public static void Recv(SC_DisconnectedFromServer notice)
    {
        if (notice.eReason == E_RESULT.FAILED_LOGIN_DUPLICATE)
            DisconnectHandler.instance.OnDisconnect_LoginDuplicate();
    }

    /// <summary>Whoever still waits for a reply from before this login would act on one that is not meant for him.</summary>
    private static void ForgetListeners()
    {
        OnSCSelectUserRealm = null;
        PacketLock<CS_SelectUserRealm>.OnTimeOver = null;
        OnSCCharacterBuy = null;
        OnCharacterBuyFailed = null;
        OnSCResetUserData = null;
        OnSCCharacterRemove = null;
        OnSCCharacterRestore = null;
    }

    /// <summary>A match on another server is entered with its key, once; any other match is forgotten with the old connection.</summary>
    private static long JoinKeyForInquiry()
    {
        var matching = PartyMatchingManager.instance;
        if (matching.UseJoinKeyForChangeServer)
        {
            matching.UseJoinKeyForChangeServer = false;
            return matching.JoinKey;
        }

        if (matching.JoinKey != 0)
            matching.ClearPartyMatchInfo();
        return 0;
    }

    private static void LoadCharacterScene()
    {
        ClientLoading.ReadyFadeOut = true;
        SceneManager.instance.LoadScene(SystemDefine.SCENE_ID_CreateCharacter);
    }
}
