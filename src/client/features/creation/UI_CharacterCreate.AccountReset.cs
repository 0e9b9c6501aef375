/*
 * Decides whether a guest may reset the account and carries the reset through. btnDeleteAccount
 * opens a warning, its OK opens a second one through AskAgain, and the OK of that sends the
 * request. The reply brings a notice, and closing it logs the account out.
 */
using Engine;

// A guest who has not come far yet can begin anew.
public sealed partial class UI_CharacterCreate
{
    /// <summary>
    /// An account without characters passes, as All holds for an empty sequence, and so does a
    /// character whose data is not found. With a limit of 30, one character of level 30 is enough
    /// to refuse.
    /// </summary>
    public static bool IsShowDeleteAccount()
    {
        var limit = CommonConfigDataTable.instance.FindIntValue("AccountDelete", 0);
        return PlatformZelqo.instance.MemType == E_LOGIN_MEM_TYPE.GUEST && UserDataStorage.AccountInfo.Value.RealmInfos
            .SelectMany(static realm => realm.CharacterOrderInfos)
            .All(order => CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(order.charNo) is not { } character || character.Level < limit);
    }

    public void btnDeleteAccount()
    {
        var warning = UIManager.instance.GetOrNew<UI_WarningAccount_Popup>()
            .Show(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.UI_OptionSystem_3782.Text(), useOkButton: true, useCancelButton: true);
        if (warning.Exists())
            warning.OnOK = AskAgain;
    }

    public void SendResetUserData()
    {
        // In place of whoever got no answer.
        PacketFlow_Login.OnSCResetUserData = OnReset;
        PacketFlow_Login.CS_ResetUserData((E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? SelectedRealmIndex));

        static void OnReset(SC_ResetUserData reply)
        {
            // Removes itself, so that a later reply does not show the notice again.
            PacketFlow_Login.OnSCResetUserData -= OnReset;
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_OptionSystem_3784).WhenClosed(_ => UserDataStorage.AccountInfo.Value.Logout());
        }
    }

    private void AskAgain()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_OptionSystem_3783);
        if (!box.Exists())
            return;

        box.SetOKCancelText(TextEnum.UI_BMessageBox_Message_2849.Text(), TextEnum.MSG_COMMON_03.Text());
        box.OnOK = SendResetUserData;
    }
}
