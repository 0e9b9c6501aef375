/// <summary>How the sun of a scene throws its shadows.</summary>
public enum LightShadows
{
    None = 0,
    Hard = 1,
    Soft = 2,
}

/// <summary>Leads from one scene to the next and knows the one that the player is in.</summary>
public partial class SceneManager : SingletonBehaviour<SceneManager>
{
    /// <summary>
    /// Details of one move to a scene. Both values can be left out, giving index 0 and
    /// NOT_SPECIFIED, and neither can be changed after creation.
    /// </summary>
    public class JoinSceneArgs(uint dwStartPosIndex = 0, HostObjective objective = HostObjective.NOT_SPECIFIED)
    {
        public uint dwStartPosIndex { get; } = dwStartPosIndex;
        public HostObjective objective { get; } = objective;
    }

    /// <summary>
    /// May be null. The tests below use ?. and then answer false, while IsMainLoginScene answers
    /// true.
    /// </summary>
    public SceneData? CurrentScene { get; set; }
    public bool IsSceneDataLoaded { get; set; }
    public SceneSequence Sequence { get; } = new();
    public MainCameraSwitch? CameraSwitch { get; private set; }

    /// <summary>
    /// Covers both arena types, so it is also true wherever IsArenaPvpScene is. Code that treats
    /// the two apart has to ask the narrower test first.
    /// </summary>
    public bool IsArenaScene => CurrentScene?.Type is SceneData.SceneType.ArenaColosseum or SceneData.SceneType.ArenaPvp;
    public bool IsArenaPvpScene => CurrentScene?.Type is SceneData.SceneType.ArenaPvp;
    public bool IsBattleFieldScene => CurrentScene?.Type is SceneData.SceneType.BattleField;
    public bool IsTownScene => CurrentScene?.Type is SceneData.SceneType.Town;
    public bool IsLobbyScene => CurrentScene?.Type is SceneData.SceneType.Lobby;

    public LightShadows GetLightShadows() => LightShadows.Soft;

    public void SetLightShadows(LightShadows mode) { }

    /// <summary>
    /// The args may be null, so a move without special wishes needs no object.
    /// </summary>
    public void GoToNextScene(int sceneID, JoinSceneArgs? args) { }
}
