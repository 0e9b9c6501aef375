/*
 * Runs a row of checks on one player in one field, each of which drives a controller directly and
 * reads back its state. The checks share that player and run in the order of the calls, so they
 * tidy up where the next one would be disturbed: states are cleared, the manual target is dropped,
 * the skills are set up again. Most of them take no frame at all; those on components and
 * animation step the walk, because time has to pass for them.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>The player's controllers, called by hand between two frames, so the server has no say.</summary>
public class CombatControllerTests
{
    /// <summary>
    /// As the checks below show, the root locks movement, the stun locks actions and sets the AI
    /// state, and the bulwark turns a damage of 100 into 60.
    /// </summary>
    private const uint Stun = 149001, Root = 149006, Bulwark = 149007;

    [Fact]
    public void States_cooldowns_and_components_undo_what_they_did() => Walk.Run(CombatControllers);

    private static void CombatControllers()
    {
        using var walk = Walk.InField(new() { Level = 30 }, WalkSetup.Unseen);
        var player = walk.Player;
        A_lock_lasts_until_the_last_state_of_its_kind(player);
        A_view_that_is_disabled_hears_nothing(player);
        The_servers_remaining_times_are_believed_within_a_second(player.Controllers.ActiveSkillController);
        A_verdict_frees_the_skill_that_was_used_even_when_its_slot_has_changed(player.Controllers.ActiveSkillController);
        A_skill_that_comes_after_the_timers_gets_one_that_is_ready(player.Controllers.ActiveSkillController);
        What_is_ready_stays_so_when_its_cooldown_gets_longer(player.Controllers.ActiveSkillController);
        Components_leave_no_trace(walk, player);
        A_motion_goes_on_when_the_body_changes(walk, player.Controllers.AnimationController);
    }

    private static void A_lock_lasts_until_the_last_state_of_its_kind(CharacterObject player)
    {
        var (states, data, heard) = (player.Controllers.StateController, player.LivingData, "");
        // The handlers write one sign for each event, so the string holds both the number and the
        // order of the reports.
        states.OnCreateHandler.Add((_, _) => heard += "+");
        states.OnDestroyHandler.Add((_, _) => heard += "-");
        states.AddState(1, Root, 1000, 1);
        // A second root under another id. Removing the first must leave the lock in place, and
        // only the removal of this one may open it.
        states.AddState(2, Root, 1000, 1);
        // An index without effect here: the expected record has no sign for it. The removal of 404
        // below names an id that was not added, and changes nothing either.
        states.AddState(3, stateIndex: 404, 1000, 1);
        states.RemoveState(1);
        states.RemoveState(404);
        Assert.True(data.MoveLock.IsLock);
        states.RemoveState(2);
        // Three states were added and two removed, yet the record is one plus and one minus: a
        // kind is reported when its first state comes and when its last one goes.
        Assert.Equal(("+-", false), (heard, data.MoveLock.IsLock));

        var damage = 100f;
        states.AddState(4, Stun, 1000, 1);
        states.AddState(5, Bulwark, 1000, 1);
        // The damage is passed by reference and reduced in place, from 100 to 60, while the stun
        // holds at the same time.
        states.OnDamage(ref damage, player);
        Assert.Equal((60, AIStateTypes.Stun, true), (damage, player.Controllers.BController.AIState, data.ActionLock.IsLock));
        states.Clear();
        Assert.Equal(
            (AIStateTypes.Idle, false, false), (player.Controllers.BController.AIState, data.ActionLock.IsLock, data.MoveLock.IsLock));
    }

    private static void A_view_that_is_disabled_hears_nothing(CharacterObject player)
    {
        var (view, states) = (new StateView(), player.Controllers.StateController);
        var connector = StateListConnector.Create(
            view, StateListConnector.BuffListConnectorType.CurrentTarget, StateListConnector.EventTypes.Default)!;
        var controller = (PlayerController)player.Controllers.BController;
        // The connector follows the current target. With the player as his own target, the states
        // added to him are the ones it reports.
        controller.ManualTarget = player;
        connector.OnEnable();
        connector.OnDisable();
        states.AddState(1, Root, 1000, 1);
        connector.OnEnable();
        states.Clear();
        connector.OnDisable();
        controller.ManualTarget = null;
        // The first enabling reports 0 states. The root added while the view is disabled gives no
        // entry. The second enabling reports 1 and the clearing 0. A connector that went on
        // listening would have added another entry in between.
        Assert.Equal([0, 1, 0], view.Counts);
    }

    private static void The_servers_remaining_times_are_believed_within_a_second(ActiveSkillController skills)
    {
        // The timer holds elapsed time, the server sends what remains. With a length of 10, a
        // remainder of 4.5 gives 5.5. A remainder of 10.5 is still believed and gives -0.5, but 12
        // is more than a second too long and counts as ready, as 0 does.
        var length = skills.SkillCoolDownTimeMax[0];
        foreach (var (remaining, elapsed) in new[] { (4.5f, length - 4.5f), (length + 0.5f, -0.5f), (length + 2, length), (0, length) })
        {
            // The time is sent in milliseconds. The entry carries slot position 3, yet it is place
            // 0 that must change, because the entry names the index of the skill there. Place 1
            // has to stay ready.
            skills.SetSkillCoolDownTime(
                [new() { skillSlotPos = 3, index = skills.Skills[0]!.Index, cooldownRemained = (long)(remaining * 1000) }], true);
            Assert.Equal(elapsed, skills.SkillCoolDownTimeCurrent[0], 0.001f);
            Assert.Equal(skills.SkillCoolDownTimeMax[1], skills.SkillCoolDownTimeCurrent[1]);
        }
    }

    private static void A_verdict_frees_the_skill_that_was_used_even_when_its_slot_has_changed(ActiveSkillController skills)
    {
        // Both are read before the slots are cleared, for afterwards the slots no longer hold
        // them.
        var (used, level) = (skills.Skills[0]!, skills.SkillLevelDatas[0].Index);
        skills.UseSkill(AIStateTypes.Skill01);
        Assert.True(skills.IsServerResponseWaitSkill(used.Index));

        skills.ClearSkills();
        skills.InitSkillAIState();
        // The verdict comes while the slots are empty, so the waiting skill has to be found by its
        // uid and not by its slot.
        skills.OnRecvActorUseSkill(skills.GetSkillUid_Current(level), success: true);
        Assert.False(skills.IsServerResponseWaitSkill(used.Index));
        // Fills the slots again, which the following checks need.
        skills.InitActiveSkill();
    }

    private static void A_skill_that_comes_after_the_timers_gets_one_that_is_ready(ActiveSkillController skills)
    {
        // The timers are set up while the list is empty, and only then is the list filled. Each
        // skill that comes late must have got a timer of its own, with the elapsed time equal to
        // the full length.
        skills.SkillSpecialize.Clear();
        skills.InitCooldown();
        skills.InitSkillList(false);
        Assert.Equal(skills.SkillSpecialize.Count, skills.SpecializeCoolDownTimeCurrent.Count);
        Assert.Equal(skills.SpecializeCoolDownTimeMax, skills.SpecializeCoolDownTimeCurrent);
    }

    private static void What_is_ready_stays_so_when_its_cooldown_gets_longer(ActiveSkillController skills)
    {
        // As a chain skill that was offered and not used.
        skills.SkillCoolDownTimeMax[0] = skills.SkillCoolDownTimeCurrent[0] = 1.5f;
        // Sets the true length again. If the elapsed 1.5 stayed as it was, a skill with a length
        // of 8 would suddenly have 6.5 seconds to wait.
        skills.InitCoolTimeLength();
        Assert.Equal(skills.SkillCoolDownTimeMax[0], skills.SkillCoolDownTimeCurrent[0]);
        // Proves that the length did grow beyond 1.5, without which the equality above would say
        // nothing.
        Assert.True(skills.SkillCoolDownTimeMax[0] > 2);
    }

    private static void Components_leave_no_trace(Walk walk, CharacterObject player)
    {
        // The size is noted before the scaling begins, since the last check compares with it
        // exactly.
        var (components, size) = (player.Controllers.PassiveSkillController.Skills, player.Owner.LocalScale);
        components.Add(new PassiveSkillComponentAttackRatio(player, 0.1f, 0.25f));
        components.Add(new PassiveSkillComponentAttackRatio(player, 60, 0.5f));
        components.Add(new PassiveSkillComponentStun(player, 0.1f));
        components.Add(new PassiveSkillComponentStun(player, 60));
        components.Add(new PassiveSkillComponentScaling(player, 2, 1, 1, 1, Ease.Linear, Ease.Linear));
        walk.StepSeconds(0.5);
        // After half a second the two components of 0.1 seconds are gone and three are left. The
        // ratio is 0.5 and not 0.75, and the lock holds because the longer stun still needs it.
        Assert.Equal((3, 0.5f, true), (components.Count, AttackRatio(), player.LivingData.ActionLock.IsLock));
        Assert.True(player.Owner.LocalScale.X > size.X);

        // Clearing the list must take back what the components did, although two of them had
        // nearly a minute left.
        components.Clear();
        walk.StepSeconds(0.5);
        Assert.Equal<(float, bool, Vector3)>(
            (0, false, size), (AttackRatio(), player.LivingData.ActionLock.IsLock, player.Owner.LocalScale));

        float AttackRatio() => player.LivingData.StatusModify.GetValue(StatusData.StatusTypes.AttackRatio);
    }

    private static void A_motion_goes_on_when_the_body_changes(Walk walk, AnimationController animation)
    {
        animation.SetAnimState(AnimState.EmotionSelect01);
        walk.StepSeconds(0.5);
        // Read before the controller is set up again, as the time must be greater afterwards. An
        // animation that began anew would be close to 0 after two steps.
        var played = AnimationController.GetAnimationPlayCurrentTime(animation.Animator);
        animation.InitController(forceInit: true);
        animation.SyncPrevAnim();
        walk.Step(2);
        Assert.True(animation.CheckCurrentAnim(AnimationController.GetAnimStateHash(AnimState.EmotionSelect01)));
        Assert.True(AnimationController.GetAnimationPlayCurrentTime(animation.Animator) > played);
    }

    private sealed class StateView : IStateListner
    {
        /// <summary>
        /// Null would mean that the view was called without a list, which is different from an
        /// empty list with a count of 0.
        /// </summary>
        public List<int?> Counts { get; } = [];

        public void OnStateChanged(StateController.StateInfo? state, LinkedList<StateController.StateInfo>? stateList) =>
            Counts.Add(stateList?.Count);
    }
}
