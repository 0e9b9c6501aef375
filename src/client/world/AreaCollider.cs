using Engine;

/// <summary>Stands on the trigger of an area in a map and tells the area who enters and leaves it.</summary>
public partial class AreaCollider : Component;
