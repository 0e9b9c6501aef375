/*
 * Shows the story book as one scroll list in which categories fold open into chapters, with a view
 * of the selected chapter. The page loads the screen; on start the screen opens one category and
 * selects one chapter, and from then on clicks on rows lead to ToggleCategory or SelectChapter.
 * Both rest on the list of opened categories and the selected chapter, which the static queries
 * read too. Folding a category leaves the selection as it is.
 */
using Engine;

public sealed class UIPage_Story : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_Story_6;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUILocked<UI_Story>(nameof(UI_Story));
    }
}

/// <summary>The story book: categories that fold open into their chapters, and the selected chapter.</summary>
public sealed class UI_Story : PageScreen
{
    private readonly List<StoryCategoryPlayData> m_OpenedStoryCategoryPlayDatas = [];
    private StoryChapterPlayData? m_SelectedStoryChapterPlayData;

    public UI_ScrollViewTemplateMultiple m_CategoryChaptercrollView;
    public UI_Story_EpisodeView m_EpisodeView;

    private static IReadOnlyList<StoryCategoryPlayData> Categories => StoryManager.instance.StoryCategoryPlayDatas;

    public static bool IsOpenedCategory(StoryCategoryPlayData category) =>
        PacketFlow.TryGetScreen<UI_Story>(out var screen) && screen.m_OpenedStoryCategoryPlayDatas.Contains(category);

    public static bool IsSelectedChapter(StoryChapterPlayData chapter) =>
        PacketFlow.TryGetScreen<UI_Story>(out var screen) && screen.m_SelectedStoryChapterPlayData == chapter;

    public void OnClickSlot(UI_ScrollViewTemplateMultipleSlot clickedSlot)
    {
        LatePresses.TakeAsOne();
        if (clickedSlot.Data is StoryCategoryPlayData category)
            ToggleCategory(category);
        else if (clickedSlot.Data is StoryChapterPlayData chapter)
            SelectChapter(chapter);
    }

    protected override void WhenStarted()
    {
        m_CategoryChaptercrollView.SetOnClickSlotDelegate(OnClickSlot);
        StoryChapterPlayData[] chapters = [.. Categories.SelectMany(static category => category.StoryChapterPlayDatas)];
        // A chapter with a reward to collect, its own or an episode's, goes before the first
        // chapter of the book.
        var waiting = chapters.FirstOrDefault(static chapter => chapter.CanReceiveChapterReward || chapter.CanReceiveEpisodeReward);
        if ((waiting ?? chapters.FirstOrDefault()) is not { } first)
        {
            m_EpisodeView.SetActiveObject(false);
            return;
        }

        // Opened before selecting, so that the chapter has a row by the time SelectChapter scrolls
        // to it.
        ToggleCategory(StoryManager.instance.GetStoryCategoryPlayData(first.CategoryIndex)!);
        SelectChapter(first);
    }

    private void ToggleCategory(StoryCategoryPlayData category)
    {
        // Remove returns true for a category that was open, so this one call folds it and also
        // tells that it must not be added again.
        var opens = !m_OpenedStoryCategoryPlayDatas.Remove(category);
        if (opens)
            m_OpenedStoryCategoryPlayDatas.Add(category);

        m_CategoryChaptercrollView.SetDataSource(Categories.SelectMany(RowsOf));
        // The last row is the last chapter of an open category, or the category itself once it is
        // folded.
        m_CategoryChaptercrollView.Ensure(category, RowsOf(category).Last(), fitToMin: opens, fitToMax: opens);
    }

    private IEnumerable<object> RowsOf(StoryCategoryPlayData category) =>
        m_OpenedStoryCategoryPlayDatas.Contains(category) ? [category, .. category.StoryChapterPlayDatas] : [category];

    private void SelectChapter(StoryChapterPlayData chapter)
    {
        if (chapter == m_SelectedStoryChapterPlayData)
            return;

        // The new mark goes when a chapter is left, not when it is picked, and it stays if the
        // chapter has no slot at that moment.
        if (m_SelectedStoryChapterPlayData is { } left && m_CategoryChaptercrollView.GetSlot(left).Exists())
            IndicatorManager.StoryIndicatorInformation.RemoveChapterNewIndicator(left);
        m_SelectedStoryChapterPlayData = chapter;
        m_CategoryChaptercrollView.UpdateRect(true);
        m_CategoryChaptercrollView.Ensure(chapter, fitToMin: false, fitToMax: false);
        m_EpisodeView.UpdateView(chapter);
    }
}
