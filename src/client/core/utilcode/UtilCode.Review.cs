using Engine;

// Asks the player to rate the game. While he is at the store's page, his character does nothing by itself.
public static partial class UtilCode
{
    /// <summary>The game's page in the store. There is no store yet, so it is the server's own.</summary>
    private const string StorePage = "/pages/home";
    private const int NoReviewQuest = -1;

    private static bool m_ReviewOpened;
    private static LivingObject? m_ReviewTargeting;
    private static BattlePlayType m_ReviewBattlePlayType = BattlePlayType.Manual;
    private static int m_ReviewQuestListIndex = NoReviewQuest;

    public static bool CanOpenReview() => true;

    public static void OpenReview()
    {
        var question = UI_BMessageBox.ShowOkCancel(TextEnum.APP_REVIEW_TITLE, TextEnum.APP_REVIEW_MSG);
        question.SetOKCancelText(TextEnum.APP_REVIEW_OK.Text(), TextEnum.APP_REVIEW_LATER.Text());
        question.OnOK = static () =>
        {
            Platform.OpenAddress(ResolveWebAddress(StorePage));
            Configuration.ReviewShowed = m_ReviewOpened = true;
            SetReviewTargeting();
            SetReviewAutoBattle();
            SetReviewQuest();
        };
    }

    /// <summary>Back from the store's page: thanks the player who went there to rate the game.</summary>
    public static void CheckReviewBack()
    {
        if (!m_ReviewOpened)
            return;

        m_ReviewOpened = false;
        UI_BMessageBox.Show(TextEnum.APP_REVIEW_TITLE, TextEnum.APP_REVIEW_THX).WhenClosed(static _ =>
        {
            CheckReviewBackTargeting();
            CheckReviewBackAutoBattle();
            CheckReviewBackQuest();
        });
    }

    public static void SetReviewTargeting()
    {
        if (!PlayerController.TryGetCurrent(out var controller) || !controller.ManualTarget.Exists())
            return;
        m_ReviewTargeting = controller.ManualTarget;
        controller.ClearManualTarget();
    }

    /// <summary>The partly automatic ways of fighting go on.</summary>
    public static void SetReviewAutoBattle()
    {
        var playType = UserDataStorage.BattleInfo.PlayType;
        if (playType.Value == BattlePlayType.Auto)
            (m_ReviewBattlePlayType, playType.Value) = (BattlePlayType.Auto, BattlePlayType.Manual);
    }

    public static void SetReviewQuest()
    {
        if (QuestManager.instance.ClickAndGetActiveQuestListIndex() is not NoReviewQuest and var index)
            m_ReviewQuestListIndex = index;
    }

    /// <summary>A target that the player has chosen since is kept.</summary>
    public static void CheckReviewBackTargeting()
    {
        if (!m_ReviewTargeting.Exists() || !PlayerController.TryGetCurrent(out var controller) || controller.ManualTarget.Exists())
            return;
        controller.ManualTargeting(m_ReviewTargeting);
        controller.UpdateTopGaugeUI();
        m_ReviewTargeting = null;
    }

    public static void CheckReviewBackAutoBattle()
    {
        if (m_ReviewBattlePlayType != BattlePlayType.Manual)
            (UserDataStorage.BattleInfo.PlayType.Value, m_ReviewBattlePlayType) = (m_ReviewBattlePlayType, BattlePlayType.Manual);
    }

    public static void CheckReviewBackQuest()
    {
        if (m_ReviewQuestListIndex == NoReviewQuest)
            return;
        QuestManager.instance.ClickQuestByListIndex(m_ReviewQuestListIndex);
        m_ReviewQuestListIndex = NoReviewQuest;
    }
}
