/*
 * Turns dungeon rules, scenes and currencies into sprites, texts and colours on the controls that
 * callers hand in. Name lookups end in SpriteOf, which gives null for a missing name, and the
 * picture and icon methods turn that null into a plain colour or a hidden image. The methods for
 * needs build on ShowNeed, fed either with the character's own totals or with those of the
 * dungeon's preset. KeepDifficultyTabs stands apart: it rebuilds a tab control and returns the
 * difficulties in tab order, which callers use to get from a difficulty to its tab. No state is
 * kept between calls.
 */
using Engine;

/// <summary>What cards, rows and the entry screen show in the same way.</summary>
public static class DungeonLooks
{
    private static readonly Color NoPicture = new(45 / 255f, 45 / 255f, 45 / 255f);

    /// <summary>
    /// A null or empty name gives null without asking the pool, so callers can pass on a missing
    /// row's name through ?. unchecked.
    /// </summary>
    public static Sprite? SpriteOf(string? name) => string.IsNullOrEmpty(name) ? null : GameResourceManager.instance.GetSpriteFromPool(name);

    public static Sprite? IconOf(CurrencyType currency) => SpriteOf(CurrencyInfoDataTable.instance.GetCurrencyInfo(currency)?.IconName);

    public static RewardItem? ItemOf(int itemIndex, int amount = 1) => RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, itemIndex, amount, characterIndex: 0, isUnique: false);

    /// <summary>
    /// Goes through a reward item of amount 1 just to learn the icon's name; null when no item is
    /// created.
    /// </summary>
    public static Sprite? IconOfItem(int itemIndex) => SpriteOf(ItemOf(itemIndex)?.icon_name);

    public static AttributeInfoData? AttributeOf(IndunRuleData rule) => AttributeInfoDataTable.instance.GetItemFromPool((int)rule.attribute_type);

    public static void ShowPicture(Image image, SceneData scene)
    {
        // The word "Empty" in the scene data means no picture. The image then becomes a dark grey
        // field, and a real picture needs white again, or the grey of an earlier call would tint
        // it.
        image.Sprite = scene.WorldmapIconName == "Empty" ? null : SpriteOf(scene.WorldmapIconName);
        image.Color = image.Sprite is null ? NoPicture : Color.White;
    }

    /// <summary>Hides the image of an attribute that has no icon.</summary>
    public static void ShowIcon(Image image, AttributeInfoData? attribute)
    {
        image.Sprite = SpriteOf(attribute?.IconCircle);
        image.Enabled = image.Sprite is not null;
    }

    /// <summary>
    /// With three stars and a count of 2, the first two are on and the third is off. A count of 0
    /// turns them all off, and one above the length turns them all on. Each star is set either way,
    /// so nothing remains from an earlier dungeon.
    /// </summary>
    public static void ShowStars(SceneObject[] stars, int count)
    {
        for (var i = 0; i < stars.Length; i++)
            stars[i].Active = i < count;
    }

    /// <summary>The best result so far; without a star reward the stars' whole group is hidden.</summary>
    public static void ShowStars(SceneObject[] stars, IndunRuleData rule)
    {
        // The group is found as the parent of the first star, so the array needs at least one
        // element and the stars must share that parent.
        stars[0].Parent!.Active = rule.HasStarReward;
        // A dungeon without entry info counts as having no stars.
        ShowStars(stars, rule.ShowingEntryInfo?.MaxStars ?? 0);
    }

    /// <summary>The least that is asked, in the colour that says how the character compares.</summary>
    public static void ShowNeed(Label label, int has, int least, int most) =>
        (label.Text, label.Color) = (StringUtil.StringThousandsSeperate(least), QuestManager.instance.GetRequiredStatusColor(has, least, most));

    /// <summary>Empty without a group.</summary>
    public static void ShowNeeds(Label attackLabel, Label defenceLabel, int attack, int defence, QuestGroupData? group)
    {
        // Cleared before the test, so a label that showed a group before doesn't keep its numbers.
        attackLabel.Text = defenceLabel.Text = "";
        if (group is null)
            return;
        ShowNeed(attackLabel, attack, group.RequiredPowerMin, group.RequiredPowerMax);
        ShowNeed(defenceLabel, defence, group.RequiredDefenceMin, group.RequiredDefenceMax);
    }

    /// <summary>For the character as it stands.</summary>
    public static void ShowOwnNeeds(Label difficulty, Label attackLabel, Label defenceLabel, IndunRuleData? rule)
    {
        // Without a character both totals count as 0, and without a rule there is no group, which
        // leaves all three labels empty.
        var (attack, defence, group) = (DungeonAccess.Character?.TotalAttack ?? 0, DungeonAccess.Character?.TotalDefence ?? 0, rule?.RelatedQuestGroup);
        ShowNeeds(attackLabel, defenceLabel, attack, defence, group);
        difficulty.Text = "";
        if (group is not null)
            ShowDifficulty(difficulty, QuestManager.instance.GetQuestDifficultyLevel(attack, defence, group));
    }

    /// <summary>For the preset that is bound to the dungeon.</summary>
    public static void ShowPresetNeeds(Label difficulty, Label attackLabel, Label defenceLabel, IndunRuleData rule)
    {
        var (attack, defence) = ((int)rule.PresetStatus.totalAttackPoint, (int)rule.PresetStatus.totalDefencePoint);
        ShowNeeds(attackLabel, defenceLabel, attack, defence, rule.RelatedQuestGroup);
        // Unlike ShowOwnNeeds, this shows a difficulty even without a quest group, since the level
        // is worked out from the rule and its attribute attack as well.
        ShowDifficulty(difficulty, UtilCode.GetDungeonDifficultyLevel(attack, defence, rule.AttributeAttack, rule));
    }

    public static void ShowAttributeNeed(LocaleText title, Label need, IndunRuleData rule)
    {
        // Without a row for the attribute the title keeps its present key; the number below is
        // shown in either case.
        if (AttributeOf(rule) is { } attribute)
            title.LocaleKey = attribute.MinAttributeDmgTextIndex;
        ShowNeed(need, rule.AttributeAttack, rule.attribute_min, rule.attribute_max);
    }

    /// <summary>Keeps the tabs of the difficulties that have dungeons of that kind, each with its number as data.</summary>
    public static List<int> KeepDifficultyTabs(UI_TabControl tabs, IndunTypes type)
    {
        // Two counts run side by side: removal goes by difficulty - 1, while data goes by the
        // number kept so far. If difficulties 1 and 3 have dungeons and 2 has none, RemoveTabInfo
        // gets 1, the data is 1 at index 0 and 3 at index 1, and the result is [1, 3].
        List<int> kept = [];
        tabs.ClearData();
        for (var difficulty = 1; difficulty <= (int)E_DIFFICULTY.NUM_OF_DIFFICULTIES; difficulty++)
        {
            if (IndunRuleDataTable.instance.IsEmpty(difficulty, DungeonAccess.Realm, type))
            {
                tabs.RemoveTabInfo(difficulty - 1);
                continue;
            }

            tabs.AddData(kept.Count, difficulty);
            kept.Add(difficulty);
        }

        // Done once after the loop, when all removals and data are in place.
        tabs.Rebuild(force: true);
        return kept;
    }

    public static void ShowEventCurrencies() => UIManager.instance.uiGameSystemTopBar.currencyCollection!.UpdateCurrencyOrder(
        [CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.EventDungeonTicket]);

    public static void ShowDifficulty(Label label, QuestManager.QuestDifficultyLevel level) =>
        (label.Text, label.Color) = (QuestManager.instance.GetDifficultyText(level), QuestManager.instance.GetDifficultyTextColor(level));
}
