/*
 * Draws the sockets of an item on a slot, and the icon for the kind of gear that a soul stone sits
 * in. Each UpdateView reads the item's invenItemClient, hides the whole object when the item does
 * not qualify, and otherwise sets the parts one by one. In the socket classes, index i ties
 * together the socket of the item, its back image and its icon. The over-level variant only
 * filters the item and leaves the drawing to its base class.
 */
using Engine;
using static E_ITEM_SUB_TYPE;
using static ItemLooks;

/// <summary>The sockets of an ethos weapon, each with the attribute of the weapon in it.</summary>
public sealed class UI_ItemExpressionEthosEquip : UI_ItemExpression
{
    /// <summary>
    /// The loop is bounded by back alone, so icon needs an entry for each back that can be shown.
    /// </summary>
    public Image[] back = [], icon = [];

    public override bool UpdateView(ItemClient? item)
    {
        if (item?.invenItemClient is not { itemData: { Type: E_ITEM_TYPE.EQUIP, SubType: EQUIP_ETHOS_WEAPON } } ethos)
            return Hide();

        for (var i = 0; i < back.Length; i++)
        {
            // With four backs and two slots, backs 2 and 3 are hidden and their icons are not
            // touched.
            if (!SetShown(back[i], i < ethos.GetEthosEquipSlotCount()))
                continue;
            // An empty socket and a missing attribute row both end as null, which hides the icon
            // but leaves the back visible.
            var attribute = ethos.GetEthosEquipedWeaponItem(i) is { } weapon ? AttributeInfoDataTable.instance.GetItemFromPool((int)weapon.AttributeOptionType) : null;
            if (SetShown(icon[i], attribute is not null))
                SetSprite(icon[i], attribute!.IconEthosAttribute);
        }
        return Show(true);
    }
}

public class UI_ItemExpressionSoulStone : UI_ItemExpression
{
    public Image[] back = [], icon = [];
    public Sprite? socket_round_img, socket_square_img, socket_triangle_img;
    [Optional] public SceneObject? wing_socket;

    public override bool UpdateView(ItemClient? item)
    {
        if (item?.invenItemClient is not { itemData: { Type: E_ITEM_TYPE.EQUIP, SoulStoneSocketCount: > 0 } } owned)
            return Hide();

        // Set on each draw, because the same slot can be given another kind of item later.
        if (wing_socket.Exists())
            wing_socket.Active = owned.itemData.SubType == EQUIP_WING;
        for (var i = 0; i < back.Length; i++)
            DrawSocket(owned, i);
        return Show(true);
    }

    private void DrawSocket(InvenItemClient item, int index)
    {
        // An index from max_socket_count on counts as NONE without asking the item data, so
        // surplus backs are hidden.
        var type = index < ItemDataBlock.Handle.max_socket_count ? item.itemData.SoulStoneSocketType(index) : NONE;
        if (!SetShown(back[index], type != NONE))
            return;

        // A type other than these three keeps the sprite that the image already has.
        back[index].Sprite = type switch
        {
            SOULSTONE_OFFENCE => socket_round_img,
            SOULSTONE_DEFENCE => socket_square_img,
            SOULSTONE_WING => socket_triangle_img,
            _ => back[index].Sprite,
        };
        // The back is shown by now, so a socket without a stone still appears, only without its
        // icon.
        var stone = item.GetSoulStone(index);
        if (SetShown(icon[index], stone is not null))
            SetSprite(icon[index], stone!.icon_name);
    }
}

/// <summary>Only an item that somebody holds shows its sockets.</summary>
public sealed class UI_ItemExpressionSoulStoneForOverLevelBook : UI_ItemExpressionSoulStone
{
    /// <summary>
    /// Passing null makes the base class fail its pattern and hide the object.
    /// </summary>
    public override bool UpdateView(ItemClient? item) => base.UpdateView(item?.invenItemClient?.IsValidSerial() == true ? item : null);
}

/// <summary>In what kind of item a soul stone sits.</summary>
public sealed class UI_ItemExpressionSoulStoneOwner : UI_ItemExpression
{
    public Image m_ownerTypeIcon;

    /// <summary>
    /// Null stands for a kind without an icon; NONE takes that path too.
    /// </summary>
    public static string? GetOwnerTypeIconSpriteNameFrom(E_ITEM_SUB_TYPE ownerItemSubType) => ownerItemSubType switch
    {
        EQUIP_WEAPON or EQUIP_ETHOS_WEAPON => "Soulstone_IconWeapon",
        EQUIP_TOP => "Soulstone_IconTop",
        EQUIP_BOTTOMS => "Soulstone_IconBottom",
        EQUIP_GLOVES => "Soulstone_IconHands",
        EQUIP_SHOES => "Soulstone_IconShoes",
        EQUIP_ACC_NECK => "Soulstone_IconNecklace",
        EQUIP_ACC_RING => "Soulstone_IconRing",
        EQUIP_HEAD => "Soulstone_IconHelmet",
        EQUIP_WING => "Soulstone_IconWing",
        EQUIP_ACC_EARRING => "Soulstone_IconEarring",
        EQUIP_ACC_BRACELET => "Soulstone_IconBracelet",
        _ => null,
    };

    public static Sprite? GetOwnerTypeIconSpriteFrom(E_ITEM_SUB_TYPE ownerItemSubType) =>
        GetOwnerTypeIconSpriteNameFrom(ownerItemSubType) is { } name ? GameResourceManager.instance.GetSpriteFromPool(name) : null;

    public override bool UpdateView(ItemClient? item)
    {
        // A stone that sits in nothing gives NONE, hence no name and a null sprite, and the next
        // line then hides the object.
        m_ownerTypeIcon.Sprite = GetOwnerTypeIconSpriteFrom(item?.invenItemClient?.SoulStoneOwner?.itemData.SubType ?? NONE);
        return Show(m_ownerTypeIcon.Sprite is not null);
    }
}
