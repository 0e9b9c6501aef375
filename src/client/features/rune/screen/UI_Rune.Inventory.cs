/*
 * Fills the bag list of the rune screen and routes a tap on it. UpdateView_Inventory hands the
 * serials that IsListed or IsMaterial turns down to the shared inventory store as an ignore list,
 * then sorts and shows what is left. The state, the selected tab, the kind filter and the runes
 * chosen for development all feed that result, so a change to one of them needs another call.
 * FilterControllers keeps the kind and SortControllers the directions, and both raise an event
 * after a choice so that the screen can rebuild the list. lstRune_Click reads the same state to
 * decide what a tap does.
 */
using Engine;
using OrderType = ItemComparerBase.OrderType;

// The list of runes or materials. What the player does in the other half of the screen decides what is listed, and what a tap means.
public sealed partial class UI_Rune
{
    public enum TabInventory
    {
        Rune = 0,
        Material = 1,
        HolyRune = 2,
    }

    /// <summary>
    /// Runes of TopGrade can no longer be upgraded or start a composition, but they are the ones
    /// offered for decomposition. RunesPerRow turns a position in the list into a row to scroll to.
    /// </summary>
    public const int TopGrade = 6, RunesPerRow = 5;

    public UI_ScrollViewTemplate m_ListViewRune;
    public SceneObject m_EmptyText;
    public FilterControllers m_FilterController;
    public SortControllers m_SortController;

    /// <summary>
    /// HolyRune counts as a rune tab too, as everything but Material does.
    /// </summary>
    private bool ShowsRunes => m_TabInventory.SelectedIndex != (int)TabInventory.Material;

    /// <summary>
    /// Works on the shared store, so the filter set here stays in force until WhenDisabled puts
    /// back the one saved in WhenEnabled. Because PutOn returns early, code that leaves PutOn has
    /// to change the state before it calls this.
    /// </summary>
    private void UpdateView_Inventory()
    {
        // The chosen rune's popup covers the list.
        if (m_State == States.PutOn)
            return;

        // The rules are handed over in reverse, as the serials to leave out. Runes and materials
        // lie in different bags, so each side reads its own.
        int[] leftOut = ShowsRunes
            ? [.. RuneBag.Items.Where(rune => !IsListed(rune)).Select(static rune => rune.serial)]
            : [.. Store.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items.Where(static item => !IsMaterial(item)).Select(static item => item.serial)];
        // Sorting is put off to SortForce just below. Both calls have to come before
        // FilterPassedItems and FilteredItemCount are read, or the list and the empty text would
        // show the former filter.
        Store.SetFilter(doSort: false, filter: new()
        {
            ItemPartType = ShowsRunes ? ItemPartTypes.RUNE : ItemPartTypes.MATERIAL,
            ItemGrowType = ItemGrowTypes.None,
            Comparer = ShowsRunes ? SortControllers.Comparer : new ItemComparer_SortByPart(),
            ignoreItemserials = leftOut,
        });
        Store.SortForce(initComparer: false);
        if (m_State == States.DevReinforce && m_RuneDev.Exists())
            m_RuneDev.Reinforce.UpdateView_Material();
        m_ListViewRune.SetData(Store.FilterPassedItems);
        m_EmptyText.Active = Store.FilteredItemCount == 0;
    }

    /// <summary>Something that runes of some grade are upgraded or composed with.</summary>
    private static bool IsMaterial(InvenItemClient item) => item.nEpochTimeExpire < 1 && ItemGrowCostDataTable.instance.List
        .Exists(cost => cost.Type is >= E_ITEM_GROW_TYPE.RUNE_UPGRADE_OF_ATTACK and <= E_ITEM_GROW_TYPE.RUNE_COMPOSE && cost.RefItemIndex == item.itemData.Index);

