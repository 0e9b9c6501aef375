/*
 * Tells which skills are ready and does what entering an attack, skill or dash state takes. A
 * skill type is mapped to a slot by SlotOf, IsReady checks its cooldown, and
 * IsActiveSkillAvailable adds the actor's locks. The cooldown counters run upwards: some states
 * set theirs to 0 on entry, and a skill is ready once its counter has reached the maximum. On
 * entry Use makes the skill and its level current, after which Strike can pick a target within
 * that level's distance and play the animation. PrepareDash either starts a dash or enters the
 * state in m_aiStateAfterDash at once.
 */
using Engine;
using LevelData = SkillLevelDataBlock.Handle;

// Which skills may be used, and entering their states.
public sealed partial class LivingObjectUtilityController
{
    /// <summary>
    /// Ten ordinary slots, 0 to 9, come before the two special ones, 10 and 11.
    /// </summary>
    private const int SlotCount = 12, FirstSpecialSlot = 10;

    /// <summary>
    /// A basic attack needs the attack lock open; a slot skill or the fury skill needs the skill
    /// lock open as well. The remaining types depend only on the action lock and their own
    /// readiness.
    /// </summary>
    public bool IsActiveSkillAvailable(ActiveSkillTypes skillType) => Data.ActionLock.IsUnlock && HasCooledDown(skillType) && skillType switch
    {
        ActiveSkillTypes.Attack1 => Data.AttackLock.IsUnlock,
        _ when skillType == ActiveSkillTypes.SkillFury || SlotOf(skillType) >= 0 => Data.AttackLock.IsUnlock && Data.SkillLock.IsUnlock,
        _ => true,
    };

    /// <summary>He has the skill, and would be able to use it but for a stun or the like.</summary>
    public bool HasCooledDown(ActiveSkillTypes skillType) => Skills is not null && skillType switch
    {
        ActiveSkillTypes.Attack1 => Skills.Attacks is [not null, ..],
        _ when SlotOf(skillType) is >= 0 and var slot => IsReady(slot, Skills.Skills, Skills.SkillCoolDownTimeCurrent, Skills.SkillCoolDownTimeMax),
        ActiveSkillTypes.SkillFury => Skills.SkillFury is not null,
        ActiveSkillTypes.Evade => IsReady(Skills.SkillEvade, Skills.EvadeCoolDownTimeCurrent, Skills.EvadeCoolDownTimeMax),
        >= ActiveSkillTypes.Specialize01 and <= ActiveSkillTypes.Specialize03 => IsReady(
            skillType - ActiveSkillTypes.Specialize01, Skills.SkillSpecialize, Skills.SpecializeCoolDownTimeCurrent, Skills.SpecializeCoolDownTimeMax),
        ActiveSkillTypes.SpecializeSiege =>
            IsReady(Skills.SkillSpecializeSiege, Skills.SpecializeSiegeCoolDownTimeCurrent, Skills.SpecializeSiegeCoolDownTimeMax),
        >= ActiveSkillTypes.SpecializeChain01 and <= ActiveSkillTypes.SpecializeChain03 => IsReady(
            skillType - ActiveSkillTypes.SpecializeChain01, Skills.SkillSpecializeChain, Skills.SpecializeChainCoolDownTimeCurrent, Skills.SpecializeChainCoolDownTimeMax),
        ActiveSkillTypes.AwakenTransform =>
            IsReady(Skills.SkillAwakenTransform, Skills.AwakenTransformCoolDownTimeCurrent, Skills.AwakenTransformCoolDownTimeMax),
        ActiveSkillTypes.AwakenTransformAttack => Skills.SkillAwakenTransformAttack is not null,
        _ => false,
    };

    /// <summary>
    /// The cast turns a negative index into a huge number, so the -1 that SlotOf gives for a type
    /// without a slot fails the same comparison as an index past the end.
    /// </summary>
    public bool IsHaveSkill(int skillIndex) => (uint)skillIndex < (uint)Skills.Skills.Count && Skills.Skills[skillIndex] is not null;

    public bool IsHaveSkill(ActiveSkillTypes skillType) => IsHaveSkill(SlotOf(skillType));

    public int GetSkillsCount()
    {
        var count = 0;
        for (var slot = 0; slot < SlotCount; slot++)
            count += IsHaveSkill(slot) ? 1 : 0;
        return count;
    }

    /// <summary>The slots whose skills have cooled down, in the first <paramref name="activeSkillsSize"/> entries.</summary>
    public int[] GetActiveSkills(out int activeSkillsSize)
    {
        // Unused entries stay 0, which is a slot number too, so only the count tells them apart:
        // with slots 0, 3 and 10 ready the array begins 0, 3, 10, 0 and the size is 3.
        var slots = new int[SlotCount];
        activeSkillsSize = 0;
        for (var slot = 0; slot < SlotCount; slot++)
        {
            if (IsHaveSkill(slot) && IsGranted(slot) && Skills.SkillCoolDownTimeCurrent[slot] >= Skills.SkillCoolDownTimeMax[slot])
                slots[activeSkillsSize++] = slot;
        }
        return slots;
    }

