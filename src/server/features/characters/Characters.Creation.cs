/*
 * Creates, renames and deletes characters. Buy validates a request through CheckPurchase and has
 * Create make the character; Rename shares its name check. Deletion takes two steps: DeleteAt
 * writes the due time into the profile and schedules a DeletionDue, and when that arrives, Delete
 * compares it with the profile again. The profile's DeleteTime decides, and the scheduled message
 * is no more than a wake-up call. That is why Restore can simply clear the time, and why a new
 * time can be set without cancelling the old message.
 */
namespace Server;

// Creating and deleting characters.
internal sealed partial class Characters
{
    /// <summary>
    /// Counted in UTF-16 units: a name of 10 passes and one of 11 is refused.
    /// </summary>
    private const int LongestName = 10;
    private const int CharactersPerRealm = 6;

    /// <summary>
    /// MAX is the number of parts, not a part itself. A part's number is also its index in a form
    /// array, so the order here must stay that of the enum.
    /// </summary>
    private static readonly E_CHARACTER_FORM[] Looks = [.. Enumerable.Range(0, (int)E_CHARACTER_FORM.MAX).Select(static part => (E_CHARACTER_FORM)part)];
    /// <summary>
    /// TimeToRestore is also the bound that DeleteInTime puts on a stored time.
    /// </summary>
    private static readonly TimeSpan TimeToRestore = TimeSpan.FromDays(1), TimeToLeave = TimeSpan.FromSeconds(20);

    /// <summary>
    /// Checks neither name nor looks; Buy does so beforehand, and other callers must see to it
    /// themselves. Class and form have to be set before CompleteLooks, which reads both, and the
    /// event comes last so that its listeners find a finished profile.
    /// </summary>
    public Character Create(Account account, CharacterDataRecord characterClass, string name, ushort[]? form = null)
    {
        var character = World.Accounts.CreateCharacter(account, (E_REALM)characterClass.Realm, name);
        character.Profile.Class = characterClass.Index;
        character.Profile.Form = form ?? character.Profile.Form;
        CompleteLooks(character.Profile);
        World.Raise(new CharacterCreated(character));
        return character;
    }

    /// <summary>Whether the name holds a word that nobody may be called.</summary>
    public bool IsForbiddenName(string name) => Tables.Rows<ForbiddenKeywordData>().Any(row => Forbids(row, name));

    private void Buy(Player player, CS_CharacterBuy request)
    {
        var characterClass = Tables.Find<CharacterDataRecord>(request.charIndex);
        var result = CheckPurchase(player, characterClass, request);
        if (result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_CharacterBuy>(result);
            return;
        }

        // Read before the character exists, so that creating it cannot change the answer that
        // decides on its reward.
        var isRecommended = World.Get<Realms>().StatusOf(RealmOf(player)) == UserCreateStatus.RECOMMENDED;
        var character = Create(player.Account, characterClass!, request.charNick, request.pForm);
        if (isRecommended)
            World.Get<Realms>().Reward(character);
        player.Send(new SC_CharacterBuy { result = result, invenCharacter = List(player, character) });
        SendSlots(player);
    }

    /// <summary>
    /// The class comes first, since the later checks use it and Buy relies on a success meaning
    /// that it is not null.
    /// </summary>
    private E_RESULT CheckPurchase(Player player, CharacterDataRecord? characterClass, CS_CharacterBuy request)
    {
        // Characters begin as one of the realm's classes that no other class leads to.
        if (characterClass is not { PrecedeCharacterIndex: 0 } || characterClass.Realm != (int)RealmOf(player))
            return E_RESULT.FAILED_WRONG_REALM;
        if (InRealm(player).Count >= CharactersPerRealm)
            return E_RESULT.FAILED_NOT_ENOUGH_CHARACTER_INVEN_SLOT;
        // A choice of 0 passes if the class offers anything for the part, and Create later fills
        // in the real one. Colours are held to the class's own offer here, more strictly than in
        // CompleteLooks.
        if (Looks.Any(part => Choose(characterClass.Index, part, request.pForm[(int)part]) is null))
            return E_RESULT.FAILED_WRONG_INPUT1;
        return CheckName(request.charNick);
    }

