/*
 * Fills the small panels for the field boss grade, the genocide dungeon, the grow assignment and
 * the score. SetUpHostedPanels decides at awake which of them the scene shows; after that, squad,
 * tab and content-limit changes call the single update methods again. UpdateGenocideDungeonInfo
 * passes its figures through ShowGenocideReward and ShowGenocideTier to the labels and the gauge.
 * The last drawn grade and the last reward order are remembered, so that the sprite is fetched and
 * the effect played only on a change.
 */
using Engine;

// The small panels of particular contents that stand beside the tabs.
public sealed partial class UI_QuestPartyList
{
    private const int FullGauge = 100;

    public SceneObject m_FieldBossGrade;
    public Image m_FieldBossGradeImage;
    public UI_DailyDungeonWave m_uiDailyDungeonWave;
    [Optional] public UI_GrowAssignmentInGame? m_UIGrowAssignmentInGame;
    public Label m_text_score;

    public SceneObject m_GencideDungeonReward;
    public SceneObject m_GencideDungeonKill;
    public SceneObject m_GencideDungeonScore;
    public SceneObject m_GencideDungeonFloor;
    public Clip m_GencideDungeonRewardEffect;
    public UI_ItemSlotHolder m_GencideDungeonRewardSlot;
    public UI_Gauge m_GencideDungeonRewardGauge;
    public Label m_GencideDungeonCurrentRewardText;
    public Label m_GencideDungeonNextRewardText;
    public Label m_GencideDungeonKillText;
    public Label m_GencideDungeonScoreText;
    public Label m_GencideDungeonFloorText;

    /// <summary>
    /// Also takes NONE, so a grade that returns after a pause has its sprite fetched again.
    /// </summary>
    private FieldBossRewardGrade m_DrawnFieldBossRewardGrade;
    /// <summary>
    /// Starts at 1, so entering at the first tier plays no effect, while a first reading of tier 3
    /// does.
    /// </summary>
    private int m_GencideDungeonCurrentRewardOrder = 1;

    public UI_DailyDungeonWave UIDailyDungeonWave => m_uiDailyDungeonWave;
    public UI_GrowAssignmentInGame? UIGrowAssignmentInGame => m_UIGrowAssignmentInGame;

    private static TextDataTable Texts => TextDataTable.instance;

    /// <summary>
    /// Changes only the text; whether the label is seen is settled by the scene in
    /// SetUpHostedPanels.
    /// </summary>
    public void SetScore(long score) => m_text_score.Text = Texts.GetTextFormat(TextEnum.UI_QuestPartyList_15000178, score);

    public void UpdateFieldBossRewardGrade()
    {
        // Outside a fight, or without a current opening, the grade is NONE, which hides both the
        // frame and the image.
        var grade = IsFightingFieldBoss && FieldManager.instance.CurrentFieldBossOpen is { } opening ? opening.RewardGrade : FieldBossRewardGrade.NONE;
        m_FieldBossGrade.Active = m_FieldBossGradeImage.Owner.Active = grade != FieldBossRewardGrade.NONE;
        if (grade != FieldBossRewardGrade.NONE && grade != m_DrawnFieldBossRewardGrade)
            m_FieldBossGradeImage.Sprite = GameResourceManager.instance.GetSpriteFromPool($"Icon_PartyRaid_Reward_{grade}");
        m_DrawnFieldBossRewardGrade = grade;
    }

