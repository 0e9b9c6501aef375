using System.Numerics;
using Engine;
using Level = SkillLevelDataBlock.Handle;

/// <summary>
/// The blows that one actor deals. Where a server runs the scene, the client computes and shows those of the actors that it
/// controls and reports them; health changes only when the server says so.
/// </summary>
public sealed partial class DamageController(ControllerCollection parent)
{
    private readonly ControllerCollection m_Parent = parent;
    private readonly CompositeStatusReader m_AttackerCompositeStatusReader = new();

    /// <summary>Attacker, target and damage of each blow that landed.</summary>
    public event Action<LivingObject, LivingObject, float>? OnAttackEvent;

    /// <summary>The source of all damage draws. The server seeds it, and hears its state with each report.</summary>
    public static SyncRandom DamageRandom { get; } = new(0);

    private static bool IsRunByServer => SceneManager.instance.IsBattleServerUseScene();

    private LivingObject Owner => m_Parent.Owner;

    /// <summary>Another client computes this actor's blows.</summary>
    public bool IsNetworkPlayer() => m_Parent.LivingObjectUtilityController.IsNetworkPlayer();

    public bool IsPlayer() => Owner == CharacterManager.instance.Player;

    /// <summary>Whether this actor may hit the target now. Either way the two remember each other.</summary>
    public bool AttackProcessBegin(LivingObject target, SceneObject? targetLink)
    {
        m_Parent.AggroController.AddEnemyHistory(target);
        target.Controllers.AggroController.AddEnemyHistory(Owner);
        if (IsNetworkPlayer() || (Owner.IsMob || Owner.IsBot) && !Owner.IsPlayerOwnerObject())
            return false;

        if (IsImmune(target))
        {
            ShowNumber(0, target, targetLink, UI_Damage.EffectType.IMMUNE);
            return false;
        }

        // The server counts the draws of everybody in a report, so who would take no blow must not get into it.
        if (IsOutOfReach(target) || Owner.IsMob && target.IsPlayer() && !target.Controllers.DamageController.CanReceiveDamage())
            return false;

        var isInSkill = target.Controllers.LivingObjectUtilityController.AIState is >= AIStateTypes.Attack and <= AIStateTypes.Evade;
        return !isInSkill ||
            target.Controllers.ActiveSkillController.SkillLevelDataCurrent is not { IsNotNull: true, ArmorType: ArmorTypes.Unbeatable };
    }

    public void AttackProcess(
        LivingObject? target, Skill? skill, Level skillLevelData, int triggerIndex, Impact? impact, DeathImpact deathImpact,
        float damageRatio, float stopMotionTime, Vector3 impactDir, bool halfMovingSpeed, float halfMovingSpeedTime, SceneObject? targetLink)
    {
        LogMissing(!target.Exists(), "target");
        LogMissing(!Owner.Exists(), "m_Parent.Owner");
        LogMissing(skill is null, "skill");
        LogMissing(skillLevelData.IsNull, "skillLevelData");
        LogMissing(triggerIndex < 0, "skillTrigger");
        LogMissing(impact is null, "impact");
        if (!target.Exists() || !Owner.Exists() || skill is null || skillLevelData.IsNull || impact is null || IsOutOfReach(target))
            return;

        var hit = DamageCalc.Roll(
            DamageCalc.Rules, DamageRandom, SceneManager.instance.GetSceneType(), Describe(Owner, StatsWith(skill)),
            Describe(target, target.LivingData.StatusCurrent), SkillDamage.Of(skill, skillLevelData), damageRatio);
        if (hit.IsMiss)
        {
            ShowNumber(0, target, targetLink, UI_Damage.EffectType.EVASION);
            return;
        }

        float damage = hit.Damage;
        target.Controllers.StateController.OnDamage(ref damage, Owner);
        damage = MathF.Truncate(damage);
        EffectProcess(Owner, target, skill, triggerIndex, hit.IsCritical, damage, targetLink);
        CamShakeProcess(target, hit.IsCritical);
        SendDamageProcess(
            Owner, target, skillLevelData, impact, deathImpact, hit.HpStolen, damage, allowImpact: true, stopMotionTime, impactDir);
    }

    /// <summary>Tells the server whom one function of a trigger has hit or missed, after all their draws.</summary>
    public void ReportAttack(int skillLevelIndex, uint skillUid, int triggerIndex, int functionIndex, List<uint> victims) =>
        PacketFlow_Actor.CS_ActorAttackSkill(
            Owner.ActorID, DamageRandom.GetSeed(), functionIndex, skillLevelIndex, triggerIndex, skillUid, victims.Count, [.. victims]);

    public void SendDamageProcess(
        LivingObject attacker, LivingObject target, Level skillLevelData, Impact impact, DeathImpact deathImpact, float hpSteal,
        float finalDamage, bool allowImpact, float stopMotionTime, Vector3 impactDir)
    {
        if (!target.Controllers.DamageController.CanReceiveDamage())
            return;

        RewardHP(hpSteal);
        SendDamage(target, finalDamage, isByNetwork: false);
        if (WillBeDie(target, finalDamage))
            SendDeathImpact(target, deathImpact, stopMotionTime, impactDir);
        else if (allowImpact && CanPush(attacker, target))
            SendImpact(target, impact, skillLevelData.AttackType, ArmorOf(target), stopMotionTime, skillLevelData);
        OnAttackEvent?.Invoke(attacker, target, finalDamage);
    }

