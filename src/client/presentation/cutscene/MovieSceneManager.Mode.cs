using System.Numerics;
using Engine;

// Cut-scene mode: the player has no control, and the camera stays where the presentation puts it.
public sealed partial class MovieSceneManager
{
    public enum MovieSceneType
    {
        None = 0,
        Player_Intro = 1,
        MapObject_ShowUp = 2,
        Dungeon_Clear = 3,
        BossKillQuestComplete = 4,
        Cutscene = 5,
        UsingMovieSceneEventPlayer = 6,
        SpecialDungeon_Intro = 7,
    }

    [Flags]
    public enum UIFlag
    {
        NONE = 0,

        /// <summary>Quests are paused meanwhile.</summary>
        QUEST = 1,
        ALL = -1,
    }

    /// <summary>What a cut-scene may change, as it was before.</summary>
    public struct ValuesSnapshot
    {
        public Vector3 Position;
        public Quaternion Rotation;
        public Vector3 ComponentPosition;
        public float LodBias;
        public float[]? LayerCullDistances;
        public bool BluredScreenshot;
        public Quaternion LightRotation;
        public bool LightEnable;
        public float LightIntensity;
        public Color LightColor;
        public Color AmbientGroundColor;
    }

    /// <summary>Enters cut-scene mode and leaves it when disposed, unless the manager has stopped its routines meanwhile.</summary>
    public sealed class MovieSceneModeScope : IDisposable
    {
        private readonly MovieSceneManager manager = instance;
        private readonly int stops = instance.m_stops;

        public MovieSceneModeScope(UIFlag flag) => manager.StartMovieSceneMode(flag);

        public void Dispose()
        {
            if (!manager.Exists() || !IsPrePlay && !QuestManager.instance.Exists() || stops != manager.m_stops)
                return;

            manager.EndMovieSceneMode();
            manager.ShowReservedLevelUp();
        }
    }

    /// <summary>Only raises and lowers <see cref="IsMovieSceneMode"/>.</summary>
    public sealed class MovieSceneModeRawScope : IDisposable
    {
        private readonly MovieSceneManager manager = instance;

        public MovieSceneModeRawScope() => manager.SetMovieSceneMode(true);

        public void Dispose() => manager.SetMovieSceneMode(false);
    }

    private static readonly UIFrame.Layer[] MovieLayers = [UIFrame.Layer.MOVIE_SCENE, UIFrame.Layer.WebView];

    private MovieSceneType m_curMovieSceneType;
    private ValuesSnapshot m_snapshot;
    private CameraController.ViewTargets? m_LastCameraViewTarget;

    /// <summary>Counts how often routines were stopped; whoever stops them decides how the mode ends.</summary>
    private int m_stops;

    private int m_levelForEffect;
    private List<string> m_rewardTextsForEffect = [];

    public bool IsMovieSceneMode { get; private set; }

    /// <summary>The mode was entered in full, not only by its flag.</summary>
    public bool WaitMovieScene { get; private set; }

    public ref readonly ValuesSnapshot OriginalValue => ref m_snapshot;

    internal static MainCameraSwitch? CameraSwitch => Rig.Exists() ? Rig.CameraSwitch : null;

    public void SetMovieSceneMode(bool mode) => IsMovieSceneMode = mode;

    public void StartPVPCountDown() => StartMovieSceneMode(UIFlag.NONE);

    public void EndPVPCountDown() => EndMovieSceneMode();

    public void StartMovieSceneMode(UIFlag flag)
    {
        IsMovieSceneMode = WaitMovieScene = true;
        InputManager.instance.Lock();
        if (flag.HasFlag(UIFlag.QUEST))
            QuestManager.instance.Pause(QuestManager.QuestLockType.MovieScene);
        if (PlayerController.TryGetCurrent(out var player))
            player.StopNavigation();
        if (!Rig.Exists())
            return;

        Rig.API_StartMovieSceneMode(CameraController.MovieSceneModeType.MovieScene);
        Rig.API_TouchEnable(false);
        SaveCameraPlace();
        if (!IsPrePlay && !UIManager.instance.PreviewSystem.Enabled)
            Rig.UpdateTransform();
    }

