/*
 * Plays a season on the screen: goals reached, cells and a line claimed, coins spent, and the
 * ranking's reward fetched after the end. Goals are fulfilled on the server through Play, and the
 * walk waits until the client's AchieveManager shows them as done before it presses. CloseReward
 * ends a claim, since its window lies over the board. The second walk claims all but the last goal
 * without the window, to reach a whole board quickly.
 */
using Brask.UI;
using Engine;
using Server;

namespace Tests;

public sealed class SeasonWalks
{
    /// <summary>
    /// The numbers run on: nine cells from 740101 to 740109, eight lines from 740110 to 740117,
    /// then the whole board. The slots of the board follow the same order.
    /// </summary>
    private const int FirstGoal = 740101, FirstLine = 740110, AllCells = 740118;

    [Fact]
    public void A_season_is_played_from_the_first_cell_to_the_reward_after_its_end() => Walk.Run(Season);

    [Fact]
    public void The_reward_for_a_whole_board_is_seen_before_the_notice_that_it_is_complete() => Walk.Run(WholeBoard);

    private static void WholeBoard()
    {
        using var walk = Walk.InField(new() { Level = 15 }, new() { BonusEvents = null, IsSeen = false });
        walk.Server.Run(static world =>
        {
            for (var goal = FirstGoal; goal < FirstLine; goal++)
                world.Raise(Play(world, goal));
        });
        // Seventeen claims, cells before lines, because a line is done only when its cells are
        // taken. The goal for the whole board is left for the press in the window.
        for (var goal = FirstGoal; goal < AllCells; goal++)
        {
            var reached = goal;
            // The pattern is also false while the goal is missing from the manager, so the wait
            // covers the time before the client knows it.
            walk.Await(() => AchieveManager.instance.GetAchieveData(reached) is { State: AchieveState.Done });
            AchieveManager.instance.SendAchieveComplete(reached);
            walk.Await(() => AchieveManager.instance.GetAchieveData(reached) is { State: AchieveState.Completed });
        }

        UIManager.instance.PageController.OnMenuContentPageOpen(MainMenuListType.SeasonEvent);
        var window = walk.Await<UI_SeasonEventMain>();
        walk.StepSeconds(0.5);
        walk.Press("GameTab");
        var board = (UI_SeasonEventGame_Bingo)window.GetSeaonEventGamePrefab(SeasonEventType.BINGO)!;
        walk.StepSeconds(1.5);
        walk.Press(board.m_BingoSlots[^1]);
        walk.Await<UI_AchieveReward>();
        walk.StepSeconds(0.2);
        // A short moment after the reward has appeared the notice must still be held back. It is
        // confirmed only after the reward is closed.
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        CloseReward(walk);
        walk.Confirm(TextEnum.SeasonEventManager_18005021);
    }