    public void UpdateGenocideDungeonInfo()
    {
        ShowGenocidePanel(true);
        var (dungeons, character) = (IndunManager.instance, CharacterManager.instance.GetSelectedCharacterObjectData());
        // Without a selected character the lookup uses number 0.
        var hasStats = dungeons.GenocideDungeonGetStat(character?.CharacterNumber ?? 0, out var stats);
        // Attack and defence buffs added together; the recommendation text is chosen by this sum
        // and the map. It is 0 when there are no stats or no character.
        var strength = hasStats && character is not null ? character.TotalAttackBuff + character.TotalDefenseBuff : 0;
        m_GencideDungeonKillText.Text = Texts.GetTextFormat(TextEnum.UI_QuestPartyList_11100305, stats.killCount, stats.killBonusPoints);
        m_GencideDungeonScoreText.Text = Texts.GetTextFormat(TextEnum.UI_QuestPartyList_11100306, stats.totalPoints);
        m_GencideDungeonFloorText.Text = GenocideDungeonRecommendDataTable.instance.GetRecommendText(dungeons.RefMapIndex, strength);
        // Without stats the first tier is drawn with an empty gauge, 0 of 100, and the reward slot
        // and the effect are left alone.
        if (!hasStats)
            ShowGenocideTier(1, Texts.GetTextFormat(TextEnum.UI_QuestPartyList_11100340, 1), 0, FullGauge);
        else if (GenocideDungeonRewardDataTable.instance.GetCurrentRewardData(dungeons.RefMapIndex, stats.totalPoints) is { } tier)
            ShowGenocideReward(tier, stats.totalPoints);
    }

    /// <summary>
    /// Called at the end of OnAwake, after a tab may have been chosen, because the grow
    /// assignment's visibility depends on the current tab.
    /// </summary>
    private void SetUpHostedPanels()
    {
        m_text_score.Owner.Active = Scenes.IsEternalSanctumGuildScene();
        if (Scenes.IsGenocideDungeonScene())
            UpdateGenocideDungeonInfo();
        else
            ShowGenocidePanel(false);
        UpdateViewGrowAssignment();
        UpdateFieldBossRewardGrade();
    }

    private void UpdateViewGrowAssignment()
    {
        if (m_UIGrowAssignmentInGame.Exists())
        {
            // Needs all four: a field scene, the quest tab, unlocked content, and a table entry
            // for the current chapter, so a chapter index missing from the table hides the panel.
            m_UIGrowAssignmentInGame.SetActiveObject(Scenes.IsFieldScene() && m_CurrentTabType == TabType.Quest
                && !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.GROW_ASSIGNMENT, 0, 0)
                && GrowAssignmentDataTable.instance.ChapterDataDictionary.ContainsKey(UserDataStorage.GrowAssignmentInfo.CurrentChapterIndex));
        }
    }

    private void ShowGenocidePanel(bool isShown) =>
        m_GencideDungeonReward.Active = m_GencideDungeonKill.Active = m_GencideDungeonScore.Active = m_GencideDungeonFloor.Active = isShown;

    private void ShowGenocideReward(GenocideDungeonRewardData tier, int points)
    {
        // Compared before the new order is stored, so the effect plays once for a change of tier
        // and not at each gain of points.
        if (tier.RewardOrder != m_GencideDungeonCurrentRewardOrder)
            m_GencideDungeonRewardEffect.Play();
        m_GencideDungeonCurrentRewardOrder = tier.RewardOrder;

        // The gauge counts from this tier's score to the next one's. With tiers at 100 and 250,
        // 160 points show as 60 of 150. The last tier has no next row and shows a full gauge with
        // its own text.
        if (GenocideDungeonRewardDataTable.instance.GetNextRewardData(IndunManager.instance.RefMapIndex, tier.RewardOrder) is { } next)
            ShowGenocideTier(tier.RewardOrder, Texts.GetTextFormat(TextEnum.UI_QuestPartyList_11100340, tier.RewardOrder + 1), points - tier.RewardScore, next.RewardScore - tier.RewardScore);
        else
            ShowGenocideTier(tier.RewardOrder, Texts.GetText(TextEnum.UI_QuestPartyList_11100342), FullGauge, FullGauge);

        // If no item can be made from the row, the slot keeps what it showed before.
        if (RewardItem.CreateRewardItem(tier.RewardType, tier.RewardRefIndex, tier.RewardAmout, CharacterManager.instance.SelectedCharacterIndex.Value, false) is { } item)
            m_GencideDungeonRewardSlot.UpdateView(item);
    }

    private void ShowGenocideTier(int order, string next, int progress, int needed)
    {
        m_GencideDungeonCurrentRewardText.Text = Texts.GetTextFormat(TextEnum.UI_QuestPartyList_11100341, order);
        m_GencideDungeonNextRewardText.Text = next;
        m_GencideDungeonRewardGauge.Initialize(progress, needed);
    }
}
