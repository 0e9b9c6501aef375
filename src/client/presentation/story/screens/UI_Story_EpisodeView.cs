/*
 * Fills the panel of one chapter and keeps it current while that chapter changes. UpdateView moves
 * the event subscriptions to the given chapter, then sets the titles, the reward and the limit
 * conditions, and fills the episode list only if the chapter is not limited. The condition view
 * and the episode list take turns: whenever the former reports that it was shown or hidden, the
 * latter does the opposite. A click on an episode either asks StoryManager to act or shows what
 * the episode waits for.
 */
using Engine;
using EpisodeState = StoryEpisodePlayData.EpisodeState;

/// <summary>The selected chapter: its reward, and its episodes or the conditions that lock it.</summary>
public sealed class UI_Story_EpisodeView : BComponent
{
    /// <summary>By episode; rows are reused, and each episode's rewards stay scrolled as they were.</summary>
    private static readonly Dictionary<int, float> s_RewardScrollPositions = [];

    private StoryChapterPlayData? m_StoryChapterPlayData;

    public Label m_SelectedCategoryText;
    public Label m_SelectedChapterText;
    public UI_RewardIcon m_ChapterRewardIcon;
    public SceneObject m_CanReceiveChapterRewardMarker;
    public SceneObject m_ChapterRewardReceiveEffect;
    public SceneObject m_ChapterRewardReceivedMarker;
    public UI_Story_LimitConditionView m_LimitConditionView;
    public SceneObject m_EpisodeScrollViewObject;
    public UI_ScrollViewTemplateMultiple m_EpisodeScrollView;

    /// <summary>
    /// An episode whose rewards were not scrolled since the last UpdateView gives 0, the start.
    /// </summary>
    public static float GetRewardScrollPosition(int episodeIndex) => s_RewardScrollPositions.GetValueOrDefault(episodeIndex);

    public static void SetRewardScrollPosition(int episodeIndex, float position) => s_RewardScrollPositions[episodeIndex] = position;

    public void UpdateView(StoryChapterPlayData chapter)
    {
        s_RewardScrollPositions.Clear();
        ListenTo(chapter);
        (m_SelectedCategoryText.Text, m_SelectedChapterText.Text) = (chapter.StoryChapterData.CategoryName, chapter.StoryChapterData.ChapterTitle);
        UpdateChapterReward(chapter);
        m_LimitConditionView.UpdateView(chapter);
        m_EpisodeScrollViewObject.Active = !chapter.IsLimited;
        if (chapter.IsLimited)
            return;

        m_EpisodeScrollView.SetDataSource(chapter.StoryEpisodePlayDatas);
        // The count serves as an index from zero: with 3 episodes completed it scrolls to index 3,
        // the fourth row.
        m_EpisodeScrollView.ScrollToDataIndex(chapter.CompletedEpisodeCount);
    }

    public void OnClickSlot(UI_ScrollViewTemplateMultipleSlot clickedSlot)
    {
        if (clickedSlot.Data is not StoryEpisodePlayData episode)
            return;

        switch (episode.State)
        {
            case EpisodeState.CanRead:
                StoryManager.instance.TryReadEpisode(episode.StoryEpisodeData, forceRead: false);
                break;
            case EpisodeState.CanReceiveReward:
                StoryManager.instance.TryReceiveEpisodeReward(episode.StoryEpisodeData);
                break;
            case EpisodeState.CanReplay:
                StoryManager.instance.ReplayStoryEpisode(episode.Index);
                break;
            default:
                // Locked episodes and those that can be forced open end up here. If the episode
                // has no open limit, the condition view stays hidden and the list remains.
                m_LimitConditionView.UpdateView(episode);
                break;
        }
    }

    public void OnClickReceiveChapterRewardButton()
    {
        // Checked again at the click, since the chapter may have changed or none may be set yet.
        if (m_StoryChapterPlayData is { CanReceiveChapterReward: true } chapter)
            StoryManager.instance.TryReceiveChapterReward(chapter.StoryChapterData);
    }

    protected override void WhenCreated()
    {
        m_EpisodeScrollView.SetOnClickSlotDelegate(OnClickSlot);
        // Closing an episode's conditions brings the list back through this handler; nothing else
        // has to restore it.
        m_LimitConditionView.OnActivate.Add(isShown => m_EpisodeScrollViewObject.Active = !isShown);
    }

    protected override void WhenDestroyed() => ListenTo(null);

    private void ListenTo(StoryChapterPlayData? chapter)
    {
        // The old handlers go first, even if the same chapter is set again; otherwise each refresh
        // would add one more call per event. Null only unsubscribes, as on destruction.
        m_StoryChapterPlayData?.OnCompletedEpisodeCountChanged.Remove(UpdateChapterReward);
        m_StoryChapterPlayData?.OnChapterRewardReceived.Remove(OnChapterRewardReceived);
        m_StoryChapterPlayData?.OnLimitConditionChanged.Remove(OnLimitConditionChanged);
        m_StoryChapterPlayData = chapter;
        chapter?.OnCompletedEpisodeCountChanged.Add(UpdateChapterReward);
        chapter?.OnChapterRewardReceived.Add(OnChapterRewardReceived);
        chapter?.OnLimitConditionChanged.Add(OnLimitConditionChanged);
    }

    private void OnLimitConditionChanged(StoryLimitConditionData changed)
    {
        // While the chapter is still limited, the condition view refreshes its own lines. Only
        // when the last limit falls is the whole panel rebuilt, which then fills the episode list.
        if (m_StoryChapterPlayData is { IsLimited: false } chapter)
            UpdateView(chapter);
    }

    private void OnChapterRewardReceived(StoryChapterPlayData chapter)
    {
        // It plays whenever it appears.
        m_ChapterRewardReceiveEffect.Active = false;
        m_ChapterRewardReceiveEffect.Active = true;
        UpdateChapterReward(chapter);
    }

    private void UpdateChapterReward(StoryChapterPlayData chapter)
    {
        var hero = CharacterManager.instance.SelectedCharacterIndex.Value;
        // The reward package is built for the selected character, so the icon is made anew at each
        // update.
        m_ChapterRewardIcon.UpdateView(RewardItem.CreateRewardItem(E_REWARD_TYPE.PACKAGE, chapter.StoryChapterData.RewardIndex, 1, hero, false), false);
        m_CanReceiveChapterRewardMarker.Active = chapter.CanReceiveChapterReward;
        m_ChapterRewardReceivedMarker.Active = chapter.IsAlreadyReceivedChapterReward;
    }
}
