/*
 * Shows for one attribute and one kind of item the step that counts and the steps after it, and
 * sends the request to activate the next. The tab events store their choice in m_SelectAttribute
 * or m_SelectItem and call UpdateView, which looks up the active and next step and redraws
 * everything from them. Activation only sends a packet; its answer arrives in
 * OnItemAttributeCollection, which redraws and opens a popup. AttributeLineHeader and
 * AttributeStats.ShowStats also serve the detail popup, which lists the whole line.
 */
using Engine;
using static E_ITEM_SUB_TYPE;

public sealed class UIPage_AttributeCollection : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_AttributeCollection_17005218;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_PictorialBook_Attribute>();
    }
}

/// <summary>The bonuses for grown attributes: a line of steps for each attribute and kind of item, of which one counts.</summary>
public sealed class UI_PictorialBook_Attribute : PageScreen
{
    /// <summary>
    /// Position of the accessory tab in m_ItemTabControl; any other position is taken as the weapon
    /// tab.
    /// </summary>
    private const int Accessories = 1;

    /// <summary>
    /// The order is that of the sub tabs, since both the selection and the attention marks use a
    /// tab's position as the index here.
    /// </summary>
    private static readonly E_ITEM_SUB_TYPE[] AccessoryTypes = [EQUIP_ACC_RING, EQUIP_ACC_NECK, EQUIP_ACC_EARRING, EQUIP_ACC_BRACELET];

    private E_ATTRIBUTE_OPTION_TYPE m_SelectAttribute = E_ATTRIBUTE_OPTION_TYPE.BEAST;
    private E_ITEM_SUB_TYPE m_SelectItem = EQUIP_WEAPON;
    /// <summary>
    /// Both are replaced on each UpdateView. Either may be null: no step counts yet, or none
    /// follows.
    /// </summary>
    private ItemAttributeCollectionData? m_ActiveAttributeCollectionData, m_NextAttributeCollectionData;

    /// <summary>The tabs' events are their attributes.</summary>
    public UI_TabControl_Basic m_AttributeTabControl;
    public UI_TabControl_Basic m_ItemTabControl, m_AccessorySubTabControl;
    public AttributeLineHeader m_Header;
    public UI_GaugeSimple m_Gauge;
    public SceneObject m_LockIcon;
    public Image m_BookBG;

    /// <summary>One for each attribute.</summary>
    public BookEffect[] m_BookEffect = [];
    public Button m_DetailButton, m_RewardButton, m_LockButton;

    /// <summary>What counts or comes next, and what follows it.</summary>
    public AttributeStats[] m_AttributeStats = [];

    private static ItemAttributeCollectionDataTable Steps => ItemAttributeCollectionDataTable.instance;

    private static EquipIndicatorInformation Indicator => IndicatorManager.EquipIndicatorInformation;

    public void OnSelectAttributeTabEvent(int tabIndex)
    {
        // The attribute comes from the tab's event index and not its position, so the tabs may
        // stand in any order.
        m_SelectAttribute = (E_ATTRIBUTE_OPTION_TYPE)m_AttributeTabControl.TabButtonList[tabIndex].m_eventIndex;
        UpdateView();
    }

    public void OnSelectItemTabEvent(int tabIndex)
    {
        // Accessories need a sub tab as well. If none has been selected yet, the first one is;
        // otherwise the handler is called directly with the earlier choice, so that m_SelectItem
        // leaves the weapon again.
        m_AccessorySubTabControl.SetActiveObject(tabIndex == Accessories);
        if (tabIndex != Accessories)
            Select(EQUIP_WEAPON);
        else if (m_AccessorySubTabControl.SelectedIndex < 0)
            m_AccessorySubTabControl.SelectTabView(0);
        else
            OnAccessorySubTabSelectTabEvent(m_AccessorySubTabControl.SelectedIndex);
    }

    public void OnAccessorySubTabSelectTabEvent(int tabIndex)
    {
        // Ignores sub tab events while the weapon tab is selected, which would otherwise replace
        // EQUIP_WEAPON with an accessory type.
        if (m_ItemTabControl.SelectedIndex == Accessories)
            Select(AccessoryTypes[tabIndex]);
    }

