/*
 * Checks the damage formula with fixed numbers and a generator of known seed, so that each result
 * can be worked out by hand. Hero and Monster build the two sides, Roll lets them meet once and
 * also returns how many random numbers were used. That count matters as much as the damage,
 * because one draw too many would shift all the later ones.
 */
using static StatusData.StatusTypes;
using SceneType = SceneData.SceneType;
using StatusTypes = StatusData.StatusTypes;

namespace Tests;

/// <summary>From the seed 0 the draws are: hit 0.001, spread 0.947, critical 0.642, scratch 3.2.</summary>
public class DamageCalcTests
{
    private static readonly Dictionary<string, string> Config = new()
    {
        ["DamageDefenceFactor"] = "200",
        ["MobDmgCoefWeaker"] = "0.5",
        ["MobDmgCoefStronger"] = "2",
        ["PlayerDmgCoefWeaker"] = "3",
        ["MobDmgNomalOptimalAttributeWeak"] = "0.25",
        ["DungeonDamageApplyMapType"] = "2",
        ["FieldDamageApplyMapType"] = "1,2",
    };

    /// <summary>
    /// Static fields are set in the order in which they stand, so Config has to stay above. A key
    /// that is missing there gives null.
    /// </summary>
    private static readonly DamageRules Rules = new(
        static key => Config.TryGetValue(key, out var value) ? new() { RawValue = value } : null);
    private static readonly SkillDamage Blow = new(
        E_SKILL_TYPE.NORMAL_ATTACK, Damage: 100, DamagePVP: 50, DamageStatic: 100, SkillDamageCount: 3);

    /// <summary>
    /// The base case is 1000 attack, halved by the defence to 500, times 0.947, which is 473. Half
    /// as much attack again gives 710. The critical draw of 0.642 lies between 0.64 and 0.65, so
    /// only the latter is critical. With an attack of 10 the scratch of 3.2 remains, cut to 3.
    /// </summary>
    [Theory]
    [InlineData(AttackRatio, 0f, 473, 4)]
    [InlineData(AttackRatio, 0.5f, 710, 4)]
    [InlineData(AccuracyRatio, 0f, 0, 1)]
    [InlineData(CriticalRatio, 0.64f, 473, 4)]
    [InlineData(CriticalRatio, 0.65f, 568, 4)]
    [InlineData(DefenceDisregard, 500f, 557, 4)]
    [InlineData(DefEffectIgnore, 10f, 493, 4)]
    [InlineData(SkillDamageRatio, 1f, 473, 4)]
    [InlineData(DungeonDamageRatio, 1f, 947, 4)]
    [InlineData(FieldDamageRatio, 1f, 473, 4)]
    [InlineData(Attack, 10f, 3, 4)]
    public void A_stat_changes_the_damage_but_only_a_miss_the_draws(StatusTypes stat, float value, int damage, int draws) =>
        Assert.Equal((damage, draws), Roll(Hero((stat, value)), Monster(new(E_MOB_TYPE.MONSTER))));

    /// <summary>
    /// The attack is 1000. A range from 1001 on makes the attacker too weak, and 473.5 times 0.5
    /// gives 236; one that ends at 999 makes him stronger, and times 2 gives 947. Both bounds
    /// belong to the range. The static object takes 100 split over 3 blows, 33, with a single draw.
    /// </summary>
    [Theory]
    [InlineData(E_MOB_TYPE.STATIC_OBJECT, 0, 0, 0, 33, 1)]
    [InlineData(E_MOB_TYPE.MONSTER, 0, 1001, 2000, 236, 4)]
    [InlineData(E_MOB_TYPE.MONSTER, 0, 1000, 1000, 473, 4)]
    [InlineData(E_MOB_TYPE.MONSTER, 0, 1, 999, 947, 4)]
    [InlineData(E_MOB_TYPE.MONSTER, 2, 1000, 1000, 118, 4)]
    public void The_monsters_row_chooses_the_formula(E_MOB_TYPE type, byte attribute, int lower, int upper, int damage, int draws) =>
        Assert.Equal(
        (damage, draws), Roll(
            Hero(), Monster(new(type, 0, (E_ATTRIBUTE_OPTION_TYPE)attribute, lower, upper, AttributeOptimalAtkLower: 5))));

    [Fact]
    public void Players_take_the_other_column_and_their_own_rates()
    {
        var victim = Hero((Defence, 200)) with { PVPDamageRate = 0.5f };

        // 1000 is halved by the defence, by the column of 50 and by the victim's rate of 0.5, and
        // times 0.947 this is 118.
        Assert.Equal((118, 4), Roll(Hero(), victim));
        Assert.Equal(
            (710, 4), Roll(Monster(new(E_MOB_TYPE.MONSTER, OptimalAttackLower: 1, OptimalAttackUpper: 1, OptimalDefenceLower: 1)), victim));
        Assert.Equal((0, 1), Roll(Hero() with { ZeroAccuracy = true }, victim));
    }

    /// <summary>
    /// With 2 in the middle, 0.3 is a share of the blow: 30 of 100. With 1 it is a share of the
    /// health: 0.05 of 1000 takes 50. A share of 500 takes the whole blow, and nothing negative is
    /// left. Without a third part nothing is absorbed.
    /// </summary>
    [Theory]
    [InlineData("0/2/0.3", 70)]
    [InlineData("0/1/0.05", 50)]
    [InlineData("0/1/0.5", 0)]
    [InlineData("0/2", 100)]
    [InlineData("", 100)]
    public void A_shield_takes_its_share_of_a_blow_or_of_the_holders_health(string workValue, float left) =>
        Assert.Equal(left, new StateData { WorkValue = workValue }.Absorb(100, holderHPStat: 1000), 0.001f);

    private static (int Damage, int Draws) Roll(Combatant attacker, Combatant target)
    {
        var (random, counter) = (new SyncRandom(0), new SyncRandom(0));
        var hit = DamageCalc.Roll(Rules, random, SceneType.Dungeon, attacker, target, Blow, damageRatio: 1);
        var draws = 0;
        // The second generator starts from the same seed and is drawn from until it has caught up
        // with the first. The number of steps is the number of draws.
        for (; counter.GetSeed() != random.GetSeed(); draws++)
            counter.Random();
        return (hit.Damage, draws);
    }

    private static Combatant Hero(params (StatusTypes, float)[] changes) =>
        new()
        {
            Stats = new Stats([(Attack, 1000), (AccuracyRatio, 1), .. changes]),
            ObjectType = LivingObjectTypes.Character,
            IsUser = true,
            TotalAttack = 1000
        };

    private static Combatant Monster(MonsterTraits traits) =>
        new()
        {
            Stats = new Stats([(Attack, 1000), (AccuracyRatio, 1), (Defence, 200)]),
            ObjectType = LivingObjectTypes.Monster,
            Monster = traits
        };

    private sealed class Stats((StatusTypes Type, float Value)[] values) : IStatusReader
    {
        /// <summary>
        /// The last entry wins, which is how the changes given to Hero replace its defaults. A stat
        /// that is not listed is 0.
        /// </summary>
        public float GetValue(StatusTypes statusType) => values.LastOrDefault(stat => stat.Type == statusType).Value;
    }
}
