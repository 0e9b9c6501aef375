/*
 * Sends the requests that make, name, delete and restore characters or empty a realm, and takes
 * the replies. Each request first takes the lock of its own packet type; its reply releases that
 * lock before looking at the result, so a refusal frees the player as well. Results then go out
 * through static events, which pages listen to, or only to the log. The order of characters comes
 * as a notice without a request, and so touches no lock.
 */
using BNetwork;

// Making, deleting and naming characters.
public static partial class PacketFlow_Login
{
    /// <summary>
    /// The number of values copied from the front of the array: seven given are cut to the first
    /// five, while fewer than five make the range throw.
    /// </summary>
    private const int FormValues = 5;

    /// <param name="customisation">Five choices of face, hair and colours.</param>
    public static void CS_CharacterBuy(uint classIndex, ushort[] customisation, string nickname)
    {
        // Set before the lock is taken, so that it is in place when the wait begins. The event is
        // read when time runs out, so listeners added after this call are told too.
        PacketLock<CS_CharacterBuy>.OnTimeOver = static () => OnCharacterBuyFailed.RaiseEach();
        // Without a request object nothing is sent and no event is raised.
        if (PacketFlow.LockAndNewPacket<CS_CharacterBuy>() is not { } request)
            return;

        OfferWallHandler.instance.InitPurchaseInfo();
        (request.charIndex, request.charNick, request.pForm) = (classIndex, nickname, customisation[..FormValues]);
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void SC_CharacterBuy(SC_CharacterBuy reply)
    {
        CrashReporter.instance.Log("SC_CharacterBuy");
        PacketLock<CS_CharacterBuy>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            OnSCCharacterBuy.RaiseEach(reply);
            return;
        }

        // The failure event carries no result, so the log is where the reason stays visible.
        GameServerHandler.LogOnFail(reply, reply.result);
        OnCharacterBuyFailed.RaiseEach();
    }

    public static void CS_CharacterNickCheck(string nickname)
    {
        // Whoever asked waits for a word.
        PacketLock<CS_CharacterNickCheck>.OnTimeOver = static () => OnSCCharacterNickChecked.RaiseEach(E_RESULT.FAILED_NOT_READY);
        if (PacketFlow.LockAndNewPacket<CS_CharacterNickCheck>() is not { } request)
            return;

        request.charNick = nickname;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void SC_CharacterNickCheck(SC_CharacterNickCheck reply)
    {
        PacketLock<CS_CharacterNickCheck>.Unlock();
        // Acceptance and refusal share this event, so listeners must read the result.
        // SC_ServerImmigration raises it too when a name is refused there.
        OnSCCharacterNickChecked.RaiseEach(reply.result);
    }

    public static void CS_CharacterRemove(long characterNumber)
    {
        PacketLock<CS_CharacterRemove>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(new CS_CharacterRemove { charNo = characterNumber, memType = PlatformZelqo.instance.MemType });
    }

    /// <summary>The master of a guild has to hand it over first: the page is told too, so that it can go on.</summary>
    public static void SC_CharacterRemove(SC_CharacterRemove reply)
    {
        PacketLock<CS_CharacterRemove>.Unlock();
        switch (reply.eResult)
        {
            case E_RESULT.SUCCESSED:
                OnSCCharacterRemove.RaiseEach(reply);
                break;
            case E_RESULT.FAILED_CANNOT_DELETE_CHARACTER_BECAUSE_OF_GUILD_MASTER:
                UI_BMessageBox.Show(TextEnum.ITEM_CHANGETICKET_MSG_19);
                // The event does not prove that the character is gone: listeners have to check
                // eResult before they take it off the page.
                OnSCCharacterRemove.RaiseEach(reply);
                break;
            default:
                // Other refusals are logged and raise no event, so a page gets no word of them
                // from here.
                GameServerHandler.LogOnFail(reply, reply.eResult);
                break;
        }
    }

    public static void CS_CharacterRestore(long characterNumber)
    {
        PacketLock<CS_CharacterRestore>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(new CS_CharacterRestore { charNo = characterNumber });
    }

    /// <summary>
    /// The event is raised on success alone, so its listeners need not check the result as those of
    /// a removal do.
    /// </summary>
    public static void SC_CharacterRestore(SC_CharacterRestore reply)
    {
        PacketLock<CS_CharacterRestore>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
            OnSCCharacterRestore.RaiseEach(reply);
        else
            GameServerHandler.LogOnFail(reply, reply.eResult);
    }

    /// <summary>Deletes all that the account has in a realm.</summary>
    public static void CS_ResetUserData(E_REALM realm)
    {
        PacketLock<CS_ResetUserData>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(new CS_ResetUserData { realm = realm });
    }

    public static void SC_ResetUserData(SC_ResetUserData reply)
    {
        PacketLock<CS_ResetUserData>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
            OnSCResetUserData.RaiseEach(reply);
        else
            GameServerHandler.LogOnFail(reply, reply.eResult);
    }

    public static void SC_CharacterUiOrder(SC_CharacterUiOrder notice) => UserDataStorage.AccountInfo.Value.SetCharacterUiOrder(notice);
}
