/*
 * Shows the guild's week: which floors can be entered or rewarded, how long the dungeon stays
 * open, and two rankings. When the page appears it sends three requests, and their replies come
 * back as events that redraw the part concerned; a timer redraws the floors every second, since
 * opening hours and the joining limit change with the clock alone. The page wraps its data in row
 * records or tuples, and the slot classes below unpack them in UpdateView. Progress is not copied
 * into the page but read from UserDataStorage.GuildDungeonInfo at each redraw.
 */
using Engine;
using Rating = GuildDungeonRuleData.RatingTypes;

/// <summary>The guild's week in its dungeon: the floors on the left, the guilds and the own members by points on the right.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildDungeon : UIBase
{
    /// <summary>
    /// Loaded once in OnAwake. The order matters, as the place in the list plus 1 is the floor's
    /// number.
    /// </summary>
    private List<GuildDungeonRuleDataPair> m_floors = [];

    public Label m_TextRemainTimeTitle;
    public Label m_TextRemainTime;
    public Label m_TextLimitByJoinTime;
    public UI_ScrollViewTemplate m_ScrollView;
    public UI_TabControl_Basic m_RankTab;
    public SceneObject m_AllGuild;
    public SceneObject m_MyGuild;
    public Label m_CurrentMyGuildRankText;
    public Label m_LastWeekMyGuildRankText;
    public Label m_MyContributionText;
    public Label m_ParticipationText;
    public UI_ScrollViewTemplate m_RakingAllScrollView;
    public UI_ScrollViewTemplate m_RakingMyGuildScrollView;
    public Button m_RewardReceiveButton;
    public SceneObject m_HasRankingRewardIndicator;

    /// <summary>The player is too new in his guild.</summary>
    public static bool IsLimitedByJoinTime =>
        UserDataStorage.GuildInfo.Value.MemberList.Find(static member => member.charNo == CharacterManager.instance.SelectedCharacterNumber.Value) is { } own
        && UtilCode.EpochToDateTime(own.joinEpochTime).AddDays(Config(CommonConfigData.Keys.GuildDungeon.GuildDungeonLimitTime)) > NetworkManager.ServerNow;

    /// <summary>
    /// Worked out anew whenever it is enumerated; OfType also drops floors for which the scroll
    /// view returns no slot.
    /// </summary>
    public IEnumerable<UI_GuildDungeonItem> MapListItems => Enumerable.Range(0, m_floors.Count).Select(m_ScrollView.GetSlotByIndexUI<UI_GuildDungeonItem>).OfType<UI_GuildDungeonItem>();

    private static GuildDungeonInformation Info => UserDataStorage.GuildDungeonInfo;

    public override void OnAwake()
    {
        m_floors = IndunRuleDataTable.instance.GetGuildDungeonDataPairList();
        WhileAlive.Add(PacketFlow_Rank.RxRankInfo, UpdateRanking);
        WhileAlive.Add(PacketFlow_Rank.RxRankReward, UpdateRanking);
        WhileAlive.Add(PacketFlow_GuildDungeon.RxGuildDungeonInfo, UpdateView);
        WhileAlive.Add(PacketFlow_GuildDungeon.RxRewardReceived, UpdateView);
        WhileAlive.Add(PacketFlow_GuildDungeon.RxGuildDungeonFloorClearedChanged, UpdateView);
        WhileAlive.Listen(UserDataStorage.GuildSearchInfo, (_, _) => UpdateRanking());
    }

    /// <summary>The page has put its own into the bar whenever it appears.</summary>
    public static void ShowTopBar()
    {
        var bar = UIManager.instance.uiGameSystemTopBar;
        bar.SetTitleTexts(TextEnum.UI_GUILDMAIN_1, TextEnum.MESSAGE_UIPageList_10);
        bar.currencyCollection!.UpdateCurrencyOrder([CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.GuildDungeon]);
    }

    /// <summary>
    /// The argument isn't needed: UpdateRanking reads the selected tab from the control itself.
    /// </summary>
    public void OnSelectRanking(int tab) => UpdateRanking();

    public void OnClickRewardInfo() => UIManager.instance.GetOrNew<UI_RankRewardInfoPopup>().UpdateView(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK, TextEnum.UI_GUILDMAIN_1.Text());

    public void OnClickRewardReceive() => PacketFlow_Rank.Send_CS_RankReward(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK);

    protected override void WhenEnabled()
    {
        ShowTopBar();
        // Subscribed only while the page is shown, so a new week sends no requests from a hidden
        // page; opening it asks anyway.
        WhileShown.Add(PacketFlow_GuildDungeon.WeekBegan, AskForWeek);
        AskForWeek();
        Every(0, 1, UpdateFloors);
    }

    /// <summary>
    /// Ends the tick begun in WhenEnabled, which would otherwise go on for a hidden page and be
    /// doubled at the next opening.
    /// </summary>
    protected override void WhenDisabled() => CancelTimers();

    protected override void WhenDestroyed() => UIPage_Guild.ShowTitles();

    /// <summary>
    /// Falls back to 0, with which the joining limit lasts no days and the margins around the week
    /// vanish.
    /// </summary>
    private static int Config(string key) => CommonConfigDataTable.instance.FindIntValue(key, 0);

    /// <summary>
    /// The three replies may come in any order, as each has its own listener in OnAwake and redraws
    /// from what is stored by then.
    /// </summary>
    private static void AskForWeek()
    {
        PacketFlow_GuildDungeon.CS_GuildDungeonInfo();
        PacketFlow_Rank.Send_CS_RankInfo(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK);
        UserDataStorage.GuildSearchInfo.Value.ReqGuildRankBoard(1, E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK);
    }

    /// <summary>
    /// Rank 0 stands for a guild that isn't ranked.
    /// </summary>
    private static string PlaceOf(uint rank) => rank == 0 ? TextEnum.Guild_NoRank.Text() : TextEnum.COLOSEUM_MSG_41.Text(rank);

    private void UpdateView()
    {
        UpdateFloors();
        UpdateRanking();
    }

    /// <summary>The ranking is worked out at both edges of the week; nobody enters then.</summary>
    private void UpdateFloors()
    {
        var (now, margin) = (NetworkManager.ServerNow, TimeSpan.FromSeconds(Config(CommonConfigData.Keys.GuildDungeon.GuildDungeonRankingcalculatetime)));
        // The margin is cut off at both ends. With a week from Monday 00:00 to the next and a
        // margin of 600 seconds, the dungeon is open from Monday 00:10 to Sunday 23:50.
        var (opens, closes) = (Info.LeagueStartTime + margin, Info.LeagueEndTime - margin);
        var isCounting = now < opens || now > closes;
        // Counts down to the next change. In that example Monday 00:04 shows 6 minutes until
        // opening, and Sunday 23:55 shows 15, because the wait runs past the week's end by another
        // margin.
        var left = now < opens ? opens - now : isCounting ? Info.LeagueEndTime + margin - now : closes - now;
        m_TextRemainTimeTitle.Text = (isCounting ? TextEnum.UI_GuildDungeonItem_11100104 : TextEnum.UI_GuildDungeonItem_11100102).Text();
        // Whole days are cut, not rounded, so 1 day and 20 hours reads as 1. Below a day the clock
        // is shown, and at zero or less, as before the week's times are known or after they have
        // run out, the label is empty.
        m_TextRemainTime.Text = left.TotalDays >= 1 ? TextEnum.MailManager_100382.Text((int)left.TotalDays) : left > TimeSpan.Zero ? $"{left:hh\\:mm\\:ss}" : "";
        // The limit runs from the moment of joining: with 2 days, who joined on Monday at 15:00 is
        // free on Wednesday at 15:00. Who isn't found in the member list isn't limited.
        m_TextLimitByJoinTime.Owner.Active = IsLimitedByJoinTime;
        // Fresh records at each tick, because IsLimited is fixed when a record is made and would
        // otherwise go stale.
        m_ScrollView.SetData(m_floors.Select((floor, index) => new GuildDungeonFloor(floor, index + 1, isCounting || IsLimitedByJoinTime)).ToList());
    }

    private void UpdateRanking()
    {
        // Tab 1 is the own guild, any other index the ranking of all guilds.
        var isOwn = m_RankTab.SelectedIndex == 1;
        (m_AllGuild.Active, m_MyGuild.Active) = (!isOwn, isOwn);
        m_RewardReceiveButton.Interactable = m_HasRankingRewardIndicator.Active = Info.HasWeekRewardRecieve;
        if (isOwn)
        {
            m_MyContributionText.Text = TextEnum.UI_GuildDungeonItem_11100119.Text($"{Info.GetMyContributionInfo().contribution:n0}");
            // Index pairs each member with his place from 0. Nothing is sorted here, so the order
            // of the stored list is the ranking shown; a missing list counts as empty.
            var members = (Info.MyGuildDungeonWeekRankInfo ?? []).Index().ToList();
            m_ParticipationText.Text = TextEnum.UI_GuildDungeonItem_17004803.Text(members.Count, UserDataStorage.GuildInfo.Value.Guild.maxMemberCount);
            m_RakingMyGuildScrollView.SetData(members);
            return;
        }

        // Until the own guild's rank is there, both labels keep the text they have.
        if (UserDataStorage.RankInfo.Detail.Value.Get(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK) is { } own)
        {
            m_CurrentMyGuildRankText.Text = TextEnum.UI_GuildDungeonItem_11100114.Text(PlaceOf(own.RankScore.Rank), $"{own.RankScore.Score:n0}");
            m_LastWeekMyGuildRankText.Text = TextEnum.UI_GuildDungeonItem_11100115.Text(PlaceOf(own.PrevRank), $"{own.PrevScore:n0}");
        }
        var search = UserDataStorage.GuildSearchInfo.Value;
        m_RakingAllScrollView.SetData(Enumerable.Range(0, search.GuildDungeonListCount).Select(index => search.GetGuildDungeonRankingInfo(index, out var guild) ? guild : default).ToList());
    }
}

