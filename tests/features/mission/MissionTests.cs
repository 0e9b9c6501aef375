/*
 * Tests missions by the server's replies, by its tables and through the client's windows. The
 * server tests raise kills with Kill and read the outcome of Claim. The two walks use Reach to
 * finish a mission on the server and wait until the client knows it, then press its slot. Where a
 * popup follows, Confirm has to close it before the next press. The currency given in the purchase
 * tests is chosen so that a price of 10 needs both kinds of cash.
 */
using Brask.DataTypes;
using Engine;
using Server;
using Tests.Presentation;

namespace Tests.Server;

public sealed class MissionTests : ServerTest
{
    /// <summary>
    /// The walks count upwards from the first index of a series: Errands is FirstHunt + 3, and the
    /// return missions run from FirstReturn to FirstReturn + 15.
    /// </summary>
    private const int FirstHunt = 311101, SecondHunt = 311102, Errands = 311104, WeekendHunt = 311301, FirstReturn = 311401, ReturnGroup = 310001;

    [Fact]
    public void A_mission_pays_once_and_then_its_successor_begins()
    {
        var player = Play(new());
        Assert.False(Claim(player, FirstHunt));
        Kill(100);
        // The kills count for the first hunt only, since the second has not begun until the first
        // is claimed.
        Assert.False(Claim(player, SecondHunt));

        Assert.True(Claim(player, FirstHunt));
        Assert.Equal(SecondHunt, player.Wait<SC_MissionActive>().missionIndex);
        Assert.False(Claim(player, FirstHunt));
        server.Advance(TimeSpan.FromDays(1));
        // The second hunt is active by now, so these kills finish it, while the first stays paid
        // although a day has passed.
        Kill(100);
        Assert.False(Claim(player, FirstHunt));
        Assert.True(Claim(player, SecondHunt));
    }

    [Fact]
    public void An_events_mission_pays_once_in_each_run()
    {
        var player = Play(new());
        // Days are counted from the round before, so the claims fall on days 0, 2, 3, 5, 9 and 9.
        // Day 2 pays and day 3 does not pay again; day 9, a week after the first payment, pays
        // once more.
        foreach (var (daysLater, pays) in ((int, bool)[])[(0, false), (2, true), (1, false), (2, false), (4, true), (0, false)])
        {
            server.Advance(TimeSpan.FromDays(daysLater));
            // Every round has fresh kills, so a refusal cannot come from a missing count.
            Kill(100);
            Assert.Equal(pays, Claim(player, WeekendHunt));
        }
    }

