using Engine;

/// <summary>
/// Plays cut-scenes, which are timed events in tables, and the presentations that are written as code: warps, fades,
/// banners, the end of a dungeon. This part takes the requests.
/// </summary>
public sealed partial class MovieSceneManager : SingletonBehaviour<MovieSceneManager>
{
    public enum PlayMode
    {
        StopAndPlay = 0,
        WaitAndPlay = 1,
        SkipAndPlay = 2,
    }

    /// <summary>The cut-scenes that were played since the last scene load.</summary>
    private readonly HashSet<int> playedMovieSceneTriggers = [];
    private readonly Dictionary<int, Action<int>> m_onCompleteHandlers = [];

    private MovieSceneEventPlayer m_eventPlayer = null!;
    private SlowMotion m_slowMotion = null!;

    /// <summary>Raised once; its listeners are then dropped.</summary>
    public XAction OnPlayerIntroEndedEvent { get; } = new();
    public XAction OnMovieSceneBeginEvent { get; } = new();
    public XAction OnMovieSceneEndEvent { get; } = new();

    /// <summary>With the index of a cut-scene that has run to its end or was skipped; a forced end does not raise it.</summary>
    public XAction<int> OnMovieSceneComplete { get; } = new();

    public ScreenFader m_screenFader { get; private set; } = null!;

    private static bool IsPrePlay => GameAppPrePlay.IsPrePlay;
    private static MovieSceneDataTable Table => MovieSceneDataTable.instance;
    private static CameraController Rig => CameraController.instance;
    private static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    /// <param name="onComplete">Called when that cut-scene next ends, also when it does not exist.</param>
    /// <param name="onResourcesLoadComplete">Only with <see cref="PlayMode.StopAndPlay"/>.</param>
    /// <returns>False when it was played already in this scene.</returns>
    public bool PlayMoveScene(
        int eventIndex, PlayMode mode, Action<int>? onComplete = null, Action? onResourcesLoadComplete = null, bool ignoreCheckPlayed = false)
    {
        if (!ignoreCheckPlayed && IsPlayedMovieScene(eventIndex))
        {
            RegistOnEndHander(eventIndex, onComplete);
            return false;
        }

        // First, or the end of an earlier run of this index would call the new handler.
        if (mode == PlayMode.StopAndPlay)
            InterruptRun();
        else if (mode == PlayMode.SkipAndPlay)
            DropWaitingRun();
        RegistOnEndHander(eventIndex, onComplete);
        if (mode == PlayMode.StopAndPlay)
            StartRun(eventIndex, null, onResourcesLoadComplete);
        else if (mode is PlayMode.WaitAndPlay or PlayMode.SkipAndPlay)
            StartRoutine(CoPlayAfterCurrent(eventIndex, skipCurrent: mode == PlayMode.SkipAndPlay));
        SetAsPlayedMovieScene(eventIndex);
        return true;
    }

    /// <summary>Plays at once, whether it was played or not.</summary>
    /// <param name="resource">Assets that were loaded ahead.</param>
    public void PlayMoveSceneDirectly(int eventIndex, MovieSceneResouce? resource)
    {
        InterruptRun();
        StartRun(eventIndex, resource, null);
    }

    /// <summary>Never calls back for a cut-scene without events.</summary>
    public void LoadMovieSceneResources(int movieSceneIndex, MovieSceneResouce resource, Action? onLoadComplete)
    {
        if (Table.GetMovieSceneEventFromPool(movieSceneIndex) is { } events)
            LoadMovieSceneResources(events, resource, onLoadComplete);
    }

    public Routine LoadMovieSceneResources(List<MovieSceneEventData> events, MovieSceneResouce resource, Action? onLoadComplete) =>
        StartRoutine(CoLoadResources(events, resource, onLoadComplete));

    public void ClearPool(MovieSceneResouce resource) => resource.Clear();

    public void RegistOnEndHander(int eventIndex, Action<int>? handler)
    {
        if (handler is not null)
            m_onCompleteHandlers[eventIndex] = m_onCompleteHandlers.GetValueOrDefault(eventIndex) + handler;
    }

    public void InvokeOnEndHandler(int eventIndex)
    {
        if (!m_onCompleteHandlers.Remove(eventIndex, out var handlers))
            return;

        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Guard(() => handler(eventIndex));
    }

    public void UnregistAllCompleteHandler() => m_onCompleteHandlers.Clear();

    public bool IsPlayedMovieScene(MovieSceneData record) => IsPlayedMovieScene(record.GroupIndex);

    public bool IsPlayedMovieScene(int groupIndex) => playedMovieSceneTriggers.Contains(groupIndex);

    public void SetAsPlayedMovieScene(int groupIndex)
    {
        if (Table.GetMovieSceneFromPool(groupIndex) is { } record)
            SetAsPlayedMovieScene(record);
    }

    public void SetAsPlayedMovieScene(MovieSceneData record)
    {
        playedMovieSceneTriggers.Add(record.GroupIndex);
        if (record.ExclusiveGroupIndex > 0)
            playedMovieSceneTriggers.Add(record.ExclusiveGroupIndex);
    }

    public void ClearPlayedMovieScene() => playedMovieSceneTriggers.Clear();

    /// <summary>For authors: rebuilds the event table from its text form and reads the tables again.</summary>
    public void ReloadMovieSceneData()
    {
        TableHelper.BuildTables([typeof(MovieSceneEventData)], Path.Combine(Assets.FindContentFolder(), "table"), TableHelper.GetLocalizedTableDirectory(), Languages.None);
        Table.LoadPool();
    }

    public void OnLevelWasLoaded_FromSceneManager()
    {
        ClearPlayedMovieScene();
        if (SceneManager.instance.GetLoadSceneID() == SystemDefine.SCENE_ID_MAIN_SCENE)
            return;

        EndEverything();
        // The end of a dungeon leaves them off.
        Gestures.Enabled = true;
    }

    /// <summary>Runs a step whose failure must not keep the later ones from restoring the game.</summary>
    internal static void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    protected override void WhenCreated()
    {
        m_screenFader = new SceneObject(nameof(ScreenFader), Owner).Add<ScreenFader>();
        m_slowMotion = Owner.Add<SlowMotion>();
        m_eventPlayer = Owner.Add<MovieSceneEventPlayer>();
    }

    protected override void WhenStarted()
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.OnSceneJoinComplete.Add(OnSceneJoinComplete);
        if (IsPrePlay)
            return;

        TakeSkipButton();
        if (MapObjectManager.instance is var objects && objects.Exists())
            objects.OnShowUpMapObjectEvent.Add(OnMapObjectShowUp);
    }
}
