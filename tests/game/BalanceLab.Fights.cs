/*
 * Plays each chosen fight with every hero in every way that the fight names, and writes the
 * outcomes into the tables of the balance page. A run is a text such as "raid|mage|fitting", which
 * ties the steps together: PlayFight takes it apart to set up the walk, FileOf makes a file name
 * of it, and Fill finds the cell by it. Runs go in parallel and hand over their outcome through
 * their files. Rows holds the fights, and each has its own way in, by one of the helpers here or
 * by ContestCourse.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Brask;
using Engine;
using Server;

namespace Tests;

// Measures each kind of fight, for docs/balance.md.
public partial class BalanceLab
{
    /// <summary>Automatic play finds by itself whoever is so near.</summary>
    private const float Reach = 8;

    /// <summary>
    /// Parsed without regard to case for the hero's class, but compared exactly with the second
    /// cell of a line in the page, so the page has to spell them just like this.
    /// </summary>
    private static readonly string[] Heroes = ["mage", "warrior"];

    /// <summary>How a hero comes to a fight: by how many levels his gear is ahead of him, and whether he evades.</summary>
    private static readonly Dictionary<string, (int Ahead, bool Evades)> Ways = new()
    {
        ["found"] = (-5, false),
        ["fitting"] = (0, false),
        ["by hand"] = (0, true),
        ["grown"] = (5, false),
    };

    /// <summary>A new boss gets a row here, and so does a new contest.</summary>
    private static readonly Dictionary<string, Fight> Rows = new()
    {
        ["field-8"] = new MonsterFight(8, 120107) { Map = 1001, Place = new(-23, 1.3f, 33), Kills = 20 },
        ["field-13"] = new MonsterFight(13, 120113) { Map = 1003, Place = new(-31, 0.4f, 33), Kills = 20 },
        ["field-21"] = new MonsterFight(21, 120121) { Map = 3001, Place = new(-73, 0.4f, -25), Kills = 20 },
        ["field-28"] = new MonsterFight(28, 120127, 120128) { Map = 3001, Place = new(-29, 0.6f, -9), Kills = 20 },
        ["leader"] = new MonsterFight(5, 120105) { Map = 1001, Place = new(-36, 1.1f, 11) },
        ["chapter"] = new MonsterFight(9, 120190) { Map = 1001, Place = new(0, 0.9f, 28) },
        ["forge-1"] = new MonsterFight(12, 270190) { Enter = static walk => EnterForge(walk, 1) },
        ["forge-2"] = new MonsterFight(19, 270191) { Enter = static walk => EnterForge(walk, 2) },
        ["forge-3"] = new MonsterFight(26, 270192) { Enter = static walk => EnterForge(walk, 3) },
        ["waves-1"] = new MonsterFight(12) { Enter = static walk => EnterWaves(walk, 1) },
        ["waves-2"] = new MonsterFight(18) { Enter = static walk => EnterWaves(walk, 2) },
        ["raid"] = new MonsterFight(18, 680101) { Enter = ContestCourse.AskForRaid },
        ["dimension"] = new MonsterFight(21, 770101) { Enter = ContestCourse.All["dimension"].Ask },
        ["tower-1"] = new MonsterFight(16, 750015) { Enter = static walk => Climb(walk, 1) },
        ["tower-5"] = new MonsterFight(25, 750055) { Enter = static walk => Climb(walk, 5) },
        ["guildtower"] = new MonsterFight(18, 750029) { Enter = ContestCourse.All["tower"].Ask },
        ["guilddungeon"] = new MonsterFight(18, 780101) { Enter = ContestCourse.All["guild"].Ask },
        ["fieldboss"] = new MonsterFight(21, 350001, 350002) { Map = 3001, Place = new(36, 0.7f, 30), Enter = static walk => walk.Server.Advance(TimeSpan.FromHours(3)) },
        ["colossus"] = new MonsterFight(28, 160101) { Map = 3001, Place = new(-6, 0.2f, -36), Enter = static walk => walk.Server.Advance(TimeSpan.FromMinutes(30)) },
        ["hall"] = new MonsterFight(21, 720001) { Enter = BlowHorn },
        ["stronghold"] = new MonsterFight(21, 820001, 820002) { Map = 3001, Place = new(0, 0.4f, 5), Enter = WinConflict, HasConflicts = true },
        ["duel"] = new ContestFight(20),
        ["colosseum"] = new ContestFight(20),
        ["conflict-ground"] = ConflictOf(E_FIELD_CONFLICT.AREA_CONQUEST),
        ["conflict-base"] = ConflictOf(E_FIELD_CONFLICT.BASE_CONQUEST2),
        ["conflict-bases"] = ConflictOf(E_FIELD_CONFLICT.BASE_CONQUEST),
        ["conflict-kills"] = ConflictOf(E_FIELD_CONFLICT.DEATH_MATCH),
        ["infiltration"] = new ContestFight(20) { Map = 1003, Act = static _ => { } },
        ["siege"] = new ContestFight(20) { Act = HoldThrone },
        ["storm"] = new ContestFight(20) { Enter = static walk => SiegeWalks.Attack(walk), Act = SiegeWalks.StormOn },
        ["skirmish"] = new ContestFight(20),
        ["holywar"] = new ContestFight(20) { HasConflicts = true },
        ["guildwar"] = new ContestFight(20),
        ["hunt"] = new ContestFight(20),
        ["battlefield"] = new ContestFight(22),
    };

    /// <summary>
    /// All fights, or those that the variable FIGHTS names: <c>FIGHTS="raid tower-1" ./test -method "*BalanceLab.Fights*" -explicit only</c>.
    /// What they took goes into the tables of docs/balance.md.
    /// </summary>
    [Fact(Explicit = true)]
    public void Fights()
    {
        // Without the variable all rows are played. A variable that holds only blanks chooses
        // none, and a name that is not in Rows throws before the first fight starts.
        var chosen = Environment.GetEnvironmentVariable("FIGHTS")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [.. Rows.Keys];
        // A contest has one way, so with two heroes it makes two runs.
        var runs = from name in chosen from way in Rows[name].Ways from hero in Heroes select $"{name}|{hero}|{way}";
        var (measured, faults) = (new ConcurrentDictionary<string, string>(), new ConcurrentBag<string>());
        Parallel.ForEach(runs.ToList(), new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, run =>
        {
            // A fault is caught within its own run, since one that left the loop would keep
            // further fights from starting.
            try
            {
                Walk.Run(PlayFight, run);
                // PlayFight returns nothing, so its outcome is read from the file that it wrote
                // under the same name.
                measured[run] = File.ReadAllText(PathOf(FileOf(run)));
            }
            catch (Exception fault)
            {
                faults.Add($"{run}: {fault.Message}");
            }
        });

        var page = Path.Combine(Assets.FindContentFolder(), "..", "docs", "balance.md");
        var lines = File.ReadAllLines(page);
        // The page is written before the faults are reported. What succeeded is kept, and the
        // cells of failed runs stay as they were.
        File.WriteAllLines(page, lines.Select(line => Fill(line, measured)));
        Assert.True(faults.IsEmpty, string.Join('\n', faults));
        // A chosen fight without a line in the page has no cell to go to, so its outcome would get
        // lost unnoticed. The page must have a line for a new row before it is measured.
        Assert.All(chosen, name => Assert.Contains(lines, line => line.StartsWith($"| {name} |", StringComparison.Ordinal)));
    }

    /// <summary>The line of a fight begins with its name, the hero, and what it is and should take. One cell for each way follows.</summary>
    private static string Fill(string line, IReadOnlyDictionary<string, string> measured)
    {
        const int FirstWay = 4;
        // Trimming takes the outer bars away, so the name is cell 0, the hero cell 1, and the
        // first way cell 4. It would also take a blank last cell, so a new line needs some text in
        // the cell of each way.
        var cells = line.Trim('|', ' ').Split(" | ");
        // Headings, rulers and prose have no fight's name in their first cell and come back
        // unchanged.
        if (!Rows.TryGetValue(cells[0], out var fight))
            return line;
        // The order of the fight's ways is the order of the columns: the second way goes into cell
        // 5. A cell that was not measured this time keeps its old text.
        foreach (var (index, way) in fight.Ways.Index())
            cells[FirstWay + index] = measured.GetValueOrDefault($"{cells[0]}|{cells[1]}|{way}", cells[FirstWay + index]);
        return $"| {string.Join(" | ", cells)} |";
    }

    private static void PlayFight(string run)
    {
        var parts = run.Split('|');
        // The way shifts only the gear, not the hero: at level 12, "found" gives him gear of level
        // 7 and "grown" of level 17.
        var (fight, (ahead, evades)) = (Rows[parts[0]], Ways[parts[2]]);
        using var walk = Walk.InField(
            new()
            {
                Class = Enum.Parse<E_CHARACTER_INDEX>(parts[1], ignoreCase: true),
                Level = fight.Level,
                Map = fight.Map,
                Position = fight.Place,
                GearLevel = fight.Level + ahead,
                Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 100, PotionController.HPPotionIndex)],
            },
            WalkSetup.Unseen with { HasConflicts = fight.HasConflicts }, run);
        walk.NotesScreens = false;
        Write(FileOf(run), fight.Play(walk, parts[0], evades));
    }

    /// <summary>
    /// The bar separates the parts of a run but is not allowed in file names everywhere, so
    /// "raid|mage|fitting" becomes "fight-raid-mage-fitting".
    /// </summary>
    private static string FileOf(string run) => $"fight-{run.Replace('|', '-')}";

    /// <summary>Up to the floor, whose lower ones he knows.</summary>
    private static void Climb(Walk walk, int floor)
    {
        // Has to happen before he asks to enter. For floor 5 it notes 4 as done, and for floor 1
        // it notes 0.
        walk.Server.Run(world => world.Players[0].Character.State<TowerClimb>().Floors[0] = floor - 1);
        ContestCourse.All["climb"].Ask(walk);
    }

    private static void EnterForge(Walk walk, int difficulty)
    {
        var list = walk.Open<UI_Dungeon>(UI_MenuArena.MenuTypes.Dungeon);
        walk.StepSeconds(1);
        walk.Press(Walk.Row(list.m_scrollView, 0));
        var entry = walk.Await<UI_DungeonEnter>();
        // Difficulties count from 1 and the tabs from 0, so the third difficulty is tab 2. It is
        // chosen before the button to play, which starts what is selected.
        walk.Press(entry.m_tabControl.TabButtonList[difficulty - 1]);
        walk.StepSeconds(1);
        walk.Press(entry.m_playSingle);
    }

    private static void EnterWaves(Walk walk, int difficulty)
    {
        var week = walk.Open<UI_SpecialDungeon_Daily>(UI_MenuArena.MenuTypes.Daily);
        walk.StepSeconds(1);
        walk.Press(week.m_uiDungeonList[difficulty - 1]);
        walk.Press(week.m_uiDungeonInfo.m_btEnterFree);
    }

    private static void BlowHorn(Walk walk)
    {
        const int Horn = 720001;
        // Guild and horn are made directly on the server. The serial is carried out because the
        // message at the end names the very item by it.
        var serial = walk.Server.Run(static world =>
        {
            var player = world.Players[0];
            world.Get<GuildJoining>().Found(player.Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(player);
            return world.Get<Inventory>().Create(player.Character, world.Tables.Find<ItemRawData>(Horn)!).itemSerial;
        });
        // The client learns of the guild only through what the server has just sent, and its guild
        // window is opened after that.
        walk.Await(static () => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        walk.Press("EnterHall");
        walk.Await(static () => SceneManager.instance.IsGuildHallScene() && !ClientLoading.IsLoading);
        walk.AwaitField();
        // Sent only once the hall has loaded, so that the horn is used there and not on the map he
        // came from.
        NetworkManager.instance.SendToGameServer(new CS_FieldUseItem { itemSerial = serial, useCount = 1 });
    }

    /// <summary>
    /// Moves the clock to the start of an opening of this type that is still to come: at 12:10, one
    /// that begins at 13:00 means a skip of 50 minutes. One already under way is passed over, so
    /// the fight is measured from its beginning. If none is to come, First throws.
    /// </summary>
    private static ContestFight ConflictOf(E_FIELD_CONFLICT type) => new(20)
    {
        Map = 3001,
        HasConflicts = true,
        Enter = walk => walk.Server.Run(world => world.Skip(world.Openings.All<ConflictData>().First(opening => opening.Begin > world.Clock.Now && opening.Row.Type == type).Begin - world.Clock.Now)),
    };

    private static void WinConflict(Walk walk)
    {
        // The hero must stand on a map with a conflict before its points can be set below.
        ContestCourse.All["conflict"].Ask(walk);
        walk.StepSeconds(2);
        // The points are given to his side instead of being fought for, because the row measures
        // only the foes that come afterwards.
        walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);
    }

    /// <summary>Clicks the first of these buttons that is there.</summary>
    private static void PressAny(Walk walk, string[] buttons)
    {
        // If none of the buttons is found the pattern does not match and nothing is clicked, so
        // this may be called each second, whether the hero has fallen or not.
        if (VisibleWidgets.FindAny(buttons) is var (_, button) && button.IsLive)
            walk.Click(Box.Of(button).ToScreen(Box.Of(button).Rect.Center));
    }

    /// <summary>Leaves the fight to automatic play, and leads it to its foe.</summary>
    private static void FightAt(Walk walk, Pos3D? foe)
    {
        // Only manual play is changed; a player who is already in another mode keeps it.
        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        // A foe 9 away has him walk there, one 8 away is left to automatic play. This is asked
        // anew with each call, so he follows a foe who moves. The dead are not sent anywhere, nor
        // is he without a foe.
        if (!walk.Player.IsDie() && foe is { } place && place.DistanceTo(walk.Player.Owner.Position.ToPos3D()) > Reach)
            ((PlayerController)walk.Player.Controllers.BController).GoTo(place.ToVector3());
    }

    /// <summary>
    /// One row of the table: where and at which level the hero starts, how he gets in, and how the
    /// fight is played. PlayFight uses the level for the hero and as the base for his gear.
    /// </summary>
    private abstract record Fight(int Level)
    {
        public int Map { get; init; }
        public Vector3? Place { get; init; }
        /// <summary>
        /// Passed on to the setup of the walk, so a row that needs conflicts on the map has to ask
        /// for them here.
        /// </summary>
        public bool HasConflicts { get; init; }

        /// <summary>The way in; none for what begins where he stands.</summary>
        public Action<Walk>? Enter { get; init; }

        /// <summary>Those of <see cref="BalanceLab.Ways"/> that tell something.</summary>
        public abstract IEnumerable<string> Ways { get; }

        /// <summary>Returns what the table says of it.</summary>
        public abstract string Play(Walk walk, string name, bool evades);
    }
}
