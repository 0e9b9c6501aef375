using System.Runtime.CompilerServices;
using System.Xml;

namespace Engine;

/// <summary>Templates as assets: the text is read on any thread, the prototype built on the main one.</summary>
internal sealed class TemplateKind() : AssetKind(typeof(SceneObject), ContentIndex.TemplateExtension)
{
    // As long as the file is known: a bundle that closes takes its own along.
    private static readonly ConditionalWeakTable<ContentFile, TemplateFile?> Files = [];

    /// <summary>The file by name alone, or a plain template for a class that has none.</summary>
    public static ContentFile? Find(string path, Type type) =>
        Assets.FindTemplate(Path.GetFileName(path)) ?? PlainTemplate.Find(Path.GetFileName(path), type);

    /// <summary>The file's elements, kept; null when it is no XML, which is logged once.</summary>
    public static TemplateFile? Read(ContentFile file) => Files.GetValue(file, static file =>
    {
        try
        {
            return TemplateFile.Read(file);
        }
        catch (XmlException exception)
        {
            Log.Error(new TemplateProblem(file.Place, exception.LineNumber, exception.Message).ToString());
            return null;
        }
    });

    public override object Read(ContentFile file, Type asked) => Read(file) ?? throw new XmlException("cannot be read");

    /// <summary>The models that it shows, also by templates within it: they take longest.</summary>
    public override void ReadParts(object read) => ReadParts((TemplateFile)read, [], []);

    /// <param name="given">What stands in braces in the template.</param>
    /// <param name="around">The templates that it is part of, to which it may lead back.</param>
    private static void ReadParts(TemplateFile template, Dictionary<string, string> given, HashSet<TemplateFile> around)
    {
        if (!around.Add(template))
            return;

        foreach (var element in template.Root.DescendantsAndSelf())
        {
            if (element.Attribute(nameof(ModelVisual.Model)) is { } model)
                Assets.Load<ModelData>(Fill(model.Value));
            if (Assets.FindOpenTemplate(element.Name.LocalName) is { } file && Read(file) is { } part)
                ReadParts(part, element.Attributes().ToDictionary(static attribute => attribute.Name.LocalName, attribute => Fill(attribute.Value)), around);
        }
        around.Remove(template);

        string Fill(string value) => TemplateFile.Parameter().Replace(value, match => given.GetValueOrDefault(match.Groups[1].Value, match.Groups[2].Value));
    }

    public override object? Finish(object read, ContentFile file)
    {
        var problems = new List<TemplateProblem>();
        var prototype = new TemplateBuilder(problems).Build((TemplateFile)read);
        foreach (var problem in problems)
        {
            if (!problem.IsMissing)
                Log.Error(problem.ToString());
        }
        return prototype;
    }
}
