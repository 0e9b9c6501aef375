/*
 * Shows the account page of the options and starts the long account actions. The link marks, the
 * lamp and the buttons are drawn from the platform's state on waking, on each enabling, and after
 * each action. Simple buttons open another popup or a platform page. Linking, the game service,
 * logout and deletion hand a coroutine to Run, which holds a screen lock under the action's key
 * and then draws the state again. Logout and deletion pass through Leave first, which forgets the
 * last played character.
 */
using System.Collections;
using Engine;

/// <summary>The player's account: its number, what it is linked with, and the ways to other characters and out of the game.</summary>
public sealed class UI_ConfigurationAccount : UIBase
{
    private static readonly Color GameServiceOn = Extension.FromBytes(178, 203, 57, 255);
    private static readonly Color GameServiceOff = Extension.FromBytes(109, 109, 109, 255);

    public Label m_VerInfo;

    /// <summary>The number that customer support asks for.</summary>
    public Label m_txtLumoxA;
    public Label m_SelectedLanguageTxt;

    // What the account can be linked with: a store account, a social network or a messenger.
    public Label m_GoogleTxt, m_FacebookTxt, m_TweeterTxt;
    public SceneObject m_GoogleImg, m_FacebookImg, m_TweeterImg;

    public SceneObject m_RegistBtn, m_LogoutBtn, m_UnregistBtn;

    /// <summary>Switches the game service, which keeps the achievements.</summary>
    public Button m_GPGSBtn;
    public Image m_GPGSLamp;

    public Color m_onColor = Extension.FromBytes(231, 235, 255, 255);
    public Color m_offColor = Extension.FromBytes(100, 100, 100, 255);

    private static PlatformZelqo Platform => PlatformZelqo.instance;

    /// <summary>
    /// Version, number and language are read only here; of what the page shows, only the link
    /// state, lamp and buttons are drawn again later.
    /// </summary>
    public override void OnAwake()
    {
        m_VerInfo.Text = OrlinClientVer.Describe();
        m_txtLumoxA.Text = Platform.LumoxACode;
        // Any language but Korean and Japanese leaves the label empty.
        m_SelectedLanguageTxt.Text = GameApp.ActiveLanguage switch
        {
            Languages.Korean => TextEnum.UI_LanguageSelectPopup_11.Text(),
            Languages.Japanese => "日本語",
            _ => "",
        };
        SetConnectUI();
    }

    public void OnClick_LumoxA_Copy()
    {
        // Copies the label, so the clipboard gets exactly the number the player sees.
        PlatformConfigurationInstance.SetText(m_txtLumoxA.Text);
        UI_BMessageBox.Show(TextEnum.MESSAGE_UI_ConfigurationAccount_03);
    }

    public void OnClick_LanguageSelect() => UIManager.instance.GetOrNew<UI_LanguageSelectPopup>();

    public void OnClick_Credit() => UIManager.instance.GetOrNew<UI_GameStaffRoll>();

    public void OnClickDia() => UIManager.instance.GetOrNew<UI_CurrencyInfo_Popup>();

    public void OnClick_CustomerCenter() => Platform.ShowPlate();

    public void OnClick_Notice() => Platform.ShowNotice();

    public void OnClick_Forum() => UI_Forum.Open(static forum => forum.ShowWebView(showReadyMessge: true));

    public void OnClick_Coupon() => UI_BMessageBox_Coupon.Show();

    /// <summary>
    /// The platform's state at the click decides the direction, and no flag is kept here: on leads
    /// to logout, off to connecting. The lamp changes only when the steps are over.
    /// </summary>
    public void OnClick_GPGS() =>
        Run(Platform.IsEnableGamePlatform() ? Platform.CO_LogoutGamePlatform() : Platform.CO_ConnectPlatform(showAchievement: false), ScreenLockKeys.ACCOUNT_GPGS);

    public void OnClick_LinkAccount() => Run(Platform.CO_LinkAccount(), ScreenLockKeys.ACCOUNT_LINK);

    public void OnClick_Logout()
    {
        // A true result stops the logout before Leave has changed anything.
        if (!SceneManager.instance.CheckPlayerBattleMode())
            Leave(Platform.CO_Logout(), ScreenLockKeys.ACCOUNT_LOGOUT);
    }

