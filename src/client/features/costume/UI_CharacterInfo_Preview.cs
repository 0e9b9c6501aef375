/// <summary>The pieces of a costume that the shop sells, on a figure that tries them on.</summary>
public sealed class UI_CharacterInfo_Preview : PageScreen
{
    /// <summary>By <see cref="E_PREVIEW_SLOT"/>.</summary>
    public UI_ItemSlotHolderEquip[] m_itemSlotHolders = [];
    public UI_ItemSlotHolder m_ItemInfoHolder;
    public UI_ItemStatusList m_uiStatusList;

    /// <summary>
    /// Changes the equipment of the figure's own data in place, so pass a figure that has a copy of
    /// the character. Items that are not costumes are passed over.
    /// </summary>
    public static void PreviewCharacterEquip(CharacterObject characterObject, IEnumerable<InvenItemClient> items)
    {
        var costumes = characterObject.CharacterData.Equipments.Costumes;
        foreach (var item in items.Where(static item => item.itemData.Type == E_ITEM_TYPE.COSTUME))
        {
            var slot = ItemDataTable.SubTypeToCostumeSlotIndex(item.itemData.SubType);
            costumes.Equip(slot, item);
            // Also switches the slot to visible, so that the piece shows even where the flag was
            // off before.
            costumes.m_equipped_visibles[(int)slot] = true;
        }
        // Follows the loop, so that the parts are updated once with all the pieces in place.
        CharacterManager.instance.UpdateCharacterParts(characterObject, isPreview: true);
        characterObject.Controllers.AnimationController.InitAnimation(allowLobbyAnimation: true);
    }

    /// <summary>
    /// With no selected character, or no outfit for its class or one that it advanced from, the
    /// slots, the details and the figure all stay unchanged.
    /// </summary>
    public void UpdateView(ShopDisplayData displayItem, CharacterObject characterObject)
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character
            || CostumeShopDisplayDataTable.instance.GetDataAtCharacterIndex(displayItem.ProductIndex, character.CharacterTableIndex) is not { } outfit)
            return;

        // The order must be that of E_PREVIEW_SLOT, which is not the order of the outfit's
        // columns: the holders are matched by position, and the gloves are read from place 1
        // below.
        int[] indices = [outfit.ItemFaceIndex, outfit.ItemGloveIndex, outfit.ItemHelmetIndex, outfit.ItemUpperIndex, outfit.ItemLowerIndex, outfit.ItemShoesIndex];
        // A piece can come out null. It keeps its place in the array, so that the pieces after it
        // still meet their own holders.
        var pieces = Array.ConvertAll(indices, static index => InvenItemClient.Create((uint)index, InvenItemClient.Invalid_Serial));
        // Zip ends with the shorter side: there are six pieces, so a seventh holder would not be
        // touched.
        foreach (var (holder, piece) in m_itemSlotHolders.Zip(pieces))
        {
            holder.Owner.Active = piece is not null;
            if (piece is not null)
                holder.UpdateView(piece);
        }
        // The details open on the gloves, else on the first piece in slot order: with only a top
        // and shoes, on the top. With no piece at all null is passed, and the details stay as they
        // were.
        ItemInfoUpdateView(pieces[(int)E_PREVIEW_SLOT.COSTUME_GLOVES] ?? Array.Find(pieces, static piece => piece is not null));
        PreviewCharacterEquip(characterObject, pieces.OfType<InvenItemClient>());
    }

    public void ItemInfoUpdateView(ItemClient? item)
    {
        // An empty slot keeps the details of the piece shown last.
        if (item?.invenItemClient is not { } piece)
            return;

        m_ItemInfoHolder.UpdateView(piece, false, null);
        m_uiStatusList.UpdateView_Status(piece, null, false);
    }

    public void OnClickSelectItem(ItemClient? item) => ItemInfoUpdateView(item);

    public override void Close()
    {
        foreach (var holder in m_itemSlotHolders)
            holder.OnClose();
        base.Close();
    }

    protected override void WhenStarted()
    {
        foreach (var holder in m_itemSlotHolders)
            holder.AddOnClick(OnClickSelectItem);
    }
}

/// <summary>The slots of a costume preview. The shop's outfits have no wings.</summary>
public enum E_PREVIEW_SLOT
{
    COSTUME_FACE = 0,
    COSTUME_GLOVES = 1,
    COSTUME_HEAD = 2,
    COSTUME_TOP = 3,
    COSTUME_BOTTOMS = 4,
    COSTUME_SHOES = 5,
    COSTUME_WING = 6,
    MAX = 7,
}
