namespace Engine;

/// <summary>The components with one kind of frame hook, by the place of their class, then by age.</summary>
internal sealed class FrameHooks(Action<Component> hook)
{
    private readonly SortedList<int, List<Component?>> places = [];
    private int running;
    private bool hasGaps;

    public void Add(Component component)
    {
        if (!places.TryGetValue(component.Class.Order, out var list))
        {
            places.Add(component.Class.Order, list = []);
            // The place that is being run moved up by one: it would have a second turn.
            if (places.IndexOfKey(component.Class.Order) <= running)
                running++;
        }
        list.Add(component);
    }

    public void Remove(Component component)
    {
        var list = places[component.Class.Order];
        var index = list.LastIndexOf(component);
        if (index >= 0)
            list[index] = null;
        hasGaps = true;
    }

    public void Run()
    {
        for (running = 0; running < places.Count; running++)
        {
            var list = places.GetValueAtIndex(running);
            for (var i = 0; i < list.Count; i++)
            {
                if (list[i] is { IsRunning: true, HasStarted: true } component)
                    component.Call(hook);
            }
        }

        if (!hasGaps)
            return;

        hasGaps = false;
        for (var place = 0; place < places.Count; place++)
            places.GetValueAtIndex(place).RemoveAll(static component => component is null);
    }
}
