using Engine;
using Difficulty = QuestManager.QuestDifficultyLevel;

/// <summary>The boss that the player is to fight, how he measures up to it, what it gives, and the way there.</summary>
public sealed class UI_BossAppear_Popup : UIPopup
{
    public Label m_TitleBarText;
    public Button m_MoveButton;
    public Image m_BossPortraitIconImage;
    public UI_ScrollViewTemplate m_RewardItemScrollView;
    public Label m_MinAttackPointText;
    public Label m_MinDefencePointText;
    public Label m_MinAttributeAttackPointText;
    public SceneObject m_AttributeIconObject;
    public Image m_AttributeIconImage;

    private static FieldManager Field => FieldManager.instance;

    public override void OnAwake()
    {
        if (Field.CurrentFieldBossOpen is not { } opening)
            return;

        if (FieldBossRuleDataTable.instance.GetItemFromPool(opening.HostileFieldBossRuleIndex) is { } rule)
        {
            m_BossPortraitIconImage.Color = Color.White;
            GameResourceManager.instance.GetSpriteFromPoolAsync(rule.BossPortraitIcon, m_BossPortraitIconImage);
        }
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        if (MonsterDataTable.instance.GetItemFromPool(opening.HostileFieldBossID) is { IsNotNull: true } boss)
            Compare(character, boss);
        var rewards = FieldBossRewardDataTable.instance.GetItemsByBossIndex(opening.HostileFieldBossID) ?? [];
        m_RewardItemScrollView.SetData(rewards.Select(row => RewardItem.CreateRewardItem(row.RewardInformation, character.CharacterTableIndex)));
    }

    public void OnClickMove()
    {
        if (Field.CurrentFieldBossOpen is not { } opening)
            return;

        if (Field.IsPlayerStayInFieldBossOpenScene && (!LivingObject.IsNullOrDie(Field.FieldBoss) || Field.ShouldPendingCheckFieldBossExists))
        {
            Field.StartNavigationToFieldBoss();
            Close();
        }
        else if (!Field.IsPlayerStayInFieldBossOpenScene || opening.RewardGrade == FieldBossRewardGrade.NONE)
        {
            // On another channel it may still be alive.
            Field.AskToMoveFieldBossScene();
        }
    }

    /// <summary>Shows the least that is advised; the colour tells how the player compares.</summary>
    private static void SetMinPointText(Label text, int point, int minPoint, int maxPoint)
    {
        text.Color = QuestManager.instance.GetDifficultyTextColor(point < minPoint ? Difficulty.Hard : point <= maxPoint ? Difficulty.Normal : Difficulty.Easy);
        text.Text = StringUtil.StringThousandsSeperate(minPoint);
    }

    private void Compare(CharacterObjectData character, MonsterDataRecordBlock.Handle boss)
    {
        m_TitleBarText.Text = TextDataTable.instance.GetTextFormat(TextEnum.FIELD_BOSS_UI_TITLE_01, boss.Name);
        character.CalcStatusCurrent();
        SetMinPointText(m_MinAttackPointText, character.TotalAttack, boss.OptimalAttackLower, boss.OptimalAttackUpper);
        SetMinPointText(m_MinDefencePointText, character.TotalDefence, boss.OptimalDefenceLower, boss.OptimalDefenceUpper);
        SetMinPointText(
            m_MinAttributeAttackPointText, (int)character.GetAttributeStats(boss.AttributeOptionType), boss.AttributeOptimalAtkLower, boss.AttributeOptimalAtkUpper);

        m_AttributeIconObject.Active = boss.AttributeOptionType != 0;
        if (m_AttributeIconObject.Active)
            m_AttributeIconImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(boss.AttributeIcon);
    }
}
