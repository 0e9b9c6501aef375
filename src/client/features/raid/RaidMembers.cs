using Engine;

/// <summary>What a member has done in a raid, and his place in it.</summary>
public sealed class RaidRankingInformation
{
    public long AttackDamageAmount { get; set; }
    public long AttackedDamageAmount { get; set; }
    public long HealAmount { get; set; }
    public int DeathCount { get; set; }
    public long Score { get; set; }

    /// <summary>In the guild's dungeon: the points that it has brought the guild.</summary>
    public long Contribution { get; set; }

    /// <summary>There: what a quick victory and never having fallen have added to the score.</summary>
    public int Bonus { get; set; }

    /// <summary>From 0; -1 before the first scores.</summary>
    public int Ranking { get; set; } = -1;

    /// <summary>Of the party's score, from 0 to 1.</summary>
    public float ScoreRatio { get; set; }
}

public sealed class PartyRaidMemberInformation
{
    /// <summary>Of a bot, its actor id.</summary>
    public long CharacterNumber { get; init; }
    public int CharacterTableIndex { get; init; }
    public string CharacterName { get; init; } = "";

    /// <summary>He came with a support ticket.</summary>
    public bool IsSupport { get; init; }

    public RaidRankingInformation RaidRankingInfo { get; } = new();

    public bool IsPlayer => CharacterNumber == CharacterManager.instance.SelectedCharacterNumber.Value;
}

/// <summary>Everybody who was seen in a run. Equal scores share the better place, and the next one is left out.</summary>
public sealed class RaidMembers
{
    private const string UnknownName = "-";

    private readonly Dictionary<long, PartyRaidMemberInformation> m_Members = [];

    /// <summary>The best first.</summary>
    public List<PartyRaidMemberInformation> Ranked => [.. m_Members.Values.OrderByDescending(static member => member.RaidRankingInfo.Score)];

    public PartyRaidMemberInformation? Get(long characterNumber) => m_Members.GetValueOrDefault(characterNumber);

    public void Clear() => m_Members.Clear();

    /// <summary>Adds who is new. Who comes back into a run hears of the scores before anybody stands there, himself included.</summary>
    public void Add(long characterNumber, bool isSupport)
    {
        if (Get(characterNumber) is { CharacterName: not UnknownName })
            return;

        var (name, row) = Identify(characterNumber);
        Add(new() { CharacterNumber = characterNumber, CharacterName = name, CharacterTableIndex = row, IsSupport = isSupport });
    }

    private static (string Name, int Row) Identify(long number)
    {
        var squads = PartyManager.instance;
        if (squads.GetSquadMemberCharacter(number) is var character && character.Exists())
            return (character.CharacterData.CharacterNick, character.CharacterData.CharacterTableIndex);
        if (number <= uint.MaxValue && squads.GetSquad((uint)number)?.GetPartyBot((uint)number) is var bot && bot.Exists())
            return (bot.Name, bot.BotData.Record.AppearanceCharacterIndex);
        return (UnknownName, CharacterManager.instance.SelectedCharacterIndex.Value);
    }

    public void Add(PartyRaidMemberInformation member) => m_Members[member.CharacterNumber] = member;

    /// <summary>To be called when scores have changed. Who has left keeps his score, and counts with the others.</summary>
    public void Rank()
    {
        var members = m_Members.Values.Select(static member => member.RaidRankingInfo).ToList();
        var (sum, scores) = (members.Sum(static member => member.Score), members.Select(static member => member.Score).OrderDescending().ToList());
        foreach (var member in members)
        {
            member.ScoreRatio = sum > 0 ? member.Score / (float)sum : 0;
            member.Ranking = sum > 0 ? scores.IndexOf(member.Score) : members.Count - 1;
        }
    }
}
