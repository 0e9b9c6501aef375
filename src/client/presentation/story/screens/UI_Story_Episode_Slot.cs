/*
 * Draws one episode row from the state of its episode. The list reuses slots, so OnDataChanged
 * moves the state subscription along with the data, and Show sets the parts again both on
 * UpdateView and on each state change. The sideways scroll of the rewards is kept outside the
 * slot, in UI_Story_EpisodeView, and is put back when the rewards are filled.
 */
using System.Numerics;
using Engine;
using EpisodeState = StoryEpisodePlayData.EpisodeState;

/// <summary>An episode with its rewards and the one thing that can be done with it.</summary>
public sealed class UI_Story_Episode_Slot : UI_ScrollViewTemplateMultipleSlot
{
    public SceneObject m_LockObject;
    public SceneObject m_CantForceOpenLockObject;
    public SceneObject m_CanForceOpenLockObject;
    public Label m_LockText;
    public SceneObject m_TitleBlockObject;
    public Label m_TitleText;
    public Label m_DescriptionText;
    public UI_ScrollViewTemplate m_RewardScrollView;
    public SceneObject m_ReadButtonObject;
    public SceneObject m_RewardButtonObject;
    public SceneObject m_ReplayButtonObject;

    public override Type DataType => typeof(StoryEpisodePlayData);

    /// <summary>
    /// Without the removal, a reused slot would still be redrawn with its former episode whenever
    /// that one changes. The casts let null or other data pass without effect.
    /// </summary>
    public override void OnDataChanged(object? oldData, object? newData)
    {
        (oldData as StoryEpisodePlayData)?.OnStateChanged.Remove(Show);
        (newData as StoryEpisodePlayData)?.OnStateChanged.Add(Show);
    }

    public override void UpdateView()
    {
        if (Data is StoryEpisodePlayData episode)
            Show(episode);
    }

    protected override void WhenCreated() => m_RewardScrollView.Owner.Get<ScrollArea>()!.OnChange.Add(OnRewardsScrolled);

    private void Show(StoryEpisodePlayData episode)
    {
        var (row, state) = (episode.StoryEpisodeData, episode.State);
        (m_TitleText.Text, m_DescriptionText.Text) = (row.EpisodeTitle, row.EpisodeDescription);
        m_TitleText.Color = state == EpisodeState.CanReplay ? Color.White : StoryColors.Orange;
        m_TitleBlockObject.Active = m_RewardScrollView.Owner.Active = state != EpisodeState.Locked;

        // Compares by the order of EpisodeState, so the lock covers CanForceOpen and whatever is
        // declared with a lower value; reordering the enum changes what is locked here.
        m_LockObject.Active = state <= EpisodeState.CanForceOpen;
        m_CantForceOpenLockObject.Active = state == EpisodeState.Locked;
        m_CanForceOpenLockObject.Active = state == EpisodeState.CanForceOpen;
        m_LockText.Text = (episode.IsLimited ? TextEnum.UI_Story_8 : TextEnum.UI_Story_7).Text();

        m_ReadButtonObject.Active = state == EpisodeState.CanRead;
        m_RewardButtonObject.Active = state == EpisodeState.CanReceiveReward;
        m_ReplayButtonObject.Active = state == EpisodeState.CanReplay;
        // A locked episode has its reward list hidden above, so filling it is spared.
        if (state != EpisodeState.Locked)
            ShowRewards(row);
    }

    private void ShowRewards(StoryEpisodeData row)
    {
        // Read before SetData: if filling the list raises OnChange, OnRewardsScrolled stores a new
        // position and the old one would be lost.
        var position = UI_Story_EpisodeView.GetRewardScrollPosition(row.EpisodeIndex);
        var package = new RewardInformation(E_REWARD_TYPE.PACKAGE, row.RewardIndex, 1);
        m_RewardScrollView.SetData(RewardItem.CreateRewardItems(package, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true, sorting: true));
        m_RewardScrollView.NormalizedPosition = new(position, 0);
    }

    private void OnRewardsScrolled(Vector2 position)
    {
        if (Data is StoryEpisodePlayData episode)
            UI_Story_EpisodeView.SetRewardScrollPosition(episode.Index, position.X);
    }
}
