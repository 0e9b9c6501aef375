using BagKind = InventoryOfCharacter.Bag;

namespace Server;

/// <summary>Items have run out, or have no row any more. They are still in the bag.</summary>
internal sealed record ItemsExpiring(Character Character, int[] Serials);

/// <summary>What a character owns: items are given, locked and sold, and some run out.</summary>
internal sealed partial class Inventory : Feature
{
    /// <summary>A piece of gear takes some 160 bytes, and a message can have 128 KB.</summary>
    private const int MostItemsInMessage = 500;

    private static readonly (E_REWARD_TYPE Reward, BagKind Bag)[] Extensions =
    [
        (E_REWARD_TYPE.INVEN_SLOT, BagKind.item), (E_REWARD_TYPE.RUNE_SLOT, BagKind.rune), (E_REWARD_TYPE.COSTUME_SLOT, BagKind.costume),
        (E_REWARD_TYPE.PET_INVEN_SLOT, BagKind.pet), (E_REWARD_TYPE.MOONSTONE_INVEN_SLOT, BagKind.Moonstone), (E_REWARD_TYPE.SOUL_ITEM_INVEN_SLOT, BagKind.soulitem),
    ];

    private ILookup<int, ItemOptionRandomData> RandomOptions => field ??= Tables.Rows<ItemOptionRandomData>().ToLookup(row => row.option_random_index);

    protected override void Register()
    {
        On<CS_ItemLock>(Lock);
        On<CS_ItemSell>(SellItem);
        On<CS_ItemCountSell>(SellPart);
        On<CS_ItemListSell>(SellList);

        Gives(E_REWARD_TYPE.ITEM, Give);
        foreach (var (type, kind) in Extensions)
            Gives(type, (receipt, reward) => Extend(receipt, reward, kind));

        When<CharacterCreated>(created => World.Grant(created.Character, E_REWARD_WHY.NONE, Reward.Of(E_REWARD_TYPE.PACKAGE, 1, Tables.Config(Keys.StarterPackage).IntValue)));

        // Before anything that names items by their serials.
        WhenInGame(SendBag, order: -2);
        When<ExpiryDue>(RemoveExpired);
        Fills<InvenCharacter>(AddSizes);
        Cheat(E_CHEAT_TYPE.ITEM_CREATE, GiveByCheat);
    }

    /// <summary>In several messages when there are many: a client merges them.</summary>
    public static void Send(Player player, E_SEND_INVEN_TYPE purpose, IEnumerable<InvenItem> items)
    {
        foreach (var records in items.Where(item => item.itemSerial != 0).Chunk(MostItemsInMessage).DefaultIfEmpty([]))
            player.Send(new SC_InvenItem { invenType = purpose, nCnt = records.Length, pInvenItem = records });
    }

    /// <summary>Tells of the items of a grant whose reply does not carry its result.</summary>
    public static void SendItems(Player player, RewardToInvenResult result)
    {
        InvenItem[] stacks = [.. result.rewardInvenItemArr.Select(stack => stack.invenItem)];
        if (stacks.Length > 0)
            player.Send(new SC_ItemUpdateSlot { rewardWhy = result.rewardWhy, charNo = result.charNo, invenItemArrCnt = stacks.Length, invenItemArr = stacks });
        if (result.rewardToMailArr.Length > 0)
            player.Send(new SC_ItemRewardMail { rewardWhy = result.rewardWhy, charNo = result.charNo, rewardToMailArr = result.rewardToMailArr });
    }

    /// <summary>Null when the character has no such item.</summary>
    public ItemRawData? RowOf(Character character, int serial) => Tables.Find<ItemRawData>(character.State<Bag>()[serial].dwItemIndex);

