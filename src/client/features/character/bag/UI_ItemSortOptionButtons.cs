/*
 * Opens a list of sort orders that fits the kind of item now filtered, and applies the one the
 * player clicks. OnClickToggle looks up the set for the store's current part type and
 * ReloadSortButtons draws it; OnClickSortButton then turns the direction of the chosen element and
 * runs its ApplySort. The directions live in comparers outside this class, reached by reference,
 * so they outlast the list. Item orders sort the store and notify its listeners, while pet orders
 * just raise an event for a listener to act on.
 */
using Engine;
using OrderType = ItemComparerBase.OrderType;
using SortKey = ItemComparer_SortBase.SortComparerTypes;

/// <summary>The sort orders beside a list of items. Each button turns one order of a shared comparer round.</summary>
public sealed class UI_ItemSortOptionButtons : UI_OpenedList
{
    /// <summary>
    /// Built once and shared by all instances. Its elements hold delegates and not comparers, so
    /// Store and Complex are looked up at each use and not when the table is made.
    /// </summary>
    private static readonly Dictionary<ItemPartTypes, SortOptionSet> s_SortOptionSets = InitSortOptionSets();

    /// <summary>
    /// Set when the list is toggled, and null if the part type has no entry; OnClickSortButton then
    /// does nothing.
    /// </summary>
    private SortOptionSet? ActiveSortOptionSet;

    public Label m_selectText;
    [Optional] public Label? m_title;

    /// <summary>Each label's parent is its button.</summary>
    public Label[] m_sharedSortTexts = [];
    /// <summary>
    /// Runs parallel to m_sharedSortTexts: the arrow at an index belongs to the label at the same
    /// index.
    /// </summary>
    public Image[] m_sortOrderImage = [];

    /// <summary>
    /// Returns a reference to the comparer's own field, so that a caller can both read the
    /// direction and change it in place.
    /// </summary>
    private delegate ref OrderType Order();

    public XAction OnUpdatePetInventory { get; } = new();
    public XAction OnUpdateSoulItemInventory { get; } = new();

    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static ItemComparer_Complex Complex => UI_CharacterInfo.comparer_complex;

    public void OnClickToggle()
    {
        ActiveSortOptionSet = s_SortOptionSets.GetValueOrDefault(Store.SortingFilter.ItemPartType);
        // An open list closes, and a closed one opens only if there is a set to show. That is why
        // the set can be taken as not null below.
        SetActiveObject(!Owner.Active && ActiveSortOptionSet is not null);
        if (Owner.Active)
            ReloadSortButtons(ActiveSortOptionSet!);
    }

    public void OnClickSortButton(int sortButtonIndex)
    {
        // An index past the set's elements, or a click without a set, changes nothing and leaves
        // the list as it is.
        if (ActiveSortOptionSet?.Elements.ElementAtOrDefault(sortButtonIndex) is not { } option)
            return;

        m_selectText.Text = option.ButtonTextKey.Text();
        // Both "ref"s are needed: without them the toggle below would change a local copy, and the
        // comparer would keep its old direction.
        ref var order = ref option.Order();
        order = order.GetToggleValue();
        SetActiveObject(false);
        // Runs after the toggle, so the sort gets the new direction.
        option.ApplySort(this, order);
    }

    /// <summary>
    /// Only the caption goes back to a fixed text; the directions in the comparers stay as the
    /// player left them.
    /// </summary>
    public void OnChanagedInventoryTab() => m_selectText.Text = TextEnum.MESSAGE_UI_ItemSortOptionButtons_01.Text();

    public void OnChanagedSoulInventoryTab() => m_selectText.Text = TextEnum.AWAKEN_SOUL_ITEM_MSG_05.Text();

