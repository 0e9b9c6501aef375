/*
 * Answers the numbered questions that hint rows ask about the player. GetGuideChecker looks a
 * number up in m_GuideCheckerDictionary, and the lambda found there reads the live state through
 * the helpers below, such as worn equipment, bag contents, runes, artifacts and quests. The
 * answers are not cached, so one holds only for the moment of the call. A checker that needs a
 * value its row lacks throws, and Check turns that into Fail.
 */
using Brask;

// The questions that a hint can ask about the player, by their numbers in the tables.
public static partial class GrowAssignmentGuideCheckHelper
{
    /// <param name="a">The row's first list: as a rule what is looked at. A single 0 stands for every slot.</param>
    /// <param name="b">Its second list: the bounds.</param>
    public delegate bool GuideChecker(int[] a, int[] b);

    /// <summary>
    /// The keys are the check types stored in the tables, so a number must keep its meaning. With
    /// Any one match is enough: 101 with a = [0] and b = [20] is true as soon as one worn item is
    /// below level 20, even if the others are at 30. Reading a[0] or b[0] from an empty list
    /// throws. Some checkers, such as 110 to 112, take their bound from a. 137 and 142 are not
    /// exact opposites, nor are 140 and 141: each compares a bool? that may be null, and is false
    /// then.
    /// </summary>
    private static readonly Dictionary<int, GuideChecker> m_GuideCheckerDictionary = new()
    {
        [10] = (_, _) => true,
        [100] = (a, _) => Worn(a).Any(item => item.level < item.max_level),
        [101] = (a, b) => Worn(a).Any(item => item.level < b[0]),
        [102] = (a, b) => Worn(a).Any(item => item.grade >= b[0]),
        [103] = (a, b) => Worn(a).Any(item => item.grade <= b[0]),
        [104] = (a, _) => SocketedStones(a).Any(stone => stone.level < stone.max_level),
        [105] = (a, b) => SocketedStones(a).Any(stone => stone.grade >= b[0]),
        [106] = (a, b) => SocketedStones(a).Any(stone => stone.grade <= b[0]),
        [107] = (a, b) => Worn(a).Any(item => item.Polishing.Level >= b[0]),
        [108] = (a, _) => Worn(a).Any(HasEnoughUpgradeMaterials),
        [109] = (_, _) => HasEmptyRuneSlot(),
        [110] = (a, _) => Gear.Runes.GetEquippedItems().Exists(rune => rune.level <= a[0]),
        [111] = (a, _) => Gear.Runes.GetEquippedItems().Exists(rune => rune.grade >= a[0]),
        [112] = (a, _) => Gear.Runes.GetEquippedItems().Exists(rune => rune.grade <= a[0]),
        [113] = (a, _) => Worn(a).Any(HasEnoughEnchantMaterials),
        [114] = (a, b) => ArtifactLevels(a).Any(level => level >= b[0]),
        [115] = (a, b) => Worn(a).Any(item => item.enchant_level <= b[0]),
        [116] = (a, _) => ArenaColosseumLeagueDataTableAdapter.instance.Get(UserDataStorage.ArenaColosseumInfo.LeagueIndex) is not { } league || league.Index <= a[0],
        [117] = (_, _) => SkillModel.m_Model.RemainPoint > 0,
        [118] = (a, _) => a.Select(ConvertAchieveTurnType).Any(IndicatorManager.AchieveIndicatorInformation.HasReward),
        [119] = (_, _) => UserDataStorage.GuildInfo.Value.IsJoinedGuild(),
        [120] = (_, _) => IsAttendanceDue(UserDataStorage.AccountInfo.Value.m_attandenceMonthInfo),
        [121] = (_, _) => UserDataStorage.DailyRewardInfo.Value is { hasNewAttendanceSpecial: true },
        [122] = (_, _) => PlazaManager.instance.IsRecvPlazaNewsRewardAnything(),
        [123] = (_, _) => CanAcceptSubQuest(),
        [124] = (_, _) => Quests.AcceptableDailyQuestList.Count > 0,
        [126] = (_, _) => IsLit(IndicatorManager.SpecializeIndicatorInformation),
        [127] = (a, _) => a.Any(type => Tickets((E_TICKET_TYPE)type) > 0),
        [128] = (_, _) => false,
        [129] = (_, _) => !UserDataStorage.ArenaColosseumInfo.SeasonInfo.Value.IsRankedMatchLocked,
        [130] = (_, _) => InfiltrationDataTable.instance.GetAll().Any(row => UI_Infiltration.CanStartInfiltrationWithConflictState(row.RefMapIndex)),
        [131] = (_, _) => BattleFieldManager.instance.CanJoinAnyProgressBattleField(),
        [132] = (a, b) => Worn(a).Any(item => item.itemData.SubType.IsActivePolish() && item.Polishing.Level <= b[0]),
        [133] = (a, b) => ArtifactLevels(a).Any(level => level <= b[0]),
        [134] = (_, _) => Enumerable.Range(0, SystemDefine.MAX_EVENTMISSION + 2).Any(IndicatorManager.MissionIndicatorInformation.HasReward),
        [135] = (_, _) => Enumerable.Range(1, 4).Any(HasDailyReward),
        [136] = (a, _) => IndicatorManager.ShopIndicatorInformation.HasFreeItemInCategory((ShopCategoryTypes)a[0], -1),
        [137] = (_, _) => IsMainQuestHard() == true,
        [138] = (a, _) => Worn(a).Any(item => item.EquippedSoulStoneCount < item.EquipableSoulStoneCount),
        [139] = (a, _) => Worn(a).Any(item => item.CanOverLevel),
        [140] = (_, _) => IsTowerFloorHard() == true,
        [141] = (_, _) => IsTowerFloorHard() == false,
        [142] = (_, _) => IsMainQuestHard() == false,
        [143] = (a, _) => IsFullyEquipped(a),
        [144] = (_, _) => false,
        [145] = (_, _) => false,
        [146] = (_, _) => false,
        [147] = (a, _) => Worn(a).Any(item => item.CanOverLevel_EnoughMaterials(BagItems)),
        [148] = (a, _) => Worn(a).Any(item => item.level >= item.max_level),
        [1000] = (a, b) => FirstStacks(a) <= b[0],
        [1001] = (a, b) => LoosePieces(a).Count(item => item.grade >= b[0]) >= b[1],
        [1002] = (a, b) => LoosePieces(a).Count(item => item.grade >= b[0]) <= b[1],
        [1003] = (_, b) => BagItems.Count(item => item.itemData.Type == E_ITEM_TYPE.SOULSTONE && item.SoulStoneOwner is null) <= b[0],
        [1004] = (a, b) => LooseRunes(a[0]) >= b[0],
        [1005] = (a, b) => LooseRunes(a[0]) <= b[0],
        [1006] = (_, _) => IsLit(IndicatorManager.ArtifactIndicatorInformation),
        [1007] = (a, b) => FirstStacks(a) >= b[0],
        [1008] = (a, b) => LoosePieces(a).Count(item => item.grade <= b[0]) >= b[1],
        [1009] = (a, b) => LoosePieces(a).Count(item => item.grade <= b[0]) <= b[1],
    };