    /// <summary>Whether the character may give up so many of an item: it has them, unlocked, in no preset, relic, moonstone slot or socket, on no pet, and with nothing in or on it.</summary>
    public E_RESULT CheckSpendable(Character character, int serial, int count) => character.State<Bag>()[serial] switch
    {
        _ when RowOf(character, serial) is null => E_RESULT.FAILED_NOT_EXIST_ITEM,
        _ when count < 1 => E_RESULT.FAILED_WRONG_INPUT1,
        var item when count > item.wStackCnt => E_RESULT.FAILED_NOT_ENOUGH_MATERIAL,
        { isLock: true } => E_RESULT.FAILED_ITEM_IS_LOCK,
        var item when item.soulStoneSocketArr.AsSpan().ContainsAnyExcept(0) || character.State<Outfit>().Holds(serial) => E_RESULT.FAILED_WRONG_ITEM_TYPE,
        _ when character.State<WornRunes>().Holds(serial) || character.State<WornMoonstones>().Holds(serial) || character.State<PetCare>().IsInUse(serial) => E_RESULT.FAILED_WRONG_ITEM_TYPE,
        _ when character.State<Bag>() is var bag && (bag.HolderOf(serial) != 0 || bag.SocketsOf(serial).selectedSocketIdx >= 0) => E_RESULT.FAILED_WRONG_ITEM_TYPE,
        _ => E_RESULT.SUCCESSED,
    };

    /// <summary>Whether there are such items, and they all find room together. Packages must have been opened.</summary>
    public E_RESULT CheckRoom(Character character, params IEnumerable<Reward> rewards)
    {
        var (bag, slots) = (character.State<Bag>(), new Dictionary<BagKind, long>());
        foreach (var same in rewards.Where(reward => reward.type == E_REWARD_TYPE.ITEM).GroupBy(reward => reward.refIndex))
        {
            if (Tables.Find<ItemRawData>(same.Key) is not { } row)
                return E_RESULT.FAILED_NOT_EXIST_ITEM;

            var amount = same.Sum(reward => reward.amount);
            var (kind, held) = (InventoryOfCharacter.BagOf(row.Type), bag.StackOf(row.Index).wStackCnt);
            if (row.MaxStack > 1 && held + amount > Math.Min(row.MaxStack, ushort.MaxValue))
                return E_RESULT.FAILED_STACK_FULL;
            if (row.MaxStack > 1 && held > 0)
                continue;

            slots[kind] = slots.GetValueOrDefault(kind) + (row.MaxStack > 1 ? 1 : amount);
            if (slots[kind] > bag.FreeSlots(kind))
                return NoSlotIn(kind);
        }
        return E_RESULT.SUCCESSED;
    }

    /// <summary>Puts a new item into the bag, whether there is room or not. Nobody is told.</summary>
    public InvenItem Create(Character character, ItemRawData row, ushort count = 1)
    {
        var (bag, serials) = (character.State<Bag>(), World.State<ItemSerials>());
        serials.Last = bag.Items.Select(item => item.itemSerial).Append(serials.Last).Max() + 1;
        bag.Items.Add(Make(row, count) with { itemSerial = serials.Last, ownerCharNo = character.Number, nEpochTimeExpire = StartExpiry(character, row) });
        return bag.Items[^1];
    }

    /// <summary>The items that a grant has just made take on the records of the pieces that they stand for.</summary>
    public RewardToInvenResult Restore(Character character, RewardToInvenResult granted, List<InvenItem> pieces)
    {
        foreach (ref var stack in granted.rewardInvenItemArr.AsSpan())
        {
            var made = stack.invenItem;
            if (pieces.FindIndex(piece => piece.dwItemIndex == made.dwItemIndex) is not (>= 0 and var position))
                continue;

            stack.invenItem = character.State<Bag>().Update(World.Get<StoredItems>().Raise(pieces[position]) with { itemSerial = made.itemSerial, ownerCharNo = made.ownerCharNo });
            pieces.RemoveAt(position);
        }
        return granted;
    }

    /// <summary>The record of a new item that belongs to nobody yet.</summary>
    public InvenItem Make(ItemRawData row, ushort count) =>
        new() { itemType = row.Type, dwItemIndex = (uint)row.Index, wStackCnt = count, nLv = row.Type == E_ITEM_TYPE.MOONSTONE ? 0 : 1, pOptionIndex = RollOptions(row) };

