/*
 * Lets the player fit weapons into the sockets of an ethos weapon, remove them, and see the effect
 * on each attribute beforehand. The first item clicked in the bag becomes the main one, and later
 * clicks set the candidate for the selected socket. The buttons send requests through
 * PacketFlow_Item, and the accepted reply comes back as OnEthosEquip. Packetflow_EthosEquip then
 * plays an effect, clears the candidate, picks a socket and redraws. The main item, candidate and
 * socket live in ItemGrowInfo_EthosEquip, and must be set before the refresh methods that read
 * them.
 */
using System.Collections;
using Engine;

/// <summary>The sockets of an ethos weapon, and what a weapon in one of them would change.</summary>
public sealed class UI_EquipDevelopment_EthosEquip : UI_EquipDevelopment_Base<ItemGrowInfo_EthosEquip>
{
    /// <summary>
    /// In seconds; the effect lasts this long, and clicks on the sockets, the main slot and the bag
    /// are ignored meanwhile.
    /// </summary>
    public const float ETHOS_EQUIP_EFFECT_WAIT_TIME = 1.5f;

    public UI_Equip_EthosWeaponSlot[] m_EquipEthosWeaponslots = [];

    /// <summary>By attribute, from the first.</summary>
    public UIEffect[] m_EquipWeaponAttributeEffects = [];
    [KeyedBy(typeof(E_ATTRIBUTE_OPTION_TYPE))] public Label[] m_TextEthosWeaponAttributeDisplayString = new Label[(int)E_ATTRIBUTE_OPTION_TYPE.MAX];
    public SceneObject m_itemStatContainer;
    public UI_ItemStatusList m_itemStatuses;
    public Button m_BtnUnEquip, m_BtngoEquipDevelopment;
    public Label m_TextExplain;

    /// <summary>
    /// Besides blocking those clicks, it hides the remove and development buttons in
    /// Refresh_Develop.
    /// </summary>
    public bool m_IsPlayEffect { get; private set; }

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.EthosWeaponEquip;

    public override void Init(bool refresh)
    {
        // Reset first, so that a flag left by an unfinished effect cannot keep the panel locked.
        m_IsPlayEffect = false;
        base.Init(refresh);
    }

    public void OnClickSlot(UI_Equip_EthosWeaponSlot slot, ItemClient? item)
    {
        if (m_IsPlayEffect)
            return;

        GetGrowInfo.m_SelecteSlot = slot.SlotIndex;
        Refresh_Inventory();
        Refresh_Develop();
    }

    public void OnClick_Equip() => PacketFlow_Item.CS_ItemEthosAttach(GetGrowInfo);

    public void OnClick_UnEquip() => PacketFlow_Item.CS_ItemEthosDetach(GetGrowInfo);

    public void OnClick_Development()
    {
        // The weapon is held in a local before the panels change, because they may clear the
        // selection it is read from.
        if (GetGrowInfo.SelectSlotEquippedItem is not { } weapon || !CharacterInfoUI.Exists() || !CharacterInfoUI.ItemDev.Exists())
            return;

        UIManager.instance.uiGameSystemTopBar.SetCurrentTitleText(TextEnum.MESSAGE_UI_CharacterInfo_01);
        CharacterInfoUI.ItemDev.Init(ItemGrowTypes.ItemLevelup, null, ItemPartTypes.None);

        // The bag empties the panel as it turns to the new operation, so the weapon comes last.
        CharacterInfoUI.RefreshInventory_ItemPartTab(ItemGrowTypes.ItemLevelup, null, ItemPartTypes.None);
        CharacterInfoUI.ItemDev.OnClickInvenItem(weapon);
    }

    protected override void OnAwake()
    {
        // The position in the array becomes the socket number that the slot reports in
        // OnClickSlot.
        foreach (var (socket, slot) in m_EquipEthosWeaponslots.Index())
            slot.Init(OnClickSlot, socket);
    }

    protected override void AddEvent() => PacketFlow_Item.OnEthosEquip.Add(Packetflow_EthosEquip);

    protected override void RemoveEvent() => PacketFlow_Item.OnEthosEquip.Remove(Packetflow_EthosEquip);

    protected override void OnClickMainSlot_Impl(InvenItemClient? item)
    {
        // A click on the main slot clears it, whichever item was passed.
        if (!m_IsPlayEffect)
            SetMain(null);
    }

    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        if (m_IsPlayEffect)
            return;
        if (GetGrowInfo.MainItem is null)
        {
            base.OnClickInvenItem_Impl(item);
            return;
        }

