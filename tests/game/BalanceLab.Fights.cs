using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Text;
using BNLib;
using Brask;
using Engine;
using Server;
using Tests.Features;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

// Measures each kind of fight, for docs/balance.md.
public partial class BalanceLab
{
    private const int MostSeconds = 600;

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

    /// <summary>A new boss gets a row here.</summary>
    private static readonly Dictionary<string, Fight> Rows = new()
    {
        ["field-8"] = new(8, "3–4 s, 5–8 %", [120107]) { Map = 1001, Place = new(-23, 1.3f, 33), Kills = 8 },
        ["field-13"] = new(13, "3–4 s, 5–8 %", [120113]) { Map = 1003, Place = new(-31, 0.4f, 33), Kills = 8 },
        ["field-21"] = new(21, "3–4 s, 5–8 %", [120121]) { Map = 3001, Place = new(-73, 0.4f, -25), Kills = 8 },
        ["leader"] = new(5, "11 s, 30 %", [120105]) { Map = 1001, Place = new(-36, 1.1f, 11) },
        ["chapter"] = new(9, "65 s, 250 / 90 %, grown", [120190]) { Map = 1001, Place = new(0, 0.9f, 28) },
        ["forge"] = new(12, "25 s, 100–150 %", [270190]) { Enter = ContestCourse.All["dungeon"].Ask },
        ["raid"] = new(18, "110 s, 335 / 115 %, grown", [680101]) { Enter = ContestCourse.AskForRaid },
        ["tower-1"] = new(16, "45 s, 140 / 50 %", [750015]) { Enter = static walk => Climb(walk, 1) },
        ["tower-5"] = new(25, "65 s, 260 / 90 %, grown", [750055]) { Enter = static walk => Climb(walk, 5) },
        ["fieldboss"] = new(21, "200 s, 610 / 210 %, grown", [350001, 350002]) { Map = 3001, Place = new(36, 0.7f, 30), Enter = static walk => walk.Server.Advance(TimeSpan.FromHours(3)) },
        ["hall"] = new(21, "220 s, 610 / 210 %, grown", [720001]) { Enter = BlowHorn },
        ["stronghold"] = new(21, "85 s, 200 / 70 %", [820001, 820002]) { Map = 3001, Place = new(0, 0.4f, 5), Enter = WinConflict },
        ["duel"] = new(20, "35–45 s, even", []),
        ["conflict"] = new(20, "6–8 min, even", []) { Map = 3001 },
        ["infiltration"] = new(20, "3 min", []) { Map = 1003 },
        ["siege"] = new(20, "6 min, by hand", []),
        ["skirmish"] = new(20, "5 min, even", []),
        ["holywar"] = new(20, "4 min, even", []),
        ["battlefield"] = new(22, "9 min, even", []),
        ["weekday"] = new(18, "2 min", []),
    };

    /// <summary>
    /// All fights, or those that the variable FIGHTS names: <c>FIGHTS="raid tower-1" ./test -method "*BalanceLab.Fights*" -explicit only</c>.
    /// The table goes to <c>build/balance/fights.txt</c>.
    /// </summary>
    [Fact(Explicit = true)]
    public void Fights()
    {
        var chosen = Environment.GetEnvironmentVariable("FIGHTS")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [.. Rows.Keys];
        var runs = chosen.SelectMany(static fight => Ways.Keys.Where(way => Rows[fight].Foes is not [] || way == "fitting").SelectMany(way => Heroes.Select(hero => (Fight: fight, Way: way, Hero: hero)))).ToList();
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(runs, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, run =>
        {
            try
            {
                Walk.Run(PlayFight, $"{run.Fight}|{run.Way}|{run.Hero}");
            }
            catch (Exception fault)
            {
                faults.Add($"{run}: {fault.Message}");
            }
        });

        var table = new StringBuilder($"| Fight | Target | | {string.Join(" | ", Ways.Keys)} |\n|---|---|---|{string.Concat(Enumerable.Repeat("---|", Ways.Count))}\n");
        foreach (var name in chosen)
        {
            foreach (var hero in Heroes)
                table.AppendLine($"| {name}, level {Rows[name].Level} | {Rows[name].Target} | {hero} | {string.Join(" | ", Ways.Keys.Select(way => File.Exists(PathOf(FileOf(name, way, hero))) ? File.ReadAllText(PathOf(FileOf(name, way, hero))) : "–"))} |");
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
            WalkSetup.Unseen with { HasConflicts = name is "stronghold" or "conflict" or "holywar" }, run);
        walk.NotesScreens = false;
        if (fight.Foes is [])
        {
            Write(FileOf(name, way, hero), PlayContest(walk, name));
            return;
        }

        var record = new FightRecord(walk, fight);
        fight.Enter?.Invoke(walk);
        walk.Frame = 0.1;
        for (var second = 0; second < MostSeconds && !record.IsOver; second++)
            record.GoOn(evades);
        Write(FileOf(name, way, hero), record.ToString());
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

    private static void WinConflict(Walk walk)
    {
        ContestCourse.All["conflict"].Ask(walk);
        walk.StepSeconds(2);
        walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);
    }

    /// <param name="Foes">Whoever stands before them falls by itself. None for a contest of <see cref="ContestCourse"/>.</param>
    private sealed record Fight(int Level, string Target, int[] Foes)
    {
        public int Kills { get; init; } = 1;
        public int Map { get; init; }
        public Vector3? Place { get; init; }
        public Action<Walk>? Enter { get; init; }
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
        private readonly Fight fight;
        private double seconds, lost, marked, left = 1;
        private int kills, potions;
        private DateTime? last;
        private bool hasFallen;

        public FightRecord(Walk walk, Fight fight)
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

            if (VisibleWidgets.FindAny(Closing) is var (_, button) && button.IsLive)
                walk.Click(Box.Of(button).ToScreen(Box.Of(button).Rect.Center));
            if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
                UserDataStorage.BattleInfo.SetToPrimaryPlayType();
            if (walk.Server.Run(FindFoe) is { } foe && foe.Position.DistanceTo(walk.Player.Owner.Position.ToPos3D()) > 8)
                ((PlayerController)walk.Player.Controllers.BController).GoTo(foe.Position.ToVector3());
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
