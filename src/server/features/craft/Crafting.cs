/*
 * Runs timed crafts from payment to outcome. Start checks and charges a request and puts a Batch
 * into the character's Workshop, the state that the other steps share. A batch leaves it through
 * Cancel, which gives everything back, or through Finish, reached from FinishNow for cash, from
 * FinishDue when the time is up, or straight from Start when the recipe takes no time. Finish
 * rolls each craft and hands the counts to Succeed and Fail, which grant, return and announce.
 * SendCondition must follow a change to the running batches, as the client's list comes from
 * there.
 */
using static CONTENTS_ACTION;

namespace Server;

/// <summary>
/// Both collections go by recipe index. Running therefore holds one batch per recipe, and Check
/// refuses a second while the first is there.
/// </summary>
internal sealed class Workshop
{
    public HashSet<int> Learned { get; } = [];
    public Dictionary<int, Batch> Running { get; } = [];
}

/// <param name="Due">In seconds since 1970.</param>
/// <param name="Target">The item being converted, which has left the bag.</param>
internal sealed record Batch(int Count, int Due, InvenItem? Target);

/// <summary>
/// Names the character and no recipe, because FinishDue looks through the whole Workshop. An alarm
/// whose batch was cancelled or finished early finds nothing due, and one left over from a
/// cancelled batch does not end a newer batch before its own time.
/// </summary>
internal sealed record CraftDue(long Character);

/// <summary>Recipes are paid at their start and rolled at their end, which waits until the character is in the world to hear of it.</summary>
internal sealed class Crafting : Feature
{
    private Inventory Inventory => World.Get<Inventory>();

    protected override void Register()
    {
        On<CS_CraftItem>(Start);
        On<CS_CancelToCraftItem>(Cancel);
        On<CS_CompleteToCraftItemImmediately>(FinishNow);
        WhenInGame(player =>
        {
            // Times are corrected before SendAll, so that the client is shown the corrected ones.
            KeepTimes(player.Character);
            SendAll(player);
        }, order: 1);
        // Picks up batches that came due while the character was loading a map or out of the game.
        When<HostEntered>(entered => FinishDue(entered.Actor.Character));
        When<CraftDue>(due => FinishDue(World.Accounts.FindCharacter(due.Character)));
        World.Get<ItemUses>().Effects[E_ITEM_SUB_TYPE.ACTIVATE_CRAFT_DESIGN] = (player, design, _) => Learn(player, design);
    }

    /// <summary>Each craft ends after a whole one from now at the latest: the clock may have been ahead when it began.</summary>
    private void KeepTimes(Character character)
    {
        var running = character.State<Workshop>().Running;
        foreach (var (index, batch) in running)
        {
            // The second half only names the latest allowed end and compares. With a recipe of 600
            // seconds at epoch 1000, latest is 1600: a batch due at 1500 stays as it is, one due
            // at 5000 is moved to 1600. A batch without a recipe has no length to measure by and
            // is left alone.
            if (Tables.Find<CraftData>(index) is not { } recipe || Clock.Epoch + recipe.CraftingTimeSec is var latest && batch.Due <= latest)
                continue;

            // Only the value under an existing key is replaced; adding a key here would break the
            // enumeration. The new end needs an alarm of its own, since the earlier one is set for
            // the old time.
            running[index] = batch with { Due = latest };
            World.At(Clock.Now.AddSeconds(recipe.CraftingTimeSec), new CraftDue(character.Number));
        }
    }

    /// <summary>
    /// The amount is widened to long before it is multiplied, so a large batch does not overflow an
    /// int.
    /// </summary>
    private static Reward Times(RewardInformation info, int count) => Reward.Of(info.Type, (long)info.Amount * count, info.RefIndex);

