/// <summary>Remembers what a screen listens to, so that one call ends it all.</summary>
public sealed class Subscriptions
{
    private readonly List<Action> m_removals = [];

    /// <summary>For plain events: runs <paramref name="add"/> now and <paramref name="remove"/> in <see cref="Clear"/>.</summary>
    public void Add(Action add, Action remove)
    {
        add();
        m_removals.Add(remove);
    }

    public void Add(XAction source, XAction.Func listener) => Add(() => source.Add(listener), () => source.Remove(listener));

    public void Add<T>(XAction<T> source, XAction<T>.Func listener) => Add(() => source.Add(listener), () => source.Remove(listener));

    public void Add<T1, T2>(XAction<T1, T2> source, XAction<T1, T2>.Func listener) => Add(() => source.Add(listener), () => source.Remove(listener));

    public void Add<T1, T2, T3>(XAction<T1, T2, T3> source, XAction<T1, T2, T3>.Func listener) => Add(() => source.Add(listener), () => source.Remove(listener));

    public void Add(Engine.Signal source, Action listener) => Add(() => source.Add(listener), () => source.Remove(listener));

    public void Add<T>(Engine.Signal<T> source, Action<T> listener) => Add(() => source.Add(listener), () => source.Remove(listener));

    /// <summary>The listener is called from the next change on.</summary>
    public void Listen<T>(SourceValue<T> source, SourceValue<T>.OnValueChangeDelegate listener) =>
        Add(() => source.AddListenerDelegate(listener, getValue: false), () => source.RemoveListenerDelegate(listener));

    /// <summary>The listener is called with each achievement that changes, and with none when all have.</summary>
    public void Listen(AchieveManager achieves, Action<AchieveData?> listener) =>
        Add(() => achieves.OnAchieveUpdatedEvent += listener, () => achieves.OnAchieveUpdatedEvent -= listener);

    /// <summary>The listener is called when one of these balances has changed.</summary>
    public void Listen(AccountInformation.CurrencyUpdateFlag balances, Action listener)
    {
        AccountInformation.OnUpdateCurrencyFunc changed = (_, _) => listener();
        Add(() => UserDataStorage.AccountInfo.Value.AddListener(balances, changed, getValue: false), () => UserDataStorage.AccountInfo.Value.RemoveListener(balances, changed));
    }

    /// <summary>The listener is called at once with the current value.</summary>
    public void Bind<T>(SourceValue<T> source, SourceValue<T>.OnValueChangeDelegate listener) =>
        Add(() => source.AddListenerDelegate(listener, getValue: true), () => source.RemoveListenerDelegate(listener));

    /// <summary>The listener is called at once with the current state of the red dot.</summary>
    public void Bind(IndicatorTarget target, Action<IndicatorState> listener) => Add(
        () => IndicatorManager.AddIndicatorStateChangeListener(target, listener, callNow: true),
        () => IndicatorManager.RemoveIndicatorStateChangeListener(target, listener));

    /// <summary>The listener is called at once with the current tickets.</summary>
    public void Bind(TicketInfos tickets, E_TICKET_TYPE type, XAction<TicketInfos.TicketInfo>.Func listener) =>
        Add(() => tickets.AddTicketChangedCallback(type, listener, getValue: true), () => tickets.RemoveTicketChangedCallback(type, listener));

    /// <summary>The listener is called at once with the schedule.</summary>
    public void Bind<T>(ContentSchedule<T> schedule, XAction<T>.Func listener) where T : ContentSchedule<T> =>
        Add(() => schedule.AddListener(listener, getValue: true), () => schedule.RemoveListener(listener));

    public void Clear()
    {
        foreach (var remove in m_removals)
            remove();
        m_removals.Clear();
    }
}
