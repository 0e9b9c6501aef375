/*
 * Connects clip events to the tables that describe skill triggers. AnimationEventTriggerHandler
 * turns an event into a skill index and a trigger index, then asks the effect, sound and function
 * tables in turn to run the matching entries on the players it was given. Load fills the tables;
 * until then the Play methods return false and nothing is played. The handler keeps no state for a
 * single actor, so the players passed in decide who acts.
 */
using Engine;

/// <summary>Looks up what a trigger of a skill does, and has the actor's players do it.</summary>
public sealed class RuntimeSkillTriggerHandler
{
    public TriggerTable? TriggerTable { get; private set; }
    public FunctionTriggerTable? TriggerFunctionTable { get; private set; }
    public SoundTriggerTable? SoundFunctionTable { get; private set; }
    public EffectTriggerTable? EffectFunctionTable { get; private set; }

    /// <summary>The skill is the one bound to the state that plays the clip.</summary>
    public static bool GetTriggerIndex(LivingObject owner, in ClipEvent animationEvent, out int skillIndex, out int triggerIndex)
    {
        // Without a skill controller, or with a state that no skill is bound to, both indices
        // become -1.
        var skill = owner.Controllers.ActiveSkillController?.GetSkillByStateHashCode(animationEvent.State.Hash);
        (skillIndex, triggerIndex) = skill is null ? (-1, -1) : (skill.Index, animationEvent.Int);
        // Trigger 0 is valid. A negative integer in the event gives false even when a skill was
        // found, and skillIndex then still holds that skill.
        return triggerIndex >= 0;
    }

    public void Load()
    {
        TriggerTable = TriggerTable.Load();
        TriggerFunctionTable = FunctionTriggerTable.Load();
        SoundFunctionTable = SoundTriggerTable.Load();
        EffectFunctionTable = EffectTriggerTable.Load();
    }

    public void AnimationEventTriggerHandler(
        AnimationEventController parent, in ClipEvent animationEvent, AnimationEventController_SoundPlayer soundPlayer,
        AnimationEventController_EffectPlayer effectPlayer, AnimationEventController_FunctionPlayer functionPlayer)
    {
        if (!GetTriggerIndex(parent.Actor, animationEvent, out var skillIndex, out var triggerIndex))
            return;

        // Stored before the players run, so that whatever they call can already read the index of
        // this event.
        parent.CurrentTriggerIndex = triggerIndex;
        PlayEffect(effectPlayer, skillIndex, triggerIndex);
        PlaySound(soundPlayer, skillIndex, triggerIndex, animationEvent);
        // Functions run last: a target that one of them picks is not yet set when this trigger's
        // effects and sounds are invoked. The results of all three calls are ignored, so a trigger
        // without an entry in one table still gets the others.
        PlayFunction(functionPlayer, skillIndex, triggerIndex);
    }

    public bool PlayFunction(AnimationEventController_FunctionPlayer functionPlayer, int skillIndex, int triggerIndex) =>
        TriggerFunctionTable.Exists() && TriggerFunctionTable.Invoke(functionPlayer, skillIndex, triggerIndex);

    /// <summary>
    /// Takes the event as well, because a sound entry may use the key and delay from the clip
    /// instead of its own.
    /// </summary>
    public bool PlaySound(AnimationEventController_SoundPlayer soundPlayer, int skillIndex, int triggerIndex, in ClipEvent animationEvent) =>
        SoundFunctionTable.Exists() && SoundFunctionTable.Invoke(soundPlayer, skillIndex, triggerIndex, animationEvent);

    public bool PlayEffect(AnimationEventController_EffectPlayer effectPlayer, int skillIndex, int triggerIndex) =>
        EffectFunctionTable.Exists() && EffectFunctionTable.Invoke(effectPlayer, skillIndex, triggerIndex);

    /// <summary>Those of the trigger's effects that pass a filter, on a target.</summary>
    public bool PlayEffect(
        AnimationEventController_EffectPlayer effectPlayer, int skillIndex, int triggerIndex, LivingObject? target, SceneObject? targetLink, EffectFilter? filter) =>
        EffectFunctionTable.Exists() && EffectFunctionTable.Invoke(effectPlayer, skillIndex, triggerIndex, target, targetLink, filter);

    /// <summary>One of the trigger's effects, on a target.</summary>
    public bool PlayEffect(
        AnimationEventController_EffectPlayer effectPlayer, int skillIndex, int triggerIndex, int effectIndex, LivingObject? target, SceneObject? targetLink) =>
        EffectFunctionTable.Exists() && EffectFunctionTable.Invoke(effectPlayer, skillIndex, triggerIndex, effectIndex, target, targetLink, null);
}