    /// <summary>
    /// Outside development a rune is listed if it is not worn and passes the kind filter. In
    /// development the state adds its own rules, which change once a rune has been chosen.
    /// </summary>
    private bool IsListed(InvenItemClient rune)
    {
        var (isWorn, isFull, kind) = (Worn.IsEquipped(rune), Runes.IsFull(rune.grade, rune.level), m_FilterController.m_SelectedFilterIndex);
        // Kind 0 lets all runes through. Composing skips the filter, since there the chosen rune
        // itself fixes the kind.
        if (m_State != States.DevCompose && kind != 0 && (int)rune.itemData.SubType != kind)
            return false;
        if (!IsDeveloping)
            return !isWorn;
        // A rune with a time limit cannot be developed, even while it has not run out.
        if (rune.nEpochTimeExpire > 0 || !m_RuneDev.Exists())
            return false;

        // Before a choice, upgrading and composing list full runes below TopGrade, worn ones
        // included; after it, worn and locked runes drop out. With a grade 3 attack rune chosen
        // for composing, unworn and unlocked grade 3 attack runes remain at whatever level, less
        // those already in DataSourceMaterials. Reinforcing lists unworn runes that are not full,
        // then any other unworn, unlocked one. The last arm serves DevDecompose, where a rune
        // without a table row passes and one with a row must be above LevelCondition.
        return m_State switch
        {
            States.DevUpgrade => isFull && rune.grade < TopGrade && (m_RuneDev.Upgrade.DataSource is not { } chosen || (rune != chosen && !isWorn && !rune.isLock)),
            States.DevCompose => !rune.isLock && (m_RuneDev.Compose.DataSource is { } main
                ? !isWorn && rune != main && rune.grade == main.grade && rune.itemData.SubType == main.itemData.SubType && !m_RuneDev.Compose.DataSourceMaterials.Contains(rune)
                : isFull && rune.grade < TopGrade),
            States.DevReinforce => !isWorn && (m_RuneDev.Reinforce.DataSource is { } main ? rune != main && !rune.isLock : !isFull),
            _ => !isWorn && !rune.isLock && rune.grade == TopGrade && rune != m_RuneDev.Decompose.DataSource
                && (ItemDecompositionDataTable.instance.GetData(rune) is not { } parts || rune.level > parts.LevelCondition),
        };
    }

    private void lstRune_Click(InvenItemClient? item)
    {
        // An empty cell arrives as null.
        if (item is null || Relic is null)
            return;
        // An expiry of 0 means no limit. The server's clock decides, and the very second of expiry
        // already counts as expired. The marks below are then left as they are.
        if (item.nEpochTimeExpire > 0 && UtilCode.EpochToDateTime(item.nEpochTimeExpire) <= NetworkManager.ServerNow)
        {
            UI_BMessageBox.Show(TextEnum.UI_Rune_12000147);
            return;
        }

        // The tap counts as having seen the item, even when nothing opens, as with a rune tapped
        // in PutOn.
        Indicators.ClearNewIndicator(item.serial);
        Uniques.ClearUniqueTag(item);
        if (IsDeveloping)
            ChooseForDevelopment(item);
        else if (!ShowsRunes)
            ShowItemPopup(item);
        else if (m_State != States.PutOn)
            ShowRunePopupDetailUI(RunePopupDetailUIType.Right, item, UI_RunePopupDetail.ComparisonTypes.Target, null);
    }

    /// <summary>
    /// The marks go from the tab that is left, not the one that is opened, so they stay visible
    /// while the player looks at them.
    /// </summary>
    private void tabInventory_Click(TabClickEventArgs click)
    {
        Indicators.ClearTabNewIndicator(click.OldIndex);
        Uniques.ClearUniqueRuneTag((TabInventory)click.OldIndex);
    }

    /// <summary>
    /// Reads the new tab through ShowsRunes. The rune tabs restart browsing, while the material tab
    /// takes away what applies to runes alone.
    /// </summary>
    private void tabInventory_Changed(int index)
    {
        if (ShowsRunes)
        {
            // In development UpdateViewByState brings back the filter button that the material tab
            // has hidden. Otherwise SetState ends a pending PutOn, which would make
            // UpdateView_Inventory below return without refreshing.
            CloseAllRunePopupDetailUI();
            if (IsDeveloping)
                UpdateViewByState();
            else
                SetState(States.None);
        }
        else
        {
            if (m_RuneDev.Exists())
                m_RuneDev.Reinforce.DataSource = null;
            // If a kind was selected, this also resets it, and OnSetFilter rebuilds the list once
            // before the call below.
            m_FilterController.HideFilterButton();
        }
        UpdateView_Inventory();
        m_ListViewRune.ScrollToTop();
    }

    /// <summary>Lists the runes of one kind only.</summary>
    public sealed class FilterControllers : BComponent
    {
        public Button m_FilterButton;
        public Label m_FilterName;
        public SceneObject m_FilterButtonPanel;

        /// <summary>The kind, or 0 for all.</summary>
        public int m_SelectedFilterIndex { get; private set; }
        /// <summary>
        /// Raised after the new kind is stored, so a listener can read m_SelectedFilterIndex.
        /// </summary>
        public XAction OnSetFilter { get; } = new();

