/*
 * Draws the list rows, the goals and the detail panel of the weekday dungeon screen. A row keeps
 * the map index and the callback it was given, and a click hands the index back to the screen,
 * which then redraws rows and panel. The panel's UpdateView takes the chosen rule from UIData,
 * lets ShowGoals compare the character with the wave goals, and lets ShowEntry choose the entry
 * button. It runs again on every currency change, so it must not disturb what the player has open.
 */
using Engine;
using UIData = UI_SpecialDungeon_Daily.UIData;

/// <summary>One difficulty in the list of a day's dungeons.</summary>
public sealed class UI_SpecialDungeon_ListItem : BComponent
{
    /// <summary>
    /// Rows are reused for other dungeons, so each UpdateView replaces the index together with the
    /// callback, and a click reports what the row shows now.
    /// </summary>
    private int m_mapIndex;
    private Action<int>? m_onSelect;

    public SceneObject m_imgSelected;
    public Label m_txtTitle;
    public Color m_txtTitleNormalColor = Color.White;
    public Color m_txtTitleSelectedColor = Color.White;
    public SceneObject m_imgInvalidSign;
    public Label m_txtLock;

    public static string NameOf(int difficulty) => (difficulty switch
    {
        1 => TextEnum.Dungeon_Difficulty1,
        2 => TextEnum.Dungeon_Difficulty2,
        3 => TextEnum.Dungeon_Difficulty3,
        _ => TextEnum.Dungeon_DifficultyOther,
    }).Text();

    public void UpdateView(WeekDayDungeonRuleData rule, bool selected, Action<int> onSelect)
    {
        (m_mapIndex, m_onSelect) = (rule.MapIndex, onSelect);
        m_imgSelected.Active = selected;
        (m_txtTitle.Text, m_txtTitle.Color) = (NameOf(rule.Difficulty), selected ? m_txtTitleSelectedColor : m_txtTitleNormalColor);
        // A locked dungeon is only marked here and can still be selected; ShowEntry is what
        // withholds its entry buttons.
        m_imgInvalidSign.Active = !UIData.IsUnlocked(rule);
        m_txtLock.Text = rule.ContentLimitText;
    }

    public void OnClick() => m_onSelect?.Invoke(m_mapIndex);
}

/// <summary>One of the three goals of a weekday dungeon.</summary>
public sealed class WeekdayGoal : BComponent
{
    public Image m_rewardIcon;
    public Label m_wave, m_rewardCount;
    public SceneObject m_reachable;
    public SceneObject m_unreachable;
    public SceneObject m_detail;
    public Label m_attack;
    public Label m_defence;

    /// <summary>
    /// The wave is the number to print, not an index. The attack and defence shown are the least
    /// that the goal asks.
    /// </summary>
    public void Show(WeekDayDungeonWaveData goal, int wave, Sprite? icon, bool isReachable)
    {
        m_wave.Text = TextEnum.Weekday_Wave.Text() + wave;
        (m_rewardIcon.Sprite, m_rewardCount.Text) = (icon, $"+{goal.RewardAmount}");
        (m_reachable.Active, m_unreachable.Active) = (isReachable, !isReachable);
        (m_attack.Text, m_defence.Text) = (StringUtil.StringThousandsSeperate(goal.PowerMin), StringUtil.StringThousandsSeperate(goal.DefMin));
    }
}

/// <summary>How far the character may expect to get in a weekday dungeon, what that gives, and what the entry costs.</summary>
public sealed class UI_SpecialDungeon_DungeonInfo : BComponent
{
    /// <summary>
    /// NoGoal equals what FindLastIndex returns when nothing matches, and it is no valid index, so
    /// the same value also closes the details of every goal.
    /// </summary>
    private const int WavesPerGoal = 5, NoGoal = -1;

    /// <summary>Where the gauge ends before the first goal, and at each.</summary>
    private static readonly float[] GaugeMarks = [0, 0.363f, 0.676f, 1];

