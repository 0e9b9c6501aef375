public static partial class PacketFlow_Title
{
    public static XAction<long, int> OnTitleChanged { get; } = new();

    public static XAction<int> OnTitleAcquire { get; } = new();
}
