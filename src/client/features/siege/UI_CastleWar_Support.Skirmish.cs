/*
 * Shows when the skirmish is fought, by how many and for how long, and opens the popups for entry
 * and rewards. The values are read at each use from SiegeSkirmishManager and from the rule row
 * that its opening names. A change of contents type switches the two buttons and runs UpdatePage,
 * which calls UpdatePage1 to write the labels. For the rewards, both sides are expanded into item
 * lists before the popup fills its two views.
 */
using Engine;
using static TextEnum;

// The skirmish of the realms: when it is fought, by how many and for what, and the way in.
public sealed partial class UI_CastleWar_Support
{
    private const int SecondsPerMinute = 60;

    public Label m_TextEnterTime, m_TextEnterNumber, m_TextPlayTime;

    /// <summary>The way in, and what stands in its place while there is no skirmish.</summary>
    public SceneObject m_BtnEnter, m_BtnDisable;

    private static SiegeSkirmishManager Skirmish => SiegeSkirmishManager.instance;
    private static bool IsOpen => Skirmish.ContentsType == E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH;
    /// <summary>
    /// Null while the manager has no skirmish time; OnClickReward then does nothing.
    /// </summary>
    private static SiegeSkirmishRuleData? Rule => Skirmish.SiegeSkirmishTime is { } opening ? SiegeSkirmishRuleDataTable.instance.Get(opening.RuleIndex) : null;

    public void OnClickEnter()
    {
        if (IsOpen)
            UIManager.instance.GetOrNew<UI_SiegeSkirmish_Enter>();
    }

    public void OnClickReward()
    {
        if (Rule is { } rule)
            UI_CastleWarResourcesReward_Popup.RewardPopupDetailFixUiOpen(
                new(rule.WinRewardType, rule.WinRewardRefIndex, rule.WinRewardAmount), new(rule.DefeatRewardType, rule.DefeatRewardRefIndex, rule.DefeatRewardAmount));
    }

    /// <summary>
    /// The argument is not read: IsOpen asks the manager again, so the buttons follow its state at
    /// this moment. WhenEnabled also calls this directly to set the first state.
    /// </summary>
    private void OnSiegeSkirmishContentsType(E_SIEGE_SKIRMISH_CONTENTS_TYPE contentsType)
    {
        (m_BtnEnter.Active, m_BtnDisable.Active) = (IsOpen, !IsOpen);
        UpdatePage();
    }

    private void UpdatePage1()
    {
        m_TextEnterTime.Text = Skirmish.SiegeSkirmishTime is { } opening ? FormattableString.Invariant($"{opening.TimeOpen:yyyy/MM/dd HH:mm} ~ {opening.TimeClose:yyyy/MM/dd HH:mm}") : "";
        // Only the time label is emptied without a rule; the other two keep their last text.
        if (Rule is not { } rule)
            return;
        m_TextEnterNumber.Text = $"{rule.PlayerCountMax} vs {rule.PlayerCountMax}";
        var (minutes, seconds) = (rule.PlaySkirmishTimeSec / SecondsPerMinute, rule.PlaySkirmishTimeSec % SecondsPerMinute);
        // Whole minutes take a ready text, the rest is put together from two units: 600 seconds
        // give 10 and 0, 90 give 1 and 30.
        m_TextPlayTime.Text = seconds == 0 ? Siege_OutGame_Message150.Text(minutes) : $"{minutes}{UTILCODE_MIN.Text()}{seconds}{UTILCODE_SEC.Text()}";
    }
}

/// <summary>What the winners and the losers of a skirmish get.</summary>
public sealed class UI_CastleWarResourcesReward_Popup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollViewTemplateWin, m_ScrollViewTemplateLose;

    public static void RewardPopupDetailFixUiOpen(RewardInformation win, RewardInformation defeat)
    {
        // A random reward with index 0 on either side keeps the whole popup closed, even if the
        // other side has something to show.
        if (win is { Type: E_REWARD_TYPE.REWARD_RANDOM, RefIndex: 0 } || defeat is { Type: E_REWARD_TYPE.REWARD_RANDOM, RefIndex: 0 })
            return;
        UIManager.instance.GetOrNew<UI_CastleWarResourcesReward_Popup>().Open(UI_RewardPopupUtility.Expand(win), UI_RewardPopupUtility.Expand(defeat));
    }

    public void Open(List<RewardItem> winRewards, List<RewardItem> defeatRewards)
    {
        Fill(m_ScrollViewTemplateWin, winRewards);
        Fill(m_ScrollViewTemplateLose, defeatRewards);
    }

    /// <summary>A link from the item's own popup takes this one away too.</summary>
    private void Fill(UI_ScrollViewTemplate view, List<RewardItem> rewards)
    {
        view.SetOnClickSlot((_, item) =>
        {
            UI_RewardPopupUtility.ShowPopup(item as RewardItem, 0, true, null);
            UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
        });
        view.SetData(rewards);
    }
}
