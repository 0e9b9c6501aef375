/*
 * Tracks how far each character has read in the chapters of the story book and pays the rewards
 * for it. Within a chapter the two marks move in turn: Read advances LastRead to the first
 * unrewarded episode, and TakeReward advances LastRewarded to the same one, which opens the next.
 * Once no unrewarded episode remains, the chapter's own reward can be claimed. Both requests
 * depend on FirstUnrewarded, which walks the episodes in chain order, and on OpenChapter, which
 * applies the chapter's conditions. The cheats change the marks directly and then send the whole
 * book again.
 */
namespace Server;

/// <summary>How far a character has come in each chapter of the story book.</summary>
internal sealed class StoryBook
{
    public Dictionary<int, ChapterProgress> Chapters { get; } = [];

    /// <summary>
    /// Stores the new entry at once, so that what a caller sets on it is kept.
    /// </summary>
    public ChapterProgress Of(int chapter) => Chapters.GetValueOrDefault(chapter) ?? (Chapters[chapter] = new());
}

/// <summary>By episode index; 0 for none.</summary>
internal sealed class ChapterProgress
{
    public int LastRead { get; set; }
    public int LastRewarded { get; set; }
    public bool IsRewarded { get; set; }
}

/// <summary>The story book: episodes are read in their order, and each reward is paid once.</summary>
internal sealed class Stories : Feature
{
    protected override void Register()
    {
        On<CS_StoryComplete>(Read);
        On<CS_StoryReward>(TakeReward);
        WhenInGame(SendBook);
        Cheat(E_CHEAT_TYPE.STORY_EPISODE_COMPLETE, Cheats.WithNumber((player, episode) => ReadUpTo(player, (int)episode)));
        Cheat(E_CHEAT_TYPE.STORY_RESET_ALL, (player, _) =>
        {
            player.Character.State<StoryBook>().Chapters.Clear();
            SendBook(player);
            return true;
        });
    }

    /// <summary>
    /// Only the first of the line-up decides whose story it is.
    /// </summary>
    private bool IsFor(Character character, IStoryRow row) => row.CharacterIndices.Contains(Tables.LineUpOf(character)[0]);

    /// <summary>Every chapter, as the client keeps what it knew of one that is left out.</summary>
    private void SendBook(Player player)
    {
        var stored = player.Character.State<StoryBook>().Chapters;
        player.Send(new SC_StoryInit { storyInfo = [.. Tables.Rows<StoryChapterData>().Select(row => Describe(row.ChapterIndex))] });

        StoryInfo Describe(int chapter)
        {
            // A chapter not begun is described with zeros, without adding an entry to the stored
            // state.
            var progress = stored.GetValueOrDefault(chapter) ?? new();
            return new()
            {
                chapterIndex = chapter,
                lastCompleteEpisodeIndex = progress.LastRead,
                lastRecvRewardEpisodeIndex = progress.LastRewarded,
                isAlreadyRecvChapterReward = progress.IsRewarded,
            };
        }
    }

    private void Read(Player player, CS_StoryComplete request)
    {
        var character = player.Character;
        // Stays the answer unless a payment is tried, which puts its own result here.
        var result = E_RESULT.FAILED_STORY_EPISODE_CANNOT_COMPLETE;
        // The order matters: an episode that is not next is refused before any payment, and met
        // conditions make it free even when isForce is set. Force buys off the episode's
        // conditions only; those of the chapter are part of IsNextToRead and still hold.
        if (Tables.Find<StoryEpisodeData>(request.episodeIdx) is not { } episode || !IsNextToRead(character, episode)
            || !AreMet(character, episode) && !(request.isForce && TryPay(character, episode, request.reqUseUserCash, ref result)))
        {
            player.Refuse<SC_StoryComplete>(result);
            return;
        }

        character.State<StoryBook>().Of(episode.ChapterIndex).LastRead = episode.EpisodeIndex;
        player.Send(new SC_StoryComplete
        {
            result = E_RESULT.SUCCESSED,
            episodeIdx = episode.EpisodeIndex,
            retCoin = character.Balance(CurrencyType.Gold),
            retRuby = character.Balance(CurrencyType.CharacterCash),
            retUserCash = character.Balance(CurrencyType.UserCashPaid),
            retUserCashBonus = character.Balance(CurrencyType.UserCashFree),
        });
    }

    /// <summary>
    /// Without a price the pattern fails and the result stays as it was. Gold is charged as coins,
    /// any other currency as cash.
    /// </summary>
    private bool TryPay(Character character, StoryEpisodeData episode, int agreedUserCash, ref E_RESULT result) => episode.ForceOpenPrice is var (currency, price)
        && World.TryPay(character, out result, new AgreedPrice(new(currency == CurrencyType.Gold ? E_PRICE_TYPE.COIN : E_PRICE_TYPE.CASH, price), agreedUserCash));

