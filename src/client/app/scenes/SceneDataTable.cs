using Engine;
using SceneType = SceneData.SceneType;

/// <summary>All scenes by their ids.</summary>
public sealed class SceneDataTable : Singleton<SceneDataTable>, ITable
{
    /// <summary>What counts as having done the quests that open a scene.</summary>
    public enum CanEnterCondition
    {
        /// <summary>All main quests up to the group.</summary>
        MainQuest = 0,

        /// <summary>The group itself.</summary>
        Quest = 1,
    }

    private Dictionary<int, SceneData> m_memoryDic = [];
    private bool m_loaded;

    /// <summary>The realm that the player plays on; none before he has chosen.</summary>
    public static E_REALM SelectedRealm => (E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);

    public void LoadPool()
    {
        m_loaded = false;
        PreLoad();
        NounSubstitutionUtil.AddNames("map", sceneID => Get(sceneID)?.SceneName);
    }

    public void PreLoad()
    {
        if (m_loaded)
            return;

        TableHelper.ReadBinary(out m_memoryDic);
        m_loaded = true;
    }

    public SceneData? Get(int index) => GetAll().GetValueOrDefault(index);

    /// <summary>The first scene that loads this file.</summary>
    public SceneData? Get(string sceneFileName) => GetAll().Values.FirstOrDefault(scene => scene.SceneFileName == sceneFileName);

    /// <summary>The table itself, not a copy.</summary>
    public Dictionary<int, SceneData> GetAll()
    {
        PreLoad();
        return m_memoryDic;
    }

    public bool ContainsKey(int index) => Get(index) is not null;

    public HashSet<int> CreateMapIndexList_MatchRealm(E_REALM eRealm) =>
        [.. GetAll().Values.Where(scene => scene.IsOpenFor(eRealm)).Select(scene => scene.SceneID)];

    /// <summary>The maps of the quest board, in the order of their chapters.</summary>
    public List<SceneData> GetSceneDataListForQuestPlay(E_REALM eRealm) => [.. GetAll().Values
        .Where(scene => scene.IsOpenFor(eRealm) && scene.IsTestMap == 0 &&
            (scene.Type == SceneType.Town || scene.Type == SceneType.Field && scene.OrderMain != 0))
        .OrderBy(scene => scene.OrderMain)
        .ThenBy(scene => scene.OrderSub)];

    public bool CheckMapClear(int mapIndex) => Get(mapIndex) is { } scene && CheckMapClear(scene);

    /// <summary>The player has done the quests that open the map.</summary>
    public bool CheckMapClear(SceneData data) =>
        data.GetCondQuestGroupIndex(SelectedRealm) is var group && (group == 0 || QuestManager.instance.IsCompletedMainQuestGroup(group));

    public bool CheckRevenge(int mapIndex) => CanEnter(mapIndex, CanEnterCondition.MainQuest) && Get(mapIndex)!.IsRevenge > 0;

    /// <summary>Whether the player may go to a field or town: his realm, his level and his quests decide.</summary>
    public bool CanEnter(int mapIndex, CanEnterCondition checkCondition)
    {
        var player = CharacterManager.instance.Player;
        if (Get(mapIndex) is not { } scene || !scene.IsField() || !player.Exists())
            return false;
        if (!scene.IsOpenFor(player.Realm) || scene.LimitLevel != 0 && player.CharacterData.Level < scene.LimitLevel)
            return false;

        var group = scene.GetCondQuestGroupIndex(SelectedRealm);
        if (group == 0)
            return true;
        return checkCondition == CanEnterCondition.Quest
            ? QuestManager.instance.IsCompletedQuestGroup(group)
            : QuestManager.instance.IsCompletedMainQuestGroup(group);
    }

    /// <summary>Of the scenes loaded so far: it does not load the table.</summary>
    public List<int> GetMapIndexForSceneType(SceneType type) =>
        [.. m_memoryDic.Values.Where(scene => scene.Type == type).Select(scene => scene.SceneID)];
}
