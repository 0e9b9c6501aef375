namespace Engine;

/// <summary>The scenes of the content folder, one file each in "scenes"; their numbers follow their names.</summary>
public sealed class SceneFiles : ISceneSource
{
    public const string Folder = "scenes/";

    /// <summary>The root element of a scene's file.</summary>
    internal const string Root = "Scene";

    private readonly ContentFile[] files;
    private readonly bool isBuild;

    public SceneFiles(ContentIndex content)
        : this(content.Files.Where(static file => file.Path.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)), isBuild: true) { }

    internal SceneFiles(IEnumerable<ContentFile> scenes, bool isBuild)
    {
        files = [.. scenes.OrderBy(static file => file.Name, StringComparer.Ordinal)];
        this.isBuild = isBuild;
    }

    public IEnumerable<string> Names => files.Select(static file => file.Name);

    /// <summary>−1 for a scene of a bundle: only those of the build are counted.</summary>
    public int IndexOf(string name) => isBuild ? Array.FindIndex(files, file => IsCalled(file, name)) : -1;

    public SceneContent? Open(string name) => Array.Find(files, file => IsCalled(file, name)) is { } file ? new Content(file) : null;

    /// <summary>By name, or by its whole path.</summary>
    private static bool IsCalled(ContentFile file, string name) =>
        file.Name.Equals(name, StringComparison.OrdinalIgnoreCase) || file.Path.Equals(name, StringComparison.OrdinalIgnoreCase);

    private sealed class Content : SceneContent
    {
        private readonly Work reading;
        private TemplateFile? scene;

        public Content(ContentFile file) => reading = Work.Run(() => scene = TemplateKind.Read(file));

        public override bool IsReady => reading.IsDone;

        public override void Build(List<SceneObject> roots)
        {
            if (scene is null)
                return;

            var problems = new List<TemplateProblem>();
            new TemplateBuilder(problems).BuildScene(scene, roots);
            foreach (var problem in problems)
            {
                if (!problem.IsMissing)
                    Log.Error(problem.ToString());
            }
        }
    }
}
