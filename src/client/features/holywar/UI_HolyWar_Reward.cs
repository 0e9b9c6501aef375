/*
 * Shows the player how a war ended and what he is paid, and in a second popup what the places
 * earn. Model has to be filled before UpdateView, which writes the title, the best fighters and
 * the rewards from it; the fighters themselves come from the statistics lists of ConflictManager.
 * The best and the rewards are two pages that OnClickPage swaps. UI_HolyWar_RewardInfoPopup works
 * on its own: the chosen tab picks a ConflictData, whose reward groups are split into those for
 * victory and for defeat and laid out by position.
 */
using Engine;

/// <summary>The end of the war for the player: how it went for his realm and for him, the best of both realms, and what he gets. It leads home.</summary>
[PlainTemplate(false)]
public sealed class UI_HolyWar_Reward : UIPopup, IHasDeadline, INotice
{
    private const int TopRanks = 3;

    public SceneObject[] m_ReamlBackgrounds = [];

    /// <summary>Won, lost, drawn and void.</summary>
    public SceneObject[] m_TextResults = [];
    public Label m_TextType;

    /// <summary>Of Tarsk and of Hollin.</summary>
    public Label[] m_TextScores = [];
    public Label m_TextRank;
    public SceneObject m_TopRank;
    public Image m_ImageJob;
    public Label m_TextTitle;
    public Label m_TextLevel;
    public Label m_TextName;

    /// <summary>Relics, kills, assists, deaths, damage and healing.</summary>
    public Label[] m_TextPoints = [];

    /// <summary>The best of the winners, then by kills, assists and relics.</summary>
    public UI_Colosseum_Reward_Mvp[] m_Mvps = [];
    public SceneObject m_MvpContainer;
    public SceneObject m_RewardContainer;

    /// <summary>On a page of its own, and in small below all pages.</summary>
    public RewardPanel[] m_RewardPanels = [];

    public Models Model { get; } = new();

    private static ConflictManager Conflict => ConflictManager.instance;

    /// <summary>What the screen is told before it shows itself.</summary>
    public sealed class Models
    {
        /// <summary>
        /// Stays at void until SetWinInfo has been called.
        /// </summary>
        public ConflictResultTypes m_Result { get; private set; } = ConflictResultTypes.Invalidity;
        public string m_TotalPlayTime { get; private set; } = "";
        public ConflictResult m_ConflictResult { get; private set; }
        public ConflictData? m_ConflictData { get; private set; }
        public E_REALM m_WinRealm { get; private set; }
        public bool m_IsDraw { get; private set; }
        public (int Tarsk, int Hollin) Points { get; set; }
        public RewardResultData? m_RewardResultData { get; private set; }

        /// <summary>
        /// The time is in seconds and is written as minutes and seconds without hours: 754 gives
        /// "12:34" and 3725 gives "62:05".
        /// </summary>
        public void SetWinInfo(E_REALM winRealm, bool isDraw, int totalPlayTime)
        {
            (m_WinRealm, m_IsDraw) = (winRealm, isDraw);
            m_Result = UI_ConflictHelper.GetResultType(winRealm, isDraw);
            m_TotalPlayTime = $"{totalPlayTime / 60:00}:{totalPlayTime % 60:00}";
        }

        public void SetResultStats(ConflictResult stats) => m_ConflictResult = stats;

        /// <summary>
        /// Without a packet the rewards held so far remain, while the conflict data is replaced in
        /// either case, even by null.
        /// </summary>
        public void SetRewards(SC_ConflictFieldResult? packet, ConflictData? conflictData)
        {
            m_ConflictData = conflictData;
            if (packet is not null)
                m_RewardResultData = new(packet.rewards, CharacterManager.instance.SelectedCharacterIndex.Value);
        }
    }

    public void UpdateView()
    {
        ShowTitle();
        ShowBest();
        ShowReward();
    }

    /// <summary>
    /// Both right-hand values are read before either container is set, so the two states change
    /// places. This needs them to start out opposite, as WhenStarted leaves them.
    /// </summary>
    public void OnClickPage()
    {
        LatePresses.TakeAsOne();
        (m_MvpContainer.Active, m_RewardContainer.Active) = (!m_MvpContainer.Active, m_MvpContainer.Active);
    }

