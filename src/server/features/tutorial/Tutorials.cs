using TriggerTypes = TutorialData.TriggerTypes;

namespace Server;

internal sealed class TutorialBook
{
    /// <summary>Begun, or struck off: neither comes again.</summary>
    public HashSet<int> Done { get; } = [];
}

/// <summary>Lets each tutorial begin once, and gives all its rewards then. The client hands them out as the script says.</summary>
internal sealed class Tutorials : Feature
{
    protected override void Register()
    {
        On<CS_TutorialStart>(Start);
        WhenInGame(SendList);
        Cheat(E_CHEAT_TYPE.TUTORIAL_RESET, (player, _) =>
        {
            player.Character.State<TutorialBook>().Done.Clear();
            SendList(player);
            return true;
        });
    }

    /// <summary>Leaves a character only these to do.</summary>
    public void Keep(Character character, IEnumerable<int> tutorials) =>
        character.State<TutorialBook>().Done.UnionWith(Tables.Rows<TutorialData>().Select(static row => row.Index).Except(tutorials));

    private void SendList(Player player)
    {
        var done = player.Character.State<TutorialBook>().Done;
        int[] remaining = [.. Tables.Rows<TutorialData>().Select(static row => row.Index).Where(index => !done.Contains(index))];
        player.Send(new SC_TutorialList { remainedTutorialCounts = (ushort)remaining.Length, remainedTutorials = remaining });
    }

    private void Start(Player player, CS_TutorialStart request)
    {
        var (character, reply) = (player.Character, new SC_TutorialComplete { tutorialIndex = request.tutorialIndex, ifFailThenTheReason = E_RESULT.FAILED });
        if (Tables.Find<TutorialData>(request.tutorialIndex) is { } row && (request.notRecvReward || IsDue(character, row))
            && character.State<TutorialBook>().Done.Add(row.Index))
        {
            reply.ifFailThenTheReason = E_RESULT.SUCCESSED;
            reply.resultReward = World.Grant(character, E_REWARD_WHY.TUTORIAL, request.notRecvReward ? [] : [Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex)]);

            // The later result has the balances that count, and is where the client looks for what went to the mailbox.
            var shown = reply.resultReward;
            reply.resultBackground = World.Grant(character, E_REWARD_WHY.TUTORIAL, request.notRecvReward ? [] : HandedOutBy(row, character));
            reply.resultBackground.rewardToMailArr = [.. shown.rewardToMailArr, .. reply.resultBackground.rewardToMailArr];
            reply.resultBackground.rewardToMailArrCount = (short)reply.resultBackground.rewardToMailArr.Length;
        }
        player.Send(reply);
    }

    /// <summary>As far as the server can tell: a client could ask for the rewards of all tutorials at once.</summary>
    private bool IsDue(Character character, TutorialData row) => character.Level >= row.FilterLevelLBound && row.TriggerType switch
    {
        TriggerTypes.ChainTutorial => IsAnyOf(row, character.State<TutorialBook>().Done.Contains),
        TriggerTypes.CompleteQuest => IsAnyOf(row, quest => HasPlayed(character, quest)),
        _ => true,
    };

    private bool HasPlayed(Character character, int quest) => Tables.Find<QuestRawData>(quest)?.RefQuestGroupIndex is { } group
        && (World.Get<Quests>().HasCompleted(character, group) || World.Get<Quests>().IsOnGroup(character, group));

    private static bool IsAnyOf(TutorialData row, Func<int, bool> holds)
    {
        int[] values = [.. new[] { row.TriggerValue1, row.TriggerValue2 }.Select(static text => text.ToInt32()).Where(static value => value > 0)];
        return values.Length == 0 || values.Any(holds);
    }

    /// <summary>The packages of the AddItem events on all ways through the script.</summary>
    private IEnumerable<Reward> HandedOutBy(TutorialData row, Character character)
    {
        var (open, seen) = (new Stack<int>([row.EventIndex]), new HashSet<int>());
        while (open.TryPop(out var index))
        {
            if (!seen.Add(index) || Tables.Find<TutorialEventData>(index) is not { } step)
                continue;

            var parts = step.Value.Split('/');
            if (step.Type == TutorialEventData.TutorialEventTypes.AddItem)
                yield return Reward.Of(E_REWARD_TYPE.PACKAGE, 1, parts[0].ToInt32());
            foreach (var next in step.IsBranch ? parts.Select(static part => part.ToInt32()) : [step.NextEventIndex])
                open.Push(next);
        }
    }
}
