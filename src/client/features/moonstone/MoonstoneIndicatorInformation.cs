/*
 * Decides whether the dot is lit and remembers which moonstones and materials are new.
 * UpdateIndicatorState compares the manager's build number with the one it evaluated last and
 * searches the slots only if they differ. It runs on the manager's update event; a login or a
 * finished quest with related slots goes through EvaluateAgain, which forgets the number and so
 * forces a search. The new items are kept apart from this, as serials in two sets that AddNewItem
 * fills by item type.
 */
using Engine;

/// <summary>The red dot of moonstones: an open slot is empty, and there is a moonstone for it. It also knows what is new in the bag, which lights no dot.</summary>
public sealed class MoonstoneIndicatorInformation() : IndicatorInformation(IndicatorTarget.Moonstone, E_CONTENT_TYPE.MOONSTONE)
{
    /// <summary>
    /// Must differ from every real build number, since it is what forces the next search.
    /// </summary>
    private const int NotEvaluated = -1;

    private readonly HashSet<int> m_NewMoonstoneSerials = [];
    private readonly HashSet<int> m_NewMoonstoneMaterialItemSerials = [];
    private int m_UpdatedEquipableMoonstoneBuildNumber = NotEvaluated;

    public bool HasAnyNewMoonstone => m_NewMoonstoneSerials.Count > 0;
    public bool HasAnyNewMoonstoneMaterialItem => m_NewMoonstoneMaterialItemSerials.Count > 0;

    private static MoonstoneManager Moonstones => MoonstoneManager.instance;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        // Removes the handlers first, so that a second login without a logout does not leave them
        // registered twice.
        Unsubscribe();
        base.OnPlayerLogin(characterObjectData);
        Moonstones.OnEquipableMoonstoneUpdated.Add(OnEquipableMoonstoneUpdated);
        QuestManager.instance.OnEventQuestComplete.Add(OnQuestComplete);
        // The marks belong to the character that was played before.
        m_NewMoonstoneSerials.Clear();
        m_NewMoonstoneMaterialItemSerials.Clear();
        EvaluateAgain();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        Unsubscribe();
        base.OnPlayerLogout(characterObjectData);
    }

    /// <summary>Looks through the slots only when something has changed since the last time.</summary>
    public void UpdateIndicatorState()
    {
        // With an unchanged build number the present state is simply set again.
        var isWaiting = IndicatorState.HasFlag(IndicatorState.Attention);
        if (m_UpdatedEquipableMoonstoneBuildNumber != Moonstones.EquipableMoonstoneBuildNumber)
        {
            // Noted before the search, so a change during it leads to another search at the next
            // call.
            m_UpdatedEquipableMoonstoneBuildNumber = Moonstones.EquipableMoonstoneBuildNumber;
            isWaiting = Moonstones.HasAnyEmptyEquipableSlots();
        }
        SetIndicatorState(isWaiting ? IndicatorState.Attention : IndicatorState.No);
    }

    public bool IsNewMoonstone(InvenItemClient? moonstone) => moonstone?.itemData.Type == E_ITEM_TYPE.MOONSTONE && m_NewMoonstoneSerials.Contains(moonstone.serial);

    /// <summary>
    /// True only if there was a mark to remove. Null fails the first test, so the serial is read
    /// from a real item.
    /// </summary>
    public bool ClearNewMoonstoneMark(InvenItemClient? moonstone) => IsNewMoonstone(moonstone) && m_NewMoonstoneSerials.Remove(moonstone!.serial);

    public void ClearAllNewMoonstoneMarks() => m_NewMoonstoneSerials.Clear();

    public bool IsNewMoonstoneMaterialItem(InvenItemClient? invenItemClient) =>
        MoonstoneManager.IsKindOfMoonstoneMaterialItem(invenItemClient) && m_NewMoonstoneMaterialItemSerials.Contains(invenItemClient!.serial);

    public bool ClearNewMoonstoneMaterialItemMark(InvenItemClient? invenItemClient) =>
        IsNewMoonstoneMaterialItem(invenItemClient) && m_NewMoonstoneMaterialItemSerials.Remove(invenItemClient!.serial);

    public void ClearAllNewMoonstoneMaterialItemMarks() => m_NewMoonstoneMaterialItemSerials.Clear();

    public void AddNewItem(InvenItemClient invenItemClient)
    {
        // Moonstones are sorted out first, then materials; any other item is ignored.
        if (invenItemClient.itemData.Type == E_ITEM_TYPE.MOONSTONE)
            AddNewMoonstone(invenItemClient);
        else if (MoonstoneManager.IsKindOfMoonstoneMaterialItem(invenItemClient))
            AddNewMoonstoneMaterialItem(invenItemClient);
    }

    public void AddNewMoonstone(InvenItemClient invenItemClient)
    {
        // Add is false for a serial already marked, so each new mark is reported once.
        if (m_NewMoonstoneSerials.Add(invenItemClient.serial))
            Moonstones.ReportNewMoonstoneAdded(invenItemClient);
    }

    /// <summary>
    /// Unlike a moonstone, a new material is not reported to the manager.
    /// </summary>
    public void AddNewMoonstoneMaterialItem(InvenItemClient invenItemClient) => m_NewMoonstoneMaterialItemSerials.Add(invenItemClient.serial);

    private void OnEquipableMoonstoneUpdated() => UpdateIndicatorState();

    private void OnQuestComplete(QuestProcess? questProcess)
    {
        // Searches again even if the build number is unchanged; quests without related slots are
        // passed over.
        if (questProcess is not null && MoonstoneManager.HasAnyRelatedSlotsWithQuest(questProcess.QuestIndex))
            EvaluateAgain();
    }

    private void EvaluateAgain()
    {
        m_UpdatedEquipableMoonstoneBuildNumber = NotEvaluated;
        UpdateIndicatorState();
    }

    private void Unsubscribe()
    {
        Moonstones.OnEquipableMoonstoneUpdated.Remove(OnEquipableMoonstoneUpdated);
        // The quest manager may be absent at this point, and then there is no handler to take
        // back.
        if (QuestManager.instance.Exists())
            QuestManager.instance.OnEventQuestComplete.Remove(OnQuestComplete);
    }
}
