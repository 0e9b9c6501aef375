/*
 * Holds the guild windows for growth, donations and the weekly contribution ranking. The two input
 * windows follow one pattern: a change of the guild information sets the range of each input, a
 * change of an input redraws the preview, and the confirm button sends the request and closes.
 * Both remember the figures shown last, so that unrelated changes do not set the ranges again. The
 * ranking is built once from the member list when its window starts, and its rows share one slot
 * class.
 */
using Engine;

/// <summary>Turns relic pieces of the guild into experience, and shows beforehand what they bring.</summary>
public sealed class UI_GuildDevelop_Popup : UIPopup, IGuildWindow
{
    private const int MostAtOnce = 100000;

    /// <summary>
    /// Relic pieces per step and the experience that one step brings, both from the configuration.
    /// </summary>
    private int m_unit, m_experience;
    /// <summary>
    /// The figures that the range was last set for; null means that nothing has been drawn since
    /// opening.
    /// </summary>
    private (long Relics, long Experience)? m_shown;

    public Label m_textLevel, m_textExperience, m_textMax, m_textMessage;
    public UI_Gauge m_gauge;
    public GuildAmountInput m_relic;
    public Button m_confirm;

    private static GuildInfo Guild => UserDataStorage.GuildInfo.Value.Guild;

    public override void OnAwake()
    {
        var config = CommonConfigDataTable.instance;
        (m_unit, m_experience) = (config.FindIntValue("GuildGrowthRelicPiece", 1), config.FindIntValue("GuildGrowthExp", 0));
        m_textMessage.Text = TextEnum.GUILD_GROWTH_03.Text(m_unit, m_experience);
        m_relic.OnChanged.Add(Preview);
    }

    public void OnClick()
    {
        // A guild that is full grown can only waste them, which is asked once.
        var key = GuildManager.GetPrefKeyByDevelop();
        // Below the top experience, or once the player has agreed before, the request goes out
        // directly.
        if (Guild.guildExp < GuildLevelDataTable.instance.GetMaxLevelExp() || Preferences.Get(key, 0) != 0)
        {
            Request();
            return;
        }
        GuildWindows.Ask(TextEnum.GUILD_GROWTH_04, () =>
        {
            // Stored only on consent, so a player who declines is asked again next time.
            Preferences.Set(key, 1);
            Request();
        });
    }

    /// <summary>The reply to what he has just used may come after he has opened it again.</summary>
    protected override void WhenEnabled()
    {
        // Forgetting the figures makes the first call after opening set the range even if nothing
        // has changed since.
        m_shown = null;
        WhileShown.Bind(UserDataStorage.GuildInfo, (_, _) => ShowWhatIsLeft());
    }

    private void ShowWhatIsLeft()
    {
        var figures = (Guild.relic, Guild.guildExp);
        // Other changes of the guild information end here and leave the input alone.
        if (m_shown == figures)
            return;

        m_shown = figures;
        // Capped first, so the cast to int cannot overflow, then cut down to whole steps. With
        // 250000 pieces and a step of 30 that is 100000 / 30 * 30 = 99990.
        var most = (int)Math.Min(Guild.relic, MostAtOnce) / m_unit * m_unit;
        m_relic.SetRange(0, most, m_unit, m_relic.Value);
        m_textMax.Text = $"/ {StringUtil.StringThousandsSeperate(most)}";
    }

    private void Request()
    {
        UserDataStorage.GuildInfo.Value.RequestGuildGrowUp((int)m_relic.Value, Guild.guildExp);
        Close();
    }