    private void TakeReward(Player player, CS_StoryReward request)
    {
        var character = player.Character;
        // Claim comes last because it marks the reward as taken; a chapter that is not open must
        // be refused before that. Episode 0 asks for the chapter's reward.
        if (OpenChapter(character, request.chapterIdx) is not { } chapter || Claim(character, chapter, request.episodeIdx) is not { } package)
        {
            player.Refuse<SC_StoryReward>(E_RESULT.FAILED_STORY_RECV_REWARD);
            return;
        }

        var why = request.episodeIdx == 0 ? E_REWARD_WHY.STORY_CHAPTER_REWARD : E_REWARD_WHY.STORY_EPISODE_REWARD;
        player.Send(new SC_StoryReward
        {
            result = E_RESULT.SUCCESSED,
            chapterIdx = request.chapterIdx,
            episodeIdx = request.episodeIdx,
            rewards = World.Grant(character, why, Reward.Of(E_REWARD_TYPE.PACKAGE, 1, package)),
        });
    }

    /// <summary>Marks a reward as taken and gives its package; null when it is not due.</summary>
    private int? Claim(Character character, StoryChapterData chapter, int episodeIndex)
    {
        var progress = character.State<StoryBook>().Of(chapter.ChapterIndex);
        // With episodes 11, 12, 13, LastRewarded 11 and LastRead 12, the first unrewarded is 12: a
        // claim for 12 is paid, while 11, 13 and 0 get null.
        switch (FirstUnrewarded(character, chapter.ChapterIndex))
        {
            case null when episodeIndex == 0 && !progress.IsRewarded:
                progress.IsRewarded = true;
                return chapter.RewardIndex;
            case { } episode when episode.EpisodeIndex == episodeIndex && progress.LastRead == episodeIndex:
                progress.LastRewarded = episodeIndex;
                return episode.RewardIndex;
            default:
                return null;
        }
    }

    /// <summary>
    /// Leaves the episode read with its reward still due, whatever its conditions. In a chain 11,
    /// 12, 13, the number 12 sets LastRead to 12 and LastRewarded to 11; the first of a chain sets
    /// LastRewarded to 0. Rewards of earlier episodes count as taken but are not granted.
    /// </summary>
    private void ReadUpTo(Player player, int episodeIndex)
    {
        if (Tables.Find<StoryEpisodeData>(episodeIndex) is not { } episode)
            return;

        var progress = player.Character.State<StoryBook>().Of(episode.ChapterIndex);
        progress.LastRead = episodeIndex;
        progress.LastRewarded = EpisodesOf(player.Character, episode.ChapterIndex).Find(row => row.NextEpisodeIndex == episodeIndex)?.EpisodeIndex ?? 0;
        SendBook(player);
    }

    /// <summary>
    /// The last test stops an episode that is read but not yet rewarded from being read, and
    /// perhaps paid for, again.
    /// </summary>
    private bool IsNextToRead(Character character, StoryEpisodeData episode) =>
        OpenChapter(character, episode.ChapterIndex) is not null
        && FirstUnrewarded(character, episode.ChapterIndex) == episode
        && character.State<StoryBook>().Of(episode.ChapterIndex).LastRead != episode.EpisodeIndex;

    private StoryChapterData? OpenChapter(Character character, int index) =>
        Tables.Find<StoryChapterData>(index) is { } chapter && IsFor(character, chapter) && AreMet(character, chapter) ? chapter : null;

    private StoryEpisodeData? FirstUnrewarded(Character character, int chapter)
    {
        var (episodes, last) = (EpisodesOf(character, chapter), character.State<StoryBook>().Of(chapter).LastRewarded);
        // A last of 0 is not found, so -1 + 1 picks the first episode. After the final one the
        // position lies past the end and gives null, which Claim takes as a finished chapter.
        return episodes.ElementAtOrDefault(episodes.FindIndex(episode => episode.EpisodeIndex == last) + 1);
    }

    private List<StoryEpisodeData> EpisodesOf(Character character, int chapter)
    {
        List<StoryEpisodeData> episodes = [.. Tables.Rows<StoryEpisodeData>().Where(row => row.ChapterIndex == chapter && IsFor(character, row))];
        // FirstUnrewarded takes the neighbour in this list as the next episode, so the order must
        // be that of the chain, not of the table.
        StoryRows.SortByChain(episodes, static row => row);
        return episodes;
    }

    /// <summary>
    /// Several rows may share an index, and then all must be met. An index without rows counts as
    /// met.
    /// </summary>
    private bool AreMet(Character character, IStoryRow row) =>
        Tables.Rows<LimitConditionData>().Where(condition => condition.Index == row.LimitConditionIndex).All(condition => IsMet(character, condition));

    /// <summary>
    /// A type not listed here, or a level or achievement condition without a value, is not met and
    /// keeps the row closed. Quest groups are listed by realm: realm 1 takes the first entry, realm
    /// 2 the second.
    /// </summary>
    private bool IsMet(Character character, LimitConditionData condition) => (condition.Type, condition.Value) switch
    {
        (E_LIMIT_CONDITION_TYPE.NONE, _) => true,
        (E_LIMIT_CONDITION_TYPE.LEVEL, [var level, ..]) => character.Level >= level,
        (E_LIMIT_CONDITION_TYPE.CLEAR_MAIN_QUEST, var groups) => World.Get<Quests>().HasCompleted(character, groups.ElementAtOrDefault((int)character.Realm - 1)),
        (E_LIMIT_CONDITION_TYPE.CLEAR_ACHIEVE, [var achievement, ..]) => World.Get<Achievements>().IsReached(character, achievement),
        _ => false,
    };
}
