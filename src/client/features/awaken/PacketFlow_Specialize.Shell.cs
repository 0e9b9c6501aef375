public static partial class PacketFlow_Specialize
{
    public static XAction<List<int>> OnSpecializeActive { get; } = new();
}
