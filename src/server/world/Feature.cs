using BNLib;

namespace Server;

/// <summary>One feature of the game. Every class that derives from this is found and started with the server.</summary>
internal abstract class Feature
{
    protected World World { get; private set; } = null!;
    protected Tables Tables => World.Tables;
    protected ServerClock Clock => World.Clock;

    public static IEnumerable<Feature> CreateAll() => typeof(Feature).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
        .OrderBy(type => type.Name, StringComparer.Ordinal)
        .Select(type => (Feature)Activator.CreateInstance(type)!);

    public void Start(World world)
    {
        World = world;
        Register();
    }

    /// <summary>Names the feature's requests, listeners and cheats.</summary>
    protected abstract void Register();

    /// <summary>A request of a player whose character is in the game. Others are refused, here and below.</summary>
    protected void On<T>(Action<Player, T> handle) where T : Packet, new() =>
        Route(connection => connection.Player is { Selected: not null } player ? player : null, handle);

    /// <summary>A request of a player whose character stands on a host.</summary>
    protected void OnInHost<T>(Action<PlayerActor, T> handle) where T : Packet, new() => Route(connection => connection.Player?.Actor, handle);

    /// <summary>A request that needs a login, but no character.</summary>
    protected void OnLoggedIn<T>(Action<Player, T> handle) where T : Packet, new() => Route(connection => connection.Player, handle);

    protected void OnAnyConnection<T>(Action<Connection, T> handle) where T : Packet, new() => Route(connection => connection, handle);

    /// <summary>A report that expects no reply and is of no use here.</summary>
    protected void Ignore<T>() where T : Packet, new() => OnAnyConnection<T>(static (_, _) => { });

    /// <summary>Listens for an event, a deed or a deadline. A lower order hears it earlier; equal ones go by the feature's name.</summary>
    protected void When<T>(Action<T> listener, int order = 0) => World.AddListener(listener, order);

    /// <summary>
    /// The player's character comes into the game, or goes on after a lost connection, which may have cost a reply: time to tell him what
    /// his client must know.
    /// </summary>
    protected void WhenInGame(Action<Player> listener, int order = 0)
    {
        When<CharacterSelected>(selected => listener(selected.Player), order);
        When<Reconnected>(back => listener(back.Player), order);
    }

    /// <inheritdoc cref="Filler{T}"/>
    protected void Fills<T>(Filler<T> filler) => World.AddFiller(filler);

    /// <summary>
    /// Brings stored documents of a class up to today's tables, before anybody sees them: an older version may have written them.
    /// </summary>
    /// <param name="update">Gets the owner's number and his document whenever it is read from the file.</param>
    protected void Updates<T>(Action<long, T> update) => World.AddUpdate(update);

    /// <summary>Makes this feature the one that hands out rewards of a type.</summary>
    protected void Gives(E_REWARD_TYPE type, Action<Receipt, Reward> give) => World.Givers.Add(type, give);

    protected void Cheat(E_CHEAT_TYPE type, CheatCommand command) => World.Get<Cheats>().Commands.Add(type, command);

    /// <summary>A cheat of the free form, told from the others by its first word.</summary>
    protected void Cheat(string word, CheatCommand command) => World.Get<Cheats>().HostCommands.Add(word, command);

    private void Route<TSender, T>(Func<Connection, TSender?> senderOf, Action<TSender, T> handle) where TSender : class where T : Packet, new()
    {
        var id = (CSID)new T().Id;
        if (!World.Routes.TryAdd(id, new Route<TSender, T>(senderOf, handle)))
            throw new InvalidOperationException($"{GetType().Name} is the second to handle {id}.");
    }
}
