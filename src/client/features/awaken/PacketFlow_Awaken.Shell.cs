public static partial class PacketFlow_Awaken
{
    public static void CS_AwakenTransformationRequest() { }
}
