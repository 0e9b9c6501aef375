/// <summary>Decides the template of each part: a shown costume before the worn item, and that before the class's default.</summary>
public sealed class CharacterPartsPrefabNameInfo
{
    /// <summary>By equipment slot; empty where nothing is seen.</summary>
    public readonly string[] m_PartNames = [.. Enumerable.Repeat("", (int)E_CHARACTER_EQUIP_SLOT.MAX)];
    /// <summary>
    /// Indexed by the soul item slot, so both slots must have values below 2.
    /// </summary>
    public readonly string[] m_SoulItemPartNames = ["", ""];

    /// <summary>
    /// Empty means that no face has been decided yet, which is what lets FillGaps put in the
    /// default; the same goes for the hair.
    /// </summary>
    public string m_FormFace = "";
    public string m_FormHair = "";
    public ushort m_FormHairColor;
    public ushort m_FormSkinColor;
    public ushort m_FormEyeColor;

    /// <summary>
    /// The order carries the precedence. Worn items overwrite every slot, forms and the face
    /// costume come next, and the defaults fill only what is still empty. Defaults put in first
    /// would be wiped by Fill_InvenItems.
    /// </summary>
    public void UpdateData(CharacterObjectData characterObjectData)
    {
        Fill_InvenItems(characterObjectData);
        Fill_FormInfo(characterObjectData);
        if (characterObjectData.Record is { } record)
            Fill_DefaultItems(record);
        FillSoulItems(characterObjectData);
    }

    public void Fill_DefaultItems(CharacterDataRecord record) => FillGaps(
        record.RefItemIndexWeapon, record.RefItemIndexUpper, record.RefItemIndexLower, record.RefItemIndexGlove, record.RefItemIndexShoes,
        record.RefItemIndexHelmet, record.RefItemIndexWing, record.PrefabFace, record.PrefabHair);

    public void Fill_DefaultItems(BotData botData) => FillGaps(
        botData.AppearanceCharacterWeapon, botData.AppearanceCharacterTop, botData.AppearanceCharacterBottom, botData.AppearanceCharacterGloves,
        botData.AppearanceCharacterShoes, botData.AppearanceCharacterHelmet, botData.AppearanceCharacterWing,
        botData.AppearanceCharacterFace, botData.AppearanceCharacterHair);

    public void Fill_DefaultItems(UserAppearanceMonsterData userBotData) => FillGaps(
        userBotData.Weapon, userBotData.Top, userBotData.Bottom, userBotData.Glove, userBotData.Shoes,
        userBotData.Helmet, userBotData.Wing, userBotData.Face, userBotData.Hair);

    private void Fill_InvenItems(CharacterObjectData data)
    {
        // Slots with nothing shown are emptied too, so no name from an earlier update survives and
        // the default can step in.
        for (var slot = 0; slot < m_PartNames.Length; slot++)
            m_PartNames[slot] = data.Equipments.GetShownItem((E_CHARACTER_EQUIP_SLOT)slot)?.itemData.PrefabName ?? "";
    }

    private void Fill_FormInfo(CharacterObjectData data)
    {
        if (data.GetForms() is not null)
        {
            // A choice that the table does not know keeps the name from before, while the colours
            // are taken over as they are.
            m_FormFace = FindFormName(data, E_CHARACTER_FORM.FACE) ?? m_FormFace;
            m_FormHair = FindFormName(data, E_CHARACTER_FORM.HAIR) ?? m_FormHair;
            m_FormHairColor = data.GetForm(E_CHARACTER_FORM.HAIR_COLOR);
            m_FormSkinColor = data.GetForm(E_CHARACTER_FORM.SKIN_COLOR);
            m_FormEyeColor = data.GetForm(E_CHARACTER_FORM.EYE_COLOR);
        }
        // Stands outside the check for forms, so a face costume counts even for a character
        // without them.
        m_FormFace = data.Equipments.GetShownCostume(E_CHARACTER_COSTUME_SLOT.FACE)?.itemData.PrefabName ?? m_FormFace;
    }

    /// <summary>The template of the chosen face or hair; null for a choice that the class does not have.</summary>
    public static string? FindFormName(CharacterObjectData data, E_CHARACTER_FORM form, int? choice = null) =>
        CustomizeDataTable.instance.Get(data.ID, form, choice ?? data.GetForm(form))?.PrefabName;

    private void FillSoulItems(CharacterObjectData data)
    {
        foreach (var item in data.Equipments.SoulItem.GetEquippedItems())
        {
            var slot = ItemDataTable.SubTypeToSoulItemSlotIndex(item.itemData.SubType);
            // MAX stands for a sub type without a soul slot and would lie outside the array.
            if (item.itemData.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP && slot != E_CHARACTER_SOUL_ITEM_SLOT.MAX)
                m_SoulItemPartNames[(int)slot] = item.itemData.PrefabName;
        }
    }

    /// <summary>
    /// The seven item indices are all plain ints, so the compiler does not notice two that are
    /// swapped; each caller has to keep to this order.
    /// </summary>
    private void FillGaps(int weapon, int top, int bottoms, int gloves, int shoes, int head, int wing, string face, string hair)
    {
        FillGap(E_CHARACTER_EQUIP_SLOT.WEAPON, weapon);
        FillGap(E_CHARACTER_EQUIP_SLOT.TOP, top);
        FillGap(E_CHARACTER_EQUIP_SLOT.BOTTOMS, bottoms);
        FillGap(E_CHARACTER_EQUIP_SLOT.GLOVES, gloves);
        FillGap(E_CHARACTER_EQUIP_SLOT.SHOES, shoes);
        FillGap(E_CHARACTER_EQUIP_SLOT.HEAD, head);
        FillGap(E_CHARACTER_EQUIP_SLOT.WING, wing);
        if (m_FormFace == "")
            m_FormFace = face;
        if (m_FormHair == "")
            m_FormHair = hair;
    }

    private void FillGap(E_CHARACTER_EQUIP_SLOT slot, int itemIndex)
    {
        // With "helm_a" already in the slot the default is ignored. An empty slot takes the
        // default item's name, and stays empty if the table has no item of that index.
        if (m_PartNames[(int)slot] == "" && ItemDataTable.instance.TryGetValue(itemIndex, out var item))
            m_PartNames[(int)slot] = item.PrefabName;
    }
}
