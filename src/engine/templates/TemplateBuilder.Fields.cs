/*
 * Turns what is written on a template node into the state of its components. ApplyWords handles
 * attributes that belong to the language; ApplyFields matches the others to members of the
 * components and hands each to Fill. Plain values are set at once, while signals, references to
 * nodes and paths into a member are queued in later, because Named can find a node only once the
 * tree stands. Readers throw a FormatException for text that does not fit, and messages go to
 * Report, so one bad value does not stop the rest.
 */
using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

internal sealed partial class TemplateBuilder
{
    /// <summary>
    /// Shared by all builders: the answer of HoldsNodes depends on the type alone, so it is worked
    /// out once and kept.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, bool> NodeHolders = new();

    /// <summary>
    /// The node's components must be there already, since a Box changes how At and Turn are read
    /// and Enabled needs a component to act on.
    /// </summary>
    private void ApplyWords(SceneObject node, List<Given> given)
    {
        var box = node.Get<Box>();
        if (box.Exists())
        {
            // On a box the three are applied together, and a message about them is placed at the
            // first that is written, looked for in the order At, Size, Pivot.
            var (at, size, pivot) = (Last(given, "At"), Last(given, "Size"), Last(given, "Pivot"));
            if ((at ?? size ?? pivot) is { } first && TemplatePlace.Apply(box, at?.Value, size?.Value, pivot?.Value) is { } wrong)
                Report(first, wrong);
        }

        foreach (var item in given)
        {
            // Names without a case here fall through silently: they are fields, or words such as
            // Name and Class that are used elsewhere.
            switch (item.Name)
            {
                case "Active":
                    Read<bool>(item, value => node.Active = value);
                    break;
                case "Tag":
                    node.Tag = item.Value;
                    break;
                // An unknown layer gives a negative index, fails this guard and falls to the next
                // case, which reports it.
                case "Layer" when Layers.IndexOf(item.Value) is >= 0 and var layer:
                    node.Layer = layer;
                    break;
                case "Layer":
                    Report(item, $"there is no layer '{item.Value}'");
                    break;
                case "At" when !box.Exists():
                    Read<System.Numerics.Vector3>(item, value => node.LocalPosition = value);
                    break;
                // Without a box, or with a space in the value, Turn is a vector of three angles.
                // On a box "45" is a single number and becomes (0, 0, 45).
                case "Turn" when !box.Exists() || item.Value.Contains(' ', StringComparison.Ordinal):
                    Read<System.Numerics.Vector3>(item, value => node.LocalAngles = value);
                    break;
                case "Turn":
                    Read<float>(item, value => node.LocalAngles = new(0, 0, value));
                    break;
                case "Scale":
                    // A Z that reads as 0 becomes 1, so that a scale given for X and Y only does
                    // not flatten the node in depth.
                    Read<System.Numerics.Vector3>(item, value => node.LocalScale = value.Z == 0 ? value with { Z = 1 } : value);
                    break;
                case "Enabled":
                    // Goes to the component that is last on the node at this moment. Make applies
                    // the words before the fields, because FillText may add a further component.
                    Enable(node.Components[^1], item);
                    break;
            }
        }
    }

    private void Enable(Component component, Given given) => Read<bool>(given, value => component.Enabled = value);

    /// <summary>A node below a box, or one whose place or size is told as a rectangle.</summary>
    private static bool NeedsBox(SceneObject? parent, List<Given> given) =>
        parent.Exists() && parent.Get<Box>().Exists()
        || Last(given, "Size") is not null
        || Last(given, "At") is { } at && TemplateValues.Numbers(at.Value) is not { Length: 3 };

    /// <summary>
    /// The setter runs only when the text could be read; otherwise the node keeps the value it had
    /// and the problem is reported under the attribute's name.
    /// </summary>
    private void Read<T>(Given given, Action<T> set)
    {
        if (TemplateValues.TryRead(typeof(T), given.Value, out var value, out var reason))
            set((T)value!);
        else
            Report(given, $"{given.Name}: {reason}");
    }

