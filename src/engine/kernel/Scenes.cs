namespace Engine;

/// <summary>A scene being fetched: ready when its objects can be built in one go.</summary>
public abstract class SceneContent
{
    public virtual bool IsReady => true;
    public virtual float Progress => IsReady ? 1f : 0f;

    /// <summary>Builds the root objects as prototypes; they come to life together, in this order.</summary>
    public abstract void Build(List<SceneObject> roots);
}

/// <summary>Where scenes come from: the build, an opened bundle, a test.</summary>
public interface ISceneSource
{
    /// <summary>The scene's number in the build, −1 when it is not part of it.</summary>
    int IndexOf(string name);

    SceneContent? Open(string name);
}

/// <summary>A scene load under way.</summary>
public sealed class SceneLoad : Operation
{
    private bool isDone;

    internal SceneLoad(string name, SceneContent? content)
    {
        Scene = name;
        Content = content;
        isDone = content is null;
    }

    public string Scene { get; }
    public override bool IsDone => isDone;
    public override float Progress => isDone ? 1f : (Content?.Progress ?? 0f) * 0.9f;

    /// <summary>No source has a scene of this name; nothing was or will be replaced.</summary>
    public bool IsMissing => Content is null;

    internal SceneContent? Content { get; }

    internal void Finish() => isDone = true;
}

/// <summary>The loaded scene and the change to another one, which happens at the beginning of a frame.</summary>
public static class Scenes
{
    private static readonly List<ISceneSource> Sources = [];
    private static SceneLoad? pending;

    internal static List<SceneObject> Roots { get; } = [];

    /// <summary>After the new scene's objects were created and enabled, before their start hooks.</summary>
    public static event Action<string>? Loaded;

    public static string ActiveName { get; private set; } = "";
    public static int ActiveIndex => IndexOf(ActiveName);
    public static ChildList RootObjects => new(Roots);

    /// <summary>Later sources are asked first, so an opened bundle wins over the build.</summary>
    public static void AddSource(ISceneSource source) => Sources.Insert(0, source);

    public static void RemoveSource(ISceneSource source) => Sources.Remove(source);

    public static int IndexOf(string name)
    {
        foreach (var source in Sources)
        {
            if (source.IndexOf(name) is >= 0 and var index)
                return index;
        }
        return -1;
    }

    /// <summary>Replaces all that does not survive scene loads. A load asked for later takes an unfinished one's place.</summary>
    public static SceneLoad Load(string name)
    {
        SceneContent? content = null;
        foreach (var source in Sources)
        {
            if ((content = source.Open(name)) is not null)
                break;
        }

        var load = new SceneLoad(name, content);
        if (load.IsMissing)
        {
            Log.Error($"there is no scene named \"{name}\"");
            return load;
        }

        pending?.Finish();
        return pending = load;
    }

    internal static void Reset()
    {
        for (var i = Roots.Count - 1; i >= 0; i--)
            Roots[i].DestroyNow();
        Roots.Clear();
        Sources.Clear();
        Loaded = null;
        pending = null;
        ActiveName = "";
    }

    internal static void AddRoot(SceneObject root) => Roots.Add(root);

    internal static void RemoveRoot(SceneObject root) => Roots.Remove(root);

    internal static void ChangeWhenReady()
    {
        if (pending is not { Content.IsReady: true } load)
            return;

        pending = null;
        Intent.BeginScene();
        Clear();
        ActiveName = load.Scene;
        var roots = Host.Current.RentObjects();
        try
        {
            load.Content.Build(roots);
        }
        catch (Exception exception)
        {
            Log.Error($"scene \"{load.Scene}\": {exception}");
        }

        foreach (var root in roots)
            root.Join(null, wake: false);
        foreach (var root in roots)
            root.Awaken();
        Host.Current.ReturnObjects(roots);
        load.Finish();
        Announce(load.Scene);
    }

    private static void Clear()
    {
        var leaving = Host.Current.RentObjects();
        foreach (var root in Roots)
        {
            if (!root.SurvivesSceneLoads)
                leaving.Add(root);
        }

        foreach (var root in leaving)
            root.DestroyNow();
        Host.Current.ReturnObjects(leaving);
    }

    private static void Announce(string name)
    {
        foreach (var listener in Loaded?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action<string>)listener)(name);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, listener.Target as EngineObject);
            }
        }
    }
}
