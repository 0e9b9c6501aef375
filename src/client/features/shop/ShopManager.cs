/// <summary>What the shop sells.</summary>
public partial class ShopManager : Singleton<ShopManager>
{
    public void Clear() { }

    /// <summary>Asks for one piece of a product, shows the price and buys it.</summary>
    public void BuyProduct(uint productIndex) { }

    /// <summary>Opens the shop on a shelf.</summary>
    /// <param name="subCategory">-1 for the first.</param>
    public void GotoBuy(ShopCategoryTypes category, int subCategory) => UIManager.instance.PageController.TryOpen<UIPage_Shop>(out _);

    /// <summary>The player stands still while he thinks about a purchase; see <see cref="RestoreQuest"/>.</summary>
    public void StopQuestAndAutoBattle() { }

    /// <summary>He goes on with what <see cref="StopQuestAndAutoBattle"/> stopped.</summary>
    public void RestoreQuest() { }

    /// <summary>Buys a product in the way that it is sold.</summary>
    public void Purchase(uint productIndex) { }
}
