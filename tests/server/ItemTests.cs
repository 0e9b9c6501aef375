/*
 * Sends item requests to a running test server through thin clients and checks the replies, the
 * state on the server and what other players are told. A test starts with Play, adding gifts from
 * With where it needs more than a new character has, and finds the characters again by the names
 * Player1 and Player2. Serial turns an item index into the serial of a stack, which Use, Combine
 * and Wear put into their requests. State is read or altered inside server.Run, server.Advance
 * moves the clock past cooldowns and expiries, and Restart shows what was really stored.
 */
using Brask;
using Brask.DataTypes;

namespace Tests.Server;

/// <summary>The item store, as conversations.</summary>
public sealed class ItemTests : ServerTest
{
    /// <summary>
    /// These are row indices of the item table, the same for all players. Requests name a stack by
    /// its serial instead, so an index must first go through Serial.
    /// </summary>
    private const int Potion = 3000400, Hide = 180011, Box = 180021, Shard = 180031, FleetingRing = 180041, RenameTicket = 180002;
    private const int FirstAxe = 110110, RareAxe = 110120, RareBow = 110220, RareStaff = 110320, Necklace = 187101;

    /// <summary>
    /// The requests run one after another on the same two characters, and the stores are compared
    /// once at the end. One pair of snapshots therefore covers them together, but a difference does
    /// not tell which request caused it.
    /// </summary>
    [Fact]
    public void What_a_player_may_not_give_up_is_refused_and_changes_nothing()
    {
        // Both players hold hides, so the foreign serial names a stack that exists, only not in
        // the bag of the one who asks.
        var (player, other) = (Play(With((Hide, 5), (Shard, 25), (RareBow, 1), (RareAxe, 1))), Play(With((Hide, 5))));
        var (locked, hides, foreign) = (Serial(1, Box), Serial(1, Hide), Serial(2, Hide));
        Assert.True(player.Ask<SC_ItemLock>(new CS_ItemLock { itemSerial = locked, isLock = true }).isLock);
        // Taken after the lock has been set, because the lock is itself a change to the bag and
        // would make the comparison fail.
        var before = (Snapshot(1), Snapshot(2));

        // Four serials times three ways to part with an item give the first twelve results. The
        // counts after them lie around what is held: 0 and 6 of 5 hides, then 0, 15 and 30 of 25
        // shards, where 15 is no whole number of tens and 30 is more than there is. The single
        // potion is asked for by a player who was not hurt; DrinkHurt further down lowers the
        // health first and gets the same request granted.
        E_RESULT[] results =
        [
            .. new[] { foreign, locked, Serial(1, FirstAxe), 0 }.SelectMany(serial => new[]
            {
                player.Ask<SC_ItemSell>(new CS_ItemSell { itemSerial = serial }).eResult,
                player.Ask<SC_ItemListSell>(new CS_ItemListSell { itemSerialArrCnt = 1, itemSerialArr = [serial] }).eResult,
                Use(player, serial, 1).result,
            }),
            .. new ushort[] { 0, 6, ushort.MaxValue }.Select(count => player.Ask<SC_ItemCountSell>(new CS_ItemCountSell { itemSerial = hides, itemSellCount = count }).eResult),
            .. new ushort[] { 0, 15, 30 }.Select(count => Combine(player, count).result),
            Use(player, hides, 1).result,
            Use(player, Serial(1, Potion), 0).result,
            Use(player, Serial(1, Potion), 1).result,
            player.Ask<SC_SealedItemOpenMulti>(new CS_SealedItemOpenMulti { useItemVec = [new() { itemSerial = hides, useCount = -1 }] }).result,
            player.Ask<SC_ItemLock>(new CS_ItemLock { itemSerial = foreign, isLock = true }).result,
            Wear(player, E_CHARACTER_EQUIP_SLOT.WEAPON, Serial(2, FirstAxe)).eResult,
            Wear(player, E_CHARACTER_EQUIP_SLOT.WEAPON, Serial(1, RareBow)).eResult,
            Wear(player, E_CHARACTER_EQUIP_SLOT.WEAPON, Serial(1, RareAxe)).eResult,
            Wear(player, E_CHARACTER_EQUIP_SLOT.HEAD, Serial(1, Necklace)).eResult,
        ];

        Assert.DoesNotContain(E_RESULT.SUCCESSED, results);
        Assert.Equal(before, (Snapshot(1), Snapshot(2)));
        // A granted change of equipment is shown to others by this message, as the ring test below
        // relies on, so a refused one must leave the other client without it.
        Assert.Empty(other.TakeAll<SC_CharacterEquipSetHost>());
    }

