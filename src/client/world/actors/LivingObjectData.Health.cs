public partial class LivingObjectData
{
    public SourceValue<float> Health { get; } = new();
    public SourceValue<float> MaxHealth { get; } = new();

    /// <summary>The name of the actor's template.</summary>
    public string PrefabFileName { get; set; } = "";
}
