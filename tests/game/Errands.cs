/*
 * Turns the state of a hero's bag, purse and gear into the requests that he would send between two
 * fights. Of collects them in a fixed order, from claims and boxes through trade and crafts to
 * gear and pets, and only returns them; sending is up to the caller. The requests are worked out
 * from what he holds at that time, so one doesn't count on what another will bring. Within a
 * method, lists of spare items shrink as items are given away, so that one piece isn't promised
 * twice. Feeding runs the gear step alone and keeps only its feeding requests.
 */
using Brask;
using Brask.DataTypes;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>What a careful player sees to between two fights, as the requests that its screens send. What he can't afford is refused.</summary>
internal sealed class Errands
{
    /// <summary>
    /// He buys potions below EnoughPotions, and materials only with more gold than Savings. Gear up
    /// to grade HighestWorthless is sold, better gear is taken apart. Below FewSlots free places he
    /// buys room in the bag, and Supply is the stack at which he has plenty of an item.
    /// </summary>
    private const int EnoughPotions = 30, Savings = 50_000, HighestWorthless = 2, FewSlots = 5, Supply = 20;

    /// <summary>Upgrade stones, dust and biscuits for pets.</summary>
    private static readonly (int Item, uint Product)[] Materials = [(520001, 280122), (520002, 280123), (640011, 640012)];

    /// <summary>
    /// Each of these is spent by itself, on at most one product per round.
    /// </summary>
    private static readonly E_PRICE_TYPE[] Coins = [E_PRICE_TYPE.CASH, E_PRICE_TYPE.OPAL, E_PRICE_TYPE.EMERALD, E_PRICE_TYPE.GUILD_MARK, E_PRICE_TYPE.HONOR, E_PRICE_TYPE.ITEM_COIN];

    private readonly global::Server.World world;
    private readonly Player player;
    private readonly Character hero;
    private readonly Bag bag;

    private Errands(global::Server.World world, Player player)
    {
        (this.world, this.player, hero) = (world, player, player.Character);
        bag = hero.State<Bag>();
    }

    public static List<Packet> Of(global::Server.World world, Player player)
    {
        var errands = new Errands(world, player);
        // The spread runs all the iterators to their end here, so the list is complete before the
        // caller handles its first request.
        return [.. errands.Claims(), .. errands.Boxes(), .. errands.Trade(), .. errands.Market(), .. errands.Crafts(), .. errands.Gear(), .. errands.Growth(), .. errands.Soul(), .. errands.Pets()];
    }

    /// <summary>What he wears is fed with whatever else he has found.</summary>
    public static List<CS_ItemGrowLv> Feeding(global::Server.World world, Player player) => [.. new Errands(world, player).Gear().OfType<CS_ItemGrowLv>()];

    /// <summary>A quest of his asks for players of the other realm.</summary>
    public static bool WantsWar(global::Server.World world, Character hero) => world.Get<Quests>().CurrentSteps(hero).Any(static step => step.TargetType == QUEST_TARGET.KILL_PLAYER);

    /// <summary>Siege points, for a guild of his realm that is about to fight for a castle.</summary>
    public static CS_GuildSiegeWarPointDonation? Support(global::Server.World world, Character hero) => hero.Balance(CurrencyType.SiegeWarPoint) is > 0 and var points
        && world.Get<Guilds>().All().Find(guild => guild.Record.Realm == hero.Realm && world.Get<Castles>().ConcernOf(guild) != 0) is { } fighters
            ? new() { guildNo = fighters.Number, donationSiegeWarPoint = (int)points }
            : null;

    /// <summary>
    /// Every item in the bag needs a row in the table; the callers read it without a check.
    /// </summary>
    private ItemRawData RowOf(InvenItem item) => world.Tables.Find<ItemRawData>(item.dwItemIndex)!;

    private GrowthItem Describe(InvenItem item) => new(item, RowOf(item));

