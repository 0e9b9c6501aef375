/*
 * Reserves places on a screen where items are shown, and creates the slot for each through
 * UI_ItemSlotCreater on first need. UpdateView stores the item and draws the slot, or asks
 * InitSlot for one; Adopt then takes the new slot, connects its click and draws the stored item.
 * Clicks run from the slot through OnClickSlot to the registered handlers and then to RaiseClick.
 * The subclasses add a background for worn gear and bonus tags for the shop, while the reward row
 * wraps a holder.
 */
using Engine;

/// <summary>A place for an item on a screen. It makes its slot when it is first drawn, and passes on the slot's clicks.</summary>
public class UI_ItemSlotHolder : ScrollViewSlot
{
    private UI_ItemSlotEx? m_slot;
    /// <summary>
    /// Set from the request until the slot is adopted, so that a second request in between makes no
    /// second slot.
    /// </summary>
    private bool m_IsLoading;
    private Action<ItemClient?>? m_ButtonEvents;

    public ITEMSLOT_HOLDER_TYPE m_type = ITEMSLOT_HOLDER_TYPE.REWARD;
    public ITEMSLOT_VIEW_TYPE m_viewType;
    [Optional] public SceneObject? m_SlotParent;

    /// <summary>Counts from the next slot that is made, as does <see cref="ViewType"/>.</summary>
    public ITEMSLOT_HOLDER_TYPE Type
    {
        get => m_type;
        set => m_type = value;
    }

    public ITEMSLOT_VIEW_TYPE ViewType
    {
        get => m_viewType;
        set => m_viewType = value;
    }

    public ItemClient? ItemData { get; private set; }

    public void UpdateView(ItemClient? item) => UpdateView(item, false, null);

    public virtual void UpdateView(ItemClient? item, bool createImmediate, Action<UI_ItemSlotEx>? onComplete)
    {
        // Stored first, because Draw reads ItemData and not the argument: a slot that comes later
        // shows the latest item.
        ItemData = item;
        if (m_slot.Exists())
            Draw(m_slot, onComplete);
        else
            InitSlot(createImmediate, onComplete);
    }

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type, null included, leaves the holder as it is.
        if (data is ItemClient item)
            UpdateView(item);
    }

    public void InitSlot(bool createImmediate, Action<UI_ItemSlotEx>? onComplete)
    {
        if (m_slot.Exists() || m_IsLoading)
            return;

        m_IsLoading = true;
        var parent = m_SlotParent.Exists() ? m_SlotParent : Owner;
        if (createImmediate)
            Adopt(UI_ItemSlotCreater.instance.createItemSlot(m_type, m_viewType, parent), onComplete);
        else
            UI_ItemSlotCreater.instance.createItemSlotAsync(m_type, m_viewType, parent, slot => Adopt(slot, onComplete));
    }

    public void RefreshView()
    {
        if (m_slot.Exists() && m_slot.Enabled)
            m_slot.RefreshView();
    }

    public void OnClose()
    {
        if (m_slot.Exists())
            UI_ItemSlotCreater.instance.returnItemSlot(m_slot);
        // Cleared so that the next UpdateView makes a new slot.
        m_slot = null;
    }

    public void AddOnClick(Action<ItemClient?> onClick) => m_ButtonEvents += onClick;

    public void RemoveOnClick(Action<ItemClient?> onClick) => m_ButtonEvents -= onClick;

    public void SetOnClick(Action<ItemClient?>? onClick) => m_ButtonEvents = onClick;

    public void ClearOnClick() => m_ButtonEvents = null;

    protected override void WhenDestroyed() => OnClose();

    private void Adopt(UI_ItemSlotEx? slot, Action<UI_ItemSlotEx>? onComplete)
    {
        if (!slot.Exists())
            return;

        m_slot = slot;
        slot.onClick = OnClickSlot;
        Draw(slot, onComplete);
        m_IsLoading = false;
    }

    private void OnClickSlot(ItemClient? item)
    {
        m_ButtonEvents?.Invoke(item);
        RaiseClick();
    }

    private void Draw(UI_ItemSlotEx slot, Action<UI_ItemSlotEx>? onComplete)
    {
        // Only an INVEN holder hides its slot when it has no item; a REWARD holder, say, still
        // draws it with null, and its decorators decide what an empty slot looks like.
        slot.Enabled = ItemData is not null || m_type != ITEMSLOT_HOLDER_TYPE.INVEN;
        if (slot.Enabled)
            slot.UpdateView(ItemData);
        onComplete?.Invoke(slot);
    }
}

