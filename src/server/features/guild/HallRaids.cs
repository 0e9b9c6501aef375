/*
 * Runs the boss fight in a guild's hall, from the call to the prizes. A master's item or the full
 * hour leads to Summon, which books a HallCall, takes one of the week's raids and moves the hall's
 * phase from idle through scene and play. Combat events add to each fighter's figures until the
 * boss falls, all players lie dead or time runs out. End then closes the call, grades the raid,
 * mails rewards and brings the hall back to idle. A call still open when it falls due is refunded
 * by GiveBack.
 */
using static E_RESULT;
using static FIELD_STATE;

namespace Server;

/// <summary>What a guild has paid for the boss that it fights.</summary>
internal sealed class HallCalls
{
    /// <summary>
    /// Holds a call from Summon until End or GiveBack removes it. HallCall is a record, so Remove
    /// matches by its four values, not by reference.
    /// </summary>
    public List<HallCall> Open { get; } = [];
}

/// <param name="Item">That called it; 0 for residents, who need none.</param>
internal sealed record HallCall(DateTime Time, long Guild, long Master, int Item);

/// <summary>The master calls a boss into the hall. It stays until it falls, until all who are there lie dead, or until its time is up.</summary>
internal sealed class HallRaids : GuildFeature
{
    private const int Percent = 100;

    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.5), Arrival = TimeSpan.FromSeconds(5), Limit = TimeSpan.FromMinutes(10), Aftermath = TimeSpan.FromSeconds(10);

    protected override void Register()
    {
        World.Get<ItemUses>().Effects[E_ITEM_SUB_TYPE.USE_GUILD_HALL_SUMMON_BOSS] = (player, item, _) => Summon(player, item);
        When<HourBegan>(_ => SummonForPlayers());
        When<HallCall>(GiveBack);
        When<Attacked>(Count);
        When<Healed>(healed =>
        {
            if (healed.Actor is PlayerActor player && RaidOf(player) is { } raid)
                raid.FiguresOf(player).Healed += healed.Amount;
        });
        When<Died>(died =>
        {
            // Deaths after the end of the raid count for nothing, as RaidOf gives null once it is
            // over.
            if (RaidOf(died.Victim) is not { } raid)
                return;
            if (died.Victim is PlayerActor player)
                raid.FiguresOf(player).Deaths++;
            // The boss is checked first, so its fall clears the raid even if no player is left
            // alive.
            if (died.Victim == raid.Boss)
                End(raid, E_GUILD_HALL_RAID_RESULT.CLEARED);
            else if (raid.Boss.Host.Players.All(static player => player.IsDead))
                End(raid, E_GUILD_HALL_RAID_RESULT.FAILED_ALL_DIE);
        });
    }

    /// <summary>
    /// Null outside a guild hall, before the first raid there, and from the moment End marks the
    /// raid as over.
    /// </summary>
    private static HallRaid? RaidOf(Actor actor) => (actor.Host.Rules as HallRules)?.Raid is { IsOver: false } raid ? raid : null;

    private static void Count(Attacked hit)
    {
        if (RaidOf(hit.Victim) is not { } raid)
            return;
        // Damage to the boss is credited to the attacker's controller. Of the damage players take,
        // just the boss's own hits count.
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

    private E_RESULT Summon(Player player, ItemRawData item) =>
        player.Actor is not { Host: { Rules: HallRules hall } host } ? FAILED_GUILD_HALL_WRONG_MAP_TYPE
        : !hall.Guild.IsMaster(player.Character) ? FAILED_GUILD_WRONG_MASTER
        : Summon(host, hall, player.Character, item.Index);

    /// <summary>Residents who lead a guild call it for the members who are in the hall at a full hour.</summary>
    private void SummonForPlayers()
    {
        // ToList fixes the choice before the first summon, so nothing that a summon sets off can
        // disturb the loop.
        foreach (var host in World.Get<Hosts>().Running.Where(static host => host.Players.Any(static player => !player.IsDead)).ToList())
        {
            if (host.Rules is HallRules hall && World.Get<GuildLife>().LeaderOf(hall.Guild) is { } master)
                Summon(host, hall, master, item: 0);
        }
    }

    private E_RESULT Summon(MapHost host, HallRules hall, Character master, int item)
    {
        var guild = hall.Guild;
        // The phase is idle again only when the aftermath has passed, so raids in one hall can't
        // overlap.
        if (hall.Phase.State != GUILD_HALL_IDLE)
            return FAILED_GUILD_HALL_FIELD_STATE;
        // HallRaids goes back to 0 when the guild's week ends. With a limit of 3, counts 0 to 2
        // pass and 3 is refused.
        if (guild.Record.HallRaids >= Tables.Config(Keys.GuildRaidTicketUseLimitWeekly).IntValue)
            return FAILED_GUILD_HALL_RAID_OVER_LIMIT_COUNT;

        var call = new HallCall(Clock.Now, guild.Number, master.Number, item);
        World.State<HallCalls>().Open.Add(call);
        // Falls due after 10 minutes 15 seconds, 10 seconds behind the time-out, so a raid that
        // ran its course has already removed its call.
        World.At(Clock.Now + Arrival + Limit + Aftermath, call);
        guild.Record.HallRaids++;
        Guilds.Tell(guild, World.Get<GuildHalls>().Describe(guild));
        // The first raid populates the hall; later ones restart the wave in the last boss's zone.
        if (hall.Raid is { } last)
            last.Boss.Zone.StartWave(0);
        else
            World.Get<Monsters>().Populate(host);

        // The raid's clock starts after the arrival, so those 5 seconds don't count towards the
        // grade.
        var raid = hall.Raid = new(host.Actors.OfType<Monster>().First(), Clock.Now + Arrival, call);

        // A client plays the film of its arrival only if it has the boss by then.
        foreach (var distant in host.Players.Except(raid.Boss.Zone.Viewers))
            distant.Show([raid.Boss]);
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_HALL_RAID, master, raid.Boss.Row.Index);
        Begin(host, GUILD_HALL_RAID_SCENE, Arrival);
        host.After(Arrival, () =>
        {
            if (raid.IsOver)
                return;
            Begin(host, GUILD_HALL_RAID_PLAY, Limit);
            Command(raid);
        });
        // This timer isn't cancelled by an earlier end. It holds its own raid, so it does nothing
        // then and can't end a later one.
        host.After(Arrival + Limit, () => End(raid, E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT));
        return SUCCESSED;
    }

    /// <summary>Unless the raid has ended: then the server died in its middle.</summary>
    private void GiveBack(HallCall call)
    {
        if (!World.State<HallCalls>().Open.Remove(call))
            return;
        // Find settles the guild first, which may have begun a new week with the count at 0; the
        // check keeps it from going negative.
        if (Guilds.Find(call.Guild) is { Record: { HallRaids: > 0 } record })
            record.HallRaids--;
        if (World.Accounts.FindCharacter(call.Master) is { } master && Tables.Find<ItemRawData>(call.Item) is { } item)
            World.Get<Mails>().SendOwn(master, MailText.Of(TextEnum.GuildHall_CallIsBack), World.Get<Inventory>().Make(item, 1), isReturn: true);
    }

    /// <summary>
    /// Gives the boss's orders and books itself again every half second, until the raid is over.
    /// </summary>
    private static void Command(HallRaid raid)
    {
        if (raid.IsOver)
            return;
        raid.Orders.Give();
        raid.Boss.Host.After(Tick, () => Command(raid));
    }

    /// <summary>Only the first end counts. The clients need the result before the next state, with which they forget the boss.</summary>
    public void End(HallRaid raid, E_GUILD_HALL_RAID_RESULT result)
    {
        if (raid.IsOver)
            return;
        // Set before the boss is withdrawn and prizes go out, so that nothing from here on can end
        // or count in this raid again.
        raid.IsOver = true;
        World.State<HallCalls>().Open.Remove(raid.Call);
        var (host, boss) = (raid.Boss.Host, raid.Boss);
        // Zero if the raid ends while the boss is still arriving.
        var elapsed = Clock.Now > raid.Begin ? Clock.Now - raid.Begin : TimeSpan.Zero;
        // Share of the boss's health that is gone, cut to a whole number: 250 left of 1000 gives
        // 75.
        var rating = (int)(Percent * (1 - (double)boss.Health / boss.MaxHealth));
        // A clear under 5 minutes earns S, one at exactly 5 minutes A. Without a clear, a rating
        // of 50 earns B and 49 C.
        var grade = result == E_GUILD_HALL_RAID_RESULT.CLEARED ? elapsed < Limit / 2 ? FieldBossRewardGrade.S : FieldBossRewardGrade.A
            : rating >= Percent / 2 ? FieldBossRewardGrade.B : FieldBossRewardGrade.C;
        if (!boss.IsDead)
            boss.Zone.Withdraw(boss);

        var prize = Tables.Rows<FieldBossRewardData>().FirstOrDefault(row => row.BossIndex == boss.Row.Index && row.RewardGrade == grade);
        GuildHallRaidPlayerData[] users = [.. raid.Fighters.Select(fighter => Describe(fighter.Key, fighter.Value))];
        var reward = prize is null ? default : Reward.Of(prize.RewardType, prize.RewardAmount, prize.RewardRefIndex);
        // Goes by the figures, not by presence, so fighters who left the hall are still paid.
        // Deleted characters, those without score and a missing prize row give no mail.
        foreach (var fighter in Guilds.CharactersOf(raid.Fighters.Keys).Where(fighter => reward.amount > 0 && raid.Fighters[fighter.Number].Score > 0))
            World.Get<Mails>().SendOwn(fighter, MailText.Of(TextEnum.GuildHall_RaidMail), reward);
        foreach (var player in host.Players)
        {
            player.Send(new SC_GuildHallRaidResult
            {
                raidResult = result,
                elapsedSec = (uint)elapsed.TotalSeconds,
                rating = (byte)rating,
                grade = grade,
                reward = raid.FiguresOf(player).Score > 0 ? reward : default,
                users = users
            });
        }

        Begin(host, GUILD_HALL_RAID_REWARD, Aftermath);
        // Opens the hall for the next summon.
        host.After(Aftermath, () => Begin(host, GUILD_HALL_IDLE, TimeSpan.Zero));
    }

    /// <summary>
    /// Totals too large for the packet stop at the int maximum instead of wrapping: 3,000,000,000
    /// is sent as 2,147,483,647.
    /// </summary>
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
