public static partial class PacketFlow_SpecialDungeon
{
    public static void Recv_SC_TicketSync(SC_TicketSync notice)
    {
        var account = UserDataStorage.AccountInfo.Value;
        // The update below goes to the selected realm, so a notice about another character is
        // dropped.
        if (notice.charNo != account.SelectedCharacterNumber)
            return;

        account.SelectedRealm?.TicketInfos.Update(notice.info);
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        // Quest tickets concern the quests as well, which hear after the account.
        if (notice.info.ticketType == E_TICKET_TYPE.QUEST)
            QuestManager.instance.UpdateQuestTicket(notice);
    }
}
