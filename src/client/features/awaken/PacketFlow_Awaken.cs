/*
 * Sends the requests to awaken or change job and receives the server's answers. A request goes out
 * through PacketFlow.LockAndSend, and its reply releases the lock kept under the request's type
 * before anything else happens. Replies and notices are then handed to CharacterManager, which
 * applies them; no character state is kept here. Interested screens listen to the two static
 * events.
 */
using BNetwork;

/// <summary>Awakening, the change to another branch of the class tree, the transformation and the soul items.</summary>
public static partial class PacketFlow_Awaken
{
    /// <summary>With the player's new class, after an awakening or a job change.</summary>
    public static XAction<int> On_SC_ChracterAwaken { get; } = new();

    /// <summary>
    /// Without an argument, unlike On_SC_ChracterAwaken, so a listener that needs the class must
    /// look it up.
    /// </summary>
    public static XAction OnAwakenJobChange { get; } = new();

    /// <summary>Asks first if that would cancel a party match.</summary>
    public static void Send_CS_CharacterAwake(int awakeCharIndex)
    {
        // With no match running there is nothing to confirm, and the request goes out at once.
        if (!PartyMatchingManager.instance.IsPartyMatching)
        {
            CS_CharacterAwake(awakeCharIndex);
            return;
        }

        var box = UI_BMessageBox.ShowOkCancel(TextEnum.AWAKEN_SYSTEM_MSG_29);
        box.SetOkText(TextEnum.PVP_OK);
        // The request is sent only from here, so closing the box without OK leaves both the match
        // and the class as they are. The match is cancelled first, and the awakening follows
        // without waiting for an answer to that.
        box.OnOK = () =>
        {
            PartyMatchingManager.instance.RequestPartyMatchCancel();
            CS_CharacterAwake(awakeCharIndex);
        };
    }

    /// <summary>
    /// Sends without asking about a party match; Send_CS_CharacterAwake is the way in that asks.
    /// </summary>
    public static void CS_CharacterAwake(int awakeCharIndex) => PacketFlow.LockAndSend(new CS_CharacterAwake { awakeCharIndex = (uint)awakeCharIndex });

    public static void Recv_SC_CharacterAwake(SC_CharacterAwake reply)
    {
        // Released for failures too, or a refused request would leave the next one locked out.
        PacketLock<CS_CharacterAwake>.Unlock();
        CharacterManager.instance.On_SC_CharacterAwake(reply);
    }

    /// <summary>
    /// No lock to release: a notice does not answer a request of this client.
    /// </summary>
    public static void Recv_SC_CharacterAwakeNotify(SC_CharacterAwakeNotify notice) => CharacterManager.instance.On_SC_CharacterAwakeNotify(notice);

    public static void CS_CharacterJobChange(int changeJobItemSerial, int changeCharacterIndex) =>
        PacketFlow.LockAndSend(new CS_CharacterJobChange { itemSerialMaterial = changeJobItemSerial, changeCharIndex = (uint)changeCharacterIndex });

    public static void SC_CharacterJobChange(SC_CharacterJobChange reply)
    {
        // Comes before the check of the result, so a refused change can be tried again.
        PacketLock<CS_CharacterJobChange>.Unlock();
        if (reply.eResult == E_RESULT.SUCCESSED)
            CharacterManager.instance.On_SC_CharacterJobChange(reply);
        else
            GameServerHandler.LogOnFail(reply, reply.eResult);
    }

    public static void SC_CharacterJobChangeNotify(SC_CharacterJobChangeNotify notice) => CharacterManager.instance.On_SC_CharacterJobChangeNotify(notice);
}
