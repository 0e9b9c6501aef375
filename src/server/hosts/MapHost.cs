using BNLib;

namespace Server;

/// <summary>One running copy of a map with its actors. It lives in memory only, and ends when its last player leaves, or some time later.</summary>
internal sealed class MapHost(World world, long serial, SceneData map, HostRules rules)
{
    /// <summary>After a lost line.</summary>
    private static readonly TimeSpan LongestReturn = TimeSpan.FromMinutes(10);

    private readonly Dictionary<uint, Actor> actors = [];
    private readonly List<PlayerActor> players = [];
    private readonly Dictionary<Type, object> states = [];

    /// <summary>With the time when each left.</summary>
    private readonly Dictionary<uint, (Actor Actor, DateTime Time)> gone = [];

    public World World => world;
    public long Serial => serial;
    public SceneData Map => map;
    public HostRules Rules => rules;
    public IReadOnlyCollection<Actor> Actors => actors.Values;
    public IReadOnlyList<PlayerActor> Players => players;
    public bool HasEnded { get; set; }

    /// <summary>The characters who were here a short time ago and are no longer.</summary>
    public IReadOnlyCollection<uint> Gone => gone.Keys;

    /// <summary>When its last player left; null while it has some.</summary>
    public DateTime? EmptySince { get; set; }

    public Actor? Find(uint actorId) => actors.GetValueOrDefault(actorId);

    /// <summary>As it was when it left, if that was a short time ago.</summary>
    public Actor? FindGone(uint actorId) => gone.GetValueOrDefault(actorId).Actor;

    /// <summary>What a feature keeps about this host, for as long as it runs.</summary>
    public T State<T>() where T : class, new() => (T)(states.GetValueOrDefault(typeof(T)) ?? (states[typeof(T)] = new T()));

    /// <summary>What messages call the map's object, zone or area with that id.</summary>
    public int IndexOf(int id) => map.SceneID * SceneManager.SERVER_SCENEID_BASE_NUMBER + id;

    /// <summary>Nobody is told.</summary>
    public T Add<T>(T actor) where T : Actor
    {
        actors.Add(actor.Id, actor);
        gone.Remove(actor.Id);
        if (actor is PlayerActor player)
            players.Add(player);
        return actor;
    }

    public void Remove(Actor actor)
    {
        actors.Remove(actor.Id);
        players.RemoveAll(player => player == actor);
        if (actor is not CharacterActor)
            return;

        gone[actor.Id] = (actor, World.Clock.Now);
        foreach (var (id, _) in gone.Where(other => other.Value.Time + LongestReturn < World.Clock.Now).ToList())
            gone.Remove(id);
    }

    public void Broadcast(Packet message, PlayerActor? except = null)
    {
        Frame? frame = null;
        foreach (var player in players)
        {
            if (player != except)
                player.Send(frame ??= Frame.Of(message));
        }
    }

    /// <summary>A timer that ends with the host.</summary>
    public void After(TimeSpan delay, Action work) => world.After(delay, () =>
    {
        if (!HasEnded)
            work();
    });

    /// <summary>Repeats the work until the host ends, also after it has failed once.</summary>
    public void Every(TimeSpan interval, Action work)
    {
        After(interval, work);
        After(interval, () => Every(interval, work));
    }
}
