/*
 * Turns ranks, amounts, epoch times and roles into the texts and sprites that screens show, and
 * checks the length of what the player types. The time texts share LargestUnit, whose unit number
 * picks the wording, and the sprite choosers share GetSprite, where an empty name gives no
 * picture. The preference keys all grow from GetPrefKeyByDevelop, which reads the current realm
 * and guild name, so reading and resetting them only works while that name is still set.
 */
using System.Globalization;
using Engine;
using static SystemDefine.SpecialSpriteNames;

/// <summary>Texts, pictures, limits of input and preferences that the guild's screens share.</summary>
public sealed partial class GuildManager
{
    /// <summary>No amount is shown beyond it.</summary>
    public const long MAX_GUILD_VALUE = 100000000000;

    /// <summary>
    /// One below MAX_GUILD_VALUE, with a plus sign; change the two together.
    /// </summary>
    private const string MaxGuildValueText = "99,999,999,999+";

    /// <summary>
    /// Indexed by rank minus 1. The length also decides how many ranks are coloured, while
    /// GuildTopRank has its own limit of 3.
    /// </summary>
    private static readonly string[] RankColors = ["#FFFF78", "#96E6FF", "#DC823C"];

    /// <summary>
    /// Both bounds are allowed. A null name would throw.
    /// </summary>
    public static bool CheckGuildNameLength(string guildName) => guildName.Length is >= (int)E_GUILD.NAME_MIN_LEN and <= (int)E_GUILD.NAME_LEN;

    /// <summary>
    /// The limit itself is excluded: 149 characters pass and 150 do not.
    /// </summary>
    public static bool CheckGuildIntroLength(string intro) => intro.Length < 150;

    public static bool CheckSearchTextLength(string searchText) => searchText.Length is >= 2 and <= 9;

    public static string LastLoginTimeText(int epochLoginTime)
    {
        // Time passed since the login. A login time ahead of the server's clock comes out as "00"
        // minutes.
        var (number, unit) = LargestUnit(Now - UtilCode.EpochToDateTime(epochLoginTime));
        // The order must match LargestUnit: days, hours, minutes. 3 days and 5 hours give "3" with
        // the first text; 5 hours and 20 minutes give "05" with the second.
        return number + ((TextEnum[])[TextEnum.PLAZA_MSG_18, TextEnum.PLAZA_MSG_17, TextEnum.PLAZA_MSG_16])[unit].Text();
    }

    /// <summary>In seconds; negative once it is past.</summary>
    public static double ExpireTimeSpan(int epochExpireTime) => (UtilCode.EpochToDateTime(epochExpireTime) - Now).TotalSeconds;

    public static string ExpireTimeText(int epochExpireTime)
    {
        // Subtracted the other way round from the login text, as this is time still to come. Once
        // expired it stays at "00" minutes.
        var (number, unit) = LargestUnit(UtilCode.EpochToDateTime(epochExpireTime) - Now);
        return ((TextEnum[])[TextEnum.Guild_DaysLeft, TextEnum.Guild_HoursLeft, TextEnum.Guild_MinutesLeft])[unit].Text(number);
    }

    /// <param name="add">Also the time of day.</param>
    public static string ConvertToTimeText(int nTIme, bool add) =>
        UtilCode.EpochToDateTime(nTIme).ToString(add ? "yyyy.MM.dd HH:mm" : "yyyy.MM.dd", CultureInfo.InvariantCulture);

