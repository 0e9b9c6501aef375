/*
 * Draws the category and chapter rows of the story book's list. The base class ties a row to the
 * red dots while it has data, and its UpdateView lets the subclass fill in the row through Show
 * and then sets the dots from DotsOf. The chapter row also listens to its own record, so progress
 * and unlocking redraw it. Rows can be given other data, so OnDataChanged has to detach from the
 * old before it attaches to the new.
 */
using Engine;

/// <summary>A row of the story book's list, with its red dots. It is drawn again whenever those change.</summary>
public abstract class StoryListSlot<T> : UI_ScrollViewTemplateMultipleSlot where T : class
{
    public Label m_TitleText;
    public SceneObject m_NewIndicator;
    public SceneObject m_AttentionIndicator;

    /// <summary>Kept, as the indicators go before the screens when the game ends.</summary>
    private StoryIndicatorInformation? m_dots;

    public override Type DataType => typeof(T);

    public override void OnDataChanged(object? oldData, object? newData)
    {
        // Removed from the instance that was kept, which may differ from the one that
        // IndicatorManager would give now. With null data the row ends up detached, and UpdateView
        // then does nothing.
        m_dots?.OnNeedToCheckNewIndicator.Remove(UpdateView);
        m_dots?.OnNeedToCheckAttentionIndicator.Remove(UpdateView);
        m_dots = newData is null ? null : IndicatorManager.StoryIndicatorInformation;
        m_dots?.OnNeedToCheckNewIndicator.Add(UpdateView);
        m_dots?.OnNeedToCheckAttentionIndicator.Add(UpdateView);
    }

    public override void UpdateView()
    {
        if (Data is not T record || m_dots is null)
            return;

        Show(record);
        var dots = DotsOf(record, m_dots);
        m_NewIndicator.Active = dots.HasFlag(IndicatorState.New);
        // New goes before Attention, so at most one of the two dots is visible even when both
        // flags are set.
        m_AttentionIndicator.Active = !m_NewIndicator.Active && dots.HasFlag(IndicatorState.Attention);
    }

    protected abstract void Show(T record);

    protected abstract IndicatorState DotsOf(T record, StoryIndicatorInformation dots);
}

public sealed class UI_Story_Category_Slot : StoryListSlot<StoryCategoryPlayData>
{
    private const string OPENED_BUTTON_SPRITE = "TripleBase_Down", CLOSED_BUTTON_SPRITE = "TripleBase_Up";

    public Image m_ButtonImage;

    protected override void Show(StoryCategoryPlayData record)
    {
        m_TitleText.Text = record.Name;
        // Whether a category is unfolded is known to UI_Story and not to the record, so UI_Story
        // has to cause a redraw when that changes.
        m_ButtonImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(UI_Story.IsOpenedCategory(record) ? OPENED_BUTTON_SPRITE : CLOSED_BUTTON_SPRITE);
    }

    protected override IndicatorState DotsOf(StoryCategoryPlayData record, StoryIndicatorInformation dots) => dots.GetStoryCategoryIndicatorState(record.Index);
}

public sealed class UI_Story_Chapter_Slot : StoryListSlot<StoryChapterPlayData>
{
    public SceneObject m_LockedMarkerObject;
    public SceneObject m_InProgressMarkerObject;
    public Label m_InProgressText;
    public SceneObject m_CompletedMarkerObject;
    public SceneObject m_SelectedMarkerObject;

    public override void OnDataChanged(object? oldData, object? newData)
    {
        base.OnDataChanged(oldData, newData);
        // Without this a reused row would still redraw for the chapter it showed before. The three
        // removals mirror the three additions below.
        if (oldData is StoryChapterPlayData before)
        {
            before.OnCompletedEpisodeCountChanged.Remove(OnChanged);
            before.OnChapterRewardReceived.Remove(OnChanged);
            before.OnLimitConditionChanged.Remove(OnChanged);
        }
        if (newData is StoryChapterPlayData chapter)
        {
            chapter.OnCompletedEpisodeCountChanged.Add(OnChanged);
            chapter.OnChapterRewardReceived.Add(OnChanged);
            chapter.OnLimitConditionChanged.Add(OnChanged);
        }
    }

    protected override void Show(StoryChapterPlayData record)
    {
        var isDone = record.IsAlreadyReceivedChapterReward;
        // A chapter whose reward was taken shows as completed even if conditions remain, so
        // exactly one of the three markers is active.
        var isLocked = !isDone && record.IsLimited;
        m_TitleText.Text = record.StoryChapterData.ChapterTitle;
        m_TitleText.Color = isDone ? StoryColors.Orange : isLocked ? StoryColors.Grey : StoryColors.Light;
        (m_CompletedMarkerObject.Active, m_LockedMarkerObject.Active, m_InProgressMarkerObject.Active) = (isDone, isLocked, !isDone && !isLocked);
        // Counts completed episodes, so one that was read but whose reward still waits is not
        // included: 3 read with 2 rewards taken out of 5 shows 2/5.
        m_InProgressText.Text = $"{record.CompletedEpisodeCount}/{record.TotalEpisodeCount}";
        m_SelectedMarkerObject.Active = UI_Story.IsSelectedChapter(record);
    }

    protected override IndicatorState DotsOf(StoryChapterPlayData record, StoryIndicatorInformation dots) => dots.GetStoryChapterIndicatorState(record.Index);

    /// <summary>
    /// Takes the base type so that one handler fits all three events, of which
    /// OnLimitConditionChanged passes a StoryLimitConditionData. The argument is not needed, as
    /// UpdateView reads Data.
    /// </summary>
    private void OnChanged(StoryLimitConditionData chapter) => UpdateView();
}

/// <summary>
/// Title colours for the chapter row: Orange when its reward was taken, Grey while locked, Light in
/// between.
/// </summary>
internal static class StoryColors
{
    public static readonly Color Orange = Extension.FromBytes(220, 150, 70, 255);
    public static readonly Color Grey = Extension.FromBytes(130, 130, 130, 255);
    public static readonly Color Light = Extension.FromBytes(220, 220, 220, 255);
}
