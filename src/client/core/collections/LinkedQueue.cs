/// <summary>A queue that also gives up elements from its middle.</summary>
public sealed class LinkedQueue<T>
{
    private readonly LinkedList<T> _items = new();

    public int Count => _items.Count;

    public void Enqueue(T item) => _items.AddLast(item);

    public T Dequeue()
    {
        var front = _items.First ?? throw new InvalidOperationException("...");
        _items.RemoveFirst();
        return front.Value;
    }

    /// <summary>Removes the equal element nearest the front, if there is one.</summary>
    public void Remove(T item) => _items.Remove(item);

    public void Clear() => _items.Clear();

    public void RemoveIf(Predicate<T> predicate)
    {
        for (var node = _items.First; node is not null;)
        {
            var next = node.Next;
            if (predicate(node.Value))
                _items.Remove(node);
            node = next;
        }
    }
}
