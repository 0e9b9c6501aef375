namespace Server;

/// <summary>The titles that a character owns.</summary>
internal sealed class TitleBook
{
    /// <summary>By the title's row: when it ends, in seconds since 1970; 0 if it stays.</summary>
    public Dictionary<int, int> Owned { get; } = [];

    /// <summary>0 for none.</summary>
    public int Worn { get; set; }
}

/// <summary>Gives titles, and lets characters wear one of theirs. A reward's amount is 1 for a title that stays, else the days that it lasts.</summary>
internal sealed class Titles : Feature
{
    private const int MostEntries = byte.MaxValue;

    protected override void Register()
    {
        On<CS_CharTitleChange>((player, request) => Wear(player.Character, request.titleIndex));
        WhenInGame(SendAll, order: -1);
        When<TitleEnds>(End);
        Gives(E_REWARD_TYPE.CHARACTER_TITLE, (receipt, reward) =>
        {
            Give(receipt.Character, (int)reward.refIndex, reward.amount > 1 ? TimeSpan.FromDays(reward.amount) : null);
            receipt.Others.Add(reward);
        });
        Fills((Character character, ref PlayerActorInfo info) => info.currTitleIdx = character.State<TitleBook>().Worn);
        Fills((Character character, ref Loadout loadout) => Tables.Find<CharacterTitleData>(character.State<TitleBook>().Worn)?.AddStats(loadout.Status));
        Cheat(E_CHEAT_TYPE.CHARACTER_TITLE, GiveAll);
    }

    /// <param name="time">How long it stays; null for good. What is left of an earlier one is not cut short.</param>
    public void Give(Character character, int index, TimeSpan? time = null)
    {
        if (Tables.Find<CharacterTitleData>(index) is not { } title || !IsFor(character, title))
            return;

        var owned = character.State<TitleBook>().Owned;
        var end = time is { } limit ? ServerClock.ToEpoch(Clock.Now + limit) : 0;
        if (owned.TryGetValue(index, out var earlier) && earlier is 0)
            end = 0;
        else if (end != 0)
            end = Math.Max(end, earlier);
        owned[index] = end;
        if (end != 0)
            World.At(DateTime.UnixEpoch.AddSeconds(end), new TitleEnds(character.Number, index));
        World.PlayerOf(character)?.Send(new SC_CharTitleAcquire { newTitle = EntryOf(index, end) });
    }

    private static bool IsFor(Character character, CharacterTitleData title) => title.Realm == 0 || title.Realm == (int)character.Realm;

    private static CharTitleEntry EntryOf(int index, int end) => new() { titleIdx = index, expireAt = (uint)end };

    /// <summary>The reply has no result: a refusal tells the title that is still worn.</summary>
    private void Wear(Character character, int index)
    {
        var book = character.State<TitleBook>();
        var isOwned = book.Owned.TryGetValue(index, out var end) && (end == 0 || end > Clock.Epoch) && Tables.Find<CharacterTitleData>(index) is not null;
        var player = World.PlayerOf(character);
        if (index != 0 && !isOwned)
        {
            player?.Send(Describe(character));
            return;
        }

        book.Worn = index;
        if (player is null)
            return;

        World.Get<Equipment>().Refresh(player);
        player.Send(Describe(character));
        player.Actor?.Host.Broadcast(Describe(character), except: player.Actor);
    }

    private static SC_CharTitleChange Describe(Character character) => new() { charNo = character.Number, currTitleIndex = character.State<TitleBook>().Worn };

    private void SendAll(Player player)
    {
        var parts = player.Character.State<TitleBook>().Owned.Select(title => EntryOf(title.Key, title.Value)).Chunk(MostEntries).DefaultIfEmpty([]).ToList();
        foreach (var (i, entries) in parts.Index())
            player.Send(new SC_CharTitleList { isLast = i == parts.Count - 1, nEntries = (byte)entries.Length, entries = entries });

        // Its own record does not tell the client before it stands in a field.
        player.Send(Describe(player.Character));
    }

    private void End(TitleEnds ending)
    {
        if (World.Accounts.FindCharacter(ending.Character) is not { } character)
            return;

        // It may last longer by now.
        var book = character.State<TitleBook>();
        if (!book.Owned.TryGetValue(ending.Index, out var end) || end == 0 || end > Clock.Epoch)
            return;

        book.Owned.Remove(ending.Index);
        if (book.Worn == ending.Index)
            Wear(character, 0);
    }

    private bool GiveAll(Player player, string[] arguments)
    {
        foreach (var title in Tables.Rows<CharacterTitleData>())
            Give(player.Character, title.index);
        return true;
    }

    private sealed record TitleEnds(long Character, int Index);
}
