namespace Engine;

/// <summary>An attribute and the place where it was written; names in it mean nodes of that file.</summary>
internal readonly record struct Given(string Name, string Value, int Line, TemplateScope Scope);

/// <summary>One use of a template while it is being built: names within it are its own.</summary>
internal sealed class TemplateScope(TemplateFile file, TemplateScope? user)
{
    private readonly Dictionary<string, List<SceneObject>> names = [];

    public TemplateFile File { get; } = file;

    /// <summary>Values for the braces of this template.</summary>
    public Dictionary<string, Given> Parameters { get; } = [];

    /// <summary>What the user says of single parts.</summary>
    public List<Given> Parts { get; } = [];

    /// <summary>The nodes that this file's elements made; the root of a template that it uses is one of them.</summary>
    public HashSet<SceneObject> Nodes { get; } = [];

    /// <summary>Where the user's own elements go: the node named Content, here or in the template that this one is made of.</summary>
    public SceneObject? Content { get; set; }

    public void Add(string name, SceneObject node)
    {
        if (!names.TryGetValue(name, out var nodes))
            names.Add(name, nodes = []);
        if (!nodes.Contains(node))
            nodes.Add(node);
        if (name == "Content")
            Content = node;
    }

    public IReadOnlyList<SceneObject> Named(string name) => names.GetValueOrDefault(name) ?? [];

    public IEnumerable<string> Names => names.Keys;

    /// <summary>The template is being built already, by this use or one around it.</summary>
    public bool IsWithin(TemplateFile other) => File == other || user is not null && user.IsWithin(other);

    /// <summary>The node and those around it, as far as this file goes.</summary>
    public IEnumerable<SceneObject> Around(SceneObject? node)
    {
        for (; node.Exists(); node = node.Parent)
        {
            if (Reaches(node))
                yield return node;
        }
    }

    private bool Reaches(SceneObject node) => Nodes.Contains(node) || (File.IsInline && user is not null && user.Reaches(node));
}
