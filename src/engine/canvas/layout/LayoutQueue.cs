namespace Engine;

/// <summary>Groups whose children are to be put in their places before the frame is drawn.</summary>
internal sealed class LayoutQueue
{
    /// <summary>Groups within groups settle from the outside in; only groups that contradict each other need more rounds.</summary>
    private const int MostRounds = 16;

    private List<LayoutGroup> waiting = [];
    private List<LayoutGroup> running = [];

    public void Add(LayoutGroup group) => waiting.Add(group);

    public void Run()
    {
        for (var round = 0; waiting.Count > 0 && round < MostRounds; round++)
        {
            (waiting, running) = (running, waiting);
            foreach (var group in running)
                group.ArrangeIfStale();
            running.Clear();
        }
    }

    public void HierarchyChanged(SceneObject top) => (top.Parent?.Placement as Box)?.Layout?.MarkStale();
}
