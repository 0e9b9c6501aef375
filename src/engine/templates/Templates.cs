using System.Xml;

namespace Engine;

/// <summary>Scene objects described in text. Each is built once and copied for every use.</summary>
public static class Templates
{
    /// <summary>The prototype by its file's name or path, or the plain one of a screen class; null when there is none.</summary>
    public static SceneObject? Find(string name) => Assets.Load<SceneObject>(name);

    /// <summary>Checks the style file, and the templates and scenes of the opened content whose paths are taken.</summary>
    /// <param name="inspect">Gets each root that was built.</param>
    public static IEnumerable<TemplateProblem> CheckContent(Func<string, bool> takes, Action<SceneObject>? inspect = null) => Looks.Current.Problems
        .Concat(Assets.Content.Files.Where(file => IsTemplate(file) && takes(file.Path)).SelectMany(file => Check(file, inspect)))
        .Distinct();

    /// <summary>Builds a template or scene and tells everything that is wrong, fields left out included.</summary>
    public static List<TemplateProblem> Check(ContentFile file) => Check(file, inspect: null);

    private static List<TemplateProblem> Check(ContentFile file, Action<SceneObject>? inspect)
    {
        var (problems, roots) = (new List<TemplateProblem>(), new List<SceneObject>());
        try
        {
            var template = TemplateFile.Read(file);
            if (template.Root.Name == SceneFiles.Root)
                new TemplateBuilder(problems).BuildScene(template, roots);
            else if (!template.NeedsArguments && new TemplateBuilder(problems).Build(template) is var root && root.Exists())
                roots.Add(root);
            if (inspect is not null)
                roots.ForEach(inspect);
        }
        catch (XmlException exception)
        {
            problems.Add(new(file.Place, exception.LineNumber, exception.Message));
        }
        return problems;
    }

    /// <summary>False for a template that leaves a value to those that use it.</summary>
    public static bool StandsAlone(ContentFile file) => !TemplateFile.Read(file).NeedsArguments;

    /// <summary>Sprites and styles are written in XML too.</summary>
    public static bool IsTemplate(ContentFile file) =>
        file.Extension == ContentIndex.TemplateExtension && !Assets.IsDrawing(file) && !Looks.IsStyleFile(file.Path);
}
