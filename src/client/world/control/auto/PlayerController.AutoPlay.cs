using System.Numerics;
using Engine;
using Button = GameCommand.Button;

// Who steers in this frame: the player, or one of the automatic modes.
public sealed partial class PlayerController
{
    public enum AutoType
    {
        None = 0,
        Path = 1,
        Quest = 2,
        NearMonster = 3,
        Position = 4,
        ManualTarget = 5,
        SpecialDungeon = 6,
        Patrol = 7,
    }

    private const float MovingObjectArrival = 1;

    /// <summary>The field manager sets it to none when it clears a trace.</summary>
    public AutoType m_autoType;

    /// <summary>The mode to go back to when the manual target is gone.</summary>
    private AutoType m_prevAutoType;
    private bool m_autoBattle;
    private BattlePlayType? m_ReservedPlayType;

    public bool IsAutoBattle => m_autoBattle;
    public bool IsAutoPlay => m_autoType != AutoType.None;

    /// <summary>He fights by himself, or something leads him.</summary>
    public bool PlaysByItself => m_autoBattle || IsAutoPlay;

    public bool IsAutoTypePath => m_autoType == AutoType.Path;
    public bool IsAutoTypeQuest => m_autoType == AutoType.Quest;
    public bool IsAutoTypeNearMonster => m_autoType == AutoType.NearMonster;
    public bool IsAutoTypePosition => m_autoType == AutoType.Position;
    public bool IsAutoTypeManualTarget => m_autoType == AutoType.ManualTarget;
    public bool IsAutoTypePatrol => m_autoType == AutoType.Patrol;
    public bool IsSpecialDungeonAuto => m_autoType == AutoType.SpecialDungeon;

    /// <summary>A trace ends before a large body, not in its middle.</summary>
    private static float TracedRadius =>
        FieldManager.instance.TraceObject is var traced && traced.Exists() && traced.Get<LivingObject>() is var actor && actor.Exists() ? actor.ColliderRadius : 0;

    /// <summary>The player plays by hand but has the enemy whom he picked fought for him. A blow that he asks for himself then changes the mode.</summary>
    private static bool IsPickedFoughtForHand => UserDataStorage.BattleInfo is { FightsPicked: true, WasPlayedByHand: true };

    private static bool IsFootState(AIStateTypes state) => state is AIStateTypes.Idle or AIStateTypes.Move or AIStateTypes.StandIdle;

    public void SetAutoBattle(BattlePlayType battlePlayType, ParameterType param1)
    {
        m_autoBattle = battlePlayType != BattlePlayType.Manual;
        if (m_autoBattle)
        {
            ClearAutoQuestInfos();
            if (IsManualTargetEnemy())
                EnterManualTargetMode();
            return;
        }

        Release(Button.Attack);
        (m_moveDir, UserDataStorage.BattleInfo.FightsPicked) = (Vector3.Zero, false);
        LeaveManualTargetMode();
        ForgetChasedTargets();
    }

    public void SetSpecialDungeonControl(BattlePlayType battlePlayType, ParameterType param1)
    {
        m_autoBattle = battlePlayType != BattlePlayType.Manual;
        m_autoType = m_autoBattle ? AutoType.SpecialDungeon : AutoType.None;
        if (m_autoBattle)
            AreaManager.instance.StartRecommandPath();
        else
            Release(Button.Attack);
    }

    public void SetNearMonsterAutoControl(BattlePlayType battlePlayType, ParameterType param1)
    {
        if (battlePlayType != BattlePlayType.Manual)
        {
            m_autoType = AutoType.NearMonster;
            StartNavigationByNearestMonster();
            return;
        }

        m_autoType = AutoType.None;
        Release(Button.Attack);
        StopNavigation();
    }

    /// <summary>The player has begun or ceased to follow a quest. An enemy that he chose is fought to the end first.</summary>
    public void SetQuestControl(bool flag)
    {
        if (flag)
        {
            if (!AutoBattleDataTable.instance.IsTraceEnabled())
                return;
            m_clickedPoint = null;
            m_interruptedWay = TracingType.None;
            BeginChangeover();
            if (IsAutoTypeManualTarget && IsManualTargetEnemy())
                m_prevAutoType = AutoType.Quest;
            else
                m_autoType = AutoType.Quest;
            return;
        }

        if (m_prevAutoType == AutoType.Quest)
            m_prevAutoType = AutoType.None;
        if (!IsAutoTypeQuest)
            return;

        m_autoType = AutoType.None;
        StopNavigation();
    }

    /// <summary>Keeps the present play type, to be set again when the controller is disabled.</summary>
    public void ReservePlayType() => m_ReservedPlayType ??= PlayType.Value;

    /// <summary>The player fought by himself until his play type was reserved.</summary>
    public bool WasAutoPlay => m_ReservedPlayType is not (null or BattlePlayType.Manual);