    /// <summary>Those of a type that are not in use.</summary>
    private List<GrowthItem> Spare(params E_ITEM_TYPE[] types) =>
        [.. bag.Items.Where(item => types.Contains(item.itemType) && world.Get<Inventory>().CheckSpendable(hero, item.itemSerial, 1) == E_RESULT.SUCCESSED).Select(Describe)];

    private int Held(int item) => bag.StackOf(item).wStackCnt;

    /// <summary>
    /// The purse a price is paid from. For ITEM_COIN it is a stack in the bag, whose item number
    /// stands in PriceSubType; the other types are balances of the hero.
    /// </summary>
    private long BudgetFor(ShopProductData product) =>
        product.PriceType == E_PRICE_TYPE.CASH ? hero.Balance(CurrencyType.CharacterCash) : product.PriceType == E_PRICE_TYPE.ITEM_COIN ? Held(product.PriceSubType) : hero.Balance(UtilCode.ConvertToCurrencyType(product.PriceType));

    /// <summary>
    /// Only items can be plenty. Other rewards stay wanted however often he has bought them.
    /// </summary>
    private bool HasPlentyOf(ShopProductData product) => product.RewardType == E_REWARD_TYPE.ITEM && Held(product.RewardRefIndex) >= Supply;

    private CS_ShopBuyProduct Buy(uint product) => new() { shopProductIndex = product, orderCount = 1, charNo = hero.Number };

    private IEnumerable<Packet> Claims()
    {
        // Letters without a reward, or with a package to select from, stay in the box. The others
        // are fetched up to 20 at a time, so 45 letters take three rounds.
        if (world.Get<Mails>().LettersOf(hero).Where(static letter => letter.Reward.type is not (E_REWARD_TYPE.NONE or E_REWARD_TYPE.SELECT_PACKAGE)).Take(20).Select(static letter => letter.Id).ToArray() is { Length: > 0 } letters)
            yield return new CS_MailRetrieveArr { mailIds = letters };
        // Only missions whose count has reached the goal of their row.
        foreach (var (index, count) in hero.State<MissionBook>().Counts.Where(pair => pair.Value >= world.Tables.Find<MissionDataRecord>(pair.Key)!.GoalCount))
            yield return new CS_MissionComplete { missionIndex = (uint)index };
        foreach (var index in hero.State<AchievementBook>().Done)
            yield return new CS_AchieveComplete { achieveIndex = (uint)index };
        // These three are asked for in every round, without a look at whether they are due.
        yield return new CS_AttendanceMonthCheck();
        yield return new CS_GuildAttend();
        yield return new CS_GuildAttendanceRewardReceive();
        if (hero.Balance(CurrencyType.RelicPiece) > 0)
            yield return new CS_GuildDonation { donationRelic = (int)hero.Balance(CurrencyType.RelicPiece) };
        // Only ever switched on here, and only while a current quest step asks for it.
        if (WantsWar(world, hero))
            yield return new CS_ChangeCharacterWarModeFlag { isWarModeFlagOn = true };
    }

    private IEnumerable<Packet> Boxes()
    {
        foreach (var item in bag.Items)
        {
            // The branches exclude each other, so a stack gives one request at most. A buff is
            // used only if no state with its number is on the hero; without an actor in the world
            // the comparison with false fails, and the item is kept.
            var row = RowOf(item);
            // Boxes are opened up to the limit of their row: of 50 with a limit of 10, ten now and
            // the rest in later rounds. Particles below go in whole sets instead: 45 of them at 20
            // a set give 45 / 20 * 20 = 40, and 5 remain.
            if (row.SubType is E_ITEM_SUB_TYPE.USE_RANDOMBOX or E_ITEM_SUB_TYPE.USE_PET_RANDOMBOX)
                yield return new CS_FieldUseItem { itemSerial = item.itemSerial, useCount = (ushort)Math.Min(item.wStackCnt, row.MaxUseCount) };
            else if (row.SubType == E_ITEM_SUB_TYPE.USE_STATE_BUFF && player.Actor?.States.Exists(state => $"{state.Row.Index}" == row.SubTypeRefValue) == false)
                yield return new CS_FieldUseItem { itemSerial = item.itemSerial, useCount = 1 };
            else if (row.SubType == E_ITEM_SUB_TYPE.SEALED_ITEM)
                yield return new CS_SealedItemOpenMulti { useItemVec = [new() { itemSerial = item.itemSerial, useCount = item.wStackCnt }] };
            else if (item.itemType == E_ITEM_TYPE.PARTICLE && item.wStackCnt >= row.UseParticleNum)
                yield return new CS_ItemCombine { itemSerial = item.itemSerial, useCount = (ushort)(item.wStackCnt / row.UseParticleNum * row.UseParticleNum) };
        }
    }

