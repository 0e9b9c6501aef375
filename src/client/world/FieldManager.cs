/// <summary>What happens on the field that the player stands on.</summary>
public partial class FieldManager : SingletonBehaviour<FieldManager>
{
    public void Clear() { }
}