    /// <summary>
    /// Fills fields in the order in which the classes declare them, as a copy does: a limit before the value that it holds.
    /// </summary>
    private void ApplyFields(SceneObject node, List<Given> given, Component? only = null)
    {
        // The array is a copy, so its indexes stay valid for sorting even when a setter adds a
        // component to the node.
        Component[] all = only.Exists() ? [only] : [.. node.Components];
        var found = new List<(int Component, int Member, Action Set)>();
        foreach (var item in given)
        {
            // For a single component only Class and Enabled are set aside, as AddComponent handles
            // them; there, a name such as Size or Tag is looked up as a field.
            if (only.Exists() ? item.Name is "Class" or "Enabled" : Words.Contains(item.Name))
                continue;

            // "Button.Color" is a field of the Button, in case another class here has one of that name too.
            var path = item.Name;
            var dot = path.IndexOf('.', StringComparison.Ordinal);
            // The part before the dot counts as a class only if a component here answers to it.
            // Otherwise the path stays whole and its first part is taken as a member, the rest
            // leading into that member.
            var asked = dot < 0 ? [] : Array.FindAll(all, component => IsCalled(component, path[..dot]));
            if (asked.Length > 0)
                path = path[(dot + 1)..];
            else
                asked = all;

            var name = FieldPath.NameOf(path.Split('.')[0]);
            // The first component that has the member gets the value, in the order in which the
            // components stand on the node.
            var owner = Array.Find(asked, component => FindMember(component, name) is not null);
            if (!owner.Exists())
            {
                Report(item, UnknownField(asked, name));
                continue;
            }

            var member = FindMember(owner, name)!;
            // Nothing is set yet: the pair of component index and member index is the sort key, so
            // (0, 2) runs before (0, 5) and both before (1, 0), whatever the order of the
            // attributes.
            found.Add((Array.IndexOf(all, owner), Array.IndexOf(owner.Class.Members, member), () => Fill(owner, member, path, item)));
        }

        // OrderBy is stable, so two entries for the same member keep their order in the list and
        // the later one wins. Class styles rely on this: "Button.Color" from a style comes before
        // a plain "Color" on the element and is overwritten by it.
        foreach (var (_, _, set) in found.OrderBy(static item => item.Component).ThenBy(static item => item.Member))
            set();
    }

    /// <summary>
    /// Box is left out of the classes named, so a node with nothing but a Box is called "a Node".
    /// Its members still count for the spelling hint, as do the words of the language.
    /// </summary>
    private static string UnknownField(Component[] components, string name)
    {
        var types = components.Select(static component => component.GetType()).Where(static type => type != typeof(Box)).ToArray();
        var classes = string.Join(" and ", types.Select(static type => type.Name));
        var known = components.SelectMany(static component => component.Class.Members).Select(static member => member.Name);
        return $"{(classes.Length == 0 ? "a Node" : classes)} has no field '{name}'{Spelling.Hint(name, known.Concat(Words))}";
    }

    private void Fill(Component component, StoredMember member, string path, Given given)
    {
        // A signal is not replaced but bound, and its targets may be nodes that are not built yet,
        // so this waits for Finish. The same holds for references below.
        if (member.Type.IsSubclassOf(typeof(SignalBase)))
            later.Add(() => Bind((SignalBase)member.Get(component)!, component, given));
        else if (HoldsNodes(member.Type) || path != member.Name)
            later.Add(SetField);
        else if (member.Type == typeof(string) && given.Value.StartsWith('@') && !given.Value.StartsWith("@@", StringComparison.Ordinal))
            FillText(component, given);
        else
            SetField();

        // FieldPath.Set asks back for a value of the type that it finds at the end of the path,
        // and returns a message when something is wrong.
        void SetField()
        {
            if (FieldPath.Set(component, member, path, type => Read(type, given, component)) is { } wrong)
                Report(given, $"{given.Name}: {wrong}");
        }
    }

