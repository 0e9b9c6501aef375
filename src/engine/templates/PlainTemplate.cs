using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// On a screen class or a base of screens: whether one without a file gets a plain template. The nearest class that says
/// so decides. Without one, such a screen loads as none.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PlainTemplateAttribute(bool allowed = true) : Attribute
{
    public bool Allowed { get; } = allowed;

    /// <summary>The widget around it; without one, that of the nearest base class that a widget is named after.</summary>
    public string? Frame { get; init; }
}

/// <summary>
/// Writes a template from a class: a widget for each field, a button for each click handler, in a frame that its base
/// class decides. The text is also a good start for the real file.
/// </summary>
public static partial class PlainTemplate
{
    /// <summary>The widget that arranges the parts, one below the other.</summary>
    private const string List = "PlainList";
    /// <summary>The style of a part that has parts of its own.</summary>
    private const string Part = "PlainPart";
    /// <summary>The style of a row in a list.</summary>
    private const string Row = "PlainRow";
    private const string Click = "OnClick";
    private const int ListItems = 3;
    private const int DeepestField = 3;

    private static readonly ConcurrentDictionary<Type, ContentFile> Files = [];

    public static bool IsAllowed(Type type) =>
        !type.IsAbstract && type.IsSubclassOf(typeof(Component)) && RuleFor(type) is { Allowed: true };

    public static string Write(Type type)
    {
        var frame = FrameOf(type).ToArray();
        var parts = new XElement(List);
        AddFields(parts, type, "", frame, []);
        AddButtons(parts, type, frame);

        var root = new XElement(RuleFor(type)?.Frame ?? type.Name, parts);
        if (root.Name != type.Name)
            root.Add(new XAttribute("Class", type.Name));
        if (frame.Length == 0)
            root.Add(new XAttribute("At", "fill"));
        else if (Array.Exists(frame, static file => file.Parameters.Contains("Title")))
            root.Add(new XAttribute("Title", Words(type.Name)));
        return root.ToString();
    }

    /// <summary>The plain template as if it were a file.</summary>
    public static ContentFile FileFor(Type type) => Files.GetOrAdd(type, static type =>
        new($"plain/{type.Name}.xml", $"plain template of {type.Name}", () => new MemoryStream(Encoding.UTF8.GetBytes(Write(type)))));

    /// <summary>A template for the class of that name, or for the class that the caller asks for.</summary>
    internal static ContentFile? Find(string name, Type asked)
    {
        var type = ComponentClass.Find(name) ?? asked;
        return IsAllowed(type) ? FileFor(type) : null;
    }

    private static PlainTemplateAttribute? RuleFor(Type type) => type.GetCustomAttribute<PlainTemplateAttribute>(inherit: true);

    /// <summary>The widget of the nearest base class that has one, and those that it is made of.</summary>
    private static IEnumerable<TemplateFile> FrameOf(Type type)
    {
        Looks.Current.Widgets.TryGetValue(RuleFor(type)?.Frame ?? "", out var frame);
        for (var level = type.BaseType; frame is null && level is not null && level != typeof(Component); level = level.BaseType)
            Looks.Current.Widgets.TryGetValue(level.Name, out frame);

        for (var depth = 0; frame is not null && depth < 8; depth++)
        {
            yield return frame;
            Looks.Current.Widgets.TryGetValue(frame.Root.Name.LocalName, out var inner);
            frame = inner == frame ? null : inner;
        }
    }

    private static void AddFields(XElement parent, Type type, string path, TemplateFile[] frame, HashSet<Type> around)
    {
        if (!around.Add(type) || around.Count > DeepestField)
            return;

        foreach (var member in typeof(Component).IsAssignableFrom(type) ? ComponentClass.Of(type).Members : StoredMember.OfRecord(type))
        {
            if (!Array.Exists(frame, file => file.Parts.Contains(member.Name)))
                AddField(parent, member, path + member.Name, around);
        }
        around.Remove(type);
    }

    private static void AddField(XElement parent, StoredMember member, string path, HashSet<Type> around)
    {
        var item = TemplateValues.ItemType(member.Type);
        var type = item ?? member.Type;
        if (FieldPath.IsRecord(type) && item is null)
        {
            AddFields(parent, type, $"{path}.", [], around);
            return;
        }

        if (ElementFor(type) is not { } name)
            return;

        var places = item is null ? [""]
            : member.Key is null ? Enumerable.Repeat("[]", ListItems)
            : Enum.GetNames(member.Key).Select(static name => $"[{name}]");
        foreach (var place in places)
        {
            var element = new XElement(name, new XAttribute("Field", path + place));
            foreach (var row in member.Rows)
                element.Add(WriteRow(row, around));
            if (TakesText(name, type))
                element.Add(new XAttribute("Text", Words(member.Name)));
            else if (!HasWidget(name))
                AddFields(element, type, "", [], around);
            if (element.HasElements && member.Rows.Length == 0)
                element.Add(new XAttribute("Style", Part));
            else if (StyleFor(type) is { } style)
                element.Add(new XAttribute("Style", style));
            parent.Add(element);
        }
    }

