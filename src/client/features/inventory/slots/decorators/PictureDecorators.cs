/*
 * Draws the pictures of an item slot, each decorator filling its own images from one item. A slot
 * calls UpdateView on each, and the result says whether something is shown, which matters to the
 * slot only for decorators with a priority. Many depend on the inventory record in
 * invenItemClient, which can be null, and then hide or fall back. The equipment slot backs are the
 * reverse case: they appear only while there is no item. UI_ItemExpressionConvertedBack and
 * UI_ItemExpressionMoonstoneRarity also accept a bare definition, for views that have no item.
 */
using Engine;
using static E_ITEM_SUB_TYPE;
using static ItemLooks;

// The frame, the icon and what lies behind them.

public sealed class UI_ItemExpressionGrade : UI_ItemExpression
{
    public const string DEFAULT_ITEMGRADE_NAME = "ItemGrade_01", DEFAULT_RUNEGRADE_NAME = "RuneGrade_01";

    private const int PremiumOptionGrade = 99;

    public Image m_imgItemGrade;

    public override bool UpdateView(ItemClient? item)
    {
        if (item is null)
            return Hide();
        SetSprite(m_imgItemGrade, FrameOf(item.invenItemClient));
        return Show(true);
    }

    /// <summary>
    /// The order counts: null is caught before the definition is read, and the premium case comes
    /// before the general one, which would take those costumes too. A premium costume passes its
    /// full grade, while the last case caps it, so a grade one above TopGrade gets the TopGrade
    /// frame.
    /// </summary>
    private static string FrameOf(InvenItemClient? item) => item switch
    {
        null or { itemData.IsNull: true } => DEFAULT_ITEMGRADE_NAME,
        { itemData.Type: E_ITEM_TYPE.RUNE } => DEFAULT_RUNEGRADE_NAME,
        { itemData.SubType: EQUIP_ETHOS_WEAPON or ESSENCE_ETHOS_WEAPON } => ItemDataTable.GetEthosGradeSpriteName(),
        { itemData.Type: E_ITEM_TYPE.COSTUME, grade: >= TopGrade } when System.Array.Exists(item.options, IsPremium) => ItemDataTable.GetPremiumGradeSpriteName(item.grade),
        _ => ItemDataTable.GetGradeSpriteName(Math.Min(item.grade, TopGrade)),
    };

    /// <summary>
    /// An option of zero is skipped without a lookup, and one without a row in the table does not
    /// count.
    /// </summary>
    private static bool IsPremium(uint option) => option != 0 && ItemOptionDataTable.instance.GetItemFromPool((int)option)?.Grade == PremiumOptionGrade;
}

public sealed class UI_ItemExpressionIcon : UI_ItemExpression
{
    [Optional] public Image? m_uiItemIcon, m_RunePiece, m_RuneSymbol;

    public Image? ItemIcon => m_uiItemIcon;

    public override bool UpdateView(ItemClient? item)
    {
        if (item is null)
            return Hide();

        // Without an inventory record the item counts as no rune and gets the plain icon.
        var isRune = item.invenItemClient?.itemData.Type == E_ITEM_TYPE.RUNE;
        if (SetShown(m_uiItemIcon, !isRune))
            SetSprite(m_uiItemIcon, item.icon_name);
        if (SetShown(m_RuneSymbol, isRune))
            SetSprite(m_RuneSymbol, item.icon_name);
        if (SetShown(m_RunePiece, isRune))
        {
            // The record exists here, since isRune is true only when one was found.
            SetSprite(m_RunePiece, item.invenItemClient!.itemData.GetRuneStoneSpriteName());
            m_RunePiece.Color = ItemDataBlock.Handle.GetRuneSymbolColor(item.grade);
        }
        return Show(true);
    }
}

public sealed class UI_ItemExpressionFrameSmall : UI_ItemExpression
{
    [Optional] public Image? frame;

    public override bool UpdateView(ItemClient? item)
    {
        // Only the frame goes on and off; it is off for no item and for one with HidingSlotBG. The
        // decorator itself stays shown.
        if (frame.Exists())
            frame.Enabled = item is { HidingSlotBG: false };
        return Show(true);
    }
}

/// <summary>The background of an item that was converted to an ancient one.</summary>
public sealed class UI_ItemExpressionConvertedBack : UI_ItemExpression
{
    public const int ETHOS_SHOW_BG_GRADE = 4;

