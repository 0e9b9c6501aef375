/// <summary>Orders by a number, and equal ones by a second; the largest come first unless it says otherwise.</summary>
public abstract class GuildComparer<T>(Func<T, long> key, Func<T, long>? second = null, bool smallestFirst = false) : IComparer<T>
{
    /// <summary>
    /// The second key is asked only on a tie and follows the same direction. Without one a tie
    /// gives 0, and List.Sort may then leave equal items in any order. Items reach the keys without
    /// a null check, so the list must hold no nulls.
    /// </summary>
    public int Compare(T? x, T? y)
    {
        var order = Order(key, x!, y!);
        return order == 0 && second is not null ? Order(second, x!, y!) : order;
    }

    /// <summary>
    /// Swapping the operands turns the order round: for 5 and 9, 9.CompareTo(5) is positive, so 5
    /// goes after 9. CompareTo also avoids the overflow that subtracting longs could cause.
    /// </summary>
    private int Order(Func<T, long> by, T x, T y) => smallestFirst ? by(x).CompareTo(by(y)) : by(y).CompareTo(by(x));
}

public sealed class GuildMemberComparer_Class() : GuildComparer<GuildMemberInformation>(static member => member.charIndex);

public sealed class GuildMemberComparer_Level() : GuildComparer<GuildMemberInformation>(static member => member.charLevel);

public sealed class GuildMemberComparer_BattlePoint() : GuildComparer<GuildMemberInformation>(static member => member.BattlePoint);

/// <summary>
/// Two members with 50 points this week are ordered by their totals, 900 before 300.
/// </summary>
public sealed class GuildMemberComparer_WeeklyPoint()
    : GuildComparer<GuildMemberInformation>(static member => member.weeklyDonationPoint, static member => member.totalDonationPoint);

public sealed class GuildMemberComparer_ActivePoint()
    : GuildComparer<GuildMemberInformation>(static member => member.weeklyActivityPoint, static member => member.totalActivityPoint);

public sealed class GuildMemberComparer_TotalPoint() : GuildComparer<GuildMemberInformation>(static member => member.totalDonationPoint);

/// <summary>
/// The latest logout comes first, as later times are larger numbers.
/// </summary>
public sealed class GuildMemberComparer_LoginTime() : GuildComparer<GuildMemberInformation>(static member => member.lastLogoutEpochTime);

public sealed class JoinReqUserComparer_JoinTime() : GuildComparer<GuildSupportInformation>(static applicant => applicant.reqTime);

public sealed class JoinReqUserComparer_Class() : GuildComparer<GuildSupportInformation>(static applicant => applicant.charIndex);

public sealed class JoinReqUserComparer_Level() : GuildComparer<GuildSupportInformation>(static applicant => applicant.charLevel);

public sealed class JoinReqUserComparer_BattlePoint() : GuildComparer<GuildSupportInformation>(static applicant => applicant.BattlePoint);

public sealed class JoinReqUserComparer_LoginTime() : GuildComparer<GuildSupportInformation>(static applicant => applicant.lastLogoutEpochTime);

/// <summary>
/// The earliest attendance comes first.
/// </summary>
public sealed class GuildAttendanceComparer() : GuildComparer<GuildAttendanceInfo>(static attendance => attendance.attendTime, smallestFirst: true);

/// <summary>
/// Rank 1 is the best, so the smallest number leads.
/// </summary>
public sealed class GuildRankingComparer() : GuildComparer<GuildRankScoreAdditional>(static guild => guild.rank, smallestFirst: true);

/// <summary>By the categories that a guild shares with those looked for; the most come first.</summary>
public sealed class GuildAdvertiseSearchResultComparer : IComparer<GuildInfo>
{
    /// <summary>
    /// Set it before sorting and leave it alone until the sort is done, since each comparison reads
    /// it again.
    /// </summary>
    public IEnumerable<E_GUILD_CATEGORY>? TargetGuildCategories { get; set; }

    /// <summary>
    /// A guild with three matches comes before one with a single match. The count depends on this
    /// instance's property, which a key handed to GuildComparer's constructor could not read.
    /// </summary>
    public int Compare(GuildInfo x, GuildInfo y) =>
        y.GetMatchingGuildCategoryCount(TargetGuildCategories).CompareTo(x.GetMatchingGuildCategoryCount(TargetGuildCategories));
}