    private static E_RESULT Learn(Player player, ItemRawData design)
    {
        var learned = player.Character.State<Workshop>().Learned;
        // Refused only if the design teaches nothing new. One that is partly known succeeds and
        // adds the rest; one with an empty group is refused, as each set contains the empty one.
        if (learned.IsSupersetOf(design.CraftGroupIndex))
            return E_RESULT.FAILED_ALREADY_EXIST;

        learned.UnionWith(design.CraftGroupIndex);
        SendAll(player);
        return E_RESULT.SUCCESSED;
    }

    private static void SendAll(Player player)
    {
        player.Send(new SC_CharacterCraft { activatedCraftDesigns = [.. player.Character.State<Workshop>().Learned.Select(index => new CraftDesign { craftDesignIndex = index })] });
        SendCondition(player);
    }

    /// <summary>
    /// Sends the complete list of running batches, not a change to it.
    /// </summary>
    private static void SendCondition(Player player) => player.Send(new SC_CraftItemCondition
    {
        progressedCraftingDesigns = [.. player.Character.State<Workshop>().Running
            .Select(batch => new CraftingItem { craftDesignIndex = batch.Key, completeEpochTime = batch.Value.Due, count = batch.Value.Count })],
    });

    /// <summary>
    /// Opens the reward for this character to learn which item it means to him. Single demands
    /// exactly one result and throws on none or several.
    /// </summary>
    private int ItemOf(Character character, RewardInformation info) => (int)World.Get<Packages>().Open(character, Times(info, 1)).Single().refIndex;

    /// <summary>
    /// Items and tickets have their own kinds of cost. Any other type is matched to a price type by
    /// its name, so a material type without a namesake there throws. The money is reported as spent
    /// by CountSpent when the batch ends, hence a cancelled batch reports none.
    /// </summary>
    private Cost CostOf(Character character, CraftMaterial material, int count) => material switch
    {
        { IsItem: true } => new ItemCost(ItemOf(character, material.Info), material.Info.Amount * count),
        { Info.Type: E_REWARD_TYPE.TICKET } => World.Get<Tickets>().Cost((E_TICKET_TYPE)material.Info.RefIndex, material.Info.Amount * count),
        _ => new Money(Enum.Parse<E_PRICE_TYPE>($"{material.Info.Type}"), (long)material.Info.Amount * count) { IsDeposit = true },
    };

    private void Start(Player player, CS_CraftItem request)
    {
        var (character, recipe) = (player.Character, Tables.Find<CraftData>(request.craftDesignIndex)!);
        var reply = new SC_CraftItem { craftDesignIndex = request.craftDesignIndex, count = request.count, result = Check(character, recipe, request) };
        // A missing recipe gets this far as null. Check refuses it, and the short circuit keeps
        // its materials from being read. Payment comes last, so a refused request costs nothing.
        if (reply.result != E_RESULT.SUCCESSED || !World.TryPay(character, out reply.result, [.. recipe.FurtherMaterials.Select(material => CostOf(character, material, request.count))]))
        {
            player.Send(reply);
            return;
        }

        // The piece is read before Take removes it from the bag. From then on the batch holds it,
        // until it is converted, returned or lost.
        InvenItem? target = recipe.IsConversion ? character.State<Bag>()[request.targetItemSerial] : null;
        if (target is not null)
            reply.itemResults = [new() { itemSerial = request.targetItemSerial, remainCount = character.State<Bag>().Take(request.targetItemSerial, 1).wStackCnt }];
        // The batch must be in Running before Finish is called below, because Finish takes it from
        // there.
        character.State<Workshop>().Running[recipe.Index] = new(request.count, Clock.Epoch + recipe.CraftingTimeSec, target);
        player.Send(Currencies.WithTotals(character, reply));
        if (recipe.CraftingTimeSec > 0)
            World.At(Clock.Now.AddSeconds(recipe.CraftingTimeSec), new CraftDue(character.Number));
        else
            Finish(player, recipe);
        SendCondition(player);
    }

