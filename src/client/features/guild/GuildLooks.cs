using System.Globalization;
using Engine;

/// <summary>How the guild's boards write what several of them show.</summary>
public static class GuildLooks
{
    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    public static string Level(int level) => FormattableString.Invariant($"Lv{level}");

    public static string Count(int count, int max) => $"{count}/{max}{TextEnum.GUILD_HARD_01.Text()}";

    /// <summary>The rank with its colour, or that there is none.</summary>
    public static void ShowRank(int rank, Label rankText, SceneObject noRank, SceneObject topRank)
    {
        rankText.Text = GuildManager.GetRankColor(rank);
        rankText.ShowIf(rank != 0);
        noRank.ShowIf(rank == 0);
        GuildManager.GuildTopRank(rank, topRank);
    }

    /// <summary>How far the guild is in its level.</summary>
    public static void ShowExperience(int level, long experience, long experienceMax, UI_Gauge gauge, Label text)
    {
        experience = Math.Min(experience, experienceMax);
        var begin = GuildLevelDataTable.instance.GetMaxExpByPreLevel(level);
        var (done, whole) = (Math.Max(experience - begin, 0), Math.Max(experienceMax - begin, 1));
        (gauge.MaxValue, gauge.CurValue) = (whole, done);
        gauge.UpdateView();
        text.Text = FormattableString.Invariant($"{Math.Round(100f * done / whole)}%({done}/{whole})");
    }

    public static void ShowFormerName(string formerName, string name, SceneObject container, Label text)
    {
        container.Active = !string.IsNullOrEmpty(formerName);
        text.Text = TextEnum.GuildSearchInformation_17004201.Text(formerName ?? "", name);
    }

    public static void ShowClass(int charIndex, Image image)
    {
        if (CharacterDataTable.instance.GetItemFromPool(charIndex) is { } row)
            image.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.IconClassEmblem + "_InGame");
    }

    /// <summary>The next time that it is this hour.</summary>
    /// <param name="hourKey">Of the common configuration.</param>
    public static DateTime NextDay(string hourKey)
    {
        var next = Now.Date.AddHours(Config(hourKey));
        return next > Now ? next : next.AddDays(1);
    }

    /// <summary>The next time that it is this day of the week, Sunday being 0, and this hour.</summary>
    public static DateTime NextWeek(string dayKey, string hourKey)
    {
        var next = Now.Date.AddDays(Config(dayKey) - (int)Now.DayOfWeek).AddHours(Config(hourKey));
        while (next <= Now)
            next = next.AddDays(7);
        return next;
    }

    public static string TimeLeft(DateTime target)
    {
        var span = target - Now;
        var time = span.ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);
        return $"{TextEnum.GuildInformation_20067.Text()} {(span.Days > 0 ? TextEnum.RANKING_REMAIN_DAY_FORMAT.Text(span.Days, time) : time)}";
    }

    private static int Config(string key) => CommonConfigDataTable.instance.FindIntValue(key, 0);
}