    /// <summary>"@301" is a text of the game's tables, "@@" an ordinary text that begins with the sign.</summary>
    private void FillText(Component component, Given given)
    {
        // The component shows the text itself if it can. Otherwise the first class that serves
        // this kind of label is used, taken from the same node or added to it.
        var shows = component as IShowsText;
        if (shows is null && Array.Find(ComponentClass.All(), type => ShowsTextFor(type, component.GetType())) is { } type)
        {
            var beside = component.Owner.Get(type);
            shows = (IShowsText)(beside.Exists() ? beside : component.Owner.Add(type));
        }

        if (shows?.ShowText(given.Value[1..]) != true)
            Report(given, $"there is no text '{given.Value}'; an ordinary text that begins so is written '@{given.Value}'");
    }

    /// <summary>
    /// A class that serves a base class also serves the labels derived from it, because the type
    /// argument only has to be assignable from the label's type.
    /// </summary>
    private static bool ShowsTextFor(Type type, Type label) => Array.Exists(type.GetInterfaces(), served =>
        served.IsGenericType && served.GetGenericTypeDefinition() == typeof(IShowsTextFor<>) && served.GenericTypeArguments[0].IsAssignableFrom(label));

    /// <summary>Puts a node or its component into the field of that name, in the nearest class around it.</summary>
    private void FillField(SceneObject node, Given given)
    {
        var name = FieldPath.NameOf(given.Value.Split('.')[0]);
        // The search starts at the parent, so that a node does not fill a field of its own
        // components.
        var around = given.Scope.Around(node.Parent).SelectMany(static node => node.Components).ToArray();
        foreach (var component in around)
        {
            if (FindMember(component, name) is not { } member)
                continue;

            if (FieldPath.Set(component, member, given.Value, type => PartOf(node, type)) is { } wrong)
                Report(given, $"{component.GetType().Name}.{given.Value}: {wrong}");
            // The first component with such a member ends the search, even if setting it failed;
            // classes further on are not tried.
            return;
        }

        var known = around.SelectMany(static component => component.Class.Members).Select(static member => member.Name);
        Report(given, $"no class around has a field '{name}'{Spelling.Hint(name, known)}");
    }

    /// <summary>
    /// Gives the node itself for a SceneObject field, otherwise the first component of the wanted
    /// type that the search through the node returns, inactive ones included.
    /// </summary>
    private static object PartOf(SceneObject node, Type type)
    {
        if (type == typeof(SceneObject))
            return node;

        var part = Array.Find(node.GetAllBelow<Component>(inactiveToo: true), type.IsInstanceOfType);
        return part.Exists() ? part : throw new FormatException($"'{node.Name}' is no {type.Name}");
    }

    /// <summary>
    /// Types that hold nodes are read as names to look up, all others as literal values.
    /// </summary>
    private static object? Read(Type type, Given given, Component asker) =>
        HoldsNodes(type) ? ReadReference(type, given, asker) : ReadValue(type, given.Value);

    private static object? ReadValue(Type type, string text)
    {
        if (type == typeof(string) && text.StartsWith('@'))
        {
            return text.StartsWith("@@", StringComparison.Ordinal)
                ? text[1..]
                : throw new FormatException($"'{text}' names a text, which only a label can show");
        }
        return TemplateValues.TryRead(type, text, out var value, out var reason) ? value : throw new FormatException(reason);
    }

    private static object? ReadReference(Type type, Given given, Component asker)
    {
        if (TemplateValues.ItemType(type) is { } item)
        {
            // Each name between commas is read on its own with the item type. Empty entries are
            // dropped, so "A, ,B" gives two items and an empty text an empty list.
            var names = given.Value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            return TemplateValues.MakeList(type, [.. names.Select(name => ReadReference(item, given with { Value = name }, asker))]);
        }

