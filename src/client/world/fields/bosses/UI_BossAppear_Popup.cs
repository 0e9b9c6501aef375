/*
 * Fills the popup once, in OnAwake, from the current opening: the portrait, the advised strength
 * against that of the selected character, and the list of rewards, whose rows BossRewardRow draws.
 * Without an opening nothing is filled, and without a character only the portrait is. OnClickMove
 * reads the opening again, since it may have ended by then, and either leads to the boss or asks
 * to change the scene.
 */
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
        m_RewardItemScrollView.SetData(FieldBossRewardDataTable.instance.GetItemsByBossIndex(opening.HostileFieldBossID) ?? []);
    }

    public void OnClickMove()
    {
        if (Field.CurrentFieldBossOpen is not { } opening)
            return;

        // From afar nobody sees it.
        var isFought = opening.RewardGrade != FieldBossRewardGrade.NONE;
        // A boss in sight is gone when it is dead. One out of sight counts as gone only if the
        // player has a reward grade and no check for its existence is pending; with grade NONE it
        // is taken to be there.
        var isGone = Field.FieldBoss is var boss && boss.Exists() ? boss.IsDie() : isFought && !Field.ShouldPendingCheckFieldBossExists;
        // In the scene the player is led to a boss that is not gone. If it is gone and he has a
        // grade, the click does nothing; with grade NONE he is asked to move, as he is from any
        // other scene.
        if (Field.IsPlayerStayInFieldBossOpenScene && !isGone)
        {
            Field.StartNavigationToFieldBoss();
            Close();
        }
        else if (!Field.IsPlayerStayInFieldBossOpenScene || !isFought)
        {
            // On another channel it may still be alive.
            Field.AskToMoveFieldBossScene();
        }
    }

    /// <summary>Shows the least that is advised; the colour tells how the player compares.</summary>
    private static void SetMinPointText(Label text, int point, int minPoint, int maxPoint)
    {
        // Both bounds belong to Normal: with 1000 and 1500, 999 is Hard, 1000 and 1500 are Normal,
        // and 1501 is Easy.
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

        // Type 0 hides the icon and spares the sprite lookup, yet the attribute figure above is
        // still written.
        m_AttributeIconObject.Active = boss.AttributeOptionType != 0;
        if (m_AttributeIconObject.Active)
            m_AttributeIconImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(boss.AttributeIcon);
    }
}

/// <summary>What one grade gives.</summary>
public sealed class BossRewardRow : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolderReward;
    public Image m_GradeImage;

    public override void UpdateView(object? data, bool isSelected)
    {
        var row = (FieldBossRewardData)data!;
        // Needs a selected character; the popup sets the list's data only after it has found one.
        m_ItemSlotHolderReward.UpdateView(RewardItem.CreateRewardItem(row.RewardInformation, CharacterManager.instance.GetSelectedCharacterObjectData()!.CharacterTableIndex));
        m_GradeImage.Sprite = GameResourceManager.instance.GetSpriteFromPool($"Icon_PartyRaid_Reward_{row.RewardGrade}");
    }

    /// <summary>
    /// The handler takes the item from its argument, so it need not change when the slot is given
    /// another row.
    /// </summary>
    protected override void WhenStarted() => m_ItemSlotHolderReward.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
}
