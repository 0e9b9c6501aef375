/*
 * Draws the slots of the selected character and sends the player's visibility changes to the
 * server. WhenCreated wires the buttons and WhenStarted the slot clicks, while WhenEnabled listens
 * to the character list, the selection and the inventory, which all lead to RefeshSlots. A click
 * on a visibility button goes through Request to PacketFlow_Item and leaves the worn state as it
 * was until the reply. The choice between slots that share a place is kept in a static array, so
 * it outlasts the view.
 */
using Engine;

/// <summary>What the selected character wears, with the locks of closed slots and the switches that hide a piece.</summary>
public sealed class UI_Equipment : UI_EquipmentAbstractBase
{
    /// <summary>Which of the slots that share a place the player chose last.</summary>
    private static readonly bool[] SlotSwitchActiveStates = new bool[(int)E_CHARACTER_SLOT.MAX];

    public SlotContentLimitLock[] m_SlotContentLimitLocks = [];
    public Sprite m_VisibleToggleSpriteOn;
    public Sprite m_VisibleToggleSpriteOff;
    public Image m_VisibleToggleImageHead;
    public Image m_VisibleToggleImageWing;
    public CostumeVisibleToggleHandler[] m_CostumeVisibleToggleHandlers = [];

    public XAction<ItemClient?> OnClickItem { get; } = new();
    public XAction<E_ITEM_SUB_TYPE, ItemClient?> OnClickItemSlot { get; } = new();

    public override CharacterObjectData? CharacterObjectData => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>
    /// The wing costume is tested first because it lies outside the equipment range. The other
    /// costume slots and the pet have no content limit and give NONE.
    /// </summary>
    public static E_CONTENT_TYPE GetContentLimitTypeOf(E_CHARACTER_SLOT slot) => slot == E_CHARACTER_SLOT.COSTUME_WING ? E_CONTENT_TYPE.WING_SLOTLIMIT
        : IsEquipmentSlotIndex(slot) ? ItemDataTable.GetContentLimitTypeOfCharacterEquipSlot((E_CHARACTER_EQUIP_SLOT)slot)
        : E_CONTENT_TYPE.NONE;

    public void SetEquipmentCostume(bool value)
    {
        // True activates the costume slots and false the others, except a wing slot whose content
        // is hidden.
        foreach (var (slot, holder) in Holders)
            holder.Owner.Active = IsCostumeSlotIndex(slot) == value && !(slot == E_CHARACTER_SLOT.WING && IsWingHidden);
        // Must follow the loop, which has activated all slots of a shared place alike; this leaves
        // only the chosen one active.
        UpdateSlotSwitchSetVisible();
    }

    /// <param name="value">The face slot alone, or else all costume slots.</param>
    public void SetEquipmentCostumeSlot(bool value)
    {
        // The filter keeps equipment slots out, so their active state is not touched here.
        foreach (var (slot, holder) in Holders.Where(static entry => IsCostumeSlotIndex(entry.Slot)))
            holder.Owner.Active = !value || slot == E_CHARACTER_SLOT.COSTUME_FACE;
    }

    public void RefreshWeaponEquipEffect() => UpdateSlotSwitchSetEquippedStates();

    public void RefeshSlots()
    {
        if (CharacterObjectData?.Equipments is not { } worn)
            return;

        foreach (var (slot, holder) in Holders)
        {
            // Slots before PET are updated, an empty one with null; a pet holder is switched off
            // in this view.
            if (slot < E_CHARACTER_SLOT.PET)
                holder.UpdateView(ItemAt(slot));
            else
                holder.Owner.Active = false;
        }
        ShowToggle(m_VisibleToggleImageHead, worn.Items.IsHeadVisible);
        ShowToggle(m_VisibleToggleImageWing, worn.Items.IsWingVisible);
        foreach (var toggle in m_CostumeVisibleToggleHandlers)
            ShowToggle(toggle.m_VisibleToggleImage, worn.Costumes.m_equipped_visibles[(int)toggle.m_CostumeSlotIndex]);
        UpdateSlotSwitchSetEquippedStates();
        foreach (var slotLock in m_SlotContentLimitLocks)
            slotLock.UpdateView();
    }

    public void OnClose()
    {
        foreach (var (_, holder) in Holders)
            holder.OnClose();
    }

    public void OnClickVisibleHead() => Request(static worn => worn.Items.IsHeadVisible ^= true, PacketFlow_Item.CS_CharacterEquipSet);

