/*
 * Draws a RewardResultData and announces its news once. SetDataSource only stores the result and,
 * on a live panel, shows the messages; drawing waits for a call to UpdateView. The scroll view is
 * used when it is there, else the single slot, which shows the first entry.
 */
using Engine;

/// <summary>What the player has earned, on a result screen: a list of rewards or a single one, and the fixed gold and experience.</summary>
public sealed class RewardPanel : BComponent
{
    private const float MessageSeconds = 5;

    [Optional] public UI_ScrollViewTemplate? m_uiScrollView;
    [Optional] public UI_ItemSlotHolder? m_singleRewardSlot;
    [Optional] public Label? m_fixedCoinReward;
    [Optional] public Label? m_fixedExpReward;

    private RewardResultData? m_rewardResultData;
    /// <summary>
    /// Set with each new source and cleared once its messages are shown, so enabling the panel
    /// again doesn't repeat them.
    /// </summary>
    private bool m_hasNews;

    public Action<RewardItem>? onClickSlot { get; set; }

    /// <summary>
    /// Null without a source or with an empty list, as a comparison with null is false.
    /// </summary>
    private RewardItem? First => m_rewardResultData?.GetTotalCount() > 0 ? m_rewardResultData.GetData(0) as RewardItem : null;

    public void SetDataSource(RewardResultData? dataSource)
    {
        (m_rewardResultData, m_hasNews) = (dataSource, true);
        // On a panel that isn't live yet, the messages wait for WhenEnabled.
        if (IsLive)
            TellNews();
    }

    /// <summary>A screen that waits for its turn has the result already.</summary>
    protected override void WhenEnabled() => TellNews();

    /// <summary>What went to the mailbox, and what an event has added.</summary>
    private void TellNews()
    {
        if (!m_hasNews || m_rewardResultData is not { } dataSource)
            return;

        // Cleared only after the check for a source, so news is not used up while there is none.
        m_hasNews = false;
        if (dataSource.RewardToMailMessage is { Length: > 0 } mailed)
        {
            UI_SystemMessage.Show(mailed, playTime: MessageSeconds);
            ChatManager.instance.Recv_SC_ChatMessage_System(mailed);
        }
        foreach (var line in dataSource.RewardEventItemMessageList)
            UI_SystemMessage.Show(line, playTime: MessageSeconds);
    }

    public void UpdateView()
    {
        if (m_rewardResultData is not { } result)
            return;

        if (m_uiScrollView.Exists())
        {
            m_uiScrollView.SetDataSource(result);
            m_uiScrollView.UpdateRect(false);
        }
        else if (m_singleRewardSlot.Exists())
        {
            m_singleRewardSlot.UpdateView(First);
        }

        if (m_fixedCoinReward.Exists())
            m_fixedCoinReward.Text = StringUtil.StringThousandsSeperate(result.FixedCoin);
        if (m_fixedExpReward.Exists())
            m_fixedExpReward.Text = StringUtil.StringThousandsSeperate(result.FixedExp);
    }

    protected override void WhenStarted()
    {
        if (m_uiScrollView.Exists())
        {
            m_uiScrollView.Initialize();
            // Calls whatever onClickSlot holds at the time of the click, so it may be set after
            // the start.
            m_uiScrollView.SetOnClickSlot((_, entry) => onClickSlot?.Invoke((RewardItem)entry!));
        }
        else if (m_singleRewardSlot.Exists())
        {
            // First is read at the click, so the popup follows a later change of source.
            m_singleRewardSlot.AddOnClick(_ => UI_RewardPopupUtility.ShowPopup(First, 0, true, null));
        }
    }
}

/// <summary>A row of a <see cref="RewardPanel"/>.</summary>
public sealed class RewardItemSlot : ScrollViewSlot
{
    public UI_ItemSlotHolder m_itemSlot;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another kind leaves the slot as it was.
        if (data is RewardItem reward)
            m_itemSlot.UpdateView(reward);
    }

    protected override void WhenStarted() => m_itemSlot.AddOnClick(_ => RaiseClick());
}
