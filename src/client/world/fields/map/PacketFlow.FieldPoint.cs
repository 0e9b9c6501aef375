// The score of the field.
public static partial class PacketFlow
{
    public static void Send_CS_FieldPoint() => NetworkManager.instance.SendToGameServer(new CS_FieldPoint());

    /// <summary>Points were earned (above 0), a threshold was reached (0), or it is only the answer to the request (below 0).</summary>
    public static void Recv_SC_FieldPoint(SC_FieldPoint notice)
    {
        OnSCFieldPoint?.Invoke(notice.mapIndex, notice.fieldPoint, notice.obtainPoint);
        if (DescribeFieldPoint(notice) is { } message)
            ChatManager.instance.Recv_SC_ChatMessage_System(message);
    }

    /// <summary>The line for the chat; missing when there is nothing to announce.</summary>
    public static string? DescribeFieldPoint(SC_FieldPoint notice)
    {
        var texts = TextDataTable.instance;
        if (notice.obtainPoint > 0)
        {
            var realm = UserDataStorage.AccountInfo.Value.SelectedRealm;
            var realmName = BuiltInTextDataTable.instance.GetText(
                realm?.Index == (int)E_REALM.HOLLIN ? BuiltInTextEnum.REALM_HOLLIN : BuiltInTextEnum.REALM_TARSK);
            return texts.GetTextFormat(TextEnum.CHAT_FIELDPOINT_GET_FORMAT, realm?.NickName, realmName, notice.obtainPoint);
        }

        return notice.obtainPoint == 0 && FieldPointDataTable.instance.GetItemFromPool((int)notice.mapIndex) is { } field
            && field.FindRewardIndexByFieldPoint(notice.fieldPoint) is >= 0 and var index
            ? texts.GetTextFormat(TextEnum.CHAT_FIELDPOINT_REWARD_FORMAT, field.RewardToString(index))
            : null;
    }
}
