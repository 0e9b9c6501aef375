/// <summary>From the first message to the game server to a selected character.</summary>
public static partial class PacketFlow_Login
{
    public static Action? OnCSCharacterSelectTimeout;

    public static void CS_InquiryUserInfo(AccountInformation account) { }

    public static void Recv(SC_DisconnectedFromServer notice)
    {
        if (notice.eReason == E_RESULT.FAILED_LOGIN_DUPLICATE)
            DisconnectHandler.instance.OnDisconnect_LoginDuplicate();
    }
}