    /// <summary>
    /// The store is copied twice, once while the use of the box is being handled and once after its
    /// reply. Starting a server on the first copy must show the state before the request, and on
    /// the second the state after it, with nothing in between.
    /// </summary>
    [Fact]
    public void A_server_that_is_killed_in_the_middle_of_a_request_keeps_all_of_it_or_nothing()
    {
        var (midway, answered) = (Path.Combine(folder, "midway"), Path.Combine(folder, "answered"));
        // The feature makes the copy from within the request, which a test that only waits for
        // replies could not time.
        Restart(null, new AfterUse(() => CopyStore(midway)));
        var player = Play();
        var before = Snapshot(1);
        Assert.Equal(E_RESULT.SUCCESSED, Use(player, Serial(1, Box), 1).result);
        CopyStore(answered);
        var after = Snapshot(1);
        // Without this check the test would also pass if opening the box changed nothing that
        // Snapshot can see.
        Assert.NotEqual(before, after);

        Restart(settings => settings with { Accounts = Path.Combine(midway, "accounts.db") });
        Assert.Equal(before, Snapshot(1));
        Restart(settings => settings with { Accounts = Path.Combine(answered, "accounts.db") });
        Assert.Equal(after, Snapshot(1));

        // The files as they are at this moment are what a killed process leaves behind.
        void CopyStore(string target)
        {
            Directory.CreateDirectory(target);
            // The pattern also takes files beside the database whose names begin the same way. The
            // search does not go into subfolders, so an earlier copy is not copied again.
            // File.Copy throws if the target file exists, so a folder can be filled only once.
            foreach (var file in Directory.GetFiles(folder, "accounts.db*"))
                File.Copy(file, Path.Combine(target, Path.GetFileName(file)));
        }
    }

    [Fact]
    public void A_serial_that_is_listed_twice_is_paid_once()
    {
        var player = Play(With((Hide, 5)));
        var hides = Serial(1, Hide);
        var reply = player.Ask<SC_ItemListSell>(new CS_ItemListSell { itemSerialArrCnt = 2, itemSerialArr = [hides, hides] });
        // Five hides bring 30 coins, 6 for each. Paying for both entries would give 60, and the
        // reply must also name the serial only once.
        Assert.Equal((30, 30L, 1), (reply.soldCoin, reply.remainCoin, reply.soldItemSerialArr.Length));
    }

