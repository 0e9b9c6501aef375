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
        Fills((Character character, ref UserInfoSummaryLive record) => record.progressMainQuestGroup = (uint)(NextMainGroup(character) ?? 0));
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

    private bool HasPassed(Character character, QuestRawData step) => HasCompleted(character, step.RefQuestGroupIndex)
        || character.State<QuestLog>().Held.Exists(held => held.Group == step.RefQuestGroupIndex && held.Step > step.QuestIndex);

    /// <summary>Completes a group up to a step. The story leaps there unpaid; 0 completes its current step.</summary>
    private bool ClearByCheat(Player player, int questIndex)
    {
        var character = player.Character;
        var wanted = questIndex != 0 ? questIndex : character.State<QuestLog>().Held.Find(held => GroupOf(held).QuestType == QUEST_TYPE.MAIN)?.Step ?? 0;
        if (Tables.Find<QuestRawData>(wanted) is not { } step || Tables.Find<QuestGroupData>(step.RefQuestGroupIndex) is not { } group || !group.IsOfferedTo(character.Realm))
            return false;

        if (group.QuestType == QUEST_TYPE.MAIN)
            SetStory(character, wanted);
        else
            (character.State<QuestLog>().Held.Find(held => held.Group == group.QuestGroupIndex) ?? Hold(character, group.QuestGroupIndex)).Step = wanted;
        SendState(character);
        CompleteStep(character, Find(character, wanted)!);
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
