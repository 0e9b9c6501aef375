[Flags]
public enum CreateOptions
{
    None = 0,

    /// <summary>The effect follows the node at which it was made.</summary>
    Link = 1,

    /// <summary>Its delay and playback follow the owner's animation speed.</summary>
    LinkAnimation = 2,

    /// <summary>Shown whatever the player's effect quality is.</summary>
    IgnoreConfig = 4,

    /// <summary>Shown however long its template took to load.</summary>
    EnsureCreation = 8,
    NotUsingPool = 16,

    /// <summary>The caller gets an <see cref="EffectObjectRequest"/> with which to end it.</summary>
    CreateRequest = 32,

    /// <summary>It outlives its owner's death.</summary>
    Persistent = 64,
}

/// <summary>How important an effect is: the higher, the lower the effect quality at which it is still shown.</summary>
public enum EffectDisplayLevels
{
    /// <summary>As its table row says.</summary>
    None = -1,
    Low = 0,
    Medium = 1,
    High = 2,
    VeryHigh = 3,
}

public enum LivingObjectDisplayFlags
{
    Player = 0,
    NetPlayer = 1,
    Monster = 2,
}

/// <summary>The first row of each effect quality in the display matrix.</summary>
public enum DisplayLevelOffsetFlags
{
    VeryHigh = 0,
    High = 3,
    Midium = 6,
    Low = 9,
}

public enum EffectLinkTypes
{
    Link = 0,
    Unlink = 1,
}

public enum EffectRaiseTypes
{
    Normal = 0,
    AttackProcess = 1,
    NormalSyncByOwner = 2,
}

public enum EffectPlayerTypes
{
    WildCard = 0,
    NetPlayer = 1,
    BotPlayer = 2,
}

public enum EffectType
{
    /// <summary>Taken back after its length.</summary>
    Once = 0,

    /// <summary>Runs until a caller removes it.</summary>
    Loop = 1,
}
