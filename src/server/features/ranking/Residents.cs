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
        ("Brannoc", GUARDIAN, 28), ("Isolde", MAGE, 26), ("Tavish", WARRIOR, 24), ("Merrin", MAGE, 21), ("Corwen", GUARDIAN, 19), ("Adaira", WARRIOR, 17),
        ("Fenwick", MAGE, 15), ("Rhosyn", GUARDIAN, 13), ("Garrick", WARRIOR, 12), ("Linnea", MAGE, 11), ("Osric", GUARDIAN, 10), ("Wynne", WARRIOR, 10),
        ("Sylvaine", ARCHER, 28), ("Dorian", BLADER, 26), ("Hestia", TITAN, 24), ("Quillon", ARCHER, 21), ("Nerys", BLADER, 19), ("Torben", TITAN, 17),
        ("Elowen", ARCHER, 15), ("Jorund", TITAN, 13), ("Maelis", BLADER, 12), ("Percival", ARCHER, 11), ("Sunniva", TITAN, 10), ("Alaric", BLADER, 10),
    ];

    /// <summary>Of both realms, the strongest of each first.</summary>
    public List<Character> All => World.Accounts.Find(Serial) is { } account && World.Accounts.CharactersOf(account) is { Count: > 0 } characters ? characters : Create();

    public List<Character> In(E_REALM realm) => All.FindAll(resident => resident.Realm == realm);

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
        return [.. Everybody.Select(resident => new GivenCharacter { Serial = Serial, Name = FreeName(resident.Name), Class = resident.Class, Level = resident.Level }.CreateIn(World))];
    }

    private string FreeName(string name) => World.Accounts.FindCharacter(name) is null ? name : FreeName(name + "a");
}
