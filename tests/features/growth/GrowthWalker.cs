using Engine;
using Server;

namespace Tests;

/// <summary>A player in the growth window of his bag.</summary>
internal sealed class GrowthWalker(Walk walk)
{
    public static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    public static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN);

    public UI_CharacterInfo Bag => walk.Await<UI_CharacterInfo>();
    public UI_EquipDevelopment_Base Panel => Bag.ItemDev!.GetInstance(Bag.ItemDev.SelectedTab)!;

    private static (string, string) Titles =>
        (UIManager.instance.uiGameSystemTopBar.m_txtPageCurrentTitle.Text, UIManager.instance.uiGameSystemTopBar.m_txtPagePrevTitle.Text);

    /// <summary>Whoever lacks the price comes back from the shop, and still reads where he is and where the way back leads.</summary>
    public void VisitShop()
    {
        var titles = Titles;
        UIManager.instance.PageController.Open<UIPage_Shop>();
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal(titles, Titles);
    }

    public static InvenItemClient Item(int serial) => Store.GetInvenItemClient(serial)!;

    /// <summary>The digits of a label.</summary>
    public static int Number(string text) => text.Where(char.IsAsciiDigit).Aggregate(0, static (number, digit) => number * 10 + digit - '0');

    /// <summary>Puts an item into the bag on both sides, and returns its serial.</summary>
    public int Give(int index, int count = 1, Func<InvenItem, InvenItem>? change = null)
    {
        var serial = walk.Server.Run(world =>
        {
            var item = GrowthStock.Put(world, index, count, change);
            world.Players[0].Send(new SC_ItemUpdateSlot { charNo = item.ownerCharNo, invenItemArrCnt = 1, invenItemArr = [item] });
            return item.itemSerial;
        });
        walk.Step(2);
        return serial;
    }

    /// <summary>Copies of an item that nobody wants to lose: a locked one, an improved one, and one that the other preset wears.</summary>
    /// <param name="part">Of the preset; null for what no preset wears.</param>
    public int[] GiveKeepsakes(int index, Func<Preset, int[]>? part = null)
    {
        int[] keepsakes = [Give(index, change: static item => item with { isLock = true }), Give(index, change: static item => item with { nLv = 2 })];
        if (part is null)
            return keepsakes;

        var worn = Give(index);
        walk.Server.Run(world => part(world.Players[0].Character.State<Outfit>()[1]!)[^1] = worn);
        PacketFlow_Preset.Send_CS_CharacterDressAllInfo();
        walk.Await(() => PresetHandler.IsEquipedInPresets(Item(worn)));
        return [.. keepsakes, worn];
    }

    /// <summary>Clicks an item in the bag's list.</summary>
    public void Pick(int serial)
    {
        walk.Step(2);
        walk.Press(Bag.m_ListView.Owner.GetAllBelow<UI_BagSlot>().Single(slot => slot.m_Holder.ItemData?.invenItemClient?.serial == serial).Owner.GetBelow<Button>()!);
    }

    /// <summary>Opens the window by a button of the item's popup.</summary>
    public T Grow<T>(int serial, ItemGrowTypes operation) where T : UI_EquipDevelopment_Base
    {
        Pick(serial);
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonItemGrow[(int)operation]);
        return walk.Await<T>();
    }

    public T Switch<T>(ItemGrowTypes operation) where T : UI_EquipDevelopment_Base
    {
        walk.Press(Bag.ItemDev!.m_Tab.TabNodes[(int)operation]!);
        return walk.Await<T>();
    }

    public void Process() => walk.Press("GrowthButton");

    /// <summary>Presses OK in the message box, and returns what it said.</summary>
    public string Agree()
    {
        var box = walk.Await<UI_BMessageBox>();
        var text = box.TextContents;
        walk.Press(box.m_uiButtonOk);
        return text;
    }

    /// <summary>Watches the presentation and closes its popup. Both sides must then hold the same items, gold and stats.</summary>
    public void SeeResult(string picture, double cardSeconds = 0)
    {
        walk.Await(() => Panel.IsEffecting, "the presentation", seconds: 5);
        walk.Press(Key.Escape);
        if (cardSeconds > 0)
        {
            walk.StepSeconds(cardSeconds);
            walk.Keep(picture + "Cards", "covered", "lies on");
        }
        walk.Await(() => !Panel.IsEffecting, "the end of the presentation");
        walk.StepSeconds(0.5);
        walk.Keep(picture, "covered", "lies on");
        walk.Press(Key.Enter);
        AssertInStep();
        walk.Keep(picture + "After");
    }

    public void AssertInStep()
    {
        var (items, gold, stats) = walk.Server.Run(static world => world.Players[0].Character is var character
            ? (GrowthStock.Describe(character.State<Bag>().Items), character.Balance(CurrencyType.Gold), world.Get<Stats>().Of(character))
            : default);
        Assert.Equal(items, GrowthStock.Describe(Store.GetPlayerInventory().AllItems.Select(static item => item.ToInvenItem())));
        Assert.Equal(gold, Gold);

        var data = CharacterManager.instance.GetSelectedCharacterObjectData()!;
        var own = new StatusCollection();
        data.CalcStatus(own, false, false);
        Assert.Equal(stats.statArr, own.List.Select(static stat => stat.Value_Total), static (left, right) => Math.Abs(left - right) < 0.01f);
    }
}

/// <summary>Items to grow, made on the server for its first player.</summary>
internal static class GrowthStock
{
    public const int PlainAxe = 181200, RareAxe = 110120, RareTop = 110121, DuskAxe = 181400, AncientAxe = 181700, Crystal = 180013;
    public const int UpgradeStone = 520001, Dust = 520002, Scroll = 520003, SealedStone = 520004, WeaponEssence = 520141, TranscendEssence = 520201;
    public const int SunAxe = 181500;
    public const int StarlightTop = 520301, SunsetTop = 520302;

    public static InvenItem Full(InvenItem item) => item with { nLv = ItemOptionData.EquipmentMaxLevel };

    /// <summary>With the rare option of starlight, which gives a costume a frame of its own.</summary>
    public static InvenItem Blessed(InvenItem item) => Full(item) with { pOptionIndex = [520301, .. item.pOptionIndex[1..]] };

    /// <summary>At full level, with the attribute against beasts.</summary>
    public static Func<InvenItem, InvenItem> Attributed(uint level) => item => Full(item) with { attributeOptionIndex = 533100 + level };

    public static InvenItem Put(global::Server.World world, int index, int count = 1, Func<InvenItem, InvenItem>? change = null)
    {
        var character = world.Players[0].Character;
        var item = world.Get<Inventory>().Create(character, world.Tables.Find<ItemRawData>(index)!, (ushort)count);
        return character.State<Bag>().Update(world.Get<StoredItems>().Raise(change?.Invoke(item) ?? item));
    }

    public static string[] Describe(IEnumerable<InvenItem> items) =>
    [
        .. items.OrderBy(item => item.itemSerial).Select(item =>
            $"{item.itemSerial}: {item.dwItemIndex} x{item.wStackCnt} lv {item.nLv}/{item.i64Exp} +{item.magicEnchantLv} over {item.byOverLv} "
            + $"attribute {item.attributeOptionIndex}/{item.attributeExp} options {Filled(item.pOptionIndex)} "
            + $"polish {item.polishLv}/{item.polishExp} {Filled(item.polishOptionIndex)} stones {Filled(item.soulStoneSocketArr)}"),
    ];

    private static string Filled<T>(T[]? slots) where T : struct => string.Join(' ', (slots ?? []).Where(slot => !slot.Equals(default(T))));
}