    private IEnumerable<Packet> Trade()
    {
        if (Held(PotionController.HPPotionIndex) < EnoughPotions)
            yield return Buy(ShopTests.Potions);
        foreach (var (item, product) in Materials)
        {
            if (hero.Balance(CurrencyType.Gold) > Savings && Held(item) < Supply)
                yield return Buy(product);
        }
        foreach (var coin in Coins)
        {
            // Takes one of the affordable products by the clock, so that each gets its turn as
            // time goes on: at Epoch 7260 with 5 wanted, 121 % 5 picks index 1. An empty list must
            // not come this far, as the remainder would divide by zero.
            if (world.Tables.Rows<ShopProductData>().Where(product => product.PriceType == coin && product.Price <= BudgetFor(product) && !HasPlentyOf(product)).ToList() is { Count: > 0 } wanted)
                yield return Buy((uint)wanted[world.Clock.Epoch / 60 % wanted.Count].ProductIndex);
        }
        if (bag.FreeSlots(InventoryOfCharacter.Bag.item) < FewSlots && world.Tables.Rows<ShopProductData>().FirstOrDefault(static product => product.RewardType == E_REWARD_TYPE.INVEN_SLOT) is { } slots)
            yield return new CS_ShopBuyCharInventorySlot { shopProductIndex = (uint)slots.ProductIndex, orderCount = 1, charNo = hero.Number };
    }

    /// <summary>Sells what he has plenty of, and buys gear for it.</summary>
    private IEnumerable<Packet> Market()
    {
        // One copy serves for his sold wares, for his running offers and for the search for gear.
        var listings = world.State<MarketListings>().ById.Values.ToList();
        foreach (var sold in listings.Where(listing => listing.charNo == hero.Number && listing.state == E_MARKET_STATE.SOLD))
            yield return new CS_MarketIncomeGet { marketId = sold.marketId };
        // Of several rows for one item the first sets count and price.
        foreach (var offer in world.Tables.Rows<MarketStockData>().DistinctBy(static offer => offer.ItemIndex))
        {
            // He sells only what leaves him a full supply: for a count of 10 he needs 30. While a
            // listing of his for that item exists, in whatever state, he makes no second one.
            if (Held(offer.ItemIndex) >= Supply + offer.Count && !listings.Exists(listing => listing.charNo == hero.Number && listing.invenItem.dwItemIndex == offer.ItemIndex))
                yield return new CS_MarketSell { itemSerial = bag.StackOf(offer.ItemIndex).itemSerial, sellCount = (short)offer.Count, piecePrice = offer.PiecePrice };
        }
        // The dearest piece of equipment that his sapphires can pay, from somebody else. Price
        // stands for quality here.
        if (listings.Where(listing => listing.state == E_MARKET_STATE.ON_SALE && listing.charNo != hero.Number && listing.invenItem.itemType == E_ITEM_TYPE.EQUIP
            && listing.piecePrice <= hero.Balance(CurrencyType.Sapphire)).OrderByDescending(static listing => listing.piecePrice).FirstOrDefault() is { marketId: > 0 } best)
            yield return new CS_MarketBuy { marketId = best.marketId };
    }

