using Engine;

/// <summary>
/// A way to develop a moonstone. The player chooses the moonstone, sees what it costs, and after the effect what has become of it.
/// From the request until he has seen that, the screen is busy.
/// </summary>
public abstract partial class UI_MoonstoneDevelopmentBase : BComponent
{
    private IMoonstoneUserInterfaces m_MoonstoneUserInterfaces = null!;

    public Image m_MainMoonstoneSlotIconImage;
    public Label m_MainMoonstoneNameText, m_CostText;
    public Button m_SubmitButton;

    public InvenItemClient? MainMoonstone { get; private set; }
    public long RequiredGold { get; private set; }

    /// <summary>It ends by itself when the request is refused or lost.</summary>
    public bool IsBusyInDevelop => Manager.IsBusyInPlayingDevelopment;

    protected static MoonstoneManager Manager => MoonstoneManager.instance;

    private bool NotEnoughGolds => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN) < RequiredGold;

    public void Init(IMoonstoneUserInterfaces moonstoneUserInterfaces) => m_MoonstoneUserInterfaces = moonstoneUserInterfaces;

    /// <summary>One that cannot be developed here changes nothing.</summary>
    public void SetMainMoonstone(InvenItemClient? moonstone)
    {
        if (moonstone is not null && !IsDevelopable(moonstone))
            return;

        LatePresses.TakeAsOne();
        MainMoonstone = moonstone;
        ItemLooks.SetSprite(m_MainMoonstoneSlotIconImage, moonstone?.icon_name);
        m_MainMoonstoneSlotIconImage.Owner.Active = moonstone is not null;
        ItemLooks.SetText(m_MainMoonstoneNameText, moonstone?.item_name ?? "", moonstone?.grade_color ?? Color.White);
        if (moonstone is null)
            OnDeselectMainMoonstone();
        else
            OnSelectMainMoonstone(moonstone);
        UpdateSubmitRequirements();
        UpdateInventory();
    }

    public void OnClickMainMoonstoneSlot()
    {
        if (!IsBusyInDevelop && MainMoonstone is not null)
            SetMainMoonstone(null);
    }

    public void OnClickSubmit()
    {
        if (!IsBusyInDevelop && MainMoonstone is not null && !NotEnoughGolds)
            Submit(MainMoonstone);
    }

    /// <summary>The list offers these.</summary>
    public abstract bool InvenItemFilter(InvenItemClient item);

    /// <summary>The player has chosen another while one is being developed.</summary>
    public abstract void HandleSelectMoonstone(InvenItemClient moonstone);

    protected abstract bool IsDevelopable(InvenItemClient moonstone);

    /// <summary>Whether all is there but the gold.</summary>
    protected abstract bool CheckSubmittable(InvenItemClient moonstone);

    protected abstract void Submit(InvenItemClient moonstone);

    protected abstract void OnSelectMainMoonstone(InvenItemClient moonstone);

    protected abstract void OnDeselectMainMoonstone();

    /// <summary>For the replies that tell what has become of a moonstone. One may come while another page covers the screen.</summary>
    protected abstract void ListenToOutcomes(Subscriptions whileAlive);

    protected override void WhenCreated()
    {
        WhileAlive.Listen(AccountInformation.CurrencyUpdateFlag.Gold, UpdateSubmitRequirements);
        ListenToOutcomes(WhileAlive);
    }

    protected void SetRequiredGold(long gold)
    {
        RequiredGold = gold;
        m_CostText.Text = StringUtil.StringThousandsSeperate(gold);
    }

    protected void UpdateSubmitRequirements()
    {
        m_CostText.Color = NotEnoughGolds ? Color.FromRgb(0xFF0000) : Color.White;
        m_SubmitButton.Interactable = MainMoonstone is not null && !NotEnoughGolds && CheckSubmittable(MainMoonstone);
    }

    protected void UpdateInventory() => m_MoonstoneUserInterfaces.UpdateInventory();

    protected void ShowRightItemInfoPopup(ItemClient item) => m_MoonstoneUserInterfaces.ShowRightItemInfoPopup(item);

    protected void CloseRightItemInfoPopup() => m_MoonstoneUserInterfaces.CloseRightItemInfoPopup();
}
