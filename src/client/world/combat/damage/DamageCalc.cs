/*
 * Computes a blow from two Combatants, a skill and a set of rules. Roll settles misses and static
 * objects first, then feeds GetBaseDamage, the attribute damage and the plus and minus ratios into
 * GetFinalDamage. The monster's optimal bands choose the last coefficient, through
 * GetAttributeDamageRatio or GetDmgCoef. Apart from Rules it keeps no state; the random source
 * comes from the caller and advances with each draw.
 */
using static StatusData.StatusTypes;
using SceneType = SceneData.SceneType;
using StatusTypes = StatusData.StatusTypes;

/// <summary>
/// The damage of one blow. The server repeats it from the same seed, so the order of the draws and of every float
/// operation is part of the protocol.
/// </summary>
public static class DamageCalc
{
    /// <summary>
    /// LeastRatio is the floor of several multipliers, LeastComputedDamage the limit under which a
    /// random scratch replaces the result, and Outclassed the lead in attack or defence that
    /// Outclasses asks for.
    /// </summary>
    private const float LeastRatio = 0.2f, LeastComputedDamage = 5, Outclassed = 1.2f;

    /// <summary>Where a value lies to the band that a monster is made for.</summary>
    private const int Below = 0, Within = 1, Above = 2;

    /// <summary>
    /// GetDmgCoef uses these numbers as indexes into the coefficient tables of the rules, so they
    /// must keep matching those tables.
    /// </summary>
    public enum EnemyDifficultyLevel
    {
        None = 0,
        Weaker = 1,
        Optimal = 2,
        Stronger = 3,
    }

    /// <summary>Those of the client's configuration table.</summary>
    public static DamageRules Rules { get; private set; } = new(static _ => null);

    /// <summary>
    /// Until this runs, Rules is built from a lookup that finds nothing for any key.
    /// </summary>
    public static void ReloadMapTypeRatioMap() => Rules = new(CommonConfigDataTable.instance.GetItemFromPool);

    /// <summary>Draws once for a miss or a blow on a static object, and four times for any other.</summary>
    public static DamageResult Roll(
        DamageRules rules, SyncRandom random, SceneType scene, in Combatant attacker, in Combatant target,
        in SkillDamage skill, float damageRatio)
    {
        if (IsMiss(random, skill.Type, attacker, target.Stats))
            return new(0, IsMiss: true);

        // A monster with a user's appearance takes the PVP percentage and skips the static object
        // rule, but the ratios and coefficients below still treat it as a monster.
        var isLikePlayer = target.IsUserOrBot || target.Monster.UserAppearanceMonsterIndex > 0;
        // Each hit deals its share of a fixed amount: 100 over 4 hits gives 25. A count of 0 gives
        // 0 instead of a division by zero.
        if (!isLikePlayer && target.Monster.Type == E_MOB_TYPE.STATIC_OBJECT)
            return new(skill.SkillDamageCount == 0 ? 0 : (int)(1f / skill.SkillDamageCount * skill.DamageStatic));

        var percent = isLikePlayer ? skill.DamagePVP : skill.Damage;
        // Arguments are evaluated from left to right, so the two draws in GetBaseDamage come
        // before the one in GetFinalDamage. Moving these calls about could change that order.
        var damage = GetFinalDamage(
            random,
            GetBaseDamage(rules, random, attacker.Stats, target.Stats, skill.Type, percent, damageRatio, out var isCritical),
            GetAttributeDamage(attacker, target),
            GetFinalDamagePlusRatio(rules, scene, attacker, target),
            GetFinalDamageMinusRatio(rules, scene, attacker, target),
            HasAttributeDamage(attacker, target) ? GetAttributeDamageRatio(rules, attacker, target) : GetDmgCoef(rules, attacker, target),
            attacker.Stats.GetValue(HPSteal),
            attacker.Stats.GetValue(DefEffectIgnore),
            target.Stats.GetValue(DamageResist),
            out var hpStolen);
        return new(damage, hpStolen, isCritical);
    }