    [Fact]
    public void What_does_not_fit_goes_whole_to_the_mailbox_and_is_kept()
    {
        Play();
        // The expectations below are built on the number of free slots, so the test does not
        // depend on how much a new character carries.
        var free = server.Run(world => CharacterOf(world, 1).State<Bag>().FreeSlots(InventoryOfCharacter.Bag.item));
        // The order matters. One necklace too many goes to the mail without taking a slot, then
        // the next lot fills the bag exactly, so the single hide finds no place. The 2 and 3
        // potions still fit on the stack that is there, while 9999 do not.
        var result = server.Run(world => world.Grant(CharacterOf(world, 1), E_REWARD_WHY.CHEAT,
            Item(Necklace, free + 1), Item(Necklace, free), Item(Hide, 1), Item(Potion, 2), Item(Potion, 3), Item(Potion, 9999)));

        Assert.Equal([Item(Necklace, free + 1), Item(Hide, 1), Item(Potion, 9999)], result.rewardToMailArr);
        var potions = Assert.Single(result.rewardInvenItemArr, stack => stack.invenItem.dwItemIndex == Potion);
        // The two small lots of potions are reported as one stack: 2 + 3 = 5 were added to the 20
        // that were there, which makes 25.
        Assert.Equal((5, 25), (potions.addStackCount, potions.invenItem.wStackCnt));
        Restart();
        // Looks the letters up anew on each call, so calls before and after a grant see different
        // mail. The text keeps other letters out of the sums.
        List<Letter> Mailed() => server.Run(world => CharacterOf(world, 1).State<Mailbox>().Letters.FindAll(letter => letter.Text == MailText.Of(TextEnum.Mail_BagWasFull)));
        Assert.Equal(free + 1 + 1 + 9999, Mailed().Sum(letter => letter.Reward.amount));

        // More of the same gathers in one mail, and pieces that do not stack in lots of ten. An open mailbox still lists that mail.
        var listed = Mailed().Find(static letter => letter.Reward.refIndex == Hide)!.Id;
        // The bag is still full, so this lot goes to the mail as well. The twelve necklaces come
        // as separate rewards, to show that single pieces are gathered too.
        server.Run(world => world.Grant(CharacterOf(world, 1), E_REWARD_WHY.CHEAT, [Item(Hide, 3), .. Enumerable.Repeat(Item(Necklace, 1), 12)]));
        var hides = Assert.Single(Mailed(), static letter => letter.Reward.refIndex == Hide);
        Assert.Equal((listed, Item(Hide, 4)), (hides.Id, hides.Reward));
        // The 9 rounds the division up. With 20 free slots, 21 necklaces were mailed first and 12
        // later; 33 pieces need 4 letters, and (33 + 9) / 10 = 4.
        Assert.Equal((free + 1 + 12 + 9) / 10, Mailed().Count(letter => letter.Reward.refIndex == Necklace));

        // A stack need not be used up before a part of the rest can be taken.
        Assert.All(Mailed().FindAll(letter => letter.Reward.refIndex == Potion), static letter => Assert.InRange(letter.Reward.amount, 1u, 1000u));
    }

    /// <summary>
    /// Ten shards make one weapon, so 30 of the 45 give three and leave 15. Those would be enough
    /// for another, which shows that the last refusal comes from the limit and not from a lack of
    /// shards.
    /// </summary>
    [Fact]
    public void Pieces_become_a_weapon_of_the_own_class_until_the_limit_is_reached()
    {
        var player = Play(With((Shard, 45)) with { Class = E_CHARACTER_INDEX.MAGE });
        var reply = Combine(player, 30);
        Assert.Equal([RareStaff, RareStaff, RareStaff], reply.rewards.rewardInvenItemArr.Select(stack => (int)stack.invenItem.dwItemIndex));
        Assert.Equal((15, 3), (reply.remainCount, reply.itemCombineLimit.combinedCount));
        Assert.Equal(E_RESULT.FAILED_PROHIBIT, Combine(player, 10).result);
    }

