using BNLib;
using Engine;

namespace Server;

/// <summary>What all features share: stored state, tables, time, chance, the players online, and each other.</summary>
internal sealed partial class World : IDisposable
{
    private readonly Database database;
    private readonly Documents documents;
    private readonly Dictionary<Type, Feature> features;
    private readonly Dictionary<CSID, System.Random> randoms = [];
    private readonly List<Action> afterCommit = [];
    private readonly Stack<Action> undos = new();

    /// <param name="extraFeatures">Run beside those of this assembly.</param>
    public World(ServerSettings settings, IEnumerable<Feature> extraFeatures)
    {
        Settings = settings;
        database = new Database(settings.Accounts);
        var start = settings.StartTime ?? DeviceClock.Now;
        Tables = new Tables(settings.Tables, start);
        Clock = new ServerClock(start, settings.IsStepped, Tables.Config(Keys.QuestDailyResetHour).IntValue);
        documents = new Documents(database, Clock);
        Accounts = new Accounts(database, documents);
        Openings = new Openings(this);
        DrawFor(default);

        features = Feature.CreateAll().Concat(extraFeatures).ToDictionary(feature => feature.GetType());
        foreach (var feature in features.Values)
            feature.Start(this);

        // The timers that they have set.
        Transact(static () => { });
    }

    public ServerSettings Settings { get; }
    public Accounts Accounts { get; }
    public Tables Tables { get; }
    public ServerClock Clock { get; }
    public Openings Openings { get; }
    public System.Random Random { get; private set; } = System.Random.Shared;

    /// <summary>
    /// Where chance repeats itself, requests of each kind draw numbers of their own, and so do timers: a monster that strolls
    /// once more changes no loot.
    /// </summary>
    public void DrawFor(CSID cause)
    {
        if (Settings.Seed is not { } seed)
            return;
        if (!randoms.TryGetValue(cause, out var random))
            randoms.Add(cause, random = new System.Random(seed + ((int)cause * 7919)));
        Random = random;
    }

    /// <summary>The handler of each request that the server knows.</summary>
    public Dictionary<CSID, Route> Routes { get; } = [];

    /// <summary>Who hands out the rewards of each type.</summary>
    public Dictionary<E_REWARD_TYPE, Action<Receipt, Reward>> Givers { get; } = [];

    /// <summary>The server ends, and whoever leaves now does not mean to.</summary>
    public bool IsEnding { get; set; }

    /// <summary>Everybody who is logged in.</summary>
    public List<Player> Players { get; } = [];

    public T Get<T>() where T : Feature => (T)features[typeof(T)];

    /// <inheritdoc cref="Owner.State"/>
    public T State<T>() where T : class, new() => State<T>(0);

    /// <summary>One of several documents of that class, each with a number of its own.</summary>
    public T State<T>(long number) where T : class, new() => documents.Get<T>(Scope.World, number);

    /// <inheritdoc cref="Feature.Updates"/>
    public void AddUpdate<T>(Action<long, T> update) => documents.AddUpdate(update);

    /// <summary>The guild of that number, whether it exists or not.</summary>
    public Guild GuildAt(long number) => new(documents, number);

    public void Forget(Guild guild) => documents.Delete(Scope.Guild, guild.Number);

    /// <summary>Null while the character is not in the game.</summary>
    public Player? PlayerOf(Character character) => Players.Find(player => player.Selected?.Number == character.Number);

    /// <summary>Sends the message as it is now, once the transaction is committed.</summary>
    public void Send(Connection connection, Packet message)
    {
        var frame = Frame.Of(message);
        afterCommit.Add(() => connection.Send(frame));
    }

    /// <summary>Takes back a change of something that lives in memory, should the transaction fail: on a full disk, for one. May tell the clients.</summary>
    public void OnRollback(Action undo) => undos.Push(undo);

    /// <summary>Stores all that the work changes, and then sends its messages. When it throws, neither happens.</summary>
    public void Transact(Action work)
    {
        try
        {
            work();
            documents.Commit();
            undos.Clear();
            afterCommit.ForEach(action => action());
        }
        catch
        {
            documents.Rollback();
            afterCommit.Clear();
            Undo(downTo: 0);
            afterCommit.ForEach(action => action());
            throw;
        }
        finally
        {
            afterCommit.Clear();
        }
    }

    /// <summary>As <see cref="Transact"/>; a failure is logged and costs nothing but that work.</summary>
    public bool TryTransact(Action work)
    {
        try
        {
            Transact(work);
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return false;
        }
    }

    /// <summary>
    /// Work for one of many within the running transaction. A failure is logged, takes back what that work has changed and sent, and
    /// costs the others nothing. Ask anew after it for stored state that it may have changed.
    /// </summary>
    public bool TryPart(Action work)
    {
        var (messages, changes) = (afterCommit.Count, undos.Count);
        if (documents.Attempt(work) is not { } failure)
            return true;

        Log.Exception(failure);
        afterCommit.RemoveRange(messages, afterCommit.Count - messages);
        Undo(changes);
        return false;
    }

    private void Undo(int downTo)
    {
        while (undos.Count > downTo)
            undos.Pop()();
    }

    public void Dispose() => database.Dispose();
}