    public static float GetBaseDamage(
        DamageRules rules, SyncRandom random, IStatusReader attacker, IStatusReader target, E_SKILL_TYPE skillType, float baseSkillDamage,
        float damageRatio, out bool isCritical)
    {
        var attack = attacker.GetValue(Attack) + attacker.GetValue(HP) * attacker.GetValue(AttackRatioByHP);
        attack += attacker.GetValue(Defence) * attacker.GetValue(AttackRatioByDefence);
        var armor = target.GetValue(Defence);
        // DefenceDisregard can strip at most 30% of the armour, while DefenceRatio adds its share
        // of the full armour. With armour 1000, disregard 500 and ratio 0.1 this is 700 + 100 =
        // 800.
        var defence = MathF.Max(armor * 0.7f, armor - attacker.GetValue(DefenceDisregard)) + armor * target.GetValue(DefenceRatio);

        // The skill's damage is a percentage: 150 with attack 1000 and AttackRatio 0.2 gives 1800,
        // before the draw varies it by up to a tenth either way.
        var raw = baseSkillDamage / 100 * (attack + attack * attacker.GetValue(AttackRatio)) * (float)random.RandomRange(0.9, 1.1);
        if (skillType != E_SKILL_TYPE.NORMAL_ATTACK)
            raw *= MathF.Max(LeastRatio, attacker.GetValue(SkillDamageRatio) + 1 - target.GetValue(SkillDamageRatioResist));

        // Piercing is a flat amount added after defence and damageRatio, so neither reduces it.
        var piercing = MathF.Max(attacker.GetValue(DefEffectIgnore) - target.GetValue(DefenceEffectIgnoreRegist), 0);
        // A defence equal to DefenceFactor halves the raw damage, and higher defence brings it
        // nearer to zero without reaching it.
        var damage = MathF.Max(0, rules.DefenceFactor / (rules.DefenceFactor + defence) * raw * damageRatio + piercing);

        // The draw is made even when the net chance is zero or negative, which keeps the number of
        // draws the same.
        isCritical = random.RandomRange(0.0, 0.99) < attacker.GetValue(CriticalRatio) - target.GetValue(CriticalRatioResist);
        // Critical resist can't take the bonus below LeastRatio, so a critical blow adds at least
        // 20%.
        if (isCritical)
            damage += damage * MathF.Max(attacker.GetValue(CriticalDamageRatio) - target.GetValue(CriticalDamageRatioResist), LeastRatio);

        // Ignoring resist can only cancel it, never turn it into a bonus. DamageRatio 0.1, resist
        // 0.5 and ignore 0.2 give a factor of 0.1 - 0.3 + 1 = 0.8.
        var resist = MathF.Max(0, target.GetValue(DamageRatioResist) - attacker.GetValue(DamageResistRateIgnoreRate));
        return damage * MathF.Max(LeastRatio, attacker.GetValue(DamageRatio) - resist + 1);
    }

    public static int GetFinalDamage(
        SyncRandom random, float baseDamage, float attributeDamage, float finalDamagePlusRatio, float finalDamageMinusRatio,
        float targetDmgCoef, float attackerHpSteal, float attackerDefIgnore, float victimDamRegist, out int hpStolen)
    {
        // However far the resists exceed the bonuses, 1% of the base damage is left before the
        // flat resist.
        var ratio = MathF.Max(finalDamagePlusRatio - finalDamageMinusRatio + 1, 0.01f);
        // Drawn before it is known to be needed, so that the count of draws doesn't depend on the
        // damage.
        var scratch = (float)random.RandomRange(3.0, 6.0);
        // Attribute damage joins after the flat resist and its floor at zero, so victimDamRegist
        // can't eat into it. The coefficient scales both parts.
        var damage = (MathF.Max(0, ratio * baseDamage - victimDamRegist + attackerDefIgnore) + attributeDamage) * targetDmgCoef;
        if (damage < LeastComputedDamage)
            damage = scratch;

        // The steal is taken from the damage before its fraction is cut off, and from the scratch
        // where that replaced it.
        hpStolen = (int)(damage * attackerHpSteal);
        return (int)damage;
    }

    /// <summary>
    /// A range check, so it relies on the attribute values lying in a row from BEAST to DRAGON.
    /// </summary>
    public static bool IsValidAttributeOptionType(E_ATTRIBUTE_OPTION_TYPE eType) =>
        eType is >= E_ATTRIBUTE_OPTION_TYPE.BEAST and <= E_ATTRIBUTE_OPTION_TYPE.DRAGON;

