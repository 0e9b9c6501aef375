/*
 * Takes an account from realm choice to a character in play and back to the selection. The chosen
 * realm and the number of the character are kept in the account's LastPlayed state, so later
 * requests need not name the realm: RealmOf reads it back for the list and for Select.
 * Player.Selected holds the character in play. Select and ReturnToSelection both call Deselect
 * first, so listeners hear of the old character leaving before anything else changes.
 */
namespace Server;

/// <summary>From the choice of a realm to a character in the game.</summary>
internal sealed partial class Characters : Feature
{
    protected override void Register()
    {
        OnLoggedIn<CS_SelectUserRealm>(SelectRealm);
        OnLoggedIn<CS_CharacterSelect>(Select);
        OnLoggedIn<CS_ReturnToRealmScene>(ReturnToSelection);
        // There is no second server to move to.
        OnLoggedIn<CS_ServerImmigrationAvailableList>((player, request) => player.Send(new SC_ServerImmigrationAvailableList
        {
            eResult = request.isCheckTblServerImmigration ? E_RESULT.FAILED_NOT_EXIST : E_RESULT.SUCCESSED,
        }));
        Cheat(E_CHEAT_TYPE.CHARACTER_DELETE_EXPIRE_MINUTE, Cheats.WithNumber(DeleteSooner));
        OnLoggedIn<CS_ServerImmigration>((player, _) => player.Refuse<SC_ServerImmigration>(E_RESULT.FAILED));
        OnLoggedIn<CS_CharacterNickCheck>((player, request) => player.Send(new SC_CharacterNickCheck { result = CheckName(request.charNick) }));
        OnLoggedIn<CS_CharacterBuy>(Buy);
        OnLoggedIn<CS_CharacterRemove>(Remove);
        OnLoggedIn<CS_CharacterRestore>(Restore);
        // Clients say themselves what their players have chosen for a kill and for a death.
        Ignore<CS_LocalSettingUpdate>();
        On<CS_CharacterNickChange>(Rename);
        When<DeletionDue>(Delete);
        Updates<Profile>((_, profile) => CompleteLooks(profile));
        Updates<Profile>(DeleteInTime);
    }

    /// <summary>The account's characters as the selection lists them: it marks the first, which was played last and isn't about to be deleted. The client keeps these and no others.</summary>
    public UserCharacterInfo[] Slots(Account account) =>
    [
        .. from character in World.Accounts.CharactersOf(account)
           orderby character.Profile.DeleteTime > 0, character.State<LastSeen>().Time descending
           group character by character.Realm into realm
           from slot in realm.Index()
           select new UserCharacterInfo
           {
               // Grouping keeps the sorted order within each realm, and Index starts at 0 in each
               // group, so uiOrder restarts at 1 per realm. Of three characters in one realm, the
               // one awaiting deletion gets 3, however recently it was played.
               userNo = slot.Item.User.Number,
               charNo = slot.Item.Number,
               characterIndex = (uint)slot.Item.Class,
               uiOrder = (short)(slot.Index + 1),
               deleteReserved = slot.Item.Profile.DeleteTime > 0,
               deleteExpireEpoch = slot.Item.Profile.DeleteTime,
           },
    ];

    /// <summary>Takes the player's character out of the game; a reconnect would bring it back.</summary>
    public void Deselect(Player player)
    {
        // The event goes out while the character is still selected, because listeners such as
        // Summaries read player.Character to stamp LastSeen. Without a selection nothing is
        // raised, so a first Select passes through quietly.
        if (player.Selected is not null)
            World.Raise(new CharacterLeaving(player));
        player.Selected = null;
    }

    /// <summary>
    /// SelectRealm writes this value, and Realms.Reset sets it to NONE when it wipes that realm.
    /// </summary>
    private static E_REALM RealmOf(Player player) => player.Account.State<LastPlayed>().Realm;

    /// <summary>
    /// Characters awaiting deletion are included; Describe flags them with deleteReserved.
    /// </summary>
    private List<Character> InRealm(Player player) => World.Accounts.CharactersOf(player.Account).FindAll(character => character.Realm == RealmOf(player));