    [Fact]
    public void A_potion_cannot_be_drunk_before_its_cooldown_is_over()
    {
        var player = Play();
        // Sets the health to 1 before each drink, so that a refusal can only be blamed on the
        // cooldown and not on a player who needs no potion.
        E_RESULT DrinkHurt()
        {
            server.Run(world => world.Players[0].Actor!.Health = 1);
            return Use(player, Serial(1, Potion), 1).result;
        }

        Assert.Equal([E_RESULT.SUCCESSED, E_RESULT.FAILED_PROHIBIT], [DrinkHurt(), DrinkHurt()]);
        // The length comes from the configuration table, so the test holds when the table changes.
        server.Advance(TimeSpan.FromMilliseconds(server.Run(static world => world.Tables.Config("UseHpPotionCooldownTime").IntValue)));
        Assert.Equal(E_RESULT.SUCCESSED, DrinkHurt());

        // His buttons begin anew with each map, and would offer a potion that he does not get.
        player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001, isSelectChannel = true, hostDisplayIndex = 2 });
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // No time was advanced since the last drink, so this succeeds only because entering a map
        // clears the cooldown.
        Assert.Equal(E_RESULT.SUCCESSED, DrinkHurt());
    }

    [Fact]
    public void Elixirs_put_their_states_on_and_a_ticket_pays_for_a_revival()
    {
        const int Immunity = 3000401, Strength = 180001, Ticket = 3000700, UsesOfItems = 311106;

        var player = Play(With((Strength, 1)));
        var actor = server.Run(world => world.Players[0].Actor!);
        // Read before the elixir is used, since the gain of 30 is measured against it.
        var attack = actor.GetValue(StatusData.StatusTypes.Attack);
        Assert.Equal([0, 2], [Use(player, Serial(1, Strength), 1).remainCount, Use(player, Serial(1, Immunity), 1).remainCount]);
        Assert.Equal(attack + 30, actor.GetValue(StatusData.StatusTypes.Attack));
        // Tries the states of this kind in the table one after another, because immunity has to
        // hold against the whole kind and not just one row.
        server.Run(world =>
        {
            foreach (var stun in world.Tables.Rows<StateData>().Where(static row => row.WorkType == E_STATE_WORK.UNCONTROL_ALL))
                world.Get<States>().Apply(actor, stun, actor);
        });
        Assert.False(actor.Has(E_STATE_WORK.UNCONTROL_ALL));
        player.Wait<SC_ActorStateImmune>();

        // Damage of exactly the present health is enough to kill, which the revival needs.
        server.Run(world => world.Get<Vitals>().Hurt(actor, actor, actor.Health, isShown: false));
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { pos = ResurrectPos.CURR_POS, costType = ResurrectCostType.ITEM }).result);
        var left = Assert.Single(player.Wait<SC_ItemUpdateSlot>().invenItemArr);
        Assert.Equal((Ticket, 2), ((int)left.dwItemIndex, left.wStackCnt));
        // Two elixirs and the ticket make three uses, so paying for a revival counts as using an
        // item.
        Assert.Equal(3, server.Run(static world => CharacterOf(world, 1).State<MissionBook>().Counts[UsesOfItems]));
    }

    /// <summary>
    /// The witness shows the order from outside: first the ring in its slot, then serial 0 for an
    /// empty one. The defence must fall back to the value it had before the ring was put on.
    /// </summary>
    [Fact]
    public void A_worn_item_that_runs_out_is_taken_off_before_it_goes()
    {
        var (player, witness) = (Play(With((FleetingRing, 1))), Play());
        var (ring, without) = (Serial(1, FleetingRing), player.Wait<SC_CharacterStatus>().statusData.totalDefencePoint);
        Assert.True(Wear(player, E_CHARACTER_EQUIP_SLOT.ACC_RING, ring).statusData.totalDefencePoint > without);

        server.Advance(TimeSpan.FromMinutes(31));
        Assert.Equal([ring], player.Wait<SC_ExpiredItems>().expiredItems);
        // Wear has already taken the reply to its own request, so this is the message that the
        // server sends unasked when the ring runs out.
        Assert.Equal(without, player.Wait<SC_CharacterEquipSet>().statusData.totalDefencePoint);
        Assert.Equal([ring, 0], witness.TakeAll<SC_CharacterEquipSetHost>().Select(seen => seen.invenItemArr[(int)E_CHARACTER_EQUIP_SLOT.ACC_RING].itemSerial));
    }

    [Fact]
    public void A_new_name_costs_a_ticket_and_must_be_free()
    {
        var (player, witness) = (Play(With((RenameTicket, 1))), Play());
        // Both are looked up before the first renaming, because CharacterOf searches by the name
        // Player1 and finds nothing once that has changed.
        var (number, ticket) = (server.Run(world => CharacterOf(world, 1).Number), Serial(1, RenameTicket));
        E_RESULT Rename(string name) => player.Ask<SC_CharacterNickChange>(new CS_CharacterNickChange { charNo = number, charNick = name, itemSerialMaterial = ticket }).eResult;

        // The same ticket is offered three times. The refusal of the taken name must not use it
        // up, or the second attempt would fail; the success does, so the third finds no ticket.
        Assert.Equal([E_RESULT.FAILED_ALREADY_EXIST, E_RESULT.SUCCESSED, E_RESULT.FAILED_NOT_EXIST_ITEM], [Rename("Player2"), Rename("Torgan"), Rename("Again")]);
        Assert.Equal("Torgan", witness.Wait<SC_CharacterNickChange>().charNick);
        Assert.Equal(number, server.Run(world => world.Accounts.FindCharacter("Torgan")?.Number));
    }

    /// <summary>
    /// The items only lie in the bag and are not worn. All four are reported as items of sets, but
    /// only one set counts.
    /// </summary>
    [Fact]
    public void A_returning_character_knows_which_item_sets_count()
    {
        Play(With((181401, 1), (181402, 1), (181403, 1), (181500, 1)));
        var sets = server.Run(world => world.Fill(CharacterOf(world, 1), new InvenCharacter())).charItemSet;
        Assert.Equal([180014], sets.itemSetIndexArr);
        Assert.Equal([181401, 181402, 181403, 181500], sets.itemIndexArr);
    }

    [Fact]
    public void Every_reward_of_the_tables_comes_to_things_that_exist()
    {
        Play();
        server.Run(world =>
        {
            var tables = world.Tables;
            IEnumerable<Reward> rewards =
            [
                .. tables.Rows<RewardPackageData>().Select(row => Reward.Of(row.RewardType, 1, row.RewardRefIndex)),
                .. tables.Rows<RewardRandomData>().Select(row => Reward.Of(row.RewardType, 1, row.RewardRefIndex)),
                .. tables.Rows<MonsterRawDataRecord>().Select(row => Reward.Of(row.RewardType, 1, row.RewardRefIndex)),
                .. tables.Rows<ItemRawData>().Select(row => Reward.Of(row.RewardType, 1, row.RewardRefIndex)),
            ];
            var character = CharacterOf(world, 1);
            // A reward may be a package, so it is opened first and the check is made on what comes
            // out. An item needs a row in the item table, and another type needs a giver
            // registered for it.
            Assert.All(rewards.SelectMany(reward => world.Get<Packages>().Open(character, reward)), plain =>
                Assert.True(plain.type == E_REWARD_TYPE.ITEM ? tables.Find<ItemRawData>(plain.refIndex) is not null : world.Givers.ContainsKey(plain.type), $"{plain}"));
        });
    }

    /// <summary>
    /// Compares the absolute end times after each step, so a state that was lost, started again or
    /// paused while the player was away would show up as a difference.
    /// </summary>
    [Fact]
    public void A_drink_lasts_its_time_on_other_maps_through_death_and_in_the_next_session()
    {
        const int Cup = 660111, Elixir = 180001, SecondField = 1003;
        var player = Play(With((Cup, 2), (Elixir, 1)) with { Level = 10 });
        Assert.All((int[])[Cup, Cup, Elixir], item => Assert.Equal(E_RESULT.SUCCESSED, Use(player, Serial(1, item), 1).result));
        // Buffs leaves out states without an end, and sorts the rest by row index so that two
        // readings can be compared. It reads the last player in the list, which must be the
        // session in use after the new login.
        var drunk = Buffs();

        // The second cup adds its half hour.
        var now = server.Run(static world => world.Clock.Now);
        // Rounded, because a little time can pass between the drinks and the reading of the clock.
        // Two cups of 30 minutes end after 60, the elixir after 5.
        Assert.Equal([60, 5], drunk.Select(buff => Math.Round((buff.End - now).TotalMinutes)));

        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = SecondField }).eResult);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Assert.Equal(drunk, Buffs());

        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, int.MaxValue, isShown: false));
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { costType = ResurrectCostType.NONE, pos = ResurrectPos.CAMP }).result);
        Assert.Equal(drunk, Buffs());

        player.LoseConnection(server);
        player.LogIn(server, "Player1");
        player.Enter(server.Run(static world => CharacterOf(world, 1).Number));
        Assert.Equal(drunk, Buffs());
        // One minute more than the longer of the two, so both must be over.
        server.Advance(TimeSpan.FromMinutes(61));
        Assert.Empty(Buffs());

        (int, DateTime End)[] Buffs() => server.Run(static world => world.Players[^1].Actor!.States.Where(static state => state.End != DateTime.MaxValue).Select(static state => (state.Row.Index, state.End)).Order().ToArray());
    }

    /// <summary>
    /// Reward.Of takes the count before the index, the other way round from this helper; swapping
    /// two integers would go unnoticed by the compiler.
    /// </summary>
    private static Reward Item(int index, int count) => Reward.Of(E_REWARD_TYPE.ITEM, count, index);

    private static GivenCharacter With(params (int Index, int Count)[] items) => new() { Rewards = [.. items.Select(item => Item(item.Index, item.Count))] };

    /// <summary>
    /// Searches the accounts and not the players online, so it also works right after a restart,
    /// before anyone has logged in.
    /// </summary>
    private static Character CharacterOf(global::Server.World world, int player) => world.Accounts.FindCharacter($"Player{player}")!;

    private static SC_FieldUseItem Use(ThinClient player, int serial, ushort count) => player.Ask<SC_FieldUseItem>(new CS_FieldUseItem { itemSerial = serial, useCount = count });

    /// <summary>
    /// The shards are looked up in the bag of Player1, so the client passed in must be the one who
    /// plays that character.
    /// </summary>
    private SC_ItemCombine Combine(ThinClient player, ushort pieces) => player.Ask<SC_ItemCombine>(new CS_ItemCombine { itemSerial = Serial(1, Shard), useCount = pieces });

    private int Serial(int player, int itemIndex) => server.Run(world => CharacterOf(world, player).State<Bag>().StackOf(itemIndex).itemSerial);

    /// <summary>
    /// The request carries the whole outfit, so the serials worn now are copied and only the wanted
    /// slot is replaced; an empty array would ask to take the rest off. Number and outfit are those
    /// of Player1, whichever client is passed.
    /// </summary>
    private SC_CharacterEquipSet Wear(ThinClient player, E_CHARACTER_EQUIP_SLOT slot, int serial)
    {
        var (number, serials) = server.Run(world => (CharacterOf(world, 1).Number, CharacterOf(world, 1).State<Outfit>().Worn().Gear.snArr.ToArray()));
        serials[(int)slot] = serial;
        return player.Ask<SC_CharacterEquipSet>(new CS_CharacterEquipSet { charNo = number, equipPreset = new() { snArr = serials } });
    }

    /// <summary>
    /// Text makes two states comparable by value. System.Text.Json leaves out the fields of a tuple
    /// unless its options include them; the NotEqual in the test of the killed server would fail if
    /// nothing were written.
    /// </summary>
    private string Snapshot(int player) => server.Run(world =>
    {
        var character = CharacterOf(world, player);
        return System.Text.Json.JsonSerializer.Serialize((character.State<Bag>(), character.State<Outfit>(), character.Balance(CurrencyType.Gold)), Documents.Json);
    });

    /// <summary>Acts when an item has been taken, before what it holds is given.</summary>
    private sealed class AfterUse(Action act) : Feature
    {
        protected override void Register() => When<Deed>(deed =>
        {
            // Other deeds are reported here too, and reacting to them would copy the store at the
            // wrong moment.
            if (deed.Kind == DeedKind.UsedItem)
                act();
        });
    }
}
