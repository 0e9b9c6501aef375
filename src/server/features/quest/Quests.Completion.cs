/*
 * Takes a quest step from a counted deed to its reward. Advance raises the count, CompleteStep
 * moves on to the next step, and after the last one CompleteGroup records the group, tells the
 * client and pays. Paying ends in Announce, which counts the completion for other quests, so one
 * deed can set off a chain of completions through the same methods. The QuestLog is therefore
 * updated before anything is paid. Finishing dailies by ticket enters at Record and Pay directly.
 */
using StatusTypes = StatusData.StatusTypes;

namespace Server;

// From a step's count to the group's reward.
internal sealed partial class Quests
{
    /// <summary>
    /// An event quest counts as its plain kind too: a DAILY_EVENT gives three actions here, and
    /// Announce puts CLEAR_QUEST before them.
    /// </summary>
    private static CONTENTS_ACTION[] ActionsOf(QuestGroupData group) => group.QuestType switch
    {
        QUEST_TYPE.MAIN => [CONTENTS_ACTION.CLEAR_MAIN_QUEST],
        QUEST_TYPE.SUB => [CONTENTS_ACTION.CLEAR_SUB_QUEST],
        QUEST_TYPE.REPEATABLE => [CONTENTS_ACTION.CLEAR_REPEATABLE_QUEST],
        QUEST_TYPE.DAILY => [CONTENTS_ACTION.CLEAR_DAILY_QUEST],
        QUEST_TYPE.DUNGEON => [CONTENTS_ACTION.CLEAR_DUNGEON_QUEST],
        QUEST_TYPE.INFILTRATION => [CONTENTS_ACTION.INFILTRATION_CLEAR],
        QUEST_TYPE.SUB_EVENT => [CONTENTS_ACTION.CLEAR_SUB_QUEST, CONTENTS_ACTION.CLEAR_EVENT_QUEST, CONTENTS_ACTION.CLEAR_EVENT_SUB_QUEST],
        QUEST_TYPE.REPEATABLE_EVENT => [CONTENTS_ACTION.CLEAR_REPEATABLE_QUEST, CONTENTS_ACTION.CLEAR_EVENT_QUEST, CONTENTS_ACTION.CLEAR_EVENT_REPEATABLE_QUEST],
        QUEST_TYPE.DAILY_EVENT => [CONTENTS_ACTION.CLEAR_DAILY_QUEST, CONTENTS_ACTION.CLEAR_EVENT_QUEST, CONTENTS_ACTION.CLEAR_EVENT_DAILY_QUEST],
        _ => [],
    };

    private void Advance(Character character, HeldQuest held, long amount)
    {
        // Below the group's level the deed is lost; it is not kept for later.
        if (character.Level < GroupOf(held).ProgressConditionLevel)
            return;

        var wanted = StepOf(held).TargetCount;
        // The sum is a long and is capped before the cast, so the int.MaxValue that CheckStanding
        // passes cannot overflow: 3 of 10 simply becomes 10.
        held.Count = (int)Math.Min(held.Count + amount, wanted);
        if (held.Count < wanted)
            Send(character, new SC_QuestProgress { stFieldQuestInfo = held.Describe() });
        else
            CompleteStep(character, held);
    }

    private void CompleteStep(Character character, HeldQuest held)
    {
        var done = StepOf(held);
        // The step right after the finished one: of 11, 12 and 13 with 12 done, this gives 13.
        // After the last step there is none, and the group is complete.
        if (StepsOf[held.Group].SkipWhile(step => step != done).ElementAtOrDefault(1) is { } next)
        {
            (held.Step, held.Count) = (next.QuestIndex, 0);
            Send(character, new SC_QuestComplete { dwQuestIndex = (uint)done.QuestIndex, nextQuestIndex = (uint)next.QuestIndex });
            Enter(character, held);
        }
        else
        {
            CompleteGroup(character, held);
        }
        // A finished step may be the one that MayDoDailies waits for.
        OpenDailies(character);
    }

    /// <summary>The reward follows the completion, or the client would not know to which quest it and a level-up belong.</summary>
    private void CompleteGroup(Character character, HeldQuest held)
    {
        var group = GroupOf(held);
        // Taken out of the held quests first, so that nothing counted during Pay can complete this
        // group again.
        Record(character, group);
        var next = group is { QuestType: QUEST_TYPE.MAIN, NextQuestGroupIndex: not 0 } ? Hold(character, group.NextQuestGroupIndex) : null;
        Send(character, new SC_QuestComplete
        {
            dwQuestIndex = (uint)held.Step,
            completeGroupCount = 1,
            completeGroupArr = [(uint)held.Group],
            nextQuestIndex = (uint)(next?.Step ?? 0),
        });

        // Pay may advance next, which is the same object, so its step is noted beforehand to tell
        // whether it is still the current one.
        var first = next?.Step;
        Pay(character, [group], isForced: false);

        // The reward may have completed that step already.
        if (next is not null && Find(character, first!.Value) is not null)
            Enter(character, next);
    }