    private const int AncientGrade = 7;

    [Optional] public Image? m_image;

    /// <summary>
    /// An ethos weapon counts from grade 4 to 7, other items at 7 alone: grade 5 gives true for
    /// EQUIP_ETHOS_WEAPON and false for the rest.
    /// </summary>
    public static bool IsAncientItemGrade(E_ITEM_SUB_TYPE itemSubType, int grade) =>
        itemSubType == EQUIP_ETHOS_WEAPON ? grade is >= ETHOS_SHOW_BG_GRADE and <= AncientGrade : grade == AncientGrade;

    public override bool UpdateView(ItemClient? item) => UpdateView(item?.invenItemClient?.itemData ?? default);

    public bool UpdateView(ItemDataBlock.Handle item)
    {
        // The null test stands before the reads of the definition, and an item without a
        // ConvertedItemName has no background to show.
        if (!m_image.Exists() || item.IsNull || !IsAncientItemGrade(item.SubType, item.grade) || string.IsNullOrEmpty(item.ConvertedItemName))
            return Hide();
        GameResourceManager.instance.GetSpriteFromPoolAsync(item.ConvertedItemName, m_image);
        return Show(true);
    }
}

/// <summary>Shows what belongs into an empty equipment slot.</summary>
public class UI_ItemThumbnailDecoEquipSlotBack : UI_ItemExpression
{
    public E_CHARACTER_EQUIP_SLOT m_slotType;
    public Image m_imgEquipSlotBack;

    /// <summary>For a slot that belongs to no piece of gear.</summary>
    [Optional] public string m_ownSprite = "";

    public E_CHARACTER_EQUIP_SLOT CharacterEquipSlot => m_slotType;

    protected virtual string SpriteName => m_ownSprite.Length > 0 ? m_ownSprite : EmptySlotSprite(m_slotType);

    public override bool UpdateView(ItemClient? item)
    {
        // Needs both an empty slot and a sprite name, so a subclass switches the background off by
        // returning an empty name.
        m_imgEquipSlotBack.Enabled = item is null && SpriteName.Length > 0;
        if (m_imgEquipSlotBack.Enabled)
            SetSprite(m_imgEquipSlotBack, SpriteName);
        return m_imgEquipSlotBack.Enabled;
    }
}

public sealed class UI_ItemExpressionEquipSlotBack : UI_ItemThumbnailDecoEquipSlotBack
{
    /// <summary>
    /// The empty name applies even if m_ownSprite is set, since the base property is not asked.
    /// </summary>
    protected override string SpriteName => m_slotType is E_CHARACTER_EQUIP_SLOT.WING or E_CHARACTER_EQUIP_SLOT.SUBWEAPON ? "" : base.SpriteName;
}

public sealed class UI_ItemThumbnailDecoPetEquipSlotBack : UI_ItemThumbnailDecoEquipSlotBack
{
    public E_PET_EQUIP_SLOT m_PetSlotType;

    public E_PET_EQUIP_SLOT PetEquipSlot => m_PetSlotType;

    protected override string SpriteName => GetSpriteName(m_PetSlotType);

    public static string GetSpriteName(E_PET_EQUIP_SLOT petSlotType) => petSlotType switch
    {
        E_PET_EQUIP_SLOT.WEAPON => "Equip_Pet_Weapon",
        E_PET_EQUIP_SLOT.TOP => "Equip_Pet_Top",
        E_PET_EQUIP_SLOT.SHOES => "Equip_Pet_Shoes",
        E_PET_EQUIP_SLOT.ACC_NECK => "Equip_Pet_Necklace",
        E_PET_EQUIP_SLOT.HEAD => "Equip_Pet_Helmet",
        _ => "",
    };
}

public sealed class UI_ItemExpressionDisposition : UI_ItemExpression
{
    public Image m_ImgItemDisPosition;

    public override bool UpdateView(ItemClient? item)
    {
        if (item?.invenItemClient is not { itemData.Type: E_ITEM_TYPE.PET } pet || PetDataTable.instance.GetInfoData(pet.itemData.Index) is not { } info)
            return Hide();
        SetSprite(m_ImgItemDisPosition, info.IconName);
        return Show(true);
    }
}

public sealed class UI_ItemExpressionAttributeFull : UI_ItemExpression
{
    public Image m_AttributeIcon;

