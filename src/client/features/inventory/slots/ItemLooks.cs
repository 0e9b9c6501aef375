/*
 * Gives item views shared helpers for numbers, texts, sprites and parts that a template may lack.
 * The class is static and keeps nothing but a table of number strings that is filled once. A view
 * such as UI_InventoryItemSlot imports it with using static and calls the helpers while it fills
 * its widgets.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine;

/// <summary>What the views of an item have in common.</summary>
public static class ItemLooks
{
    /// <summary>Higher grades look like this one.</summary>
    public const int TopGrade = 6;

    /// <summary>
    /// Index and value are the same, from 0 to 99. Views that refresh often can then show small
    /// numbers without making a new string each time.
    /// </summary>
    private static readonly string[] SmallNumbers = [.. Enumerable.Range(0, 100).Select(static n => n.ToString(CultureInfo.InvariantCulture))];

    /// <summary>
    /// Null when no character data is available, so callers test it, as UI_InventoryItemSlot does
    /// before it draws its tags.
    /// </summary>
    public static CharacterObjectData? Character => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>
    /// The cast lets one comparison check both ends: -1 becomes 4294967295 and misses the table, 99
    /// is looked up, and 100 is formatted anew.
    /// </summary>
    public static string Number(int value) => (uint)value < (uint)SmallNumbers.Length ? SmallNumbers[value] : value.ToString(CultureInfo.InvariantCulture);

    /// <summary>Empty below 1.</summary>
    public static string Plus(int value) => value > 0 ? "+" + Number(value) : "";

    /// <summary>
    /// The type alone decides, so a package counts as a bundle even if it holds a single entry.
    /// </summary>
    public static bool IsBundle(RewardItem reward) => reward.info.Type is E_REWARD_TYPE.PACKAGE or E_REWARD_TYPE.REWARD_RANDOM or E_REWARD_TYPE.SELECT_PACKAGE;

    public static string Text(TextEnum text) => TextDataTable.instance.GetText(text);

    /// <summary>The item behind it, unless that expires.</summary>
    public static InvenItemClient? Lasting(ItemClient? item) => item?.invenItemClient is { nEpochTimeExpire: < 1 } owned ? owned : null;

    /// <summary>Whom the item is for, if the character is of another line of classes.</summary>
    public static string? OtherClassText(InvenItemClient item, CharacterObjectData character) =>
        item.itemData.refUsingCharacterClassIndex is not 0 and var classIndex && !UtilCode.IsContainCharIndexInLineUp(character.ID, classIndex)
            ? ItemDataTable.GetCharClassNameText(classIndex)
            : null;

    /// <summary>
    /// A null or empty name clears the sprite, so a reused view does not keep the icon of the item
    /// before.
    /// </summary>
    public static void SetSprite(Image image, string? name, bool resourcesFirst = false) =>
        image.Sprite = string.IsNullOrEmpty(name) ? null : GameResourceManager.instance.GetSpriteFromPool(name, resourcesFirst);

    public static void SetText(Label label, string text, Color color) => (label.Text, label.Color) = (text, color);

    /// <summary>Shows or hides the object of a part that the template may lack; true if it is shown.</summary>
    public static bool SetShown([NotNullWhen(true)] Component? part, bool shown)
    {
        // False means either that the part is missing or that it was hidden. After true, the
        // caller can use the part without a null check of its own.
        if (!part.Exists())
            return false;
        part.Owner.Active = shown;
        return shown;
    }

    /// <summary>
    /// Both earring slots share an icon, as do both bracelet slots. A slot not listed gives an
    /// empty name, which SetSprite turns into no sprite.
    /// </summary>
    public static string EmptySlotSprite(E_CHARACTER_EQUIP_SLOT slot) => slot switch
    {
        E_CHARACTER_EQUIP_SLOT.WEAPON => "Equip_IconWeapon",
        E_CHARACTER_EQUIP_SLOT.TOP => "Equip_IconTop",
        E_CHARACTER_EQUIP_SLOT.BOTTOMS => "Equip_IconBottom",
        E_CHARACTER_EQUIP_SLOT.GLOVES => "Equip_IconHands",
        E_CHARACTER_EQUIP_SLOT.SHOES => "Equip_IconShoes",
        E_CHARACTER_EQUIP_SLOT.ACC_NECK => "Equip_Necklace",
        E_CHARACTER_EQUIP_SLOT.ACC_RING => "Equip_Ring",
        E_CHARACTER_EQUIP_SLOT.HEAD => "Equip_Helmet",
        E_CHARACTER_EQUIP_SLOT.WING => "Equip_Wing",
        E_CHARACTER_EQUIP_SLOT.SUBWEAPON => "Equip_IconSubWeapon",
        E_CHARACTER_EQUIP_SLOT.ACC_EARRING or E_CHARACTER_EQUIP_SLOT.ACC_EARRING2 => "Equip_IconEarring",
        E_CHARACTER_EQUIP_SLOT.ACC_BRACELET or E_CHARACTER_EQUIP_SLOT.ACC_BRACELET2 => "Equip_IconBracelet",
        _ => "",
    };
}
