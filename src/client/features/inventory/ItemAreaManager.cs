/// <summary>The places where some items can be used.</summary>
public partial class ItemAreaManager : Singleton<ItemAreaManager>
{
    public void Clear() { }
}
