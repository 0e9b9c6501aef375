namespace Server;

/// <summary>An account's characters in a realm fill slots, the highest first, and the levels in the slots strengthen them all.</summary>
internal sealed class SlotEffects : Feature
{
    private CharacterSlotStatusDataTable Slots => field ??= new() { List = Tables.Rows<CharacterSlotStatusData>() };

    protected override void Register()
    {
        // Before the stats, which the client holds against its own sum.
        WhenInGame(Send, order: -1);
        When<Deed>(deed =>
        {
            if (deed.Kind == DeedKind.ReachedLevel && World.PlayerOf(deed.Character) is { } player)
                Send(player);
        });
        When<CharacterRenamed>(renamed => Send(World.PlayerOf(renamed.Character)!));
        Fills<Loadout>(AddStats);
    }

    /// <summary>Tells who fills the slots of the realm that the player is in or looks at.</summary>
    public void Send(Player player) => player.Send(new SC_CharacterSlotStatusNoti
    {
        slotInfo = [.. SlotsOf(player.Account, player.Account.State<LastPlayed>().Realm)
            .Select(other => new CharacterSlot { charNo = (ulong)other.Number, charNick = other.Name, level = other.Level })],
    });

    private List<Character> SlotsOf(Account account, E_REALM realm) =>
    [
        .. World.Accounts.CharactersOf(account)
            .Where(other => other.Realm == realm && other.Profile.DeleteTime == 0)
            .OrderByDescending(other => other.Level)
            .Take(Tables.Config(Keys.UsePossessEffectLimit).IntValue),
    ];

    private void AddStats(Character character, ref Loadout loadout)
    {
        foreach (var (position, other) in SlotsOf(character.Account, character.Realm).Index())
            Slots.AddStats(loadout.Status, position + 1, other.Level);
    }
}
