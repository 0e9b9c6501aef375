/*
 * Offers two prompts. CheckReviewQuestGroup opens the review for groups listed in the client
 * configuration, which it loads at the first call that gets that far; CheckMoveToAwakenPage asks
 * whether to open the awakening page, unless an awakening quest is accepted or UI_Awaken already
 * exists.
 */
using Engine;

// What the player may be asked after a reward: to rate the game, and to awaken.
public sealed partial class QuestManager
{
    private readonly HashSet<int> m_ReviewQuestGroupList = [];
    private bool m_ReviewInit;

    public void CheckReviewQuestGroup(int groupIndex)
    {
        if (Configuration.ReviewShowed)
            return;
        if (!UtilCode.CanOpenReview())
        {
            // Stored as shown, so that later calls return at once where no review can be opened.
            Configuration.ReviewShowed = true;
            return;
        }

        if (!m_ReviewInit)
            InitReviewQuestGroup();
        if (IsReviewQuestGroup(groupIndex))
            UtilCode.OpenReview();
    }

    public void InitReviewQuestGroup()
    {
        m_ReviewInit = true;
        m_ReviewQuestGroupList.UnionWith(ConfiguredIndexes(ClientConfigData.Keys.AppReviewPopup));
    }

    public bool IsReviewQuestGroup(int groupIndex) => m_ReviewQuestGroupList.Contains(groupIndex);

    public void CheckMoveToAwakenPage()
    {
        if (!Player.Exists() || IsAcceptedAwakenQuestGroup() || UIManager.instance.Get<UI_Awaken>().Exists())
            return;

        var next = CharacterDataTable.instance.GetCharacterDataTree(Player.CharacterData.CharacterTableIndex)?.GetLeapCharDataTress(false, AwakenGrade.InvalidGrade);
        // One job that can awaken is enough. Without a list of next jobs the comparison with true
        // fails, and nothing is asked.
        if (next?.Exists(static job => CharacterAwakenDataTable.instance.GetItemFromPool(job.CharacterIndex)?.GetAwakenJobState() == AwakenJobState.CanAwakening) == true)
            UI_BMessageBox.ShowOkCancel(TextEnum.AWAKEN_SYSTEM_MSG_05).OnOK = static () => UIManager.instance.PageController.Open<UIPage_Awaken>();
    }
}