    public void OnClickVisibleWing()
    {
        // Without a player in the scene this counts as not flying. IsLocked stands first in the
        // test below, so a locked slot shows its guide even during flight.
        var isFlying = CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.MovingController.IsFlying;
        if (!IsLocked(E_CHARACTER_SLOT.WING) && !isFlying)
            Request(static worn => worn.Items.IsWingVisible ^= true, PacketFlow_Item.CS_CharacterEquipSet);
    }

    protected override bool IsActiveInitialSwitchSlot(E_CHARACTER_SLOT slot) => SlotSwitchActiveStates[(int)slot];

    /// <summary>
    /// Remembers each change that Activate makes, so that IsActiveInitialSwitchSlot can restore the
    /// choice when the next view is created.
    /// </summary>
    protected override void SetSlotSwitchActive(E_CHARACTER_SLOT slot, bool active)
    {
        base.SetSlotSwitchActive(slot, active);
        SlotSwitchActiveStates[(int)slot] = active;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        foreach (var toggle in m_CostumeVisibleToggleHandlers)
            toggle.m_VisibleToggleButton.OnClick.Add(() => Request(toggle.Flip, PacketFlow_Item.CS_CharacterCostumeSet));
        // The result is ignored: the call is made for the guide that it shows when the content is
        // locked.
        foreach (var slotLock in m_SlotContentLimitLocks)
            slotLock.m_ContentLockedButton.OnClick.Add(() => IsLocked(slotLock.m_SlotIndex));
    }

    protected override void WhenStarted()
    {
        foreach (var (_, holder) in Holders)
        {
            holder.AddOnClick(item => OnClickItem.DoEach(item));
            holder.OnClick.Add(OnClickItemSlot.DoEach);
        }
        // The first fill once the clicks are wired; later ones come from the sources listened to
        // in WhenEnabled.
        RefeshSlots();
    }

    protected override void WhenEnabled()
    {
        WhileShown.Listen(CharacterManager.instance.CharacterObjectDataList, OnChanged);
        WhileShown.Listen(CharacterManager.instance.SelectedCharacterNumber, OnChanged);
        WhileShown.Bind(UserDataStorage.ItemInventoryInfo, OnChanged);
    }

    /// <summary>Shows the content's guide if so.</summary>
    private static bool IsLocked(E_CHARACTER_SLOT slot) => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(GetContentLimitTypeOf(slot));

    /// <summary>The switch is turned only for the request: the reply turns it for good, so a refusal changes nothing.</summary>
    private void Request(Action<Equipments> flip, Action<CharacterObjectData, int[]?> send)
    {
        if (CharacterObjectData is not { } character)
            return;

        LatePresses.TakeAsOne();
        // The flip, the send and the second flip belong together. If the head is shown, the
        // request is built while the switch says hidden, and afterwards the worn state says shown
        // again. The null makes send use the serials now worn.
        flip(character.Equipments);
        send(character, null);
        flip(character.Equipments);
    }

    /// <summary>
    /// Generic so that one method fits sources of different types. The value is ignored, as
    /// RefeshSlots reads everything anew.
    /// </summary>
    private void OnChanged<T>(T value, ParameterType parameter) => RefeshSlots();

    private void ShowToggle(Image image, bool isVisible) => image.Sprite = isVisible ? m_VisibleToggleSpriteOn : m_VisibleToggleSpriteOff;

    [Record]
    public sealed class SlotContentLimitLock
    {
        public E_CHARACTER_SLOT m_SlotIndex;
        public Button m_ContentLockedButton;
        public Label m_ContentLockedText;

        public void UpdateView()
        {
            var (limits, content) = (UserDataStorage.ContentLimitInfo.Value, GetContentLimitTypeOf(m_SlotIndex));
            // NONE is ruled out first, so a slot without a content limit shows no lock and the
            // limits are not asked about it.
            m_ContentLockedButton.Owner.Active = content != E_CONTENT_TYPE.NONE && limits.IsContentLock(content, 0, 0);
            if (m_ContentLockedButton.Owner.Active)
                m_ContentLockedText.Text = limits.GetLockText(content);
        }
    }

    [Record]
    public sealed class CostumeVisibleToggleHandler
    {
        public E_CHARACTER_COSTUME_SLOT m_CostumeSlotIndex;
        public Image m_VisibleToggleImage;
        public Button m_VisibleToggleButton;

        /// <summary>
        /// Request calls this twice, so it has to undo itself: true becomes false, then true again.
        /// </summary>
        public void Flip(Equipments worn) => worn.Costumes.m_equipped_visibles[(int)m_CostumeSlotIndex] ^= true;
    }
}
