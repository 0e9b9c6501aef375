/// <summary>What was changed for a while, and how to change it back. Each change is known by its name.</summary>
public sealed class Restores
{
    private readonly Dictionary<string, Action> m_undos = [];

    public void Keep(string name, Action undo) => m_undos.TryAdd(name, undo);

    public bool Contains(string name) => m_undos.ContainsKey(name);

    /// <summary>Does nothing when there is no such change.</summary>
    public void Undo(string name)
    {
        if (m_undos.Remove(name, out var undo))
            undo();
    }

    public void UndoAll()
    {
        foreach (var name in m_undos.Keys.ToArray())
            Undo(name);
    }
}
