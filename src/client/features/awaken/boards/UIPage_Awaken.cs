/*
 * Loads the board screen when the page opens and passes the choice of a board on to it. A choice
 * made before the screen has loaded waits in m_ReservedBoardType, and OnLoadCompleted applies it
 * once. Going back leads from any other board to Info, and leaves the page only from there.
 */
using Engine;

/// <summary>The page of the awakening boards.</summary>
public sealed class UIPage_Awaken : UIPageBase
{
    /// <summary>
    /// Info also means that nothing is reserved, because UI_Awaken opens on it by itself.
    /// </summary>
    private UI_Awaken.BoardType m_ReservedBoardType;
    private UI_Awaken? m_UiAwaken;

    public override TextEnum GetTitleTextKey() => TextEnum.AWAKEN_SYSTEM_MSG_01;

    public void SelectBoard(UI_Awaken.BoardType boardType)
    {
        if (m_UiAwaken.Exists())
            m_UiAwaken.SelectBoard(boardType);
    }

    /// <summary>Shows the board now, or when the screen has loaded.</summary>
    public void ReservedAwakenBoardType(UI_Awaken.BoardType boardType)
    {
        if (m_UiAwaken.Exists())
            SelectBoard(boardType);
        else
            m_ReservedBoardType = boardType;
    }

    public void OnPrev()
    {
        if (m_UiAwaken.Exists() && m_UiAwaken.CurrentBoardType != UI_Awaken.BoardType.Info)
            SelectBoard(UI_Awaken.BoardType.Info);
        else
            m_parent.BackTo();
    }

    protected override void OnOpen()
    {
        LoadUILocked<UI_Awaken>(ScreenLockKeys.LOAD_AWAKEN_WAIT, OnLoadCompleted);
        OnPrevEvent = OnPrev;
    }

    private void OnLoadCompleted(string path, UIBase screen)
    {
        // The base opening is held back until the screen has loaded, so OnOpen does not call it.
        base.OnOpen();
        m_UiAwaken = screen as UI_Awaken;
        if (m_UiAwaken.Exists() && m_ReservedBoardType != UI_Awaken.BoardType.Info)
        {
            SelectBoard(m_ReservedBoardType);
            m_ReservedBoardType = UI_Awaken.BoardType.Info;
        }
    }
}
