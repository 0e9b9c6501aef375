/*
 * Filters each reported hit, heal or miss and hands it to one of two rings of widgets. ShowDamage
 * leads to Process_ShowDamage, which drops what is too far away or switched off, then asks
 * GetState who hit whom. That state picks the colour, the ring and later the motion. The rings
 * must be filled first, by OnAwake in the normal game or by UIDamagePrepareStack in the prologue.
 */
using System.Numerics;
using Engine;
using State = UI_Damage.State;

/// <summary>Decides which hits, heals and misses are shown as floating numbers, and in which colour.</summary>
[PlainTemplate(false)]
public sealed class UI_DamageManager : UIBase
{
    private const float SightWhileBoarding = 50;

    private readonly DamagePositionChain m_positionChainDic_Player = new("UI_Damage_Player");
    private readonly DamagePositionChain m_positionChainDic = new("UI_Damage");

    /// <summary>How far from the player numbers are shown.</summary>
    public float m_outOfSight = 10;
    /// <summary>
    /// Indexed by the State value, so a new state must stand before Max and needs a colour here.
    /// </summary>
    [KeyedBy(typeof(State))] public Color[] fonrColor = new Color[(int)State.Max];

    public override void OnAwake()
    {
        if (GameAppPrePlay.IsPrePlay)
            return;

        m_positionChainDic_Player.PrepareStack();
        m_positionChainDic.PrepareStack();
    }

    /// <summary>The prologue keeps its numbers on a canvas of its own.</summary>
    public void UIDamagePrepareStack(SceneObject parent)
    {
        m_positionChainDic_Player.PrepareStack(parent);
        m_positionChainDic.PrepareStack(parent);
    }

    public void ShowDamage(long damage, LivingObject? attacker, LivingObject target, SceneObject? targetLink, UI_Damage.EffectType effectType) =>
        Process_ShowDamage(damage, attacker, target, targetLink, effectType);

    /// <summary>
    /// The order of the tests decides: a heal wins over everything else, and a player who hits
    /// himself counts as the attacker.
    /// </summary>
    public static State GetState(LivingObject? attacker, LivingObject target, LivingObject? player, UI_Damage.EffectType effectType)
    {
        if (!player.Exists())
            return State.None;
        if (effectType == UI_Damage.EffectType.Heal)
            return State.Normal_PlayerHeal;

        var isCritical = effectType == UI_Damage.EffectType.CRITICAL;
        if (attacker == player)
            return isCritical ? State.Critical_PlayerAttackMonster : State.Normal_PlayerAttackMonster;
        if (target == player)
            return State.Normal_MonsterAttackPlayer;
        // With no attacker left to judge by, the target's realm decides.
        if (!attacker.Exists())
            return target.Realm == player.Realm ? State.Normal_MonsterAttackAlly : State.Normal_MonsterAttackPlayer;
        // A bot of the player's squad counts as an ally whatever its realm.
        if ((attacker is BotObject && PartyManager.instance.IsPlayerSquadMember(attacker)) || attacker.Realm == player.Realm)
            return isCritical ? State.Critical_AllyAttackMonster : State.Normal_AllyAttackMonster;
        // What remains is of another realm: characters and controllable objects give EnemyAlly,
        // which Process_ShowDamage drops, and the rest give None.
        return attacker is CharacterObject or ControllableObject ? State.EnemyAlly : State.None;
    }

    public static bool CheckComboCondition(LivingObject? attacker, LivingObject? target) =>
        attacker is CharacterObject character && character.Exists() && character.CharacterType == CharacterTypes.Player;

    private void Process_ShowDamage(long damage, LivingObject? attacker, LivingObject target, SceneObject? targetLink, UI_Damage.EffectType effectType)
    {
        var player = PlayerSide.Actor;
        if (!player.Exists())
            return;

        var sight = player is ControllableObject ? SightWhileBoarding : m_outOfSight;
        if (Vector3.Distance(player.Owner.Position, target.Owner.Position) > sight)
            return;
        // With the option off, only hits by or on the player pass.
        if (!Configuration.ViewOtherUserDamage && attacker != player && target != player)
            return;

        var state = GetState(attacker, target, player, effectType);
        if (state == State.EnemyAlly)
            return;
        // None still gets a number, in the colour and motion of a hit on an ally. A monster of
        // another realm striking a companion ends up here.
        if (state == State.None)
            state = State.Normal_MonsterAttackAlly;

        var ring = state is State.Normal_MonsterAttackPlayer or State.Normal_PlayerHeal ? m_positionChainDic_Player : m_positionChainDic;
        ring.Insert(damage, target, targetLink, fonrColor[(int)state], effectType, state);
    }
}
