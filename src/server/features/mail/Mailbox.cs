namespace Server;

/// <summary>The rewards that found no room in a character's bags.</summary>
internal sealed class Mailbox
{
    public List<Letter> Letters { get; } = [];
}

/// <param name="Sent">In seconds since 1970.</param>
internal sealed record Letter(Reward Reward, E_REWARD_WHY Why, int Sent);
