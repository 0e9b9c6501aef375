/*
 * Sends 500 random guild requests from six players and checks after each that the guilds still
 * obey their rules. Requests are found by reflection and filled by Invent, mostly with values that
 * mean something to the server, such as real character and guild numbers. Check collects the
 * broken rules from FindFaults, and now and then time is moved on or the server is killed to see
 * that Means reads the same afterwards. A fixed seed and sorted request types keep the sequence
 * repeatable, so a failing step can be found again.
 */
using System.Reflection;
using Tests.Server;

namespace Tests;

/// <summary>Members, managers and strangers who send anything at any time.</summary>
public sealed class GuildPlayTests : ServerTest
{
    /// <summary>
    /// Of 500 steps every 40th moves the time, which makes 12 times, and every 60th kills the
    /// server, which makes 8.
    /// </summary>
    private const int Players = 6, Steps = 500;

    /// <summary>
    /// The order in which reflection returns types is not promised, so they are sorted; otherwise
    /// the same seed could pick other requests. A constructor without parameters is needed by
    /// Activator below.
    /// </summary>
    private static readonly Type[] Requests = [.. typeof(CS_GuildCreate).Assembly.GetTypes()
        .Where(static type => type is { IsAbstract: false } && type.Name.StartsWith("CS_Guild", StringComparison.Ordinal) && type.GetConstructor([]) is not null
            && !type.Name.Contains("Siege", StringComparison.Ordinal) && !type.Name.Contains("Dungeon", StringComparison.Ordinal))
        .OrderBy(static type => type.Name, StringComparer.Ordinal)];

