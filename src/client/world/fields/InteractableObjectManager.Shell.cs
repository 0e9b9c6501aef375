public partial class InteractableObjectManager
{
    public InteractableObject? CreateInteractableObject(MapObjectData mapObjectData) => null;

    public void CreateInteractTargetingEffect() { }
}
