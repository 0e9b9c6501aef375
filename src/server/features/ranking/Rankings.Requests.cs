/*
 * Feeds the characters' scores into the rankings and answers what clients ask about them. Register
 * ties it together: events either add to a count or make Measure take the values that belong to
 * the character, such as attack and level. Measure runs when a character is selected and when it
 * leaves, and also adds the minutes played since the mark kept in PlayTime. The boards take their
 * places from the standings, and the Describe methods turn these into what is sent.
 */
using static E_RANK_INDEX;
using WireScore = RankScore;

namespace Server;

// What the clients ask for, and where the scores of characters come from.
internal sealed partial class Rankings
{
    /// <summary>
    /// ShowTotal compares it with the rank a place already has, not with its position in the list
    /// over all realms.
    /// </summary>
    private const uint TopPlace = 1;

    /// <summary>
    /// Both kinds of dungeon feed the same weekly count. An action that is absent here adds to no
    /// ranking.
    /// </summary>
    private static readonly Dictionary<CONTENTS_ACTION, E_RANK_INDEX[]> Counted = new()
    {
        [CONTENTS_ACTION.CLEAR_ACHIEVE] = [ACHIEVE_COMPLETE_COUNT],
        [CONTENTS_ACTION.CLEAR_MISSION] = [MISSION_COMPLETE_COUNT],
        [CONTENTS_ACTION.CLEAR_QUEST] = [WEEKLY_QUEST_COMPLETE_COUNT],
        [CONTENTS_ACTION.CLEAR_DUNGEON] = [WEEKLY_DUNGEON_CLEAR_COUNT],
        [CONTENTS_ACTION.CLEAR_ELITE_DUNGEON] = [WEEKLY_DUNGEON_CLEAR_COUNT],
    };

    /// <summary>
    /// A new class needs an entry here: PropertiesOf looks its ranking up without a fallback and
    /// would throw, and Register would let no residents into it.
    /// </summary>
    private static readonly Dictionary<E_CHARACTER_INDEX, E_RANK_INDEX> OfClass = new()
    {
        [E_CHARACTER_INDEX.GUARDIAN] = GUARDIAN_ATK_DEF,
        [E_CHARACTER_INDEX.WARRIOR] = WARRIOR_ATK_DEF,
        [E_CHARACTER_INDEX.MAGE] = MAGE_ATK_DEF,
        [E_CHARACTER_INDEX.ARCHER] = ARCHER_ATK_DEF,
        [E_CHARACTER_INDEX.TITAN] = TITAN_ATK_DEF,
        [E_CHARACTER_INDEX.BLADER] = BLADER_ATK_DEF,
    };

