/*
 * Works out what an actor may do in battle from its scene, its area and a countdown of seconds
 * since the last blow, and keeps the answer as flags in BattleState. Aiming and striking then join
 * two sides: this controller's relation to the target, and the flags that the target's own
 * controller has stored. RefreshBattleTime only sets the countdown, so a call of
 * RefreshBattleState has to follow before the flags and the battle mode change. Update must run
 * steadily for the countdown to end. A change of area is not noticed here either, until somebody
 * calls for a refresh.
 */
using Engine;
using static BattleStateTypes;
using SceneType = SceneData.SceneType;

/// <summary>Whom an actor may attack and be attacked by, where it stands now, and who is its friend.</summary>
public sealed class BattleStateController
{
    /// <summary>The seconds for which a blow between players keeps both in battle.</summary>
    public const float BATTLE_TIME_EXTEND = 10;

    private readonly ControllerCollection m_parent;

    /// <summary>Decides the relations. Actors are made anew for each scene.</summary>
    private readonly SceneType m_sceneType = SceneManager.instance.GetSceneType();
    /// <summary>
    /// Seconds of battle left; above zero the actor is in battle.
    /// </summary>
    private float m_battleTime;
    /// <summary>
    /// The quest that the local player followed when battle mode began; null outside battle mode,
    /// and for other actors.
    /// </summary>
    private QuestGroup? m_PreBattleModeQuestGroup;

    public BattleStateController(ControllerCollection parent)
    {
        m_parent = parent;
        // Must come after m_parent is set, since the refresh reads Owner. Nobody can have
        // subscribed yet, so whoever needs the first state reads BattleState or asks for a refresh
        // with forceNotify.
        RefreshBattleState(false);
    }

    public event Action<BattleStateTypes> OnBattleStateChangedEvent = delegate { };
    public event Action<bool> OnBattleModeChangedEvent = delegate { };

    public BattleStateTypes BattleState { get; private set; }
    public bool IsBattleMode { get; private set; }

    /// <summary>The player goes on with it when the battle is over, if he has not given it up meanwhile.</summary>
    public bool HasQuestSetAside => m_PreBattleModeQuestGroup is { } group && QuestManager.instance.IsRemembered(group);

    private LivingObject Owner => m_parent.Owner;

    private bool IsLocalPlayer => Owner is CharacterObject && Owner.IsPlayer();

    public void Update()
    {
        // The time is taken off inside the condition, and a countdown already at zero is skipped,
        // so each one ends in a single Clear. With 0.01 left and a frame of 0.016 it falls to
        // -0.006, and Clear sets it back to 0.
        if (m_battleTime > 0 && (m_battleTime -= Clock.UnscaledDelta) <= 0)
            Clear();
    }

    public void Clear()
    {
        // Zero comes first because the refresh reads it: any time left would keep battle mode on,
        // and Caution ground at Battle.
        m_battleTime = 0;
        RefreshBattleState(false);
    }

    public void InitFromActorInfo(IActorInfoDetail? detail)
    {
        if (detail is not PlayerActorInfo player)
            return;

        // Replaces the time left, even by a shorter one, unlike RefreshBattleTime. With 0 the
        // refresh ends a running battle mode.
        m_battleTime = player.attackStateHoldingSecs;
        RefreshBattleState(false);
    }

    /// <summary>
    /// Never shortens the countdown: 4 seconds become 10, but 25 taken from the actor's info stay
    /// 25.
    /// </summary>
    public void RefreshBattleTime() => m_battleTime = MathF.Max(m_battleTime, BATTLE_TIME_EXTEND);

