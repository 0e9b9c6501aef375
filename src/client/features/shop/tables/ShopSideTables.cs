/// <summary>The product behind a shortcut of another screen.</summary>
[Table("TBL_SHOP_ITEM_KEY")]
public sealed class ShopItemKeyData
{
    [CSVFieldInfo("shop_item_key", IsPrimaryKey = true)] public ShopItemKey Key { get; set; }
    [CSVFieldInfo("product_index", FKPath = typeof(ShopProductData))] public uint ProductIndex { get; set; }
    [CSVFieldInfo("postfix_text", Localize = true)] public string PostFix { get; set; } = "";
}

/// <summary>
/// Links shortcut keys to products, in both directions, by scanning the rows. Where several rows
/// match, the first in the table wins.
/// </summary>
public sealed class ShopItemKeyDataTable : Singleton<ShopItemKeyDataTable>, ITable
{
    private List<ShopItemKeyData> m_table = [];

    public void LoadPool() => m_table = TableHelper.ReadBinary<ShopItemKeyData>();

    public ShopItemKeyData? GetData(ShopItemKey key) => m_table.Find(row => row.Key == key);

    /// <summary>
    /// Null when no shortcut leads to the product, which is no error.
    /// </summary>
    public ShopItemKeyData? FindBy(ShopProductData product) => m_table.Find(row => row.ProductIndex == product.ProductIndex);
}

/// <summary>What a large order gets on top.</summary>
[Table("TBL_SHOP_PRODUCT_ADDITIONAL")]
public sealed class ShopProductAdditionalData
{
    /// <summary>
    /// A product may have several rows, one for each range, so this is not a primary key.
    /// </summary>
    [CSVFieldInfo("ref_product_index", FKPath = typeof(ShopProductData))] public uint ProductIndex { get; set; }

    /// <summary>The amount from which the row applies.</summary>
    [CSVFieldInfo("range")] public int Range { get; set; }

    /// <summary>A fraction of the amount.</summary>
    [CSVFieldInfo("add_rate")] public float AddRate { get; set; }

    /// <summary>The bonus is rounded up to a multiple of this; 0 for no rounding.</summary>
    [CSVFieldInfo("ceiling")] public int Ceiling { get; set; }
}

/// <summary>
/// Picks one row for an order and works out the bonus from it; the bonuses of several rows are not
/// added up.
/// </summary>
public sealed class ShopProductAdditionalDataTable : Singleton<ShopProductAdditionalDataTable>, ITable
{
    /// <summary>
    /// The order matters: a product's first row should have its lowest range. With ranges 100, 500
    /// and 1000, an amount of 700 takes the 500 row, and 50 takes the 100 row. A lower range that
    /// stands after the first row is never taken. The other rows may stand in any order.
    /// </summary>
    private List<ShopProductAdditionalData> m_table = [];

    /// <summary>
    /// Takes the rows as an argument, so it also works on a list that is not the loaded table.
    /// </summary>
    public static long GetBonus(IEnumerable<ShopProductAdditionalData> rows, uint productIndex, long amount)
    {
        // Only a product without rows ends here, since the first row applies to any amount.
        if (Find(rows, productIndex, amount) is not { } row)
            return 0;

        // The cast drops the fraction, before any rounding up.
        var bonus = (long)(row.AddRate * amount);
        // With a rate of 0.5, an amount of 250 and a Ceiling of 100, the bonus is 125, and (125 +
        // 99) / 100 * 100 = 200. A bonus of 200 stays 200, and 0 stays 0. The test for 0 also
        // avoids a division by zero.
        return row.Ceiling == 0 ? bonus : (bonus + row.Ceiling - 1) / row.Ceiling * row.Ceiling;
    }

    public void LoadPool() => m_table = TableHelper.ReadBinary<ShopProductAdditionalData>();

    /// <summary>
    /// An amount of 0 is enough to ask with, because the first row applies below its range too.
    /// </summary>
    public bool IsProductExist(uint productIndex) => GetData(productIndex, 0) is not null;

