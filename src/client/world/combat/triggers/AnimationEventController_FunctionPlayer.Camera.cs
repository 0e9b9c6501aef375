/*
 * Turns skill events into requests to the camera, or to MovieSceneManager for a zoom or a change
 * of view mode. Each function checks its condition anew at the moment of the event and does
 * nothing when it fails; no request is kept for later. The conditions are layered: MayReframe
 * builds on OwnsScreen, which takes IsSomebodyElse from the sound and movement code. The camera's
 * existence is tested before its settings are read, and that order has to stay.
 */
using Engine;

// The camera is the local player's: the skills of other players, bots and most monsters leave it alone.
public sealed partial class AnimationEventController_FunctionPlayer
{
    /// <summary>
    /// Used in opposite ways: CamPropertyModify needs this view, while BackgroundFade is refused in
    /// it.
    /// </summary>
    private const int RaidBossCameraSetting = (int)CameraController.ViewModes.DungeonRaidBoss;

    private static CameraController View => CameraController.instance;

    private static bool IsFieldBossBattle => FieldManager.instance.Exists() && FieldManager.instance.IsKindOfFieldBossBattle;

    private bool MayShake => View.Exists() && Utility.IsCamShakeAllowedPlayer();
    /// <summary>
    /// A field boss battle rules out camera animations, but not shakes, which MayShake lets
    /// through.
    /// </summary>
    private bool MayAnimateCamera => View.Exists() && Utility.IsCamAnimationAllowedPlayer() && !IsFieldBossBattle;
    private bool OwnsScreen => View.Exists() && !IsSomebodyElse && Owner.IsPlayer();
    /// <summary>
    /// OwnsScreen must stay first: it stops the evaluation before View.Setting is read without a
    /// camera.
    /// </summary>
    private bool MayReframe => OwnsScreen && !IsFieldBossBattle && !View.Setting.LockSkillAnimation;

    [SkillTriggerFuncType("Changes the camera for a raid boss that the player has chosen; values below -999 stay as they are")]
    public void CamPropertyModify(CamPropertyParam param)
    {
        // Here Owner is the boss, not the player: the event passes only if the local player has
        // picked this very actor by hand.
        if (LocalController is var player && player.Exists() && player.ManualTarget == Owner && View.Exists() &&
            View.Setting.Index == RaidBossCameraSetting)
            View.StartCamPropertyModify(param);
    }

    [SkillTriggerFuncType("Shakes the camera, with the power 1 or 2")]
    public void CamShake(int power)
    {
        // Only 2 selects the second shake; 0, 1 or 3 end in CamShake01.
        if (MayShake)
            View.API_SetTriggerOfShaker(power == 2 ? AnimatorHash.CamShake02 : AnimatorHash.CamShake01);
    }

    [SkillTriggerFuncType("Shakes the camera for some seconds")]
    public void CamShakeTweened(CamShakeParam param)
    {
        if (MayShake)
            View.API_ShakeWithTween(param.Power, param.Time, param.EaseType);
    }

    [SkillTriggerFuncType("Shakes the camera for some seconds, each axis by its own amount")]
    public void CamShakeXYZTweened(CamShakeXYZParam param)
    {
        if (MayShake)
            View.API_ShakeWithTween(param.Amount, param.Time, param.EaseType);
    }

    [SkillTriggerFuncType("Starts the camera animation of that name")]
    public void CamAnimationStart(string parameterName)
    {
        if (MayAnimateCamera)
            View.API_SkillCamAnimationStart(NameHash.Of(parameterName));
    }

    [SkillTriggerFuncType("Starts the camera animation of that number")]
    public void CamPlaySkillAnimation(int skillNumberAtParameter)
    {
        if (MayAnimateCamera)
            View.API_SkillAnimationStart(skillNumberAtParameter);
    }

    [SkillTriggerFuncType("Turns the camera to look the way the character does")]
    public void CamLookAtFront(float velocity)
    {
        // Outside the Skill view point the camera keeps its direction.
        if (IsLocalCharacter && View.Exists() && View.ViewPointMode == CameraController.ViewPointModes.Skill)
            View.SetOnCameraToBackward(false);
    }

    [SkillTriggerFuncType("Darkens the background")]
    public void BackgroundFade(float delayTime)
    {
        // Unlike a zoom, the fade still works in a field boss battle and with skill animations
        // locked.
        if (OwnsScreen && View.Setting.Index != RaidBossCameraSetting)
            View.API_FadeBackground(delayTime);
    }

    [SkillTriggerFuncType("Zooms in, holds, and zooms back")]
    public void CameraZoom(ZoomParam param)
    {
        if (!MayReframe)
            return;

        MovieSceneManager.instance.CameraZoom(
            param.Distance, param.ZoomingTime, param.DelayTime, param.ReturningTime, param.ZoomingEaseType, param.ReturningEaseType);
    }

    [SkillTriggerFuncType("Changes the view mode for a time")]
    public void CameraViewMode(CameraController.ViewModes mode, float length)
    {
        if (MayReframe)
            MovieSceneManager.instance.CameraViewMode(mode, length, smooth: true);
    }
}
