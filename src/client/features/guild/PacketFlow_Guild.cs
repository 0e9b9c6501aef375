/// <summary>Requests and replies of the guild.</summary>
public static partial class PacketFlow_Guild
{
    public static void Send_CS_GuildMemberGiftBuff(GuildBuffData buff, long targetCharNo)
    {
        if (PacketFlow.LockAndNewPacket<CS_GuildMemberGiftBuff>() is not { } request)
            return;
        (request.category, request.buffLevel, request.targetCharNo) = ((ushort)buff.Category, (ushort)buff.BuffLevel, targetCharNo);
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_GuildMemberGiftBuff(SC_GuildMemberGiftBuff reply)
    {
        PacketLock<CS_GuildMemberGiftBuff>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(CurrencyType.GuildMark, UpdateMethodTypes.Set, reply.retGuildMark));
        if (!PacketFlow.TryGetScreen<UI_BMessageBox_Present>(out var box))
            return;

        box.OnGiftSended(reply);
        box.Close();
    }
}
