/*
 * Opens a confirmation box that shows one item, either with sale texts and the price worked out
 * here or with texts that the caller passes in. Both ways go through Create, which fills the
 * common parts and gives null when there is no UI manager, so each tests the box before touching
 * it again. The sale path may then add one notice about another use of the item.
 */
using Engine;

/// <summary>Asks before an item is sold, or turned into something else.</summary>
public sealed class UI_BMessageBox_Sell : UI_BMessageBox
{
    /// <summary>
    /// HasOverLevelReward wants exactly this grade but the level below or more: grade 6 at level 30
    /// or 45 can pass, level 29 or grade 7 cannot.
    /// </summary>
    private const int GradeOfOverLevel = 6;
    private const int LevelOfOverLevel = 30;

    public UI_ItemSlotHolder m_uiItemHolder;

    /// <summary>What else the item could be good for.</summary>
    public Label m_TextOverLevelBook;

    public static UI_BMessageBox_Sell ShowOkCancelWithItem(ItemClient item) => Show(true, item);

    public static UI_BMessageBox_Sell Show(bool useCancelButton, ItemClient item)
    {
        // When this is null, the price reads 0 and neither notice appears.
        var held = InvenItemClient.GetInvenItemClient(item);
        var texts = TextDataTable.instance;
        var box = Create(
            texts.GetText(TextEnum.PVP_OK),
            texts.GetTextFormat(TextEnum.MESSAGE_UI_BMessageBox_Sell_02, item.item_name, StringUtil.StringThousandsSeperate(held?.itemData.price ?? 0)),
            useCancelButton, item);
        if (!box.Exists())
            return box;

        // This notice wins over the one for decomposition. Returning here also skips
        // SetOKCancelText, so the buttons keep the texts that the box came with.
        if (held is not null && HasOverLevelReward(held))
        {
            box.ShowNotice(TextEnum.UI_BMessageBox_Sell_OVERBOOK);
            return box;
        }

        box.SetOKCancelText(texts.GetText(TextEnum.UI_ItemAutoSell_Popup_2499), texts.GetText(TextEnum.UI_ItemAutoSell_Popup_2498));
        if (held is not null && held.itemData.Type != E_ITEM_TYPE.PET
            && UserDataStorage.ItemInventoryInfo.Value.IsFilterPassed_ByGrowType(ItemGrowTypes.ItemDecomposition, held))
        {
            box.ShowNotice(TextEnum.UI_BMessageBox_Sell_DECOMPOSITION);
        }
        return box;
    }

    /// <summary>Asks with the texts of whoever opens it.</summary>
    public static UI_BMessageBox_Sell Show(string title, string description, string ok, string cancel, ItemClient item)
    {
        var box = Create(title, description, useCancelButton: true, item, ITEMSLOT_HOLDER_TYPE.RUNE_INVEN);
        if (box.Exists())
            box.SetOKCancelText(ok, cancel);
        return box;
    }

    private static UI_BMessageBox_Sell Create(string title, string description, bool useCancelButton, ItemClient item, ITEMSLOT_HOLDER_TYPE slot = ITEMSLOT_HOLDER_TYPE.REWARD)
    {
        if (!UIManager.instance.Exists())
            return null!;

        var box = UIManager.instance.New<UI_BMessageBox_Sell>();
        (box.m_uiTextTitle.Text, box.m_uiTextContents.Text) = (title, description);
        box.m_uiButtonCancel.Active = useCancelButton;
        box.m_uiItemHolder.Type = slot;
        box.m_uiItemHolder.UpdateView(item);
        return box;
    }

    private void ShowNotice(TextEnum text)
    {
        // The label's object is switched on together with its text, as nothing else in this class
        // shows it.
        m_TextOverLevelBook.Owner.Active = true;
        m_TextOverLevelBook.Text = TextDataTable.instance.GetText(text);
    }

    /// <summary>The item has earned a reward that is still to be taken.</summary>
    private static bool HasOverLevelReward(InvenItemClient item) =>
        item.grade == GradeOfOverLevel && item.level >= LevelOfOverLevel && item.itemData.Type != E_ITEM_TYPE.COSTUME
        && AchieveManager.instance is var achievements && achievements.Exists() && achievements.IsOverLevelBookItem(item.itemData.Index);
}
