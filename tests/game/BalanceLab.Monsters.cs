using System.Globalization;
using Brask;
using Engine;
using Server;

namespace Tests;

// Fights against monsters, on automatic play or with a player who evades.
public partial class BalanceLab
{
    /// <summary>
    /// Against monsters of these kinds. Whoever stands before them falls by himself. Without any it is against all waves of a run,
    /// which come to the hero.
    /// </summary>
    private sealed record MonsterFight(int Level, params int[] Foes) : Fight(Level)
    {
        private const int MostSeconds = 600;

        /// <summary>So many have to fall. Packs fall together, so it takes some to tell how long one lasts.</summary>
        public int Kills { get; init; } = 1;

        public bool IsOfWaves => Foes.Length == 0;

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
        private const double LongestPause = 3;

        /// <summary>Seconds from the mark of a heavy blow until a player evades it: while he rolls, nothing hurts him.</summary>
        private const double Reaction = 0.7;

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
                world.AddListener<WaveCleared>(Note, order: 0);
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
            FightAt(walk, walk.Server.Run(ClearWayToFoe)?.Position);
            for (var step = 0; step < 10; step++)
            {
                walk.Step();
                if (evades)
                    Evade();
            }
        }

        public override string ToString() => last is null ? "no fight" : string.Create(CultureInfo.InvariantCulture,
            $"{(hasFallen ? $"falls at {100 * left:0} %, " : kills < fight.Kills ? $"no end at {100 * left:0} %, " : "")}{seconds / Math.Max(kills, 1):0} s, {100 * lost / Math.Max(kills, 1):0} %, {potions}p");

        /// <summary>A tap for each mark.</summary>
        private void Evade()
        {
            var before = marked;
            marked = IsMarked() ? marked + walk.Frame : 0;
            if (before < Reaction && marked >= Reaction)
                walk.Press(Key.Digit5);
        }

        private static bool IsMarked() => MonsterManager.instance.MonstersByFieldObjectID.Values.Any(static monster =>
            monster.Exists() && monster.Owner.Active && monster.Controllers.BController.AIState.IsSkill() && monster.Controllers.ActiveSkillController.SkillLevelDataCurrent.Damage >= HeavyBlow);

        private Monster? ClearWayToFoe(global::Server.World world)
        {
            if (fight.IsOfWaves || world.Players[0].Actor is not { IsDead: false } hero)
                return null;
            var monsters = hero.Host.Actors.OfType<Monster>().Where(monster => !monster.IsDead && hero.IsEnemyOf(monster)).ToList();
            if (hero.Host.Rules is TimedRun { State: RunState.Playing })
                monsters.FindAll(monster => !fight.Foes.Contains(monster.Row.Index)).ForEach(monster => world.Get<Vitals>().Hurt(monster, hero, monster.Health, isShown: false));
            return monsters.Where(monster => fight.Foes.Contains(monster.Row.Index)).MinBy(monster => monster.Position.DistanceTo(hero.Position));
        }

        private void Note(global::Server.World world, Attacked attacked)
        {
            if ((attacked.Victim as Monster ?? attacked.Attacker as Monster) is not { } foe || !IsFoe(foe))
                return;
            (seconds, last) = (seconds + (last is null ? 0 : Math.Min(LongestPause, (world.Clock.Now - last.Value).TotalSeconds)), world.Clock.Now);
            if (attacked.Victim is PlayerActor hero)
                lost += (double)attacked.Amount / hero.MaxHealth;
            else if (!fight.IsOfWaves)
                left = (double)foe.Health / foe.MaxHealth;
        }

        private void Note(WaveCleared cleared)
        {
            if (!fight.IsOfWaves)
                return;
            left = 1 - (cleared.Wave + 1.0) / cleared.Zone.Waves.Count;
            kills = cleared.Zone.IsCleared ? 1 : 0;
        }

        private bool IsFoe(Monster monster) => fight.IsOfWaves ? monster.Host.Rules is TimedRun : fight.Foes.Contains(monster.Row.Index);

        private void Note(Died died)
        {
            if (died.Victim is Monster foe && !fight.IsOfWaves && IsFoe(foe))
                kills++;
            hasFallen |= died.Victim is PlayerActor && last is not null;
        }
    }
}
