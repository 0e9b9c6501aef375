/*
 * Keeps the state of the pet panel and draws the chosen pet. CurPage tells what the panel is used
 * for; the choice is a serial in PetManager that is looked up in the bag each time, and TargetPet
 * fills in when that finds nothing. Initialize has to run first, since SwitchPage and the drawing
 * need the page that it stores. SwitchPage, SelectPet and OnPetGrown lead to UpdateInventory,
 * which calls UpdatePetInfo. WhenDisabled ends a running result and gives the bag its former
 * filter back.
 */
using Engine;
using Bag = InventoryOfCharacter.Bag;

/// <summary>The pet bag, and beside it the chosen pet: what it is, wears and gives, or what it takes to grow it.</summary>
public sealed partial class UI_PetInventory : UIPopup, IEquipDevelopmentBaseOwner
{
    private UIPage_Pet m_uiPagePet = null!;
    /// <summary>
    /// The preset whose walking pet was chosen last; -1 before the first.
    /// </summary>
    private int m_SelectedPetAppliedPresetIndex = -1;

    public Label m_PetName, m_PetLevel, m_GradeText, m_TypeText, m_AttributeText, m_SelectPetGuideText;
    public Image m_TypeIcon, m_AttributeIcon, m_PetVisibleToggleImage;
    public SceneObject m_PetInfo, m_PetInfoRootObject, m_PetVisibleToggleButton, m_SelectPetGuide;
    public UI_PresetTab m_PresetTab;
    public UI_RequestToggle m_Lock;
    public UI_ItemSlotHolderEquip[] m_PetItemSlotHolders = [];
    public UI_ScrollViewTemplate m_PetStatsScrollView;
    public Button m_EquipHandlingButton, m_ButtonPetCollectionSet;

    /// <summary>In the order of <see cref="ePetPage"/>, from the first way to grow a pet.</summary>
    public SceneObject[] m_BtnGrowUp = [];

    /// <summary>The first while nothing is new.</summary>
    public SceneObject m_PetCollectionSetIndicator, m_PetCollectionSetIndicatorNew;
    public Label m_EquipHandlingButtonText;
    public UI_PetGrowUpPage m_GrowUpPage;

    /// <summary>The pet that the player looks at.</summary>
    public InvenItemClient? SelectedPet => Pets[PetManager.instance.PetInventorySelectedPetSerial];

    /// <summary>
    /// On the stage, but not chosen: what the last growth has made of a pet, until the player chooses another; or one that
    /// is being born, until it is in the bag.
    /// </summary>
    public InvenItemClient? TargetPet { get; private set; }

    public ePetPage CurPage { get; private set; }

    /// <summary>
    /// The chosen pet goes first, so TargetPet is seen only while there is none in the bag.
    /// </summary>
    internal InvenItemClient? ShownPet => SelectedPet ?? TargetPet;

