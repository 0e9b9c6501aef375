namespace Server;

/// <summary>What somebody gets for a fight as it stands.</summary>
/// <param name="Deeds">Count for his missions and achievements with it.</param>
internal sealed record Prize(Reward[] Rewards, params CONTENTS_ACTION[] Deeds)
{
    /// <summary>How long he counts as there: without end, unless he has lost the connection.</summary>
    public DateTime StaysUntil { get; init; } = DateTime.MaxValue;

    /// <summary>Of its mail.</summary>
    public TextEnum Text { get; init; } = TextEnum.Mail_Prize;
}

/// <summary>By fight and character, the prizes that are not paid yet.</summary>
internal sealed class OpenPrizes : Dictionary<string, Dictionary<long, Prize>>;

/// <summary>
/// A contest keeps here what each of its fighters would get if it ended now, and takes it back when it pays him itself. What is left
/// when its time is over comes by mail: to who had just lost the connection, and to all if the server has died in the middle.
/// </summary>
internal sealed class Prizes : Feature
{
    /// <summary>Until then a contest that ends at its time has paid.</summary>
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(30);

    /// <summary>Who is being paid though he is not there; 0 for nobody.</summary>
    private long away;

    private OpenPrizes Open => World.State<OpenPrizes>();

    protected override void Register() => When<PrizesDue>(due =>
    {
        if (!Open.Remove(due.Fight, out var prizes))
            return;
        foreach (var (number, prize) in prizes)
        {
            if (prize.StaysUntil >= due.Ends && World.Accounts.FindCharacter(number) is { } character)
                Mail(character, prize);
        }
    });

    /// <summary>Awards are mailed to him, as he would not see where they come from.</summary>
    public bool IsAway(Character character) => character.Number == away || World.PlayerOf(character) is null && !Residents.Includes(World, character);

    /// <summary>He has lost the connection, and may be in the game again, but not in that fight.</summary>
    public void PayAway(Character character, Action pay)
    {
        away = character.Number;
        try
        {
            pay();
        }
        finally
        {
            away = 0;
        }
    }

    /// <summary>Instead of what was kept for him before.</summary>
    /// <param name="fight">Its kind and time. A character has one prize in it, wherever he fights.</param>
    /// <param name="ends">When it is over at the latest. What comes after that is paid already.</param>
    public void Keep(string fight, DateTime ends, Character character, Prize prize)
    {
        if (ServerClock.ToEpoch(ends + Farewell) <= Clock.Epoch)
            return;
        if (!Open.TryGetValue(fight, out var prizes))
        {
            Open.Add(fight, prizes = []);
            World.At(ends + Farewell, new PrizesDue(fight, ends));
        }
        prizes[character.Number] = prize;
    }

    /// <summary>He is paid now, or gets nothing.</summary>
    public void Drop(string fight, Character character) => Open.GetValueOrDefault(fight)?.Remove(character.Number);

    /// <summary>The fight is over, and he is not there. False when there is nothing for him.</summary>
    public bool Send(string fight, Character character)
    {
        if (!Open.TryGetValue(fight, out var prizes) || !prizes.Remove(character.Number, out var prize) || prize.StaysUntil < Clock.Now)
            return false;
        Mail(character, prize);
        return true;
    }

    private void Mail(Character character, Prize prize)
    {
        World.Get<Mails>().SendOwn(character, MailText.Of(prize.Text), prize.Rewards);
        World.TryPart(() =>
        {
            foreach (var deed in prize.Deeds)
                World.Raise(new Acted(character, deed));
        });
    }

    private sealed record PrizesDue(string Fight, DateTime Ends);
}
