/*
 * Takes seventy random steps with one guild and checks that gold and relic pieces neither appear
 * nor vanish. Means adds up what members and guild hold and what went into buffs and growth. It is
 * taken before and after a request from Invent, whether the server carried it out, refused it or
 * was killed on the way. In the other steps ClaimTwice makes sure that a reward once paid is not
 * paid again. After a kill, LogInAgain has to replace the clients before the next request.
 */
using Server;
using Tests.Server;

namespace Tests;

/// <summary>What members and their guild have together, while they give, spend and claim, and the server dies in between.</summary>
public sealed class GuildFundsTests : ServerTest
{
    private const int Players = 3, Steps = 70;

    /// <summary>
    /// The fixed seed gives the same choices on each run, so a failure can be repeated.
    /// </summary>
    private readonly Random chance = new(3);
    private readonly ThinClient[] clients = new ThinClient[Players];

    [Fact]
    public void Funds_add_up_and_rewards_are_paid_once_wherever_the_server_is_killed()
    {
        for (var i = 0; i < Players; i++)
            clients[i] = Play(new() { Gold = 3_000_000, Rewards = [Reward.Of(E_REWARD_TYPE.RELIC_PIECE, 3000)] });
        server.Run(static world =>
        {
            var players = world.Players.ConvertAll(static player => player.Character);
            var guild = world.Get<GuildJoining>().Found(players[0], "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            players[1..].ForEach(player => world.Get<GuildJoining>().Admit(guild, player));
        });

        var (kills, claims) = (0, 0);
        for (var step = 0; step < Steps; step++)
        {
            // Lets 10 to 39 hours pass, so that daily limits open again. It comes before the
            // count, so nothing that the clock brings about shows as a difference.
            if (step % 8 == 7)
                server.Advance(TimeSpan.FromHours(chance.Next(10, 40)));
            if (chance.Next(4) == 0)
            {
                // Claims may bring in gold from outside, so this step goes without the count, and
                // the next request begins with a new one.
                claims += ClaimTwice(chance.Next(Players));
                continue;
            }

            var before = server.Run(Means);
            var (player, request) = Invent();
            // Send does not wait for the reply, so a kill may hit the request at any stage.
            clients[player].Send(request);
            var isKilled = chance.Next(6) == 0;
            if (isKilled)
                Kill();
            else
                clients[player].CatchUp();
            // Step and type stand on both sides so that a failure names them. After a kill nobody
            // has logged in again yet, so the sums rest on what was stored.
            Assert.Equal((step, request.GetType(), before), (step, request.GetType(), server.Run(Means)));
            if (isKilled)
                LogInAgain();
            kills += isKilled ? 1 : 0;
        }
        // Guards against a run that proves little: at least four kills and four paid claims must
        // have come up.
        Assert.True(kills > 3 && claims > 3, $"{kills} kills, {claims} claims");
        Assert.True(server.Run(static world => Guild(world).Record is { Gold: > 0, Experience: > 0, Buffs.Count: > 0 }));
        Array.ForEach(clients, static client => client.Dispose());
    }

    /// <summary>Gold and relic pieces of members and guild, and what was made of them.</summary>
    private static (long Gold, long Relics) Means(global::Server.World world)
    {
        var record = Guild(world).Record;
        var members = world.Get<Guilds>().CharactersOf(Guild(world));
        // A buff of level 2 was paid for at level 1 and again at level 2, so both rows count.
        var buffs = world.Tables.Rows<GuildBuffData>().Where(row => record.Buffs.Exists(buff => buff.Category == row.Category && buff.Level >= row.BuffLevel)).ToList();
        return (
            members.Sum(static member => member.Balance(CurrencyType.Gold)) + record.Gold + buffs.Sum(static buff => (long)buff.OpenNeedGold),
            members.Sum(static member => member.Balance(CurrencyType.RelicPiece)) + record.Relics + buffs.Sum(static buff => (long)buff.OpenNeedRelicPiece)
                + (record.Experience * world.Tables.Config("GuildGrowthRelicPiece").IntValue / world.Tables.Config("GuildGrowthExp").IntValue));
    }

    private static Guild Guild(global::Server.World world) => world.Get<Guilds>().Find("Wolves")!;

    private (int Player, Packet Request) Invent()
    {
        var category = (ushort)chance.Next(1, 4);
        // Growth and buffs go out from client 0, the founder; two draws in five are donations from
        // anyone. Refused requests, such as a gift of nothing, are useful too, since they must not
        // move the funds either.
        return chance.Next(5) switch
        {
            0 => (0, new CS_GuildGrowUp { relicUseCount = chance.Next(1, 6) * 10 }),
            1 => (0, new CS_GuildBuffActive { category = category }),
            2 => (0, new CS_GuildBuffLevelUp { category = category, nowBuffLevel = (ushort)chance.Next(1, 3) }),
            _ => (chance.Next(Players), new CS_GuildDonation { donationGold = chance.Next(0, 30) * 1000, donationRelic = chance.Next(0, 6) * 10 }),
        };
    }

    /// <returns>How often it was paid.</returns>
    private int ClaimTwice(int player)
    {
        clients[player].Ask<SC_GuildAttend>(new CS_GuildAttend());
        server.Run(static world => world.Get<Guilds>().AddShares(Guild(world), 1000, 0, 0, E_REWARD_WHY.ELITE_INDUN_CLEAR));
        // The lambdas read clients[player] when they are called, so the second claim goes through
        // the new client after LogInAgain.
        Func<E_RESULT> claim = chance.Next(3) switch
        {
            0 => () => clients[player].Ask<SC_GuildAttendanceRewardReceive>(new CS_GuildAttendanceRewardReceive()).result,
            1 => () => clients[player].Ask<SC_GuildDonationRewardReceive>(new CS_GuildDonationRewardReceive()).result,
            _ => () => clients[player].Ask<SC_GuildMemberWeeklyRewardReceive>(new CS_GuildMemberWeeklyRewardReceive()).result,
        };
        if (claim() != E_RESULT.SUCCESSED)
            return 0;
        if (chance.Next(2) == 0)
        {
            Kill();
            LogInAgain();
        }
        Assert.NotEqual(E_RESULT.SUCCESSED, claim());
        return 1;
    }

    private void LogInAgain()
    {
        for (var i = 0; i < Players; i++)
        {
            clients[i].Dispose();
            clients[i] = new();
            clients[i].LogIn(server, $"Player{i + 1}");
            clients[i].Enter(server.Run(world => world.Accounts.FindCharacter($"Player{i + 1}")!.Number));
        }
    }
}