    private E_RESULT Check(Character character, CraftData? recipe, CS_CraftItem request)
    {
        var workshop = character.State<Workshop>();
        if (recipe is null || (recipe.CraftLearn && !workshop.Learned.Contains(recipe.Index)))
            return E_RESULT.FAILED_NOT_EXIST;
        if (workshop.Running.ContainsKey(recipe.Index))
            return E_RESULT.FAILED_ALREADY_EXIST;
        // A batch has room for one target, so a conversion is limited to one, as is a recipe
        // without materials.
        if (request.count < 1 || request.count > (recipe.IsConversion || recipe.Materials.Count == 0 ? 1 : CraftData.MostAtOnce))
            return E_RESULT.FAILED_WRONG_INPUT1;
        return recipe.IsConversion ? CheckTarget(character, recipe, character.State<Bag>()[request.targetItemSerial]) : E_RESULT.SUCCESSED;
    }

    /// <summary>
    /// The first material of a conversion is the piece itself. It must have no expiry time, and its
    /// level must lie from LevelMin up to but not including LevenMax: with 5 and 10, levels 5 to 9
    /// pass. A piece without a known attribute option counts as NONE.
    /// </summary>
    private E_RESULT CheckTarget(Character character, CraftData recipe, InvenItem target) =>
        target.dwItemIndex == ItemOf(character, recipe.Materials[0].Info) && target.nEpochTimeExpire <= 0 && target.nLv >= recipe.LevelMin && target.nLv < recipe.LevenMax
        && (Tables.Find<AttributeOptionData>(target.attributeOptionIndex)?.OptionType ?? E_ATTRIBUTE_OPTION_TYPE.NONE) == recipe.TargetAttribute
            ? Inventory.CheckSpendable(character, target.itemSerial, 1)
            : E_RESULT.FAILED_WRONG_ITEM_TYPE;

    private void Cancel(Player player, CS_CancelToCraftItem request)
    {
        var isRunning = player.Character.State<Workshop>().Running.Remove(request.craftDesignIndex, out var batch);
        player.Send(new SC_CancelToCraftItem { craftDesignIndex = request.craftDesignIndex, result = isRunning ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NOT_EXIST });
        if (!isRunning)
            return;

        // The filter accepts every material, the target included, whatever a failure would have
        // cost.
        Return(player, E_REWARD_WHY.CRAFT_ITEM_CANCEL, Tables.Find<CraftData>(request.craftDesignIndex)!, batch!, static _ => true);
        SendCondition(player);
    }

    private void FinishNow(Player player, CS_CompleteToCraftItemImmediately request)
    {
        var (character, recipe) = (player.Character, Tables.Find<CraftData>(request.craftDesignIndex)!);
        var reply = new SC_CompleteToCraftItemImmediately { craftDesignIndex = request.craftDesignIndex, result = E_RESULT.FAILED_NOT_EXIST };
        // Without a batch the reply keeps FAILED_NOT_EXIST; otherwise TryPay sets the result. The
        // remaining time is cut to whole seconds, so 90.7 seconds are priced as 90.
        var isPaid = character.State<Workshop>().Running.TryGetValue(request.craftDesignIndex, out var batch)
            && World.TryPay(character, out reply.result, new Money(E_PRICE_TYPE.CASH, recipe.PriceToFinish((int)(UtilCode.EpochToDateTime(batch.Due) - Clock.Now).TotalSeconds)));
        player.Send(Currencies.WithTotals(character, reply));
        if (!isPaid)
            return;

        Finish(player, recipe);
        SendCondition(player);
    }

    /// <summary>Who is loading a map hears of it when he is there. In the lobby he is on no host.</summary>
    private void FinishDue(Character? character)
    {
        // Returning here loses nothing: the batch stays in Running, and entering a host leads here
        // again.
        if (character is null || World.PlayerOf(character) is not { } player || (player.Actor is null && World.Get<Hosts>().HostOf(player) is not null))
            return;

        // Copied to a list first, because Finish removes batches from Running during the loop.
        foreach (var (index, _) in character.State<Workshop>().Running.Where(batch => batch.Value.Due <= Clock.Epoch).ToList())
        {
            // One whose recipe is gone waits until it is there again.
            if (Tables.Find<CraftData>(index) is not { } recipe)
                continue;

            Finish(player, recipe);
            SendCondition(player);
        }
    }

