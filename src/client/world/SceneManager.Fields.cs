/*
 * Keeps where the player is to arrive and tells what kind of scene he is in. The tests on
 * CurrentScene are worked out at each read, so they follow a change of scene at once and need no
 * resetting.
 */
using System.Numerics;

public partial class SceneManager
{
    /// <summary>Where the player will stand.</summary>
    public Vector3 JoinPosition { get; set; }

    /// <summary>The host that the player is on.</summary>
    public long FieldSerial { get; set; }
    public int ReturnCampAreaServerIndex { get; set; }

    public bool IsInfiltration => false;
    /// <summary>
    /// Having no current scene is what counts as the login scene.
    /// </summary>
    public bool IsMainLoginScene => CurrentScene is null;
    public bool IsCreateCharacterScene => false;
    /// <summary>
    /// Without a scene the type is null and matches nothing, so this is false. Field_War is a type
    /// of its own and does not count.
    /// </summary>
    public bool IsFieldTypeScene => CurrentScene?.Type is SceneData.SceneType.Field;
    public bool IsArenaColosseumScene => CurrentScene?.Type is SceneData.SceneType.ArenaColosseum;
    public bool IsSiegeSkirmishScene => CurrentScene?.Type is SceneData.SceneType.SiegeSkirmish;

    public void LoadScene(int sceneID) { }

    public void GoToPrevField() { }

    public void ClearFollowCharacterNumber() { }

    public void OnSceneJoinPacket() { }

    public void OnRecvHostActionCommand(SC_HostActionCmd notice) { }
}

public partial class SceneData
{
    public int OrderMain { get; set; }
    public string SceneFileName { get; set; } = "";
}
