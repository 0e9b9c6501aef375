using System.Security.Cryptography;
using static E_CHARACTER_INDEX;

namespace Server;

/// <summary>
/// Characters that belong to no player, so that a player who is alone finds others in rankings and guilds. They are characters
/// like any other, made when somebody first asks for them.
/// </summary>
internal sealed class Residents : Feature
{
    private const string Serial = "residents";

    private static readonly (string Name, E_CHARACTER_INDEX Class, int Level)[] Everybody =
    [
        ("Brannoc", GUARDIAN, 30), ("Isolde", MAGE, 28), ("Tavish", WARRIOR, 26), ("Merrin", MAGE, 24), ("Corwen", GUARDIAN, 22), ("Adaira", WARRIOR, 20),
        ("Fenwick", MAGE, 18), ("Rhosyn", GUARDIAN, 16), ("Garrick", WARRIOR, 14), ("Linnea", MAGE, 12), ("Osric", GUARDIAN, 10), ("Wynne", WARRIOR, 8),
        ("Sylvaine", ARCHER, 30), ("Dorian", BLADER, 28), ("Hestia", TITAN, 26), ("Quillon", ARCHER, 24), ("Nerys", BLADER, 22), ("Torben", TITAN, 20),
        ("Elowen", ARCHER, 18), ("Jorund", TITAN, 16), ("Maelis", BLADER, 14), ("Percival", ARCHER, 12), ("Sunniva", TITAN, 10), ("Alaric", BLADER, 8),
    ];

    /// <summary>The strongest of each realm. They are known by name before anybody has met them.</summary>
    public static IEnumerable<(string Name, E_CHARACTER_INDEX Class)> Champions => Everybody.Where(static resident => resident.Level == 30).Select(static resident => (resident.Name, resident.Class));

    /// <summary>Of both realms, the strongest of each first.</summary>
    public List<Character> All => World.Accounts.Find(Serial) is { } account && World.Accounts.CharactersOf(account) is { Count: > 0 } characters ? characters : Create();

    public List<Character> In(E_REALM realm) => All.FindAll(resident => resident.Realm == realm);

    /// <summary>The enemy who is about as strong as the character.</summary>
    public Character FindEqual(Character character) => FindEqual(character, All.Where(resident => resident.Realm != character.Realm))!;

    /// <summary>The one of them who is about as strong as the character.</summary>
    public Character? FindEqual(Character character, IEnumerable<Character> residents)
    {
        var (stats, strength) = (World.Get<Stats>(), World.Get<Stats>().StrengthOf(character));
        return residents.MinBy(resident => Math.Abs(stats.StrengthOf(resident) - strength));
    }

    public static bool Includes(World world, Character character) => world.Accounts.Find(Serial) == character.Account;

    /// <summary>What a resident gets done in a week, if somebody of the highest level does about that much. Each has his strong points.</summary>
    public static long Effort(Character resident, long most) => most * (resident.Number * 37 % 60 + 40) / 100 * (resident.Level + 10) / 40;

    protected override void Register()
    {
    }

    private List<Character> Create()
    {
        // Nobody knows the token that the first login binds, so nobody can log in as them.
        World.Accounts.LogIn(Serial, RandomNumberGenerator.GetHexString(32));
        return [.. Everybody.Select(resident => Create(resident.Name, resident.Class, resident.Level))];
    }

    private Character Create(string name, E_CHARACTER_INDEX characterClass, int level)
    {
        var character = new GivenCharacter { Serial = Serial, Name = FreeName(name), Class = characterClass, Level = level }.CreateIn(World);
        World.Get<Equipment>().GiveGearOfLevel(character);
        return character;
    }

    private string FreeName(string name) => World.Accounts.FindCharacter(name) is null ? name : FreeName(name + "a");
}
