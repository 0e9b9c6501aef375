public partial class DailyGuideManager : Singleton<DailyGuideManager>
{
    public void Initialize() { }

    public void Clear() { }
}

public abstract partial class DailyGuideContentInfo
{
    public abstract E_CONTENT_TYPE ContentType { get; }

    protected abstract IndicatorTarget m_CheckIndicatorTarget { get; }

    protected abstract E_TICKET_TYPE m_TicketType { get; }

    /// <summary>
    /// Null stands for no reset item, so a derived class without one need not override this, unlike
    /// the abstract members above.
    /// </summary>
    protected virtual ShopItemKey? m_ResetItemKey => null;

    public abstract void GotoMenu();
}