/// <param name="Number">From 1.</param>
/// <param name="IsLimited">Nobody may enter it now.</param>
public sealed record GuildDungeonFloor(GuildDungeonRuleDataPair Pair, int Number, bool IsLimited);

public sealed class UI_GuildDungeonItem : ScrollViewSlot
{
    /// <summary>
    /// The floor last shown, which the click handlers act on; null until the slot has been filled
    /// for the first time.
    /// </summary>
    private GuildDungeonFloor? m_DataSource;

    public Image m_ImageBoss;
    public Image m_ImageBack;
    public Label m_TextName;
    public Label m_TextScoreValue;
    public UI_GaugeSimple m_GaugeScore;
    public UI_ItemSlotHolder m_RewardItemSlot;
    public Button m_ButtonEnter;
    public Button m_ButtonReward;
    public Label m_TextComplete;

    public IndunRuleData? Data => m_DataSource?.Pair.RuleData;

    private static GuildDungeonInformation Info => UserDataStorage.GuildDungeonInfo;

    public override void UpdateView(object? data, bool isSelected)
    {
        // A floor without a rule row is passed over too, and the slot then keeps what it showed.
        if (data is not GuildDungeonFloor { Pair.GuildDungeonData: { } rule } floor)
            return;

        m_DataSource = floor;
        (m_ImageBoss.Sprite, m_ImageBack.Sprite) = (DungeonLooks.SpriteOf(rule.PortraitIconMin), DungeonLooks.SpriteOf(rule.Background));
        m_TextName.Text = floor.Pair.SceneData?.SceneName ?? "";
        // With 3 floors cleared and 2 rewarded, floor 2 is done, floor 3 offers its reward, floor
        // 4 can be entered, and floor 5 shows its enter button greyed out.
        var (isCleared, isCurrent, isRewarded) = (floor.Number <= Info.FloorCleared, floor.Number == Info.FloorCleared + 1, floor.Number <= Info.FloorRewarded);
        m_ButtonReward.Owner.Active = isCleared && !isRewarded && !floor.IsLimited;
        m_ButtonEnter.Owner.Active = !isCleared && !floor.IsLimited;
        m_ButtonEnter.Interactable = isCurrent;
        m_TextComplete.Text = floor.IsLimited ? TextEnum.UI_GuildDungeonItem_11100162.Text() : isRewarded ? TextEnum.UI_GuildDungeonItem_11100105.Text() : "";
        (m_GaugeScore.MaxValue, m_GaugeScore.CurValue) = (rule.TotalpointForComplete, floor.IsLimited ? 0 : isCleared ? rule.TotalpointForComplete : isCurrent ? Info.CurrentFloorPoint : 0);
        // CurrentFloorPoint counts for the current floor only, so cleared floors show a full gauge
        // and later ones an empty one. The label below reads the gauge's value to agree with it.
        m_GaugeScore.UpdateView();
        m_TextScoreValue.Text = $"{m_GaugeScore.CurValue:n0}/{rule.TotalpointForComplete:n0}";
        m_RewardItemSlot.UpdateView(rule.CreateRewardItem(Rating.Clear, CharacterManager.instance.SelectedCharacterIndex.Value));
    }

