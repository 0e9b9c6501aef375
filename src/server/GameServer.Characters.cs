/*
 * Answers the requests a player makes outside the fields: choosing a realm, then making, deleting,
 * restoring and selecting characters. SelectRealm stores the realm on the account, and Create and
 * Select judge by it. What changes a character goes through the account store and is followed by a
 * fresh order list. Select puts the character on the player and hands over to Join;
 * ReturnToRealmScene undoes that. The handlers need player.Account to be set already.
 */
using BNLib;

namespace Server;

// From the choice of a realm to a character in the game.
internal sealed partial class GameServer
{
    private const int LongestName = 10;
    private const int CharactersPerRealm = 6;
    private const int SecondsToRestore = 24 * 60 * 60;
    private const short BagSize = 50;

    [PacketRows]
    private void RegisterCharacters()
    {
        On<CS_SelectUserRealm>(CSID.CS_SelectUserRealm, SelectRealm);
        On<CS_CharacterNickCheck>(CSID.CS_CharacterNickCheck, (player, request) => player.Send(new SC_CharacterNickCheck { result = CheckName(request.charNick) }));
        On<CS_CharacterBuy>(CSID.CS_CharacterBuy, Create);
        On<CS_CharacterRemove>(CSID.CS_CharacterRemove, Remove);
        On<CS_CharacterRestore>(CSID.CS_CharacterRestore, Restore);
        On<CS_CharacterSelect>(CSID.CS_CharacterSelect, Select);
        On<CS_ReturnToRealmScene>(CSID.CS_ReturnToRealmScene, ReturnToRealmScene);
    }

    /// <summary>
    /// The store first deletes the account's characters whose delete time has passed, so no caller
    /// gets an expired one.
    /// </summary>
    private List<Character> Characters(Player player) => accounts.Characters(player.Account!.Number, Now);

    /// <summary>Only realms that the account has begun are in the list; a new account chooses its first one.</summary>
    private SC_InquiryUserInfo Describe(Account account)
    {
        var characters = accounts.Characters(account.Number, Now);
        // The account's own realm is appended because it may have no characters yet. With two
        // characters in TARSK and HOLLIN chosen last, the list is TARSK, HOLLIN; a new account
        // still at NONE gets an empty one.
        var realms = characters.Select(character => character.Realm).Append(account.Realm).Where(realm => realm != E_REALM.NONE).Distinct();
        return new SC_InquiryUserInfo
        {
            eResult = E_RESULT.SUCCESSED,
            userInfoList = [.. realms.Select(realm => new UserInfo { userNo = account.UserNumber(realm), realm = (byte)realm })],
            representUserNo = account.Realm == E_REALM.NONE ? 0 : account.UserNumber(account.Realm),
            charInfoList = Order(account, characters),
            serverTime = Now,
            domainId = ServerNames.Domain,
        };
    }

    private void SelectRealm(Player player, CS_SelectUserRealm request)
    {
        // The cast accepts any number the client sends, so the check below lets only the two
        // playable realms reach the account.
        var realm = (E_REALM)request.realm;
        if (realm is not (E_REALM.TARSK or E_REALM.HOLLIN))
        {
            player.Send(new SC_SelectUserRealm { eResult = E_RESULT.FAILED_WRONG_REALM });
            return;
        }

        // Account is a record, so the player gets a changed copy, and saving it keeps the realm
        // for the next login.
        player.Account = player.Account! with { Realm = realm };
        accounts.Save(player.Account);
        player.Send(new SC_SelectUserRealm { eResult = E_RESULT.SUCCESSED, userNo = player.Account.UserNumber(realm), realm = request.realm });
        player.Send(new SC_InvenCharacter
        {
            invenCharList = [.. Characters(player).Where(character => character.Realm == realm).Select(Describe)],
        });
    }

    /// <summary>
    /// Gives the first fault found and asks the database last. The length is tested for 0 because
    /// All is true for an empty name. Spaces and punctuation fail, while letters of any script
    /// pass. Names that differ only in the case of ASCII letters count as the same, since the
    /// column compares without case.
    /// </summary>
    private E_RESULT CheckName(string name)
    {
        if (name.Length is 0 or > LongestName || !name.All(char.IsLetterOrDigit))
            return E_RESULT.FAILED_INVALID_STRING;
        if (tables.IsForbidden(name))
            return E_RESULT.FAILED_PROHIBIT;
        return accounts.IsNameTaken(name) ? E_RESULT.FAILED_ALREADY_EXIST : E_RESULT.SUCCESSED;
    }

    private void Create(Player player, CS_CharacterBuy request)
    {
        var (account, characterClass) = (player.Account!, (int)request.charIndex);
        var result = CheckName(request.charNick);
        // These checks overwrite the result of the name, so a bad name in a full realm is answered
        // with the missing slot. Characters waiting for deletion still count: five active and one
        // reserved make six, and a seventh is refused.
        if (!tables.CanBegin(characterClass, account.Realm))
            result = E_RESULT.FAILED_WRONG_REALM;
        else if (Characters(player).Count(character => character.Realm == account.Realm) >= CharactersPerRealm)
            result = E_RESULT.FAILED_NOT_ENOUGH_CHARACTER_INVEN_SLOT;

        if (result != E_RESULT.SUCCESSED)
            player.Send(new SC_CharacterBuy { result = result });
        else if (accounts.Create(account.Number, account.Realm, request.charNick, characterClass, request.pForm) is not { } character)
            player.Send(new SC_CharacterBuy { result = E_RESULT.FAILED_ALREADY_EXIST });
        else
        {
            player.Send(new SC_CharacterBuy { result = E_RESULT.SUCCESSED, invenCharacter = Describe(character) });
            SendOrder(player);
        }
    }

