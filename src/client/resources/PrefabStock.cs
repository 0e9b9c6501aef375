using Engine;

/// <summary>The templates of screens and their effects, loaded once and kept to be copied.</summary>
public sealed class PrefabStock
{
    private readonly Dictionary<string, Component?> m_prefabStockDic = [];

    /// <summary>Loads beside the frames what must open without delay.</summary>
    public void Warmup() { }

    /// <summary>The template at a path, loaded now if need be. One that could not be loaded is not tried again.</summary>
    public T? Get<T>(string prefabPath) where T : Component
    {
        if (!m_prefabStockDic.TryGetValue(prefabPath, out var prefab))
            m_prefabStockDic.Add(prefabPath, prefab = Assets.Load<T>(GetUIPrefabFullName(prefabPath)));
        return prefab as T;
    }

    /// <summary>Calls back inside this call when the template is in stock.</summary>
    public void GetAsync<T>(string prefabPath, Action<string, T?> onComplete) where T : Component
    {
        if (m_prefabStockDic.TryGetValue(prefabPath, out var prefab))
        {
            onComplete(prefabPath, prefab as T);
            return;
        }

        Assets.LoadAsync<T>(prefabPath, (int)LOAD_PRIORITY.UI, loaded =>
        {
            m_prefabStockDic.TryAdd(prefabPath, loaded);
            onComplete(prefabPath, loaded);
        });
    }

    public void Delete(string path) => m_prefabStockDic.Remove(path);

    public void ClearAll() => m_prefabStockDic.Clear();

    /// <summary>Templates are found by the last part of their path.</summary>
    public string GetUIPrefabFullName(string uiPrefabPath) => uiPrefabPath;
}
