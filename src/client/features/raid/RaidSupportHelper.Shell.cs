public static partial class RaidSupportHelper
{
    public static IndunJoinType GetIndunJoinType(E_INDUN_ENTRY_MODE entryMode, int mapIndex, bool isChatSupport) => IndunJoinType.NORMAL;
}
