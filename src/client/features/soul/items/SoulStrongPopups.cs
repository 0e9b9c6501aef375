/*
 * Presents the outcome of a strengthening in two popups, first the item as it was and then the
 * result. Confirm keeps the packet and opens Result when the player goes on; Result reads the item
 * anew from the inventory and hands it to the strengthening window on leaving. The base class
 * plays the opening and then lets GoOn through once. UpdateView has to run before the opening
 * ends, because OnOpened and OnLeave use what it stored.
 */
using Engine;

/// <summary>
/// A step of a strengthening's presentation. Neither its button nor the back key works until its opening has played, and the totals
/// do not tell the result before it does.
/// </summary>
public abstract class UI_AwakenSoulStrong_Step : UIPopup, INotice, IHoldsStatusGrowth
{
    public TweenUI_Sequence m_Opening;

    public bool IsSequenceComplete { get; private set; }

    public override bool OnDownBackButton()
    {
        // GoOn may ignore the press, but the key counts as handled either way.
        GoOn();
        return true;
    }

    protected abstract void OnLeave();

    protected virtual void OnOpened() { }

    protected override void WhenStarted() => m_Opening.DOOpen().WhenComplete(() =>
    {
        IsSequenceComplete = true;
        OnOpened();
    });

    protected void GoOn()
    {
        if (!IsSequenceComplete)
            return;

        // Cleared before OnLeave, so a second press cannot open the next step or report the result
        // twice. OnLeave comes before Close, so Confirm has opened Result by the time it closes
        // itself.
        IsSequenceComplete = false;
        OnLeave();
        Close();
    }
}

/// <summary>The item as it was, until the player asks how it went.</summary>
public sealed class UI_AwakenSoulStrong_Confirm : UI_AwakenSoulStrong_Step
{
    private Action? m_ShowResult;

    public UI_ItemSlotHolder m_MainItemSlot;
    public UIEffectLoader m_SoulStrongConfirmEffect;

    public static void OpenAwakenStrongConfirmUI(InvenItemClient itemClient, SC_SoulItemEnchant packet, UI_EquipDevelopment_AwakenSoulStrong strongUI) =>
        UIManager.instance.Open<UI_AwakenSoulStrong_Confirm>().UpdateView(itemClient, packet, strongUI);

    public void UpdateView(InvenItemClient itemClient, SC_SoulItemEnchant packet, UI_EquipDevelopment_AwakenSoulStrong strongUI)
    {
        m_MainItemSlot.UpdateView(itemClient);
        m_SoulStrongConfirmEffect.Play();
        // The item has to keep its state from before the strengthening, since Result compares the
        // bag's item with it.
        m_ShowResult = () => UI_AwakenSoulStrong_Result.OpenAwakenStrongResultUI(itemClient, packet, strongUI);
    }

    public void OnClickResultConfirm() => GoOn();

    protected override void OnLeave() => m_ShowResult?.Invoke();
}

/// <summary>A success with its gain, a failure, or the item's end.</summary>
public sealed class UI_AwakenSoulStrong_Result : UI_AwakenSoulStrong_Step
{
    private UI_EquipDevelopment_AwakenSoulStrong? m_StrongUI;
    /// <summary>
    /// Null when the bag no longer holds the packet's serial, as after the item was destroyed.
    /// EnchantResultClose is given that null too.
    /// </summary>
    private InvenItemClient? m_ResultItem;
    private bool m_IsSuccess;

    public UI_ItemSlotHolder m_ResultItemSlotHolder;
    public SceneObject m_itemStatContainer;
    public UI_ItemStatusList m_itemStatuses;
    public Label m_SuccessText, m_FailText, m_FailNoticeText;
    public UIEffectLoader m_SoulStrongSuccessEffect, m_SoulStrongFailEffect, m_SoulStrongDestoryEffect;

    public static void OpenAwakenStrongResultUI(InvenItemClient beforItemClient, SC_SoulItemEnchant packet, UI_EquipDevelopment_AwakenSoulStrong strongUI) =>
        UIManager.instance.Open<UI_AwakenSoulStrong_Result>().UpdateView(beforItemClient, packet, strongUI);

    public void UpdateView(InvenItemClient beforItemClient, SC_SoulItemEnchant packet, UI_EquipDevelopment_AwakenSoulStrong strongUI)
    {
        // The bag's item and not the copy, as a failure may have lowered its level.
        (m_StrongUI, m_ResultItem) = (strongUI, UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(packet.itemSerial));
        m_ResultItemSlotHolder.UpdateView(m_ResultItem);
        m_SuccessText.Owner.Active = packet.isSuccessEnchant;
        m_FailText.Owner.Active = m_FailNoticeText.Owner.Active = !packet.isSuccessEnchant;
        // A success counts only with the item at hand. If the bag lacks it, the success text still
        // shows, but there are no stats, no effect and later no change of totals.
        m_itemStatContainer.Active = m_IsSuccess = packet.isSuccessEnchant && m_ResultItem is not null;
        if (m_IsSuccess)
        {
            m_SoulStrongSuccessEffect.Play();
            m_itemStatuses.UpdateView_StatusCompareStep(m_ResultItem, beforItemClient, 1, enchant: true, isEthosEquip: false);
        }
        else if (!packet.isSuccessEnchant)
        {
            (packet.isDeleteTargetItem ? m_SoulStrongDestoryEffect : m_SoulStrongFailEffect).Play();
            // The effect and the notice hang on the same flag, so a destroyed item and a plain
            // failure each get a matching pair.
            m_FailNoticeText.Text = (packet.isDeleteTargetItem ? TextEnum.AWAKEN_SOUL_ITEM_MSG_60 : TextEnum.AWAKEN_SOUL_ITEM_MSG_45).Text();
        }
    }

    public void OnClickClose() => GoOn();

    protected override void OnOpened()
    {
        if (m_IsSuccess)
            UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }

    protected override void OnLeave()
    {
        // The strengthening window may be gone by the time the player leaves this popup.
        if (m_StrongUI.Exists())
            m_StrongUI.EnchantResultClose(m_ResultItem);
    }
}
