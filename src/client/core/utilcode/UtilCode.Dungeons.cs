/*
 * Rates a dungeon by comparing the player's points with ranges, and remembers the chosen attribute
 * in the preferences. The rating takes the ranges from the dungeon's rule or, for some types,
 * leaves attack and defence to the quest group, and lets the hardest result win. Saving and
 * loading an attribute build their key with the same method, so they meet only for the same type,
 * character and, for a party raid, day. Small checks on scenes and the action that ends an NPC's
 * conversation stand beside these.
 */
using Engine;
using Difficulty = QuestManager.QuestDifficultyLevel;

// How hard a dungeon is for the player, and which attribute he chose last on its screen.
public static partial class UtilCode
{
    public static bool IsDungeonDifficultyCheckFromQuest(IndunTypes indunType) => indunType is IndunTypes.Single or IndunTypes.Party or IndunTypes.PartyRaid;

    /// <summary>
    /// Both limits belong to Normal: with 100 to 200, 99 is Hard, 100 and 200 are Normal, and 201
    /// is Easy.
    /// </summary>
    public static Difficulty GetDifficultyLevel(float point, float minPoint, float maxPoint) =>
        point < minPoint ? Difficulty.Hard : point <= maxPoint ? Difficulty.Normal : Difficulty.Easy;

    /// <summary>The hardest of what attack, defence and the dungeon's attribute say.</summary>
    public static Difficulty GetDungeonDifficultyLevel(float attackPoint, float defencePoint, float attributeAttackPoint, IndunRuleData? indunRuleData)
    {
        if (indunRuleData is not { } rule)
            return Difficulty.Hard;

        // Single, party and party raid dungeons are rated through their quest group, the others by
        // the power and defence ranges of the rule.
        var level = IsDungeonDifficultyCheckFromQuest(rule.IndunType)
            ? GetQuestDifficultyLevel(attackPoint, defencePoint, rule)
            : Harder(GetDifficultyLevel(attackPoint, rule.power_min, rule.power_max), GetDifficultyLevel(defencePoint, rule.defence_min, rule.defence_max));
        // Events and dungeons without an attribute ignore the attribute points; otherwise these
        // can only make the level harder, never easier.
        return rule.IsEvent || rule.attribute_type == E_ATTRIBUTE_OPTION_TYPE.NONE
            ? level
            : Harder(level, GetDifficultyLevel(attributeAttackPoint, rule.attribute_min, rule.attribute_max));

        // Compares the enum's numbers, so it depends on harder levels having larger ones.
        static Difficulty Harder(Difficulty one, Difficulty other) => one > other ? one : other;
    }

    public static string GetIndunAttributeTypeKeyName(IndunTypes indunType, DayOfWeek dayOfWeek)
    {
        // The key is what saved choices are found by, so a change to its text loses them. A party
        // raid on Monday for character 7 gives "LastSelectAttributeKey_PartyRaid_Monday_7". Both
        // EternalSanctum types share one choice, and types not listed share the plain key.
        var key = "LastSelectAttributeKey" + indunType switch
        {
            IndunTypes.EternalSanctum_Single or IndunTypes.EternalSanctum_Guild => "_EternalSanctum",
            IndunTypes.PartyRaid => $"_PartyRaid_{dayOfWeek}",
            IndunTypes.Party => "_Party",
            _ => "",
        };
        // While no character is selected, the key carries no number and the choice belongs to none
        // of them.
        return CharacterManager.instance.GetSelectedCharacterObjectData() is { } character ? $"{key}_{character.CharacterNumber}" : key;
    }

    public static void SaveIndunLastSelectedAttributeType(IndunTypes indunType, E_ATTRIBUTE_OPTION_TYPE attributeType, DayOfWeek dayOfWeek) =>
        Preferences.Set(GetIndunAttributeTypeKeyName(indunType, dayOfWeek), (int)attributeType);

    /// <summary>
    /// The key must be asked for with the same type and day as when saving; the day matters only
    /// for a party raid.
    /// </summary>
    public static E_ATTRIBUTE_OPTION_TYPE LoadIndunLastSelectedAttributeType(IndunTypes indunType, DayOfWeek dayOfWeek) =>
        (E_ATTRIBUTE_OPTION_TYPE)(byte)Preferences.Get(GetIndunAttributeTypeKeyName(indunType, dayOfWeek), 0);

    /// <summary>All scenes that are played in have texts of their own.</summary>
    public static bool IsLocalizeTextBySceneType(SceneData.SceneType type) => type is >= SceneData.SceneType.Field and <= SceneData.SceneType.DimensionRaid;

    /// <summary>What an NPC does when the conversation is over.</summary>
    public static void NpcAction(NPCData.NPC_ENDACTION GoalAction, int tabIndex)
    {
        // The tab counts only for the shop. A town reward is asked for only in a town scene that
        // has one, and other end actions do nothing here.
        var scenes = SceneManager.instance;
        if (GoalAction == NPCData.NPC_ENDACTION.UI_SHOP)
            PacketFlow.CS_TownShopProductList(tabIndex, true);
        else if (GoalAction == NPCData.NPC_ENDACTION.GET_TOWNREWARD && scenes.IsTownScene() && scenes.IsHaveTownReward)
            PacketFlow.CS_BuyTownTimeBuff(scenes.CurrentScene!.SceneID);
    }

    private static Difficulty GetQuestDifficultyLevel(float attackPoint, float defencePoint, IndunRuleData rule)
    {
        // The quest group depends on the selected realm; without a group the dungeon counts as
        // Hard, as it does without a rule.
        var realm = SceneDataTable.SelectedRealm;
        return QuestGroupDataTable.instance.Get(rule.GetQuestGroupIndexRelated(realm)) is { } group
            ? QuestManager.instance.GetQuestDifficultyLevel(attackPoint, defencePoint, group)
            : Difficulty.Hard;
    }
}
