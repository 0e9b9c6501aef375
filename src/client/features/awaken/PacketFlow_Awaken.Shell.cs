public static partial class PacketFlow_Awaken
{
    public static void CS_AwakenTransformationRequest() { }

    public static XAction<int> On_SC_ChracterAwaken { get; } = new();

    public static XAction OnAwakenJobChange { get; } = new();
}
