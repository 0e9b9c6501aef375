/// <summary>Knows which of the items that are bound to areas and hours can be used now, and where.</summary>
public sealed class ItemAreaManager : Singleton<ItemAreaManager>
{
    /// <summary>
    /// The rules open at the last time check, wherever their areas are.
    /// </summary>
    private readonly List<ItemAreaData> m_UsableItemAreaDatas = [];
    /// <summary>
    /// Item indices without duplicates, drawn from the open rules whose area the player is in.
    /// </summary>
    private readonly List<uint> m_CurrentAreaUsableItemIndices = [];
    /// <summary>
    /// Kept so that a time check can match the areas again without the player moving; null counts
    /// as none.
    /// </summary>
    private List<Area>? m_CurrentEnteringAreas;

    public XAction OnUsableTimeChecked { get; } = new();
    public XAction OnUsableAreaChecked { get; } = new();
    public bool HasCurrentAreaUsableItem => m_CurrentAreaUsableItemIndices.Count > 0;

    /// <summary>Comes back by itself whenever a rule opens or closes, and at midnight.</summary>
    public void CheckItemUsableTime()
    {
        m_UsableItemAreaDatas.Clear();
        DateTime now = BDateTime.Now;
        // Midnight is the latest time for the next check.
        var nextCheck = now.Date.AddDays(1);
        foreach (var rule in ItemAreaDataTable.instance)
        {
            if (rule.IsUsableTime(now, out var change))
                m_UsableItemAreaDatas.Add(rule);
            // The earliest change wins: at 14:00, changes at 18:00 and 16:30 give 16:30. A null
            // change compares as false and leaves the time as it is.
            nextCheck = change < nextCheck ? change.Value : nextCheck;
        }

        // Listeners run before the area list is rebuilt; those that need that list should use
        // OnUsableAreaChecked.
        OnUsableTimeChecked.DoEach();
        UpdateItemUsableAreas();
        TimeScheduleManager.instance.AddSchedule(nextCheck, CheckItemUsableTime);
    }

    public void UpdatePlayerAreas(List<Area>? areas)
    {
        // Keeps the caller's list itself, so later changes to it count from the next update.
        m_CurrentEnteringAreas = areas;
        UpdateItemUsableAreas();
    }

    /// <summary>
    /// Forgets the areas only; the open rules and the scheduled check stay.
    /// </summary>
    public void Clear() => UpdatePlayerAreas(null);

    /// <summary>Here and now.</summary>
    public bool IsItemUsable(InvenItemClient item) => m_CurrentAreaUsableItemIndices.Contains(item.index);

    /// <summary>Now, somewhere.</summary>
    public bool IsItemUsableTime(InvenItemClient item) => m_UsableItemAreaDatas.Exists(rule => rule.ItemIndex == item.index);

    /// <summary>
    /// Changing the list during the loop, as a new check does, makes the next step throw.
    /// </summary>
    public List<ItemAreaData>.Enumerator GetUsableItemDataEnumerator() => m_UsableItemAreaDatas.GetEnumerator();

    public List<uint>.Enumerator GetCurrentAreaUsableItemIndexEnumerator() => m_CurrentAreaUsableItemIndices.GetEnumerator();

    private void UpdateItemUsableAreas()
    {
        m_CurrentAreaUsableItemIndices.Clear();
        // Pairs each area with each open rule. Distinct is needed because one item may have rules
        // for several areas the player is in.
        m_CurrentAreaUsableItemIndices.AddRange((
            from area in m_CurrentEnteringAreas ?? []
            from rule in m_UsableItemAreaDatas
            where rule.AreaIndex == UtilCode.GetFieldObjectIndex(SceneManager.instance.CurrentScene?.SceneID ?? 0, area.AreaData.ID)
            select rule.ItemIndex).Distinct());
        // Raised after every update, even when the list came out the same.
        OnUsableAreaChecked.DoEach();
    }
}
