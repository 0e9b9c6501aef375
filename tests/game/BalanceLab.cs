/*
 * Plays the main quests with one hero of a given class and writes what his fights cost him as a
 * text table. Story opens a walk, hooks a Diary to the events of the server's world and lets a
 * StoryPlayer go on until no main quest is left. The diary gathers blows and kills in one open
 * fight, which a pause longer than Lull or the final ToString closes and adds to the sums of its
 * level. So Follow has to come before the play, and printing the diary also ends its last fight.
 */
using System.Globalization;
using System.Text;
using Brask;
using Brask.DataTypes;
using Engine;
using Server;
using Tests.Features;

namespace Tests;

/// <summary>
/// Measures how hard the game is for somebody who only presses what it asks for: see docs/balance.md. Not among the tests of
/// every day. The tables go to <c>build/balance/</c>.
/// </summary>
public partial class BalanceLab
{
    /// <summary>A fight is over when nobody has hurt him for so long.</summary>
    private const double Lull = 6;

    [Theory(Explicit = true)]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    [InlineData(nameof(E_CHARACTER_INDEX.MAGE))]
    public void Story(string hero) => Walk.Run(PlayStory, hero);

    private static void PlayStory(string hero)
    {
        using var walk = Walk.InField(new() { Class = Enum.Parse<E_CHARACTER_INDEX>(hero), Story = 0 }, WalkSetup.Unseen, hero);
        var (player, quests, diary) = (new StoryPlayer(walk) { FeedsGear = true }, QuestManager.instance, new Diary());
        walk.Server.Run(diary.Follow);
        walk.Frame = 0.1;
        // The condition below already holds while no main quest has arrived, so without this wait
        // the play could end before it began.
        walk.Await(() => quests.CurMainQuest is not null);
        try
        {
            player.PlayUntil(() => quests.CurMainQuest is null && !quests.ContainQuestEvent());
        }
        finally
        {
            // Written even when the play throws, so a hero who gets stuck still leaves the table
            // of his way up to there.
            Write($"story-{hero}", diary.ToString());
        }
    }

    internal static void Write(string name, string text) => File.WriteAllText(PathOf(name), text);

    private static string PathOf(string name) =>
        Path.Combine(Directory.CreateDirectory(Path.Combine(Assets.FindContentFolder(), "..", "build", "balance")).FullName, $"{name}.txt");

    /// <summary>What his fights have cost him: by level, and one by one where a boss was in it or he fell.</summary>
    private sealed class Diary
    {
        private readonly SortedDictionary<int, Level> levels = [];
        /// <summary>
        /// Lost is in shares of the hero's full health: 2.5 means that this kind has taken two and
        /// a half health bars from him in all.
        /// </summary>
        private readonly Dictionary<MonsterRawDataRecord, (int Kills, double Lost)> kinds = [];
        private readonly StringBuilder events = new();
        private Fight? fight;

        public void Follow(global::Server.World world)
        {
            world.AddListener<Attacked>(attacked => Note(world, attacked), order: 0);
            world.AddListener<Died>(died => Note(world, died), order: 0);
            world.AddListener<Deed>(deed =>
            {
                if (deed.Kind == DeedKind.UsedItem && deed.Subject == PotionController.HPPotionIndex)
                    At(deed.Character.Level).Potions++;
            }, order: 0);
        }

        public override string ToString()
        {
            // The last fight has no later blow that would close it, so it is added here before the
            // sums are read.
            Close();
            var text = new StringBuilder("level  kills  s/kill  lost/kill%  fights  lowest%: least  10th  median  potions  deaths\n");
            foreach (var (level, sum) in levels)
            {
                // At needs them in ascending order, since it picks by position.
                var lows = sum.Lows.Order().ToList();
                text.AppendLine(string.Create(CultureInfo.InvariantCulture,
                    $"{level,5}  {sum.Kills,5}  {sum.Seconds / Math.Max(sum.Kills, 1),6:0.0}  {100 * sum.Lost / Math.Max(sum.Kills, 1),10:0}  {lows.Count,6}  {At(lows, 0),14:0}  {At(lows, 0.1),4:0}  {At(lows, 0.5),6:0}  {sum.Potions,7}  {sum.Deaths,6}"));
            }
            text.Append('\n');
            foreach (var (kind, (kills, lost)) in kinds.OrderBy(static pair => pair.Key.Level))
                text.AppendLine(CultureInfo.InvariantCulture, $"{kind.Level,3} {kind.Type,-12} {kind.Index} {kind.Name}: {kills} kills, {100 * lost / Math.Max(kills, 1):0}% each");
            return text.Append('\n').Append(events).ToString();
        }

