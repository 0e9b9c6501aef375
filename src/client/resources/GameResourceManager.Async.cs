using System.Collections;
using Engine;

/// <summary>Told of a loaded asset, or of none, with the path that it was asked by.</summary>
public delegate void OnLoadCompleteCallback(string path, object? obj);

// Assets loaded beside the frames: one at a time, the oldest request of the most urgent priority first. A callback may
// never come (an asset that only a bundle could have, before there are bundles), so nobody waits for one without a limit.
public sealed partial class GameResourceManager
{
    private sealed class RequestLoadAsyncData(string assetPath, Type assetType, OnLoadCompleteCallback? onComplete)
    {
        public readonly string AssetPath = assetPath;
        public readonly Type AssetType = assetType;
        public OnLoadCompleteCallback? OnComplete = onComplete;
        public Intent Intent = Intent.Current;

        /// <summary>Tells everyone who asked; one who throws costs neither the others nor the loader.</summary>
        public void Complete(object? obj)
        {
            using var scope = Intent.Resume();
            foreach (var callback in Delegate.EnumerateInvocationList(OnComplete))
            {
                try
                {
                    callback(AssetPath, obj);
                }
                catch (Exception exception)
                {
                    CrashReporter.instance.Log("LoadAsyncCO Exception : " + AssetPath);
                    CrashReporter.instance.LogException(exception);
                }
            }
        }
    }

    /// <summary>Carries the loading routine, whatever scene is loaded.</summary>
    private sealed class Loader : Component;

    /// <summary>By priority.</summary>
    private readonly Queue<RequestLoadAsyncData>[] asyncLoadQueue =
        [.. Enumerable.Range(0, (int)LOAD_PRIORITY.MAX_COUNT).Select(_ => new Queue<RequestLoadAsyncData>())];
    private bool isAsyncLoadRunning;

    /// <summary>Counts the loading routines: one that finds a newer one ends.</summary>
    private int m_LoaderNumber;

    private Loader? m_Loader;

    public bool IsAsyncLoadRunning => isAsyncLoadRunning;

    public void LoadAsync<T>(string assetPath, LOAD_PRIORITY loadPriority, OnLoadCompleteCallback? onComplete) where T : class =>
        LoadAsync(typeof(T), assetPath, loadPriority, onComplete);

    /// <summary>Requests of one path and priority that still wait share one load. A missing asset is answered with null.</summary>
    public void LoadAsync(Type type, string assetPath, LOAD_PRIORITY loadPriority, OnLoadCompleteCallback? onComplete)
    {
        Enqueue(type, assetPath, asyncLoadQueue[(int)loadPriority], onComplete);
        if (isAsyncLoadRunning)
            return;

        if (!m_Loader.Exists())
            m_Loader = new SceneObject("Asset loader") { SurvivesSceneLoads = true }.Add<Loader>();
        m_Loader.StartRoutine(GameAppPrePlay.IsPrePlay ? LoadRequests(LoadPrePlay) : LoadRequests(LoadFromBuildOrBundle));
    }

    private static void Enqueue(Type type, string assetPath, Queue<RequestLoadAsyncData> queue, OnLoadCompleteCallback? onComplete)
    {
        foreach (var request in queue)
        {
            if (request.AssetPath != assetPath)
                continue;

            request.OnComplete += onComplete;
            if (Intent.IsOn)
                request.Intent = Intent.Current;
            return;
        }
        queue.Enqueue(new RequestLoadAsyncData(assetPath, type, onComplete));
    }

    private IEnumerator LoadRequests(Func<RequestLoadAsyncData, IEnumerator> load)
    {
        var number = ++m_LoaderNumber;
        isAsyncLoadRunning = true;
        try
        {
            while (number == m_LoaderNumber && TakeNextRequest() is { } request)
                yield return load(request);
        }
        finally
        {
            // Also when its component is destroyed: the next request starts another one.
            if (number == m_LoaderNumber)
                isAsyncLoadRunning = false;
        }
    }

    private RequestLoadAsyncData? TakeNextRequest()
    {
        foreach (var queue in asyncLoadQueue)
        {
            if (queue.TryDequeue(out var request))
                return request;
        }
        return null;
    }

    private static IEnumerator LoadPrePlay(RequestLoadAsyncData request)
    {
        var load = Assets.LoadAsync($"{PrePlayFolder}/{request.AssetPath}", request.AssetType);
        while (!load.IsDone)
            yield return Wait.EndOfFrame;
        request.Complete(load.Result);
    }

    private static IEnumerator LoadFromBuildOrBundle(RequestLoadAsyncData request)
    {
        if (IsInBundles(request.AssetPath))
        {
            yield return LoadFromBundle(request);
            yield break;
        }

        var built = Assets.LoadAsync(request.AssetPath, request.AssetType);
        while (!built.IsDone)
            yield return Wait.EndOfFrame;
        request.Complete(built.Result);
    }

    private static IEnumerator LoadFromBundle(RequestLoadAsyncData request)
    {
        var isComponent = request.AssetType.IsSubclassOf(typeof(Component));
        var type = isComponent ? typeof(SceneObject) : request.AssetType;
        var load = Bundles.LoadAsync(request.AssetPath, type);
        if (load is null)
        {
            var files = new Stack<RequestedAssetBundle>();
            var success = true;
            Bundles.LoadAsyncAssetBundleFile(request.AssetPath, files, ref success);
            while (!Bundles.IsDoneRequestedAssetBundle(files, ref success))
                yield return null;

            if (success)
                load = Bundles.LoadAsync(request.AssetPath, type);
            else
                ReportBrokenFile(request.AssetPath);
        }

        // From now on its bundle stays open, whatever else of it is given back meanwhile.
        var isFirstUse = load is not null && Bundles.AddLoadAssetInfo(Bundles.GetAssetBundleFileName(request.AssetPath)!, request.AssetPath);
        while (load is { IsDone: false })
            yield return null;

        var asset = load?.Result;
        if (isFirstUse && asset is null)
            Bundles.RemoveLoadAssetInfo(request.AssetPath, unloadAll: false);
        request.Complete(isComponent ? ComponentOf(asset as SceneObject, request.AssetType) : asset);
    }

    private static void ReportBrokenFile(string assetPath) => CrashReporter.instance.Log(
        $"LoadAsyncAssetBundleFile fail : {BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.ASSETBUNDLE_FILE_ERROR)}\n" +
        $"{Bundles.GetAssetBundleFileName(assetPath)}\n{assetPath}");
}
