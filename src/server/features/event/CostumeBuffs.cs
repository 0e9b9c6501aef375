/*
 * Gives player actors a buff for a worn top costume while a row of EventItemBuffData is open.
 * Update works out the buff that is due and hands it to States along with the buffs of all rows;
 * it runs on entering a host, on revival, and for all players when an opening begins or ends.
 */
namespace Server;

/// <summary>While an event of <c>TBL_EVENT_ITEM_BUFF</c> runs, whoever wears a costume has its buff.</summary>
internal sealed class CostumeBuffs : Feature
{
    public void Update(PlayerActor actor)
    {
        // With BonusEvents set, nothing is due.
        var due = World.Settings.BonusEvents is null && World.Openings.Current<EventItemBuffData>() is { Row: var running } && WearsCostume(actor.Character)
            ? new[] { running.BuffGroupIndex }
            : [];
        World.Get<States>().Keep(actor, Tables.Rows<EventItemBuffData>().Select(static row => row.BuffGroupIndex), due);
    }

    protected override void Register()
    {
        World.Openings.Add<EventItemBuffData>("costumebuff", static rows => rows.Select(static row => new Opening<EventItemBuffData>(row, row.StartDateTime, row.EndDateTime)));
        When<HostEntered>(entered => Update(entered.Actor), order: 1);
        When<Revived>(revived => Update(revived.Actor));
        When<Began<EventItemBuffData>>(_ => UpdateAll());
        When<Ended<EventItemBuffData>>(_ => UpdateAll());
    }

    private static bool WearsCostume(Character character) => character.State<Outfit>().Worn().Costumes.snArr[(int)E_CHARACTER_COSTUME_SLOT.TOP] != 0;

    private void UpdateAll()
    {
        foreach (var player in World.Players)
        {
            // Players without an actor are passed over; HostEntered updates them later.
            if (player.Actor is { } actor)
                Update(actor);
        }
    }
}