    public static float GetAttributeDam(IStatusReader stats, E_ATTRIBUTE_OPTION_TYPE type) =>
        IsValidAttributeOptionType(type) ? stats.GetValue(DamageStatOf(type)) : 0;

    public static float GetAttributeDamage(in Combatant attacker, in Combatant target)
    {
        if (!HasAttributeDamage(attacker, target))
            return 0;

        var stat = DamageStatOf(target.Monster.AttributeOptionType);
        // Resist leaves at least 1 before the resist rate applies: damage 50 against resist 80 and
        // rate 0.25 gives 1 * 0.75 = 0.75.
        return MathF.Max(attacker.Stats.GetValue(stat) - target.Stats.GetValue(stat + 1), 1) * (1 - target.Stats.GetValue(stat + 2));
    }

    public static float GetAttributeDamageRatio(DamageRules rules, in Combatant attacker, in Combatant target)
    {
        var monster = target.Monster;
        var attribute = GetAttributeDam(attacker.Stats, monster.AttributeOptionType);
        // NaN fails both comparisons in BandOf and would count as Above, so it gets the neutral 1
        // instead.
        if (!HasAttributeDamage(attacker, target) || float.IsNaN(attribute))
            return 1;

        // The attacker's total attack picks the row and his attribute damage the column, each by
        // its band for this monster.
        var row = rules.AgainstAttributes[BandOf(attacker.TotalAttack, monster.OptimalAttackLower, monster.OptimalAttackUpper)];
        return row[BandOf(attribute, monster.AttributeOptimalAtkLower, monster.AttributeOptimalAtkUpper)];
    }

    /// <summary>
    /// The target's kind picks which of the attacker's bonuses counts; the scene's bonus comes on
    /// top.
    /// </summary>
    public static float GetFinalDamagePlusRatio(DamageRules rules, SceneType scene, in Combatant attacker, in Combatant target) =>
        RatioAgainst(target, attacker.Stats, PVPDamage, RaidDamage, EliteDamage) + CalcMapTypePlusRatio(rules, scene, attacker.Stats);

    /// <summary>
    /// The mirror of the plus ratio: here the attacker's kind picks which of the target's resists
    /// counts.
    /// </summary>
    public static float GetFinalDamageMinusRatio(DamageRules rules, SceneType scene, in Combatant attacker, in Combatant target) =>
        RatioAgainst(attacker, target.Stats, PVPDamageResist, RaidDamageResist, EliteDamageResist) +
        CalcMapTypeMinusRatio(rules, scene, target.Stats);

    public static float CalcMapTypePlusRatio(DamageRules rules, SceneType sceneType, IStatusReader stats) =>
        rules.MapToPlusRatioStatusTypes.TryGetValue(sceneType, out var stat) ? stats.GetValue(stat) : 0;

    public static float CalcMapTypeMinusRatio(DamageRules rules, SceneType sceneType, IStatusReader stats) =>
        rules.MapToMinusRatioStatusTypes.TryGetValue(sceneType, out var stat) ? stats.GetValue(stat) : 0;

    /// <summary>How the target compares with the attacker.</summary>
    public static EnemyDifficultyLevel GetDifficultyLevel(in Combatant attacker, in Combatant target)
    {
        // Without a monster the two are compared directly. Stronger is tested first, so where each
        // outclasses the other in one stat, the target counts as stronger.
        if (!attacker.IsMob && !target.IsMob)
        {
            return Outclasses(target, attacker) ? EnemyDifficultyLevel.Stronger
                : Outclasses(attacker, target) ? EnemyDifficultyLevel.Weaker
                : EnemyDifficultyLevel.Optimal;
        }

        // If both are monsters, the target's bands are used and the attacker is measured against
        // them.
        var monster = target.IsMob ? target.Monster : attacker.Monster;
        // A monster without an attack band has no difficulty; the defence band isn't tested for
        // this.
        if (monster.OptimalAttackLower == 0 || monster.OptimalAttackUpper == 0)
            return EnemyDifficultyLevel.None;

        var other = target.IsMob ? attacker : target;
        var attack = BandOf(other.TotalAttack, monster.OptimalAttackLower, monster.OptimalAttackUpper);
        var defence = BandOf(other.TotalDefence, monster.OptimalDefenceLower, monster.OptimalDefenceUpper);
        // The bands place the monster's opponent, but the result rates the target. For a band of
        // 100 to 200, an attacker with attack 90 meets a Stronger monster; with 250 the monster is
        // Weaker, unless the attacker's defence is Below, which makes it Optimal.
        return (target.IsMob, attack, defence) switch
        {
            (true, Below, _) or (false, not Below, Above) => EnemyDifficultyLevel.Stronger,
            (true, Above, not Below) or (false, _, Below) => EnemyDifficultyLevel.Weaker,
            _ => EnemyDifficultyLevel.Optimal,
        };
    }

