/*
 * Turns the deeds of characters into news stories and pays readers for congratulating. Count adds
 * each Acted event to the character's own NewsProgress, and when a row's goal is reached it has a
 * story posted and announced. Stories lie on one Board in the world's state, which the handlers
 * reach through OpenBoard so that it is seeded before use. Congratulate notes the reader in the
 * story and grants the reward of its row. PlazaSubjects describes the characters in the stories,
 * and the rumours use it too.
 */
namespace Server;

/// <summary>Tells everybody when a character first reaches one of the goals of the news table. Each reader of its realm may take a reward.</summary>
internal sealed class News : Feature
{
    private ILookup<CONTENTS_ACTION, PlazaNewsData> RowsByAction => field ??= Tables.Rows<PlazaNewsData>().ToLookup(row => row.GoalAction);

    protected override void Register()
    {
        On<CS_PlazaNewsListRequest>((player, _) => SendAll(player));
        On<CS_PlazaNewsReceiveReward>(Congratulate);
        WhenInGame(SendAll);
        When<Acted>(Count);
    }

    /// <summary>A new world has its residents in the news.</summary>
    private Board OpenBoard()
    {
        // LastUid is 0 only while nothing was ever posted, so the residents are put in once. With
        // an empty news table there is no row to post them under, and the board stays empty.
        var board = World.State<Board>();
        if (board.LastUid == 0 && Tables.Rows<PlazaNewsData>() is [var first, ..])
            PlazaSubjects.Champions(Tables).ForEach(champion => Post(board, first, champion));
        return board;
    }

    private PlazaNewsEntry Post(Board board, PlazaNewsData row, PlazaSubjectChar subject)
    {
        // The number is raised before use: the first story gets 1, and 0 remains the mark of an
        // unused board.
        var story = new Story(++board.LastUid, row.Index, subject, Clock.Epoch, []);
        board.Stories.Add(story);
        // Trims from the front, where the oldest stand. With 52 stories and a limit of 50 the
        // first 2 go; below the limit Math.Max turns the negative number into 0 and nothing is
        // removed.
        board.Stories.RemoveRange(0, Math.Max(board.Stories.Count - Tables.Config(Keys.PlazaNewsActiveCount).IntValue, 0));
        return story.Describe();
    }

    private void SendAll(Player player)
    {
        SendReceived(player);
        player.Send(new SC_PlazaNewsList { newsList = [.. OpenBoard().Stories.Select(story => story.Describe())] });
    }

    /// <summary>News of the other realm counts as received, or the client's red dot would never go out.</summary>
    private void SendReceived(Player player) => player.Send(new SC_PlazaNewsReceivedRewardList
    {
        uidList = [.. OpenBoard().Stories.Where(story => !story.Rewards(player.Character)).Select(story => story.Uid)],
    });

    private void Count(Acted acted)
    {
        // Deeds that no row asks for, and those of characters without a player in the world, are
        // not counted.
        if (!RowsByAction.Contains(acted.Action) || World.PlayerOf(acted.Character) is null)
            return;

        var progress = acted.Character.State<NewsProgress>();
        foreach (var row in RowsByAction[acted.Action].Where(row => acted.CountsFor(row.GoalAction, row.GoalRef) && !progress.Told.Contains(row.Index)))
        {
            // The action itself decides how the old count, 0 at first, and the new amount combine.
            var count = progress.Counts[row.Index] = row.GoalAction.Count(progress.Counts.GetValueOrDefault(row.Index), acted.Amount);
            if (!row.GoalAction.IsReached(count, row.GoalCount))
                continue;
            // From here on the row is skipped for this character. Another character can still make
            // a story of the same row.
            progress.Told.Add(row.Index);
            Announce(Post(OpenBoard(), row, PlazaSubjects.Of(acted.Character)));
        }
    }

    private void Announce(PlazaNewsEntry news)
    {
        // SendReceived reads the selected character, so players who have none yet are passed over.
        foreach (var reader in World.Players.Where(player => player.Selected is not null))
        {
            // This goes out before the story. Post has already stored it, so for readers of the
            // other realm the list holds its number by the time the story arrives.
            SendReceived(reader);
            reader.Send(new SC_PlazaNewsAdded { news = news });
        }
    }

    private void Congratulate(Player player, CS_PlazaNewsReceiveReward request)
    {
        var (reader, story) = (player.Character, OpenBoard().Stories.Find(story => story.Uid == request.newsUid));
        // One answer covers each refusal: the story was trimmed or never existed, it belongs to
        // the other realm, the reward was already taken, or its row is gone.
        if (story is null || !story.Rewards(reader) || Tables.Find<PlazaNewsData>(story.Index) is not { } row)
        {
            player.Send(new SC_PlazaNewsReceiveReward { newsUid = request.newsUid, result = E_RESULT.FAILED_NOT_EXIST });
            return;
        }

        // Noted before the grant, so a repeated request fails in Rewards. The size of this set is
        // also the congratulation count that clients see.
        story.Readers.Add(reader.Number);
        player.Send(new SC_PlazaNewsReceiveReward
        {
            newsUid = story.Uid,
            result = E_RESULT.SUCCESSED,
            rewardResult = World.Grant(reader, E_REWARD_WHY.NONE, Reward.Of(row.ReaderRewardType, row.ReaderRewardAmount, row.ReaderRewardRefIndex)),
        });
    }

    /// <param name="Readers">The characters that have taken the reward.</param>
    private sealed record Story(long Uid, int Index, PlazaSubjectChar Subject, int Time, HashSet<long> Readers)
    {
        public bool Rewards(Character reader) => Subject.realm == reader.Realm && !Readers.Contains(reader.Number);

        public PlazaNewsEntry Describe() => new() { newsUid = Uid, newsIndex = Index, subjectChars = [Subject], timestamp = Time, congratsCount = Readers.Count };
    }

    private sealed class Board
    {
        /// <summary>
        /// Trimming stories does not lower it, so a number is not given out twice.
        /// </summary>
        public long LastUid { get; set; }

        /// <summary>Oldest first.</summary>
        public List<Story> Stories { get; } = [];
    }

    private sealed class NewsProgress
    {
        public Dictionary<int, long> Counts { get; } = [];
        public HashSet<int> Told { get; } = [];
    }
}

/// <summary>Those whom the plaza talks about.</summary>
internal static class PlazaSubjects
{
    /// <summary>
    /// Takes the values as they are now, so a story keeps the old name if the character's changes
    /// later.
    /// </summary>
    public static PlazaSubjectChar Of(Character character) =>
        new() { userNo = character.User.Number, charNo = character.Number, charNick = character.Name, charIndex = (uint)character.Class, realm = character.Realm };

    /// <summary>One resident of each realm, to talk about until players have done something.</summary>
    public static List<PlazaSubjectChar> Champions(Tables tables) =>
    [
        .. from champion in Residents.Champions
           let row = tables.Find<CharacterDataRecord>((int)champion.Class)
           select new PlazaSubjectChar { charNick = champion.Name, charIndex = (uint)champion.Class, realm = (E_REALM)row.Realm },
    ];
}
