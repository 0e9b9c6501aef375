/*
 * Decides whether the condition in a tutorial's row holds for the selected character. Filter is
 * the entry: it sends quest groups to FilterByQuestGroup, the one filter that can end the whole
 * search, and turns the yes or no of Passes into an answer for the rest. What the FilterValue
 * fields mean depends on the FilterType. The state comes from the quest, inventory and character
 * managers at the time of the call, so the same row can give another answer later.
 */
using FilterTypes = TutorialData.FilterTypes;

// The condition that a tutorial has besides its trigger.
public sealed partial class TutorialManager
{
    /// <summary>
    /// HasNoMaxLevelWeapon passes up to level 29 and fails at 30; it also fails if no weapon is
    /// worn.
    /// </summary>
    private const int MaxWeaponLevel = 30;

    /// <summary>
    /// Two answers would not do, because an unfinished quest group must also keep later tutorials
    /// from being tried.
    /// </summary>
    private enum FilterAnswer
    {
        Fails,
        Passes,

        /// <summary>No other tutorial is tried either.</summary>
        EndsSearch,
    }

    private static QuestManager Quests => QuestManager.instance;

    /// <summary>
    /// False as well if there is no character or no record, and OfRealm then takes the second
    /// value.
    /// </summary>
    private static bool IsOfTarsk => CharacterManager.instance.GetSelectedCharacterObjectData()?.Record?.Realm == (int)E_REALM.TARSK;

    /// <summary>Whether an item is equipment of one of the grades and types. A missing list lets all pass, an empty one none.</summary>
    /// <param name="onlyAttributeItem">It must have an attribute.</param>
    public static bool IsItemFilteredByHasEquipItemFilter(
        InvenItemClient? item, bool onlyAttributeItem, IReadOnlyCollection<int>? grades, IReadOnlyCollection<E_ITEM_SUB_TYPE>? subTypes) =>
        item is { itemData: { IsNotNull: true, Type: E_ITEM_TYPE.EQUIP } row }
        && (!onlyAttributeItem || item.AttributeOptionData is not null)
        && grades?.Contains(item.grade) != false
        && subTypes?.Contains(row.SubType) != false;

    /// <summary>
    /// FilterValue1 of 1 asks for an attribute, FilterValues2 lists the grades and FilterValues3
    /// the types. A missing list of types stays null instead of becoming empty, because an empty
    /// one would let nothing pass.
    /// </summary>
    public static bool IsItemFilteredByHasEquipItemFilter(InvenItemClient? item, TutorialData row) =>
        row.FilterType == FilterTypes.HasEquipItem
        && IsItemFilteredByHasEquipItemFilter(
            item, row.FilterValue1 == 1, row.FilterValues2, row.FilterValues3 is { } types ? System.Array.ConvertAll(types, static type => (E_ITEM_SUB_TYPE)type) : null);

    /// <summary>
    /// Takes CompleteQuestGroup out first; Passes does not know that type and would answer false.
    /// </summary>
    private FilterAnswer Filter(TutorialData row, CharacterObjectData character, int newItemSerial) => row.FilterType switch
    {
        FilterTypes.CompleteQuestGroup => FilterByQuestGroup(row),
        _ when Passes(row, character, newItemSerial) => FilterAnswer.Passes,
        _ => FilterAnswer.Fails,
    };

    /// <summary>
    /// Status ranges include the lower bound and leave out the upper: with 100 and 200, an attack
    /// of 100 passes and 200 fails. CompleteQuestGroupWithStatus needs only one of attack and
    /// defence below its limit. For HasEquipItem, a newItemSerial other than 0 tests that item
    /// alone, while 0 searches the bag. An unknown type fails.
    /// </summary>
    private bool Passes(TutorialData row, CharacterObjectData character, int newItemSerial) => row.FilterType switch
    {
        FilterTypes.None or FilterTypes.RemoveTutorials => true,
        FilterTypes.Status => character.TotalAttack >= row.FilterValue1 && character.TotalAttack < row.FilterValue2
            && character.TotalDefence >= row.FilterValue3 && character.TotalDefence < row.FilterValue4,
        FilterTypes.MapAllQuestClear => Quests.CurMainQuest is not { } quest
            || QuestGroupDataTable.instance.GetMainQuestStepIndex(SceneManager.instance.CurrentScene?.SceneID ?? 0, quest.QuestGroupIndex) == -1,
        FilterTypes.HasSetItem => ItemSetIndicatorInformation.FindApplicable() > 0,
        FilterTypes.CompleteQuestGroupWithStatus => Quests.CurMainQuest is { } quest && quest.QuestGroupIndex >= OfRealm(row)
            && (character.TotalAttack < row.FilterValue3 || character.TotalDefence < row.FilterValue4),
        FilterTypes.HasNoMaxLevelWeapon => character.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON) is { level: < MaxWeaponLevel },
        FilterTypes.CompleteTutorial => !Model.RemainTutorialIndices.Contains(row.FilterValue1),
        FilterTypes.CompleteQuest => Quests.IsCompletedQuest(OfRealm(row)),
        FilterTypes.FullInventory => !Bag.IsFull,
        FilterTypes.HasEquipItem => newItemSerial != 0
            ? IsItemFilteredByHasEquipItemFilter(UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(newItemSerial), row)
            : Bag.Items.Any(item => IsItemFilteredByHasEquipItemFilter(item, row)),
        _ => false,
    };

    private static InvenItemClientContainer Bag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item];

    /// <summary>The first value is for Tarsk, the second for Hollin.</summary>
    private static int OfRealm(TutorialData row) => IsOfTarsk ? row.FilterValue1 : row.FilterValue2;

    private static FilterAnswer FilterByQuestGroup(TutorialData row)
    {
        var index = OfRealm(row);
        // An index without a group skips these checks and goes on to the one for repeatable
        // quests.
        if (QuestGroupDataTable.instance.Get(index) is { } group)
        {
            // && binds tighter than ||, so there are three separate reasons to end the search: an
            // awakening group that is not completed, no current main quest, or a main group that
            // is not completed.
            if (group.QuestType == QUEST_TYPE.AWAKEN && !Quests.IsCompletedQuestGroup(index) || Quests.CurMainQuest is null
                || group.QuestType == QUEST_TYPE.MAIN && !Quests.IsCompletedMainQuestGroup(index))
            {
                return FilterAnswer.EndsSearch;
            }
        }

        // FilterValue3 of 1 holds the tutorial back while a repeatable quest is active on the
        // current map. This only fails the row, so other tutorials can still be tried.
        return row.FilterValue3 == 1 && Quests.GetActiveQuestGroupListByMapIndex(SceneManager.instance.CurrentScene?.SceneID ?? 0)
            .Exists(static active => active.QuestType == QUEST_TYPE.REPEATABLE) ? FilterAnswer.Fails : FilterAnswer.Passes;
    }
}
