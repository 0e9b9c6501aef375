using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Text;
using BNLib;
using Brask;
using Engine;
using Server;
using Tests.Features;

namespace Tests;

// Measures each kind of fight, for docs/balance.md.
public partial class BalanceLab
{
    private const int MostSeconds = 600;

    /// <summary>Automatic play finds by itself whoever is so near.</summary>
    private const float Reach = 8;

    /// <summary>Seconds from the mark of a heavy blow until a player evades it: while he rolls, nothing hurts him.</summary>
    private const double Reaction = 0.7;

    private static readonly E_CHARACTER_INDEX[] Heroes = [E_CHARACTER_INDEX.MAGE, E_CHARACTER_INDEX.WARRIOR];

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
        ["field-8"] = new MonsterFight(8, "3–4 s, 5–8 %", 120107) { Map = 1001, Place = new(-23, 1.3f, 33), Kills = 8 },
        ["field-13"] = new MonsterFight(13, "3–4 s, 5–8 %", 120113) { Map = 1003, Place = new(-31, 0.4f, 33), Kills = 8 },
        ["field-21"] = new MonsterFight(21, "3–4 s, 5–8 %", 120121) { Map = 3001, Place = new(-73, 0.4f, -25), Kills = 8 },
        ["leader"] = new MonsterFight(5, "11 s, 30 %", 120105) { Map = 1001, Place = new(-36, 1.1f, 11) },
        ["chapter"] = new MonsterFight(9, "65 s, 250 / 90 %, grown", 120190) { Map = 1001, Place = new(0, 0.9f, 28) },
        ["forge"] = new MonsterFight(12, "25 s, 100–150 %", 270190) { Enter = ContestCourse.All["dungeon"].Ask },
        ["raid"] = new MonsterFight(18, "110 s, 335 / 115 %, grown", 680101) { Enter = ContestCourse.AskForRaid },
        ["dimension"] = new MonsterFight(21, "110 s, 335 / 115 %, grown", 770101) { Enter = ContestCourse.All["dimension"].Ask },
        ["tower-1"] = new MonsterFight(16, "45 s, 140 / 50 %", 750015) { Enter = static walk => Climb(walk, 1) },
        ["tower-5"] = new MonsterFight(25, "65 s, 260 / 90 %, grown", 750055) { Enter = static walk => Climb(walk, 5) },
        ["guildtower"] = new MonsterFight(18, "65 s, 230 / 75 %, grown", 750029) { Enter = ContestCourse.All["tower"].Ask },
        ["guilddungeon"] = new MonsterFight(18, "50 s, 95 / 50 %, no potions", 780101) { Enter = ContestCourse.All["guild"].Ask },
        ["fieldboss"] = new MonsterFight(21, "200 s, 610 / 210 %, grown", 350001, 350002) { Map = 3001, Place = new(36, 0.7f, 30), Enter = static walk => walk.Server.Advance(TimeSpan.FromHours(3)) },
        ["hall"] = new MonsterFight(21, "220 s, 610 / 210 %, grown", 720001) { Enter = BlowHorn },
        ["stronghold"] = new MonsterFight(21, "85 s, 200 / 70 %", 820001, 820002) { Map = 3001, Place = new(0, 0.4f, 5), Enter = WinConflict, HasConflicts = true },
        ["duel"] = new ContestFight(20, "35–45 s, even"),
        ["colosseum"] = new ContestFight(20, "even"),
        ["conflict-ground"] = ConflictOf(E_FIELD_CONFLICT.AREA_CONQUEST),
        ["conflict-base"] = ConflictOf(E_FIELD_CONFLICT.BASE_CONQUEST2),
        ["conflict-bases"] = ConflictOf(E_FIELD_CONFLICT.BASE_CONQUEST),
        ["conflict-kills"] = ConflictOf(E_FIELD_CONFLICT.DEATH_MATCH),
        ["infiltration"] = new ContestFight(20, "3 min") { Map = 1003, Act = static _ => { } },
        ["siege"] = new ContestFight(20, "6 min, by hand") { Act = HoldThrone },
        ["storm"] = new ContestFight(20, "6 min, by hand") { Enter = static walk => SiegeWalks.Attack(walk), Act = SiegeWalks.StormOn },
        ["skirmish"] = new ContestFight(20, "5 min, even"),
        ["holywar"] = new ContestFight(20, "4 min, even") { HasConflicts = true },
        ["hunt"] = new ContestFight(20, "3 min, even"),
        ["battlefield"] = new ContestFight(22, "9 min, even"),
        ["weekday"] = new ContestFight(18, "2 min"),
    };

    /// <summary>
    /// All fights, or those that the variable FIGHTS names: <c>FIGHTS="raid tower-1" ./test -method "*BalanceLab.Fights*" -explicit only</c>.
    /// The table goes to <c>build/balance/fights.txt</c>.
    /// </summary>
    [Fact(Explicit = true)]
    public void Fights()
    {
        var chosen = Environment.GetEnvironmentVariable("FIGHTS")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [.. Rows.Keys];
        var runs = from fight in chosen from way in Rows[fight].Ways from hero in Heroes select $"{fight}|{way}|{hero}";
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(runs.ToList(), new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, run =>
        {
            try
            {
                Walk.Run(PlayFight, run);
            }
            catch (Exception fault)
            {
                faults.Add($"{run}: {fault.Message}");
            }
        });

        var table = new StringBuilder($"| Fight | Should take | | {string.Join(" | ", Ways.Keys)} |\n|---|---|---|{string.Concat(Enumerable.Repeat("---|", Ways.Count))}\n");
        foreach (var name in chosen)
        {
            foreach (var hero in Heroes)
                table.AppendLine($"| {name}, at {Rows[name].Level} | {Rows[name].Target} | {hero} | {string.Join(" | ", Ways.Keys.Select(way => File.Exists(PathOf(FileOf(name, way, hero))) ? File.ReadAllText(PathOf(FileOf(name, way, hero))) : "–"))} |");
        }
        Write("fights", table.ToString());
        Assert.True(faults.IsEmpty, string.Join('\n', faults));
    }

    private static void PlayFight(string run)
    {
        var parts = run.Split('|');
        var (name, way, hero) = (parts[0], parts[1], Enum.Parse<E_CHARACTER_INDEX>(parts[2]));
        var fight = Rows[name];
        var (ahead, evades) = Ways[way];
        using var walk = Walk.InField(
            new()
            {
                Class = hero,
                Level = fight.Level,
                Map = fight.Map,
                Position = fight.Place,
                GearLevel = fight.Level + ahead,
                Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 100, PotionController.HPPotionIndex)],
            },
            WalkSetup.Unseen with { HasConflicts = fight.HasConflicts }, run);
        walk.NotesScreens = false;
        Write(FileOf(name, way, hero), fight.Play(walk, name, evades));
    }

    private static string FileOf(string fight, string way, E_CHARACTER_INDEX hero) => $"fight-{fight}-{way.Replace(' ', '-')}-{hero}";

    /// <summary>Up to the floor, whose lower ones he knows.</summary>
    private static void Climb(Walk walk, int floor)
    {
        walk.Server.Run(world => world.Players[0].Character.State<TowerClimb>().Floors[0] = floor - 1);
        ContestCourse.All["climb"].Ask(walk);
    }

    private static void BlowHorn(Walk walk)
    {
        const int Horn = 720001;
        var serial = walk.Server.Run(static world =>
        {
            var player = world.Players[0];
            world.Get<GuildJoining>().Found(player.Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(player);
            return world.Get<Inventory>().Create(player.Character, world.Tables.Find<ItemRawData>(Horn)!).itemSerial;
        });
        walk.Await(static () => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        walk.Press("EnterHall");
        walk.Await(static () => SceneManager.instance.IsGuildHallScene() && !ClientLoading.IsLoading);
        walk.AwaitField();
        NetworkManager.instance.SendToGameServer(new CS_FieldUseItem { itemSerial = serial, useCount = 1 });
    }

    private static ContestFight ConflictOf(E_FIELD_CONFLICT type) => new(20, "6–8 min, even")
    {
        Map = 3001,
        HasConflicts = true,
        Enter = walk => walk.Server.Run(world => world.Skip(world.Openings.All<ConflictData>().First(opening => opening.Begin > world.Clock.Now && opening.Row.Type == type).Begin - world.Clock.Now)),
    };

    private static void WinConflict(Walk walk)
    {
        ContestCourse.All["conflict"].Ask(walk);
        walk.StepSeconds(2);
        walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);
    }

    /// <summary>Clicks the first of these buttons that is there.</summary>
    private static void PressAny(Walk walk, string[] buttons)
    {
        if (VisibleWidgets.FindAny(buttons) is var (_, button) && button.IsLive)
            walk.Click(Box.Of(button).ToScreen(Box.Of(button).Rect.Center));
    }

    /// <summary>Leaves the fight to automatic play, and leads it to its foe.</summary>
    private static void FightAt(Walk walk, Pos3D? foe)
    {
        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        if (!walk.Player.IsDie() && foe is { } place && place.DistanceTo(walk.Player.Owner.Position.ToPos3D()) > Reach)
            ((PlayerController)walk.Player.Controllers.BController).GoTo(place.ToVector3());
    }

    /// <param name="Target">What the fight should take: its time, the health that it costs on automatic play and by hand, and the gear it asks for.</param>
    private abstract record Fight(int Level, string Target)
    {
        public int Map { get; init; }
        public Vector3? Place { get; init; }
        public bool HasConflicts { get; init; }

        /// <summary>The way in; none for what begins where he stands.</summary>
        public Action<Walk>? Enter { get; init; }

        /// <summary>Those of <see cref="BalanceLab.Ways"/> that tell something.</summary>
        public abstract IEnumerable<string> Ways { get; }

        /// <summary>Returns what the table says of it.</summary>
        public abstract string Play(Walk walk, string name, bool evades);
    }

    /// <summary>Against monsters of these kinds. Whoever stands before them falls by himself.</summary>
    private sealed record MonsterFight(int Level, string Target, params int[] Foes) : Fight(Level, Target)
    {
        public int Kills { get; init; } = 1;

        public override IEnumerable<string> Ways => BalanceLab.Ways.Keys;

        public override string Play(Walk walk, string name, bool evades)
        {
            var record = new FightRecord(walk, this);
            Enter?.Invoke(walk);
            walk.Frame = 0.1;
            for (var second = 0; second < MostSeconds && !record.IsOver; second++)
                record.GoOn(evades);
            return record.ToString();
        }
    }

    /// <summary>What a fight costs the hero.</summary>
    private sealed class FightRecord
    {
        /// <summary>In per cent of the monster's attack.</summary>
        private const int HeavyBlow = 500;

        /// <summary>Seconds without a blow that still count as fighting.</summary>
        private const double Lull = 3;

        private static readonly string[] Closing = ["ConflictRewardOk", "UI_BMessageBox/m_uiButtonOk"];

        private readonly Walk walk;
        private readonly MonsterFight fight;
        private double seconds, lost, marked, left = 1;
        private int kills, potions;
        private DateTime? last;
        private bool hasFallen;

        public FightRecord(Walk walk, MonsterFight fight)
        {
            (this.walk, this.fight) = (walk, fight);
            walk.Server.Run(world =>
            {
                world.AddListener<Attacked>(attacked => Note(world, attacked), order: 0);
                world.AddListener<Died>(Note, order: 0);
                world.AddListener<Deed>(deed => potions += deed.Kind == DeedKind.UsedItem && deed.Subject == PotionController.HPPotionIndex ? 1 : 0, order: 0);
            });
        }

        public bool IsOver => hasFallen || kills >= fight.Kills;

        /// <summary>A second of automatic play, which is led to its foe.</summary>
        public void GoOn(bool evades)
        {
            if (ClientLoading.IsLoading || !walk.Player.Exists())
            {
                walk.StepSeconds(1);
                return;
            }

            PressAny(walk, Closing);
            FightAt(walk, walk.Server.Run(FindFoe)?.Position);
            for (var step = 0; step < 10; step++)
            {
                walk.Step();
                if (evades)
                    Evade();
            }
        }

        public override string ToString() => last is null ? "no fight" : string.Create(CultureInfo.InvariantCulture,
            $"{(hasFallen ? $"falls at {100 * left:0} %, " : kills < fight.Kills ? $"no end at {100 * left:0} %, " : "")}{seconds / fight.Kills:0} s, {100 * lost / Math.Max(kills, 1):0} %, {potions}p");

        /// <summary>He keeps the key until he rolls, as somebody who is in the middle of a blow.</summary>
        private void Evade()
        {
            marked = IsMarked() ? marked + walk.Frame : 0;
            if (marked >= Reaction && walk.Player.Controllers.BController.AIState != AIStateTypes.Evade)
                walk.Press(Key.Digit5);
        }

        private static bool IsMarked() => MonsterManager.instance.MonstersByFieldObjectID.Values.Any(static monster =>
            monster.Exists() && monster.Owner.Active && monster.Controllers.BController.AIState.IsSkill() && monster.Controllers.ActiveSkillController.SkillLevelDataCurrent.Damage >= HeavyBlow);

        private Monster? FindFoe(global::Server.World world)
        {
            if (world.Players[0].Actor is not { IsDead: false } hero)
                return null;
            var monsters = hero.Host.Actors.OfType<Monster>().Where(monster => !monster.IsDead && hero.IsEnemyOf(monster)).ToList();
            if (hero.Host.Rules is TimedRun { State: RunState.Playing })
                monsters.FindAll(monster => !fight.Foes.Contains(monster.Row.Index)).ForEach(monster => world.Get<Vitals>().Hurt(monster, hero, monster.Health, isShown: false));
            return monsters.Where(monster => fight.Foes.Contains(monster.Row.Index)).MinBy(monster => monster.Position.DistanceTo(hero.Position));
        }

        private void Note(global::Server.World world, Attacked attacked)
        {
            if ((attacked.Victim as Monster ?? attacked.Attacker as Monster) is not { } foe || !fight.Foes.Contains(foe.Row.Index))
                return;
            (seconds, last) = (seconds + (last is null ? 0 : Math.Min(Lull, (world.Clock.Now - last.Value).TotalSeconds)), world.Clock.Now);
            if (attacked.Victim is PlayerActor hero)
                lost += (double)attacked.Amount / hero.MaxHealth;
            else
                left = (double)foe.Health / foe.MaxHealth;
        }

        private void Note(Died died)
        {
            if (died.Victim is Monster foe && fight.Foes.Contains(foe.Row.Index))
                kills++;
            hasFallen |= died.Victim is PlayerActor && last is not null;
        }
    }
}
