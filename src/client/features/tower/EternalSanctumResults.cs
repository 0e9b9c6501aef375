/*
 * Shows how tower play ended, in three windows: a floor played alone, a guild run, and the guilds'
 * last day. Each is filled by one call, Init or UpdateView, from a server message or a raid
 * outcome. The first two leave through SceneManager.CancelMatchingFirst, which gets the actual
 * move as a callback. The third picks one of four states, shows the objects of that state and
 * closes by a timer.
 */
using Engine;
using PageType = UIPageBase.UIPageType;

/// <summary>The end of a floor that was played alone, with the ways on: up, once more, or out.</summary>
public sealed class UI_GameResult_EternalSanctum : UIPopupTweenSeq, IHasDeadline
{
    public SceneObject[] m_clearObjs = [];
    public SceneObject[] m_failObjs = [];
    public Label m_textFieldName;
    public Label m_textTime;
    public Label m_textTicket;
    public RewardPanel m_rewardPanel;
    public SceneObject m_btnObj_Nextfloor;

    private static EternalSanctumInformation Tower => UserDataStorage.EternalSanctumInfo.Value;

    public override void OnAwake()
    {
        base.OnAwake();
        // Bound to the account's data instead of written in Init, so the text is not tied to the
        // moment when the result arrives.
        WhileAlive.Bind(UserDataStorage.AccountInfo, (_, _) => m_textTicket.Text = DungeonText.Tickets(E_TICKET_TYPE.TOWER_SINGLE, "/"));
    }

    public void Init(SC_IndunResult result)
    {
        var isCleared = result.towerResult == TowerResult.CLEARED;
        m_clearObjs.ShowAll(isCleared);
        m_failObjs.ShowAll(!isCleared);
        // Each step may come up empty: without floor data index 0 is looked up, and without a
        // scene or a name for the index the general title of the tower is used.
        var name = SceneDataTable.instance.Get(Tower.GetFloorData()?.RefMapIndex ?? 0)?.SceneName ?? TextEnum.UI_ARENA_TOWER.Text();
        m_textFieldName.Text = TextEnum.UI_GAMERESULT_ETERNALSANCTUM_FLOOR_FORMAT.Text(name);
        // Whole minutes and the seconds left over: 125 seconds give 2 and 5.
        m_textTime.Text = TextEnum.MESSAGE_UI_GameResult_Dungeon_01.Text(result.elapsedSec / 60, result.elapsedSec % 60);
        // OnClick_NextFloor adds 1 without a test of its own, so this is what keeps the player
        // within the tower: with 50 as the highest floor, the button shows after clearing 49 but
        // not after clearing 50.
        m_btnObj_Nextfloor.Active = isCleared && Tower.selected_floor < Tower.GetMaxFloor();
        if (isCleared)
            GameApp.instance.UniqueNotificationManager.TryEnqueue(UI_GameResult_Dungeon.ShowRewards(m_rewardPanel, result));
    }

    public void OnClick_GotoField() => SceneManager.CancelMatchingFirst(static () =>
    {
        SceneManager.instance.GotoPrevField_DungeonAbort();
        UIManager.instance.PageController.RegisteredPage.AddRange([PageType.UIPage_Menu, PageType.UIPage_Arena, PageType.UIPage_EternalSanctum]);
    });

    public void OnClick_BuyTicket() => ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyTicketEternalSanctum, false);

    public void OnClick_NextFloor() => GoOn(Tower.selected_floor + 1);

    public void OnClick_Retry() => GoOn(Tower.selected_floor);

    /// <summary>
    /// The back key takes the same way out as the button, so the scene is left and not just the
    /// window.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClick_GotoField();
        return true;
    }

    private void GoOn(int floor)
    {
        // Tested before anything is torn down: without a ticket only the shop popup opens, and the
        // player stays on this result with the floor unchanged.
        if (DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.TOWER_SINGLE) == 0)
        {
            OnClick_BuyTicket();
            return;
        }

        SceneManager.CancelMatchingFirst(() =>
        {
            // The order matters. The finished run is ended first, and the floor is selected before
            // Enter_Dungeon, which is not told the floor in its arguments.
            SceneManager.instance.End_DungeonAbort();
            Tower.SelectFloor(floor);
            Tower.Enter_Dungeon(retry: true);
        });
    }
}