    /// <summary>Each craft of the batch is rolled by itself; the player hears once of the successes and once of the failures.</summary>
    private void Finish(Player player, CraftData recipe)
    {
        player.Character.State<Workshop>().Running.Remove(recipe.Index, out var batch);
        // If 3 of 5 rolls succeed, Succeed gets a batch of 3 and Fail one of 2. Both copies carry
        // the same Target, which is given out once only because Check holds conversions to a count
        // of 1.
        var successes = Enumerable.Range(0, batch!.Count).Count(_ => World.Random.Next(CraftData.Certain) < recipe.ProbComplete);
        if (successes > 0)
            Succeed(player, recipe, batch with { Count = successes });
        if (successes < batch.Count)
            Fail(player, recipe, batch with { Count = batch.Count - successes });
    }

    private void Succeed(Player player, CraftData recipe, Batch batch)
    {
        CountSpent(player.Character, recipe.FurtherMaterials, batch.Count);
        var product = Times(recipe.RewardInfo, batch.Count);
        if (recipe.CompletionAttributeIndex != 0 && batch.Target is { } target)
        {
            var row = Tables.Find<ItemRawData>(ItemOf(player.Character, recipe.RewardInfo))!;
            // If the product is the same item, the target itself gets the new attribute and keeps
            // its other values, such as its level; otherwise a new piece is made.
            GivePiece(player, E_REWARD_WHY.CRAFT_ASSIGN_ATTRIBUTE_ITEM_SUCCESS,
                (row.Index == target.dwItemIndex ? target : Inventory.Make(row, 1)) with { attributeOptionIndex = recipe.CompletionAttributeIndex });
        }
        else
        {
            Give(player, recipe.IsConversion ? E_REWARD_WHY.CRAFT_CONVERTING_ITEM_SUCCESS : E_REWARD_WHY.CRAFT_ITEM_SUCCESS, [product]);
        }

        // Bands are chosen by the target's level, or by 0 without a target. Their rewards are
        // given once for the batch, not once for each success.
        Reward[] extras = [.. Tables.Rows<CraftConvertRewardData>().Where(band => band.Index == recipe.Index && band.Covers(batch.Target?.nLv ?? 0))
            .SelectMany(band => band.RewardInfos).Select(info => Times(info, 1))];
        Give(player, E_REWARD_WHY.CRAFT_CONVERTING_ITEM_ADDITIONAL_REWARD, extras);
        Announce(player, recipe, batch.Count, isSuccess: true, extras);
    }

    private void Fail(Player player, CraftData recipe, Batch batch)
    {
        Give(player, E_REWARD_WHY.CRAFT_ITEM_FAIL, [Times(recipe.FailRewardInfo, batch.Count)]);
        // Materials that a failure does not consume come back, and only the others are counted as
        // spent below.
        Return(player, E_REWARD_WHY.CRAFT_ITEM_FAIL, recipe, batch, static material => !material.IsLostOnFailure);
        CountSpent(player.Character, recipe.FurtherMaterials.Where(static material => material.IsLostOnFailure), batch.Count);
        Announce(player, recipe, batch.Count, isSuccess: false, []);
    }

    private void CountSpent(Character character, IEnumerable<CraftMaterial> materials, int count)
    {
        // Only costs in money are reported; items and tickets drop out here.
        foreach (var price in materials.Select(material => CostOf(character, material, count)).OfType<Money>())
            World.Raise(new Deed(character, DeedKind.Spent, (int)UtilCode.ConvertToCurrencyType(price.Type), price.Amount));
    }

