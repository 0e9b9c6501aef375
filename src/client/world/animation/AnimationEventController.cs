using System.Collections;
using Engine;

/// <summary>
/// Stands on an actor's model and plays the effects, sounds and functions of the skill triggers that its clips name. It also
/// keeps the target of the running skill.
/// </summary>
public sealed class AnimationEventController : Component
{
    private readonly Action m_restoreAnimationSpeed;
    private Routine? m_RestoreLookAtSpeed;
    private float m_OldLookAtSpeed = 20;

    public AnimationEventController()
    {
        (SoundPlayer, EffectPlayer, FunctionPlayer) = (new(this), new(this), new(this));
        m_restoreAnimationSpeed = RestoreAnimationSpeed;
    }

    public LivingObject Actor { get; set; } = null!;

    public AnimationEventController_SoundPlayer SoundPlayer { get; }
    public AnimationEventController_EffectPlayer EffectPlayer { get; }
    public AnimationEventController_FunctionPlayer FunctionPlayer { get; }

    /// <summary>That of the last event.</summary>
    public int CurrentTriggerIndex { get; set; }

    public LivingObject? CurrentTarget
    {
        get;
        set
        {
            var old = field;
            field = value;
            if (Actor.Controllers.BController is var controller && controller.Exists())
                controller.OnTargetChanged(old, value);
            UpdateCurrentTargetLink();
        }
    }

    /// <summary>The target's body link that is nearest to the actor.</summary>
    public SceneObject? CurrentTargetLink { get; private set; }

    private static RuntimeSkillTriggerHandler Triggers => SkillDataTable.instance.RuntimeSkillTriggerHandler;

    private MonsterController? Monster => Actor.IsMob ? Actor.Controllers.BController as MonsterController : null;

    /// <summary>Who is slain in the middle of a blow still plays it while his fall begins, but no longer strikes or charges.</summary>
    public void OnAnimationEventTrigger(in ClipEvent animationEvent)
    {
        if (!Actor.CompareAIState(AIStateTypes.Die))
            Triggers.AnimationEventTriggerHandler(this, animationEvent, SoundPlayer, EffectPlayer, FunctionPlayer);
    }

    /// <summary>Plays one effect of a trigger, as another client asked.</summary>
    public void PlayEffectTarget(int skillIndex, int triggerIndex, int effectIndex, LivingObject? target, SceneObject? targetLink) =>
        Triggers.PlayEffect(EffectPlayer, skillIndex, triggerIndex, effectIndex, target, targetLink);

    public void Aim()
    {
        FunctionPlayer.FindTarget();
        FunctionPlayer.LookAtCurrentTarget();
    }

    public void UpdateCurrentTargetLink() =>
        CurrentTargetLink = CurrentTarget.Exists() ? PhysicsUtility.GetNearestTransform(Actor.Owner.Position, CurrentTarget.BodyLinks) : null;

    public void _PlaySoundByKey(ClipEvent animationEvent) => FunctionPlayer.PlaySoundByKey(new AudioKey(animationEvent.Text), animationEvent.Float, animationEvent.Int == 1);

    public void _PlaySoundByKey_Lobby(ClipEvent animationEvent)
    {
        if (SceneManager.instance.IsLobbyScene())
            _PlaySoundByKey(animationEvent);
    }

    /// <param name="speed">A factor; 1 is the normal speed.</param>
    public void ChangeAnimationSpeed(float speed) => Actor.Controllers.AnimationController.SetModifySpeed(speed - 1);

    /// <summary>Changes the speed for a time. Of two changes that overlap, the later one decides when it ends.</summary>
    public void ChangeAnimationSpeed(float time, float speed)
    {
        ChangeAnimationSpeed(speed);
        CancelTimer(m_restoreAnimationSpeed);
        After(time, m_restoreAnimationSpeed);
    }

    public void RestoreAnimationSpeed() => ChangeAnimationSpeed(1);

    /// <summary>Lets a monster turn faster or slower for a time.</summary>
    public void ChangeLookAtSpeed(float speed, float time)
    {
        if (Monster is var monster && !monster.Exists())
            return;

        RestoreLookAtSpeed();
        (m_OldLookAtSpeed, monster.LookAtSpeed) = (monster.LookAtSpeed, speed);
        m_RestoreLookAtSpeed = StartRoutine(RestoreLookAtSpeedAfter(time));
    }

    /// <summary>Routines end with their object, and a pooled monster must not keep the speed of its last skill.</summary>
    protected override void WhenDisabled() => RestoreLookAtSpeed();

    private IEnumerator RestoreLookAtSpeedAfter(float time)
    {
        yield return Wait.Seconds(time);
        RestoreLookAtSpeed();
    }

    private void RestoreLookAtSpeed()
    {
        if (m_RestoreLookAtSpeed is null)
            return;

        StopRoutine(m_RestoreLookAtSpeed);
        m_RestoreLookAtSpeed = null;
        if (Monster is var monster && monster.Exists())
            monster.LookAtSpeed = m_OldLookAtSpeed;
    }
}
