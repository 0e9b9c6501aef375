using BNLib;

namespace Server;

/// <summary>Something that stands on a host and has health.</summary>
internal abstract class Actor(MapHost host)
{
    public MapHost Host => host;

    /// <summary>Unique on its host, and never 0.</summary>
    public uint Id { get; set; }

    public Pos3D Position { get; set; }
    public abstract E_REALM Realm { get; }
    public StatusList Status { get; set; }
    public uint MaxHealth => (uint)Status.statArr[(int)StatusData.StatusTypes.HP - 1];

    /// <summary>What a client needs to show it.</summary>
    public virtual ActorInfo Describe() => new()
    {
        actorId = Id,
        pos = Position,
        maxHp = MaxHealth,
        currHp = MaxHealth,
        status = Status,
        idFriendFoe = (long)Realm,
    };
}

/// <summary>A player's character on a host.</summary>
internal sealed class PlayerActor(MapHost host, Player player) : Actor(host)
{
    public Player Player => player;
    public Character Character { get; } = player.Character;
    public override E_REALM Realm => Character.Realm;

    public void Send(Packet message) => player.Send(message);

    public override ActorInfo Describe()
    {
        var info = base.Describe();
        info.infoDetail = Host.World.Fill(Character, new PlayerActorInfo
        {
            userNo = Character.User.Number,
            userNick = Character.Name,
            userRealm = Realm,
            character = Host.World.Fill(Character, new FieldCharacter
            {
                charNo = Character.Number,
                dwCharacterIndex = (uint)Character.Class,
                pForm = Character.Profile.Form,
                nLv = Character.Level,
                i64Exp = Character.Profile.Experience,
                status = Status,
            }),
        });
        return info;
    }
}
