public partial class CharacterObjectData
{
    /// <summary>
    /// CharacterManager.OnUpdateUserNumber writes the same number to every character in its list.
    /// </summary>
    public long UserNumber { get; set; }
    /// <summary>
    /// Changing it does not move the data in CharacterManager's list, which is looked up by this
    /// number.
    /// </summary>
    public long CharacterNumber { get; set; }
    public string CharacterNick { get; set; } = "";

    public long Honor { get; set; }
    public long CharacterCash { get; set; }
    public long RelicPiece { get; set; }
    public long GuildMark { get; set; }
    public long ArenaCoin { get; set; }
    public long Emerald { get; set; }
    public long Sapphire { get; set; }
    public long SiegeWarPoint { get; set; }
    public int SiegeSpecialize { get; set; }

    /// <summary>0 for none.</summary>
    public uint ArenaPvpLeague { get; set; }
    public uint ArenaColosseumLeague { get; set; }
}
