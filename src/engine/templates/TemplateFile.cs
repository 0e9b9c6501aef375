using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>A tree of elements that can be built: a template file, or a widget of the style file.</summary>
internal sealed partial class TemplateFile
{
    public TemplateFile(string name, string place, XElement root)
    {
        (Name, Place, Root) = (name, place, root);
        foreach (var attribute in root.DescendantsAndSelf().Attributes())
        {
            if (attribute.Name.LocalName is "Name" or "Field")
                Parts.Add(attribute.Value);
            else if (attribute.Name.LocalName == "If")
                Parameters.Add(attribute.Value);

            foreach (Match match in Parameter().Matches(attribute.Value))
                Parameters.Add(match.Groups[1].Value);
        }
    }

    public string Name { get; }
    public string Place { get; }
    public XElement Root { get; }

    /// <summary>A widget whose fields and events may be those of the classes around its use.</summary>
    public bool IsInline => Root.Parent?.Attribute("Inline")?.Value == "true";

    /// <summary>What its nodes are called: whoever uses the template can reach them.</summary>
    public HashSet<string> Parts { get; } = [];

    /// <summary>Attributes that stand in braces in this file: the user's value takes their place.</summary>
    public HashSet<string> Parameters { get; } = [];

    /// <summary>A value is left to its users, so it can only be built within them.</summary>
    public bool NeedsArguments => Root.DescendantsAndSelf().Attributes()
        .Any(static attribute => Parameter().Matches(attribute.Value).Any(static match => !match.Groups[2].Success));

    /// <exception cref="XmlException">The text is no XML.</exception>
    public static TemplateFile Read(ContentFile file)
    {
        using var stream = file.Open();
        return new(file.Name, file.Place, XDocument.Load(stream, LoadOptions.SetLineInfo).Root!);
    }

    public static int LineOf(XObject part) => ((IXmlLineInfo)part).LineNumber;

    /// <summary>"{Text}", or with what stands for a value that is not given: "{Icon|Empty}".</summary>
    [GeneratedRegex(@"\{([A-Za-z]\w*)(?:\|([^}]*))?\}")]
    public static partial Regex Parameter();
}
