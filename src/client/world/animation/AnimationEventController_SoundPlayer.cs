using Engine;

/// <summary>Plays the sounds of a skill trigger. Other players and bots are heard only in a duel.</summary>
public sealed class AnimationEventController_SoundPlayer(AnimationEventController parent)
{
    public ClipEvent CurrentAnimationEvent { get; set; }

    /// <param name="useEventData">Key and delay come from the clip's event.</param>
    public void Play(AudioKey key, float delay, bool useEventData)
    {
        var actor = parent.Actor;
        var isOther = actor.IsBot || actor.Controllers.LivingObjectUtilityController.IsNetworkPlayer();
        if (!actor.m_AudioSource.Exists() || (isOther && !SceneManager.instance.IsArenaPvpScene()))
            return;

        if (!useEventData)
            SoundManager.instance.PlayByKey(key, actor, delay);
        else if (CurrentAnimationEvent.Text.Length > 0)
            SoundManager.instance.PlayByKey(new AudioKey(CurrentAnimationEvent.Text), actor, CurrentAnimationEvent.Float);
    }
}
