/*
 * Takes part in shop sales through two events: Check may refuse an order at Buying, and Count adds
 * to the character's purchases at Bought. Both find the package by the product's index and ignore
 * products without a row. The same counts decide which package of a group is next and are sent
 * when a character is selected.
 */
namespace Server;

internal sealed class ConditionalPurchases
{
    /// <summary>
    /// Purchase counts by PackageIndex; a package that is not in here counts as 0.
    /// </summary>
    public Dictionary<int, int> ByPackage { get; } = [];
}

/// <summary>The packages of a band of levels, which are sold in their order.</summary>
internal sealed class ConditionalPackages : Feature
{
    private IReadOnlyList<ShopConditionalPackageData> Rows => Tables.Rows<ShopConditionalPackageData>();

    protected override void Register()
    {
        When<Buying>(Check);
        When<Bought>(Count);
        Fills((Character character, ref SC_CharacterSelect reply) => reply.conditionalPackageInfo =
            [.. PurchasesOf(character).Select(bought => new ConditionalPackageInfo { conditionalPackageIndex = bought.Key, purchaseCount = bought.Value })]);

        // The client hears of it with the next selection of the character.
        Cheat(E_CHEAT_TYPE.CONDITIONAL_PACKAGE_RESET, (player, _) =>
        {
            PurchasesOf(player.Character).Clear();
            return true;
        });
    }

    private static Dictionary<int, int> PurchasesOf(Character character) => character.State<ConditionalPurchases>().ByPackage;

    private ShopConditionalPackageData? RowOf(ShopProductData product) => Rows.FirstOrDefault(row => row.ProductIndex == product.ProductIndex);

    /// <summary>
    /// The level is tested first. An order may hold only one, since each purchase can change which
    /// row of the group is next.
    /// </summary>
    private void Check(Buying buying)
    {
        if (RowOf(buying.Product) is not { } row)
            return;

        var buyer = buying.Player.Character;
        if (!row.IsForLevel(buyer.Level))
            buying.Result = E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT;
        else if (buying.Count > 1 || ShopConditionalPackageData.NextOf(Rows.Where(other => other.PackageGroup == row.PackageGroup), PurchasesOf(buyer).GetValueOrDefault) != row)
            buying.Result = E_RESULT.FAILED_SHOP_PURCHASE_LIMIT;
    }

    private void Count(Bought bought)
    {
        // The second pattern always matches; it only gives the dictionary a name.
        if (RowOf(bought.Product) is { PackageIndex: var package } && PurchasesOf(bought.Player.Character) is var purchases)
            purchases[package] = purchases.GetValueOrDefault(package) + 1;
    }
}
