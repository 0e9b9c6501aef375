/*
 * Shows one client its result screens, gauges and rankings, and records each under a name together
 * with the numbers read from it. The Show methods here begin with GoTo, which sets the map and
 * begins the numbering anew. Data then reaches a screen in one of two ways: Receive fills a packet
 * and has the server send it, or a filled object is handed straight to a screen made on the spot.
 * Keep ends each step by recording the screen and, unless told otherwise, deleting it. The walk,
 * the numbers and the game's singleton managers are shared throughout, so what one step leaves in
 * a manager is still there for the next.
 */
using Engine;
using Server;
using static E_CONFLICT_EVENT_STATE;

namespace Tests.Features;

/// <summary>
/// What contests tell in numbers: results, rankings, gauges and score boards. ScoreScreens.seen.txt has the name of the message's field where a screen shows
/// its number, so that one in the wrong place can be read off.
/// </summary>
public sealed partial class ScoreScreenTests
{
    /// <summary>
    /// The map the walk starts in. GoTo treats it apart from other maps, and ShowConflicts takes
    /// its rows from this map alone.
    /// </summary>
    private const int Border = 3001;

    [Fact]
    public void Each_number_stands_beside_its_own_name() => Walk.Run(ScoreScreens);

    /// <summary>
    /// One list, and so one walk, serves the whole sequence, and the using declaration ends it also
    /// when a step throws.
    /// </summary>
    private static void ScoreScreens()
    {
        using var screens = new ScoreScreenList();
        screens.ShowHunt();
        screens.ShowConflicts();
        screens.ShowSkirmish();
        screens.ShowBattleField();
        screens.ShowRaids();
        screens.ShowDimensionRaid();
        screens.ShowDungeons();
        screens.ShowBosses();
        screens.ShowArenas();
        screens.ShowColosseum();
        screens.ShowWars();
        screens.ShowRankings();
        screens.ShowHolyWar();
        screens.ShowGuildWar();
        screens.ShowSiege();
        screens.ShowGuilds();
    }

    private sealed partial class ScoreScreenList : IDisposable
    {
        /// <summary>
        /// Rival is a class and not a map like its neighbours. WARRIOR differs from the player's
        /// ARCHER, so the rows of the two sides can be told apart by class.
        /// </summary>
        private const int HuntingGround = 7601, Pass = 8701, DragonField = 8001, Gate = 4801, RaidMap = 4701, Forge = 4101, Rival = (int)E_CHARACTER_INDEX.WARRIOR;

