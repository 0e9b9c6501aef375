/*
 * Groups what a character wears into five kinds, each built over its own inventory bag, and
 * answers slot lookups, the question of what is seen, and stat totals across them. UpdateEquipInfo
 * hands each part of a character's preset to its kind, which keeps the serials; the costume and
 * pet kinds keep visibility switches as well. The Create methods go the other way and copy the
 * present state into a new preset, ready for a request.
 */
using Bag = InventoryOfCharacter.Bag;

/// <summary>Everything that a character wears. It raises no events: whoever changes it refreshes model and stats.</summary>
public sealed class Equipments(InventoryOfCharacter? inventory)
{
    /// <summary>
    /// A null inventory gives each kind a null bag, so the five objects exist even for a character
    /// without an inventory.
    /// </summary>
    public Equipment_Item Items { get; } = new(inventory?[Bag.item]);
    public Equipment_Rune Runes { get; } = new(inventory?[Bag.rune]);
    public Equipment_Costume Costumes { get; } = new(inventory?[Bag.costume]);
    public Equipment_Pet Pets { get; } = new(inventory?[Bag.pet]);
    public Equipment_SoulItem SoulItem { get; } = new(inventory?[Bag.soulitem]);

    /// <summary>
    /// Built at the first read and then kept, which works because the five properties have no
    /// setters. A new kind must be listed here, or GetAllEquippedItems and AddStats will pass over
    /// it.
    /// </summary>
    private Equipment_Base[] Kinds => field ??= [Items, Runes, Costumes, Pets, SoulItem];

    public InvenItemClient? GetEquippedItem(E_CHARACTER_EQUIP_SLOT slot) => Items[slot];

    public InvenItemClient? GetEquippedRune(Equipment_Rune.RelicPage page, Equipment_Rune.Slot slot) => Runes[page, slot];

    public InvenItemClient? GetEquippedCostume(E_CHARACTER_COSTUME_SLOT slot) => Costumes[slot];

    public InvenItemClient? GetEquippedPet(E_CHARACTER_PET_SLOT slot) => Pets[slot];

    public InvenItemClient? GetEquippedSoulItem(E_CHARACTER_SOUL_ITEM_SLOT slot) => SoulItem[slot];

    /// <summary>The costume in the slot, unless it is switched off.</summary>
    public InvenItemClient? GetShownCostume(E_CHARACTER_COSTUME_SLOT slot) => Costumes[slot] is { } costume && Costumes.m_equipped_visibles[(int)slot] ? costume : null;

    /// <summary>What is seen in a slot: the costume over it, or else the item. A face costume covers nothing.</summary>
    public InvenItemClient? GetShownItem(E_CHARACTER_EQUIP_SLOT slot) =>
        GetShownCostume(slot.ToEquipCostumeSlotType()) is { itemData.SubType: not E_ITEM_SUB_TYPE.COSTUME_FACE } costume ? costume : Items[slot];

    /// <summary>Runes come in a message of their own.</summary>
    public void UpdateEquipInfo(InvenCharacter character)
    {
        Items.Update(character.characterPreset.equipPreset);
        Costumes.Update(character.characterPreset.costumePreset);
        Pets.Update(character.characterPreset.petPreset);
        SoulItem.Update(character.characterPreset.soulItemPreset);
    }

    /// <summary>
    /// The item's type picks the one kind that is asked, and a type without a case of its own falls
    /// to Items. A null item gives a null type and so false.
    /// </summary>
    public bool IsEquipped(InvenItemClient? item) => item?.itemData.Type switch
    {
        null => false,
        E_ITEM_TYPE.RUNE => Runes.IsEquipped(item),
        E_ITEM_TYPE.COSTUME => Costumes.IsEquipped(item),
        E_ITEM_TYPE.PET => Pets.IsEquipped(item),
        E_ITEM_TYPE.SOUL_ITEM_EQUIP => SoulItem.IsEquipped(item),
        _ => Items.IsEquipped(item),
    };

    public List<InvenItemClient> GetAllEquippedItems() => [.. Kinds.SelectMany(kind => kind.GetEquippedItems())];

    public void AddStats(StatusCollection status)
    {
        foreach (var kind in Kinds)
            kind.AddStats(status);
    }
}

public sealed class Equipment_Costume(InvenItemClientContainer? bag) : Equipment_Base<E_CHARACTER_COSTUME_SLOT>(E_CHARACTER_COSTUME_SLOT.MAX, bag)
{
    /// <summary>Per slot, whether the costume is shown instead of the item beneath.</summary>
    public bool[] m_equipped_visibles { get; } = new bool[(int)E_CHARACTER_COSTUME_SLOT.MAX];

    /// <summary>
    /// Copies into the existing array, which has no setter; null counts as an empty array.
    /// </summary>
    public void SetVisibles(bool[]? visible) => UtilCode.ArrayCopyAndClearRest(visible ?? [], m_equipped_visibles);

    public void Update(CostumePreset preset)
    {
        SetVisibles(preset.visible);
        SetSerials(preset.snArr);
    }

    /// <summary>
    /// The spreads make new arrays, so the preset can be changed or sent without touching what is
    /// worn.
    /// </summary>
    public CostumePreset CreateCostumePreset() => new() { snArr = [.. equiped_serials], visible = [.. m_equipped_visibles] };
}

public sealed class Equipment_Pet(InvenItemClientContainer? bag) : Equipment_Base<E_CHARACTER_PET_SLOT>(E_CHARACTER_PET_SLOT.MAX, bag)
{
    public byte[] m_equipped_visibles { get; } = new byte[(int)E_CHARACTER_PET_SLOT.MAX];

    /// <summary>
    /// Only the switch of the first pet slot counts, and only the value 1 means visible.
    /// </summary>
    public bool IsVisible => m_equipped_visibles[0] == 1;

    public void SetVisibles(byte[]? visible) => UtilCode.ArrayCopyAndClearRest(visible ?? [], m_equipped_visibles);

    public void Update(PetPreset preset)
    {
        SetVisibles(preset.visible);
        SetSerials(preset.snArr);
    }

    public PetPreset CreatePetPreset() => new() { snArr = [.. equiped_serials], visible = [.. m_equipped_visibles] };
}

public sealed class Equipment_SoulItem(InvenItemClientContainer? bag) : Equipment_Base<E_CHARACTER_SOUL_ITEM_SLOT>(E_CHARACTER_SOUL_ITEM_SLOT.MAX, bag)
{
    public void Update(SoulItemPreset preset) => SetSerials(preset.snArr);

    public SoulItemPreset CreateSoulEquipPreset() => new() { snArr = [.. equiped_serials] };
}
