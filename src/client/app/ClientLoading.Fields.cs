public static partial class ClientLoading
{
    /// <summary>The host has let the player in, or the scene has none.</summary>
    public static bool isHostLoadComplete { get; private set; }

    public static void SetHostLoadCompleteResult(E_RESULT result) => isHostLoadComplete = result == E_RESULT.SUCCESSED;

    public static void Send_CS_JoinField(uint sceneID, E_FIELD_JOIN_TYPE fieldJoinType) { }

    public static void Recv_SC_JoinField_Common(E_RESULT result, uint sceneID, bool channelFailed) { }
}
