/*
 * Plays the raid through the screens of the client, while the test also reaches into the world of
 * the walk's own server to set up what it needs. DimensionRaid goes the whole way from the menu
 * over lobby, fight and reward to the records. The other walks look at one matter each: the red
 * dot of a new week, the result on a slow machine, and the return into a raid that is under way.
 * AwaitMap and AwaitState hold a walk back until the client has arrived, and what follows them
 * relies on that.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Server;
using Tests.Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class DimensionRaidWalks
{
    private const int Field = 1001, Lobby = 1004, Stage = 4801, Root = 149006;

    [Fact]
    public void The_gate_is_held_from_the_menu_to_the_weeks_reward_and_the_next_stage_opens() => Walk.Run(DimensionRaid);

    private static void DimensionRaid()
    {
        using var walk = Walk.InField(new() { Level = 24, Name = "ドラゴンスレイヤー王" }, new() { SeesCutscenes = true });

        // The bots have their part in it, too.
        walk.Varying = ["貢献度", "<Icon_StatsAttack>", "秒"];
        walk.Press(walk.Await<UI_Radar>().m_Button);
        walk.Await<UI_FieldMap_Popup>(static map => map.IsLive);
        walk.Press("WorldTab");
        walk.Press("Rift_Tarsk");
        walk.Await<UI_DimensionRaidMain>();
        walk.StepSeconds(1);
        // The screen was reached over the map; it is closed so that the menu can open it as the
        // second way.
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        var stages = walk.Open<UI_DimensionRaidMain>(Menu.Dimension);
        walk.StepSeconds(1);
        walk.Keep("Menu");
        walk.Press(stages.m_Rewards[2]);
        var moonstone = walk.Await<UI_MoonstonePopupInfo>();
        walk.StepSeconds(0.5);
        walk.Keep("Moonstone");
        walk.Press(Key.Escape);
        Assert.False(moonstone.Exists());
        // In the field this button leads to the lobby. Pressed in the lobby further down, it leads
        // into the raid itself.
        walk.Press("m_InviteParty");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, Lobby);
        walk.StepSeconds(1);
        walk.Keep("Lobby");

        // A click on its light leads him to it.
        walk.Click(new Vector3(0, 3, 15));
        walk.Await<UI_DimensionRaidMain>(seconds: 15);
        walk.StepSeconds(1);
        walk.Keep("Stages");
        walk.Press("Condition");
        walk.Await<UI_BMessageBox_Help>();
        walk.StepSeconds(0.5);
        walk.Keep("Condition");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("m_InviteParty");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Alone");
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, Stage);
        AwaitState(walk, DimensionRaidManager.RaidStates.MovieScene);
        walk.StepSeconds(3);
        walk.Keep("Scene");
        // While the scene plays the bots must not have picked a target yet.
        Assert.All(BotManager.instance.BotList, static bot => Assert.False(bot.Controllers.LivingObjectUtilityController.GetTarget().Exists()));
        AwaitState(walk, DimensionRaidManager.RaidStates.Play);
        walk.StepSeconds(1.5);
        walk.Keep("Start");
        walk.StepSeconds(8);
        walk.Keep("Fight");

        // The root that the boss has left him with ends soon. He stays where he is all the same.
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            world.Get<States>().Apply(hero, world.Tables.Find<StateData>(Root)!, hero);
            DungeonRunTests.KillMonsters(world);
        });
        walk.Await<UI_DimensionRaidResult>();
        walk.StepSeconds(1);
        var place = walk.Player.Owner.Position;
        walk.Hold(Key.W, 1);
        // The key was held for a whole second, and his position must be exactly the same as before
        // it.
        Assert.Equal(place, walk.Player.Owner.Position);
        walk.Keep("Banner");
        var reward = walk.Await<UI_DungeonPartyRaidResultReward>();
        walk.StepSeconds(1);
        walk.Keep("Reward");
        // He came without a party, so the offer to go on together is not shown.
        Assert.False(reward.DimensionRaidContinuePartyPlay.IsLive);
        // The button is not live and cannot be pressed, so its handler is called directly. It must
        // note the wish and then lock itself against a second click.
        reward.OnClickDimensionRaidContinuePartyPlay();
        Assert.Equal((true, false), (DimensionRaidManager.instance.GetContinuePartyPlay, reward.DimensionRaidContinuePartyPlay.Interactable));
        walk.Press("DimensionRaidClose");
        AwaitMap(walk, Lobby);
        walk.StepSeconds(1);
        walk.Keep("Back");

        // The next stage is open, and the run is in the list.
        WalkToRift(walk);
        walk.Keep("NextStage");
        // The first stage is chosen again, because the run that has just ended belongs to it.
        walk.Press(Loaded.First<UI_DimensionRaidMain>()!.m_StageSlots[0]);
        walk.StepSeconds(0.5);
        walk.Press("Records");
        var records = walk.Await<UI_DimensionRaidRanking_Popup>();
        walk.StepSeconds(1);
        walk.Keep("Ranking");
        walk.Press("Own");
        walk.StepSeconds(0.5);
        walk.Keep("Own");
        walk.Press(Walk.Row(records.m_MyRecordScrollView, 0));
        walk.Await<UI_DimensionRaidRank_DetailView>();
        walk.StepSeconds(1);
        walk.Keep("Detail");

        // A record that the server has no more.
        walk.Press(Key.Enter);
        // The client still has the row in its list while the server has forgotten the run, so the
        // click asks for something that is gone and no detail view may open.
        walk.Server.Run(static world => world.Players.Single().Character.State<DimensionLog>().Runs.Clear());
        walk.Press(Walk.Row(records.m_MyRecordScrollView, 0));
        walk.StepSeconds(1);
        Assert.False(UIManager.instance.Get<UI_DimensionRaidRank_DetailView>().Exists());
    }

    [Fact]
    public void The_red_dot_comes_with_the_new_week() => Walk.Run(NewWeek);

    private static void NewWeek()
    {
        using var walk = Walk.InField(new() { Level = 24 }, WalkSetup.Unseen);
        // A week is 604800 seconds. The start lies a week back less five seconds, so the old week
        // has five seconds left when the packet comes.
        var start = walk.Server.Run(static world => world.Clock.Epoch) + 5 - 7 * 24 * 60 * 60;
        // The packet is handed to the client directly and marks the stages of group 1 as cleared
        // in that week, so that no stage is left to call for the dot.
        PacketFlow_DimensionRaid.Recv_SC_DimensionRaidPlayInfo(new()
        {
            infoVec = [.. DimensionRaidRuleDataTable.instance.GetGroup(1).Select(stage => new DimensionRaidPlayInfo { stageGroupNo = 1, stageNo = stage.StageIndex, lastClearRankStartEpoch = start })],
        });
        Assert.Equal(IndicatorState.No, IndicatorManager.DimensionRaidIndicatorInformation.IndicatorState);
        // Eight seconds go past the five that were left, without another packet: the client has to
        // notice the new week by itself.
        walk.StepSeconds(8);
        Assert.Equal(IndicatorState.Attention, IndicatorManager.DimensionRaidIndicatorInformation.IndicatorState);
    }

    /// <summary>It closes by itself, before the server sends home who is still there.</summary>
    [Fact]
    public void A_slow_machine_shows_the_result_as_long() => Walk.Run(SlowRaid);

    private static void SlowRaid()
    {
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen with { SeesCutscenes = true });
        ContestCourse.All["dimension"].Ask(walk);
        // With a frame of 1 the client makes one step in a second, which is the slow machine.
        walk.Frame = 1;
        walk.Await(() => ContestCourse.HasCome(walk, FIELD_STATE.DIMENSION_RAID_PLAY), "the fight");
        walk.StepSeconds(30);
        // A press moves on to another way of playing, so it is repeated until the hero no longer
        // waits for the hand of a player.
        while (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            walk.PressPlayType();
        walk.Await(() => ContestCourse.HasCome(walk, FIELD_STATE.DIMENSION_RAID_END), "the end");
        walk.Await<UI_DungeonPartyRaidResultReward>();
        // Either the message box or the lobby ends the wait. The next line then tells them apart,
        // so a box fails the test at once and not after a long wait.
        walk.Await(static () => Loaded.First<UI_BMessageBox>() is var box && box.Exists() || SceneManager.instance.CurrentScene?.SceneID == Lobby, "the way home");
        Assert.False(Loaded.First<UI_BMessageBox>() is var notice && notice.Exists());

        // Nobody goes on to the next stage.
        AwaitMap(walk, Lobby);
        // From the lobby he is led on to the field where he started, without doing anything.
        AwaitMap(walk, Field);
    }

    [Fact]
    public void A_member_who_is_asked_back_finds_into_the_fight() => Walk.Run(DimensionRaidAgain);

    private static void DimensionRaidAgain()
    {
        using var walk = Walk.InField(new() { Level = 24 });
        // The other player comes second, so he is world.Players[1] in the calls below and the
        // walk's own hero is world.Players[0].
        var other = walk.Meet("Aldis", new() { Level = 24, Map = Lobby }).Client;
        other.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = new() { matchType = E_MATCH_TYPE.DIMENSION_RAID_MATCH, mapIndex = Stage } });
        walk.StepSeconds(1);
        Assert.Equal(E_RESULT.SUCCESSED, other.Ask<SC_DimensionRaidJoin>(new CS_DimensionRaidJoin { joinKey = other.Wait<SC_DimensionRaidInvite>().joinKey }).result);
        other.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // The hero has never been in this raid. Writing his number among the lost makes the server
        // ask him back as if he had.
        walk.Server.Run(static world => ((DimensionRun)world.Players[1].Actor!.Host.Rules).Lost.Add(world.Players[0].Character.Number));
        // The long wait is made in coarse frames, and the finer ones return as soon as the
        // question is there.
        walk.Frame = 0.25;
        walk.Await<UI_BMessageBox>(seconds: 45);
        walk.Frame = 1 / 30.0;
        walk.StepSeconds(0.5);
        walk.Keep("Question");

        // The boss has followed his comrade to where he comes in.
        walk.Server.Run(static world =>
        {
            var comrade = world.Players[1].Actor!;
            var boss = comrade.Host.Actors.OfType<Monster>().Single(static monster => monster.Row.Type == E_MOB_TYPE.FIELD_BOSS);
            boss.Position = new(-5, 0, 0);
            // One point of damage from the comrade is enough to have the boss in a fight before
            // the hero arrives.
            world.Get<Vitals>().Hurt(boss, comrade, 1, isShown: false);
        });
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, Stage);
        AwaitState(walk, DimensionRaidManager.RaidStates.Play);
        walk.StepSeconds(2);
        // The fight began without him, so the client has to learn of it on entering and show the
        // boss's status.
        Assert.Equal((true, true), (FieldManager.instance.IsFieldBossBattleState, UI_BossStatus.IsUIShowing()));

        // A few steps away from him do not end it.
        var raidBoss = FieldManager.instance.FieldBoss!;
        // The boss is put 2 beyond the radius of his zone; with a radius of 20 he would stand 22
        // away. The zone state is renewed at once, and the status must still be shown.
        raidBoss.Owner.Position = walk.Player.Owner.Position + new Vector3(raidBoss.m_zone!.CurZoneData.ZoneRadius + 2, 0, 0);
        ZoneManager.instance.UpdateZoneState();
        Assert.True(UI_BossStatus.IsUIShowing());

        // A click on the radar shows the others a place.
        walk.Press(Loaded.First<UI_DimensionRaidRadar>()!.m_ClickArea);
        // The click has to reach the other player through the server, so it is his client that is
        // asked.
        Assert.Equal(HostActionCmd.GOTO_OBJECTIVE_AREA, other.Wait<SC_HostActionCmd>().actionCmd);
        walk.StepSeconds(0.5);
        walk.Keep("Again");

        // He stands up twice. Then he reads why he cannot.
        for (var fall = 0; fall < 2; fall++)
        {
            walk.Fall();
            walk.StepSeconds(1);
            walk.Press("ReviveHere");
            walk.Await(() => !walk.Player.IsDie(), "the revival");
            walk.StepSeconds(1);
        }
        // On this third fall nobody presses the button to revive, as both revivals are used up.
        walk.Fall();
        walk.StepSeconds(1);
        walk.Keep("LastFall");
    }

    /// <summary>He may stand before it already; then he steps back first.</summary>
    internal static void WalkToRift(Walk walk)
    {
        // Beyond 8 he may already be at the rift without its screen open. Two seconds back let him
        // walk into it anew.
        if (!walk.Sees(nameof(UI_DimensionRaidMain)) && walk.Player.Owner.Position.Z > 8)
            walk.Hold(Key.S, 2);
        // He walks in half seconds, at most 20 of them, and looks for the screen before each one,
        // so he does not run on past it. If it has not come by then, the wait below fails.
        for (var i = 0; i < 20 && !walk.Sees(nameof(UI_DimensionRaidMain)); i++)
            walk.Hold(Key.W, 0.5);
        walk.Await<UI_DimensionRaidMain>();
        walk.StepSeconds(1);
    }

    /// <summary>
    /// The state must be the current one when it is looked at; one that has already passed is not
    /// found again, and the wait ends after 30 seconds.
    /// </summary>
    private static void AwaitState(Walk walk, DimensionRaidManager.RaidStates state) =>
        walk.Await(() => DimensionRaidManager.instance.CurrentRaidState.Value == state, $"{state}", seconds: 30);

    private static void AwaitMap(Walk walk, int map)
    {
        // The number of the scene may already be right while the map is still loading, so the
        // loading must be over on the client and complete for the host as well.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
