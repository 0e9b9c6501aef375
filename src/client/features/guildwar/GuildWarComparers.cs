// Orders of rankings, of the guild's members and of the fighters of a battle.

public sealed class GuildWarRankingComparer() : GuildComparer<GuildWarSeasonBundleRankInfo>(static entry => entry.rank, smallestFirst: true);

/// <summary>Of equal ranks, the one with more wins comes first.</summary>
public sealed class GuildWarHallOfFameBoardComparer() : GuildComparer<GuildWarSeasonBundleRankInfo>(static entry => -entry.rank, static entry => entry.win + entry.winByDefault);

public sealed class GuildWarMemberComparer_Battle() : GuildComparer<GuildMemberInformation>(static member => member.BattlePoint);

public abstract class GuildWarRecordComparer(Func<GuildWarPersonalRecord, long> key)
    : GuildComparer<GuildMemberInformation>(member => key(UserDataStorage.GuildWarInfo.Value.GetPersonalRecord(member.charNo)));

public sealed class GuildWarMemberComparer_Join() : GuildWarRecordComparer(static record => record.PlayCount);

public sealed class GuildWarMemberComparer_Win() : GuildWarRecordComparer(static record => record.win);

public sealed class GuildWarMemberComparer_Lose() : GuildWarRecordComparer(static record => record.lose);

/// <summary>By kills, then by everything else that a fighter does.</summary>
public sealed class GuildWarMemberComparer : IComparer<GuildWarPlayerStat>
{
    public static GuildWarMemberComparer Instance { get; } = new();

    public int Compare(GuildWarPlayerStat x, GuildWarPlayerStat y) => KeyOf(y).CompareTo(KeyOf(x));

    private static (short, long, short, short, long) KeyOf(in GuildWarPlayerStat stat) => (stat.killCount, stat.sumOfDamage, stat.assistCount, stat.supportCount, stat.sumOfHeal);
}