    /// <summary>Draws each slot that is not kept. No option comes twice, as a lock names it by its index.</summary>
    /// <param name="former">By slot: each comes again only where nothing else can.</param>
    public uint[] RollOptions(ItemRawData row, uint[]? kept = null, uint[]? former = null)
    {
        if (row.Type == E_ITEM_TYPE.RUNE)
            return World.Get<RuneGrowth>().RollOptions(row, kept);
        if (row.Type == E_ITEM_TYPE.MOONSTONE)
            return World.Get<Moonstones>().RollOptions(row);

        int[] groups =
        [
            row.ref_option_random_index_1, row.ref_option_random_index_2, row.ref_option_random_index_3,
            row.ref_option_random_index_4, row.ref_option_random_index_5, row.ref_option_random_index_6,
        ];
        return DrawOptions(groups, kept, former);
    }

    /// <summary>The record with the options that its level has opened. One that was drawn once stays.</summary>
    public InvenItem OpenOptions(InvenItem item)
    {
        int[] groups =
        [
            .. from row in Tables.Rows<ItemOptionOpenData>()
               where row.itemIndex == item.dwItemIndex
               orderby row.openLevel
               from opened in row.Groups
               where opened != 0
               select row.openLevel <= item.nLv ? opened : 0,
        ];
        if (groups.Length == 0)
            return item;

        System.Array.Resize(ref groups, InvenItem.LevelOptionCount);
        return item with { lvOptionIndex = DrawOptions(groups, item.lvOptionIndex) };
    }

    private static void SendBag(Player player)
    {
        Send(player, E_SEND_INVEN_TYPE.CHARACTER, player.Character.State<Bag>().Items);
        SendExpired(player);
    }

    private static void SendExpired(Player player)
    {
        var expired = player.Character.State<Bag>().Expired;
        if (expired.Count > 0)
            player.Send(new SC_ExpiredItems { expiredItems = [.. expired] });
        expired.Clear();
    }

    /// <summary>An option from each group; none from group 0.</summary>
    private uint[] DrawOptions(int[] groups, uint[]? kept, uint[]? former = null)
    {
        uint[] options = [.. kept ?? new uint[groups.Length]];
        foreach (var (slot, group) in groups.Index().Where(slot => options[slot.Index] == 0))
        {
            var free = RandomOptions[group].Where(option => !options.Contains((uint)option.option_index)).ToArray();
            var other = free.Where(option => option.option_index != former?[slot]).ToArray();
            options[slot] = (uint)(World.Random.Draw(other.Length > 0 ? other : free, static option => option.ChangeRate)?.option_index ?? 0);
        }
        return options;
    }

    private static void AddSizes(Character character, ref InvenCharacter record)
    {
        var bag = character.State<Bag>();
        (record.invenItemSize, record.runeInvenSize, record.costumeInvenSize) = (bag.SizeOf(BagKind.item), bag.SizeOf(BagKind.rune), bag.SizeOf(BagKind.costume));
        (record.petInvenSize, record.moonstoneInvenSize, record.soulItemInvenSize) = (bag.SizeOf(BagKind.pet), bag.SizeOf(BagKind.Moonstone), bag.SizeOf(BagKind.soulitem));
    }

    private static void Extend(Receipt receipt, Reward reward, BagKind kind)
    {
        var extra = receipt.Character.State<Bag>().ExtraSlots;
        extra[kind] = (int)Math.Min(extra.GetValueOrDefault(kind) + reward.amount, InvenItemInformation.MAX_ITEM_INVEN_SIZE);
        receipt.Others.Add(reward);
    }

    private static E_RESULT NoSlotIn(BagKind kind) => kind switch
    {
        BagKind.rune => E_RESULT.FAILED_NOT_ENOUGH_RUNE_INVEN_SLOT,
        BagKind.costume => E_RESULT.FAILED_NOT_ENOUGH_COSTUME_INVEN_SLOT,
        BagKind.pet => E_RESULT.FAILED_NOT_ENOUGH_PET_INVEN_SLOT,
        _ => E_RESULT.FAILED_NOT_ENOUGH_ITEM_INVEN_SLOT,
    };

    /// <summary>A stack that grows twice in one grant is listed once.</summary>
    private static void Note(Receipt receipt, InvenItem item, ushort added)
    {
        var earlier = receipt.Stacks.Find(stack => stack.invenItem.itemSerial == item.itemSerial).addStackCount;
        receipt.Stacks.RemoveAll(stack => stack.invenItem.itemSerial == item.itemSerial);
        receipt.Stacks.Add(new RewardInvenItem { invenItem = item, addStackCount = (ushort)(earlier + added) });
    }

