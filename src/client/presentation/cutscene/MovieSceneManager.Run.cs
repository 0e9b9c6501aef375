using System.Collections;
using Engine;

// One run of a cut-scene, and the three ways in which it ends: by itself, skipped, or by force.
public sealed partial class MovieSceneManager
{
    /// <summary>The results of an arena match; they do not wait for a skill's camera move.</summary>
    private const int FirstArenaResult = 501, LastArenaResult = 503;
    private const float TimeScaleRestoreSeconds = 0.1f;

    private Routine? m_CoPlayMoveScene, m_CoLoadResources, m_CoPlayEventLoop, m_CoSkip;

    /// <summary>The cut-scene that waits for its turn.</summary>
    private int? m_waitingIndex;

    /// <summary>Set from the begin steps to the end steps.</summary>
    private MovieSceneData? m_currentMovieSceneData;
    private MovieSceneResouce m_currentMovieSceneResource = new();
    private SceneObject? m_movieSceneSkipButton;

    /// <summary>A cut-scene runs, or is the next to.</summary>
    public bool IsPlaying => m_CoPlayMoveScene is { IsRunning: true } || m_currentMovieSceneData is not null;

    /// <summary>Of the running cut-scene, or of the last one.</summary>
    public int CurrentMovieSceneIndex { get; private set; }

    /// <summary>Seconds since the present list of events began.</summary>
    public float CurrentMovieSceneTime { get; private set; }
    public float UnscaledCurrentMovieSceneTime { get; private set; }

    public bool Skip { get; private set; }

    /// <summary>Shows and hides the skip button.</summary>
    public bool CanSkip
    {
        get;
        set => m_movieSceneSkipButton.ShowIf(field = value);
    }

    /// <summary>A cut-scene of the tables runs, and no presentation that is written as code.</summary>
    public bool IsCutsceneMode => IsMovieSceneMode && m_curMovieSceneType == MovieSceneType.UsingMovieSceneEventPlayer;

    public void OnClick_Skip()
    {
        if (!IsMovieSceneMode || !CanSkip || Skip)
            return;

        Skip = true;
        ForceSkipMovieSceneEvent();
    }

    /// <summary>Skips a running cut-scene even if the player may not.</summary>
    public void ForceSkipMovieSceneEvent()
    {
        if (IsCutsceneMode)
            SkipMovieSceneEvent();
    }

    public void SkipMovieSceneEvent()
    {
        if (m_currentMovieSceneData is null || m_CoSkip is { IsRunning: true })
            return;

        RestoreTimeScale(TimeScaleRestoreSeconds);
        StopRun();
        m_CoSkip = StartRoutine(CoSkip());
    }

    /// <summary>Ends everything at once, without an ending sequence. Only the running cut-scene's handler is called.</summary>
    public void ForceEnd()
    {
        EndEverything();
        UnregistAllCompleteHandler();
    }

    /// <summary>Ends everything without calling anybody, and uncovers the screen.</summary>
    public void Stop()
    {
        m_screenFader.SetToClear();
        UnregistAllCompleteHandler();
        EndEverything();
    }

    public Routine PlayEventLoop(List<MovieSceneEventData> events, float totalTime)
    {
        StopRoutine(m_CoPlayEventLoop);
        return m_CoPlayEventLoop = StartRoutine(CoPlayEventLoop(events, totalTime));
    }

    /// <summary>Plays the ending sequence of the running cut-scene and announces its completion.</summary>
    public IEnumerator RestoreMovieScene(bool isSkip)
    {
        StopCameraClip();
        var ending = (isSkip ? m_currentMovieSceneData?.OnSkip : m_currentMovieSceneData?.OnEnd) ?? 0;
        if (Table.GetMovieSceneEventFromPool(ending) is { } events)
            yield return PlayEventLoop(events, Table.GetMovieSceneFromPool(ending)?.Time ?? 0);

        RestoreCullDistances();
        OnMovieSceneComplete.DoEach(CurrentMovieSceneIndex);
    }

    public void RestoreMovieSceneImmediately()
    {
        StopCameraClip();
        if (IsCutsceneMode)
            RestoreCullDistances();
    }

    public void RestoreTimeScale(float duration) => MovieSceneEventPlayer.TweenTimeScale(1, Clock.Scale == 1 ? 0 : duration);

    private void TakeSkipButton()
    {
        m_movieSceneSkipButton = UIManager.instance is var screens && screens.Exists() ? screens.m_movieSceneSkipButton : null;
        if (m_movieSceneSkipButton.Exists())
            m_movieSceneSkipButton.Get<Button>()!.OnClick.Add(OnClick_Skip);
        CanSkip = false;
    }

    private void StopCameraClip()
    {
        CanSkip = false;
        if (Rig.Exists() && Rig.CamAnimation.Exists())
            Rig.CamAnimation.Enabled = false;
    }

    private void StartRun(int index, MovieSceneResouce? resource, Action? onResourcesLoaded)
    {
        // A run that ends at once may have called a handler that started the next one.
        if (StartRoutine(CoPlayMoveScene(index, resource, onResourcesLoaded)) is { IsRunning: true } run)
            m_CoPlayMoveScene = run;
    }

