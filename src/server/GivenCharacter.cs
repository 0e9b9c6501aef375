using System.Numerics;

namespace Server;

/// <summary>A character as a test wants to find it, for <see cref="LocalServer.Give"/>. It is of its class's realm.</summary>
public sealed record GivenCharacter
{
    /// <summary>Of the account. Whatever token its first login brings is accepted.</summary>
    public string Serial { get; init; } = "tester";

    public string Name { get; init; } = "Tester";
    public E_CHARACTER_INDEX Class { get; init; } = E_CHARACTER_INDEX.WARRIOR;
    public int Level { get; init; } = 1;

    /// <summary>The grade to which it has awakened from <see cref="Class"/>, along the first branch; its awakening quests are done.</summary>
    public int Awakenings { get; init; }

    /// <summary>Its realm's first map when 0.</summary>
    public int Map { get; init; }

    /// <summary>Where it stands when it is first selected; the map's start when null.</summary>
    public Vector3? Position { get; init; }

    /// <summary>The step at which its main story stands. 0 for a new character's; by default the story is over, and no talk gets in the way.</summary>
    public int Story { get; init; } = int.MaxValue;

    /// <summary>Those that it has still to do; all when null. A walk shows them only if its setup says so.</summary>
    public int[]? Tutorials { get; init; }

    /// <summary>Its daily rewards wait, and their page opens by itself. Otherwise they are taken, as those of somebody who has been there today.</summary>
    public bool HasDailyRewards { get; init; }

    public long Gold { get; init; }
    public long Cash { get; init; }

    /// <summary>Gear, costumes and soul items that it wears beside its starting gear, or in its place.</summary>
    public int[] Gear { get; init; } = [];

    /// <summary>It wears what players of that level have found and grown; starting gear when 0.</summary>
    public int GearLevel { get; init; }

    /// <summary>Anything else that can be granted: other currencies, items, tickets.</summary>
    public Reward[] Rewards { get; init; } = [];

    internal Character CreateIn(World world)
    {
        var row = world.Tables.Find<CharacterDataRecord>((int)Class) ?? throw new ArgumentException($"There is no class {Class}.");
        var account = world.Accounts.FindOrCreate(Serial);
        var character = world.Get<Characters>().Create(account, row, Name);
        account.State<LastPlayed>().Realm = character.Realm;

        world.Get<Levels>().SetLevel(character, Level);
        world.Get<Quests>().SetStory(character, Story);
        world.Get<Awakening>().SkipAhead(character, Awakenings);
        if (Tutorials is not null)
            world.Get<Tutorials>().Keep(character, Tutorials);
        if (GearLevel > 0)
            world.Get<Equipment>().GiveGearOfLevel(character, GearLevel);
        foreach (var item in Gear)
            world.Get<Equipment>().GiveAndWear(character, item);
        world.Grant(character, E_REWARD_WHY.CHEAT, [Reward.Of(E_REWARD_TYPE.COIN, Gold), Reward.Of(E_REWARD_TYPE.CHAR_CASH, Cash), .. Rewards]);

        if (!HasDailyRewards)
        {
            world.Get<Attendance>().PassToday(account);
            world.Get<PlayingTime>().PassToday(character);
        }

        if (Map != 0 && world.Get<Fields>().FindOpen(Map, character) is null)
            throw new ArgumentException($"A character of {character.Realm} cannot enter map {Map}.");
        var whereabouts = character.State<Whereabouts>();
        (whereabouts.Map, whereabouts.Arrival) = (Map, Position?.ToPos3D());
        return character;
    }
}
