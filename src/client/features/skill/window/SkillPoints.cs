/*
 * Shows the selected character's skill points and sells more of them for cash. UI_SkillPointBox
 * takes its figures from SkillModel; its buy button opens UI_BuySkillPointPopup, unless the
 * character's bought points have reached the purchase limit. The popup derives amount, price and
 * button state from the slider, so a slider change has to end in UpdateView. Buying goes through
 * CashPayment, whose callback sends the request and closes the popup.
 */
using Engine;

/// <summary>The character's skill points, with the buttons that buy more and give all back.</summary>
public sealed class UI_SkillPointBox : BComponent
{
    public Label m_TextTotal, m_TextRemain, m_TextDetail;
    public SceneObject m_Detail;

    private static SkillModel Model => SkillModel.m_Model;

    public void UpdateView_TotalSP(int preset_index)
    {
        var (points, used) = (Model.GetSelectedCharacterObjectData()?.SkillPointInfo ?? default, Model.GetSelectedSkillPreset().usedSkillPoint);
        (m_TextTotal.Text, m_TextRemain.Text) = ($"{Model.GetTotalPoint()}", $"{Model.GetTotalPoint() - used}");
        m_TextDetail.Text = $"{points.freeSkillPoint}\n{points.paidSkillPoint}\n{used}";
    }

    public void OnSkillToolTip() => m_Detail.Active = !m_Detail.Active;

    public void btnBuy_Click()
    {
        m_Detail.Active = false;
        if (UI_BuySkillPointPopup.Bought < UI_BuySkillPointPopup.skill_max_count)
            UIManager.instance.GetOrNew<UI_BuySkillPointPopup>();
        else
            UI_BMessageBox.Show(TextEnum.MESSAGE_SKILL_CANNOT_PURCHASE);
    }

    /// <summary>
    /// The reset is proposed when the player confirms, not when the box opens, so it starts from
    /// the model as it stands then.
    /// </summary>
    public void btnInitPoint_Click() => UI_BMessageBox.ShowOkCancel(TextEnum.UI_SKILLPOINTBOX_RESET_ALL).OnOK = static () => Model.ApplyToServer(Model.ProposeReset());
}

/// <summary>Asks how many skill points to buy.</summary>
public sealed class UI_BuySkillPointPopup : UIPopup
{
    public Label m_count, m_sliderValue, m_cash;
    public Slider m_slider;
    public Button m_btnBuy;

    /// <summary>The most that a character can ever buy.</summary>
    public static int skill_max_count => CommonConfigDataTable.instance.GetItemFromPool(CommonConfigData.Keys.SkillPointPurchaseLimit)?.IntValue ?? 100;
    public static int skill_price => CommonConfigDataTable.instance.GetItemFromPool(CommonConfigData.Keys.SkillPointPurchasePrice)?.IntValue ?? 10;

    internal static int Bought => CharacterManager.instance.GetSelectedCharacterObjectData()?.SkillPointInfo.paidSkillPoint ?? 0;

    private int Amount => (int)m_slider.Value;
    private int Price => skill_price * Amount;

    public void UpdateView()
    {
        (m_count.Text, m_sliderValue.Text) = (TextEnum.MESSAGE_UI_BuySkillPointPopup_01.Text(Bought, skill_max_count), $"{Amount}");
        m_cash.Write($"{Price:n0}", SkillLooks.RedIf(UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.CASH) < Price));
        m_btnBuy.Interactable = Amount > 0;
    }

    public void OnChangeSlider() => UpdateView();

    public void OnClick_Plus() => m_slider.Value++;

    public void OnClick_Minus() => m_slider.Value--;

    public void OnClick_Buy()
    {
        // Taken before payment, so that the packet asks for the amount that was priced even if the
        // slider has moved by the time the callback runs.
        var amount = Amount;
        var isAffordable = CashPayment.TryPay(Price, "PRODUCT_INFO_PURCHSE_SKILLPOINT", (userCash, _) =>
        {
            PacketFlow.CS_CharacterSkillPointBuy(amount, userCash);
            Close();
        });
        if (!isAffordable)
            Close();
    }

    public void OnClick_Cancel() => Close();

    protected override void WhenEnabled()
    {
        // Max comes first because Min and Value are derived from it. With a limit of 100 and 97
        // bought the range is 1 to 3; with nothing left all three are 0, and UpdateView disables
        // the buy button.
        m_slider.Max = Math.Max(skill_max_count - Bought, 0);
        m_slider.Value = m_slider.Min = Math.Min(m_slider.Max, 1);
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, UpdateView);
        UpdateView();
    }
}
