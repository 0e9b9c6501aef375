/*
 * Feeds pets, dresses them, and records which stage of each pet set a character has collected and
 * which it uses. Gear and sets lie in PetCare, a state of the character that the handlers change
 * and that SendAll and AddPets read. Feed, Dress and UseNextStage finish their checks before they
 * change anything. Got items arrive as deeds, which Collect turns into set stages and CountArrival
 * into counted actions, while Undress clears gear that expires. The effects reach the owner in two
 * ways: AddPets adds stats to a Loadout, and UpdateSynergies keeps states on the actor.
 */
using static E_RESULT;

namespace Server;

/// <summary>What a character's pets wear, and how far it has collected their sets.</summary>
internal sealed class PetCare
{
    /// <summary>By the pet's serial, the serials of what it wears, by slot. A pet that wears nothing has no entry.</summary>
    public Dictionary<int, int[]> Gear { get; } = [];
    public List<PetSetInfo> Sets { get; } = [];

    /// <summary>A pet with something on, or what a pet has on.</summary>
    public bool IsInUse(int serial) => Gear.ContainsKey(serial) || WearerOf(serial) != 0;

    /// <summary>
    /// Returns 0 when nobody wears it, as the default pair has key 0. Serial 0 is answered first
    /// because it marks an empty slot, and the search would otherwise find any pet with a free one.
    /// </summary>
    public int WearerOf(int serial) => serial == 0 ? 0 : Gear.FirstOrDefault(pet => pet.Value.Contains(serial)).Key;

    /// <summary>
    /// Replaces the whole gear: [0, 7] is stored, [0, 0] removes the entry. IsInUse relies on that
    /// removal, since it takes an entry as proof that the pet wears something.
    /// </summary>
    public void Dress(int pet, int[] serials)
    {
        if (serials.AsSpan().ContainsAnyExcept(0))
            Gear[pet] = serials;
        else
            Gear.Remove(pet);
    }
}

/// <summary>Pets are fed and dressed, and each grade of a set that its owner has had makes the set stronger.</summary>
internal sealed class Pets : GrowthFeature
{
    private const int FirstGrade = 3;

    private ItemGrowCostDataTable Costs => field ??= new() { List = [.. Tables.Rows<ItemGrowCostData>()] };
    /// <summary>
    /// Built on first use and then kept. A gear item may have only one row, as ToDictionary throws
    /// on a second.
    /// </summary>
    private Dictionary<int, PetEquipSynergyData> Synergies => field ??= Tables.Rows<PetEquipSynergyData>().ToDictionary(row => row.PetEquipItemIndex);

    public PetDataTable Table => field ??= PetDataTable.Of(Tables.Rows<PetLevelData>());

    /// <summary>The level that the pet needs for the next grade, and the price.</summary>
    public (int Level, ItemGrowCostData? Cost) GetUpgrade(GrowthItem pet) =>
        (Table.GetMaxLevel(pet.Grade), Tables.Find<PetInfoData>(pet.Index) is { } info ? Costs.Get((E_ITEM_GROW_TYPE)info.GrowUpType, pet.Grade) : null);

    /// <summary>What a pet wears may do more on pets of one set, as a state on their owner.</summary>
    public void UpdateSynergies(PlayerActor actor)
    {
        var character = actor.Character;
        // A piece counts only if its synergy row names the set of the very pet that wears it, and
        // only for pets of the active preset.
        var due = from pet in WalkingPets(character)
                  from piece in GearOf(character, pet)
                  let synergy = Synergies.GetValueOrDefault((int)character.State<Bag>()[piece].dwItemIndex)
                  where synergy is not null && Inventory.RowOf(character, pet)?.refSetItemIndex == synergy.PetSetIndex
                  select synergy.ApplyStateIndex;
        // Keep gets all states that synergies can give beside those due now, so that the ones no
        // longer due can be told apart.
        World.Get<States>().Keep(actor, Synergies.Values.Select(synergy => synergy.ApplyStateIndex), due);
    }

