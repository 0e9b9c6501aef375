using Brask;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>What a careful player sees to between two fights, as the requests that its screens send. What he can't afford is refused.</summary>
internal static class Errands
{
    private const int EnoughPotions = 30, Savings = 50_000, HighestWorthless = 2, MostFed = 5, FewSlots = 5, Relics = 7;

    /// <summary>Upgrade stones and dust.</summary>
    private static readonly uint[] Materials = [280122, 280123];

    private static readonly E_PRICE_TYPE[] Coins = [E_PRICE_TYPE.OPAL, E_PRICE_TYPE.EMERALD, E_PRICE_TYPE.GUILD_MARK, E_PRICE_TYPE.HONOR, E_PRICE_TYPE.ITEM_COIN];

    public static IEnumerable<Packet> Of(global::Server.World world, Player player) =>
        [.. Claims(world, player.Character), .. Boxes(world, player.Character), .. Trade(world, player.Character), .. Gear(world, player.Character), .. Growth(world, player.Character)];

    private static IEnumerable<Packet> Claims(global::Server.World world, Character hero)
    {
        if (world.Get<Mails>().LettersOf(hero).Where(static letter => letter.Reward.type is not (E_REWARD_TYPE.NONE or E_REWARD_TYPE.SELECT_PACKAGE)).Take(20).Select(static letter => letter.Id).ToArray() is { Length: > 0 } letters)
            yield return new CS_MailRetrieveArr { mailIds = letters };
        foreach (var (index, count) in hero.State<MissionBook>().Counts.Where(pair => pair.Value >= world.Tables.Find<MissionDataRecord>(pair.Key)!.GoalCount))
            yield return new CS_MissionComplete { missionIndex = (uint)index };
        foreach (var index in hero.State<AchievementBook>().Done)
            yield return new CS_AchieveComplete { achieveIndex = (uint)index };
        yield return new CS_AttendanceMonthCheck();
        yield return new CS_GuildAttend();
        yield return new CS_GuildAttendanceRewardReceive();
        if (hero.Balance(CurrencyType.RelicPiece) > 0)
            yield return new CS_GuildDonation { donationRelic = (int)hero.Balance(CurrencyType.RelicPiece) };
        if (world.Get<Quests>().CurrentSteps(hero).Any(static step => step.TargetType == QUEST_TARGET.KILL_PLAYER))
            yield return new CS_ChangeCharacterWarModeFlag { isWarModeFlagOn = true };
    }

    private static IEnumerable<Packet> Boxes(global::Server.World world, Character hero)
    {
        foreach (var item in hero.State<Bag>().Items)
        {
            var row = world.Tables.Find<ItemRawData>(item.dwItemIndex)!;
            if (row.SubType is E_ITEM_SUB_TYPE.USE_RANDOMBOX or E_ITEM_SUB_TYPE.USE_PET_RANDOMBOX)
                yield return new CS_FieldUseItem { itemSerial = item.itemSerial, useCount = (ushort)Math.Min(item.wStackCnt, row.MaxUseCount) };
            else if (item.itemType == E_ITEM_TYPE.PARTICLE)
                yield return new CS_ItemCombine { itemSerial = item.itemSerial, useCount = 1 };
        }
    }

    private static IEnumerable<Packet> Trade(global::Server.World world, Character hero)
    {
        var bag = hero.State<Bag>();
        if (bag.StackOf(PotionController.HPPotionIndex).wStackCnt < EnoughPotions)
            yield return new CS_ShopBuyProduct { shopProductIndex = ShopTests.Potions, orderCount = 1, charNo = hero.Number };
        foreach (var material in hero.Balance(CurrencyType.Gold) > Savings ? Materials : [])
            yield return new CS_ShopBuyProduct { shopProductIndex = material, orderCount = 1, charNo = hero.Number };
        foreach (var coin in Coins)
        {
            var budget = coin == E_PRICE_TYPE.ITEM_COIN ? 0 : hero.Balance(UtilCode.ConvertToCurrencyType(coin));
            if (world.Tables.Rows<ShopProductData>().Where(product => product.PriceType == coin && product.Price <= budget).MaxBy(static product => product.Price) is { } best)
                yield return new CS_ShopBuyProduct { shopProductIndex = (uint)best.ProductIndex, orderCount = 1, charNo = hero.Number };
        }
        if (bag.FreeSlots(InventoryOfCharacter.Bag.item) < FewSlots && world.Tables.Rows<ShopProductData>().FirstOrDefault(static product => product.RewardType == E_REWARD_TYPE.INVEN_SLOT) is { } slots)
            yield return new CS_ShopBuyCharInventorySlot { shopProductIndex = (uint)slots.ProductIndex, orderCount = 1, charNo = hero.Number };
    }

