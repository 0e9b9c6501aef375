/*
 * Splits the reward that the server sent into a basic part and a rank bonus, and shows both beside
 * the guild's totals. UpdateView starts it all: it finds the bonus rate for last week's rank,
 * hands it to ShowGrade and ShowMaterials, and works out the member's share of the contribution.
 * Materials, the shares array and the three label arrays run in parallel, so their order and
 * length must agree.
 */
using System.Globalization;
using Engine;

/// <summary>The member's part of what his guild put aside last week, and the bonus for his rank.</summary>
public sealed class UI_GuildWeekReward_Popup : UIPopup, IGuildWindow, INotice
{
    private static readonly E_REWARD_TYPE[] Materials = [E_REWARD_TYPE.COIN, E_REWARD_TYPE.GUILD_MARK, E_REWARD_TYPE.EMERALD];

    /// <summary>Gold, guild marks and emeralds.</summary>
    public Label[] m_totalGuildSharMaterials = [], m_getMaterials = [], m_memeberTypeBonus = [];
    public Label m_textContribute, m_textName, m_textGrade, m_textGradePercent;
    public Image m_imageGrade;
    public SceneObject m_goBonus;

    /// <summary>
    /// Cuts the product to one decimal and then rounds up to a whole number. 1001 at 0.05 is 50.05,
    /// cut to 50.0, and gives 50; 1003 is 50.15, cut to 50.1, and gives 51.
    /// </summary>
    public static int CalcBonusAmount(long lastWeek, float membertypeBonus) => (int)MathF.Ceiling(MathF.Floor(lastWeek * membertypeBonus * 10) / 10);

    /// <summary>Which configuration value has the bonus, in hundredths of a percent; null for a plain member.</summary>
    public static string? BonusRateKeyOf(E_GUILD_MEMBER_TYPE type) => type switch
    {
        E_GUILD_MEMBER_TYPE.SUBMASTER => "GuildSubMasterAddReward",
        E_GUILD_MEMBER_TYPE.EXCELLENT => "GuildExcellentMemberAddReward",
        E_GUILD_MEMBER_TYPE.MASTER => "GuildMasterAddReward",
        _ => null,
    };

    public void UpdateView(SC_GuildMemberWeeklyRewardReceive packet)
    {
        var (information, config) = (UserDataStorage.GuildInfo.Value, CommonConfigDataTable.instance);
        if (information.GetInfo(packet.charNo) is not { } member)
            return;

        var guild = information.Guild;
        var rate = BonusRateKeyOf(packet.lastWeekGuildMemberType) is { } key ? config.FindIntValue(key, 0) : 0;
        ShowGrade(packet.lastWeekGuildMemberType, rate);
        // Turns hundredths of a percent into a factor, rounded up to a tenth of a percent: 500
        // becomes 0.05, and 505 becomes 0.051. The shares stand in the order of Materials.
        ShowMaterials(packet, [guild.guildShareGoldLastWeek, guild.guildShareRelicLastWeek, guild.guildShareEmeraldLastWeek], MathF.Ceiling(rate / 10f) / 1000);

        var (donation, activity) = (config.FindIntValue("GuildMemberWeeklyDonationRate", 0), config.FindIntValue("GuildMemberWeeklyActivityRate", 0));
        var all = activity * (float)guild.activityPointBeforeWeekTotal + donation * (float)guild.donationPointBeforeWeekTotal;
        var own = activity * (float)packet.lastWeekGuildMemberActivityPoint + donation * (float)packet.lastWeekGuildMemberDonationPoint;
        // Cuts to hundredths of a percent, then rounds up to tenths: 1 of 3 gives 3333, then
        // 333.3, then 334, shown as 33.4. A guild without points gets 0 instead of a division by
        // zero.
        var percent = all > 0 ? MathF.Ceiling(MathF.Floor(own / all * 10000) / 10) / 10 : 0;
        m_textContribute.Text = TextEnum.GuildManager_20149.Text(percent.ToString("0.#", CultureInfo.InvariantCulture));
        m_textName.Text = member.char_nick;
    }

    private void ShowGrade(E_GUILD_MEMBER_TYPE type, int rate)
    {
        m_goBonus.Active = rate > 0;
        m_imageGrade.ShowIf(rate > 0);
        m_imageGrade.Sprite = GuildManager.GetMamberTypeSprite(type);
        // Plain members also fall into the last case, but their rate is 0, so both texts stay
        // empty.
        var (name, bonus) = type switch
        {
            E_GUILD_MEMBER_TYPE.MASTER => (TextEnum.GuildHall_Master, TextEnum.GuildHall_BonusOfMaster),
            E_GUILD_MEMBER_TYPE.SUBMASTER => (TextEnum.GuildHall_SubMaster, TextEnum.GuildHall_BonusOfSubMaster),
            _ => (TextEnum.GuildHall_Excellent, TextEnum.GuildHall_BonusOfExcellent),
        };
        m_textGrade.Text = rate > 0 ? TextEnum.GuildManager_20193.Text(name.Text()) : "";
        // Unlike the factor used for the amounts, this keeps both decimals: 505 is shown as 5.05.
        m_textGradePercent.Text = rate > 0 ? bonus.Text((rate / 100f).ToString("0.##", CultureInfo.InvariantCulture)) : "";
    }

    private void ShowMaterials(SC_GuildMemberWeeklyRewardReceive packet, long[] shares, float rate)
    {
        var rewards = packet.resultReward.rewardInvenWithoutItemArr ?? [];
        for (var i = 0; i < Materials.Length; i++)
        {
            // The amount already contains the bonus, so it is taken off for the basic part: 150
            // with a bonus of 51 shows 99 and 51. If a type occurs more than once, the last entry
            // counts.
            var (amount, bonus) = ((long)rewards.LastOrDefault(reward => reward.type == Materials[i]).amount, rate > 0 ? CalcBonusAmount(shares[i], rate) : 0);
            m_totalGuildSharMaterials[i].Text = GuildManager.GuildMaxValueCheckString(shares[i]);
            m_getMaterials[i].Text = UtilCode.UnitPoint(amount - bonus);
            m_memeberTypeBonus[i].Text = rate > 0 ? UtilCode.UnitPoint(bonus) : "";
        }
    }
}
