/*
 * Switches the play screen between walking and controlling an object: boarding hides the action
 * buttons, and ShowPlayScreen brings them back with the rest of the on-foot set, looking up each
 * screen only when it is needed.
 */
using Brask.UI.BattleRadar;
using Engine;

// The parts of the play screen that belong to a player on foot. Those that are not loaded are skipped.
public sealed partial class PlayerController
{
    /// <summary>
    /// The buttons are hidden only if the owner is the player, so another owner's boarding leaves
    /// them alone.
    /// </summary>
    public void BoardingControllableObject(BController targetController)
    {
        if (m_Owner.IsPlayer())
            SetVisible<UI_PlayActionButtons>(false);
    }

    /// <summary>
    /// Without a UI manager the result is null too, so callers need just one Exists test, on the
    /// screen itself.
    /// </summary>
    private static T? LoadedScreen<T>() where T : UIBase => UIManager.instance is var ui && ui.Exists() ? ui.GetLoadedUI<T>() : null;

    private static void SetVisible<T>(bool visible) where T : UIBase
    {
        if (LoadedScreen<T>() is var screen && screen.Exists())
            screen.SetActiveObject(visible);
    }

    private static void ShowPlayScreen()
    {
        if (LoadedScreen<UI_PlayActionButtons>() is var buttons && buttons.Exists())
        {
            buttons.SetActiveObject(true);
            buttons.OnActionButtonUI(ActionButtonState.Normal);
        }
        if (LoadedScreen<DirectionPadTouchArea>() is var pad && pad.Exists())
            pad.SetEnablePad(true);

        SetVisible<UI_PlayActionButtons_ControllableObject>(false);
        SetVisible<UI_Timer_ControllableObject>(false);
        SetVisible<DirectionCrossPad>(false);
        SetVisible<UI_Crosshair>(false);
        SetVisible<UI_PlayerState>(true);
        if (LoadedScreen<UI_TargetingGuide>() is var guide && guide.Exists())
            guide.Show();

        // The scene is tested first, so elsewhere no radar is looked up. Each siege scene has its
        // own radar type, hence two like branches.
        if (Scene.IsSiegeWarScene() && LoadedScreen<UI_SiegeRadar>() is var siege && siege.Exists())
            siege.CameraTypeBtn.Active = true;
        if (Scene.IsSiegeSkirmishScene() && LoadedScreen<UI_SiegeSkirmish_Radar>() is var skirmish && skirmish.Exists())
            skirmish.CameraTypeBtn.Active = true;
    }
}