/// <summary>The end of a run for the guild: the points of all who fought.</summary>
public sealed class UI_EternalSanctum_Reward : UIPopup, IHasDeadline, INotice
{
    public Label TextTitle;
    public Image m_Realm;
    public Label TextResultCleared;
    public Label TextResultFailedAllDie;
    public Label TextResultFailedTimeout;
    public Label TextPlayTime;
    public Label TextRankingNumber;
    public SceneObject ImageRankingTop;
    public Label TextRankingScoreRatio;
    public Label TextMyScore;
    public Label TextTotalScore;
    public RewardPanel RewardPanel;
    public UI_EternalSanctum_Reward_Element[] rank_elements = [];

    /// <summary>
    /// The three result labels are shown by index, the raid result minus CLEARED, so their order in
    /// the array must follow the enum: CLEARED gives 0 and shows the first label, the next value
    /// gives 1, and so on.
    /// </summary>
    public void UpdateView(RaidOutcome outcome)
    {
        // Without rule data the title and the two floor texts keep what they had; the rest of the
        // window is still filled.
        if (FieldManager.instance.PartyRaidController.DataSource?.RuleData is { } rule)
        {
            if (DungeonLooks.AttributeOf(rule) is { } attribute)
                TextTitle.Text = TextEnum.UI_EternalSanctum_RESULT_TITLE_1.Text(TextDataTable.instance.GetText(attribute.NameTextIndex));
            TextResultCleared.Text = TextEnum.TOWER_MSG_34.Text(rule.UIOrder);
            TextResultFailedAllDie.Text = TextEnum.TOWER_MSG_35.Text(rule.UIOrder);
        }

        ((SceneObject[])[TextResultCleared.Owner, TextResultFailedAllDie.Owner, TextResultFailedTimeout.Owner]).ShowOnly((int)outcome.RaidResult - (int)PartyRaidResult.CLEARED);
        m_Realm.Sprite = TowerLooks.EmblemOf(DungeonAccess.Realm);
        TextPlayTime.Text = outcome.PlayTime;
        // Added up here from the members' scores, so it covers those in the outcome's list.
        TextTotalScore.Text = $"{outcome.Members.Sum(static member => member.RaidRankingInfo.Score):n0}";
        // Own may be null, and then the fields for the player's rank, score and share are left
        // untouched. Ranking counts from 0, so 0 is first place and shows as 1.
        if (outcome.Own?.RaidRankingInfo is { } own)
        {
            (TextRankingNumber.Text, ImageRankingTop.Active, TextMyScore.Text) = ($"{own.Ranking + 1}", own.Ranking == 0, $"{own.Score:n0}");
            // ScoreRatio is a fraction, shown as a whole percentage: 0.256 becomes 26.
            TextRankingScoreRatio.Text = $"{TextEnum.UI_ETERNALSANCTUM_REWARD_SCORE_RATIO.Text()}{own.ScoreRatio * 100:0}<size=14>%</size>";
        }

        RewardPanel.SetDataSource(outcome.Reward);
        RewardPanel.UpdateView();
        // The window has a fixed set of rows. Past the last member ElementAtOrDefault gives null,
        // which hides the row: with five rows and three members, the last two disappear. Members
        // beyond the last row are not shown.
        foreach (var (place, row) in rank_elements.Index())
            row.Init(outcome.Members.ElementAtOrDefault(place));
    }

    public void btnOk_Click() => SceneManager.CancelMatchingFirst(SceneManager.instance.GoToPrevField);

