/*
 * Turns the table's rows and the server's stored reports into the selected character's achievement
 * lists. CoroutineBuild starts a routine that waits until a character is selected, runs Build,
 * then raises the events that tell listeners to refresh. Build depends on its order: pick the rows
 * of the running turns, wrap them, link steps into chains, apply the reports, then filter and
 * sort. These steps share the manager's dictionaries, which Build empties first, and
 * builtProperty.
 */
using System.Collections;
using Engine;

// From the table's rows and the server's reports to the lists that screens show.
public sealed partial class AchieveManager
{
    /// <summary>
    /// Set early in Build, because MakeGroup takes the level from it; RebuildIfPropertyChanged
    /// compares it with the current character.
    /// </summary>
    private (long characterNumber, int level) builtProperty;
    private Routine? m_COBuild;

    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    /// <summary>Builds as soon as a character is selected.</summary>
    public void CoroutineBuild()
    {
        // A build still waiting for a character is dropped, so reports in quick succession do not
        // pile up builds.
        StopRoutine(m_COBuild);
        m_COBuild = StartRoutine(CoBuild());
    }

    /// <summary>
    /// Builds at once when the selected character's number or level differs from the last build. A
    /// rise from level 9 to 10 is enough, since MakeGroup filters by level.
    /// </summary>
    public void RebuildIfPropertyChanged()
    {
        if (Selected is not { } character || builtProperty == (character.CharacterNumber, character.Level))
            return;

        Build();
        OnAchieveUpdatedEvent.RaiseEach(null);
    }

    public void Build()
    {
        if (Selected is not { } character)
        {
            CrashReporter.instance.Log("AchieveManager::Build() selectedCharacter is null");
            return;
        }

        builtProperty = (character.CharacterNumber, character.Level);
        AllAchieveDataDic.Clear();
        m_FieldAchieveDataDic.Clear();
        MileageDatas.Clear();
        foreach (var list in AchieveListByType)
            list.Clear();

        var rows = MakeSequencedList();
        CrashReporter.instance.Log("AchieveManager::Build() 1");
        var terms = CreateAchieves(rows);
        CrashReporter.instance.Log("AchieveManager::Build() 2");
        var entries = MakeGroup(terms);
        ApplyRawData(entries);
        // Only the tabs are filtered by domain; lookups by index, field lists and MileageDatas
        // keep the other rows.
        foreach (var entry in entries.Where(static entry => IsDisplayDomain(entry.Data)))
            AddToList(entry);
        CrashReporter.instance.Log("AchieveManager::Build() 3");
        foreach (var list in AchieveListByType)
            Sort(list);
    }

    /// <summary>
    /// Goals in dungeons, or on a map the scene table does not know, stay in the ordinary tabs.
    /// </summary>
    private static bool IsOfField(AchieveDataBlock.Handle row) =>
        row.RefMapIndex > 0 && SceneDataTable.instance.Get(row.RefMapIndex) is { } scene && scene.Type != SceneData.SceneType.Dungeon;

    private static void Append<TKey>(Dictionary<TKey, List<AchieveData>> lists, TKey key, AchieveData data) where TKey : notnull
    {
        if (!lists.TryGetValue(key, out var list))
            lists.Add(key, list = []);
        list.Add(data);
    }

    private IEnumerator CoBuild()
    {
        if (Selected is null)
            CrashReporter.instance.Log("AchieveManager::CoBuild() selectedCharacter is null");
        while (Selected is null)
            yield return Wait.Seconds(0.1f);

        Build();
        PacketFlow_Achieve.AchieveInit();
        OnAchieveUpdatedEvent.RaiseEach(null);
    }

    /// <summary>Of each turn type, the realm's rows of the latest sequence that has begun.</summary>
    private List<AchieveDataBlock.Handle> MakeSequencedList()
    {
        var realm = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0;
        // IsKept is tested first because the next filter uses the turn type as an array index.
        // With sequences 1, 3 and 5 in the table and 4 received, 5 has not begun, so the rows of 3
        // are kept.
        return [.. AchieveDataTable.instance.GetAll()
            .Where(row => IsKept(row.TurnType) && (row.Realm == E_REALM.NONE || (int)row.Realm == realm))
            .Where(row => row.TurnSequence <= recivedTurnSequenceDic[(int)row.TurnType])
            .GroupBy(static row => row.TurnType).OrderBy(static turn => turn.Key)
            .SelectMany(static turn => turn.GroupBy(static row => row.TurnSequence).MaxBy(static sequence => sequence.Key)!)];
    }

    /// <returns>Those that belong to no field.</returns>
    private List<AchieveData> CreateAchieves(List<AchieveDataBlock.Handle> rows)
    {
        List<AchieveData> terms = [];
        foreach (var row in rows)
        {
            var data = AllAchieveDataDic[row.Index] = new(row);
            if (IsOfField(row))
                Append(m_FieldAchieveDataDic, row.RefMapIndex, data);
            else
                terms.Add(data);
            Append(MileageDatas, row.ShowUIType, data);
            // The first goal reference is the item's index, which IsOverLevelBookItem compares
            // later.
            if (row is { ShowUIType: E_SHOW_UI_TYPE.EQUIP_ITEM_GROWLV, GoalRef.Count: > 0 })
                data.ItemData = ItemDataTable.instance.GetItemFromPool(row.GoalRef[0]);
        }
        return terms;
    }

    /// <summary>A step joins its chain even when the character's level is too low for it.</summary>
    private List<IAchieveData> MakeGroup(List<AchieveData> terms)
    {
        List<IAchieveData> entries = [];
        // At level 10, with limits 5, 20 and 20 along a chain, the first step is visited and pulls
        // in the second. The second is not visited itself, so the third stays out.
        foreach (var data in terms.Where(data => data.record.LimitLevel <= builtProperty.level))
        {
            if (data.record is { NextAchieve: 0, PrevAchieve: 0 })
            {
                entries.Add(data);
                continue;
            }

            if (data.group is null)
            {
                // Add must set data.group, which is read straight afterwards.
                new AchieveDataGroup().Add(data);
                entries.Add(data.group!);
            }
            if (GetAchieveData(data.record.NextAchieve) is { } next)
                data.group!.Add(next);
        }
        return entries;
    }

    private void ApplyRawData(List<IAchieveData> entries)
    {
        // Done wins when an index has both reports, and its count is set to the goal since that
        // report carries none.
        foreach (var (index, data) in AllAchieveDataDic)
        {
            if (ServerRawData.Done.TryGetValue(index, out var done))
                (data.CurrentCount, data.ResetCount, data.State) = (data.GoalCount, done.achieveResetCount, AchieveState.Done);
            else if (ServerRawData.Progress.TryGetValue(index, out var progress))
                (data.CurrentCount, data.ResetCount, data.State) = (progress.achieveProgressValue, progress.achieveResetCount, AchieveState.Progressing);
        }
        foreach (var entry in entries.Concat(m_FieldAchieveDataDic.Values.SelectMany(static list => list)))
            entry.Update(ServerRawData.Completed);
    }

    private void AddToList(IAchieveData entry)
    {
        var row = entry.Data.record;
        AchieveListByType[(int)(row.IsEventActive > 0 ? AchieveTurnType.Event : row.TurnType)].Add(entry);
        // If the second step is in progress with a reset count of 3, every step of the chain takes
        // 3.
        if (entry is AchieveDataGroup chain && row.MaxResetCount != 0
            && chain.list.Find(static step => step is { State: AchieveState.Progressing or AchieveState.Done, ResetCount: not 0 }) is { } current)
            chain.list.ForEach(step => step.ResetCount = current.ResetCount);
    }
}
