/*
 * Explains the conditions of vigor and sells its restoration. OnAwake writes the rate table once;
 * the bindings made in WhenEnabled then keep points, reset count, cost and the mark of the present
 * condition up to date. A press on reset goes through the checks, then CashPayment, then the
 * request in PacketFlow_Vigor. The result returns through OnResetCharacterVigor and plays the
 * effect, while the numbers change through the bound vigor values.
 */
using Engine;

/// <summary>What each condition of vigor brings, and the button that restores it for cash.</summary>
public sealed class UI_VigorReset : UIPopup
{
    private static readonly Color SpentColor = new(1, 0, 0);

    /// <summary>
    /// The label's own colour, put back once the points are above 0.
    /// </summary>
    private Color m_amountColor;

    /// <summary>By tier, the marks of the present condition and those of the others.</summary>
    public SceneObject[] m_VigorConditions_Healthy = [], m_VigorConditions_Weak = [];
    public Label m_VigorAmount, m_VigorAmountMax, m_VigorResetCount, m_VigorResetCountMax, m_VigorResetCost;
    public Label m_VIGOR_EXP_GOLD_ITEM_HEALTHY, m_VIGOR_EXP_GOLD_ITEM_WEAK, m_VIGOR_GET_DROP_HEALTHY, m_VIGOR_GET_DROP_WEAK;
    public Button m_VigorReset;
    public SceneObject m_VigorResetDisabled;
    public UIEffectLoader m_RecoveryEffect;

    private static VigorInformation Vigor => UserDataStorage.VigorInfo;

    /// <summary>The rates as the player reads them: the weak one is 100 %, the healthy one itself times its lead, unless one of the two is nothing.</summary>
    public static (uint Healthy, uint Weak) ShownRates(uint healthy, uint weak) => weak == 0 ? (healthy, 0u) : (healthy * healthy / weak, 100u);

    public void OnClick_Reset()
    {
        // Fullness is checked before the daily limit, so a player with full vigor and no resets
        // left is told of the full vigor.
        if (Vigor.IsFull)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_VigorReset_01);
        }
        else if (!Vigor.CanReset)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_VigorReset_02);
        }
        else if (!CashPayment.TryPay((int)Vigor.ResetCost, "PRODUCT_INFO_VIGOR_RESET", RestoreFrom(Vigor.VigorPoint.Value)))
        {
            Close();
            UIManager.instance.Close<UI_CharacterBattleInfo>();
        }
    }

    public void OnClick_Close() => Close();

    public override void OnAwake()
    {
        // Must be read before UpdateVigorPoint can paint the label red.
        m_amountColor = m_VigorAmount.Color;
        m_VIGOR_EXP_GOLD_ITEM_HEALTHY.Text = m_VIGOR_EXP_GOLD_ITEM_WEAK.Text = $"{TextEnum.VIGOR_EXP.Text()}\n{TextEnum.VIGOR_GOLD.Text()}\n{TextEnum.VIGOR_ITEM.Text()}";
        // Both tiers are needed for the comparison; if one is missing, the rate texts are left as
        // they are.
        if (VigorDataTable.instance.FindByTier(VigorTierType.Healthy) is not { } healthy || VigorDataTable.instance.FindByTier(VigorTierType.Weak) is not { } weak)
            return;

        // With 150 for healthy and 50 for weak, the player reads 150 * 150 / 50 = 450 against 100.
        // The division is in whole numbers and drops any remainder. A weak rate of 0 leaves the
        // healthy one as it is.
        var (exp, coin) = (ShownRates(healthy.ExpRatePercent, weak.ExpRatePercent), ShownRates(healthy.CoinRatePercent, weak.CoinRatePercent));
        var drop = ShownRates(healthy.ItemDropRatePercent, weak.ItemDropRatePercent);
        (m_VIGOR_GET_DROP_HEALTHY.Text, m_VIGOR_GET_DROP_WEAK.Text) = (RateLines(exp.Healthy, coin.Healthy, drop.Healthy), RateLines(exp.Weak, coin.Weak, drop.Weak));
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(PacketFlow_Vigor.OnResetCharacterVigor, OnVigorReset);
        WhileShown.Bind(Vigor.VigorPoint, UpdateVigorPoint);
        WhileShown.Bind(Vigor.ResetCount, UpdateVigorResetCount);
        WhileShown.Bind(Vigor.CurrentCondition, UpdateVigorCondition);
    }

    /// <summary>At midnight vigor returns by itself, also while the player is asked.</summary>
    private static Action<int, int> RestoreFrom(uint points) => (userCash, characterCash) =>
    {
        // Pressed at 300 points, the request still goes out at 300 or fewer; at more, the player
        // gets the message and nothing is sent.
        if (Vigor.VigorPoint.Value > points)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_VigorReset_01);
        else
            PacketFlow_Vigor.Send_CS_ResetCharacterVigor(userCash, characterCash);
    };

    /// <summary>
    /// The order of experience, gold and items must match the captions set in OnAwake, as the lines
    /// stand side by side.
    /// </summary>
    private static string RateLines(uint exp, uint coin, uint drop) =>
        $"{exp}% {TextEnum.VIGOR_GET.Text()}\n{coin}% {TextEnum.VIGOR_GET.Text()}\n{drop}% {TextEnum.VIGOR_DROP.Text()}";

    private void UpdateVigorPoint(uint vigorPoint, ParameterType parameter)
    {
        (m_VigorAmount.Text, m_VigorAmount.Color) = (UtilCode.UnitPoint(vigorPoint), vigorPoint == 0 ? SpentColor : m_amountColor);
        m_VigorAmountMax.Text = "/" + UtilCode.UnitPoint(VigorDataTable.instance.MaxVigorPoint);
    }

    private void UpdateVigorResetCount(uint resetCount, ParameterType parameter)
    {
        (m_VigorResetCount.Text, m_VigorResetCountMax.Text) = (UtilCode.UnitPoint(resetCount), "/" + UtilCode.UnitPoint(VigorDataTable.instance.ResetDailyLimit));
        // Read from Vigor, where UpdateInfo sets the cost before it changes the count, so the two
        // already belong together.
        m_VigorResetCost.Text = $"{Vigor.ResetCost}";
        (m_VigorReset.Interactable, m_VigorResetDisabled.Active) = (Vigor.CanReset, !Vigor.CanReset);
    }

    private void UpdateVigorCondition(VigorConditionData? condition, ParameterType parameter)
    {
        for (var slot = 0; slot < m_VigorConditions_Healthy.Length; slot++)
        {
            // Entry 0 stands for tier 1. A null condition matches no tier, so each entry shows its
            // other mark. The second array must be at least as long as the first.
            var isPresent = (int?)condition?.Tier == slot + 1;
            (m_VigorConditions_Healthy[slot].Active, m_VigorConditions_Weak[slot].Active) = (isPresent, !isPresent);
        }
    }

    private void OnVigorReset(E_RESULT result)
    {
        // Failures are left to PacketFlow_Vigor, which shows a message when the price was the
        // cause.
        if (result != E_RESULT.SUCCESSED)
            return;

        VigorManager.ShowResetAlarm();
        m_RecoveryEffect.ForcePlay();
    }
}
