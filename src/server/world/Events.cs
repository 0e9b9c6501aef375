namespace Server;

/// <summary>The computer has slept so long, and nobody could play.</summary>
internal sealed record StoodStill(TimeSpan Time);

/// <summary>Time to give it what a new character starts with.</summary>
internal sealed record CharacterCreated(Character Character);

/// <summary>Whoever keeps the character in memory takes this one, which has the new name.</summary>
internal sealed record CharacterRenamed(Character Character);

/// <summary>The player wants to delete the character. Whoever needs it says why he may not.</summary>
internal sealed record CharacterRemoving(Character Character)
{
    public E_RESULT? Refusal { get; set; }
}

/// <summary>It goes for good with the end of this transaction.</summary>
internal sealed record CharacterDeleted(Character Character);

/// <summary>The selection is about to be told of the character: time to send what it needs to show it.</summary>
internal sealed record CharacterListing(Player Player, Character Character);

/// <summary>The character comes into the game: time to send what the client must know of it. Its first field follows.</summary>
internal sealed record CharacterSelected(Player Player);

/// <summary>A lost connection is taken up again, with the character in the game: time to send what may have been missed.</summary>
internal sealed record Reconnected(Player Player);

/// <summary>The character leaves the game, for the selection or with its connection.</summary>
internal sealed record CharacterLeaving(Player Player);

/// <summary>He was matched, and has cancelled before he came: whoever keeps a place for him gives it to another.</summary>
/// <param name="JoinKey">Of the place.</param>
internal sealed record MatchDeclined(Character Character, long JoinKey);

/// <summary>It has no players yet.</summary>
internal sealed record HostOpened(MapHost Host);

/// <summary>The client is about to be told to load the map.</summary>
internal sealed record HostInvited(Player Player, MapHost Host);

/// <summary>The client has loaded the map, and its character stands on the host.</summary>
internal sealed record HostEntered(PlayerActor Actor);

/// <summary>The actor is no longer among those of its host.</summary>
internal sealed record HostLeft(PlayerActor Actor);

/// <summary>The player's line broke while his client loaded the map. The actor has never stood on the host, and may still come.</summary>
internal sealed record LostOnTheWay(PlayerActor Actor);

/// <summary>Its client has reported an area or a zone that it has walked into.</summary>
internal sealed record RegionEntered(PlayerActor Actor);

/// <summary>Once, however many days have passed.</summary>
internal sealed record DayBegan;

internal sealed record WeekBegan;

internal sealed record HourBegan;

/// <summary>Something that a character did, for quests, missions and achievements to count.</summary>
/// <param name="Subject">To what it was done; each kind says what the number is.</param>
internal sealed record Deed(Character Character, DeedKind Kind, int Subject, long Count = 1)
{
    /// <summary>Of a kill.</summary>
    public Monster? Victim { get; init; }
}

internal enum DeedKind
{
    /// <summary>The subject is the monster's row.</summary>
    Killed,

    /// <summary>The subject is the <see cref="CurrencyType"/>.</summary>
    Earned,

    /// <inheritdoc cref="Earned"/>
    Spent,

    /// <summary>The subject is the level; each one on the way counts.</summary>
    ReachedLevel,

    /// <summary>The subject is the item's row.</summary>
    GotItem,

    /// <inheritdoc cref="GotItem"/>
    UsedItem,

    /// <inheritdoc cref="GotItem"/>
    SoldItem,

    /// <summary>The subject is the map.</summary>
    Entered,

    /// <summary>The subject is the harvest's row.</summary>
    Gathered,

    /// <summary>The subject is the interactable object's row.</summary>
    Interacted,

    /// <summary>Without a subject.</summary>
    GainedExperience,

    /// <summary>The subject is the dungeon's map.</summary>
    ClearedDungeon,
}