        // A value with the template extension names an asset rather than a node of this file; the
        // extension is cut off before loading.
        if (given.Value.EndsWith(ContentIndex.TemplateExtension, StringComparison.Ordinal))
        {
            var name = given.Value[..^ContentIndex.TemplateExtension.Length];
            return Assets.Load(name, type) ?? throw new FormatException($"there is no {type.Name} '{given.Value}'");
        }
        return PartOf(Named(given.Scope, given.Value, asker.Owner), type);
    }

    /// <summary>
    /// Resolves "." to the asking component's own node, and "Panel/Row" to what FindPath gives for
    /// "Row" from the node named "Panel". The first name must be unique in the scope; none or
    /// several throw, and the caller turns that into a report.
    /// </summary>
    private static SceneObject Named(TemplateScope scope, string text, SceneObject self)
    {
        if (text == ".")
            return self;

        var slash = text.IndexOf('/', StringComparison.Ordinal);
        var name = slash < 0 ? text : text[..slash];
        var nodes = scope.Named(name);
        if (nodes.Count == 0)
            throw new FormatException($"there is no '{name}' in this file{Spelling.Hint(name, scope.Names)}");
        if (nodes.Count > 1)
            throw new FormatException($"{nodes.Count} nodes here are named '{name}'");

        var found = slash < 0 ? nodes[0] : nodes[0].FindPath(text[(slash + 1)..]);
        return found.Exists() ? found : throw new FormatException($"there is no '{text}' in this file");
    }

    /// <summary>Binds "Operation", "Operation(constant)" or "node.Operation", several with a semicolon between them.</summary>
    private void Bind(SignalBase signal, Component source, Given given)
    {
        // The split comes before the form is checked, so a constant cannot contain a semicolon. A
        // bad call is reported and the others are still bound.
        foreach (var call in given.Value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (CallForm().Match(call) is not { Success: true } match)
            {
                Report(given, $"{given.Name}: '{call}' is not of the form Operation or Operation(constant)");
                continue;
            }

            var (target, operation) = (match.Groups["target"].Value, match.Groups["operation"].Value);
            // "Open" leaves the constant null, while "Open()" gives an empty text; NoOperation
            // tells the two apart as well.
            var constant = match.Groups["constant"] is { Success: true } written ? written.Value : null;
            try
            {
                var nodes = target.Length > 0 ? [Named(given.Scope, target, source.Owner)] : given.Scope.Around(source.Owner);
                // A button's sound or effect may have an operation of the same name as the screen.
                var components = nodes.SelectMany(static node => node.Components).OrderBy(static component => component.Class.IsAddition).ToArray();
                // Exists stops at the first component that accepts the operation, so one call
                // binds to one component at most.
                if (!Array.Exists(components, component => signal.Bind(component, operation, constant)))
                    Report(given, $"{given.Name}: {NoOperation(components, operation, constant)}");
            }
            catch (FormatException exception)
            {
                Report(given, $"{given.Name}: {exception.Message}");
            }
        }
    }

    /// <summary>
    /// Three cases: the name is unknown, it is known but was written without a constant, or it is
    /// known and the constant did not fit.
    /// </summary>
    private static string NoOperation(Component[] components, string operation, string? constant)
    {
        var methods = components.SelectMany(static component => component.GetType().GetMethods());
        var known = methods.Select(static method => method.Name).ToArray();
        return !known.Contains(operation) ? $"no class around has an operation '{operation}'{Spelling.Hint(operation, known)}"
            : constant is null ? $"'{operation}' needs a value: {operation}(…)"
            : $"'{operation}' does not take '{constant}'";
    }

    /// <summary>A list or record among a node's fields: such a field may be written as an element.</summary>
    private static (Component Component, StoredMember Member)? FindListOrRecord(SceneObject node, string name)
    {
        // A member of that name that is neither list nor record does not end the search. When
        // nothing is found, Children takes the element for a node.
        foreach (var component in node.Components)
        {
            var member = FindMember(component, name);
            if (member is not null && (TemplateValues.ItemType(member.Type) is not null || FieldPath.IsRecord(member.Type)))
                return (component, member);
        }
        return null;
    }