    private static XElement WriteRow(Type type, HashSet<Type> around)
    {
        var (row, frame) = (new XElement(type.Name, new XAttribute("Style", Row)), FrameOf(type).ToArray());
        AddFields(row, type, "", frame, around);
        AddButtons(row, type, frame);
        return row;
    }

    /// <summary>A button for each operation that no field's button carries already.</summary>
    private static void AddButtons(XElement parent, Type type, TemplateFile[] frame)
    {
        foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            if (!Handler().IsMatch(method.Name) || method.ReturnType != typeof(void) || IsInFrame(method, frame))
                continue;

            var parameters = method.GetParameters();
            if (parameters.Length > 1 || Array.Exists(parameters, static parameter => FirstValue(parameter.ParameterType) is null))
                continue;

            var call = parameters.Length == 0 ? method.Name : $"{method.Name}({FirstValue(parameters[0].ParameterType)})";
            var words = Words(method.Name);
            var button = parent.Elements().FirstOrDefault(part => CanBeClicked(part) && part.Attribute("Text")?.Value == words);
            if (button is null)
                parent.Add(button = new("Button", new XAttribute("Text", words)));
            button.Add(new XAttribute(Click, call));
        }
    }

    private static bool CanBeClicked(XElement part) =>
        part.Attribute(Click) is null
        && ComponentClass.Find(part.Name.LocalName) is { } type
        && Array.Exists(ComponentClass.Of(type).Members, static member => member.Name == Click);

    private static bool IsInFrame(MethodInfo method, TemplateFile[] frame) =>
        frame.SelectMany(static file => file.Root.DescendantsAndSelf().Attributes()).Any(attribute => attribute.Value == method.Name);

    private static string? FirstValue(Type type) =>
        type.IsEnum ? Enum.GetNames(type)[0] : type == typeof(bool) ? "True" : type.IsPrimitive ? "0" : null;

    private static string? ElementFor(Type type) =>
        type == typeof(SceneObject) ? "Node"
        : !type.IsSubclassOf(typeof(Component)) || type == typeof(Box) ? null
        : HasWidget(type.Name) || ComponentClass.Find(type.Name) == type ? type.Name
        : null;

    /// <summary>"Image.Plain" and the like: what an empty field of a class looks like.</summary>
    private static string? StyleFor(Type type)
    {
        if (type == typeof(SceneObject))
            return Looks.Current.HasStyle("Node.Plain") ? "Node.Plain" : null;

        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
        {
            if (Looks.Current.HasStyle($"{level.Name}.Plain"))
                return $"{level.Name}.Plain";
        }
        return null;
    }

    private static bool HasWidget(string name) => Looks.Current.Widgets.ContainsKey(name);

    private static bool TakesText(string name, Type type) => Looks.Current.Widgets.TryGetValue(name, out var widget)
        ? widget.Parameters.Contains("Text")
        : type.IsSubclassOf(typeof(Component)) && Array.Exists(ComponentClass.Of(type).Members, static member => member.Name == "Text");

    /// <summary>"m_ButtonBuyItem", "OnClick_BuyItem" and "UI_BuyItem" all read "Buy Item".</summary>
    private static string Words(string name)
    {
        var core = Trimmings().Replace(name, "").Replace("_", " ", StringComparison.Ordinal).Trim();
        if (core.Length == 0)
            core = name[(name.IndexOf('_', StringComparison.Ordinal) + 1)..];
        return WordBreak().Replace(char.ToUpperInvariant(core[0]) + core[1..], " ");
    }

    [GeneratedRegex("^On(Click|Button)")]
    private static partial Regex Handler();

    [GeneratedRegex("^(m_|UIPage_|UI_|OnClick|OnButton)_?(Button|Btn|Label|Text)?(?=[A-Z_])|(Button|Btn|Label|Text|_Popup)$")]
    private static partial Regex Trimmings();

    [GeneratedRegex("(?<=[a-z])(?=[A-Z0-9])")]
    private static partial Regex WordBreak();
}
