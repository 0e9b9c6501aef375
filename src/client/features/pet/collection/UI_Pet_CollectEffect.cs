/*
 * Lists the sets of pets as sortable cards and lets the player ask for a set's next stage.
 * WhenStarted copies the set table once; Refresh then notes the best pet held for each set, sorts
 * that one list in place and hands it to the scroll view, whose cards draw themselves from its
 * rows. A click on a slot only sends a packet, and Refresh runs again when the packet flow raises
 * its event or the inventory changes. The panel of summed stats is worked out when it is opened.
 */
using Engine;

/// <summary>A card for each set of pets; on demand, the sum of what they give.</summary>
public sealed class UI_Pet_CollectEffect : UIPopup
{
    /// <summary>
    /// Matched against the Index of the clicked drop-down item, so the numbers must follow the
    /// order of the items there.
    /// </summary>
    private enum DropItemTypes
    {
        SortByIndex = 0,
        SortByCollectEffect = 1,
    }

    private readonly List<PetSetData> m_DataSource = [];

    /// <summary>The highest of the player's pets in each set that he has one of.</summary>
    private readonly Dictionary<int, int> m_PetSetInvenItemIndexMap = [];
    /// <summary>
    /// Also settles the order of two sets without a pet in CompareCollected, so the direction last
    /// chosen here still counts while sorting by effect.
    /// </summary>
    private Comparison<PetSetData> m_OrderByIndex = static (left, right) => left.ItemSetIndex.CompareTo(right.ItemSetIndex);
    /// <summary>
    /// Null until the player picks an order; Refresh then falls back to m_OrderByIndex.
    /// </summary>
    private Comparison<PetSetData>? m_AppliedOrder;

    public UI_ScrollViewTemplate m_ScrollView;
    public UI_DropDownSort m_DropDownSort;
    public SceneObject m_StatusLayout, m_NoStatusText;
    public UI_StatusLayoutGroup m_StatusLayoutGroup;

    /// <summary>
    /// Null while no character is selected, which callers must allow for.
    /// </summary>
    private static CharacterObjectData.PetCollectionInfomation? Sets => CharacterManager.instance.GetSelectedCharacterObjectData()?.PetCollectionInfo;

    /// <summary>
    /// Nothing changes locally here; the cards are redrawn once OnPetCollectionEffect is raised.
    /// </summary>
    public void OnClickSlot(int dataIndex, object? data) => PacketFlow_Item.CS_SelectPetSetType((uint)((PetSetData)data!).ItemSetIndex);

    public void OnClickToggleDropItem(UI_DropDownSort.DropItem dropItem)
    {
        // Multiplying a comparison by -1 reverses it, so each order needs only one formula.
        var direction = dropItem.IsUp ? 1 : -1;
        switch ((DropItemTypes)dropItem.Index)
        {
            case DropItemTypes.SortByIndex:
                m_OrderByIndex = (left, right) => direction * left.ItemSetIndex.CompareTo(right.ItemSetIndex);
                m_AppliedOrder = m_OrderByIndex;
                break;
            case DropItemTypes.SortByCollectEffect:
                m_AppliedOrder = (left, right) => CompareCollected(left, right, direction);
                break;
        }
        Refresh();
        m_ScrollView.ScrollToTop();
    }

    public void OnClickOpenStatusLayout()
    {
        var status = new StatusCollection();
        // Each set counts at the stage in use, not at the highest one collected; a set without a
        // table row adds nothing.
        foreach (var entry in Sets?.PetCollectInfoItems ?? [])
            PetSetDataTable.instance.Get((int)entry.setIndex)?.AddStats(status, entry.usedSetType);
        m_StatusLayout.Active = true;
        m_StatusLayoutGroup.Initialize(status, usePet: true);
        m_NoStatusText.Active = status.Count == 0;
    }

    public void OnClickCloseStatusLayout() => m_StatusLayout.Active = false;

    public void OnClick_Help(int helpNameKey) => UtilCode.ShowHelp(helpNameKey);

    public override bool OnDownBackButton()
    {
        // The first press closes the stats panel if it is open; only the next one leaves the
        // screen.
        if (m_StatusLayout.Active)
            OnClickCloseStatusLayout();
        else
            UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }

    protected override void WhenStarted()
    {
        // Sorting happens in this private list, so the table's own collection keeps its order.
        m_DataSource.AddRange(PetSetDataTable.instance.GetAll());
        m_DropDownSort.SetOnClick(OnClickToggleDropItem);
        m_ScrollView.SetOnClickSlot(OnClickSlot);
        Refresh();
        // This comes after Refresh because sorting decides the position of the set that was asked
        // for.
        var asked = ItemDataTable.instance.GetItemFromPool(UIPage_PetCollectionSet.PetItemIndex);
        // The scroll view is given a row, not a card: position 7 with 3 cards to a row is row 2.
        // Max prevents a division by zero, and a set that is not found (-1) leaves the list where
        // it is.
        if (asked.IsNotNull && m_DataSource.FindIndex(set => set.ItemSetIndex == asked.refSetItemIndex) is >= 0 and var position)
            m_ScrollView.Ensure(position / Math.Max(m_ScrollView.m_slotLimitWidth, 1), bottomTop: true);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(PacketFlow_Item.OnPetCollectionEffect, Refresh);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => Refresh());
    }

    /// <summary>The player has seen what is new. The pets' screen below is drawn right after this.</summary>
    public override void Close()
    {
        base.Close();
        // Sets reads CharacterManager.instance, so nothing below may run without it.
        if (!CharacterManager.instance.Exists())
            return;

        NetworkManager.instance.SendToGameServer(new CS_CheckPetSetPage());
        Sets?.ClearNew(0);
    }

    /// <summary>Sets that the player has a pet of come first, by the best one.</summary>
    private int CompareCollected(PetSetData left, PetSetData right, int direction)
    {
        var (ofLeft, ofRight) = (m_PetSetInvenItemIndexMap.GetValueOrDefault(left.ItemSetIndex), m_PetSetInvenItemIndexMap.GetValueOrDefault(right.ItemSetIndex));
        // With 0 for no pet, a set that has one goes first in either direction: 0 against 50 gives
        // 50 - 0, which puts left after right. The direction only applies when both have a pet;
        // going up, 30 against 50 gives -20 and left comes first.
        return ofLeft == 0 || ofRight == 0 ? (ofLeft == ofRight ? m_OrderByIndex(left, right) : ofRight - ofLeft) : direction * (ofLeft - ofRight);
    }

    private void Refresh()
    {
        // Until WhenStarted has filled the list there is nothing to sort or show.
        if (m_DataSource.Count == 0)
            return;

        foreach (var item in UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items)
        {
            // Pets 12 and 15 of the same set leave 15, whatever order they are met in; a set not
            // yet in the map starts from 0.
            if (item.itemData is { Type: E_ITEM_TYPE.PET } pet)
                m_PetSetInvenItemIndexMap[pet.refSetItemIndex] = Math.Max(pet.Index, m_PetSetInvenItemIndexMap.GetValueOrDefault(pet.refSetItemIndex));
        }
        m_DataSource.Sort(m_AppliedOrder ?? m_OrderByIndex);
        m_ScrollView.SetData(m_DataSource);
    }
}

