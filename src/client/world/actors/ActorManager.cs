/// <summary>The actors of the current field, by the number that the game server gave each.</summary>
public partial class ActorManager : Singleton<ActorManager>
{
    private readonly Dictionary<uint, LivingObject> m_actors = [];

    public Dictionary<uint, LivingObject>.ValueCollection Actors => m_actors.Values;

    /// <summary>The first to come with a number keeps it.</summary>
    public void Add(LivingObject livingObject)
    {
        if (livingObject.ActorID != 0)
            m_actors.TryAdd(livingObject.ActorID, livingObject);
    }

    public void Remove(uint actorID) => m_actors.Remove(actorID);

    public LivingObject? Get(uint actorID) => m_actors.GetValueOrDefault(actorID);

    public void Clear() => m_actors.Clear();

    /// <summary>Nobody waits any more for what the old connection was to bring.</summary>
    public void OnReconnect() { }
}
