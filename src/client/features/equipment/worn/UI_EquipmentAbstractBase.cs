/*
 * Holds what the equipment views share: the numbering of slots, the lookup of the item in a slot,
 * and the sets of slots that share one place. A subclass supplies the character through
 * CharacterObjectData, and ItemAt reads from it. For a shared place, m_ActiveIndex says which slot
 * is chosen, and Activate brings the marks and holders in line with it. WhenCreated makes the
 * first choice, the switch button moves it on, and UpdateSlotSwitchSetVisible applies it again
 * after slots were shown or hidden.
 */
using Engine;

/// <summary>What a character wears, as slots around a figure. Two slots may share a place, with a button that cycles them.</summary>
public abstract class UI_EquipmentAbstractBase : BComponent
{
    /// <summary>By <see cref="E_CHARACTER_SLOT"/>; a view may leave some out.</summary>
    public UI_ItemSlotHolderEquip?[] m_ItemSlotHolders = [];
    [Optional] public SlotSwitchSet[] m_SlotSwitchSets = [];

    /// <summary>
    /// The order carries meaning. Equipment comes first, then costumes, then the pet, and the range
    /// checks below rely on it. Equipment values are cast straight to E_CHARACTER_EQUIP_SLOT, and
    /// each value is also the index of its holder, so a new member must keep all of these in step.
    /// </summary>
    public enum E_CHARACTER_SLOT
    {
        /// <summary>
        /// Counted from 0, equipment takes 0 to 13, costumes 14 to 21, and PET is 22.
        /// </summary>
        WEAPON, TOP, BOTTOMS, GLOVES, SHOES, ACC_NECK, ACC_RING, HEAD, WING, SUBWEAPON, ACC_EARRING, ACC_BRACELET, ACC_EARRING2, ACC_BRACELET2,
        COSTUME_GLOVES, COSTUME_HEAD, COSTUME_TOP, COSTUME_BOTTOMS, COSTUME_SHOES, COSTUME_FACE, COSTUME_WING, COSTUME_WEAPON,
        PET,
        MAX,
    }

    public abstract CharacterObjectData? CharacterObjectData { get; }

    protected static bool IsWingHidden => UserDataStorage.ContentLimitInfo.Value.HasContentHideParams(E_CONTENT_TYPE.WING_SLOTLIMIT);

    /// <summary>
    /// The slot number is paired with the holder before missing holders are dropped, so a gap at 3
    /// still leaves holder 4 as SHOES.
    /// </summary>
    protected IEnumerable<(E_CHARACTER_SLOT Slot, UI_ItemSlotHolderEquip Holder)> Holders =>
        m_ItemSlotHolders.Select(static (holder, slot) => ((E_CHARACTER_SLOT)slot, holder!)).Where(static entry => entry.Item2.Exists());

    public static bool IsEquipmentSlotIndex(E_CHARACTER_SLOT slot) => slot < E_CHARACTER_SLOT.COSTUME_GLOVES;

    public static bool IsCostumeSlotIndex(E_CHARACTER_SLOT slot) => slot is >= E_CHARACTER_SLOT.COSTUME_GLOVES and < E_CHARACTER_SLOT.PET;

    public static bool IsPetSlotIndex(E_CHARACTER_SLOT slot) => slot == E_CHARACTER_SLOT.PET;

    /// <summary>
    /// Costume slots are mapped by name and not cast. Anything else gives MAX, which is one past
    /// the end of an array of that length and so must not be used as an index.
    /// </summary>
    public static E_CHARACTER_COSTUME_SLOT GetCostumeSlotIndex(E_CHARACTER_SLOT slot) => slot switch
    {
        E_CHARACTER_SLOT.COSTUME_GLOVES => E_CHARACTER_COSTUME_SLOT.GLOVES,
        E_CHARACTER_SLOT.COSTUME_HEAD => E_CHARACTER_COSTUME_SLOT.HEAD,
        E_CHARACTER_SLOT.COSTUME_TOP => E_CHARACTER_COSTUME_SLOT.TOP,
        E_CHARACTER_SLOT.COSTUME_BOTTOMS => E_CHARACTER_COSTUME_SLOT.BOTTOMS,
        E_CHARACTER_SLOT.COSTUME_SHOES => E_CHARACTER_COSTUME_SLOT.SHOES,
        E_CHARACTER_SLOT.COSTUME_FACE => E_CHARACTER_COSTUME_SLOT.FACE,
        E_CHARACTER_SLOT.COSTUME_WING => E_CHARACTER_COSTUME_SLOT.WING,
        E_CHARACTER_SLOT.COSTUME_WEAPON => E_CHARACTER_COSTUME_SLOT.WEAPON,
        _ => E_CHARACTER_COSTUME_SLOT.MAX,
    };

