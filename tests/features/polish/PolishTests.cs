/*
 * Asks the server for drawn options, polishing, sockets and conversions through a single thin
 * client, and checks both the replies and the items in the world. Give puts prepared items
 * straight into the bag and returns the serial that the requests name, and Held reads an item as
 * it is now. Small local functions wrap one request each, so a test reads as a row of calls. Their
 * order matters, because refusals are mostly tried against a state that an earlier call has set
 * up.
 */
using Server;
using static E_RESULT;
using static Tests.GrowthStock;
using static Tests.PolishStock;

namespace Tests.Server;

/// <summary>The server's rules for drawn options and for sockets. <see cref="GrowthTests"/> has what all operations share.</summary>
public class PolishTests : ServerTest
{
    [Fact]
    public void Options_come_at_their_shown_chances_and_only_the_last_draw_can_be_taken_back()
    {
        const int Tries = 600;
        // A draw with one lock costs 10, so this pays for all 600 with 10 to spare, and no draw
        // fails for want of cash.
        var player = Play(new() { Cash = 10 * Tries + 10 });
        var axe = Give(AncientAxe);
        Give(Ticket, 9999);
        var locked = Held(axe).pOptionIndex[0];
        // Refused are the same lock twice, a lock on 1, and three locks at once.
        Assert.DoesNotContain(SUCCESSED, new[] { Change(locked, locked), Change(1), Change(Held(axe).pOptionIndex[..3]) }.Select(reply => reply.eResult));

        // ToList makes the draws happen once and in order. Left lazy, each later use would ask the
        // server for 600 new ones.
        var draws = Enumerable.Range(0, Tries).Select(_ => Change(locked).itemMain.pOptionIndex).ToList();
        Assert.All(draws, options => Assert.Equal(locked, options[0]));
        Assert.DoesNotContain(draws.Zip(draws.Skip(1)), static pair => pair.First[1] == pair.Second[1]);
        var rows = server.Run(world => world.Tables.Rows<ItemOptionRandomData>().Where(row => row.option_random_index == 532101).ToList());
        // Shares are in parts of 10,000: 150 hits in 600 draws make 2500, and the expected share
        // may differ by 500, which is five percentage points.
        foreach (var row in rows)
            Assert.InRange(draws.Count(options => options[1] == row.option_index) * 10_000 / Tries, ShareOf(row) - 500, ShareOf(row) + 500);

        // The draw before the last is what comes back. A second rollback finds nothing more to
        // take back.
        Assert.Equal(draws[^2], RollBack().itemMain.pOptionIndex);
        Assert.NotEqual(SUCCESSED, RollBack().eResult);

        // Never twice in a row.
        long ShareOf(ItemOptionRandomData row) => Chance(row) * 10_000 / rows.Sum(Chance);

        // A row cannot follow itself, so its long-run share goes with p * (1 - p) instead of p.
        // Rates of 5000, 2500 and 2500 give shares of 4000, 3000 and 3000. The long literal keeps
        // ShareOf's further multiplication by 10,000 from overflowing.
        static long Chance(ItemOptionRandomData row) => row.ChangeRate * (10_000L - row.ChangeRate);

        SC_ChangeRandomOption Change(params uint[] locks) => player.Ask<SC_ChangeRandomOption>(new CS_ChangeRandomOption { itemSerialMain = axe, lockOptionIndexArr = locks });

        SC_ChangeRandomOptionRollback RollBack() => player.Ask<SC_ChangeRandomOptionRollback>(new CS_ChangeRandomOptionRollback { itemSerialMain = axe, isRollback = 1 });
    }

    [Fact]
    public void Polishing_keeps_its_order_and_takes_only_an_option_that_was_paid_for()
    {
        var player = Play(new());
        var (young, axe) = (Give(AncientAxe), Give(AncientAxe, 1, Polished));
        Give(Whetstone);
        // Tried before anything is offered: an unpolished axe, a socket already open, one not yet
        // earned, one past the three there are, a change in a closed socket, and a commit without
        // an offer.
        Assert.DoesNotContain(SUCCESSED, new[] { Open(young, 0), Open(axe, 0), Open(axe, 1), Open(axe, 3), Change(1).eResult, Commit(1).eResult });

        var offered = Change(0).polishOption;
        // The single whetstone went into the first change. The refused second one must leave the
        // pending offer as it was.
        Assert.Equal(FAILED_NOT_ENOUGH_MATERIAL, Change(0).eResult);
        Assert.Equal(offered, AfterKill(world => Owner(world).State<PolishOffer>().Pending?.Option));
        Assert.Equal(offered, Commit(1).polishOption);
        Assert.NotEqual(SUCCESSED, Commit(1).eResult);
        // To decline when nothing is pending still answers with the option that the axe has.
        Assert.Equal(offered, Commit(0).polishOption);

        E_RESULT Open(int serial, byte socket) => player.Ask<SC_ItemPolishOptionOpen>(new CS_ItemPolishOptionOpen { itemSerial = serial, optionIndex = socket }).eResult;

        SC_ItemPolishOptionChange Change(byte socket) => player.Ask<SC_ItemPolishOptionChange>(new CS_ItemPolishOptionChange { itemSerialMain = axe, optionIndex = socket });

        SC_ItemPolishOptionChangeCommit Commit(byte keep) => player.Ask<SC_ItemPolishOptionChangeCommit>(new CS_ItemPolishOptionChangeCommit { itemSerialMain = axe, isCommit = keep });
    }

