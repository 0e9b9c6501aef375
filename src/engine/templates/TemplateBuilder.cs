/*
 * Walks the elements of a template or scene and makes a SceneObject for each node. Element reads
 * the attributes, then lets Use expand a template or Make create a node with its components, and
 * Children goes on with what stands below. Each template used gets a scope of its own, holding the
 * parameters and parts that its user wrote. Actions that need other nodes collect in later, and
 * Finish runs them before it looks for unfilled fields. Neither later nor places is emptied, so a
 * builder serves for one call of Build or BuildScene.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Makes prototypes from elements. What refers to other nodes waits until the whole tree stands. Everything wrong is
/// noted with file and line, and the rest is built all the same.
/// </summary>
internal sealed partial class TemplateBuilder(List<TemplateProblem> problems)
{
    /// <summary>Attributes that belong to the language; all others name fields.</summary>
    private static readonly HashSet<string> Words =
        ["Name", "Field", "Class", "Style", "If", "Active", "Enabled", "Layer", "Tag", "At", "Size", "Pivot", "Turn", "Scale"];

    /// <summary>
    /// The places of files being built at this moment, shared by all builders, so that a file which
    /// comes up again while it is still being built is noticed.
    /// </summary>
    private static readonly HashSet<string> Building = [];

    private readonly List<Action> later = [];
    /// <summary>
    /// For each node, the element at which its unfilled fields are reported.
    /// </summary>
    private readonly Dictionary<SceneObject, Given> places = [];

    /// <summary>Builds the tree of a file; its root gets the file's name.</summary>
    public SceneObject? Build(TemplateFile file)
    {
        if (!Building.Add(file.Place))
        {
            problems.Add(new(file.Place, TemplateFile.LineOf(file.Root), "refers to itself through other templates"));
            return null;
        }

        // The finally clause frees the place even when building throws; otherwise every later
        // build of the file would be refused as a reference to itself.
        try
        {
            var scope = new TemplateScope(file, null);
            var root = Element(file.Root, scope, null, []);
            if (root.Exists())
            {
                root.Name = file.Name;
                // Done before Finish, so that queued references can also find the root by the
                // file's name.
                scope.Add(file.Name, root);
            }
            Finish();
            return root;
        }
        finally
        {
            Building.Remove(file.Place);
        }
    }

    /// <summary>Builds the roots of a scene, which know each other by name.</summary>
    public void BuildScene(TemplateFile file, List<SceneObject> roots)
    {
        // One scope serves all roots and Finish comes after the last of them, so an earlier root
        // can refer to a later one.
        var scope = new TemplateScope(file, null);
        foreach (var element in file.Root.Elements())
        {
            var root = Element(element, scope, null, []);
            if (root.Exists())
                roots.Add(root);
        }
        Finish();
    }

    private void Finish()
    {
        // The loop goes by index because, unlike a foreach, it allows an action to append further
        // actions to the list.
        for (var i = 0; i < later.Count; i++)
            later[i]();
        foreach (var (node, place) in places)
            NameMissing(node, place);
    }

    /// <param name="above">What the user of a template writes on it; it goes before what its root says itself.</param>
    private SceneObject? Element(XElement element, TemplateScope scope, SceneObject? parent, List<Given> above)
    {
        var own = ReadAttributes(element, scope);
        // If names a parameter. When the user has not given it, the element is skipped with
        // everything below it. Find returns an empty Given when there is no match, hence the test
        // of Name.
        if (own.Find(static given => given.Name == "If") is { Name: not null } condition && !scope.Parameters.ContainsKey(condition.Value))
            return null;

        var given = Merge(own, above);
        var place = Place(element, scope);
        var node = UsedTemplate(element, scope, given) is { } template
            ? Use(template, element, given, scope, parent)
            : Make(element, given, scope, parent);
        if (!node.Exists())
            return null;

        // For an expanded template the inner call has already entered the template's own root
        // here. This entry replaces it, so missing fields are reported where the template is used.
        places[node] = place;
        scope.Nodes.Add(node);
        scope.Add(node.Name, node);
        // The name of the field also serves as a name for the node in this scope. Only the
        // element's own Field counts.
        if (own.Find(static given => given.Name == "Field") is { Name: not null } field)
        {
            scope.Add(field.Value, node);
            later.Add(() => FillField(node, field));
        }
        return node;
    }

    /// <summary>
    /// The template that an element stands for: a widget, a file, or the widget of the class that its class derives from.
    /// </summary>
    private static TemplateFile? UsedTemplate(XElement element, TemplateScope scope, List<Given> given)
    {
        var name = element.Name.LocalName;
        // Inside a widget its own name means the class and not the widget again; without IsWithin,
        // a widget whose root has the widget's name would expand forever.
        if (Looks.Current.Widgets.TryGetValue(name, out var widget) && !scope.IsWithin(widget))
            return widget;
        var file = name == scope.File.Name ? null : Assets.FindTemplate(name);
        if (file is not null && TemplateKind.Read(file) is { } template && !scope.IsWithin(template))
            return template;

        // Starts at the base class, since the name itself was tried above. The nearest base class
        // with a usable widget wins.
        for (var type = ComponentClass.Find(name)?.BaseType; type is not null && type != typeof(Component); type = type.BaseType)
        {
            if (!Looks.Current.Widgets.TryGetValue(type.Name, out widget) || scope.IsWithin(widget))
                continue;

            // Changes the caller's list: if FancyButton derives from Button, its element uses the
            // Button widget with Class "FancyButton" added, and AddClass then puts the derived
            // class in place of Button.
            given.Insert(0, new("Class", name, TemplateFile.LineOf(element), scope));
            return widget;
        }
        return null;
    }

    private SceneObject? Use(TemplateFile template, XElement element, List<Given> given, TemplateScope scope, SceneObject? parent)
    {
        var inner = new TemplateScope(template, scope);
        var rest = new List<Given>();
        foreach (var item in given)
        {
            var dot = item.Name.IndexOf('.', StringComparison.Ordinal);
            // Element has dealt with both in the user's scope; passed on, they would be applied
            // again inside the template.
            if (item.Name is "Field" or "If")
                continue;
            // Three ways for what the user wrote: a parameter fills braces, "Title.Text" goes to
            // the part "Title" if the template has one, and the rest goes to the template's root
            // as if written there.
            if (template.Parameters.Contains(item.Name))
                inner.Parameters[item.Name] = item;
            else if (dot > 0 && template.Parts.Contains(item.Name[..dot]))
                inner.Parts.Add(item);
            else
                rest.Add(item);
        }

        var node = Element(template.Root, inner, parent, rest);
        if (!node.Exists())
            return null;

        // A nested use without a Name is called after its Field, or else after its element,
        // instead of keeping the name from inside the template.
        if (parent.Exists() && !rest.Exists(static item => item.Name == "Name"))
            node.Name = given.Find(static item => item.Name == "Field").Value ?? element.Name.LocalName;
        var content = inner.Content.Exists() ? inner.Content : node;
        // When the root of a file is itself a use of a template, children given to this file must
        // land in that template's content, so it is handed on.
        if (element == scope.File.Root)
            scope.Content = content;
        // Nodes go below the content, while components and fields belong to the root node. The
        // children were written by the user and are read in the user's scope.
        Children(element, scope, content, node);
        return node;
    }

    /// <summary>Makes a node with the class that the element names, and those of its attribute Class.</summary>
    private SceneObject? Make(XElement element, List<Given> given, TemplateScope scope, SceneObject? parent)
    {
        var types = new List<Type>();
        // A name that is neither "Node" nor a class drops the element and its children. An unknown
        // name in the Class attribute below is only reported, and the node is still made.
        if (element.Name != "Node" && !AddClass(types, element.Name.LocalName, Place(element, scope)))
            return null;

        foreach (var item in given.Where(static item => item.Name == "Class"))
        {
            foreach (var name in item.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                AddClass(types, name, item);
        }

        // Class styles come first in the list, so what the element or its user says overrides
        // them.
        given = Merge([.. ClassStyles(types, scope)], given);
        var called = Last(given, "Name")?.Value ?? Last(given, "Field")?.Value ?? element.Name.LocalName;
        var node = parent.Exists() ? new SceneObject(called, parent) : SceneObject.NewPrototype(called);
        // The Box is added before the other classes, and also when only the parent or the way the
        // place is written calls for it.
        if (types.Contains(typeof(Box)) || NeedsBox(parent, given))
            node.Add<Box>();
        foreach (var type in types)
        {
            if (type != typeof(Box))
                node.Add(type);
        }

        ApplyWords(node, given);
        ApplyFields(node, given);
        Children(element, scope, node, node);
        return node;
    }

    /// <summary>A class takes the place of one that it derives from.</summary>
    private bool AddClass(List<Type> types, string name, Given place)
    {
        if (ComponentClass.Find(name) is not { } type)
        {
            var known = ComponentClass.All().Select(static type => type.Name).Concat(Looks.Current.Widgets.Keys);
            Report(place, $"there is no widget, template or component class '{name}'{Spelling.Hint(name, known)}");
            return false;
        }

        // With Button in the list, FancyButton derived from it takes over its slot, and the same
        // class twice stays one. If the list already holds a class derived from the new one,
        // nothing is added, yet the result is true because the name is known.
        var index = types.FindIndex(other => other.IsAssignableFrom(type));
        if (index >= 0)
            types[index] = type;
        else if (!types.Exists(type.IsAssignableFrom))
            types.Add(type);
        return true;
    }

    /// <summary>Elements below an element: more components, lists and records of its fields, and nodes.</summary>
    private void Children(XElement element, TemplateScope scope, SceneObject parent, SceneObject owner)
    {
        foreach (var child in element.Elements())
        {
            // The order of the tests matters: a component class marked as an addition wins over a
            // field of the same name, and only what is neither becomes a node.
            if (child.Name == "Component" || IsAddition(child.Name.LocalName))
                AddComponent(child, scope, owner);
            else if (FindListOrRecord(owner, child.Name.LocalName) is { } field)
                later.Add(() => FillFromElement(field.Component, field.Member, child, scope));
            else
                Element(child, scope, parent, []);
        }
    }

    private static bool IsAddition(string name) => ComponentClass.Find(name) is { } type && ComponentClass.Of(type).IsAddition;

    private void AddComponent(XElement element, TemplateScope scope, SceneObject owner)
    {
        var given = ReadAttributes(element, scope);
        var types = new List<Type>();
        // The class comes from the attribute on a Component element, otherwise from the element's
        // name. AddClass gets the value whole, so only one class can be named here.
        var name = element.Name == "Component" ? Last(given, "Class") : Place(element, scope) with { Value = element.Name.LocalName };
        if (name is not { } called)
            Report(Place(element, scope), "a Component needs a Class");
        else if (AddClass(types, called.Value, called))
            Fill(owner.Add(types[0]));

        void Fill(Component added)
        {
            // Passing the added component limits the fields to it, though others on the node may
            // have members of the same names.
            ApplyFields(owner, Merge([.. ClassStyles(types, scope)], given), added);
            if (Last(given, "Enabled") is { } enabled)
                Enable(added, enabled);
            // Below a component an element must name one of its members; nodes are not accepted
            // here.
            foreach (var child in element.Elements())
            {
                if (FindMember(added, child.Name.LocalName) is { } member)
                    later.Add(() => FillFromElement(added, member, child, scope));
                else
                    Report(Place(child, scope), UnknownField([added], child.Name.LocalName));
            }
        }
    }

    /// <summary>The attributes of an element with those of its style below them and the braces filled in.</summary>
    private List<Given> ReadAttributes(XElement element, TemplateScope scope)
    {
        var given = new List<Given>();
        if (element.Attribute("Style") is { } style)
        {
            // A style made for this element is preferred: Style "Big" on a Button looks for
            // "Button.Big" first, then "Big".
            var special = $"{element.Name.LocalName}.{style.Value}";
            var name = Looks.Current.HasStyle(special) ? special : style.Value;
            if (!Looks.Current.HasStyle(name))
                Report(Place(style, scope), $"there is no style '{name}'{Spelling.Hint(name, Looks.Current.StyleNames)}");
            // Style values are taken as they stand, without filling braces, and are placed at the
            // line of the Style attribute.
            foreach (var attribute in Looks.Current.Style(name))
                Set(given, new(attribute.Name.LocalName, attribute.Value, TemplateFile.LineOf(style), scope));
        }

        foreach (var attribute in element.Attributes())
        {
            // An attribute that Fill leaves out does not touch the style's value of the same name.
            if (attribute.Name != "Style" && Fill(attribute, scope) is { } filled)
                Set(given, filled);
        }

        var called = (element.Attribute("Name") ?? element.Attribute("Field"))?.Value;
        // Parts come last and so win over the element's own attributes. "Title.Text" reaches the
        // element called "Title" as "Text".
        foreach (var part in scope.Parts)
        {
            if (called is not null && part.Name.StartsWith($"{called}.", StringComparison.Ordinal))
                Set(given, part with { Name = part.Name[(called.Length + 1)..] });
        }
        return given;
    }

    /// <summary>Puts the user's values in the place of braces; null when all that the attribute says was left out.</summary>
    private static Given? Fill(XAttribute attribute, TemplateScope scope)
    {
        var given = new Given(attribute.Name.LocalName, attribute.Value, TemplateFile.LineOf(attribute), scope);
        var found = TemplateFile.Parameter().Matches(attribute.Value);
        if (found.Count == 0)
            return given;

        if (found.Count == 1 && found[0].Length == attribute.Value.Length)
        {
            var (name, otherwise) = (found[0].Groups[1].Value, found[0].Groups[2]);
            // Keeps the line and scope of the user's value, so that names in it are looked up, and
            // problems reported, in the file where it was written.
            if (scope.Parameters.TryGetValue(name, out var value))
                return value with { Name = given.Name };
            return otherwise.Success ? given with { Value = otherwise.Value } : null;
        }

        // Braces within a longer text are replaced one by one. One with neither a value nor a
        // default becomes an empty text, and the attribute is kept.
        return given with
        {
            Value = TemplateFile.Parameter().Replace(attribute.Value, match =>
                scope.Parameters.GetValueOrDefault(match.Groups[1].Value).Value ?? match.Groups[2].Value),
        };
    }

    /// <summary>
    /// Entries from above replace those of the same name; the list passed as own is left unchanged.
    /// </summary>
    private static List<Given> Merge(List<Given> own, List<Given> above)
    {
        var merged = new List<Given>(own);
        foreach (var given in above)
            Set(merged, given);
        return merged;
    }

    private static void Set(List<Given> all, Given given)
    {
        // Class may occur several times, as each entry adds classes. Any other name keeps only the
        // entry set last, which moves to the end.
        if (given.Name != "Class")
            all.RemoveAll(other => other.Name == given.Name);
        all.Add(given);
    }

    /// <summary>What the style file says of the classes themselves, base classes first.</summary>
    private static IEnumerable<Given> ClassStyles(List<Type> types, TemplateScope scope)
    {
        foreach (var type in types)
        {
            var levels = new List<Type>();
            // Walks from the class up to, but without, Component and inserts at the front, so a
            // derived class's style comes later and wins.
            for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
                levels.Insert(0, level);

            foreach (var style in levels.Select(static level => level.Name).Where(Looks.Current.HasStyle))
            {
                var looks = new TemplateScope(new(Looks.File, Looks.Current.PlaceOf(style), new("Looks")), scope);
                foreach (var attribute in Looks.Current.Style(style))
                {
                    var name = attribute.Name.LocalName;
                    // The class name in front sends the value to this class even if another on the
                    // node has such a field. Words stay bare, as ApplyWords knows them only so.
                    var full = Words.Contains(name) ? name : $"{type.Name}.{name}";
                    yield return new(full, attribute.Value, TemplateFile.LineOf(attribute), looks);
                }
            }
        }
    }

    /// <summary>Where something stands, for what is to be said of it.</summary>
    private static Given Place(XObject part, TemplateScope scope) => new("", "", TemplateFile.LineOf(part), scope);

    /// <summary>
    /// Given is a value type, so a search without a match returns one whose Name is null; this
    /// turns it into a real null.
    /// </summary>
    private static Given? Last(List<Given> given, string name) =>
        given.FindLast(item => item.Name == name) is { Name: not null } found ? found : null;

    private void Report(Given place, string text, bool isMissing = false)
    {
        var problem = new TemplateProblem(place.Scope.File.Place, place.Line, text, isMissing);
        // A problem equal to one already in the list is not added again.
        if (!problems.Contains(problem))
            problems.Add(problem);
    }
}
