/*
 * Maps grades, subtypes and attributes to the texts, colours and sprite names that represent them.
 * The methods are static lookups over constants and read-only tables, with texts and sprites
 * fetched from the text table and the resource manager. The fallback for a grade out of range
 * differs from lookup to lookup, so they are not interchangeable. GetAttributeColor first has
 * GetAttribute find the item's attribute, then matches a colour to it.
 */
using System.Globalization;
using Engine;
using static E_ITEM_SUB_TYPE;

// The names, colours and sprites of grades, kinds and attributes. Grade 7 looks like grade 6.
public sealed partial class ItemDataTable
{
    private const string UnknownGrade = "Null 등급";
    private const int FirstPetGradeText = 17008020;

    private static readonly Color EthosColor = Color.FromRgb(0x8393FF);
    /// <summary>
    /// Built once for grades 0 to 7, so that GetGradeSpriteName need not format a string for them
    /// on each call.
    /// </summary>
    private static readonly string[] GradeSprites = [.. Enumerable.Range(0, 8).Select(static grade => $"ItemGrade_0{grade}")];
    /// <summary>
    /// Read at grade - 1. The last two entries are equal, which gives grade 7 the colour of grade
    /// 6.
    /// </summary>
    private static readonly uint[] GradeColors = [0xDCDCA0, 0x78F050, 0x508CFF, 0xE646E6, 0xFADC0A, 0xFF3214, 0xFF3214];

    public static bool IsValidGrade(int grade) => grade is >= 1 and <= 6;

    public static string GetGradeText(int grade) => grade is >= 1 and <= 7 ? (TextEnum.ITEM_NORMAL + Math.Min(grade, 6) - 1).Text() : UnknownGrade;

    /// <summary>
    /// Grade 3 gives text 17008020 + 3 - 1 = 17008022. Grade 7 is unknown here, unlike in
    /// GetGradeText.
    /// </summary>
    public static string GetPetGradeText(int grade) => IsValidGrade(grade) ? ((TextEnum)(FirstPetGradeText + grade - 1)).Text() : UnknownGrade;

    /// <summary>
    /// Grade 7 has a text of its own here, and a grade outside 1 to 7 is shown as its number.
    /// </summary>
    public static string GetMoonstoneGradeText(int grade) =>
        grade is >= 1 and <= 7 ? (TextEnum.UI_MOONSTONE_MSG_70 + grade - 1).Text() : grade.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The ethos colour wins over the grade. A grade outside 1 to 7 takes the colour of grade 1.
    /// </summary>
    public static Color GetGradeColor(int grade, E_ITEM_SUB_TYPE subType) =>
        subType == EQUIP_ETHOS_WEAPON ? EthosColor : Color.FromRgb(GradeColors[grade is >= 1 and <= 7 ? grade - 1 : 0]);

    public static Color GetGradeColor(ItemClient itemClient) => GetGradeColor(itemClient.grade, itemClient.invenItemClient?.itemData.SubType ?? NONE);

    /// <summary>
    /// A grade outside 1 to 7 gives a grey here, not the colour of grade 1 as in GetGradeColor.
    /// </summary>
    public static string GetGradeColorHexString(int grade) => grade is >= 1 and <= 7 ? $"#{GradeColors[grade - 1]:x6}" : "#8D8D8D";

    public static string GetGradeColorHexString_On() => "#4AF311";

    /// <summary>
    /// The cast turns a negative grade into a huge number, so one comparison rules out both ends.
    /// </summary>
    public static string GetGradeSpriteName(int grade) => (uint)grade < (uint)GradeSprites.Length ? GradeSprites[grade] : $"ItemGrade_0{grade}";

    public static string GetPremiumGradeSpriteName(int grade) => GetGradeSpriteName(grade) + "_Premium";

    public static string GetEthosGradeSpriteName() => "ItemGrade_Ethos_456";

    public static Sprite? GetGradeSprite(int grade) => GameResourceManager.instance.GetSpriteFromPool(GetGradeSpriteName(grade));

    public static string GetItemTypeText(E_ITEM_SUB_TYPE equipType) => equipType switch
    {
        EQUIP_WEAPON or EQUIP_SUBWEAPON or EQUIP_ETHOS_WEAPON => TextEnum.ITEM_WEAPON.Text(),
        EQUIP_TOP => TextEnum.ITEM_COAT.Text(),
        EQUIP_BOTTOMS => TextEnum.ITEM_PANTS.Text(),
        EQUIP_GLOVES => TextEnum.ITEM_GLOVES.Text(),
        EQUIP_SHOES => TextEnum.ITEM_SHOES.Text(),
        EQUIP_ACC_NECK => TextEnum.ITEM_ACC_NECK.Text(),
        EQUIP_ACC_RING => TextEnum.ITEM_ACC_RING.Text(),
        EQUIP_ACC_EARRING => TextEnum.AttributeCollection_Earring.Text(),
        EQUIP_ACC_BRACELET => TextEnum.AttributeCollection_Bracelet.Text(),
        EQUIP_WING => TextEnum.BagTabWing.Text(),
        EQUIP_HEAD => TextEnum.ITEM_HEAD.Text(),
        _ => equipType.ToString(),
    };

    /// <summary>Who may use an item that names this class.</summary>
    public static string GetCharClassNameText(int charIndex)
    {
        if (CharacterDataTable.instance.GetItemFromPool(charIndex) is not { } record)
            return TextEnum.ITEM_PUBLIC_USE.Text();

        var exclusive = TextDataTable.instance.GetTextFormat(TextEnum.ITEM_EXCLUSIVE_USE, record.Name);
        return record.PrecedeCharacterIndex == 0 ? exclusive : $"{UtilCode.GetAwakenGradeText(charIndex)}\n{exclusive}";
    }

    /// <summary>False, with the colour left as it is, for an item without an attribute.</summary>
    public static bool GetAttributeColor(ItemClient? item, ref Color colour)
    {
        uint? rgb = GetAttribute(item?.invenItemClient) switch
        {
            E_ATTRIBUTE_OPTION_TYPE.BEAST => 0x43E113,
            E_ATTRIBUTE_OPTION_TYPE.DEVIL => 0xD002D2,
            E_ATTRIBUTE_OPTION_TYPE.SPIRIT => 0x00D2FF,
            E_ATTRIBUTE_OPTION_TYPE.DRAGON => 0xFF4200,
            _ => null,
        };
        if (rgb is { } found)
            colour = Color.FromRgb(found);
        return rgb is not null;
    }

    /// <summary>
    /// The type is tested first: what is no equipment can only have the attribute of a stone, a
    /// subweapon's is looked up from its status, and other equipment carries its own.
    /// </summary>
    private static E_ATTRIBUTE_OPTION_TYPE GetAttribute(InvenItemClient? item) => item switch
    {
        null => E_ATTRIBUTE_OPTION_TYPE.NONE,
        { itemData.Type: not E_ITEM_TYPE.EQUIP } => item.itemData.StoneAttribute,
        { itemData.SubType: EQUIP_SUBWEAPON } => StatusDataTable.instance.GetAttributeOptionTypeFromItemStatus(item),
        _ => item.AttributeOptionType,
    };
}
