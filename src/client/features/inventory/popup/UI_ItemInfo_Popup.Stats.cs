/*
 * Shows what the item does for the selected character: total attack and defence with their change,
 * polishing sockets, enchantment, attribute and pet synergy. For an item that is not worn,
 * StatsWearing calculates the stats in a new collection as if it were, and ShowTotal compares them
 * with the current totals. UpdateTotalStatArea decides on visibility first; UpdateTotalStat also
 * runs on status and equipment events and draws only while the area is on. UpdateEnchant narrows
 * what ShowEquipmentSections has set, so it has to run later.
 */
using Engine;
using static E_ITEM_TYPE;

// What the item does for its wearer: totals, polishing, enchantment, attribute, pet synergy, and the effects after a step of growth.
public sealed partial class UI_ItemInfo_Popup
{
    public SceneObject m_uiTotalStatArea, m_uiEnchantArea, m_enchantGroup, m_ItemEnchantLine;
    public Label m_uiTotalAttack, m_uiAttackDelta, m_uiTotalDefence, m_uiDefenceDelta;
    public Label m_enchantTitle, m_enchantStat, m_enchantDesc;
    /// <summary>
    /// The position in this array is the socket index given to PolishOption.UpdateView.
    /// </summary>
    public PolishOption[] m_PolishOptions = [];
    public SceneObject m_UIItemAttribute, m_AttributeLock;
    public Image m_AttributeIcon, m_AttributeTag, m_AttributeActiveEffect;
    public Label m_AttributeName, m_AttributeDesc, m_AttributeValue, m_AttributeLevel;
    public UI_Gauge m_AttributeGauge;
    public UI_ItemInfo_Popup_EthosAttribute m_EthosAttribute;
    public SceneObject m_PetEquipSynergyInfoObject;
    public Image m_PetEquipSynergyIcon;
    public UI_PetGrowUpStatsCompareView m_PetEquipStatsCompareView;
    public SceneObject m_itemSlotEffect, m_itemSlotFireEffect, m_itemSlotEffect_Strong_Success, m_itemSlotEffect_Strong_Fail, m_itemStrongResult;
    public Label m_itemStrongResult_MainText, m_itemStrongResult_SubText;

    /// <summary>The icon of one polishing socket.</summary>
    [Record]
    public sealed class PolishOption
    {
        public Image ImageIcon, ImageCanActive, ImageDeactive;
        public Label TextLevel;

        /// <summary>
        /// A null item fails the pattern and hides the icon, which is how UpdatePolishOptions turns
        /// the sockets off. An opened socket shows its option's icon and level, a closed one the
        /// deactive image, while ImageCanActive follows PlayerCanOpen.
        /// </summary>
        public void UpdateView(int index, InvenItemClient? item)
        {
            ImageIcon.Owner.Active = item?.Polishing is { AllowPolishingGrade: true, AllowPolishingType: true, AllowPolishingItem: true } && !Limits.IsContentLockPolishing();
            if (item is null || !ImageIcon.Owner.Active)
                return;

            var opened = item.Polishing.IsOpened(index);
            ImageIcon.Enabled = TextLevel.Owner.Active = opened;
            (ImageDeactive.Owner.Active, ImageCanActive.Owner.Active) = (!opened, PolishSocket.PlayerCanOpen(item, index));
            if (opened && PolishSocket.Of(item, index) is { Option: { } option } socket)
                (ImageIcon.Sprite, TextLevel.Text) = (SpriteNamed(option.IconPolish), $"{socket.Level}");
        }
    }

    public void SetActiveitemSlotEffect(bool active) => m_itemSlotEffect.Active = active;

    public void SetActiveItemSlotFireEffect(bool active) => m_itemSlotFireEffect.Active = active;

    /// <summary>
    /// A gain makes the difference negative: 5 to 6 gives -1 and the success effect. 5 to 5 gives
    /// 0, a failure without a second text, and 7 to 5 gives 2, a failure whose second text names
    /// the two levels lost.
    /// </summary>
    public void ShowStrongResult(int prev_enchant_level, int aft_enchant_level)
    {
        var lost = prev_enchant_level - aft_enchant_level;
        m_itemStrongResult.Active = true;
        m_itemStrongResult_MainText.Text = Texts.GetText(lost < 0 ? TextEnum.UI_ItemInfo_Popup_15000136 : TextEnum.UI_ItemInfo_Popup_15000137);
        (m_itemSlotEffect_Strong_Success.Active, m_itemSlotEffect_Strong_Fail.Active) = (lost < 0, lost >= 0);
        (m_itemStrongResult_SubText.Owner.Active, m_itemStrongResult_SubText.Text) = (lost > 0, Texts.GetTextFormat(TextEnum.UI_ItemInfo_Popup_15000138, lost));
    }

    /// <summary>
    /// Looks the item up because the tint depends on its attribute; a serial that is not found
    /// changes nothing.
    /// </summary>
    public void SetActiveAttributeEffect(bool active, int itemSerial)
    {
        if (Store.GetInvenItemClient(itemSerial) is { } item)
            SetActiveAttributeEffect(active, item);
    }