    /// <summary>
    /// With forceNotify the state is announced even if it is the same; the battle mode event still
    /// comes only on a real switch.
    /// </summary>
    public void RefreshBattleState(bool forceNotify)
    {
        var previous = BattleState;
        BattleState = GetRefreshedBattleState();
        if (BattleState != previous || forceNotify)
        {
            // Passes true when none of the three attack flags is set. Limited is 42 (2 + 8 + 32)
            // and shares nothing with 1 + 4 + 16, so it locks; Safety is 53 and holds all three,
            // so it does not.
            if (IsLocalPlayer)
                Owner.LivingData.ActionLock.Lock(
                    ActionLockType.BattleLimited, (BattleState & (AttackUser | AttackUser_Manual | AttackNonUser)) == None);
            // Without a player object the new state is stored but not announced, and later
            // refreshes are silent about it unless it changes again or they are forced.
            if (CharacterManager.instance.Exists() && CharacterManager.instance.Player.Exists())
                OnBattleStateChangedEvent(BattleState);
        }
        // Compares the mode with whether time is left, so further blows in a running battle do not
        // call SetBattleMode again and overwrite the quest set aside.
        if (SceneManager.instance.IsEnablePalyerBattleModeScene && IsBattleMode != m_battleTime > 0)
            SetBattleMode(m_battleTime > 0);
    }

    public void ClearPreBattleModeQuestGroup() => m_PreBattleModeQuestGroup = null;

    /// <summary>
    /// The scene's rule goes first, and the realm table is asked only when that gives null. Natural
    /// can therefore come only from the table, and such an actor is neither friend nor enemy to the
    /// two methods below.
    /// </summary>
    public RealmRelations GetRelationWith(LivingObject actor) => IsFriendBySceneRule(actor) switch
    {
        true => RealmRelations.Friend,
        false => RealmRelations.Enemy,
        null => RealmDataTable.instance.GetRelation(Owner.Realm, actor.Realm),
    };

    public bool IsFriendRelationWith(LivingObject actor) => GetRelationWith(actor) == RealmRelations.Friend;

    public bool IsEnemyRelationWith(LivingObject actor) => GetRelationWith(actor) == RealmRelations.Enemy;

    /// <summary>
    /// Used for the realm that owns an area. In a GenocideDungeon a character counts by his team
    /// there, not by his own realm.
    /// </summary>
    public bool IsFriendRelationWith(E_REALM realm)
    {
        var own = m_sceneType == SceneType.GenocideDungeon && Owner is CharacterObject character ? TeamOf(character) : Owner.Realm;
        return RealmDataTable.instance.GetRelation(own, realm) == RealmRelations.Friend;
    }

    /// <summary>Whether a blow that reaches the target counts.</summary>
    public bool IsAttackableState(LivingObject target, DecisionTargetTypes allowDecisionTarget)
    {
        if (m_parent.BController is PlayerController && target is ControllableObject vehicle && !vehicle.Player.Exists())
            return false;

        // Either flag will do here. A player in Caution (61) has flag 8 but not 2, so a user's
        // blow on him counts, while IsTargetableState lets a user aim at him only as the manual
        // target.
        return Admits(target, allowDecisionTarget, AttackedByUser | AttackedByUser_Manual);
    }

    /// <summary>Whether the target may be aimed at.</summary>
    public bool IsTargetableState(LivingObject target, DecisionTargetTypes allowDecisionTarget) =>
        Admits(target, allowDecisionTarget, IsManualTarget(target) ? AttackedByUser | AttackedByUser_Manual : AttackedByUser);

    private static E_REALM TeamOf(CharacterObject character) => IndunManager.instance.GetGenocideDungeonRealmAsTeam(character);

    private bool IsManualTarget(LivingObject target) => m_parent.BController is PlayerController player && player.ManualTarget == target;

    private bool Admits(LivingObject target, DecisionTargetTypes decision, BattleStateTypes neededByUsers)
    {
        // Peace with other players is no reason not to help a comrade.
        var wantsFriends = decision is DecisionTargetTypes.Friend or DecisionTargetTypes.Friend_WithOut_Me;
        var pkLock = Owner.LivingData.PkLock;
        // The lock keeps the player off other characters but not off monsters. Picking the target
        // by hand gets past it, except under the WarModePk flag.
        if (!wantsFriends && m_parent.BController is PlayerController && target is CharacterObject &&
            pkLock.IsLock && (!IsManualTarget(target) || pkLock.HasLockFlag(PkLockType.WarModePk)))
            return false;

        // A friend is refused only where enemies are wanted, anyone else only where friends are
        // wanted. All and All_WithOut_Me pass both ways; leaving out the actor himself is not done
        // here.
        if (IsFriendRelationWith(target) ? decision == DecisionTargetTypes.Enemy : wantsFriends)
            return false;

        // A target without this controller counts as None and is never admitted.
        var state = target.Controllers.BattleStateController?.BattleState ?? None;
        return (state & (Owner.IsUser ? neededByUsers : AttackedByNonUser)) != None;
    }