    /// <summary>
    /// Requires a selected character: the ! checks nothing at run time, so without one Gear and the
    /// other readers throw.
    /// </summary>
    private static CharacterObjectData Character => CharacterManager.instance.GetSelectedCharacterObjectData()!;
    private static Equipments Gear => Character.Equipments;
    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
    private static IEnumerable<InvenItemClient> BagItems => Inventory[InventoryOfCharacter.Bag.item].Items;
    private static QuestManager Quests => QuestManager.instance;

    /// <summary>
    /// No selected realm reads as 0 tickets.
    /// </summary>
    private static int Tickets(E_TICKET_TYPE type) => UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos.GetCount(type) ?? 0;

    private static bool IsLit(IndicatorInformation indicator) => indicator.IndicatorState is IndicatorState.New or IndicatorState.Attention;

    /// <summary>
    /// Only a list of exactly one 0 means every slot, from 0 up to and including ACC_BRACELET2,
    /// hence the + 1. Otherwise each sub type gives the slots it maps to, and one without a mapping
    /// gives none.
    /// </summary>
    private static IEnumerable<E_CHARACTER_EQUIP_SLOT> SlotsOf(int[] subTypes) => subTypes is [0]
        ? Enumerable.Range(0, (int)E_CHARACTER_EQUIP_SLOT.ACC_BRACELET2 + 1).Select(slot => (E_CHARACTER_EQUIP_SLOT)slot)
        : subTypes.SelectMany(subType => ItemDataTable.SubTypeToCharacterEquipSlots((E_ITEM_SUB_TYPE)subType) ?? []);