    /// <summary>
    /// The title can only be handed over once the view is there, hence the callback; the view
    /// fetches its lists by itself.
    /// </summary>
    public void OnClickDetail() => UIManager.instance.GetOrNewAsync<UI_HolyWar_DetailView>((_, view) => ((UI_HolyWar_DetailView)view).UpdateViewTitle(Model.m_Result, Model.m_TotalPlayTime));

    public void OnClickClose() => SceneManager.CancelMatchingFirst(static () => Conflict.ExitHolyWarField(openPage: false, null));

    public override bool OnDownBackButton()
    {
        OnClickClose();
        return true;
    }

    protected override void WhenStarted() => (m_MvpContainer.Active, m_RewardContainer.Active) = (true, false);

    private void ShowTitle()
    {
        m_TextResults.ShowOnly((int)Model.m_Result);
        (m_TextScores[0].Text, m_TextScores[1].Text) = ($"{Model.Points.Tarsk:n0}", $"{Model.Points.Hollin:n0}");
        // Missing conflict data counts as any grade other than 1 and gets the second text.
        m_TextType.Text = (Model.m_ConflictData?.Grade == 1 ? TextEnum.HOLYWAR_TEXT_12 : TextEnum.HOLYWAR_TEXT_13).Text();
        var stats = Model.m_ConflictResult;
        m_TextRank.Text = stats.orderNoTotal == 0 ? "" : TextEnum.HOLYWAR_TEXT_14.Text(stats.orderNoTotal);
        // Place 0 means no place: the text above stays empty, and the lower bound keeps the mark
        // off. Places 1 to 3 show it, 4 does not.
        m_TopRank.Active = stats.orderNoTotal is >= 1 and <= TopRanks;
        // The two realms are numbered from 1 and the backgrounds from 0.
        m_ReamlBackgrounds.ShowOnly((int)SceneDataTable.SelectedRealm - 1);
        HolyWarFigures.Write(m_TextPoints, stats.mobKillCount, stats.killCount, stats.assistCount, stats.deathCount, stats.sumOfDamage, stats.sumOfHeal);
        // What depends on the character comes last, so that the result and the figures are written
        // even when none is selected.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;
        m_ImageJob.Sprite = UtilCode.GetIconByCharacterClassEmblem(character.CharacterTableIndex);
        m_TextTitle.Text = CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(character.TitleIndex, color: true);
        (m_TextLevel.Text, m_TextName.Text) = ($"Lv{character.Level}", character.CharacterNick);
    }

    /// <summary>After a draw the realms take turns by the day.</summary>
    private E_REALM GetWinRealm() => Model.m_IsDraw ? (E_REALM)(NetworkManager.ServerNow.DayOfYear % 2 + 1) : Model.m_WinRealm;

    /// <summary>
    /// The winning realm only decides whose list comes first. After a draw on day 45 of the
    /// server's year, 45 % 2 + 1 gives realm 2, and on day 46 realm 1.
    /// </summary>
    private void ShowBest()
    {
        var (winners, others) = GetWinRealm() == E_REALM.TARSK
            ? (Conflict.TarskConflictStats, Conflict.HollinConflictStats)
            : (Conflict.HollinConflictStats, Conflict.TarskConflictStats);
        // Takes the head of the winners' list as it stands, so this card relies on the order of
        // that list; an empty list gives an empty card.
        Show(m_Mvps[0], winners.Count > 0 ? winners[0] : null, static _ => "");
        // MaxBy throws on an empty sequence of plain structs but returns null for a nullable type.
        // The cast to ConflictStat? in ShowBestBy therefore lets a card for which nobody qualifies
        // end in UpdateViewNull.
        ShowBestBy(m_Mvps[1], static stat => stat.killCount, "");
        ShowBestBy(m_Mvps[2], static stat => stat.assistCount, "");
        ShowBestBy(m_Mvps[3], static stat => stat.mobKillCount, "x");

        // Of equals the winners' comes first, and within a realm the first. Nobody is best at what nobody has done.
        void ShowBestBy(UI_Colosseum_Reward_Mvp card, Func<ConflictStat, int> count, string prefix) =>
            Show(card, winners.Concat(others).Where(stat => count(stat) > 0).Select(static stat => (ConflictStat?)stat).MaxBy(stat => count(stat!.Value)), stat => $"{prefix}{count(stat):#,##0}");
    }