    public void OnClickAttributeCollectionActive()
    {
        // With no step left there is nothing to activate and no packet is sent.
        if (m_NextAttributeCollectionData is { } next)
            PacketFlow_Item.CS_ItemAttributeCollectionActive(next.CollectionIndex);
    }

    /// <summary>
    /// UpdateSteps shows this button only while a step counts, which is what the null-forgiving
    /// mark relies on; SetData reads the step without a check.
    /// </summary>
    public void OnClickDetailButton() => UIManager.instance.Open<UI_PictorialBook_AttributeDetailPopup>().SetData(m_ActiveAttributeCollectionData!);

    protected override void WhenStarted()
    {
        m_AttributeTabControl.SelectTabView(0);
        m_ItemTabControl.SelectTabView(0);
    }

    protected override void WhenEnabled() => WhileShown.Add(PacketFlow_Item.OnItemAttributeCollection, OnItemAttributeCollection);

    private void OnItemAttributeCollection(int collectionIndex)
    {
        // Redraws first, so the screen behind the popup already has the new state. The popup opens
        // only if the index belongs to a step.
        UpdateView();
        if (Steps.GetData(collectionIndex) is { } step)
            UIManager.instance.New<UI_PolishingActiveItemAttributePopup>().UpdateView(step);
    }

    private void Select(E_ITEM_SUB_TYPE itemType)
    {
        m_SelectItem = itemType;
        UpdateView();
    }

    private void UpdateView()
    {
        // Without a selected character a default line with index 0 is used, so the rest of the
        // method still runs.
        var line = CharacterManager.instance.GetSelectedCharacterObjectData()?.AttributeCollectionInfo.GetCollectionInfo(m_SelectItem, m_SelectAttribute) ?? default;
        m_ActiveAttributeCollectionData = Steps.GetData(line.currentActiveCollectionIndex);
        // The search starts from the level of the active step, or from 0 when none counts. The top
        // it returns becomes the end of the gauge.
        m_NextAttributeCollectionData = Steps.GetNextDataByLevel(m_SelectAttribute, m_SelectItem, m_ActiveAttributeCollectionData?.ItemLevel ?? 0, out var top);
        // The gauge caps the level reached at top and keeps its maximum at 1 or more: reached 7
        // with top 5 gives 5 of 5, and top 0 gives 0 of 1.
        var reached = Steps.GetMaxAttributeLevel(m_SelectAttribute, m_SelectItem);
        (m_Gauge.MaxValue, m_Gauge.CurValue) = (Math.Max(top, 1), Math.Min(reached, top));
        m_Gauge.UpdateView();
        m_LockIcon.Active = reached < 1;
        m_Header.UpdateView(m_SelectAttribute, m_SelectItem);
        m_BookBG.Color = AttributeLineHeader.ColorOf(m_SelectAttribute);
        // Attributes are numbered from 1 and the array from 0, so the effect at position 0 belongs
        // to attribute 1. Only the selected attribute's effect is shown.
        foreach (var (i, effect) in m_BookEffect.Index())
            effect.SetActive(i + 1 == (int)m_SelectAttribute, m_ActiveAttributeCollectionData is not null);
        UpdateSteps();
        UpdateMarks();
    }

    /// <summary>A step that waits comes first, else the one that counts.</summary>
    private void UpdateSteps()
    {
        var (active, next) = (m_ActiveAttributeCollectionData, m_NextAttributeCollectionData);
        // A step waits only if there is a next one and the indicator reports it. Exactly one of
        // the three buttons follows from this: reward when a step waits, else detail when one
        // counts, else lock.
        var isWaiting = next is not null && Indicator.IsAttributeCollectionLevelUpByItemSubType(m_SelectAttribute, m_SelectItem);
        (m_RewardButton.Owner.Active, m_DetailButton.Owner.Active, m_LockButton.Owner.Active) = (isWaiting, !isWaiting && active is not null, !isWaiting && active is null);
        // Suppose level 3 counts and levels 5 and 8 follow. While 5 is not ready the two panels
        // show 3 and 5; once it waits they show 5 and 8.
        if (!isWaiting && active is not null)
        {
            m_AttributeStats[0].SetAttributeData(active, isLock: false, isReward: false);
            m_AttributeStats[1].SetAttributeData(next, isLock: true, isReward: false);
            return;
        }

        // Reached when a step waits or none counts yet. The first panel stays locked even while
        // its reward effect is on, because the step has not been activated.
        m_AttributeStats[0].SetAttributeData(next, isLock: true, isWaiting);
        // The step after next is searched from next's own level. After the last step null is
        // passed, which SetAttributeData turns into the closing text.
        m_AttributeStats[1].SetAttributeData(next is null ? null : Steps.GetNextDataByLevel(m_SelectAttribute, m_SelectItem, next.ItemLevel, out _), isLock: true, isReward: false);
    }

