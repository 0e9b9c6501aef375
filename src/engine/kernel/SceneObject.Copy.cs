/*
 * Builds a second tree from an object in two passes, then puts it in its place. CopyTree makes the
 * objects with bare components and notes each original with its copy in one dictionary. Only then
 * does CopyMembers fill in the values, so that CopyValue can redirect a reference to any copied
 * part, even one that comes later in the tree. The copy counts as a prototype until Join, which
 * keeps it from going live half filled.
 */
using System.Collections;
using System.Collections.Concurrent;

namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>Whether values of a type are copied member by member.</summary>
    private static readonly ConcurrentDictionary<Type, bool> Records = new();

    /// <summary>
    /// Copies this object with all below it. References within it lead to the copies; runtime state starts anew. Its
    /// created hooks run inside this call when the copy is live.
    /// </summary>
    public SceneObject Copy(SceneObject? below = null)
    {
        var copies = new Dictionary<EngineObject, EngineObject>();
        var copy = CopyTree(copies);
        copy.Name += CopySuffix;
        foreach (var (original, made) in copies)
        {
            if (made is Component component)
                CopyMembers((Component)original, component, copies);
        }
        copy.Join(below);
        return copy;
    }

    /// <summary>Puts a silently built tree into the scene, or below an object, and wakes it.</summary>
    internal void Join(SceneObject? below, bool wake = true)
    {
        // Expects a tree that no parent or root list holds yet, for nothing is taken out of an old
        // place here.
        parent = below;
        if (below is null)
            Scenes.AddRoot(this);
        else
            below.children.Add(this);
        // Has to come before Awaken, as a prototype cannot become live. Below a template the copy
        // stays a prototype, and Awaken then changes nothing.
        MarkPrototype(below is { isPrototype: true });
        MarkMoved();
        if (wake)
            Awaken();
        Host.Current.RaiseMoved(this);
    }

    private SceneObject CopyTree(Dictionary<EngineObject, EngineObject> copies)
    {
        var copy = new SceneObject(Name, prototype: true)
        {
            Tag = Tag,
            Layer = Layer,
            active = active,
            localPosition = localPosition,
            localRotation = localRotation,
            localScale = localScale,
        };
        copies.Add(this, copy);
        foreach (var component in components)
        {
            if (!component.IsDestroyed)
                copies.Add(component, copy.AddSilent(component.GetType()));
        }

        foreach (var child in children)
        {
            // A child left out here gets no entry in the dictionary, so a copied reference to it
            // still leads to the original.
            if (child.IsLeaving)
                continue;

            var made = child.CopyTree(copies);
            made.parent = copy;
            copy.children.Add(made);
        }
        return copy;
    }

    private static void CopyMembers(Component original, Component copy, Dictionary<EngineObject, EngineObject> copies)
    {
        foreach (var member in original.Class.Members)
            member.Set(copy, CopyValue(member.Get(original), copies));
        copy.Enabled = original.Enabled;
    }

    private static object? CopyValue(object? value, Dictionary<EngineObject, EngineObject> copies)
    {
        switch (value)
        {
            case null or string:
                return value;
            case EngineObject target:
                return copies.GetValueOrDefault(target, target);
            case SignalBase signal:
                return signal.Copy(copies);
            case Array { Rank: 1 } array:
                var items = (Array)array.Clone();
                // For int[] or string[] the clone is enough. Other elements go through CopyValue:
                // of [door, lamp] with only door in the tree, the result is [copy of door, lamp].
                if (!HoldsPlainValues(array.GetType().GetElementType()!))
                {
                    for (var i = 0; i < items.Length; i++)
                        items.SetValue(CopyValue(items.GetValue(i), copies), i);
                }
                return items;
            case IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var made = (IList)Activator.CreateInstance(type, list.Count)!;
                foreach (var item in list)
                    made.Add(CopyValue(item, copies));
                return made;
        }

        var kind = value.GetType();
        // Anything else, such as a dictionary or a two-dimensional array, is handed on as it is
        // unless its own type bears the attribute; one on a base class does not count.
        if (!Records.GetOrAdd(kind, static kind => kind.IsDefined(typeof(RecordAttribute), inherit: false)))
            return value;

        // Records are not noted in the dictionary, so one that two members share becomes two
        // separate copies.
        var record = Activator.CreateInstance(kind)!;
        foreach (var member in StoredMember.OfRecord(kind))
            member.Set(record, CopyValue(member.Get(value), copies));
        return record;
    }

    private static bool HoldsPlainValues(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);
}