    public ShopProductAdditionalData? GetData(uint productIndex, long amount) => Find(m_table, productIndex, amount);

    public long GetBonus(uint productIndex, long amount) => GetBonus(m_table, productIndex, amount);

    /// <summary>The product's first row also applies below its range.</summary>
    private static ShopProductAdditionalData? Find(IEnumerable<ShopProductAdditionalData> rows, uint productIndex, long amount) => rows
        .Where(row => row.ProductIndex == productIndex)
        .Aggregate((ShopProductAdditionalData?)null, (taken, row) => taken is null || (row.Range > taken.Range && amount >= row.Range) ? row : taken);
}

/// <summary>What the purchase popup says of something that is no ordinary product.</summary>
[Table("TBL_SHOP_EXCEPTIONAL_INFO")]
public sealed class ShopExceptionInfoData
{
    public enum Types
    {
        None = 0,
        ExpandInventory = 1,
        ExpandPresetSlot = 2,
    }

    /// <summary>
    /// 0 for a row that belongs to no product; such a row is found by its key only.
    /// </summary>
    [CSVFieldInfo("ref_product_index")] public uint ProductIndex { get; set; }
    [CSVFieldInfo("type")] public Types Type { get; set; }
    [CSVFieldInfo("product_info_key", IsPrimaryKey = true)] public string Key { get; set; } = "";
    [CSVFieldInfo("product_name_key", FKPath = typeof(TextRawData))] public int TIndex_Name { get; set; }
    [CSVFieldInfo("product_description_key", FKPath = typeof(TextRawData))] public int TIndex_Description { get; set; }
    [CSVFieldInfo("icon_filename", IsSprite = true)] public string IconName { get; set; } = "";
}

/// <summary>
/// Finds the same rows in two ways: by their text key, or by the product they belong to.
/// </summary>
public sealed class ShopExceptionInfoDataTable : Singleton<ShopExceptionInfoDataTable>, ITable
{
    private Dictionary<string, ShopExceptionInfoData> m_Items = [];
    /// <summary>
    /// A second index over the rows of m_Items, so both must be rebuilt together.
    /// </summary>
    private Dictionary<uint, ShopExceptionInfoData> m_ShopProductExceptionalInfoDictionary = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Items);
        // Rows with product 0 are left out: several of them would make ToDictionary throw, and
        // FindBy counts on 0 being absent. Two rows for one real product throw as well.
        m_ShopProductExceptionalInfoDictionary = m_Items.Values.Where(static row => row.ProductIndex != 0).ToDictionary(static row => row.ProductIndex);
    }

    /// <summary>
    /// The check comes first because a dictionary throws on a null key.
    /// </summary>
    public ShopExceptionInfoData? FindByKey(string? key) => string.IsNullOrEmpty(key) ? null : m_Items.GetValueOrDefault(key);

    /// <summary>
    /// A missing product becomes index 0, which the dictionary does not hold, so the result is
    /// null.
    /// </summary>
    public ShopExceptionInfoData? FindBy(ShopProductData? product) => m_ShopProductExceptionalInfoDictionary.GetValueOrDefault(product?.ProductIndex ?? 0);
}

/// <summary>A step of a price that rises with each purchase.</summary>
[Table("TBL_SHOP_PRICE_INCREMENT")]
public sealed class ShopPriceIncrementData
{
    [CSVFieldInfo("product_index", FKPath = typeof(ShopProductData))] public uint ProductIndex { get; set; }

    /// <summary>The purchases already made from which the step applies.</summary>
    [CSVFieldInfo("purchase_count")] public int PurchaseCount { get; set; }
    /// <summary>
    /// Each step names its own currency, so the currency may change as the price rises.
    /// </summary>
    [CSVFieldInfo("price_type")] public E_PRICE_TYPE PriceType { get; set; }
    [CSVFieldInfo("price")] public int Price { get; set; }

    /// <summary>The number on the badge of the bonus tab; 0 for no badge.</summary>
    [CSVFieldInfo("show_ui_purchase_step")] public int ShowUiPurchaseStep { get; set; }
}

