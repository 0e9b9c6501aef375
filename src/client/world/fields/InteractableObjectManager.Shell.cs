public partial class InteractableObjectManager
{
    /// <summary>
    /// Gives null whatever the data and adds nothing to InteractableObjects, so check the result
    /// before using it.
    /// </summary>
    public InteractableObject? CreateInteractableObject(MapObjectData mapObjectData) => null;

    public void CreateInteractTargetingEffect() { }

    public InteractableObject? CurrentUITarget => null;

    public bool IsInteracting => false;

    public bool InteractCurrentTarget() => false;

    public List<InteractableObject> InteractableObjects { get; } = [];
}
