public static partial class PacketFlow_Friend
{
    public static bool isCall_SC_FriendMemberList { get; set; }

    public static Action? onRecv_SC_FriendMemberList { get; set; }

    public static void Send_CS_FriendReqAccept(long charNo) { }

    public static bool Send_CS_FriendReqReg(long charNo)
    {
        ContentLimitManager.ShowNotReady();
        return false;
    }

    public static void Send_CS_CharacterPublicInfo(long userNumber, long charNo) => ContentLimitManager.ShowNotReady();
}
