// Into a town, which answers like a field but is asked in its own words.
public static partial class PacketFlow
{
    /// <summary>Goes out also while an earlier request waits.</summary>
    public static void Send_CS_TownJoin(int mapindex)
    {
        // The lock taken here is released by SC_TownJoin under the same CS_TownJoin key, before it
        // looks at the result, so a refusal ends the wait too.
        PacketLock<CS_TownJoin>.Lock(useScreenLock: true);
        var channel = UserDataStorage.ChannelInfo.Value;
        // Must come before the request is built: the host index and the select flag below are read
        // from this same channel object.
        channel.KeepSelectionFor(mapindex);
        var request = new CS_TownJoin
        {
            ruleIndex = mapindex,
            hostDisplayIndex = (uint)channel.CSJoinFieldHostDisplayIndex(),
            isSelectChannel = channel.CSJoinFieldIsSelectChannel(),
        };
        // The request already holds its values, so whatever the open channel list resets here does
        // not change what is sent.
        if (TryGetScreen<UI_Channel>(out var channels) && channels.IsLive)
            channels.InitializeSelectUI();
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void SC_TownJoin(SC_TownJoin packet)
    {
        PacketLock<CS_TownJoin>.Unlock();
        var map = packet.clientHostEntryInfo.mapIndex;
        switch (packet.result)
        {
            case E_RESULT.SUCCESSED:
                ClientLoading.Recv_SC_JoinField_Common(packet.result, map, channelFailed: false);
                RaiseOnce(ref OnSCChannelChangeCheckResult, packet.result, (int)map);
                ClientLoading.OnJoinReceived(packet);
                break;
            case E_RESULT.FAILED_DIFFERENT_DOMAIN_ID:
                // The join goes on after the change of servers, and its callback with it.
                UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_CHANNEL);
                // The map index of the reply goes through Send_CS_TownJoin again, so the second
                // try takes its own lock and reads the channel choice anew.
                JoinOnOtherServer(() => Send_CS_TownJoin((int)map));
                RaiseOnce(ref OnSCChannelChangeCheckResult, packet.result, (int)map);
                break;
            // Only these five refusals are reported with channelFailed: true. They hand the result
            // to IsChannelChange, where the two cases above raise the callback themselves.
            case E_RESULT.FAILED_CANNOT_ENTER_FIELD or E_RESULT.FAILED_CANNOT_ENTER_PLAYER_SLOT or E_RESULT.FAILED_CANNOT_JOINALBE_FIELD
                or E_RESULT.FAILED_NOT_EXIST_FIELD or E_RESULT.FAILED_ALREADY_SAME_FIELD:
                UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_CHANNEL);
                UserDataStorage.ChannelInfo.Value.IsChannelChange(packet.result, (int)map);
                UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_SERVER);
                ClientLoading.Recv_SC_JoinField_Common(packet.result, map, channelFailed: true);
                break;
            // A result not named above, a newly added one included, drops the channel move and is
            // reported with channelFailed: false.
            default:
                ForgetChannelMove();
                UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_SERVER);
                ClientLoading.Recv_SC_JoinField_Common(packet.result, map, channelFailed: false);
                break;
        }
    }
}
