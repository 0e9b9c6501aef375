namespace Engine;

/// <summary>Keeps the navigation mesh of a host with its obstacles and links, and moves its agents, once for each frame.</summary>
public sealed class NavigationSystem : HostSystem<NavigationSystem>
{
    /// <summary>Seconds between two rebuilds of the ground: a crowd that comes to a halt is cut out in one go.</summary>
    private const float RebuildPause = 0.5f;

    private readonly List<NavigationAgent> agents = [];
    private readonly List<NavigationObstacle> obstacles = [];
    private readonly List<NavigationLink> links = [];
    private readonly Crowd crowd = new();
    private bool isStale;
    private float rebuiltAt = float.NegativeInfinity;

    /// <summary>The mesh that all agents walk on. With a new one they forget their paths and look for the ground anew.</summary>
    public NavigationMesh? Mesh
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Ground = value is null ? null : new Walkway(Walkway.CellsOf(value));
            Search = Ground is null ? null : new PathSearch(Ground);
            foreach (var agent in agents)
                agent.DropPath();
            Rebuild();
        }
    }

    internal Walkway? Ground { get; private set; }
    internal PathSearch? Search { get; private set; }

    public override void Travel()
    {
        foreach (var obstacle in obstacles)
            isStale |= obstacle.Update(Clock.Delta);
        if (isStale && Clock.Time >= rebuiltAt + RebuildPause)
        {
            rebuiltAt = Clock.Time;
            Rebuild();
        }

        for (var i = 0; i < agents.Count; i++)
            agents[i].Travel(Clock.Delta);
        crowd.Part(agents, Clock.Delta);
    }

    internal void Add(NavigationAgent agent) => agents.Add(agent);

    internal void Remove(NavigationAgent agent) => agents.Remove(agent);

    internal void Add(NavigationObstacle obstacle) => obstacles.Add(obstacle);

    /// <summary>Its hole closes without a pause: the agent that takes its place must find ground there.</summary>
    internal void Remove(NavigationObstacle obstacle)
    {
        if (obstacles.Remove(obstacle) && obstacle.Hole is not null)
            (isStale, rebuiltAt) = (true, float.NegativeInfinity);
    }

    internal void Add(NavigationLink link)
    {
        links.Add(link);
        isStale = true;
    }

    internal void Remove(NavigationLink link) => isStale |= links.Remove(link);

    private void Rebuild()
    {
        isStale = false;
        Ground?.Change(obstacles.Select(static obstacle => obstacle.Hole).OfType<Hole>(), links.Select(static link => link.Bridge));
        foreach (var agent in agents)
            agent.Reseat();
    }
}
