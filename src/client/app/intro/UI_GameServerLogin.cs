/*
 * Takes the player from the title screen to a login. Init wires the buttons and reads the stored
 * login id; UpdateView then supplies the server list and settles which name the start button
 * stands for. A press on that button passes the status check and the guest warning before
 * LoginStart raises OnClick. The server list popup runs in a routine and reaches LoginStart
 * through the same status check. These paths share m_serverList, which the routines replace after
 * a refresh, so servers are kept by name and looked up again when needed.
 */
using System.Collections;
using Brask.DataTypes;
using Engine;

/// <summary>The title screen: starts the game on the last server, or on a recommended one, and leads to the others.</summary>
public sealed class UI_GameServerLogin : UIPopupTweenSeq
{
    /// <summary>
    /// Holds 1 once a guest has confirmed the warning with OK. A missing entry reads as 0, so the
    /// warning shows.
    /// </summary>
    private const string GuestWarningKey = "SHOW_GUESTLOGIN_WARNING";

    /// <summary>A phone maker whose logo stands on the title of his phones; empty for none.</summary>
    private const string PartnerMaker = "";

    /// <summary>
    /// Null until UpdateView runs, so UpdateView must come before a start press. CoFillServerList
    /// later swaps the whole object.
    /// </summary>
    private ServerList m_serverList = null!;
    /// <summary>
    /// Set in UpdateView and not recomputed after a refresh, so the name may be missing from a
    /// newer list. That is why btnRecent_Click checks it again.
    /// </summary>
    private string m_serverNameToConnect = "";
    private string m_loginID = "";
    /// <summary>
    /// Remembers the open guest warning, so that repeated start presses do not stack boxes.
    /// </summary>
    private UI_IntroMessageBox? m_UI_IntroMessageBox;
    /// <summary>
    /// Runs for as long as the popup is open, so IsRunning also tells whether a list is already
    /// being fetched or shown.
    /// </summary>
    private Routine? m_ServerListPopup;

    /// <summary>The game does not start while an account is being linked.</summary>
    private bool m_processLinkAccount
    {
        // The flag has no field of its own: it is the inverse of the start button's Interactable.
        // Disabling btnRecent for another reason would therefore block the language button too.
        get => !btnRecent.Interactable;
        set => btnRecent.Interactable = !value;
    }

    public SceneObject m_RecentServerPanel;
    public Button btnRecent;
    public Label txtRecent;
    public Button btnChangeServer;
    public Button m_BtnLinkAccount;
    public Button m_BtnLogOut;
    public Label m_TxtLanguage;
    [Optional] public SceneObject? m_MakerLogo;
    [Optional] public TextInput? m_InputLoginID;

    /// <summary>The player starts the game: on the server of this name, with this login id.</summary>
    public event Action<string, string>? OnClick;

    /// <summary>The player has chosen another language; this screen is still in the last one.</summary>
    public event Action? OnChangeLanguage;

    /// <summary>Named in its own words, for a player who reads no other.</summary>
    private static (Languages Language, string Name) OtherLanguage =>
        GameApp.ActiveLanguage == Languages.Korean ? (Languages.Japanese, "日本語") : (Languages.Korean, "한국어");

