/// <summary>A title that the character has.</summary>
public partial struct CharTitleEntry : ISerializer<CharTitleEntry>
{
    public int titleIdx;

    /// <summary>0 if it stays for good.</summary>
    public uint expireAt;
}

public sealed class CS_CharTitleList() : Packet(CSID.CS_CharTitleList);

/// <summary>All titles, unasked. Several messages may make up the list.</summary>
public sealed partial class SC_CharTitleList() : Packet(CSID.SC_CharTitleList)
{
    public bool isLast;
    public byte nEntries;
    [Count(nameof(nEntries))] public CharTitleEntry[] entries = [];
}

public sealed partial class SC_CharTitleAcquire() : Packet(CSID.SC_CharTitleAcquire)
{
    public CharTitleEntry newTitle;
}

/// <summary>Puts a title on, or with 0 takes it off.</summary>
public sealed partial class CS_CharTitleChange() : Packet(CSID.CS_CharTitleChange)
{
    public int titleIndex;
}

/// <summary>The title that a character wears now: the player's own, or another in sight.</summary>
public sealed partial class SC_CharTitleChange() : Packet(CSID.SC_CharTitleChange)
{
    public long charNo;
    public int currTitleIndex;
}