    /// <summary>Ends all automatic movement, as when a dungeon is complete.</summary>
    public void StopNavigation_AutoPosition()
    {
        ReservePlayType();
        PlayType.Value = BattlePlayType.Manual;
        UI_MapChaseIndicator.Hide(true);
        FieldManager.instance.ClearTracing(false);
        if (LoadedScreen<UI_FieldMap_Popup>() is var map && map.Exists())
        {
            map.ClearTraceInfo();
            map.ClearFlagMarker();
        }
    }

    private void ResetPlayType()
    {
        if (m_ReservedPlayType is { } reserved)
            (m_ReservedPlayType, PlayType.Value) = (null, reserved);
    }

    private void EnterManualTargetMode()
    {
        if (!IsAutoTypeManualTarget)
            (m_prevAutoType, m_autoType) = (m_autoType, AutoType.ManualTarget);
    }

    private void LeaveManualTargetMode()
    {
        if (IsAutoTypeManualTarget)
            m_autoType = m_prevAutoType;
        if (IsPickedFoughtForHand)
            (PlayType.Value, UserDataStorage.BattleInfo.WasPlayedByHand) = (BattlePlayType.Manual, false);
    }

    private void ForgetChasedTargets() => m_AutoTargetOutOfSkillRange = m_TopPriorityTargetPlayer = null;

    /// <summary>Sets this frame's move direction and presses what automatic play wants. False when a recall has just begun.</summary>
    private bool UpdateControl()
    {
        m_MoveSpeedRatio = 1;
        EndFinishedModes();

        var isManual = !PlaysByItself || MovieSceneManager.instance.WaitMovieScene;
        if (isManual)
            UseRequestedPotion();
        if (WalkToClickedPoint())
            return true;

        if (isManual)
            SteerByStick();
        else if (IsManualMoving || m_manualButtonInput)
            OverrideAutoPlay();
        else
            return UpdateAutoControl();
        return true;
    }

    private void EndFinishedModes()
    {
        if (IsAutoTypePosition && FieldManager.instance.TracingType == TracingType.MovingObject && !HasReservedSkill
            && APINav.GetRemainingDistance() < MovingObjectArrival + TracedRadius)
        {
            PlayType.NotifyValueChange(ParameterType.None);
            FieldManager.instance.OnTracingCompleted();
        }

        // Beside a friend he waits for the player, but not for one who has gone away.
        if ((IsAutoTypeManualTarget || IsPickedFoughtForHand) && (!IsManualTargetExist() || !IsManualTargetEnemy() && GameApp.instance.BreakTimeManager.IsResting))
            ClearManualTarget();
    }

    /// <summary>The player's hand wins for as long as it is on the controls; the mode stays.</summary>
    private void OverrideAutoPlay()
    {
        SteerByStick();
        if (!m_manualButtonInput && m_aiState == AIStateTypes.Attack && !FindTargetInDashRange().Exists())
            Release(Button.Attack);
        m_AutoTargetOutOfSkillRange = null;
    }

    private bool UpdateAutoControl()
    {
        m_moveDir = Vector3.Zero;
        switch (m_aiState)
        {
            case AIStateTypes.Idle or AIStateTypes.Move or AIStateTypes.StandIdle when FindRoomToTake() is { } room && !IsMoveLocked:
                NavigateTo(room, useWayPoint: false);
                break;
            case AIStateTypes.Idle or AIStateTypes.Move or AIStateTypes.StandIdle:
                if (!IsMoveLocked && !UpdateNavigation() && m_aiState == AIStateTypes.Returning)
                    return false;
                // A blow in the same moment would make him stand up from what he has just knelt down to.
                if (m_aiState != AIStateTypes.FindItemLoop)
                    HandleAutoInput();
                break;
            case >= AIStateTypes.Attack and <= AIStateTypes.Attack4:
                if (!m_manualTarget.Exists() && !FindTargetInDashRange().Exists())
                    Release(Button.Attack);
                FightOnTheSpot();
                break;
            case >= AIStateTypes.Skill01 and <= AIStateTypes.Skill06 or >= AIStateTypes.Specialize01 and <= AIStateTypes.SpecializeSiege:
            case AIStateTypes.AwakenTransform or AIStateTypes.AwakenTransformAttack:
                FightOnTheSpot();
                break;
            case AIStateTypes.Evade:
                APINav.StopNavigation();
                break;
        }
        return true;
    }

    private void FightOnTheSpot()
    {
        APINav.StopNavigation();

        // Among many enemies there may be no moment between two blows, and the talk would wait for ever.
        if (IsAutoTypeQuest && m_autoQuestState == AutoQuestState.TalkToNpc && !IsQuestPlayHeld && m_targetNpc.Exists() && IsWithin(m_targetNpc.Owner, NPCManager.NPC_TALK_RANGE))
            EndQuestWait();
        if (m_isActionCancelable)
            HandleAutoInput();
    }
}
