/*
 * Drives the game's client through arena duels as a player would, pressing buttons and waiting for
 * windows and maps, while the test also reads and changes the server behind it. Each test hands a
 * private method to Walk.Run, and that method opens a Walk of its own and disposes of it at the
 * end. The opponent is either a resident of the server or a rival whose packets the test sends,
 * brought in by Challenge. Client and server need time to follow each other, so steps wait for a
 * state with Await or let time pass with StepSeconds before they look.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class DuelWalks
{
    private const int Field = 1001, Arena = 4601, EliteDungeon = 4301, Root = 149006;

    [Fact]
    public void A_duel_is_fought_from_the_lobby_to_the_reward_and_asked_for_again() => Walk.Run(Duel);

    [Fact]
    public void An_opponent_who_leaves_during_the_introduction_leaves_a_winner_with_a_result() => Walk.Run(Deserted);

    private static void Deserted()
    {
        // The cutscenes are on, as the test rests on the introduction, during which the rival
        // leaves, and on the film for the winner.
        using var walk = Walk.InField(new() { Level = 15 }, new() { SeesCutscenes = true });
        var rival = walk.Meet("Bruna", new() { Level = 15 }).Client;
        walk.FollowQuest();
        Challenge(walk, rival);
        walk.Await(static () => ColosseumManager.instance.CurrentFieldState == FIELD_STATE.ARENA_ENTER_SCENE, "the introduction");
        walk.StepSeconds(1);
        Assert.Equal("Bruna", ArenaPvpModeController.FindEnemy()?.CharNick);
        Assert.True(CharacterManager.instance.ShowNetPlayers.IsUnlock, "The film hides the opponent.");
        rival.Ask<SC_LeaveField>(new CS_DisconnectHost());
        walk.StepSeconds(1);
        // No blow has been struck, yet a second after the rival has left the field is at the
        // awards and the film plays. Compared as one tuple, a failure shows the three values
        // together.
        Assert.Equal((FIELD_STATE.ARENA_AWARDS, true, 501), (ColosseumManager.instance.CurrentFieldState, MovieSceneManager.instance.IsPlaying, MovieSceneManager.instance.CurrentMovieSceneIndex));
        Assert.True(walk.Player.Owner.Position.Length() < 0.5f, "The film does not show the winner.");
        Assert.True(walk.Await<UI_GameResult_BattleArena>().m_ResultObjects[0].Active);
        walk.StepSeconds(1);
        // The button leads out of the arena first and to the shop after that, so the map is
        // awaited before the window.
        walk.Press("GoldShop");
        AwaitMap(walk, Field);
        var shop = walk.Await<UI_Shop>();
        walk.Await(() => shop.CurrentTab?.CategoryType == ShopCategoryTypes.Gold, "the shop's gold", seconds: 10);
        Assert.True(UIManager.instance.ShowBlurScreenShot(true), "The field is not blurred behind the shop.");
        FollowedQuest.ExpectToGoOn();

        // Who goes to the lobby during the countdown doesn't stay there to be beaten.
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Open<UI_Arena>(Menu.PvP);
        walk.Press("Start");
        AwaitMap(walk, Arena);
        walk.Await<UI_Colosseum_Countdown>();
        // During the countdown the character menu asks for confirmation, and OK takes the player
        // out. What the client shows would not prove it, so the server is asked: without an actor
        // he is gone from the field there too.
        walk.Open<UI_BMessageBox>(MainMenuListType.Character).OnClickOK();
        walk.StepSeconds(1);
        Assert.Null(walk.Server.Run(static world => world.Players[0].Actor));
    }

    [Fact]
    public void A_quest_leads_to_a_duel() => Walk.Run(DuelOfQuest);

    private static void DuelOfQuest()
    {
        const int WhoIsStronger = 1040205, Border = 3001;
        // He starts at Border and not at Field, so the last change of map shows that he is taken
        // back to where he came from.
        using var walk = Walk.InField(new() { Level = 28, GearLevel = 28, Map = Border }, WalkSetup.Unseen);
        walk.FollowQuest(WhoIsStronger);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await<UI_Arena>();
        walk.StepSeconds(1);
        walk.Press("Start");
        // A click right after Start, wherever the mouse is, must not bring up a message box while
        // the search begins.
        walk.Click(Input.Mouse);
        Assert.False(walk.Sees("UI_BMessageBox"));
        AwaitMap(walk, Arena);
        walk.Await<UI_GameResult_BattleArena>();
        walk.StepSeconds(5);

        // Who leaves the machine then is taken home.
        walk.Press("EnemyInfo");
        walk.Await(static () => UIManager.instance.PageController.CurrentPage is UIPage_ArenaVisit);
        // Nothing is pressed from here on; the client has to leave the page and the arena by
        // itself. The longer frame lets the idle time pass in fewer steps.
        walk.Frame = 0.1;
        AwaitMap(walk, Border);
        walk.Await(static () => QuestManager.instance.AcceptedQuestGroupDic[WhoIsStronger].IsReadyToHandIn(), "the quest's reward");
    }

    [Fact]
    public void An_opponent_who_comes_back_after_a_lost_line_shows_his_wounds() => Walk.Run(OpponentBack);

    private static void OpponentBack()
    {
        using var walk = Walk.InField(new() { Level = 15 }, WalkSetup.Unseen);
        // The rival is kept whole and not just his Client, because his Pass is needed to
        // reconnect.
        var rival = walk.Meet("Bruna", new() { Level = 15 });
        Challenge(walk, rival.Client);
        // Entry 1 is the opponent. The same gauge is held through both lost lines, so the client
        // has to go on updating this one and not a new one in its place.
        var gauge = walk.Await<UI_PlayArenaStatus>().m_statusArray[1].m_hpGauge;
        rival.LoseConnection(walk.Server);
        // The client must have removed him first, or the gauge could be read from before his
        // return.
        walk.Await(static () => !ColosseumManager.instance.ArenaPvpModeController.EnemyCharacter.Exists(), "his disappearance");
        rival.Client.Connect(walk.Server.Ports.GamePort);
        rival.Client.Ask<SC_Reconnect>(new CS_Reconnect { reconnectKey = rival.Pass.reconnectKey, reconnectPass = rival.Pass.reconnectPass });
        walk.Await(() => gauge.CurValue < gauge.MaxValue, "a wound", seconds: 10);

        // And so he does when it was the player's line.
        walk.LoseConnection();
        // Once the player's own line is back, the gauge must hold a wound: the maximum would mean
        // that it was forgotten, 0 that nothing was filled in. With a maximum of 1000, 1 to 999
        // pass. The further drop then shows that new blows still reach the gauge.
        var wounded = gauge.CurValue;
        Assert.InRange(wounded, 1, gauge.MaxValue - 1);
        walk.Await(() => gauge.CurValue < wounded, "another wound", seconds: 10);
    }

    [Fact]
    public void Who_finds_nobody_free_reads_so_and_looks_again() => Walk.Run(NobodyFree);

    private static void NobodyFree()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, GearLevel = 20 });
        walk.Server.Run(static world => world.Get<Contests>().Invite(
            world.Tables.Find<SceneData>(Arena)!, new BattleFieldRun(world.Tables.Rows<BattleFieldRuleData>()[0], default, [new(E_REALM.TARSK, 1, world.Get<Residents>().All)]), []));
        Search();
        walk.Await(static () => PacketFlow.TryGetScreen<UI_BMessageBox>(out _), "the notice", seconds: 20);
        walk.StepSeconds(1);
        walk.Keep("Notice");
        walk.Press("m_uiButtonOk");
        // The server's clock jumps, so residents are free for the second search without two
        // minutes of stepping.
        walk.Server.Advance(TimeSpan.FromMinutes(2));
        Search();
        AwaitMap(walk, Arena);

        // A root holds him where he runs.
        walk.Await(static () => ColosseumManager.instance.IsPlaying, "the fight");
        var opponent = ColosseumManager.instance.ArenaPvpModeController.EnemyCharacter!;
        // Placed 18 units away, the opponent has to give chase, and the root can then catch him
        // while he moves.
        walk.Player.Controllers.BController.API_SetPosition(opponent.Owner.Position - new Vector3(0, 0, 18), default);
        walk.Await(() => opponent.CompareAIState(AIStateTypes.Chase), "his run");
        // The root is applied on the server, but the checks are made on the client: the lock must
        // reach it within a second, and after that the place has to stay exactly the same for 0.3
        // seconds.
        walk.Server.Run(static world => world.Get<States>().Apply(world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Single(), world.Tables.Find<StateData>(Root)!, world.Players[0].Actor!));
        walk.Await(() => opponent.LivingData.MoveLock.IsLock, seconds: 1);
        var caught = opponent.Owner.Position;
        walk.StepSeconds(0.3);
        Assert.Equal(caught, opponent.Owner.Position);

        // An archer whom nobody comes near does more than shoot.
        var skills = 0;
        // Counts a skill if a StandIn archer used it and it has a cooldown; a use without one adds
        // 0. With a resident of another class the count would stay 0 and the wait would fail after
        // 60 seconds.
        walk.Server.Run(world => world.AddListener<SkillUsed>(used => skills += used is { User: StandIn { Character.Class: (int)E_CHARACTER_INDEX.ARCHER }, Level.CoolDown: > 0 } ? 1 : 0, order: 0));
        walk.Await(() => skills > 0, "a skill of his", seconds: 60);

        void Search()
        {
            walk.Open<UI_Arena>(Menu.PvP);
            walk.StepSeconds(1);
            walk.Press("Start");
        }
    }

    /// <summary>
    /// The order matters. The lobby is open before the rival starts his search, so that both
    /// searches lie close together; in DuelTests one who searches alone has a resident after 9
    /// seconds. The rival joins when the player's map is up, with the key from his own result, and
    /// answers the introduction without waiting to be asked.
    /// </summary>
    private static void Challenge(Walk walk, ThinClient rival)
    {
        walk.Open<UI_Arena>(Menu.PvP);
        walk.StepSeconds(1);
        rival.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.ARENA_PVP_MATCH, mapIndex = Arena, playType = ArenaPlayType.RANKED_MATCH } });
        walk.Press("Start");
        AwaitMap(walk, Arena);
        Assert.Equal(E_RESULT.SUCCESSED, rival.Ask<SC_ArenaPvpJoinMatch>(new CS_ArenaPvpJoinMatch { joinKey = rival.Wait<SC_MatchResult>().joinKey }).result);
        rival.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        rival.Send(new CS_ArenaColosseumResponseReadyEnterScene());
    }

    [Fact]
    public void A_reward_that_waits_is_marked_from_the_login_on() => Walk.Run(Reward);

    private static void Reward()
    {
        using var walk = Walk.InField(new() { Level = 15 });
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            // A fresh hero has 5 tickets, so none are left and a mark on the arena can't come from
            // them. The rewards are written straight into the record, and the client, which hasn't
            // heard of them, must still show No.
            world.Get<global::Server.Tickets>().Add(hero, E_TICKET_TYPE.ARENA_PVP, -5);
            hero.State<DuelRecord>().Rewards.AddRange([new(1, 1, E_ARENA_LEAGUE.ROOKIE, 3, 7, 101), new(2, 1, E_ARENA_LEAGUE.ROOKIE, 2, 7, 101)]);
        });
        walk.StepSeconds(0.5);
        Assert.Equal(IndicatorState.No, IndicatorManager.ArenaIndicatorInformation.IndicatorState);

        // Going back to the characters and entering again makes the client learn of the record
        // anew. The two rewards then raise the mark.
        SceneManager.ReturnToCharacters();
        walk.Press(walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable).m_characterInfo.m_btnSelect);
        walk.AwaitField();
        walk.StepSeconds(0.5);
        Assert.Equal(IndicatorState.Attention, IndicatorManager.ArenaIndicatorInformation.IndicatorState);

        walk.Open<UI_Arena>(Menu.PvP);
        walk.StepSeconds(1);
        // The windows for the participation reward are opened directly, so no season has to end
        // for them.
        var popup = UIManager.instance.Open<UI_ArenaWeekReward_Popup>();
        popup.ShowParticipationReward([1, 2]);
        walk.StepSeconds(0.5);
        walk.Keep("Week");
        walk.Press("Confirm");
        walk.Await(() => !popup.Exists());
        UI_BMessageBox_ItemReward.ShowArenaParticipationReward([1, 2]);
        var sum = walk.Await<UI_BMessageBox_ItemReward>();
        // One icon has to stand for both entries, 1 and 2, with a stack of 10,000. The window then
        // closes without a press, within 3.5 seconds.
        Assert.Equal(10_000, sum.m_rewardIcon.ItemData!.stack_count);
        walk.Await(() => !sum.Exists(), seconds: 3.5);
        walk.Press("LeagueReward");
        walk.Click(Input.Mouse);
        walk.Await<UI_BMessageBox_ItemReward>();
        walk.StepSeconds(0.5);
        walk.Keep("Season");

        var notice = UIManager.instance.Open<UI_MenuArenaEventNotice>();
        notice.UpdateEventNotice(E_CONTENT_TYPE.ARENA_PVP);
        walk.StepSeconds(0.3);
        walk.Keep("EventNotice");
        // The notice that was just shown for the arena is used again. For this content it has to
        // hide itself instead of keeping the old text.
        notice.UpdateEventNotice(E_CONTENT_TYPE.SIEGE_SKIRMISH);
        Assert.False(notice.Owner.Active);
    }

    /// <summary>Its notes are not kept, as each new contest adds to them.</summary>
    [Fact]
    public void The_battle_menu_tells_what_is_open_and_when_the_others_open() => Walk.Run(Hours);

    private static void Hours()
    {
        using var walk = Walk.InField(new() { Level = 15 });
        walk.NotesScreens = false;
        walk.Open<UI_MenuArena>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Battle);
        walk.StepSeconds(1);
        walk.Keep("Menu");
        walk.Press("Hours");
        walk.Await<UI_ContestHours>();
        walk.StepSeconds(0.5);
        walk.Keep("Open");
        var season = walk.Server.Run(static world => world.Openings.Current<ArenaPVPSeasonData>()!);
        Assert.Contains(ContestHours.Today(), static contest => contest is { IsOpen: true } && contest.Name == TextEnum.ARENA_PVP.Text());

        // The hour between two seasons.
        walk.Server.Advance(season.End - walk.Server.Now);
        walk.Await(static () => ContestHours.Today().Exists(static contest => !contest.IsOpen && contest.Name == TextEnum.ARENA_PVP.Text()), "the end of the season");
        walk.StepSeconds(11);
        walk.Keep("Closed");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        Assert.True(walk.Sees("Hours"));

        // Who waits in the lobby can start as soon as the next one begins.
        walk.Press(UIManager.instance.Get<UI_MenuArena>()!.m_MenuArenaTab.TabButtonList[(int)UI_MenuArena.TabTypes.War]);
        walk.Press(UIManager.instance.Get<UI_MenuArena>()!.m_MenuButtons[(int)Menu.PvP]);
        walk.StepSeconds(1);
        Assert.True(walk.Sees(TextEnum.Arena_Closed.Text()));
        // Nothing is pressed after the clock has moved: a lobby that was opened while the arena
        // was closed must drop the notice by itself.
        walk.Server.Advance(walk.Server.Run(static world => world.Openings.Next<ArenaPVPSeasonData>()!.Begin) - walk.Server.Now);
        walk.Await(() => !walk.Sees(TextEnum.Arena_Closed.Text()), "the next season", seconds: 61);

        // When that ends too, he sees where he stands in the one after it.
        season = walk.Server.Run(static world => world.Openings.Current<ArenaPVPSeasonData>()!);
        walk.Server.Advance(season.End - walk.Server.Now);
        walk.Await(() => UserDataStorage.ArenaPvpInfo.RecordInfo.Value.CurrentSeasonNum > season.Row.Index, "the record of the new season", seconds: 5);
    }

    private static void Duel()
    {
        using var walk = Walk.InField(new() { Level = 15 }, new() { SeesCutscenes = true });
        walk.Varying = ["<Gauge_Health>"];
        // Of 5 tickets 2 are left, one for the first duel and one for the Retry after it. The
        // second Retry finds none, which is the screen kept as NoTickets.
        walk.Server.Run(static world => world.Get<global::Server.Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.ARENA_PVP, -3));
        var lobby = walk.Open<UI_Arena>(Menu.PvP);
        walk.StepSeconds(1);
        walk.Keep("Lobby");
        walk.Press("LeagueInfo");
        walk.Await<UI_ArenaLeagueInfo_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Leagues");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Start");
        walk.StepSeconds(2);
        walk.Keep("Matching");
        AwaitMap(walk, Arena);
        walk.StepSeconds(1);
        walk.Keep("Gathering");
        walk.Await<UI_ArenaReady>();
        walk.StepSeconds(1.5);
        walk.Keep("Introduction");
        walk.Await<UI_PlayArenaStatus>();
        walk.Await<UI_Colosseum_Countdown>();
        walk.StepSeconds(1.5);
        walk.Keep("Countdown");
        // This must come before AwaitFight, which takes four fifths of the opponent's health.
        // Weakened earlier, he could fall before he has landed a blow, and the wait for one from
        // each would fail.
        AwaitFirstBlows(walk);
        AwaitFight(walk);
        walk.StepSeconds(5);
        walk.Keep("Fight");
        walk.Await(() => ColosseumManager.instance.CurrentFieldState == FIELD_STATE.ARENA_END, "the end of the round");
        walk.StepSeconds(3);
        walk.Keep("End");
        walk.Await<UI_GameResult_BattleArena>();
        walk.StepSeconds(5);
        walk.Keep("Result");
        walk.Press("EnemyInfo");
        walk.Await(() => UIManager.instance.PageController.CurrentPage is UIPage_ArenaVisit);
        walk.StepSeconds(1);
        walk.Keep("Enemy");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        // Retry goes by way of the field: the new search runs there, and the second arena loads
        // when it has found somebody.
        walk.Press("Retry");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        walk.Keep("AgainMatching");

        AwaitMap(walk, Arena);
        AwaitFight(walk);
        walk.Keep("AgainFight");
        walk.Await<UI_GameResult_BattleArena>();
        ChatManager.instance.Send_CS_ChatRequest(ChatRequestType.FIELD, "Hold out longer next time.", useCanSendMessage: false);
        // Two wins give 2 * 25 = 50 points, a score that DuelTests places in league 2. The
        // promotion is shown in this window in spite of its name.
        walk.Await<UI_BMessageBox_Degrade>();
        walk.StepSeconds(5);
        walk.Keep("Promoted");
        walk.Press("Ok");
        walk.StepSeconds(0.5);
        walk.Press("Retry");
        walk.StepSeconds(1);
        walk.Keep("NoTickets");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);

        // Who waits for the next match is asked first.
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Indun, EliteDungeon);
        walk.StepSeconds(1);
        walk.Press("ToField");
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        Assert.False(walk.Player.SpeechBalloon.Exists(), "The winner taunts nobody.");
        walk.Keep("Back");
        walk.Hold(Key.W, 1);
        walk.Open<UI_Arena>(Menu.PvP);
        walk.StepSeconds(1);

        // He does not run behind the page.
        var place = walk.Player.Owner.Position;
        // The same key is held for the same second as before the page was opened, and now the
        // position must not change at all.
        walk.Hold(Key.W, 1);
        Assert.Equal(place, walk.Player.Owner.Position);
        walk.Keep("LobbyAgain");
    }

    /// <summary>Both lose what the numbers above them say.</summary>
    private static void AwaitFirstBlows(Walk walk)
    {
        // One list holds what the client shows, the other what the server takes off, both as
        // victim and amount so that they can be compared.
        var (shown, lost) = (new List<(uint Victim, uint Damage)>(), new List<(uint Victim, uint Damage)>());
        walk.Await(() => ColosseumManager.instance.IsPlaying, "the fight");
        var opponent = walk.Server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Single().Id);
        // The client's side is listened to before the server's, so that no blow gets into lost
        // after its number has gone by unheard.
        foreach (var fighter in (LivingObject[])[walk.Player, ActorManager.instance.Get(opponent)!])
            fighter.Controllers.DamageController.OnAttackEvent += (_, target, damage) => shown.Add((target.ActorID, (uint)damage));
        walk.Server.Run(world => world.AddListener<Attacked>(
            blow =>
            {
                if (blow.Amount > 0)
                    lost.Add((blow.Victim.Id, blow.Amount));
            },
            0));
        // With two fighters, two different victims mean that both have struck.
        walk.Await(() => lost.DistinctBy(static blow => blow.Victim).Count() == 2, "a blow from each", seconds: 10);
        // Except is a difference of sets: a blow (7, 120) in lost with no equal in shown remains
        // and fails the test. Equal blows count once, and numbers shown beyond those in lost are
        // not objected to.
        Assert.Empty(lost.Except(shown));
    }

    /// <summary>The opponent is as strong as the hero. So that it ends well, he comes tired.</summary>
    private static void AwaitFight(Walk walk)
    {
        walk.Await(() => ColosseumManager.instance.IsPlaying, "the fight");
        // Of 1000 health 200 remain. It has to wait for the fight, and Single demands that exactly
        // one StandIn is in the arena, so this can't serve a duel between two players.
        walk.Server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Single().Health /= 5);
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // The scene's number alone is not enough, as the client may still be loading it; the two
        // loading flags must agree. While there is no scene, the comparison with null is false and
        // the wait goes on.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
