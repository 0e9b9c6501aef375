/*
 * Moves players between fields and passes on what they do there. Join checks the map, records it
 * on the character and replies; once the client reports that loading is done, Enter adds the
 * player to the FieldHost of that map and exchanges spawns. Between the two steps the player is in
 * no host, so he sees nobody and nobody sees him. Move and Relay reach only the others in the same
 * host.
 */
using BNLib;

namespace Server;

// Fields: joining and leaving them, and what their players see of each other.
internal sealed partial class GameServer
{
    /// <summary>
    /// Hosts by map number, each made by HostOf when a player first enters the map.
    /// </summary>
    private readonly Dictionary<int, FieldHost> hosts = [];

    [PacketRows]
    private void RegisterFields()
    {
        On<CS_JoinField>(CSID.CS_JoinField, (player, request) => Join(player, (int)request.dwMapIndex, request.fieldJoinType));
        On<CS_HostLoadingComplete>(CSID.CS_HostLoadingComplete, Enter);
        On<CS_DisconnectHost>(CSID.CS_DisconnectHost, Leave);
        On<CS_CharacterMove>(CSID.CS_CharacterMove, Move);
        On<CS_RelayAll>(CSID.CS_RelayAll, Relay);
        // What a character says when it kills. Nobody dies here.
        On<CS_LocalSettingUpdate>(CSID.CS_LocalSettingUpdate, static (_, _) => { });
    }

    private FieldHost HostOf(int map)
    {
        if (!hosts.TryGetValue(map, out var host))
            hosts.Add(map, host = new FieldHost());
        return host;
    }

    /// <summary>The client loads the map now; the character enters when that is done.</summary>
    private void Join(Player player, int map, E_FIELD_JOIN_TYPE type)
    {
        // A refusal comes before anything is changed, so the player stays in the field where he
        // was.
        if (player.Character is not { } character || !tables.TryEnter(map, character.Realm, out var start))
        {
            player.Send(new SC_JoinField { eResult = E_RESULT.FAILED_CANNOT_ENTER_FIELD, fieldJoinType = type });
            return;
        }

        player.Host?.Leave(player);
        // The map is saved at once, so a later Select starts here; Enter also reads it to find the
        // host.
        player.Character = character with { Map = map };
        player.Position = start;
        accounts.Save(player.Character);
        player.Send(new SC_JoinField
        {
            eResult = E_RESULT.SUCCESSED,
            fieldSn = map,
            serverIndex = ServerNames.Domain,
            hostDisplayIndex = 1,
            fieldJoinType = type,
            clientHostEntryInfo = new ClientHostEntryInfo
            {
                mapIndex = (uint)map,
                charNo = character.Number,
                startPos = start,
                statusData = tables.Status(character.Class, character.Level),
            },
        });
    }

    private void Enter(Player player, CS_HostLoadingComplete request)
    {
        // Map 0 means that no field was joined yet, so there is no host to enter.
        var isInField = player.Character is { Map: not 0 };
        player.Send(new SC_HostLoadingComplete { result = isInField ? E_RESULT.SUCCESSED : E_RESULT.FAILED });
        if (isInField)
            EnterHost(player);
    }

    /// <summary>The newcomer and those who are there appear to each other. He also hears under what number he goes.</summary>
    private void EnterHost(Player player)
    {
        // Comes first because OthersNear reads the host that this sets. A repeated report leaves
        // and enters again, so the player is never listed twice.
        HostOf(player.Character!.Map).Enter(player);
        player.Send(new SC_ActorSpawn { actorInfo = Show(player) });
        foreach (var other in OthersNear(player))
        {
            other.Send(new SC_ActorSpawn { actorInfo = Show(player) });
            player.Send(new SC_ActorSpawn { actorInfo = Show(other) });
        }
    }

    /// <summary>
    /// Needs both the character and the account of the player shown.
    /// </summary>
    private ActorInfo Show(Player player)
    {
        var character = player.Character!;
        var status = tables.Status(character.Class, character.Level);
        // Status types count from 1 and the array from 0, so type 3 would lie at index 2. Without
        // an array health is 1.
        var health = (uint)(status.statArr?[(int)StatusData.StatusTypes.HP - 1] ?? 1);
        return new()
        {
            actorId = player.ActorId,
            pos = player.Position,
            maxHp = health,
            currHp = health,
            status = status,
            idFriendFoe = (long)character.Realm,
            infoDetail = new PlayerActorInfo
            {
                userNo = player.Account!.UserNumber(character.Realm),
                userNick = character.Name,
                userRealm = character.Realm,
                character = new()
                {
                    charNo = character.Number,
                    dwCharacterIndex = (uint)character.Class,
                    pForm = character.Form,
                    nLv = character.Level,
                    i64Exp = character.Experience,
                    status = status,
                },
            },
        };
    }

    private void Leave(Player player, CS_DisconnectHost request)
    {
        // Only the presence ends; the character and its map stay set.
        player.Host?.Leave(player);
        player.Send(new SC_LeaveField { eResult = E_RESULT.SUCCESSED });
    }

    private void Move(Player player, CS_CharacterMove move)
    {
        // Kept so that those who enter later see the player where he now stands.
        player.Position = move.stPos;
        foreach (var other in OthersNear(player))
            other.Send(new SC_ActorMove { actorId = player.ActorId, pos = move.stPos, posTarget = move.stPosTarget });
    }

    private void Relay(Player player, CS_RelayAll action)
    {
        // The data is passed on unread, in the same packet type that the client sent.
        foreach (var other in OthersNear(player))
            other.Send(new CS_RelayAll { dataLen = action.dataLen, data = action.data });
    }

    /// <summary>
    /// Empty for a player without a host, so moves sent while loading go to nobody.
    /// </summary>
    private static IEnumerable<Player> OthersNear(Player player) => player.Host?.OthersThan(player) ?? [];
}