        /// <summary>
        /// The value at a share of the way through the sorted list, rounded down: of 11 fights, 0.1
        /// takes index 1 and 0.5 index 5; of 4, 0.5 takes index 1. Without fights it gives 100, as
        /// if he had not been hurt.
        /// </summary>
        private static double At(List<double> sorted, double share) => sorted.Count == 0 ? 100 : 100 * sorted[(int)(share * (sorted.Count - 1))];

        /// <summary>
        /// Made on first use, so a level where he only drank a potion gets its line too.
        /// </summary>
        private Level At(int level) => levels.TryGetValue(level, out var found) ? found : levels[level] = new();

        private void Note(global::Server.World world, Attacked attacked)
        {
            if ((attacked.Victim as PlayerActor ?? attacked.Attacker as PlayerActor) is not { } hero)
                return;
            // A blow in either direction keeps the fight open. With blows at 0, 5 and 12 seconds,
            // the third begins a new fight, as 7 is more than Lull; the first then counts as 5
            // seconds, since it ends with its last blow.
            if (fight is null || (world.Clock.Now - fight.Last).TotalSeconds > Lull)
            {
                Close();
                fight = new() { Level = hero.Character.Level, Began = world.Clock.Now };
            }
            fight.Last = world.Clock.Now;
            if (attacked.Victim == hero)
            {
                if (attacked.Attacker is Monster { Row: var kind })
                    kinds[kind] = (kinds.GetValueOrDefault(kind).Kills, kinds.GetValueOrDefault(kind).Lost + (double)attacked.Amount / hero.MaxHealth);
                fight.Lost += (double)attacked.Amount / hero.MaxHealth;
                fight.Lowest = Math.Min(fight.Lowest, (double)hero.Health / hero.MaxHealth);
            }
            // The first boss stays the fight's boss, with the hero's strength at that moment.
            if (fight.Boss is null && (attacked.Victim as Monster ?? attacked.Attacker as Monster) is { Row.Type: E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS } boss)
                (fight.Boss, fight.Strength) = (boss.Row, $"{hero.Status.totalAttackPoint}/{hero.Status.totalDefencePoint}");
        }

        private void Note(global::Server.World world, Died died)
        {
            // Deaths count only within a fight that a blow has opened.
            if (fight is null)
                return;
            if (died.Victim is Monster { Row: var kind })
            {
                kinds[kind] = (kinds.GetValueOrDefault(kind).Kills + 1, kinds.GetValueOrDefault(kind).Lost);
                fight.Kills++;
            }
            else if (died.Victim is PlayerActor hero)
            {
                // Counted at his level now, whereas the fight's own sums go to the level at which
                // it began.
                At(hero.Character.Level).Deaths++;
                events.AppendLine(CultureInfo.InvariantCulture, $"level {hero.Character.Level}: fell to {(died.Killer as Monster)?.Row.Name} on map {hero.Host.Map.SceneID}");
            }
        }

        /// <summary>
        /// Adds the open fight to its level and forgets it; without one it does nothing, so it may
        /// be called at any time.
        /// </summary>
        private void Close()
        {
            if (fight is not { } over)
                return;
            var level = At(over.Level);
            level.Kills += over.Kills;
            level.Seconds += (over.Last - over.Began).TotalSeconds;
            level.Lost += over.Lost;
            level.Lows.Add(over.Lowest);
            if (over.Boss is { } boss)
                events.AppendLine(CultureInfo.InvariantCulture, $"level {over.Level}, {over.Strength}: {boss.Name} ({boss.Level}), {(over.Last - over.Began).TotalSeconds:0} s, lost {100 * over.Lost:0}%, lowest {100 * over.Lowest:0}%");
            fight = null;
        }

        private sealed class Fight
        {
            public int Level, Kills;
            public DateTime Began, Last;
            /// <summary>
            /// Lowest starts at full health, so a fight in which nobody hurts him adds 100 % to the
            /// lows.
            /// </summary>
            public double Lost, Lowest = 1;
            public MonsterRawDataRecord? Boss;

            /// <summary>His total attack and defence.</summary>
            public string Strength = "";
        }

        private sealed class Level
        {
            public int Kills, Potions, Deaths;
            public double Seconds, Lost;
            public List<double> Lows { get; } = [];
        }
    }
}
