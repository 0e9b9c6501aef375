using Engine;

/// <summary>A bundle file that is being opened.</summary>
public readonly record struct RequestedAssetBundle(string m_Name, BundleOpening m_AssetBundleCreateRequest);

// Assets out of the installed bundles. A bundle opens with those that it needs when something in it is asked for, and
// closes when the last asset taken from it is given back.
public partial class AssetBundleCollector
{
    /// <summary>The open bundles; none for one on its way.</summary>
    private readonly Dictionary<string, Bundle?> m_allBundleDic = [];
    private readonly Dictionary<string, HashSet<string>> m_AssetBundleLoadAssetInfos = [];
    private Dictionary<string, int>? m_TemplateBundles;

    /// <summary>Of whatever kind its file is.</summary>
    public object? Load(string assetPath)
    {
        if (GetAssetBundleInfo(assetPath) is not { } info || LoadAssetBundle(m_assetTable!.GetBundleName(info)) is not { } bundle)
            return null;

        var name = NameInBundle(info, assetPath);
        foreach (var extension in info.extensionIndices)
        {
            if (bundle.Load(name + m_assetTable.GetExtension(extension)) is { } asset)
                return Taken(bundle, assetPath, asset);
        }
        return null;
    }

    public T? Load<T>(string assetPath) where T : class
    {
        if (GetAssetBundleInfo(assetPath) is not { } info || LoadAssetBundle(m_assetTable!.GetBundleName(info)) is not { } bundle)
            return null;
        return bundle.Load<T>(NameInBundle(info, assetPath)) is { } asset ? Taken(bundle, assetPath, asset) : null;
    }

    /// <summary>None while the asset's bundle is closed: <see cref="LoadAsyncAssetBundleFile"/> opens it.</summary>
    public AssetRequest? LoadAsync(string assetPath, Type type) =>
        GetAssetBundleInfo(assetPath) is { } info && m_allBundleDic.GetValueOrDefault(m_assetTable!.GetBundleName(info)) is { } bundle
            ? bundle.LoadAsync(NameInBundle(info, assetPath), type)
            : null;

    /// <summary>
    /// Opens an asset's bundle and all that it needs beside the frames; ask <see cref="IsDoneRequestedAssetBundle"/> each frame.
    /// </summary>
    public void LoadAsyncAssetBundleFile(string assetPath, Stack<RequestedAssetBundle> requests, ref bool success)
    {
        if (GetAssetBundleFileName(assetPath) is { } name)
            LoadAsyncAssetBundleFileDependency(name, requests, ref success);
    }

    public bool IsDoneRequestedAssetBundle(Stack<RequestedAssetBundle> requests, ref bool success)
    {
        while (requests.TryPeek(out var request))
        {
            if (!request.m_AssetBundleCreateRequest.IsDone)
                return false;

            requests.Pop();
            var bundle = request.m_AssetBundleCreateRequest.Bundle;
            if (m_allBundleDic.TryGetValue(request.m_Name, out var known) && known is null && bundle is not null)
            {
                m_allBundleDic[request.m_Name] = bundle;
                continue;
            }

            // Broken, or opened on the spot or closed with all others meanwhile.
            bundle?.Close(withObjects: true);
            if (bundle is not null || known is not null)
                continue;
            m_allBundleDic.Remove(request.m_Name);
            MarkBroken(request.m_Name);
            success = false;
        }
        return true;
    }

    public string? GetAssetBundleFileName(string assetPath) =>
        GetAssetBundleInfo(assetPath) is { } info ? m_assetTable!.GetBundleName(info) : null;

    /// <summary>Notes that an asset is used; its bundle stays open until the last one is no longer.</summary>
    /// <returns>False when it was used before.</returns>
    public bool AddLoadAssetInfo(string assetBundleName, string assetPath)
    {
        if (!m_AssetBundleLoadAssetInfos.TryGetValue(assetBundleName, out var paths))
            m_AssetBundleLoadAssetInfos.Add(assetBundleName, paths = []);
        return paths.Add(assetPath);
    }

    /// <param name="assetPath">As it was spelt when the asset was loaded.</param>
    /// <param name="unloadAll">With everything that was loaded from the bundle, should it close.</param>
    public void RemoveLoadAssetInfo(string assetPath, bool unloadAll)
    {
        if (GetAssetBundleFileName(assetPath) is not { } name)
            return;

        if (!m_AssetBundleLoadAssetInfos.TryGetValue(name, out var paths))
            ReportNotUsed("m_AssetBundleLoadAssetInfos.TryGetValue", 0);
        else if (!paths.Remove(assetPath))
            ReportNotUsed("loadAssetInfos.Remove", paths.Count);
        else if (paths.Count == 0)
            UnloadAssetBundle(name, unloadAll);

        void ReportNotUsed(string what, int count) => CrashReporter.instance.LogException(
            $"{what} == false, assetBundleName : {name}, loadAssetInfos count : {count}, assetPath : {assetPath}", "");
    }