    private BattleStateTypes GetRefreshedBattleState()
    {
        // The order matters: the town goes before the test for monsters and bots, so they too are
        // at Safety there.
        if (SceneManager.instance.IsTownScene())
            return Safety;
        if (Owner.IsMob || Owner.IsBot)
            return Battle;

        // A vehicle takes the state of its driver's area; without a driver it gets None, and
        // nobody can aim at it.
        var character = Owner is ControllableObject vehicle ? vehicle.Player : Owner as CharacterObject;
        if (!character.Exists())
            return None;
        if (GameAppPrePlay.IsPrePlay)
            return Battle;

        var area = AreaManager.instance.GetArea(character.AreaID);
        // A realm that is merely Natural counts as not friendly. On friendly Caution ground a blow
        // lifts the player from Caution to Battle until the countdown ends. The arm for a foreign
        // Sanctuary must stay above the general one, or it would never be reached.
        return (Area.GetAreaState(area), IsFriendRelationWith(Area.GetRealm(area))) switch
        {
            (AreaStateTypes.Battle, _) => Battle,
            (AreaStateTypes.Caution, true) => m_battleTime > 0 ? Battle : Caution,
            (AreaStateTypes.Caution, false) => Battle_Manual,
            (AreaStateTypes.Sanctuary, false) => Limited,
            (AreaStateTypes.Sanctuary or AreaStateTypes.Safety, _) => Safety,
            _ => None,
        };
    }

    /// <summary>The player takes up his quest again when the battle is over.</summary>
    private void SetBattleMode(bool isBattleMode)
    {
        IsBattleMode = isBattleMode;
        if (IsLocalPlayer)
        {
            // Must run before the next assignment, which empties the field at the end of a battle.
            if (!isBattleMode && HasQuestSetAside)
                QuestManager.instance.SetUserTargetQuest(m_PreBattleModeQuestGroup!, false);
            m_PreBattleModeQuestGroup = isBattleMode ? QuestManager.instance.UserTargetQuest : null;
        }
        OnBattleModeChangedEvent(isBattleMode);
    }

    /// <summary>Null where the realms decide.</summary>
    private bool? IsFriendBySceneRule(LivingObject actor) => (m_sceneType, Owner, actor) switch
    {
        (SceneType.ArenaColosseum or SceneType.ArenaPvp, CharacterObject, CharacterObject) =>
            PartyManager.instance.IsPlayerSquadMember(Owner) == PartyManager.instance.IsPlayerSquadMember(actor),
        (SceneType.ArenaColosseum or SceneType.ArenaPvp, _, _) => false,
        (SceneType.GuildWar, CharacterObject, CharacterObject) => Owner.GuildNumber == actor.GuildNumber,
        // Both guilds may be of one realm.
        (SceneType.GuildWar, _, _) when Owner.IsMob || actor.IsMob => Owner.IdFriendFoe == actor.IdFriendFoe,
        (SceneType.EternalSanctum, _, _) when IndunManager.instance.DungeonState != DungeonProgressState.DungeonInProgressState => true,
        (SceneType.EternalSanctum_Guild, _, _)
            when FieldManager.instance.PartyRaidController?.FieldState != FIELD_STATE.PARTY_RAID_PLAY => true,
        (SceneType.SiegeWar, _, _) => Owner.IdFriendFoe == actor.IdFriendFoe,
        (SceneType.GenocideDungeon, CharacterObject own, CharacterObject other) => TeamOf(own) == TeamOf(other),
        (SceneType.GuildHall, _, _) => RealmDataTable.instance.GetRelation(Owner.Realm, actor.Realm) == RealmRelations.Friend &&
            (Owner.GuildNumber == Owner.IdFriendFoe || Owner.GuildNumber == actor.IdFriendFoe),
        _ => null,
    };
}