    public void EndMovieSceneMode()
    {
        var endsCutscene = IsCutsceneMode;
        m_curMovieSceneType = MovieSceneType.None;
        IsMovieSceneMode = WaitMovieScene = CanSkip = false;
        if (!BoxOpenDirector.IsOnStage)
            InputManager.instance.Unlock();
        if (!IsPrePlay)
            QuestManager.instance.Resume(QuestManager.QuestLockType.MovieScene);
        if (Rig.Exists())
        {
            Rig.API_EndMovieSceneMode(CameraController.MovieSceneModeType.MovieScene);
            Rig.API_TouchEnable(true);
        }

        RestoreCamViewTarget();
        RestoreUILayers();
        if (endsCutscene)
            InvokeOnEndHandler(CurrentMovieSceneIndex);
    }

    /// <summary>Hides all other layers and shows the world, until the mode ends.</summary>
    public void OffUILayerExcept(IReadOnlyList<UIFrame.Layer> layers)
    {
        if (!IsPrePlay)
        {
            UIManager.instance.OffLayerExceptTemprary(layers);
            m_snapshot.BluredScreenshot = UIManager.instance.ShowBlurScreenShot(false);
        }
        if (CameraSwitch.Exists())
            CameraSwitch.ShowWorld(true);
    }

    public void SetCamViewTargetAfterSave(CameraController.ViewTargets target)
    {
        if (Rig.Exists())
            (m_LastCameraViewTarget, Rig.ViewTarget) = (Rig.ViewTarget, target);
    }

    /// <summary>The page with the figure has gone meanwhile: the mode ends in the field.</summary>
    public void ForgetPreview()
    {
        if (m_LastCameraViewTarget is not null)
            m_LastCameraViewTarget = CameraController.ViewTargets.FieldCharacter;
    }

    public void RestoreCamViewTarget()
    {
        if (m_LastCameraViewTarget is { } target && Rig.Exists())
            Rig.ViewTarget = target;
        m_LastCameraViewTarget = null;
    }

    /// <summary>Keeps a level-up for the end of the mode; a later one replaces it.</summary>
    public void SetReserveLevelUpEffect(int newLevel, List<string> rewardTexts) => (m_levelForEffect, m_rewardTextsForEffect) = (newLevel, rewardTexts);

    private void ShowWorldOnly()
    {
        SetCamViewTargetAfterSave(CameraController.ViewTargets.FieldCharacter);
        OffUILayerExcept(MovieLayers);
    }

    private void RestoreUILayers()
    {
        if (!IsPrePlay)
        {
            // What covered the world may have closed since; then nothing would show it again.
            if (m_snapshot.BluredScreenshot && UIManager.instance.BlurScreenShotUsers > 0)
                UIManager.instance.ShowBlurScreenShot(true);
            UIManager.instance.RestoreLayer();
        }
        if (CameraSwitch.Exists())
            CameraSwitch.ShowWorld(false);
        m_snapshot.BluredScreenshot = false;
    }

    private void SaveCameraPlace() => (m_snapshot.Position, m_snapshot.Rotation) = (Rig.Owner.Position, Rig.Owner.Rotation);

    private void ShowReservedLevelUp()
    {
        if (TakeReservedLevel() is not (> 0 and var level))
            return;

        CharacterManager.instance.ShowLevelUpEffect(Player, level, m_rewardTextsForEffect, checkQuestEvent: false);
        ContentLimitManager.instance.OnLevelChange(level);
    }

    /// <summary>The level counts without its effect, so that nothing goes on waiting for that.</summary>
    private void DropReservedLevelUp()
    {
        if (TakeReservedLevel() is > 0 and var level)
            CharacterManager.instance.UpdateLevelUpByReserveLevelUpEffect(level);
    }

    private int TakeReservedLevel()
    {
        var level = m_levelForEffect;
        m_levelForEffect = 0;
        return level;
    }
}
