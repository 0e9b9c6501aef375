using BNetwork;

// Moving a character to another server. A ticket starts it in the field; it goes on at the choice of characters.
public static partial class PacketFlow_Login
{
    private const string ScreenLockKey = ScreenLockKeys.SERVER_MOVEMENT_ING;
    private const float ScreenLockSeconds = 10;

    /// <summary>Asks where the character may go.</summary>
    /// <param name="isAvailableServerImmigration">The player has just used the ticket and is still in the field.</param>
    public static void CS_ServerImmigrationAvailableList(bool isAvailableServerImmigration)
    {
        if (PacketFlow.LockAndNewPacket<CS_ServerImmigrationAvailableList>() is not { } request)
            return;

        request.isCheckTblServerImmigration = isAvailableServerImmigration;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void SC_ServerImmigrationAvailableList(SC_ServerImmigrationAvailableList reply)
    {
        PacketLock<CS_ServerImmigrationAvailableList>.Unlock();
        var move = UserDataStorage.ServerMovementInfomation;
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.eResult);
            move.Clear();
            return;
        }
        if (!reply.isCheckTblServerImmigration)
        {
            UIManager.instance.GetOrNew<UI_ServerMovement_Popup>().ShowServerMovementList(reply);
            return;
        }

        var account = UserDataStorage.AccountInfo.Value;
        move.SetServerMovementInfo(account.SelectedCharacterNumber, account.DomainId);
        UIPage_CreateCharacter.VisibleRealmIndex = account.SelectedRealm?.Index ?? UIPage_CreateCharacter.VisibleRealmIndex;
        account.SelectedCharacter = null;
        CS_ReturnToRealmScene();
    }

    /// <param name="nickname">The character's name on the other server, where its own may be taken.</param>
    public static void CS_ServerImmigration(string nickname)
    {
        if (PacketLock<CS_ServerImmigration>.IsLock)
            return;

        PacketLock<CS_ServerImmigration>.Lock(useScreenLock: true);
        var move = UserDataStorage.ServerMovementInfomation;
        NetworkManager.instance.SendToGameServer(new CS_ServerImmigration
        {
            charNick = nickname,
            charNo = move.m_CharacterNumber,
            itemSerialMaterial = move.m_ServerMovementItemSerialNumber,
            toDomainId = move.m_MovementServerDomainID,
        });

        var texts = TextDataTable.instance;
        UI_BMessageBox.ShowDisableButton(texts.GetText(TextEnum.MSG_TITLE_NOTICE), texts.GetText(TextEnum.UI_SERVERIMMIGRATION_03));
        NetworkManager.instance.Lock(ScreenLockKey, ScreenLockSeconds, static () => EndTransfer(TextEnum.DISCONNECTHANDLER_FAILED_CONNECT), useScreenLock: true);
    }

    public static void SC_ServerImmigration(SC_ServerImmigration reply)
    {
        PacketLock<CS_ServerImmigration>.Unlock();
        NetworkManager.instance.Unlock(ScreenLockKey, unlockOnlyScreenLock: false);
        if (reply.eResult is not (E_RESULT.SUCCESSED or E_RESULT.FAILED))
        {
            // The name was refused: the player gives another one.
            CloseNotice();
            OnSCCharacterNickChecked.RaiseEach(reply.eResult);
            return;
        }

        EndTransfer(reply.eResult == E_RESULT.SUCCESSED ? TextEnum.UI_SERVERIMMIGRATION_14 : TextEnum.UI_SERVERIMMIGRATION_15);
    }

    /// <summary>Back to the start, where the next login shows on which server the character is.</summary>
    private static void EndTransfer(TextEnum text)
    {
        CloseNotice();
        if (PacketFlow.TryGetScreen<UI_EnterName>(out var nameEntry))
        {
            nameEntry.Close();
            UIManager.instance.OnCloseUi.DoEach(nameof(UI_EnterName));
        }
        UserDataStorage.ServerMovementInfomation.Clear();
        UtilCode.ShowErrorAndGoIntro(TextDataTable.instance.GetText(text));
    }

    private static void CloseNotice()
    {
        if (PacketFlow.TryGetScreen<UI_BMessageBox>(out var notice))
            notice.Close();
    }
}
