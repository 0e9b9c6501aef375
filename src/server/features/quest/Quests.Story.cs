namespace Server;

// The main story, which no player asks for: its groups and their steps rise in story order.
internal sealed partial class Quests
{
    /// <summary>Puts the character at a step of the story, without rewards or messages. What comes before it is complete.</summary>
    /// <param name="questIndex">0 for a story that has not begun; beyond the last step for one that is over.</param>
    public void SetStory(Character character, int questIndex)
    {
        var log = character.State<QuestLog>();
        foreach (var group in StoryOf(character).Select(row => row.QuestGroupIndex))
        {
            log.Held.RemoveAll(held => held.Group == group);
            log.Completed.Remove(group);
            if (StepsOf[group].All(step => step.QuestIndex < questIndex))
                log.Completed.Add(group);
            else if (StepsOf[group].Any(step => step.QuestIndex == questIndex))
                Hold(character, group).Step = questIndex;
        }
    }

    public int LastMainGroup(Character character) => StoryOf(character).LastOrDefault(group => HasCompleted(character, group.QuestGroupIndex))?.QuestGroupIndex ?? 0;

    private void RegisterStory()
    {
        When<HostEntered>(entered => ContinueStory(entered.Actor.Player), order: 1);
        // Who has done them all is past the last.
        Fills((Character character, ref UserInfoSummaryLive record) => record.progressMainQuestGroup = (uint)(NextMainGroup(character) ?? LastMainGroup(character) + 1));
        Cheat(E_CHEAT_TYPE.QUEST_CLEAR, (player, arguments) => arguments is [var text] && int.TryParse(text, out var step) && ClearByCheat(player, step));
        Cheat(E_CHEAT_TYPE.QUEST_RESET, (player, _) => ResetByCheat(player));
    }

    private IEnumerable<QuestGroupData> StoryOf(Character character) => Tables.Rows<QuestGroupData>()
        .Where(group => group.QuestType == QUEST_TYPE.MAIN && group.IsOfferedTo(character.Realm))
        .OrderBy(group => group.QuestGroupIndex);

    private int? NextMainGroup(Character character) => StoryOf(character).FirstOrDefault(group => !HasCompleted(character, group.QuestGroupIndex))?.QuestGroupIndex;

    /// <summary>Only once a map is loaded: the client forgets the talks of what begins earlier.</summary>
    private void ContinueStory(Player player)
    {
        if (NextMainGroup(player.Character) is { } group)
            Begin(player, group);
    }

    /// <summary>Whether the character has done that step; false for a step that there is not.</summary>
    public bool HasPassed(Character character, int questIndex) => Tables.Find<QuestRawData>(questIndex) is { } step && HasPassed(character, step);

    private bool HasPassed(Character character, QuestRawData step) => HasCompleted(character, step.RefQuestGroupIndex)
        || character.State<QuestLog>().Held.Exists(held => held.Group == step.RefQuestGroupIndex && held.Step > step.QuestIndex);

    /// <summary>Makes a step the current one; what comes before it counts as done, unpaid. 0 counts one on the step that was last reached so, else on the story's.</summary>
    private bool ClearByCheat(Player player, int questIndex)
    {
        var (character, log) = (player.Character, player.Character.State<QuestLog>());
        if (questIndex == 0)
        {
            if ((log.Held.Find(held => held.Group == log.CheatedGroup) ?? log.Held.Find(held => GroupOf(held).QuestType == QUEST_TYPE.MAIN)) is not { } current)
                return false;

            Advance(character, current, 1);
            return true;
        }

        if (Tables.Find<QuestRawData>(questIndex) is not { } step || Tables.Find<QuestGroupData>(step.RefQuestGroupIndex) is not { } group || !group.IsOfferedTo(character.Realm))
            return false;

        log.CheatedGroup = group.QuestGroupIndex;
        if (group.QuestType == QUEST_TYPE.MAIN)
            SetStory(character, questIndex);
        else
            (log.Held.Find(held => held.Group == group.QuestGroupIndex) ?? Hold(character, group.QuestGroupIndex)).Step = questIndex;
        SendState(character);
        Enter(character, Find(character, questIndex)!);
        return true;
    }

    private bool ResetByCheat(Player player)
    {
        var log = player.Character.State<QuestLog>();
        log.Held.Clear();
        log.Completed.Clear();
        log.Today = new();
        Resume(player.Character);
        ContinueStory(player);
        return true;
    }
}