    public Label m_txtMapName;
    public Label m_txtDifficulty;
    public Label m_txtGoalWave;
    public Label m_txtGoalAttack;
    public Label m_txtGoalDefence;
    public Label m_txtPlayerAttack;
    public Label m_txtPlayerDefence;
    public WeekdayGoal[] m_goals = [];
    public UI_Gauge m_GaugeGoal;
    public Image m_imgExpectedReward;
    public Label m_txtExpectedName;
    public Label m_txtExpectedCount;
    public Image m_imgBoss;
    public Label m_txtTickets;
    /// <summary>Those on sale are for today's dungeons.</summary>
    public Button m_btBuyTickets;
    public Button m_btEnterFree;
    public Button m_btEnterCharge;
    public Button m_btEnterImpossible;
    public Label m_txtEnterChargeCount;
    public Label m_txtEnterImpossible;
    public SceneObject m_imgCash;
    public SceneObject m_eventDiscount;
    public Label m_txtEventPrice;
    public Label m_txtEventDiscountPrice;
    public SceneObject m_eventBubble;
    public Label m_txtEventBubble;
    /// <summary>The next press, wherever it is, closes the details of a goal.</summary>
    public SceneObject m_objGardBackGround;

    /// <summary>
    /// The rule drawn last, kept to tell a change of dungeon from a mere refresh.
    /// </summary>
    private WeekDayDungeonRuleData? m_rule;

    public void UpdateView(UIData data)
    {
        // The old content stays in place; the screen hides the panel when no rule is selected.
        if (data.SelectedRule is not { } rule)
            return;

        // He may read the details of a goal while his character hunts on, and each kill pays gold.
        if (rule != m_rule)
            OnButtonGard();
        m_rule = rule;
        m_txtMapName.Text = SceneDataTable.instance.Get(rule.MapIndex)?.SceneName ?? "";
        m_txtDifficulty.Text = $"[{UI_SpecialDungeon_ListItem.NameOf(rule.Difficulty)}]";
        m_imgBoss.Sprite = DungeonLooks.SpriteOf(rule.PortraitIcon);
        // The pattern also demands at least one goal, because ShowGoals reads goals[0] even when
        // none is reached.
        if (WeekDayDungeonWaveDataTable.instance.GetDifficulty(rule.Difficulty) is [_, ..] goals && DungeonAccess.Character is { } character)
            ShowGoals(rule, goals, character.TotalAttack, character.TotalDefence);
        ShowEntry(data, rule);
    }

    /// <summary>
    /// Opens the details at this index and closes the others. The background that catches the next
    /// press is active only while a goal is chosen.
    /// </summary>
    public void OnBTInfoWave(int goal)
    {
        foreach (var (index, view) in m_goals.Index())
            view.m_detail.Active = index == goal;
        m_objGardBackGround.Active = goal != NoGoal;
    }

    public void OnButtonGard() => OnBTInfoWave(NoGoal);

