/*
 * Walks through the guild war in the client's own windows, with a server beside it whose world the
 * walks may change. Each test hands one private walk to Walk.Run, and the walk opens its own
 * client and server through Walk.InField. From there it presses controls by name or key, waits
 * until the client reaches a state, and keeps named pictures on the way. Server.Run prepares
 * guilds, gold and scores, and Server.Advance leaps to the next stage of the war. Whenever the
 * player changes between his field and the battle, AwaitMap has to come before anything is pressed
 * there.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class GuildWarWalks
{
    /// <summary>
    /// Field is where the player stands before the war and where he returns to; Map is the battle.
    /// The numbers of the turrets on it are built from Map as well.
    /// </summary>
    private const int Field = 1001, Map = 8501;

    [Fact]
    public void A_guild_applies_meets_another_and_fights_for_its_altars() => Walk.Run(GuildWar);

    [Fact]
    public void Residents_call_a_player_of_their_guild_to_the_altar_that_they_take() => Walk.Run(FollowTheCommander);

    [Fact]
    public void A_call_that_nobody_answers_is_gone_after_the_battle() => Walk.Run(LeftCall);

    [Fact]
    public void A_ranking_finds_guilds_by_name_and_pays_for_a_place_when_it_is_over() => Walk.Run(GuildWarRanking);

    private static void GuildWarRanking()
    {
        using var walk = Walk.InField(new() { Level = 24 });
        walk.Server.Run(static world =>
        {
            var (ranks, guild) = (world.Get<GuildWarRanks>(), world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]));
            // A counted win with 500 points of rating gives the new guild a standing in the
            // current season, without a battle. That is what the reward at the end is paid for.
            ranks.Count(guild, world.Get<GuildWars>().CurrentSeason, GuildWarMatchupResult.WIN, ratingChange: 500);
            // No funds are added for this guild, so the war that it would enter by itself cannot
            // be paid.
            guild.Record.IsAutoWar = true;
            world.Get<Guilds>().SendAll(world.Players[0]);
        });

        // His guild cannot pay for the war that it enters by itself. No box waits for him.
        walk.StepSeconds(2);
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        walk.Open<UI_GuildWarBoard_Season>(Menu.GuildWar);
        walk.Press("Ranking");
        var board = walk.Await<UI_GuildWarBoard_Rank>();
        walk.StepSeconds(1);
        Search("Emberwatch");
        walk.Keep("Found");
        Assert.Single(UserDataStorage.GuildWarInfo.Value.Ranking.Entries);

        // Nobody searches twice at once, by the key neither.
        Search("");
        // An empty name would bring the whole ranking. That there is still one entry shows that
        // the second search, so soon after the first, was not carried out.
        Assert.Single(UserDataStorage.GuildWarInfo.Value.Ranking.Entries);

        // Five days end the bundle. Going to another page and back makes the ranking show its new
        // state.
        walk.Server.Advance(TimeSpan.FromDays(5));
        walk.Press("Season");
        walk.Press("Ranking");
        walk.Await(() => board.m_seasonBundleReward.Interactable, "the reward");
        // A second claim by the same double click would be refused and bring up a message box.
        // None may be seen below, and the button must be dead afterwards.
        walk.PressTwice(board.m_seasonBundleReward.Owner);
        walk.Await<UI_RewardsPopup>();
        Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        walk.StepSeconds(1);
        walk.Keep("Paid");
        walk.Press(Key.Escape);
        Assert.False(board.m_seasonBundleReward.Interactable);

        void Search(string name)
        {
            walk.Press(board.m_searchGuildInput);
            // The length is read once, before the first Backspace, because the text gets shorter
            // with each: for "Emberwatch" that makes ten presses. Enter then starts the search in
            // place of a button.
            for (var i = board.m_searchGuildInput.Text.Length; i > 0; i--)
                walk.Press(Key.Backspace);
            walk.Type(name);
            walk.Press(Key.Enter);
            walk.StepSeconds(0.5);
        }
    }

    private static void FollowTheCommander()
    {
        using var walk = Walk.InField(new() { Level = 24 });
        walk.Server.Run(static world =>
        {
            world.Get<GuildLife>().Begin();
            // For now he has merely applied. The first pictures show the windows to somebody
            // outside the guild, and he is accepted further down.
            world.Get<GuildJoining>().Register(GuildOf(world), world.Players[0].Character);
            world.Get<Guilds>().SendApplication(world.Players[0]);
        });
        walk.Open<UI_GuildSystem>(MainMenuListType.GuildWarRanking);
        walk.StepSeconds(1);
        walk.Keep("Outsider");
        walk.Press("RewardInfo");
        walk.StepSeconds(1);
        walk.Keep("RankRewards");
        var rewards = walk.Await<UI_GuildWarRankReward_Popup>();
        walk.Press(((UI_GuildWarRankReward_PopupItem)Walk.Row(rewards.m_scrollViewTemplate, 0)).m_Rewards[0]);
        walk.Await<UI_RewardPopup>();
        // Escape goes back one step at a time, and each step gets half a second before the next
        // key.
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.Server.Run(static world =>
        {
            // Accept needs the application that was registered above. The gear has to be there
            // before the war, since he fights in it.
            world.Get<GuildJoining>().Accept(GuildOf(world), world.Players[0].Character.Number);
            GiveGear(world);
        });
        walk.StepSeconds(0.5);
        walk.Open<UI_GuildWarBoard_Season>(Menu.GuildWar);
        walk.Keep("Member");
        walk.Server.Advance(TimeSpan.FromMinutes(12));

        // What has waited behind the call would open now, and go with the field.
        var isTold = false;
        var call = walk.Await<UI_BMessageBox>();
        // With the pages back at the first one, the opening queue would be free to go on. The
        // entry added next notes when its turn comes and opens nothing, as it returns null.
        UIManager.instance.PageController.BackToFirst();
        GameApp.instance.OpeningQueue.AddWindow(() =>
        {
            isTold = true;
            return null;
        });
        walk.Press(call.m_uiButtonOk);
        AwaitMap(walk, Map);
        // The new map is loaded by now, and the queue must not have run on the way, or its window
        // would have been lost with the field.
        Assert.False(isTold);
        walk.Await(static () => GuildWarManager.instance.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY, "the battle");
        TakeAltar(walk);
        walk.Await<UI_GuildWarRecallPopupHolder>();
        walk.StepSeconds(0.5);
        (walk.NotesScreens, walk.Varying) = (false, ["祭壇"]);
        walk.Keep("Called");
        // TakeAltar has put him back in his camp, so he stands far from the others. More than 10
        // units from here can then come only from following the call.
        var start = walk.Player.Owner.Position;
        walk.Press("FollowCall");
        walk.Await(() => (walk.Player.Owner.Position - start).Length() > 10, "his comrades");
        walk.StepSeconds(1);
        walk.Keep("Come");

        // He has no coin for the short way back.
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, 999_999, isShown: false));
        // He is both the one who strikes and the one who is struck, so no enemy has to be near.
        walk.Await<UI_GameResult_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Fallen");
        // The usual revival takes eight seconds, and twelve leave some room. The window about his
        // fall has to close without a key being pressed.
        walk.Await(() => !walk.Player.IsDie(), "his camp", seconds: 12);
        walk.StepSeconds(0.5);
        Assert.False(walk.Sees("UI_GameResult_Popup"));

        // Who has left may come back.
        walk.Press("UI_GuildWarRadar/Exit");
        walk.Await<UI_Exit_Popup>();
        walk.StepSeconds(0.5);
        walk.Press("Leave");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        AwaitMap(walk, Field);
        walk.Open<UI_GuildWarBoard_Season>(Menu.GuildWar);
        walk.Keep("Left");
        // The page still offers the way in after he has left, and it leads to the same battle.
        walk.Press("Enter");
        AwaitMap(walk, Map);
    }

    /// <summary>Automatic play stays on an altar until it is taken, whoever is seen at the next one. Then he is back in his camp.</summary>
    private static void TakeAltar(Walk walk)
    {
        // The camp and the kind of play are kept because both are restored at the end. The place
        // where he stands on entering is taken for his camp, so this must run before he has moved.
        var (player, camp, playType) = (walk.Player, walk.Player.Owner.Position, UserDataStorage.BattleInfo.PlayType.Value);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.AutoNormalAttack;
        var gauge = walk.Await<UI_GuildWarGauge_BaseConquest>();
        walk.Await(() => gauge.BaseGuages.Any(IsHere), "the altar", seconds: 15);
        var altar = gauge.BaseGuages.First(IsHere);
        // The check stands inside the condition and so is made each time it is asked, not just at
        // the end: leaving the altar for a moment while it falls already fails the walk.
        walk.Await(() =>
        {
            Assert.True(IsHere(altar), "He has left the altar.");
            return altar.ConquestSide == GuildWarProcess.ConquestSide.Ally;
        }, "its fall", seconds: 15);

        // A click on the ground leads him there first.
        var controller = (PlayerController)player.Controllers.BController;
        // The goal is halfway between the camp and where he stands. With the camp at x = 40 and
        // the altar at 0 it would be 20. It is then put on the ground of the map, and he may stop
        // up to 2 units from it.
        var goal = SceneManager.GetPositionOnMap(camp + (player.Owner.Position - camp) * 0.5f, 3);
        controller.GoTo(goal);
        walk.Await(() => !controller.IsWalkingToClick, "the place that he has clicked");
        Assert.True(Vector3.Distance(player.Owner.Position, goal) < 2, $"at {player.Owner.Position}, not {goal}");

        // He steers, and strikes somebody who is out of reach.
        var turret = MonsterManager.instance.MonstersByFieldObjectID.Values.MaxBy(monster => Vector3.Distance(monster.Owner.Position, player.Owner.Position))!;
        turret.SetIdFriendFoe(-1);
        // Steering by hand comes before the target is chosen, so the skill has to start after an
        // interruption. The turret counts as a foe meanwhile, as -1 is not the player's own
        // number.
        walk.Hold(Key.S, 0.5);
        controller.ManualTargeting(turret);
        walk.Press(Key.Digit1);
        walk.Await(() => controller.AIState == AIStateTypes.Skill01, "his skill", seconds: 5);
        turret.SetIdFriendFoe(player.IdFriendFoe);
        controller.ManualTargeting(null);
        // Automatic play and the chase are ended before he is moved; otherwise they could lead him
        // out of the camp again.
        UserDataStorage.BattleInfo.PlayType.Value = playType;
        GuildWarManager.instance.StopAutoGuildWarChase();
        player.Controllers.BController.API_SetPosition(camp);

        // A gauge may have no area, or one that is gone, so this is tested before its number is
        // compared with that of the area in which the player stands.
        bool IsHere(UI_GuildWarGauge_BaseConquest_BaseGauge place) => place.BaseArea is var area && area.Exists() && area.AreaData.ID == player.AreaID;
    }

    private static void LeftCall()
    {
        using var walk = Walk.InField(new() { Level = 24 });
        walk.NotesScreens = false;
        walk.Server.Run(static world =>
        {
            world.Get<GuildLife>().Begin();
            // Register makes the application and Accept answers it, so they cannot change places.
            world.Get<GuildJoining>().Register(GuildOf(world), world.Players[0].Character);
            world.Get<GuildJoining>().Accept(GuildOf(world), world.Players[0].Character.Number);
        });
        walk.Server.Advance(TimeSpan.FromMinutes(12));
        ExpectToEnd(TextEnum.GuildWarProcess_7004041);
        // The siege begins once the first call has gone, so the second check cannot mistake the
        // old box for its own.
        walk.Server.Run(static world => SiegeWalks.BeginSiegeOf(world, GuildOf(world)));
        ExpectToEnd(TextEnum.CastleWarInformation_17006103);

        void ExpectToEnd(TextEnum words)
        {
            // The box has to carry the expected words and still be open after a second. Twelve
            // minutes later it must have closed although nobody has pressed anything.
            var call = walk.Await<UI_BMessageBox>();
            Assert.Equal(words.Text(), call.TextContents);
            walk.StepSeconds(1);
            Assert.True(call.IsLive);
            walk.Server.Advance(TimeSpan.FromMinutes(12));
            walk.Await(() => !call.Exists(), "the end of the call", seconds: 5);
        }
    }

    /// <summary>The first of his realm.</summary>
    private static Guild GuildOf(global::Server.World world) => world.Get<Guilds>().All().Find(guild => guild.Record.Realm == world.Players[0].Character.Realm)!;

    private static void GiveGear(global::Server.World world)
    {
        // The first call gives the gear to the character; Refresh then brings the player in the
        // game up to date with it.
        world.Get<Equipment>().GiveGearOfLevel(world.Players[0].Character, 20);
        world.Get<Equipment>().Refresh(world.Players[0]);
    }

    private static void GuildWar()
    {
        // Cut-scenes are asked for here because this walk waits for the one before the battle and
        // would otherwise wait in vain.
        using var walk = Walk.InField(new() { Level = 24 }, new() { SeesCutscenes = true });
        walk.Server.Run(static world =>
        {
            var guild = world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            // The gold is added before SendAll, so that the page opens with a guild that can pay.
            world.Get<Guilds>().AddFunds(guild, 5000, 0);
            world.Get<Guilds>().SendAll(world.Players[0]);
            GiveGear(world);
        });
        walk.StepSeconds(1);
        var season = walk.Open<UI_GuildWarBoard_Season>(Menu.GuildWar);
        walk.StepSeconds(1);
        walk.Keep("Season");
        walk.Press("Rewards");
        walk.StepSeconds(1);
        walk.Keep("Rewards");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Members");
        walk.StepSeconds(1);
        walk.Keep("Members");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);

        // Somebody else has just spent what it costs.
        SetFunds(0);
        walk.Press("Apply");
        // The client was told of 5000 and has not been sent the change, so it lets him apply. The
        // refusal comes from the server, and its text must be seen.
        walk.Await(() => walk.Sees(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_GUILD_NOT_ENOUGH_GOLD)), "the reason", seconds: 5);
        SetFunds(5000);
        walk.StepSeconds(5);
        // A double click, as an impatient player would make it.
        walk.PressTwice(walk.Find("Apply"));
        walk.StepSeconds(1);
        walk.Keep("Applied");
        walk.Press("Ranking");
        walk.StepSeconds(1);
        walk.Keep("Ranking");
        walk.Press("HallOfFame");
        walk.StepSeconds(1);
        walk.Keep("HallOfFame");
        walk.Press("Records");
        walk.StepSeconds(1);
        walk.Keep("Records");
        walk.Press("Sort");
        walk.Press("SortLose");
        // Choosing an order must both close the list and be remembered, so the two are compared
        // together.
        Assert.Equal((false, E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_LOSE), (walk.Sees("SortLose"), UserDataStorage.GuildWarInfo.Value.GuildWarMemberSortType));

        walk.Server.Advance(TimeSpan.FromMinutes(12));
        var call = walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Call");

        // The call that meets a latecomer is the master's, and is no member's when it meets him.
        walk.Press(call.m_uiButtonCancel);
        // The number passed as the caller is the player's own, as if the master had met his own
        // call. The box must then show the general words, not those of a call by some member.
        GuildWarManager.instance.ShowInviteMessageBox(0, walk.Player.CharacterData.CharacterNumber);
        Assert.Equal(TextEnum.GuildWarProcess_7004041.Text(), walk.Await<UI_BMessageBox>().TextContents);

        // Who does not follow it can still go by the page.
        walk.Press("m_uiButtonCancel");
        walk.Press("Season");
        walk.StepSeconds(1);
        walk.Press("Enter");
        AwaitMap(walk, Map);
        walk.StepSeconds(3);
        walk.Keep("Gathering");
        using var friend = new ThinClient();
        friend.Play(walk.Server, new() { Serial = "friend", Name = "Aldis", Level = 24 });
        // The friend logged in second and is Players[1]. He must be a member before the list is
        // opened, and the seconds after this let the client hear of him.
        walk.Server.Run(static world => world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, world.Players[1].Character));
        walk.StepSeconds(4);
        walk.Press("MembersHere");
        walk.StepSeconds(1);
        walk.Keep("MembersHere");
        walk.Press("Invite");
        // The mouse has not moved, so this is a second click on the same button. The friend must
        // still receive a single call with a caller's number: one is waited for, and half a second
        // later there may be no other.
        walk.Click(Input.Mouse);
        Assert.NotEqual(0, friend.Wait<SC_GuildWarInvite>(static call => call.reqCharNo != 0).joinKeyHostUniq);
        walk.StepSeconds(0.5);
        Assert.DoesNotContain(friend.TakeAll<SC_GuildWarInvite>(), static call => call.reqCharNo != 0);
        walk.Keep("Invited");
        friend.Dispose();
        walk.Press("Enemy");
        walk.StepSeconds(1);
        walk.Keep("Enemy");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.3);
        walk.Press(Key.Escape);
        walk.Await(static () => MovieSceneManager.instance.IsPlaying, "the cut-scene");
        walk.StepSeconds(2.5);
        walk.Keep("Scene", "screen lock");
        walk.Await(static () => GuildWarManager.instance.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY, "the battle");
        walk.StepSeconds(2);
        walk.Keep("Play");

        // The guild decides whose a turret is, not the realm: both guilds may be of one.
        var turret = MonsterManager.instance.GetMonsterByFieldObjectID(Map * SceneManager.SERVER_SCENEID_BASE_NUMBER + 121)!;
        // Only the turret's number changes between the two checks, to -1 and later back to the
        // player's own. The relation must turn with it, and the old number is needed again for the
        // fight that follows.
        var relations = walk.Player.Controllers!.BattleStateController!;
        Assert.True(relations.IsFriendRelationWith(turret));
        turret.SetIdFriendFoe(-1);
        Assert.True(relations.IsEnemyRelationWith(turret));
        turret.SetIdFriendFoe(walk.Player.IdFriendFoe);

        // A fight never takes quite the same course.
        (walk.NotesScreens, walk.Varying) = (false, ["祭壇"]);
        walk.Press(walk.Await<UI_PlayActionButtons>().UIActionSlotPad.m_GuildWarSummonRequestButton!);
        walk.StepSeconds(0.5);
        walk.Keep("Recall");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(4);
        walk.Keep("Recalled");
        var gauge = walk.Await<UI_GuildWarGauge_BaseConquest>();
        walk.Press(gauge.m_BaseGauges[0]);
        walk.Await(() => FieldManager.instance.IsTracing);

        // Held a second time while the chase waits to go on.
        var held = walk.Player.LivingData.MoveLock;
        held.Lock(MoveLockType.Hold);
        held.Lock(MoveLockType.Stun);
        // Two locks hold him at the same time. He is free when both have been lifted, and the
        // chase must then go on by itself, without another press on the gauge.
        walk.StepSeconds(1);
        held.Unlock(MoveLockType.Hold);
        held.Unlock(MoveLockType.Stun);
        walk.Await(() => FieldManager.instance.IsTracing, "the chase to go on");
        walk.StepSeconds(10);
        walk.Keep("Chase");

        // A step by hand only interrupts the way to the altar that the player has chosen.
        var farthest = gauge.m_BaseGauges[^1];
        walk.Press(farthest);
        // Half a second of walking by hand breaks off the automatic way. The tag on the same altar
        // has to be lit again without a new choice.
        walk.Hold(Key.W, 0.5f);
        walk.Await(() => farthest.m_ChaseTag.Active, "the way to the chosen altar", seconds: 5);
        walk.Press("UI_GuildWarRadar/Exit");
        walk.Await<UI_Exit_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Exit");
        walk.Press(Key.Escape);

        // An alert is red, which is the enemy's colour here.
        farthest.SetBaseConquestSide(GuildWarProcess.ConquestSide.Ally, fromServer: false, out _);
        var news = walk.Await<UI_SystemMessage_Alert>();
        // The text must open with the colour of the player's own side, which then wins over the
        // red of the alert.
        Assert.StartsWith($"<color={UtilCode.ConvertColorToHex(farthest.m_AllyColor)}>", news.m_Text.Text, StringComparison.Ordinal);
        walk.StepSeconds(14.5);
        walk.Keep("Fight");
        walk.Press(gauge.m_BattleSituationButton);
        walk.StepSeconds(1);
        walk.Keep("Situation");
        var time = walk.Await<UI_GuildWar_DetailView>().m_playTime;
        var shown = time.Text;
        // The view was filled when it opened. A text that changes afterwards shows that it is kept
        // up to date.
        walk.Await(() => time.Text != shown, "the battle to go on in its figures", seconds: 3);
        walk.Press(Key.Escape);

        // Each score stands on the side of its guild.
        walk.Server.Run(static world => ((GuildWarBattle)world.Players[0].Actor!.Host.Rules).Match is var match ? (match.Sides[0].Score, match.Sides[1].Score) = (150, 50) : default);
        walk.StepSeconds(1.5);
        // The battle goes on for a second and a half after the scores are set. Division by ten
        // drops the few points made meanwhile: 153 still gives 15, and 50 gives 5.
        Assert.Equal([15, 5], gauge.m_GuildWarPointGauges.Select(static points => GrowthWalker.Number(points.m_GaugeText!.Text) / 10));

        // The same result, however the fight went.
        walk.NotesScreens = true;
        // All figures are set and the battle is ended in one step, so nothing can change in
        // between. Everybody gets the same modest figures first, and the first fighter of the
        // first side then gets better ones, which makes him the best in the picture.
        walk.Server.Run(static world =>
        {
            var match = ((GuildWarBattle)world.Players[0].Actor!.Host.Rules).Match;
            foreach (var fighter in match.Sides.SelectMany(static side => side.Fighters))
                (fighter.Kills, fighter.Assists, fighter.Deaths, fighter.Supports, fighter.Damage, fighter.Healed) = (1, 0, 1, 0, 2000, 0);
            var own = match.Sides[0].Fighters[0];
            (own.Kills, own.Damage, own.Healed) = (3, 9000, 500);
            (match.Played, match.Sides[0].Score, match.Sides[1].Score) = (240, 300, 120);
            world.Get<GuildWars>().End(match, GuildWarMatchupResultReason.SCORE);
        });
        walk.Await<UI_GuildWar_Result>();
        walk.StepSeconds(1);
        walk.Keep("Result");
        walk.Await<UI_GuildWar_Reward>();
        walk.StepSeconds(1);
        walk.Keep("Best");
        // Nothing is pressed here: the same window goes on from the best fighter to the reward by
        // itself.
        walk.StepSeconds(3);
        walk.Keep("Reward");
        walk.Press("Figures");
        walk.StepSeconds(1);
        walk.Keep("Figures");
        walk.Press("BackToReward");
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        AwaitMap(walk, Field);
        // The page opens without being asked for after the battle, so it is fetched anew for the
        // row below.
        season = walk.Await<UI_GuildWarBoard_Season>();
        walk.StepSeconds(1.5);
        walk.Keep("Won");
        // Rows and rounds are counted from zero: this is the first round in the fifth row.
        walk.Press(((UI_GuildWarBoard_SeasonItem)Walk.Row(season.m_scrollViewTemplate, 4)).m_guildWarSeaconRound[0].m_detailView);
        walk.Await<UI_GuildWarEnemyInfo_Popup>();
        walk.StepSeconds(1);
        walk.Keep("Record");
        walk.Press("Ok");
        walk.StepSeconds(1);
        walk.Keep("RecordFigures");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.3);
        walk.Press(Key.Escape);

        // The round ends at three, when other things begin, too.
        walk.Varying = ["攻城"];
        walk.Server.Advance(TimeSpan.FromHours(3));
        // The result of the round comes up by itself. Enter closes it, and the reward can then be
        // claimed on the page behind.
        walk.Await<UI_GuildWarSeason_Result>();
        walk.StepSeconds(1);
        walk.Keep("RoundWon");
        walk.Press(Key.Enter);
        walk.StepSeconds(0.5);
        walk.Press("Claim");
        walk.Await<UI_RewardsPopup>();
        walk.StepSeconds(1);
        walk.Keep("RoundReward");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Claimed");

        // The window is filled by hand for the season, so the picture needs no wait until
        // midnight.
        UIManager.instance.GetOrNew<UI_GuildWarSeason_Result>().UpdateView(GuildWarRewardType.SEASON);
        walk.StepSeconds(1.5);
        walk.Keep("SeasonWon");

        // The gold is written straight into the record, and nothing is sent to the client.
        void SetFunds(int gold) => walk.Server.Run(world => world.Get<Guilds>().Of(world.Players[0].Character)!.Record.Gold = gold);
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // While the scenes change there may be no current one, which counts as not yet arrived.
        // The right scene alone is not enough either: the loading must be over on the client, and
        // its host must be complete.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
