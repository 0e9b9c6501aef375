using BNLib;

namespace Server;

/// <summary>A player's character on a host.</summary>
internal sealed class PlayerActor(MapHost host, Player player) : CharacterActor(host, player.Character)
{
    public Player Player => player;
    public override PlayerActor Controller => this;

    /// <summary>Follows the generator from which the client draws the damage of all actors that it controls.</summary>
    public SyncRandom DamageRandom { get; } = new(0);

    /// <summary>The pose that it reported last, for those who come later.</summary>
    public int ClientState { get; set; } = (int)AIStateTypes.Idle;

    public int AreaIndex { get; set; }

    /// <summary>The id of the area that it fights for in a conflict; 0 outside.</summary>
    public int ConflictArea { get; set; }

    /// <summary>The ids of the zones that it stands in.</summary>
    public HashSet<int> Zones { get; } = [];

    /// <summary>Where it took off; null on the ground.</summary>
    public int? AirRoute { get; set; }

    /// <summary>Revivals on the spot that followed each other closely, and when the last revival was.</summary>
    public (int InRow, DateTime Last) Revivals { get; set; }

    /// <summary>When each kind of potion may be drunk again. Like the buttons for them, it begins anew with each map.</summary>
    public Dictionary<E_ITEM_SUB_TYPE, DateTime> PotionsReady { get; private set; } = [];

    /// <summary>Its client reconnected, and may still have been loading the map: then it was put here too early to see anything.</summary>
    public bool MayStillLoad { get; set; }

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

    /// <summary>A lost line ends no fight. Who has loaded the map anew comes without states, and pays for his first revival as any newcomer.</summary>
    /// <param name="former">His own actor, before he left this host.</param>
    public void FightOnFor(PlayerActor former)
    {
        LastDuel = former.LastDuel;
        if (MayStillLoad)
        {
            (Revivals, KillsInRow, PotionsReady) = (former.Revivals, former.KillsInRow, former.PotionsReady);
            foreach (var (skill, ready) in former.Cooldowns)
                Cooldowns[skill] = ready;
            Host.World.Get<States>().PassOn(former, this);
        }
        foreach (var state in Host.Actors.SelectMany(static actor => actor.States).Where(state => state.Caster == former))
            state.Caster = this;
    }

    /// <summary>What he did before he lost the line counts for him again.</summary>
    /// <param name="shares">By fighter.</param>
    public void TakeOver<T, TShare>(Dictionary<T, TShare> shares) where T : Actor
    {
        if (shares.Keys.FirstOrDefault(fighter => fighter.Id == Id && fighter != this) is { } former && shares.Remove(former, out var share))
            shares[(T)(Actor)this] = share;
    }

    protected override PlayerActorInfo Complete(PlayerActorInfo info)
    {
        (info.areaIndex, info.clientState, info.embarkedControlObj) = (AreaIndex, ClientState, Vehicle?.Id ?? 0);
        info.attackStateHoldingSecs = (byte)Math.Max(0, BattleStateController.BATTLE_TIME_EXTEND - (Host.World.Clock.Now - LastDuel).TotalSeconds);
        return info;
    }
}
