/*
 * Takes the player from the server kept on the device to a field. CoLogin waits for a logout to
 * end, fills LoginInfos, asks the platform for the user and then starts the network connection, or
 * goes back to the intro. Fields are joined through one shared reply handler,
 * ClientLoading.On_SC_JoinField_Common: LoadFieldBySceneID sets it and sends a request, while
 * PrepareToAutoJoin sets it and only waits. Each assignment replaces the handler before it, so the
 * last caller decides what a reply does.
 */
using System.Collections;
using Engine;

// From the chosen server to the field.
public sealed partial class GameApp
{
    /// <summary>The server that the player chose in the intro.</summary>
    public static class LoginInfos
    {
        public static string SelectedLoginId { get; set; } = "";
        public static string SelectedLoginServerName { get; set; } = "";
        public static string SelectedLoginServerIp { get; set; } = "";
        public static int SelectedLoginServerPort { get; set; }
    }

    /// <summary>Asks to join a field; 0 is the first of the player's realm.</summary>
    public static void LoadFieldBySceneID(int sceneID, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        if (sceneID == 0)
        {
            // Without a selected realm the comparison is false, so the Hollin map is taken, as for
            // each realm other than Realm1.
            var isTarsk = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index == SystemDefine.RealmID.Realm1;
            sceneID = CommonConfigDataTable.instance.FindIntValue(isTarsk ? CommonConfigData.Keys.FirstMapTarsk : CommonConfigData.Keys.FirstMapHollin, 0);
        }

        // Set before the request goes out, so that the reply finds it. The scene number in the
        // reply is ignored: the captured sceneID is loaded, in which 0 has already been replaced.
        ClientLoading.On_SC_JoinField_Common = (result, _) =>
        {
            if (result == E_RESULT.SUCCESSED)
            {
                if (SoundManager.instance.Exists())
                    SoundManager.instance.StartMode(SoundManager.SnapshotType.Default, 0.5f, SoundManager.ApplyType.Force);
                SceneManager.instance.LoadScene(sceneID);
            }
            else
            {
                ClientLoading.ReSend_CS_JoinField(result, fieldJoinType);
            }
            return result;
        };
        ClientLoading.Send_CS_JoinField((uint)sceneID, fieldJoinType);
    }

    public void PrepareReLogin() => StartRoutine(CoLogin());

    public void StartGame() => PrepareToAutoJoin();

    public void LoadField() => PrepareToAutoJoin();

    /// <summary>The game server lets a selected character join its field unasked: waits for that as for the reply to a request.</summary>
    public void PrepareToAutoJoin()
    {
        // No scene was asked for here, so its number comes from the reply, and a refusal is passed
        // on as a REALM join.
        ClientLoading.On_SC_JoinField_Common = static (result, sceneID) =>
        {
            if (result == E_RESULT.SUCCESSED)
                SceneManager.instance.LoadScene((int)sceneID);
            else
                ClientLoading.ReSend_CS_JoinField(result, E_FIELD_JOIN_TYPE.REALM);
            return result;
        };
        ClientLoading.ReadyFadeOut = true;
        // A lock that is already held keeps its own time-out action; the reply handler above has
        // been replaced all the same.
        if (PacketLock<CS_JoinField>.IsLock)
            return;

        PacketLock<CS_JoinField>.OnTimeOver = static () => PacketFlow_Login.OnCSCharacterSelectTimeout.RaiseEach();
        PacketLock<CS_JoinField>.Lock(useScreenLock: true);
    }

    /// <summary>False when the chosen server is not in the list: there is no address to log in at.</summary>
    private static bool FillLoginInfo()
    {
        // The id and the name are written even when the method then returns false; address and
        // port keep their earlier values in that case.
        LoginInfos.SelectedLoginId = Preferences.Get(SystemDefine.LOGIN_ID_DATAKEY, "");
        LoginInfos.SelectedLoginServerName = Preferences.Get(SystemDefine.RECENT_SERVER_NAME, "");
        var servers = Main_Intro.Used ? Main_Intro.ServerList : ServerList.ReadLocalFile();
        if (servers?.GetDomain(LoginInfos.SelectedLoginServerName) is not { } server)
            return false;

        LoginInfos.SelectedLoginServerIp = server.Address;
        LoginInfos.SelectedLoginServerPort = server.Port;
        return true;
    }

    private IEnumerator CoLogin()
    {
        yield return CoEndLogout();
        // Looked up now but judged only after the platform has answered, so a cancelled user gets
        // the platform's message and not the one about the server.
        var isServerKnown = FillLoginInfo();
        UIManager.instance.ShowLoadingImage(true);
        yield return null;

        UserDataStorage.AccountInfo.Value.LoginID = LoginInfos.SelectedLoginId;
        var user = new PlatformZelqo.InitEventArgs();
        yield return PlatformZelqo.instance.CO_GetUserInfo(user);
        if (user.Cancel)
        {
            yield return UI_IntroMessageBox.CoShowMessageBox(user.Message, UIManager.instance.canvas2DNode.Owner);
            PlatformZelqo.instance.Clear();
        }
        else if (!isServerKnown)
        {
            var gone = BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.UI_GAMESERVERLOGIN_CHANGE);
            yield return UI_IntroMessageBox.CoShowMessageBox(gone, UIManager.instance.canvas2DNode.Owner);
        }
        else if (NetworkManager.instance.StartProcess(LoginInfos.SelectedLoginServerIp, LoginInfos.SelectedLoginServerPort))
        {
            // Only a started connection ends here. A cancelled user, an unknown server and a
            // connection that did not start all go on to the intro below, the last without a
            // message box.
            yield break;
        }
        SceneManager.instance.BackToIntro(isSkipServerSelect: false);
    }

    /// <summary>A <see cref="LogoutSceneLoader"/> that led here has to be done first.</summary>
    private static IEnumerator CoEndLogout()
    {
        if (Loaded.First<LogoutSceneLoader>() is var loader && !loader.Exists())
            yield break;

        while (!loader.LoadScenenComplete)
            yield return null;
        loader.Owner.DestroyNow();
    }
}