public sealed class ShopPriceIncrementDataTable : Singleton<ShopPriceIncrementDataTable>, ITable
{
    /// <summary>
    /// Kept in the order of the table, which the static Find depends on: it takes the last matching
    /// row, not the one with the highest count. A product's rows must therefore stand in rising
    /// order of PurchaseCount.
    /// </summary>
    private List<ShopPriceIncrementData> m_table = [];

    /// <summary>The last step that is reached, else the first.</summary>
    public static ShopPriceIncrementData? Find(IEnumerable<ShopPriceIncrementData> rows, uint productIndex, int purchaseCount) =>
        rows.Where(row => row.ProductIndex == productIndex).Where((row, position) => position == 0 || purchaseCount >= row.PurchaseCount).LastOrDefault();

    public void LoadPool() => m_table = TableHelper.ReadBinary<ShopPriceIncrementData>();

    /// <summary>
    /// With steps at 0, 3 and 5 purchases, a count of 4 gives the second step and 9 the third. Null
    /// only for a product without steps.
    /// </summary>
    public ShopPriceIncrementData? GetData(uint productIndex, int purchaseCount) => Find(m_table, productIndex, purchaseCount);
}

/// <summary>A product's price as a fixed text.</summary>
[Table("TBL_SHOP_CASHPRICE_INFO")]
public sealed class ShopCashPriceInfoData
{
    /// <summary>
    /// Not marked as a primary key; of several rows for one product, GetData takes the first.
    /// </summary>
    [CSVFieldInfo("product_index")] public uint ProductIndex { get; set; }
    [CSVFieldInfo("price_krw")] public string PriceKRW { get; set; } = "";
    [CSVFieldInfo("price_usd")] public string PriceUSD { get; set; } = "";
}

public sealed class ShopCashPriceInfoDataTable : Singleton<ShopCashPriceInfoDataTable>, ITable
{
    private List<ShopCashPriceInfoData> m_table = [];

    public void LoadPool() => m_table = TableHelper.ReadBinary<ShopCashPriceInfoData>();

    /// <summary>
    /// Null when the product has no fixed price text; the methods below turn that into an empty
    /// string.
    /// </summary>
    public ShopCashPriceInfoData? GetData(uint productIndex) => m_table.Find(row => row.ProductIndex == productIndex);

    public string GetPriceKRW(uint productIndex) => GetData(productIndex)?.PriceKRW ?? "";

    public string GetPriceUSD(uint productIndex) => GetData(productIndex)?.PriceUSD ?? "";

    /// <summary>
    /// The text for display is the one in won, with no choice by region or language.
    /// </summary>
    public string GetPriceText(uint productIndex) => GetPriceKRW(productIndex);
}

/// <summary>A row of the older, plain list of products.</summary>
[Table("TBL_SHOP")]
public sealed class ShopData
{
    /// <summary>
    /// An int here, while the other shop tables use uint for a product index.
    /// </summary>
    [CSVFieldInfo("shop_product_index", IsPrimaryKey = true)] public int ProductIndex { get; set; }
    [CSVFieldInfo("text_name")] public string Name { get; set; } = "";
    [CSVFieldInfo("price")] public int Price { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
}

/// <summary>Keeps nothing: every call reads the file.</summary>
public static class ShopDataTable
{
    public static List<ShopData> GetItems() => TableHelper.ReadBinary<ShopData>();

    /// <summary>
    /// Reads the whole table for a single row. For several lookups, call GetItems once and search
    /// that list.
    /// </summary>
    public static ShopData? GetShopData(int index) => GetItems().Find(row => row.ProductIndex == index);
}

/// <summary>A code that gives a package. Only the server reads these.</summary>
[Table("TBL_COUPON")]
public sealed class CouponData
{
    /// <summary>In capitals.</summary>
    [CSVFieldInfo("code", IsPrimaryKey = true)] public string Code { get; set; } = "";
    [CSVFieldInfo("package")] public int Package { get; set; }

    /// <summary>The last day, YYYYMMDD as a decimal number.</summary>
    [CSVFieldInfo("end_date")] public int EndDate { get; set; }
}
