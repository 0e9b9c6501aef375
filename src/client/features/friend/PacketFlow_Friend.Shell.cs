public static partial class PacketFlow_Friend
{
    public static bool isCall_SC_FriendMemberList { get; set; }

    public static Action? onRecv_SC_FriendMemberList { get; set; }
}