    protected override void Register()
    {
        On<CS_PetGrowLv, SC_PetGrowLv>(Feed);
        On<CS_PetEquipSet, SC_PetEquipSet>(Dress);
        On<CS_SelectPetSetType, SC_SelectPetSetType>(UseNextStage);
        On<CS_CheckPetSetPage>((player, _) => ClearMarks(player.Character.State<PetCare>()));

        // After the bag, and before the stats.
        WhenInGame(SendAll, order: -1);
        When<HostEntered>(entered => UpdateSynergies(entered.Actor), order: 1);
        When<Revived>(revived => UpdateSynergies(revived.Actor));
        When<ItemsExpiring>(Undress);
        When<Deed>(Collect);
        When<Deed>(CountArrival);
        Fills<Loadout>(AddPets);
    }

    private static int[] GearOf(Character character, int pet) => character.State<PetCare>().Gear.GetValueOrDefault(pet) ?? [];

    /// <summary>
    /// Without a preset the active one is taken. A hidden pet counts too, since only the serials
    /// are read and not their visibility.
    /// </summary>
    private static IEnumerable<int> WalkingPets(Character character, int? preset = null)
    {
        var outfit = character.State<Outfit>();
        return outfit[preset ?? outfit.Active]!.Pets.snArr.Where(serial => serial != 0);
    }

    private static void ClearMarks(PetCare care)
    {
        // Runs over a copy, because writing to a list while enumerating it makes the enumeration
        // throw.
        foreach (var (position, set) in care.Sets.ToArray().Index())
            care.Sets[position] = set with { newFlag = false };
    }

    private static void SendAll(Player player)
    {
        var care = player.Character.State<PetCare>();
        SendGear(player, care.Gear.Keys);
        player.Send(new SC_PetSetCollectionInfo { vec = [.. care.Sets] });
    }

    /// <summary>
    /// A pet without an entry is sent with zeros in all slots. Undress needs this, as a pet it has
    /// stripped bare has no entry left.
    /// </summary>
    private static void SendGear(Player player, IEnumerable<int> pets) => player.Send(new SC_PetEquipInfoList
    {
        petEquipInfoList =
        [
            .. from pet in pets
               let gear = player.Character.State<PetCare>().Gear.GetValueOrDefault(pet) ?? new int[(int)E_PET_EQUIP_SLOT.MAX]
               select new PetEquipInfo { petSn = pet, petEquipSet = new() { snArr = gear } },
        ],
    });

    private E_RESULT Feed(Player player, CS_PetGrowLv request)
    {
        var (character, bag, foods) = (player.Character, BagOf(player), request.itemMaterialArr);
        if (Find(player, request.itemSerialMain) is not { Type: E_ITEM_TYPE.PET, Expires: false } pet || pet.Level >= Table.GetMaxLevel(pet.Grade))
            return FAILED_WRONG_ITEM_TYPE;
        // Each food is checked alone below, so a serial may come only once: from a stack of 10,
        // two entries of 6 would each pass.
        if (foods.Length == 0 || foods.DistinctBy(food => food.itemSerial).Count() < foods.Length)
            return FAILED_WRONG_INPUT1;

        // Experience starts from what the pet has, coins from 0. A pet at 200 that eats 3 foods
        // worth 50 each comes to 350 and costs 3 times the food's coins.
        var (exp, coins, diet) = (pet.Exp, 0L, Tables.Find<PetInfoData>(pet.Index)!.ItemIndexList);
        foreach (var food in foods)
        {
            if (Inventory.CheckSpendable(character, food.itemSerial, food.stackCount) is not SUCCESSED and var inUse)
                return inUse;
            if (Tables.Find<PetLevelUpCostData>(bag[food.itemSerial].dwItemIndex) is not { } value || !diet.Contains(value.ItemIndex))
                return FAILED_WRONG_ITEM_TYPE;
            (exp, coins) = (exp + (long)value.Exp * food.stackCount, coins + (long)value.Coin * food.stackCount);
        }
        // The last step that can refuse. Payment comes after all checks on the foods, and the pet
        // and the bag change only once it has succeeded.
        if (!World.TryPay(character, out var refusal, Coins(coins)))
            return refusal;

        (var level, exp) = Table.GetGrowth(pet.Grade, exp);
        bag.Update(bag[pet.Serial] with { nLv = level, i64Exp = exp });
        foreach (var food in foods)
            bag.Take(food.itemSerial, food.stackCount);
        World.Raise(new Acted(character, CONTENTS_ACTION.GROW_PET, Subject: pet.Index));
        // Built after the foods are taken, so the remaining counts are those left in the bag.
        return Reply(player, new SC_PetGrowLv
        {
            eResult = SUCCESSED,
            itemSerialMain = pet.Serial,
            lv = level,
            exp = exp,
            itemMaterialArr =
                [.. foods.Select(food => new ItemSnRemainStackCount { itemSerial = food.itemSerial, stackCount = food.stackCount, remainStackCount = bag[food.itemSerial].wStackCnt })],
        }, pet.Serial);
    }

