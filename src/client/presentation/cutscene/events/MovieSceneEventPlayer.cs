using Engine;

/// <summary>Marks an operation that cut-scene events may name, with a line and a category for whoever writes them.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MovieSceneEventFuncTypeAttribute(string description, string path) : EventFunctionAttribute
{
    public string Description { get; } = description;
    public string Path { get; } = path;
}

/// <summary>
/// Carries out the events of cut-scenes and undoes them at the end. The names of its operations and of their parameters
/// stand in the tables: do not rename them. An operation whose actor or asset is missing does nothing.
/// </summary>
public sealed partial class MovieSceneEventPlayer : Component
{
    private const string ETC = "ETC";

    private MovieSceneManager m_owner = null!;

    private static CharacterObject? Player => CharacterManager.instance.Player;

    public void SetOwner(MovieSceneManager owner) => m_owner = owner;

    /// <summary>Undoes what the events have changed. A step that fails costs only itself.</summary>
    public void Destroy(bool skip)
    {
        ReadOnlySpan<Action> steps =
        [
            PreviewMob_UnLoadAll, StopAllMobStateLoop, RestoreAllMobStatus, RestoreAllBotState, MobDestroyAll, AnimationClipDestroyAll,
            ShowAllNpcs, UISubtitle_Close, CloseMapIntro, PrefabDestroyAll, RestoreAllZone, RemoveUIAll, RestoreLayerInput,
            CamEffectLUTRestore, () => PlayerShow(true), StopMovieSceneBGM, PlayDefaultBGM, RestoreCamCullingMask, RestoreConfiguration,
            () => RestoreLight(0), RestoreAudioSnapshot, StopAllCameraMoves, CameraDepthOfFieldDestroy,
        ];
        foreach (var step in steps)
            MovieSceneManager.Guard(step);
        if (skip)
            StopUISound();
    }

    [MovieSceneEventFuncType("Changes the speed of the game", ETC)]
    public void TimeScale(float scale, float duration) => TweenTimeScale(scale, duration);

    [MovieSceneEventFuncType("Sets the effect level without storing it", ETC)]
    public void ConfigMaxEffectLevel(Configuration.BasicOption option)
    {
        Configuration.SavePrefs = false;
        Configuration.EffectLevel = option;
        Configuration.SavePrefs = true;
    }

    [EventFunction]
    public void RestoreConfiguration()
    {
        Configuration.ApplyLocalConfig();
        if (!GameAppPrePlay.IsPrePlay)
            GameApp.instance.PowerManager.ForceApply();
    }

    /// <summary>In real time, or a scale of 0 would never be left.</summary>
    internal static void TweenTimeScale(float scale, float duration) =>
        Replace(nameof(TimeScale), Tweens.Value(Clock.Scale, Math.Max(0, scale), duration, static value => Clock.Scale = value).Timed(TweenClock.Unscaled));

    /// <summary>Lets a tween take over from the one with the same tag. One without a length is a cut and takes effect at once.</summary>
    private static void Replace(string tag, Tween tween, Ease ease = Ease.Unset)
    {
        Tweens.StopTagged(tag);
        tween.Tagged(tag).Eased(ease);
        if (tween.Length <= 0)
            tween.Stop(complete: true);
    }

    /// <summary>Unlike a timer, it ends with the routines when the cut-scene is ended by force.</summary>
    private void Later(float seconds, Action action)
    {
        StartRoutine(Steps());

        System.Collections.IEnumerator Steps()
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }

    private static MonsterObject? Monster(uint id) => MonsterManager.instance.GetMonsterByFieldObjectID(id);

    private static LivingObject? MonsterOrPlayer(uint id) => id == 0 ? Player : Monster(id);

    /// <summary>Runs a step on everything in a record and empties it.</summary>
    private static void Drain<T>(List<T> record, Action<T> undo) where T : EngineObject
    {
        T[] items = [.. record];
        record.Clear();
        foreach (var item in items.Where(static item => item.Exists()))
            undo(item);
    }
}
