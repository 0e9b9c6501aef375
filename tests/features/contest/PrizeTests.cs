/*
 * Pays one hero for every step of a contest, such as a score or a place, and lists the steps at
 * which the prize changes. Write prepares the server and goes through the contests, and List does
 * the work for each of them. The filler and the package giver set up in Write put what is granted
 * into paid, which List reads, so its order must stand: clear, pay, claim, read. Contests that pay
 * on request pass a claim, which asks as the player does.
 */
using Server;
using Tests.Server;
using static PartyRaidResult;

namespace Tests.Features;

/// <summary>What the places, grades and sides of contests are paid stands beside this file, in Prizes.seen.txt.</summary>
public sealed class PrizeTests
{
    [Fact]
    public void Each_place_grade_and_side_has_its_own_prize() => FreshProcess.Run(Prizes);

    private static void Prizes()
    {
        using var prizes = new PrizeList();
        prizes.Write();
    }

    private sealed class PrizeList : ServerTest
    {
        /// <summary>
        /// The player's map also decides which bosses are listed, since they are taken from the
        /// actors around him.
        /// </summary>
        private const int Border = 3001;

        /// <summary>
        /// Many values stand in pairs on both sides of a border, such as 49 and 50 or 150 and 151,
        /// so a prize that begins one step too early or late shows up in the list.
        /// </summary>
        private static readonly int[] Percents = [0, 1, 49, 50, 79, 80, 99, 100], Scores = [0, 150, 151, 350, 351, 600, 601, 900, 901],
            Damages = [1, 3999, 4000, 4999, 5000, 11_999, 12_000, 14_999, 15_000, 34_999, 35_000], Wins = [0, 1, 2, 3, 4, 5, 6, 10, 20];

        private readonly List<string> paid = [];

        public void Write()
        {
            var player = Play(new() { Level = 30, Map = Border });
            server.Run(world =>
            {
                // Items and everything else arrive in two arrays of the result. Both are noted, or
                // half of a mixed prize would be missing.
                world.AddFiller((Character _, ref RewardToInvenResult result) => Note(result.rewardInvenItemUnmergeArr.Concat(result.rewardInvenWithoutItemArr)));

                // What is drawn of a package is for chance to say.
                world.Givers[E_REWARD_TYPE.PACKAGE] = (receipt, reward) => Note(world.Get<Packages>().ContentsOf(receipt.Character, (int)reward.refIndex));
                // Guild dungeons and guild wars are paid to members. Win and the place in the last
                // season look up the hero's guild and would fail on null without it.
                world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            });

            // The rows are copied into a list inside the server's block. The loop then runs
            // outside it, where List can enter the server anew for each step.
            foreach (var rule in server.Run(static world => world.Tables.Rows<IndunRuleData>().ToList()))
            {
                var name = $"{rule.IndunType} {rule.RefMapIndex}";
                switch (rule.IndunType)
                {
                    case IndunTypes.PartyRaid:
                        // Only 100 percent counts as cleared. Each lower value is paid as a run
                        // whose time ran out.
                        List(name, Percents, (world, hero, percent) => world.Get<Raids>().Pay(hero, rule, (byte)percent, percent == 100 ? CLEARED : FAILED_TIME_OUT, isSupporter: false));
                        break;
                    case IndunTypes.GuildDungeon:
                        List(name, Percents, (world, hero, percent) =>
                            world.Get<GuildDungeons>().Pay(hero, rule, (byte)percent, percent == 100 ? CLEARED : FAILED_TIME_OUT, E_INDUN_ENTRY_MODE.GUILD_DUNGEON_SINGLE));
                        break;
                    case IndunTypes.GENOCIDE_DUNGEON:
                        List(name, Scores, (world, hero, score) => world.Get<Genocides>().Pay(hero, rule, score, seconds: 60, isSupporter: false));
                        break;
                    case IndunTypes.EternalSanctum_Single:
                        // The step is ignored: the same floor is cleared twice, and the second
                        // time gets a line only if it pays differently from the first.
                        List(name, [1, 2], (world, hero, _) => world.Get<Towers>().Clear(hero, rule));
                        break;
                }
            }

            foreach (var boss in server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<Monster>().Where(static monster => monster.Row.Type == E_MOB_TYPE.FIELD_BOSS).ToList()))
            {
                List($"Boss {boss.Row.Index}", Damages, (world, hero, damage) =>
                {
                    // The fight is built just to ask for its prize, so its other arguments are
                    // left empty. Each damage listed must have a prize, as the next line reads it
                    // without a check.
                    var prize = new BossFight(boss, "", default, default, static _ => new()).PrizeFor(damage)!;
                    world.Grant(hero, E_REWARD_WHY.FIELD_BOSS, Reward.Of(prize.RewardType, prize.RewardAmount, prize.RewardRefIndex));
                });
            }

