namespace Server;

/// <summary>A resident who fights where a player is missing. The client of one of the players on the host moves him.</summary>
internal class StandIn(MapHost host, Character character) : CharacterActor(host, character)
{
    /// <summary>Null when he stands still, because nobody is there who could see him move.</summary>
    public PlayerActor? Owner { get; set; }

    public override PlayerActor? Controller => Owner;

    /// <summary>Where he stands up again in a conflict.</summary>
    public Pos3D Home { get; set; }

    /// <summary>A guild that has hired him, whose colours he wears.</summary>
    public Guild? Employer { get; init; }

    /// <summary>Shows a player who has come the residents on his host. Those whom nobody moves obey him.</summary>
    public static void Meet(PlayerActor player)
    {
        foreach (var standIn in player.Host.Actors.OfType<StandIn>())
        {
            if (standIn.Owner is null)
                standIn.Obey(player);
            else
                player.Send(new SC_ActorSpawn { actorInfo = standIn.Describe() });
        }
    }

    /// <summary>A player has left. Somebody else moves his residents.</summary>
    public static void Part(PlayerActor player)
    {
        foreach (var standIn in player.Host.Actors.OfType<StandIn>().Where(standIn => standIn.Owner == player))
            standIn.Obey(player.Host.Players.FirstOrDefault());
    }

    /// <summary>From now on that player's client moves him. Clients make the character anew for that, and when he stands up.</summary>
    public void Obey(PlayerActor? owner)
    {
        if (Owner is not null)
            Host.Broadcast(new SC_ActorRemove { actorId = Id });
        Owner = owner;
        Host.Broadcast(new SC_ActorSpawn { actorInfo = Describe() });
    }

    /// <summary>He is at that place again, alive and whole, or beside whoever stands there now.</summary>
    public void StandUp(Pos3D place)
    {
        (Position, Health) = (Host.World.Get<Hosts>().FreePlaceAt(Host, place, this), MaxHealth);
        Cooldowns.Clear();
        Obey(Owner);
    }

    public void Dismiss()
    {
        if (Host.Find(Id) != this)
            return;
        Host.Remove(this);
        Host.Broadcast(new SC_ActorRemove { actorId = Id });
    }

    /// <summary>A client tells a character without a player by this, and whether to move it itself.</summary>
    protected override PlayerActorInfo Complete(PlayerActorInfo info)
    {
        info.userNo = -(Owner?.Character.Number ?? long.MaxValue);
        if (Employer is { } guild)
            (info.character.guildNo, info.character.guildName) = (guild.Number, guild.Name);

        // He tries only the last one that is ready. One that reaches less far than his blows would keep him from all others.
        ref var slots = ref info.character.skillPreset.charSlotSkillArr;
        slots = [.. slots!.OrderBy(slot => SkillPlaces.Any(blow => blow.Value == E_SKILL_SLOT_POS.NONE && ReachOf(blow.Key) <= ReachOf(slot.levelIndex)))];
        return info;
    }

    private int ReachOf(int skillLevel) => Host.World.Tables.Find<SkillLevelData>(skillLevel)?.DistanceCm ?? 0;
}