    public static string ConvertToTimeTextByMinute(int nTIme) => UtilCode.EpochToDateTime(nTIme).ToString("HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Counts down to a moment of the real-time clock; the button works when it is past.</summary>
    public static void UpdateRemainTime(float remainTime, SceneObject? goLimit, Label? textLimit, Button? btnLimit)
    {
        // remainTime is a moment on the real-time clock, not a duration; the time left is worked
        // out here at each call.
        var remain = remainTime - (float)Clock.RealTime;
        // Exactly 0 still counts as waiting: the text reads 00:00 and the button stays off until
        // the value is negative.
        var isWaiting = remain >= 0;
        if (goLimit.Exists())
            goLimit.ShowIf(isWaiting);
        if (btnLimit.Exists())
            btnLimit.Interactable = !isWaiting;
        // Once the time is past, the last text is left standing. The cast comes before the
        // division, so 125.7 gives 02:05. Hours are not split off: 3725 gives 62:05.
        if (isWaiting && textLimit.Exists())
            textLimit.Text = FormattableString.Invariant($"{(int)remain / 60:00}:{(int)remain % 60:00}");
    }

    /// <summary>
    /// 99,999,999,999 is still written in full; from 100,000,000,000 on the fixed text appears.
    /// </summary>
    public static string GuildMaxValueCheckString(long num) => num < MAX_GUILD_VALUE ? UtilCode.UnitPoint(num) : MaxGuildValueText;

    /// <summary>With its colour, which only the first three have.</summary>
    public static string GetRankColor(int rank)
    {
        var text = $"{rank}{TextEnum.GUILD_HARD_17.Text()}";
        // The range check guards the index: rank 2 takes the second colour, while 0 or 4 gets
        // plain text.
        return rank >= 1 && rank <= RankColors.Length ? $"<color={RankColors[rank - 1]}>{text}</color>" : text;
    }

    public static void GuildTopRank(int rank, SceneObject topRank) => topRank.ShowIf(rank is >= 1 and <= 3);

    public static Sprite? GetRealmSprite(E_REALM realm) => GetSprite(realm switch
    {
        E_REALM.TARSK => RealmTarskIcon,
        E_REALM.HOLLIN => RealmHollinIcon,
        _ => "",
    });

    /// <summary>
    /// False means sub-master, not an ordinary member, so ask only for someone who holds one of the
    /// two roles.
    /// </summary>
    public static Sprite? GetMasterSprite(bool isMaster) => GetMamberTypeSprite(isMaster ? E_GUILD_MEMBER_TYPE.MASTER : E_GUILD_MEMBER_TYPE.SUBMASTER);

    public static Sprite? GetMamberTypeSprite(E_GUILD_MEMBER_TYPE type) => GetSprite(type switch
    {
        E_GUILD_MEMBER_TYPE.MASTER => "Icon_GuildMaster_Lobby",
        E_GUILD_MEMBER_TYPE.SUBMASTER => "Icon_GuildSubMaster_Lobby",
        E_GUILD_MEMBER_TYPE.EXCELLENT => "Icon_GuildMVP",
        _ => "",
    });

    public static Sprite? GetGuildWarMasterSprite(GuildWarCommanderType commanderType) => GetSprite(commanderType switch
    {
        GuildWarCommanderType.MASTER => "Icon_GuildMaster_Lobby",
        GuildWarCommanderType.SUBMASTER => "Icon_GuildSubMaster_Lobby",
        GuildWarCommanderType.MASTER_ACTING => "Icon_GuildMaster_Agent",
        GuildWarCommanderType.SUBMASTER_ACTING => "Icon_GuildSubMaster_Agent",
        _ => "",
    });

    public static Sprite? GetArrowImage(bool isUp) => UI_DropDownSort.DropItem.GetArrowImage(isUp);

    public static bool IsBuffUnLock(int category, List<GuildBuffInfo>? buffs) => IsBuffUnLock(buffs, category, out _);

    public static bool IsBuffUnLock(List<GuildBuffInfo>? buffs, int category, out int buffLevel)
    {
        // A missing list and a missing category both give -1. Being in the list is what unlocks a
        // buff, so an entry of level 0 counts as unlocked, while a locked one reports level 0.
        var index = buffs?.FindIndex(buff => buff.guildBuffCategory == category) ?? -1;
        buffLevel = index < 0 ? 0 : buffs![index].level;
        return index >= 0;
    }

    /// <summary>
    /// Bound to realm and guild name, so a renamed guild starts with fresh keys.
    /// </summary>
    public static string GetPrefKeyByDevelop() => $"{UserDataStorage.AccountInfo.Value.SelectedRealm?.NickName}_{Guild.Guild.guildName}";

    public static string GetPrefKeyByGuildWarReward(GuildWarRewardType rewardType) => $"{GetPrefKeyByDevelop()}_{rewardType}";

    public static void ClearPrefsByDevelop() => Preferences.Set(GetPrefKeyByDevelop(), 0);

    public static void ClearPrefsByGuildWarReward()
    {
        // Listed by hand: a reward type not named here keeps its stored value.
        foreach (var type in (GuildWarRewardType[])[GuildWarRewardType.SEASON, GuildWarRewardType.ROUND, GuildWarRewardType.SEASON_BUNDLE])
            Preferences.Set(GetPrefKeyByGuildWarReward(type), 0);
    }

    /// <summary>
    /// Call it before the guild's data are cleared, since the keys contain its name.
    /// </summary>
    public static void AllClearPrefsData()
    {
        ClearPrefsByDevelop();
        ClearPrefsByGuildWarReward();
    }

    private static Sprite? GetSprite(string name) => name == "" ? null : GameResourceManager.instance.GetSpriteFromPool(name);

    /// <summary>Whole days, else whole hours, else whole minutes; the unit counts in that order.</summary>
    private static (string Number, int Unit) LargestUnit(TimeSpan span) =>
        span.TotalDays >= 1 ? (span.Days.ToString(CultureInfo.InvariantCulture), 0)
        : span.TotalHours >= 1 ? (span.Hours.ToString("D2", CultureInfo.InvariantCulture), 1)
        : (Math.Max(span.Minutes, 0).ToString("D2", CultureInfo.InvariantCulture), 2);
}
