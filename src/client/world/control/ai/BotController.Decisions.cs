/*
 * Decides for a bot whom to fight, with which skill, and when to give up and return to its owner.
 * On the state timer the target is settled first and the way back second, because a living target
 * cancels following. The state routines call TryAttack to begin a skill, directly or after a dash,
 * and TryFollowOwnerCharacterIfHaveTo to break off. The way back is handed over in
 * MoveToPosFromServer, the same field that holds a patrol bot's goal.
 */
using System.Numerics;
using Engine;
using static AIStateTypes;

// Whom a bot fights and with what, and when it runs back to its owner.
public abstract partial class BotController
{
    /// <summary>Where it looks for a place beside its owner, ahead of him first: degrees from his heading, and distances in tolerances.</summary>
    private static readonly (float From, float To, float Radius)[] PlacesAroundOwner = [(-80, 80, 3), (-45, 45, 3), (-45, 45, 2), (135, 225, 3), (-180, 180, 1)];

    /// <summary>On its way back it does not ask again how far its owner is.</summary>
    public bool IsFollowingOwnerCharacter { get; private set; }

    protected override void OnStateTimer()
    {
        FindTarget();
        // A patrol bot is left out because UpdateFollowTarget would overwrite the goal it was
        // given.
        if (!IsPatrolType)
            UpdateFollowTarget();
    }

    private void FindTarget()
    {
        if (!Player.Exists())
            return;

        // Distance and a halted fight come first and clear the target in either case. A new one is
        // sought just in Idle, Move or Chase, so a blow under way keeps its target. The comparison
        // spares a repeated report: a dead target 57 with no successor gives 0, which differs and
        // is sent once.
        if (CheckDistanceToFollowOwnerByState() || !SceneManager.instance.IsFightOn)
            SetTargetActor(0);
        else if (m_aiState is Idle or Move or Chase && !LivingTarget.Exists() && ChooseTarget() is var chosen && chosen != MoveToTargetActorID)
            SetTargetActor(chosen);
    }

    /// <summary>
    /// 0 stands for no target. The caller has already checked that Player exists.
    /// </summary>
    private uint ChooseTarget() => FindEnemyOf(Player!.Controllers.BController) is var target && target.Exists() ? target.ActorID : 0;

    private LivingObject? FindEnemyOf(BController owner)
    {
        // The owner's own living target comes before any choice of the bot, also for one on
        // patrol.
        if (!LivingObject.IsNullOrDie(owner.m_attackTarget))
            return owner.m_attackTarget;

        // One with a way to go looks for no fights: among monsters that keep coming back it would never get on.
        if (IsPatrolType)
            return null;

        // The zone's monster with the highest health is preferred; the player's own priority
        // search is the fallback when there is none.
        var strongest = ZoneManager.instance.GetHighestHPMonsterInPlayerZones(m_Owner);
        return !strongest.Exists() && owner is PlayerController player ? player.FindTopPriorityTargetMonster() : strongest;
    }

    /// <summary>Begins the first skill that is ready and reaches, or else the combo.</summary>
    private bool TryAttack(LivingObject target)
    {
        if (!CanAttack(target, IsDashAvailable, out var type, out var withDash))
            return false;

        // Must be set before the Dash state begins, since UpdateDash reads it to know which attack
        // follows.
        if (withDash)
            m_aiStateAfterDash = type.ToAiStateTypes();
        API.SetAiState(withDash ? Dash : type.ToAiStateTypes());
        return true;
    }

    private bool CanAttack(LivingObject target, bool dashAvailable, out ActiveSkillTypes type, out bool withDash)
    {
        // The order is the priority: Skill01 to Skill10, the first that reaches, and the plain
        // combo last.
        for (type = ActiveSkillTypes.Skill01; type <= ActiveSkillTypes.Skill10; type++)
        {
            if (Reaches(type, target, dashAvailable, out withDash))
                return true;
        }
        type = ActiveSkillTypes.Attack1;
        return Reaches(type, target, dashAvailable, out withDash);
    }

