using BNLib;

namespace Server;

/// <summary>An account that is logged in.</summary>
internal sealed class Player(World world, Connection connection, Account account)
{
    public Connection Connection => connection;
    public Account Account => account;

    /// <summary>The character that is in the game; null during the selection.</summary>
    public Character? Selected { get; set; }

    /// <summary>For handlers that are only called with a character in the game.</summary>
    public Character Character => Selected ?? throw new InvalidOperationException("No character is selected.");

    /// <summary>The character on its host; null while a map loads.</summary>
    public PlayerActor? Actor { get; set; }

    /// <summary>He leaves the server, and not only a map: he logs out, or his line has broken.</summary>
    public bool IsLoggingOut => HasLostConnection || Connection.Player != this;

    /// <summary>He may be back in a moment.</summary>
    public bool HasLostConnection { get; set; }

    /// <inheritdoc cref="World.Send"/>
    public void Send(Packet message) => world.Send(connection, message);

    /// <summary>Sends the reply with nothing in it but the reason.</summary>
    public void Refuse<T>(E_RESULT reason) where T : Packet, new() => Send(Refusals.Create(typeof(T), reason));
}
