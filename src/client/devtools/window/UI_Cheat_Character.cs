/*
 * Offers the cheats for the player's character as a list of actions. Most of them pair a cheat
 * type with a function that turns the typed text into the argument to send, or into null when it
 * does not fit. The others run a method here that sends several cheats, keeps a value in the
 * client or acts on the screens without sending anything.
 */
using System.Globalization;
using Engine;
using static E_CHEAT_TYPE;

/// <summary>Level, experience and growth of the player's character.</summary>
public sealed class UI_Cheat_Character : CheatPanel
{
    /// <summary>
    /// The limits for level and experience sit inside lambdas, so the table is read when a text is
    /// checked and not when this list is built. Without a last level the limit is -1.
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        Cheat("Level", CHARACTER_LV, "30", text => WholeUpTo(LastLevel?.Level ?? -1)(text)),
        Cheat("Experience", CHARACTER_EXP, "total", text => WholeUpTo(LastLevel?.TotalExp ?? -1)(text)),
        Cheat("Add experience", CHARACTER_EXP, "amount", AddExperience),
        Cheat("Take vigor", VIGOR_REDUCE, "points", Whole),
        Cheat("Reset vigor purchases", VIGOR_INITRESETCOUNT),
        Cheat("Clear awakening", QUEST_CLEAR) with { Run = _ => ClearAwakenCondition() },
        Cheat("Undo awakening", CHARACTER_AWAKEN_RESET),
        Cheat("Awakening gauge", AWAKEN_TRANSFORMATION_GAUGE, "points", KeepGauge),
        Cheat("All titles", CHARACTER_TITLE),
        Cheat("Clear wing collection", WINGCOLLCETION_CLEAR),
        Cheat("Magic enchant", ITEM_MAGIC_ENCHANT, "level", Whole),
        Cheat("Level of worn items", ALL_EQUIP_ITEM_GROW, "level", Whole),
        Cheat("Level of worn runes", ALL_EQUIP_RUNE_GROW, "level", Whole),
        Cheat("Enchant artifact", ARTIFACT_ENCHANT, "three numbers", Numbers(3, andNoMore: true)),
        new("Remove skill option", RemoveSkillOption, "two words"),
        Cheat("Soul sphere slot", SOUL_SPHERE_SLOT_LEVEL, "slot level", Numbers(2), example: "1001 1"),
        Cheat("Complete moonstones", ALL_EQUIP_MOONSTONE_COMPLETION_MAX),
        Cheat("Enchant moonstones", ALL_EQUIP_MOONSTONE_BONUS_ENCHANT_MAX),
        new("Hide all screens (F1: back)", static _ => OnClickToggleUI()),
        new("Test castle war mark", static _ => GameApp.instance.TestCastleWarIndicator()),
    ];

    /// <summary>Its own button goes with the screens; <see cref="CheatManager"/>'s key brings them back.</summary>
    public static bool AreScreensHidden { get; private set; }

    private static CharacterLevelData? LastLevel => CharacterLevelDataTable.instance.GetCharacterLevelData_MaxLevel();

    /// <summary>Hides everything that is drawn over the world, or brings it back.</summary>
    public static void OnClickToggleUI()
    {
        // Flipped first, so the flag already tells the new state when the layers change. The empty
        // list of exceptions leaves no layer out of the hiding.
        AreScreensHidden = !AreScreensHidden;
        if (AreScreensHidden)
            UIManager.instance.OffLayerExcept([]);
        else
            UIManager.instance.OnLayerAll();
    }

    /// <summary>
    /// CHARACTER_EXP takes a total, so the typed amount is added to what the character has: 500
    /// typed at 1000 gives "1500".
    /// </summary>
    private static string? AddExperience(string text)
    {
        var current = CharacterManager.instance.GetSelectedCharacterObjectData()?.Exp.Value ?? 0;
        // If the last level's total is 1200, only 200 is left at 1000, and 500 gives null. Without
        // a last level the comparison with null is false, which gives null too.
        return TryRead(text, out var added) && added <= LastLevel?.TotalExp - current ? (current + added).ToString(CultureInfo.InvariantCulture) : null;
    }

    private static string? KeepGauge(string text)
    {
        // The number is also kept in CheatManager; text that is not a number leaves the earlier
        // value there.
        if (TryRead(text, out var gauge))
            CheatManager.instance.CheatAwakenGauge = gauge;
        return Whole(text);
    }

    private static void RemoveSkillOption(string text)
    {
        // Only the number of parts is checked. An empty text splits into one part, so it reaches
        // its own branch below.
        if (text.Split(' ').Length == 2)
            Send(SKILL_OPTION_REMOVE, text);
        else if (text == "")
            Notify(NoInput);
        else
            UI_BMessageBox.Show(TextEnum.UI_Cheat_219);
    }

    /// <summary>Gives the level and clears the quests that the next awakening asks for.</summary>
    private static void ClearAwakenCondition()
    {
        // The lookups build on each other: the player's class, the first class it can advance to,
        // and that one's awakening row. If any is missing, nothing is sent.
        var player = CharacterManager.instance.Player;
        if (!player.Exists()
            || CharacterDataTable.instance.GetCharacterDataTree(player.CharacterData.CharacterTableIndex) is not { } job
            || job.GetLeapCharDataTress(withChildren: false, AwakenGrade.InvalidGrade) is not [var next, ..]
            || CharacterAwakenDataTable.instance.GetItemFromPool(next.CharacterIndex) is not { } awakening)
            return;

        // Sent only to raise the level; a character already at or above it keeps its own.
        if (player.CharacterData.Level < awakening.AwakenLevel)
            Send(CHARACTER_LV, awakening.AwakenLevel);
        foreach (var group in awakening.SortAwakenQuestGroupList)
        {
            // Only the last quest of a group is cleared; a group that is missing or empty is
            // passed over.
            if (QuestDataTable.instance.GetQuestGroupQuests(group) is not [.., var last])
                continue;

            Send(QUEST_CLEAR, last.QuestIndex);
            // After the quest's own index, 0 is sent once per target and at least once: a
            // TargetCount of 3 gives three such sends, and 0 gives one.
            for (var i = 0; i < Math.Max(last.TargetCount, 1); i++)
                Send(QUEST_CLEAR, 0);
        }
    }
}
