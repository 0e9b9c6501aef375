/// <summary>The character that the account plays. What it owns is 0 until its data is there.</summary>
public class CharacterInfo
{
    /// <summary>
    /// Stays -1 until a number is set. It is set apart from CharacterObjectData, so changing one
    /// does not change the other.
    /// </summary>
    public long CharacterNumber { get; set; } = -1;
    public CharacterObjectData? CharacterObjectData { get; set; }

    /// <summary>
    /// The amounts are read through to CharacterObjectData and not copied, so replacing that object
    /// changes them all at once.
    /// </summary>
    public long Honor => CharacterObjectData?.Honor ?? 0;
    public long CharacterCash => CharacterObjectData?.CharacterCash ?? 0;
    public long RelicPiece => CharacterObjectData?.RelicPiece ?? 0;
    public long GuildMark => CharacterObjectData?.GuildMark ?? 0;
    public long ArenaCoin => CharacterObjectData?.ArenaCoin ?? 0;
    public long Emerald => CharacterObjectData?.Emerald ?? 0;
    public long Sapphire => CharacterObjectData?.Sapphire ?? 0;
    public long SiegeWarPoint => CharacterObjectData?.SiegeWarPoint ?? 0;
    public int SiegeSpecialize => CharacterObjectData?.SiegeSpecialize ?? 0;

    /// <summary>
    /// The updates take the new amount, not a difference. Without a CharacterObjectData the
    /// assignment is skipped and not kept for later: after UpdateHonor(50) on a null object Honor
    /// still reads 0, and once an object is set it reads whatever that object holds.
    /// </summary>
    public void UpdateHonor(long honor) => CharacterObjectData?.Honor = honor;
    public void UpdateCharacterCash(long cash) => CharacterObjectData?.CharacterCash = cash;
    public void UpdateRelicPiece(long relicPiece) => CharacterObjectData?.RelicPiece = relicPiece;
    public void UpdateGuildMark(long guildMark) => CharacterObjectData?.GuildMark = guildMark;
    public void UpdateArenaCoin(long arenaCoin) => CharacterObjectData?.ArenaCoin = arenaCoin;
    public void UpdateEmerald(long emerald) => CharacterObjectData?.Emerald = emerald;
    public void UpdateSapphire(long sapphire) => CharacterObjectData?.Sapphire = sapphire;
    public void UdpateSiegeWarPoint(long siegeWarPoint) => CharacterObjectData?.SiegeWarPoint = siegeWarPoint;
    public void UpdateSiegeSpecialize(int siegeSpecialize) => CharacterObjectData?.SiegeSpecialize = siegeSpecialize;
    /// <summary>
    /// Has no getter beside it here; the league is read from ArenaColosseumLeague on the object
    /// itself.
    /// </summary>
    public void UpdateColosseumLeague(uint leagueIndex) => CharacterObjectData?.ArenaColosseumLeague = leagueIndex;
}

/// <summary>The character screen; it only shows whether it is locked.</summary>
public sealed class CharacterMenuIndicatorInformation() : IndicatorInformation(IndicatorTarget.CharacterInfo, E_CONTENT_TYPE.CHARACTER);
