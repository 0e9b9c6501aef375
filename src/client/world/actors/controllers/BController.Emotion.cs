/*
 * Counts down a random wait and then sets the animator's emotion flags. The caller keeps the timer
 * and passes it in again each time; the listener added with the emotion removes itself through
 * ResetRandomEmotionProcess.
 */
using Engine;

// A character that stands around for long does something by itself.
public abstract partial class BController
{
    private const float ShortestEmotionWait = 7, LongestEmotionWait = 10;

    private XAction<int, int>.Func? m_EmotionRandomEvent;

    /// <param name="timer">Null starts the wait. It stays at 0 after the emotion until the caller clears it.</param>
    protected virtual void UpdateRandomEmotion(ref float? timer)
    {
        if (timer is not { } left)
        {
            timer = float.Lerp(ShortestEmotionWait, LongestEmotionWait, Chance.Source.NextSingle());
            return;
        }
        if (left <= 0)
            return;

        // Clamping makes the timer land on exactly 0, so the emotion starts once and the check
        // above stops later calls.
        timer = Math.Max(0, left - Clock.Delta);
        if (timer == 0)
            PlayRandomEmotion();
    }

    protected virtual void ResetRandomEmotionProcess()
    {
        if (m_EmotionRandomEvent is not null)
            m_Owner.Controllers.AnimationController.OnStateChanged.Remove(m_EmotionRandomEvent);
    }

    private void PlayRandomEmotion()
    {
        var animation = m_Owner.Controllers.AnimationController;
        if (!animation.Animator.Exists())
            return;

        animation.Animator.Set(AnimatorHash.EmotionRandom, true);
        animation.Animator.Set(AnimatorHash.EmotionRandomValue, 1);
        m_EmotionRandomEvent ??= OnRandomEmotionAnimationStateChanged;
        // Removing the same stored delegate first keeps a repeated emotion from adding a second
        // listener.
        animation.OnStateChanged.Remove(m_EmotionRandomEvent);
        animation.OnStateChanged.Add(m_EmotionRandomEvent);
    }

    private void OnRandomEmotionAnimationStateChanged(int prevStateHash, int currentStateHash)
    {
        // A change out of StandIdle keeps the listener; the next change out of another state drops
        // it.
        if (prevStateHash != AnimatorHash.StandIdle)
            ResetRandomEmotionProcess();
    }
}