    /// <summary>
    /// Runs from later, when the whole tree stands, so references inside the element can be
    /// resolved.
    /// </summary>
    private void FillFromElement(Component component, StoredMember member, XElement element, TemplateScope scope)
    {
        if (FieldPath.Set(component, member, member.Name, type => ReadElement(type, member.Key, element, scope, component)) is { } wrong)
            Report(Place(element, scope), $"{element.Name}: {wrong}");
    }

    /// <summary>A record has its fields as attributes and elements, a list its items as elements, anything else a text.</summary>
    private object? ReadElement(Type type, Type? key, XElement element, TemplateScope scope, Component asker)
    {
        if (TemplateValues.ItemType(type) is { } item)
        {
            var items = new List<object?>();
            foreach (var child in element.Elements())
            {
                // Without a key, items follow the order of the elements. With one, the element's
                // name gives the index: index 2 in an empty list first adds three nulls, then
                // fills the last. A repeated name replaces the earlier item.
                var index = key is null ? items.Count : FieldPath.IndexOf(key, child.Name.LocalName);
                while (items.Count <= index)
                    items.Add(null);
                items[index] = ReadElement(item, null, child, scope, asker);
            }
            return TemplateValues.MakeList(type, items);
        }

        if (!FieldPath.IsRecord(type))
            return Read(type, Place(element, scope) with { Value = element.Attribute("Value")?.Value ?? element.Value }, asker);

        // Attributes are set first and child elements after them, so an element wins over an
        // attribute for the same field. A field that fails is reported and the record is still
        // returned with the others.
        var record = Activator.CreateInstance(type)!;
        foreach (var given in ReadAttributes(element, scope))
        {
            if (FieldPath.Set(record, given.Name, inner => Read(inner, given, asker)) is { } wrong)
                Report(given, $"{given.Name}: {wrong}");
        }

        foreach (var child in element.Elements())
        {
            if (FieldPath.Set(record, child.Name.LocalName, inner => ReadElement(inner, null, child, scope, asker)) is { } wrong)
                Report(Place(child, scope), $"{child.Name}: {wrong}");
        }
        return record;
    }

    /// <summary>Names the fields for nodes that the classes declare and nobody filled.</summary>
    private void NameMissing(SceneObject node, Given place)
    {
        foreach (var component in node.Components)
        {
            foreach (var member in component.Class.Members)
            {
                // An empty array counts as unfilled, just like null. This must run after the
                // queued actions, which fill these fields.
                if (HoldsNodes(member.Type) && member.Get(component) is null or Array { Length: 0 } && !member.IsOptional)
                    Report(place, $"{component.GetType().Name}.{member.Name} ({member.Type.Name}) is left out", isMissing: true);
            }
        }
    }

    /// <summary>Fields for objects and components, singly or in lists; sprites and other assets are values.</summary>
    private static bool HoldsNodes(Type type) => NodeHolders.GetOrAdd(type, static type =>
    {
        // For a list the type of its items decides.
        type = TemplateValues.ItemType(type) ?? type;
        return type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);
    });

    private static StoredMember? FindMember(Component component, string name) =>
        Array.Find(component.Class.Members, member => member.Name == name);

    /// <summary>
    /// Base classes count too, so "Button.Color" also reaches a component whose class derives from
    /// Button. The walk ends before Component itself.
    /// </summary>
    private static bool IsCalled(Component component, string name)
    {
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
        {
            if (type.Name == name)
                return true;
        }
        return false;
    }

    /// <summary>
    /// "Door.Open(3)" gives target "Door", operation "Open" and constant "3". The target may hold
    /// word characters, spaces and slashes, so a dot inside the parentheses is not mistaken for its
    /// end.
    /// </summary>
    [GeneratedRegex(@"^((?<target>[\w/ ]+)\.)?(?<operation>\w+)\s*(\((?<constant>.*)\))?$")]
    private static partial Regex CallForm();
}