    /// <summary>The request names all that the pet shall wear.</summary>
    private E_RESULT Dress(Player player, CS_PetEquipSet request)
    {
        var (character, pet, serials) = (player.Character, request.petSn, request.equipSet.snArr);
        if (Inventory.RowOf(character, pet) is not { Type: E_ITEM_TYPE.PET })
            return FAILED_NOT_EXIST_ITEM;
        // Checks all slots before anything is stored and answers with the first refusal in slot
        // order.
        if (serials.Select(Check).FirstOrDefault(check => check != SUCCESSED, SUCCESSED) is not SUCCESSED and var refusal)
            return refusal;

        character.State<PetCare>().Dress(pet, serials);
        return Reply(player, new SC_PetEquipSet { eResult = SUCCESSED, petSn = pet, equipSet = request.equipSet, charNo = character.Number }, pet);

        // The order of the cases matters: an empty slot passes before its missing row could refuse
        // it. A piece may already be on this pet, but not on another. As a subtype fits one slot,
        // the same piece can't pass in two. The level limit is held against the character, not the
        // pet.
        E_RESULT Check(int serial, int slot) => Inventory.RowOf(character, serial) switch
        {
            _ when serial == 0 => SUCCESSED,
            null => FAILED_NOT_EXIST_ITEM,
            var row when (int)ItemDataTable.SubTypeToPetEquipSlotIndex(row.SubType) != slot || (character.State<PetCare>().WearerOf(serial) is not 0 and var wearer && wearer != pet) =>
                FAILED_WRONG_ITEM_TYPE,
            var row => row.limitLv > character.Level ? FAILED_CHARACTER_LEVEL_LIMIT : SUCCESSED,
        };
    }

    private E_RESULT UseNextStage(Player player, CS_SelectPetSetType request)
    {
        var care = player.Character.State<PetCare>();
        // Finds nothing both for a set the character lacks and for one whose collected stage is
        // already in use.
        var position = care.Sets.FindIndex(set => set.setIndex == request.selectSetIndex && set.usedSetType < set.collectedSetType);
        if (position < 0)
            return FAILED_WRONG_INPUT1;

        // One stage per request: from stage 1 in use with stage 3 collected, it takes two
        // requests.
        var stage = care.Sets[position].usedSetType + 1;
        care.Sets[position] = care.Sets[position] with { usedSetType = stage };
        ClearMarks(care);
        Reply(player, new SC_SelectPetSetType { result = SUCCESSED, setIndex = request.selectSetIndex, usedType = stage });

        // The totals wait behind the news of the stage.
        World.Get<Equipment>().Refresh(player);
        return SUCCESSED;
    }

