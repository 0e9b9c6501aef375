using Engine;

/// <summary>The actors of the current field, by the id that the game server gave each.</summary>
public sealed class ActorManager : Singleton<ActorManager>
{
    private readonly Dictionary<uint, LivingObject> m_actors = [];

    /// <summary>A live view: iterate over a copy when listeners may add or remove actors meanwhile.</summary>
    public Dictionary<uint, LivingObject>.ValueCollection Actors => m_actors.Values;

    public XAction<uint> OnActorRemoved { get; } = new();

    /// <summary>The first actor to come with an id keeps it.</summary>
    public void Add(LivingObject livingObject)
    {
        if (livingObject.ActorID != 0)
            m_actors.TryAdd(livingObject.ActorID, livingObject);
    }

    public void Remove(uint actorID)
    {
        if (m_actors.Remove(actorID))
            OnActorRemoved.DoEach(actorID);
    }

    /// <summary>Removes the actor's id only if it is this actor that is registered under it.</summary>
    public void Remove(LivingObject livingObject)
    {
        if (m_actors.TryGetValue(livingObject.ActorID, out var registered) && registered == livingObject)
            Remove(livingObject.ActorID);
    }

    public LivingObject? Get(uint actorID) => m_actors.TryGetValue(actorID, out var actor) && actor.Exists() ? actor : null;

    public T? Get<T>(uint actorID) where T : LivingObject => Get(actorID) as T;

    /// <summary>Raises no events: the actors go with their scene.</summary>
    public void Clear() => m_actors.Clear();

    /// <summary>No skill and no recall keeps waiting for an answer that the old connection owed.</summary>
    public void OnReconnect()
    {
        foreach (var actor in m_actors.Values)
        {
            actor.Controllers?.ActiveSkillController?.ClearResponseWaitSkill();
            if (actor.Controllers?.ReturnController is { IsReturning: true } recall)
                recall.OnReturningFailed();
        }
    }
}
