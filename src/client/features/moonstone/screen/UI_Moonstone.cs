/*
 * Connects the slot pages, the moonstone bag and the moonstone manager. OnAwake wires the views;
 * WhenStarted loads the equipment, subscribes to the managers and starts any development asked for
 * earlier. A press in the bag opens a card, or goes to the development view while that is open. A
 * press on a slot opens its moonstone's card, or equips the selected moonstone if a slot was asked
 * for. Changes to the equipment come back through the manager's events, which clear the selection
 * and redraw the pages, cards and list.
 */
using Engine;
using DevelopTypes = MoonstoneManager.DevelopTypes;

/// <summary>A page of slots, and beside it the player's moonstones. A moonstone can be developed in the page's place.</summary>
public sealed partial class UI_Moonstone : UIPopup
{
    /// <summary>
    /// Holds a request that came before the start; WhenStarted passes it on.
    /// </summary>
    private DevelopTypes m_DevelopmentStart = DevelopTypes.None;
    private bool m_Started;

    public UI_MoonstonePageMain m_PageMain;
    public SceneObject m_PageMainLockObject;
    public Label m_PageMainLockText;
    public UI_MoonstoneInventory m_Inventory;

    /// <summary>Asks for a slot.</summary>
    public SceneObject m_ChooseSlotObject;

    /// <summary>Offered to the slots.</summary>
    public InvenItemClient? RightSelectedMoonstone { get; private set; }

    /// <summary>The next press on a slot puts the chosen moonstone there; the player reads so until then.</summary>
    private bool m_ShouldEquipOnClickPageSlot
    {
        // The visible prompt is itself the state, so what the player reads and what the next press
        // does cannot drift apart.
        get => m_ChooseSlotObject.Active;
        set => m_ChooseSlotObject.Active = value;
    }

    private static MoonstoneManager Manager => MoonstoneManager.instance;
    private static MoonstoneIndicatorInformation Indicators => IndicatorManager.MoonstoneIndicatorInformation;
    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    public override void OnAwake()
    {
        m_PageMain.OnClickSlot.Add(OnClickMoonstonePageSlot);
        m_PageMain.OnActivatePage.Add(OnActivateMoonstonePage);
        m_Inventory.OnClickMoonstoneSlot.Add(OnClickMoonstone);
        m_Inventory.OnClickMaterialItemSlot.Add(OnClickMaterialItem);
        m_Inventory.OnRegionFilterChanged.Add(OnRegionFilterChanged);
        m_Inventory.SetCustomMoonstoneInvenItemFilter(MoonstoneInvenItemFilter);
    }

    public override bool OnDownBackButton()
    {
        // Leaves the back step to the top bar, so the screen does not close itself here.
        TopBar.OnClickPrevButton();
        return true;
    }

    public void UpdateInventory() => m_Inventory.UpdateInventory();

    protected override void WhenStarted()
    {
        // From here on SetDevelopmentStart acts directly instead of storing the type.
        m_Started = true;
        m_PageMain.LoadMoonstoneEquipments(Manager.MoonstoneEquipments);
        WhileAlive.Add(PacketFlow_Shop.OnItemSelled, OnItemSelled);
        WhileAlive.Add(Manager.OnEquipMoonstone, (_, _, moonstone) => OnEquipped(moonstone));
        WhileAlive.Add(Manager.OnUnequipMoonstone, (_, _, moonstone) => CloseAllRelatedMoonstonePopup(moonstone));
        WhileAlive.Add(Manager.OnMoonstoneEquipmentsUpdated, OnEquipmentsUpdated);
        WhileAlive.Add(Manager.OnEquipableMoonstoneUpdated, m_PageMain.UpdatePages);
        WhileAlive.Add(QuestManager.instance.OnEventQuestComplete, OnQuestComplete);
        ShowMoonstoneDevelopment(m_DevelopmentStart, null);

        m_PageMainLockObject.Active = MoonstoneManager.IsMoonstoneContentsLocked;
        m_PageMainLockText.Text = UserDataStorage.ContentLimitInfo.Value.GetLockText(E_CONTENT_TYPE.MOONSTONE);
    }

    /// <summary>
    /// Lets everything through outside development. The view is asked only in the mode, which is
    /// turned on after it has been made.
    /// </summary>
    private bool MoonstoneInvenItemFilter(InvenItemClient item) => !IsDevelopmentMode || m_MoonstoneDevelopment!.InvenItemFilter(item);

