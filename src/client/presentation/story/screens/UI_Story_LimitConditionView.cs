/*
 * Lists the conditions of one limited chapter or episode and hides itself once they no longer
 * limit it. Both UpdateView methods set the guide text and buttons, then hand over to Show, which
 * subscribes to the record, sets the visibility, tells the OnActivate listeners and fills the
 * lines. Show is also the handler of the record's change event, so each change runs the same path
 * again.
 */
using Engine;

/// <summary>What a chapter or an episode waits for. It is shown for as long as that is locked.</summary>
public sealed class UI_Story_LimitConditionView : BComponent
{
    private StoryLimitConditionData? m_StoryLimitConditionData;

    public Label m_GuideText;
    public UI_Story_LimitConditionViewItem[] m_LimitConditionViewItems = [];
    public SceneObject m_CloseButtonObject;
    public SceneObject m_ForceOpenButtonObject;
    public UI_CurrencyIcon m_ForceReadPriceImage;
    public Label m_ForceReadPriceText;

    /// <summary>It was shown or hidden.</summary>
    public XAction<bool> OnActivate { get; } = new();

    public void UpdateView(StoryChapterPlayData chapter)
    {
        m_GuideText.Text = TextEnum.UI_Story_9.Text();
        // A chapter's conditions cannot be closed or bought off; both buttons belong to episodes.
        m_CloseButtonObject.Active = m_ForceOpenButtonObject.Active = false;
        Show(chapter);
    }

    public void UpdateView(StoryEpisodePlayData episode)
    {
        m_GuideText.Text = TextEnum.UI_Story_10.Text();
        (m_CloseButtonObject.Active, m_ForceOpenButtonObject.Active) = (true, false);
        // The positional pattern also fails on a null price, so the button needs both the state
        // and a price.
        if (episode is { State: StoryEpisodePlayData.EpisodeState.CanForceOpen, StoryEpisodeData.ForceOpenPrice: var (currency, price) })
        {
            m_ForceOpenButtonObject.Active = true;
            m_ForceReadPriceImage.IconType = currency;
            m_ForceReadPriceText.Text = StringUtil.StringThousandsSeperate(price);
        }
        Show(episode);
    }

    /// <summary>
    /// Null unsubscribes, hides the view and tells the listeners false, which lets the episode list
    /// return.
    /// </summary>
    public void OnClickClose() => Show(null);

    public void OnClickForceRead()
    {
        // The record may also be a chapter, for which nothing happens.
        if (m_StoryLimitConditionData is StoryEpisodePlayData episode)
            StoryManager.instance.TryReadEpisode(episode.StoryEpisodeData, forceRead: true);
    }

    protected override void WhenDestroyed() => ListenTo(null);

    private void ListenTo(StoryLimitConditionData? record)
    {
        m_StoryLimitConditionData?.OnLimitConditionChanged.Remove(Show);
        m_StoryLimitConditionData = record;
        record?.OnLimitConditionChanged.Add(Show);
    }

    private void Show(StoryLimitConditionData? record)
    {
        // A record that is no longer limited counts as none, so the view drops its subscription
        // and hides in the same call that reports the change.
        ListenTo(record is { IsLimited: true } ? record : null);
        Owner.Active = m_StoryLimitConditionData is not null;
        OnActivate.DoEach(Owner.Active);
        if (m_StoryLimitConditionData is not { } locked)
            return;

        // The number of lines is fixed: with 3 lines and 2 conditions the third is hidden, and
        // conditions beyond the last line are not shown.
        foreach (var (place, line) in m_LimitConditionViewItems.Index())
        {
            var condition = locked.LimitConditionDatas.ElementAtOrDefault(place);
            line.SetActiveObject(condition is not null);
            if (condition is not null)
                line.UpdateView(condition, locked.IsCompletedLimitCondition(condition));
        }
    }
}

/// <summary>
/// Shows one condition, in orange with a marker once completed and in white before; a hidden
/// condition keeps its text secret until it is completed.
/// </summary>
public sealed class UI_Story_LimitConditionViewItem : BComponent
{
    private const string HiddenCondition = "???";

    public Image m_FrameImage;
    public Label m_LimitConditionDescriptionText;
    public SceneObject m_CompletedMarkerObject;

    public void UpdateView(LimitConditionData limitConditionData, bool isCompleted)
    {
        var tint = isCompleted ? StoryColors.Orange : Color.White;
        m_LimitConditionDescriptionText.Text = limitConditionData.Hidden && !isCompleted ? HiddenCondition : limitConditionData.Description;
        m_LimitConditionDescriptionText.Color = tint.WithAlpha(140 / 255f);
        m_FrameImage.Color = tint.WithAlpha((isCompleted ? 207 : 204) / 255f);
        m_CompletedMarkerObject.Active = isCompleted;
    }
}