    public void PerformClick()
    {
        if (m_DataSource is { } floor)
            UI_GuildDungeonEnter.GuildDungeonEnterUiOpen(floor.Pair, floor.Number);
    }

    public void OnClickReward()
    {
        // Rewards are taken strictly in order: with 2 rewarded and 4 cleared, floor 3 must come
        // before floor 4. An empty slot also ends here, since null never equals a number; below
        // this check m_DataSource is therefore set.
        if (m_DataSource?.Number != Info.FloorRewarded + 1)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_GuildDungeonItem_11100159);
            return;
        }

        // The packet carries the floor as a byte, so floor numbers have to stay below 256.
        PacketFlow_GuildDungeon.CS_GuildDungeonRewardReceive((byte)m_DataSource.Number);
        // Until the next second, which shows what the server said.
        m_ButtonReward.Owner.Active = false;
        m_TextComplete.Text = TextEnum.UI_GuildDungeonItem_11100105.Text();
    }

    protected override void WhenStarted() => m_RewardItemSlot.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
}

public sealed class UI_AllGuildDungeonRankingItem : ScrollViewSlot
{
    /// <summary>
    /// Kept from the last UpdateView, because the click on the info button brings no data with it.
    /// </summary>
    private long m_GuildNumber;

    public Label m_GuildRankText;
    public Label m_GuildNameText;
    public Label m_GuildScoreText;
    public Image m_RealmImage;
    public Button m_GuildInfoButton;

