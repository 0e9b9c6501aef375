/*
 * Creates effects at a point on the actor or on its target, and sends a packet about them when the
 * raise type asks for it. Play chooses the target and hands over to PlayTarget, which finds the
 * point and starts the effect but sends nothing itself. The indices stay set between calls, so
 * SetFuntionIndices has to run before a Play that sends, or the packet names an earlier entry.
 */
using System.Numerics;
using Engine;

/// <summary>Shows the effects of a skill trigger.</summary>
public sealed class AnimationEventController_EffectPlayer(AnimationEventController parent)
{
    private int m_SkillIndex, m_TriggerIndex, m_FunctionIndex;

    public AnimationEventController Parent { get; } = parent;

    /// <summary>Says which entry is played next, for other clients to play the same.</summary>
    public void SetFuntionIndices(int skillIndex, int triggerIndex, int functionIndex) =>
        (m_SkillIndex, m_TriggerIndex, m_FunctionIndex) = (skillIndex, triggerIndex, functionIndex);

    public void Play(
        string name, Vector3 offset, Vector3 scale, Vector3 rotation, float createDelay, float destroyTime, CreateOptions option,
        EffectDisplayLevels displayLevel, EffectAttachTypes attachType, EffectRaiseTypes raiseType, EffectPlayerTypes playerType, bool useRadius)
    {
        var actor = Parent.Actor;
        // Target and TargetHit take the controller's current target, which may be null; other
        // attach types stay on the actor.
        var target = attachType is EffectAttachTypes.Target or EffectAttachTypes.TargetHit ? Parent.CurrentTarget : actor;
        PlayTarget(name, offset, scale, rotation, createDelay, destroyTime, option, displayLevel, attachType, raiseType, playerType, useRadius, target, null);

        // The packet holds indices instead of name, offset and times, so a receiver has to look
        // the entry up in its own tables.
        if (raiseType == EffectRaiseTypes.NormalSyncByOwner && !GameAppPrePlay.IsPrePlay)
            PacketFlow_Actor.CS_ActorSyncEffect(actor.ActorID, actor.Owner.Position, actor.Owner.WorldAngles, m_SkillIndex, m_TriggerIndex, m_FunctionIndex);
    }

    public void PlayTarget(
        string name, Vector3 offset, Vector3 scale, Vector3 rotation, float createDelay, float destroyTime, CreateOptions option,
        EffectDisplayLevels displayLevel, EffectAttachTypes attachType, EffectRaiseTypes raiseType, EffectPlayerTypes playerType, bool useRadius,
        LivingObject? target, SceneObject? targetLink)
    {
        // Without a living reference to a target, or without a point on it, the effect is silently
        // left out.
        if (!target.Exists() || EffectManager.PointOf(target, attachType, targetLink) is var point && !point.Exists())
            return;

        if (useRadius)
            offset.Z += EffectManager.RadiusOffset(attachType, Parent.Actor, target);
        EffectManager.instance.CreateEffectWithDelay(
            name, Parent.Actor, point, offset, scale, rotation, createDelay, destroyTime, option, displayLevel, LOAD_PRIORITY.EFFECT);
    }
}
