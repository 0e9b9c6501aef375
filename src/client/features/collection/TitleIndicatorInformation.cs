/// <summary>Titles that were gained and not looked at yet; and that a character owns titles but wears none.</summary>
public sealed class TitleIndicatorInformation() : IndicatorInformation(IndicatorTarget.Title, E_CONTENT_TYPE.CHAR_TITLE)
{
    /// <summary>
    /// Holds each title once, because OnTitleAcquire checks before adding; a single Remove is
    /// therefore enough to forget one.
    /// </summary>
    private readonly List<int> m_NewTitleIndexList = [];

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // These three listeners must match the ones that OnPlayerLogout removes, or a later login
        // would add them twice.
        PacketFlow_Title.OnTitleAcquire.Add(OnTitleAcquire);
        PacketFlow_Title.OnTitleChanged.Add(OnTitleChanged);
        CharacterTitleDataTable.instance.OnChangedItemList.Add(OnTitlesExpired);
        // Must come before the state is worked out, or titles gained by the character played
        // before would still count as new.
        m_NewTitleIndexList.Clear();
        SetTitleIndicatorState(IndicatorState.New | IndicatorState.Attention);
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        // The list and the state are left alone here; the next login clears the one and works out
        // the other.
        base.OnPlayerLogout(characterObjectData);
        PacketFlow_Title.OnTitleAcquire.Remove(OnTitleAcquire);
        PacketFlow_Title.OnTitleChanged.Remove(OnTitleChanged);
        CharacterTitleDataTable.instance.OnChangedItemList.Remove(OnTitlesExpired);
    }

    public bool IsNewTitle(int titleIndex) => m_NewTitleIndexList.Contains(titleIndex);

    /// <summary>The red dot stays until <see cref="ClearNewIndicator"/>.</summary>
    public bool RemoveNewIndicator(int titleIndex) => m_NewTitleIndexList.Remove(titleIndex);

    public void ClearNewIndicator()
    {
        m_NewTitleIndexList.Clear();
        // The list is empty now, so New goes out, while Attention keeps its value.
        SetTitleIndicatorState(IndicatorState.New);
    }

    /// <param name="checkState">What may have changed.</param>
    public void SetTitleIndicatorState(IndicatorState checkState)
    {
        // Drops only the flags under check and carries the rest over. With New and Attention set
        // and only Attention checked, New stays, and Attention comes back only if its condition
        // below still holds.
        var state = IndicatorState & ~checkState;
        if (checkState.HasFlag(IndicatorState.New) && m_NewTitleIndexList.Count > 0)
            state |= IndicatorState.New;
        // Needs a character that wears no title but owns one of its realm; without character data
        // the pattern fails and the flag stays off.
        if (checkState.HasFlag(IndicatorState.Attention) && CharacterObjectData is { TitleIndex: 0 } && CharacterTitleDataTable.instance.HasEnabledTitle())
            state |= IndicatorState.Attention;
        SetIndicatorState(state);
    }

    private void OnTitleAcquire(int titleIndex)
    {
        // The event also comes when a title that is already owned lasts longer, so the title may
        // be listed already.
        if (!IsNewTitle(titleIndex))
            m_NewTitleIndexList.Add(titleIndex);
        SetTitleIndicatorState(IndicatorState.New | IndicatorState.Attention);
    }

    /// <summary>
    /// Fires for other characters too, which does no harm: the arguments are ignored and the own
    /// character's TitleIndex is read again. The packet handler sets that index before it raises
    /// the event.
    /// </summary>
    private void OnTitleChanged(long characterNumber, int titleIndex) => SetTitleIndicatorState(IndicatorState.Attention);

    /// <summary>
    /// The last owned title may have run out, and then there is nothing left to put on and
    /// Attention goes out.
    /// </summary>
    private void OnTitlesExpired() => SetTitleIndicatorState(IndicatorState.Attention);
}