    private static void Lock(Player player, CS_ItemLock request)
    {
        var bag = player.Character.State<Bag>();
        var isOwn = bag[request.itemSerial].itemSerial != 0;
        if (isOwn)
            bag.Update(bag[request.itemSerial] with { isLock = request.isLock });
        player.Send(new SC_ItemLock { result = isOwn ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NOT_EXIST_ITEM, itemSerial = request.itemSerial, isLock = request.isLock });
    }

    /// <summary>What does not fit whole goes whole to the mailbox, but for what a quest collects.</summary>
    private void Give(Receipt receipt, Reward reward)
    {
        var (character, bag) = (receipt.Character, receipt.Character.State<Bag>());
        var row = Tables.Find<ItemRawData>(reward.refIndex) ?? throw new InvalidDataException($"There is no item {reward.refIndex}.");
        if (CheckRoom(character, reward) is var room && room != E_RESULT.SUCCESSED && (room == E_RESULT.FAILED_STACK_FULL || !IsCollected(character, row)))
        {
            World.Get<Mails>().Forward(receipt, reward);
            return;
        }

        var amount = (ushort)reward.amount;
        if (row.MaxStack > 1)
        {
            var stack = bag.StackOf(row.Index);
            Note(receipt, stack.itemSerial == 0 ? Create(character, row, amount) : bag.Update(stack with { wStackCnt = (ushort)(stack.wStackCnt + amount) }), amount);
            receipt.Items.Add(reward);
        }
        else
        {
            for (var piece = 0; piece < amount; piece++)
                Note(receipt, Create(character, row), 1);
            receipt.Items.AddRange(Enumerable.Repeat(reward with { amount = 1 }, amount));
        }
        if (!receipt.IsReturn)
            World.Raise(new Deed(character, DeedKind.GotItem, row.Index, amount));
    }

    /// <summary>A quest asks for it. In the mailbox it would not count, and automatic play would look for it for ever.</summary>
    private bool IsCollected(Character character, ItemRawData row) =>
        World.Get<Quests>().CurrentSteps(character).Any(step => step.TargetType == QUEST_TARGET.GET_ITEM && step.Targets.Contains(row.Index));

    /// <summary>The table gives an item's lifetime in minutes.</summary>
    private int StartExpiry(Character character, ItemRawData row)
    {
        if (row.eExpireItemType != E_ITEM_EXPIRE_TIME_TYPE.ADD_REAL_TIME)
            return 0;
        var end = Clock.Now.AddMinutes(row.ExpireTimeValue);
        World.At(end, new ExpiryDue(character.Number));
        return ServerClock.ToEpoch(end);
    }

    private void RemoveExpired(ExpiryDue due)
    {
        if (World.Accounts.FindCharacter(due.Character) is not { } character)
            return;

        var bag = character.State<Bag>();
        int[] expired = [.. bag.Items.Where(item => item.nEpochTimeExpire > 0 && item.nEpochTimeExpire <= Clock.Epoch).Select(item => item.itemSerial)];
        if (expired.Length == 0)
            return;
        World.Raise(new ItemsExpiring(character, expired));
        bag.Items.RemoveAll(item => expired.Contains(item.itemSerial));
        bag.Expired.AddRange(expired);
        if (World.PlayerOf(character) is { } player)
            SendExpired(player);
    }

    /// <summary>The item's index, and a count if it is not 1.</summary>
    private bool GiveByCheat(Player player, string[] arguments)
    {
        if (arguments is not [var index, ..] || Tables.Find<ItemRawData>(index.ToInt32()) is not { } row
            || !ushort.TryParse(arguments.ElementAtOrDefault(1) ?? "1", out var count))
            return false;
        SendItems(player, World.Grant(player.Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.ITEM, count, row.Index)));
        return true;
    }

    private sealed record ExpiryDue(long Character);

    /// <summary>No two items on the server have the same serial.</summary>
    private sealed class ItemSerials
    {
        public int Last { get; set; }
    }
}