    private void Return(Player player, E_REWARD_WHY why, CraftData recipe, Batch batch, Func<CraftMaterial, bool> comesBack)
    {
        Give(player, why, [.. recipe.FurtherMaterials.Where(comesBack).Select(material => Times(material.Info, batch.Count))], isReturn: true);
        // The target is not among the counted rewards, as it has to come back as the same piece
        // with its own values.
        if (batch.Target is { } target && comesBack(recipe.Materials[0]))
            GivePiece(player, why, target, isReturn: true);
    }

    private void Give(Player player, E_REWARD_WHY why, Reward[] rewards, bool isReturn = false)
    {
        // A recipe without a failure reward or extras ends here, and the client is sent nothing.
        if (!rewards.Any(static reward => reward.amount > 0))
            return;

        Inventory.SendItems(player, Grant(player.Character, why, isReturn, rewards));
        player.Send(Currencies.WithTotals(player.Character, new SC_UpdateCoinCash()));
    }

    private void GivePiece(Player player, E_REWARD_WHY why, InvenItem piece, bool isReturn = false)
    {
        var (character, reward) = (player.Character, Reward.Of(E_REWARD_TYPE.ITEM, 1, (int)piece.dwItemIndex));
        // The reward names only an index and an amount, enough to test for room. Without room the
        // piece itself goes by mail; with room, Restore receives it along with the granted result.
        if (Inventory.CheckRoom(character, reward) != E_RESULT.SUCCESSED)
        {
            World.Get<Mails>().SendOwn(character, MailText.Of(TextEnum.CraftMailPiece), piece, isReturn);
            return;
        }

        Inventory.SendItems(player, Inventory.Restore(character, Grant(character, why, isReturn, reward), [piece]));
        if (!isReturn)
            World.Raise(new Acted(character, GET_ATTRIBUTE_EQUIP_ITEM, Subject: (int)piece.dwItemIndex));
    }

    /// <summary>
    /// Rewards go into one of two lists, gains or returns, and the other stays empty.
    /// </summary>
    private RewardToInvenResult Grant(Character character, E_REWARD_WHY why, bool isReturn, params Reward[] rewards) =>
        World.Grant(character, why, isReturn ? [] : rewards, isReturn ? rewards : []);

    private void Announce(Player player, CraftData recipe, int count, bool isSuccess, Reward[] extras)
    {
        player.Send(new SC_CompleteToCraftItem
        {
            results = [.. Enumerable.Repeat(new CraftItemResult { craftDesignIndex = recipe.Index, isSuccess = isSuccess }, count)],
            additionalRewards = extras,
        });

        // The actions come in threes (done, succeeded, failed): for any recipe, for a named one, and for a product's sub-type.
        var subType = recipe.CompletionType is E_REWARD_TYPE.ITEM or E_REWARD_TYPE.REWARD_CHARACTER_ITEM ? Tables.Find<ItemRawData>(ItemOf(player.Character, recipe.RewardInfo))?.SubType : null;
        (CONTENTS_ACTION Done, int Subject)[] kinds = recipe.IsConversion
            ? [(CRAFT_CONVERTING_ITEM_COMPLETE, 0), (CRAFT_CONVERTING_SPECIFIC_ITEM_COMPLETE, recipe.Index), (CRAFT_CONVERTING_SPECIFIC_SUB_TYPE_ITEM_COMPLETE, (int?)subType ?? 0)]
            : [(CRAFT_ITEM_COMPLETE, 0), (CRAFT_SPECIFIC_ITEM_COMPLETE, recipe.Index), (CRAFT_SPECIFIC_SUB_TYPE_ITEM_COMPLETE, (int?)subType ?? 0)];
        foreach (var (done, subject) in kinds)
        {
            World.Raise(new Acted(player.Character, done, count, subject));
            // Relies on the order of the enum: success directly follows done, and failure follows
            // success. A mixed batch of 5 with 3 successes announces twice, so done is raised with
            // 3 and then with 2.
            World.Raise(new Acted(player.Character, done + (isSuccess ? 1 : 2), count, subject));
        }
    }
}