    /// <summary>
    /// Searches the account's own characters only, so a number belonging to another account gives
    /// null. The realm isn't checked here; Select does that itself.
    /// </summary>
    private Character? FindOwn(Player player, long number) => World.Accounts.CharactersOf(player.Account).Find(character => character.Number == number);

    private void SelectRealm(Player player, CS_SelectUserRealm request)
    {
        var realm = (E_REALM)request.realm;
        // The cast accepts any number, so the two valid realms are named before anything is
        // stored.
        if (realm is not (E_REALM.TARSK or E_REALM.HOLLIN))
        {
            player.Refuse<SC_SelectUserRealm>(E_RESULT.FAILED_WRONG_REALM);
            return;
        }

        // Must be set before ListAll and SlotEffects.Send below, as both take the realm from
        // LastPlayed.
        player.Account.State<LastPlayed>().Realm = realm;
        var user = player.Account.In(realm);
        var wallet = user.State<Wallet>();
        player.Send(new SC_SelectUserRealm
        {
            eResult = E_RESULT.SUCCESSED,
            userNo = user.Number,
            realm = request.realm,
            userCash = wallet[CurrencyType.UserCashPaid],
            userCashBonus = wallet[CurrencyType.UserCashFree],
            opal = wallet[CurrencyType.Opal],
        });
        ListAll(player);
        World.Get<SlotEffects>().Send(player);
    }

    /// <summary>Those of the realm that the player has chosen.</summary>
    public void ListAll(Player player) => player.Send(new SC_InvenCharacter { invenCharList = [.. InRealm(player).Select(character => List(player, character))] });

    private void Select(Player player, CS_CharacterSelect request)
    {
        // The pattern fails for a number that isn't found and for a nonzero DeleteTime alike, so
        // both get the same refusal as a character of the other realm.
        if (FindOwn(player, request.charNo) is not { Profile.DeleteTime: 0 } character || character.Realm != RealmOf(player))
        {
            player.Refuse<SC_CharacterSelect>(E_RESULT.FAILED_NOT_EXIST_CHARACTER);
            return;
        }

        // Even when the same character is chosen again, it leaves first. Assigning Selected
        // directly would skip CharacterLeaving for the former one.
        Deselect(player);
        player.Selected = character;
        player.Account.State<LastPlayed>().Character = character.Number;
        player.Send(World.Fill(character, new SC_CharacterSelect { eResult = E_RESULT.SUCCESSED, charNo = character.Number }));
        // Raised last, since listeners use player.Character and send messages of their own:
        // Newcomers, for one, sends the usage status, which thus follows the reply above.
        World.Raise(new CharacterSelected(player));
    }

    private void ReturnToSelection(Player player, CS_ReturnToRealmScene request)
    {
        Deselect(player);
        // Deselect leaves this number alone. Setting it to 0 keeps a reconnect from bringing back
        // a character that the player left on purpose.
        player.Account.State<LastPlayed>().Character = 0;
        // One that he has removed may have gone while he played.
        SendSlots(player);
        player.Send(new SC_ReturnToRealmScene { result = E_RESULT.SUCCESSED });
    }

    /// <summary>
    /// The event comes before Describe reads the character, so changes that listeners make to it
    /// show up in the list.
    /// </summary>
    private InvenCharacter List(Player player, Character character)
    {
        World.Raise(new CharacterListing(player, character));
        return Describe(character);
    }

    /// <summary>
    /// The inner Fill for the preset runs before the outer one, so fillers of InvenCharacter find
    /// characterPreset already filled.
    /// </summary>
    private InvenCharacter Describe(Character character) => World.Fill(character, new InvenCharacter
    {
        charNo = character.Number,
        charIndex = (uint)character.Class,
        charNick = character.Name,
        deleteReserved = character.Profile.DeleteTime > 0,
        pForm = character.Profile.Form,
        lv = character.Level,
        exp = character.Profile.Experience,
        status = World.Get<Stats>().Of(character),
        characterPreset = World.Fill(character, new Share.CharacterPreset()),
    });
}
