namespace Server;

/// <summary>Strengthens a realm on a channel where it has few players.</summary>
internal sealed class ChannelBuffs : Feature
{
    protected override void Register()
    {
        When<HostEntered>(entered => Update(entered.Actor.Host), order: 1);
        When<HostLeft>(left => Update(left.Actor.Host));
        When<Revived>(revived => Update(revived.Actor.Host));
    }

    /// <summary>Of the buff with the lowest limit that so many players keep to.</summary>
    public int[] StatesFor(SceneData map, E_REALM realm, int players) => !map.CanViewChannelBuff() ? [] : Tables.Rows<ChannelBuffData>()
        .Where(buff => players <= ChannelInformation.ShareOf(map.GetMaxPlayer(realm), buff.RealmPlayerRatio))
        .MinBy(buff => buff.RealmPlayerRatio)?.StateIndexs ?? [];

    private void Update(MapHost host)
    {
        if (host.Rules is not FieldRules || !host.Map.CanViewChannelBuff())
            return;

        var all = Tables.Rows<ChannelBuffData>().SelectMany(buff => buff.StateIndexs).ToList();
        foreach (var player in host.Players)
        {
            var due = StatesFor(host.Map, player.Realm, host.Players.Count(other => other.Realm == player.Realm));
            World.Get<States>().Keep(player, all, due);
        }
    }
}
