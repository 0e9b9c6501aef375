namespace Engine;

/// <summary>
/// Finds what is in the scene. Asking for a class again and again is cheap: from the first question on a list is kept.
/// </summary>
public static class Loaded
{
    private static readonly Dictionary<Type, List<Component>> Lists = [];
    private static readonly Dictionary<Type, List<Component>[]> ListsOfClass = [];
    private static readonly List<Component> Everything = [];
    private static readonly Comparer<Component> ByAge = Comparer<Component>.Create(static (one, other) => one.Number.CompareTo(other.Number));
    private static int added;

    /// <summary>The first loaded component of a class or interface, also on an object that is inactive now.</summary>
    public static T? First<T>() where T : class
    {
        var list = ListOf(typeof(T));
        return list.Count == 0 ? null : (T)(object)list[0];
    }

    public static void All<T>(List<T> found) where T : class
    {
        foreach (var component in ListOf(typeof(T)))
            found.Add((T)(object)component);
    }

    /// <summary>The first active object of a name, wherever it stands.</summary>
    public static SceneObject? Object(string name)
    {
        foreach (var root in Scenes.RootObjects)
        {
            if (Find(root, name) is { } found)
                return found;
        }
        return null;
    }

    internal static void Reset()
    {
        Lists.Clear();
        ListsOfClass.Clear();
        Everything.Clear();
    }

    internal static void Add(Component component)
    {
        component.Number = ++added;
        Everything.Add(component);
        foreach (var list in ListsFor(component.GetType()))
            list.Add(component);
    }

    internal static void Remove(Component component)
    {
        RemoveFrom(Everything, component);
        foreach (var list in ListsFor(component.GetType()))
            RemoveFrom(list, component);
    }

    // Thousands go at once with the characters of a map, so none may be sought in all that is there.
    private static void RemoveFrom(List<Component> list, Component component)
    {
        var index = list.BinarySearch(component, ByAge);
        if (index >= 0)
            list.RemoveAt(index);
    }

    private static List<Component> ListOf(Type type)
    {
        if (Lists.TryGetValue(type, out var list))
            return list;

        list = Everything.FindAll(type.IsInstanceOfType);
        Lists.Add(type, list);
        ListsOfClass.Clear();
        return list;
    }

    private static List<Component>[] ListsFor(Type type)
    {
        if (!ListsOfClass.TryGetValue(type, out var lists))
            ListsOfClass.Add(type, lists = [.. Lists.Where(pair => pair.Key.IsAssignableFrom(type)).Select(pair => pair.Value)]);
        return lists;
    }

    private static SceneObject? Find(SceneObject node, string name)
    {
        if (!node.IsLive)
            return null;
        if (node.Name == name)
            return node;

        foreach (var child in node.Children)
        {
            if (Find(child, name) is { } found)
                return found;
        }
        return null;
    }
}