    public static float GetDmgCoef(DamageRules rules, in Combatant attacker, in Combatant target)
    {
        var hasOwnRate = target is { ObjectType: LivingObjectTypes.Bot } or { IsUser: true, ObjectType: LivingObjectTypes.Character };
        // Two monsters, or two actors that aren't monsters, skip the difficulty tables; only a bot
        // or a user's character brings its own rate.
        if (attacker.IsMob == target.IsMob)
            return hasOwnRate ? target.PVPDamageRate : 1;

        var level = (int)GetDifficultyLevel(attacker, target);
        // A monster with a valid attribute gives 1 here. Roll gets that far only for an attacker
        // that is neither user nor bot, as the others take GetAttributeDamageRatio.
        return attacker.IsMob ? rules.AgainstPlayers[level]
            : IsValidAttributeOptionType(target.Monster.AttributeOptionType) ? 1
            : rules.AgainstMonsters[level];
    }

    private static bool IsMiss(SyncRandom random, E_SKILL_TYPE skillType, in Combatant attacker, IStatusReader target)
    {
        var (accuracy, evasion) = (attacker.Stats.GetValue(AccuracyRatio), target.GetValue(EvasionRatio));
        if (skillType == E_SKILL_TYPE.SKILL_ATTACK)
        {
            accuracy += attacker.Stats.GetValue(SkillAccuracyRatio);
            evasion += target.GetValue(SkillEvasionRatio);
        }
        // The draw stands left of the blindness test because || would otherwise skip it and shift
        // all later draws. Accuracy 1.1 against evasion 0.3 misses when the draw exceeds 0.8.
        return accuracy - evasion < (float)random.RandomRange(0.0, 1.0) || attacker.ZeroAccuracy;
    }

    private static bool HasAttributeDamage(in Combatant attacker, in Combatant target) =>
        attacker.IsUserOrBot && IsValidAttributeOptionType(target.Monster.AttributeOptionType);

    /// <summary>Each attribute has three stats in a row: damage, resist, resist rate.</summary>
    private static StatusTypes DamageStatOf(E_ATTRIBUTE_OPTION_TYPE type) =>
        ATTRIBUTE_BEAST_DAM + 3 * (type - E_ATTRIBUTE_OPTION_TYPE.BEAST);

    /// <summary>
    /// Both ends belong to the band: for 10 to 20, 9 is Below, 10 and 20 are Within and 21 is
    /// Above.
    /// </summary>
    private static int BandOf(float value, int lower, int upper) => value < lower ? Below : value <= upper ? Within : Above;

    /// <summary>
    /// The other side's kind picks the stat, and the stats read belong to the one who has the bonus
    /// or resist. Ordinary monsters give 0.
    /// </summary>
    private static float RatioAgainst(
        in Combatant other, IStatusReader stats, StatusTypes player, StatusTypes fieldBoss, StatusTypes boss) =>
        other.IsUserOrBot ? stats.GetValue(player) : other.Monster.Type switch
        {
            E_MOB_TYPE.FIELD_BOSS => stats.GetValue(fieldBoss),
            E_MOB_TYPE.BOSS => stats.GetValue(boss),
            _ => 0,
        };

    /// <summary>
    /// A lead in either stat is enough, so two actors can outclass each other.
    /// </summary>
    private static bool Outclasses(in Combatant one, in Combatant other) =>
        one.TotalAttack >= other.TotalAttack * Outclassed || one.TotalDefence >= other.TotalDefence * Outclassed;
}