        // A null item clears the candidate, which brings back the view of the socketed weapon.
        GetGrowInfo.SelecteInvenWeapon = item;
        Refresh_Inventory();
        Refresh_Develop();
    }

    /// <summary>
    /// A new main item starts at an empty socket where there is one, so that the next candidate
    /// does not aim at an occupied one.
    /// </summary>
    protected override void SetMain_Success() => SetEmptyEthosWeaponSlot();

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        var (ethos, candidate, socketed) = (GetGrowInfo.MainItem, GetGrowInfo.SelecteInvenWeapon, GetGrowInfo.SelectSlotEquippedItem);
        foreach (var slot in m_EquipEthosWeaponslots)
        {
            slot.SetActiveObject(ethos is not null);
            slot.UpdateView(ethos);
            slot.Selected(GetGrowInfo.m_SelecteSlot);
        }
        // The type is also the index of its label, and MAX is only the bound. Without an ethos
        // weapon the labels are emptied.
        for (var type = E_ATTRIBUTE_OPTION_TYPE.BEAST; type < E_ATTRIBUTE_OPTION_TYPE.MAX; type++)
            m_TextEthosWeaponAttributeDisplayString[(int)type].Text = ethos is null ? "" : ethos.GetEthosEquipedWeaponAttributeDisplayString(type) + ChangeText(ChangeOf(type));

        m_BtngoEquipDevelopment.ShowIf(socketed is not null && !m_IsPlayEffect);
        // Removing is offered only without a candidate. With one, the main button appears instead,
        // and the action becomes fitting it.
        m_BtnUnEquip.ShowIf(socketed is not null && candidate is null && !m_IsPlayEffect);
        m_doButton.ShowIf(candidate is not null);
        m_TextExplain.Text = ethos is null ? TextEnum.ETHOS_TEXT_5.Text() : (candidate ?? socketed) is null ? TextEnum.ETHOS_TEXT_6.Text() : "";
        m_itemStatContainer.Active = ethos is not null;
        // Compares the candidate with the socketed weapon. Without a candidate, the socketed
        // weapon is compared with itself and so shows no change.
        m_itemStatuses.UpdateView_StatusCompareStep(candidate ?? socketed, socketed, 1, enchant: true, isEthosEquip: true);
    }

    protected override void Refresh_Cost() => ShowButton(isUsable: true);

    protected override void OnClickProcess_Impl() => OnClick_Equip();

    /// <summary>
    /// The arrow carries the sign, so a change of -3 is shown as ▼3. No change adds no text.
    /// </summary>
    private static string ChangeText(float change) => change switch
    {
        > 0 => $"<color=#3Cf0B4>(▲{change})</color>",
        < 0 => $"<color=#FF3200>(▼{-change})</color>",
        _ => "",
    };

    /// <summary>
    /// A weapon without an attribute counts as 0.
    /// </summary>
    private static float AttributeOf(InvenItemClient weapon) => weapon.AttributeOptionData is { } option ? StatusObjectData.Create(option.StatusIndex, option.StatusValue).Value_Total : 0;

    /// <summary>What the candidate, in the chosen socket, would do to an attribute.</summary>
    private float ChangeOf(E_ATTRIBUTE_OPTION_TYPE type)
    {
        if (GetGrowInfo.SelecteInvenWeapon is not { } candidate)
            return 0;

        var socketed = GetGrowInfo.SelectSlotEquippedItem;
        // With a BEAST weapon of 5 in the socket and a DRAGON candidate of 8, BEAST gives -5,
        // DRAGON gives 8 and the other types give 0. An empty socket never matches a type, so only
        // the candidate's own attribute changes.
        return (socketed?.AttributeOptionType == type, candidate.AttributeOptionType == type) switch
        {
            (true, true) => AttributeOf(candidate) - GetGrowInfo.MainItem!.GetEthosEquipedWeaponAttributeValue(type),
            (true, false) => -AttributeOf(socketed!),
            (false, true) => AttributeOf(candidate),
            _ => 0,
        };
    }

    /// <summary>The first empty socket, or else the first.</summary>
    private void SetEmptyEthosWeaponSlot() => GetGrowInfo.m_SelecteSlot = GetGrowInfo.MainItem is { } ethos
        ? Enumerable.Range(0, ethos.GetEthosEquipSlotCount()).FirstOrDefault(socket => ethos.GetEthosEquipedWeaponItem(socket) is null)
        : ItemGrowInfo_Sockets.NoSocket;

    /// <summary>
    /// The effects start at type value 1, hence the subtraction. Type value 0 gives index -1, for
    /// which ElementAtOrDefault returns null, and no effect plays.
    /// </summary>
    private UIEffect? GetEffectAttribute(InvenItemClient item) => m_EquipWeaponAttributeEffects.ElementAtOrDefault((int)item.AttributeOptionType - 1);

    private void Packetflow_EthosEquip(int mainSerial)
    {
        SetSlotItem(m_mainSlot, GetGrowInfo.MainItem);
        // Must run before the candidate is cleared below, since it tells which weapon was just
        // attached. After a removal there is normally no candidate in a socket, so the effect is
        // skipped. The "is var" pattern always matches and only names the result; Exists decides.
        if (GetGrowInfo.SelecteInvenWeapon is { IsEquippedMainEthosWeapon: true } attached && GetEffectAttribute(attached) is var effect && effect.Exists())
            StartRoutine(COPlayAttributeEffect(m_EquipEthosWeaponslots[attached.GetEthosEquipedWeaponSlotIndex()], effect));

        GetGrowInfo.SelecteInvenWeapon = null;
        SetEmptyEthosWeaponSlot();
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
        Refresh_Inventory();
        Refresh_Develop();
    }

    private IEnumerator COPlayAttributeEffect(UI_Equip_EthosWeaponSlot slot, UIEffect attributeEffect)
    {
        m_IsPlayEffect = true;
        slot.SetAttributeEffect(attributeEffect);
        yield return Wait.Seconds(ETHOS_EQUIP_EFFECT_WAIT_TIME);

        // Cleared before Refresh_Develop, which reads the flag and would otherwise leave the
        // buttons hidden.
        m_IsPlayEffect = false;
        slot.DeleteAttributeEffect();
        Refresh_Develop();
    }
}
