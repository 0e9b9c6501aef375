/// <summary>The server's notices of vigor, and the request to restore it.</summary>
public static class PacketFlow_Vigor
{
    /// <summary>
    /// Raised for failures as well, and before the cash is updated, so listeners must check the
    /// result and not rely on the new balance.
    /// </summary>
    public static XAction<E_RESULT> OnResetCharacterVigor { get; } = new();

    /// <summary>
    /// Points and reset count enter here; the reply to a reset writes neither.
    /// </summary>
    public static void Recv(SC_CharacterVigor notice) => UserDataStorage.VigorInfo.UpdateInfo(notice.vigor, notice.resetCount);

    public static void Send_CS_ResetCharacterVigor(int userCash, int characterCash) => PacketFlow.LockAndSend(new CS_ResetCharacterVigor
    {
        charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber,
        reqUseUserCash = userCash,
        reqUseCharCash = characterCash,
    });

    public static void Recv(SC_ResetCharacterVigor reply)
    {
        // Released first and whatever the result, so that a failed reset can be asked for again.
        PacketLock<CS_ResetCharacterVigor>.Unlock();
        OnResetCharacterVigor.DoEach(reply.eResult);
        var account = UserDataStorage.AccountInfo.Value;
        // The amounts are remaining balances that replace the old ones, so a reply for a character
        // no longer selected is not applied.
        if (reply.eResult == E_RESULT.SUCCESSED && reply.charNo == account.SelectedCharacterNumber)
        {
            account.SetCurrencies(
                (CurrencyType.UserCashPaid, reply.remainUserCash), (CurrencyType.UserCashFree, reply.remainUserCashBonus), (CurrencyType.CharacterCash, reply.remainCharCash));
        }
        else if (reply.eResult == E_RESULT.FAILED_RESET_VIGOR_PRICE)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_ShopManager_11);
        }
    }
}
