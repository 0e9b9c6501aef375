/*
 * Lists rewards in a popup that is opened through Show, which creates the window and then fills it
 * with UpdateView.
 */
using Engine;

/// <summary>What a tutorial has given.</summary>
public sealed class UI_Tutorial_Reward : UIPopup, INotice
{
    [Rows(typeof(UI_ItemSlotHolder))] public UI_ScrollViewTemplate m_ListViewReward;
    public Button m_ButtonOk;

    /// <summary>Says that some of it went to the mailbox.</summary>
    public Label m_TextMessage;

    public static UI_Tutorial_Reward Show(List<RewardItem> rewards, bool isMailed)
    {
        var window = UIManager.instance.New<UI_Tutorial_Reward>();
        window.UpdateView(rewards, isMailed);
        return window;
    }

    public override void OnAwake()
    {
        m_ButtonOk.OnClick.Add(Close);
        // The rows come from a list of RewardItem, so the cast finds one; any other row type would
        // pass null on.
        m_ListViewReward.SetOnClickSlot(static (_, reward) => UI_RewardPopupUtility.ShowPopup(reward as RewardItem, 0, enableLinkToContents: true, null));
    }

    public void UpdateView(List<RewardItem> rewardInfos, bool mainRewardIsSentToMail)
    {
        m_ListViewReward.SetData(rewardInfos);
        // Set both ways, so a later call with false hides the label again.
        m_TextMessage.Owner.Active = mainRewardIsSentToMail;
    }
}