            foreach (var arena in server.Run(static world => new Arena[] { world.Get<Duels>(), world.Get<Colosseum>() }))
            {
                foreach (var (result, won) in new[] { ("won", (bool?)true), ("drawn", null), ("lost", false) })
                {
                    // Sixty scores from 0 to 2950 in steps of 50. The score is set again before
                    // each Finish, because the record keeps what the last match made of it.
                    List($"{arena.GetType().Name} {result}", Enumerable.Range(0, 60).Select(static step => step * 50), (_, hero, score) =>
                    {
                        arena.RecordOf(hero).Score = score;
                        arena.Finish(hero, won);
                    });
                }
            }

            List("Siege", [0, 1], static (world, hero, won) =>
            {
                // The prize comes by letter. The newest letter's reward is therefore granted by
                // hand, which is what brings it into paid.
                world.Get<Sieges>().Pay(hero, won == 1);
                world.Grant(hero, E_REWARD_WHY.NONE, hero.State<Mailbox>().Letters[^1].Reward);
            });

            foreach (var ranking in server.Run(static world => world.Tables.Rows<RankRewardData>().Select(static row => row.RankIndex).Distinct().ToList()))
            {
                List($"{ranking}", Enumerable.Range(1, 12), (world, hero, place) => world.Get<Rankings>().Owe(hero, ranking, (uint)place, count: 100, world.Clock.Now),
                    () => player.Ask<SC_RankReward>(new CS_RankReward { rank_index = ranking }));
            }

            server.Advance(TimeSpan.FromDays(8));
            // The second value is the number of rounds that Win fills in each season.
            foreach (var (type, rounds) in new[] { (GuildWarRewardType.ROUND, 8), (GuildWarRewardType.SEASON, 1) })
                List($"Guild war, wins in a {type}", Wins, (world, hero, wins) => Win(world, hero, wins, rounds), () => player.Ask<SC_GuildWarRewardReceive>(new CS_GuildWarRewardReceive { rewardType = type }));
            List("Guild war, place", Enumerable.Range(1, 12), static (world, hero, place) =>
            {
                // Reset for each place, so that one hero can claim the same bundle's prize twelve
                // times in a row.
                hero.State<GuildWarCareer>().Bundle = 0;
                world.Get<GuildWarRanks>().PlaceInLast(world.Get<Guilds>().Of(hero)!, place);
            }, () => player.Ask<SC_GuildWarRewardReceive>(new CS_GuildWarRewardReceive { rewardType = GuildWarRewardType.SEASON_BUNDLE }));
        }

        /// <summary>In each round of today's season and the last.</summary>
        private static void Win(global::Server.World world, Character hero, int wins, int rounds)
        {
            // What the hero has already claimed is reset along with the guild's matchups, or only
            // the first step would be paid.
            var (career, matchups, season) = (hero.State<GuildWarCareer>(), world.Get<Guilds>().Of(hero)!.State<GuildWarLog>().Matchups, world.Get<GuildWars>().CurrentSeason);
            (career.Season, career.Round) = (0, default);
            matchups.Clear();
            // With 3 wins and 8 rounds this makes 2 x 8 x 3 = 48 won matchups, and with 1 round it
            // makes 6. With 0 wins the log stays empty.
            matchups.AddRange(
                from own in (int[])[season - 1, season]
                from round in Enumerable.Range(1, rounds)
                from _ in Enumerable.Range(0, wins)
                select new GuildWarMatchupData { season = own, round = (byte)round, result = GuildWarMatchupResult.WIN });
        }

        /// <summary>
        /// A reward without a reference leaves it out: type, then "x5". With reference 12 it reads
        /// type, then "12 x5".
        /// </summary>
        private void Note(IEnumerable<Reward> rewards) => paid.AddRange(rewards.Select(static reward => $"{reward.type}{(reward.refIndex > 0 ? $" {reward.refIndex}" : "")} x{reward.amount}"));

        /// <summary>Of steps with the same prize only the first is told.</summary>
        private void List(string contest, IEnumerable<int> steps, Action<global::Server.World, Character, int> pay, Action? claim = null)
        {
            // Prizes A, A, B for the steps 0, 1 and 49 become "0: A" and "49: B". As last starts
            // empty, steps at the start that pay nothing get no line, while a fall from a prize to
            // nothing does.
            var (lines, last) = (new List<string>(), "");
            foreach (var step in steps)
            {
                paid.Clear();
                server.Run(world =>
                {
                    // Emptied for each step, so that the prizes of earlier steps take up no room.
                    world.Players[0].Character.State<Bag>().Items.Clear();
                    pay(world, world.Players[0].Character, step);
                });
                // Outside the server's block, because the claim is a request from the client that
                // the server has to answer.
                claim?.Invoke();
                if (string.Join(", ", paid) is var prize && prize != last)
                    lines.Add($"{step}: {last = prize}");
            }
            SeenFile.Of(nameof(Prizes)).Add(contest, lines);
        }
    }
}
