/// <summary>What the ground of the map is made of.</summary>
public partial class FieldMaterialManager : SingletonObject<FieldMaterialManager>
{
    public void Load() { }
}
