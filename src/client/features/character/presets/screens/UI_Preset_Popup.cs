/*
 * Compares a dungeon's requirements with the preset bound to it. UpdateView takes the map index,
 * finds the dungeon's rule and scene, and fills the title, the preset panel, the difficulty, the
 * picture and the required values. The index is kept, so that a new binding or newly loaded status
 * redraws the same dungeon. Showing the popup also asks PresetHandler to load the presets' data,
 * on which the comparison rests.
 */
using Engine;

/// <summary>What a dungeon asks for, held against the preset that is bound to it.</summary>
public sealed class UI_Preset_Popup : UIPopup
{
    private static readonly Color NoPictureColor = Color.FromRgb(0x2D2D2D);

    /// <summary>
    /// The dungeon last asked for; the event handlers pass it back to UpdateView.
    /// </summary>
    private int m_MapIndex;

    public Parts m_Data = new();

    public void UpdateView(int mapIndex)
    {
        // Stored before the lookups, so later events try the new map even if it was not found now.
        m_MapIndex = mapIndex;
        // Both rows are needed. If either is missing, what was drawn before stays.
        if (IndunRuleDataTable.instance.GetItemFromPool(mapIndex) is not { } rule || SceneDataTable.instance.Get(mapIndex) is not { } scene)
            return;

        m_Data.m_TitleName.Text = (rule.IndunType switch
        {
            IndunTypes.Party => TextEnum.UI_Preset_popup_2,
            IndunTypes.PartyRaid => TextEnum.UI_Preset_popup_3,
            IndunTypes.EternalSanctum_Single or IndunTypes.EternalSanctum_Guild => TextEnum.UI_Preset_popup_1,
            _ => TextEnum.UI_PRESET_MSG_01,
        }).Text();
        // The panel ignores UpdateView without a rule, so the rule goes first.
        m_Data.m_PresetTabPanel.SetIndunRuleData(rule);
        m_Data.m_PresetTabPanel.UpdateView();

        // The group comes from the scene here but from the rule inside the panel, so the two rows
        // must name the same group for the figures to belong to the preset shown there.
        var stats = PresetHandler.GetCachedPresetStatusList(PresetHandler.GetBindPreset(scene.PresetGroup).presetType);
        var (attack, defence, attributeAttack) = ((int)stats.totalAttackPoint, (int)stats.totalDefencePoint, stats.GetAttributeAttack(rule.attribute_type));
        // The difficulty weighs the three cached figures against the rule, so it changes with the
        // binding and not with what the character wears at the moment.
        var difficulty = UtilCode.GetDungeonDifficultyLevel(attack, defence, attributeAttack, rule);
        (m_Data.m_Difficulty.Text, m_Data.m_Difficulty.Color) = (QuestManager.instance.GetDifficultyText(difficulty), QuestManager.instance.GetDifficultyTextColor(difficulty));
        ShowDungeon(rule, scene);
        ShowRequirements(rule, attack, defence);
        ShowAttribute(rule, attributeAttack);
    }

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    protected override void WhenEnabled()
    {
        WhileShown.Add(PresetHandler.OnBindPresetUpdated, _ => UpdateView(m_MapIndex));
        WhileShown.Add(PresetHandler.OnCachePresetStatusUpdated, _ => UpdateView(m_MapIndex));
        // Requested after the subscriptions are made, so that a status update raised by the load
        // reaches UpdateView.
        PresetHandler.LoadAllPresetInfo(null);
    }

    /// <summary>
    /// The number is the requirement, while the colour rates the preset's own value. With a range
    /// of 1000 to 2000, shown 2000 and own 1500, the label reads 2000 in the colour for 1500 within
    /// that range.
    /// </summary>
    private static void ShowRequirement(Label label, int shown, int own, (int Min, int Max) range) =>
        (label.Text, label.Color) = (StringUtil.StringThousandsSeperate(shown), QuestManager.instance.GetRequiredStatusColor(own, range.Min, range.Max));

