namespace Server;

/// <summary>The ids of the events that have run on a host, in their order.</summary>
internal sealed class InvokedMapEvents : List<int>;

/// <summary>Lets a map event that runs only once do so for everybody on the host, also for those who come later.</summary>
internal sealed class MapEvents : Feature
{
    protected override void Register()
    {
        OnInHost<CS_MapEventInvoked>((actor, report) => Invoke(actor.Host, report.mapEventId, byClient: true));
        On<CS_ShowMeAllInvokedMapEvents>((player, request) => player.Send(player.Actor?.Host is { } host && host.Map.SceneID == request.mapIndex
            ? new SC_ShowMeAllInvokedMapEvents { result = E_RESULT.SUCCESSED, mapEvents = [.. host.State<InvokedMapEvents>()] }
            : new SC_ShowMeAllInvokedMapEvents { result = E_RESULT.FAILED }));
    }

    /// <summary>Runs the events that wait for a zone to be cleared.</summary>
    public void InvokeCleared(SpawnZone zone)
    {
        foreach (var row in Tables.Rows<MapEventData>(zone.Host.Map))
        {
            if (row is { AgentType: MapEventData.ObjectType.Zone, Condition: MapEventData.ConditionType.ClearMonster } && row.AgentID == zone.Row.ID)
                Invoke(zone.Host, row.ID);
        }
    }

    /// <param name="byClient">A client cannot start the events that wait for the server.</param>
    public void Invoke(MapHost host, int eventId, bool byClient = false)
    {
        var invoked = host.State<InvokedMapEvents>();
        if (invoked.Contains(eventId) || !Tables.Rows<MapEventData>(host.Map).Any(row => row.ID == eventId && !row.Repeat && !(byClient && row.ConditionDetail >= 1)))
            return;

        invoked.Add(eventId);
        host.Broadcast(new SC_MapEventInvoked { mapEventId = eventId });
    }
}
