/*
 * Turns the detail popup into the result card of a development. ActivateCloseOnTouch comes before
 * UpdateView, because the hidden buttons take effect only there; one of the three result methods
 * follows it, so that the totals it writes are not overwritten. Those methods differ in the light
 * on the slot and in the text, and all end in ShowResult.
 */
using Engine;

// The card at the end of a development: what has become of the moonstone. A touch anywhere closes it.
public sealed partial class UI_MoonstonePopupDetail
{
    private const float CardHeight = 520;

    public Box m_Card;
    public SceneObject m_ItemSlotEffectObject, m_ItemSlotBonusEnchantSuccessEffectObject, m_ItemSlotBonusEnchantFailureEffectObject;
    public SceneObject m_DevelopmentResultInfoObject;
    public Label m_DevelopmentResultText, m_DevelopmentResultDetailText;

    public void ActivateCloseOnTouch()
    {
        IsFunctionalButtonsHidden = true;
        m_Card.Height = CardHeight;
        var touch = Owner.Get<Button>();
        // The listener is added only together with the button, so a second call does not make one
        // touch close the card twice.
        if (!touch.Exists())
        {
            touch = Owner.Add<Button>();
            touch.OnClick.Add(OnClickClose);
        }
        touch.Enabled = true;
    }

    public void ActivateCompletionResultEffect(InvenItemClient? previousMoonstone)
    {
        m_ItemSlotEffectObject.Active = true;
        // The percentage is cut and not rounded: 57.9 is shown as 57.
        ShowResult(TextEnum.UI_MOONSTONE_DETAIL_GROW_LEVEL.Text((int)MoonstoneManager.GetCompletionInPercentage(Moonstone, 0)), "", previousMoonstone);
    }

    public void ActivateUpgradeResultEffect(bool success, InvenItemClient? previousMoonstone)
    {
        LightSlot(success);
        ShowResult((success ? TextEnum.UI_MOONSTONE_MSG_92 : TextEnum.UI_MOONSTONE_MSG_93).Text(), "", previousMoonstone);
    }

    /// <param name="failureDrops">The levels that a failure has cost.</param>
    public void ActivateBonusEnchantResultEffect(bool success, int failureDrops, InvenItemClient? previousMoonstone)
    {
        LightSlot(success);
        // The loss is shown only after a failure that cost levels, and as a negative number: 2
        // lost levels give -2.
        ShowResult(
            (success ? TextEnum.UI_MOONSTONE_MSG_94 : TextEnum.UI_MOONSTONE_MSG_95).Text(), success || failureDrops == 0 ? "" : TextEnum.UI_MOONSTONE_MSG_97.Text(-failureDrops), previousMoonstone);
    }

    /// <summary>
    /// Both lights are set each time, so the one from an earlier result goes out.
    /// </summary>
    private void LightSlot(bool success) =>
        (m_ItemSlotBonusEnchantSuccessEffectObject.Active, m_ItemSlotBonusEnchantFailureEffectObject.Active) = (success, !success);

    private void ShowResult(string result, string detail, InvenItemClient? previous)
    {
        m_DevelopmentResultInfoObject.Active = true;
        (m_DevelopmentResultText.Text, m_DevelopmentResultDetailText.Text) = (result, detail);
        // Without the earlier moonstone there is nothing to compare with, and the totals stay as
        // UpdateView drew them.
        if (previous is not null)
            UpdateViewTotalScoreInfoDevelopmentResult(previous);
    }
}