    public void OnClickInfo() => UserDataStorage.GuildSearchInfo.Value.ReqGuildGuildSearchDetailInfo(m_GuildNumber, false);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GuildRankScoreAdditional guild)
            return;
        (m_GuildRankText.Text, m_GuildNameText.Text, m_GuildScoreText.Text) = (TextEnum.RANKING_RANK_FORMAT.Text(guild.rank), guild.guildName, $"{guild.score:n0}");
        m_RealmImage.Sprite = GuildManager.GetRealmSprite(guild.realm);
        m_GuildNumber = guild.member.guildNo;
        // The own guild gets no info button.
        m_GuildInfoButton.Owner.Active = m_GuildNumber != UserDataStorage.GuildInfo.Value.Guild.guildNo;
    }
}

public sealed class UI_MyGuildDungeonRankingItem : ScrollViewSlot
{
    public Label m_UserRankText;
    public Label m_UserNameText;
    public Label m_UserScoreText;
    public Label m_UserLevelText;
    public Label m_TryCountText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Matches the pairs that UpdateRanking builds with Index. If either type there changes,
        // the rows stay unfilled without an error.
        if (data is not (int place, GuildDungeonWeekPlayerInfo member))
            return;
        m_UserRankText.Text = TextEnum.RANKING_RANK_FORMAT.Text(place + 1);
        (m_UserNameText.Text, m_UserScoreText.Text, m_UserLevelText.Text, m_TryCountText.Text) =
            (member.charNick, $"{member.contribution:n0}", $"Lv.{member.charLevel}", TextEnum.GuildDungeon_Runs.Text(member.count));
    }
}
