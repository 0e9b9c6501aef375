using System.Numerics;
using Engine;

/// <summary>A bot of the realm battles: it picks its own enemies around its owner, and roams near him when there are none.</summary>
[NamedController]
public class BattleFieldBotController : HumanoidBotController
{
    private const float UPDATE_INTERVAL = 1, LIMIT_RADIUS = 50, RoamingRange = 10, GoalMargin = 1.2f;
    private const int RandomTries = 30;

    /// <summary>The nearest first, or the weakest, as the options say.</summary>
    private readonly List<LivingObject> m_lstEnemy = [];
    private float m_update_delta;
    private Vector3 m_targetPos;

    private static bool HasEnemyMonsters => SceneManager.instance.IsRaidTypeScene() || SceneManager.instance.IsBattleFieldScene();

    private bool IsGoal => ((m_targetPos - Owner.Position) with { Y = 0 }).Length() < GoalMargin * Tolerence;

    protected override void EachFrame()
    {
        base.EachFrame();
        if ((m_update_delta += Clock.Delta) < UPDATE_INTERVAL)
            return;

        m_update_delta = 0;
        m_lstEnemy.Clear();
        if (IsOwned && Player.Exists() && SceneManager.instance.IsFightOn)
            UpdateTarget(Player);
    }

    protected override void UpdateIdle()
    {
        if (!IsOwned)
        {
            if (HasWayToGo && !IsMoveLocked)
                API.SetAiState(AIStateTypes.Move);
        }
        else if (IsMoveLocked)
        {
            base.UpdateIdle();
        }
        else if (FindTarget() is var enemy && enemy.Exists())
        {
            m_targetPos = enemy.Owner.Position;
            SetTargetActor(enemy.ActorID);
            API.SetAiState(AIStateTypes.Chase);
        }
        else if (LivingTarget.Exists())
        {
            // It picks no field boss by itself, but helps its owner against one.
            base.UpdateIdle();
        }
        else if (Player.Exists())
        {
            m_targetPos = RandomPoint(Player.Owner.Position, RoamingRange);
            if (!IsGoal)
                API.SetAiState(AIStateTypes.Move);
        }
    }

    protected override void UpdateMove()
    {
        if (IsMoveLocked)
        {
            API.SetAiState(AIStateTypes.Idle);
        }
        else if (IsOwned && LivingTarget.Exists())
        {
            API.SetAiState(AIStateTypes.Chase);
        }
        else if (IsOwned)
        {
            // He has left his enemy, and that one's place is no goal any more.
            if (IsTooFarFromOwner(inFight: true))
                m_targetPos = Player!.Owner.Position;
            MoveToPosFromServer = m_targetPos;
            if (IsGoal || !KeepWalkingTo(m_targetPos))
                Arrive();
        }
        else if (HasWayToGo)
        {
            WalkTo(MoveToPosFromServer!.Value);
        }
        else
        {
            Arrive();
        }
    }

    private void UpdateTarget(CharacterObject owner)
    {
        var players = CharacterManager.instance.NetPlayers.Where(other =>
            !owner.Controllers.BattleStateController.IsFriendRelationWith(other) && DistanceOf(other) <= LIMIT_RADIUS);
        var monsters = MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster =>
            HasEnemyMonsters && monster.Owner.Active && monster.MobType != E_MOB_TYPE.FIELD_BOSS &&
            RealmDataTable.instance.GetRelation(monster.Realm, owner.Realm) != RealmRelations.Friend);

        // It would turn back on its way to one that is too far from its owner.
        m_lstEnemy.AddRange(players.Concat<LivingObject>(monsters)
            .Where(enemy => !enemy.CompareAIState(AIStateTypes.Die) && DistanceOf(enemy) <= Record.DistanceFight)
            .OrderBy(enemy => Configuration.TargetingDistance || HasEnemyMonsters ? DistanceOf(enemy) : enemy.LivingData.HealthRatio));

        float DistanceOf(LivingObject actor) => Vector3.Distance(actor.Owner.Position, owner.Owner.Position);
    }

    /// <summary>Of several, the last is never drawn.</summary>
    private LivingObject? FindTarget() => m_lstEnemy.Count == 0 ? null : m_lstEnemy[Chance.Source.Next(m_lstEnemy.Count - 1)];

    /// <summary>The centre itself when no point on the mesh is found.</summary>
    private Vector3 RandomPoint(Vector3 center, float range)
    {
        for (var i = 0; i < RandomTries; i++)
        {
            var offset = 2 * new Vector3(Chance.Source.NextSingle(), Chance.Source.NextSingle(), Chance.Source.NextSingle()) - Vector3.One;
            if (offset.LengthSquared() <= 1 && UtilCode.Object3D.SamplePosition(center + offset * range, out var onMesh, m_originalColliderRadius))
                return onMesh;
        }
        return center;
    }
}
