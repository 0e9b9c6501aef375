/*
 * Combines pieces of one stack into a reward, as many times as the player chooses. Open works out
 * the allowed range from the stack, the item data and any combine limit. The base class then runs
 * the buttons and the slider and calls UpdateText after each change. Open must come first, since
 * the other methods read the item it stores.
 */
using Engine;

/// <summary>Puts pieces together. The server's reply closes it.</summary>
public sealed class UI_ItemCombine_Popup : UI_ItemConvert_Popup
{
    private InvenItemClient m_itemToCombine = null!;

    public UI_ItemSlotHolder m_LeftItemIcon, m_RightItemIcon;
    public Label m_AmountText, m_CombineText, m_ObtainText;

    private int PiecesEach => m_itemToCombine.itemData.UseParticleNum;

    /// <summary>
    /// Counted in pieces. With 57 held, 10 per combination and a MaxUseCount of 5, this is min(57,
    /// 50) = 50.
    /// </summary>
    private int MaxHaveCount => Math.Min(m_itemToCombine.stack_count, m_itemToCombine.itemData.MaxUseCount * PiecesEach);

    public static void TryCombineItem(InvenItemClient? item)
    {
        if (item is not null)
            UIManager.instance.GetOrNew<UI_ItemCombine_Popup>().Open(item);
    }

    /// <summary>An item that may be combined only so often starts at the most that is left.</summary>
    public void Open(InvenItemClient item)
    {
        m_itemToCombine = item;
        // An item that needs 0 pieces gets a maximum of 0 instead of a division by zero.
        var (count, most) = (MIN_COUNT, PiecesEach > 0 ? MaxHaveCount / PiecesEach : 0);
        // With a limit of 3, 1 already used and pieces for 5, both values become 2. With none left
        // both are 0, which greys out both count buttons.
        if (ItemCombineLimitDataTable.instance.GetItmeCombineLimitPool(item.itemData.Index) is { } limit)
            count = most = Math.Clamp(limit.limitcount - Store.GetItemCombineLimitCount(item.index), 0, most);
        // Needs m_itemToCombine set already, because it ends in UpdateText.
        SetRange(count, most);
        m_CombineText.Text = $"{item.item_name} {PiecesEach}";
        m_LeftItemIcon.UpdateView(item);
        UpdateRightItemIcon();
    }

    /// <summary>
    /// Sends pieces, not combinations: 2 times 10 goes out as 20.
    /// </summary>
    public void OnClickItemCombine() => PacketFlow_Item.CS_ItemCombine(m_itemToCombine.serial, (ushort)(Count * PiecesEach));

    public void OnClickHelp()
    {
        if (UtilCode.IsFirstTouch)
            UtilCode.ShowHelp((int)TextEnum.CombineTitle);
    }

    protected override void UpdateText() => m_AmountText.Text = $"{EnoughColor}{Count * PiecesEach}</color>/{MaxHaveCount}";

    private void UpdateRightItemIcon()
    {
        var outcome = new RewardInformation(m_itemToCombine.itemData.RewardType, m_itemToCombine.itemData.RewardRefIndex, 1);
        if (RewardItem.CreateRewardItem(outcome, CharacterManager.instance.SelectedCharacterIndex.Value) is not { } result)
            return;

        m_RightItemIcon.UpdateView(result);
        m_ObtainText.Text = $"{result.item_name} 1";
    }
}
