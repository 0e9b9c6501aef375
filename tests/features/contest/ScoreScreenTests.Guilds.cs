/*
 * Brings up the gauges, results and rankings of holy wars, arenas, guild wars, sieges and guilds
 * without fighting any of them. The Show methods go to a map, open or find a screen, hand the
 * client made-up messages through Receive and record the screen under a title with Keep. The
 * messages spell out mainly what picks a side, a guild or a state. All methods share one walk, one
 * set of numbers and the client's managers, so what one leaves behind can reach the next.
 * ShowSiege and ShowGuilds need a joined guild and do not found one.
 */
using Engine;
using Server;
using static GuildWarMatchupState;

namespace Tests.Features;

// The gauges of the contests that guilds and squads fight, and what is told of them afterwards.
public sealed partial class ScoreScreenTests
{
    private sealed partial class ScoreScreenList
    {
        private const int Altars = 8301, GuildField = 8501;
        /// <summary>
        /// Not zero, because FieldNumbers.Fill would put a number of its own in place of a zero,
        /// and the opponents could no longer be told by it.
        /// </summary>
        private const long Opponents = 9;

        /// <summary>
        /// Read from the client's own data each time, so it is of use only after the guild's
        /// information has arrived.
        /// </summary>
        private static long Guild => UserDataStorage.GuildInfo.Value.Guild.guildNo;

        public void ShowHolyWar()
        {
            GoTo(Altars);
            var row = ConflictDataTable.instance.GetAll().First(static row => row.MapIndex == Altars);
            Receive(Describe(row, E_CONFLICT_EVENT_STATE.IN_PROGRESS));
            Keep("Holy war", Screens.Owner.GetBelow<UI_Conflict_Gauge_HolyWar>()!);
            // Ends the event again, so that the holy war does not run on behind the screens that
            // follow.
            Receive(Describe(row, E_CONFLICT_EVENT_STATE.NONE));
        }

        public void ShowArenas()
        {
            const long Squad = 6;
            GoTo(Border);
            var (match, party) = (ColosseumManager.instance, PartyManager.instance);
            match.ArenaColosseumModeController.SetRuleData(ArenaPlayType.RANKED_MATCH);
            Receive(new SC_ArenaColosseumPlayerCharList
            {
                playerCharListArr =
                [
                    [new() { charIndex = Rival, realmAsTeam = E_REALM.TARSK }],
                    [new() { charNo = Own, charIndex = (uint)Class, realmAsTeam = E_REALM.HOLLIN }],
                ],
            });
            // The squad has the number that stands as partyJoinKey in the second score below. This
            // ties the player to HOLLIN's 2 won rounds, against 1 for TARSK.
            party.JoinActorToSquad(party.AddSquad(E_SQUAD_TYPE.ARENA_COLOSSEUM_SUQAD, Squad), walk.Player);
            Receive(new SC_ArenaColosseumScoreBoard { scoreArr = [new() { realm = E_REALM.TARSK, partyJoinKey = 7, winRound = 1 }, new() { realm = E_REALM.HOLLIN, partyJoinKey = Squad, winRound = 2 }] });
            Keep("Colosseum", Screens.New<UI_Colosseum_Gauge>());
            Keep("Colosseum round", Open<UI_Colosseum_Score>(static screen => screen.Show(E_REALM.HOLLIN, 1, showScore: true)));
            // He leaves the squad once the gauges are kept, or he would still count as a colosseum
            // fighter afterwards.
            party.LeaveActorFromSquad(party.PlayerSquad!, walk.Player.ActorID);

            // From here on the screens show a season instead of a match. The numbers given so far
            // are forgotten, so they cannot be read as fields of the new messages.
            numbers.Begin();
            Screens.PageController.Open<UIPage_Colosseum>();
            var lobby = walk.Await<UI_Colosseum>();
            walk.StepSeconds(1);
            // The page has had a second to open, so these answers come after whatever its opening
            // has set going.
            Receive(new SC_ArenaColosseumSeasonRecord { eResult = E_RESULT.SUCCESSED });
            Receive(new SC_ArenaColosseumSeasonRank { eResult = E_RESULT.SUCCESSED, rank = new() { league = E_ARENA_LEAGUE.ROOKIE, leagueIndex = 1 }, oldLeagueIndex = 1 });
            Keep("Colosseum season", lobby, closes: false);
            Screens.PageController.BackToFirst();

            numbers.Begin();
            Receive(new SC_ArenaPvpSeasonRecord { eResult = E_RESULT.SUCCESSED });
            Receive(new SC_ArenaPvpSeasonRank { eResult = E_RESULT.SUCCESSED, rank = new() { league = E_ARENA_LEAGUE.ROOKIE, leagueIndex = 1 }, oldLeagueIndex = 1 });
            var duel = Open<UI_GameResult_BattleArena>(screen =>
            {
                screen.SetMatchResult(E_ARENA_MATCH_RESULT.WIN);
                // The reward is no message of its own and is filled by hand. The 10 and 20 lie
                // below every number that FieldNumbers gives out, the lowest being 90, so they
                // stay plain digits when the screen is read.
                screen.UpdateView(previousRankScore: 10, previousRank: 20, numbers.Fill(new RewardToInvenResult()));
                screen.Open();
            });
            walk.StepSeconds(4);
            Keep("Duel result", duel);
        }

