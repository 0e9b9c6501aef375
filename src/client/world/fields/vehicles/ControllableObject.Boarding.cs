/*
 * Carries out a change of driver. SetPlayerbyActorID stores the new boarder and, when something
 * changed, calls PlayerToBoard, which rebuilds the controllers, hides him and, if he is the local
 * player, hands over camera and aiming through TakeControl. PlayerToExtricate goes the other way
 * and ends by clearing Player. Both depend on the manager's PlayerControllableObject, the object
 * that is on offer to the local player or driven by him.
 */
using System.Numerics;
using Engine;

// The boarder is hidden while he drives, and comes out where the object dies.
public sealed partial class ControllableObject
{
    private const float ViewRadius = 47, AimInterval = 0.3f;

    private CharacterObject? m_prevPlayer;

    /// <summary>The boarder.</summary>
    public CharacterObject? Player { get; private set; }

    /// <summary>Of the last boarder.</summary>
    public long PlayerCharNo { get; private set; }

    /// <summary>
    /// Compares with the boarder before the latest SetPlayerbyActorID, not with the last one who
    /// left.
    /// </summary>
    public bool IsChangedPlayer => m_prevPlayer != Player;

    /// <param name="actorID">0 for nobody.</param>
    public void SetPlayerbyActorID(uint actorID)
    {
        // Must be read before the next line replaces Player, or no change would ever be seen.
        m_prevPlayer = Player;
        Player = actorID == 0 ? null : CharacterManager.instance.GetCharacterObjectByActorID(actorID);
        if (Player.Exists())
            PlayerCharNo = Player.CharacterData.CharacterNumber;

        // After a ride it still has the driver's controller.
        if (IsChangedPlayer || IsPlayer() != Controllers.BController is ControllableObjectController)
            PlayerToBoard();
    }

    /// <summary>
    /// Also runs when nobody is aboard; then it stops the aiming, renews the controllers and ends.
    /// </summary>
    public void PlayerToBoard()
    {
        // The timer may be left from a local driver. TakeControl starts it anew where it is
        // needed, and a remote driver's object must not follow this client's camera.
        CancelTimer(UpdateDirection);
        InitControllersControllableObject();
        if (!Player.Exists())
            return;

        Player.SetAiState(AIStateTypes.ControllableObjectBoarding);
        Player.Owner.Active = false;
        if (Player.Controllers.BController is PlayerController local)
            local.BoardingControllableObject(Controllers.BController);
        else if (PacketFlow.TryGetScreen<UI_TargetingGuide>(out var guide) && guide.Owner.Active)
            guide.OnClick_Refresh();
        Controllers.BattleStateController.RefreshBattleState(false);

        var vehicles = ControllableObjectManager.instance;
        if (vehicles.PlayerControllableObject != this)
            return;

        // If another player was faster, the offer to the local player is withdrawn; if he boarded
        // himself, the object stays in the slot as the one he drives. The button goes in both
        // cases.
        if (IsPlayer())
            TakeControl();
        else
            vehicles.PlayerControllableObject = null;
        ReachMarker.ShowButton(ActionButtonState.Boarding, false);
    }

    public void PlayerToExtricate()
    {
        // A second call ends here, because the first has set Player to null.
        if (Player is var boarder && !boarder.Exists())
            return;

        RemoveTranslator();
        // Remembered for the end: a dead boarder keeps his state, and his death is played only
        // once he is active again.
        var isDead = boarder.CompareAIState(AIStateTypes.Die);
        if (!isDead)
            boarder.SetAiState(AIStateTypes.Respawn);
        // He is placed while still hidden, so that he appears where the object stands.
        boarder.Controllers.BController.Deploy(Owner.Position);
        boarder.Owner.Active = true;

        if (IsPlayer())
        {
            CancelTimer(UpdateDirection);
            boarder.Controllers.MovingController.CheckMovingSlowly();
            ControllableObjectManager.instance.PlayerControllableObject = null;
        }
        else if (boarder.Controllers.BController is NetPlayerController && boarder.Owner.FindPath(MonsterObject.MeshPath) is var meshes && meshes.Exists())
        {
            foreach (var part in meshes.Children)
                part.Active = true;
        }

        if (isDead)
            boarder.Controllers.AnimationController.ForcePlay(AnimState.Die);
        // Comes last, since IsPlayer above still compares Player with the local player.
        Player = null;
    }

    /// <summary>Keys and pads no longer reach it.</summary>
    internal void RemoveTranslator()
    {
        if (InputManager.instance is var input && input.Exists())
            input.DestroyGameCommandTranslator(Owner);
        // Whatever translator is still on the object after the input manager's turn is destroyed
        // directly.
        if (Owner.Get<GameCommandTranslator>() is var translator && translator.Exists())
            translator.DestroyNow();
    }

    /// <summary>Shows the other clients what its driver makes it do.</summary>
    internal void RelayAction(AIStateTypes state, uint targetActorId = 0) =>
        CustomPacket.Send_CP_ControllableObjectActionToActor(ActorID, state, targetActorId, Owner.Forward, Owner.Position, AIStateTypes.None);

    /// <summary>
    /// Needs a boarder: PlayerToBoard calls it only after IsPlayer has confirmed one.
    /// </summary>
    private void TakeControl()
    {
        var controller = Controllers.BController;
        Player!.UITargetStatusHIde();
        CameraController.instance.ChangePlayer(controller);
        CameraController.instance.SetViewMode((CameraController.ViewModes)CtrllableObjData.Record.CameraIndex);
        CharacterManager.instance.ViewAgentChangeParent(Owner, ViewRadius);
        controller.ServerPositionInitialize();
        RelayAction(AIStateTypes.Idle);
        if (PacketFlow.TryGetScreen<UI_TargetingGuide>(out var guide))
            guide.Hide();
        if (IsAimType)
            Every(0, AimInterval, UpdateDirection);
    }

    /// <summary>It aims where the camera looks.</summary>
    private void UpdateDirection()
    {
        if (State != ControllableObjState.IN_CONTROL || Camera.Main is var camera && !camera.Exists())
            return;

        // Points from the camera to the object, so its front turns away from the viewer. A zero
        // direction, or one it already faces, causes no turn.
        var away = (Owner.Position - camera.Owner.Position).Heading();
        if (away != Vector3.Zero && away != Owner.Forward)
            Controllers.LivingObjectUtilityController.LookAtDir(away);
    }
}
