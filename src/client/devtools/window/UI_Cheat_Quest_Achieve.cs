/*
 * Clears and resets quests, missions, achievements, mileages and stories. Most rows send one
 * cheat, but "Clear quest" takes either an index or a word, which ClearQuest offers in turn to the
 * group, daily and main quest checks. The daily path is a coroutine that clears one quest at a
 * time and waits for the offered list to change, showing its progress on a board. Hiding that
 * board is also what WhenDisabled does when the panel goes away.
 */
using System.Collections;
using Engine;
using static E_CHEAT_TYPE;

/// <summary>Quests, missions, achievements, mileages and stories.</summary>
public sealed partial class UI_Cheat_Quest_Achieve : CheatPanel
{
    /// <summary>How long a daily quest may take to clear, in seconds.</summary>
    private const float LongestWait = 10;

    public SceneObject m_DailyProgressBoard;
    public Label m_TextDailyProgressBoard;

    /// <summary>
    /// Quest mileage needs "30" or "70" as its first word and at least one more word; shop mileage
    /// needs only two parts. Neither checks that the count is a number.
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        new("Clear quest", ClearQuest, "index or word"),
        Cheat("Reset quests", QUEST_RESET),
        Cheat("Clear mission", MISSION_CLEAR, "index", Whole),
        Cheat("Reset missions", MISSION_RESET),
        Cheat("Clear achievement", ACHIEVE_CLEAR, "index", Whole),
        Cheat("Reset achievements", ACHIEVE_RESET),
        Cheat("Quest mileage", ACHIEVE_SET_MILEAGE, "30 or 70, count", static text => text.Split(' ') is ["30" or "70", _, ..] ? text : null, example: "30 100"),
        Cheat("Shop mileage", MILEAGE_SET_COUNT, "index count", static text => text.Split(' ').Length >= 2 ? text : null, example: "1 100"),
        Cheat("Read story episode", STORY_EPISODE_COMPLETE, "index", Whole),
        Cheat("Reset story", STORY_RESET_ALL),
        Cheat("Special missions", SPECIAL_MISSION_GROUP_SETUP, "group", Whole),
        Cheat("Reset conditional offers", CONDITIONAL_PACKAGE_RESET),
    ];

    private static QuestManager Quests => QuestManager.instance;

    public override void OnAwake()
    {
        base.OnAwake();
        m_DailyProgressBoard.Active = false;
    }

    /// <summary>Another tab ends the daily quests that are being cleared.</summary>
    protected override void WhenDisabled() => m_DailyProgressBoard.Active = false;

    private static void TryClearQuest(int index) => Send(QUEST_CLEAR, index);

    private void ClearQuest(string text)
    {
        // A number is cleared directly. Otherwise each check returns true once it has dealt with
        // the text, which keeps the later ones from running; if none does, the input is refused.
        if (TryRead(text, out var index))
            TryClearQuest(index);
        else if (!CheckGroupQuest(text.ToLowerInvariant()) && !CheckDailyQuest(text.ToLowerInvariant()) && !CheckMainQuest(text.ToLowerInvariant()))
            Refuse();
    }

    private static bool CheckGroupQuest(string command)
    {
        if (command.Split(' ') is not ["group", var word] || !TryRead(word, out var group))
            return false;

        // A group without quests is refused here, yet the method still returns true: the word was
        // recognised, and false would make ClearQuest refuse a second time.
        if (!ClearGroupQuest(group))
            Refuse();
        return true;
    }

    private bool CheckDailyQuest(string command)
    {
        // Stays -1 for plain "daily", which means all; "daily 3" sets it to 3, and "daily x" is
        // not accepted.
        var count = -1;
        if (command.Split(' ') is not (["daily"] or ["daily", _]) || (command.Split(' ') is [_, var word] && !TryRead(word, out count)))
            return false;

        StartRoutine(CoClearDailyQuest(count));
        return true;
    }

    /// <summary>A step back needs a reset first.</summary>
    private static bool CheckMainQuest(string command)
    {
        // An unknown word and a known word without a target both end in INVALID_QUEST_INDEX, so
        // both return false. "cmg" counts as a step back because it returns to the first step of
        // the current group.
        var (target, isBack) = command switch
        {
            "lm" => (GetLastMainQuestIndex(), false),
            "nm" => (GetNextMainQuestIndex(), false),
            "nmg" => (GetNextMainQuestGroupIndex(), false),
            "pm" => (GetPrevMainQuestIndex(), true),
            "pmg" => (GetPrevMainQuestGroupIndex(), true),
            "cmg" => (GetCurrMainQuestGroupIndex(), true),
            _ => (INVALID_QUEST_INDEX, false),
        };
        if (target == INVALID_QUEST_INDEX)
            return false;

        if (isBack)
            Send(QUEST_RESET);
        TryClearQuest(target);
        return true;
    }

    private static bool ClearGroupQuest(int groupIndex)
    {
        if (QuestDataTable.instance.GetQuestGroupQuests(groupIndex) is not { Length: > 0 } steps)
            return false;

        // Sends just the step with the highest index, not each step of the group.
        TryClearQuest(steps.Max(static step => step.QuestIndex));
        return true;
    }

    /// <summary>Accepts and clears daily quests one after the other.</summary>
    /// <param name="clearCount">-1 for all that are offered.</param>
    private IEnumerator CoClearDailyQuest(int clearCount)
    {
        m_DailyProgressBoard.Active = true;
        // The -1 is replaced by the number on offer at the start, so the progress text has a fixed
        // total.
        clearCount = clearCount == -1 ? Quests.AcceptableDailyQuestList.Count : clearCount;
        // Also ends when nothing is offered any more, so asking for 5 with 3 on offer stops once
        // the list is empty. The count at the start of the round is kept in remain to detect a
        // change.
        for (var progress = 0; progress < clearCount && Quests.AcceptableDailyQuestList is { Count: > 0 and var remain } offered; progress++)
        {
            m_TextDailyProgressBoard.Text = $"RamainDailyQuest : {remain}\nProgress ({progress}/{clearCount})";
            ClearGroupQuest(offered[0].QuestGroupIndex);
            yield return null;
            // Runs the completion to its end, or to its time limit, before this routine goes on.
            yield return CompleteQuestByDailyQyest();

            // Unscaled time keeps running when the game is slowed or paused, so the limit is in
            // real seconds.
            var deadline = Clock.UnscaledTime + LongestWait;
            while (Quests.AcceptableDailyQuestList.Count == remain && Clock.UnscaledTime < deadline)
                yield return null;
            // The list did not change in time, so the whole run stops instead of trying the same
            // quest again.
            if (Quests.AcceptableDailyQuestList.Count == remain)
                break;
        }
        m_TextDailyProgressBoard.Text = "";
        m_DailyProgressBoard.Active = false;
    }

    private static IEnumerator CompleteQuestByDailyQyest()
    {
        // One limit covers both waits: if the quest takes 4 seconds to be accepted, 6 are left for
        // its completion.
        var deadline = Clock.UnscaledTime + LongestWait;
        while (Quests.GetAcceptedQuestGroupByQuestType(QUEST_TYPE.DAILY) is null && Clock.UnscaledTime < deadline)
            yield return null;
        if (Quests.GetAcceptedQuestGroupByQuestType(QUEST_TYPE.DAILY) is not { } held)
            yield break;

        var isComplete = false;
        // Added before ProgressQuest, so that a completion reported during that call is not
        // missed; it is removed after success and after a timeout alike.
        Quests.OnEventQuestComplete.Add(Hear);
        Quests.ProgressQuest(held.GetCurQuestProcess(), QUEST_TARGET.UI_COMPLETE_BTN);
        while (!isComplete && Clock.UnscaledTime < deadline)
            yield return null;
        Quests.OnEventQuestComplete.Remove(Hear);

        void Hear(QuestProcess step) => isComplete = true;
    }
}