    private IEnumerator CoPlayAfterCurrent(int index, bool skipCurrent)
    {
        if (skipCurrent)
            SkipMovieSceneEvent();
        while (IsPlaying)
            yield return null;
        StartRun(index, null, null);
    }

    private IEnumerator CoPlayMoveScene(int index, MovieSceneResouce? resource, Action? onResourcesLoaded)
    {
        CrashReporter.instance.Log($"PlayMoveScene Begin: {index}");
        m_waitingIndex = index;
        while (IsMovieSceneMode || m_currentMovieSceneData is not null
            || index is < FirstArenaResult or > LastArenaResult && Rig.Exists() && Rig.SkillCamAnimation)
            yield return null;

        m_waitingIndex = null;
        if (Table.GetMovieSceneFromPool(index) is not { } record || Table.GetMovieSceneEventFromPool(index) is not { } events)
        {
            InvokeOnEndHandler(index);
            yield break;
        }

        using (new MovieSceneModeScope(UIFlag.NONE))
        {
            while (!Camera.Main.Exists())
                yield return null;

            (m_currentMovieSceneResource, Skip, CurrentMovieSceneIndex) = (resource ?? new(), false, index);
            Guard(() => BeginMovieSceneEvent(record));
            // Loading and the events are routines of their own, so that a failure in them ends only them.
            if (!m_currentMovieSceneResource.LoadCompleted)
                yield return m_CoLoadResources = LoadMovieSceneResources(events, m_currentMovieSceneResource, onResourcesLoaded);

            CanSkip = record.CanSkip > 0;
            yield return PlayEventLoop(events, record.Time);
            yield return RestoreMovieScene(isSkip: false);
            EndMovieSceneEvent(skip: false);
        }
        CrashReporter.instance.Log($"PlayMoveScene End: {index}");
    }

    private static IEnumerator CoLoadResources(List<MovieSceneEventData> events, MovieSceneResouce resource, Action? onLoaded)
    {
        if (resource.CollectPreloadObjects(events, out var request))
        {
            var showsLock = !IsPrePlay && request.Count > GameApp.instance.appearLoadingIndicatorCount;
            if (showsLock)
                UIManager.instance.Open<UI_ScreenLock_MovieScene>().Owner.Active = true;
            try
            {
                yield return resource.CoPreLoadMoveSceneResource(request);
            }
            finally
            {
                if (showsLock && UIManager.instance.Exists())
                    UIManager.instance.Delete<UI_ScreenLock_MovieScene>();
            }
        }

        resource.LoadState = MovieSceneResouce.LoadStates.Loaded;
        onLoaded?.Invoke();
    }

    private IEnumerator CoPlayEventLoop(List<MovieSceneEventData> events, float totalTime)
    {
        var (began, beganUnscaled) = (Clock.Time, Clock.UnscaledTime);
        CurrentMovieSceneTime = UnscaledCurrentMovieSceneTime = 0;
        foreach (var row in events)
        {
            while (row.Time > CurrentMovieSceneTime)
            {
                (CurrentMovieSceneTime, UnscaledCurrentMovieSceneTime) = (Clock.Time - began, Clock.UnscaledTime - beganUnscaled);
                yield return Wait.FixedStep;
            }
            AnimationEventController_FunctionPlayer.Play(m_eventPlayer, row.FuncName, row.Parameters);
        }

        if (totalTime - (Clock.Time - began) is > 0 and var rest)
            yield return Wait.Seconds(rest);
    }

    private IEnumerator CoSkip()
    {
        yield return RestoreMovieScene(isSkip: true);
        EndRun(skip: true);
    }

    /// <summary>Those that wait come first: a routine goes on as soon as the one that it waits for is stopped.</summary>
    private void StopRun()
    {
        if (m_currentMovieSceneData is not null)
            m_stops++;
        foreach (var routine in (ReadOnlySpan<Routine?>)[m_CoSkip, m_CoPlayMoveScene, m_CoLoadResources, m_CoPlayEventLoop])
            StopRoutine(routine);
    }

    private void EndRun(bool skip)
    {
        DropReservedLevelUp();
        EndMovieSceneMode();
        EndMovieSceneEvent(skip);
    }

    /// <summary>Whoever asked for a cut-scene goes on also when it never comes.</summary>
    private void DropWaitingRun()
    {
        if (m_waitingIndex is not { } index || m_CoPlayMoveScene is not { IsRunning: true } run)
            return;

        StopRoutine(run);
        InvokeOnEndHandler(index);
    }

    /// <summary>Makes room for another cut-scene. The presentations that are written as code go on, and it waits for them.</summary>
    private void InterruptRun()
    {
        DropWaitingRun();
        StopRun();
        if (m_currentMovieSceneData is null || !IsCutsceneMode)
            return;

        m_eventPlayer.StopRoutines();
        RestoreTimeScale(0);
        RestoreMovieSceneImmediately();
        EndRun(skip: false);
    }

    private void EndEverything()
    {
        m_stops++;
        StopRun();
        StopRoutines();
        m_eventPlayer.StopRoutines();
        m_slowMotion.EndSlowMotion();
        RestoreTimeScale(0);
        if (!IsMovieSceneMode && !WaitMovieScene)
            return;

        RestoreMovieSceneImmediately();
        EndRun(skip: false);
    }
}