    private static void Show(UI_Colosseum_Reward_Mvp card, ConflictStat? best, Func<ConflictStat, string> value)
    {
        // The value function is called only when there is a fighter, so the lambdas passed in need
        // no test for null.
        if (best is { } stat)
            card.UpdateView(stat.realm, stat.characterIndex, DomainManager.instance.GetServerNameByCharacterNumber(stat.charNo), stat.userNick, value(stat));
        else
            card.UpdateViewNull();
    }

    private void ShowReward()
    {
        // Until rewards have been set the panels stay untouched and no notification is queued.
        if (Model.m_RewardResultData is not { } rewards)
            return;
        foreach (var panel in m_RewardPanels)
        {
            panel.SetDataSource(rewards);
            panel.UpdateView();
            panel.onClickSlot = static item => UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
        }
        GameApp.instance.UniqueNotificationManager.TryEnqueue(rewards);
    }
}

/// <summary>What the day's holy wars pay to the winners and the losers, by their places.</summary>
[PlainTemplate(false)]
public sealed class UI_HolyWar_RewardInfoPopup : UIPopup
{
    /// <summary>
    /// No tab has this number, so the first choice passes the test in OnSelectTab, even that of tab
    /// 0.
    /// </summary>
    private int m_CurTabIndex = -1;

    /// <summary>The normal war, and that of the elite.</summary>
    public UI_TabControl_Basic m_uiTabControl;
    public Label[] m_RankingText = [];
    public UI_ScrollViewTemplate[] m_VictoryRewardScrollView = [];
    public UI_ScrollViewTemplate[] m_DefeatRewardScrollView = [];

    public void OnSelectTab(int tabIndex)
    {
        if (tabIndex == m_CurTabIndex)
            return;
        // Stored before the tab control is told, so that a repeated event for the same tab would
        // return at once. Tab 0 asks for the normal war, any higher one for the elite.
        m_CurTabIndex = tabIndex;
        m_uiTabControl.SelectTabView(tabIndex);
        if (ConflictDataTable.instance.GetHolyWarData(isElite: tabIndex > 0) is { } war)
            UpdateView(war);
    }

    /// <summary>
    /// Views and labels are matched with the groups by position, so the order of the groups decides
    /// which place stands where. Groups with any other reason than victory or defeat are left out.
    /// </summary>
    public void UpdateView(ConflictData conflictData)
    {
        var groups = ConflictRewardSetDataTable.instance.GetSetGroups(conflictData.RewardSetIndex);
        var wins = groups.FindAll(static group => group.RewardWhy == RewardWinType.Win);
        Show(m_VictoryRewardScrollView, wins);
        Show(m_DefeatRewardScrollView, groups.FindAll(static group => group.RewardWhy == RewardWinType.Defeat));
        // The ranges are read from the victory groups alone and stand for both columns. A group
        // from 1 to 1 gets the text with one number, one from 4 to 10 that with two. Zip stops at
        // the shorter side, so surplus labels keep their text.
        foreach (var (label, group) in m_RankingText.Zip(wins))
        {
            label.Text = group.StartNum == group.EndNum
                ? TextEnum.UI_GAMERESULT_BATTLEARENA_RANK_FORMAT.Text(group.StartNum)
                : TextEnum.HOLYWAR_TEXT_47.Text(group.StartNum, group.EndNum);
        }
    }

    protected override void WhenStarted()
    {
        m_uiTabControl.OnSelectTabEvent.Add(OnSelectTab);
        foreach (var view in m_VictoryRewardScrollView.Concat(m_DefeatRewardScrollView))
            view.SetOnClickSlot(static (_, reward) => UI_RewardPopupUtility.ShowPopup(reward as RewardItem, 0, true, null));
    }

    /// <summary>
    /// The items are built for the selected character's class index, so the same group can look
    /// different for another character. Views beyond the last group keep their content.
    /// </summary>
    private static void Show(UI_ScrollViewTemplate[] views, List<ConflictRewardSetData> groups)
    {
        foreach (var (view, group) in views.Zip(groups))
        {
            view.SetData(RewardItem.CreateRewardItems(group.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true, sorting: true));
            // Set after the data, so that the position applies to the new list and not to the old
            // one.
            view.NormalizedPosition = default;
        }
    }
}
