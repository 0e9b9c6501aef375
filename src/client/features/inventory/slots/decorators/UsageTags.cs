/*
 * Chooses the usage line of a slot and draws it on a label with a back image. The base class does
 * the drawing in UpdateView and asks the virtual TagOf for the text; the full form overrides TagOf
 * with more cases and hands the rest back to the base version. It also overrides UpdateView, so
 * that a content lock goes before any tag. UI_ItemExpressionTagsOverLevel stands apart and only
 * switches two images.
 */
using Engine;
using static E_ITEM_TYPE;
using static ItemLooks;

/// <summary>One line that says where an item is in use, or why it cannot be used. This short form knows of the current preset only.</summary>
public class UI_ItemExpressionTagsNone : UI_ItemExpression
{
    public Image m_imgBack;
    public Label m_txtInfo;

    public RuneRelic? m_SelectedRelic { get; set; }

    protected static string InUse => Text(TextEnum.MESSAGE_UI_ItemExpressionTags_01);

    protected virtual Align RuneAlign => Align.Left;

    public override bool UpdateView(ItemClient? item)
    {
        // The one path that returns false: without an item or a character, both parts go off.
        if (item?.invenItemClient is not { } owned || Character is not { } character)
            return m_imgBack.Enabled = m_txtInfo.Enabled = false;

        var (tag, isRune) = (TagOf(owned, character), owned.itemData.Type == RUNE);
        // Comparing with false matters: with no selected relic the result is null, and the rune
        // does not count as unfit.
        var isUnfit = isRune && m_SelectedRelic?.Takes(owned, character.Level) == false;
        m_txtInfo.Align = isRune ? RuneAlign : Align.Center;
        m_txtInfo.Text = isUnfit ? Text(TextEnum.MESSAGE_UI_ItemExpressionTags_02) : tag ?? "";
        m_imgBack.Enabled = tag is not null;
        // A reward item gets the back image without the text.
        m_txtInfo.Enabled = tag is not null && item is not RewardItem;
        return true;
    }

    /// <summary>
    /// Null means no tag. A rune or soul stone whose guard fails falls through to the last case.
    /// </summary>
    protected virtual string? TagOf(InvenItemClient item, CharacterObjectData character) => item.itemData.Type switch
    {
        RUNE when character.Equipments.Runes.IsEquipped(item) => InUse,
        EQUIP or COSTUME => character.Equipments.IsEquipped(item) ? InUse : OtherClassText(item, character),
        SOULSTONE when item.SoulStoneOwner is not null => InUse,
        _ => null,
    };
}

/// <summary>The full form: also other presets, ethos sockets, pets, moonstones and content locks.</summary>
public sealed class UI_ItemExpressionTags : UI_ItemExpressionTagsNone
{
    protected override Align RuneAlign => Align.Center;

    public override bool UpdateView(ItemClient? item)
    {
        // Anything that is not locked goes through the base drawing, which also deals with a
        // missing item or character.
        if (item?.invenItemClient is not { } owned || Character is null || !ItemUseLimitDataTable.instance.IsContentLock(owned.index, out var limit))
            return base.UpdateView(item);

        m_txtInfo.Align = Align.Center;
        // The limit is read only after IsContentLock has returned true for this item.
        m_txtInfo.Text = UserDataStorage.ContentLimitInfo.Value.GetLockText((E_CONTENT_TYPE)limit!.CondContentLimitType);
        return m_imgBack.Enabled = m_txtInfo.Enabled = true;
    }

    /// <summary>
    /// The first match wins, so the order is the precedence. A rune under comparison gets that text
    /// even when it is equipped, and a pet that is out now goes before one in a preset. Other runes
    /// and soul stones reach the base version, but EQUIP and COSTUME do not, as GearTag takes them
    /// all.
    /// </summary>
    protected override string? TagOf(InvenItemClient item, CharacterObjectData character) => item.itemData.Type switch
    {
        RUNE when UIManager.instance.GetLoadedUI<UI_Rune>() is var screen && screen.Exists() && screen.ComparedRuneSerial == item.serial =>
            Text(TextEnum.MESSAGE_UI_ItemExpressionTags_03),
        EQUIP or COSTUME or SOUL_ITEM_EQUIP => GearTag(item, character),
        PET when character.Equipments.Pets.IsEquipped(item) => Text(TextEnum.UI_PET_14),
        PET when PresetHandler.IsEquipedInPresets(item) => Text(TextEnum.UI_PRESET_MSG_01),
        PET_EQUIP when PetManager.instance.GetPetSerialFrom(item) is not 0 and var pet =>
            pet == PetManager.instance.PetInventorySelectedPetSerial ? InUse : Text(TextEnum.UI_PET_EQUIP_1),
        MOONSTONE when MoonstoneManager.instance.IsEquippedMoonstone(item) => InUse,
        _ => base.TagOf(item, character),
    };

    /// <summary>
    /// An item that is both worn and in a preset reads as in use; the class text comes last.
    /// </summary>
    private static string? GearTag(InvenItemClient item, CharacterObjectData character) => item switch
    {
        _ when character.Equipments.IsEquipped(item) => InUse,
        _ when PresetHandler.IsEquipedInPresets(item) => Text(TextEnum.UI_PRESET_MSG_01),
        { IsEquippedMainEthosWeapon: true } => Text(TextEnum.ETHOS_TEXT_1),
        _ => OtherClassText(item, character),
    };
}

public sealed class UI_ItemExpressionTagsOverLevel : UI_ItemExpression
{
    public Image m_ImageBackEquiped, m_ImageBackCanOverLevel;

    public override bool UpdateView(ItemClient? item)
    {
        var owned = item?.invenItemClient;
        // The two images are independent, so both can be on at once.
        SetShown(m_ImageBackEquiped, owned is not null && Character?.Equipments.Items.IsEquipped(owned.serial) == true);
        // CanOverLevel is tested first, so the bag is looked up only for an item that passes it.
        SetShown(m_ImageBackCanOverLevel, owned is { CanOverLevel: true }
            && owned.CanOverLevel_EnoughMaterials(UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items));
        return true;
    }
}
