/// <summary>
/// The red dot of one feature: it watches the character in the world and says whether there is something new or something to do.
/// Whether the feature is locked follows from the content limits.
/// </summary>
/// <param name="contentLimit">The content that the dot is locked with; null if it never is.</param>
public abstract class IndicatorInformation(IndicatorTarget target, E_CONTENT_TYPE? contentLimit)
{
    public event Action<IndicatorInformation>? OnIndicatorStateChanged;

    public IndicatorTarget IndicatorTarget => target;
    public E_CONTENT_TYPE? ContentLimitType => contentLimit;
    public IndicatorState IndicatorState { get; set; }
    public bool IsContentLimited { get; set; }

    /// <summary>The character in the world; null while nobody plays.</summary>
    protected CharacterObjectData? CharacterObjectData { get; private set; }

    /// <summary>What it listens to while that character plays.</summary>
    protected Subscriptions WhileLoggedIn { get; } = new();

    public virtual void Init() => IndicatorState = IndicatorState.No;

    public virtual void Dispose()
    {
        if (CharacterObjectData is not null)
            OnPlayerLogout(CharacterObjectData);
        OnIndicatorStateChanged = null;
    }

    public virtual void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        WhileLoggedIn.Clear();
        CharacterObjectData = characterObjectData;
    }

    public virtual void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        WhileLoggedIn.Clear();
        CharacterObjectData = null;
        SetIndicatorState(IndicatorState.No);
    }

    public virtual void OnContentLimitUpdated(ContentLimitInformation contentLimitInformation)
    {
        if (ContentLimitType is not { } content)
            return;

        IsContentLimited = contentLimitInformation.IsContentLock(content, 0, 0);
        SetIndicatorState(IndicatorState);
    }

    /// <param name="state">What there is to show; the lock is not the feature's to decide.</param>
    public void SetIndicatorState(IndicatorState state)
    {
        state = IsContentLimited ? state | IndicatorState.Lock : state & ~IndicatorState.Lock;
        if (state == IndicatorState)
            return;

        IndicatorState = state;
        OnIndicatorStateChanged.RaiseEach(this);
    }
}
