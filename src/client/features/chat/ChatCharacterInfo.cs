/// <summary>Whom a whisper conversation is with, or whom a link leads to. It serializes as the whisper list file keeps it.</summary>
public struct ChatCharacterInfo : ISerializer<ChatCharacterInfo>
{
    public long charNo;
    public long userNo;
    public string charNick;
    public E_REALM realm;
    public uint charIndex;
    public int charLv;
    public long guildNo;
    public uint ArenaColosseumLeagueIndex;
    public uint ArenaPvpLeagueIndex;
    public E_TIER_ICON_SHOW_TYPE TierIconShowType;

    /// <summary>The conversation's last activity, as <see cref="DateTime.ToBinary"/> gives it.</summary>
    public long time;
    public int charAtk;
    public int charDef;

    /// <summary>
    /// Fills all fields but time, which stays 0 until somebody sets it.
    /// </summary>
    public static ChatCharacterInfo Create(CharacterInfoSummary summary) => new()
    {
        charNo = summary.charNo,
        userNo = summary.userNo,
        charNick = summary.charNick,
        realm = summary.realm,
        charIndex = summary.charIndex,
        charLv = summary.charLv,
        guildNo = summary.guildNo,
        ArenaColosseumLeagueIndex = summary.arenaColosseumLeagueIndex,
        ArenaPvpLeagueIndex = summary.arenaPvpLeagueIndex,
        TierIconShowType = summary.tierIconShowType,
        charAtk = summary.charAtk,
        charDef = summary.charDef,
    };

    /// <summary>
    /// A sender brings no class index, level, guild, attack or defence, so these stay 0, as does
    /// time. Readers have to take such a 0 as unknown: the character popup, for one, offers a guild
    /// request only from guildNo 1 up.
    /// </summary>
    public static ChatCharacterInfo Create(ChatSender sender) => new()
    {
        charNo = sender.charNo,
        userNo = sender.userNo,
        charNick = sender.charNick,
        realm = sender.realm,
        ArenaColosseumLeagueIndex = sender.arenaColosseumLeagueIndex,
        ArenaPvpLeagueIndex = sender.arenaPvpLeagueIndex,
        TierIconShowType = sender.tierIconShowType,
    };

    /// <summary>
    /// Reads and writes with the same calls, so their order is the file format. Attack and defence
    /// are left out and do not come back from a file.
    /// </summary>
    public void Serialize(Serializer se)
    {
        // The stored files have it twice.
        se.Serialize(ref charNo);
        // On reading, this second value overwrites the first. Without it all later fields would be
        // read from the wrong place.
        se.Serialize(ref charNo);
        se.Serialize(ref userNo);
        se.Serialize(ref charNick);
        PackHelper.Serialize(se, ref realm);
        se.Serialize(ref charIndex);
        se.Serialize(ref charLv);
        se.Serialize(ref guildNo);
        se.Serialize(ref ArenaColosseumLeagueIndex);
        // Stands between the two league indices, unlike in the declaration; moving it would make
        // stored files unreadable.
        se.Serialize(ref time);
        se.Serialize(ref ArenaPvpLeagueIndex);
        PackHelper.Serialize(se, ref TierIconShowType);
    }
}

/// <summary>The player behind a party's line.</summary>
public sealed record ChatPartyCharacterInfo(string nick, long userNo, long charNo, int lv, int atk, int def, E_REALM realm, uint arenaColosseumLeagueIndex)
{
    /// <summary>
    /// Name, numbers and level come from the nested player, the rest from the notice itself. The
    /// arguments go by position, and userNo and charNo are both long, so swapping them would still
    /// compile.
    /// </summary>
    public static ChatPartyCharacterInfo Create(SC_PartyPlayJoinRequestNotify notice) => new(
        notice.player.charNick, notice.player.userNo, notice.player.charNo, notice.player.charLv, notice.playerAtk, notice.playerDef, notice.realm, notice.arenaColosseumLeagueIndex);

    public static ChatPartyCharacterInfo Create(SC_PartyPlayRecruitNotice notice) =>
        new(notice.charNick, notice.userNo, notice.charNo, notice.charLv, notice.charAtk, notice.charDef, notice.realm, notice.arenaColosseumLeagueIndex);
}
