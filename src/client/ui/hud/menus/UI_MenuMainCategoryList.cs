/*
 * Fills a strip of buttons with the entries of a category and slides it in or out.
 * UpdateCategoryList does both, and m_IsOpenCategory decides the direction, so two calls in a row
 * open the strip and close it again. Whoever wants it to open whatever happened before calls
 * InitOpenCategory first.
 */
using Engine;

/// <summary>The entries of one category of the main menu. Each filling opens the list if it was closed, and closes it if it was open.</summary>
public sealed class UI_MenuMainCategoryList : BComponent
{
    public enum AnimationDirection
    {
        Right = 0,
        Left = 1,
    }

    /// <summary>The width of an entry.</summary>
    public const float MenuMainCategoryListSize = 140;

    private bool m_IsOpenCategory;

    public UI_MenuMainCategoryListButtonState[] m_MenuMainCategoryListButtonStates = [];
    public Box m_MenuMainCategoryLisRectTransform;
    public RectTransformMover m_MenuMainCategoryLisRectTransformMover;
    public AnimationDirection m_AnimationDirection;
    public TweenCanvasDuplexAlpha m_CanvansAlpha;

    /// <summary>
    /// Moves nothing: it only makes the next filling slide the strip in.
    /// </summary>
    public void InitOpenCategory() => m_IsOpenCategory = false;

    public void UpdateCategoryList(MainMenuCategoryType categoryType)
    {
        var entries = MainMenuCategoryDataTable.instance.GetMainMenuListDataList(categoryType);
        // Nothing to show, so the strip is not toggled either.
        if (entries.Count == 0)
            return;
        // Done before the entries are counted, so that buttons and width agree.
        if (categoryType == MainMenuCategoryType.Assignment && !SpecialMissionGroupDataTable.instance.CanSpecialMission())
            entries.RemoveAll(static entry => entry.MenuType == MainMenuListType.NewReturnMission);

        for (var i = 0; i < m_MenuMainCategoryListButtonStates.Length; i++)
        {
            m_MenuMainCategoryListButtonStates[i].SetActive(i < entries.Count);
            if (i < entries.Count)
                ShowEntry(i, entries[i]);
        }
        // Four entries make 560. Slide takes its starting point from this width, so it has to be
        // set first.
        m_MenuMainCategoryLisRectTransform.Width = entries.Count * MenuMainCategoryListSize;
        Slide(open: !m_IsOpenCategory);
    }

    public void OnIndicatorSateChanged(IndicatorState indicatorState, int menuIndex)
    {
        if (menuIndex >= 0 && menuIndex < m_MenuMainCategoryListButtonStates.Length)
            m_MenuMainCategoryListButtonStates[menuIndex].SetIndicatorState(indicatorState);
    }

    private void ShowEntry(int index, MainMenuListData entry)
    {
        var (button, limits) = (m_MenuMainCategoryListButtonStates[index], UserDataStorage.ContentLimitInfo.Value);
        // The buttons are reused, and an entry whose target is Max gets no listener to clear the
        // dot of an earlier one.
        button.SetIndicatorState(IndicatorState.No);
        if (entry.GetIndCatorTarget() is var target and not IndicatorTarget.Max)
            IndicatorManager.AddMainMenuIndicatorStateChangeListener(target, OnIndicatorSateChanged, callNow: true, index);
        // The red dot hears of a level only when that has been shown, which waits behind the menu.
        button.SetLock(limits.IsContentLock(entry.ContentLimitType, 0, 0));
        button.SetLockText(limits.GetLockText(entry.ContentLimitType));
        button.UpdateCategoryListItem(entry);
    }

    private void Slide(bool open)
    {
        var strip = m_MenuMainCategoryLisRectTransform;
        // A strip that is closing stops taking hits at once, not when its animation ends.
        m_IsOpenCategory = m_CanvansAlpha.m_CanvasGroup.TakesHits = open;
        if (open)
        {
            // Starts one full width off: with three entries at 420 for Left and at -420 for Right.
            strip.Place = strip.Place with { X = m_AnimationDirection == AnimationDirection.Left ? strip.Width : -strip.Width };
            m_MenuMainCategoryLisRectTransformMover.Show();
            m_CanvansAlpha.Show();
        }
        else
        {
            m_MenuMainCategoryLisRectTransformMover.Hide();
            m_CanvansAlpha.Hide();
        }
    }
}
