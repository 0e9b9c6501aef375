using Engine;

/// <summary>The number of the shard that a character or an item was made on, which its own number carries.</summary>
public static class ShardNo
{
    private const long NumbersOfAShard = 100_000_000_000_000;

    public static int Calculate(long number) => (int)(number / NumbersOfAShard % 100);
}

/// <summary>The names of the game's servers. The login server tells them; screens name other players' servers with them.</summary>
public sealed class DomainManager : Singleton<DomainManager>
{
    public const int DOMAIN_ID_NULL = 0;

    private readonly bool m_domainGroupMatching = true;
    private readonly Dictionary<int, int> m_DomainIDDic = [];
    private readonly Dictionary<int, string> m_ServerNameDic = [];
    private readonly List<ShardNoNameInfo> m_ShardDomainList = [];
    private readonly List<string> m_ServerGroupNameList = [];

    /// <summary>Players of different servers meet in matched contents.</summary>
    public bool DomainGroupMatching => m_domainGroupMatching;

    public bool UseDomainGroupMatchingScene => SceneManager.instance is var scenes && scenes.Exists()
        && (scenes.IsArenaScene() || scenes.IsBattleFieldScene() || scenes.IsDungeonPartyRaidScene() || scenes.IsGenocideDungeonScene()
            || scenes.IsHolyWarScene() || scenes.IsIndunTypeScene(IndunTypes.Party) || scenes.IsIndunTypeScene(IndunTypes.HolyWar));

    public bool IsPlayDomainGroupMatching => UseDomainGroupMatchingScene && DomainGroupMatching;

    public void Recv_SC_DomainGroupNotify(SC_DomainGroupNotify notice) => SetShardNoNameInfo(notice.shardNoNames);

    /// <summary>Of two names for one domain the first one counts.</summary>
    public void SetShardNoNameInfo(IReadOnlyList<ShardNoNameInfo> records)
    {
        m_DomainIDDic.Clear();
        m_ServerNameDic.Clear();
        m_ShardDomainList.Clear();
        m_ServerGroupNameList.Clear();
        foreach (var record in records)
        {
            m_DomainIDDic[record.shardNo] = record.domainId;
            m_ServerNameDic.TryAdd(record.domainId, record.name);
            if (!m_ShardDomainList.Contains(record))
                m_ShardDomainList.Add(record);
            if (!m_ServerGroupNameList.Contains(record.groupName))
                m_ServerGroupNameList.Add(record.groupName);
        }
    }

    public int GetDomainID(int shard) => m_DomainIDDic.GetValueOrDefault(shard, DOMAIN_ID_NULL);

    public string GetServerName(int domainId) => m_ServerNameDic.GetValueOrDefault(domainId, "");

    public string GetServerNameByShardID(int shard) => GetServerName(GetDomainID(shard));

    public string GetServerNameByCharacterNumber(long number) =>
        GetDomainID(ShardNo.Calculate(number)) is not DOMAIN_ID_NULL and var domain ? GetServerName(domain) : "";

    /// <summary>Only players of one server may whisper, befriend, invite and follow each other.</summary>
    public bool IsUserSameServerAsPlayer(long number) =>
        GetDomainID(ShardNo.Calculate(number)) == UserDataStorage.AccountInfo.Value.DomainId;

    public string GetServerGroupName(int domainId)
    {
        foreach (var record in m_ShardDomainList)
        {
            if (record.domainId == domainId)
                return record.groupName;
        }
        return "";
    }

    public IReadOnlyList<string> GetServerGroupNameList() => m_ServerGroupNameList;

    /// <summary>The number of groups for a name that is none.</summary>
    public int GetServerGroupListIndex(string groupName) =>
        m_ServerGroupNameList.IndexOf(groupName) is >= 0 and var index ? index : m_ServerGroupNameList.Count;

    public List<int> GetServerListFromGroupName(string groupName) =>
        [.. m_ShardDomainList.Where(record => record.groupName == groupName).Select(static record => record.domainId)];
}