    /// <summary>Whoever did not choose, or chose what there is no more, has the first choice of his class.</summary>
    private void CompleteLooks(Profile profile)
    {
        var lineUp = Tables.LineUpOf(profile.Class);
        // The new array is built in full from the old one before it replaces it. If a class offers
        // 1 to 3 for a part, a stored 7 becomes 1; if it offers nothing, the part becomes 0.
        profile.Form = [.. Looks.Select(part => profile.Form[(int)part] is var chosen && Exists(part, chosen) ? chosen : Choose(profile.Class, part, 0) ?? 0)];

        // Dyes have colours that no class begins with.
        bool Exists(E_CHARACTER_FORM part, int choice) => part < E_CHARACTER_FORM.HAIR_COLOR
            ? Tables.Rows<CustomizeData>().Any(row => row.PartType == part && row.Order == choice && lineUp.Contains(row.Index))
            : Tables.Rows<CharacterCustomizeColorData>().Any(row => row.Index == choice);
    }

    /// <summary>What the class offers for a part of the looks; its first choice for 0, and null for what it does not have.</summary>
    private ushort? Choose(int characterClass, E_CHARACTER_FORM part, int choice)
    {
        var offered = CustomizeData.OfClass(Tables.Rows<CustomizeData>(), Tables.LineUpOf(characterClass), part);
        // If the offer is 3 and 5 in that order, 0 gives 3, 5 gives 5, and 4 gives null. The order
        // of the offer therefore sets the default.
        return (ushort?)(choice == 0 ? offered.FirstOrDefault() : offered.Find(row => row.Order == choice))?.Order;
    }

    private E_RESULT CheckName(string name)
    {
        if (name.Length is 0 or > LongestName || !Names.AreReadable(name))
            return E_RESULT.FAILED_INVALID_STRING;
        if (IsForbiddenName(name))
            return E_RESULT.FAILED_PROHIBIT;
        return World.Accounts.FindCharacter(name) is null ? E_RESULT.SUCCESSED : E_RESULT.FAILED_ALREADY_EXIST;
    }

    /// <summary>
    /// MatchType 1 compares the whole name, any other value looks anywhere inside it, and case is
    /// ignored in both. The keyword "king" forbids "King" either way, but "Viking" only in the
    /// second.
    /// </summary>
    private static bool Forbids(ForbiddenKeywordData row, string name) => row is { FilterType: 1, Keyword: not "" } && (row.MatchType == 1
        ? name.Equals(row.Keyword, StringComparison.OrdinalIgnoreCase)
        : name.Contains(row.Keyword, StringComparison.OrdinalIgnoreCase));

    private void Rename(Player player, CS_CharacterNickChange request)
    {
        var (character, serial) = (player.Character, request.itemSerialMaterial);
        var inventory = World.Get<Inventory>();
        // Only the character being played can be renamed. RowOf is safe to dereference below
        // because it is reached after CheckSpendable has succeeded.
        var result = request.charNo == character.Number ? inventory.CheckSpendable(character, serial, 1) : E_RESULT.FAILED_NOT_EXIST_CHARACTER;
        if (result == E_RESULT.SUCCESSED)
            result = inventory.RowOf(character, serial)!.SubType == E_ITEM_SUB_TYPE.USE_ITEM_CHAR_NICK_CHANGE ? CheckName(request.charNick) : E_RESULT.FAILED_WRONG_ITEM_TYPE;
        if (result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_CharacterNickChange>(result);
            return;
        }

        // The item is spent once nothing can refuse the request any more, so a bad name costs
        // nothing.
        var left = character.State<Bag>().Take(serial, 1).wStackCnt;
        // Rename returns the character to use from now on. The selection and the actor must both
        // take it over before the event is raised, or they would go on holding the previous one.
        player.Selected = World.Accounts.Rename(character, request.charNick);
        player.Actor?.Character = player.Character;
        World.Raise(new CharacterRenamed(player.Character));
        var reply = new SC_CharacterNickChange { eResult = result, charNo = character.Number, charNick = request.charNick, itemSerialMaterial = serial, MaterialStackAfterConsume = left };
        player.Send(reply);
        player.Actor?.Host.Broadcast(reply, except: player.Actor);
    }

    private void Remove(Player player, CS_CharacterRemove request)
    {
        // The character being played is refused in the same way as one that is not the player's.
        if (FindOwn(player, request.charNo) is not { } character || character == player.Selected)
        {
            player.Send(new SC_CharacterRemove { eResult = E_RESULT.FAILED_NOT_EXIST_CHARACTER, charNo = request.charNo });
            return;
        }

        // Listeners object by setting Refusal on this object. It is read right after Raise, so an
        // objection has to be made during that call.
        var asked = new CharacterRemoving(character);
        World.Raise(asked);
        if (asked.Refusal is { } reason)
        {
            player.Send(new SC_CharacterRemove { eResult = reason, charNo = character.Number, charState = E_CHAR_STATE.NORMAL });
            return;
        }

        DeleteAt(Clock.Now + TimeToRestore, character);
        SendSlots(player);
        player.Send(new SC_CharacterRemove { eResult = E_RESULT.SUCCESSED, charNo = character.Number, charState = E_CHAR_STATE.DEL_RESERVED });
    }

