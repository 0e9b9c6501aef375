/*
 * Climbs the towers through the client's own windows while the server runs behind it, from the
 * menu through the fight and the result back to the field. A walk opens the tower screen, enters a
 * floor, and then waits by AwaitFloor or AwaitMap until the client has arrived, since presses made
 * earlier would meet the wrong scene. Climbs and guilds are set up directly on the server, and a
 * guild is then sent to the client by SendAll. The clock is moved on the server too, to run out of
 * time, to close the tower or to begin a new day.
 */
using Engine;
using Server;
using Tests.Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class TowerWalks
{
    /// <summary>
    /// Map numbers that are compared with the scene the client is in. Field is where the walks
    /// start and where they return to after a run.
    /// </summary>
    private const int Field = 1001, First = 7501, FirstOfBeasts = 7511, SecondOfBeasts = 7512, GuildFloor = 7552;

    /// <summary>What a warrior has found when the towers open.</summary>
    private static readonly int[] Armour = [181400, 181401, 181402, 181403, 181404, 181407, 187401, 187402];

    [Fact]
    public void The_tower_is_climbed_from_the_menu_floor_by_floor_and_back_to_the_field() => Walk.Run(TowerClimb);

    [Fact]
    public void A_guild_picks_its_floor_fights_for_it_and_wakes_up_as_its_owner() => Walk.Run(GuildTower);

    [Fact]
    public void A_climber_who_falls_stands_up_once_and_runs_out_of_time() => Walk.Run(TowerDefeat);

    [Fact]
    public void Members_of_a_guild_fight_for_its_floor_together() => Walk.Run(GuildTowerParty);

    [Fact]
    public void A_master_lets_his_guild_pick_the_fifth_floor_by_itself() => Walk.Run(GuildAutoPick);

    [Fact]
    public void The_tower_closes_at_half_past_three_and_nothing_else_with_it() => Walk.Run(TowerCloses);

    private static void TowerCloses()
    {
        using var walk = Walk.InField(new() { Level = 18 });
        // A walk starts at noon, so this leads to 3:29 in the morning, one minute before the tower
        // closes.
        walk.Server.Advance(new TimeSpan(15, 29, 0));
        walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        // The plus beside the cash leads from the tower into the shop, so the tower's page waits
        // behind it while the hour strikes.
        walk.Press(UIManager.instance.uiGameSystemTopBar.currencyCollection!.m_currencyWidgets.Single(static widget => widget.Type == CurrencyType.CharacterCash).m_plusButton);
        walk.Await(static () => UIManager.instance.PageController.CurrentPage is UIPage_Shop, "the shop");
        walk.Server.Advance(TimeSpan.FromMinutes(1));
        walk.StepSeconds(2);
        // The closing must not pull away the page in front, which has nothing to do with the
        // tower. The player learns of it when he goes back.
        Assert.IsType<UIPage_Shop>(UIManager.instance.PageController.CurrentPage);

        walk.Press(Key.Escape);
        walk.StepSeconds(2);
        Assert.Equal(TextEnum.TOWER_MSG_33.Text(), walk.Await<UI_BMessageBox>().TextContents);
        Assert.False(walk.Sees(nameof(UI_EternalSanctum)));
    }

    private static void GuildAutoPick()
    {
        using var walk = Walk.InField(new() { Level = 26 });
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            // The guild's floor follows the tower that is furthest behind, so five towers have to
            // stand at 5 before the fifth floor can be chosen.
            for (var tower = 0; tower < 5; tower++)
                hero.State<TowerClimb>().Floors[tower] = 5;
            world.Get<GuildJoining>().Found(hero, "Climbers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            // The guild has been founded on the server without a request from the client, so its
            // state has to be sent before the windows can show it.
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        walk.Await(static () => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        walk.Press("Options");
        var floor = walk.Await<UI_GuildOption_Popup>().m_autoPickFloor;
        walk.StepSeconds(0.5);
        // What is typed need not be what counts: 4 is turned into 0, and 23, far above the cleared
        // floors, into 5.
        foreach (var (typed, expected) in new[] { ("4", 0), ("23", 5) })
        {
            walk.Press(floor.m_input);
            walk.Type(typed);
            walk.Press(Key.Enter);
            Assert.Equal(expected, floor.Value);
        }
        // News on the screen would get into the picture, so it has to be gone first.
        walk.Await(() => !walk.Sees(nameof(UI_SystemMessage)), "the end of the news of the hour");
        walk.Keep("Fifth");
        walk.Press("Confirm");
        // Nobody presses the pick here. The client must do it by itself once the option is
        // confirmed, and without a box that asks for an answer.
        walk.Await(static () => UserDataStorage.GuildInfo.Value.GetIndunTowerChellengeFloor() == 5, "the pick", seconds: 15);
        walk.StepSeconds(1);
        Assert.False(walk.Sees("m_uiButtonOk"));

        // While the day is settled nothing can be picked, and it is not tried.
        walk.Server.Advance(walk.Server.Run(static world => world.Clock.Now.Date.AddDays(1).AddHours(3.52) - world.Clock.Now));
        walk.Server.Run(static world => world.Get<Guilds>().SendAll(world.Players[0]));
        GuildManager.instance.AutoIndunPickOn();
        var refusals = 0;
        // Counts the tower's answers during the 25 seconds below. Zero shows that the client has
        // not even asked, which the missing message box alone would not prove.
        PacketFlow_EternalSanctum.On_IndunTowerInfo.Add(() => refusals++);
        walk.StepSeconds(25);
        Assert.Equal((0, false, 0), (UserDataStorage.GuildInfo.Value.GetIndunTowerChellengeFloor(), walk.Sees("m_uiButtonOk"), refusals));
        // Half an hour later it is past four, the day is settled, and the pick has to come without
        // another press.
        walk.Server.Advance(TimeSpan.FromMinutes(30));
        walk.Await(static () => UserDataStorage.GuildInfo.Value.GetIndunTowerChellengeFloor() == 5, "the next day's pick", seconds: 15);
    }

    private static void TowerClimb()
    {
        using var walk = Walk.InField(new() { Level = 18, Gear = Armour, Cash = 100 });
        // What the fights bring.
        walk.Varying = ["<Item_Gold>"];
        var screen = walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        walk.Keep("Tower");
        walk.Press("Dragon");
        walk.StepSeconds(0.5);
        walk.Keep("Dragon");
        walk.Press("Beast");
        walk.StepSeconds(0.5);
        // Enters the tower whose tab was pressed last, which is why the beasts' first map is
        // awaited next.
        walk.Press(screen.m_floorInfo.m_btnEnter);
        AwaitFloor(walk, FirstOfBeasts);
        walk.StepSeconds(4);
        walk.Keep("FirstWave");

        // He looks at another tower meanwhile. The result is that of his own.
        walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        walk.Press("Dragon");
        walk.StepSeconds(0.5);
        // Closes the pages while the dragon tab is still selected, so the result has to name the
        // floor of the run and not the one last looked at.
        UIManager.instance.PageController.BackToFirst();
        // Longer steps shorten the fight: 120 seconds take 1200 steps at 0.1 instead of 3600 at a
        // thirtieth. The finer step returns before pictures are taken.
        walk.Frame = 0.1;
        var banner = walk.Await<UI_DailyDungeon_Result>(seconds: 120);
        walk.StepSeconds(0.5);
        Assert.Contains("1", banner.m_clearMessage.Text, StringComparison.Ordinal);
        var result = walk.Await<UI_GameResult_EternalSanctum>(seconds: 120);
        walk.Frame = 1 / 30.0;
        walk.StepSeconds(1);
        walk.Keep("Cleared");

        // Who still hammers his keys has no fight behind the result.
        walk.Press(Key.Digit4);
        walk.StepSeconds(0.5);
        Assert.Equal(AIStateTypes.Idle, walk.Player.Controllers.BController.AIState);

        // Up, and there he gives up.
        walk.Press("NextFloor");
        AwaitFloor(walk, SecondOfBeasts);
        walk.StepSeconds(1);
        walk.Keep("SecondFloor");
        walk.Press("LeaveRun");
        // Calls the popup's own handler, and the box that follows asks once more before the run is
        // given up.
        UIManager.instance.Get<UI_Exit_Popup>()!.OnClick_Exit();
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        result = walk.Await<UI_GameResult_EternalSanctum>();
        walk.StepSeconds(1);
        walk.Keep("GivenUp");

        // He has followed a call meanwhile, and is asked before he leaves the queue.
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Indun, 4301);
        walk.StepSeconds(0.5);
        walk.Press("Retry");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        AwaitFloor(walk, SecondOfBeasts);
        Assert.False(walk.Player.LivingData.ActionLock.IsLock);
        KillAll(walk);
        walk.Await<UI_GameResult_EternalSanctum>();
        walk.StepSeconds(1);
        walk.Press("ToField");
        AwaitMap(walk, Field);
        screen = walk.Await<UI_EternalSanctum>();
        walk.StepSeconds(1);
        walk.Keep("Back");

        // A floor that he has long cleared takes nothing back.
        walk.PointAt(screen.m_floorScrollView.Owner);
        // Brings the first floor into view, as the list has followed him up to the higher ones.
        walk.TurnWheel(-20);
        walk.StepSeconds(0.5);
        // The list can hold entries that no longer exist, so these are sorted out before the floor
        // is read. Exactly one must be left.
        walk.Press(screen.m_floorScrollView.GetItems<UI_EternalSanctumFloor>().Single(static floor => floor.Exists() && floor.floor == 1)!.m_imgFloor);
        walk.StepSeconds(0.5);
        walk.Press(screen.m_floorInfo.m_btnEnter);
        AwaitFloor(walk, FirstOfBeasts);
        KillAll(walk);
        walk.Await<UI_GameResult_EternalSanctum>();
        // Floor 1 has been cleared again after floor 2, and the record must stay at 2.
        Assert.Equal(2, UserDataStorage.EternalSanctumInfo.Value.cleared_floor);
        walk.StepSeconds(1);
        walk.Press("ToField");
        AwaitMap(walk, Field);
        walk.Await<UI_EternalSanctum>();
        for (var page = 0; page < 3; page++)
        {
            walk.StepSeconds(1);
            walk.Press(Key.Escape);
        }
        walk.StepSeconds(1);
        var place = walk.Player.Owner.Position;
        // Walking proves that the keys belong to the character again once the three pages are
        // closed, so no window still holds them.
        walk.Hold(Key.W, 1);
        Assert.NotEqual(place, walk.Player.Owner.Position);
    }

    private static void GuildTower()
    {
        using var walk = Walk.InField(new() { Level = 20, GearLevel = 20 });
        // What the fight brings.
        walk.Varying = ["自分のポイント", "全員のポイント", "<Row_Selected>", "<Icon_Raid_Crown>  1  <Icon_Guild>"];
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            hero.State<TowerClimb>().Floors[0] = 2;
            var guild = world.Get<GuildJoining>().Found(hero, "Climbers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        var screen = walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        walk.Press("MyFloor");
        var second = screen.m_floorScrollView.GetItems<UI_EternalSanctumFloor>().Single(static floor => floor.Exists() && floor.floor == 2)!;
        walk.Press(second.m_imgFloor);
        walk.StepSeconds(0.5);
        walk.Keep("Free");
        walk.Press("GuildRewards");
        walk.Await<UI_EternalSanctumRewardInfo_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Rewards");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Pick");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Question");
        walk.Press("m_uiButtonOk");
        // The button for the challenge shows up once the server has accepted the pick, so it is
        // the sign to wait for.
        walk.Await(() => walk.Sees("Challenge"), "the pick");
        walk.StepSeconds(0.5);
        walk.Keep("Picked");
        walk.Press("Challenge");
        walk.Await<UI_EternalSanctum_Enter_Send>();
        walk.StepSeconds(0.5);
        walk.Keep("Choice");
        walk.Press("Solo");
        AwaitMap(walk, GuildFloor);
        walk.Await(static () => FieldManager.instance.PartyRaidController.IsStarted, "the start");
        walk.StepSeconds(2);
        walk.Keep("Fight");
        walk.Frame = 0.1;
        // Attacks with the space bar for a second and then uses the next skill, 1 to 4 and round
        // again. The fight has no fixed length, so the loop runs until the reward window is there.
        for (var skill = Key.Digit1; !walk.Sees(nameof(UI_EternalSanctum_Reward)); skill = skill == Key.Digit4 ? Key.Digit1 : skill + 1)
        {
            walk.Hold(Key.Space, seconds: 1);
            walk.Press(skill);
        }
        walk.Frame = 1 / 30.0;
        walk.StepSeconds(1);
        walk.Keep("Won");
        walk.Press("Ok");
        AwaitMap(walk, Field);
        walk.Await<UI_EternalSanctum>();
        walk.StepSeconds(1);
        // Back in the field the screen must show the floor that he has fought on, not the one it
        // would choose by itself.
        Assert.Equal(2, UserDataStorage.EternalSanctumInfo.Value.selected_floor);
        walk.Press("Members");
        walk.Await<UI_EternalSanctumMemberInfo_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Points");

        // The next morning the floor is his.
        walk.Server.Advance(TimeSpan.FromDays(1));
        // How many windows are open depends on what the new day has brought up, so he goes back
        // until neither the tower nor the menu is seen.
        while (walk.Sees("GuildRewards") || walk.Sees("UI_MenuArena"))
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
        walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        // The owner's window must come by itself when the tower is opened on the next day.
        walk.Await<UI_EternalSanctum_Result>();
        walk.StepSeconds(0.5);
        walk.Keep("Morning");
    }

    private static void TowerDefeat()
    {
        using var walk = Walk.InField(new() { Level = 22, Cash = 100 });
        var screen = walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        walk.Press(screen.m_floorInfo.m_btnEnter);
        AwaitFloor(walk, First);

        // Who leaves where he has fallen finds the floors again at home.
        walk.Fall();
        // He leaves without standing up. The screen must be open again in the field, because the
        // next entry is pressed there.
        walk.Press("Exit/Leave");
        AwaitMap(walk, Field);
        screen = walk.Await<UI_EternalSanctum>();
        walk.StepSeconds(1);
        // News that has waited behind the menu waits on: the floor is about to begin.
        GameApp.instance.OpeningQueue.AddWindow(static () => UI_Tutorial_Reward.Show([], isMailed: false));
        walk.Press(screen.m_floorInfo.m_btnEnter);
        AwaitFloor(walk, First);
        Assert.False(walk.Sees(nameof(UI_Tutorial_Reward)));
        FallAndStandUp(walk);
        // The revival has not bought him more time: five minutes later the run is over.
        walk.Server.Advance(TimeSpan.FromMinutes(5));
        walk.Await<UI_GameResult_EternalSanctum>();
        walk.StepSeconds(1);
        walk.Keep("TimeOut");

        // Who still presses his keys has no fight behind the result.
        walk.Press(Key.Digit4);
        walk.StepSeconds(0.5);
        Assert.Equal(AIStateTypes.Idle, walk.Player.Controllers.BController.AIState);

        // Towards four in the morning the tower is closed.
        walk.Server.Advance(TimeSpan.FromHours(15.6));
        walk.Press("Retry");
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, Field);
    }

    private static void GuildTowerParty()
    {
        using var walk = Walk.InField(new() { Level = 26, Cash = 100 });
        var mate = walk.Meet("Aldis", new() { Level = 26 });
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            hero.State<TowerClimb>().Floors[0] = 2;
            // The guild is founded and the second player admitted in one go, so both are members
            // when the state is sent.
            world.Get<GuildJoining>().Admit(world.Get<GuildJoining>().Found(hero, "Climbers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]), world.Players[1].Character);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        var screen = walk.Open<UI_EternalSanctum>(Menu.EternalSanctum);
        walk.StepSeconds(1);
        walk.Press("MyFloor");
        walk.Press(screen.m_floorScrollView.GetItems<UI_EternalSanctumFloor>().Single(static floor => floor.Exists() && floor.floor == 2)!.m_imgFloor);
        walk.StepSeconds(0.5);
        walk.Press("Pick");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);

        // A refused pick leaves him at his floor.
        SetClimb(0);
        walk.Press("m_uiButtonOk");
        walk.Await<UI_BMessageBox>(static box => box.TextContents == TextEnum.TOWER_MSG_37.Text());
        // Put back before the refusal is closed, so that the second pick, with the same presses,
        // succeeds.
        SetClimb(2);
        walk.Press("m_uiButtonOk");
        walk.StepSeconds(1);
        Assert.Equal(2, UserDataStorage.EternalSanctumInfo.Value.selected_floor);
        walk.Press("Pick");
        walk.Press("m_uiButtonOk");
        walk.Await(() => walk.Sees("Challenge"), "the pick");
        walk.StepSeconds(0.5);
        walk.Press("Challenge");
        walk.Await<UI_EternalSanctum_Enter_Send>();
        walk.StepSeconds(0.5);
        walk.Press("Together");
        walk.EnterTogether(mate, GuildFloor, E_INDUN_ENTRY_MODE.TOWER_GUILD_PARTY);
        AwaitMap(walk, GuildFloor);
        walk.Await(static () => FieldManager.instance.PartyRaidController.IsStarted, "the start");
        FallAndStandUp(walk);
        // A blow in his name gives him points, so the run that ends by time still has something to
        // show.
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Actors.OfType<Monster>().First(), world.Players[0].Actor!, 5000, isShown: false));

        // The question whether to leave has no sense beside the result.
        UI_Exit_Popup.Show();
        // Leaves the question open on purpose. The end of the run must show its result with an Ok
        // that can be pressed in spite of it.
        UIManager.instance.Get<UI_Exit_Popup>()!.OnClick_Exit();
        walk.Await<UI_BMessageBox>();
        walk.Server.Advance(TimeSpan.FromMinutes(3));
        walk.Await<UI_EternalSanctum_Reward>();
        walk.StepSeconds(1);
        walk.Keep("TimeOut");
        walk.Press("Ok");
        AwaitMap(walk, Field);

        void SetClimb(int floor) => walk.Server.Run(world => world.Players[0].Character.State<TowerClimb>().Floors[0] = floor);
    }

    /// <summary>
    /// Needs the cash that the walk was given and a run that is under way. It returns once the
    /// client itself no longer sees him as dead.
    /// </summary>
    private static void FallAndStandUp(Walk walk)
    {
        walk.Fall();
        walk.StepSeconds(1.5);
        walk.Keep("Fallen");
        walk.Press("ReviveHere");
        walk.Await(() => !walk.Player.IsDie(), "his revival");
        walk.StepSeconds(1);
    }

    private static void AwaitFloor(Walk walk, int map)
    {
        // The scene alone is not enough, as it is there before the run has begun. The state of the
        // run is awaited as well.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && IndunManager.instance.DungeonState == DungeonProgressState.DungeonInProgressState, $"floor {map}");
        walk.StepSeconds(0.5);
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // Used for the field and for guild floors. It waits for the end of the loading and says
        // nothing about a fight, so the guild walks wait for the start separately.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }

    /// <summary>
    /// The killing is done inside the condition, which is asked again and again, so waves that
    /// appear later fall too. It ends when the client, and not just the server, holds the run for
    /// complete, or fails after 60 seconds.
    /// </summary>
    private static void KillAll(Walk walk) => walk.Await(
        () =>
        {
            walk.Server.Run(static world => DungeonRunTests.KillMonsters(world));
            return IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState;
        },
        "the last wave",
        seconds: 60);
}
