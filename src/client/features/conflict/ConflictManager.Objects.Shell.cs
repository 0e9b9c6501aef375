public sealed partial class ConflictManager
{
    /// <summary>
    /// Reads nothing from the scene and places no objects.
    /// </summary>
    public void LoadConflictObjects(SceneData scene) { }

    public void ClearConflictObjects() { }
}
