/*
 * Defines the behaviours that PassiveSkillController calls at frames and at changes of AI state. A
 * skill overrides a Has property together with its hook, since the controller registers it only
 * for the hooks whose property is true. The two speed skills act when a state begins and put the
 * base animation speed back to 1 when it closes; the potion skill checks the player's health at
 * updates, with a wait in between.
 */
using Engine;
using static AIStateTypes;

/// <summary>A behaviour that hears of its actor's frames or AI states.</summary>
public abstract class PassiveSkillBase
{
    public virtual bool HasDoUpdate => false;
    public virtual bool HasDoBeginState => false;
    public virtual bool HasDoClosingState => false;

    public virtual void DoUpdate(LivingObject parent) { }

    public virtual void DoBeginState(LivingObject parent, AIStateTypes beginState) { }

    public virtual void DoClosingState(LivingObject parent, AIStateTypes closingState) { }

    protected static void SetBaseSpeed(LivingObject actor, float speed) => actor.Controllers.AnimationController.SetBaseSpeed(speed);
}

public sealed class PassiveSkillCollection : List<PassiveSkillBase>;

/// <summary>Attack speed makes the motions of attacks and slot skills faster.</summary>
public sealed class PassiveSkill_SkillSpeed : PassiveSkillBase
{
    public override bool HasDoBeginState => true;
    public override bool HasDoClosingState => true;

    /// <summary>
    /// The range rests on the order of the AIStateTypes members, so a member inserted between these
    /// two counts as a skill state.
    /// </summary>
    public static bool IsSkillState(AIStateTypes state) => state is (>= Attack and <= Skill06) or AwakenTransformAttack;

    public override void DoBeginState(LivingObject parent, AIStateTypes beginState)
    {
        // A ratio of 0.2 plays the motion at 1.2. It is read once, so a change during the motion
        // counts from the next skill state.
        if (IsSkillState(beginState))
            SetBaseSpeed(parent, 1 + parent.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.AttackSpeedRatio));
    }

    public override void DoClosingState(LivingObject parent, AIStateTypes closingState)
    {
        if (IsSkillState(closingState))
            SetBaseSpeed(parent, 1);
    }
}

/// <summary>An actor takes its speed from its stats whenever it may begin to move.</summary>
public sealed class PassiveSkill_MovingSpeed : PassiveSkillBase
{
    public override bool HasDoBeginState => true;
    public override bool HasDoClosingState => true;

    public override void DoBeginState(LivingObject parent, AIStateTypes beginState)
    {
        // The whole pattern is tested before the &&, so Move also needs an existing
        // MovingController.
        if (beginState is Move or (>= Chase and <= SpecializeSiege) && parent.Controllers.MovingController is var moving && moving.Exists())
            moving.UpdateSpeed();
    }

    public override void DoClosingState(LivingObject parent, AIStateTypes closingState)
    {
        // This range has its own upper end, GoToSpawnPos, and like the one above depends on the
        // order of the enum.
        if (closingState is >= Move and <= GoToSpawnPos)
            SetBaseSpeed(parent, 1);
    }
}

/// <summary>The player drinks a potion when his health falls below the share that he has set.</summary>
public sealed class PassiveSkill_AutoHPPotion : PassiveSkillBase
{
    private const float WaitAfterDrinking = 1;

    private RemainTime m_autoRemainTime;

    public override bool HasDoUpdate => true;

    /// <summary>
    /// Outside the arena colosseum the first test fails and ColosseumManager is not touched.
    /// </summary>
    private static bool IsBetweenArenaRounds => SceneManager.instance.IsArenaColosseumScene() &&
        ColosseumManager.instance.CurrentFieldState is not (FIELD_STATE.ARENA_PLAY or FIELD_STATE.ARENA_PLAY_OVERTIME);

    public override void DoUpdate(LivingObject parent)
    {
        if (m_autoRemainTime > 0 || IsBetweenArenaRounds)
            return;

        // With a condition of 0.5, 40 of 100 health is low, but exactly 50 is not.
        var isLow = Configuration.AutoHPPotionCondition > parent.LivingData.Health.Value / parent.LivingData.MaxHealth.Value;
        if (isLow)
            parent.Controllers.PotionController?.UsePotion(PotionType.HP);
        // The wait is set even if there was no PotionController to drink from, so a low health
        // does not ask for a potion at each update.
        m_autoRemainTime = isLow ? WaitAfterDrinking : GameApp.instance.PlayerAutoHPPotionInterval;
    }
}