    public virtual bool IsEquippedSlot(E_CHARACTER_SLOT slot) => ItemAt(slot) is not null;

    /// <summary>
    /// A slot beyond the array gives null, which counts as not visible.
    /// </summary>
    public bool IsSlotVisible(E_CHARACTER_SLOT slot) => m_ItemSlotHolders.ElementAtOrDefault((int)slot) is var holder && holder.Exists() && holder.Owner.Active;

    /// <summary>Shows this slot, if it shares its place with another.</summary>
    public void TurnTo(E_CHARACTER_SLOT slot)
    {
        foreach (var set in m_SlotSwitchSets)
        {
            // FindIndex gives -1 for a set without the slot, and that set keeps its choice.
            // Setting the index shows nothing by itself; the call after the loop applies it.
            if (Array.FindIndex(set.m_Entries, entry => entry.m_SlotIndex == slot) is >= 0 and var index)
                set.m_ActiveIndex = index;
        }
        UpdateSlotSwitchSetVisible();
    }

    /// <summary>
    /// The costume lookup is the last case, so equipment and pet slots have to be ruled out before
    /// it. Without a character every slot is empty.
    /// </summary>
    protected InvenItemClient? ItemAt(E_CHARACTER_SLOT slot) => CharacterObjectData?.Equipments is not { } worn ? null
        : IsEquipmentSlotIndex(slot) ? worn.GetEquippedItem((E_CHARACTER_EQUIP_SLOT)slot)
        : IsPetSlotIndex(slot) ? worn.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01)
        : worn.GetEquippedCostume(GetCostumeSlotIndex(slot));

    protected virtual bool IsActiveInitialSwitchSlot(E_CHARACTER_SLOT slot) => false;

    protected virtual void SetSlotSwitchActive(E_CHARACTER_SLOT slot, bool active)
    {
        if (m_ItemSlotHolders.ElementAtOrDefault((int)slot) is var holder && holder.Exists())
            holder.Owner.Active = active;
    }

    protected void UpdateSlotSwitchSetEquippedStates()
    {
        foreach (var entry in m_SlotSwitchSets.SelectMany(static set => set.m_Entries))
            Show(entry.m_EquippedEffectObject, IsEquippedSlot(entry.m_SlotIndex));
    }

    protected void UpdateSlotSwitchSetVisible()
    {
        foreach (var set in m_SlotSwitchSets)
        {
            // The button shows while at least one slot of the set is active. If none is, Activate
            // must be skipped, because it would turn the chosen slot on again in a view that has
            // just hidden it.
            set.m_SwitchButton.Owner.Active = set.m_Entries.Any(entry => IsSlotVisible(entry.m_SlotIndex));
            if (set.m_SwitchButton.Owner.Active)
                Activate(set, set.m_ActiveIndex);
        }
    }

    protected override void WhenCreated()
    {
        foreach (var set in m_SlotSwitchSets)
        {
            set.m_SwitchButton.OnClick.Add(() =>
            {
                LatePresses.TakeAsOne();
                // The remainder leads from the last entry back to the first: with two entries, 0
                // goes to 1 and 1 to 0.
                Activate(set, (set.m_ActiveIndex + 1) % set.m_Entries.Length);
            });
            // If no entry was marked as the initial one, FindIndex gives -1 and Max turns that
            // into the first entry.
            Activate(set, Math.Max(0, Array.FindIndex(set.m_Entries, entry => IsActiveInitialSwitchSlot(entry.m_SlotIndex))));
        }
        UpdateSlotSwitchSetEquippedStates();
    }

    private static void Show(SceneObject? mark, bool show)
    {
        if (mark.Exists())
            mark.Active = show;
    }

    private void Activate(SlotSwitchSet set, int index)
    {
        // Stored before the loop, which then leaves one entry of the set selected and the others
        // off.
        set.m_ActiveIndex = index;
        for (var i = 0; i < set.m_Entries.Length; i++)
        {
            Show(set.m_Entries[i].m_SelectedObject, i == index);
            SetSlotSwitchActive(set.m_Entries[i].m_SlotIndex, i == index);
        }
    }

    [Record]
    public sealed class SlotSwitchSet
    {
        internal int m_ActiveIndex;

        public Button m_SwitchButton;
        public SlotSwitchSetEntry[] m_Entries = [];
    }

    [Record]
    public sealed class SlotSwitchSetEntry
    {
        public E_CHARACTER_SLOT m_SlotIndex;
        [Optional] public SceneObject? m_SelectedObject;
        [Optional] public SceneObject? m_EquippedEffectObject;
    }
}