    public override bool OnDownBackButton()
    {
        btnOk_Click();
        return true;
    }
}

/// <summary>One of those who fought.</summary>
public sealed class UI_EternalSanctum_Reward_Element : BComponent
{
    public Image ImageJob;
    public Label Text_Rank;
    public Label Text_Name;
    public Label Text_ScoreRatio;
    public Label Text_Score;
    public SceneObject tag_me;
    public SceneObject container;

    /// <param name="member">Null for an empty place.</param>
    public void Init(PartyRaidMemberInformation? member)
    {
        // The old texts may stay in a row without a member, because the container around them is
        // hidden.
        container.Active = member is not null;
        if (member is null)
            return;
        GuildLooks.ShowClass(member.CharacterTableIndex, ImageJob);
        (Text_Rank.Text, Text_Name.Text, tag_me.Active) = ($"{member.RaidRankingInfo.Ranking + 1}", member.CharacterName, member.IsPlayer);
        (Text_ScoreRatio.Text, Text_Score.Text) = ($"{member.RaidRankingInfo.ScoreRatio * 100:0}%", $"{member.RaidRankingInfo.Score:n0}");
    }
}

/// <summary>How the guilds' last day ended for the player's. It goes by itself.</summary>
public sealed class UI_EternalSanctum_Result : UIBase
{
    /// <summary>
    /// The numbers are indexes into the three arrays below, so a change here needs the same change
    /// in the order of the arrays.
    /// </summary>
    public enum State
    {
        success = 0,
        success_continue = 1,
        fail = 2,
        fail_continue = 3,
        length = 4,
    }

    private const float DELAY_TIME = 3;

    [KeyedBy(typeof(State))] public SceneObject[] m_containers = [];
    [KeyedBy(typeof(State))] public Label[] m_titles = [];
    [KeyedBy(typeof(State))] public Label[] m_descs = [];

    /// <summary>
    /// Floor 0 stands for holding none. Last 5 and today 0 is fail, last 0 and today 7 is success,
    /// both 0 is fail_continue. When both are held, the whole TowerFloor values are compared: equal
    /// ones give success_continue, and a move from 5 to 7 is success again.
    /// </summary>
    public static State CalcState(TowerFloor lastOwnedFloor, TowerFloor currentOwnFloor) => (lastOwnedFloor.floor, currentOwnFloor.floor) switch
    {
        (0, 0) => State.fail_continue,
        (_, 0) => State.fail,
        (0, _) => State.success,
        _ => lastOwnedFloor == currentOwnFloor ? State.success_continue : State.success,
    };

    public void Init(SC_IndunTowerDailyOccupationInfo message)
    {
        var (last, today, tried) = (message.lastOccupationTowerFloor, message.todayOccupationTowerFloor, message.lastChallengeTowerFloor);
        // Nothing held and nothing tried leaves no floor to name, so the window closes before any
        // state is chosen. Past this point fail_continue has a tried floor other than 0.
        if (last.floor == 0 && today.floor == 0 && tried.floor == 0)
        {
            Close();
            return;
        }

        var state = CalcState(last, today);
        m_containers.ShowOnly((int)state);
        // Names the floor the state is about: the lost one for fail, the tried one for
        // fail_continue, and today's for both kinds of success.
        var floor = state switch
        {
            State.fail => last,
            State.fail_continue => tried,
            _ => today,
        };
        m_titles[(int)state].Text = TextEnum.TOWER_MSG_28.Text(TowerLooks.NameOf(floor.type, floor.floor));
        // Only this description needs a value from the message; those of the other states are left
        // as they are.
        if (state == State.fail)
            m_descs[(int)state].Text = TextEnum.TOWER_MSG_29.Text(message.guildName);
    }

    /// <summary>
    /// The timer starts with the window and does not wait for Init.
    /// </summary>
    protected override void WhenStarted() => After(DELAY_TIME, Close);
}
