/*
 * Keeps one flag per achievement turn type for rewards waiting to be taken, and sets the indicator
 * from them. Login and each update event of AchieveManager lead to a full recount in
 * PrepareHasReward, followed by CheckIndicatorState. HasReward and HasSpecialAchieveReward just
 * read the stored flags, so they are as fresh as the last recount.
 */
using Engine;

/// <summary>Achievements whose reward waits to be taken.</summary>
public class AchieveIndicatorInformation() : IndicatorInformation(IndicatorTarget.Achieve, E_CONTENT_TYPE.ACHIEVE)
{
    /// <summary>
    /// Indexed by AchieveTurnType. Max is the length, so it is not a valid index, and HasReward
    /// handles it separately.
    /// </summary>
    private readonly bool[] m_HasReward = new bool[(int)AchieveTurnType.Max];
    private bool m_SpecialAchieve;

    /// <summary>The rewards were counted anew.</summary>
    public event Action? OnNeedToCheckHasReward;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // Without a manager there is nothing to listen to, but the direct call below still clears
        // flags left from an earlier login.
        if (AchieveManager.instance is var achieves && achieves.Exists())
            WhileLoggedIn.Listen(achieves, OnAchieveUpdatedEvent);
        OnAchieveUpdatedEvent(null);
    }

    public void CheckIndicatorState() => SetIndicatorState(HasReward(AchieveTurnType.Max) ? IndicatorState.Attention : IndicatorState.No);

    /// <param name="type"><see cref="AchieveTurnType.Max"/> asks for all but the bingo, which has a red dot of its own.</param>
    public bool HasReward(AchieveTurnType type)
    {
        if (type != AchieveTurnType.Max)
            return m_HasReward[(int)type];

        for (var turn = 0; turn < m_HasReward.Length; turn++)
        {
            if (m_HasReward[turn] && turn != (int)AchieveTurnType.Bingo)
                return true;
        }
        return false;
    }

    public bool HasSpecialAchieveReward() => m_SpecialAchieve;

    private void OnAchieveUpdatedEvent(AchieveData? achieve)
    {
        PrepareHasReward();
        CheckIndicatorState();
    }

    private void PrepareHasReward()
    {
        // Reset here because FindReward can set it to true but not back to false, and it is shared
        // by all the lists.
        m_SpecialAchieve = false;
        System.Array.Clear(m_HasReward);
        var lists = AchieveManager.instance.Exists() ? AchieveManager.instance.AchieveListByType : [];
        // Stops at the shorter of the two, so a turn type without a list keeps false.
        for (var turn = 0; turn < m_HasReward.Length && turn < lists.Length; turn++)
            m_HasReward[turn] = FindReward(lists[turn]);
        // Raised before the indicator state is set: listeners see the new flags, but the indicator
        // may still show its earlier state.
        OnNeedToCheckHasReward.RaiseEach();
    }

    /// <summary>Special achievements of events have a mark of their own and stand in front of the others.</summary>
    private bool FindReward(List<IAchieveData> achieves)
    {
        var found = false;
        foreach (var entry in achieves)
        {
            var (state, row) = (entry.Data.State, entry.Data.record);
            if (state != AchieveState.Done || !row.IsNotNull || row.ShowUIType != E_SHOW_UI_TYPE.ACHIEVE)
                continue;

            if (row.IsEventActive == (int)EventAchieveType.SpecialEvent)
                m_SpecialAchieve = true;
            else
                found = true;
            // Relies on the list order: after a waiting reward below Event, later entries are not
            // looked at, so a special achievement placed behind it would not set m_SpecialAchieve.
            if (row.IsEventActive < (int)EventAchieveType.Event)
                break;
        }
        return found;
    }
}