    /// <summary>Deletes the account, if the player says so, types a word and says so again.</summary>
    public void OnClick_UnRegister()
    {
        var warning = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_WARNING, TextEnum.MESSAGE_UI_Unregist_01);
        // The box may not have come up; then the deletion ends here.
        if (warning.Exists())
            warning.OnOK = AskForWord;
    }

    public void OnClick_CharacterSelect()
    {
        // Without a player, as in the lobby, the battle mode counts as on.
        var scenes = SceneManager.instance;
        // In the lobby both calls give true, so true && !true is false and the way back stays
        // open.
        var isFighting = scenes.IsPlayerBattleMode && !scenes.IsLobbyScene();
        // The order matters: matching, a squad or a fight refuses even in scenes that could be
        // left freely. Lobby, field and guild hall are then left without a question, and every
        // other scene asks first.
        if (PartyMatchingManager.instance.IsPartyMatching || PartyManager.instance.HasMatchingTypeSquad || isFighting)
            UI_BMessageBox.Show(TextEnum.ITEM_CHANGETICKET_MSG_24);
        else if (scenes.IsLobbyScene() || scenes.IsFieldTypeScene() || scenes.IsGuildHallScene())
            SceneManager.CancelMatchingFirst(SceneManager.ReturnToCharacters);
        else
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.MESSAGE_SceneManager_01).OnOK = SceneManager.ReturnToCharacters;
    }

    protected override void WhenEnabled()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterSetting1);
        // Links may have changed while the page was hidden.
        SetConnectUI();
    }

    private void AskForWord()
    {
        // One variable feeds both the prompt and the comparison, so the player is asked for the
        // very word that is checked.
        var word = TextEnum.MESSAGE_UI_Unregist_02.Text();
        var dictation = UIManager.instance.New<UI_BMessageBox_Dictation>();
        dictation.UpdateView(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.MESSAGE_UI_Unregist_03.Text(word));
        dictation.OnOK = () =>
        {
            // The match is exact: a different case or an extra space counts as wrong, and the
            // account stays untouched.
            if (dictation.InputText != word)
            {
                UI_BMessageBox.Show(TextEnum.MESSAGE_UI_Unregist_05);
                return;
            }

            var last = UI_BMessageBox.ShowOkCancel(TextEnum.MESSAGE_UI_Unregist_04);
            last.OnOK = () => Leave(Platform.CO_UnRegister(), ScreenLockKeys.ACCOUNT_UNREGISTER);
        };
    }

    /// <summary>Whoever plays here next does not begin with this account's character.</summary>
    private void Leave(IEnumerator steps, string key)
    {
        // Done before the first step runs, whatever the steps bring.
        UserDataStorage.AccountLocalInfo.LastPlayCharacterIndex = 0;
        Run(steps, key);
    }

    /// <summary>The steps go on when the options are closed meanwhile.</summary>
    private void Run(IEnumerator steps, string key)
    {
        // The key also guards against a second press: while its lock is held, new steps under the
        // same key are dropped.
        if (!UI_ScreenLock.IsLock(key))
            GameApp.instance.StartRoutine(UI_ScreenLock.Locked(RunAndShow(), key));

        IEnumerator RunAndShow()
        {
            // Waits for all the steps. The drawing that follows still happens inside the lock.
            yield return steps;
            // The page may have been closed during the steps, and then there is nothing left to
            // draw on.
            if (this.Exists())
                SetConnectUI();
        }
    }

    private void SetConnectUI()
    {
        // True from these three calls is shown as linked, whatever their names suggest.
        ShowLink(m_GoogleTxt, m_GoogleImg, Platform.NeedGooglePlusLogin());
        ShowLink(m_FacebookTxt, m_FacebookImg, Platform.NeedFaceBookLogin());
        ShowLink(m_TweeterTxt, m_TweeterImg, Platform.NeedTwitterLogin());
        m_GPGSLamp.Color = Platform.IsEnableGamePlatform() ? GameServiceOn : GameServiceOff;
        SetButtons();
    }

    private void ShowLink(Label state, SceneObject mark, bool isLinked)
    {
        state.Text = (isLinked ? TextEnum.MESSAGE_UI_ConfigurationAccount_02 : TextEnum.MESSAGE_UI_ConfigurationAccount_01).Text();
        state.Color = isLinked ? m_onColor : m_offColor;
        mark.Active = isLinked;
    }

    private void SetButtons()
    {
        // The buttons exclude each other: an unlinked account can only be linked, a linked one
        // only logged out or deleted.
        var isLinked = Platform.IsAccountLink();
        m_RegistBtn.Active = !isLinked;
        (m_LogoutBtn.Active, m_UnregistBtn.Active) = (isLinked, isLinked);
    }
}