    private static void Season()
    {
        using var walk = Walk.InField(new() { Level = 15, Gold = 10_000 }, new() { BonusEvents = null });
        walk.Press(walk.Open<UI_MenuMain>(UI_PlayButtonSystem.ShortcutMenuItems.MainMenu).Owner.GetAllBelow<UI_MenuMainShortcutButtonState>()[0]);
        var window = walk.Await<UI_SeasonEventMain>();
        walk.StepSeconds(0.5);
        walk.Keep("Home");

        walk.Press("GameTab");
        var board = (UI_SeasonEventGame_Bingo)window.GetSeaonEventGamePrefab(SeasonEventType.BINGO)!;
        walk.StepSeconds(0.5);
        walk.Keep("Board");
        walk.Press(board.m_BingoSlots[0]);
        walk.Await<UI_BMessageBox_Bingo>();
        walk.StepSeconds(0.5);
        walk.Keep("Goal");
        walk.Press(Key.Escape);

        // A new level builds all achievements anew.
        walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, 16));
        // The cells are pressed only after the client has the new level, so the open board has to
        // cope with the achievements built anew.
        walk.Await(static () => CharacterManager.instance.GetSelectedCharacterObjectData()!.Level == 16);
        for (var cell = 0; cell < 3; cell++)
        {
            var goal = FirstGoal + cell;
            walk.Server.Run(world => world.Raise(Play(world, goal)));
            walk.Await(() => AchieveManager.instance.GetAchieveData(goal) is { State: AchieveState.Done });
            walk.Press(board.m_BingoSlots[cell]);
            walk.Press("Take");
            // The third cell completes the first line; the two before it bring up their reward
            // without an effect to wait for.
            if (cell == 2)
            {
                // The line lights up first; the reward would cover it.
                walk.Await(board.AnyProgressBingoEffectTimer);
                walk.StepSeconds(0.3);
                // The cell's reward may not even exist while the line lights up, 0.3 seconds into
                // the effect.
                Assert.False(UIManager.instance.Get<UI_AchieveReward>().Exists());
                walk.Keep("Line", "covered", "lies on");
            }
            CloseReward(walk);
        }
        // Slots 0 to 8 are the cells, so 9 is the first line, the same step as from FirstGoal to
        // FirstLine.
        walk.Press(board.m_BingoSlots[9]);
        CloseReward(walk);
        Assert.Equal(AchieveState.Completed, AchieveManager.instance.GetAchieveData(FirstLine)!.State);
        // The counter word after the number may be one of two, depending on the text in use; both
        // are brought to one before comparing.
        Assert.Equal("25枚", window.m_txtCoinCount.Text.Replace("개", "枚", StringComparison.Ordinal));
        walk.Keep("Paid");

        walk.Press("ShopTab");
        walk.StepSeconds(0.5);
        walk.Keep("Shop");
        walk.Press(ShopWalks.FindCard(740003)!.m_BaseButton!);
        walk.StepSeconds(0.5);
        walk.Keep("Buying");
        walk.Press(walk.Await<UI_BuyItemAmountFixPopup>().m_BuyButton);
        // The purchase takes all 25 coins. Waiting for a leading zero shows that the payment has
        // reached the window, and leaves too little for the second attempt below.
        walk.Await(() => window.m_txtCoinCount.Text.StartsWith('0'), "the payment");
        walk.StepSeconds(3);
        walk.Keep("Bought");
        walk.Press(ShopWalks.FindCard(740003)!.m_BaseButton!);
        walk.Press(walk.Await<UI_BuyItemAmountFixPopup>().m_BuyButton);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("NoCoins");
        walk.Press("m_uiButtonOk");

        walk.Press("RankingTab");
        walk.StepSeconds(1);
        walk.Keep("Ranking");
        walk.Press(window.m_RankingBorad.m_Button_RewardInfo);
        walk.Await<UI_EventRankReward_Popup>();
        walk.StepSeconds(1);
        walk.Keep("Tiers");
        walk.Press(Key.Escape);

        // The next season has begun, and the rewards of this one are handed out.
        walk.Server.Advance(TimeSpan.FromDays(5));
        // The client must have noticed the change of season itself; before that the ranking tab
        // would have no past reward to offer.
        walk.Await(static () => SeasonEventManager.instance.GetPrevSeasonDataByCurrentTIme() is not null);
        walk.StepSeconds(1);
        walk.Keep("NextSeason");
        Assert.Equal(IndicatorState.Attention, IndicatorManager.GetIndicatorState(IndicatorTarget.SeasonEvent));
        walk.Press("RankingTab");
        walk.StepSeconds(1);
        walk.Keep("LastReward");
        walk.Press("Claim");
        walk.Await<UI_RankReward>();
        walk.StepSeconds(2);
        walk.Keep("Reward");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("LastRewardTaken");
        // The unclaimed reward was what lit the mark, so taking it has to put it out.
        Assert.Equal(IndicatorState.No, IndicatorManager.GetIndicatorState(IndicatorTarget.SeasonEvent));
    }

    /// <summary>
    /// Only builds the action that fulfils the goal; the caller raises it. The global:: prefix is
    /// needed because inside Tests the name Server means the namespace Tests.Server.
    /// </summary>
    private static Acted Play(global::Server.World world, int goal)
    {
        var row = world.Tables.Find<AchieveRawData>(goal)!;
        return new(world.Players[0].Character, row.GoalAction, row.GoalCount);
    }

    /// <summary>
    /// Waits until the window no longer exists, so that the next press reaches the board and the
    /// next Await cannot find the old reward.
    /// </summary>
    private static void CloseReward(Walk walk)
    {
        Assert.True(walk.Await<UI_AchieveReward>().m_EffectLoader.IsPlaying);
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.Await(static () => !UIManager.instance.Get<UI_AchieveReward>().Exists());
    }
}
