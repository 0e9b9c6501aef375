using Engine;

/// <summary>Who plays, with which version, in which language; and the way to another character.</summary>
public sealed class UI_ConfigurationAccount : UIBase
{
    public Label m_VerInfo;

    /// <summary>The number that customer support asks for.</summary>
    public Label m_txtLumoxA;
    public Label m_SelectedLanguageTxt;

    public override void OnAwake()
    {
        m_VerInfo.Text = OrlinClientVer.ApplicationVersion;
        m_txtLumoxA.Text = PlatformZelqo.instance.LumoxACode;
        m_SelectedLanguageTxt.Text = GameApp.ActiveLanguage.ToString();
    }

    public void OnClick_LumoxA_Copy()
    {
        PlatformConfigurationInstance.SetText(PlatformZelqo.instance.LumoxACode);
        UI_BMessageBox.Show(TextEnum.MESSAGE_UI_ConfigurationAccount_03);
    }

    public void OnClick_LanguageSelect() => UIManager.instance.GetOrNew<UI_LanguageSelectPopup>();

    public void OnClick_Credit() => UIManager.instance.GetOrNew<UI_GameStaffRoll>();

    public void OnClick_Forum() => UI_Forum.Open(static forum => forum.ShowWebView(showReadyMessge: true));

    public void OnClick_CharacterSelect() => SceneManager.instance.GoToChacterChangeScene();
}
