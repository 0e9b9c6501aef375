/*
 * Handles three requests that spend items from the bag: using one, opening several sealed ones
 * together, and combining pieces. Each handler checks first, then consumes the stack, and only
 * then grants the reward and reports what remains. A plain use also runs the effect registered for
 * the item's sub-type, between the check and the consumption, and that effect can still refuse.
 * Cooldowns are kept on the actor, the numbers of combinations in the character's state.
 */
namespace Server;

/// <summary>Does what an item is for, or tells why not and changes nothing. The item is taken afterwards.</summary>
internal delegate E_RESULT ItemEffect(Player player, ItemRawData item, CS_FieldUseItem request);

/// <summary>The player has been told so: time for what follows.</summary>
internal sealed record ItemUsed(Player Player, ItemRawData Item);

/// <summary>Drinking potions, opening boxes and putting pieces together.</summary>
internal sealed class ItemUses : Feature
{
    private static readonly TimeSpan ImmunityCooldown = TimeSpan.FromSeconds(10);

    /// <summary>The client counts the cooldown in its frames, which may run a little ahead.</summary>
    private static readonly TimeSpan Leeway = TimeSpan.FromSeconds(0.5);

    /// <summary>By sub-type; a feature adds those of its own items. An item without one gives its reward.</summary>
    public Dictionary<E_ITEM_SUB_TYPE, ItemEffect> Effects { get; } = [];

    private Inventory Inventory => World.Get<Inventory>();

    protected override void Register()
    {
        On<CS_FieldUseItem>(Use);
        On<CS_SealedItemOpenMulti>(OpenSealed);
        On<CS_ItemCombine>(Combine);
        WhenInGame(SendCombineCounts);

        Effects[E_ITEM_SUB_TYPE.USE_POTION_HP] = Heal;
        Effects[E_ITEM_SUB_TYPE.USE_POTION_IMMUNE] = (player, item, _) => ApplyState(player, item, ImmunityCooldown);
        // With a zero cooldown the sub-type is ready again at once, so a second buff is held back
        // only by IsOutdone.
        Effects[E_ITEM_SUB_TYPE.USE_STATE_BUFF] = (player, item, _) => ApplyState(player, item, TimeSpan.Zero);
    }

    /// <summary>
    /// The number of uses becomes the reward's amount: three boxes give one reward of amount 3, not
    /// three rewards.
    /// </summary>
    private static Reward ContentsOf(ItemRawData item, int count) => Reward.Of(item.RewardType, count, item.RewardRefIndex);

    private static void SendCombineCounts(Player player) => player.Send(new SC_ItemCombineLimit
    {
        itemCombineLimits = [.. player.Character.State<CombineCounts>().ByItem.Select(count => new ItemCombineLimit { itemIndex = (uint)count.Key, combinedCount = count.Value })],
    });

    private void Use(Player player, CS_FieldUseItem request)
    {
        var (character, serial, count) = (player.Character, request.itemSerial, request.useCount);
        // The row may be null here. It is read only after CheckUse has succeeded.
        var item = Inventory.RowOf(character, serial)!;
        var reply = new SC_FieldUseItem { itemSerial = serial, result = CheckUse(player, serial, count) };
        if (reply.result == E_RESULT.SUCCESSED)
        {
            reply.existRewards = item.RewardType != E_REWARD_TYPE.NONE;
            // The effect's own answer decides, even when there is a reward as well. Without an
            // effect the left side is null, and the use succeeds only if there is a reward.
            reply.result = Effects.GetValueOrDefault(item.SubType)?.Invoke(player, item, request) ?? (reply.existRewards ? E_RESULT.SUCCESSED : E_RESULT.FAILED);
        }
        if (reply.result == E_RESULT.SUCCESSED)
        {
            // Taken only after the effect has succeeded, so a refused potion stays in the bag.
            Consume(character, serial, count);
            reply.rewards = World.Grant(character, E_REWARD_WHY.RANDOMBOX_ITEM, ContentsOf(item, count));
        }
        reply.remainCount = character.State<Bag>()[serial].wStackCnt;
        player.Send(reply);
        if (reply.result == E_RESULT.SUCCESSED)
            World.Raise(new ItemUsed(player, item));
    }