    public bool CanReceiveDamage() => IsInPlay(Owner) &&
        (GameAppPrePlay.IsPrePlay || !EventSayManager.instance.IsWaitTalkEvent && !MovieSceneManager.instance.WaitMovieScene);

    public void RewardHP(float hp)
    {
        if (!IsRunByServer)
            Owner.LivingData.Health.Value = MathF.Min(Owner.LivingData.MaxHealth.Value, Owner.LivingData.Health.Value + hp);
    }

    public void SendDamage(LivingObject target, float damage, bool isByNetwork)
    {
        if (Owner is MonsterObject monster && target is CharacterObject && target.Controllers.BController is PlayerController player)
            player.AddAttackerMonster(monster);

        if (IsRunByServer)
        {
            if (target.IsMob && (IsPlayer() || Owner.IsBot && Owner.IsPlayerOwnerObject()))
                target.Controllers.AggroController.SetAggroObject(Owner);
            return;
        }

        var victim = target.Controllers.LivingObjectUtilityController;
        victim.AddHealth((int)-damage);
        if (victim.GetHealth() <= 0)
            victim.SetAiState(AIStateTypes.Die);
    }

    public static bool WillBeDie(LivingObject target, float damage) => target.LivingData.Health.Value - damage <= 0;

    public void Suicide()
    {
        var actor = m_Parent.LivingObjectUtilityController;
        actor.AddHealth(-(int)actor.GetHealth() - 1);
        actor.SetAiState(AIStateTypes.Die);
    }

    private static void LogMissing(bool isMissing, string input)
    {
        if (isMissing)
            CrashReporter.instance.Log($"[AttackProcess] {input} == null");
    }

    /// <summary>Alive, and neither making its entrance, going home nor waiting for a cut-scene.</summary>
    private static bool IsInPlay(LivingObject actor) => actor.Controllers.LivingObjectUtilityController.AIState
        is not (AIStateTypes.Die or AIStateTypes.BossShowUp or AIStateTypes.GoToSpawnPos or AIStateTypes.MovieSceneWait);

    private static Combatant Describe(LivingObject actor, IStatusReader stats) => new()
    {
        Stats = stats,
        ObjectType = actor.LivingObjectType,

        // Who stands in for a player strikes and is struck like one.
        IsUser = actor.IsUser || actor is CharacterObject { CharacterType: CharacterTypes.ArenaEnemyBot },
        TotalAttack = actor.LivingData.TotalAttack,
        TotalDefence = actor.LivingData.TotalDefence,
        ZeroAccuracy = actor.LivingData.ZeroAccuracy.IsLock,
        Monster = actor.LivingData is MonsterObjectData monster ? MonsterTraits.Of(monster.Record) : default,
        PVPDamageRate = actor.LivingData switch
        {
            CharacterObjectData { Record: { } record } =>
                SceneManager.instance.IsArenaPvpScene() ? record.ArenaPVPDamageRate : record.PVPDamageRate,
            BotObjectData bot => bot.PVPDamageRate,
            _ => 1,
        },
    };

    private bool IsImmune(LivingObject target) => target.Controllers.StateController.IsImmuneBy(Owner.UserType) ||
        target.Controllers.PassiveSkillController.Skills.TryGetSkill<PassiveSkillComponentImmunity>()?.CanAttack(Owner.UserType) == true;

    /// <summary>An object that nobody has boarded, or the enemy's field boss from outside its zone.</summary>
    private bool IsOutOfReach(LivingObject target) => target switch
    {
        ControllableObject vehicle => !vehicle.Player.Exists(),
        MonsterObject boss when Owner.IsPlayer() && FieldManager.instance is var field && field.Exists() =>
            field.IsHostileFieldBoss(boss) && !field.IsPlayerStayInHostileFieldBossZone,
        _ => false,
    };

    /// <summary>The attacker's stats, with what the player's options add to this skill.</summary>
    private IStatusReader StatsWith(Skill skill)
    {
        var stats = Owner.LivingData.StatusCurrent;
        if (!IsPlayer() ||
            (Owner.LivingData as CharacterObjectData)?.SkillOptionSet?.GetActiveSkillOptionStats(skill.Index) is not { } options)
            return stats;

        m_AttackerCompositeStatusReader.SetComposition(stats, options);
        return m_AttackerCompositeStatusReader;
    }

    /// <summary>The sum of two sets of stats.</summary>
    public sealed class CompositeStatusReader : IStatusReader
    {
        private IStatusReader? m_BaseStatusReader, m_AdditionalStatusReader;

        public void SetComposition(IStatusReader? baseReader, IStatusReader? additional) =>
            (m_BaseStatusReader, m_AdditionalStatusReader) = (baseReader, additional);

        public void ClearComposition() => SetComposition(null, null);

        public float GetValue(StatusData.StatusTypes statusType) =>
            (m_BaseStatusReader?.GetValue(statusType) ?? 0) + (m_AdditionalStatusReader?.GetValue(statusType) ?? 0);
    }
}
