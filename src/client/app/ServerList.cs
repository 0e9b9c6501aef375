using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

public enum ServerListStatus
{
    /// <summary>Closed for maintenance.</summary>
    Examination = 0,
    Good = 1,
    Noraml = 2,
    Busy = 3,

    /// <summary>Full.</summary>
    Saturated = 4,
}

public enum ServerListTag
{
    None = 0,
    Recommend = 1,
    Event = 2,
    New = 3,

    /// <summary>Takes no new characters.</summary>
    Restrict = 4,
}

/// <summary>What the server-list service is told of the account.</summary>
public sealed class ServerListRequestForm
{
    [JsonPropertyName("master_id"), JsonPropertyOrder(0)] public string MasterId { get; set; } = "";
    [JsonPropertyName("auth_token"), JsonPropertyOrder(1)] public string AuthToken { get; set; } = "";

    /// <summary>That of the account that is logged in.</summary>
    [JsonIgnore]
    public static ServerListRequestForm Current =>
        new() { MasterId = PlatformZelqo.instance.LumoxSN, AuthToken = PlatformZelqo.instance.LumoxToken };

    /// <summary>Asks a service for the list, not yet sent.</summary>
    public WebCall CreateRequest(string address) => WebCall.Post(address, JsonSerializer.SerializeToUtf8Bytes(this), "text/json");
}

/// <summary>How many characters of a realm the account has on a server.</summary>
public sealed class ServerListCharacter
{
    [JsonPropertyName("domain")] public string Domain { get; set; } = "";
    [JsonPropertyName("realm")] public int Realm { get; set; }
    [JsonPropertyName("count")] public int Count { get; set; }
}

/// <summary>A server that the player may choose. It is known, and remembered, by its name.</summary>
public sealed class ServerListDomain
{
    private string name = "", nameEng = "", groupName = "", address = "";

    [JsonPropertyName("domain_id")] public int DomainId { get; set; }
    [JsonPropertyName("name")] public string Name { get => name; set => name = value ?? ""; }

    /// <summary>What the advertising service calls it.</summary>
    [JsonPropertyName("name_eng")] public string NameEng { get => nameEng; set => nameEng = value ?? ""; }
    [JsonPropertyName("group_name")] public string GroupName { get => groupName; set => groupName = value ?? ""; }
    [JsonPropertyName("status")] public ServerListStatus Status { get; set; }
    [JsonPropertyName("tag")] public ServerListTag Tag { get; set; }

    /// <summary>Its login server.</summary>
    [JsonPropertyName("addr")] public string Address { get => address; set => address = value ?? ""; }
    [JsonPropertyName("port")] public int Port { get; set; }

    /// <summary>The account's characters there.</summary>
    [JsonIgnore] public List<ServerListCharacter> Characters { get; } = [];

    [JsonIgnore] public int CharacterCount => Characters.Sum(static character => character.Count);
}

/// <summary>The servers to choose from, as the server-list service gave them.</summary>
public sealed class ServerList
{
    private const int MaxRecommended = 10;

    private Dictionary<string, List<ServerListDomain>> m_domainDictionary = [];
    private bool isOrganized;

    [JsonPropertyName("domains")] public List<ServerListDomain> Domains { get; set; } = [];
    [JsonPropertyName("chars")] public List<ServerListCharacter> Characters { get; set; } = [];

    /// <summary>The servers by group, the recommended ones first; within a group, those with the most characters of the account.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<string, List<ServerListDomain>> DomainDictionary
    {
        get
        {
            if (!isOrganized)
                OrganizeDomainList();
            return m_domainDictionary;
        }
    }

    /// <summary>The list for a start without the intro.</summary>
    public static string LocalFile => Path.Combine(Environment.CurrentDirectory, "Assets/ServerListLocalFile/ServerListLocalFile.json");

    /// <summary>Null for a text that is no server list, or one without any server to choose.</summary>
    public static ServerList? Parse(string json)
    {
        try
        {
            var list = JsonSerializer.Deserialize<ServerList>(json);
            if (list is null)
                return null;

            list.Domains = [.. (list.Domains ?? []).Where(static domain => domain is not null)];
            list.Characters = [.. (list.Characters ?? []).Where(static character => character is not null)];
            return list.Domains.Count > 0 ? list : null;
        }
        catch (JsonException exception)
        {
            Log.Warning($"no server list: {exception.Message}");
            return null;
        }
    }

    /// <summary>The list of a start that skips the intro.</summary>
    public static ServerList? ReadLocalFile() => File.Exists(LocalFile) ? Parse(File.ReadAllText(LocalFile)) : null;

    public ServerListDomain? GetDomain(string name) => Domains.Find(domain => domain.Name == name);

    public bool HasTag(ServerListTag tag) => Domains.Exists(domain => domain.Tag == tag);

    /// <summary>One of the servers that suit a new player best, another one each time.</summary>
    public ServerListDomain GetRecommendDomain()
    {
        var candidates = Domains.FindAll(static domain => domain.Tag == ServerListTag.Recommend);
        if (candidates.Count == 0)
            candidates = Domains.FindAll(static domain => domain.Tag == ServerListTag.New);
        if (candidates.Count == 0)
            candidates = Domains.FindAll(static domain => domain.Tag != ServerListTag.Restrict && domain.Status is not (ServerListStatus.Examination or ServerListStatus.Saturated));
        if (candidates.Count == 0)
            candidates = Domains;
        return candidates[UtilCode.GetRandom(0, candidates.Count)];
    }

    /// <summary>Every account has left the tutorial behind.</summary>
    public bool IsTutorialQuestComplete(string name) => true;

    public int GetServerListShuffleSeed()
    {
        var now = DeviceClock.Now;
        return now.Day + now.Hour + now.Minute + now.Second;
    }

    private void OrganizeDomainList()
    {
        isOrganized = true;
        m_domainDictionary = [];
        foreach (var domain in Domains)
            domain.Characters.Clear();
        foreach (var character in Characters)
            GetDomain(character.Domain)?.Characters.Add(character);

        var recommended = Domains.Where(static domain => domain.Tag == ServerListTag.Recommend)
            .Concat(Domains.Where(static domain => domain.Tag == ServerListTag.New))
            .Take(MaxRecommended)
            .ToList();
        if (recommended.Count > 0)
            m_domainDictionary.Add(BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.UI_SERVERLISTPOPUP_RECOMMEND), recommended);

        foreach (var domain in Domains)
        {
            if (!m_domainDictionary.TryGetValue(domain.GroupName, out var group))
                m_domainDictionary.Add(domain.GroupName, group = []);
            group.Add(domain);
        }

        var seed = GetServerListShuffleSeed() + 1;
        foreach (var group in m_domainDictionary.Values)
        {
            UtilCode.Shuffle(group, seed);
            group.Sort(static (a, b) => b.CharacterCount.CompareTo(a.CharacterCount));
        }
    }
}
