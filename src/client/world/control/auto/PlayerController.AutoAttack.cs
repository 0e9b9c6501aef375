using System.Numerics;
using Brask.UI.BattleRadar;
using Engine;
using Button = GameCommand.Button;
using FindTargetOption = LivingObjectUtilityController.FindTargetOption;
using SceneType = SceneData.SceneType;

// Automatic play chooses whom to attack and with what, and then presses the same buttons as the player.
public sealed partial class PlayerController
{
    private const Button AutoButtons = Button.Attack | Button.Skill1 | Button.Skill2 | Button.Skill3 | Button.Skill4 | Button.Skill5 | Button.Skill6
        | SpecializeButtons | Button.AwakenTransform | Button.AwakenTransformAttack;

    private RemainTime m_AutoInputRemainTime;
    private RemainTime m_autoSpecializeRemainTime;

    /// <summary>An enemy that no skill reaches yet; the character walks to it.</summary>
    private LivingObject? m_AutoTargetOutOfSkillRange;

    private LivingObject? ReferenceTarget => m_manualTarget.Exists() ? m_manualTarget : m_autoTarget;
    private bool IsTransformed => Character.AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED;

    /// <summary>The character walks up to the chosen enemy to use it.</summary>
    public bool HasReservedSkill => Controllers.ReservationController is { ReservedSkillType: not ActiveSkillTypes.None };

    private bool IsAutoInputPaused =>
        GameAppPrePlay.IsPrePlay || m_AutoInputRemainTime > 0 || Character.IsCancelAwakenTransform
        || HasReservedSkill
        || LoadedScreen<UI_ConflictRadar>() is var radar && radar.Exists() && radar.IsForceMoving
        || !Scene.IsFightOn
        || FieldManager.instance.TracingType == TracingType.Patrol && m_IsPatrolForceMoving;

    private BattlePlayType EffectivePlayType => PlayType.Value switch
    {
        BattlePlayType.Manual => BattlePlayType.Manual,
        _ when IsTransformed => BattlePlayType.AutoSkillAttack,
        BattlePlayType.Auto when EventSayManager.instance.IsWaitTalkEvent => BattlePlayType.AutoNormalAttack,
        var chosen => chosen,
    };

    private bool MayAttackPlayers => UserDataStorage.AccountLocalInfo.AllowAutoPVP && m_Owner.LivingData.PkLock.IsUnlock
        || Scene.GetSceneType() is SceneType.ArenaColosseum or SceneType.GuildWar or SceneType.ArenaPvp;

    public LivingObject? GetTopPriorityTargetPlayer() => m_autoBattle ? m_TopPriorityTargetPlayer : null;

    /// <summary>Whether automatic battle may attack another player: also one who was chosen, or who has begun.</summary>
    public bool MayAttack(LivingObject player) =>
        MayAttackPlayers && player is not CharacterObject { IsAtPeace: true } || player == m_manualTarget || player == m_TopPriorityTargetPlayer;

    /// <summary>Whom a specialize skill would hit now.</summary>
    public LivingObject? FindSpecializeSkillTarget(ActiveSkillTypes specializeSkillType, LivingObject? autoTarget)
    {
        var skills = Controllers.ActiveSkillController;
        if (!API.IsActiveSkillAvailable(specializeSkillType) || skills.GetSkillByActiveSkilllType(specializeSkillType) is not { } skill)
            return null;

        var level = skills.GetSkillLevelDataBySkillIndex(skill.Index);
        return !level.IsNull && SkillDataTable.instance.TryGetTargetor(level.Index, out var targetor) && targetor.IsValidTargetor
            ? targetor.FindTarget(m_Owner, autoTarget)
            : null;
    }

    /// <summary>Somebody speaks to him, or will do so after the fight, or he gathers: he ends the fight, and begins no other one.</summary>
    public bool OnlyStrikesBack => GameApp.instance.OpeningQueue.IsSpeaking || WaitsForQuest || IsGatheringForQuest;

    /// <summary>The page of his quest waits for the answer to another question, and nobody is there to give that.</summary>
    private bool HuntsMeanwhile => WaitsForPage && GameApp.instance.OpeningQueue is { IsUnanswered: true, IsSpeaking: false };

    private bool IsInAutoTargetRange(LivingObject target) =>
        Vector3.Distance(Owner.Position, target.Owner.Position) <= GameApp.instance.AdjustedPlayerAutoTargetRange
        && !SiegeManager.instance.IsOutsideGuard(target.Owner.Position);

    /// <summary>A choice that comes to nothing early is tried again in the next frame; a complete one starts the pause.</summary>
    private void HandleAutoInput()
    {
        if (IsAutoInputPaused || !ChooseAttackTarget(out var skillType))
            return;

        Release(AutoButtons);
        if (FindRoomToTake() is not null || m_attackTarget.Exists() && MustMakeRoom(m_attackTarget))
            return;
        if (m_attackTarget.Exists())
        {
            StopNavigation();
            API.LookAtPos(m_attackTarget.Owner.Position);
            m_heldButtons |= ButtonOf(IsTransformed ? ActiveSkillTypes.AwakenTransformAttack : skillType) & AutoButtons;
            CheckInput(isManualInput: false);
        }
        m_AutoInputRemainTime = GameApp.instance.PlayerAutoInputInterval;
    }

