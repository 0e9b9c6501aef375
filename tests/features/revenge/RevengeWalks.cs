/*
 * Plays the revenge feature through the client's pages and buttons, with a server behind it whose
 * world the walks can change to shorten a fight or force a death. A fact hands its static method
 * to Walk.Run, which then drives one player from there. Steps must keep their order, because open
 * pages, the play type and the stored revenge data carry over from one to the next. The longest
 * walk keeps pictures of what it sees, and the others run unseen and check states alone. FindRival
 * looks up the enemy on the server, while most waiting is for what the client shows.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Server;
using Tests.Features;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class RevengeWalks
{
    private const int Border = 3001, SecondField = 1003;

    /// <summary>
    /// Goes the whole way from an empty page through death, offer, memory and paid pursuit to the
    /// revenge. The 10000 gold at its start is what the check of the price relies on.
    /// </summary>
    [Fact]
    public void A_lone_player_is_killed_by_an_enemy_and_takes_revenge_across_maps() => Walk.Run(Revenge);

    private static void Revenge()
    {
        using var walk = Walk.InField(new() { Level = 20, Gold = 10000, Map = Border, Position = new(-44, 0, 0) });
        walk.Open<UI_Revenge>(Menu.Revenge);
        walk.StepSeconds(1);
        walk.Keep("NoKillers");
        BackToField(walk);

        // The button in the battle status opens the page on which the war mode is switched. The
        // local function below uses that same page, so it must stay open until the switching is
        // done.
        walk.Press(walk.Await<UI_BattleStatus>().m_uiPlayerStatus.m_ButtonState.Owner);
        var status = walk.Await<UI_CharacterBattleInfo>();
        SwitchWarMode(isOn: true);

        // At peace he attacks nobody, and in the next fight he does again.
        SwitchWarMode(isOn: false);
        SwitchWarMode(isOn: true);
        walk.Keep("WarMode");
        walk.Press(Key.Escape);

        // He lets himself be killed.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        // Reads the server, as the rival may have chosen his prey before anything of it can be
        // seen in the client.
        walk.Await(() => walk.Server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<Rival>().Any(static rival => rival.Owner is not null)), "the enemy", seconds: 30);
        walk.StepSeconds(3);
        walk.Keep("Hunted");
        // A quarter of his health makes the death come sooner. It remains the rival's own work, so
        // the player gets a real killer to remember.
        walk.Server.Run(static world => world.Players[0].Actor!.Health /= 4);
        walk.Await(() => walk.Player.IsDie(), "his death", seconds: 90);
        walk.Await<UI_KillIndicator>();
        walk.StepSeconds(1);
        walk.Keep("Killed");
        // Nothing is pressed for the revival here; it comes with time.
        walk.Await(() => !walk.Player.IsDie(), "his revival", seconds: 60);
        walk.StepSeconds(1);
        walk.Press("m_uiButtonOk");
        walk.StepSeconds(3);
        walk.Keep("Offered");
        var offer = walk.Await<UI_RevengeTarget>();
        walk.PointAt(offer.button_revenge.Owner);
        // Holding the button down for a second and a half brings the explanation instead of the
        // question. It must be let go before the ordinary press below, which then asks whether he
        // wants to set out.
        walk.Display.Next.ButtonsDown = MouseButtons.Left;
        walk.StepSeconds(1.5);
        walk.Await<UI_Skill_Tooltip>();
        walk.Keep("Explained");
        walk.Display.Next.ButtonsDown = MouseButtons.None;
        walk.StepSeconds(0.5);
        walk.Press(offer.button_revenge);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Asked");
        walk.Press("m_uiButtonCancel");
        // Refusing the question also takes the offer away, so the revenge has to be started from
        // the page afterwards.
        walk.Await(() => !offer.container.Active, "the end of the offer");

        var page = walk.Open<UI_Revenge>(Menu.Revenge);
        walk.StepSeconds(1);
        walk.Press("memoryAdd");
        walk.StepSeconds(1);
        // Forgetting needs a confirmation, which remembering does not. That he can be added again
        // afterwards shows that he is still listed among the killers.
        walk.Press("memoryDelete");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(1);
        walk.Keep("Forgotten");
        walk.Press("memoryAdd");
        walk.StepSeconds(1);
        // A remembered killer has to be selected in his row before the page can act on him.
        walk.Press(Walk.Row(page.memorizedKillersScrollView, 0).Owner);
        walk.StepSeconds(1);
        walk.Keep("Remembered");
        BackToField(walk);

        // From another field it costs something to reach him.
        walk.Press(walk.Await<UI_Radar>().m_Button);
        walk.StepSeconds(0.5);
        walk.Press("WorldTab");
        walk.StepSeconds(0.5);
        walk.Press("Field_Tarsk_02/Title");
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        // The page is opened anew on the second field, since its contents depend on where the
        // player is.
        AwaitMap(walk, SecondField);
        page = walk.Open<UI_Revenge>(Menu.Revenge);
        walk.StepSeconds(1);
        walk.Press(Walk.Row(page.memorizedKillersScrollView, 0).Owner);
        walk.StepSeconds(1);
        walk.Press(page.tryRevenge);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Price");
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, Border);
        // 10000 less the 2000 for the first pursuit.
        Assert.Equal(8000, UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0));
        walk.Await(static () => UI_MapChaseIndicator.GetUIType() == UI_MapChaseIndicator.TextType.RevengeTarget, "the pursuit");
        walk.StepSeconds(2);
        walk.Keep("Pursuit");

        // The enemy is as strong as he. So that it ends well, he comes tired.
        walk.Await(() => FindRival(walk) is { Owner: not null }, "the enemy", seconds: 60);
        walk.Server.Run(_ => FindRival(walk)!.Health = 1);
        // The entry in the list must hold somebody before it is pressed, and the client may get
        // there later than the server.
        walk.Await(static () => UIManager.instance.TargetingGuide!.m_items[0].LivingObject.Exists(), "the enemy in the list");
        walk.Press(UIManager.instance.TargetingGuide!.m_items[0]);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // A slain rival may already have been removed from the map when this looks, so finding
        // nobody counts as done as well.
        walk.Await(() => FindRival(walk) is null or { IsDead: true }, "the revenge", seconds: 60);
        walk.Await<UI_PlayerKill>();
        // The walk itself had switched to automatic battle. After the revenge the game returns to
        // manual, as he was following no quest.
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);
        walk.StepSeconds(0.3);
        walk.Keep("Revenge");
        walk.StepSeconds(2);
        page = walk.Open<UI_Revenge>(Menu.Revenge);
        walk.StepSeconds(1);
        walk.Varying = ["<Item_Gold>"];
        walk.Keep("Done");
        // A revenge that is taken removes the killer from memory, without any press on the page.
        Assert.Empty(UserDataStorage.RevengeInfo.Value.MemoryKillers);

        // The button toggles, so calls must ask for the opposite of the present mode. The client's
        // mode is awaited first, and then a moment is left for the two signs to change places: the
        // first stands for peace, the second for war.
        void SwitchWarMode(bool isOn)
        {
            walk.Press(status.m_CharacterWarModeGroup);
            walk.Click(Input.Mouse);
            walk.Await(() => UserDataStorage.AccountInfo.Value.IsWarMode.Value == isOn, "the war mode");
            walk.StepSeconds(0.4);
            Assert.Equal((!isOn, isOn), (status.m_rootTargetting[0].Active, status.m_rootTargetting[1].Active));
        }
    }

    /// <summary>
    /// The price is settled when the player agrees, not when he is asked. While the enemy is near,
    /// the question names no price; once she has gone, agreeing brings a second question that shows
    /// one.
    /// </summary>
    [Fact]
    public void An_enemy_who_leaves_while_the_player_is_asked_is_no_longer_reached_for_nothing() => Walk.Run(GoneMeanwhile);

    private static void GoneMeanwhile()
    {
        using var walk = Walk.InField(new() { Level = 20, Gold = 10000, Map = Border, Position = new(-44, 0, 0) }, WalkSetup.Unseen);
        // Bruna stands two steps away on the same map, which makes her reachable without a
        // journey.
        var bruna = walk.Meet("Bruna", new() { Level = 20, Map = Border, Position = new(-42, 0, 0) });
        // Enters her as a killer in the client's data, so that no fight is needed. The name is set
        // by hand as well, since no server message has supplied it.
        UserDataStorage.RevengeInfo.Value.UpdateKillerInfoLive(bruna.Number, Border, E_USER_SUMMARY_STATE.FIELD, 1).CharacterNickName = "Bruna";
        UI_Revenge.RequestRevenge(bruna.Number);
        var question = walk.Await<UI_BMessageBox>();
        Assert.Contains(TextEnum.UI_Revenge_15001187.Text(), question.TextContents, StringComparison.Ordinal);
        bruna.Client.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        // The client must have noticed her leave before the answer is given, or the pursuit would
        // still find her beside him.
        walk.Await(() => !CharacterManager.instance.GetCharacterObject(bruna.Number).Exists(), "her leave");
        walk.Tap(question.m_uiButtonOk);
        // This is a new box, and its visible price shows that the agreement to the first was not
        // taken as consent to pay.
        Assert.True(walk.Await<UI_BMessageBox>().m_price.Active);
    }

    /// <summary>
    /// The player is at war and Bruna is not, so his blows cannot hurt her. Automatic battle may
    /// try her once but must let go, and must not come back to her after a conflict has ended.
    /// </summary>
    [Fact]
    public void Automatic_battle_leaves_an_enemy_alone_whom_no_blow_hurts() => Walk.Run(EnemyAtPeace);

    private static void EnemyAtPeace()
    {
        using var walk = Walk.InField(new() { Level = 20, Map = Border, Position = new(-44, 0, 0) }, WalkSetup.Unseen);
        var bruna = walk.Meet("Bruna", new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 20, Map = Border, Position = new(-42, 0, 0) });
        // The attack target is read from the client's own controller, because the choice of whom
        // to strike is made there.
        var (enemy, hero) = (CharacterManager.instance.GetCharacterObject(bruna.Number), walk.Player.Controllers.LivingObjectUtilityController);

        // Peace with other players does not keep him from helping a comrade.
        const uint WarCry = 149008;
        // Aldis comes after Bruna, which leaves her as the second player on the server. The blow
        // further down relies on that index.
        var aldis = walk.Meet("Aldis", new() { Level = 20, Map = Border, Position = new(-44, 0, 2) });
        walk.Press(Key.Digit3);
        // The state must appear on the comrade and not just on the player, and this while he is
        // still at peace.
        walk.Await(() => CharacterManager.instance.GetCharacterObject(aldis.Number)!.Controllers.StateController.StateInfoList.Any(static state => state.StateData.Index == WarCry), "the war cry's help", seconds: 3);
        PacketFlow.CS_ChangeCharacterWarModeFlag(true);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Await(() => hero.GetAttackTarget() == enemy, "a blow at her", seconds: 10);
        // The end matters as much as the beginning: without it he would strike at her for as long
        // as automatic battle is on.
        walk.Await(() => hero.GetAttackTarget() != enemy, "its end", seconds: 10);

        // Nor does he go on after a conflict in which she has struck first.
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[1].Actor!, 1, isShown: true));
        walk.Await(() => hero.GetAttackTarget() == enemy, "a blow in return", seconds: 5);
        // Allows more time than above, as her blow has begun a fight that must run out first.
        walk.Await(() => hero.GetAttackTarget() != enemy, "its end", seconds: 15);
        // One look could fall between two attempts, so he is watched for five seconds.
        for (var second = 0; second < 5; second++)
        {
            walk.StepSeconds(1);
            Assert.NotEqual(enemy, hero.GetAttackTarget());
        }
    }

    /// <summary>
    /// A battle interrupts the quest that he follows and hands it back when it is over, unless he
    /// has chosen another way in the meantime. The battle is begun by a direct call, so no enemy is
    /// needed.
    /// </summary>
    [Fact]
    public void Who_is_struck_on_the_way_to_his_quest_fights_on_by_himself_and_then_follows_it_again() => Walk.Run(StruckOnTheWay);

    private static void StruckOnTheWay()
    {
        using var walk = Walk.InField();
        walk.FollowQuest();
        GameApp.instance.BattleModeEnable();
        Assert.Null(QuestManager.instance.UserTargetQuest);
        // One enemy is dead, the next may be near.
        walk.Server.Run(static world => world.Players[0].Send(new SC_RevengeMemoryRemove { result = E_RESULT.SUCCESSED, isKilled = true }));
        // The message of a successful revenge is made up and sent to him. It must leave automatic
        // battle on, since he was on the way to a quest.
        walk.StepSeconds(1);
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
        // After this time without a new blow the battle ends, and the quest must be taken up
        // without a press.
        walk.StepSeconds(BattleStateController.BATTLE_TIME_EXTEND);
        FollowedQuest.ExpectToGoOn();

        // Who sets out for another place during the battle is not led back.
        GameApp.instance.BattleModeEnable();
        // Choosing a place five steps away replaces what he would return to. One second more than
        // the battle lasts is then waited, so that a wrong return would have had time to happen.
        Assert.True(FieldManager.instance.StartTracePosition(walk.Player.Owner.Position + new Vector3(0, 0, -5), 0, TracingType.Position));
        walk.StepSeconds(BattleStateController.BATTLE_TIME_EXTEND + 1);
        Assert.Null(QuestManager.instance.UserTargetQuest);

        // He has hunted by himself since then, and does so after his revenge.
        walk.Server.Run(static world => world.Players[0].Send(new SC_RevengeMemoryRemove { result = E_RESULT.SUCCESSED, isKilled = true }));
        walk.StepSeconds(0.5);
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
    }

    /// <summary>
    /// Joins the two subjects: a real revenge that begins while a quest is followed must end with
    /// that quest being followed again. Before that the walk provides a killer, a death and a
    /// revival.
    /// </summary>
    [Fact]
    public void Who_has_taken_revenge_by_himself_goes_on_with_his_quest() => Walk.Run(OnTheWayToQuest);

    private static void OnTheWayToQuest()
    {
        const int MissingSocks = 1040201;
        using var walk = Walk.InField(new() { Level = 20, GearLevel = 20, Map = Border, Position = new(-44, 0, 0) }, WalkSetup.Unseen);
        PacketFlow.CS_ChangeCharacterWarModeFlag(true);
        walk.Await(() => FindRival(walk) is { Owner: not null }, "the enemy", seconds: 60);
        // The same object is kept to the end, so the later checks speak of this enemy and not of
        // another who might appear.
        var killer = FindRival(walk)!;

        // The server had led him into the river, and he comes out of it.
        Pos3D river = new() { fX = -22, fZ = -4 };
        walk.Server.Run(_ =>
        {
            killer.Position = river;
            // Handing him over to the player who already owns him makes the new position known to
            // the client, which then moves him.
            killer.HandOver(killer.Owner);
        });
        // More than eight steps from the place in the river counts as being on land.
        walk.Await(() => killer.Position.DistanceTo(river) > 8, "him on land", seconds: 8);
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, killer, uint.MaxValue, isShown: false));
        walk.StepSeconds(3);

        // The answer to an earlier wish leads nobody who lies on the ground.
        var revenge = UserDataStorage.RevengeInfo.Value;
        // The target is set by hand while the player lies dead, as if a late answer had arrived.
        // LastKiller is there because of the blow above.
        revenge.RevengeTargetCharacterNumber = revenge.LastKiller!.CharacterNumber;
        UI_Revenge.FollowRevengeTarget(revenge.RevengeTargetCharacterNumber);
        Assert.NotEqual(UI_MapChaseIndicator.TextType.RevengeTarget, UI_MapChaseIndicator.GetUIType());
        // Takes the made-up target back, so that the pursuit further down begins through the offer
        // alone.
        revenge.RevengeTargetCharacterNumber = 0;
        walk.Press("ReviveNear");
        walk.Await(() => !walk.Player.IsDie(), "his revival");
        // The battle must be over before the quest is followed, because a battle would interrupt
        // it.
        walk.StepSeconds(BattleStateController.BATTLE_TIME_EXTEND);
        walk.FollowQuest(MissingSocks);
        // With one point of health left the enemy should fall quickly, which keeps the fight from
        // depending on luck.
        walk.Server.Run(_ => killer.Health = 1);
        walk.Press(walk.Await<UI_RevengeTarget>().button_revenge);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(static () => FieldManager.instance.IsPursuing, "the pursuit");
        // Steering by hand for half a second must not end the pursuit. The quest stays laid aside
        // meanwhile, which is why nothing is expected as its target.
        walk.Hold(Key.S, 0.5);
        walk.Step(2);
        Assert.Equal((true, null), (FieldManager.instance.IsPursuing, QuestManager.instance.UserTargetQuest));

        // The enemy sees him come, and is made anew for that.
        walk.Await(() => killer.Owner is not null, "to be seen", seconds: 20);
        walk.Await(() => killer.IsDead, "the revenge", seconds: 30);
        // Nothing is pressed between the revenge and this point, so the quest has to come back by
        // itself.
        walk.Await(static () => QuestManager.instance.UserTargetQuest is not null, "his quest", seconds: 60);
        FollowedQuest.ExpectToGoOn(MissingSocks);
    }

    /// <summary>
    /// The quest cannot go on in peace. Following it opens the page with the war mode, and closing
    /// that page without switching ends the attempt. The second time the mode is switched on, and
    /// he is led on to the enemy.
    /// </summary>
    [Fact]
    public void A_quest_for_a_slain_enemy_asks_for_the_war_mode_and_leads_to_him() => Walk.Run(UnderTheFlag);

    private static void UnderTheFlag()
    {
        const int Quest = 1040208;
        using var walk = Walk.InField(new() { Level = 20, Map = Border }, WalkSetup.Unseen);
        walk.FollowQuest(Quest);
        walk.Await<UI_CharacterBattleInfo>();
        walk.Press(Key.Escape);
        walk.Await(static () => QuestManager.instance.UserTargetQuest is null, "its end", seconds: 5);
        // Giving up must not leave him fighting by himself.
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);

        walk.Press(StoryPlayer.Line().Owner);
        walk.Press(walk.Await<UI_CharacterBattleInfo>().m_CharacterWarModeGroup);
        walk.Await(static () => UserDataStorage.AccountInfo.Value.IsWarMode.Value, "the war mode");
        walk.Press(Key.Escape);
        walk.Await(() => FindRival(walk) is { Owner: not null }, "the enemy", seconds: 60);
        // The quest was not pressed again after the page was closed, so it must have waited for
        // the switch and then gone on.
        FollowedQuest.ExpectToGoOn(Quest);
    }

    /// <summary>
    /// Gives null without an enemy on the player's map, and also while the player has no actor, so
    /// it can be asked repeatedly during a journey.
    /// </summary>
    private static Rival? FindRival(Walk walk) => walk.Server.Run(static world => world.Players[0].Actor?.Host.Actors.OfType<Rival>().FirstOrDefault());

    private static void AwaitMap(Walk walk, int map)
    {
        // The number of the scene alone is not enough, as it can change before loading is
        // finished. The last condition waits until the server has been told as well.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}", seconds: 30);
        walk.StepSeconds(1);
    }

    /// <summary>
    /// Two presses are needed because the page lies over another one. The pause lets the first
    /// close before the second is given.
    /// </summary>
    private static void BackToField(Walk walk)
    {
        for (var page = 0; page < 2; page++)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(0.5);
        }
    }
}