/// <summary>A place where something is worn; while it is empty it shows what belongs there.</summary>
public class UI_ItemSlotHolderEquip : UI_ItemSlotHolder
{
    [Optional] public UI_ItemThumbnailDecoEquipSlotBack? m_slotBack;
    public E_ITEM_SUB_TYPE m_ItemSubType = E_ITEM_SUB_TYPE.EQUIP_WEAPON;

    public XAction<E_ITEM_SUB_TYPE, ItemClient?> OnClick { get; } = new();
    /// <summary>
    /// MAX stands for no slot, as when Init has destroyed the background.
    /// </summary>
    public E_CHARACTER_EQUIP_SLOT CharacterEquipSlot => m_slotBack.Exists() ? m_slotBack.CharacterEquipSlot : E_CHARACTER_EQUIP_SLOT.MAX;
    public E_PET_EQUIP_SLOT PetEquipSlot => m_slotBack is UI_ItemThumbnailDecoPetEquipSlotBack back ? back.PetEquipSlot : E_PET_EQUIP_SLOT.MAX;

    public void Init()
    {
        InitSlot(false, null);
        if (m_type != ITEMSLOT_HOLDER_TYPE.EQUIP && m_slotBack.Exists())
        {
            m_slotBack.Owner.DestroyNow();
            m_slotBack = null;
        }
        // Init must run once: a second run would add the handler again and raise OnClick twice per
        // click. SetOnClick and ClearOnClick drop this handler too, and OnClick then stays silent
        // for clicks on the slot.
        AddOnClick(slot_Click);
    }

    public override void UpdateView(ItemClient? item, bool createImmediate, Action<UI_ItemSlotEx>? onComplete)
    {
        base.UpdateView(item, createImmediate, onComplete);
        // The overloads with fewer arguments end up here too, so the background follows each
        // change of item.
        if (m_slotBack.Exists())
            m_slotBack.UpdateView(item);
    }

    public void slot_Click(ItemClient? item) => OnClick.DoEach(m_ItemSubType, item);

    /// <summary>
    /// Reports a click with no item, whatever the holder shows.
    /// </summary>
    public void OnClick_SlotHolderEquip() => slot_Click(null);

    protected override void WhenCreated() => Init();
}

/// <summary>A slot that says whether its item is a bonus, or for the guild.</summary>
public sealed class UI_ItemSlotHolderShopPreview : UI_ItemSlotHolder
{
    [Optional] public SceneObject? m_BonusTag;
    [Optional] public SceneObject? m_GuildBonusTag;

    public void UpdateView(ItemClient item, bool useBonusTag, bool useGuildBonusTag)
    {
        UpdateView(item);
        if (m_BonusTag.Exists())
            m_BonusTag.Active = useBonusTag;
        if (m_GuildBonusTag.Exists())
            m_GuildBonusTag.Active = useGuildBonusTag;
    }
}

/// <summary>A reward in a list; a click shows what it is.</summary>
public sealed class UI_ItemSlotHolderRewardScrollItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolderReward;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is RewardItem reward)
            m_ItemSlotHolderReward.UpdateView(reward);
    }

    /// <summary>
    /// The handler gets the item at click time, so a row redrawn with another reward needs no new
    /// one.
    /// </summary>
    protected override void WhenStarted() =>
        m_ItemSlotHolderReward.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
}
