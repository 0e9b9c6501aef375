/*
 * Brackets a cut-scene that runs from the event tables: BeginMovieSceneEvent saves the view into
 * m_snapshot, then changes it and holds the world, and EndMovieSceneEvent releases the world and
 * restores the view. Both pass the same record to HoldWorld, because its flags decide what was
 * held and must be released. m_currentMovieSceneData marks a run as open, so an end without a
 * begin, or a second end, returns at once.
 */
using System.Numerics;
using Engine;
using ListenerModes = SceneInfoObject.AudioListnerAttachModes;

// What is set up for every cut-scene, and put back after it.
public sealed partial class MovieSceneManager
{
    private const float FadeInSeconds = 0.5f;

    /// <summary>The monsters of all zones wait for the running cut-scene.</summary>
    public bool MobAILocked { get; private set; }

    internal static SceneInfoObject? SceneInfo => SceneManager.instance is var scenes && scenes.Exists() ? scenes.SceneInfo : null;
    internal static SceneLight? MainLight => SceneInfo.Exists() ? SceneInfo.mainLight : null;

    public void BeginMovieSceneEvent(MovieSceneData record)
    {
        m_currentMovieSceneData = record;
        m_curMovieSceneType = MovieSceneType.UsingMovieSceneEventPlayer;
        MobAILocked = record.MobAILock;
        m_eventPlayer.SetOwner(this);
        ShowWorldOnly();
        if (Rig.Exists() && Rig.m_transformer.Exists())
            Rig.m_transformer.Enabled = false;
        if (m_screenFader.State != ScreenFader.FaderState.Clear)
            m_screenFader.SetFadeToClear(FadeInSeconds, 1);

        // Must come before the next lines, which overwrite the LOD bias and the cull distances
        // that it saves. It needs a main camera.
        TakeSnapshot();
        LodGroup.Bias = record.LodBias;
        if (record.CameraCullingDistanceOff)
            System.Array.Clear(Camera.Main!.LayerCullDistances);
        HoldWorld(true, record);
        m_eventPlayer.ConfigMaxEffectLevel(Configuration.BasicOption.HIGH);
        OnMovieSceneBeginEvent.DoEach();
    }

    public void EndMovieSceneEvent(bool skip)
    {
        if (m_currentMovieSceneData is not { } record)
            return;

        CanSkip = false;
        RestoreTimeScale(TimeScaleRestoreSeconds);
        RestoreViewMode(smooth: true);
        EndCinemaMask();
        EndMovieSceneUI();
        LodGroup.Bias = m_snapshot.LodBias;
        // Guarded, like the release of the resources below, so that a failure here still lets the
        // rig be restored and the run be closed.
        Guard(() => HoldWorld(false, record));
        m_eventPlayer.Destroy(skip);
        RestoreRig(record);
        if (!m_currentMovieSceneResource.DontRelease)
            Guard(m_currentMovieSceneResource.Clear);

        (m_currentMovieSceneData, MobAILocked) = (null, false);
        // Raised last, when the record and the monsters' lock are cleared, so listeners see the
        // run as over.
        OnMovieSceneEndEvent.DoEach();
    }

    private static void HoldWorld(bool hold, MovieSceneData record)
    {
        if (!IsPrePlay)
        {
            if (SceneManager.instance.IsDungeonScene())
                PacketFlow_Indun.CS_IndunPlayPause(hold);
            // The release does not bring back earlier values: monsters go to Idle and the audio
            // listener below to PlayerHead, whatever they were before.
            if (record.MobAILock)
                ZoneManager.instance.SetMonsterGroupAIForAllZone(hold, hold ? AIStateTypes.MovieSceneWait : AIStateTypes.Idle);
            GameApp.instance.PowerManager.AllowReduce = NPCManager.instance.ShowNPCNameTag = !hold;
        }

        CharacterManager.instance.ShowNetPlayers.Lock(CharacterManager.NetPlayerHideTypes.MovieScene, hold);
        if (!record.IgnoreAudioListnerAttachMode && SceneInfo.Exists())
            SceneInfo.AudioListnerAttachMode = hold ? ListenerModes.MainCamera : ListenerModes.PlayerHead;
    }

    private void TakeSnapshot()
    {
        var camera = Camera.Main!;
        if (Rig.Exists())
            SaveCameraPlace();
        m_snapshot.ComponentPosition = camera.Owner.LocalPosition;
        m_snapshot.LodBias = LodGroup.Bias;
        // Makes an array of its own; zeroing the camera's distances for the cut-scene does not
        // touch the saved ones.
        m_snapshot.LayerCullDistances = [.. camera.LayerCullDistances];
        if (MainLight is var light && !light.Exists())
            return;

        (m_snapshot.LightRotation, m_snapshot.LightEnable, m_snapshot.LightIntensity) = (light.Owner.Rotation, light.HasSun, light.Intensity);
        (m_snapshot.LightColor, m_snapshot.AmbientGroundColor) = (light.Sun, light.Ground);
    }

    private void RestoreCullDistances()
    {
        if (Camera.Main is var camera && camera.Exists())
            m_snapshot.LayerCullDistances?.CopyTo(camera.LayerCullDistances, 0);
    }

    private void RestoreRig(MovieSceneData record)
    {
        var rig = Rig;
        // && binds tighter than ||: a record with CameraAnimationNoRestore leaves the camera where
        // the animation put it, unless AwakenTransformStateOnChanging is set on the rig. That flag
        // is cleared below, so it counts for one restore only.
        if (!rig.Exists() || !rig.m_transformer.Exists() || record.CameraAnimationNoRestore && !rig.AwakenTransformStateOnChanging)
            return;

        var node = rig.m_transformer.Owner;
        (node.LocalPosition, node.LocalRotation, node.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        (rig.m_transformer.Enabled, rig.AwakenTransformStateOnChanging) = (true, false);
        if (rig.CameraComponent.Exists())
            rig.CameraComponent.Owner.LocalPosition = m_snapshot.ComponentPosition;
    }
}
