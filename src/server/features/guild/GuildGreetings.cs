/*
 * Keeps, for each character, the numbers it has greeted and been greeted by on the current day,
 * and pays guild marks for a player's greeting. The log is reached through LogOf, which empties
 * one of another day. Greet serves the client's request and raises GuildGreeted, on which
 * GuildLife lets a greeted resident answer through GreetBack a few seconds later.
 */
using static E_RESULT;

namespace Server;

/// <summary>Whom a character has greeted on a day, and who has greeted it.</summary>
internal sealed class GuildGreetingLog : DayCounts
{
    public List<long> Sent { get; } = [];
    public List<long> Received { get; } = [];
}

/// <summary>Members greet each other once a day for guild marks.</summary>
internal sealed class GuildGreetings : GuildFeature
{
    protected override void Register() => On<CS_GuildMemberGreeting, SC_GuildMemberGreeting>(GuildRight.Member, Greet);

    /// <summary>The client appends to what it has, so this comes once, with the guild.</summary>
    public void Send(Player player)
    {
        var log = LogOf(player.Character);
        player.Send(new SC_CharacterGreetingInit
        {
            greetingDate = ServerClock.ToEpoch(Clock.NextDay),
            greetingCharNoVec = [.. log.Sent],
            greetingRecvCharNoVec = [.. log.Received],
        });
    }

    public bool HasGreeted(Character character, Character other) => LogOf(character).Sent.Contains(other.Number);

    /// <summary>
    /// The new day is noticed at the first access, without a timer: a log stamped day 10 and read
    /// on day 11 is emptied and stamped 11. Reading the state directly could show yesterday's
    /// greetings.
    /// </summary>
    private GuildGreetingLog LogOf(Character character)
    {
        var log = character.State<GuildGreetingLog>();
        if (log.Day != Clock.Day)
        {
            log.Day = Clock.Day;
            log.Sent.Clear();
            log.Received.Clear();
        }
        return log;
    }

    private void Greet(Player player, Guild guild, CS_GuildMemberGreeting request)
    {
        var (own, other) = (player.Character, World.Accounts.FindCharacter(request.greetingCharNo));
        // The null test comes first because the later cases use the other character. A resident
        // has no player, so being awake counts as being online.
        var result = other is null || other == own || guild.Find(other) is null ? FAILED_GUILD_MEMBER_NOT_EXIST
            : HasGreeted(own, other) ? FAILED_GREETING_ALREADY_DONE
            : World.PlayerOf(other) is null && !World.Get<GuildLife>().Awake(guild).Contains(other) ? FAILED_GUILD_MEMBER_LOGOUT
            : SUCCESSED;
        if (result != SUCCESSED)
        {
            player.Send(new SC_GuildMemberGreeting { result = result, charNo = own.Number, greetingCharNo = request.greetingCharNo });
            return;
        }

        // Both logs change before the reward is granted, so a second request on the same day ends
        // as already done.
        LogOf(own).Sent.Add(other!.Number);
        LogOf(other).Received.Add(own.Number);
        var marks = Tables.Config(Keys.GuildGreetingGuildMark).IntValue;
        player.Send(new SC_GuildMemberGreeting
        {
            result = SUCCESSED,
            charNo = own.Number,
            greetingDate = Clock.Epoch,
            greetingCharNo = other.Number,
            rewards = World.Grant(own, E_REWARD_WHY.GREETING, Reward.Of(E_REWARD_TYPE.GUILD_MARK, marks)),
        });
        World.PlayerOf(other)?.Send(new SC_GuildMemberGreetingDelivery { charNo = own.Number, greetingDate = Clock.Epoch });
        World.Raise(new GuildGreeted(own, other));
    }

    /// <summary>A resident greets a player, who may greet back.</summary>
    public void GreetBack(Character resident, Character player)
    {
        // A resident who has greeted this player today stays silent. He gets no marks for it.
        if (HasGreeted(resident, player))
            return;
        LogOf(resident).Sent.Add(player.Number);
        LogOf(player).Received.Add(resident.Number);
        World.PlayerOf(player)?.Send(new SC_GuildMemberGreetingDelivery { charNo = resident.Number, greetingDate = Clock.Epoch });
    }
}

/// <summary>
/// Greet raises this and GreetBack doesn't, so an answer never sets off another answer.
/// </summary>
internal sealed record GuildGreeted(Character By, Character Character);