        public void ShowGuildWar()
        {
            GoTo(Border);
            walk.Server.Run(static world =>
            {
                world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
                world.Get<Guilds>().SendAll(world.Players[0]);
            });
            // Both the guild's number and the messages below depend on the client knowing its
            // guild, which reaches it only after the server has sent it.
            walk.Await(static () => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
            // The player's guild stands second. The lists of players and the record below keep
            // that order, with the rival first.
            GuildWarMatchingInfo match = new() { season = 1, round = 1, inning = 1, guild1 = new() { guildNo = Opponents }, guild2 = new() { guildNo = Guild } };
            Receive(new SC_GuildWarMatchingInfoDelivery { guildNo = Guild, matchingInfo = match });
            Keep("Guild war opponents", Open<UI_GuildWarEnemyInfo_Popup>(static screen => screen.UpdateView(UI_GuildWarEnemyInfo_Popup.ENTER_TYPE.MATCH)));

            GoTo(GuildField);
            // Set after arriving on the field and before the play information, which the gauge
            // then shows.
            GuildWarManager.instance.SetGuildWarType(GuildWarType.BASE_CONQUEST);
            Receive(new SC_GuildWarMatchupPlayInfo
            {
                remainedSeconds = 90,
                state = MATCH_IN_PLAY,
                guild1PlayerStats = [new() { charIndex = Rival }],
                guild2PlayerStats = [new() { charNo = Own, charIndex = (uint)Class, guildNo = Guild }],
            });
            // The gauge belongs to the field's own screens and is looked up there, while the
            // ranking after it is created anew. It stays open, as the ranking is kept beside it.
            Keep("Guild war", Screens.Owner.GetBelow<UI_GuildWarGauge>()!, closes: false);
            Keep("Guild war ranking", Screens.New<UI_GuildWar_DetailView>());
            // Takes the running match away before he returns to the border, where the record of a
            // finished one is shown.
            GuildWarManager.instance.Clear();

            GoTo(Border);
            Receive(new SC_GuildWarMatchupDataDetail
            {
                result = E_RESULT.SUCCESSED,
                season = 1,
                round = 1,
                inning = 1,
                totalPlayMilliSec = 61_000,
                matchupDataDetails =
                [
                    new() { guildNo = Opponents, matchupResult = GuildWarMatchupResult.DEFEATED, defeat = 50, playerRecords = [new() { charIndex = Rival }] },
                    new() { guildNo = Guild, matchupResult = GuildWarMatchupResult.WIN, playerRecords = [new() { charNo = Own, charIndex = (uint)Class }] },
                ],
            });
            // Nothing opens this window by hand: the message with the details brings it up.
            var record = walk.Await<UI_GuildWarEnemyInfo_Popup>();
            Keep("Guild war record", record, closes: false);
            // Closing the record leads on to the ranking, so the record has to be kept first. Its
            // frame is deleted only at the end, when both are done with.
            record.OnClose();
            Keep("Guild war record ranking", walk.Await<UI_GuildWar_DetailView>());
            Screens.Delete(record.uiFrame);
        }

        public void ShowSiege()
        {
            GoTo(Border);
            // Cleared before and after, so the gauge shows only the status given here and leaves
            // none behind.
            SiegeManager.instance.Clear();
            // Three attackers: a stranger, the player's guild with 150 points, and one left wholly
            // open.
            Receive(new SC_SiegeWarStatus { defenseStatus = new() { guildNo = Opponents }, attackerStatus = [new() { guildNo = 8 }, new() { guildNo = Guild, siegePointAccum = 150 }, new()] });
            var gauge = Screens.New<UI_SiegeGauge>();
            Keep("Siege", gauge, closes: false);
            // The same gauge is kept a second time after its points have gone from 150 to 450,
            // which shows that it follows later messages and not only the first status.
            Receive(new SC_SiegeWarPoint { guildNo = Guild, pointAccum = 450 });
            Receive(new SC_SiegeWarResurrectTicketAmount());
            Keep("Siege later", gauge);
            SiegeManager.instance.Clear();

            numbers.Begin();
            var fame = Screens.New<UI_CastleWarBoard_Honor>();
            walk.StepSeconds(1);
            // The entry names the castle that is selected at the moment, since one for another
            // castle would not belong to the board shown.
            Receive(new SC_SiegeWarHallOfFameInfoNoti { siegeWarHallOfFameInfoList = [new() { seasonNo = 1, siegeIndex = UIPage_CastleWar.CastleInfoSelectIndex, guildNo = Guild, guildRealm = E_REALM.HOLLIN }] });
            Keep("Castle fame", fame);
            // The last value of the enum is left out. Each of the others gets a window and a title
            // of its own.
            foreach (var fameOf in Enum.GetValues<CastleWarInformation.HollOfFrameType>().SkipLast(1))
                Keep($"Castle fame, {fameOf}", Open<UI_CastleWarHonorRank_Popup>(screen => screen.Set(fameOf, seasonNo: 1)));
            Keep("Skirmish members", Open<UI_SiegeSkirmish_Member>(screen => screen.UpdateView([numbers.Fill(new CharacterInfoSummary { charIndex = (uint)Class })])));
        }

        public void ShowGuilds()
        {
            GoTo(Border);
            // One frame holds all the pages below. Each section opens its page, waits a second and
            // then sends its messages, and OnClickPrev leads back before the next one.
            var frame = walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
            walk.StepSeconds(1);
            Receive(new SC_GuildSubContentInfo { result = E_RESULT.SUCCESSED });
            Receive(new SC_GuildChangeInfo { result = E_RESULT.SUCCESSED });
            Keep("Guild", walk.Await<UI_GuildBoard_Situation>(), closes: false);
            frame.ShowGuildMember();
            var members = walk.Await<UI_GuildBoard_Member>();
            walk.StepSeconds(1);
            Receive(new SC_GuildMemberList { result = E_RESULT.SUCCESSED, memberArr = [new() { charNo = Own, charIndex = Class }] });
            Keep("Guild members", members, closes: false);
            Keep("Guild members' points", Screens.New<UI_GuildContribute_Popup>());

            frame.OnClickPrev();
            frame.ShowGuildRank();
            var rankings = walk.Await<UI_GuildMain_Rank>();
            walk.StepSeconds(1);
            // The index serves as the number of the tab, so the order of this array has to match
            // the order of the tabs: honor is 0 and the guild ranking is 1.
            foreach (var (tab, ranking) in ((E_RANK_INDEX[])[E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK, E_RANK_INDEX.GUILD_RANK]).Index())
            {
                // Started anew for each tab, so that a number left from the first ranking is not
                // taken for a field of the second.
                numbers.Begin();
                rankings.m_tabControl.SelectTabView(tab);
                walk.StepSeconds(1);
                Receive(new SC_GuildSubContentInfo { result = E_RESULT.SUCCESSED });
                Receive(new SC_GuildRankBoard { rank_index = ranking, page = 1, guildScoreArr = [new() { realm = E_REALM.HOLLIN, member = new() { guildNo = Guild } }] });
                Keep($"{ranking}", rankings, closes: false);
            }

            frame.OnClickPrev();
            frame.ShowGuildWar();
            var wars = walk.Await<UI_GuildWar>();
            walk.StepSeconds(1);
            numbers.Begin();
            // The matchup is put into the season that the client holds as current, where this page
            // looks. Its rating of 290 stays below 301, the first number that FieldNumbers gives
            // to a wide field, so it is read as itself.
            Receive(new SC_GuildWarMatchupDataDelivery
            {
                guildNo = Guild,
                matchupData = new() { season = UserDataStorage.GuildWarInfo.Value.CurSeasonIndex, round = 1, inning = 1, state = MATCH_FINISHED, result = GuildWarMatchupResult.WIN, reqRating = 290 },
            });
            Keep("Guild war season", wars, closes: false);
            OpenWarTab(UI_GuildWar.TabType.Ranking);
            Receive(new SC_GuildWarSeasonBundleRank { page = 1, seasonBundle = 1, seasonBundleRankInfo = [new() { realm = E_REALM.TARSK }], seasonBundleRankMyGuild = new() { realm = E_REALM.HOLLIN } });
            Keep("Guild war season ranking", wars, closes: false);
            OpenWarTab(UI_GuildWar.TabType.TheHallOfFame);
            Receive(new SC_GuildWarHallOfFameBoard { result = E_RESULT.SUCCESSED, page = 1, seasonBundle = 1, hallOfFame = [new() { realm = E_REALM.TARSK }], hallOfFameMyGuild = new() { realm = E_REALM.HOLLIN } });
            Keep("Guild war hall of fame", wars, closes: false);
            OpenWarTab(UI_GuildWar.TabType.MemberRecord);
            Receive(new SC_GuildWarPersonalRecord { result = E_RESULT.SUCCESSED, personalRecord = [new() { charNo = Own, last_result = 123 }] });
            Keep("Guild war members", wars, closes: false);

            frame.OnClickPrev();
            frame.ShowGuildDungeon();
            var dungeon = walk.Await<UI_GuildDungeon>();
            walk.StepSeconds(1);
            numbers.Begin();
            // The times 1 and int.MaxValue put the present inside the ranking's week. The player
            // is entered under his own name.
            Receive(new SC_GuildDungeonInfo { eResult = E_RESULT.SUCCESSED, floorCleared = 1, floorRewarded = 1, currentRankingEpochTime = 1, nextRankingEpochTime = int.MaxValue, weekPlayerInfo = [new() { charNick = walk.Player.Name }] });
            Receive(new SC_RankInfo { rank_index = E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK });
            Receive(new SC_GuildRankBoard { rank_index = E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK, page = 1, guildScoreArr = [new() { realm = E_REALM.HOLLIN }] });
            Keep("Guild dungeon", dungeon, closes: false);
            // No new message is needed, as the second tab shows what has already been received.
            dungeon.m_RankTab.SelectTabView(1);
            Keep("Guild dungeon, members", dungeon, closes: false);
            Screens.PageController.BackToFirst();

            // The numbers begin anew only after the tab has had its second, so whatever was filled
            // in meanwhile is forgotten too. The caller sends its message right afterwards.
            void OpenWarTab(UI_GuildWar.TabType tab)
            {
                wars.OnSelectTab((int)tab);
                walk.StepSeconds(1);
                numbers.Begin();
            }
        }
    }
}
