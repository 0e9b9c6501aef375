public partial class ControllableObjectManager
{
    /// <summary>
    /// The result may be null, so callers must check it before they board anything.
    /// </summary>
    public ControllableObject? GetControllableObjectByFieldObjectID(uint id) => null;

    public ControllableObject? CreateControllableObject(int index, MapObjectData mapObjectData) => null;

    public ControllableObject? PlayerControllableObject => null;

    public void ControllableObjEmbarkStart() { }

    public void ControllableObjectDisembark() { }
}
