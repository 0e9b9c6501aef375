/// <summary>
/// Turns guild categories into display text and counts how many match a search. The overloads for a
/// guild and for a join request hand their array to the one that takes a sequence, where null gives
/// an empty string and two categories give "A / B".
/// </summary>
public static class GuildInfoExtensions
{
    private const string CategorySeparator = " / ";

    public static string GetGuildCategoryString(this in GuildInfo guild) => GetGuildCategoryString(guild.categoryArr);

    public static string GetGuildCategoryString(IEnumerable<E_GUILD_CATEGORY>? categories) =>
        string.Join(CategorySeparator, (categories ?? []).Select(GuildCategoryDataTable.instance.GetCategoryName));

    /// <summary>How many of the guild's categories are among those looked for.</summary>
    public static int GetMatchingGuildCategoryCount(this in GuildInfo guild, IEnumerable<E_GUILD_CATEGORY>? targetCategories) =>
        targetCategories is null ? 0 : guild.categoryArr?.Count(targetCategories.Contains) ?? 0;
}

public static class GuildJoinReqInfoExtensions
{
    public static string GetGuildCategoryString(this in GuildJoinReqInfo request) => GuildInfoExtensions.GetGuildCategoryString(request.categoryArr);
}
