/*
 * Turns an item into its next grade for a fixed material, and plays the card presentation in a
 * colour that depends on the item's subtype. SetMain_Success previews grades, stats and material
 * count. A click first lets SealExchange deal with a shortage, then keeps the original item and
 * sends the packet. The answer comes in through packetflow_ItemUpgrade, which picks the colour and
 * starts the effect, and ShowResult hands the kept item to the popup.
 */
using Engine;
using static E_ITEM_SUB_TYPE;

/// <summary>Turns an item into the one of the next grade.</summary>
public class UI_EquipDevelopment_Upgrade : UI_EquipDevelopment_FixedMaterial<ItemGrowInfo_Upgrade>
{
    /// <summary>
    /// Set just before the packet leaves and read in ShowResult, as the popup needs the item that
    /// was chosen.
    /// </summary>
    private InvenItemClient? m_OriginalItem;

    public Label m_mainItemGrade;
    public Label m_expectItemGrade;
    public Label m_textDesc;
    public Label m_textMaterialCount;
    public SceneObject m_itemStatContainer;
    public UI_ItemStatusList m_itemStatuses;
    public SceneObject m_uiInfo;
    public CardPresentation m_EffectProperties = new();

    /// <summary>By <see cref="EffectTypes"/>.</summary>
    public Color[] m_EffectColors = [];

    /// <summary>
    /// The numbers are indexes into m_EffectColors: Armor_Blue reads element 1. A new member needs
    /// a colour at its index, and a reordering has to be made in both places.
    /// </summary>
    public enum EffectTypes
    {
        Weapon_Red = 0,
        Armor_Blue = 1,
        Accessory_Green = 2,
        Subweapon_Purple = 3,
    }

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemUpgrade;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    /// <summary>Null for what cannot be upgraded.</summary>
    public static EffectTypes? GetEffectTypeIndex(E_ITEM_SUB_TYPE subType) => subType switch
    {
        EQUIP_WEAPON or EQUIP_ETHOS_WEAPON or (>= EQUIP_PET_WEAPON and <= EQUIP_PET_HEAD) => EffectTypes.Weapon_Red,
        EQUIP_SUBWEAPON => EffectTypes.Subweapon_Purple,
        _ when subType.IsArmor() => EffectTypes.Armor_Blue,
        _ when subType.IsAccessory() => EffectTypes.Accessory_Green,
        _ => null,
    };

    /// <summary>Tries a colour out on the first item that the bag shows.</summary>
    public void PlayEffect(EffectTypes type)
    {
        // Sends no packet, and does nothing when the filtered list is empty.
        if (Store.FilterPassedItems is [var first, ..])
            ShowEffect(first.serial, type);
    }

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        m_itemStatContainer.Active = m_uiInfo.Active = false;
        (m_textMaterialCount.Text, m_textDesc.Text) = ("", TextEnum.MESSAGE_UI_EquipDevelopment_Upgrade_01.Text());
    }

    protected override void AddEvent()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterUpgrade);
        PacketFlow_Item.OnItemUpgrade.Add(packetflow_ItemUpgrade);
    }

    protected override void RemoveEvent() => PacketFlow_Item.OnItemUpgrade.Remove(packetflow_ItemUpgrade);

    protected override void SetMain_Success()
    {
        var (model, main) = (GetGrowInfo, GetGrowInfo.MainItem!);
        var (expected, material) = (model.GetExpectInvenItem(), model.GetCostItemData());
        SetSlotItem(m_materialSlot, material);
        m_textMaterialCount.Text = SealExchange.CountText(model.HasMaterialCount, model.NeedMaterialCount, material?.index ?? 0, needShowOnly: false);
        ShowGrade(m_mainItemGrade, main.grade, main.itemData.SubType);
        // Without an expected item, this label repeats the present grade.
        ShowGrade(m_expectItemGrade, (expected ?? main).grade, main.itemData.SubType);
        m_uiInfo.Active = true;
        Store.SetFilterItemType(main.itemData, doSort: true);

        // Stats and hint exclude each other: with 3 of 5 materials the stats are hidden and the
        // hint appears, while grades and count stay in view.
        m_itemStatContainer.Active = model.HasEnoughMaterial;
        m_textDesc.Text = m_itemStatContainer.Active ? "" : TextEnum.MESSAGE_UI_EquipDevelopment_Upgrade_02.Text();
        m_itemStatuses.UpdateView_StatusCompareStep(expected, main, 1, enchant: true, isEthosEquip: false);
    }

    protected override void OnClickProcess_Impl()
    {
        // A true result ends the click with no item kept and no packet sent.
        if (SealExchange.CoversShortage((GetGrowInfo.materialData.Index, GetGrowInfo.NeedMaterialCount)))
            return;

        m_OriginalItem = GetGrowInfo.MainItem;
        PacketFlow_Item.CS_ItemUpgrade(GetGrowInfo.CreatePacket);
    }

    protected override void ShowResult(int serial)
    {
        // Handed over before the base shows the result, so that the popup already has the item to
        // compare with.
        CreatePopUp().SetOriginalItem(m_OriginalItem);
        base.ShowResult(serial);
    }

    protected override void OnEffectEnded(InvenItemClient item)
    {
        UI_PolishingActivePopup.ShowIfAttributeAwoke(item);
        base.OnEffectEnded(item);
    }

    private void packetflow_ItemUpgrade(int mainItemSerial, int refundGold)
    {
        // An item missing from the store, or of a subtype without an effect type, gets no
        // presentation; the panel starts afresh instead.
        if (Store.GetInvenItemClient(mainItemSerial) is { } item && GetEffectTypeIndex(item.itemData.SubType) is { } type)
            ShowEffect(mainItemSerial, type);
        else
            Init(refresh: true);
    }

    private void ShowEffect(int mainItemSerial, EffectTypes type)
    {
        // Tint changes the end colour that Darken reads while the presentation plays, so it must
        // come before ShowEffect.
        m_EffectProperties.Tint(m_EffectColors[(int)type]);
        ShowEffect(mainItemSerial);
    }
}
