/// <summary>What the shop sells.</summary>
public partial class ShopManager : Singleton<ShopManager>
{
    public void Clear() { }
}