    /// <summary>
    /// The price of 10 takes the 6 character cash first and leaves 4 for user cash, so agreeing to
    /// 4 succeeds and agreeing to 0 is refused. The second hunt is refused even at the right price
    /// because it has not begun.
    /// </summary>
    [Theory]
    [InlineData(Errands, 4u, true)]
    [InlineData(Errands, 0u, false)]
    [InlineData(SecondHunt, 4u, false)]
    public void Completing_at_once_takes_the_price_as_agreed(int index, uint userCash, bool isDone)
    {
        var player = Play(new() { Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 6), Reward.Of(E_REWARD_TYPE.USER_CASH, 50)] });
        var before = Cash();
        var reply = player.Ask<SC_MissionComplete>(new CS_MissionComplete { missionIndex = (uint)index, isForce = 1, reqUseUserCash = userCash });
        // A refusal must cost nothing, so the expected difference is 0 unless the purchase is
        // done.
        Assert.Equal((isDone, isDone ? 10 : 0), (reply.result == E_RESULT.SUCCESSED, before - Cash()));

        // Adds character cash and both kinds of user cash, so the result shows the whole price
        // however it was split.
        long Cash() => server.Run(world => new[] { CurrencyType.CharacterCash, CurrencyType.UserCashPaid, CurrencyType.UserCashFree }.Sum(world.Players[0].Character.Balance));
    }

    /// <summary>
    /// Collects the indices of faulty rows, so a failure names them. For each mission with a map,
    /// goals holds the zones where a monster is placed; for field boss missions only bosses of a
    /// realm other than the row's count. A row is faulty if no such zone exists or if one of its
    /// own zones is not among them.
    /// </summary>
    [Fact]
    public void Hunts_lead_to_where_their_monsters_are() => Assert.Empty(server.Run(static world =>
        from row in world.Tables.Rows<MissionDataRecord>()
        where row.RefMapIndex > 0
        let goals = world.Tables.Rows<MapObjectData>(world.Tables.Find<SceneData>(row.RefMapIndex)!)
            .Where(static place => place.MapObjectType == MapObjectData.DataType.Monster)
            .Select(place => (place.ZoneID, Kind: world.Tables.Find<MonsterRawDataRecord>(place.ObjectID)!))
            .Where(place => row.GoalAction != CONTENTS_ACTION.KILL_FIELD_BOSS || place.Kind.Type == E_MOB_TYPE.FIELD_BOSS && place.Kind.Realm != (int)row.Realm)
            .Select(static place => place.ZoneID).ToHashSet()
        where goals.Count == 0 || !goals.IsSupersetOf(row.CreateRefZoneIndices())
        select row.Index).ToList());

    [Fact]
    public void The_board_is_worked_through() => Walk.Run(MissionBoard);

    [Fact]
    public void The_return_missions_are_worked_through() => Walk.Run(ReturnMissions);

    private static void MissionBoard()
    {
        using var walk = Walk.InField(new() { Level = 10, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 6), Reward.Of(E_REWARD_TYPE.USER_CASH, 50)] }, new() { BonusEvents = null });
        // Ten kills make the mission in slot 0 ready to claim, which the indicator and the first
        // press below rely on.
        walk.Server.Run(world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.KILL, 10)));
        var board = walk.Open<UI_Mission>(MainMenuListType.Mission);
        var slots = board.missionSlotList.m_missionSlots;
        walk.Keep("Board");
        Assert.True(IndicatorManager.MissionIndicatorInformation.HasReward(0));
        walk.Press("AwakenTab");
        walk.Keep("Awakening");
        walk.Press("MainTab");

        walk.Press(slots[0].m_uiComplete);
        Confirm(walk, "Reward");
        walk.Keep("Paid");
        walk.Press(slots[1].m_CompleteButtonsShortCutOn.m_uiCompleteNow);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
        Confirm(walk);
        // The price of 10 used up the 6 character cash and 4 of the 50 user cash.
        Assert.Equal(46, UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.CASH));
        walk.Keep("Bought");

        // Slots 0 and 1 are already paid and bought. The mission in a slot is FirstHunt plus its
        // position, so slot 2 holds 311103.
        for (var position = 2; position < slots.Length; position++)
        {
            Reach(walk, FirstHunt + position);
            walk.Press(slots[position].m_uiComplete);
            Confirm(walk);
        }
        var talk = walk.Await<UI_Mission_TalkMax>();
        walk.StepSeconds(1);
        walk.Keep("Speech");
        // Escape is pressed with the talk over the board and must not close the board. The talk
        // then reaches entry 311003 and plays its closing tween to the end.
        walk.Press(Key.Escape);
        Assert.True(board.IsLive);
        walk.Await(() => talk.CurrentEventSayData?.Index == 311003);
        walk.Await(() => talk.CloseTweenEnd);
        // With the first group finished, the board is headed by the title of mission 311109.
        Assert.Equal(MissionDataTable.instance.GetItemFromPool(FirstHunt + 8)!.Title, board.missionSlotList.m_uiGroupName.Text);

        walk.Server.Advance(TimeSpan.FromDays(4));
        walk.Await(() => walk.Sees("EventTab"));
        walk.Press("EventTab");
        walk.Keep("Event");
        foreach (var (position, mission) in MissionManager.instance.MissionListByType[(int)MissionType.Event].Index())
        {
            // Asked before each claim, so the mark has to last until the final event mission is
            // paid and be gone right after it.
            Assert.True(UserDataStorage.InGameEventInfo.Value.IsMissionEventNew());
            Reach(walk, mission.index);
            walk.Press(slots[position].m_uiComplete);
            Confirm(walk);
        }
        Assert.False(UserDataStorage.InGameEventInfo.Value.IsMissionEventNew(), "The menu marks an event that has nothing left.");
        walk.Server.Advance(TimeSpan.FromDays(1));
        walk.Await(() => !board.m_event.Active);

        walk.Press(slots[3].m_uiShortCut);
        walk.Await<UI_QuestPage>();
    }

    private static void ReturnMissions()
    {
        using var walk = Walk.InField(new());
        walk.Server.Run(world => world.Get<Missions>().GiveGroup(world.Players[0], ReturnGroup));
        walk.Await(SpecialMissionGroupDataTable.instance.CanSpecialMission);
        var window = walk.Open<UI_NewReturnMission>(MainMenuListType.NewReturnMission);

        // A kill leaves the player on the page that he reads.
        walk.Press(window.m_RightButton);
        walk.Server.Run(static world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.KILL)));
        // Waiting for the count proves that the client has handled the kill before the page is
        // checked.
        walk.Await(static () => MissionManager.instance.GetMissionData(FirstReturn)!.currentValue == 1);
        Assert.Equal(FirstReturn + 15, window.GetCurrentPageLastIndex());
        walk.Press(window.m_LeftButton);
        // Sixteen missions fill two pages of eight, and step % 8 is the slot on its page. The loop
        // never turns the page itself, so the window has to move on after step 7.
        for (var step = 0; step < 16; step++)
        {
            Reach(walk, FirstReturn + step);
            Assert.Equal(IndicatorState.Attention, IndicatorManager.NewReturnMissionIndicatorInformation.IndicatorState);
            if (step == 2)
                walk.Keep("Path");
            // Step 2 claims through the button of the selected mission, so that both ways of
            // claiming are covered.
            walk.Press(step == 2 ? window.m_SelectMissionClaimButton : window.m_NewReturnMissionSlots[step % 8]);
            walk.Await(() => MissionManager.instance.IsCompleted(FirstReturn + step));
            if (step == 2)
            {
                walk.Keep("Taken");

                // The second press of a double click does not set out for the next goal.
                walk.Click(Input.Mouse);
            }
            // Only steps 7 and 15, the last of their pages, bring the popup handled below.
            if (step % 8 != 7)
                continue;

            // Who became stronger behind the popup hears of it when that is gone.
            walk.Await<UI_MissionComplete>();
            // Old growth news still on the screen would be mistaken for the new one in the check
            // below.
            walk.Await(() => !walk.Sees("UI_StatusGrowth"), "the end of earlier news");
            walk.Server.Run(static world =>
            {
                var player = world.Players[0];
                var (bag, weapon) = (player.Character.State<Bag>(), player.Character.State<Outfit>().Worn().Gear.snArr[(int)E_CHARACTER_EQUIP_SLOT.WEAPON]);
                // The with expression makes a changed copy, so the weapon gains its 9 levels only
                // when Update puts that copy back into the bag.
                bag.Update(bag[weapon] with { nLv = bag[weapon].nLv + 9 });
                world.Get<Equipment>().Refresh(player);
            });
            // Gives the news time to arrive, so that its absence means it is held back and not
            // merely late.
            walk.StepSeconds(0.5);
            Assert.False(walk.Sees("UI_StatusGrowth"));
            Confirm(walk, $"Page{step / 8}");
            walk.Await<UI_StatusGrowth>();
            walk.StepSeconds(4);
        }
        Assert.False(SpecialMissionGroupDataTable.instance.CanSpecialMission());
        walk.Press(window.m_LeftButton);
        Assert.Equal(FirstReturn + 7, window.GetCurrentPageLastIndex());

        // The back key closes the reward alone, and a link of the reward leaves nothing open over its page.
        walk.Press(window.m_NewReturnMissionSlots[3]);
        walk.Press(window.m_SelectMissionReward);
        walk.Await<UI_RewardPopup>();
        walk.Press(Key.Escape);
        Assert.True(window.IsLive);
        walk.Press(window.m_SelectMissionReward);
        walk.Press("m_ScrollViewUse/m_TextTitle");
        walk.Await<UI_ItemDevelopment>();
        Assert.False(window.Exists());
        UIManager.instance.PageController.BackToFirst();

        // The next page opens also when a change of map has taken the popup away.
        walk.Server.Run(static world =>
        {
            // Takes the last mission of each page out of the paid ones, so the group can be given
            // again and a page's popup provoked once more.
            world.Players[0].Character.State<MissionBook>().Paid.ExceptWith([FirstReturn + 7, FirstReturn + 15]);
            world.Get<Missions>().GiveGroup(world.Players[0], ReturnGroup);
        });
        Reach(walk, FirstReturn + 7);
        // The link of the reward closed the earlier window, so the variable must be set to the new
        // one.
        window = walk.Open<UI_NewReturnMission>(MainMenuListType.NewReturnMission);
        walk.Press(window.m_NewReturnMissionSlots[7]);
        walk.Await<UI_MissionComplete>();
        // Travels with the popup still open; Confirm is left out on purpose, as the change of map
        // has to remove it.
        CutsceneWalks.Travel(walk, 1002);
        Assert.True(SpecialMissionGroupDataTable.instance.CanSpecialMission());
    }

    /// <summary>
    /// Finishes a mission on the server and returns only when the client's own data says so, which
    /// makes a press straight afterwards valid. The client must already hold the mission.
    /// </summary>
    private static void Reach(Walk walk, int index)
    {
        walk.Server.Run(world => world.Get<Missions>().Reach(world.Players[0].Character, index));
        walk.Await(() => MissionManager.instance.GetMissionData(index)!.IsDone);
    }

    /// <summary>
    /// Closes the reward popup, taking a picture first if a name is given. It waits for the opening
    /// tween before pressing, and for the popup to be gone, so that the next call cannot find the
    /// old one.
    /// </summary>
    private static void Confirm(Walk walk, string? picture = null)
    {
        // A new level of reputation is told first.
        walk.Await(static () => PacketFlow.TryGetScreen<UI_MissionComplete>(out _) || PacketFlow.TryGetScreen<UI_Reputation_Increase>(out _), "the popup");
        if (PacketFlow.TryGetScreen<UI_Reputation_Increase>(out _))
        {
            walk.StepSeconds(0.4);
            walk.Click(new System.Numerics.Vector2(640, 100));
        }
        var popup = walk.Await<UI_MissionComplete>();
        walk.Await(() => popup.OpenTweenEnd);
        if (picture is not null)
            walk.Keep(picture);
        walk.Press(popup.m_CloseButton);
        walk.Await(() => !popup.Exists());
    }

    /// <summary>
    /// True only for SUCCESSED; every other result becomes false, so a test cannot tell from it why
    /// a claim was refused.
    /// </summary>
    private static bool Claim(ThinClient player, int index) =>
        player.Ask<SC_MissionComplete>(new CS_MissionComplete { missionIndex = (uint)index }).result == E_RESULT.SUCCESSED;

    /// <summary>
    /// Raises one event that carries the whole count, not one event for each kill.
    /// </summary>
    private void Kill(int count) => server.Run(world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.KILL, count)));
}