    /// <summary>
    /// Reads the follow-up state and the target from the controller, so both must be set
    /// beforehand, as PrepareDash does. Without a skill for that state or without a target nothing
    /// happens.
    /// </summary>
    public void DashStart()
    {
        var (skill, target) = (Skills.GetSkillByAiState(Controller.m_aiStateAfterDash), Controller.m_attackTarget);
        if (skill is null || !target.Exists())
            return;

        var level = Skills.GetSkillLevelDataBySkillIndex(skill.Index);
        LookAtPos(target.Owner.Position);
        if (GapTo(target) <= level.Distance)
        {
            Controller.OnDashEnd();
            return;
        }

        var layers = SceneManager.instance.LayerMasks;
        parent.MovingController.StartDash(target, level, layers.MapObject | layers.LivingObject, false);
        Play(AnimState.Dash);
    }

    /// <summary>-1 for a type that has no slot.</summary>
    private static int SlotOf(ActiveSkillTypes skillType) => skillType switch
    {
        >= ActiveSkillTypes.Skill01 and <= ActiveSkillTypes.Skill10 => skillType - ActiveSkillTypes.Skill01,
        ActiveSkillTypes.SpecialSkill1 => FirstSpecialSlot,
        ActiveSkillTypes.SpecialSkill2 => FirstSpecialSlot + 1,
        _ => -1,
    };

    /// <summary>
    /// For a special slot a set flag grants the skill; it does not bar it.
    /// </summary>
    private bool IsGranted(int slot) => slot < FirstSpecialSlot ||
        Data.SpecialSkill.HasLockFlag(slot == FirstSpecialSlot ? SpecialSkillType.SpecialSkill1 : SpecialSkillType.SpecialSkill2);

    /// <summary>
    /// The lists may differ in length; an entry missing from one of them is not ready.
    /// </summary>
    private bool IsReady(int entry, IReadOnlyList<Skill?> skills, IReadOnlyList<float> cooled, IReadOnlyList<float> cooldowns) =>
        entry < skills.Count && entry < cooled.Count && entry < cooldowns.Count && IsReady(skills[entry], cooled[entry], cooldowns[entry]);

    /// <summary>
    /// A skill whose use the server has yet to answer is held back even if its counter is full.
    /// </summary>
    private bool IsReady(Skill? skill, float cooled, float cooldown) =>
        skill is not null && cooled >= cooldown && !Skills.IsServerResponseWaitSkill(skill.Index);

    private void EnterSkillState(AIStateTypes state)
    {
        switch (state)
        {
            case >= AIStateTypes.Attack and <= AIStateTypes.Attack4:
                EnterAttack(state);
                break;
            case >= AIStateTypes.Skill01 and <= AIStateTypes.SpecialSkill02:
                EnterSlotSkill(state);
                break;
            case AIStateTypes.IntroSkill:
                Use(Skills.SkillIntro, Skills.SkillLevelDataIntro);
                Play(AnimState.IntroSkill);
                break;
            case AIStateTypes.SkillFury:
                Use(Skills.SkillFury, Skills.SkillLevelDataFury);
                Play(AnimState.SkillFury);
                break;
            case AIStateTypes.Evade:
                Use(Skills.SkillEvade, Skills.SkillLevelDataEvade);
                Skills.EvadeCoolDownTimeCurrent = 0;
                Play(AnimState.Evade);
                break;
            case >= AIStateTypes.Specialize01 and <= AIStateTypes.Specialize03:
                if (state - AIStateTypes.Specialize01 is var entry && entry < Skills.SpecializeCoolDownTimeCurrent.Count)
                    Skills.SpecializeCoolDownTimeCurrent[entry] = 0;
                break;
            case AIStateTypes.SpecializeSiege:
                Skills.SpecializeSiegeCoolDownTimeCurrent = 0;
                break;
            case AIStateTypes.AwakenTransform:
                Use(Skills.SkillAwakenTransform, Skills.SkillLevelDataAwakenTransform);
                Skills.AwakenTransformCoolDownTimeCurrent = 0;
                Play(AnimState.AwakenTransform);
                break;
            case AIStateTypes.AwakenTransformAttack:
                // Strike reads the current level's distance, so it must wait until Use has found a
                // level.
                if (Use(Skills.SkillAwakenTransformAttack, Skills.SkillLevelDataAwakenTransformAttack))
                    Strike(AnimState.AwakenTransformAttack);
                break;
        }
    }

