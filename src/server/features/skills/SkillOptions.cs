/*
 * Keeps the extra options a character picks for its skills and turns them into stats or per-skill
 * bonuses. Requests arrive through the handlers set up in Register: Open and Grow make a first
 * choice, Reset and Change swap one for a price, and Grow also tries to raise a specialise option
 * by a level. Each handler validates through Candidate, pays if there is a price, writes to the
 * character's ChosenSkillOptions, and ends in Confirm, so the state must be written before Confirm
 * runs. AddBonuses later reads the same state whenever a Loadout is filled, against the skill
 * levels of that loadout's preset.
 */
using BNLib;
using OptionTypes = SkillOptionData.SkillOptionTypes;

namespace Server;

/// <summary>They belong to the character, whichever preset it wears.</summary>
internal sealed class ChosenSkillOptions
{
    /// <summary>
    /// Holds at most one entry per skill level: Open refuses a slot that IndexOf already finds, and
    /// Reset replaces the entry in place instead of adding another.
    /// </summary>
    public List<SkillOptionInfo> Slots { get; } = [];

    /// <summary>The specialise option of each active skill.</summary>
    public Dictionary<int, int> Specialized { get; } = [];
}

/// <summary>The options of a passive skill add to the character's stats, those of an active one to the hits of that skill alone.</summary>
internal sealed class SkillOptions : Feature
{
    private Skills Skills => World.Get<Skills>();

    /// <summary>The character level at which the specialise options open.</summary>
    private int SpecializeLevel =>
        Tables.Rows<ContentLimitData>().FirstOrDefault(row => row is { ContentType: E_CONTENT_TYPE.SKILL_OPTION_SPECIALIZE, LimitType: E_LIMIT_TYPE.LEVEL })?.Params.ToInt32() ?? 0;

    protected override void Register()
    {
        On<CS_SkillOptionOpen>(Open);
        On<CS_SkillOptionReset>(Reset);
        On<CS_SkillOptionSpecializeGrowUp>(Grow);
        On<CS_SkillOptionSpecializeChange>(Change);
        WhenInGame(SendAll, order: -2);
        Fills<Loadout>(AddBonuses);
        Cheat(E_CHEAT_TYPE.SKILL_OPTION_REMOVE, RemoveAll);
    }

    private static ChosenSkillOptions Of(Character character) => character.State<ChosenSkillOptions>();

    /// <summary>
    /// Copies the wanted option into each held entry before comparing, so two entries match when
    /// everything but the option is equal. The result is -1 when the slot has not been opened.
    /// </summary>
    private static int IndexOf(Character character, SkillOptionInfo slot) =>
        Of(character).Slots.FindIndex(held => held with { skillOptionIndex = slot.skillOptionIndex } == slot);

    private static SkillOptionSpecializeInfo Describe(int skill, SkillOptionData option) => new() { skillIndex = skill, slotLevel = option.SlotLevel, skillOptionIndex = option.Index };

    /// <summary>
    /// A skill with no choice yet looks up index 0. Grow takes a null result as "nothing chosen so
    /// far", and Change then refuses.
    /// </summary>
    private SkillOptionData? SpecializedOf(Character character, int skill) => Tables.Find<SkillOptionData>(Of(character).Specialized.GetValueOrDefault(skill));

    private void SendAll(Player player)
    {
        var chosen = Of(player.Character);
        player.Send(new SC_SkillOptionInit
        {
            charNo = player.Character.Number,
            activeSkillInfoVec = [.. chosen.Slots.Where(slot => slot.workType == E_SKILL_WORK_TYPE.ACTIVE)],
            passiveSkillInfoVec = [.. chosen.Slots.Where(slot => slot.workType == E_SKILL_WORK_TYPE.PASSIVE)],
            activeSkillSpecializeInfoVec = [.. from skill in chosen.Specialized.Keys let option = SpecializedOf(player.Character, skill) where option is not null select Describe(skill, option)],
        });
    }

    private void AddBonuses(Character character, ref Loadout loadout)
    {
        var (chosen, preset) = (Of(character), loadout.Preset);
        // An opened slot works only while the loadout's preset has the skill at the slot's level
        // or above: a level 5 option is silent in a preset that has the skill at 4, but stays
        // stored. A missing option row gives a null comparison, which is false. Specialise options
        // skip the level test and are dropped only when their row is missing. The preset is copied
        // to a local first because a ref parameter cannot be captured by the query.
        var working = (
            from slot in chosen.Slots
            let option = Tables.Find<SkillOptionData>(slot.skillOptionIndex)
            where option?.SlotLevel <= Skills.LevelOf(character, slot.workType, slot.skillIndex, preset)
            select (slot.workType, slot.skillIndex, option))
            .Concat(chosen.Specialized.Keys.Select(skill => (workType: E_SKILL_WORK_TYPE.ACTIVE, skillIndex: skill, option: SpecializedOf(character, skill))))
            .Where(entry => entry.option is not null);

        // Raw values are summed before they are converted, as in the client.
        foreach (var sum in working.GroupBy(entry => (entry.workType, entry.skillIndex, entry.option!.RefStatusIndex), entry => entry.option!.StatusValue))
        {
            // Grouping leaves one sum per skill and status, so the assignment for active skills
            // does not overwrite another sum of this loop. Two raw values of 15 and 20 on one
            // status are converted once, as 35.
            if (sum.Key.workType == E_SKILL_WORK_TYPE.PASSIVE)
                loadout.Status.AddRoughValues((sum.Key.RefStatusIndex, sum.Sum()));
            else
                loadout.SkillBonuses[(sum.Key.skillIndex, (StatusData.StatusTypes)sum.Key.RefStatusIndex)] = Tables.Find<StatusData>(sum.Key.RefStatusIndex)!.FromRough(sum.Sum());
        }
    }

