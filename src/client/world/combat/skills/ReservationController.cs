using Engine;

/// <summary>
/// Keeps a button that was pressed while the chosen enemy is out of reach, and hands it back when the player has walked there.
/// </summary>
public sealed class ReservationController(ControllerCollection parent)
{
    /// <summary>The basic attack and six slots, as the player controller numbers its buttons.</summary>
    private const int LastButton = 6;

    private readonly ControllerCollection m_parent = parent;

    public event Action<ActiveSkillTypes> OnActiveSkillReserved = delegate { };
    public event Action OnActiveSkillReleased = delegate { };

    public ActiveSkillTypes ReservedSkillType { get; private set; }

    private LivingObject? ChosenEnemy =>
        m_parent.BController is PlayerController player && player.IsManualTargetEnemy() ? player.ManualTarget : null;

    /// <summary>Of several pressed buttons the last counts. One that still cools down takes no other's place.</summary>
    public bool ProcessReservation(ReadOnlySpan<bool> isActiveSkills)
    {
        for (var button = LastButton; button >= 0; button--)
        {
            var type = button == 0 ? ActiveSkillTypes.Attack1 : ActiveSkillTypes.Skill01 + (button - 1);
            if (isActiveSkills[button] && m_parent.LivingObjectUtilityController.IsActiveSkillAvailable(type))
                return ProcessReservation(type);
        }
        return false;
    }

    /// <returns>False when the caller is to use the button at once.</returns>
    public bool ProcessReservation(ActiveSkillTypes activeSkillType)
    {
        if (m_parent.LivingObjectUtilityController.AIState is not (AIStateTypes.Idle or AIStateTypes.Move))
            return false;

        // An attack that is held all the way follows the skill that was tapped meanwhile.
        if (activeSkillType == ActiveSkillTypes.Attack1 && ReservedSkillType >= ActiveSkillTypes.Skill01)
            activeSkillType = ReservedSkillType;
        if (!IsOutOfReach(activeSkillType))
            return false;

        // A held button asks again in each frame.
        if (ReservedSkillType == activeSkillType)
            return true;

        FieldManager.instance.ClearTracing(forceClear: false);
        ReservedSkillType = activeSkillType;
        OnActiveSkillReserved(activeSkillType);
        // Both before the start: a target that can only be flown to ends the trace at once.
        FieldManager.instance.OnTracingClearEvent.Add(Forget);
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
        FieldManager.instance.StartTraceMovingObject(ChosenEnemy!.Owner);
        return true;
    }

    /// <summary>Whether he has to walk up to the chosen enemy first. Not by CanAttack: the reach that it grants to players is one from which their blows miss.</summary>
    public bool IsOutOfReach(ActiveSkillTypes activeSkillType) => ChosenEnemy is var target && target.Exists()
        && TryGetLevel(activeSkillType, out var level) && IsForEnemies(level) && !m_parent.LivingObjectUtilityController.HasWayToDash(level, target);

    /// <summary>The action to start now, or <see cref="ActiveSkillTypes.None"/>.</summary>
    public ActiveSkillTypes FlushReservation()
    {
        var reserved = ReservedSkillType switch
        {
            ActiveSkillTypes.None => ActiveSkillTypes.None,
            // On his way he has taken on another body, which has but one attack, or is back in his own.
            _ when UtilCode.IsAwakenTransformation(m_parent.Owner) => ActiveSkillTypes.AwakenTransformAttack,
            ActiveSkillTypes.AwakenTransformAttack => ActiveSkillTypes.Attack1,
            var own => own,
        };
        if (!TryGetLevel(reserved, out var level) || ChosenEnemy is var target && !target.Exists())
            return ActiveSkillTypes.None;
        if (!m_parent.LivingObjectUtilityController.HasWayToDash(level, target))
            return ActiveSkillTypes.None;

        m_parent.BController.m_attackTarget = target;
        ReleaseReservation();
        return reserved;
    }

    public void ReleaseReservation()
    {
        Forget();
        if (FieldManager.instance.Exists())
            FieldManager.instance.ClearTracing(forceClear: false);
    }

    public Skill? GetSkillFromActiveSkillType(ActiveSkillTypes activeSkillType) => activeSkillType switch
    {
        ActiveSkillTypes.Attack1 or (>= ActiveSkillTypes.Skill01 and <= ActiveSkillTypes.Skill04) => m_parent.ActiveSkillController.GetSkillByActiveSkilllType(activeSkillType),
        ActiveSkillTypes.AwakenTransformAttack => m_parent.ActiveSkillController.SkillAwakenTransformAttack,
        _ => null,
    };

    /// <summary>Not those that strengthen him or his comrades, nor a blow that heals him: he needs them where he stands.</summary>
    private static bool IsForEnemies(SkillLevelDataBlock.Handle level)
    {
        if (level.IsNull || level.Damage == 0)
            return false;
        // The prologue comes without the tables.
        if (GameAppPrePlay.IsPrePlay)
            return true;

        foreach (var state in level.ActiveStateIndices)
        {
            if (StateDataTable.instance.GetItemFromPool(state) is { WorkType: E_STATE_WORK.DOT_HEAL })
                return false;
        }
        return true;
    }

    /// <summary>Also when the player is led elsewhere: automatic play waits as long as something is reserved.</summary>
    private void Forget()
    {
        ReservedSkillType = ActiveSkillTypes.None;
        OnActiveSkillReleased();
    }

    private bool TryGetLevel(ActiveSkillTypes type, out SkillLevelDataBlock.Handle level)
    {
        var skill = GetSkillFromActiveSkillType(type);
        level = skill is null ? default : m_parent.ActiveSkillController.GetSkillLevelDataBySkillIndex(skill.Index);
        return skill is not null;
    }
}