    /// <summary>What he is short of, and better gear from what he has found.</summary>
    private IEnumerable<Packet> Crafts()
    {
        var gear = Spare(E_ITEM_TYPE.EQUIP);
        // A recipe that is already running is left out. Of the further materials only items are
        // compared with the bag; others are not looked at.
        foreach (var recipe in world.Tables.Rows<CraftData>().Where(recipe => !hero.State<Workshop>().Running.ContainsKey(recipe.Index)
            && recipe.FurtherMaterials.All(material => material.Info.Type != E_REWARD_TYPE.ITEM || Held(material.Info.RefIndex) >= material.Info.Amount)))
        {
            // Ordinary recipes are made while he is short of their product. A conversion needs a
            // certain spare piece instead: the item that its first material stands for, at the
            // least level that the recipe asks.
            if (!recipe.IsConversion && Held(ProductOf(recipe.RewardInfo)) < Supply)
                yield return new CS_CraftItem { craftDesignIndex = recipe.Index, count = 1 };
            else if (recipe.CraftType == CraftTabType.Convert && gear.Find(item => item.Index == ProductOf(recipe.Materials[0].Info) && item.Level >= recipe.LevelMin) is { Serial: > 0 } piece)
                yield return new CS_CraftItem { craftDesignIndex = recipe.Index, count = 1, targetItemSerial = piece.Serial };
        }
    }

    /// <summary>
    /// The item that a reward comes to for this hero. Single throws if it opens to nothing or to
    /// several things, so it suits only rewards of exactly one item.
    /// </summary>
    private int ProductOf(RewardInformation info) => (int)world.Get<Packages>().Open(hero, Reward.Of(info.Type, 1, info.RefIndex)).Single().refIndex;

    /// <summary>What he wears eats what he has found, up to the next grade. The rest is sold, or taken apart for dust.</summary>
    private IEnumerable<Packet> Gear()
    {
        // What is for a higher level he keeps.
        var spare = Spare(E_ITEM_TYPE.EQUIP, E_ITEM_TYPE.ESSENCE).FindAll(item => RowOf(bag[item.Serial]).limitLv <= hero.Level);
        // Serial 0 is an empty place and has no item to describe.
        foreach (var worn in hero.State<Outfit>().Worn().Gear.snArr.Where(static serial => serial != 0).Select(serial => Describe(bag[serial])))
        {
            // A piece at its highest level eats nothing. Food must not be of a higher grade than
            // the eater and must bring experience. Only stacks of one will do, since the request
            // names serials without counts.
            var food = worn.Level == worn.MaxLevel ? [] : spare.Where(item => item.Grade <= worn.Grade && GrowthRules.FeedsLevel(worn, item) && GrowthRules.Loaded.ValueOf(worn, item).Exp > 0
                && bag[item.Serial].wStackCnt == 1).Take(GrowthRules.MostMaterials).ToList();
            // Taken out at once, or the next worn piece would be offered the same food and the
            // sale below would include it.
            spare.RemoveAll(food.Contains);
            if (food.Count > 0)
                yield return new CS_ItemGrowLv { itemSerialMain = worn.Serial, itemSerialMaterialArr = [.. food.Select(static item => item.Serial)] };
            yield return new CS_ItemMagicEnchant { itemSerial = worn.Serial };
            yield return new CS_ItemGrowUpgrade { targetItem = worn.Serial };
            // Random options are rolled again only from a surplus, with at least 21 of this item
            // in the bag.
            if (Held(530001) > Supply && worn.HasRandomOption)
                yield return new CS_ChangeRandomOption { itemSerialMain = worn.Serial };
        }

        // Splits what nobody has eaten, together with spare soulstones: true holds grades up to 2
        // for sale, false the better ones for taking apart. Essences are left in the bag. A key
        // without entries gives an empty sequence, so both sides can be read without a check.
        var rest = spare.Where(static item => item.Type == E_ITEM_TYPE.EQUIP).Concat(Spare(E_ITEM_TYPE.SOULSTONE)).ToLookup(static item => item.Grade <= HighestWorthless, static item => item.Serial);
        if (rest[true].ToArray() is { Length: > 0 } goods)
            yield return new CS_ItemListSell { itemSerialArrCnt = (ushort)goods.Length, itemSerialArr = goods };
        if (rest[false].ToArray() is { Length: > 0 } scrap)
            yield return new CS_ItemDecomposition { itemSerialVec = [.. scrap.Select(serial => new DecompositionItem { itemSerial = serial, itemCount = bag[serial].wStackCnt })] };
    }