    /// <summary>A character stays for a day, to be called back.</summary>
    private void Remove(Player player, CS_CharacterRemove request)
    {
        // A removal at 1000 expires at 87400, for a day has 86400 seconds. Asking again before
        // then starts the day anew.
        var result = SetDeleteTime(player, request.charNo, Now + SecondsToRestore);
        player.Send(new SC_CharacterRemove { eResult = result, charNo = request.charNo, charState = E_CHAR_STATE.DEL_RESERVED });
    }

    private void Restore(Player player, CS_CharacterRestore request) =>
        player.Send(new SC_CharacterRestore { eResult = SetDeleteTime(player, request.charNo, 0), charNo = request.charNo });

    /// <summary>
    /// Shared by Remove and Restore; a time of 0 means that the character stays, as the store's
    /// purge skips it. The search covers only the player's own characters, so another account's
    /// number is answered as not existing. On success the order list goes out before the caller's
    /// own reply.
    /// </summary>
    private E_RESULT SetDeleteTime(Player player, long number, int time)
    {
        if (Characters(player).Find(character => character.Number == number) is not { } character)
            return E_RESULT.FAILED_NOT_EXIST_CHARACTER;
        accounts.Save(character with { DeleteTime = time });
        SendOrder(player);
        return E_RESULT.SUCCESSED;
    }

    private void Select(Player player, CS_CharacterSelect request)
    {
        // A character that waits for deletion must be restored first, and one of another realm
        // needs its realm selected; both get the same answer as an unknown number.
        if (Characters(player).Find(character => character.Number == request.charNo) is not { DeleteTime: 0 } character || character.Realm != player.Account!.Realm)
        {
            player.Send(new SC_CharacterSelect { eResult = E_RESULT.FAILED_NOT_EXIST_CHARACTER });
            return;
        }

        // Must come before Join, which refuses a player without a character.
        TakeIntoGame(player, character);
        player.Send(new SC_CharacterSelect { eResult = E_RESULT.SUCCESSED, charNo = character.Number, lastPlayMapIndex = (uint)character.Map });
        // The client waits for its first field without asking.
        var isMapOpen = tables.TryEnter(character.Map, character.Realm, out _);
        // A last map that TryEnter refuses gives way to the first map of the realm.
        Join(player, isMapOpen ? character.Map : tables.FirstMap(character.Realm), E_FIELD_JOIN_TYPE.REALM);
    }

    private void ReturnToRealmScene(Player player, CS_ReturnToRealmScene request)
    {
        // Leaves the field while the character is still set, because Show needs one for everybody
        // in a host.
        player.Host?.Leave(player);
        TakeIntoGame(player, null);
        player.Send(new SC_ReturnToRealmScene { result = E_RESULT.SUCCESSED });
    }

    /// <summary>
    /// Changes the player and the stored account together; null is stored as 0, meaning that no
    /// character is in the game.
    /// </summary>
    private void TakeIntoGame(Player player, Character? character)
    {
        player.Character = character;
        player.Account = player.Account! with { Character = character?.Number ?? 0 };
        accounts.Save(player.Account);
    }

    /// <summary>The client keeps the characters of this list and no others.</summary>
    private void SendOrder(Player player) =>
        player.Send(new SC_CharacterUiOrder { realm = player.Account!.Realm, charInfoList = Order(player.Account, Characters(player)) });

    /// <summary>
    /// Places count from 1 within each realm, in the order of the given list, which the store sorts
    /// oldest first. TARSK, HOLLIN, TARSK thus get the places 1, 1 and 2.
    /// </summary>
    private static UserCharacterInfo[] Order(Account account, List<Character> characters) =>
    [
        .. from character in characters
           group character by character.Realm into realm
           from place in realm.Index()
           select new UserCharacterInfo
           {
               userNo = account.UserNumber(realm.Key),
               charNo = place.Item.Number,
               characterIndex = (uint)place.Item.Class,
               uiOrder = (short)(place.Index + 1),
               deleteReserved = place.Item.DeleteTime > 0,
               deleteExpireEpoch = place.Item.DeleteTime,
           },
    ];

    /// <summary>
    /// Status is worked out from class and level each time, as the store keeps only those two.
    /// </summary>
    private InvenCharacter Describe(Character character) => new()
    {
        charNo = character.Number,
        charIndex = (uint)character.Class,
        charNick = character.Name,
        deleteReserved = character.DeleteTime > 0,
        pForm = character.Form,
        lv = character.Level,
        exp = character.Experience,
        invenItemSize = BagSize,
        runeInvenSize = BagSize,
        costumeInvenSize = BagSize,
        petInvenSize = BagSize,
        soulItemInvenSize = BagSize,
        moonstoneInvenSize = BagSize,
        presetSize = 1,
        status = tables.Status(character.Class, character.Level),
        lastFieldMapIndex = (uint)character.Map,
    };
}
