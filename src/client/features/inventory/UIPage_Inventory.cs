/*
 * Runs the inventory page: loads the character screen under a screen lock, stands the figure
 * beside it, and takes both down on close. OnOpen only starts the load; OnCharInfoLoadCompleted
 * then does the base opening, sets the stage, subscribes to the field events and tells the waiting
 * callers. ShowStage runs again when the page is shown or a cut-scene ends, and chooses the lobby
 * or the field set-up by IsInLobby. The screen reference is null before the load and after
 * OnClose, so it is tested with Exists before use.
 */
using Engine;

/// <summary>Equipment and bags, beside the character.</summary>
public sealed partial class UIPage_Inventory : UIPage_Figure
{
    private UI_CharacterInfo? m_uiCharacterInfo;

    public XAction<UI_CharacterInfo> OnLoadCompletedEvent { get; } = new();

    protected override CharacterManager.NetPlayerHideTypes HideTypes => CharacterManager.NetPlayerHideTypes.OnlyHideSkinnedMesh;

    /// <summary>
    /// An open dye screen wins over the character screen; the fixed text serves until either is
    /// there.
    /// </summary>
    public override TextEnum GetTitleTextKey() => UI_HairColorDye.Exists() ? UI_HairColorDye.Title : m_uiCharacterInfo.Exists() ? m_uiCharacterInfo.Title : TextEnum.MESSAGE_UIPageList_09;

    /// <summary>Opens the page, and goes on in its screen as soon as that stands.</summary>
    public static void OpenAnd(Action<UI_CharacterInfo> goOn)
    {
        var page = UIManager.instance.PageController.Open<UIPage_Inventory>();
        // A screen that is loaded already may have raised its event before this call, so it is
        // used directly.
        if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var loaded))
            GoOnWhenStarted(loaded);
        else
            page.OnLoadCompletedEvent.Add(GoOnWhenStarted);

        void GoOnWhenStarted(UI_CharacterInfo window)
        {
            // Takes itself off, so that a later load on the same page does not run goOn a second
            // time.
            page.OnLoadCompletedEvent.Remove(GoOnWhenStarted);
            window.RunWhenStarted(() => goOn(window));
        }
    }

    public void OpenCharInfoUI() => ShowCharInfo(true);

    public void CloseCharInfoUI() => ShowCharInfo(false);

    public void OnClickPrev()
    {
        // The screen has the first say: true means that it used the press itself, and the page
        // stays.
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
        // A page that is not in front leaves the stage alone; OnShow sets it when the page is
        // shown.
        if (m_parent.CurrentPage != this)
            return;

        CrashReporter.instance.Log("PreviewController.Disable : UIPage_Inventory.OnMovieSceneEnd");
        Preview.Disable();
        ShowStage(nameof(OnMovieSceneEnd));
    }

    protected override void OnOpen()
    {
        LoadUILocked<UI_CharacterInfo>(ScreenLockKeys.OPEN_INVENTORY, OnCharInfoLoadCompleted);
        // Set without waiting for the load; until then OnClickPrev finds no screen and goes
        // straight back.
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
        ShowStage(nameof(OnShow));
    }

    protected override void OnClose()
    {
        CloseFieldPreviewCharObj(dyeSucc: false);
        base.OnClose();
        CrashReporter.instance.Log("PreviewController.Enable : UIPage_Inventory.OnClose.EnablePreviewSystem(false)");
        // Takes back what OnCharInfoLoadCompleted added; a handler left here would go on calling a
        // closed page.
        PacketFlow_Item.OnPlayerEquipChanged.Remove(OnPlayerEquipChanged);
        PacketFlow_Item.OnPlayerCostumeChanged.Remove(OnPlayerEquipChanged);
        PacketFlow_Awaken.OnAwakenJobChange.Remove(OnPlayerClassChanged);
        MovieSceneManager.instance.OnMovieSceneEndEvent.Remove(OnMovieSceneEnd);
        EnableBackground(false, null);
        (m_uiCharacterInfo, UI_HairColorDye, OnExitEvent) = (null, null, null);
    }

    protected override void LeaveStage()
    {
        base.LeaveStage();
        FieldPreviewCharacterObject.ShowIf(false);
    }

    private void OnCharInfoLoadCompleted(string path, UIBase screen)
    {
        // Held back from OnOpen, so that the base opening runs only once the screen has arrived.
        base.OnOpen();
        // Has to be set before ShowStage, which ends by updating the figure's visibility through
        // it.
        m_uiCharacterInfo = (UI_CharacterInfo)screen;
        OpenCharInfoUI();
        ShowStage("OnLoadCompleted");
        if (!IsInLobby)
        {
            PacketFlow_Item.OnPlayerEquipChanged.Add(OnPlayerEquipChanged);
            PacketFlow_Item.OnPlayerCostumeChanged.Add(OnPlayerEquipChanged);
            PacketFlow_Awaken.OnAwakenJobChange.Add(OnPlayerClassChanged);
            MovieSceneManager.instance.OnMovieSceneEndEvent.Add(OnMovieSceneEnd);
        }
        // Comes last, so that listeners find the screen stored and the stage set.
        OnLoadCompletedEvent.DoEach(m_uiCharacterInfo);
    }

    private void ShowCharInfo(bool show)
    {
        if (m_uiCharacterInfo.Exists())
            m_uiCharacterInfo.SetActiveObject(show);
    }

    /// <summary>While an item grows, the figure stands ready but hidden.</summary>
    private void ShowStage(string occasion)
    {
        if (IsInLobby)
        {
            CrashReporter.instance.Log($"PreviewController.Enable : UIPage_Inventory.{occasion}()");
            SetLobbyInventoryMode(Selected);
        }
        else
        {
            SetFieldInventoryMode();
        }
        if (m_uiCharacterInfo.Exists())
            m_uiCharacterInfo.UpdatePreviewCharacterVisible();
    }

    private void SetFieldInventoryMode()
    {
        EnablePreviewCharacter(true);
        PlaceFigure(FieldPreviewCharacterObject);
        CrashReporter.instance.Log("PreviewController.Enable : UIPage_Inventory.SetFieldInventoryMode.EnablePreviewSystem(true)");
        SetStage();
        PreviewFigure(FieldPreviewCharacterObject);
    }
}
