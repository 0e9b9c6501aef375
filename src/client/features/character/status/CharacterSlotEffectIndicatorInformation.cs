/// <summary>The bonuses of character slots that were reached since the player last looked.</summary>
public sealed class CharacterSlotEffectIndicatorInformation() : IndicatorInformation(IndicatorTarget.CharacterSlotEffect, null)
{
    /// <summary>By slot, the step that it had reached at the last update.</summary>
    private readonly Dictionary<int, CharacterSlotStatusData> m_PreviousDatas = [];
    /// <summary>
    /// Rows are compared by reference, since CharacterSlotStatusData defines no equality of its
    /// own. Lookups therefore succeed with the instances that CharacterSlotStatusDataTable hands
    /// out, not with copies.
    /// </summary>
    private readonly HashSet<CharacterSlotStatusData> m_NewSlotEffects = [];

    /// <summary>The first list after a login is only remembered.</summary>
    private bool m_Initialized;

    public XAction<int> OnNewSlotEffect { get; } = new();

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // Reset before binding, so that the first list of this character is taken as the starting
        // point and not as news.
        m_Initialized = false;
        WhileLoggedIn.Bind(UserDataStorage.CharacterEffectInfo, OnCharacterSlotEffectUpdated);
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        m_PreviousDatas.Clear();
        m_NewSlotEffects.Clear();
    }

    public bool HasNewCharacterSlotEffect(int slot) => m_NewSlotEffects.Any(row => row.SlotIndex == slot);

    public bool IsNewCharacterSlotEffect(int slot, CharacterSlotStatusData row) => row.SlotIndex == slot && m_NewSlotEffects.Contains(row);

    public void ClearNewCharacterSlotEffect()
    {
        m_NewSlotEffects.Clear();
        CheckIndicatorState();
    }

    public void CheckIndicatorState() => SetIndicatorState(m_NewSlotEffects.Count > 0 ? IndicatorState.New : IndicatorState.No);

    private void OnCharacterSlotEffectUpdated(CharacterEffectInformation effects, ParameterType parameter)
    {
        foreach (var (position, character) in effects.GetCharacterSlots().Index())
            UpdateSlot(position + 1, character.level);
        CheckIndicatorState();
        // Set after the loop, so that the first filled list is recorded without marks. An empty
        // list turns it back to false, and the next filled one is again just remembered.
        m_Initialized = effects.GetCharacterSlots().Length > 0;
    }

    private void UpdateSlot(int slot, int level)
    {
        if (CharacterSlotStatusDataTable.instance.GetData(slot, level) is not { } reached)
            return;

        // The old level is read before the entry is overwritten. With steps at 10, 20 and 30, a
        // slot remembered at 10 that now has level 30 adds the rows 20 and 30.
        var (levelBefore, countBefore) = (m_PreviousDatas.GetValueOrDefault(slot)?.Level ?? 0, m_NewSlotEffects.Count);
        m_PreviousDatas[slot] = reached;
        if (m_Initialized)
            m_NewSlotEffects.UnionWith(CharacterSlotStatusDataTable.instance.GetDatas(slot).Where(row => row.Level > levelBefore && row.Level <= level));
        // Raised once per slot however many steps were added, and after the set is filled, so
        // listeners can already query it.
        if (m_NewSlotEffects.Count > countBefore)
            OnNewSlotEffect.DoEach(slot);
    }
}
