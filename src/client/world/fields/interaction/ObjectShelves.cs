/*
 * Pools scene objects by template name: Put deactivates a spare and hangs it below the shelf of
 * its template, and Take detaches the first one there. Each shelf shows its current count in its
 * name.
 */
using Engine;

/// <summary>Spare map objects by the name of their template, each kind below a node of its own.</summary>
public sealed class ObjectShelves
{
    private readonly Dictionary<string, SceneObject> m_shelves = [];

    public SceneObject? Take(string template)
    {
        // Null tells the caller that there is no spare to reuse.
        if (!m_shelves.TryGetValue(template, out var shelf) || !shelf.Exists() || shelf.Children.Count == 0)
            return null;

        // Comes back still inactive, as Put left it.
        var spare = shelf.Children[0];
        spare.SetParent(null);
        Label(template, shelf);
        return spare;
    }

    public void Put(string template, SceneObject spare, SceneObject keeper)
    {
        // A shelf that no longer exists, though its entry remains, is replaced by a new one below
        // the given keeper.
        if (!m_shelves.TryGetValue(template, out var shelf) || !shelf.Exists())
            shelf = m_shelves[template] = new SceneObject(template, keeper);
        spare.Active = false;
        spare.SetParent(shelf);
        Label(template, shelf);
    }

    public void DestroyAll()
    {
        foreach (var shelf in m_shelves.Values)
        {
            if (shelf.Exists())
                shelf.Destroy();
        }
        m_shelves.Clear();
    }

    private static void Label(string template, SceneObject shelf) => shelf.Name = $"{template}({shelf.Children.Count})";
}
