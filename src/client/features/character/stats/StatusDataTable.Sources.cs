// The stats that other tables grant.
public sealed partial class StatusDataTable
{
    /// <summary>
    /// Levels count from 1, so level 1 reads element 0; level 0 or one past the last finds null,
    /// which the overload below turns into an empty list.
    /// </summary>
    public List<StatusObjectData> GetItems_FromPassiveSkill(SkillPassive skill, int skillLevel) =>
        GetItems_FromPassiveSkill(skill.LevelDatas.ElementAtOrDefault(skillLevel - 1));

    public List<StatusObjectData> GetItems_FromPassiveSkill(SkillPassiveLevelData? levelData) =>
        levelData is null ? [] : FromPairs([.. levelData.GetStatusDataList().Select(pair => (pair.Key, pair.Value))]);

    /// <summary>
    /// Unused columns drop out: types 4, 0, 7 give two entries, so a position in the result need
    /// not match its column.
    /// </summary>
    public List<StatusObjectData> GetItems_FromCharacterTitle(CharacterTitleData title) => FromPairs(
        (title.StatusTypeIndex01, title.StatusValue01), (title.StatusTypeIndex02, title.StatusValue02), (title.StatusTypeIndex03, title.StatusValue03));

    public List<StatusObjectData> GetItems_FromColosseumLeage(ArenaColosseumLeagueData league) => FromPairs(
        (league.StatusTypeIndex1, league.StatusValue1), (league.StatusTypeIndex2, league.StatusValue2),
        (league.StatusTypeIndex3, league.StatusValue3), (league.StatusTypeIndex4, league.StatusValue4));

    /// <summary>Raw amounts as stat values. Type 0 marks an unused column.</summary>
    public static List<StatusObjectData> FromPairs(params ReadOnlySpan<(int StatusIndex, int RoughValue)> pairs)
    {
        List<StatusObjectData> stats = [];
        foreach (var (statusIndex, roughValue) in pairs)
        {
            // Create looks the type up in StatusDataTable.instance, throws InvalidDataException if
            // it has no definition there, and caps the amount at the stat's MaxValue. A type that
            // occurs twice stays two entries.
            if (statusIndex > 0)
                stats.Add(StatusObjectData.Create(statusIndex, roughValue));
        }
        return stats;
    }
}