    protected override void Register()
    {
        On<CS_RankBoard>(ShowBoard);
        On<CS_RankInfo>((player, request) => player.Send(Describe(player.Character, request.rank_index)));
        On<CS_TotalRankBoard>(ShowTotal);
        On<CS_RankReward>(Claim);

        When<CharacterSelected>(selected => Begin(selected.Player), order: 10);
        // Measures nothing and leaves the time mark alone, so the playing time runs on from where
        // it was.
        When<Reconnected>(again => NotifyRewards(again.Player.Character));
        // The last chance to add the minutes of this visit, as the next selection moves the mark
        // to the present.
        When<CharacterLeaving>(leaving => Measure(leaving.Player.Character));
        When<DayBegan>(_ => SettleAll());
        // Moves the mark forward by the length of the gap, so that it is not counted as playing
        // time: with a gap of 300 seconds, a mark at 1000 becomes 1300. Players without a selected
        // character are left out.
        When<StoodStill>(gap =>
            World.Players.FindAll(static player => player.Selected is not null).ForEach(player => player.Character.State<PlayTime>().CountedUntil += (int)gap.Time.TotalSeconds));
        When<Acted>(Count);
        When<Deed>(deed =>
        {
            if (deed is { Kind: DeedKind.Earned, Subject: (int)CurrencyType.HonorPoint })
                CountHonor(deed.Character, deed.Count);
        });

        // Residents are scored by the same sum that PropertiesOf takes for players; change both
        // together, or the two no longer compare.
        LetResidentsPlay(SUM_ATK_DEF, resident => TotalOf(resident, static status => status.totalAttackPoint + status.totalDefencePoint));
        // Residents of another class score 0 in this ranking.
        foreach (var (kind, ranking) in OfClass)
            LetResidentsPlay(ranking, resident => resident.Class == (int)kind ? TotalOf(resident, static status => status.totalAttackPoint + status.totalDefencePoint) : 0);
        LetResidentsPlay(ATTACK_POINT, resident => TotalOf(resident, static status => status.totalAttackPoint));
        LetResidentsPlay(DEFENCE_POINT, resident => TotalOf(resident, static status => status.totalDefencePoint));
        LetResidentsPlay(CHARACTER_LV, static resident => resident.Level);
        // In minutes, as Measure counts them: level 30 gives 3600, which is 60 hours.
        LetResidentsPlay(ACCUMULATE_PLAY_TIME, static resident => resident.Level * resident.Level * 4);
        LetResidentsPlay(ACHIEVE_COMPLETE_COUNT, static resident => resident.Level * 2);
        LetResidentsPlay(MISSION_COMPLETE_COUNT, static resident => resident.Level * 3);
        LetResidentsPlay(WEEKLY_HONOR, most: 400);
        LetResidentsPlay(WEEKLY_QUEST_COMPLETE_COUNT, most: 60);
        LetResidentsPlay(WEEKLY_DUNGEON_CLEAR_COUNT, most: 40);

        Cheat(E_CHEAT_TYPE.RANK_BOARD_REFRESH, WithRanking((_, ranking, _) => World.State<Standings>((int)ranking).NextRefresh = 0));
        Cheat(E_CHEAT_TYPE.RANK_BOARD_ADJUST, WithRanking((_, ranking, _) => Settle(ranking)));
        Cheat(E_CHEAT_TYPE.RANK_BOARD_DELETE, WithRanking((_, ranking, _) => World.State<Standings>((int)ranking).Scores.Clear()));
        // The only one of these commands that uses the score; the others ignore the second word.
        Cheat(E_CHEAT_TYPE.RANK_SCORE_CHANGE, WithRanking((player, ranking, score) => Set(player.Character, ranking, score)));
    }

    /// <summary>
    /// The fraction is dropped after the sum: 100.6 and 50.6 give 151, not 150.
    /// </summary>
    private long TotalOf(Character character, Func<StatusList, float> sum) => (long)sum(World.Get<Stats>().Of(character));

    /// <summary>
    /// Wraps a command so that it runs only if the first word is the number of a ranking with a
    /// row; otherwise it returns false. The second word is the score, and counts as 0 if it is
    /// missing or not a number.
    /// </summary>
    private CheatCommand WithRanking(Action<Player, E_RANK_INDEX, long> command) => (player, words) =>
    {
        if (words.Length == 0 || !int.TryParse(words[0], out var ranking) || RowOf((E_RANK_INDEX)ranking) is null)
            return false;
        command(player, (E_RANK_INDEX)ranking, long.TryParse(words.ElementAtOrDefault(1), out var score) ? score : 0);
        return true;
    };

    private void Begin(Player player)
    {
        // Must come before Measure, which would otherwise count the whole time since the old mark,
        // when the character was not played, as minutes of play.
        player.Character.State<PlayTime>().CountedUntil = Clock.Epoch;
        Measure(player.Character);
        NotifyRewards(player.Character);
    }

    /// <summary>Takes the scores that are a property of the character.</summary>
    private void Measure(Character character)
    {
        // These replace the former score, whereas the minutes below are added to it.
        foreach (var (ranking, score) in PropertiesOf(character))
            Set(character, ranking, score);

        var time = character.State<PlayTime>();
        // Whole minutes only, and the mark moves by just those. After 150 seconds, 2 minutes are
        // added and the mark moves by 120, so the other 30 seconds count next time. Setting the
        // mark to the present would lose them.
        var minutes = (Clock.Epoch - time.CountedUntil) / 60;
        time.CountedUntil += minutes * 60;
        Add(character, ACCUMULATE_PLAY_TIME, minutes);
    }

