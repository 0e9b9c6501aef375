using static E_CHARACTER_INDEX;

namespace Server;

/// <summary>
/// Characters that belong to no player, so that a player who is alone finds others in rankings and guilds, and opponents in
/// contests. They are characters like any other, made when somebody first asks for them. Nobody of them is in two places at once.
/// </summary>
internal sealed class Residents : Feature
{
    /// <summary>Nobody can log in with it.</summary>
    public const string Serial = "residents";

    /// <summary>Their gear is what players of that other level have. New ones come last: guilds know the others by their places.</summary>
    private static readonly (string Name, E_CHARACTER_INDEX Class, int Level, int Gear)[] Everybody =
    [
        ("Brannoc", GUARDIAN, 30, 33), ("Isolde", MAGE, 28, 24), ("Tavish", WARRIOR, 26, 29), ("Merrin", MAGE, 24, 20), ("Corwen", GUARDIAN, 22, 25), ("Adaira", WARRIOR, 20, 16),
        ("Fenwick", MAGE, 18, 21), ("Rhosyn", GUARDIAN, 16, 13), ("Garrick", WARRIOR, 14, 17), ("Linnea", MAGE, 12, 9), ("Osric", GUARDIAN, 10, 11), ("Wynne", WARRIOR, 8, 7),
        ("Sylvaine", ARCHER, 30, 33), ("Dorian", BLADER, 28, 24), ("Hestia", TITAN, 26, 29), ("Quillon", ARCHER, 24, 20), ("Nerys", BLADER, 22, 25), ("Bastian", TITAN, 20, 16),
        ("Cerys", ARCHER, 18, 21), ("Jorund", TITAN, 16, 13), ("Maelis", BLADER, 14, 17), ("Percival", ARCHER, 12, 9), ("Sunniva", TITAN, 10, 11), ("Alaric", BLADER, 8, 7),
        ("Haldor", WARRIOR, 29, 26), ("Signy", MAGE, 27, 18), ("Ulfric", GUARDIAN, 25, 28), ("Brynja", WARRIOR, 24, 14), ("Eirik", MAGE, 23, 26), ("Solveig", GUARDIAN, 22, 18),
        ("Magnar", WARRIOR, 21, 24), ("Thyra", MAGE, 20, 12), ("Roderic", GUARDIAN, 20, 22), ("Astrid", WARRIOR, 18, 14), ("Kester", MAGE, 16, 11), ("Marit", GUARDIAN, 15, 10),
        ("Liriel", ARCHER, 29, 26), ("Caspian", BLADER, 27, 18), ("Ophira", TITAN, 25, 28), ("Faolan", ARCHER, 24, 14), ("Senna", BLADER, 23, 26), ("Tibor", TITAN, 22, 18),
        ("Ilaria", ARCHER, 21, 24), ("Evander", BLADER, 20, 12), ("Yvaine", TITAN, 20, 22), ("Lysander", ARCHER, 18, 14), ("Daphne", BLADER, 16, 11), ("Leoric", TITAN, 15, 10),
    ];

    /// <summary>The strongest of each realm. They are known by name before anybody has met them.</summary>
    public static IEnumerable<(string Name, E_CHARACTER_INDEX Class)> Champions => Everybody.Where(static resident => resident.Level == 30).Select(static resident => (resident.Name, resident.Class));

    /// <summary>Of both realms, wherever they are.</summary>
    public List<Character> All
    {
        get
        {
            var known = Known;
            return known.Count == Everybody.Length && known.Zip(Everybody).All(static pair => HasName(pair.First, pair.Second.Name)) ? known : Renew(known);
        }
    }

    /// <summary>Those whom somebody has asked for already.</summary>
    public List<Character> Known => World.Accounts.Find(Serial) is { } account ? World.Accounts.CharactersOf(account) : [];

    private Stats Stats => World.Get<Stats>();

    public List<Character> In(E_REALM realm) => All.FindAll(resident => resident.Realm == realm);

    /// <summary>Those who fight nowhere, and are not about to. The ones who are about that strong come first.</summary>
    /// <param name="realm">Of both when null.</param>
    public IEnumerable<Character> Free(double strength, E_REALM? realm = null) =>
        All.Where(resident => resident.Realm == (realm ?? resident.Realm)).ExceptBy(Busy(home: null), static resident => resident.Number)
            .OrderBy(resident => Math.Abs(Stats.StrengthOf(resident) - strength));

    /// <summary>An enemy who is about as strong as the character; null when all are busy.</summary>
    /// <param name="turn">The three who fit best take turns; at 0 it is the first of them.</param>
    public Character? FindEqual(Character character, int turn = 0) => FreeEnemiesOf(character).Take(3).ToList() is { Count: > 0 } fitting ? fitting[turn % fitting.Count] : null;

