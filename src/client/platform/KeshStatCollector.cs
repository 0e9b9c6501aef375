/*
 * Passes calls on to a native library that may be absent, and drives it once per frame from a
 * scene component. InitKesh creates the component's object, then starts the library; from then on
 * EachFrame leads to Kesh.OnRender. Kesh's public methods go through Call, which shares one flag:
 * the first failure to find the library sets it, and later calls return without doing anything.
 */
using System.Runtime.InteropServices;
using Engine;

/// <summary>The library that collects how well the game runs. Most builds come without it: then nothing is collected.</summary>
public static partial class Kesh
{
    private const string Library = "kesh";
    /// <summary>
    /// Nothing resets it, so a missing library is looked for once in a run.
    /// </summary>
    private static bool dll_failed;

    public static void Init(string projectKey) => Call(() => Native.Init(projectKey));

    /// <summary>
    /// Checked here as well as in Call, so that without the library a frame costs little more than
    /// reading the flag.
    /// </summary>
    public static void OnRender()
    {
        if (!dll_failed)
            Call(Native.OnRender);
    }

    public static void RemoveCategory(string category) => Call(() => Native.RemoveCategory(category));

    /// <summary>
    /// The native side takes an int for the flag: true goes as 1, false as 0.
    /// </summary>
    public static void SetCategoryTag(string category, string tag, bool cache) => Call(() => Native.SetCategoryTag(category, tag, cache ? 1 : 0));

    public static void AddTimedStringTag(string tag, int seconds, bool cache) => Call(() => Native.AddTimedStringTag(tag, seconds, cache ? 1 : 0));

    public static void RemoveStringTag(string tag) => Call(() => Native.RemoveStringTag(tag));

    public static void AddStringTag(string tag, bool cache) => Call(() => Native.AddStringTag(tag, cache ? 1 : 0));

    public static void GatherSystemAndSessionInfo(string oid) => Call(() => Native.GatherSystemAndSessionInfo(oid));

    private static void Call(Action entry)
    {
        if (dll_failed)
            return;

        try
        {
            // The library is loaded at the first native call, not at startup, so its absence shows
            // here. That is why callers hand over a delegate instead of calling Native themselves.
            // Other exceptions, such as one for a missing entry point, reach the caller.
            entry();
        }
        catch (DllNotFoundException)
        {
            dll_failed = true;
        }
    }

    private static partial class Native
    {
        /// <summary>
        /// The entry point is the name looked up in the library: the C# method can be renamed, that
        /// string cannot.
        /// </summary>
        [LibraryImport(Library, EntryPoint = "G19483", StringMarshalling = StringMarshalling.Utf8)] public static partial void Init(string projectKey);
        [LibraryImport(Library, EntryPoint = "G23461")] public static partial void OnRender();
        [LibraryImport(Library, EntryPoint = "G91475", StringMarshalling = StringMarshalling.Utf8)] public static partial void RemoveCategory(string category);
        [LibraryImport(Library, EntryPoint = "G61785", StringMarshalling = StringMarshalling.Utf8)] public static partial void SetCategoryTag(string category, string tag, int cache);
        [LibraryImport(Library, EntryPoint = "G78423", StringMarshalling = StringMarshalling.Utf8)] public static partial void AddTimedStringTag(string tag, int seconds, int cache);
        [LibraryImport(Library, EntryPoint = "G95175", StringMarshalling = StringMarshalling.Utf8)] public static partial void RemoveStringTag(string tag);
        [LibraryImport(Library, EntryPoint = "G23851", StringMarshalling = StringMarshalling.Utf8)] public static partial void AddStringTag(string tag, int cache);
        [LibraryImport(Library, EntryPoint = "G38215", StringMarshalling = StringMarshalling.Utf8)] public static partial void GatherSystemAndSessionInfo(string oid);
    }
}

/// <summary>Gives the collector its tick in every frame.</summary>
public sealed class KeshStatCollector : Component
{
    private const string HostName = "KeshStatCollector";
    private const string ProjectKey = "twin-realms";

    /// <summary>Starts collecting, once.</summary>
    public static void InitKesh()
    {
        // A living collector means that collecting has begun, so a second call adds no second
        // tick.
        if (Loaded.First<KeshStatCollector>().Exists())
            return;

        // Has to outlive scene loads, or the tick would end with the scene it was created in.
        new SceneObject(HostName) { SurvivesSceneLoads = true }.Add<KeshStatCollector>();
        Kesh.Init(ProjectKey);
        Kesh.GatherSystemAndSessionInfo("");
    }

    /// <summary>
    /// Ends the tick by destroying the whole object. The library is not told, and a later InitKesh,
    /// finding no collector, would initialize it again.
    /// </summary>
    public static void DeinitKesh()
    {
        if (Loaded.First<KeshStatCollector>() is var collector && collector.Exists())
            collector.Owner.Destroy();
    }

    protected override void EachFrame() => Kesh.OnRender();
}
