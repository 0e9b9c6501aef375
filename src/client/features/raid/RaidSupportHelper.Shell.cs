public static partial class RaidSupportHelper
{
    /// <summary>
    /// Returns NORMAL for whatever mode, map or chat flag is passed, without reading a ticket
    /// count.
    /// </summary>
    public static IndunJoinType GetIndunJoinType(E_INDUN_ENTRY_MODE entryMode, int mapIndex, bool isChatSupport) => IndunJoinType.NORMAL;

    public static IndunJoinType GetIndunJoinType(E_MATCH_TYPE matchType, int mapIndex, bool isChatSupport) => IndunJoinType.NORMAL;

    public static bool HasGenocideTicket(int mapIndex) => false;
}
