/*
 * Checks the rules for pets from two sides: requests put straight to a server, and a longer run
 * with the game client in the field. The server tests let Player1 play with the items of Keeper,
 * find serials through SerialOf and compare the replies, so later steps in a test build on what
 * earlier ones changed. PetKeeping runs under Walk.Run instead: it sends a packet, waits until the
 * client's own data shows the result, and then lets AssertInStep compare both sides.
 */
using Server;
using Tests.Server;
using static E_RESULT;
using static PetSetType;

namespace Tests;

public sealed class PetTests : ServerTest
{
    private const int Wolf = 640103, Bat = 640203, Drake = 640403, Biscuit = 640011, Meat = 640012, Stone = 640001, Claws = 641015, Vest = 641023, Egg = 640021;
    /// <summary>
    /// The number equals that of Stone and of the state row in HasSynergy, but this one is the
    /// index of a pet set, the others of an item and of a state. They can't stand in for one
    /// another.
    /// </summary>
    private const uint Hunters = 640001;

    /// <summary>
    /// A new character is built at each read, so a test can vary it using "with". The pairs are
    /// (item, count) while Reward.Of takes the count first, which is why Item2 comes before Item1.
    /// The 100,000 gold is the base of the coin check in the feeding test.
    /// </summary>
    private static GivenCharacter Keeper => new()
    {
        Level = 10,
        Gold = 100_000,
        Rewards = [.. new[] { (Wolf, 1), (Bat, 1), (Drake, 1), (Claws, 1), (Vest, 1), (Biscuit, 50), (Meat, 50), (Stone, 50), (Egg, 1) }.Select(item => Reward.Of(E_REWARD_TYPE.ITEM, item.Item2, item.Item1))],
    };

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(10, 2, 10)]
    [InlineData(29, 2, 29)]
    [InlineData(99, 3, 30)]
    public void Experience_makes_levels_up_to_the_top(long exp, int level, long kept)
    {
        // ExpAccum is the total at which a level is left: 10 ends level 1 and 30 ends level 2, so
        // 29 is still level 2. Level 3 is the top of grade 4, so 99 is cut to the 30 with which it
        // begins, and its own 60 plays no part. The rows are out of order, and one is of grade 5,
        // to show that the table sorts and separates them.
        var table = PetDataTable.Of([new() { Level = 3, Grade = 4, ExpAccum = 60 }, new() { Level = 1, Grade = 4, ExpAccum = 10 }, new() { Level = 2, Grade = 4, ExpAccum = 30 }, new() { Level = 9, Grade = 5 }]);
        Assert.Equal((level, kept), table.GetGrowth(4, exp));
    }

    [Fact]
    public void A_pet_walks_eats_wears_and_rises_and_both_sides_agree_on_its_stats() => Walk.Run(PetKeeping);

    [Fact]
    public void What_a_pet_wears_is_on_no_other_and_neither_can_be_sold()
    {
        var player = Play(Keeper);
        var (wolf, bat, claws, vest) = (SerialOf(Wolf), SerialOf(Bat), SerialOf(Claws), SerialOf(Vest));
        // The slots are checked by kind: a vest in the weapon slot and claws in the top slot are
        // refused, and so are claws in both. An unknown serial, or a vest named as the pet, counts
        // as not existing.
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Dress(wolf, vest, claws));
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Dress(wolf, claws, claws));
        Assert.Equal(FAILED_NOT_EXIST_ITEM, Dress(wolf, claws, int.MaxValue));
        Assert.Equal(FAILED_NOT_EXIST_ITEM, Dress(vest, claws, 0));
        Assert.Equal(SUCCESSED, Dress(wolf, claws, vest));
        // The claws are refused here because the wolf wears them since the step before. The bat
        // itself could wear them.
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Dress(bat, claws, 0));
        Assert.All([wolf, claws], serial => Assert.Equal(FAILED_WRONG_ITEM_TYPE, player.Ask<SC_ItemSell>(new CS_ItemSell { itemSerial = serial }).eResult));

        // Zeros in the slots take everything off. That lifts the ban on selling, so the same
        // request that has just failed for the wolf now succeeds.
        Assert.Equal(SUCCESSED, Dress(wolf, 0, 0));
        Assert.Equal(SUCCESSED, player.Ask<SC_ItemSell>(new CS_ItemSell { itemSerial = wolf }).eResult);

        E_RESULT Dress(int pet, int weapon, int top) => player.Ask<SC_PetEquipSet>(new CS_PetEquipSet { petSn = pet, equipSet = new() { snArr = [weapon, top, 0, 0, 0] } }).eResult;
    }

    [Fact]
    public void Pets_eat_only_what_they_like_and_their_owner_has()
    {
        var player = Play(Keeper);
        var (drake, biscuit, meat) = (SerialOf(Drake), SerialOf(Biscuit), SerialOf(Meat));
        Assert.Equal(FAILED_WRONG_ITEM_TYPE, Feed((meat, 1)).eResult);
        // The same stack named twice is bad input, although 30 is within the 50 held. A single
        // entry of 51 is well formed and fails for lack of material instead.
        Assert.Equal(FAILED_WRONG_INPUT1, Feed((biscuit, 30), (biscuit, 30)).eResult);
        Assert.Equal(FAILED_NOT_ENOUGH_MATERIAL, Feed((biscuit, 51)).eResult);
        Assert.Equal(FAILED_WRONG_INPUT1, Feed().eResult);

        var fed = Feed((biscuit, 2));
        // Two biscuits give 200 experience and cost 40 coins. The 48 left of 50 also show that the
        // refused meals above took nothing from the stack.
        Assert.Equal((SUCCESSED, 2, 200L, 100_000L - 40, 48), (fed.eResult, fed.lv, fed.exp, fed.remainCoin, fed.itemMaterialArr[0].remainStackCount));

        SC_PetGrowLv Feed(params (int Serial, int Count)[] foods) => player.Ask<SC_PetGrowLv>(
            new CS_PetGrowLv { itemSerialMain = drake, itemMaterialArr = [.. foods.Select(food => new ItemSnStackCount { itemSerial = food.Serial, stackCount = (ushort)food.Count })] });
    }

    [Fact]
    public void Others_see_a_pet_unless_it_is_hidden_and_it_keeps_what_it_wears()
    {
        var (player, witness) = (Play(Keeper), Play());
        // The reconnect information is taken now, since Reconnect needs it further down.
        var (pass, wolf, claws) = (player.Wait<SC_ReconnectInfo>(), SerialOf(Wolf), SerialOf(Claws));
        Show(1);
        // The level is set in the bag on the server, which spares the feeding; the upgrade that
        // follows asks for a pet at level 30. The "is var" pattern serves to name the bag inside
        // one expression.
        server.Run(world => world.Accounts.FindCharacter("Player1")!.State<Bag>() is var bag ? bag.Update(bag[wolf] with { nLv = 30 }) : default);
        Assert.Equal(SUCCESSED, player.Ask<SC_ItemGrowUpgrade>(new CS_ItemGrowUpgrade { targetItem = wolf }).result);
        Show(0);
        witness.CatchUp();
        // Three notices are expected: the wolf when it is shown, its next grade when it rises, and
        // index 0 when it is hidden. So the upgrade tells the others by itself, without another
        // request to show the pet.
        Assert.Equal([(uint)Wolf, Wolf + 1, 0], witness.TakeAll<SC_CharacterPetWalkIngSetHost>().Select(seen => seen.invenItemArr[0].dwItemIndex));

        player.Ask<SC_PetEquipSet>(new CS_PetEquipSet { petSn = wolf, equipSet = new() { snArr = [claws, 0, 0, 0, 0] } });
        // Lists received so far are thrown away, so that the Wait below can be answered only by
        // one that comes with the reconnection.
        player.TakeAll<SC_PetEquipInfoList>();
        Reconnect(player, pass);
        var pet = Assert.Single(player.Wait<SC_PetEquipInfoList>().petEquipInfoList);
        Assert.Equal((wolf, claws), (pet.petSn, pet.petEquipSet.snArr[0]));

        void Show(byte visible) => Assert.Equal(SUCCESSED, player.Ask<SC_CharacterPetWalkIngSet>(
            new CS_CharacterPetWalkIngSet { charNo = server.Run(world => world.Accounts.FindCharacter("Player1")!.Number), petPreset = new() { snArr = [wolf], visible = [visible] } }).eResult);
    }

    [Fact]
    public void Equipment_of_pets_levels_by_its_own_kind()
    {
        const int WeaponEssence = 640031, ArmorEssence = 640032;
        var player = Play(Keeper with { Rewards = [.. Keeper.Rewards, Reward.Of(E_REWARD_TYPE.ITEM, 1, WeaponEssence), Reward.Of(E_REWARD_TYPE.ITEM, 1, ArmorEssence)] });
        // The claws refuse a piece of equipment and the essence for armor, and take the one for
        // weapons. Select is lazy: the requests go out in this order while the assertion reads the
        // results.
        Assert.Equal([FAILED_WRONG_ITEM_TYPE, FAILED_WRONG_ITEM_TYPE, SUCCESSED], new[] { Vest, ArmorEssence, WeaponEssence }.Select(material =>
            player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = SerialOf(Claws), itemSerialMaterialArr = [SerialOf(material)] }).eResult));
    }

    private static void PetKeeping()
    {
        using var walk = Walk.InField(Keeper);
        var player = new GrowthWalker(walk);
        var (me, manager, marks) = (CharacterManager.instance.GetSelectedCharacterObjectData()!, PetManager.instance, IndicatorManager.PetIndicatorInformation);
        var (wolf, claws) = (Held(Wolf), Held(Claws));
        Assert.Equal((PET_SET_1, PET_SET_1, true), Set());

        PacketFlow_Item.CS_CharacterPetWalkIngSet(me, wolf, equip: true);
        walk.Await(() => me.Equipments.Pets.IsEquipped(wolf), "the walking pet");
        Assert.True(me.Equipments.Pets.IsVisible);
        player.AssertInStep();

        PacketFlow_Item.SendPetEquip(wolf.serial, claws);
        walk.Await(() => manager.IsEquipped(wolf.serial, claws), "the pet's claws");
        walk.Step(2);
        player.AssertInStep();
        Assert.True(HasSynergy());

        PacketFlow_Item.CS_PetGrowLv(wolf.serial, [new() { itemSerial = Held(Meat).serial, stackCount = 28 }]);
        walk.Await(() => wolf.level == 30, "the full pet");
        player.AssertInStep();

        PacketFlow.LockAndSend(new CS_ItemGrowUpgrade { targetItem = wolf.serial });
        walk.Await(() => GrowthWalker.Item(wolf.serial).index == Wolf + 1, "the next grade");
        player.AssertInStep();
        // Rising changes the collected stage and leaves the used one at the first, with the new
        // flag set. The player has to choose the stage, and that choice below clears the flag.
        Assert.Equal((PET_SET_2, PET_SET_1, true), Set());

        PacketFlow_Item.CS_SelectPetSetType(Hunters);
        walk.Await(() => Set() == (PET_SET_2, PET_SET_2, false), "the next stage of the set");
        player.AssertInStep();

        PacketFlow_Item.SendPetUnequip(claws);
        walk.Await(() => !manager.IsEquippedItem(claws), "the claws in the bag");
        player.AssertInStep();
        Assert.False(HasSynergy());

        // A new pet is marked until it has been looked at, or is gone.
        Assert.True(marks.IsIndicatorItem(wolf.serial, IndicatorState.New));
        // The wolf's mark has to go first, or the wait for the hatched pet would be met at once by
        // the old one and Single would find two.
        marks.ClearNewIndicator(wolf.serial);
        PacketFlow_Item.CS_FieldUseItem(Held(Egg).serial, 1, 0);
        walk.Await(() => marks.HasIndicatorItem(IndicatorState.New, (int)ePetTab.eInventory), "the mark of the new pet");
        var hatched = GrowthWalker.Store.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items.Single(item => marks.IsIndicatorItem(item.serial, IndicatorState.New));
        PacketFlow.LockAndSend(new CS_ItemSell { itemSerial = hatched.serial });
        walk.Await(() => !marks.HasIndicatorItem(IndicatorState.New, PetIndicatorInformation.AllTabs), "no mark");

        // A piece that moves stands with its new pet, in whichever order the two are reported.
        const int First = 9001, Second = 9002, Piece = 9003;
        foreach (var order in new[] { new[] { First, Second }, [Second, First] })
        {
            // These reports go straight to the client's manager with made-up serials. In the
            // second round First claims the piece while Second still holds it from the round
            // before.
            manager.UpdatePetEquipments(First, [Piece, 0, 0, 0, 0]);
            manager.UpdatePetEquipments(Second, [0, 0, 0, 0, 0]);
            // With Second reported first, both pets list the piece for a moment. The empty report
            // of First must then clear its own slot without forgetting that the piece is worn by
            // Second.
            foreach (var pet in order)
                manager.UpdatePetEquipments(pet, [pet == Second ? Piece : 0, 0, 0, 0, 0]);
            Assert.True(manager.IsEquippedItem(Piece));
            Assert.Equal((0, Piece), (manager.GetPetEquippedItemSerialAt(First, E_PET_EQUIP_SLOT.WEAPON), manager.GetPetEquippedItemSerialAt(Second, E_PET_EQUIP_SLOT.WEAPON)));
        }

        static InvenItemClient Held(int index) => GrowthWalker.Store.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items.First(item => item.index == index);

        (PetSetType, PetSetType, bool) Set() => me.PetCollectionInfo.GetPetCollectionInfo((int)Hunters) is var set ? (set.collectedSetType, set.usedSetType, set.newFlag) : default;

        bool HasSynergy() => walk.Server.Run(static world => world.Players[0].Actor!.States.Exists(state => state.Row.Index == 640001));
    }

    /// <summary>
    /// Takes the first match in the bag of Player1 and throws if there is none, so it has to be
    /// called after Play. A pet that rises changes its index, so its serial must be looked up
    /// beforehand.
    /// </summary>
    private int SerialOf(int item) => server.Run(world => world.Accounts.FindCharacter("Player1")!.State<Bag>().Items.First(held => held.dwItemIndex == item).itemSerial);
}