    private void EnterAttack(AIStateTypes state)
    {
        const int NoController = 2, NoAttack = 4, NoLevelEntry = 6, NoLevelData = 7, NoAnimation = 8;

        var slot = state - AIStateTypes.Attack;
        // The first obstacle wins, and the null test has to come first because the others read
        // Skills. A state two above Attack is slot 2 and needs three entries in both lists.
        var problem = Skills is null ? NoController : slot >= Skills.Attacks.Count ? NoAttack : slot >= Skills.AttackLevelDatas.Count ? NoLevelEntry : 0;
        if (problem == 0)
        {
            Use(Skills!.Attacks[slot], Skills.AttackLevelDatas[slot]);
            problem = Skills.SkillLevelDataCurrent.IsNull ? NoLevelData : Animation is null ? NoAnimation : 0;
        }

        // After a failure the state stays entered, but no target is sought and nothing is played.
        // Missing level data is not logged for a network player; other problems are.
        if (problem == 0)
            Strike(AnimState.Attack + slot);
        else if (problem != NoLevelData || !IsNetworkPlayer(Actor))
            Report("Attack", problem, state);
    }

    private void EnterSlotSkill(AIStateTypes state)
    {
        const int NoController = 2, NoAnimation = 5;

        if (Skills is null)
        {
            Report("Skill", NoController, state);
            return;
        }

        var slot = state - AIStateTypes.Skill01;
        if (slot >= Skills.Skills.Count || slot >= Skills.SkillLevelDatas.Count || !Use(Skills.Skills[slot], Skills.SkillLevelDatas[slot]))
            return;

        // The strike goes ahead without an animation, since Play tolerates its absence; the target
        // is chosen and the lack is only logged.
        Strike(AnimState.Skill01 + slot);
        if (Animation is null)
            Report("Skill", NoAnimation, state);
    }

    private static void Report(string kind, int problem, AIStateTypes state) =>
        CrashReporter.instance.Log($"LivingObjectUtilityController.SetAiState {kind} exception. state({problem}) aiState({state})");

    /// <summary>Makes it the current skill; false when there is nothing to use.</summary>
    private bool Use(Skill? skill, LevelData level)
    {
        (Skills.SkillCurrent, Skills.SkillLevelDataCurrent) = (skill, level);
        // The pair has been written by now, so even after false the former skill is no longer the
        // current one.
        return skill is not null && !level.IsNull;
    }

    private void Strike(AnimState animation)
    {
        Controller.m_attackTarget = Controller.API_FindTargetMonster(Skills.SkillLevelDataCurrent.Distance);
        Play(animation);
    }

    private void PrepareDash()
    {
        // Any client can relay a dash that leads to a dash, which would never end.
        if (Controller.m_aiStateAfterDash == AIStateTypes.Dash)
            Controller.m_aiStateAfterDash = AIStateTypes.Idle;

        var skill = Skills.GetSkillByAiState(Controller.m_aiStateAfterDash);
        var level = skill is null ? default : Skills.GetSkillLevelDataBySkillIndex(skill.Index);
        var target = Controller.m_attackTarget = FindDashTarget(skill, level);
        if (target.Exists() && IsLocalPlayer && !GameAppPrePlay.IsPrePlay)
            PacketFlow_Actor.CS_ActorUseTargetDash(Actor.ActorID, target.ActorID);

        // Not by CanAttack: the reach that it grants to players is one from which their blows miss.
        if (skill is not null && Controller.IsDashAvailable && CanDashToTarget(level, target) && GapTo(target!) > level.Distance && !IsRunningFrom(target!))
        {
            // m_aiStateAfterDash is kept, because the dash has still to lead to it.
            DashStart();
            return;
        }

        // This nests a second state change inside the first. A follow-up of None turns into Idle,
        // and one that is accepted has replaced Dash by the time the call returns, which the test
        // below relies on.
        SetAiState(Controller.m_aiStateAfterDash);
        Controller.m_aiStateAfterDash = AIStateTypes.None;

        // A skill that is still cooling down is refused, and no dash runs that would end the state.
        if (Controller.AIState == AIStateTypes.Dash)
            SetAiState(AIStateTypes.Idle);
    }

    /// <summary>
    /// A target picked by hand comes first, then a bot's own, and only then a search. Only the
    /// search path makes the skill current.
    /// </summary>
    private LivingObject? FindDashTarget(Skill? skill, LevelData level)
    {
        if (Controller is PlayerController player && player.IsManualTargetEnemy())
            return player.ManualTarget;
        if (Actor.IsBot)
            return Actor.TargetObject;

        // A state without a skill borrows the reach of the first attack; without that either, the
        // search distance is 0.
        var reach = level.IsNull ? FirstAttackLevel : level;
        var target = Controller.API_FindTargetMonster(reach.IsNull ? 0 : reach.DistanceDash);
        Use(skill, level);
        return target;
    }

    /// <summary>Who steers strikes where he runs to. A dash to an enemy behind him would only lead him back, and his blow into the air.</summary>
    private bool IsRunningFrom(LivingObject target)
    {
        // As a cosine this is about 107 degrees off the front, so somebody exactly at his side
        // does not yet count as behind.
        const float Behind = -0.3f;
        return Controller is PlayerController { IsManualMoving: true, m_aiStateAfterDash: AIStateTypes.Attack } && !CheckAttackTargetAngle(target, Behind);
    }
}
