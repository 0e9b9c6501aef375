/*
 * Draws one socket of an item, either for a soul stone or for a weapon inside an ethos weapon. The
 * panel calls Init first, because the slot index set there picks the socket to show, and then
 * UpdateView whenever the main item changes. UpdateView hides everything for null and otherwise
 * leaves the drawing to the subclass's ShowSocketOf. The ethos slot also owns a copy of an effect,
 * which it destroys when replaced or disabled.
 */
using System.Numerics;
using Engine;

/// <summary>One socket of an item on a development panel. A locked one ignores clicks.</summary>
public abstract class UI_Equip_Socket<TSelf> : BComponent where TSelf : UI_Equip_Socket<TSelf>
{
    public SceneObject m_IconLock;
    public SceneObject m_IconAdd;
    public SceneObject m_IconSelected;
    public Image m_IconSocketType;
    public UI_ItemSlotHolder m_Itemslot;

    public int SlotIndex { get; set; }

    /// <param name="onClickSlot">The panel's handler.</param>
    public void Init(Action<TSelf, ItemClient?> onClickSlot, int slotIndex)
    {
        SlotIndex = slotIndex;
        m_Itemslot.SetOnClick(item =>
        {
            // The lock is read at the click and not at Init, so the handler follows the latest
            // UpdateView. The cast holds as long as a subclass names itself as TSelf.
            if (!m_IconLock.Active)
                onClickSlot((TSelf)this, item);
        });
    }

    public void UpdateView(InvenItemClient? mainItem)
    {
        if (mainItem is null)
            m_IconLock.Active = m_IconAdd.Active = m_IconSelected.Active = m_IconSocketType.Owner.Active = m_Itemslot.Owner.Active = false;
        else
            ShowSocketOf(mainItem);
    }

    /// <summary>
    /// An index that no slot has, such as -1, takes the mark off when passed to each slot.
    /// </summary>
    public void Selected(int slotIndex) => m_IconSelected.Active = slotIndex == SlotIndex;

    /// <summary>
    /// Called only with an item. The objects still show what the last call left, so lock, add and
    /// slot must be set both ways.
    /// </summary>
    protected abstract void ShowSocketOf(InvenItemClient mainItem);
}

public sealed class UI_Equip_SoulStoneSlot : UI_Equip_Socket<UI_Equip_SoulStoneSlot>
{
    protected override void ShowSocketOf(InvenItemClient mainItem)
    {
        // There are three cases: a stone shows neither icon, an empty socket shows the add icon,
        // and a missing socket shows the lock. The slot itself stays visible in all of them.
        var stone = mainItem.GetSoulStone(SlotIndex);
        var hasSocket = mainItem.itemData.SoulStoneSocketType(SlotIndex) != E_ITEM_SUB_TYPE.NONE;
        (m_IconAdd.Active, m_IconLock.Active, m_Itemslot.Owner.Active) = (stone is null && hasSocket, stone is null && !hasSocket, true);

        // Its mark belongs to the bag's list.
        var wasSelected = stone?.selected ?? false;
        // The slot draws the same stone object that the bag shows, so its mark is switched off for
        // the drawing and put back afterwards. Without a stone both assignments are skipped.
        stone?.selected = false;
        m_Itemslot.UpdateView(stone, true, null);
        stone?.selected = wasSelected;
    }
}

public sealed class UI_Equip_EthosWeaponSlot : UI_Equip_Socket<UI_Equip_EthosWeaponSlot>
{
    private UIEffect? m_AttributeEffect;

    public SceneObject m_EffectPosition;

    public void SetAttributeEffect(UIEffect template)
    {
        // The previous copy must go first, or it would stay in the scene with nothing left that
        // refers to it.
        DeleteAttributeEffect();
        m_AttributeEffect = template.Owner.Copy(m_EffectPosition).Get<UIEffect>()!;
        m_AttributeEffect.Owner.LocalPosition = Vector3.Zero;
        m_AttributeEffect.Owner.Active = true;
    }

    public void DeleteAttributeEffect()
    {
        // The copy may already be gone from the scene, so it is tested before it is destroyed; the
        // field is cleared either way.
        if (m_AttributeEffect.Exists())
            m_AttributeEffect.Owner.DestroyNow();
        m_AttributeEffect = null;
    }

    protected override void ShowSocketOf(InvenItemClient mainItem)
    {
        // With two sockets, slots 0 and 1 are open and 2 onwards are locked. A locked slot also
        // hides its item holder, unlike the soul stone slot.
        m_IconLock.Active = SlotIndex >= mainItem.GetEthosEquipSlotCount();
        var weapon = mainItem.GetEthosEquipedWeaponItem(SlotIndex);
        (m_IconAdd.Active, m_Itemslot.Owner.Active) = (!m_IconLock.Active && weapon is null, !m_IconLock.Active);
        m_Itemslot.UpdateView(weapon, true, null);
    }

    /// <summary>
    /// The effect does not come back by itself when the slot is enabled again; SetAttributeEffect
    /// has to be called once more.
    /// </summary>
    protected override void WhenDisabled() => DeleteAttributeEffect();
}