    private void ShowGoals(WeekDayDungeonRuleData rule, List<WeekDayDungeonWaveData> goals, int attack, int defence)
    {
        // Takes the last goal whose two minimums are both met. Those before it count as reached
        // without a check of their own, so the table has to list the goals of a difficulty from
        // easy to hard.
        var reached = goals.FindLastIndex(goal => attack >= goal.PowerMin && defence >= goal.DefMin);
        // When no goal is reached, the first one serves as the measure, so the player sees what he
        // lacks.
        var measure = goals[Math.Max(reached, 0)];
        m_txtGoalWave.Text = reached == NoGoal ? TextEnum.Weekday_NoGoal.Text() : TextEnum.Weekday_Wave.Text() + (reached + 1) * WavesPerGoal;
        Compare(m_txtGoalAttack, m_txtPlayerAttack, attack, measure.PowerMin, measure.PowerMax);
        Compare(m_txtGoalDefence, m_txtPlayerDefence, defence, measure.DefMin, measure.DefMax);
        // The marks start with the state before the first goal, hence the shift by one: none
        // reached gives 0, and reached 1, the second goal, gives 0.676. Past the last mark the
        // gauge is left alone.
        if (reached + 1 < GaugeMarks.Length)
            m_GaugeGoal.Initialize(GaugeMarks[reached + 1], 1);

        var item = DungeonLooks.ItemOf(rule.RewardIndex);
        (m_imgExpectedReward.Sprite, m_txtExpectedName.Text) = (DungeonLooks.SpriteOf(item?.icon_name), item?.Name ?? "");
        // The rewards of the reached goals add up: amounts of 10, 20 and 30 with reached 1 give
        // 30. With none reached, Take(0) gives a sum of 0.
        m_txtExpectedCount.Text = TextEnum.Weekday_ExpectedCount.Text(goals.Take(reached + 1).Sum(static goal => goal.RewardAmount));
        // Either side may be shorter, so only goals that have both data and a view are drawn. The
        // printed wave for index 2 is (2 + 1) * 5 = 15.
        for (var i = 0; i < Math.Min(goals.Count, m_goals.Length); i++)
            m_goals[i].Show(goals[i], (i + 1) * WavesPerGoal, m_imgExpectedReward.Sprite, i <= reached);
    }

    /// <summary>
    /// The goal label shows only the lower bound; the upper one matters just for the colour of the
    /// character's own value.
    /// </summary>
    private static void Compare(Label goal, Label own, int has, int least, int most)
    {
        goal.Text = StringUtil.StringThousandsSeperate(least);
        (own.Text, own.Color) = (StringUtil.StringThousandsSeperate(has), QuestManager.instance.GetRequiredStatusColor(has, least, most));
    }

    private void ShowEntry(UIData data, WeekDayDungeonRuleData rule)
    {
        // Null stands both for a locked dungeon and for the lack of a ticket or price. The three
        // buttons follow from it: null shows the impossible one, 0 the free one, and more than 0
        // the charged one.
        var price = UIData.IsUnlocked(rule) ? data.NextPrice : null;
        m_txtTickets.Text = $"{data.Ticket.tickets} / {data.Ticket.capacity}";
        m_btBuyTickets.Owner.Active = data.IsToday;
        m_btEnterImpossible.Owner.Active = price is null;
        // Being locked comes before the lack of tickets, so a player who has neither reads the
        // unlock condition.
        m_txtEnterImpossible.Text = UIData.IsUnlocked(rule) ? TextEnum.Weekday_NoTickets.Text() : rule.ContentLimitText;
        m_btEnterFree.Owner.Active = price?.price == 0;
        m_btEnterCharge.Owner.Active = price?.price > 0;
        if (price is { price: > 0 } charge)
            ShowPrice(data, charge);
    }

    private void ShowPrice(UIData data, Price price)
    {
        var (events, account) = (UserDataStorage.InGameEventInfo.Value, UserDataStorage.AccountInfo.Value);
        var isEvent = events.IsEventContent(data.DiscountEvent);
        // The plain price and the event display take turns. Both price labels get the undiscounted
        // price below, and the discounted one has its own label.
        m_txtEnterChargeCount.Owner.Active = m_imgCash.Active = !isEvent;
        m_eventDiscount.Active = m_eventBubble.Active = isEvent;
        m_txtEnterChargeCount.Text = m_txtEventPrice.Text = StringUtil.StringThousandsSeperate(price.price);
        m_txtEnterChargeCount.Color = account.GetCurrency(price.priceType) >= price.price ? Color.White : new(1, 0, 0);
        m_txtEventDiscountPrice.Text = StringUtil.StringThousandsSeperate(data.Discounted(price));
        m_txtEventBubble.Text = TextEnum.Weekday_Discount.Text(events.GetDiscount(data.DiscountEvent));
    }
}
