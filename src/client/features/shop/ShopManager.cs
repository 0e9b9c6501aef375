/// <summary>What the shop sells.</summary>
public partial class ShopManager : Singleton<ShopManager>
{
    public void Clear() { }

    /// <summary>Asks for one piece of a product, shows the price and buys it.</summary>
    public void BuyProduct(uint productIndex) { }
}
