namespace Server;

/// <summary>What sets one mode of play apart from the others: a field, a dungeon, an arena. Each host has its own.</summary>
internal abstract class HostRules
{
    /// <summary>Whether its monsters come back when they have died.</summary>
    public virtual bool Respawns => true;

    /// <summary>Whether a monster that has nobody left to fight is whole again.</summary>
    public virtual bool MonstersRecover => true;

    /// <summary>Whether a zone's first wave, too, comes after its delay.</summary>
    public virtual bool DelaysFirstWaves => false;

    /// <summary>How long it goes on when its last player has left.</summary>
    public virtual TimeSpan Afterlife => TimeSpan.Zero;

    /// <summary>What it costs to stand up on the spot, where that is the same each time.</summary>
    public virtual int? RevivalCash => null;

    /// <summary>The same in feathers.</summary>
    public virtual int? RevivalTickets => null;

    /// <summary>How often in a row that is allowed, where the kind of map does not say it.</summary>
    public virtual int? RevivalLimit => null;

    /// <summary>The host is new and has no players yet: time to place actors and to start timers.</summary>
    public abstract void Open(MapHost host);

    /// <summary>The host has ended: nobody is there, or on his way.</summary>
    public virtual void OnClosed() { }

    /// <summary>Where a character goes that returns to its camp, or is revived there.</summary>
    public abstract Pos3D CampOf(PlayerActor actor);

    /// <summary>Where a character stands up that asks for the nearest place.</summary>
    public virtual Pos3D RevivePointOf(PlayerActor actor) => CampOf(actor);

    /// <summary>How often one may stand up on the spot for nothing, before it costs.</summary>
    public virtual int FreeRevivals => 0;

    /// <summary>How often he has done so, where that is never forgotten.</summary>
    public virtual int? RevivalsOf(PlayerActor actor) => null;

    /// <summary>Takes one of the states that pay for standing up on the spot; false when he has none.</summary>
    public virtual bool TryPayRevival(PlayerActor actor) => false;

    /// <summary>Why a dead character may not stand up for nothing yet.</summary>
    public virtual E_RESULT CheckRevival(PlayerActor actor) => E_RESULT.SUCCESSED;

    /// <summary>How long one who has just fallen waits until he stands up by himself; 0 where he does not.</summary>
    public virtual int SecondsToStandUp(CharacterActor fallen) => 0;

    /// <summary>Whether the one may harm the other.</summary>
    public virtual bool AreEnemies(Actor one, Actor other) => one.Realm != other.Realm;

    /// <summary>Takes a ticket for standing up on the spot, where the place has some of its own.</summary>
    public virtual E_RESULT TakeRevivalTicket(PlayerActor actor) => E_RESULT.FAILED_PROHIBIT;

    /// <summary>How long a player waits between two calls to his side; null when he may not call.</summary>
    public virtual int? SecondsBetweenCalls(PlayerActor caller) => null;

    /// <summary>Whether the weapon was put there for the player's side.</summary>
    public virtual bool HasWeapon(PlayerActor player, Vehicle weapon) => false;

    /// <summary>Whether he leads those who attack a castle, and one of its gates is broken.</summary>
    public virtual bool MayTakeThrone(CharacterActor fighter) => false;

    /// <summary>Somebody has used a thing to the end.</summary>
    public virtual void OnUsed(CharacterActor user, InteractableObjectData thing) { }

    /// <summary>What a client tells friend from foe by where the realms alone do not decide.</summary>
    public virtual long SideOf(Actor actor) => (long)actor.Realm;
}