    /// <summary>From beside the ground of a battle, or the ring of a boss, he would win nothing. He does not turn his back to an enemy beside him for it.</summary>
    protected override Vector3? FindBetterPlace(LivingObject enemy)
    {
        const float Beside = 3;
        if ((ConflictManager.instance.StepOntoGround ?? GuildWarManager.instance.StepOntoGround ?? FieldManager.instance.FindRingToEnter(enemy)) is not { } ground)
            return base.FindBetterPlace(enemy);

        // After an attacker whom he does not reach from there he would only run out again.
        var (distance, fromGround) = (Vector3.Distance(enemy.Owner.Position, Owner.Position), Vector3.Distance(enemy.Owner.Position, ground));
        var staysInReach = enemy != m_TopPriorityTargetPlayer || fromGround <= m_playerSkillDistCheck;
        return fromGround <= distance || distance > Beside && staysInReach ? ground : base.FindBetterPlace(enemy);
    }

    /// <summary>The manual target comes first, then a player who attacked, then whatever is around.</summary>
    private bool ChooseAttackTarget(out ActiveSkillTypes skillType)
    {
        if (IsManualTargetEnemy())
        {
            m_attackTarget = API.CheckTargetMonsterAttackable(m_manualTarget!, EffectivePlayType, out skillType);
            return true;
        }
        if (GetTopPriorityTargetPlayer() is var attacker && attacker.Exists())
            return ChooseAttacker(attacker, out skillType);
        if (OnlyStrikesBack && !HuntsMeanwhile)
            return StrikeBack(out skillType);

        // There is no end to the packs around a boss.
        if (FieldManager.instance.TracingType == TracingType.FieldBoss)
        {
            (m_attackTarget, m_AutoTargetOutOfSkillRange, skillType) = (null, null, ActiveSkillTypes.Attack1);
            return true;
        }

        m_attackTarget = API.FindTargetMonsterAutomaticially(EffectivePlayType, ReferenceTarget, out skillType);
        if (m_attackTarget.Exists() && SiegeManager.instance.IsNeedless(m_attackTarget))
            m_attackTarget = null;
        if (m_attackTarget.Exists())
            m_AutoTargetOutOfSkillRange = null;
        else
            FindNextTarget();
        return true;
    }

    /// <summary>The fight that is on is ended, so that the player can read in peace.</summary>
    private bool StrikeBack(out ActiveSkillTypes skillType)
    {
        if (OpeningQueue.Opponent is var opponent && opponent.Exists() && !IsLeftBehind(opponent) && (opponent is not CharacterObject || MayAttack(opponent)))
            return ChooseAttacker(opponent, out skillType);

        (m_attackTarget, m_AutoTargetOutOfSkillRange, skillType) = (null, null, ActiveSkillTypes.Attack1);
        return true;
    }

    /// <summary>Who has come to talk does not run after a monster that goes home: it would lead him back into its pack.</summary>
    private bool IsLeftBehind(LivingObject opponent) => IsAutoTypeQuest && m_autoQuestState == AutoQuestState.TalkToNpc
        && opponent is MonsterObject { Controllers.BController: NetObjectController driven } && !driven.GetMoveToTargetActor().Exists();

    private bool ChooseAttacker(LivingObject attacker, out ActiveSkillTypes skillType)
    {
        skillType = ActiveSkillTypes.Attack1;
        if (API.IsTargetable(attacker, FindTargetOption.Attackable, DecisionTargetTypes.Enemy))
        {
            m_attackTarget = API.CheckTargetMonsterAttackable(attacker, EffectivePlayType, out skillType);
            if (m_attackTarget.Exists() || IsInAutoTargetRange(attacker))
            {
                m_AutoTargetOutOfSkillRange = m_attackTarget.Exists() ? null : attacker;
                return true;
            }
        }

        ForgetChasedTargets();
        return false;
    }

    private void FindNextTarget()
    {
        if (m_AutoTargetOutOfSkillRange.Exists() || EventSayManager.instance.IsWaitTalkEvent
            || ConflictManager.instance.UseAutoConflictChase || GuildWarManager.instance.UseAutoConflictChase)
        {
            return;
        }

        // Steering has only interrupted him: he does not hunt beside the conflict.
        if (m_wasLedToConflict && !IsManualMoving)
        {
            m_wasLedToConflict = false;
            if (Quests.UserTargetQuest is null && ConflictManager.instance.ResumeAutoConflictChase())
                return;
        }
        if (API.FindLivingObjectsInSphere(Owner.Position, GameApp.instance.AdjustedPlayerAutoTargetRange, FindTargetOption.Targetable) is { } around)
        {
            if (!MayAttackPlayers)
                around.RemoveAll(static actor => actor.LivingObjectType == LivingObjectTypes.Character);
            around.RemoveAll(static actor => actor is CharacterObject { IsAtPeace: true });
            around.RemoveAll(static actor => SiegeManager.instance.IsOutsideGuard(actor.Owner.Position) || SiegeManager.instance.IsNeedless(actor));
            around.RemoveAll(IsOffPatrol);
            UtilCode.Object3D.FindNearestObjectInList(Owner.Position, around, out m_AutoTargetOutOfSkillRange);
            around.Clear();
        }
        if (!m_AutoTargetOutOfSkillRange.Exists())
            SiegeManager.instance.GoOnToThrone();
    }

    private void HandleAutoSpecializeSkill()
    {
        if (m_autoSpecializeRemainTime > 0 || !Configuration.AutoTraitSkill || PlayType.Value != BattlePlayType.Auto)
            return;

        Release(SpecializeButtons);
        for (var type = ActiveSkillTypes.Specialize01; type <= ActiveSkillTypes.SpecializeSiege && !IsHeld(SpecializeButtons); type++)
        {
            if (FindSpecializeSkillTarget(type, ReferenceTarget).Exists())
                m_heldButtons |= ButtonOf(type);
        }
        CheckInput(isManualInput: false);
        m_autoSpecializeRemainTime = GameApp.instance.PlayerAutoInputInterval;
    }
}
