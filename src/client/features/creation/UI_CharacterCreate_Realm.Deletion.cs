/*
 * Lets the player delete the selected character, call it back, and see how long it has left. Both
 * requests pass through Ask, which wants a confirmation and then has the server select the realm
 * before anything is sent. A reply detaches its own handler and, if it succeeded, Tell leads back
 * to the slots. UpdateDeleteExpire runs apart from this, once a second and at each selection, and
 * reads m_selected.
 */
using Engine;

// A character that the player deletes stays for a while, and can be called back.
public sealed partial class UI_CharacterCreate_Realm
{
    private static bool IsGuest => PlatformZelqo.instance.MemType == E_LOGIN_MEM_TYPE.GUEST;

    public void OnClick_RemoveCharacter() =>
        Ask(IsGuest ? TextEnum.MESSAGE_UI_Unregist_07 : TextEnum.ITEM_CHANGETICKET_MSG_12, () =>
        {
            // Assigned, not added: a handler left from a request without an answer is replaced, so
            // one reply is not handled twice.
            PacketFlow_Login.OnSCCharacterRemove = OnRemoved;
            PacketFlow_Login.CS_CharacterRemove(SelectedCharacterNumber);
        });

    public void OnClick_RemoveCharacterCancel() =>
        Ask(TextEnum.ITEM_CHANGETICKET_MSG_17, () =>
        {
            PacketFlow_Login.OnSCCharacterRestore = OnRestored;
            PacketFlow_Login.CS_CharacterRestore(SelectedCharacterNumber);
        });

    private void OnRemoved(SC_CharacterRemove reply)
    {
        PacketFlow_Login.OnSCCharacterRemove -= OnRemoved;
        if (reply.eResult == E_RESULT.SUCCESSED)
            Tell(IsGuest ? TextEnum.MESSAGE_UI_Unregist_08 : TextEnum.ITEM_CHANGETICKET_MSG_13);
    }

    private void OnRestored(SC_CharacterRestore reply)
    {
        PacketFlow_Login.OnSCCharacterRestore -= OnRestored;
        if (reply.eResult == E_RESULT.SUCCESSED)
            Tell(TextEnum.ITEM_CHANGETICKET_MSG_18);
    }

    private void Ask(TextEnum question, Action then)
    {
        if (m_parent.CharacterInfo.IsOnSkillAnimation)
            return;

        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, question);
        // The request waits for the player's OK and for the realm; if the server already works on
        // that realm, SelectRealm runs it at once.
        if (box.Exists())
            box.OnOK = () => SelectRealm(m_parent.SelectedRealmIndex, then);
    }

    /// <summary>The list is made anew when he has read it.</summary>
    private void Tell(TextEnum notice) =>
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, notice).WhenClosed(_ => m_parent.SetState(CHARACTER_CREATE_STATE.Slot));

    private void UpdateDeleteExpire()
    {
        // The pattern fails for null too, so the ticks do nothing while no character is selected.
        if (m_selected is not { deleteReserved: true } character || !m_deleteAlert.IsLive)
            return;

        var left = character.ExpireTime - NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);
        m_btnCharacterDeleteCancel.Owner.Active = left.TotalSeconds >= 1;
        var texts = TextDataTable.instance;
        // The arms are tried from the shortest time up, so their order matters. 90 minutes fails
        // the first three and is told as 1 hour and 30 minutes; a time already past is negative
        // and takes the first.
        m_txtDeleteReserve.Text = left switch
        {
            { TotalSeconds: < 1 } => texts.GetText(TextEnum.ITEM_CHANGETICKET_MSG_22),
            { TotalMinutes: < 1 } => texts.GetText(TextEnum.ITEM_CHANGETICKET_MSG_21),
            { TotalHours: < 1 } => texts.GetTextFormat(TextEnum.ITEM_CHANGETICKET_MSG_16, left.Minutes),
            { TotalDays: < 1 } => texts.GetTextFormat(TextEnum.ITEM_CHANGETICKET_MSG_15, left.Hours, left.Minutes),
            _ => texts.GetTextFormat(TextEnum.ITEM_CHANGETICKET_MSG_14, left.Days, left.Hours, left.Minutes),
        };
    }
}
