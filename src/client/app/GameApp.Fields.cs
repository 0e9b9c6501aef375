public partial class GameApp
{
    public static bool IsPaused { get; private set; }

    /// <summary>Asks to join a field; 0 is the first of the realm.</summary>
    public static void LoadFieldBySceneID(int sceneID, E_FIELD_JOIN_TYPE fieldJoinType) { }
}
