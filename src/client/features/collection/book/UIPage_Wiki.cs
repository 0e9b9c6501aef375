using Engine;

/// <summary>The collection book, on the lobby's stage. Its figure takes the place of the lobby's own.</summary>
public sealed class UIPage_Wiki : UIPageBase
{
    /// <summary>What the book's figure wore when another page covered it.</summary>
    private WikiModelEquipInfo? m_WikiModeData;

    public override bool BackCulling => false;

    private static WikiModelInformation Models => UserDataStorage.WikiModelInfo.Value;

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_15;

    protected override void OnOpen() => LoadUILocked<UI_PictorialBook>(ScreenLockKeys.OPEN_WIKI, OnBookLoaded);

    protected override void OnShow()
    {
        base.OnShow();
        ShowLobbyFigure(false);
        var book = GetUI<UI_PictorialBook>();
        if (!book.Exists())
            return;

        Models.SelectModel(book.SelectedJobType);
        if (m_WikiModeData is null || Models.Model is not { } model)
            return;

        model.ChangeEquip(m_WikiModeData);
        model.ChangeCostume(m_WikiModeData);
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_WikiModeData = Models.Figure is { } figure ? new(figure) : null;
        LeaveStage();
    }

    protected override void OnClose()
    {
        base.OnClose();
        m_WikiModeData = null;
        LeaveStage();
    }

    /// <summary>The lobby's own figure and its pet stand there again, as they were.</summary>
    private static void LeaveStage()
    {
        UIManager.instance.PreviewSystem.Disable();
        Models.DestroyWikiModel();
        ShowLobbyFigure(true);
    }

    private static void ShowLobbyFigure(bool show)
    {
        if (!SceneManager.instance.IsLobbyScene())
            return;

        Main_Lobby.Instance.ShowPreviewCharacter(show);
        Main_Lobby.Instance.PreviewPet.ShowIf(show);
    }

    private void OnBookLoaded(string path, UIBase screen)
    {
        base.OnOpen();
        ShowLobbyFigure(false);
    }
}
