namespace Tests;

public static class FullBags
{
    private const uint RareAxe = 110120, PlainAxe = 181200;

    /// <summary>On the client alone: no bag of the server is that large.</summary>
    public static void AddThousandWeapons()
    {
        var items = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item];
        for (var i = 0; i < 1000; i++)
        {
            var item = InvenItemClient.Create(i % 2 == 0 ? RareAxe : PlainAxe, serial: 900_000 + i)!;
            item.stack_count = 1;
            items.Add(item);
        }
    }
}