    private void UpdateMarks()
    {
        // An attribute's mark covers its whole tab, while the item marks below are for the
        // selected attribute only and change with it.
        foreach (var (tab, button) in m_AttributeTabControl.TabButtonList.Index())
            m_AttributeTabControl.SetTabButtonTagAttention(tab, Indicator.IsAttributeCollectionLevelUp((E_ATTRIBUTE_OPTION_TYPE)button.m_eventIndex));
        m_ItemTabControl.SetTabButtonTagAttention(0, IsWaiting(EQUIP_WEAPON));
        // The accessory tab is marked as soon as one of its types has a waiting step, so that the
        // player is led to the sub tab.
        m_ItemTabControl.SetTabButtonTagAttention(Accessories, AccessoryTypes.Any(IsWaiting));
        foreach (var (tab, type) in AccessoryTypes.Index())
            m_AccessorySubTabControl.SetTabButtonTagAttention(tab, IsWaiting(type));

        bool IsWaiting(E_ITEM_SUB_TYPE type) => Indicator.IsAttributeCollectionLevelUpByItemSubType(m_SelectAttribute, type);
    }
}

/// <summary>The light on the book's cover, which grows once a step of the line counts.</summary>
public sealed class BookEffect : BComponent
{
    public SceneObject m_BookEffect, m_UIActivation, m_FxActivation;

    public void SetActive(bool show, bool collectioActive)
    {
        // Only the first object depends on the selection; the other two follow whether a step
        // counts.
        m_BookEffect.Active = show;
        (m_UIActivation.Active, m_FxActivation.Active) = (collectioActive, collectioActive);
    }
}

/// <summary>The name and pictures of a line of steps.</summary>
public sealed class AttributeLineHeader : BComponent
{
    /// <summary>The text of the first attribute; those of the others follow in steps of three.</summary>
    private static readonly Dictionary<E_ITEM_SUB_TYPE, (string Icon, int Title, int Description)> Kinds = new()
    {
        [EQUIP_WEAPON] = ("Icon_Weapon", 17007025, 17007037),
        [EQUIP_ACC_NECK] = ("Icon_Necklace", 17007026, 17007038),
        [EQUIP_ACC_RING] = ("Icon_Ring", 17007027, 17007039),
        [EQUIP_ACC_EARRING] = ("Icon_Earring", 17060092, 17060104),
        [EQUIP_ACC_BRACELET] = ("Icon_Bracelet", 17060093, 17060105),
    };

    /// <summary>
    /// In the order of the attribute numbers, which begin at 1.
    /// </summary>
    private static readonly Color[] Colors = [Color.FromRgb(0x4DC700), Color.FromRgb(0x8C3DC7), Color.FromRgb(0x0076FF), Color.FromRgb(0xFF2A1C)];

    public Image m_ItemIcon, m_AttributeItemIcon, m_ItemBG;
    public Label m_TitleAttributeName;
    [Optional] public Label? m_TitleAttributeDesc;

    /// <summary>
    /// Attribute 1 takes position 0. A number outside 1 to 4 throws, so a new attribute needs its
    /// colour here.
    /// </summary>
    public static Color ColorOf(E_ATTRIBUTE_OPTION_TYPE attribute) => Colors[(int)attribute - 1];

