/*
 * Lists, describes and recommends the channels of a map, and opens a channel's host when HostOf is
 * asked for one that has none. No list of channels is kept: Find and CountOf work from
 * Hosts.Running, matching the map and the channel number in FieldRules, and a number without a
 * host counts as an empty channel. The list and the single-channel reply share Describe, while a
 * timer on each field host uses Recommend to point a lone player to livelier channels.
 */
namespace Server;

/// <summary>The channels of fields and towns: which there are, how full, and which one a character gets. A channel has a host only while somebody is on it.</summary>
internal sealed class Channels : Feature
{
    private const int LeastChannels = 4, PageSize = 6;
    private static readonly TimeSpan LonelyTime = TimeSpan.FromMinutes(10);

    private Hosts Hosts => World.Get<Hosts>();

    protected override void Register()
    {
        OnInHost<CS_FieldChannelList>(List);
        On<CS_FieldHostChannelInfo>((player, request) => player.Send(
            Hosts.Running.FirstOrDefault(host => host.Serial == request.fieldSn) is { Rules: FieldRules field } host
                ? new SC_FieldHostChannelInfo { result = E_RESULT.SUCCESSED, hostChannelInfo = Describe(host.Map, field.Channel, player.Character.Realm) }
                : new SC_FieldHostChannelInfo { result = E_RESULT.FAILED_NOT_EXIST_FIELD, hostChannelInfo = new() { playerCounts = new uint[3], buffs = [] } }));
        When<HostOpened>(opened =>
        {
            if (opened.Host.Rules is FieldRules)
                opened.Host.Every(LonelyTime, () => OfferCompany(opened.Host));
        });
    }

    /// <summary>Opens it if need be.</summary>
    public MapHost HostOf(SceneData map, int channel) => Find(map, channel) ?? Hosts.Open(map, new FieldRules(channel, new MapPlaces(Tables, map)));

    public bool Exists(SceneData map, int channel) => channel >= 1 && channel <= CountOf(map);

    /// <summary>
    /// A channel without a host has a crowd of 0. In a town the guests of both realms are held
    /// against the limit of the realm asked for.
    /// </summary>
    public bool IsFull(SceneData map, int channel, E_REALM realm) => Crowd(map, channel, realm) >= map.GetMaxPlayer(realm);

    /// <summary>The liveliest that has room, not counting the player himself.</summary>
    public int Recommend(SceneData map, Player player) => Enumerable.Range(1, CountOf(map))
        .Where(channel => !IsFull(map, channel, player.Character.Realm) || Find(map, channel)?.Players.Contains(player.Actor) == true)
        .DefaultIfEmpty(1)
        .MaxBy(channel => Find(map, channel)?.Players.Count(other => other != player.Actor) ?? 0);

    private MapHost? Find(SceneData map, int channel) => Hosts.Running.FirstOrDefault(host => host.Map == map && (host.Rules as FieldRules)?.Channel == channel);

    /// <summary>There is always an empty one.</summary>
    private int CountOf(SceneData map) =>
        Hosts.Running.Where(host => host.Map == map).Select(host => ((host.Rules as FieldRules)?.Channel ?? 0) + 1).Append(LeastChannels).Max();

    /// <summary>In a town both realms share the room.</summary>
    private int Crowd(SceneData map, int channel, E_REALM realm) =>
        Find(map, channel) is { } host ? Hosts.Guests(host).Count(guest => map.IsTown() || guest.Character.Realm == realm) : 0;

    private void List(PlayerActor actor, CS_FieldChannelList request)
    {
        var map = actor.Host.Map;
        if (actor.Host.Rules is not FieldRules own || request.mapIndex != map.SceneID)
        {
            actor.Player.Refuse<SC_FieldChannelList>(E_RESULT.FAILED_NOT_EXIST_FIELD);
            return;
        }

        var pages = Enumerable.Range(1, CountOf(map)).Chunk(PageSize).ToList();
        // Page 0 asks for the page of his own channel: channel 7 gives (7 - 1) / 6 + 1 = 2.
        // Numbers past the end give the last page, and there is at least one since CountOf never
        // falls below 4.
        var page = request.reqPageNo == 0 ? (own.Channel - 1) / PageSize + 1 : (int)Math.Min(request.reqPageNo, pages.Count);
        actor.Send(new SC_FieldChannelList
        {
            result = E_RESULT.SUCCESSED,
            mapIndex = request.mapIndex,
            currPageNo = (uint)page,
            totalPageNo = (uint)pages.Count,
            hostChannels = [.. pages[page - 1].Select(channel => Describe(map, channel, actor.Realm))],
        });
    }

    private HostChannelInfo Describe(SceneData map, int channel, E_REALM viewer)
    {
        // Describing a channel does not open it; without a host its counts are 0. The buffs are
        // those of the viewer's realm at its present number.
        var players = Find(map, channel)?.Players ?? [];
        uint Count(E_REALM realm) => (uint)players.Count(player => player.Realm == realm);
        return new()
        {
            serverIndex = ServerNames.Domain,
            hostDisplayIndex = (uint)channel,
            playerCounts = [0, Count(E_REALM.TARSK), Count(E_REALM.HOLLIN)],
            buffs = World.Get<ChannelBuffs>().StatesFor(map, viewer, (int)Count(viewer)),
        };
    }

    private void OfferCompany(MapHost host)
    {
        // Recommend leaves him out of the count, so another channel with room and players beats
        // his own. It must hold at least two, which also rules out his own channel and keeps two
        // lonely players from being sent after each other.
        if (!Conflicts.IsCalledOff(host) && host.Players is [var lonely] && Find(host.Map, Recommend(host.Map, lonely.Player)) is { Players.Count: > 1 })
            lonely.Send(new SC_NotifyMoveHost { result = E_RESULT.REASON_MOVE_HOST_FEW_PLAYER });
    }
}
