namespace Server;

/// <summary>For a week a character is new, or counts as one that came back after a long time. The shop has offers for both.</summary>
internal sealed class Newcomers : Feature
{
    private static readonly TimeSpan Welcome = TimeSpan.FromDays(7), LongAway = TimeSpan.FromDays(14);

    protected override void Register()
    {
        When<CharacterCreated>(created => created.Character.State<Presence>().NewTill = WelcomeEnd);
        When<CharacterSelected>(selected => Greet(selected.Player));
    }

    public CharacterUsageStatus StatusOf(Character character) => character.State<Presence>() switch
    {
        var presence when presence.ReturnedTill > Clock.Epoch => CharacterUsageStatus.RETURNED,
        var presence when presence.NewTill > Clock.Epoch => CharacterUsageStatus.NEWLY_CREATED,
        _ => CharacterUsageStatus.NORMAL,
    };

    private int WelcomeEnd => ServerClock.ToEpoch(Clock.Now + Welcome);

    private void Greet(Player player)
    {
        var presence = player.Character.State<Presence>();
        if (player.Character.State<LastSeen>().Time is > 0 and var seen && Clock.Epoch - seen >= LongAway.TotalSeconds)
            presence.ReturnedTill = WelcomeEnd;
        player.Send(new SC_CharacterUsageStatus { newTill = presence.NewTill, returnedTill = presence.ReturnedTill });
    }

    /// <summary>In epoch seconds; 0 for never.</summary>
    private sealed class Presence
    {
        public int NewTill { get; set; }
        public int ReturnedTill { get; set; }
    }
}