    /// <summary>
    /// The first rule that is broken gives the reason, so the order of the checks decides what the
    /// player is told.
    /// </summary>
    private E_RESULT CheckUse(Player player, int serial, int count)
    {
        var character = player.Character;
        if (Inventory.CheckSpendable(character, serial, count) is not E_RESULT.SUCCESSED and var refusal)
            return refusal;

        var item = Inventory.RowOf(character, serial)!;
        if (count > item.MaxUseCount)
            return E_RESULT.FAILED_WRONG_INPUT1;
        // Without a row the limit is null, and null == false does not hold, so only the item's own
        // limitLv counts.
        var limit = Tables.Find<ItemUseLimitData>(item.Index);
        if (item.limitLv > character.Level || limit?.Allows(character.Level) == false)
            return E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT;
        if (limit is { CondContentLimitType: > 0 } && World.Get<ContentLimits>().IsLocked(character, (E_CONTENT_TYPE)limit.CondContentLimitType))
            return E_RESULT.FAILED_PROHIBIT;
        // Other values of NoneFieldUse let a player without an actor pass here, but an item with
        // area rules still needs one below.
        if (item.NoneFieldUse == 0 && player.Actor is null)
            return E_RESULT.FAILED_INVALID_USER_HOST_STATE;

        // An item without rules may be used anywhere. Otherwise one rule must be open now for the
        // actor's own area. With area 1 open and area 2 closed, a player in area 2 is refused for
        // the area; with both closed, for the time.
        var rules = Tables.Rows<ItemAreaData>().Where(rule => rule.ItemIndex == item.Index).ToList();
        var open = rules.FindAll(rule => rule.IsUsableTime(Clock.Now, out _));
        if (rules.Count == 0 || player.Actor is { } actor && open.Exists(rule => rule.AreaIndex == actor.AreaIndex) && Areas.IsIn(actor, actor.AreaIndex))
            return E_RESULT.SUCCESSED;
        return open.Count == 0 ? E_RESULT.FAILED_ITEM_USE_TIME : E_RESULT.FAILED_ITEM_USE_AREA;
    }

    /// <summary>
    /// Take runs while the deed is being built, so whoever hears of the deed finds the bag already
    /// reduced. The index comes from what was taken, not from another look into the bag.
    /// </summary>
    private void Consume(Character character, int serial, int count) =>
        World.Raise(new Deed(character, DeedKind.UsedItem, (int)character.State<Bag>().Take(serial, count).dwItemIndex, count));

    /// <summary>The item's value is the percentage of the health that it restores.</summary>
    private E_RESULT Heal(Player player, ItemRawData item, CS_FieldUseItem request)
    {
        var cooldown = TimeSpan.FromMilliseconds(Tables.Config(Keys.UseHpPotionCooldownTime).IntValue);
        // The cooldown must stay last in this chain: it is the one test that changes something,
        // and a use refused for another reason must not start it.
        if (player.Actor is not { IsDead: false } actor || actor.Health == actor.MaxHealth || actor.Has(E_STATE_WORK.UNCONTROL_HEAL) || !TryStartCooldown(actor, item, cooldown))
            return E_RESULT.FAILED_PROHIBIT;

        // A value of 50 with a PotionRatio of 0.5 gives 0.5 * 1.5 = 0.75, which is 750 of 1000
        // health. The cast drops any fraction.
        var share = item.SubTypeRefValue.ToFloat() / 100 * (1 + actor.GetValue(StatusData.StatusTypes.PotionRatio));
        Vitals.Heal(actor, (uint)(actor.MaxHealth * share));
        return E_RESULT.SUCCESSED;
    }

    /// <summary>The item's value is the state, or several, as in "1/2". A buff follows the character, an immunity does not.</summary>
    private E_RESULT ApplyState(Player player, ItemRawData item, TimeSpan cooldown)
    {
        // OfType drops the numbers that have no row.
        var states = item.SubTypeRefValue.Split('/').Select(state => Tables.Find<StateData>(state.ToInt32())).OfType<StateData>().ToList();
        // TrueForAll also holds for an empty list, so an item whose states are all unknown is
        // refused and not used up. One state that is not outdone is enough to give them all.
        if (player.Actor is not { IsDead: false } actor || states.TrueForAll(state => States.IsOutdone(actor, state)) || !TryStartCooldown(actor, item, cooldown))
            return E_RESULT.FAILED_PROHIBIT;

        if (item.SubType == E_ITEM_SUB_TYPE.USE_STATE_BUFF)
            states.ForEach(state => World.Get<LastingBuffs>().Give(actor, state, isAdded: true));
        else
            states.ForEach(state => World.Get<States>().Apply(actor, state, actor));
        return E_RESULT.SUCCESSED;
    }