    private static UniqueNotificationManager Uniques => GameApp.instance.UniqueNotificationManager;
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static InvenItemClientContainer Pets => Store.GetPlayerInventory()[Bag.pet];
    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();
    /// <summary>
    /// Null without a character as well as with an empty slot.
    /// </summary>
    private static InvenItemClient? WalkingPet => Selected?.Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01);

    /// <summary>
    /// Developing equipment is not among them, so a bag without pets does not throw the player out
    /// of it.
    /// </summary>
    public static bool IsGrowUpPage(ePetPage page) => page is ePetPage.ePetLevelUp or ePetPage.ePetUpgrade or ePetPage.ePetBreak;

    public void Initialize(UIPage_Pet page)
    {
        m_uiPagePet = page;
        // Before the preset is applied, which happens only on the inventory page.
        SwitchPage(ePetPage.ePetInventory);
        SetSelectedPetFromPreset();
    }

    public void SwitchPage(ePetPage page)
    {
        (CurPage, TargetPet) = (page, null);
        // The title is read from CurPage, so that has to be set by now.
        m_uiPagePet.SetTitleDesc();
        HideItemPopups();
        // ShowPetEquipDevelopment has made its panel just before it comes here, and that one must
        // stay.
        if (page != ePetPage.ePetEquipDevelopment)
            HidePetEquipDevelopment();
        // Before SelectTab, whose list asks the growth page what it takes.
        m_GrowUpPage.Show(page);
        SelectTab(FirstTabOf(page));
    }

    /// <summary>False when the player is not growing anything.</summary>
    public bool LeaveGrowing()
    {
        if (CurPage == ePetPage.ePetInventory)
            return false;
        // While a result is shown the page stays, but the answer is still true: the press is used
        // up, and the caller does not leave the whole page.
        if (!IsPlayingGrowUpDirection && !IsEffecting)
            SwitchPage(ePetPage.ePetInventory);
        return true;
    }

    /// <summary>None clears the choice. An open item popup compares with the pet that was chosen before, so it goes.</summary>
    public void SelectPet(InvenItemClient? pet)
    {
        HideItemPopups();
        // A pet that is not in the bag yet is only shown. Its serial is stored below all the same,
        // so it becomes the chosen one as soon as the bag has it, and UpdateInventory then clears
        // TargetPet.
        TargetPet = pet is null || Pets[pet.serial] is not null ? null : pet;
        // Worked out before the new serial is stored, after which the two would be equal.
        var hasChanged = pet is not null && TargetPet is null && pet.serial != SelectedPet?.serial;
        PetManager.instance.PetInventorySelectedPetSerial = pet?.serial ?? 0;
        if (hasChanged)
            m_walkingPetChangedAt = 0;
        m_GrowUpPage.OnSelectedPet();
        UpdateInventory();
        // After UpdateInventory, which has put the new pet on the stage; earlier the effect would
        // play on the one before.
        if (hasChanged && CurPage == ePetPage.ePetInventory && UIPage_Pet.FieldPreviewPetObject is var actor && actor.Exists())
            EffectManager.instance.CreateEffectAsync(PacketFlow_Item.PetFeedEffect, actor, actor.Owner, CreateOptions.IgnoreConfig);
    }

    public override bool OnDownBackButton()
    {
        if (!IsPlayingGrowUpDirection)
            m_uiPagePet.HandlePrevEvent();
        // The key counts as handled also while a result is playing, when nothing happens.
        return true;
    }

    protected override void WhenCreated()
    {
        // The marks of the tab that is being left are cleared, not those of the one that opens.
        m_InventoryTab.OnTabClick.Add(static click => Uniques.ClearUniquePetTag((ePetTab)click.OldIndex));
        m_InventoryTab.OnSelectedIndexChanged.Add(index =>
        {
            SelectTab((ePetTab)index);
            m_ListView.ScrollToTop();
        });
        m_ListView.SetOnClickSlot((_, item) => OnClickItem((InvenItemClient)item!));
        m_SortButtons.OnUpdatePetInventory.Add(UpdateInventory);
        foreach (var slot in m_PetItemSlotHolders)
            slot.OnClick.Add((_, item) => OnClickPetItemSlot(item?.invenItemClient));
    }

    protected override void WhenEnabled()
    {
        // The filter is shared with other users of the store, and SelectTab changes it, so
        // WhenDisabled needs the old one.
        m_previousFilter = Store.SortingFilter;
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateInventory());
        WhileShown.Add(() => PacketFlow.On_SC_ShopBuyCharInventorySlot += UpdateInventory, () => PacketFlow.On_SC_ShopBuyCharInventorySlot -= UpdateInventory);
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.Gold, m_GrowUpPage.UpdateView);
        WhileShown.Add(PetManager.instance.OnPetEquipmentsUpdated, OnPetEquipmentsUpdated);
        WhileShown.Add(PacketFlow_Item.OnPlayerPetChanged, OnWalkingPetChanged);
        WhileShown.Add(PacketFlow_Item.OnPetLevelup, OnPetGrown);
        WhileShown.Add(PacketFlow_Item.OnItemUpgrade, (serial, _) => OnPetGrown(serial));
        // The pets are gone, so there is no serial to give; 0 finds none, and OnPetGrown only
        // refreshes.
        WhileShown.Add(PacketFlow_Item.OnItemDecomposition, _ => OnPetGrown(0));
        WhileShown.Add(PacketFlow_Item.OnSelectedPet, SelectPet);
        WhileShown.Add(PacketFlow_Item.OnPetCollectionEffect, UpdateInventory);
        WhileShown.Add(PacketFlow_Item.OnPetGrowUpDirection, PlayGrowUpDirection);
        WhileShown.Add(PresetHandler.OnPresetIndexUpdated, _ => SetSelectedPetFromPreset());
        BagScreens.LoadPresets(this);
        // Back from another page, for which the bag's filter was as before.
        if (m_uiPagePet is not null)
            SelectTab(Tab);
    }

    protected override void WhenDisabled()
    {
        // Runs the waiting completion now, so that closing the panel in the middle does not lose
        // it.
        FinishGrowUpDirection();
        m_Notice.Active = false;
        Uniques.ClearUniquePetTag();
        // Put back without sorting; SortForced is set instead.
        Store.SetFilter(m_previousFilter, doSort: false);
        Store.SortForced = true;
    }

    /// <summary>Once for each preset, the pet that walks with it is chosen.</summary>
    private void SetSelectedPetFromPreset()
    {
        // Returns before the index is noted, so a preset that changes on another page does not
        // count as applied.
        if (CurPage != ePetPage.ePetInventory || m_SelectedPetAppliedPresetIndex == PresetHandler.CurrentPresetIndex)
            return;

        // Noted also when no pet walks with the preset; the choice is then cleared.
        m_SelectedPetAppliedPresetIndex = PresetHandler.CurrentPresetIndex;
        SelectPet(WalkingPet);
    }

    /// <summary>One that cannot grow further in this way is shown, but no longer chosen.</summary>
    private void OnPetGrown(int serial)
    {
        m_GrowUpPage.OnPetGrown();
        // Asks the growth page that is open: a pet that has reached the top grade is no longer
        // listed for upgrading. With serial 0, or one that has left the bag, only the refresh
        // below remains.
        if (Pets[serial] is { itemData.Type: E_ITEM_TYPE.PET } pet && !m_GrowUpPage.IsListed(pet))
        {
            // The choice has to be cleared before SelectTab. UpdateInventory drops TargetPet
            // whenever a pet is chosen, and the result would vanish from the stage.
            PetManager.instance.PetInventorySelectedPetSerial = 0;
            TargetPet = pet;
            SelectTab(ePetTab.eInventory);
            return;
        }
        UpdateInventory();
    }

    /// <summary>The player sees the pet whose equipment he has changed.</summary>
    private void OnPetEquipmentsUpdated(int petSerial)
    {
        // Has to last over the sort of the list, which both branches reach through
        // UpdateInventory, and is taken back only after it.
        Store.PetEquipItemComparer.SetForceNotEqual();
        // Serial 0, the pet already chosen and one that is not in the bag need no new choice, only
        // a new drawing.
        if (petSerial != 0 && petSerial != SelectedPet?.serial && Pets[petSerial] is { } pet)
            SelectPet(pet);
        else
            UpdateInventory();
        Store.PetEquipItemComparer.ClearForceNotEqual();
    }

    private void UpdatePetInfo()
    {
        var pet = ShownPet;
        // The default handle clears the stage, as when equipment is developed or nothing is
        // chosen.
        m_uiPagePet.LoadPreviewPet(pet is null || CurPage == ePetPage.ePetEquipDevelopment ? default : pet.itemData);
        m_PetInfo.Active = pet is not null && CurPage != ePetPage.ePetEquipDevelopment;
        m_PetInfoRootObject.Active = pet is not null && CurPage == ePetPage.ePetInventory;
        m_PresetTab.SetActiveObject(CurPage == ePetPage.ePetInventory);
        m_ButtonPetCollectionSet.Owner.Active = CurPage == ePetPage.ePetInventory;
        var sets = Selected?.PetCollectionInfo;
        m_PetCollectionSetIndicatorNew.Active = sets?.IsNew() == true;
        // Only one of the two marks shows: the one for new sets hides this one.
        m_PetCollectionSetIndicator.Active = !m_PetCollectionSetIndicatorNew.Active && sets?.IsIndicator() == true;
        m_SelectPetGuide.Active = pet is null && CurPage != ePetPage.ePetEquipDevelopment;
        m_SelectPetGuideText.Text = GetGuide().Text();
        m_PetVisibleToggleButton.Active = WalkingPet is not null && CurPage == ePetPage.ePetInventory;
        ItemLooks.SetSprite(m_PetVisibleToggleImage, Selected?.Equipments.Pets.IsVisible == true ? "Icon_Shown" : "Icon_Hidden");
        // What stands above is right with or without a pet. The rest reads the pet, and its old
        // texts are not seen, since m_PetInfo is off.
        if (pet is null)
            return;

        (m_PetName.Text, m_PetLevel.Text) = (pet.item_name, TextEnum.PetLevelOfMax.Text(pet.level, PetDataTable.instance.GetMaxLevel(pet.grade)));
        ItemLooks.SetText(m_GradeText, ItemDataTable.GetPetGradeText(pet.grade), ItemDataTable.GetGradeColor(pet));
        if (PetDataTable.instance.GetPetInfoData(pet) is { } info)
        {
            (m_TypeText.Text, m_AttributeText.Text) = (TextDataTable.instance.GetText(info.ref_text_index), TextDataTable.instance.GetText(info.AttributeRefTextIndex));
            ItemLooks.SetSprite(m_TypeIcon, info.IconName);
            ItemLooks.SetSprite(m_AttributeIcon, info.AttributeIconName);
        }
        // OnClickLock works on the chosen pet, so one that is merely shown gets no lock.
        m_Lock.Owner.Active = SelectedPet is not null;
        // Silent, because drawing the state must not count as a press.
        m_Lock.Switch(pet.isLock, notify: false);
        foreach (var slot in m_PetItemSlotHolders)
            slot.UpdateView(PetManager.instance.GetPetEquippedItem(pet.serial, slot.PetEquipSlot));

        // A new collection each time, so nothing is carried over from the pet before. The pet's
        // own stats and those of its equipment add up in it, and what does not come to more than 0
        // is left out below.
        var stats = new StatusCollection();
        StatusDataTable.AddStats(stats, pet);
        PetManager.instance.AddCalcPetEquipStatusAll(stats, pet.serial, null);
        m_PetStatsScrollView.SetData(stats.List.Where(static stat => stat.Value_Total > 0).Select(static stat => new PetScrollData(stat)));

        m_EquipHandlingButtonText.Text = (IsWalking(pet) ? TextEnum.UI_PET_17 : TextEnum.UI_PET_16).Text();
        // A button and its growth page share an index, so both arrays must keep the same order,
        // with a page for each button.
        foreach (var (i, button) in m_BtnGrowUp.Index())
            button.Active = m_GrowUpPage.m_Pages[i].IsListed(pet);
    }

    /// <summary>
    /// The first that fits wins: no pet at all, then no walking pet on the inventory page, and
    /// otherwise what the growth page says of the pets. Grow relies on PetNone coming first.
    /// </summary>
    private TextEnum GetGuide()
    {
        var pets = Pets.Items.Where(static item => item.itemData.Type == E_ITEM_TYPE.PET);
        return !pets.Any() ? TextEnum.PetNone : CurPage == ePetPage.ePetInventory && WalkingPet is null ? TextEnum.UI_PET_Info_33 : m_GrowUpPage.GetGuide(pets);
    }

    /// <summary>
    /// Without a walking pet the left side is null, which equals no serial.
    /// </summary>
    private static bool IsWalking(InvenItemClient pet) => WalkingPet?.serial == pet.serial;
}
