using Engine;

/// <summary>The ids that a store has given to its achievements, and when each is reached.</summary>
public abstract class PlatformAchievementData
{
    // The quest that ends a map's story, in the first and in the second realm.
    public const int MAPQUEST_1_INDEX_1 = 101011204, MAPQUEST_1_INDEX_2 = 201011204;
    public const int MAPQUEST_2_INDEX_1 = 102011207, MAPQUEST_2_INDEX_2 = 202011207;
    public const int MAPQUEST_3_INDEX_1 = 103011207, MAPQUEST_3_INDEX_2 = 203011207;
    public const int MAPQUEST_4_INDEX_1 = 104011208, MAPQUEST_4_INDEX_2 = 204011208;

    public virtual string ID_LEVEL_10_DONE => "";
    public virtual string ID_LEVEL_20_DONE => "";
    public virtual string ID_LEVEL_30_DONE => "";
    public virtual string ID_LEVEL_40_DONE => "";
    public virtual string ID_LEVEL_50_DONE => "";
    public virtual string ID_LEVEL_60_DONE => "";
    public virtual string ID_CLEAR_MAPQUEST_1 => "";
    public virtual string ID_CLEAR_MAPQUEST_2 => "";
    public virtual string ID_CLEAR_MAPQUEST_3 => "";
    public virtual string ID_CLEAR_MAPQUEST_4 => "";

    /// <summary>All that the level includes, the highest first.</summary>
    public string[] GetAchievement_AboutLevelUp(int level)
    {
        string[] all = [ID_LEVEL_60_DONE, ID_LEVEL_50_DONE, ID_LEVEL_40_DONE, ID_LEVEL_30_DONE, ID_LEVEL_20_DONE, ID_LEVEL_10_DONE];
        return all[^Math.Clamp(level / 10, 0, all.Length)..];
    }

    /// <summary>Those of all maps whose story has ended, whichever quest was done now.</summary>
    public string[] GetAchievements_AboutQuestDone(int questID)
    {
        (string Id, int First, int Second)[] maps =
        [
            (ID_CLEAR_MAPQUEST_1, MAPQUEST_1_INDEX_1, MAPQUEST_1_INDEX_2), (ID_CLEAR_MAPQUEST_2, MAPQUEST_2_INDEX_1, MAPQUEST_2_INDEX_2),
            (ID_CLEAR_MAPQUEST_3, MAPQUEST_3_INDEX_1, MAPQUEST_3_INDEX_2), (ID_CLEAR_MAPQUEST_4, MAPQUEST_4_INDEX_1, MAPQUEST_4_INDEX_2),
        ];
        return [.. maps.Where(map => GetAchievement_AboutQuestDone(map.First) || GetAchievement_AboutQuestDone(map.Second)).Select(static map => map.Id)];
    }

    /// <summary>Whether the group that the quest belongs to is done.</summary>
    public bool GetAchievement_AboutQuestDone(int questID) =>
        QuestManager.instance.Exists() && QuestDataTable.instance.TryGetValue(questID, out var quest) && QuestManager.instance.IsCompletedQuestGroup(quest.RefQuestGroupIndex);
}

public sealed class GoogleAchievement : PlatformAchievementData
{
    public override string ID_LEVEL_10_DONE => "level-10";
    public override string ID_LEVEL_20_DONE => "level-20";
    public override string ID_LEVEL_30_DONE => "level-30";
    public override string ID_LEVEL_40_DONE => "level-40";
    public override string ID_LEVEL_50_DONE => "level-50";
    public override string ID_LEVEL_60_DONE => "level-60";
    public override string ID_CLEAR_MAPQUEST_1 => "map-1";
    public override string ID_CLEAR_MAPQUEST_2 => "map-2";
    public override string ID_CLEAR_MAPQUEST_3 => "map-3";
    public override string ID_CLEAR_MAPQUEST_4 => "map-4";
}

/// <summary>Unlocks the store's achievements. What is unlocked already may be sent again.</summary>
public sealed class PlatformAchievement : Singleton<PlatformAchievement>
{
    private readonly PlatformAchievementData m_achievementData = new GoogleAchievement();

    public void OnCharacterLevelUp(int level) => Unlock(m_achievementData.GetAchievement_AboutLevelUp(level));

    public void OnQuestDone(int questID) => Unlock(m_achievementData.GetAchievements_AboutQuestDone(questID));

    private static void Unlock(string[] ids)
    {
        foreach (var id in ids)
            PlatformZelqo.instance.DoneAchievement(id);
    }
}