    /// <summary>
    /// The class ranking goes by the first entry of the character's line-up. It gets the same total
    /// as the ranking for all classes.
    /// </summary>
    private (E_RANK_INDEX Ranking, long Score)[] PropertiesOf(Character character)
    {
        var status = World.Get<Stats>().Of(character);
        var total = (long)(status.totalAttackPoint + status.totalDefencePoint);
        return
        [
            (SUM_ATK_DEF, total),
            (OfClass[(E_CHARACTER_INDEX)Tables.LineUpOf(character)[0]], total),
            (ATTACK_POINT, (long)status.totalAttackPoint),
            (DEFENCE_POINT, (long)status.totalDefencePoint),
            (CHARACTER_LV, character.Level),
        ];
    }

    private void Count(Acted acted)
    {
        // An action without an entry yields an empty list and so adds nothing.
        foreach (var ranking in Counted.GetValueOrDefault(acted.Action, []))
            Add(acted.Character, ranking, acted.Amount);
    }

    private void CountHonor(Character character, long honor) => Add(character, WEEKLY_HONOR, honor);

    private void ShowBoard(Player player, CS_RankBoard request)
    {
        var (ranking, row) = (request.rank_index, RowOf(request.rank_index));
        // An unknown ranking or one of guilds gives an empty board, which is still sent, so the
        // client has its answer.
        var places = row is null || IsOfGuilds(ranking) ? [] : PlacesOf(ranking, request.realm);
        // The total counts all places, the list only those the row allows: with 250 places and a
        // size of 100, the client is told 250 and gets at most 100.
        player.Send(new SC_RankBoard
        {
            rank_index = ranking,
            nextRankEpochTime = World.State<Standings>((int)ranking).NextRefresh,
            nextAdjustEpochTime = EndOf(ranking),
            totalCount = places.Count,
            scoreArr = [.. Describe(places.Take(row?.RankSize ?? 0))],
        });
    }

    /// <summary>
    /// Places whose character can't be found are skipped without renumbering, so a list may be
    /// shorter than asked for and have gaps in its ranks.
    /// </summary>
    private IEnumerable<TotalRankScoreAdditional> Describe(IEnumerable<Place> places) =>
        from place in places
        let character = World.Accounts.FindCharacter(place.Number)
        where character is not null
        select Describe(place, character);

    private TotalRankScoreAdditional Describe(Place place, Character character)
    {
        // Attack and defence are worked out now, while rank and score are those of the place, so
        // they need not agree if the equipment has changed since.
        var status = World.Get<Stats>().Of(character);
        return World.Fill(character, new TotalRankScoreAdditional
        {
            rank = place.Rank,
            score = place.Score,
            member = MemberOf(character),
            domainId = ServerNames.Domain,
            atk = (int)status.totalAttackPoint,
            def = (int)status.totalDefencePoint,
            level = character.Level,
            userNick = character.Name,
            guildName = "",
        });
    }

    private static RankMember MemberOf(Character character) =>
        new() { userNo = character.User.Number, charSe = character.Number, characterIndex = (uint)character.Class };