    private bool TryStartCooldown(PlayerActor actor, ItemRawData item, TimeSpan cooldown)
    {
        // A sub-type not used before has the default time, long past. After a use at second 100
        // with a cooldown of 10, a request at 109.4 is refused and one at 109.5 passes.
        if (Clock.Now + Leeway < actor.PotionsReady.GetValueOrDefault(item.SubType))
            return false;
        actor.PotionsReady[item.SubType] = Clock.Now + cooldown;
        return true;
    }

    /// <summary>All of them or none.</summary>
    private void OpenSealed(Player player, CS_SealedItemOpenMulti request)
    {
        var (character, uses) = (player.Character, request.useItemVec);
        // Check looks at each entry alone, so a serial may appear only once: 3 and 3 out of a
        // stack of 5 would each pass. An empty request is refused too; otherwise the first failure
        // is the result.
        var result = uses.Length == 0 || uses.DistinctBy(use => use.itemSerial).Count() < uses.Length
            ? E_RESULT.FAILED_WRONG_INPUT1
            : uses.Select(Check).FirstOrDefault(check => check != E_RESULT.SUCCESSED, E_RESULT.SUCCESSED);
        if (result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_SealedItemOpenMulti>(result);
            return;
        }

        // Built in full before anything is consumed, while RowOf can still find each stack by its
        // serial.
        Reward[] contents = [.. uses.Select(use => ContentsOf(Inventory.RowOf(character, use.itemSerial)!, use.useCount))];
        foreach (var use in uses)
            Consume(character, use.itemSerial, use.useCount);
        player.Send(new SC_SealedItemOpenMulti
        {
            result = result,
            addItemInvenResult = World.Grant(character, E_REWARD_WHY.SEALED_ITEM_OPEN, contents),
            useItemResultVec = [.. uses.Select(use => new UseItemResult { itemSerial = use.itemSerial, remainCount = character.State<Bag>()[use.itemSerial].wStackCnt })],
        });

        // A null row does not match the pattern, so an unknown serial is left to CheckSpendable.
        E_RESULT Check(UseItem use) => Inventory.RowOf(character, use.itemSerial) is { SubType: not E_ITEM_SUB_TYPE.SEALED_ITEM }
            ? E_RESULT.FAILED_WRONG_ITEM_TYPE
            : Inventory.CheckSpendable(character, use.itemSerial, use.useCount);
    }

    private void Combine(Player player, CS_ItemCombine request)
    {
        var (character, serial) = (player.Character, request.itemSerial);
        if (CheckCombine(character, serial, request.useCount) is not E_RESULT.SUCCESSED and var refusal)
        {
            player.Refuse<SC_ItemCombine>(refusal);
            return;
        }

        var (item, counts) = (Inventory.RowOf(character, serial)!, character.State<CombineCounts>().ByItem);
        // Divides without a remainder, and not by zero, because CheckCombine has passed: 30 pieces
        // at 10 each make 3.
        var times = request.useCount / item.UseParticleNum;
        counts[item.Index] = counts.GetValueOrDefault(item.Index) + times;
        Consume(character, serial, request.useCount);
        player.Send(new SC_ItemCombine
        {
            result = E_RESULT.SUCCESSED,
            itemSerial = serial,
            rewards = World.Grant(character, E_REWARD_WHY.ITEM_COMBINE, ContentsOf(item, times)),
            remainCount = character.State<Bag>()[serial].wStackCnt,
            itemCombineLimit = new() { itemIndex = (uint)item.Index, combinedCount = counts[item.Index] },
        });
    }

    private E_RESULT CheckCombine(Character character, int serial, int pieces)
    {
        if (Inventory.CheckSpendable(character, serial, pieces) is not E_RESULT.SUCCESSED and var refusal)
            return refusal;
        // A UseParticleNum of zero returns here before the % is reached, which would throw on it.
        if (Inventory.RowOf(character, serial) is not { UseParticleNum: > 0 } item || pieces % item.UseParticleNum != 0)
            return E_RESULT.FAILED_WRONG_INPUT1;

        // With a limit of 10 and 8 done, 20 pieces at 10 each make exactly 10 and pass, while 30
        // make 11 and are refused. Without a limit row the comparison with null is false, so there
        // is no limit.
        var times = character.State<CombineCounts>().ByItem.GetValueOrDefault(item.Index) + pieces / item.UseParticleNum;
        return times > Tables.Find<ItemCombineLimitData>(item.Index)?.limitcount ? E_RESULT.FAILED_PROHIBIT : E_RESULT.SUCCESSED;
    }

    /// <summary>How often the character has combined each item.</summary>
    private sealed class CombineCounts
    {
        /// <summary>
        /// The key is the item's index, and a missing entry counts as zero.
        /// </summary>
        public Dictionary<int, int> ByItem { get; } = [];
    }
}
