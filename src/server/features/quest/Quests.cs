/*
 * Keeps each character's quest log: the groups he holds, each at one current step, and the groups
 * he has completed. A group comes in through Begin, which stores it with Hold, tells the client
 * and then enters its first step; it goes out unpaid through Drop. Register ties this to the
 * client's requests, the change of day, expiring time limits and the leaving of a host. When a
 * character comes into the game, Resume clears out what has lapsed and only then sends the whole
 * state.
 */
using BNLib;

namespace Server;

/// <summary>Each character's quests: accepted on request or begun by a feature, counted from deeds, and paid once.</summary>
internal sealed partial class Quests : Feature
{
    /// <summary>
    /// Built on first use and kept. Steps stay in table order within a group, and Hold takes the
    /// first of them as the start, so the order of the rows matters. A group without steps gives an
    /// empty sequence, on which First throws.
    /// </summary>
    private ILookup<int, QuestRawData> StepsOf => field ??= Tables.Rows<QuestRawData>().ToLookup(step => step.RefQuestGroupIndex);

    protected override void Register()
    {
        On<CS_QuestInfos>((player, _) => SendState(player.Character));
        WhenInGame(player => Resume(player.Character));
        // Players who have selected no character are left out by OfType. The list is complete
        // before the first BeginDay runs.
        When<DayBegan>(_ => World.Players.Select(player => player.Selected).OfType<Character>().ToList().ForEach(BeginDay));
        // The timer knows only the character's number, so he is looked up anew and may be null.
        // DropOutdated judges by the end times, so a timer whose quest is already gone does no
        // harm to the others.
        When<QuestTimeUp>(due => DropOutdated(World.Accounts.FindCharacter(due.Character)));
        When<HostLeft>(left => Drop(left.Actor.Character, QUEST_CANCEL_REASON.RESTART, EndsWithStay));
        // The story then goes on with the group's first step.
        Updates<QuestLog>((_, log) => log.Held.RemoveAll(held => Tables.Find<QuestRawData>(held.Step)?.RefQuestGroupIndex != held.Group));
        RegisterRequests();
        RegisterCounting();
        RegisterStory();
        RegisterDailies();
    }

    /// <summary>The step is the current one of an accepted group.</summary>
    public bool IsOn(Character character, int questIndex) => Find(character, questIndex) is not null;

    public bool IsOnGroup(Character character, int group) => character.State<QuestLog>().Held.Exists(held => held.Group == group);

    public bool HasCompleted(Character character, int group) => character.State<QuestLog>().Completed.Contains(group);

    /// <summary>
    /// Evaluated lazily over the live list: copy it before doing anything that adds or drops
    /// quests.
    /// </summary>
    public IEnumerable<QuestRawData> CurrentSteps(Character character) => character.State<QuestLog>().Held.Select(StepOf);

    /// <summary>Gives the player a group without asking for any condition. Dungeon and infiltration quests end with his stay on the host.</summary>
    public void Begin(Player player, int group)
    {
        // Beginning a held group again changes nothing, so the story can call this at each entry
        // to a host without setting the step back.
        if (IsOnGroup(player.Character, group))
            return;

        // The client must know the quest before Enter deals with its step, so the acceptance is
        // sent in between.
        var held = Hold(player.Character, group);
        player.Send(new SC_QuestAccept { ifFailThenTheReason = E_RESULT.SUCCESSED, stFieldQuestInfo = held.Describe() });
        Enter(player.Character, held);
    }

    /// <summary>Ends the quests of a type without a reward.</summary>
    public void Fail(Character character, QUEST_TYPE type, QUEST_CANCEL_REASON reason) => Drop(character, reason, held => GroupOf(held).QuestType == type);

    /// <summary>
    /// Only the current step matches; the index of a step already passed finds nothing.
    /// </summary>
    private static HeldQuest? Find(Character character, long questIndex) => character.State<QuestLog>().Held.Find(held => held.Step == questIndex);

    private QuestGroupData GroupOf(HeldQuest held) => Tables.Find<QuestGroupData>(held.Group)!;

    /// <summary>
    /// The row can be relied on because the log's update rule in Register removes quests whose step
    /// is missing or belongs to another group.
    /// </summary>
    private QuestRawData StepOf(HeldQuest held) => Tables.Find<QuestRawData>(held.Step)!;

    /// <summary>It is only left to be handed in.</summary>
    private bool IsDone(HeldQuest held) => StepOf(held).TargetType == QUEST_TARGET.UI_COMPLETE_BTN;

    private void Send(Character character, Packet message) => World.PlayerOf(character)?.Send(message);