    private SC_RankInfo Describe(Character character, E_RANK_INDEX ranking)
    {
        if (RowOf(ranking) is not { } row)
            return new SC_RankInfo { eResult = E_RESULT.FAILED_WRONG_INPUT1, rank_index = ranking };

        // The guild's features say which contestant stands for the character.
        var contestant = World.Fill(character, new Contestant(ranking, character.Number)).Number;
        var (places, last) = (PlacesOf(ranking, character.Realm), LastPlaceOf(ranking, contestant));
        // Is -1 for a contestant without a place, which makes rank and percentage 0 below and
        // takes the score from ScoreOf instead. At index 4 of 50 places, the rank is 5, the
        // percentage 10, and the neighbours are at 3 and 5. The first and last place lack a
        // neighbour on one side.
        var index = places.FindIndex(place => place.Number == contestant);
        return new SC_RankInfo
        {
            eResult = E_RESULT.SUCCESSED,
            rank_index = ranking,
            info = new RankInfo
            {
                rankScore = new WireScore { rank = (uint)(index + 1), score = index < 0 ? ScoreOf(ranking, contestant) : places[index].Score, member = MemberOf(character) },
                highRankScore = index > 0 ? places[index - 1].Score : NoNeighbour,
                lowRankScore = index >= 0 && index + 1 < places.Count ? places[index + 1].Score : NoNeighbour,
                rankPercent = PercentOf((uint)(index + 1), places.Count),
                prevRank = last?.Rank ?? 0,
                prevScore = last?.Score ?? 0,
                lastScore = places.Take(row.RankSize).LastOrDefault()?.Score ?? 0,
                adjustState = E_RANK_ADJUST_STATE.END,
                canRewardReceive = OwedTo(character).Exists(owed => owed.Ranking == ranking),
            },
        };
    }

    /// <summary>
    /// Smaller is better: rank 1 of 50 gives 2. A rank of 0, for no place, gives 0, as does an
    /// empty ranking.
    /// </summary>
    private static float PercentOf(uint rank, int count) => count == 0 ? 0 : 100f * rank / count;

    private void ShowTotal(Player player, CS_TotalRankBoard request)
    {
        var (character, ranking, view) = (player.Character, request.rankIndex, request.totalType);
        var places = Tables.Find<RankTotalData>((int)ranking) is null ? [] : Refresh(ranking).Places;
        var size = Tables.Find<RankTotalData>((int)ranking)?.RankSize ?? 0;
        // Ranks all realms together on copies, leaving the stored ranks as they are. Scores of 900
        // and 700 in one realm and 800 in the other become 1, 3 and 2. Equal scores keep their
        // former order and still get different ranks.
        List<Place> all = [.. places.OrderByDescending(place => place.Score).Select((place, index) => place with { Rank = (uint)index + 1 })];
        // In the realm view the player sees the stored rank, in the others the one over all
        // realms. It is null without a place, which is sent as 0.
        var own = (view == E_RANK_TOTAL_TYPE.REALM ? places : all).Find(place => place.Number == character.Number);
        // Only the lists of the requested view are filled; the others go out empty.
        player.Send(new SC_TotalRankBoard
        {
            rankIndex = ranking,
            totalType = view,
            rankScore = new WireScore { rank = own?.Rank ?? 0, score = own?.Score ?? 0, member = MemberOf(character) },
            rankPercent = PercentOf(own?.Rank ?? 0, all.Count),
            common = view switch
            {
                E_RANK_TOTAL_TYPE.INTEGRATED => [.. Describe(all.Take(size))],
                E_RANK_TOTAL_TYPE.TOP1 => [.. Describe(places.Where(static place => place.Rank == TopPlace).OrderByDescending(static place => place.Score))],
                _ => [],
            },
            tarsk = view == E_RANK_TOTAL_TYPE.REALM ? ListOf(E_REALM.TARSK) : [],
            hollin = view == E_RANK_TOTAL_TYPE.REALM ? ListOf(E_REALM.HOLLIN) : [],
            domainNames = [new RankDomain { domainId = ServerNames.Domain, name = ServerNames.Server }],
        });

        // The size applies to each realm by itself, so one realm can't push the other off the
        // board.
        TotalRankScoreAdditional[] ListOf(E_REALM realm) => [.. Describe(places.Where(place => place.Realm == realm).Take(size))];
    }

    private sealed class PlayTime
    {
        /// <summary>
        /// Seconds on the same clock as Clock.Epoch, up to which playing time has already been
        /// added to the ranking. Whoever moves it decides what is counted: moving it forward leaves
        /// time out, moving it back counts time twice.
        /// </summary>
        public int CountedUntil { get; set; }
    }
}

/// <summary>Who stands for a character in a ranking: itself, or whatever a feature fills in.</summary>
internal record struct Contestant(E_RANK_INDEX Ranking, long Number);