    private void OnClickMoonstone(InvenItemClient moonstone)
    {
        if (IsDevelopmentMode)
        {
            m_MoonstoneDevelopment!.HandleSelectMoonstone(moonstone);
            return;
        }
        // The list is redrawn only if a mark was really removed.
        if (Indicators.ClearNewMoonstoneMark(moonstone))
            UpdateInventory();
        ShowRightMoonstonePopup(moonstone);
    }

    private void OnClickMaterialItem(InvenItemClient item)
    {
        if (Indicators.ClearNewMoonstoneMaterialItemMark(item))
            UpdateInventory();
        ShowRightItemInfoPopup(item);
    }

    private void OnRegionFilterChanged(UI_MoonstoneInventoryRegionFilterTab filter)
    {
        // Only the candidate for the slots is withdrawn; the right card stays open.
        if (RightSelectedMoonstone is not null && !filter.MoonstoneInvenItemFilter(RightSelectedMoonstone))
            SetRightSelectedMoonstone(null);
    }

    private void OnActivateMoonstonePage(MoonstonePageData pageData)
    {
        // The filter has to know the new page before the list is built again.
        m_Inventory.SetRegionFilterPageData(pageData);
        UpdateInventory();
    }

    private void OnClickMoonstonePageSlot(MoonstoneSlotData slotData)
    {
        if (IsDevelopmentMode)
            return;

        if (m_ShouldEquipOnClickPageSlot && RightSelectedMoonstone is not null)
        {
            // A closed or unsuitable slot is ignored and the wait goes on, so the player can press
            // another.
            if (!MoonstoneManager.IsOpenedSlot(slotData) || !MoonstoneManager.IsCompatibleSlot(slotData, RightSelectedMoonstone))
                return;
            LatePresses.TakeAsOne();
            // Cleared before the request, so a further press does not send a second one while the
            // answer is pending.
            m_ShouldEquipOnClickPageSlot = false;
            Manager.RequestEquip(slotData, RightSelectedMoonstone);
            return;
        }

        // An empty slot also narrows the bag to what belongs there; only a filled one opens a
        // card.
        m_Inventory.ActivateSingleRegionFilterBy(slotData);
        if (Manager.GetEquippedMoonstoneAt(slotData) is { } moonstone)
            ShowLeftMoonstonePopup(moonstone);
    }

    /// <summary>One that is in a slot already is offered to no other.</summary>
    private void SetRightSelectedMoonstone(InvenItemClient? moonstone)
    {
        // Stops repeated work when the same moonstone is set again, as RefreshRightMoonstonePopup
        // does.
        if (MoonstoneManager.IsSame(moonstone, RightSelectedMoonstone))
            return;

        RightSelectedMoonstone = moonstone;
        // Can only end the wait, never begin it: without a moonstone the flag falls, and with one
        // it keeps its value.
        m_ShouldEquipOnClickPageSlot &= moonstone is not null;
        m_PageMain.SetEquipCandidateMoonstone(Manager.IsEquippedMoonstone(moonstone) ? null : moonstone);
    }

    private void OnEquipped(InvenItemClient moonstone)
    {
        m_ShouldEquipOnClickPageSlot = false;
        // Clears the selection even if the right card is closed or shows something else; closing
        // the cards alone would not cover that.
        SetRightSelectedMoonstone(null);
        CloseAllRelatedMoonstonePopup(moonstone);
    }

    private void OnEquipmentsUpdated(short page)
    {
        // A negative page stands for all of them: −1 redraws every page, 2 only that one.
        if (page < 0)
            m_PageMain.UpdatePages();
        else
            m_PageMain.UpdatePage(page);
        // The right card's comparison or score depends on what is in the slots, so it is worked
        // out again.
        RefreshRightMoonstonePopup();
        UpdateInventory();
    }

    private void OnQuestComplete(QuestProcess? questProcess)
    {
        // Quests without related slots cause no redraw.
        if (questProcess is not null && MoonstoneManager.HasAnyRelatedSlotsWithQuest(questProcess.QuestIndex))
            m_PageMain.UpdatePages();
    }

    private void OnItemSelled()
    {
        // The manager is told before the list is rebuilt.
        Manager.ReportAnyMoonstoneSold();
        UpdateInventory();
    }
}