    public void UpdateView(E_ATTRIBUTE_OPTION_TYPE attribute, E_ITEM_SUB_TYPE itemType)
    {
        // Throws for a kind of item that has no entry in Kinds.
        var (icon, title, description) = Kinds[itemType];
        m_ItemIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(icon);
        m_AttributeItemIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool($"Icon_Attribute_{(int)attribute}_s");
        m_ItemBG.Color = ColorOf(attribute);
        m_TitleAttributeName.Text = TextOf(title);
        m_TitleAttributeDesc.Write(TextOf(description));

        // Each kind's texts lie three apart by attribute: the weapon title of attribute 3 is
        // 17007025 + 3 * 2 = 17007031.
        string TextOf(int first) => ((TextEnum)(first + 3 * ((int)attribute - 1))).Text();
    }
}

/// <summary>A step and what it gives.</summary>
public sealed class AttributeStats : BComponent
{
    private static readonly Color LockedColor = Color.FromRgb(0x8C8C8C);

    public Label m_UnLockTitleText, m_LockTitleText, m_NoticeText;
    public UI_StatusText[] m_Status = [];
    public SceneObject m_RewardEffect;

    /// <param name="row">Null after the last step.</param>
    public void SetAttributeData(ItemAttributeCollectionData? row, bool isLock, bool isReward)
    {
        // A null row is never locked, so the closing text goes to the unlocked title, together
        // with the notice.
        isLock &= row is not null;
        (m_UnLockTitleText.Owner.Active, m_LockTitleText.Owner.Active) = (!isLock, isLock);
        (m_NoticeText.Owner.Active, m_RewardEffect.Active) = (row is null, isReward);
        (isLock ? m_LockTitleText : m_UnLockTitleText).Text = row?.Desc ?? TextEnum.UI_PictorialBook_Attribute_17007049.Text();
        ShowStats(m_Status, row, isLock ? LockedColor : Color.White);
    }

    public static void ShowStats(UI_StatusText[] lines, ItemAttributeCollectionData? row, Color color)
    {
        // A null row becomes an empty list, which hides all the lines.
        var stats = row?.StatusData ?? [];
        foreach (var (i, line) in lines.Index())
        {
            // A line needs a stat at its position with a key above 0. Lines that have none are
            // hidden, and stats beyond the last line are left out.
            line.SetActiveObject(i < stats.Length && stats[i].Key > 0);
            // The last condition always holds; it only gives the created stat a name for the line
            // below.
            if (i < stats.Length && stats[i].Key > 0 && StatusObjectData.Create(stats[i].Key, stats[i].Value) is var stat)
                line.UpdateView(stat.Name, color, stat.GetDisplayString(), color);
        }
    }
}

/// <summary>All steps of a line.</summary>
public sealed class UI_PictorialBook_AttributeDetailPopup : UIPopup
{
    public AttributeLineHeader m_Header;
    public UI_ScrollViewTemplate m_ScrollView;

    /// <param name="currentData">The step that counts.</param>
    public void SetData(ItemAttributeCollectionData currentData)
    {
        // Attribute and kind of item are read from the step itself, so the popup needs nothing
        // else from the screen that opened it.
        m_Header.UpdateView(currentData.AttributeOptionType, currentData.SubType);
        var steps = ItemAttributeCollectionDataTable.instance.GetCategoryList(currentData.AttributeOptionType, currentData.SubType);
        m_ScrollView.SetData(steps.Select(step => new ItemAttributeCollectionDataPair(step, step == currentData)));
        // Position 0 is already at the top and -1 means the step is not in the list, so neither
        // scrolls.
        if (steps.IndexOf(currentData) is > 0 and var position)
            m_ScrollView.MoveTop(position);
    }
}

/// <summary>
/// Draws one step in the detail popup's list, with a tag on the step that counts.
/// </summary>
public sealed class UI_PictorialBook_AttributeDetailItem : ScrollViewSlot
{
    public SceneObject m_Tag;
    public Label m_LvText;
    public UI_StatusText[] m_Status = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type, or a pair without a step, leaves the slot as it was.
        if (data is not ItemAttributeCollectionDataPair { GetData: { } step, IsActive: var isActive })
            return;

        m_Tag.Active = isActive;
        // Levels below 2 have a text of their own; from 2 on the number is shown, as in "Lv. 2".
        m_LvText.Text = step.ItemLevel < 2 ? TextEnum.UI_PictorialBook_AttributeDetailItem_17007052.Text() : $"Lv. {step.ItemLevel}";
        AttributeStats.ShowStats(m_Status, step, Color.White);
    }
}
