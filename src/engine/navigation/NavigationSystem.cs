namespace Engine;

/// <summary>Keeps the navigation mesh of a host and moves its agents, once for each frame.</summary>
public sealed class NavigationSystem : HostSystem<NavigationSystem>
{
    private readonly List<NavigationAgent> agents = [];
    private readonly Crowd crowd = new();

    /// <summary>The mesh that all agents walk on. With a new one they forget their paths and look for the ground anew.</summary>
    public NavigationMesh? Mesh
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Ground = value is null ? null : new Walkway(value);
            Search = Ground is null ? null : new PathSearch(Ground);
            foreach (var agent in agents)
            {
                agent.DropPath();
                agent.Settle();
            }
        }
    }

    internal Walkway? Ground { get; private set; }
    internal PathSearch? Search { get; private set; }

    public override void Travel()
    {
        for (var i = 0; i < agents.Count; i++)
            agents[i].Travel(Clock.Delta);
        crowd.Part(agents, Clock.Delta);
    }

    internal void Add(NavigationAgent agent) => agents.Add(agent);

    internal void Remove(NavigationAgent agent) => agents.Remove(agent);
}
