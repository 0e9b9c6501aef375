/*
 * Asks what to do when a rune is put into a slot, showing how total attack and defence would
 * change. ShowPutOn creates the box and Fill sets it up in one of two forms, for an empty slot or
 * for a replacement. Every button and the back key end in Answer, which reports one result through
 * OnClosed and closes the box. The box moves no runes and takes no gold; that is up to the
 * listener. ShowPutOff and ShowSell open a plain payment box instead.
 */
using Engine;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

/// <summary>Asks before a rune goes into a slot, and what becomes of the rune that is there.</summary>
public sealed class UI_RuneMessageBox : UIPopup
{
    public enum RuneMessageBoxResults
    {
        /// <summary>The old rune, if there is one, is destroyed.</summary>
        Ok = 0,
        Cancel = 1,

        /// <summary>The old rune is released for its price.</summary>
        ChangeRune = 2,
    }

    public Label m_ChangeCost;
    public SceneObject btnOk, m_DestroyBtn, m_ChangeBtn, m_Arrow;
    public UI_RuneItem oldItem, newItem;
    public TotalChange m_Attack = new(), m_Defence = new();

    public XAction<RuneMessageBoxResults> OnClosed { get; } = new();

    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0);

    /// <summary>Null for one that is not paid in gold.</summary>
    private RuneReleaseCost? ReleaseCost =>
        oldItem.DataSource is { } old && RuneDataTable.instance.GetReleaseCost(old.grade) is { CostType: E_PRICE_TYPE.COIN } cost ? cost : null;

    public static UI_RuneMessageBox ShowPutOn(int relicIndex, int slotIndex, InvenItemClient? oldItem, InvenItemClient newItem)
    {
        var box = UIManager.instance.New<UI_RuneMessageBox>();
        box.Fill((RelicPage)relicIndex, (Slot)slotIndex, oldItem, newItem);
        return box;
    }

    public static UI_BMessageBox ShowPutOff(int putoffCost) => ShowGold(TextEnum.MESSAGE_UI_RuneMessageBox_02, putoffCost);

    public static UI_BMessageBox ShowSell(int price) => ShowGold(TextEnum.MESSAGE_UI_RuneMessageBox_03, price);

    public override bool OnDownBackButton()
    {
        // Back goes through the same path as the cancel button, so that OnClosed is raised here as
        // well.
        ClickCancel();
        return true;
    }

    public void ClickOk() => Answer(RuneMessageBoxResults.Ok);

    public void ClickCancel() => Answer(RuneMessageBoxResults.Cancel);

    public void ClickChangeRune()
    {
        // A missing cost lets the change through without looking at the gold. With a cost of 500,
        // 500 gold is enough, while 499 opens the shop and answers Cancel, so the listener is not
        // told to change the rune.
        if (ReleaseCost is not { } cost || Gold >= cost.ReleaseCost)
        {
            Answer(RuneMessageBoxResults.ChangeRune);
            return;
        }
        ShopManager.instance.ShowBuyCoin();
        Answer(RuneMessageBoxResults.Cancel);
    }

    private static UI_BMessageBox ShowGold(TextEnum message, int price) =>
        UI_BMessageBox.ShowPay(TextEnum.PVP_OK.Text(), message.Text(), price, CurrencyType.Gold, useCancelButton: true, money: int.MaxValue);

    private void Answer(RuneMessageBoxResults result)
    {
        // The listeners hear the result before the box closes.
        OnClosed.DoEach(result);
        Close();
    }

    private void Fill(RelicPage page, Slot slot, InvenItemClient? old, InvenItemClient rune)
    {
        var character = CharacterManager.instance.GetSelectedCharacterObjectData()!;
        // The second total is worked out as if the new rune were already in the slot.
        var (before, after) = (character.CurrentTotals(), character.TotalsWith(page, slot, rune));
        m_Attack.Show(before.Attack, after.Attack, isReplacing: old is not null);
        m_Defence.Show(before.Defence, after.Defence, isReplacing: old is not null);

        (oldItem.DataSource, newItem.DataSource) = (old ?? rune, rune);
        // For an empty slot the new rune is shown in the holder of the old one, and the other
        // holder is hidden along with the arrow and the two replace buttons.
        btnOk.Active = old is null;
        m_Arrow.Active = newItem.Owner.Active = m_DestroyBtn.Active = m_ChangeBtn.Active = old is not null;
        // ReleaseCost reads oldItem, so this must follow the assignment above. The check of old is
        // needed as well, since for an empty slot oldItem holds the new rune and would give its
        // price.
        if (old is not null && ReleaseCost is { } cost)
            ItemLooks.SetText(m_ChangeCost, $"{cost.ReleaseCost}", Gold < cost.ReleaseCost ? Color.FromRgb(0xFF0000) : Color.White);
    }

    /// <summary>A total before and after, or only what a rune in an empty slot adds.</summary>
    [Record]
    public sealed class TotalChange
    {
        public Label Value, ValueAfter, ValueDelta, NewValue;
        public SceneObject Arrow;

        public void Show(int before, int after, bool isReplacing)
        {
            // With 1200 before and 1350 after, a replacement shows both totals and the difference
            // of 150, while an empty slot shows only the 150.
            Value.Owner.Active = ValueAfter.Owner.Active = ValueDelta.Owner.Active = Arrow.Active = isReplacing;
            NewValue.Owner.Active = !isReplacing;
            (Value.Text, ValueAfter.Text, NewValue.Text) =
                (StringUtil.StringThousandsSeperate(before), StringUtil.StringThousandsSeperate(after), StringUtil.StringThousandsSeperate(after - before));
            ValueDelta.Text = StatusObjectData.GetDisplayString_RichTotalDeltal_WithRoundBrackets(after - before, "");
        }
    }
}
