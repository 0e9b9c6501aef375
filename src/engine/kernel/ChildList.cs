namespace Engine;

/// <summary>The children of a scene object in their order; may change while it is walked.</summary>
public readonly struct ChildList(List<SceneObject> items)
{
    public int Count => items.Count;
    public SceneObject this[int index] => items[index];
    public Enumerator GetEnumerator() => new(items);

    public struct Enumerator(List<SceneObject> items)
    {
        private int index = -1;

        public readonly SceneObject Current => items[index];
        public bool MoveNext() => ++index < items.Count;
    }
}
