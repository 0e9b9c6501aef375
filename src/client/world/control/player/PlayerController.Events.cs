/*
 * Keeps input, targets, locks, server reports and the display in step with what befalls the
 * player. A change of state comes in through OnStateChanged, which settles the skill and the input
 * first, then either hands over to a queued state or goes on to OnDied and ReportState. The other
 * handlers answer quests, talks, dungeons, sprints, status effects and battle modes, mostly by
 * setting a lock or a field that the rest of the controller reads. ShowCombatState and
 * ApplyBattleMode are static and work without a controller, so they must not come to rely on its
 * fields.
 */
using System.Numerics;
using Engine;
using StatusTypes = StatusData.StatusTypes;

// Reactions to the player's own state changes, and to what happens around him.
public sealed partial class PlayerController
{
    // Work categories of the states that raise quest rewards.
    private const int QuestExpBonus = 102001;
    private const int QuestGoldBonus = 103001;

    private bool m_isTalkAwaited;

    /// <param name="startState">The state that was entered.</param>
    /// <param name="endState">The state that was left.</param>
    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        if (startState == AIStateTypes.Evade || startState.IsAttack() || startState.IsSkill())
        {
            Controllers.ActiveSkillController.UseSkill(startState);
            // The tap that asked for this skill is used up on entry; taps for other buttons stay
            // in the mask.
            m_tapped &= ~ButtonOf(startState.ToActiveSkillTypes());
        }
        ResetRandomEmotionProcess();

        // Between standing and running no request is left over: one that is there was made in this very frame.
        if (!startState.IsAttack() && (!IsFootState(startState) || !IsFootState(endState) || IsRequested(GameCommand.Button.AwakenTransform)))
            InitInput();
        m_SkillBaseReInput = false;

        // A queued state takes over at once. Returning true here skips the death handling and the
        // report below, so neither is done for the state just entered.
        if (m_nextAIState != AIStateTypes.None)
        {
            API.SetAiState(m_nextAIState);
            m_nextAIState = AIStateTypes.None;
            return true;
        }