    /// <summary>
    /// OfType drops the nulls of empty slots, so an Any over the result is false when nothing is
    /// worn there.
    /// </summary>
    private static IEnumerable<InvenItemClient> Worn(int[] subTypes) => SlotsOf(subTypes).Select(Gear.GetEquippedItem).OfType<InvenItemClient>();

    private static IEnumerable<InvenItemClient> SocketedStones(int[] subTypes) =>
        Worn(subTypes).SelectMany(item => Enumerable.Range(0, item.soul_stones.Length).Select(item.GetSoulStone)).OfType<InvenItemClient>();

    /// <summary>
    /// Equipment slots and costume slots are tested apart, and [0] takes the costume sub types from
    /// the whole enum. All is true on an empty sequence, so a list that yields neither slots nor
    /// costumes counts as fully equipped.
    /// </summary>
    private static bool IsFullyEquipped(int[] subTypes)
    {
        var costumes = (subTypes is [0] ? Enum.GetValues<E_ITEM_SUB_TYPE>() : subTypes.Select(subType => (E_ITEM_SUB_TYPE)subType)).Where(subType => subType.IsCostume());
        return SlotsOf(subTypes).All(slot => Gear.GetEquippedItem(slot) is not null)
            && costumes.All(subType => Gear.GetEquippedCostume(subType.ToEquipCostumeSlotType()) is not null);
    }

    /// <summary>
    /// Adds the stacks in the inventory to the exchange seals under the same index, so the cost
    /// checks below accept either.
    /// </summary>
    private static int Held(int itemIndex) => Inventory.GetStackableItemCount(itemIndex) + UserDataStorage.ExchangeSealItemInfo.Value.GetItemCount((uint)itemIndex);

    /// <summary>
    /// Without cost data the answer is false; holding exactly the cost is enough.
    /// </summary>
    private static bool HasEnoughUpgradeMaterials(InvenItemClient item) =>
        UserDataStorage.ItemGrowInfo_Upgrade.Value.GetCostData(item) is { } cost && Held((int)cost.RefItemIndex) >= cost.ItemCount;

    /// <summary>
    /// The cost is looked up under the next level: an item at enchant level 4 needs the row for 5.
    /// Without such a row the answer is false.
    /// </summary>
    private static bool HasEnoughEnchantMaterials(InvenItemClient item) =>
        MagicEnchantDataTable.instance.GetData(item.itemData.SubType, item.enchant_level + 1) is { } cost && Held(cost.magicdust_index) >= cost.magicdust_cost;

    /// <summary>
    /// Counts one stack per index, the first found, and 0 for an item that is not in the bag. For
    /// [5, 7] with stacks of 30 and 20 of item 5 and none of item 7, the result is 30.
    /// </summary>
    private static int FirstStacks(int[] itemIndices) => itemIndices.Sum(index => BagItems.FirstOrDefault(item => item.itemData.Index == index)?.stack_count ?? 0);

