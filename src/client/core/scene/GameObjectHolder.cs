using Engine;

/// <summary>Names groups of objects in a template, so that code can switch them.</summary>
[Addition]
public sealed class GameObjectHolder : Component
{
    public HolderInfo[] m_HolderInfos = [];

    /// <summary>Missing for a name that no group has.</summary>
    public SceneObject?[]? GetGameObjects(string key)
    {
        foreach (var group in m_HolderInfos)
        {
            if (group.Key == key)
                return group.GameObjects;
        }
        return null;
    }

    public void SetActive(string key, bool active)
    {
        foreach (var item in GetGameObjects(key) ?? [])
        {
            if (item.Exists())
                item.Active = active;
        }
    }

    [Record]
    public sealed class HolderInfo
    {
        public string Key = "";
        public SceneObject?[] GameObjects = [];
    }
}

/// <summary>For holders that a template may lack.</summary>
public static class GameObjectHolderExtensions
{
    public static SceneObject?[]? GetGameObjects(GameObjectHolder? holder, string key) => holder.Exists() ? holder.GetGameObjects(key) : null;

    public static void SetActive(GameObjectHolder? holder, string key, bool active)
    {
        if (holder.Exists())
            holder.SetActive(key, active);
    }
}
