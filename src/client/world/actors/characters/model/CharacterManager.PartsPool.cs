using Engine;

// One pool of part objects for all characters, by template path. Idle parts age out and are destroyed a few at a time.
public sealed partial class CharacterManager
{
    private const float PartsAgeingPeriod = 5, PartsDestroyPeriod = 0.1f;
    private const string LowSuffix = "_LOW", Lod1Suffix = "_LOD1", Lod2Suffix = "_LOD2";

    /// <summary>Templates that were looked for in vain, so that the next wearer does not wait for them again.</summary>
    private readonly HashSet<string> m_missingPartTemplates = [];

    public ObjectPool<string, SceneObject> PartsPool { get; } = new();

    /// <summary>The templates of the three levels of detail.</summary>
    public static string[] GetLODPrefabName(string name, bool isLow)
    {
        var finest = isLow ? name + LowSuffix : name;
        return [finest, finest + Lod1Suffix, finest + Lod2Suffix];
    }

    /// <summary>Missing when there is no such template.</summary>
    public SceneObject? GetParts(string path, SceneObject? parent) => Activated(PartsPool.Get(path, parent));

    /// <summary>Always calls back: at once with a spare part, else when the load has ended.</summary>
    public void GetPartsAsync(string path, SceneObject? parent, Action<SceneObject?> onComplete) =>
        PartsPool.GetAsync(path, parent, (_, part) => onComplete(Activated(part)));

    public void ReturnParts(string path, SceneObject? part)
    {
        if (!part.Exists())
            return;

        part.Active = false;
        part.SetParent(Owner);
        // The next wearer must not get this one's colours, nor hair that a helmet hid.
        if (part.Get<Visual>() is var visual && visual.Exists())
        {
            visual.ResetMaterials();
            (visual.Enabled, visual.Surface) = (true, null);
        }
        PartsPool.Return(path, part);
    }

    private static SceneObject? Activated(SceneObject? part)
    {
        if (part.Exists())
            part.Active = true;
        return part;
    }

    /// <summary>A part without a coarse template wears the next finer one; null after the finest.</summary>
    private static string? FinerTemplate(string path) =>
        path.EndsWith(Lod1Suffix, StringComparison.Ordinal) || path.EndsWith(Lod2Suffix, StringComparison.Ordinal) ? path[..^Lod1Suffix.Length]
        : path.EndsWith(LowSuffix, StringComparison.Ordinal) ? path[..^LowSuffix.Length]
        : null;

    private static SceneObject? CreateParts(string key, SceneObject? parent)
    {
        if (GameResourceManager.instance.Load<SceneObject>(key) is var template && template.Exists())
            return template.Copy(parent);
        return FinerTemplate(key) is { } finer ? CreateParts(finer, parent) : null;
    }

    private void CreatePartsAsync(string key, SceneObject? parent, Action<SceneObject?> onComplete)
    {
        while (m_missingPartTemplates.Contains(key) && FinerTemplate(key) is { } finer)
            key = finer;

        GameResourceManager.instance.LoadAsync<SceneObject>(key, LOAD_PRIORITY.CHARACTER, (_, loaded) =>
        {
            if (loaded is null)
                m_missingPartTemplates.Add(key);

            // The wearer may have left while the template was loading.
            if (!parent.Exists())
                onComplete(null);
            else if (loaded is SceneObject template)
                onComplete(template.Copy(parent));
            else if (FinerTemplate(key) is { } finer)
                CreatePartsAsync(finer, parent, onComplete);
            else
                onComplete(null);
        });
    }

    private static void OnGetParts(SceneObject part, SceneObject? parent) => part.SetParent(parent);

    private static void DestroyParts(SceneObject parts) => parts.Destroy();

    private void CreatePartsPool()
    {
        PartsPool.Create(CreateParts, CreatePartsAsync, OnGetParts, DestroyParts, null);
        Every(PartsAgeingPeriod, PartsAgeingPeriod, PartsPool.ProcessOldInstances);
        Every(PartsDestroyPeriod, PartsDestroyPeriod, PartsPool.ProcessDestroyQueue);
    }
}
