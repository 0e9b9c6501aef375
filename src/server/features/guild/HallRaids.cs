using static E_RESULT;
using static FIELD_STATE;

namespace Server;

/// <summary>The master calls a boss into the hall. It stays until it falls, until all who are there lie dead, or until its time is up.</summary>
internal sealed class HallRaids : GuildFeature
{
    private const int Percent = 100;

    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.5), Arrival = TimeSpan.FromSeconds(5), Limit = TimeSpan.FromMinutes(10), Aftermath = TimeSpan.FromSeconds(10);

    protected override void Register()
    {
        World.Get<ItemUses>().Effects[E_ITEM_SUB_TYPE.USE_GUILD_HALL_SUMMON_BOSS] = (player, _, _) => Summon(player);
        When<Attacked>(Count);
        When<Healed>(healed =>
        {
            if (healed.Actor is PlayerActor player && RaidOf(player) is { } raid)
                raid.FiguresOf(player).Healed += healed.Amount;
        });
        When<Died>(died =>
        {
            if (RaidOf(died.Victim) is not { } raid)
                return;
            if (died.Victim is PlayerActor player)
                raid.FiguresOf(player).Deaths++;
            if (died.Victim == raid.Boss)
                End(raid, E_GUILD_HALL_RAID_RESULT.CLEARED);
            else if (raid.Boss.Host.Players.All(static player => player.IsDead))
                End(raid, E_GUILD_HALL_RAID_RESULT.FAILED_ALL_DIE);
        });
    }

    private static HallRaid? RaidOf(Actor actor) => (actor.Host.Rules as HallRules)?.Raid is { IsOver: false } raid ? raid : null;

    private static void Count(Attacked hit)
    {
        if (RaidOf(hit.Victim) is not { } raid)
            return;
        if (hit.Victim == raid.Boss && hit.Attacker.Controller is { } attacker)
            raid.FiguresOf(attacker).Dealt += hit.Amount;
        else if (hit.Victim is PlayerActor victim && hit.Attacker == raid.Boss)
            raid.FiguresOf(victim).Taken += hit.Amount;
    }

    private void Begin(MapHost host, FIELD_STATE state, TimeSpan duration)
    {
        ((HallRules)host.Rules).Phase = (state, Clock.Now + duration);
        host.Broadcast(new SC_FieldInfo { state = state, stateRemainSec = (int)duration.TotalSeconds });
    }

    private E_RESULT Summon(Player player)
    {
        if (player.Actor is not { Host: { Rules: HallRules hall } host })
            return FAILED_GUILD_HALL_WRONG_MAP_TYPE;
        var guild = hall.Guild;
        if (!guild.IsMaster(player.Character))
            return FAILED_GUILD_WRONG_MASTER;
        if (hall.Phase.State != GUILD_HALL_IDLE)
            return FAILED_GUILD_HALL_FIELD_STATE;
        if (guild.Record.HallRaids >= Tables.Config(Keys.GuildRaidTicketUseLimitWeekly).IntValue)
            return FAILED_GUILD_HALL_RAID_OVER_LIMIT_COUNT;

        guild.Record.HallRaids++;
        Guilds.Tell(guild, World.Get<GuildHalls>().Describe(guild));
        if (hall.Raid is { } last)
            last.Boss.Zone.StartWave(0);
        else
            World.Get<Monsters>().Populate(host);

        var raid = hall.Raid = new(host.Actors.OfType<Monster>().First(), Clock.Now + Arrival);

        // A client plays the film of its arrival only if it has the boss by then.
        foreach (var distant in host.Players.Except(raid.Boss.Zone.Viewers))
            distant.Show([raid.Boss]);
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_HALL_RAID, player.Character, raid.Boss.Row.Index);
        Begin(host, GUILD_HALL_RAID_SCENE, Arrival);
        host.After(Arrival, () =>
        {
            if (raid.IsOver)
                return;
            Begin(host, GUILD_HALL_RAID_PLAY, Limit);
            Command(raid);
        });
        host.After(Arrival + Limit, () => End(raid, E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT));
        return SUCCESSED;
    }

    private static void Command(HallRaid raid)
    {
        if (raid.IsOver)
            return;
        raid.Orders.Give();
        raid.Boss.Host.After(Tick, () => Command(raid));
    }

    /// <summary>Only the first end counts. The clients need the result before the next state, with which they forget the boss.</summary>
    private void End(HallRaid raid, E_GUILD_HALL_RAID_RESULT result)
    {
        if (raid.IsOver)
            return;
        raid.IsOver = true;
        var (host, boss) = (raid.Boss.Host, raid.Boss);
        var elapsed = Clock.Now > raid.Begin ? Clock.Now - raid.Begin : TimeSpan.Zero;
        var rating = (int)(Percent * (1 - (double)boss.Health / boss.MaxHealth));
        var grade = result == E_GUILD_HALL_RAID_RESULT.CLEARED ? elapsed < Limit / 2 ? FieldBossRewardGrade.S : FieldBossRewardGrade.A
            : rating >= Percent / 2 ? FieldBossRewardGrade.B : FieldBossRewardGrade.C;
        if (!boss.IsDead)
            boss.Zone.Withdraw(boss);

        var prize = Tables.Rows<FieldBossRewardData>().FirstOrDefault(row => row.BossIndex == boss.Row.Index && row.RewardGrade == grade);
        GuildHallRaidPlayerData[] users = [.. raid.Fighters.Select(fighter => Describe(fighter.Key, fighter.Value))];
        foreach (var player in host.Players)
        {
            var reward = prize is not null && raid.FiguresOf(player).Score > 0 ? Reward.Of(prize.RewardType, prize.RewardAmount, prize.RewardRefIndex) : default;
            if (reward.amount > 0)
                World.Get<Mails>().SendOwn(player.Character, MailText.Of(TextEnum.GuildHall_RaidMail), reward);
            player.Send(new SC_GuildHallRaidResult { raidResult = result, elapsedSec = (uint)elapsed.TotalSeconds, rating = (byte)rating, grade = grade, reward = reward, users = users });
        }

        Begin(host, GUILD_HALL_RAID_REWARD, Aftermath);
        host.After(Aftermath, () => Begin(host, GUILD_HALL_IDLE, TimeSpan.Zero));
    }

    private static GuildHallRaidPlayerData Describe(long character, HallFigures figures) => new()
    {
        charNo = (ulong)character,
        attackDamageAmount = int.CreateSaturating(figures.Dealt),
        attackedDamageAmount = int.CreateSaturating(figures.Taken),
        healAmount = int.CreateSaturating(figures.Healed),
        deathCount = figures.Deaths,
        score = int.CreateSaturating(figures.Score),
    };
}