        if (startState == AIStateTypes.Die)
            OnDied();
        if (Scene.IsBattleServerUseScene())
            ReportState(startState, endState);
        return false;
    }

    private void OnDied()
    {
        // Without this IsWalkingToClick would stay true, and the old click would still be a goal
        // after he lives again.
        m_clickedPoint = null;

        // When he lives again he goes on to the boss, but not after the killer who may have slain him once more.
        KeepWay();
        if (m_interruptedWay != TracingType.FieldBoss)
            ForgetWay();
        Scene.m_stageState = SceneManager.StageState.PlayerDied;
        // On patrol the tracing outlives his death; with any other automatic type it is cleared.
        if (m_autoType != AutoType.Patrol)
            FieldManager.instance.ClearTracing(false);
    }

    private void ReportState(AIStateTypes state, AIStateTypes previous)
    {
        // Leaving Respawn is reported as Respawn, whatever state follows. The switch is skipped
        // then, so going from Respawn to StandIdle sends no StandIdle and forgets no chased
        // targets.
        if (previous == AIStateTypes.Respawn)
        {
            PacketFlow_Actor.CS_ActorClientState(m_Owner.ActorID, AIStateTypes.Respawn);
            return;
        }

        switch (state)
        {
            case AIStateTypes.Dash or AIStateTypes.Evade or AIStateTypes.AwakenTransform or AIStateTypes.AwakenTransformAttack:
            case >= AIStateTypes.Attack and <= AIStateTypes.Skill06:
                // Arguments are evaluated from left to right: the target is read before FacingFor
                // may aim, the facing after it.
                RelayAction(state, m_attackTarget, FacingFor(state));
                break;
            case AIStateTypes.Stun:
            // Stun reports the position unconditionally, Idle only if he has walked.
            case AIStateTypes.Idle when m_hasWalked:
                ReportPosition();
                break;
            case AIStateTypes.StandIdle or AIStateTypes.Die:
                ForgetChasedTargets();
                PacketFlow_Actor.CS_ActorClientState(m_Owner.ActorID, state);
                break;
            case AIStateTypes.Returning:
                // Keys held at this moment get the half second of grace, so that they do not count
                // as a new order against the return.
                BeginChangeover();
                StopNavigation();
                ForgetChasedTargets();
                break;
        }
    }

    /// <summary>A skill that looks for its own target is shown to others as facing it.</summary>
    private Vector3 FacingFor(AIStateTypes state)
    {
        // Aim has to come before Forward is read, or a turn that it makes would be missing from
        // the direction sent.
        if (Controllers.ActiveSkillController.GetSkillByAiState(state) is { IsFindTarget: true })
            Controllers.AnimationEventController.Aim();
        return Owner.Forward;
    }

    private void OnQuestAccepted(QuestProcess quest) => UpdateWarModePKLock();

    private void OnCharacterWarModeFlagChanged(bool isWarMode, ParameterType param1) => UpdateWarModePKLock();

    /// <summary>
    /// The lock holds only where the scene allows PK, the account is not in war mode and it is no
    /// infiltration. With no current scene the pattern fails and the lock is lifted. Both handlers
    /// above ignore their arguments and work it out afresh.
    /// </summary>
    private void UpdateWarModePKLock() => m_Owner.LivingData.PkLock.Lock(
        PkLockType.WarModePk, Scene.CurrentScene is { AllowPKMode: true } && !UserDataStorage.AccountInfo.Value.IsWarMode.Value && !Scene.IsInfiltration);

    private void OnWaitTalkEventChanged(bool wait)
    {
        m_isTalkAwaited = wait;
        m_Owner.LivingData.MoveLock.Lock(MoveLockType.QuestWait, wait);
        // The end of the wait only lifts the lock; the targets dropped at its start are not
        // brought back.
        if (!wait)
            return;

        m_attackTarget = m_AutoTargetOutOfSkillRange = null;
        API.SetAiState(AIStateTypes.Idle);
    }

    /// <summary>
    /// This drives the same QuestWait lock as the talk above, and any state but the completed one
    /// passes false to it.
    /// </summary>
    private void OnDungeonStateChanged(DungeonProgressState state) =>
        m_Owner.LivingData.MoveLock.Lock(MoveLockType.QuestWait, state == DungeonProgressState.DungeonCompleteState);

    private void OnSprintChanged(SprintData sprintData)
    {
        if (CameraController.instance is var camera && camera.Exists())
            camera.ApplySprint(sprintData, APIMoving.IsSprinting);
    }

    private void OnCreateStateHandler(StateController.StateInfo? stateInfo, LinkedList<StateController.StateInfo>? states)
    {
        if (stateInfo is not null)
            ShowCombatState(stateInfo.StateData.WorkType, isOn: true);
    }

    private void OnDestroyStateHandler(StateController.StateInfo? stateInfo, LinkedList<StateController.StateInfo>? states)
    {
        if (stateInfo is null)
            return;

        ShowCombatState(stateInfo.StateData.WorkType, isOn: false);
        // Only the end of a state touches the rate here: category 102001 sets QuestEXPRate to 0,
        // 103001 sets QuestGoldRate to 0. OnCreateStateHandler sets neither.
        if (stateInfo.StateData.WorkCategory is QuestExpBonus or QuestGoldBonus)
            Character.CharacterData.StatusActorCurrent.SetValue(stateInfo.StateData.WorkCategory == QuestExpBonus ? StatusTypes.QuestEXPRate : StatusTypes.QuestGoldRate, 0);
    }

    internal static void ShowCombatState(E_STATE_WORK work, bool isOn)
    {
        // The battle screen may not be loaded. The guards in the cases then pass over the gauge
        // changes instead of failing.
        var status = LoadedScreen<UI_BattleStatus>();
        switch (work)
        {
            case E_STATE_WORK.UNCONTROL_BLIND when CameraController.instance.Exists():
                CameraController.instance.BlackOutBackGroundType.Lock(CameraController.BlackOutBackgroundTypes.Blind, isOn);
                break;
            case E_STATE_WORK.UNCONTROL_HORROR:
                ShowHorror(isOn);
                break;
            case E_STATE_WORK.UNCONTROL_HEAL when status.Exists():
                // The gauge is grey while healing is blocked and red again afterwards.
                status.UIPlayerStatus.UpdateViewHPGaugeColor(isOn ? new Color(0.5f, 0.5f, 0.5f) : new Color(1, 0, 0));
                break;
            case E_STATE_WORK.DOT_DAMAGE when status.Exists():
                status.UIPlayerStatus.UpdateViewHPGaugeType(isOn ? UI_GaugeSimplePro.GaugeTypes.DotDamageState : UI_GaugeSimplePro.GaugeTypes.Normal);
                break;
        }
    }

    private static void ShowHorror(bool isOn)
    {
        UIManager.instance.ScreenWarning.Lock(ScreenWarningTypes.Fear, isOn);
        if (isOn)
        {
            // This Lock is paired with the Unlock at the end of the effect; an early exit between
            // them would leave the player without input.
            InputManager.instance.Lock();
            return;
        }

        // The flight has taken the place of whatever he did by himself.
        InputManager.instance.Unlock();
        FieldManager.instance.ClearTracing(forceClear: false);
        PlayType.NotifyValueChange(ParameterType.None);
        if (QuestManager.instance.UserTargetQuest is { } quest)
            QuestManager.instance.SetUserTargetQuest(quest, false);
    }

    private void OnBattleModeChanged(bool isBattleMode)
    {
        // It takes the quests away, and their panel with them; comrades are shown in its place.
        ApplyBattleMode(APIMoving, isBattleMode);
        // Attackers are forgotten only on the way out, so the list stays usable during the battle.
        if (isBattleMode)
            ShowComrades(QuestManager.instance.UIQuestPartyList);
        else
            ClearAttackerMonsters();
    }

    /// <summary>On foot or on a vehicle, a battle against players ends sprints and pauses quests.</summary>
    internal static void ApplyBattleMode(MovingController moving, bool isBattleMode)
    {
        ChatManager.instance.Recv_SC_ChatMessage_System(TextDataTable.instance.GetText(isBattleMode ? TextEnum.PlayerController_100003 : TextEnum.PlayerController_100004));
        moving.AllowSprint = !isBattleMode;

        var quests = QuestManager.instance;
        // Leaving resumes without asking whether entering had paused, since the check for a kill
        // quest below may have skipped the pause.
        if (!isBattleMode)
        {
            quests.Resume(QuestManager.QuestLockType.BattleState);
            return;
        }

        // A quest to kill players is furthered by this very battle, so it is neither paused nor
        // interrupted. Sprinting is already forbidden by then.
        if (quests.IsQuestTargetProcess(QUEST_TARGET.KILL_PLAYER))
            return;

        quests.Pause(QuestManager.QuestLockType.BattleState);
        InterruptTargetQuest();
    }

    private static void ShowComrades(UI_QuestPartyList? list)
    {
        var party = PartyManager.instance;
        if (!list.Exists() || !party.HasPlayerParty && !party.CanShowPlayerSquadList)
            return;

        list.Show(force: false);
        // When both can be shown, the squad goes before the party.
        list.SelectTab(party.CanShowPlayerSquadList ? UI_QuestPartyList.TabType.Squad : UI_QuestPartyList.TabType.Party);
    }

    private void OnBattleContentTypeChanged(BattleContentType type, ParameterType param1)
    {
        if (type == BattleContentType.None)
            return;

        // The list belongs to the scope and is given up at the end of the method, so it must not
        // be kept in a field.
        using var scope = new ListPoolScope<BattlePlayType>(out var playTypes);
        AutoBattleDataTable.instance.GetBattlePlayTypeSequence(type, playTypes);
        // GoTo reads this flag: if the sequence lacks Manual, a click on the ground no longer
        // makes him walk.
        m_CanChangeToManualBattle = playTypes.Contains(BattlePlayType.Manual);
        if (Scene.IsLockStartBattlePlayTypeData())
            m_autoType = AutoType.None;
    }

    private void OnHasPlayerSquadChanged() => UpdateTopGaugeUI();
}