    private IEnumerable<Packet> Growth()
    {
        foreach (var slot in world.Tables.Rows<ArtifactSlotData>())
            yield return new CS_CharacterArtifactEnchant { artifactIndex = slot.ArtifactIndex, slotIndex = slot.SlotIndex };

        var runes = Spare(E_ITEM_TYPE.RUNE);
        // The position in the list is the number of the slot, and serial 0 means that it is empty.
        foreach (var (slot, serial) in hero.State<WornRunes>().Serials.Index())
        {
            var (page, place) = (Equipment_Rune.ToRelicPage(slot), Equipment_Rune.ToSlot(slot));
            var relic = world.Get<Relics>().Table.GetRelic((int)page);
            // For a filled slot any spare rune will do, as it is only material. For an empty one
            // it has to suit the relic's grade, the hero's level and the place. Without a relic
            // the comparison with null is false, so the slot stays empty.
            var next = runes.Find(rune => serial != 0 || (rune.Grade <= relic?.MaxRuneGrade && hero.Level >= relic.LimitLevel && relic.GetEquipableSlots(rune.SubType, hero.Level).Contains(place)));
            if (next.Serial != 0)
                yield return serial == 0 ? new CS_RuneEquip { charNo = hero.Number, itemSerial = next.Serial, relic = (int)page, posInRelic = (int)place }
                    : new CS_RuneReinforce { charNo = hero.Number, itemSerial = serial, numOfMaterials = 1, materialSerials = [next.Serial] };
            // One rune serves one slot only. After a search without a hit there is nothing to
            // remove, and the list stays as it is.
            runes.Remove(next);
            // Only for a rune that was in place before; one put on just now waits for the next
            // round.
            if (serial != 0)
                yield return new CS_RuneUpgrade { charNo = hero.Number, itemSerial = serial };
        }

        var (pages, stones) = (hero.State<WornMoonstones>(), Spare(E_ITEM_TYPE.MOONSTONE));
        foreach (var slot in world.Tables.Rows<MoonstoneSlotData>())
        {
            if (pages.Serials.TryGetValue(slot.UniqueIndex, out var stone))
            {
                yield return new CS_MoonstoneBonusEnchant { targetItemNo = stone };
                yield return new CS_MoonstoneGrowUpgrade { targetItem = stone };
                // TryValue serves only as a test of whether this stone can feed the other.
                // Removing it within the condition keeps it from being used again for a later
                // slot.
                if (stones.Find(other => world.Get<Moonstones>().Development.TryValue(other, Describe(bag[stone]), out _, out _)) is { Serial: > 0 } food && stones.Remove(food))
                    yield return new CS_MoonstoneGrowCompletion { mainItemNo = stone, materialItemNoList = [food.Serial] };
            }
            else if (stones.Find(stone => world.Get<Moonstones>().Development.Fits(stone.Index, slot.LimitLinkMapIndex)) is { Serial: > 0 } next && stones.Remove(next))
            {
                yield return new CS_MoonstoneEquip { equipSlot = new() { page = slot.Page, slotIndex = slot.SlotIndex, itemSerial = next.Serial } };
            }
        }
    }