    /// <summary>The option, if the skill offers it in a slot that the character has reached.</summary>
    private SkillOptionData? Candidate(Character character, SkillOptionInfo slot)
    {
        // The level row named by the request supplies both the skill it belongs to and its level,
        // while the option group comes from the skill itself. An unknown row leaves the skill
        // null, which fails the comparison below.
        var (skill, level, group) = slot.workType == E_SKILL_WORK_TYPE.PASSIVE
            ? (Tables.Find<SkillPassiveLevelData>(slot.skillLevelIndex)?.SkillIndex, Tables.Find<SkillPassiveLevelData>(slot.skillLevelIndex)?.Level,
                Tables.Find<SkillPassive>(slot.skillIndex)?.RefOptionGroupIndex)
            : (Tables.Find<SkillLevelData>(slot.skillLevelIndex)?.SkillIndex, Tables.Find<SkillLevelData>(slot.skillLevelIndex)?.Level, Tables.Find<Skill>(slot.skillIndex)?.RefOptionGroupIndex);
        // The level is tested against the active preset. With the skill at 5, a slot for level 3
        // passes and takes only options whose SlotLevel is 3; a slot for level 6 gets null.
        return skill == slot.skillIndex && level <= Skills.LevelOf(character, slot.workType, slot.skillIndex) ? Find(slot.skillOptionIndex, OptionTypes.Normal, group, level) : null;
    }

    /// <summary>
    /// The caller sets the level that the option must have: Change passes the current one, Grow the
    /// one above it.
    /// </summary>
    private SkillOptionData? Candidate(Character character, int skill, int option, int? level) =>
        Skills.LevelOf(character, E_SKILL_WORK_TYPE.ACTIVE, skill) > 0 && character.Level >= SpecializeLevel
            ? Find(option, OptionTypes.Specialize, Tables.Find<Skill>(skill)!.RefOptionGroupIndex, level)
            : null;

    /// <summary>
    /// Type, group and level must all agree with the row, so an index sent by the client cannot
    /// pick an option of another skill group or level. A null group or level matches nothing.
    /// </summary>
    private SkillOptionData? Find(int index, OptionTypes type, int? group, int? level) =>
        Tables.Find<SkillOptionData>(index) is { } option && (option.SkillOptionType, option.SkillOptionGroupIndex, option.SlotLevel) == (type, group, level) ? option : null;

    private void Open(Player player, CS_SkillOptionOpen request)
    {
        var (character, slot) = (player.Character, request.skillOptionInfo);
        // Opening costs nothing, so the duplicate test is what makes a later swap go through Reset
        // and its price.
        if (Candidate(character, slot) is null || IndexOf(character, slot) >= 0)
        {
            player.Refuse<SC_SkillOptionOpen>(E_RESULT.FAILED_WRONG_INPUT1);
            return;
        }

        Of(character).Slots.Add(slot);
        Confirm(player, new SC_SkillOptionOpen { result = E_RESULT.SUCCESSED, skillOptionInfo = slot });
    }

    private void Reset(Player player, CS_SkillOptionReset request)
    {
        var (character, slot) = (player.Character, request.skillOptionInfo);
        var (position, result) = (IndexOf(character, slot), E_RESULT.FAILED_WRONG_INPUT1);
        // The order matters: the position is tested before it is used as an index, and payment
        // comes last so that a refused request costs nothing. Asking for the option already held
        // is refused too. Until payment is tried, the result stays at wrong input.
        if (position < 0 || Of(character).Slots[position] == slot || Candidate(character, slot) is not { } option || !TryPayExchange(character, option, out result, out var left))
        {
            player.Refuse<SC_SkillOptionReset>(result);
            return;
        }

        Of(character).Slots[position] = slot;
        Confirm(player, new SC_SkillOptionReset
        {
            result = result,
            skillOptionInfo = slot,
            retCoin = character.Balance(CurrencyType.Gold),
            itemSerialMaterial = left.itemSerial,
            MaterialStackAfterConsume = (ushort)left.remainCount,
        });
    }

