using System.Globalization;
using BNetwork;
using Engine;

/// <summary>From the first message to the game server to a selected character, and back to the choice of characters.</summary>
public static partial class PacketFlow_Login
{
    private const string CharacterTexts = "charTblIdx {0}, charLv {1}";

    /// <summary>Told of each reply to the choice of a realm, refusals too.</summary>
    public static Action<SC_SelectUserRealm>? OnSCSelectUserRealm;
    public static Action<SC_CharacterBuy>? OnSCCharacterBuy;
    public static Action<SC_ResetUserData>? OnSCResetUserData;
    public static Action<SC_CharacterRemove>? OnSCCharacterRemove;
    public static Action<SC_CharacterRestore>? OnSCCharacterRestore;

    /// <summary>What the server says to a name, whatever it is.</summary>
    public static Action<E_RESULT>? OnSCCharacterNickChecked;

    /// <summary>The server has not answered the choice of a character, or has not let it into the world.</summary>
    public static Action? OnCSCharacterSelectTimeout;

    /// <summary>
    /// The three moments of a selection, for features that keep something of a character. They subscribe where they register the rows
    /// of their messages. First: the request goes out.
    /// </summary>
    public static Action? OnCharacterSelecting;

    /// <summary>Second: the character is selected. What is known of the last one is to be forgotten.</summary>
    public static Action? OnCharacterReset;

    /// <summary>Third: the way into the world is open. Each feature takes its part of the reply.</summary>
    public static Action<SC_CharacterSelect>? OnCharacterSelected;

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
            ifServerChangeAndJoinTransThenSetJoinKey = PartyMatchingManager.instance.TakeJoinKeyForChangeServer(),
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
            CS_SelectRealmInfo((byte)realm.Index);
            OnSCSelectUserRealm += GoToCharacters;
        }
        else
        {
            LoadCharacterScene();
        }
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);

        static void GoToCharacters(SC_SelectUserRealm selected)
        {
            OnSCSelectUserRealm -= GoToCharacters;
            if (selected.eResult != E_RESULT.SUCCESSED)
                return;

            UIPage_CreateCharacter.VisibleRealmIndex = selected.realm;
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

    public static void CS_CharacterSelect(long characterNumber)
    {
        if (PacketLock<CS_CharacterSelect>.IsLock)
            return;

        PacketLock<CS_CharacterSelect>.OnTimeOver = static () => OnCSCharacterSelectTimeout.RaiseEach();
        PacketLock<CS_CharacterSelect>.Lock(useScreenLock: true);
        OfferWallHandler.instance.InitPurchaseInfo();
        OnCharacterSelecting.RaiseEach();
        NetworkManager.instance.SendToGameServer(new CS_CharacterSelect { charNo = characterNumber });
    }

    public static void SC_CharacterSelect(SC_CharacterSelect reply)
    {
        CrashReporter.instance.Log("SC_CharacterSelect");
        PacketLock<CS_CharacterSelect>.Unlock();
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            PacketFlow.ShowErrorAndGoIntro(reply.eResult);
            return;
        }

        var account = UserDataStorage.AccountInfo.Value;
        account.m_fieldBossSupportInfo.m_supportAvaliableDate = UtilCode.EpochToDateTime(reply.helpToComeHereServerCoolTime);
        if (!account.SetSelectedCharacter(reply))
            return;

        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        UserDataStorage.AccountLocalInfo.OnSelectCharacter(reply.charNo);
        Configuration.LastUsedCharacterNumber = reply.charNo;
        OnCharacterReset.RaiseEach();
        TellCrashReporter(account);

        GameApp.instance.StartGame();
        var level = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level ?? 0;
        OfferWallHandler.instance.SetUserCohortUserLevel(level);
        ContentLimitManager.instance.OnLevelChange(level);
        var local = UserDataStorage.AccountLocalInfo;
        PacketFlow.Send_CS_LocalSettingUpdate(local.KillMessageIndex, local.DeadMessageIndex);
        OnCharacterSelected.RaiseEach(reply);
    }

    public static void CS_ReturnToRealmScene()
    {
        PacketLock<CS_ReturnToRealmScene>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(new CS_ReturnToRealmScene());
    }

    public static void SC_ReturnToRealmScene(SC_ReturnToRealmScene reply)
    {
        PacketLock<CS_ReturnToRealmScene>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            LoadCharacterScene();
        else
            PacketFlow.ShowErrorAndGoIntro(reply.result);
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
        OnSCCharacterBuy = null;
        OnSCResetUserData = null;
        OnSCCharacterRemove = null;
        OnSCCharacterRestore = null;
    }

    private static void LoadCharacterScene()
    {
        ClientLoading.ReadyFadeOut = true;
        SceneManager.instance.LoadScene(SystemDefine.SCENE_ID_CreateCharacter);
    }

    private static void TellCrashReporter(AccountInformation account)
    {
        var character = CharacterManager.instance.GetSelectedCharacterObjectData();
        var reporter = CrashReporter.instance;
        reporter.SetUserId(account.SelectedRealm?.NickName ?? "");
        reporter.SetKeyValue("Master Number", account.MasterNumber.ToString(CultureInfo.InvariantCulture));
        reporter.SetKeyValue("Select character", string.Format(CultureInfo.InvariantCulture, CharacterTexts, CharacterManager.instance.SelectedCharacterIndex.Value, character?.Level));
        reporter.SetKeyValue("Zelqo login", PlatformZelqo.ZelqoLoginSelected.ToString());
        reporter.SetKeyValue("LUMOXSN", PlatformZelqo.instance.LumoxSN);
        reporter.SetKeyValue("Login ID", Preferences.Get(SystemDefine.LOGIN_ID_DATAKEY, ""));
    }
}
