/// <summary>What the player can use on the map.</summary>
public partial class InteractableObjectManager : SingletonBehaviour<InteractableObjectManager>
{
    public void Clear() { }
}