    private IEnumerable<Packet> Soul()
    {
        // The next class is the one that names his present class as its predecessor. At the end of
        // the line there is none, and the level isn't looked up.
        if (world.Tables.Rows<CharacterDataRecord>().FirstOrDefault(row => row.PrecedeCharacterIndex == hero.Class) is { } next && hero.Level >= world.Tables.Find<CharacterAwakenData>(next.Index)!.AwakenLevel)
            yield return new CS_CharacterAwake { awakeCharIndex = (uint)next.Index };
        foreach (var item in bag.Items.Where(static item => item.itemType == E_ITEM_TYPE.SOUL_ITEM_EQUIP))
            yield return new CS_SoulItemEnchant { itemSerial = item.itemSerial, nextEnchantLevel = item.magicEnchantLv + 1, isUseScroll = true };
        foreach (var sphere in world.Tables.Rows<SoulSphereSlotData>())
        {
            // A slot that he has never raised is missing from the list and counts as 0, so he asks
            // for level 1; from 4 he asks for 5.
            var level = hero.State<SphereLevels>().Slots.GetValueOrDefault(sphere.SlotIndex) + 1;
            yield return new CS_CharacterSoulSphereEnchant { soulSphereType = sphere.SphereType, soulSphereSlotIndex = sphere.SlotIndex, soulSphereSlotNextLevel = level };
        }
    }

    /// <summary>He cares for his best one, and dresses it.</summary>
    private IEnumerable<Packet> Pets()
    {
        // The highest grade wins, and experience decides between equal grades. Without a pet there
        // is nothing more to do.
        if (bag.Items.Where(static item => item.itemType == E_ITEM_TYPE.PET).Select(Describe).OrderByDescending(static pet => (pet.Grade, pet.Exp)).FirstOrDefault() is not { Serial: > 0 } pet)
            yield break;

        var diet = world.Tables.Find<PetInfoData>(pet.Index)!.ItemIndexList;
        // Whole stacks, one request for each, of food that this pet's row lists.
        foreach (var food in bag.Items.Where(item => item.itemType == E_ITEM_TYPE.PET_MATERIAL && diet.Contains((int)item.dwItemIndex)))
            yield return new CS_PetGrowLv { itemSerialMain = pet.Serial, itemMaterialArr = [new() { itemSerial = food.itemSerial, stackCount = food.wStackCnt }] };
        yield return new CS_ItemGrowUpgrade { targetItem = pet.Serial };

        // Worn gear is kept by slot number; a pet that has never worn any gets a row of empty
        // slots.
        var (worn, spare) = (hero.State<PetCare>().Gear.GetValueOrDefault(pet.Serial) ?? new int[(int)E_PET_EQUIP_SLOT.MAX], Spare(E_ITEM_TYPE.PET_EQUIP, E_ITEM_TYPE.PET_ESSENCE));
        // The request carries the whole set, so pieces already worn are named again to keep their
        // places. An empty slot gets the first spare piece for it, or stays 0 if there is none.
        yield return new CS_PetEquipSet
        {
            petSn = pet.Serial,
            equipSet = new() { snArr = [.. worn.Index().Select(slot => slot.Item != 0 ? slot.Item : spare.Find(piece => piece.Type == E_ITEM_TYPE.PET_EQUIP && (int)ItemDataTable.SubTypeToPetEquipSlotIndex(piece.SubType) == slot.Index).Serial)] },
        };
        // Runs over what the pet wore before this round; pieces just put on aren't fed yet.
        foreach (var piece in worn.Where(static serial => serial != 0).Select(serial => Describe(bag[serial])))
        {
            // Much as with the hero's gear, but neither the grade nor the highest level is
            // compared here.
            var food = spare.Where(item => bag[item.Serial].wStackCnt == 1 && GrowthRules.FeedsLevel(piece, item)).Take(GrowthRules.MostMaterials).ToList();
            spare.RemoveAll(food.Contains);
            if (food.Count > 0)
                yield return new CS_ItemGrowLv { itemSerialMain = piece.Serial, itemSerialMaterialArr = [.. food.Select(static item => item.Serial)] };
            yield return new CS_ItemGrowUpgrade { targetItem = piece.Serial };
        }
    }
}