    private bool Reaches(ActiveSkillTypes type, LivingObject target, bool dashAvailable, out bool withDash)
    {
        withDash = false;
        var skills = m_Owner.Controllers.ActiveSkillController;
        // A skill the bot lacks, one not available now, or one without level data counts as not
        // reaching, and the search goes on.
        if (skills.GetSkillByActiveSkilllType(type) is not { } skill || !API.IsActiveSkillAvailable(type) ||
            skills.GetSkillLevelDataBySkillIndex(skill.Index) is not { IsNull: false } level)
        {
            return false;
        }

        var (way, layers) = (target.Owner.Position - Owner.Position, SceneManager.instance.LayerMasks);
        // Reach is measured between the bodies, not the centres. Centres 10 apart with radii 0.5
        // and 1.5 leave a gap of 8: a skill with Distance 3 then needs a dash, and is refused if
        // DistanceDash is below 8.
        var gap = way.Length() - m_colliderRadius - target.Controllers.BController.m_originalColliderRadius;
        withDash = gap > level.Distance;
        if (withDash && (!dashAvailable || gap > level.DistanceDash))
            return false;

        // The map must be clear even for a blow without a dash. A dash also needs a way free of
        // living objects, with the target itself passed along to the check.
        return API.CheckDashAvailable(way.Normalized(), way.Length(), layers.Map, null) &&
            (!withDash || API.CheckDashAvailable(way.Normalized(), way.Length(), layers.LivingObject, target.Owner));
    }

    /// <summary>
    /// States not listed, such as Dash or being hit, do not break off for distance. Moving is held
    /// to the peace distance, fighting to the fight distance.
    /// </summary>
    private bool CheckDistanceToFollowOwnerByState() => m_aiState switch
    {
        Idle or Move => IsTooFarFromOwner(inFight: false),
        Chase or (>= Attack and <= Attack4) or (>= Skill01 and <= SpecialSkill02) or AwakenTransformAttack => IsTooFarFromOwner(inFight: true),
        _ => false,
    };

    /// <summary>
    /// False on clients that do not own the bot and while there is no owner character, so neither
    /// sends it running back.
    /// </summary>
    protected bool IsTooFarFromOwner(bool inFight) =>
        IsOwned && Player.Exists() && Vector3.Distance(Owner.Position, Player.Owner.Position) > (inFight ? Record.DistanceFight : Record.DistancePeace);

    private bool TryFollowOwnerCharacterIfHaveTo(bool inFight)
    {
        // A bot already on its way back is not sent again, which would otherwise restart the move
        // at each update.
        if (IsPatrolType || IsFollowingOwnerCharacter || !IsTooFarFromOwner(inFight))
            return false;

        // The target has to go first: UpdateFollowTarget returns early while a living one is set,
        // and there would be no goal for Move.
        SetTargetActor(0);
        UpdateFollowTarget();
        API.SetAiState(Move);
        return true;
    }

    private void UpdateFollowTarget()
    {
        IsFollowingOwnerCharacter = false;
        if (LivingTarget.Exists() || !Player.Exists())
            return;

        var owner = Player.Owner;
        // Height is left out, so an owner on a ledge straight above does not count as away.
        IsFollowingOwnerCharacter = ((owner.Position - Owner.Position) with { Y = 0 }).Length() > Tolerence;
        // Near enough means no goal at all, which also ends an earlier way back.
        MoveToPosFromServer = IsFollowingOwnerCharacter ? BatchMoveAroundFromServer(owner) : null;
    }

    /// <summary>Drawn from the actor's id, so that each bot keeps its own side.</summary>
    private Vector3 BatchMoveAroundFromServer(SceneObject owner)
    {
        // The same seed gives the same draws at each call, so the place changes with the owner's
        // position and heading, not at random.
        var random = new System.Random((int)m_Owner.ActorID);
        foreach (var (from, to, radius) in PlacesAroundOwner)
        {
            // A draw of 0.25 in the first range gives -80 + 0.25 * 160 = -40 degrees, three
            // tolerances away. Each failed place uses up one draw.
            var offset = owner.Forward.Turned(Vector3.UnitY, float.Lerp(from, to, random.NextSingle())) * (Tolerence * radius);
            if (UtilCode.Object3D.SamplePosition(owner.Position + offset, out var onMesh, m_originalColliderRadius))
                return onMesh;
        }
        // With no place on the mesh the bot heads for the owner himself.
        return owner.Position;
    }
}