    private void Change(Player player, CS_SkillOptionSpecializeChange request)
    {
        var (character, skill) = (player.Character, request.skillIndex);
        var (held, result) = (SpecializedOf(character, skill), E_RESULT.FAILED_WRONG_INPUT1);
        // With nothing held the level is null, which no option matches, so the first choice has to
        // come through Grow.
        if (Candidate(character, skill, request.skillOptionIndex, held?.SlotLevel) is not { } option || option == held || !TryPayExchange(character, option, out result, out var left))
        {
            player.Refuse<SC_SkillOptionSpecializeChange>(result);
            return;
        }

        Of(character).Specialized[skill] = option.Index;
        Confirm(player, new SC_SkillOptionSpecializeChange { result = result, skillOptionSpecializeInfo = Describe(skill, option), useItem = left });
    }

    /// <summary>The first choice is free and sure.</summary>
    private void Grow(Player player, CS_SkillOptionSpecializeGrowUp request)
    {
        var (character, skill) = (player.Character, request.skillIndex);
        var (held, result) = (SpecializedOf(character, skill), E_RESULT.FAILED_WRONG_INPUT1);
        // The level wanted is one above the held one, or 1 for a first choice: an option at level
        // 2 can only lead to one at level 3.
        var next = Candidate(character, skill, request.skillOptionIndex, (held?.SlotLevel ?? 0) + 1);
        // The price and chance come from the row of the level being reached, not of the one held.
        var rule = held is null ? new() { SuccessRate = SkillOptionLevelData.Certain }
            : Tables.Rows<SkillOptionLevelData>().FirstOrDefault(row => row.SkillOptionGroupIndex == held.SkillOptionGroupIndex && row.Level == next?.SlotLevel);
        // The first test also refuses a null next, which the later ones rely on. Growth must keep
        // the same status; switching to another status is left to Change. On a first choice next
        // is compared with itself and passes.
        if (next?.SlotLevel != request.nextSlotLevel || rule is null || (held ?? next).RefStatusIndex != next.RefStatusIndex
            || !TryPay(character, rule.NeedGold, [.. rule.MaterialInfos.Select(material => new ItemCost(material.RefIndex, material.Amount))], out result, out var left))
        {
            player.Refuse<SC_SkillOptionSpecializeGrowUp>(result);
            return;
        }

        // Next yields 0 up to Certain - 1, so a rate equal to Certain cannot fail, and held is not
        // null whenever a roll can. A failed roll keeps the old option, but the payment is already
        // spent.
        var reached = World.Random.Next(SkillOptionLevelData.Certain) < rule.SuccessRate ? next : held!;
        Of(character).Specialized[skill] = reached.Index;
        Confirm(player, new SC_SkillOptionSpecializeGrowUp { result = result, isGrowUpSuccess = reached == next, skillOptionSpecializeInfo = Describe(skill, reached), useItems = left });
    }

    private bool TryPayExchange(Character character, SkillOptionData option, out E_RESULT result, out UseItemResult left)
    {
        (result, left) = (E_RESULT.FAILED_WRONG_INPUT1, default);
        // Without a cost row the exchange is refused as wrong input rather than being free. A
        // material index of 0 means that only gold is asked.
        if (Tables.Rows<SkillOptionResetData>().FirstOrDefault(row => row.IsFor(option.SkillOptionType, option.SkillOptionGroupIndex, option.SlotLevel)) is not { } cost
            || !TryPay(character, cost.Gold, cost.MaterialItemIndex == 0 ? [] : [new((int)cost.MaterialItemIndex, cost.MaterialItemCount)], out result, out var stacks))
            return false;

        // An exchange uses at most one kind of material; without one, this is the default value.
        left = stacks.FirstOrDefault();
        return true;
    }

    private bool TryPay(Character character, int gold, ItemCost[] materials, out E_RESULT result, out UseItemResult[] left)
    {
        var bag = character.State<Bag>();
        // The remainders are worked out before payment, while the stacks still show their old
        // counts: 10 held at a cost of 3 reports 7. They mean something only when the payment
        // succeeds.
        left = [.. from cost in materials let stack = bag.StackOf(cost.Item) select new UseItemResult { itemSerial = stack.itemSerial, remainCount = stack.wStackCnt - cost.Count }];
        return World.TryPay(character, out result, [new Money(E_PRICE_TYPE.COIN, gold), .. materials]);
    }

    /// <summary>None of the replies carries stats.</summary>
    private void Confirm<T>(Player player, T reply) where T : Packet
    {
        player.Send(Currencies.WithTotals(player.Character, reply));
        World.Get<Equipment>().Refresh(player);
    }

    private bool RemoveAll(Player player, string[] arguments)
    {
        // Both collections are emptied before SendAll, so the client receives empty lists.
        Of(player.Character).Slots.Clear();
        Of(player.Character).Specialized.Clear();
        SendAll(player);
        World.Get<Equipment>().Refresh(player);
        return true;
    }
}
