using System.Numerics;
using Engine;

/// <summary>Leads the player to the nearest monster of a kind that is worth a walk, and has him attack it there.</summary>
public sealed class MonsterChase
{
    private MonsterObject? m_monster;

    /// <summary>Automatic play was turned on for this kind. Who then switches it off is led no further until he has it on again.</summary>
    private bool m_isApplied;

    public eTraceTarget Kind { get; private set; } = eTraceTarget.eNone;

    private static BattleFieldManager Fields => BattleFieldManager.instance;
    private static FieldManager Field => FieldManager.instance;

    public void Start(eTraceTarget kind)
    {
        if (PlayerController.TryGetCurrent(out var controller) && controller.IsManualTargetExist())
            controller.ClearManualTarget();
        (Kind, m_monster, m_isApplied) = (kind, null, false);
        Update();
    }

    public void Cancel()
    {
        (Kind, m_monster) = (eTraceTarget.eNone, null);
        Field.ClearTracing(forceClear: false);
    }

    /// <summary>Goes on to the next when one has fallen. Once a second is enough.</summary>
    public void Update()
    {
        if (Kind == eTraceTarget.eNone || m_isApplied && UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual
            || !PlayerController.TryGetCurrent(out var controller) || controller.IsManualTargetExist() || controller.IsSteered)
        {
            return;
        }
        var place = controller.Owner.Position;
        var nearest = Fields.BattleFieldTraceMonsterList
            .Where(monster => Fields.GetTypeByMobIndex(monster.MonsterData.Record.Index) == Kind)
            .MinBy(monster => Vector3.DistanceSquared(monster.Owner.Position, place));
        if (!nearest.Exists() || (nearest == m_monster && Field.IsTracing))
            return;

        Field.ClearTracing(forceClear: false);
        if (!controller.APIMoving.CanMove() || !Field.CanTracePosition(nearest.Owner.Position))
            return;
        var isTracing = Kind == eTraceTarget.eDragonBoss
            ? Field.StartTracingBattleFieldBoss(nearest.Owner)
            : Field.StartTracePosition(nearest.Owner.Position, 0, TracingType.StaticObject);
        if (!isTracing)
            return;

        // After the start, which clears the trace before and its listeners.
        m_monster = nearest;
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Moving);
        Field.OnTracingCompledEvent.Add(Complete);
        if (!m_isApplied)
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        m_isApplied = true;
    }

    private void Complete()
    {
        if (m_monster.Exists() && !m_monster.IsDie() && PlayerController.TryGetCurrent(out var controller))
            controller.ManualTargeting(m_monster);
    }
}
