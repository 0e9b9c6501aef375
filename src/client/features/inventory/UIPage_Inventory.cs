using Engine;

/// <summary>Equipment and bags, beside the character: the lobby's own figure, or in a field a copy far below the world.</summary>
public sealed partial class UIPage_Inventory : UIPageBase
{
    private const CharacterManager.NetPlayerHideTypes m_InventoryNetPlayerHideTypes = CharacterManager.NetPlayerHideTypes.OnlyHideSkinnedMesh;

    private UI_CharacterInfo? m_uiCharacterInfo;

    public XAction<UI_CharacterInfo> OnLoadCompletedEvent { get; } = new();

    public override bool BackCulling => false;

    private static bool IsInLobby => SceneManager.instance.IsLobbyScene();
    private static PreviewController Preview => UIManager.instance.PreviewSystem;
    private bool ShowsGrowth => m_uiCharacterInfo.Exists() && m_uiCharacterInfo.ItemGrowTypes != ItemGrowTypes.None;

    public override TextEnum GetTitleTextKey() => ShowsGrowth ? TextEnum.MESSAGE_UI_CharacterInfo_01 : TextEnum.MESSAGE_UIPageList_09;

    public void OpenCharInfoUI() => ShowCharInfo(true);

    public void CloseCharInfoUI() => ShowCharInfo(false);

    public void OnClickPrev()
    {
        if (m_uiCharacterInfo.Exists() && m_uiCharacterInfo.OnClickPrev())
            return;

        if (IsInLobby)
        {
            CrashReporter.instance.Log("PreviewController.Disable : UIPage_Inventory.OnClickPrev");
            Preview.Disable();
        }
        UI_ItemInfoPopupBoth.HideAll();
        m_parent.BackTo();
    }

    /// <summary>The cut-scene has taken the camera away.</summary>
    public void OnMovieSceneEnd()
    {
        CrashReporter.instance.Log("PreviewController.Disable : UIPage_Inventory.OnMovieSceneEnd");
        Preview.Disable();
        SetFieldInventoryMode();
    }

    protected override void OnOpen()
    {
        UI_ScreenLock.Lock(ScreenLockKeys.OPEN_INVENTORY);
        LoadUIAsync<UI_CharacterInfo>(OnCharInfoLoadCompleted);
        OnPrevEvent = OnClickPrev;
    }

    protected override void OnOpenEnd()
    {
        base.OnOpenEnd();
        if (!IsInLobby)
            BlackOut(true);
    }

    protected override void OnShow()
    {
        base.OnShow();
        if (IsInLobby)
        {
            CrashReporter.instance.Log("PreviewController.Enable : UIPage_Inventory.OnShow()");
            SetLobbyInventoryMode();
            return;
        }

        if (FieldPreviewCharacterObject.Exists())
        {
            FieldPreviewCharacterObject.Owner.Active = !ShowsGrowth;
            PlacePreviewCharacter();
        }
        if (m_uiCharacterInfo.Exists())
            m_uiCharacterInfo.UpdatePreviewCharacterVisible();
        SetStage();
        if (!ShowsGrowth)
            PreviewFieldCharacter();
    }

    protected override void OnShowEnd()
    {
        base.OnShowEnd();
        if (!IsInLobby)
            HideGadgets();
    }

    protected override void OnHide()
    {
        base.OnHide();
        LeaveStage();
    }

    protected override void OnClose()
    {
        base.OnClose();
        UI_ScreenLock.Unlock(ScreenLockKeys.OPEN_INVENTORY);
        CloseFieldPreviewCharObj(dyeSucc: false);
        LeaveStage();
        UIManager.instance.OnLayerAll();
        UIManager.instance.OnSubLayerAll();
        CrashReporter.instance.Log("PreviewController.Enable : UIPage_Inventory.OnClose.EnablePreviewSystem(false)");
        PacketFlow_Item.OnPlayerEquipChanged.Remove(OnPlayerEquipChanged);
        PacketFlow_Item.OnPlayerCostumeChanged.Remove(OnPlayerEquipChanged);
        MovieSceneManager.instance.OnMovieSceneEndEvent.Remove(OnMovieSceneEnd);
        EnableBackground(false, null);
        (m_uiCharacterInfo, UI_HairColorDye, OnExitEvent) = (null, null, null);
    }

    private static void BlackOut(bool on)
    {
        if (CameraController.instance is var camera && camera.Exists())
            camera.DoFadingBackground(on, m_InventoryNetPlayerHideTypes);
    }

    private static void SetLobbyInventoryMode()
    {
        var lobby = Main_Lobby.Instance;
        if (CharacterManager.instance.Exists() && CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
        {
            lobby.ExchangeView_PreviewCharacter(character);
            if (lobby.PreviewPet.Exists())
                lobby.PreviewPet.Active = false;
        }
        if (!lobby.PreviewCharacter.Exists() || lobby.Properties.Camera is var camera && !camera.Exists())
            return;

        Main_Lobby.SetLocation(lobby.PreviewCharacter, lobby.Locations.LobbyCharacter);
        CrashReporter.instance.Log("PreviewController.Enable : SetLobbyInventoryMode()");
        Preview.Enable(lobby.PreviewCharacter, camera.Owner, lobby.Properties.CameraContainer, lobby.PreviewStyles.Inventory);
    }

    private void OnCharInfoLoadCompleted(string path, UIBase screen)
    {
        base.OnOpen();
        m_uiCharacterInfo = (UI_CharacterInfo)screen;
        OpenCharInfoUI();
        UI_ScreenLock.Unlock(ScreenLockKeys.OPEN_INVENTORY);
        if (IsInLobby)
        {
            CrashReporter.instance.Log("PreviewController.Enable : UIPage_Inventory.OnLoadCompleted()");
            SetLobbyInventoryMode();
        }
        else
        {
            SetFieldInventoryMode();
            PacketFlow_Item.OnPlayerEquipChanged.Add(OnPlayerEquipChanged);
            PacketFlow_Item.OnPlayerCostumeChanged.Add(OnPlayerEquipChanged);
            MovieSceneManager.instance.OnMovieSceneEndEvent.Add(OnMovieSceneEnd);
        }
        OnLoadCompletedEvent.DoEach(m_uiCharacterInfo);
    }

    private void ShowCharInfo(bool show)
    {
        if (m_uiCharacterInfo.Exists())
            m_uiCharacterInfo.SetActiveObject(show);
    }

    private void SetFieldInventoryMode()
    {
        EnablePreviewCharacter(true);
        PlacePreviewCharacter();
        CrashReporter.instance.Log("PreviewController.Enable : UIPage_Inventory.SetFieldInventoryMode.EnablePreviewSystem(true)");
        SetStage();
        PreviewFieldCharacter();
    }

    private void SetStage()
    {
        BlackOut(true);
        HideGadgets();
        EnableBackground(true, SceneManager.instance.PrefabInventoryBackground);
        EnableLightShadow(false);
        EnablePreviewCamera(true);
    }

    private void PreviewFieldCharacter()
    {
        if (FieldPreviewCharacterObject.Exists())
            EnablePreviewSystem(true, InventoryStyle, FieldPreviewCharacterObject.Owner);
    }

    private void LeaveStage()
    {
        Preview.Disable();
        if (IsInLobby)
        {
            Main_Lobby.Instance.Recover_PreviewCharacter();
        }
        else
        {
            EnablePreviewCamera(false);
            EnableLightShadow(true);
            EnableBackground(false, null);
            BlackOut(false);
        }
        if (FieldPreviewCharacterObject.Exists())
            FieldPreviewCharacterObject.Owner.Active = false;
    }
}