        /// <summary>
        /// Field initializers run in the order they are written, and this one has to stay above the
        /// scene field, which reads the scene that the walk has entered.
        /// </summary>
        private readonly Walk walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 25, Map = Border }, new() { BonusEvents = null }, nameof(ScoreScreens));
        private readonly FieldNumbers numbers = new();
        /// <summary>
        /// The scene as it was at the start. GoTo gives back this object for Border instead of
        /// looking the map up in the table.
        /// </summary>
        private readonly SceneData field = SceneManager.instance.CurrentScene!;

        /// <summary>Nobody is there whom automatic play could fight, and win gold from.</summary>
        public ScoreScreenList() => Bystanders.Remove(walk);

        private static UIManager Screens => UIManager.instance;

        /// <summary>
        /// Marks the player's own row in the packets. It is signed, while some packets hold
        /// character numbers and classes unsigned, hence the casts to ulong and uint further down.
        /// </summary>
        private long Own => walk.Player.CharacterData.CharacterNumber;

        private int Class => walk.Player.CharacterData.CharacterTableIndex;

        public void Dispose() => walk.Dispose();

        public void ShowHunt()
        {
            GoTo(HuntingGround);
            // GoTo tells only the SceneManager of the map. IndunManager holds an index of its own,
            // which has to be set beside it.
            IndunManager.instance.RefMapIndex = HuntingGround;
            // The gauge is made before the notification is sent, so it is already there when the
            // packet arrives.
            var gauge = Screens.New<UI_GenocideGungeonGauge>("UI_GenocideDungeon_Gauge");
            Receive(new SC_GenocideDungeonNoti
            {
                playStat = new()
                {
                    team1PlayerStats = [new() { charNo = Own, charIndex = Class, realm = E_REALM.HOLLIN, realmAsTeam = E_REALM.HOLLIN }, new() { charIndex = Class, realm = E_REALM.HOLLIN, realmAsTeam = E_REALM.HOLLIN }],
                    team2PlayerStats = [new() { charIndex = Rival, realm = E_REALM.TARSK, realmAsTeam = E_REALM.TARSK }],
                },
            });
            Keep("Hunt", gauge);
            var result = Screens.New<UI_GenocideDungeonReward>();
            // No packet is sent for the result: the screen gets the elapsed seconds out of a
            // filled SC_IndunResult, and its rewards from a second filled object.
            result.SetResultStats(numbers.Fill(new SC_IndunResult()).elapsedSec);
            result.SetRewards(numbers.Fill(new RewardToInvenResult()));
            Keep("Hunt result", result);
        }

        public void ShowConflicts()
        {
            // Several rows of the table may share a type. The first on this map stands for its
            // type, which also keeps the recorded names, built from the type, from colliding.
            foreach (var row in ConflictDataTable.instance.GetAll().Where(static row => row.MapIndex == Border).DistinctBy(static row => row.Type))
            {
                GoTo(Border);
                // Each conflict is led through its states in order: announced, running, ended, and
                // at last NONE, so that the next type does not start while this one still counts
                // as ended.
                Receive(Describe(row, PRE_EVENT));
                Receive(Describe(row, IN_PROGRESS));
                walk.StepSeconds(4);
                // The gauge was not made here but found below the UI's owner, so it is left in
                // place. The ranking opened next is deleted as usual.
                Keep($"{row.Type}", Screens.Owner.GetBelow<UI_Conflict_Gauge>()!, closes: false);
                UI_ConflictSituation.Open();
                Keep($"{row.Type} ranking", Screens.Get<UI_ConflictSituation>()!);
                Receive(Describe(row, END_EVENT));
                Receive(new SC_ConflictFieldResult { conflictIndex = row.Index, winningRealm = E_REALM.HOLLIN });
                // The reward screen is not opened here. It has to come up by itself after the
                // result packet, within 20 seconds.
                Keep($"{row.Type} result", walk.Await<UI_Conflict_Reward>(seconds: 20));
                Receive(Describe(row, NONE));
            }
        }

        public void ShowSkirmish()
        {
            GoTo(Pass);
            // The order is the reverse of ShowHunt's: the score board is received first and the
            // gauge made afterwards.
            Receive(new SC_SiegeSkirmishScoreBoard());
            Keep("Skirmish", Screens.New<UI_SiegeSkirmish_Gauge>());
            Keep("Skirmish result", Open<UI_SiegeSkirmish_Reward>(screen => screen.UpdateView(numbers.Fill(new SC_SiegeSkirmishPlayResult
            {
                winRealm = E_REALM.HOLLIN,
                playerContextList = [new() { charNo = (ulong)Own, charIndex = (uint)Class, realm = E_REALM.HOLLIN }, new() { charIndex = Rival, realm = E_REALM.TARSK }],
            }))));
        }

        public void ShowBattleField()
        {
            GoTo(DragonField);
            // The context tells the client that it is in a battlefield. From here on nothing is
            // opened by hand: each packet is followed by waiting for the screen that it brings up.
            Receive(new SC_CharacterContextInfo { type = E_MAP_TYPE.BATTLE_FIELD, contextBattleField = new() });
            Keep("Battlefield", walk.Await<UI_BattleField_Status>());
            Receive(new SC_BattleFieldScoreBoard { scoreBoard = [new() { charNo = Own }] });
            Keep("Battlefield ranking", walk.Await<UI_BattleField_DetailView>());
            // 300 against 100 gives shares of three quarters and one quarter, so swapped sides
            // would be noticed.
            Receive(new SC_BattleFieldBossResult { contribHollin = 300, contribTarsk = 100, mostContribChar = Own });
            Keep("Battlefield dragon", walk.Await<UI_BattleField_Result_Boss>());
            Receive(new SC_BattleFieldPlayResult());
            Keep("Battlefield result", walk.Await<UI_BattleField_Result>());
        }

        public void ShowRaids()
        {
            GoTo(RaidMap);
            var raid = FieldManager.instance.PartyRaidController;
            // Character 8 is in this first list and missing from the second, which makes him the
            // one who has left.
            Receive(new SC_PartyRaidStatusNotify { partyRaidPlayerData = [new() { charNo = (ulong)Own }, new() { charNo = 7 }, new() { charNo = 8 }] });

            // Who has left keeps a place of his own.
            Receive(new SC_PartyRaidStatusNotify { partyRaidPlayerData = [new() { charNo = (ulong)Own }, new() { charNo = 7 }] });
            // The ranking is read at this moment and the rewards are filled once, so the three
            // screens below are given the same members and the same numbers.
            var outcome = new RaidOutcome(raid.Members.Ranked, new(numbers.Fill(new RewardToInvenResult()), Class), 81, PartyRaidResult.CLEARED, "01:00");
            Keep("Raid result", Open<UI_DungeonPartyRaidResultReward>(screen => screen.UpdateView(outcome)));
            Keep("Raid ranking", Open<UI_DungeonPartyRaidResultRanking>(screen => screen.UpdateView(outcome)));
            Keep("Guild hall result", Open<UI_GuildRaidResultReward>(screen => screen.UpdateView(new() { grade = FieldBossRewardGrade.S }, outcome)));

            // Who has done as much shares his place.
            Receive(new SC_PartyRaidStatusNotify { partyRaidPlayerData = [new() { charNo = (ulong)Own, score = 1000 }, new() { charNo = 7, score = 1000 }] });
            // The earlier outcome still holds the ranking from before the tie. The with expression
            // copies it and replaces only the members, read again now that both have 1000 points.
            Keep("Guild's tower result", Open<UI_EternalSanctum_Reward>(screen => screen.UpdateView(outcome with { Members = raid.Members.Ranked })));
            numbers.Begin();
            Keep("Guild dungeon result", Open<UI_GuildDungeonResultRanking>(screen =>
            {
                var dungeon = FieldManager.instance.GuildDungeonController;
                // The controller has to take in the scores first, because the screen is given the
                // controller's ranking and not the packet's rows.
                dungeon.UpdateScore(numbers.Fill(new SC_IndunResult { guildDungeonPlayerData = [new() { charNo = (ulong)Own, charIndex = (uint)Class }, new() { charIndex = Rival }] }).guildDungeonPlayerData);
                screen.UpdateView(dungeon.Members.Ranked, new() { RaidResult = PartyRaidResult.CLEARED }, null);
            }));
        }

        public void ShowDimensionRaid()
        {
            GoTo(Gate);
            var raid = DimensionRaidManager.instance;
            // The rule is put into the context by hand, as GoTo does not touch it. Context.Clear
            // below takes it away again, and must stay after the result has been recorded.
            raid.Context.RuleData = DimensionRaidRuleDataTable.instance.Get(Gate);
            // ShowRaids left its members in this same controller, whose ranking is handed to the
            // result screen below. Without clearing, characters 7 and 8 could turn up in this
            // raid.
            FieldManager.instance.PartyRaidController.ClearPartyRaidMemberList();
            Receive(new SC_DimensionRaidPlayResult
            {
                playResult = DimensionRaidPlayResult.SUCCESSED,
                rewardType = DimensionRaidRewardType.WEEKLY,
                totalPlayMilliSec = 60_000,
                playersStatVec = [new() { charNo = Own, charIndex = (uint)Class }, new() { charIndex = Rival }],
            });

            // The week's reward is a package: what was in it is told, and no chest.
            Receive(new SC_DimensionRaidReward { result = E_RESULT.SUCCESSED, rewards = new() { remainCoin = 50_000, rewardInvenWithoutItemArr = [Reward.Of(E_REWARD_TYPE.HONOR, 6), Reward.Of(E_REWARD_TYPE.CHAR_CASH, 10)] } });
            // The screen fills itself in a coroutine. Keep lets 1.5 seconds pass before it
            // records, which gives the routine time to run.
            Keep("Dimension raid result", Open<UI_DungeonPartyRaidResultReward>(screen => screen.StartRoutine(screen.CoShowDimensionRaid(
                new(FieldManager.instance.PartyRaidController.Members.Ranked, raid.DimensionRaidReward, Rating: 0, PartyRaidResult.CLEARED, raid.GetPlayTimeString())))));
            raid.Context.Clear();

            numbers.Begin();
            var records = Screens.New<UI_DimensionRaidRanking_Popup>();
            records.RequestGetData(DimensionRaidRuleDataTable.instance.Get(Gate)!);
            // An answer of the server's own to the request would come within this second, and so
            // before the record sent below rather than after it.
            walk.StepSeconds(1);
            Receive(new SC_DimensionRaidRankingRecord { result = E_RESULT.SUCCESSED, ruleIndex = Gate, topRecordVec = [new() { playTimeMilliSec = 61_000, realm = E_REALM.HOLLIN, playEndTime = 1 }] });
            Keep("Dimension raid ranking", records);
            // The single run took 62 seconds and the record in the list 61, so the two screens
            // cannot be mistaken for each other.
            var run = Screens.New<UI_DimensionRaidRank_DetailView>();
            Receive(new SC_DimensionRaidRankingRecordDetail
            {
                result = E_RESULT.SUCCESSED,
                ruleIndex = Gate,
                detailInfo = new() { summary = new() { ruleIndex = Gate, playTimeMilliSec = 62_000, playResult = DimensionRaidPlayResult.SUCCESSED, playEndTime = 1 }, playerStatVec = [new() { charIndex = Rival }] },
            });
            Keep("Dimension raid run", run);
        }

        public void ShowDungeons()
        {
            GoTo(Border);
            // One filled packet serves both the dungeon and the tower screen, so the same field
            // has the same number on both.
            var run = numbers.Fill(new SC_IndunResult { entryNode = new() { dungeonIndex = Forge }, towerResult = TowerResult.CLEARED, rating = 2 });
            Keep("Dungeon result", Open<UI_GameResult_Dungeon>(screen => screen.UpdateView(run)));
            Keep("Tower result", Open<UI_GameResult_EternalSanctum>(screen => screen.Init(run)));
            Keep("Weekday dungeon result", Open<UI_GameResult_SpecialDungeon>(screen => screen.SetResult(numbers.Fill(new SC_WeekDayDungeonResult()))));
        }

        public void ShowBosses()
        {
            GoTo(Border);
            Keep("Boss", Open<UI_BossReward>(screen => screen.UpdateView(numbers.Fill(new SC_BossMobKillReward { totalDamage = 10_000 }))));
            // The same screen class as above, through another overload of UpdateView that also
            // takes two lists, both empty here.
            Keep("Field boss", Open<UI_BossReward>(screen => screen.UpdateView(numbers.Fill(new SC_FieldBossPlayResult { grade = FieldBossRewardGrade.S }), [], [])));
        }

        public void ShowColosseum()
        {
            GoTo(Border);
            // The player is named best in all four roles, so each of the four places has an actor
            // who is really in the field.
            var best = walk.Player.ActorID;
            var match = numbers.Fill(new SC_ArenaColosseumMatchResult
            {
                winRealm = E_REALM.HOLLIN,
                mvp = new() { killActorId = best, damageActorId = best, healActorId = best, supportActorId = best },
            });
            Keep("Colosseum result", Open<UI_Colosseum_Reward>(screen => screen.SetData(new(match), numbers.Fill(new RewardToInvenResult()))));
            Keep("Colosseum ranking", Open<UI_Colosseum_DetailView>(screen => screen.SetData(numbers.Fill(new SC_ArenaColosseumCharPlayResultList
            {
                resultArr = [new() { charData = new() { charNo = Own, charIndex = (uint)Class } }],
            }).resultArr)));
        }

        public void ShowWars()
        {
            GoTo(Border);
            // These lists belong to a singleton and may hold rows from earlier conflicts. Once
            // they are cleared, the row added below is the only one.
            ConflictManager.instance.TarskConflictStats.Clear();
            ConflictManager.instance.HollinConflictStats.Clear();
            ConflictManager.instance.HollinConflictStats.Add(numbers.Fill(new ConflictStat { realm = E_REALM.HOLLIN, charNo = Own, characterIndex = Class }));
            Keep("Holy war result", Open<UI_HolyWar_Reward>(screen =>
            {
                screen.Model.SetWinInfo(E_REALM.HOLLIN, isDraw: false, totalPlayTime: 60);
                screen.Model.SetResultStats(numbers.Fill(new ConflictResult()));
                screen.Model.Points = (300, 400);
                screen.UpdateView();
            }));
            // The two ratios deliberately do not add up to one: a side worked out from the other
            // would show 0.75 or 0.375 instead of 0.25 or 0.625.
            Keep("Holy war elsewhere", Open<UI_HolyWar_Result>(static screen => screen.UpdateView(
                [new() { conflictIndex = 830002, ownRealm = E_REALM.HOLLIN, tarskWinningRatio = 0.25f, hollinWinningRatio = 0.625f }])));
            Keep("Holy war ranking", Open<UI_HolyWar_DetailView>(static screen => screen.UpdateViewTitle(ConflictResultTypes.Victory, "01:00")));

            var siege = numbers.Fill(new SC_SiegeWarPlayResult { playerRecords = [new() { charNo = Own, charIndex = (uint)Class }, new() { charIndex = Rival }] });
            Keep("Siege result", Open<UI_SiegeReward>(screen => screen.UpdateView(SiegeOutcome.Taken, siege)));
            Keep("Siege ranking", Open<UI_SiegeDetailView>(screen => screen.UpdateView(SiegeOutcome.Taken, siege)));

            // UpdateView is told only the outcome and two defaults, so the player's row has to be
            // in the manager before the screen is opened.
            GuildWarManager.instance.AllyGuildStats.Add(numbers.Fill(new GuildWarPlayerStat { charNo = Own, charIndex = (uint)Class }));
            Keep("Guild war result", Open<UI_GuildWar_Reward>(static screen => screen.UpdateView(GuildWarMatchupResult.WIN, default, default)));
        }

        public void ShowRankings()
        {
            GoTo(Border);
            Screens.PageController.Open<UIPage_Ranking>();
            // Waiting for the screen alone is not enough: ReceiveRanking reads the index of the
            // current ranking, which must not be null by then.
            var rankings = walk.Await<UI_Ranking>(static screen => screen.CurrentRankData is not null);
            ReceiveRanking(rankings.CurrentRankData);
            // The page was opened through the page controller and is left through it, by
            // BackToFirst, so Keep must not delete the screen.
            Keep("Ranking", rankings, closes: false);
            Screens.PageController.BackToFirst();

            Screens.PageController.Open<UIPage_InGameBattleFieldRanking>();
            var fields = walk.Await<UI_BattleField_Ranking>(static screen => screen.m_RankingBoard.CurrentRankData is not null);
            ReceiveRanking(fields.m_RankingBoard.CurrentRankData);
            Keep("Battlefield season", fields, closes: false);
            Screens.PageController.BackToFirst();

            Screens.PageController.OnMenuContentPageOpen(MainMenuListType.SeasonEvent);
            var season = walk.Await<UI_SeasonEventMain>();
            walk.StepSeconds(0.5);
            walk.Press("RankingTab");
            walk.Await(() => season.m_RankingBorad.CurrentRankData is not null);
            ReceiveRanking(season.m_RankingBorad.CurrentRankData);
            Keep("Season", season);

            // The duels do not pass through ReceiveRanking, which begins the numbering for the
            // three rankings above, so it is begun here.
            numbers.Begin();
            Screens.PageController.Open<UIPage_ArenaPvp>();
            var duels = walk.Await<UI_Arena>();
            walk.StepSeconds(1);
            Receive(new SC_ArenaPvpSeasonRecord { eResult = E_RESULT.SUCCESSED });
            Receive(new SC_ArenaPvpSeasonRank { eResult = E_RESULT.SUCCESSED, rank = new() { league = E_ARENA_LEAGUE.ROOKIE, leagueIndex = 1 }, oldLeagueIndex = 1 });
            // How the others stand follows from what the server has drawn.
            walk.Varying = walk.Server.Run(static world => world.Accounts.CharactersIn(E_REALM.TARSK).Concat(world.Accounts.CharactersIn(E_REALM.HOLLIN))
                .Where(other => Residents.Includes(world, other)).Select(static other => other.Name).ToArray());
            Keep("Duels", duels, closes: false);
            walk.Varying = [];
            Screens.PageController.BackToFirst();
        }

        /// <summary>
        /// Sends the player's own standing, at rank 7, and a board of one row. Both carry the index
        /// of the ranking on display. The second of waiting comes first, so that an answer to the
        /// page's own request does not arrive after them.
        /// </summary>
        private void ReceiveRanking(RankDataBase? ranking)
        {
            walk.StepSeconds(1);
            numbers.Begin();
            var index = ranking!.RankIndex;
            Receive(new SC_RankInfo { rank_index = index, info = new() { rankScore = new() { rank = 7, member = new() { charSe = Own, characterIndex = (uint)Class } } } });
            Receive(new SC_RankBoard { rank_index = index, scoreArr = [new() { member = new() { characterIndex = (uint)Class } }] });
        }

        /// <summary>
        /// One side stays far below the maximum and the other goes beyond it: with a MaxPoint of
        /// 1000, Tarsk has 200 and Hollin 1200, so a gauge is also seen overfull. Hollin has two
        /// rows, the player's first, and Tarsk one. A winner is named only once the event has
        /// ended.
        /// </summary>
        private SC_ConflictFieldNoti Describe(ConflictData row, E_CONFLICT_EVENT_STATE state) => new()
        {
            conflictIndex = row.Index,
            eventState = state,
            remainedSeconds = 60,
            pointOfTarsk = row.MaxPoint / 5,
            pointOfHollin = row.MaxPoint * 6 / 5,
            winRealm = state == END_EVENT ? E_REALM.HOLLIN : E_REALM.NONE,
            hollinStats = [new() { realm = E_REALM.HOLLIN, charNo = Own, characterIndex = Class }, new() { realm = E_REALM.HOLLIN, characterIndex = Class }],
            tarskStats = [new() { realm = E_REALM.TARSK, characterIndex = Rival }],
        };

        /// <summary>
        /// Makes the client take itself to be in the map, without walking there. An index other
        /// than Border must be in SceneDataTable.
        /// </summary>
        private void GoTo(int map)
        {
            SceneManager.instance.Assume(map == Border ? field : SceneDataTable.instance.Get(map)!);
            numbers.Begin();
        }

        /// <summary>
        /// Fills the message in place, so the object sent is the one the caller made. It goes to
        /// the server's first player, and the half second lets the client receive it and react.
        /// </summary>
        private void Receive(Packet message)
        {
            numbers.Fill(message);
            walk.Server.Run(world => world.Players[0].Send(message));
            walk.StepSeconds(0.5);
        }

        /// <summary>
        /// The screen is filled in the same step in which it is made, before any time passes.
        /// </summary>
        private static T Open<T>(Action<T> fill) where T : UIBase
        {
            var screen = Screens.New<T>();
            fill(screen);
            return screen;
        }

        /// <summary>
        /// The wait before recording lets the screen settle, and the one afterwards lets its
        /// deletion take effect before the next is made. Pass false for closes where something else
        /// owns the screen.
        /// </summary>
        private void Keep(string name, UIBase screen, bool closes = true)
        {
            walk.StepSeconds(1.5);
            walk.Keep(name, screen, numbers.Read);
            if (closes)
                Screens.Delete(screen.uiFrame);
            walk.StepSeconds(0.5);
        }
    }
}