    /// <summary>Equipment that is not worn, and the essences that stand in for it.</summary>
    private static IEnumerable<InvenItemClient> LoosePieces(int[] subTypes)
    {
        // Essences have sub types of their own, so the wanted ones are translated first. The set
        // keeps an essence from being counted twice when two sub types translate alike.
        var essences = subTypes.Select(subType => ((E_ITEM_SUB_TYPE)subType).ToEssenceSubType()).ToHashSet();
        return subTypes.SelectMany(subType => BagItems.Where(item => (int)item.itemData.SubType == subType && !Gear.Items.IsEquipped(item)))
            .Concat(BagItems.Where(item => item.itemData.Type == E_ITEM_TYPE.ESSENCE && essences.Contains(item.itemData.SubType)));
    }

    private static int LooseRunes(int leastGrade) => Inventory[InventoryOfCharacter.Bag.rune].Items.Count(rune => rune.grade >= leastGrade && !Gear.Runes.IsEquipped(rune));

    private static bool HasEmptyRuneSlot()
    {
        // The search starts at the first slot of Page_1 and runs to the end of the array; earlier
        // positions are not looked at. If first is 1 and the length is 7, slots 1 to 6 are
        // checked.
        var first = Equipment_Rune.ToArrayIndex(Equipment_Rune.RelicPage.Page_1, Equipment_Rune.Slot.Slot_1);
        return Enumerable.Range(first, Gear.Runes.equiped_serials.Length - first).Any(slot => Gear.Runes[slot] is null);
    }

    /// <summary>
    /// A lone 0 stands for all slots, as in SlotsOf. Each matching slot gives one level, and no
    /// match gives an empty sequence.
    /// </summary>
    private static IEnumerable<int> ArtifactLevels(int[] uniqueIndices) => ArtifactDataTable.instance.ArtifactSlotDataList
        .Where(slot => uniqueIndices is [0] || uniqueIndices.Contains(slot.UniqueIndex))
        .Select(slot => ArtifactManager.instance.GetSlotLevel(slot.ArtifactIndex, slot.SlotIndex));

    /// <summary>
    /// The table codes are mapped by hand because they follow their own order, with Event at 3 and
    /// Forever at 4. An unknown code throws, though in checker 118 only if Any has found no reward
    /// before reaching it.
    /// </summary>
    private static AchieveTurnType ConvertAchieveTurnType(int code) => code switch
    {
        1 => AchieveTurnType.Day,
        2 => AchieveTurnType.Week,
        3 => AchieveTurnType.Event,
        4 => AchieveTurnType.Forever,
        _ => throw new NotSupportedException($"{code} is no period of achievements."),
    };

    /// <summary>
    /// The next attendance must have a row: with 6 counted, a row for 7 is looked for, and past the
    /// last row nothing is due.
    /// </summary>
    private static bool IsAttendanceDue(AttendanceMonthInfo month) => month.m_isFirstViewAttandence
        && AttendanceMonthDataTable.instance.GetItems(month.m_startDate, month.m_attendanceType).Exists(row => row.AttendanceCount == month.attendanceCount + 1);

    private static bool CanAcceptSubQuest() => SceneDataTable.instance.GetSceneDataListForQuestPlay(MissionViews.Realm)
        .Where(scene => QuestGroupDataTable.instance.IsSubQuestPlayMap(scene.SceneID))
        .SelectMany(scene => QuestGroupDataTable.instance.GetSubQuestGroupList(scene.SceneID)).Any(Quests.IsAcceptableQuestGroupData);

    /// <summary>Null without a main quest.</summary>
    private static bool? IsMainQuestHard() =>
        Quests.CurMainQuest is { } quest ? Quests.GetQuestDifficultyLevelOfPlayer(quest.QuestGroupData) == QuestManager.QuestDifficultyLevel.Hard : null;

    /// <summary>The mean of the difficulties for attack and defence, rounded up. Null while no floor is selected.</summary>
    private static bool? IsTowerFloorHard() => UserDataStorage.EternalSanctumInfo.Value?.GetFloorData(IndunTypes.EternalSanctum_Single) is { } floor
        ? (int)UtilCode.GetDifficultyLevel(Character.TotalAttack, floor.power_min, floor.power_max)
            + (int)UtilCode.GetDifficultyLevel(Character.TotalDefence, floor.defence_min, floor.defence_max) > 2
        : null;
}