    private void Enter(Character character, HeldQuest held)
    {
        // Who has done the work in time may hand it in at leisure.
        if (IsDone(held))
            held.EndTime = 0;
        // Checks all current steps, and may complete this one at once, which leads back into
        // CompleteStep.
        CheckStanding(character);
    }

    private void Record(Character character, QuestGroupData group)
    {
        // TodayOf starts a new day if one is due, so a completion after the change of day counts
        // for the new one.
        var (log, today, index) = (character.State<QuestLog>(), TodayOf(character), group.QuestGroupIndex);
        log.Held.RemoveAll(held => held.Group == index);
        if (RunOf(character, group) is { } run)
            log.Runs[index] = run;
        // Groups done once stay in Completed for good; the count of the others lasts only for the
        // day.
        if (group.IsDoneOnce)
            log.Completed.Add(index);
        else
            today.Completions[index] = today.Completions.GetValueOrDefault(index) + 1;
        today.Dailies.Remove(index);
    }

    private void Pay(Character character, QuestGroupData[] groups, bool isForced)
    {
        var coin = groups.Sum(group => Raise(group.RewardCoin, GoldRate(character, group)));
        var exp = groups.Sum(group => Raise(group.RewardExp, ExpRate(character, group)));
        var boosted = groups.Where(group => group.HotTimeRewardAmount > 0 && HotTimesOf(group).Any(hotTime => hotTime.IsItemBonus)).ToList();
        // All groups are paid in one award, with the hot time item on top of the usual reward.
        var result = World.AwardWithFixed(character, E_REWARD_WHY.QUEST_COMPLETE, coin, exp,
        [
            .. groups.Select(group => Reward.Of(group.RewardType, group.RewardAmount, group.RewardRefIndex)),
            .. boosted.Select(group => Reward.Of(group.HotTimeRewardType, group.HotTimeRewardAmount, group.HotTimeRewardRefIndex)),
        ]);
        Send(character, new SC_QuestCompleteReward
        {
            isForceComplete = isForced,
            eResult = E_RESULT.SUCCESSED,
            invenResult = result,
            completeGroupCount = (uint)groups.Length,
            completeGroupArr = [.. groups.Select(group => (uint)group.QuestGroupIndex)],
            isAddEventHotTimeItemBonus = boosted.Count > 0,
        });

        if (groups.Any(group => group.IsDaily))
            SendDailies(character);
        // Comes last, because it can complete further groups, whose own rewards must follow this
        // one.
        foreach (var group in groups)
            Announce(character, group);

        // The rate is an addition, so 0.2 turns 100 into 120. Halves go to the even number: 50 at
        // 0.25 is 62.5 and gives 62.
        static int Raise(int amount, float rate) => (int)MathF.Round(amount * rate + amount);
    }

    private void Announce(Character character, QuestGroupData group)
    {
        Count(character, QUEST_TARGET.CLEAR_QUESTGROUP, step => step.Targets.Contains(group.QuestGroupIndex));
        Count(character, QUEST_TARGET.CLEAR_QUESTGROUPTYPE, step => step.Targets.Contains((int)group.QuestType));
        // TargetOfAction lists none of these actions, so quest steps count the completion only
        // through the two calls above.
        foreach (var action in ActionsOf(group).Prepend(CONTENTS_ACTION.CLEAR_QUEST))
            World.Raise(new Acted(character, action, Subject: group.QuestGroupIndex) { Map = group.RefMapIndex });
    }

    /// <summary>The quests of events have none.</summary>
    private IEnumerable<EventHotTimeData> HotTimesOf(QuestGroupData group) =>
        group.QuestType is QUEST_TYPE.DAILY or QUEST_TYPE.REPEATABLE ? World.Get<EventCalendar>().HotTimes(group.RefMapIndex) : [];

    /// <summary>
    /// Hot time bonuses are percentages and add up: 20 and 30 give 0.5. The stats from Bonus are
    /// added as they are.
    /// </summary>
    private float ExpRate(Character character, QuestGroupData group) =>
        HotTimesOf(group).Sum(hotTime => hotTime.ExpBonus * 0.01f) + Bonus(character, group, StatusTypes.QuestEXPRate, StatusTypes.DailyRepeatQuestExpRate);

    private float GoldRate(Character character, QuestGroupData group) =>
        HotTimesOf(group).Sum(hotTime => hotTime.CoinBonus * 0.01f) + Bonus(character, group, StatusTypes.QuestGoldRate, StatusTypes.DailyRepeatQuestCoinRate);

    private float Bonus(Character character, QuestGroupData group, StatusTypes always, StatusTypes whenRepeatable)
    {
        var stats = (World.PlayerOf(character)?.Actor?.Status ?? World.Get<Stats>().Of(character)).statArr;
        // Stat types count from 1 and the array from 0. The second stat applies only to groups
        // with UseHotTime.
        return stats[(int)always - 1] + (group.UseHotTime ? stats[(int)whenRepeatable - 1] : 0);
    }
}