    [Fact]
    public void A_socket_takes_one_fitting_item_which_then_serves_nowhere_else()
    {
        var player = Play(new() { Level = 30, Gold = 10_000 });
        var (axe, other, stone, ethos) = (Give(AncientAxe, 1, With(Beast)), Give(AncientAxe, 1, With(Devil)), Give(AttackStone), Give(EthosAxe));
        // The refusals below rest on this state: the stone sits in the axe's first socket, and the
        // other axe in the first socket of the ethos weapon.
        Assert.Equal((SUCCESSED, SUCCESSED), (SetStone(axe, stone, 0), Attach(other, 0)));

        var gear = server.Run(world => Owner(world).State<Outfit>().Worn().Gear);
        // The elements are evaluated from top to bottom, each as a request of its own. They try
        // used stones, taken or impossible sockets, a weapon without an attribute, and then the
        // set stone as material, the attached axe as gear and the filled ethos weapon as something
        // to spend.
        E_RESULT[] results =
        [
            SetStone(axe, stone, 1), SetStone(axe, Give(AttackStone), 0), SetStone(axe, Give(DefenceStone), 1), SetStone(axe, Give(AttackStone), 200), SetStone(other, Give(AttackStone), 0),
            Attach(axe, 0), Attach(Give(AncientAxe), 0), Attach(Give(AncientAxe, 1, With(Beast)), 1), Attach(axe, 0, forSkill: true),
            player.Ask<SC_SoulStoneCarve>(new CS_SoulStoneCarve { soulStoneMain = Give(AttackStone), materialSn = stone }).eResult,
            player.Ask<SC_CharacterEquipSet>(new CS_CharacterEquipSet { charNo = Held(axe).ownerCharNo, equipPreset = gear with { snArr = [other, .. gear.snArr[1..]] } }).eResult,
            server.Run(world => world.Get<Inventory>().CheckSpendable(Owner(world), ethos, 1)),
        ];
        Assert.DoesNotContain(SUCCESSED, results);
        Assert.Equal(ethos, AfterKill(world => Owner(world).State<Bag>().HolderOf(other)));

        E_RESULT SetStone(int item, int serial, byte socket) =>
            player.Ask<SC_ItemSoulStoneAttach>(new CS_ItemSoulStoneAttach { mainItemSe = item, soulStoneSe = serial, mainItemSoulStoneSocketIndex = socket }).result;

        E_RESULT Attach(int weapon, byte socket, bool forSkill = false) =>
            player.Ask<SC_ItemEthosAttach>(new CS_ItemEthosAttach { itemSerialMain = ethos, itemSerialMaterial = weapon, socketIndex = socket, isSetSkill = forSkill }).result;
    }

    [Theory]
    [InlineData(181600, AncientAxe, Devil, 530531, 530541)]
    [InlineData(187602, 187702, 533601u, 530533, 530543)]
    public void A_piece_with_an_attribute_is_converted_only_by_the_recipe_of_that_attribute(int top, int ancient, uint devil, int forBeast, int forDevil)
    {
        var player = Play(new() { Level = 30, Gold = 1_000_000 });
        var piece = Give(top, 1, item => With(devil)(Full(item)));
        // These are the materials of the right recipe. The wrong one is tried first, while the
        // piece still exists, and must fail because of the piece's type.
        foreach (var material in server.Run(world => world.Tables.Find<CraftData>(forDevil)!.FurtherMaterials.Where(material => material.IsItem).Select(material => material.Info).ToList()))
            Give(material.RefIndex, material.Amount);

        Assert.Equal((FAILED_WRONG_ITEM_TYPE, SUCCESSED), (Convert(forBeast), Convert(forDevil)));
        Assert.Equal(devil, server.Run(world => Owner(world).State<Bag>().StackOf(ancient).attributeOptionIndex));

        E_RESULT Convert(int recipe) => player.Ask<SC_CraftItem>(new CS_CraftItem { craftDesignIndex = recipe, count = 1, targetItemSerial = piece }).result;
    }

    /// <summary>
    /// Looks among the accounts by name and not in world.Players, so it does not need a connected
    /// player.
    /// </summary>
    private static Character Owner(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;

    private InvenItem Held(int serial) => server.Run(world => Owner(world).State<Bag>()[serial]);

    private int Give(int index, int count = 1, Func<InvenItem, InvenItem>? change = null) => server.Run(world => Put(world, index, count, change).itemSerial);
}