    private static IEnumerable<Packet> Gear(global::Server.World world, Character hero)
    {
        var spare = hero.State<Bag>().Items.Where(item => item.itemType == E_ITEM_TYPE.EQUIP && world.Get<Inventory>().CheckSpendable(hero, item.itemSerial, 1) == E_RESULT.SUCCESSED)
            .ToLookup(item => world.Tables.Find<ItemRawData>(item.dwItemIndex)!.grade <= HighestWorthless, static item => item.itemSerial);
        var worn = hero.State<Outfit>().Worn().Gear.snArr.Where(static serial => serial != 0).ToList();
        if (spare[true].Take(MostFed).ToArray() is { Length: > 0 } food)
            yield return new CS_ItemGrowLv { itemSerialMain = worn[0], itemSerialMaterialArr = food };
        if (spare[true].Skip(MostFed).ToArray() is { Length: > 0 } goods)
            yield return new CS_ItemListSell { itemSerialArrCnt = (ushort)goods.Length, itemSerialArr = goods };
        if (spare[false].ToArray() is { Length: > 0 } scrap)
            yield return new CS_ItemDecomposition { itemSerialVec = [.. scrap.Select(static serial => new DecompositionItem { itemSerial = serial, itemCount = 1 })] };
        foreach (var serial in worn)
        {
            yield return new CS_ItemMagicEnchant { itemSerial = serial };
            yield return new CS_ItemGrowUpgrade { targetItem = serial };
        }
    }

    private static IEnumerable<Packet> Growth(global::Server.World world, Character hero)
    {
        foreach (var slot in world.Tables.Rows<ArtifactSlotData>())
            yield return new CS_CharacterArtifactEnchant { artifactIndex = slot.ArtifactIndex, slotIndex = slot.SlotIndex };

        var (bag, relic) = (hero.State<Bag>(), hero.State<WornRunes>().Serials);
        var runes = bag.Items.Where(item => item.itemType == E_ITEM_TYPE.RUNE && !relic.Contains(item.itemSerial)).Select(static item => item.itemSerial).ToList();
        for (var slot = 0; slot < Relics && runes.Count > 0; slot++)
        {
            if (relic[slot] == 0)
                yield return new CS_RuneEquip { charNo = hero.Number, itemSerial = runes[0], relic = (int)Equipment_Rune.ToRelicPage(slot), posInRelic = (int)Equipment_Rune.ToSlot(slot) };
            else
                yield return new CS_RuneReinforce { charNo = hero.Number, itemSerial = relic[slot], numOfMaterials = 1, materialSerials = [runes[0]] };
            runes.RemoveAt(0);
        }
        foreach (var serial in relic.Where(static serial => serial != 0))
            yield return new CS_RuneUpgrade { charNo = hero.Number, itemSerial = serial };

        foreach (var sphere in world.Tables.Rows<SoulSphereSlotData>())
        {
            var next = hero.State<SphereLevels>().Slots.GetValueOrDefault(sphere.SlotIndex) + 1;
            yield return new CS_CharacterSoulSphereEnchant { soulSphereType = sphere.SphereType, soulSphereSlotIndex = sphere.SlotIndex, soulSphereSlotNextLevel = next };
        }

        var pet = bag.Items.Where(static item => item.itemType == E_ITEM_TYPE.PET).OrderByDescending(static item => item.i64Exp).FirstOrDefault().itemSerial;
        foreach (var food in bag.Items.Where(static item => item.itemType == E_ITEM_TYPE.PET_MATERIAL))
            yield return new CS_PetGrowLv { itemSerialMain = pet, itemMaterialArr = [new() { itemSerial = food.itemSerial, stackCount = food.wStackCnt }] };
        yield return new CS_ItemGrowUpgrade { targetItem = pet };

        var (pages, stones) = (hero.State<WornMoonstones>(), bag.Items.Where(static item => item.itemType == E_ITEM_TYPE.MOONSTONE).Select(static item => item.itemSerial).ToList());
        foreach (var slot in world.Tables.Rows<MoonstoneSlotData>())
        {
            if (pages.Serials.TryGetValue(slot.UniqueIndex, out var stone))
            {
                yield return new CS_MoonstoneBonusEnchant { targetItemNo = stone };
                yield return new CS_MoonstoneGrowUpgrade { targetItem = stone };
            }
            else if (stones.Find(serial => !pages.Holds(serial) && world.Get<Moonstones>().Development.Fits((int)bag[serial].dwItemIndex, slot.LimitLinkMapIndex)) is not 0 and var next)
            {
                stones.Remove(next);
                yield return new CS_MoonstoneEquip { equipSlot = new() { page = slot.Page, slotIndex = slot.SlotIndex, itemSerial = next } };
            }
        }
    }
}
