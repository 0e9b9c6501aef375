/// <summary>An entry of the daily guide: whether its content can be played now, how often, and the way into it.</summary>
public abstract class DailyGuideContentInfo : IComparable<DailyGuideContentInfo>
{
    /// <summary>
    /// Carries the entry itself, so a listener such as a row of the popup can redraw from the
    /// argument alone.
    /// </summary>
    public XAction<DailyGuideContentInfo> OnNeedToUpdate { get; } = new();

    public abstract E_CONTENT_TYPE ContentType { get; }
    /// <summary>
    /// Starts locked. Both OnUpdateContentLimit and OnIndicatorStateChanged write it, and the later
    /// of the two wins.
    /// </summary>
    public bool IsLimited { get; private set; } = true;
    /// <summary>
    /// The lock outranks m_CanPlay, which may be true while the content is still locked.
    /// </summary>
    public bool CanPlay => !IsLimited && m_CanPlay;
    public int ContentOrder => DailyGuideDataTable.instance.Get(ContentType)?.Index ?? 0;

    public virtual string? PlayCountString => PlayCountAfter(TextEnum.DailyGuideManager_15000004);
    public virtual string? ResetCountString => m_ResetCount is { } count ? $"{TextEnum.DailyGuideManager_15000005.Text()} {count.ToString(m_CanReset)}" : null;
    public virtual bool ShowShortcutButton => !m_IsClosed && (CanPlay || m_CanReset);
    public virtual string ClosedButtonString => TextEnum.DailyGuideManager_15000006.Text();

    /// <summary>Ends with the logout.</summary>
    protected Subscriptions WhileLoggedIn { get; } = new();
    protected bool m_CanPlay { get; set; }
    protected RemainCount? m_PlayCount { get; set; }
    protected RemainCount? m_ResetCount { get; set; }
    protected bool m_CanReset => m_ResetCount is { CurrentCount: > 0 };

    /// <summary>The red dot that says whether it is locked and whether it can be played.</summary>
    protected virtual IndicatorTarget? m_CheckIndicatorTarget => null;

    /// <summary>The ticket that counts its plays.</summary>
    protected virtual E_TICKET_TYPE? m_TicketType => null;

    /// <summary>The product whose purchase limit counts its resets.</summary>
    protected virtual ShopItemKey? m_ResetItemKey => null;
    protected virtual bool m_IsClosed => false;

    /// <summary>
    /// Tuples compare their first item first: a playable entry with order 9 gives (0, 9) and comes
    /// before one that can only be reset with order 1, which gives (1, 1).
    /// </summary>
    private (int, int) Rank => (CanPlay ? 0 : m_CanReset ? 1 : 2, ContentOrder);

    public abstract void GotoMenu();

    /// <summary>What can be played comes first, then what can be reset.</summary>
    public virtual int CompareTo(DailyGuideContentInfo? other) => other is null ? 1 : Rank.CompareTo(other.Rank);

    /// <summary>
    /// Binds only the sources that a subclass names. What is added to WhileLoggedIn here or in an
    /// override ends in OnPlayerLogout, so an override has to call the base to get these bindings.
    /// </summary>
    public virtual void OnPlayerLogin(CharacterObjectData character)
    {
        if (m_CheckIndicatorTarget is { } target)
            WhileLoggedIn.Bind(target, OnIndicatorStateChanged);
        if (m_TicketType is { } ticket && UserDataStorage.AccountInfo.Value.SelectedRealm is { } realm)
            WhileLoggedIn.Bind(realm.TicketInfos, ticket, OnTicketChanged);
    }

    public virtual void OnPlayerLogout(CharacterObjectData character) => WhileLoggedIn.Clear();

    public void OnUpdateContentLimit(ContentLimitInformation contentLimits)
    {
        IsLimited = contentLimits.IsContentLock(ContentType, 0, 0);
        NeedToUpdate();
    }

    /// <summary>
    /// Works the resets out from the shop: a purchase limit of 3 with 1 bought gives 2 of 3.
    /// Nothing is announced, so the caller has to run it before it sorts or draws.
    /// </summary>
    public void CalculateResetCount()
    {
        // Entries without a product keep the reset count they have set themselves, for example
        // from tickets or quest lists.
        if (m_ResetItemKey is not { } key)
            return;

        m_ResetCount = ShopItemKeyDataTable.instance.GetData(key) is { } row && ShopProductDataTable.instance.GetData(row.ProductIndex) is { } product
            ? new(product.PurchaseLimitCount - ShopManager.instance.GetPurchaseCountForLimit(row.ProductIndex), product.PurchaseLimitCount)
            : null;
    }

    /// <summary>
    /// Takes the lock and the playability from two separate flags of one state, so both are
    /// replaced together before listeners hear of it.
    /// </summary>
    protected virtual void OnIndicatorStateChanged(IndicatorState state)
    {
        (IsLimited, m_CanPlay) = ((state & IndicatorState.Lock) != 0, (state & IndicatorState.Attention) != 0);
        NeedToUpdate();
    }

    protected virtual void OnTicketChanged(TicketInfos.TicketInfo ticket)
    {
        m_PlayCount = new(ticket.Count, ticket.Max);
        NeedToUpdate();
    }

    /// <summary>
    /// Null until a count has arrived, which lets the popup tell a missing count from a count of 0.
    /// </summary>
    protected string? PlayCountAfter(TextEnum caption) => m_PlayCount is { } count ? $"{caption.Text()} {count.ToString(CanPlay)}" : null;

    protected void NeedToUpdate() => OnNeedToUpdate.DoEach(this);
}
