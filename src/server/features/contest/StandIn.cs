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
        return info;
    }
}
