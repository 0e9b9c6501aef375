using System.Diagnostics.CodeAnalysis;
using BNLib;

namespace Server;

/// <summary>A player's character on a host.</summary>
internal sealed class PlayerActor : Actor
{
    private CharacterDataRecord characterClass;

    public PlayerActor(MapHost host, Player player) : base(host, (uint)player.Character.Number)
    {
        (Player, Character) = (player, player.Character);
        Reload();
    }

    public Player Player { get; }
    public Character Character { get; set; }
    public override E_REALM Realm => Character.Realm;
    public override PlayerActor Controller => this;

    /// <summary>Follows the generator from which the client draws the damage of all actors that it controls.</summary>
    public SyncRandom DamageRandom { get; } = new(0);

    /// <summary>The pose that it reported last, for those who come later.</summary>
    public int ClientState { get; set; } = (int)AIStateTypes.Idle;

    public int AreaIndex { get; set; }

    /// <summary>The ids of the zones that it stands in.</summary>
    public HashSet<int> Zones { get; } = [];

    /// <summary>Where it took off; null on the ground.</summary>
    public int? AirRoute { get; set; }

    /// <summary>Revivals on the spot that followed each other closely, and when the last revival was.</summary>
    public (int InRow, DateTime Last) Revivals { get; set; }

    /// <summary>What it drives.</summary>
    public Vehicle? Vehicle { get; set; }

    public override Actor Body => (Actor?)Vehicle ?? this;

    public void Send(Packet message) => Player.Send(message);

    /// <summary>Sends the records of some actors, if there are any.</summary>
    public void Show(IEnumerable<Actor> actors)
    {
        if (actors.Select(actor => actor.Describe()).ToArray() is [_, ..] records)
            Send(new SC_ActorListStatic { infoCount = (short)records.Length, staticActorInfo = records, isLast = true });
    }

    /// <summary>The actor with that id, if this player's client controls it.</summary>
    public Actor? FindControlled(uint actorId) => Host.Find(actorId) is { } actor && actor.Controller == this ? actor : null;

    /// <summary>Takes stats and skills anew from the character, after its level, gear or skills have changed. Nobody is told.</summary>
    [MemberNotNull(nameof(characterClass))]
    public void Reload()
    {
        var loadout = Host.World.Get<Stats>().LoadoutOf(Character);
        characterClass = Host.World.Tables.Find<CharacterDataRecord>(Character.Class)!;
        BaseStatus = Host.World.Get<Stats>().Of(Character, loadout);
        (Skills, SkillBonuses) = (loadout.Skills, loadout.SkillBonuses);
    }

    public override Combatant AsCombatant() => AsCombatant(LivingObjectTypes.Character) with
    {
        IsUser = true,
        PVPDamageRate = Host.Map.Type == SceneData.SceneType.ArenaPvp ? characterClass.ArenaPVPDamageRate : characterClass.PVPDamageRate,
    };

    public override ActorInfo Describe()
    {
        var info = Describe(ActorInfo.Type.PLAYER, Host.World.Fill(Character, new PlayerActorInfo
        {
            userNo = Character.User.Number,
            userNick = Player.Character.Name,
            userRealm = Realm,
            areaIndex = AreaIndex,
            clientState = ClientState,
            embarkedControlObj = Vehicle?.Id ?? 0,
            character = Host.World.Fill(Character, new FieldCharacter
            {
                charNo = Character.Number,
                dwCharacterIndex = (uint)Character.Class,
                pForm = Character.Profile.Form,
                nLv = Character.Level,
                i64Exp = Character.Profile.Experience,
                status = Status,
            }),
        }));
        return Host.World.Fill(Character, info);
    }
}