    /// <summary>
    /// Shows level and experience as they would be after the request. With a step of 30 that brings
    /// 5, an input of 90 adds 15. Less than one step cannot be confirmed.
    /// </summary>
    private void Preview()
    {
        m_confirm.Interactable = m_relic.Value >= m_unit;
        var experience = Guild.guildExp + m_relic.Value / m_unit * m_experience;
        // The experience goes in by reference, so the lookup may alter it, and the altered value
        // is what gets shown. Without a level row the labels keep their text.
        if (GuildLevelDataTable.instance.GetGuildLevelData(Guild.guildLevel, ref experience) is not { } level)
            return;
        m_textLevel.Text = GuildLooks.Level(level.Lv);
        GuildLooks.ShowExperience(level.Lv, experience, level.MaxExp, m_gauge, m_textExperience);
    }
}

/// <summary>A member gives gold and relic pieces to his guild, up to a daily limit.</summary>
public sealed class UI_GuildDonation_Popup : UIPopup, IGuildWindow
{
    private (long Gold, long Relics)? m_shown;

    public GuildAmountInput m_gold, m_relic;
    public Label m_textGoldMax, m_textGoldDay, m_textRelicMax, m_textRelicDay;
    public Button m_confirm;

    private static GuildInfo Guild => UserDataStorage.GuildInfo.Value.Guild;
    private static int GoldLimit => CommonConfigDataTable.instance.FindIntValue("GuildDonationGoldLimit", 0);
    private static int RelicLimit => CommonConfigDataTable.instance.FindIntValue("GuildDonationRelicLimit", 0);
    /// <summary>
    /// True only when both limits are reached; with one of them open the other can still be given.
    /// </summary>
    private static bool HasGivenAll => Guild.dayDonationGold >= GoldLimit && Guild.dayDonationRelic >= RelicLimit;

    public override void OnAwake()
    {
        m_gold.OnChanged.Add(UpdateVivew);
        m_relic.OnChanged.Add(UpdateVivew);
    }

    public void OnClick()
    {
        // The button stays usable when everything has been given, so that a press can explain why.
        if (HasGivenAll)
        {
            UI_BMessageBox.Show(TextEnum.GUILD_DONATION_04);
            return;
        }
        UserDataStorage.GuildInfo.Value.RequestGuildDonation((int)m_gold.Value, (int)m_relic.Value);
        Close();
    }

    public void OnClickHelp() => UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.GUILD_HELP_02.Text(), Align.Left, useSign: true);

    /// <summary>The reply to what he has just given may come after he has opened it again.</summary>
    protected override void WhenEnabled()
    {
        m_shown = null;
        WhileShown.Bind(UserDataStorage.GuildInfo, (_, _) => ShowWhatIsLeft());
    }

    private void ShowWhatIsLeft()
    {
        // Only the amounts given today are compared, so a change in the player's currency alone
        // does not set the ranges again.
        var figures = (Guild.dayDonationGold, Guild.dayDonationRelic);
        if (m_shown == figures)
            return;

        m_shown = figures;
        Init(m_gold, m_textGoldMax, E_GUILD_DONATION_METHOD_TYPE.GOLD, CurrencyType.Gold, GoldLimit - Guild.dayDonationGold, (int)E_GUILD.MAX_GUILD_DONATION_GOLD);
        Init(m_relic, m_textRelicMax, E_GUILD_DONATION_METHOD_TYPE.RELIC_PIECE, CurrencyType.RelicPiece, RelicLimit - Guild.dayDonationRelic, (int)E_GUILD.MAX_GUILD_DONATION_RELIC_PIECE);
    }

    /// <summary>
    /// The most that can be given is the smallest of the rest for today, what the player owns and
    /// the cap per request, cut down to whole steps. With 70 left, 55 owned, a cap of 50 and a step
    /// of 20 it is 50 / 20 * 20 = 40. A negative rest gives 0, and a step below 1 gives 0 without
    /// dividing.
    /// </summary>
    private static void Init(GuildAmountInput input, Label max, E_GUILD_DONATION_METHOD_TYPE type, CurrencyType currency, int left, int mostAtOnce)
    {
        var step = GuildDonationDataTable.instance.GetMinDonationCount(type);
        var owned = UserDataStorage.AccountInfo.Value.GetCurrency(currency, 0);
        var most = step < 1 ? 0 : (int)Math.Max(Math.Min(Math.Min(left, owned), mostAtOnce), 0) / step * step;
        input.SetRange(0, most, step, input.Value);
        max.Text = $"/ {StringUtil.StringThousandsSeperate(most)}";
    }

    private void UpdateVivew()
    {
        // The day's total includes the amount being entered, so it shows what the day would come
        // to after giving.
        m_textGoldDay.Text = DayText(Guild.dayDonationGold + m_gold.Value, GoldLimit);
        m_textRelicDay.Text = DayText(Guild.dayDonationRelic + m_relic.Value, RelicLimit);
        // One of the two amounts is enough; with everything given the button stays on for the
        // message in OnClick.
        m_confirm.Interactable = HasGivenAll || m_gold.Value + m_relic.Value > 0;
    }

    private static string DayText(long given, int limit)
    {
        var text = $"{StringUtil.StringThousandsSeperate(given)} / {StringUtil.StringThousandsSeperate(limit)}";
        return given == limit ? $"<color=#FF3200>{text}</color>" : text;
    }
}

