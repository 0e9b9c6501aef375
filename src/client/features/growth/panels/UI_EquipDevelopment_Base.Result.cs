using System.Collections;
using System.Numerics;
using Engine;

// The presentation of a result, which ends in the item's popup. The top bar is locked until that is closed.
public abstract partial class UI_EquipDevelopment_Base
{
    public const float EffectTimeScale = 1;

    private const float LingerSeconds = 0.5f;

    /// <summary>A little below the middle, clear of the banner that tells of the new totals.</summary>
    private static readonly Vector2 PopupPlace = new(0, -50);

    private Routine? m_Presenting;

    [Optional] public EffectSoundPropertyCollection m_EffectSoundProperties = new();

    public bool IsEffecting { get; private set; }

    /// <summary>Null for a panel that has none.</summary>
    protected virtual GrowthPresentation? Presentation => null;

    protected UI_ItemInfo_Popup? ResultPopUp { get; private set; }

    private IEquipDevelopmentBaseOwner Host => DevelopmentOwner ?? throw new InvalidOperationException($"{GetType().Name} stands in no screen.");

    /// <summary>Shows how attack and defence have risen, and offers the item for wearing.</summary>
    public static void ShowGain(InvenItemClient item)
    {
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, [item]);
    }

    public void ShowEffect(int mainItemSerial)
    {
        EndPresentation();
        m_Presenting = StartRoutine(CoShowEffect(mainItemSerial));
    }

    public void OnClickBesideResult()
    {
        if (ResultPopUp.Exists() && !IsEffecting)
            ResultPopUp.OnClickClose();
    }

    protected override void WhenDestroyed()
    {
        if (Presentation is { } presentation && presentation.Stage.Exists())
            presentation.Stage.Destroy();
    }

    /// <summary>The overlays hide the panel now.</summary>
    protected virtual void OnEffectMidway() => Init(refresh: true);

    protected virtual void ShowResult(int serial)
    {
        CreatePopUp(serial);
        CreatePopUp().SetActiveitemSlotEffect(true);
    }

    /// <summary>The presentation is over; the popup is still open.</summary>
    protected virtual void OnEffectEnded(InvenItemClient item) => ShowGain(item);

    /// <summary>Offers the item for the next round, or else leaves the panel empty.</summary>
    protected void ChooseAgain(InvenItemClient? item)
    {
        Init(refresh: item is null);
        OnClickInvenItem_Impl(item);
    }

    /// <summary>The one that is open, if there is one.</summary>
    protected UI_ItemInfo_Popup CreatePopUp()
    {
        if (ResultPopUp.Exists())
            return ResultPopUp;

        ResultPopUp = Host.ItemInfoPopupPrefab.ShowCopy(Host.Owner);
        ResultPopUp.TellResult();
        var card = ResultPopUp.rectTransform;
        card.AnchorMin = card.AnchorMax = card.Pivot = new(0.5f);
        card.Place = PopupPlace;
        ResultPopUp.m_ButtonClose_Entire = Presentation?.Shade();
        ResultPopUp.ActiveEntireCloseButton(true);
        ResultPopUp.m_clickCloseDelegate = OnClosed_PopUp;
        return ResultPopUp;
    }

    protected virtual void CreatePopUp(InvenItemClient? item)
    {
        if (item is not null)
            CreatePopUp().UpdateView(item, showFunctionButtons: false, isForPictorial: false, isShowDescription: false);
    }

    protected virtual void CreatePopUp(int serial) => CreatePopUp(Store.GetInvenItemClient(serial));

    protected virtual void OnClosed_PopUp()
    {
        if (ResultPopUp.Exists())
            ResultPopUp.Owner.Destroy();
        ResultPopUp = null;
        if (Presentation is { } presentation && presentation.Stage.Exists())
            presentation.ClearFlash();
        if (UIManager.instance.Exists() && UIManager.instance.uiGameSystemTopBar is var topBar && topBar.Exists())
        {
            topBar.SetInteractable(true);
            topBar.Fade(UI_GameSystemTopBar.FadeDirections.In, UI_GameSystemTopBar.FADE_TIME);
        }
    }

    /// <summary>Takes away whatever is left of a presentation and its popup.</summary>
    protected void EndPresentation()
    {
        StopRoutine(m_Presenting);
        if (Presentation is { } presentation && presentation.Stage.Exists())
            presentation.Clear();
        OnClosed_PopUp();
    }

    private IEnumerator CoShowEffect(int serial)
    {
        if (Presentation is not { } presentation)
            yield break;

        IsEffecting = true;
        using (new SlowMotionScope(EffectTimeScale, () => IsEffecting = false))
        {
            var topBar = UIManager.instance.uiGameSystemTopBar;
            topBar.SetInteractable(false);
            topBar.Fade(UI_GameSystemTopBar.FadeDirections.Out, UI_GameSystemTopBar.FADE_TIME);
            yield return presentation.Play(new(Host.rectTransform, m_mainSlot, m_materialSlot, m_EffectSoundProperties, OnEffectMidway));

            topBar.Fade(UI_GameSystemTopBar.FadeDirections.In, presentation.TopBarFadeDuration);
            ShowResult(serial);
            yield return Wait.Seconds(presentation.PopupShakeDelay);
            presentation.Settle(Host.rectTransform);
            yield return Wait.Seconds(LingerSeconds);
        }

        if (Store.GetInvenItemClient(serial) is { } item)
        {
            OnEffectEnded(item);
            yield break;
        }
        UI_BMessageBox.Show(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_NOT_EXIST_ITEM));
        OnClosed_PopUp();
        Init(refresh: true);
    }
}