    [Fact]
    public void Guilds_stay_sound_whatever_is_asked()
    {
        var (chance, clients) = (new Random(1), Enumerable.Range(0, Players).Select(_ => Play(new() { Gold = 500_000, Cash = 5000, Level = 20 })).ToList());
        server.Run(world =>
        {
            // The first player founds and the others are admitted directly, so the run begins with
            // a full set of members, and with funds that let costly requests succeed.
            var players = world.Players.ConvertAll(static player => player.Character);
            var guild = world.Get<GuildJoining>().Found(players[0], "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            players[1..].ForEach(player => world.Get<GuildJoining>().Admit(guild, player));
            world.Get<Guilds>().AddFunds(guild, 50_000_000, 50_000);
            return 0;
        });
        Check("the beginning");
        for (var step = 0; step < Steps; step++)
        {
            // Half of the requests come from the short list of usual ones. Drawn evenly from all
            // types, founding and joining would be rare and most requests would meet players
            // without a guild.
            var request = (Packet)Activator.CreateInstance(chance.Next(2) == 0 ? Pick(Usual) : Pick(Requests))!;
            // Only fields declared by the request itself are filled; what it inherits from Packet
            // stays as the constructor left it.
            foreach (var field in request.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
                field.SetValue(request, Invent(field.FieldType, field.Name));
            var client = Pick(clients);
            // Sent without expecting a certain reply, since a senseless request may be refused in
            // any way. CatchUp lets the server deal with it before the check.
            client.Send(request);
            client.CatchUp();
            if (step % 40 == 39)
                server.Advance(TimeSpan.FromHours(chance.Next(1, 40)));
            Check($"step {step}, {request.GetType().Name}");
            // The left side is read before the kill and the right side after it, so anything not
            // stored by then shows as a difference.
            if (step % 60 == 59)
                Assert.Equal(server.Run(Means), AfterKill(Means));
        }
        // At least one guild must still be led by a player. Otherwise the checks might have passed
        // only because no player's guild was left to break.
        Assert.True(server.Run(world => world.Get<Guilds>().All().Exists(guild => !Residents.Includes(world, world.Get<Guilds>().MasterOf(guild)!))));

        T Pick<T>(IReadOnlyList<T> list) => list[chance.Next(list.Count)];

        // Makes a value from the type and name of a field, calling itself for elements and nested
        // structs. The order of cases matters: bool and long are primitive too, so they must be
        // handled before the general numbers.
        object? Invent(Type type, string name)
        {
            if (type.IsArray)
            {
                // Categories come in pairs, so that array has two elements and founding can
                // succeed. Others have none, one or two.
                var array = Array.CreateInstance(type.GetElementType()!, name == "categoryArr" ? 2 : chance.Next(3));
                for (var i = 0; i < array.Length; i++)
                    array.SetValue(Invent(type.GetElementType()!, name), i);
                return array;
            }
            if (type.IsEnum)
                return Pick(Enum.GetValues(type).Cast<object>().ToList());
            if (type == typeof(string))
                return Pick(["Wolves", "Bears", "Larks", "", "<b>"]);
            if (type == typeof(bool))
                return chance.Next(2) == 0;
            if (type == typeof(long) && name.Contains("char", StringComparison.OrdinalIgnoreCase))
                return server.Run(world => world.Accounts.FindCharacter($"Player{chance.Next(Players) + 1}")!.Number);
            // 0 is offered as well, for a request that names no guild.
            if (type == typeof(long) && name.Contains("guild", StringComparison.OrdinalIgnoreCase))
                return server.Run(world => Pick([0, .. world.Get<Guilds>().All().Select(static guild => guild.Number)]));
            // The largest value is 100, which fits even an sbyte, so the conversion cannot
            // overflow.
            if (type.IsPrimitive)
                return Convert.ChangeType(Pick([0, 1, 2, 3, 10, 100]), type, System.Globalization.CultureInfo.InvariantCulture);
            if (!type.IsValueType)
                return null;

            // The struct stays boxed in an object while its fields are set. With a typed variable,
            // SetValue would fill a copy and the result would stay empty.
            var value = Activator.CreateInstance(type)!;
            foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
                field.SetValue(value, Invent(field.FieldType, field.Name));
            return value;
        }
    }

    private static readonly Type[] Usual = [typeof(CS_GuildCreate), typeof(CS_GuildJoinReqReg), typeof(CS_GuildJoinReqAccept), typeof(CS_GuildSubMasterAdd), typeof(CS_GuildDonation)];

    /// <summary>What guilds and players have, and what is still owed to them.</summary>
    private static string Means(global::Server.World world) => string.Join('\n', world.Get<Guilds>().All().SelectMany(guild => guild.Record.Members.Select(member =>
        $"{guild.Name} {guild.Record.Gold} {guild.Record.Relics} {member.Character} {member.TotalDonation} {member.HasAttendanceReward} {member.LastWeek.HasShares} " +
        $"{world.Accounts.FindCharacter(member.Character)!.Balance(CurrencyType.Gold)}")));

    private void Check(string when)
    {
        // ToList runs the checks while the world is held by server.Run; a lazy sequence would read
        // it only afterwards.
        var faults = server.Run(world => world.Get<Guilds>().All().SelectMany(guild => FindFaults(world, guild)).ToList());
        Assert.True(faults.Count == 0, $"After {when}: {string.Join("; ", faults)}");
    }

    /// <summary>
    /// Yields one text for each broken rule, so a failure names all of them at once. The level of
    /// the guild must have a row in the table, or First throws.
    /// </summary>
    private static IEnumerable<string> FindFaults(global::Server.World world, Guild guild)
    {
        var (guilds, record) = (world.Get<Guilds>(), guild.Record);
        var limits = world.Tables.Rows<GuildLevelData>().First(row => row.Lv == record.Level);
        if (guild.Find(record.Master) is null)
            yield return $"{guild.Name} has no master";
        if (record.Members.DistinctBy(static member => member.Character).Count() != record.Members.Count || record.Members.Count > limits.MaxMemberCount)
            yield return $"{guild.Name} has wrong members";
        if (record.Members.Exists(member => guilds.Of(world.Accounts.FindCharacter(member.Character)!) != guild))
            yield return $"{guild.Name} has somebody else's member";
        // Whoever has joined a guild must have lost his open applications everywhere.
        if (record.Applications.Exists(application => guilds.Of(world.Accounts.FindCharacter(application.Character)!) is not null))
            yield return $"{guild.Name} has an applicant with a guild";
        // At most three sub-masters are allowed, and the master may not be one of them.
        if (record.Members.Count(static member => member.Type == E_GUILD_MEMBER_TYPE.SUBMASTER) > 3 || record.Members.Exists(member => member.Type == E_GUILD_MEMBER_TYPE.SUBMASTER && member.Character == record.Master))
            yield return $"{guild.Name} has wrong sub-masters";
        if (record.Gold < 0 || record.Relics < 0)
            yield return $"{guild.Name} owes";
        // The guild counts itself, so one match is right and two mean a double name.
        if (guilds.All().Count(other => other.Name == guild.Name) > 1)
            yield return $"{guild.Name} is there twice";
    }
}
