/*
 * Gives pages a stage for a character's figure and takes it down when they hide or close. In a
 * field a page sets the stage with SetStage, makes a figure with CreateFigure and hands it to
 * PreviewFigure, which lets the player turn it. In the lobby SetLobbyInventoryMode shows the
 * character through the lobby's own figure instead. LeaveStage ends both, choosing by the scene at
 * that moment. No figure is remembered here, so the deriving page has to keep its own and pass it
 * to DestroyFigure.
 */
using System.Numerics;
using Engine;

/// <summary>A page beside a character's figure: the lobby's own, or in a field one that stands far below the world.</summary>
public abstract class UIPage_Figure : UIPageBase
{
    private static readonly Vector3 FigurePlace = new(-1500, -1000, 0);
    /// <summary>
    /// Half a turn about the vertical axis.
    /// </summary>
    private static readonly Vector3 FigureAngles = new(0, 180, 0);

    public override bool BackCulling => false;

    protected static bool IsInLobby => SceneManager.instance.IsLobbyScene();

    protected static PreviewController Preview => UIManager.instance.PreviewSystem;

    protected static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>How other players are hidden meanwhile.</summary>
    protected virtual CharacterManager.NetPlayerHideTypes HideTypes => CharacterManager.NetPlayerHideTypes.Skill;

    protected virtual SceneObject? Backdrop => SceneManager.instance.PrefabInventoryBackground;

    public static PreviewStyles GetPreviewCharacterStyle(int characterIndex) => UIManager.instance.GetInvenCharStyle(characterIndex);

    protected static CharacterObject? CreateFigure(CharacterObjectData character)
    {
        // The figure may share the player's data, and creating it resets the health.
        var health = character.Health.Value;
        var figure = CharacterManager.instance.CreateCharacter(character, CharacterTypes.FieldPreview, highQualityModel: true, loadPartyObj: false);
        character.Health.Value = health;
        PlaceFigure(figure);
        return figure;
    }

    /// <summary>
    /// Does nothing for a missing figure, so CreateFigure can pass on its result unchecked.
    /// </summary>
    protected static void PlaceFigure(CharacterObject? figure)
    {
        if (figure.Exists())
            (figure.Owner.Position, figure.Owner.LocalAngles) = (FigurePlace, FigureAngles);
    }

    protected static void StandIdle(CharacterObject figure)
    {
        figure.Controllers.AnimationController.SetAnimState(AnimState.StandIdle);
        figure.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
    }

    protected static void DestroyFigure(CharacterObject? figure)
    {
        // The manager is checked too, so that a call after it is gone does nothing.
        if (figure.Exists() && CharacterManager.instance.Exists())
            CharacterManager.instance.DestroyCharacter(figure.Owner, destroyParts: true);
    }

    /// <summary>Puts the character in place of the lobby's figure.</summary>
    protected static void SetLobbyInventoryMode(CharacterObjectData? character)
    {
        // With null the lobby's figure and pet stay as they are, and only the preview is enabled.
        var lobby = Main_Lobby.Instance;
        if (character is not null)
        {
            lobby.ExchangeView_PreviewCharacter(character);
            lobby.PreviewPet.ShowIf(false);
        }
        CrashReporter.instance.Log("PreviewController.Enable : SetLobbyInventoryMode()");
        lobby.EnablePreview(lobby.PreviewStyles.Inventory);
    }

    protected void BlackOut(bool on)
    {
        if (CameraController.instance is var camera && camera.Exists())
            camera.DoFadingBackground(on, HideTypes);
    }

    /// <summary>Takes the field out of sight, and puts up the backdrop.</summary>
    protected void SetStage()
    {
        // LeaveStage takes these steps back in reverse order, apart from HideGadgets; a step added
        // here needs its counterpart there.
        BlackOut(true);
        HideGadgets();
        EnableBackground(true, Backdrop);
        EnableLightShadow(false);
        EnablePreviewCamera(true);
    }

    protected void PreviewFigure(CharacterObject? figure)
    {
        if (!figure.Exists())
            return;

        // The style is looked up by the character's table index, so each class can have its own
        // camera limits.
        EnablePreviewSystem(true, GetPreviewCharacterStyle(figure.CharacterData.CharacterTableIndex), figure.Owner);
        figure.CreatePersistentEffect();
    }

    protected virtual void LeaveStage()
    {
        // Comes first in both cases: it drops the swipe listener and the model before the figure
        // or the camera goes.
        Preview.Disable();
        if (IsInLobby)
        {
            // The lobby only gets its own figure back; the steps below undo SetStage, which
            // belongs to the field.
            Main_Lobby.Instance.Recover_PreviewCharacter();
            return;
        }
        EnablePreviewCamera(false);
        EnableLightShadow(true);
        EnableBackground(false, null);
        BlackOut(false);
    }

    protected override void OnShowEnd()
    {
        base.OnShowEnd();
        if (!IsInLobby)
            HideGadgets();
    }

    protected override void OnHide()
    {
        base.OnHide();
        // A page that is hidden and then closed leaves the stage twice, so LeaveStage and its
        // overrides must bear being repeated.
        LeaveStage();
    }

    protected override void OnClose()
    {
        base.OnClose();
        LeaveStage();
        // The layers are asked for on closing only, not on hiding, and after the stage is gone.
        UIManager.instance.OnLayerAll();
        UIManager.instance.OnSubLayerAll();
    }
}