    private void Collect(Deed deed)
    {
        if (deed.Kind != DeedKind.GotItem || Tables.Find<ItemRawData>(deed.Subject) is not { Type: E_ITEM_TYPE.PET, refSetItemIndex: > 0, grade: >= FirstGrade } pet)
            return;

        // The first grade, 3, gives PET_SET_1, and grade 5 gives the stage two above it. Pets of
        // lower grades or without a set were turned away before.
        var (sets, index, stage) = (deed.Character.State<PetCare>().Sets, (uint)pet.refSetItemIndex, PetSetType.PET_SET_1 + (pet.grade - FirstGrade));
        var position = sets.FindIndex(set => set.setIndex == index);
        // A new set starts at PET_SET_1 in use, however high the collected stage; UseNextStage
        // raises it from there. The collected stage only rises, so a pet of the same or a lower
        // grade changes nothing and sends nothing.
        if (position < 0)
            sets.Add(new() { setIndex = index, collectedSetType = stage, usedSetType = PetSetType.PET_SET_1, newFlag = true });
        else if (sets[position].collectedSetType < stage)
            sets[position] = sets[position] with { collectedSetType = stage };
        else
            return;
        World.PlayerOf(deed.Character)?.Send(new SC_PetSetInfo { setIndex = index, collectedSetType = stage });
    }

    private void CountArrival(Deed deed)
    {
        if (deed.Kind != DeedKind.GotItem || Tables.Find<ItemRawData>(deed.Subject) is not { Type: E_ITEM_TYPE.PET or E_ITEM_TYPE.PET_EQUIP } row)
            return;

        // The action for gear is found by the distance of its subtype from EQUIP_PET_WEAPON, so
        // both enums must keep the same order.
        var action = row.Type == E_ITEM_TYPE.PET ? CONTENTS_ACTION.GET_PET_ITEM_TYPE : CONTENTS_ACTION.GET_PET_EQUIP_WEAPON + (row.SubType - E_ITEM_SUB_TYPE.EQUIP_PET_WEAPON);
        World.Raise(new Acted(deed.Character, action, deed.Count, row.Index));
        // A pet of these three lines raises a second action beside the general one, again by its
        // distance from the first line.
        if (Tables.Find<PetInfoData>(row.Index) is { GrowUpType: var line and >= (int)E_ITEM_GROW_TYPE.NEXT_PET_1 and <= (int)E_ITEM_GROW_TYPE.NEXT_PET_3 })
            World.Raise(new Acted(deed.Character, CONTENTS_ACTION.GET_PET_ITEM_TYPE_70 + (line - (int)E_ITEM_GROW_TYPE.NEXT_PET_1), deed.Count, row.Index));
    }

    private void Undress(ItemsExpiring expiring)
    {
        var care = expiring.Character.State<PetCare>();
        // Takes each expiring serial as a pet and as a piece, whose wearer is looked up.
        // ContainsKey drops 0 and whatever wears nothing. The list is fixed before the gear
        // changes, as SendGear must still name pets whose entry is gone by then.
        int[] undressed = [.. expiring.Serials.SelectMany(serial => new[] { serial, care.WearerOf(serial) }).Where(care.Gear.ContainsKey).Distinct()];
        // If piece 7 expires, [7, 9] becomes [0, 9]; if the pet itself expires, all its slots
        // become 0 and its pieces are free for others.
        foreach (var pet in undressed)
            care.Dress(pet, [.. care.Gear[pet].Select(serial => expiring.Serials.Contains(pet) || expiring.Serials.Contains(serial) ? 0 : serial)]);
        // The gear of a character without a player is cleared all the same; only the messages are
        // left out.
        if (undressed.Length == 0 || World.PlayerOf(expiring.Character) is not { } player)
            return;

        SendGear(player, undressed);
        World.Get<Equipment>().Refresh(player);
    }

    private void AddPets(Character character, ref Loadout loadout)
    {
        // Passives and gear count for the pets of the loadout's preset, which needn't be the
        // active one.
        foreach (var pet in WalkingPets(character, loadout.Preset))
        {
            World.Get<Skills>().FirstPassiveLevel(Inventory.RowOf(character, pet)?.refSkillIndexPassive1 ?? 0)?.AddStats(loadout.Status);
            World.Get<Equipment>().AddOptions(loadout.Status, character, GearOf(character, pet));
        }
        // Sets count whether or not one of their pets walks, and at the stage in use, not the one
        // collected.
        foreach (var set in character.State<PetCare>().Sets)
            Tables.Find<PetSetData>(set.setIndex)?.AddStats(loadout.Status, set.usedSetType);
    }
}