    private void Restore(Player player, CS_CharacterRestore request)
    {
        if (FindOwn(player, request.charNo) is not { } character)
        {
            player.Send(new SC_CharacterRestore { eResult = E_RESULT.FAILED_NOT_EXIST_CHARACTER, charNo = request.charNo });
            return;
        }

        // Zero means that no deletion is pending. The scheduled DeletionDue still arrives, finds
        // the zero and does nothing.
        character.Profile.DeleteTime = 0;
        SendSlots(player);
        player.Send(new SC_CharacterRestore { eResult = E_RESULT.SUCCESSED, charNo = character.Number });
    }

    /// <summary>The account's owner has given it up: its characters, and their names, go when he has left the game.</summary>
    public void DeleteAll(Account account)
    {
        // Replaces a longer wait too: a character with hours left to be restored is now due in 20
        // seconds.
        foreach (var character in World.Accounts.CharactersOf(account))
            DeleteAt(Clock.Now + TimeToLeave, character);
    }

    /// <summary>Those of the player's characters that wait for it go in so many minutes.</summary>
    private void DeleteSooner(Player player, long minutes)
    {
        // The minutes count from now, whatever time was left. A value beyond the old due time
        // postpones the deletion, and the earlier message then finds that its time has not come.
        foreach (var character in World.Accounts.CharactersOf(player.Account).Where(static character => character.Profile.DeleteTime > 0).ToList())
            DeleteAt(Clock.Now.AddMinutes(minutes), character);
    }

    /// <summary>
    /// Both halves are needed: without the stored time the message is ignored, and without the
    /// message nothing acts on the time.
    /// </summary>
    private void DeleteAt(DateTime time, Character character)
    {
        character.Profile.DeleteTime = ServerClock.ToEpoch(time);
        World.At(time, new DeletionDue(character.Number));
    }

    /// <summary>The clock may have been ahead when the player asked for it.</summary>
    private void DeleteInTime(long character, Profile profile)
    {
        // The var patterns merely name the two values; the comparison alone decides. A stored time
        // that is no later than the bound is kept, and nothing is scheduled for it here.
        if (UtilCode.EpochToDateTime(profile.DeleteTime) is var time && Clock.Within(TimeToRestore, time) is var latest && latest < time)
        {
            profile.DeleteTime = ServerClock.ToEpoch(latest);
            World.At(latest, new DeletionDue(character));
        }
    }

    private void Delete(DeletionDue due)
    {
        // Passes over a character that is gone, restored, or due later. If the time was moved from
        // 100 to 500, the message at 100 returns here and the one at 500 deletes, as an equal time
        // counts as due.
        if (World.Accounts.FindCharacter(due.Character) is not { Profile.DeleteTime: > 0 } character || character.Profile.DeleteTime > Clock.Epoch)
            return;

        // Whoever gave up his account may have played on. A lost connection leads his client back to the selection.
        if (World.PlayerOf(character) is { Connection: var connection })
        {
            // Logging out comes first, because the character must not be in play when it is
            // deleted below. Closing the connection is left to a separate scheduled step.
            World.Get<Logins>().LogOut(connection);
            World.After(TimeSpan.Zero, connection.Close);
        }
        Delete(character);
    }

    /// <summary>At once and for good. Nobody may play it.</summary>
    public void Delete(Character character)
    {
        // Raised while the account store still has the character, so listeners can look it up as
        // they clear away what belongs to it.
        World.Raise(new CharacterDeleted(character));
        World.Accounts.Delete(character);
    }

    /// <summary>
    /// Sends the whole list anew rather than a change, so it must be called after the characters or
    /// their delete times have been altered.
    /// </summary>
    private void SendSlots(Player player)
    {
        player.Send(new SC_CharacterUiOrder { realm = RealmOf(player), charInfoList = Slots(player.Account) });
        World.Get<SlotEffects>().Send(player);
    }

    /// <summary>
    /// Carries the number instead of the character, which may be gone or changed by the time the
    /// message is due and is therefore looked up afresh.
    /// </summary>
    private sealed record DeletionDue(long Character);
}
