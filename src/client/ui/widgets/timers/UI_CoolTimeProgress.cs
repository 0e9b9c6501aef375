/*
 * Fills an image and a percent label while a timed action runs. StartCoolTimeProgress stores the
 * length, the start time and a callback, and EachFrame measures the clock against them. Reaching
 * the length leads to CompleteCoolTimeProgress, which flashes, plays the effects and calls back.
 * Completing and breaking off both pass through EndCoolTimeProgress, which drops the callback and
 * blanks the display.
 */
using Engine;

/// <summary>Shows how far something has come that takes its time: gathering, boarding, opening a chest.</summary>
public class UI_CoolTimeProgress : BComponent
{
    private UIEffectLoader[] m_completedEffects = [];
    private Action? m_completeAction;
    private float m_coolTime;
    private float m_startTime;
    private int shownPercent;
    private bool m_isCooling;

    public Image m_uiCoolTimeMask;
    public Label m_uiCoolTimeProgressText;
    public TweenUIFader m_coolTimeCompletedFader;

    /// <summary>All effects below it play in the end.</summary>
    [Optional] public SceneObject? m_completedEffectsParent;

    public bool IsCooling => m_isCooling;

    /// <param name="coolTimeEndCallBack">Called when it has come to its end, not when it was broken off.</param>
    public void StartCoolTimeProgress(float coolTime, Action? coolTimeEndCallBack)
    {
        // A length of zero or less is ignored altogether: the callback is not called, and a run
        // already under way goes on.
        if (coolTime <= 0)
            return;

        // A start during a run replaces its length, time and callback, so the earlier callback is
        // not called.
        m_isCooling = true;
        (m_coolTime, m_startTime, m_completeAction) = (coolTime, Clock.Time, coolTimeEndCallBack);
    }

    public void TestCoolTime(float time) => StartCoolTimeProgress(time, null);

    public void CompleteCoolTimeProgress()
    {
        m_coolTimeCompletedFader.Owner.Active = true;
        m_coolTimeCompletedFader.flashImage.Color = Color.White;
        m_coolTimeCompletedFader.Close();
        foreach (var effect in m_completedEffects)
            effect.Play();

        // It may start the next one.
        var complete = m_completeAction;
        // Ending has to come before the callback. The other way round it would wipe the flag and
        // callback of a run that the callback had just started.
        EndCoolTimeProgress();
        complete?.Invoke();
    }

    /// <summary>Breaks it off.</summary>
    public void EndCoolTimeProgress()
    {
        m_isCooling = false;
        m_completeAction = null;
        Reset();
    }

    protected override void WhenCreated()
    {
        Reset();
        m_coolTimeCompletedFader.Owner.Active = false;
        // The effects are gathered once, inactive ones included; without a parent the list stays
        // empty and completing plays none.
        if (m_completedEffectsParent.Exists())
            m_completedEffects = m_completedEffectsParent.GetAllBelow<UIEffectLoader>(inactiveToo: true);
    }

    protected override void EachFrame()
    {
        if (!m_isCooling)
            return;

        var elapsed = Clock.Time - m_startTime;
        if (elapsed >= m_coolTime)
        {
            CompleteCoolTimeProgress();
            return;
        }

        m_uiCoolTimeMask.Amount = elapsed / m_coolTime;
        // Cut down to a whole percent: 1.5 of 4 seconds fills 0.375 and shows 37%. The image moves
        // every frame, the text only when this number changes.
        var percent = (int)(elapsed / m_coolTime * 100);
        if (percent == shownPercent)
            return;

        shownPercent = percent;
        m_uiCoolTimeProgressText.Text = $"{percent}%";
    }

    private void Reset()
    {
        m_uiCoolTimeMask.Amount = 0;
        m_uiCoolTimeProgressText.Text = "";
        // No percent equals -1, so the first frame of a run writes its text even at 0%.
        shownPercent = -1;
    }
}
