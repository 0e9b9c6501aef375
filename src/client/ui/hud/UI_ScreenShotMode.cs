/*
 * Switches the screenshot mode on while this screen is enabled and undoes it when it is disabled.
 * WhenEnabled lists the screens that stay visible, raises the flag, takes the sprint out of the
 * camera and hides the name tags. EachLateFrame then hands the list to the UIManager each frame.
 * WhenDisabled works with the same list, so m_OnUIs must keep its content until then.
 */
using Engine;

/// <summary>Clears the view for a picture: while it is open, no other screen and no name is seen but those of the monsters.</summary>
public class UI_ScreenShotMode : UIBase
{
    private readonly List<SceneObject> m_OnUIs = [];
    /// <summary>
    /// Filled by StraightenCamera if the player sprints as the mode opens, and put back by
    /// RestoreCamera if he sprints as it closes.
    /// </summary>
    private float m_adjustFieldOfView, m_adjustCameraDist;

    public void OnClickExit() => Close();

    public void OnClickSettingBtn()
    {
        if (!UtilCode.IsFirstTouch)
            return;

        // The options join the list once loaded; otherwise they would be hidden like the other
        // screens.
        UIManager.instance.NewAsync<UI_Configuration>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_OPTION, (_, options) => m_OnUIs.Add(options.Owner)));
    }

    /// <summary>Shows or hides the names of people and of what can be gathered, unless an option keeps them.</summary>
    public static void OnOffNameTag(bool val)
    {
        if (!Configuration.ShowNpcInfoScreenShotMode && NPCManager.instance is var people && people.Exists())
            people.ShowNPCNameTag = val;
        // What can be gathered follows the monster option, not the NPC one.
        if (!Configuration.ShowMonsterInfoScreenShotMode && HarvestManager.instance is var harvests && harvests.Exists())
            harvests.ShowNameTag = val;
    }

    protected override void WhenEnabled()
    {
        m_OnUIs.Clear();
        m_OnUIs.AddRange([Owner.Parent!, Owner]);
        if (UIManager.instance.Get<UI_Gauge_PlayMonster>() is var gauges && gauges.Exists())
            m_OnUIs.Add(gauges.Owner);

        UIManager.instance.ScreenShotMode = true;
        StraightenCamera();
        OnOffNameTag(false);
    }

    protected override void EachLateFrame() => UIManager.instance.UpdateScreenShotMode(m_OnUIs, true);

    protected override void WhenDisabled()
    {
        // The manager may already be gone, for example at shutdown, and then there is nothing to
        // restore.
        if (!UIManager.instance.Exists())
            return;

        UIManager.instance.ScreenShotMode = false;
        UIManager.instance.OnLayerAll();
        UIManager.instance.UpdateScreenShotMode(m_OnUIs, false);
        RestoreCamera();
        OnOffNameTag(true);
    }

    private static bool IsSprinting => CharacterManager.instance is var characters && characters.Exists() && characters.Player.Exists() &&
        characters.Player.Controllers.MovingController.IsSprinting;

    /// <summary>Leaves out what a sprint does to the view.</summary>
    private void StraightenCamera()
    {
        // The var pattern also matches null, so Exists does the real check.
        if (CameraController.instance is var camera && (!camera.Exists() || !IsSprinting))
            return;

        (m_adjustFieldOfView, m_adjustCameraDist) = (camera.AdjustFieldOfView, camera.AdjustCameraDist);
        camera.SetAdjustFov(0);
        camera.SetAdjustDistance(0);
    }

    private void RestoreCamera()
    {
        if (CameraController.instance is var camera && !camera.Exists())
            return;

        camera.ResetScreenShotModeCamDist();
        if (!IsSprinting)
            return;

        camera.SetAdjustFov(m_adjustFieldOfView);
        camera.SetAdjustDistance(m_adjustCameraDist);
    }
}
