using Engine;

/// <summary>Making and choosing characters. Without a realm to show, the player chooses that first.</summary>
public sealed partial class UIPage_CreateCharacter : UIPageBase
{
    public enum OpenTypes
    {
        Create = 0,
        CharacterManage = 1,
    }

    public static OpenTypes OpenType { get; set; }

    /// <summary>The realm that the page shows; −1 lets the player choose.</summary>
    public static int VisibleRealmIndex { get; set; } = -1;

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_01;
    public override bool BackCulling => false;
    public override bool ShowTopBar => OpenType == OpenTypes.CharacterManage;
    public override bool ApplyMenuSoundPreset => false;

    public static void OnPrev() => SceneManager.instance.BackToLobby(UIPageType.UIPage_Lobby);

    protected override void OnOpen()
    {
        base.OnOpen();
        ClientLoading.ReadyFadeOut = false;
        if (MovieSceneManager.instance is var movies && movies.Exists())
            movies.m_screenFader.SetToClear();

        LoadUI<UI_CharacterCustom>().SetActiveObject(false);
        var window = LoadUI<UI_CharacterCreate>();
        if (VisibleRealmIndex < 0)
        {
            window.SetActiveObject(false);
            LoadUI<UI_CharacterRealm>();
        }
        else if (UserDataStorage.AccountInfo.Value.GetOrderInfoCount() < 1)
        {
            // For the way back from the window.
            LoadUI<UI_CharacterRealm>().SetActiveObject(false);
        }
        if (UserDataStorage.ServerMovementInfomation.IsServerMovementState)
            PacketFlow_Login.CS_ServerImmigrationAvailableList(false);
        OnPrevEvent = OnPrev;
        SetTitles();
    }

    protected override void OnShow()
    {
        base.OnShow();
        SetTitles();
    }

    private static void SetTitles() => UIManager.instance.uiGameSystemTopBar.SetTitleTexts(TextEnum.MESSAGE_UIPageList_02, TextEnum.MSG_COMMON_04);
}