    public void UnloadAssetBundle(string assetBundleName, bool unloadAll)
    {
        if (m_allBundleDic.GetValueOrDefault(assetBundleName) is not { } bundle)
        {
            CrashReporter.instance.LogException($"Unload Fail, bundleName : {assetBundleName}", "");
            return;
        }

        bundle.Close(unloadAll);
        m_allBundleDic.Remove(assetBundleName);
    }

    private static string NameInBundle(AssetTableRawData.BundleInfo info, string assetPath) =>
        Utility.ASSET_LOWER_PATH + info.HeaderPath + assetPath.ToLowerInvariant();

    /// <summary>The answer is shared: it holds until the next question.</summary>
    private AssetTableRawData.BundleInfo? GetAssetBundleInfo(string assetPath)
    {
        if (!m_assetTable.Exists())
            return null;

        var path = assetPath.ToLowerInvariant();
        var info = AssetTableRawData.TempBundleInfo;
        foreach (var folder in Utility.PATCHRESOURCES_LOWER_PATH)
        {
            info.HeaderPath = folder;
            if (m_assetTable.TryGet(folder + path, info))
                return info;
        }
        return null;
    }

    private T Taken<T>(Bundle bundle, string assetPath, T asset)
    {
        AddLoadAssetInfo(bundle.Name, assetPath);
        return asset;
    }

    private Bundle? LoadAssetBundle(string name)
    {
        if (m_allBundleDic.GetValueOrDefault(name) is { } open)
            return open;

        var path = Utility.GetLocalAssetBundleFullPath(name);
        if (!File.Exists(path) || Bundle.Open(path) is not { } bundle)
        {
            MarkBroken(name);
            CrashReporter.instance.Log(
                $"LoadAsyncAssetBundleFile fail : {BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.ASSETBUNDLE_FILE_ERROR)}\n{name}");
            return null;
        }

        m_allBundleDic[name] = bundle;
        LoadDependencies(name);
        return bundle;
    }

    private void LoadDependencies(string name)
    {
        foreach (var needed in DependenciesOf(name))
            LoadAssetBundle(needed);
    }

    private void LoadAsyncAssetBundleFileDependency(string name, Stack<RequestedAssetBundle> requests, ref bool success)
    {
        if (m_allBundleDic.ContainsKey(name))
            return;

        var path = Utility.GetLocalAssetBundleFullPath(name);
        if (!File.Exists(path))
        {
            MarkBroken(name);
            success = false;
            return;
        }

        m_allBundleDic.Add(name, null);
        requests.Push(new(name, Bundle.OpenAsync(path)));
        foreach (var needed in DependenciesOf(name))
            LoadAsyncAssetBundleFileDependency(needed, requests, ref success);
    }

    private IEnumerable<string> DependenciesOf(string name) =>
        m_AssetManifest.Exists() ? m_AssetManifest.AllDependencies(name).Select(RemapVariant) : [];

    /// <summary>The next patch run fetches it again.</summary>
    private void MarkBroken(string name) => m_localAssetBundleCacheInfo.UpdateHash(name, null);

    /// <summary>Templates are found by the names of their files alone, also while their bundle is closed.</summary>
    private bool OpenBundleOfTemplate(string name)
    {
        if (!IsSuccessLoaded)
            return false;

        m_TemplateBundles ??= ListTemplates(m_assetTable!);
        if (!m_TemplateBundles.TryGetValue(name, out var index))
            return false;

        var bundle = m_assetTable!.GetBundleName(index);
        return m_allBundleDic.GetValueOrDefault(bundle) is null && LoadAssetBundle(bundle) is not null;
    }

    private static Dictionary<string, int> ListTemplates(AssetTableRawData table)
    {
        var bundles = new Dictionary<string, int>(StringComparer.OrdinalIgnoreCase);
        for (var i = 0; i < table.AssetPath.Length; i++)
        {
            if (table.GetExtension(table.AssetExtensionIndices[i]) == ContentIndex.TemplateExtension)
                bundles.TryAdd(Path.GetFileName(table.AssetPath[i]), table.AssetBundleIndices[i]);
        }
        return bundles;
    }
}
