using Engine;

/// <summary>
/// The templates of screens and their effects, loaded once and kept to be copied. Those that must open without delay are
/// loaded in advance and never leave. A template that could not be loaded is not tried again until it is deleted.
/// </summary>
public sealed class PrefabStock
{
    private static readonly (string Path, Type Type)[] m_prefabToWarmup =
    [
        ("UI/Prefab/UI_CharacterInfo", typeof(UI_CharacterInfo)),
        ("UI/Prefab/UI_MenuMain", typeof(UI_MenuMain)),
        ("UI/Prefab/UI_GameSystemTopBar", typeof(UI_GameSystemTopBar)),
        ("UI/Prefab/UI_GameStart", typeof(UI_GameStart)),
        ("UI/Effect/Prefab/Common/fx_UI_GameStart02", typeof(UIEffect)),
        ("UI/Prefab/UI_MailSystem", typeof(UI_MailSystem)),
        ("UI/Prefab/UI_Shop", typeof(UI_Shop)),
        ("UI/Prefab/UI_Shop_List", typeof(UI_Shop_List)),
        ("UI/Prefab/UI_Reputation_Increase", typeof(UI_Reputation_Increase)),
        ("UI/Effect/Prefab/Common/FX_UI_Reputation_Increase", typeof(UIEffect)),
        ("UI/Prefab/UI_AchieveAlarm", typeof(UI_AchieveAlarm)),
        ("UI/Effect/Prefab/Common/FX_UI_AchieveAlarm", typeof(UIEffect)),
        ("UI/Prefab/UI_AchieveReward", typeof(UI_AchieveReward)),
        ("UI/Effect/Prefab/Common/FX_UI_AchieveReward", typeof(UIEffect)),
    ];

    private readonly Dictionary<string, Component?> m_prefabStockDic = [];
    private Dictionary<string, string>? m_UIPrefabFullNamePool;

    private static GameResourceManager Resources => GameResourceManager.instance;

    /// <summary>Loads beside the frames what must open without delay.</summary>
    public void Warmup()
    {
        foreach (var (path, type) in m_prefabToWarmup)
            LoadAsync(type, path);
    }

    public void LoadAsync(Type type, string prefabPath)
    {
        if (!m_prefabStockDic.ContainsKey(prefabPath))
            Resources.LoadAsync(type, prefabPath, LOAD_PRIORITY.UI, GetAsyncCompleted);
    }

    public void GetAsyncCompleted(string path, object? obj) => m_prefabStockDic.TryAdd(path, obj as Component);

    /// <summary>Loads a template that is not in stock yet; nothing for one that is.</summary>
    public T? Stock<T>(string prefabPath) where T : Component
    {
        if (m_prefabStockDic.ContainsKey(prefabPath))
            return null;

        var template = Resources.Load<T>(GetUIPrefabFullName(prefabPath));
        m_prefabStockDic.Add(prefabPath, template);
        return template;
    }

    /// <summary>The template at a path, loaded now if need be.</summary>
    public T? Get<T>(string prefabPath) where T : Component
    {
        Stock<T>(prefabPath);
        return m_prefabStockDic[prefabPath] as T;
    }

    /// <summary>Calls back inside this call when the template is in stock.</summary>
    /// <param name="prefabPath">The whole path, from <see cref="GetUIPrefabFullName"/>.</param>
    public void GetAsync<T>(string prefabPath, Action<string, T?> onComplete) where T : Component
    {
        if (m_prefabStockDic.TryGetValue(prefabPath, out var stored))
        {
            onComplete(prefabPath, stored as T);
            return;
        }

        OnLoadCompleteCallback callbacks = GetAsyncCompleted;
        callbacks += (path, template) => onComplete(path, template as T);
        Resources.LoadAsync<T>(prefabPath, LOAD_PRIORITY.UI, callbacks);
    }

    public void Delete(string path)
    {
        if (IsWarm(path) || !m_prefabStockDic.Remove(path, out var template) || !template.Exists())
            return;

        // The next load makes the template anew.
        Resources.UnloadAsset(template.Owner);
    }

    public void ClearAll()
    {
        foreach (var path in m_prefabStockDic.Keys)
        {
            if (!IsWarm(path))
                m_prefabStockDic.Remove(path);
        }
    }

    /// <summary>The whole path of a screen's template, found by the last part of the short one; without a row, the path itself.</summary>
    public string GetUIPrefabFullName(string uiPrefabPath)
    {
        m_UIPrefabFullNamePool ??= ReadFullNames();
        return m_UIPrefabFullNamePool.GetValueOrDefault(uiPrefabPath[(uiPrefabPath.LastIndexOf('/') + 1)..], uiPrefabPath);
    }

    private static bool IsWarm(string path) => System.Array.Exists(m_prefabToWarmup, entry => entry.Path == path);

    private static Dictionary<string, string> ReadFullNames()
    {
        var names = new Dictionary<string, string>();
        foreach (var row in UIPrefabDataTable.instance.GetItems())
            names.TryAdd(row.ShortFileName, row.FullFileName);
        return names;
    }
}