/// <summary>A set: its pets, and its three stages. The player chooses each stage that he has reached.</summary>
public sealed class UI_Pet_CollectionEffectScrollItem : ScrollViewSlot
{
    /// <summary>
    /// The grade that belongs to stage 0; stages 1 and 2 follow with 5 and 6.
    /// </summary>
    private const int FirstGrade = 4;

    private static readonly Color LockedColor = Color.FromRgb(0x828282);

    /// <summary>
    /// Kept for OnClickDetail, which relies on UpdateView having run with a set.
    /// </summary>
    private PetSetData? m_Set;

    public Image m_Icon, m_NewTag, m_NoticeTag;
    public Label m_NameText, m_StateText;
    public Label[] m_GradeTexts = [], m_StatTexts = [], m_ValueTexts = [];
    public Button m_On;
    public Label m_OnText;
    public SceneObject m_InactiveCover;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not PetSetData set)
            return;

        m_Set = set;
        // Without a selected character the entry is all zeros, and a setIndex of 0 is read below
        // as not collected.
        var entry = CharacterManager.instance.GetSelectedCharacterObjectData()?.PetCollectionInfo.GetPetCollectionInfo(set.ItemSetIndex) ?? default;
        // Stage numbers in use start at 1, which means that no stage gives its stats yet; a 0 is
        // raised to 1 so that the arithmetic below holds.
        var (isCollected, used) = (entry.setIndex != 0, Math.Max((int)entry.usedSetType, 1));
        ItemLooks.SetSprite(m_Icon, set.IconName);
        m_NameText.Text = set.TextName;
        (m_InactiveCover.Active, m_NewTag.Owner.Active) = (!isCollected, entry.newFlag);
        // The new tag takes precedence, so a card never shows both tags.
        m_NoticeTag.Owner.Active = !entry.newFlag && entry.usedSetType < entry.collectedSetType;
        // With used at 3, stages 0 and 1 are in force and stage 2 is grey. The three label arrays
        // need an element for each stage.
        foreach (var (stage, (index, value)) in new[] { (set.RefStatusIndex1, set.StatusValue1), (set.RefStatusIndex2, set.StatusValue2), (set.RefStatusIndex3, set.StatusValue3) }.Index())
            ShowStage(stage, StatusObjectData.Create(index, value), isInForce: used > stage + 1);

        var canRise = isCollected && entry.usedSetType < entry.collectedSetType;
        m_On.Owner.Active = canRise;
        // The button names the next grade to switch on: used at 1 gives 4, used at 3 gives 6.
        var grade = FirstGrade + used - 1;
        ItemLooks.SetText(m_OnText, TextEnum.UI_PET_Collection_5.Text(ItemDataTable.GetPetGradeText(grade)), ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE));
        // The text and the button take turns: the text only shows when there is no stage to switch
        // on.
        m_StateText.Owner.Active = !canRise;
        m_StateText.Text = (!isCollected ? TextEnum.PetSetMissing : used == 1 ? TextEnum.PetSetHint : TextEnum.PetSetInForce).Text();
    }

    public void OnClickDetail()
    {
        // The filter accepts any pet, so whichever one of the set FindPet returns is opened.
        var pet = PetSetDataTable.FindPet(m_Set!.ItemSetIndex, static _ => true);
        if (pet.IsNull)
            return;

        // The page is told its pet through this static field, so it is set before Open.
        UIPage_PetDetailInfo.ItemIndex = pet.Index;
        UIManager.instance.PageController.Open<UIPage_PetDetailInfo>();
    }

    /// <summary>
    /// The stage counts from 0 and also indexes the label arrays. Only the stat and its value turn
    /// grey when not in force; the grade keeps its colour.
    /// </summary>
    private void ShowStage(int stage, StatusObjectData stat, bool isInForce)
    {
        var grade = FirstGrade + stage;
        ItemLooks.SetText(m_GradeTexts[stage], ItemDataTable.GetPetGradeText(grade), ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE));
        ItemLooks.SetText(m_StatTexts[stage], stat.Name, isInForce ? Color.White : LockedColor);
        ItemLooks.SetText(m_ValueTexts[stage], stat.GetDisplayString(), isInForce ? Color.White : LockedColor);
    }
}