    private static Dictionary<ItemPartTypes, SortOptionSet> InitSortOptionSets()
    {
        const TextEnum Grade = TextEnum.MESSAGE_UI_CharacterDetailInfo_01, Level = TextEnum.MESSAGE_UI_ItemSortOptionButtons_09;
        const TextEnum Attack = TextEnum.MESSAGE_UI_ItemSortOptionButtons_03, Defence = TextEnum.MESSAGE_UI_ItemSortOptionButtons_05;

        // The grade and level elements are shared by many sets, so turning the grade order round
        // among weapons also turns it for armor, wings and costumes.
        var grade = ByComplex(Grade, () => ref Complex.m_orderType_grade, () => (Complex.apply_type, Complex.apply_grade) = (false, true));
        var level = ByComplex(Level, () => ref Complex.m_orderType_level, () => (Complex.apply_type, Complex.apply_grade) = (false, true));
        var attribute = ByComplex(TextEnum.UI_ATTRIBUTE_TITLE, () => ref Complex.m_orderType_attribute, () => (Complex.apply_type, Complex.apply_attribute) = (false, true));
        var part = ByComplex(
            TextEnum.UI_ITEMSORTOPTIONBUTTONS_PART, () => ref Complex.m_orderType_CostumePart, () => (Complex.apply_type, Complex.apply_set, Complex.apply_part) = (false, false, true));
        // The kind, attack, defence and HP orders all turn the one field that ItemOrder returns.
        // If attack is turned among weapons, the defence button for armor starts from the
        // direction that this left.
        var kind = ByComplex(TextEnum.UI_ITEMSORTOPTIONBUTTONS_TYPE, ItemOrder, () => Complex.apply_type = true);
        var attack = ByStat(Attack, ItemOrder, SortKey.Attack);
        SortOptionSet costumes = new(TextEnum.UI_ITEMSORTOPTIONBUTTONS_SORT_COSTUME, grade, level, part);
        // A part type without an entry here gets no list at all. Runes reuse the kind order under
        // another caption; the copy made by "with" keeps the same field and switches.
        return new()
        {
            [ItemPartTypes.WEAPON] = new(TextEnum.MESSAGE_UI_ItemSortOptionButtons_02, grade, level, attack, attribute),
            [ItemPartTypes.ARMOR] = new(TextEnum.MESSAGE_UI_ItemSortOptionButtons_04, grade, level, ByStat(Defence, ItemOrder, SortKey.Defence)),
            [ItemPartTypes.ACCESSORY] = new(TextEnum.MESSAGE_UI_ItemSortOptionButtons_06, grade, level, ByStat(TextEnum.MESSAGE_UI_EquipAutoWear_Popup_04, ItemOrder, SortKey.HP), attribute),
            [ItemPartTypes.SOULSTONE] = new(TextEnum.MESSAGE_UI_ItemSortOptionButtons_07, grade, level, kind),
            [ItemPartTypes.WING] = new(TextEnum.MESSAGE_UI_ItemSortOptionButtons_08, grade, level, attack),
            [ItemPartTypes.COSTUME] = costumes,
            [ItemPartTypes.FACE] = costumes,
            [ItemPartTypes.CostumeSeries] = costumes,
            [ItemPartTypes.COSTUME_WING] = new(costumes.TitleTextKey, grade, level, attack),
            [ItemPartTypes.COSTUME_WEAPON] = new(costumes.TitleTextKey, grade, level, attack, attribute),
            [ItemPartTypes.RUNE] = new(TextEnum.UI_Rune_117, grade, kind with { ButtonTextKey = TextEnum.UI_Rune_121 }),
            [ItemPartTypes.PET] = Pets(() => ref Store.PetComparer.OrderTypeGrade, () => ref Store.PetComparer.OrderTypeLevel),
            [ItemPartTypes.PET_EQUIPMENT] = Pets(() => ref Store.PetEquipItemComparer.OrderTypeGrade, () => ref Store.PetEquipItemComparer.OrderTypeLevel),
            [ItemPartTypes.SOUL_WEAPON] = new(TextEnum.AWAKEN_SOUL_ITEM_MSG_06, ByStat(Attack, SoulItemOrder, SortKey.Attack)),
            [ItemPartTypes.SOUL_ARMOR] = new(TextEnum.AWAKEN_SOUL_ITEM_MSG_10, ByStat(Defence, SoulItemOrder, SortKey.Defence)),
        };

        static ref OrderType ItemOrder() => ref Complex.m_orderType_type;
        // Soul weapons and soul armor share this field, so turning one order also turns the other.
        static ref OrderType SoulItemOrder() => ref UI_AwakenSoulInfo.SoulItemComparerComplex.m_orderType_type;
        static SortOptionSet Pets(Order byGrade, Order byLevel) =>
            new(TextEnum.MESSAGE_UI_ItemSortOptionButtons_01, new Element(Grade, byGrade, SortPetInventory), new Element(Level, byLevel, SortPetInventory));
    }

    /// <summary>
    /// The direction argument is ignored, because the toggle has already written it into Complex.
    /// The switches are set before Complex is handed to the store, and sorting is left to
    /// SortAndNotify so that it happens once.
    /// </summary>
    private static Element ByComplex(TextEnum caption, Order order, Action setSwitches) => new(caption, order, (_, _) =>
    {
        setSwitches();
        Store.SetFilterComplex(Complex, doSort: false);
        SortAndNotify();
    });

    /// <summary>
    /// Here the direction must be passed on, since the store is given a stat key and not the
    /// comparer whose field was toggled.
    /// </summary>
    private static Element ByStat(TextEnum caption, Order order, SortKey stat) => new(caption, order, (_, direction) =>
    {
        Store.SetFilterComparer(stat, doSort: false, direction);
        SortAndNotify();
    });

    /// <summary>
    /// Expects the filter to be set already. Sorting comes before the notification, so that
    /// listeners redraw from the new order.
    /// </summary>
    private static void SortAndNotify()
    {
        Store.SortForced = true;
        Store.SortForce(initComparer: false);
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
    }

    /// <summary>
    /// Nothing is sorted here. The toggled direction is already in the pet comparer, and whoever
    /// listens to the event has to sort with it.
    /// </summary>
    private static void SortPetInventory(UI_ItemSortOptionButtons buttons, OrderType order) => buttons.OnUpdatePetInventory.DoEach();

    private void ReloadSortButtons(SortOptionSet set)
    {
        if (m_title.Exists())
            m_title.Text = set.TitleTextKey.Text();
        // Goes by the labels, not the elements: with four labels, the two pet orders fill indices
        // 0 and 1, and the buttons at 2 and 3 are hidden. A set with more elements than labels
        // would show just the first ones.
        for (var i = 0; i < m_sharedSortTexts.Length; i++)
        {
            m_sharedSortTexts[i].Owner.Parent!.Active = i < set.Elements.Length;
            if (i >= set.Elements.Length)
                continue;

            m_sharedSortTexts[i].Text = set.Elements[i].ButtonTextKey.Text();
            // The arrow shows the direction now in force, not the one a click would bring.
            m_sortOrderImage[i].Sprite = UI_DropDownSort.DropItem.GetArrowImage(set.Elements[i].Order() == OrderType.ASC);
        }
    }

    private sealed record SortOptionSet(TextEnum TitleTextKey, params Element[] Elements);

    /// <summary>
    /// ApplySort is called with the direction as it is after the toggle.
    /// </summary>
    private sealed record Element(TextEnum ButtonTextKey, Order Order, Action<UI_ItemSortOptionButtons, OrderType> ApplySort);
}
