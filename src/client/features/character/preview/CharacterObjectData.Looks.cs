public partial class CharacterObjectData
{
    /// <summary>
    /// Only these slots are copied, so the accessories this character already has stay as they are.
    /// </summary>
    private static readonly E_CHARACTER_EQUIP_SLOT[] VisibleSlots =
    [
        E_CHARACTER_EQUIP_SLOT.WEAPON, E_CHARACTER_EQUIP_SLOT.TOP, E_CHARACTER_EQUIP_SLOT.BOTTOMS, E_CHARACTER_EQUIP_SLOT.GLOVES,
        E_CHARACTER_EQUIP_SLOT.SHOES, E_CHARACTER_EQUIP_SLOT.HEAD, E_CHARACTER_EQUIP_SLOT.WING,
    ];

    /// <summary>Takes over what can be seen of another character: its gear without accessories, its costumes, face and colours.</summary>
    public void CopyLooks(CharacterObjectData other)
    {
        var (items, costumes) = (Equipments.Items, Equipments.Costumes);
        foreach (var slot in VisibleSlots)
            items.Equip(slot, other.Equipments.Items[slot]);
        (items.IsHeadVisible, items.IsWingVisible) = (other.Equipments.Items.IsHeadVisible, other.Equipments.Items.IsWingVisible);

        // Counts through the enum's values, so WEAPON must come first and MAX, which is left out,
        // last. A costume slot added between them is copied unless it is excluded below.
        for (var slot = E_CHARACTER_COSTUME_SLOT.WEAPON; slot < E_CHARACTER_COSTUME_SLOT.MAX; slot++)
        {
            if (slot is not (E_CHARACTER_COSTUME_SLOT.ACC_NECK or E_CHARACTER_COSTUME_SLOT.ACC_RING))
                costumes.Equip(slot, other.Equipments.Costumes[slot]);
        }
        costumes.SetVisibles(other.Equipments.Costumes.m_equipped_visibles);

        // A choice's position in the array is its form's value. If the other character has no
        // forms, this one keeps its own.
        foreach (var (form, choice) in (other.GetForms() ?? []).Index())
            SetForm((E_CHARACTER_FORM)form, choice);
    }
}