    private void ShowDungeon(IndunRuleData rule, SceneData scene)
    {
        // An empty name and the word Empty both mean no picture. The image then has no sprite and
        // a dark plain colour; with a sprite the tint must return to white, or the earlier dark
        // one would remain.
        var picture = scene.WorldmapIconName is "" or "Empty" ? null : GameResourceManager.instance.GetSpriteFromPool(scene.WorldmapIconName);
        (m_Data.m_Thumbnail.Sprite, m_Data.m_Thumbnail.Color) = (picture, picture is null ? NoPictureColor : Color.White);
        m_Data.m_DungeonTitle.Text = scene.SceneName;
        (m_Data.m_PartyMemberGameobject.Active, m_Data.m_TicketGameobject.Active) = (rule.IndunType == IndunTypes.PartyRaid, rule.IndunType == IndunTypes.Party);
        // Without a row in the party table the interpolated null gives an empty text.
        m_Data.m_PartyMemberValue.Text = $"{PartyRuleDataTable.instance.Get(m_MapIndex)?.StartUserNum}";
        m_Data.m_TicketValue.Text = StringUtil.StringThousandsSeperate(rule.TicketCountPerEnter);
    }

    /// <summary>Raids and towers name the least that will do, the others what makes them easy.</summary>
    private void ShowRequirements(IndunRuleData rule, int attack, int defence)
    {
        var (power, armor) = ((Min: rule.power_min, Max: rule.power_max), (Min: rule.defence_min, Max: rule.defence_max));
        // Realm 0 stands in when the account has none selected.
        var realm = (E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);
        // The quest's ranges replace both of the rule's, but only for dungeon types rated by
        // quests and only if a quest group is found for the realm. Otherwise the rule's ranges
        // stay.
        if (UtilCode.IsDungeonDifficultyCheckFromQuest(rule.IndunType) && QuestGroupDataTable.instance.Get(rule.GetQuestGroupIndexRelated(realm)) is { } quests)
            (power, armor) = ((quests.RequiredPowerMin, quests.RequiredPowerMax), (quests.RequiredDefenceMin, quests.RequiredDefenceMax));

        var showsLeast = rule.IndunType is IndunTypes.PartyRaid or IndunTypes.EternalSanctum_Single or IndunTypes.EternalSanctum_Guild;
        m_Data.m_AttackTitle.Text = (showsLeast ? TextEnum.UI_DungeonPartyRaid_1666 : TextEnum.UI_Dungeon_1576).Text();
        m_Data.m_DefenseTitle.Text = (showsLeast ? TextEnum.UI_DungeonPartyRaid_1667 : TextEnum.UI_Dungeon_1577).Text();
        // For a power range of 1000 to 2000 a party raid shows 1000 and a party dungeon 2000. The
        // whole range goes along in both cases, since the colour depends on it.
        ShowRequirement(m_Data.m_AttackValue, showsLeast ? power.Min : power.Max, attack, power);
        ShowRequirement(m_Data.m_DefenseValue, showsLeast ? armor.Min : armor.Max, defence, armor);
    }

    private void ShowAttribute(IndunRuleData rule, int attributeAttack)
    {
        var attribute = AttributeInfoDataTable.instance.GetItemFromPool((int)rule.attribute_type);
        // A missing row and an attribute type of 0 both mean that the dungeon has no attribute.
        // Its value and icon are hidden, and the texts are left as they were.
        m_Data.m_AttributeAttackGameobject.Active = m_Data.m_AttributeIcon.Owner.Active = attribute is { AttributeType: not 0 };
        if (attribute is not { AttributeType: not 0 })
            return;

        m_Data.m_AttributeAttackTitle.Text = ((TextEnum)attribute.MinAttributeDmgTextIndex).Text();
        ItemLooks.SetSprite(m_Data.m_AttributeIcon, attribute.IconCircle);
        // Shows the minimum for each kind of dungeon, unlike attack and defence.
        ShowRequirement(m_Data.m_AttributeAttackValue, rule.attribute_min, attributeAttack, (rule.attribute_min, rule.attribute_max));
    }

    [Record]
    public sealed class Parts
    {
        public UI_PresetTab_Panel m_PresetTabPanel;
        public Label m_TitleName, m_DungeonTitle, m_PartyMemberValue, m_TicketValue, m_Difficulty;
        public Label m_AttackTitle, m_AttackValue, m_DefenseTitle, m_DefenseValue, m_AttributeAttackTitle, m_AttributeAttackValue;
        public Image m_AttributeIcon, m_Thumbnail;
        public SceneObject m_PartyMemberGameobject, m_TicketGameobject, m_AttributeAttackGameobject;
    }
}
