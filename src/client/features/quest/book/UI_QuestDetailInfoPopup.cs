/*
 * Draws one quest group against the stats of the selected character. SetQuestGroupData stores the
 * group and UpdateUI draws everything from it, so a change of season only has to call UpdateUI
 * again. The popup also enters itself in a list of the shared user data when it wakes and leaves
 * it when it is destroyed.
 */
using Engine;
using static QuestManager.UIRewardType;

/// <summary>A quest in detail: where it is, how hard it is for the character, and what it pays.</summary>
public sealed class UI_QuestDetailInfoPopup : UIPopup
{
    public Image m_mapImage, m_mapQuestMarker, m_mapIconImage, m_titleIconImage;
    public Label m_titleText, m_questCountText, m_DescText, m_TextDifficulty, m_TextRequiredPower, m_TextRequiredDefence;

    /// <summary>These two: for experience, gold and items.</summary>
    public Label[] m_rewardTextArray = [];
    public SceneObject[] m_rewardBonusImgArray = [];
    [Rows(typeof(UI_ItemSlotHolder))] public UI_ScrollViewTemplate m_rewardItemScrollView;

    private QuestGroupData? m_questGroupData;

    private static QuestManager Quests => QuestManager.instance;

    public override void OnAwake()
    {
        m_rewardItemScrollView.SetOnClickSlot(static (_, item) => QuestRewards.Explain(item as ItemClient));
        WhileAlive.Add(SeasonEventManager.instance.OnChangeeSeasonEventState, OnSeasonChanged);
        // The list outlives the popup, which is why WhenDestroyed must take it out again.
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
    }

    public void SetQuestGroupData(QuestGroupData questGroupData)
    {
        m_questGroupData = questGroupData;
        UpdateUI();
    }

    public void UpdateUI()
    {
        // A change of season can come before a group is set, so both are checked on each call and
        // the popup stays as it is if one is missing.
        if (m_questGroupData is not { } group || CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        ShowPlace(group);
        m_titleIconImage.Sprite = Quests.GetQuestTitleIcon(group.QuestType);
        (m_titleText.Text, m_titleText.Color) = (group.QuestGroupName, Quests.GetQuestTitleColor(group.QuestType));
        m_questCountText.Text = TextEnum.QuestManager_100419.Text(QuestLooks.StepCount(group));
        m_DescText.Text = group.QuestGroupDesc;

        QuestLooks.ShowDifficulty(m_TextDifficulty, group);
        ShowRequired(m_TextRequiredPower, character.TotalAttack, group.RequiredPowerMin, group.RequiredPowerMax);
        ShowRequired(m_TextRequiredDefence, character.TotalDefence, group.RequiredDefenceMin, group.RequiredDefenceMax);

        QuestLooks.ShowBonusMark(m_rewardBonusImgArray, group);
        // One bonus serves experience, gold, the item count and the item list, so the figures
        // shown agree with each other.
        var bonus = QuestBonus.Of(group);
        m_rewardTextArray[(int)Exp].Text = $"{QuestBonus.Raise(group.RewardExp, bonus.ExpRate):#,##0}";
        m_rewardTextArray[(int)Gold].Text = $"{QuestBonus.Raise(group.RewardCoin, bonus.GoldRate):#,##0}";
        m_rewardTextArray[(int)Item].Text = $"{RewardCount.Of(group, bonus)}";
        m_rewardItemScrollView.SetData(QuestRewards.Items(group, bonus));
    }

    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);

    /// <summary>
    /// Shows the upper requirement and how far the character is from it. With a max of 1500, an own
    /// value of 1200 gives "1,500 (-300)", 1800 gives "1,500 (+300)" and 1500 gives just "1,500".
    /// The lower bound only has a say in the colour.
    /// </summary>
    private static void ShowRequired(Label label, int own, int min, int max)
    {
        label.Text = own == max ? $"{max:#,##0}" : $"{max:#,##0} ({own - max:+#,##0;-#,##0})";
        label.Color = Quests.GetRequiredStatusColor(own, min, max);
    }

    private void OnSeasonChanged(SeasonEventServerData season) => UpdateUI();

    private void ShowPlace(QuestGroupData group)
    {
        // A quest whose map is not in the table borrows the picture of the scene the character is
        // in. That may be null as well, hence the null checks below.
        var map = SceneDataTable.instance.Get(group.RefMapIndex) ?? SceneManager.instance.CurrentScene;
        // The large map image is preferred; the world map icon stands in when there is none.
        m_mapImage.Sprite = DungeonLooks.SpriteOf(map?.MapImageName) ?? GameResourceManager.instance.GetSpriteFromPool(map?.WorldmapIconName ?? "");
        m_mapIconImage.Sprite = QuestLooks.MapIcon(group.RefMapIndex);
        m_mapQuestMarker.Sprite = Quests.GetQuestMapIcon(group.QuestType);
        // A place of (0, 0) means that the quest has no spot on the map. One zero alone is a real
        // place: (0, 40) still shows the marker.
        m_mapQuestMarker.ShowIf(m_mapQuestMarker.Sprite is not null && (group.WorldMapIconX, group.WorldMapIconY) != (0, 0));
        m_mapQuestMarker.Box.Place = new(group.WorldMapIconX, group.WorldMapIconY);
    }
}
