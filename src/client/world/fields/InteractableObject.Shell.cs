public partial class InteractableObject : BObject
{
    /// <summary>
    /// Made together with the object and without a setter: fill it in place.
    /// </summary>
    public MapObjectData MapObjectData { get; } = new();

    public InteractableObjectData InteractableObjectData { get; } = new();
}

public partial class InteractableObjectData
{
    public string IconName { get; set; } = "";
}