    public override bool UpdateView(ItemClient? item)
    {
        if (item?.invenItemClient is not { } owned || IconOf(owned) is not { } icon)
            return Hide();
        SetSprite(m_AttributeIcon, icon);
        return Show(true);
    }

    /// <summary>
    /// The first case that fits decides alone: a subweapon whose status gives NONE shows no icon,
    /// even if it has AttributeOptionData. Other items use their own type first, and the data's
    /// icon only when that type is NONE.
    /// </summary>
    private static string? IconOf(InvenItemClient item) => item switch
    {
        { itemData.SubType: EQUIP_SUBWEAPON } => CircleOf(StatusDataTable.instance.GetAttributeOptionTypeFromItemStatus(item)),
        { AttributeOptionType: not E_ATTRIBUTE_OPTION_TYPE.NONE } => CircleOf(item.AttributeOptionType),
        _ => item.AttributeOptionData?.AttributeIcon,
    };

    private static string? CircleOf(E_ATTRIBUTE_OPTION_TYPE type) =>
        type == E_ATTRIBUTE_OPTION_TYPE.NONE ? null : AttributeInfoDataTable.instance.GetItemFromPool((int)type)?.IconCircle;
}

public sealed class UI_ItemExpressionAttributeSmall : UI_ItemExpression
{
    public Image m_AttributeIcon;

    public override bool UpdateView(ItemClient? item)
    {
        // A property cannot be passed by ref, so the colour goes through a local; starting from
        // the present colour keeps it if the call sets none.
        var color = m_AttributeIcon.Color;
        var hasAttribute = ItemDataTable.GetAttributeColor(item, ref color);
        m_AttributeIcon.Color = color;
        return Show(hasAttribute);
    }
}

public sealed class UI_ItemExpressionOverLevel : UI_ItemExpression
{
    private const int LastOverLevel = 5, HighLevel = 50;

    public Image m_TagImage;
    [Optional] public SceneObject? m_TagLevel30, m_TagLevel50;

    public override bool UpdateView(ItemClient? item)
    {
        if (Lasting(item) is not { over_level: > 0 } owned)
            return Hide();

        // Over-level 5 at max_level is complete, and complete counts as high whatever the level.
        // Over-level 2 at level 50 gives the Level50 tag, over-level 1 at level 45 the Level30
        // tag.
        var isComplete = owned.over_level == LastOverLevel && owned.level == owned.max_level;
        var isHigh = isComplete || owned.level >= HighLevel;
        if (m_TagLevel30.Exists())
            m_TagLevel30.Active = !isHigh;
        if (m_TagLevel50.Exists())
            m_TagLevel50.Active = isHigh;
        SetSprite(m_TagImage, isComplete ? "SlotItem_Tag_Level60" : isHigh ? "SlotItem_Tag_Level50" : "SlotItem_Tag_Level30");
        return Show(true);
    }
}

public sealed class UI_ItemExpressionPolishingEffect : UI_ItemExpression
{
    public Image m_ImageFrame;

    /// <summary>One for each polishing socket.</summary>
    public Color[] m_Colors = [];

    public override bool UpdateView(ItemClient? item)
    {
        if (item?.invenItemClient?.Polishing is not { } polishing || !polishing.IsOpened(0))
            return Hide();
        // Takes the colour of the highest open socket, so m_Colors needs three entries: with 0 and
        // 1 open it is entry 1.
        m_ImageFrame.Color = m_Colors[polishing.IsOpened(2) ? 2 : polishing.IsOpened(1) ? 1 : 0];
        return Show(true);
    }
}

public sealed class UI_ItemExpressionMoonstoneRarity : UI_ItemExpression
{
    [Optional] public Image[] m_Icons = [];

    public override bool UpdateView(ItemClient? item) => UpdateViewByItemData(Lasting(item)?.itemData ?? default);

    public bool UpdateViewByItemData(ItemDataBlock.Handle itemData)
    {
        if (itemData is not { IsNotNull: true, Type: E_ITEM_TYPE.MOONSTONE } || m_Icons.Length == 0)
            return Hide();
        // Rarity 3 with five icons shows the first three and hides two; a rarity above the number
        // of icons shows them all.
        for (var i = 0; i < m_Icons.Length; i++)
            SetShown(m_Icons[i], i < itemData.Rarity);
        return Show(true);
    }
}
