using Engine;

/// <summary>One part of a model as it was built: the template and the object for each level of detail.</summary>
public sealed class CharacterPartsInfo(Action? onObjectChanged = null)
{
    public Action? OnObjectChanged { get; } = onObjectChanged;

    /// <summary>The template's name, without folder and level.</summary>
    public string PartsNames { get; set; } = "";
    public string[] PartsLodPrefabPath { get; set; } = [];

    /// <summary>Levels with the same template hold the same object.</summary>
    public SceneObject?[] PartsLodObjects
    {
        get;
        set
        {
            field = value;
            OnObjectChanged?.Invoke();
        }
    } = [];

    /// <summary>The skeleton of a wing.</summary>
    public SceneObject? PartsBaseObject { get; set; }
    public string PartsBasePrefabName { get; set; } = "";

    /// <summary>Each object that is there, once.</summary>
    public IEnumerable<SceneObject> Objects => PartsLodObjects.Where(item => item.Exists()).Distinct()!;
}