        public void OnClickToggle() => m_FilterButtonPanel.Active = !m_FilterButtonPanel.Active;

        /// <summary>
        /// The index is the number of an E_ITEM_SUB_TYPE, because IsListed compares it with the
        /// rune's SubType. Numbers other than the three named kinds, 0 included, get the fallback
        /// text.
        /// </summary>
        public void SetFilter(int filterIndex)
        {
            m_SelectedFilterIndex = filterIndex;
            m_FilterButtonPanel.Active = false;
            m_FilterName.Text = ((E_ITEM_SUB_TYPE)filterIndex switch
            {
                E_ITEM_SUB_TYPE.RUNE_OF_ATTACK => TextEnum.MESSAGE_UI_ItemSortOptionButtons_03,
                E_ITEM_SUB_TYPE.RUNE_OF_BUFF => TextEnum.RuneShopManager_100473,
                E_ITEM_SUB_TYPE.RUNE_OF_DEFENCE => TextEnum.MESSAGE_UI_ItemSortOptionButtons_05,
                _ => TextEnum.RuneShopManager_100472,
            }).Text();
            OnSetFilter.DoEach();
        }

        public void ShowFilterButton() => m_FilterButton.Owner.Active = true;

        public void HideFilterButton()
        {
            m_FilterButton.Owner.Active = false;
            // Without a kind selected there is nothing to reset, and the list is spared a rebuild.
            if (m_SelectedFilterIndex != 0)
                SetFilter(0);
        }

        public void SetInteractable(bool interactable) => m_FilterButton.Interactable = interactable;
    }

    /// <summary>Turns the order by grade round, or that of the kinds within a grade.</summary>
    public sealed class SortControllers : BComponent
    {
        /// <summary>
        /// The numbers are also the argument of OnClickType and the index into m_Directions, so the
        /// order of the arrows has to match them.
        /// </summary>
        public enum SortTypes
        {
            Grade = 0,
            Slot = 1,
        }

        public Button m_SortButton;
        public Label m_SortName;
        public Image m_SortDirection;
        public SceneObject m_SortButtonPanel;

        /// <summary>By type.</summary>
        public Image[] m_Directions = [];

        /// <summary>
        /// Static, so both directions are shared between instances and UpdateView_Inventory can
        /// read them without one. A new component sets them back to descending in WhenCreated.
        /// </summary>
        public static ItemComparer_Complex Comparer { get; } = new();

        /// <summary>
        /// Decides the label, the arrow and which direction the next tap can turn. The comparer is
        /// not told of it.
        /// </summary>
        public SortTypes CurrentSortType { get; private set; }
        public XAction OnClick { get; } = new();

        public void OnClickToggle() => m_SortButtonPanel.Active = !m_SortButtonPanel.Active;

        /// <summary>A second choice of the same type turns it round.</summary>
        public void OnClickType(int type)
        {
            // Both start descending with Grade current. A tap on Grade makes it ascending; a tap
            // on Slot then just selects it, still descending, and leaves Grade ascending; a second
            // tap on Slot turns that one.
            if ((SortTypes)type == CurrentSortType)
                Order((SortTypes)type) = Order((SortTypes)type) == OrderType.ASC ? OrderType.DESC : OrderType.ASC;
            CurrentSortType = (SortTypes)type;
            m_SortButtonPanel.Active = false;
            UpdateView();
            OnClick.DoEach();
        }

        public void SetInteractable(bool interactable) => m_SortButton.Interactable = interactable;

        protected override void WhenCreated()
        {
            (Comparer.m_orderType_grade, Comparer.m_orderType_type) = (OrderType.DESC, OrderType.DESC);
            UpdateView();
        }

        /// <summary>
        /// Returns a reference, so OnClickType can assign through it to the comparer's own field.
        /// </summary>
        private static ref OrderType Order(SortTypes type) => ref type == SortTypes.Grade ? ref Comparer.m_orderType_grade : ref Comparer.m_orderType_type;

        private void UpdateView()
        {
            m_SortName.Text = (CurrentSortType == SortTypes.Grade ? TextEnum.MESSAGE_UI_CharacterDetailInfo_01 : TextEnum.UI_Rune_121).Text();
            foreach (var (type, arrow) in m_Directions.Index())
                arrow.Sprite = ArrowOf((SortTypes)type);
            m_SortDirection.Sprite = ArrowOf(CurrentSortType);
        }

        private static Sprite? ArrowOf(SortTypes type) => UI_DropDownSort.DropItem.GetArrowImage(Order(type) == OrderType.ASC);
    }
}
