/*
 * Leads from the lobby to the character scene and opens the right window there.
 * UIPage_CharacterSelect writes the account's selected realm to the static VisibleRealmIndex and
 * then loads the scene; UIPage_CreateCharacter reads it on opening to decide between the character
 * window and the choice of a realm. The static keeps its last value, so it must be set before that
 * page opens.
 */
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

    internal static void SetTitles() => UIManager.instance.uiGameSystemTopBar.SetTitleTexts(TextEnum.MESSAGE_UIPageList_02, TextEnum.MSG_COMMON_04);

    protected override void OnOpen()
    {
        base.OnOpen();
        // UIPage_CharacterSelect sets this to true before it loads the scene; opening this page
        // takes it back.
        ClientLoading.ReadyFadeOut = false;
        if (MovieSceneManager.instance is var movies && movies.Exists())
            movies.m_screenFader.SetToClear();

        LoadUI<UI_CharacterCustom>().SetActiveObject(false);
        // Without a realm, the realm window is loaded enabled; with a realm but no order infos, it
        // is loaded disabled. Otherwise it is not loaded here, and OnClick_BackRealmSelect fetches
        // it with GetOrNew.
        var hasRealm = VisibleRealmIndex >= 0;
        LoadUI<UI_CharacterCreate>().SetActiveObject(hasRealm);

        // Beside an empty realm it waits for the way back, hidden from the start: when it opens, it picks the prologue's realm.
        if (!hasRealm || UserDataStorage.AccountInfo.Value.GetOrderInfoCount() < 1)
            AddLoadedUI(UIManager.instance.New<UI_CharacterRealm>(enable: !hasRealm));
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
}

/// <summary>Leaves the lobby for the characters of the realm.</summary>
public sealed class UIPage_CharacterSelect : UIPageBase
{
    public override bool BackCulling => false;
    public override UIFadeType OpenFade => UIFadeType.None;
    public override bool ShowTopBar => false;
    public override bool ApplyMenuSoundPreset => false;

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_02;

    public static void OnPrev() => UIPage_CreateCharacter.OnPrev();

    protected override void OnOpen()
    {
        base.OnOpen();
        // Must come before LoadScene. An account without a selected realm gives −1, which makes
        // the next page ask for one.
        UIPage_CreateCharacter.VisibleRealmIndex = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? -1;
        ClientLoading.ReadyFadeOut = true;
        SceneManager.instance.LoadScene(SystemDefine.SCENE_ID_CreateCharacter);
        OnPrevEvent = OnPrev;
        Look();
    }

    protected override void OnShow()
    {
        base.OnShow();
        Look();
    }

    /// <summary>
    /// Needs Main_Lobby.Instance to exist still, although OnOpen has called LoadScene by then.
    /// </summary>
    private static void Look()
    {
        Main_Lobby.Instance.SetCameraLocation(Main_Lobby.Instance.Locations.SelectionCameraDefault);
        UIPage_CreateCharacter.SetTitles();
    }
}
