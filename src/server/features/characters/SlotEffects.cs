namespace Server;

/// <summary>An account's characters in a realm fill slots, the highest first, and the levels in the slots strengthen them all.</summary>
internal sealed class SlotEffects : Feature
{
    protected override void Register()
    {
        // Before the stats, which the client holds against its own sum.
        When<CharacterSelected>(selected => Send(selected.Player), order: -1);
        When<Reconnected>(reconnected => Send(reconnected.Player), order: -1);
        When<Deed>(deed =>
        {
            if (deed.Kind == DeedKind.ReachedLevel && World.PlayerOf(deed.Character) is { } player)
                Send(player);
        });
        Fills((Character character, ref Loadout loadout) => loadout.Bonuses.AddRange(BonusesOf(character)));
    }

    /// <summary>Tells who fills the slots of the realm that the player is in or looks at.</summary>
    public void Send(Player player) => player.Send(new SC_CharacterSlotStatusNoti
    {
        slotInfo = [.. SlotsOf(player.Account, player.Account.State<LastPlayed>().Realm).Select(other => new CharacterSlot { charNo = (ulong)other.Number, charNick = other.Name, level = other.Level })],
    });

    private List<Character> SlotsOf(Account account, E_REALM realm) =>
    [
        .. World.Accounts.CharactersOf(account)
            .Where(other => other.Realm == realm && other.Profile.DeleteTime == 0)
            .OrderByDescending(other => other.Level)
            .Take(Tables.Config("UsePossessEffectLimit").IntValue),
    ];

    private IEnumerable<(StatusData.StatusTypes, float)> BonusesOf(Character character) =>
        from slot in SlotsOf(character.Account, character.Realm).Index()
        from row in Tables.Rows<CharacterSlotStatusData>()
        where row.SlotIndex == slot.Index + 1 && row.Level <= slot.Item.Level
        select ((StatusData.StatusTypes)row.StatusIndex, Tables.Find<StatusData>(row.StatusIndex)!.FromRough(row.Value));
}