    /// <summary>
    /// Does not look for a group already held; that is up to the caller. With a limit of 600
    /// seconds, a quest taken at epoch 1000 ends at 1600.
    /// </summary>
    private HeldQuest Hold(Character character, int group)
    {
        var held = new HeldQuest { Group = group, Step = StepsOf[group].First().QuestIndex };
        character.State<QuestLog>().Held.Add(held);
        if (GroupOf(held).TimeLimit is > 0 and var seconds)
        {
            held.EndTime = Clock.Epoch + (int)seconds;
            World.At(Clock.Now.AddSeconds(seconds), new QuestTimeUp(character.Number));
        }
        return held;
    }

    private bool EndsWithStay(HeldQuest held) => GroupOf(held).QuestType is QUEST_TYPE.DUNGEON or QUEST_TYPE.INFILTRATION;

    /// <summary>
    /// Removes without cancel messages, since SendState afterwards gives the client the full list.
    /// </summary>
    private void Resume(Character character)
    {
        character.State<QuestLog>().Held.RemoveAll(held => WhyOutdated(character, held) != QUEST_CANCEL_REASON.NONE);
        // A server that was killed could not drop them when the character left the dungeon.
        if (World.PlayerOf(character)?.Actor?.Host.Rules is not TimedRun)
            character.State<QuestLog>().Held.RemoveAll(EndsWithStay);
        ForgetPastRuns(character);
        SendState(character);
        SendDailies(character);
    }

    /// <summary>
    /// WhyOutdated notices the new day by the log's Today still carrying the old one, so the drop
    /// has to come before anything that renews it.
    /// </summary>
    private void BeginDay(Character character)
    {
        DropOutdated(character);
        if (ForgetPastRuns(character))
            SendCompleted(character);
        SendDailies(character);
    }

    /// <summary>The first message wipes the client's completed groups, so the two go together.</summary>
    private void SendState(Character character)
    {
        var log = character.State<QuestLog>();
        Send(character, new SC_QuestInfos
        {
            completeQuestGrp = (uint)LastMainGroup(character),
            infoCnt = (byte)log.Held.Count,
            infos = [.. log.Held.Select(held => held.Describe())],
        });
        SendCompleted(character);
    }

    /// <summary>
    /// Sends runs of consecutive groups instead of single ones: 3, 4, 5 and 9 become begins 3, 9
    /// and ends 5, 9. Begins and ends pair up by position, which needs Completed to enumerate in
    /// ascending order.
    /// </summary>
    private void SendCompleted(Character character)
    {
        var log = character.State<QuestLog>();
        uint[] begins = [.. log.Completed.Where(group => !log.Completed.Contains(group - 1)).Select(group => (uint)group)];
        uint[] ends = [.. log.Completed.Where(group => !log.Completed.Contains(group + 1)).Select(group => (uint)group)];
        Send(character, new SC_QuestCompleted { charNo = character.Number, completeCount = (uint)begins.Length, completeBegin = begins, completeEnd = ends });
    }

    /// <summary>
    /// The first case that fits gives the reason, so a lapsed time limit goes before a closed
    /// event. A daily quest that only waits to be handed in outlives the day.
    /// </summary>
    private QUEST_CANCEL_REASON WhyOutdated(Character character, HeldQuest held) => GroupOf(held) switch
    {
        _ when held.EndTime != 0 && held.EndTime <= Clock.Epoch => QUEST_CANCEL_REASON.TIME_EXPIRED,
        var group when !IsInSeason(character, group) => QUEST_CANCEL_REASON.EVENT_CLOSED,
        { IsDaily: true } when character.State<QuestLog>().Today.Day != Clock.Day && !IsDone(held) => QUEST_CANCEL_REASON.DAILY_RESET,
        _ => QUEST_CANCEL_REASON.NONE,
    };

    /// <summary>
    /// Goes through a copy, because Drop takes quests out of the list itself.
    /// </summary>
    private void DropOutdated(Character? character)
    {
        foreach (var held in character?.State<QuestLog>().Held.ToList() ?? [])
        {
            if (WhyOutdated(character!, held) is not QUEST_CANCEL_REASON.NONE and var reason)
                Drop(character!, reason, other => other == held);
        }
    }

    /// <summary>
    /// FindAll returns a new list, so removing inside the loop is fine. The client knows the quest
    /// by its current step, not by its group.
    /// </summary>
    private void Drop(Character character, QUEST_CANCEL_REASON reason, Predicate<HeldQuest> which)
    {
        var quests = character.State<QuestLog>().Held;
        foreach (var held in quests.FindAll(which))
        {
            quests.Remove(held);
            Send(character, new SC_QuestCancel { questIndex = (uint)held.Step, cancelReason = reason });
        }
    }

    private sealed record QuestTimeUp(long Character);
}
