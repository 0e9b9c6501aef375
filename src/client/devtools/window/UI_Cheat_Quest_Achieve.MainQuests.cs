/*
 * Works out which main quest steps lie before, after and at the ends of the player's current one,
 * for the words that CheckMainQuest accepts. Everything rests on MainQuests, which filters the
 * quest table by the realm and type read from each index; After and Before then pick the nearest
 * index on either side. INVALID_QUEST_INDEX stands for no result throughout.
 */
using Engine;

// The main quests around the one that the player is at. A quest's realm and type are digits of its index.
public sealed partial class UI_Cheat_Quest_Achieve
{
    private const int INVALID_QUEST_INDEX = -1;
    private const int QUEST_ID_REALM_TYPE_DIGIT = 100_000_000;
    private const int QUEST_ID_REALM_TYPE_DIGIT_WIDTH = 10;
    private const int QUEST_ID_QUEST_TYPE_DIGIT = 1000;
    private const int QUEST_ID_QUEST_TYPE_DIGIT_WIDTH = 100;
    private const int QUEST_ID_QUEST_TYPE_DIGIT_DISCARD = 10;

    /// <summary>
    /// For 203012345, dividing by 100,000,000 gives 2, and the remainder by 10 keeps realm 2.
    /// </summary>
    public static int GetQuestRealm(int questIndex) => questIndex / QUEST_ID_REALM_TYPE_DIGIT % QUEST_ID_REALM_TYPE_DIGIT_WIDTH;

    /// <summary>
    /// For 203012345, dividing by 1000 gives 203012 and the remainder by 100 gives 12; dividing by
    /// 10 and multiplying again drops the last digit, which leaves type 10.
    /// </summary>
    public static QUEST_TYPE GetQuestType(int questIndex) =>
        (QUEST_TYPE)(questIndex / QUEST_ID_QUEST_TYPE_DIGIT % QUEST_ID_QUEST_TYPE_DIGIT_WIDTH / QUEST_ID_QUEST_TYPE_DIGIT_DISCARD * QUEST_ID_QUEST_TYPE_DIGIT_DISCARD);

    private static int GetLastMainQuestIndex() => MainQuests().DefaultIfEmpty(INVALID_QUEST_INDEX).Max();

    private static int GetNextMainQuestIndex() => After(Quests.CurMainQuest?.GetCurQuestProcess());

    /// <summary>
    /// Starts from the group's last step, so the next higher index lies beyond the current group.
    /// </summary>
    private static int GetNextMainQuestGroupIndex() => After(Quests.CurMainQuest?.GetLastQuestProcess());

    private static int GetPrevMainQuestIndex() => Before(Quests.CurMainQuest?.GetCurQuestProcess()?.QuestIndex);

    private static int GetCurrMainQuestGroupIndex() => Quests.CurMainQuest?.GetFirstQuestProcess()?.QuestIndex ?? INVALID_QUEST_INDEX;

    /// <summary>The first step of the group before the current one.</summary>
    private static int GetPrevMainQuestGroupIndex()
    {
        // The index just below the current group's first step belongs to the group before. If that
        // group has steps 11 to 13, this finds 13 and the minimum below gives 11.
        var last = Before(Quests.CurMainQuest?.GetFirstQuestProcess()?.QuestIndex);
        return QuestDataTable.instance.TryGetValue(last, out var step) && QuestDataTable.instance.GetQuestGroupQuests(step.RefQuestGroupIndex) is { } steps
            ? Math.Min(steps.Min(static each => each.QuestIndex), last)
            : INVALID_QUEST_INDEX;
    }

    /// <summary>The last one again when there is none after it.</summary>
    private static int After(QuestProcess? step) =>
        step is null ? INVALID_QUEST_INDEX : MainQuests().Where(index => index > step.QuestIndex).DefaultIfEmpty(GetLastMainQuestIndex()).Min();

    /// <summary>
    /// With a null index the comparison is false for every quest, so the result is
    /// INVALID_QUEST_INDEX.
    /// </summary>
    private static int Before(int? questIndex) => MainQuests().Where(index => index < questIndex).DefaultIfEmpty(INVALID_QUEST_INDEX).Max();

    private static IEnumerable<int> MainQuests()
    {
        var player = CharacterManager.instance.Player;
        // Without a player the list is empty, and the searches fall back to INVALID_QUEST_INDEX.
        if (!player.Exists())
            return [];

        QuestDataTable.instance.GetAll(out _, out var quests);
        return quests.QuestIndex.Where(index => GetQuestRealm(index) == (int)player.Realm && GetQuestType(index) == QUEST_TYPE.MAIN);
    }
}