    public void Init()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.MainTitle);
        PlatformZelqo.ZelqoLoginSelected = true;
        // Handlers are cleared before they are added, so a repeated Init does not make one press
        // act twice.
        btnRecent.OnClick.Clear();
        btnRecent.OnClick.Add(btnRecent_Click);
        btnChangeServer.OnClick.Clear();
        btnChangeServer.OnClick.Add(btnChangeServer_Click);
        m_loginID = Preferences.Get(SystemDefine.LOGIN_ID_DATAKEY, "");
        if (m_InputLoginID.Exists())
        {
            m_InputLoginID.Text = m_loginID;
            // The id is filled in even though the field is then hidden; OnEndEdit reads it back
            // from there.
            m_InputLoginID.Owner.Active = false;
        }
        // The label names the language a press would switch to: Japanese while Korean is active,
        // Korean in every other case.
        m_TxtLanguage.Text = OtherLanguage.Name;
        if (m_MakerLogo.Exists())
            m_MakerLogo.Active = PartnerMaker != "" && PlatformConfigurationInstance.GetManufacturer().Equals(PartnerMaker, StringComparison.OrdinalIgnoreCase);
        Open();
        RefreshAccountButtons();
        // Makes btnRecent interactable, because the flag lives in that button.
        m_processLinkAccount = false;
    }

    /// <summary>Offers the server of the last time, or a recommended one if it is gone.</summary>
    public void UpdateView(ServerList serverList)
    {
        m_serverList = serverList;
        btnShowRecent_Click();
        var recent = Preferences.Get(SystemDefine.RECENT_SERVER_NAME, "");
        var isKnown = m_serverList.GetDomain(recent) is not null;
        // The name stored here is also the one put in the label, so the player starts on the
        // server he reads. If the last server was "A" and the list no longer has "A", both show
        // the recommended one.
        m_serverNameToConnect = isKnown ? recent : m_serverList.GetRecommendDomain().Name;
        txtRecent.Text = $"{(isKnown ? BuiltInTextEnum.UI_GAMESERVERLOGIN_CONNECTED : BuiltInTextEnum.UI_GAMESERVERLOGIN_RECOMMEND).Text()} {m_serverNameToConnect}";
    }

    public void btnShowRecent_Click() => m_RecentServerPanel.Active = true;

    public void btnRecent_Click()
    {
        if (!m_processLinkAccount && DomainStatusCheckAndShowMessageBox(m_serverNameToConnect))
            btnLogin_Click(m_serverNameToConnect);
    }

    public void btnChangeServer_Click()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.SelectServer);
        // A press while the routine still runs is ignored, which keeps a second popup from opening
        // over the first.
        if (m_ServerListPopup is not { IsRunning: true })
            m_ServerListPopup = StartRoutine(openServerListPopup());
    }

    public void btnLinkAccount() => StartRoutine(CoLinkAccount());

    public void btnLogOut() => StartRoutine(CoLogout());

    public void btnLanguage_Click()
    {
        // The second press of a double click meets the new screen while that opens.
        if (m_processLinkAccount || !OpenTweenEnd)
            return;

        // From here on OtherLanguage yields a different result, since it is computed from
        // ActiveLanguage. The language and the table flag are both set before the event, so
        // listeners already see the new state.
        GameApp.ActiveLanguage = OtherLanguage.Language;
        TableHelper.IsLoadedSuccessfully = false;
        OnChangeLanguage?.Invoke();
    }

    /// <summary>
    /// Keeps the edited id for LoginStart and stores it under the key that Init reads.
    /// </summary>
    public void OnEndEdit()
    {
        if (!m_InputLoginID.Exists())
            return;

        m_loginID = m_InputLoginID.Text;
        Preferences.Set(SystemDefine.LOGIN_ID_DATAKEY, m_loginID);
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        btnRecent.OnClick.Clear();
    }

    /// <summary>
    /// Called after Init, linking and logout, the points where the account state shown by these
    /// buttons is set or may change.
    /// </summary>
    private void RefreshAccountButtons()
    {
        m_BtnLinkAccount.Owner.Active = PlatformZelqo.instance.IsGuest;
        m_BtnLogOut.Owner.Active = PlatformZelqo.instance.IsAccountLink();
    }

    /// <summary>False, with a word about it, for a server that is gone or closed.</summary>
    private bool DomainStatusCheckAndShowMessageBox(string serverName)
    {
        // Looks the name up in the current list at the moment of the press. Examination is the one
        // status that refuses; a Saturated server, for example, falls to the default and may be
        // started.
        switch (m_serverList.GetDomain(serverName))
        {
            case null:
                ShowNotice(BuiltInTextEnum.ZELQO_NOTICE, BuiltInTextEnum.UI_GAMESERVERLOGIN_CHANGE);
                return false;
            case { Status: ServerListStatus.Examination }:
                ShowNotice(BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_MAINTENANCE, BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_MAINTENANCE_FORMAT);
                return false;
            default:
                return true;
        }
    }

    /// <summary>
    /// Returns the box so that a caller can listen to Closing. Callers that ignore the result leave
    /// it without a listener, and it then destroys itself when answered.
    /// </summary>
    private UI_IntroMessageBox ShowNotice(BuiltInTextEnum title, BuiltInTextEnum message) =>
        UI_IntroMessageBox.Show(title.Text(), message.Text(), Owner, UI_IntroMessageBox.MessageBoxButtons.OK);

    /// <summary>A guest is told once that his account ends with this device.</summary>
    private void btnLogin_Click(string serverName)
    {
        if (!PlatformZelqo.instance.IsGuest || Preferences.Get(GuestWarningKey, 0) == 1)
        {
            LoginStart(serverName);
            return;
        }
        if (m_UI_IntroMessageBox.Exists())
            return;

        m_UI_IntroMessageBox = ShowNotice(BuiltInTextEnum.ZELQO_NOTICE, BuiltInTextEnum.UI_GameServerLogin_3758);
        // With a listener attached the box no longer removes itself, so the handler destroys it.
        // The close button answers Cancel even in a box with OK alone; then nothing is stored or
        // started, and the next press warns again.
        m_UI_IntroMessageBox.Closing += e =>
        {
            m_UI_IntroMessageBox.Owner.Destroy();
            if (e.Result != UI_IntroMessageBox.DialogResults.Ok)
                return;

            Preferences.Set(GuestWarningKey, 1);
            LoginStart(serverName);
        };
    }

    private void LoginStart(string serverName)
    {
        // A name missing from the list skips the placement request, but OnClick is still raised
        // with it.
        if (m_serverList.GetDomain(serverName) is { } server)
            OfferWallHandler.instance.RequestPlacementServer(server.NameEng);
        OnClick?.Invoke(serverName, m_loginID);
    }

    private IEnumerator openServerListPopup()
    {
        var args = new Main_Intro.ServerListRequestEventArgs();
        // The list is refreshed first, because the popup gets m_serverList once and builds its
        // rows from it.
        yield return CoFillServerList(args);
        if (args.Cancel)
            yield break;

        var popup = IntroScreens.Make<UI_ServerListPopup>(Owner);
        popup.OnOffStartButton(true);
        popup.initWithServerList(m_serverList, m_serverNameToConnect);
        popup.Open();
        OfferWallHandler.instance.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_SERVERSELECT);
        Main_Intro.AddPopup(popup);

        var closed = false;
        popup.OnClickStartGame += Start;
        popup.OnCloseEvent.Add(() => closed = true);
        // Waiting here keeps the routine running while the popup is open, which
        // btnChangeServer_Click relies on. Exists also ends the wait if the popup is destroyed
        // without a close event.
        while (!closed && popup.Exists())
            yield return null;

        void Start(string serverName)
        {
            // Unsubscribes before anything else, so one popup can start the game at most once.
            popup.OnClickStartGame -= Start;
            if (DomainStatusCheckAndShowMessageBox(serverName))
                LoginStart(serverName);
        }
    }

    private IEnumerator CoFillServerList(Main_Intro.ServerListRequestEventArgs args)
    {
        if (!Main_Intro.Used)
        {
            // If the local file gives no list, the previous one stays in use.
            m_serverList = ServerList.ReadLocalFile() ?? m_serverList;
            yield break;
        }

        using var request = new IntroRequest(ServerListRequestForm.Current.CreateRequest(Main_Intro.ServerRequestURL));
        yield return request.Run();
        // A reply that Parse turns into null is handled like a failed request. On success the
        // screen and Main_Intro must receive the same list.
        if (!request.Failed && ServerList.Parse(request.Text) is { } list)
        {
            m_serverList = Main_Intro.ServerList = list;
            yield break;
        }

        // Fail comes before the message box, which takes its text from args. m_serverList keeps
        // its earlier content.
        args.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_SERVERLIST_3);
        yield return UI_IntroMessageBox.CoShowMessageBox(args.Message, Owner);
    }

    private IEnumerator CoLinkAccount()
    {
        // Stays set through both the linking and the list refresh, so neither the start button nor
        // the language button acts in between.
        m_processLinkAccount = true;
        yield return PlatformZelqo.instance.CO_LinkAccount();
        // The arguments are thrown away: after a failed refresh the player sees the notice, and
        // the routine goes on with the old list.
        yield return CoFillServerList(new());
        m_processLinkAccount = false;
        RefreshAccountButtons();
    }

    private IEnumerator CoLogout()
    {
        yield return PlatformZelqo.instance.CO_Logout();
        yield return CoFillServerList(new());
        RefreshAccountButtons();
    }
}