    public void SetActiveAttributeEffect(bool active, InvenItemClient item)
    {
        m_AttributeActiveEffect.Owner.Active = active;
        if (active)
            TintByAttribute(m_AttributeActiveEffect, item);
    }

    /// <summary>
    /// An attribute index of 0 means no attribute: the enchant line takes the place of the
    /// attribute section, and an ethos weapon gets its own attribute view. UpdateDetails calls this
    /// on each fill of an inventory item.
    /// </summary>
    public void UpdateView_Attribute(InvenItemClient item)
    {
        var option = item.AttributeOptionIndex == 0 ? null : AttributeOptionDataTable.instance.GetData((int)item.AttributeOptionIndex);
        (m_UIItemAttribute.Active, m_ItemEnchantLine.Active) = (option is not null, option is null);
        m_EthosAttribute.SetActiveObject(item.AttributeOptionIndex == 0 && IsEthosWeapon(item));
        if (m_EthosAttribute.Owner.Active)
            m_EthosAttribute.Set(item);
        if (option is null)
            return;

        var stat = StatusObjectData.Create(option.StatusIndex, option.StatusValue);
        // Below the configured grade the attribute is shown as locked: icon, name and level stay,
        // the value is hidden and a fixed text replaces the description. If the configured grade
        // is 4, grade 3 is locked and grade 4 is not.
        var isLocked = item.grade < CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.AttributeAvailableItemGrade, 0);
        (m_AttributeIcon.Sprite, m_AttributeName.Text, m_AttributeLevel.Text) = (SpriteNamed(option.AttributeIcon), option.GetAttributeText(), $"Lv.{option.AttributeLevel}");
        (m_AttributeLock.Active, m_AttributeValue.Owner.Active) = (isLocked, !isLocked);
        (m_AttributeDesc.Text, m_AttributeValue.Text) = (isLocked ? Texts.GetText(TextEnum.UI_ItemInfo_Popup_17004386) : stat.Name, stat.GetDisplayString());
        TintByAttribute(m_AttributeTag, item);
        ItemAttributeOptionLevelDataTable.instance.GetExpCurrentAndMax(option.AttributeOptionGroupID, item.AttributeExp, out var exp, out var span);
        m_AttributeGauge.Initialize(exp, span);
    }

    private static void TintByAttribute(Image image, InvenItemClient item)
    {
        // The colour passes through a local because a property cannot be given by ref; the image
        // keeps its colour when the lookup returns false.
        var colour = image.Color;
        if (ItemDataTable.GetAttributeColor(item, ref colour))
            image.Color = colour;
    }

    /// <summary>
    /// Equipment qualifies at any grade and the listed types at none. A type not named here, such
    /// as SOUL_ITEM_EQUIP or COSTUME, needs a grade above 2, and so will a new type unless it is
    /// added to one of the arms above.
    /// </summary>
    private static bool HasTotals(InvenItemClient item) => item.itemData.Type switch
    {
        EQUIP => true,
        NONE or MATERIAL or USE or COSTUME_ESSENCE or ESSENCE or SOULSTONE or SOUL_ITEM_MATERIAL or SOUL_ITEM_USE => false,
        PET_EQUIP or PET_ESSENCE or PET_MATERIAL or PET_USE or PET_PARTICLE => false,
        _ => item.grade > 2,
    };

    /// <summary>
    /// The item type picks the worn set and the subtype the slot in it, except for ordinary gear,
    /// whose slot comes from FindSlotToWear. MAX stands for no slot there, and the character's
    /// stats are then calculated without the item.
    /// </summary>
    private static StatusCollection StatsWearing(CharacterObjectData character, InvenItemClient item)
    {
        var (stats, worn, subType) = (StatusCollection.Create(), character.Equipments, item.itemData.SubType);
        if (item.itemData.Type == SOUL_ITEM_EQUIP)
            character.CalcStatusWearing(worn.SoulItem, (int)ItemDataTable.SubTypeToSoulItemSlotIndex(subType), item, stats);
        else if (item.itemData.Type == COSTUME)
            character.CalcStatusWearing(worn.Costumes, (int)ItemDataTable.SubTypeToCostumeSlotIndex(subType), item, stats);
        else if (EquipDirectlyManager.FindSlotToWear(item, stats) is var slot and not E_CHARACTER_EQUIP_SLOT.MAX)
            character.CalcStatusWearing(worn.Items, (int)slot, item, stats);
        else
            character.CalcStatus(stats, false, false);
        return stats;
    }

    /// <summary>
    /// The total shown is the one with the item: 1200 against a current 1000 reads 1200 with an up
    /// mark and 200, and equal totals read as a dash. The change is absolute because the arrow
    /// carries the direction.
    /// </summary>
    private static void ShowTotal(Label total, Label delta, int after, int now)
    {
        var change = StringUtil.StringThousandsSeperate(Math.Abs(after - now));
        total.Text = StringUtil.StringThousandsSeperate(after);
        delta.Text = after > now ? $"<color=#3CF0B4FF>▲{change}</color>" : after < now ? $"<color=#FF3200FF>▼{change}</color>" : "-";
    }

    private void UpdateTotalStatArea(InvenItemClient item)
    {
        var (data, hasTotals) = (item.itemData, HasTotals(item));
        var isForOthers = Selected is null || !SuitsClass(data);
        // Trying on needs a nonzero serial; an activated design and a particle weapon are left out
        // whatever their serial.
        var canTryOn = item.serial != 0 && !IsActivatedDesign(data) && data is not { Type: PARTICLE, SubType: E_ITEM_SUB_TYPE.PARTICLE_WEAPON };
        m_uiTotalStatArea.Active = hasTotals && !isForOthers && canTryOn && !m_IsForPictorial;
        // Has to follow the assignment above, because UpdateTotalStat returns at once while the
        // area is off.
        UpdateTotalStat();
        // The sockets have looser terms than the totals: an item for another class shows them
        // although its totals stay hidden, while one for the selected class must pass canTryOn.
        // Null hides them.
        UpdatePolishOptions(hasTotals && (isForOthers || canTryOn) ? item : null);
    }

    /// <summary>New totals come ahead of what has changed them, so each of the two draws this anew.</summary>
    private void UpdateTotalStat()
    {
        // Listeners from WhenEnabled call this too, possibly with no item shown or no character
        // selected, so it checks for itself.
        if (!m_uiTotalStatArea.Active || invenItemClient is not { } item || Selected is not { } character)
            return;

        var (attack, defence) = (character.TotalAttack, character.TotalDefence);
        // An item already worn is part of the current totals, so they are compared with themselves
        // and the change reads as a dash.
        if (item.itemData.Type != SOULSTONE && !character.Equipments.IsEquipped(item))
        {
            var changed = StatsWearing(character, item);
            (attack, defence) = (changed.GetTotalAttack(character.GetCurrentSkillLevelDatas()), changed.GetTotalDefence());
        }
        ShowTotal(m_uiTotalAttack, m_uiAttackDelta, attack, character.TotalAttack);
        ShowTotal(m_uiTotalDefence, m_uiDefenceDelta, defence, character.TotalDefence);
    }

    private void UpdatePolishOptions(InvenItemClient? item)
    {
        foreach (var (socket, icon) in m_PolishOptions.Index())
            icon.UpdateView(socket, item);
    }

    private void UpdateEnchant(InvenItemClient item)
    {
        // The combined assignment can only switch the area off: ShowEquipmentSections has turned
        // it on for equipment, and an item with an expiry loses it here.
        m_uiEnchantArea.Active &= item.nEpochTimeExpire <= 0;
        if (item.itemData.Type != EQUIP)
            return;

        var isEnchanted = item.enchant_level > 0;
        var hasNext = UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemStrong) is ItemGrowInfo_Strong model && model.HasNextLevel(item);
        // An item that is not enchanted keeps the group only if it has a next level to reach, and
        // then shows the description in place of title and ratio.
        m_enchantGroup.Active = (isEnchanted || hasNext) && item.serial != 0;
        m_enchantTitle.Owner.Active = m_enchantStat.Owner.Active = isEnchanted;
        m_enchantDesc.Owner.Active = !isEnchanted && hasNext;
        if (!isEnchanted)
            return;

        m_enchantTitle.Text = Texts.GetTextFormat(TextEnum.ItemEnchantLevel, item.enchant_level);
        // The percent format multiplies by 100, so a ratio of 0.125 reads 12.50%. Without a table
        // row the value is null and the text is empty.
        m_enchantStat.Text = $"{MagicEnchantDataTable.instance.GetData(item.itemData.SubType, item.enchant_level)?.enchant_state_ratio:0.00%}";
    }

    private void UpdatePetSection(InvenItemClient item)
    {
        // Synergy needs the pet page and pet gear. The comparison also needs the player to own the
        // item and a selected pet to be found in the pet bag. Whatever is missing ends as null,
        // and null hides the block.
        var isPetGear = IsPetPage && item.itemData.Type == PET_EQUIP;
        var synergy = isPetGear ? PetDataTable.instance.GetPetEquipSynergyDataByEquipItemIndex(item.itemData.Index) : null;
        m_PetEquipSynergyInfoObject.Active = synergy is not null;
        if (synergy is not null)
            m_PetEquipSynergyIcon.Sprite = SpriteNamed(synergy.IconName);

        var pet = isPetGear && IsOwned(item) ? Store.GetPlayerInventory()[InventoryOfCharacter.BagOf(PET)][PetManager.instance.PetInventorySelectedPetSerial] : null;
        m_PetEquipStatsCompareView.SetActiveObject(pet is not null);
        if (pet is not null)
            m_PetEquipStatsCompareView.SetPetAndTargetPetEquipItem(pet, item);
    }
}
