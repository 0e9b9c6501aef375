using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

public sealed partial class SceneObject
{
    private static readonly ConcurrentDictionary<(Type, string), MethodInfo?> Operations = new();

    /// <summary>The components in the order in which they were added.</summary>
    public IReadOnlyList<Component> Components => components;

    /// <summary>Its first component of a class or interface; null when it has none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
        {
            if (type.IsInstanceOfType(component))
                return component;
        }
        return null;
    }

    /// <summary>The nearest one on this object or its ancestors.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node.parent)
        {
            if (node.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The first one on this object or below, parents before children. This object itself always counts.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (Get<T>() is { } own)
            return own;

        foreach (var child in children)
        {
            if ((inactiveToo || child.active) && child.GetBelow<T>(inactiveToo) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Adds all of them on this object and below to a list, parents before children, siblings in order.</summary>
    public void GetAllBelow<T>(List<T> found, bool inactiveToo = false) where T : class
    {
        foreach (var component in components)
        {
            if (component is T match)
                found.Add(match);
        }

        foreach (var child in children)
        {
            if (inactiveToo || child.active)
                child.GetAllBelow(found, inactiveToo);
        }
    }

    public T[] GetAllBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        GetAllBelow(found, inactiveToo);
        return [.. found];
    }

    /// <summary>The object at a path of names below this one, "Object/Model"; inactive ones count.</summary>
    public SceneObject? FindPath(string path)
    {
        var node = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            node = node.FindChild(path.AsSpan()[part]);
            if (node is null)
                return null;
        }
        return node;
    }

    /// <summary>The first object of a name anywhere below this one, inactive ones included.</summary>
    public SceneObject? FindBelow(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
                return child;
        }

        foreach (var child in children)
        {
            if (child.FindBelow(name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Calls a named public operation without arguments on every component here and below that has it.</summary>
    public void CallBelow(string operation)
    {
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            var method = Operations.GetOrAdd((component.GetType(), operation), static key =>
                key.Item1.GetMethod(key.Item2, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []));
            try
            {
                method?.Invoke(component, BindingFlags.DoNotWrapExceptions, null, null, null);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }

        foreach (var child in Children)
            child.CallBelow(operation);
    }

    private SceneObject? FindChild(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Name))
                return child;
        }
        return null;
    }
}