    /// <summary>The strongest enemy who is no stronger than the character; the weakest when all are.</summary>
    public Character? FindWeaker(Character character)
    {
        var (strength, enemies) = (Stats.StrengthOf(character), FreeEnemiesOf(character).ToList());
        return enemies.Find(enemy => Stats.StrengthOf(enemy) <= strength) ?? enemies.FirstOrDefault();
    }

    public bool IsFighting(Character resident) => Busy(home: null).Contains(resident.Number);

    /// <summary>He is on that map, or could be.</summary>
    public bool MayBeOn(SceneData map, Character resident) => !Busy(map).Contains(resident.Number);

    /// <summary>They take the places that are left in two teams, so that both are about as strong. While many fight elsewhere, the teams are smaller.</summary>
    /// <param name="realms">Of the teams; null for one that takes residents of both.</param>
    /// <returns>False when a team stays empty, as nobody is free.</returns>
    public bool TryComplete(List<Character>[] teams, E_REALM?[] realms, int size)
    {
        var available = Free(0).ToList();
        size = Enumerable.Range(1, size).LastOrDefault(smaller => teams.Zip(realms).GroupBy(static team => team.Second, static team => team.First)
            .All(sharing => sharing.Sum(team => Math.Max(0, smaller - team.Count)) <= available.Count(resident => resident.Realm == (sharing.Key ?? resident.Realm))));
        if (size == 0)
            return false;

        // The team with fewer players first: more of it can be chosen.
        var strength = teams.SelectMany(static team => team).Average(Stats.StrengthOf);
        foreach (var (team, realm) in teams.Zip(realms).OrderBy(static side => side.First.Count))
        {
            var free = Free(strength, realm).Except(teams.SelectMany(static other => other)).Select(resident => (Character: resident, Strength: Stats.StrengthOf(resident))).ToList();
            for (var missing = (size * strength) - team.Sum(Stats.StrengthOf); team.Count < size && free.Count > 0; missing -= Stats.StrengthOf(team[^1]))
            {
                var next = free.MinBy(resident => Math.Abs(resident.Strength - (missing / (size - team.Count))));
                free.Remove(next);
                team.Add(next.Character);
            }
            strength = team.Average(Stats.StrengthOf);
        }
        return true;
    }

    public static bool Includes(World world, Character character) => world.Accounts.Find(Serial) == character.Account;

    /// <summary>What a resident gets done in a week, if somebody of the highest level does about that much.</summary>
    /// <param name="occasion">Each has good ones and bad ones.</param>
    public static long Effort(Character resident, long most, int occasion) => most * ((resident.Number + occasion) * 37 % 60 + 40) / 100 * (resident.Level + 10) / 40;

    protected override void Register()
    {
    }

    private IEnumerable<Character> FreeEnemiesOf(Character character) => Free(Stats.StrengthOf(character), character.Realm == E_REALM.TARSK ? E_REALM.HOLLIN : E_REALM.TARSK);

    /// <summary>The numbers of those who have a place in a battle, or roam a field other than that one.</summary>
    private IEnumerable<long> Busy(SceneData? home) => World.Get<Contests>().Fighters
        .Concat(World.Get<Hosts>().Running.Where(host => host.Map != home).SelectMany(static host => host.Actors.OfType<StandIn>()).Select(static standIn => standIn.Character))
        .Select(static fighter => fighter.Number);

    /// <summary>Those of an older server stay who they are, get new gear and some a new name, and others join them.</summary>
    private List<Character> Renew(List<Character> known) =>
        [.. Everybody.Select((resident, place) => Equip(Rename(known.ElementAtOrDefault(place), resident.Name) ?? Create(resident.Name, resident.Class, resident.Level), resident.Gear))];

    /// <summary>Where a player had the name already, there is more after it.</summary>
    private static bool HasName(Character resident, string name) => resident.Name.StartsWith(name, StringComparison.Ordinal);

    private Character? Rename(Character? resident, string name) => resident is null || HasName(resident, name) ? resident : World.Accounts.Rename(resident, FreeName(name));

    private Character Create(string name, E_CHARACTER_INDEX characterClass, int level) =>
        new GivenCharacter { Serial = Serial, Name = FreeName(name), Class = characterClass, Level = level }.CreateIn(World);

    private Character Equip(Character resident, int level)
    {
        World.Get<Equipment>().GiveGearOfLevel(resident, level);
        return resident;
    }

    private string FreeName(string name) => World.Accounts.FindCharacter(name) is null ? name : FreeName(name + "a");
}
