/*
 * Answers the rest of the game's calls for cut-scenes, camera moves and effects, mostly by doing
 * nothing or returning false. FadeOutInScreen and PlayQuestReward do real work, through the screen
 * fader and the quest reward window.
 */
using Engine;
using System.Collections;
using System.Numerics;

public partial class MovieSceneManager
{
    public static XAction OnMovieSceneEnd { get; } = new();

    public bool IsPlaying => false;

    public enum PlayMode
    {
        StopAndPlay = 0,
    }

    /// <summary>
    /// Returns false and calls neither callback, so a caller that waits for onComplete must look at
    /// the result first.
    /// </summary>
    public bool PlayMoveScene(
        int eventIndex, PlayMode mode, Action<int>? onComplete = null, Action? onResourcesLoadComplete = null, bool ignoreCheckPlayed = false) => false;

    public void ClearPlayedMovieScene() { }

    public void ShowUp_ConflictFieldBoss(LivingObject boss) { }

    public IEnumerator CO_MapObject_ShowUpSimple(MapObjectData mapObject)
    {
        yield break;
    }

    public bool WaitMovieScene => false;

    public void PlayCameraSpinY(float speed) { }

    public void StopCameraSpinY() { }

    /// <summary>
    /// Both delays count from the call: with fadeOut 0.5 and delay 1, onFadeoutComplete is due at
    /// 0.5 seconds and the fade back to clear at 1.5.
    /// </summary>
    public void FadeOutInScreen(float fadeOut, float delay, float fadeIn, float alpha, bool lockAction, Action onFadeoutComplete)
    {
        m_screenFader.SetFadeToBlack(fadeOut, alpha, 0);
        After(fadeOut, onFadeoutComplete);
        After(fadeOut + delay, () => m_screenFader.SetFadeToClear(fadeIn, alpha));
    }

    public void CameraViewMode(CameraController.ViewModes mode, float length, bool smooth) { }
    public void CameraZoom(float distance, float zoomStartTime, float zoomDelayTime, float zoomEndTime, Ease startEaseType, Ease endEaseType) { }

    public void SetReserveLevelUpEffect(int newLevel, List<string> rewardTexts) { }

    public void PlayLevelupRewardEffect(List<string> rewardTexts) { }

    public IEnumerator CO_PlayerWarp(Vector3 position, Vector3 angle)
    {
        yield break;
    }

    public XAction<int> OnMovieSceneComplete { get; } = new();

    public void PlayQuestGroupStartEvent(QuestProcess questProcess) { }

    /// <summary>
    /// Call it only once the group's m_completeRewardPacket is set, as the code takes it to be
    /// non-null.
    /// </summary>
    public void PlayQuestReward(QuestProcess questProcess) =>
        QuestManager.instance.GetUIQuestReward(true)!.Show(questProcess.ParentQuestGroup, questProcess.ParentQuestGroup.m_completeRewardPacket!);
}
