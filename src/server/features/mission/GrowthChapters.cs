namespace Server;

internal sealed class GrowthProgress
{
    /// <summary>The last chapter whose reward is taken.</summary>
    public int Paid { get; set; }

    /// <summary>The last chapter whose goals were all reached.</summary>
    public int Reached { get; set; }
}

/// <summary>Leads a character through its realm's chapters of the growth assignment. Their goals are achievements.</summary>
internal sealed class GrowthChapters : Feature
{
    private Achievements Achievements => World.Get<Achievements>();

    protected override void Register()
    {
        On<CS_GrowAssignmentChapterComplete>((player, _) => Pay(player));
        When<Acted>(acted => CheckGoals(acted.Character), order: 1);
        WhenInGame(SendStatus, order: 1);
    }

    private GrowAssignmentChapterData? CurrentOf(Character character) => Tables.Rows<GrowAssignmentChapterData>()
        .Where(chapter => chapter.Realm == character.Realm && chapter.Index > character.State<GrowthProgress>().Paid).MinBy(chapter => chapter.Index);

    private IEnumerable<int> GoalsOf(GrowAssignmentChapterData chapter) =>
        Tables.Rows<GrowAssignmentGoalData>().Where(goal => goal.RefChapterIndex == chapter.Index).Select(goal => goal.RefAchieveIndex);

    private void SendStatus(Player player)
    {
        player.Send(new SC_GrowAssignmentStatus { currentChapterIdx = CurrentOf(player.Character)?.Index ?? -1 });
        CheckGoals(player.Character, repeat: true);
    }

    /// <param name="repeat">Tells of a complete chapter even if the client was told before.</param>
    private void CheckGoals(Character character, bool repeat = false)
    {
        var progress = character.State<GrowthProgress>();
        if (CurrentOf(character) is not { } chapter || (progress.Reached == chapter.Index && !repeat) || !GoalsOf(chapter).All(goal => Achievements.IsReached(character, goal)))
            return;

        progress.Reached = chapter.Index;
        World.PlayerOf(character)?.Send(new SC_GrowAssignmentChapterComplete { completedChapterIdx = chapter.Index });
    }

    /// <summary>
    /// A refusal is silent, since the client takes any status for success. The goals' rewards must be taken first: they could not be afterwards,
    /// and a request that is sent twice would finish the next chapter too.
    /// </summary>
    private void Pay(Player player)
    {
        var character = player.Character;
        if (CurrentOf(character) is not { } chapter || !GoalsOf(chapter).All(character.State<AchievementBook>().Paid.Contains))
            return;

        Inventory.SendItems(player, World.Grant(character, E_REWARD_WHY.GROW_ASSIGNMENT_CHAPTER_CLEAR, Reward.Of(chapter.RewardType, chapter.RewardAmount, chapter.RewardRefIndex)));
        player.Send(Currencies.WithTotals(character, new SC_UpdateCoinCash()));
        character.State<GrowthProgress>().Paid = chapter.Index;
        SendStatus(player);
    }
}
