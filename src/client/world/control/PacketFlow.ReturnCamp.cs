/*
 * Asks the server for the jump to the camp and turns its answer into an outcome for the player's
 * ReturnController. The request goes out once that controller's cast has ended in the scene it
 * returns to. The answer ends in either OnReturningComplete or OnReturningFailed, and is dropped
 * when there is no player.
 */
using Engine;

public static partial class PacketFlow
{
    private const float ConflictEndMessageTime = 5;

    public static void Send_CS_ReturnCampJump(int mapIndex) => NetworkManager.instance.SendToGameServer(new CS_ReturnCampJump { mapIndex = (uint)mapIndex });

    public static void Recv_SC_ReturnCampJump(SC_ReturnCampJump reply)
    {
        if (CharacterManager.instance.Player is var player && !player.Exists())
            return;

        var isGranted = reply.eResult == E_RESULT.SUCCESSED;
        if (isGranted && reply.reason == ReturnCampJumpReason.CONFLICT_END)
            UI_SystemMessage.Show(TextEnum.CONFLICT_DEFEAT_RETURN, useQueue: false, ConflictEndMessageTime);

        // The remainder by the base number serves as the area id. A granted jump to an area
        // without a start position still counts as failed, which frees the character.
        if (isGranted && JumpToAreaStartPosition((int)(reply.returnCampAreaIndex % SceneManager.SERVER_SCENEID_BASE_NUMBER), player))
            player.Controllers.ReturnController?.OnReturningComplete();
        else
            player.Controllers.ReturnController?.OnReturningFailed();
    }

    /// <summary>Lets a character that the server has put at an area's start stand there; false when the area has none.</summary>
    public static bool JumpToAreaStartPosition(int areaId, CharacterObject character)
    {
        // Checked first, so that false leaves the character's state and the camera untouched.
        if (AreaManager.instance.GetAreaStartPosition(areaId) is null)
            return false;

        character.Controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle);
        if (CameraController.instance is var camera && camera.Exists())
            camera.SetOnCameraToBackward(force: false);
        return true;
    }
}
