/*
 * Switches the camera in and out of boss mode and places it during a boss fight. UpdateBossCamera
 * compares the state of the fight with m_isBossCamera, and on a change adapts the raid buttons and
 * settings before it updates the view mode. FollowBoss then does the placing: UpdateAtBoss
 * computes a spot on the far side of the player from the boss, and the interpolator follows with
 * the map height. Offsets and distances come from the boss's row in BossConfigDataTable.
 */
using System.Numerics;
using Engine;

// Boss fights have settings of their own, and in a field the camera looks past the player at the boss.
public sealed partial class CameraController
{
    /// <summary>
    /// The state at the last update; a difference from the present one marks the start or end of
    /// boss mode.
    /// </summary>
    private bool m_isBossCamera;

    public bool IsRaidBossSetting => Setting.Index == (int)ViewModes.DungeonRaidBoss;

    private static ViewModes BossViewMode => SceneManager.instance.IsRaidTypeScene() ? ViewModes.DungeonRaidBoss
        : SceneManager.instance.IsBattleFieldScene() ? ViewModes.BattleFieldBoss
        : ViewModes.Far;

    private static MonsterObject? FieldBoss => FieldManager.instance is var fields && fields.Exists() ? fields.FieldBoss : null;

    /// <summary>
    /// Having no fixed target counts as looking at the boss; a fixed target other than the boss
    /// does not.
    /// </summary>
    private bool IsLookingAtBoss => !m_fixedCameraTarget.Exists() || IsFieldBoss(m_fixedCameraTarget);

    internal static Vector3 GetBossLookAt(MonsterObject boss) =>
        boss.Controllers.LivingObjectUtilityController.GetBodyPos().AddOffset(0, ConfigOf(boss).CameraLookAtHeightOffset, 0);

    private static BossConfigData ConfigOf(MonsterObject boss) => BossConfigDataTable.instance.GetOrDefault(boss.LivingData.ID);

    private static bool IsFieldBoss(SceneObject? item) => FieldBoss is var boss && boss.Exists() && boss.Owner == item;

    private static void ShowRaidCamButtons(bool isBossCamera)
    {
        var (scenes, field) = (SceneManager.instance, FieldManager.instance);
        // The two scenes use the button in opposite ways: the guild dungeon shows it outside boss
        // mode, the other one during it.
        if (scenes.IsGuildDungeonScene())
            field.GuildDungeonController.ShowCamButton(!isBossCamera);
        else if (scenes.IsEternalSanctumGuildScene())
            field.PartyRaidController.ShowCamButton(isBossCamera);
    }

    private bool HasToBossView() => m_isBossCamera && BossViewMode == ViewModes.Far && !IsUserInputBlockAutoRotation() && IsLookingAtBoss;

    /// <summary>True when the camera has a new place to glide to.</summary>
    private bool UpdateBossCamera()
    {
        var field = FieldManager.instance;
        var isBossCamera = field.Exists() && (SceneManager.instance.IsBattleFieldScene() ? field.AllowFieldBossBattle : field.IsKindOfFieldBossBattle);
        // With the mode unchanged, a glide is due only if the fixed target has just moved to or
        // from the boss.
        if (isBossCamera == m_isBossCamera)
            return isBossCamera && m_fixedCameraTarget != m_preFixedCameraTarget && (IsFieldBoss(m_fixedCameraTarget) || IsFieldBoss(m_preFixedCameraTarget));

        m_isBossCamera = isBossCamera;
        if (SceneManager.instance.IsRaidTypeScene())
        {
            ShowRaidCamButtons(isBossCamera);
            // The boss's variant replaces the stored raid setting before UpdateViewMode runs. A
            // boss without a row leaves the setting as it is.
            if (FieldBoss is var boss && boss.Exists() && CameraSettingRaidBossDataTable.instance.Get(boss.LivingData.ID) is { } variant)
                m_cameraSettings[ViewModes.DungeonRaidBoss] = m_cameraSettings[ViewModes.DungeonRaidBoss].GetRaidBossCameraSetting(variant);
        }
        UpdateViewMode();
        return true;
    }

    private void FollowBoss()
    {
        m_playerHeight = ActorPosition.Y;
        UpdateAtBoss();
        Interpolator.InterpolateWithMapHeight(isFieldBoss: true);
    }

    /// <summary>The nearer the boss, the farther back and higher the camera.</summary>
    private void UpdateAtBoss()
    {
        if (FieldBoss is var boss && !boss.Exists() || SceneManager.instance.IsBattleFieldScene())
            return;

        var (config, height) = (ConfigOf(boss), Player!.m_colliderHeight);
        var toBoss = (boss.Controllers.LivingObjectUtilityController.GetBodyPos() - Player.API.GetBodyPos()).Normalized();
        var flat = (boss.Owner.Position - ActorPosition) with { Y = 0 };
        // How far the player is inside the close range, and 0 outside it. With a range of 10 and a
        // flat distance of 4 it is 6; a distance factor of 0.5 then moves the camera 3 farther
        // back.
        var closeness = MathF.Max(0, config.CloseRangeDistance - flat.Length());

        var place = ActorPosition - toBoss * config.CameraDistance - flat.Normalized() * (closeness * config.DistanceFactorInCloseRange);
        place.Y += config.CameraHeightOffset + height + closeness * height * config.HeightDistanceFactorInCloseRange;
        // A finished glide starts again from 0, because the place keeps moving with the player and
        // the boss.
        if (lookLerpDelta >= 1)
            lookLerpDelta = 0;
        LerpTransform(place, GetBossLookAt(boss), lookLerpDelta, defaultView: true);
    }
}