/// <summary>Who has done most for the guild this week.</summary>
public sealed class UI_GuildContribute_Popup : UIPopup, IGuildWindow
{
    public UI_GuildContribute_PopupItem m_own;
    public UI_ScrollViewTemplate m_scrollView;

    protected override void WhenStarted()
    {
        List<GuildPointRankData> ranking =
        [
            .. UserDataStorage.GuildInfo.Value.MemberList.OrderByDescending(static member => member.weeklyActivityPoint + member.weeklyDonationPoint)
                .Select(static (member, index) => new GuildPointRankData(member, index + 1)),
        ];
        m_scrollView.SetData(ranking);
        var own = ranking.Find(static entry => entry.CollectionData.charNo == UserDataStorage.AccountInfo.Value.SelectedCharacterNumber);
        // The player's own row is hidden when his character is not in the list.
        m_own.ShowIf(own is not null);
        if (own is null)
            return;
        m_own.UpdateView(own, isSelected: false);
        // Has to follow UpdateView, which switches the mark off.
        m_own.ShowMe();
    }
}

public sealed record GuildPointRankData(GuildMemberInformation CollectionData, int Rank);

/// <summary>A member and his points of this week.</summary>
public sealed class UI_GuildContribute_PopupItem : ScrollViewSlot
{
    public SceneObject m_goMe, m_goTopRank;
    public Label m_textRank, m_textLevel, m_textName, m_textActivity, m_textDonation, m_textTotal;
    public Image m_imageClass, m_imageMemberType;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GuildPointRankData { CollectionData: var member, Rank: var rank })
            return;

        // Slots are reused while scrolling, so the mark is cleared at each draw; only ShowMe sets
        // it.
        m_goMe.Active = false;
        m_textRank.Text = GuildManager.GetRankColor(rank);
        GuildManager.GuildTopRank(rank, m_goTopRank);
        (m_textLevel.Text, m_textName.Text) = (GuildLooks.Level(member.charLevel), member.char_nick);
        m_textActivity.Text = StringUtil.StringThousandsSeperate(member.weeklyActivityPoint);
        m_textDonation.Text = StringUtil.StringThousandsSeperate(member.weeklyDonationPoint);
        m_textTotal.Text = StringUtil.StringThousandsSeperate(member.weeklyActivityPoint + member.weeklyDonationPoint);
        GuildLooks.ShowClass(member.charIndex, m_imageClass);
        m_imageMemberType.ShowIf(member.guildMemberType != E_GUILD_MEMBER_TYPE.NONE);
        m_imageMemberType.Sprite = GuildManager.GetMamberTypeSprite(member.guildMemberType);
    }

    public void ShowMe() => m_goMe.Active = true;
}
