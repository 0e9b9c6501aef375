/*
 * Runs a popup that shows one number object a second, with a sound at each step. StartCount sets
 * the range, starts the repeating timer and shows the first number at once; each UpdateCount shows
 * a number and lowers the count for the next tick. The tick that finds the count below the target
 * stops the timer and closes the popup, so the last number stays up for its full second.
 */
using Engine;

/// <summary>Counts the last seconds before something begins: 3, 2, 1, 0.</summary>
public class UI_CountDown : UIPopupTweenSeq
{
    private const int Highest = 3;

    private int m_curCount;
    private int m_targetCount;

    /// <summary>The one at each place shows that number.</summary>
    public SceneObject?[] m_numberObjects = [];
    public string m_countDownAudioKey = "";
    public string m_countDownFinishAudioKey = "";

    public Signal OnZeroEvent = new();

    /// <param name="count">Above 3 it counts as 3.</param>
    /// <param name="target">The last number that is shown.</param>
    public void StartCount(int count, int target)
    {
        // A count still running would otherwise keep its timer, and both would lower the same
        // m_curCount.
        CancelTimers();
        (m_curCount, m_targetCount) = (Math.Min(count, Highest), target);
        // The timer is set before the first update, because that update cancels it when the count
        // starts below the target. In the other order it would be left running.
        Every(1, 1, UpdateCount);
        UpdateCount();
    }

    public override void OnAwake()
    {
        base.OnAwake();
        var sound = SoundManager.instance;
        if (!sound.Exists())
            return;

        sound.PreLoadSound(m_countDownAudioKey, LOAD_PRIORITY.IMMEDIATELY);
        sound.PreLoadSound(m_countDownFinishAudioKey, LOAD_PRIORITY.IMMEDIATELY);
    }

    /// <summary>
    /// From 5 to a target of 1 it shows 3, 2, 1; the tick at 0 raises OnZeroEvent, plays the
    /// finishing sound and closes without showing a number. With a target of 0 the 0 is shown too,
    /// and the tick at -1 closes silently.
    /// </summary>
    private void UpdateCount()
    {
        foreach (var number in m_numberObjects)
            number.ShowIf(false);

        if (m_curCount == 0)
            OnZeroEvent.Raise();
        if (m_curCount >= 0)
            UISystemSound.Play(m_curCount == 0 ? m_countDownFinishAudioKey : m_countDownAudioKey);
        if (m_curCount < m_targetCount)
        {
            CancelTimers();
            Close();
            return;
        }

        m_numberObjects.ElementAtOrDefault(m_curCount).ShowIf(true);
        m_curCount--;
    }
}
