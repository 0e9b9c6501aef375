/*
 * Animates pictures, texts and groups when their component is enabled, most of them also on a
 * call. The start value is written at once, and a tween then runs to the end value. An older tween
 * on the same target is stopped for a new run, since two would write the same value in turn.
 * TweenCanvasAlphas drives many groups through one number, so it tags its tween with itself, where
 * the others stop theirs by the target.
 */
using Engine;

/// <summary>Fades a picture and a text.</summary>
public sealed class TweenAlpha : UITween
{
    public float from = 1;
    public float to = 1;
    [Optional] public Image? m_refImage;
    [Optional] public Label? m_refText;
    public bool m_autoPlay = true;

    public void Begin()
    {
        Fade(m_refImage);
        Fade(m_refText);
    }

    protected override void WhenEnabled()
    {
        if (m_autoPlay)
            Begin();
    }

    protected override void WhenDisabled()
    {
        Stop(m_refImage);
        Stop(m_refText);
    }

    /// <summary>
    /// A missing picture or text is passed over, so either may be left empty. Only the alpha is set
    /// to the start value; the rest of the colour stays.
    /// </summary>
    private void Fade(Graphic? graphic)
    {
        if (!graphic.Exists())
            return;

        Tweens.StopOn(graphic);
        graphic.Color = graphic.Color.WithAlpha(from);
        Run(graphic.FadeTo(to, m_durationTime));
    }

    private static void Stop(Graphic? graphic)
    {
        if (graphic.Exists())
            Tweens.StopOn(graphic);
    }
}

/// <summary>Lets a band of light run over a picture.</summary>
public sealed class TweenBling : UITween
{
    public float from = 1;
    public float to = 1;
    [Optional] public Image? m_refImage;
    public bool m_autoPlay = true;

    public void Begin()
    {
        if (!m_refImage.Exists())
            return;

        Tweens.StopOn(m_refImage);
        m_refImage.Factor = from;
        var shine = Tweens.To(m_refImage, static image => image.Factor, static (image, value) => image.Factor = value, to, m_durationTime);
        // The pause is inside the looped sequence, so it follows the light in each round: 0.5
        // seconds of shine and a delay of 2 make a round of 2.5. On ties the sequence to the
        // image, by which the StopOn above can find it.
        Tweens.Sequence().Append(shine.Eased(m_easeType)).AppendPause(m_delayime).Looped(m_loopCount, m_loopType).On(m_refImage);
    }

    protected override void WhenEnabled()
    {
        if (m_autoPlay)
            Begin();
    }
}

/// <summary>Fades a group whenever it appears.</summary>
public sealed class TweenCanvasAlpha : UITween
{
    public float from;
    public float to = 1;
    public Group m_canvasGroup;

    public void Begin()
    {
        Tweens.StopOn(m_canvasGroup);
        m_canvasGroup.Alpha = from;
        var fade = m_canvasGroup.FadeTo(to, m_durationTime);
        // Pauses need both a loop count and a loop delay; with either at zero the fade takes the
        // plain way.
        if (m_loopCount != 0 && m_loopDelayime != 0)
            RunWithPauses(fade);
        else
            Run(fade);
    }

    protected override void WhenEnabled() => Begin();

    protected override void WhenDisabled() => Tweens.StopOn(m_canvasGroup);
}

/// <summary>Fades all groups below a node together.</summary>
public sealed class TweenCanvasAlphas : UITween
{
    private List<Group>? m_CanvasGroups;

    public float From;
    public float To = 1;
    [Optional] public SceneObject? m_CanvasGroupsRoot;

    /// <summary>Looks for the groups each time that it appears, not only the first time.</summary>
    public bool m_GetCanvasGroupsAlways;

    public void SetCanvasGroupsAlpha(float alpha)
    {
        foreach (var group in m_CanvasGroups ?? [])
        {
            // The list is kept between appearances, so a group in it may have been destroyed since
            // the search.
            if (group.Exists())
                group.Alpha = alpha;
        }
    }

    public void RecreateCanvasGroups() => CreateCanvasGroups(m_CanvasGroupsRoot);

    /// <summary>
    /// Replaces the list. Without a root it is empty but no longer null, so enabling doesn't search
    /// again unless m_GetCanvasGroupsAlways is set.
    /// </summary>
    public void CreateCanvasGroups(SceneObject? root)
    {
        m_CanvasGroups = [];
        if (root.Exists())
            root.GetAllBelow(m_CanvasGroups);
    }

    protected override void WhenEnabled()
    {
        if (m_GetCanvasGroupsAlways || m_CanvasGroups is null)
            RecreateCanvasGroups();
        if (m_CanvasGroups is not { Count: > 0 })
            return;

        SetCanvasGroupsAlpha(From);
        Tweens.StopTagged(this);
        Run(Tweens.Value(From, To, m_durationTime, SetCanvasGroupsAlpha).Tagged(this));
    }

    protected override void WhenDisabled() => Tweens.StopTagged(this);
}

/// <summary>Fades a group in and out, each in its own way.</summary>
[Addition]
public sealed class TweenCanvasDuplexAlpha : Component
{
    public int m_LoopCount;
    public LoopKind m_LoopType;
    public Ease m_ShowEaseType = Ease.Linear;
    public float m_ShowDurationTime;
    public float m_ShowDelayime;
    public float m_ShowLoopDelayime;
    public Ease m_HideEaseType = Ease.Linear;
    public float m_HideDurationTime;
    public float m_HideDelayime;
    public float m_HideLoopDelayime;
    public float m_FromValue;
    public float m_ToValue = 1;
    public Group m_CanvasGroup;
    public bool m_AutoPlay;

    public void Show() => Fade(m_FromValue, m_ToValue, m_ShowDurationTime, m_ShowEaseType, m_ShowDelayime, m_ShowLoopDelayime);

    /// <summary>
    /// Starts from m_ToValue even if Show was cut short, so the alpha can jump. The object stays
    /// active at the end.
    /// </summary>
    public void Hide() => Fade(m_ToValue, m_FromValue, m_HideDurationTime, m_HideEaseType, m_HideDelayime, m_HideLoopDelayime);

    protected override void WhenEnabled()
    {
        if (m_AutoPlay)
            Show();
    }

    protected override void WhenDisabled() => Tweens.StopOn(m_CanvasGroup);

    private void Fade(float from, float to, float seconds, Ease ease, float delay, float pause)
    {
        Tweens.StopOn(m_CanvasGroup);
        // Written before any delay has passed, so the group already waits at its start value.
        m_CanvasGroup.Alpha = from;
        var fade = m_CanvasGroup.FadeTo(to, seconds).Eased(ease);
        // A loop count of zero plays the fade once. A loop with a pause needs a sequence around
        // the fade, so that the pause is repeated with it: a fade of 0.5 and a pause of 1 make
        // rounds of 1.5 seconds.
        if (m_LoopCount == 0)
            fade.Delayed(delay);
        else if (pause == 0)
            fade.Delayed(delay).Looped(m_LoopCount, m_LoopType);
        else
            Tweens.Sequence().Append(fade).AppendPause(pause).Looped(m_LoopCount, m_LoopType).On(m_CanvasGroup);
    }
}
