/*
 * Leads a player into falls, refusals, lost targets and broken connections, and checks each time
 * that he can act again. One half is about death: who revives where, at what price, and what he
 * does afterwards by himself. The other half, Mishaps, runs a chain of disturbed skills through a
 * single bout. Trouble is mostly made on the server or by calling the client's handlers directly,
 * while the result is read from the client's player and screens. Die and AwaitLife frame each
 * death in Revival, and Walk has its own falls for the tests without a sparring partner.
 */
using System.Numerics;
using Engine;
using Server;
using static AIStateTypes;

namespace Tests;

/// <summary>Whatever goes wrong in a fight, the player can fight on.</summary>
public class FightMishapTests
{
    /// <summary>
    /// The first is the talk shown in Nobody_is_struck_while_he_reads, the second the point in the
    /// story at which FallToDragon starts.
    /// </summary>
    private const int EldersGreeting = 600001, DragonToFight = 101010603;

    [Fact]
    public void The_dead_stand_up_on_the_spot_for_a_ticket_or_cash_or_at_the_revive_point() => Walk.Run(Revival);

    [Theory]
    [InlineData("field")]
    [InlineData("battlefield")]
    public void The_dead_are_told_how_far_away_they_will_stand_up(string where) => Walk.Run(ReviveFarAway, where);

    /// <summary>
    /// Only the first case touches a key after the fall. The other two leave the player to himself,
    /// and he is expected to hunt on.
    /// </summary>
    [Theory]
    [InlineData("weak")]
    [InlineData("weak and away")]
    [InlineData("without potions and away")]
    public void Who_falls_to_a_stronger_enemy_is_not_led_back_to_it(string how) => Walk.Run(FallToDragon, how);

    [Fact]
    public void A_skill_that_goes_wrong_locks_nothing() => Walk.Run(Mishaps);

    private static void Revival()
    {
        using var bout = new Sparring(E_CHARACTER_INDEX.WARRIOR, nameof(Revival));
        var walk = bout.Walk;
        bout.Meet();

        // One of a new character's three tickets is left.
        bout.OnServer(static (player, _) => player.Host.World.TryPay(player.Character, out var _, new ItemCost(RevivalPrices.TicketItemIndex, 2)));

        // He falls while he writes, and then the keys are his again.
        walk.Press("UI_ChatSimple/Keyboard");
        var popup = Die(bout);
        // The place of the first fall, against which both kinds of revival are measured: within 1
        // for the one on the spot, more than 10 away for the one at the revive point.
        var place = bout.Player.Owner.Position;
        Assert.Contains(bout.Monster.Name, popup.m_TitleText.Text);
        walk.Keep("Dead");
        // The parts of the screen that make way must be wholly invisible while the popup is open,
        // and wholly back at the end.
        Assert.All(Hiders, static hider => Assert.Equal(0, hider.m_CanvasGroup!.Alpha));

        // The notice for who is away lies on none of the ways to go on.
        GameApp.instance.PowerManager.SetIdle();
        walk.StepSeconds(1);
        walk.Keep("Away");
        GameApp.instance.PowerManager.Reset();
        walk.Press("ReviveHere");
        AwaitLife(bout, popup);
        // The cash is untouched at 25, so the last ticket has paid.
        Assert.Equal(25, UserDataStorage.AccountInfo.Value.SelectedCharacterCash);
        Assert.InRange(Vector3.Distance(place, bout.Player.Owner.Position), 0, 1);
        // A skill by key shows that the chat no longer holds the keyboard.
        bout.Begin(Key.Digit1, Skill01);

        // Each time in a row costs more: 20 the second time, and then more than he has. If he is about to take a picture, he is asked all the same.
        walk.Press("UI_ChatSimple/ScreenShot");
        popup = Die(bout);
        walk.Press("ReviveHere");
        AwaitLife(bout, popup);
        // No ticket is left, so the second revival costs 20 of the 25.
        Assert.Equal(5, UserDataStorage.AccountInfo.Value.SelectedCharacterCash);

        popup = Die(bout);
        walk.Press("ReviveHere");
        // Five are not enough for the third time, so a message comes instead of a revival. The
        // popup stays, and its countdown brings him back without payment.
        var refusal = walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("TooDear");
        refusal.Close();
        walk.Await(() => !bout.Player.IsDie(), "the end of the countdown", seconds: 30);
        AwaitLife(bout, popup);
        Assert.True(Vector3.Distance(place, bout.Player.Owner.Position) > 10);
        walk.StepSeconds(0.5);
        walk.Keep("Back");
        Assert.All(Hiders, static hider => Assert.Equal(1, hider.m_CanvasGroup!.Alpha));
    }

    /// <summary>In a field nearer to its shrine than to its camp, and on the side of the battlefield whose start comes second.</summary>
    private static void ReviveFarAway(string where)
    {
        // The two cases differ in where he starts; the battlefield is entered below, after he has
        // asked for it from the field.
        using var walk = Walk.InField(where == "field"
            ? new() { Level = 14, Map = 1003, Position = new(-9, 0, -15) }
            : new() { Level = 24, Class = E_CHARACTER_INDEX.ARCHER }, WalkSetup.Unseen);
        if (where == "battlefield")
        {
            ContestCourse.All[where].Ask(walk);
            // The scene changes before everything in it is loaded, so the end of the loading on
            // both counts is awaited as well.
            walk.Await(static () => SceneManager.instance.IsBattleFieldScene() && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, "the battlefield");
            walk.StepSeconds(4);
        }

        var (near, place) = (walk.Fall().m_ReviveNearGroup, walk.Player.Owner.Position);
        walk.StepSeconds(1);
        // Joins all digits of the text to one number, so "35 m" becomes 35 and he may stand up
        // between 30 and 40 away. This needs a text with only one number in it.
        var told = int.Parse(string.Concat(near.DescriptionText.Text.Where(char.IsAsciiDigit)));
        walk.Press(Key.Enter);
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        Assert.InRange(Vector3.Distance(place, walk.Player.Owner.Position), told - 5, told + 5);
    }

    [Fact]
    public void Who_pays_in_the_last_moment_is_not_told_that_he_has_gone_back() => Walk.Run(PayLate);

    private static void PayLate()
    {
        using var walk = Walk.InField(new() { Level = 14, GearLevel = 14 }, WalkSetup.Unseen);
        var countdown = walk.Fall().m_RemainAutoReviveTimeText;
        var place = walk.Player.Owner.Position;
        // A 1 followed by something other than a digit is the last second, while 10 to 19 also
        // start with a 1 and must not match. The text needs a second character for this.
        walk.Await(() => countdown.Text.StartsWith('1') && !char.IsAsciiDigit(countdown.Text[1]), "the last second", seconds: 30);
        // The client's network rests for two seconds, so the countdown runs out between his
        // payment and the answer to it.
        NetworkManager.instance.Enabled = false;
        walk.Press("ReviveHere");
        walk.StepSeconds(2);
        NetworkManager.instance.Enabled = true;
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        walk.StepSeconds(1);
        // He has paid, so he must stand exactly where he fell, and no message may claim that he
        // was taken back.
        Assert.Equal((place, false), (walk.Player.Owner.Position, walk.Sees(nameof(UI_BMessageBox))));

        // A window that lay on one page before a fall doesn't lie on another one after it.
        walk.Open<UI_MenuMain>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.MainMenu);
        walk.Press("m_ShortcutButtons[Option]");
        var options = walk.Await<UI_Configuration>();
        walk.FallAndStandUp();
        walk.Open<UI_QuestBoard>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Quest);
        // The options were opened from the main menu, so they have to stay aside when the quest
        // board opens after the revival.
        Assert.True(options.uiFrame.IsAside);

        // Nor does one lie below the ways back to life that the player opens in the moment in which they come.
        UIManager.instance.PageController.BackToFirst();
        walk.StepSeconds(1);
        // The handler opens the mail in the very moment in which the popup opens, which no key
        // press between two frames could bring about reliably.
        UIManager.instance.OnOpenUi.Add(OpenMail);
        walk.Fall();
        walk.StepSeconds(0.5);
        Assert.True(UIManager.instance.Get<UI_MailSystem>()!.uiFrame.IsAside);

        static void OpenMail(string screen)
        {
            // Other screens are passed over, which also keeps the handler from answering the
            // opening of the mail itself.
            if (!screen.StartsWith(nameof(UI_GameResult_Popup), StringComparison.Ordinal))
                return;
            // Within this scope the opening counts as the player's own doing.
            using var intent = Intent.User.Resume();
            UIManager.instance.GetOrNew<UI_MailSystem>();
        }
    }

    [Theory]
    [InlineData("online")]
    [InlineData("offline")]
    public void Who_hunts_while_nobody_is_there_hunts_on_after_a_fall(string line) => Walk.Run(FallAlone, line);

    private static void FallAlone(string line)
    {
        using var walk = Walk.InField(new() { Level = 28, GearLevel = 28 }, WalkSetup.Unseen);
        var playType = UserDataStorage.BattleInfo.PlayType;
        // Set once and afterwards only read, so any fall, reconnection or journey that resets it
        // is noticed.
        playType.Value = BattlePlayType.Auto;
        walk.Fall();
        if (line == "offline")
        {
            // The server goes away while he is dead and is back after two seconds, so the revival
            // has to come about over a new connection.
            walk.StopServer();
            walk.StepSeconds(2);
            walk.StartServer();
        }
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        Assert.Equal(BattlePlayType.Auto, playType.Value);

        // So he does when he is back at the screen, and after a visit to the town.
        walk.StepSeconds(5);
        walk.FallAndStandUp();
        Assert.Equal(BattlePlayType.Auto, playType.Value);
        // Goes to another map and back again, so the setting has to outlast two changes of scene.
        Presentation.CutsceneWalks.Travel(walk, 1002);
        Presentation.CutsceneWalks.Travel(walk, 1001);
        walk.StepSeconds(1);
        Assert.Equal(BattlePlayType.Auto, playType.Value);
    }

    [Theory]
    [InlineData("stands up")]
    [InlineData("has stood up")]
    public void Who_runs_on_after_a_fall_is_told_of_it_at_once_and_not_in_his_next_fight(string since) => Walk.Run(RunOnAfterFall, since);

    private static void RunOnAfterFall(string since)
    {
        using var walk = Walk.InField(new() { Level = 14, GearLevel = 14, Position = DailyRewardWalks.HuntingGround }, WalkSetup.Unseen);

        // He was writing when the chat made way for the ways back to life.
        if (since == "has stood up")
            walk.Press("UI_ChatSimple/Keyboard");
        walk.Fall();
        if (since == "has stood up")
        {
            walk.Await(() => !walk.Player.IsDie(), "the revival");
            walk.StepSeconds(1);
            // He stood up without a key being pressed, so a message waits for him. In the other
            // case he is already running when he comes to life.
            Assert.True(walk.Sees(nameof(UI_BMessageBox)));
        }
        walk.Hold(Key.W, () =>
        {
            // If he has already stood up, this is true at once. Otherwise W is held down through
            // the revival itself.
            walk.Await(() => !walk.Player.IsDie(), "the revival");
            walk.Await<UI_SystemMessage>(seconds: 1);
        });
        walk.StepSeconds(8);
        // After eight seconds the message must be gone for good, or it would cover a later fight.
        Assert.False(PacketFlow.TryGetScreen<UI_BMessageBox>(out _));
    }

    private static void FallToDragon(string how)
    {
        // Only the case without potions starts with gear, and so only there is the potion stack
        // taken away below.
        var gear = how == "without potions and away" ? 8 : 0;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 9, GearLevel = gear, Story = DragonToFight, Position = new(0, 0.9f, 26) }, WalkSetup.Unseen);
        walk.Frame = 0.1;
        if (gear > 0)
        {
            walk.Server.Run(static world =>
            {
                // Takes the whole stack out of the bag on the server. The client is then sent the
                // same stack with a count of 0, so that both sides agree that it is gone.
                var potions = world.Players[0].Character.State<Bag>().StackOf(PotionController.HPPotionIndex);
                world.Players[0].Character.State<Bag>().Take(potions.itemSerial, potions.wStackCnt);
                Inventory.Send(world.Players[0], E_SEND_INVEN_TYPE.COMMON, [potions with { wStackCnt = 0 }]);
            });
        }
        // Sends him to his main quest as a click would, and from there on he goes and fights by
        // himself.
        QuestManager.instance.SetUserTargetQuest(QuestManager.instance.CurMainQuest!, userClick: true);
        walk.Await<UI_GameResult_Popup>(seconds: 90);
        // One key press during the popup tells the game that somebody is there. This alone
        // separates the case that stands still from those that hunt.
        if (how == "weak")
            walk.Press(Key.W);
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        // Taken after the revival, so neither the way to the dragon nor the experience from before
        // the fall counts.
        var (place, experience) = (walk.Player.Owner.Position, walk.Player.CharacterData.Exp.Value);
        if (how == "weak")
        {
            walk.StepSeconds(20);
            Assert.InRange(Vector3.Distance(place, walk.Player.Owner.Position), 0, 1);

            // He reads why he stands there.
            Assert.True(walk.Sees("UI_BMessageBox"));
            return;
        }

        // He grows meanwhile, also after he has met the dragon again.
        walk.Await(() => walk.Player.CharacterData.Exp.Value > experience, "his prey", seconds: 60);
        // The experience must come from other prey. With the quest still as his target he would be
        // on his way back to the dragon.
        Assert.Null(QuestManager.instance.UserTargetQuest);
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            // The boss is named as the one who hurts him, and the damage is his whole health, so
            // he falls to the stronger enemy a second time at once.
            world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<Monster>().First(static monster => monster.Row.Type == E_MOB_TYPE.BOSS), hero.Health, isShown: false);
        });
        walk.Await(() => walk.Player.IsDie(), "the next fall", seconds: 2);
        walk.Await(() => !walk.Player.IsDie(), "the next revival");
        // Read anew, so that only what he gains after the second revival fulfils the wait.
        experience = walk.Player.CharacterData.Exp.Value;
        walk.Await(() => walk.Player.CharacterData.Exp.Value > experience, "his next prey", seconds: 60);

        // Then he tries again.
        walk.Server.Run(static world => world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.EXP, world.Tables.Rows<CharacterLevelData>()[8].Exp)));
        // With the experience granted above he has grown, and he must take up the main quest again
        // without a click.
        walk.Await(static () => QuestManager.instance.UserTargetQuest == QuestManager.instance.CurMainQuest, "the next fight", seconds: 20);
    }

    /// <summary>What makes way for the texts of the popup.</summary>
    private static UIHider[] Hiders => UIManager.instance.Owner.GetAllBelow<UIHider>();

    private static UI_GameResult_Popup Die(Sparring bout)
    {
        bout.Face();
        bout.Walk.Await(IsDead, "the player's death", seconds: 30);
        var popup = bout.Walk.Await<UI_GameResult_Popup>();
        // Gives the popup time to settle before its texts and the hidden parts are checked.
        bout.Walk.StepSeconds(0.5);
        return popup;

        // In every frame, or he would heal faster than the monster hurts.
        bool IsDead()
        {
            // The smaller of the two values is taken, so a health of 0 is not raised to 1 again,
            // which would undo the death.
            bout.OnServer(static (player, _) => player.Health = Math.Min(player.Health, 1));
            return bout.Player.IsDie();
        }
    }

    private static void AwaitLife(Sparring bout, UI_GameResult_Popup popup)
    {
        // Being alive is not enough: as long as the popup exists, it could still take the keys.
        bout.Walk.Await(() => !bout.Player.IsDie() && !popup.Exists(), "the revival", seconds: 3);
        bout.AwaitRest();
    }

    private static void Mishaps()
    {
        using var bout = new Sparring(E_CHARACTER_INDEX.WARRIOR, nameof(Mishaps));
        // The other monsters stay, since the bout's own monster dies in the fourth check and later
        // ones go on fighting. The order also matters for the keys: skill 3 is used twice in a
        // row, which works only because the refusal leaves it ready.
        bout.Meet(amongOthers: true);
        Nobody_is_struck_while_he_reads(bout);
        A_refused_skill_has_no_cooldown(bout);
        An_unanswered_skill_comes_back(bout);
        A_target_dies_under_the_blow(bout);
        A_target_leaves_under_the_blow(bout);
        The_connection_breaks_in_mid_skill(bout);
    }

    private static void Nobody_is_struck_while_he_reads(Sparring bout)
    {
        EventSayManager.instance.ShowEventSay(EldersGreeting);
        EventSayManager.instance.UIQuestTalkMax.StopSpeech();

        // A fight keeps the talk waiting, but not for long.
        bout.Walk.StepSeconds(1);
        bout.Walk.Await(static () => !EventSayManager.instance.UIQuestTalkMax.uiFrame.IsAside, "the talk", seconds: 12);
        // Blows that fell before the talk came to the front do not count.
        bout.Taken.Clear();
        bout.Walk.StepSeconds(8);
        Assert.False(IsHurt());
        EventSayManager.instance.ClearEventSay();
        // The monster must strike again once the talk is closed. This shows that the talk held it
        // back and that it had not merely lost its target.
        bout.Walk.Await(IsHurt, "the monster's next blow", seconds: 8);

        bool IsHurt() => bout.Taken.Exists(blow => blow.Victim == bout.Player.ActorID);
    }

    private static void A_refused_skill_has_no_cooldown(Sparring bout)
    {
        var level = bout.Skills.SkillLevelDatas[2].Index;
        // The server believes the skill is cooling down without end and refuses it. The client
        // knows nothing of this, so it begins the skill and has to take the cooldown back.
        bout.OnServer((player, _) => player.Cooldowns[player.Host.World.Tables.Find<SkillLevelData>(level)!] = DateTime.MaxValue);
        bout.Begin(Key.Digit3, Skill03);
        bout.AwaitRest();
        Assert.True(IsReady(bout, ActiveSkillTypes.Skill03));
    }

    private static void An_unanswered_skill_comes_back(Sparring bout)
    {
        // The server ignores the reports of a player who is on no host.
        var actor = bout.Walk.Server.Run(static world => world.Players[0].Actor!);
        // Three steps are enough for the report to arrive while the player has no actor. Then the
        // actor is put back, and the skill remains without any answer.
        bout.Walk.Server.Run(_ => actor.Player.Actor = null);
        bout.Begin(Key.Digit3, Skill03);
        bout.Walk.Step(3);
        bout.Walk.Server.Run(_ => actor.Player.Actor = actor);
        bout.AwaitRest();
        Assert.False(IsReady(bout, ActiveSkillTypes.Skill03));
        // Without a verdict the client must give up waiting by itself, within VerdictTimeout.
        bout.Walk.Await(() => IsReady(bout, ActiveSkillTypes.Skill03), "the skill's return", ActiveSkillController.VerdictTimeout);
    }

    private static void A_target_dies_under_the_blow(Sparring bout)
    {
        bout.Face();
        // The skill is begun with one point of health left to the monster, so it dies while the
        // skill is still running.
        bout.SetHealth(bout.Monster.ActorID, 1);
        bout.Begin(Key.Digit1, Skill01);
        bout.Walk.Await(() => bout.Monster.IsDie(), "the monster's death", seconds: 3);
        bout.Walk.StepSeconds(0.4);
        bout.Walk.Keep("Kill");
        bout.AwaitRest();
    }

    private static void A_target_leaves_under_the_blow(Sparring bout)
    {
        bout.Begin(Key.Digit2, Skill02);
        // The removal is handed straight to the client's handler, so the server takes no part in
        // it. The values are copied to an array first, because the removals change the collection
        // they come from.
        foreach (var monster in MonsterManager.instance.MonstersByFieldObjectID.Values.ToArray())
            PacketFlow_Actor.SC_ActorRemove(new() { actorId = monster.ActorID });
        bout.AwaitRest();
        // An attack without any monster on the client must also begin and come to its end.
        bout.Begin(Key.Space, Attack);
        bout.AwaitRest();
    }

    private static void The_connection_breaks_in_mid_skill(Sparring bout)
    {
        bout.Begin(Key.Digit4, Skill04);
        // Closed by the server in the middle of the skill, so the verdict on it may be lost.
        bout.OnServer(static (player, _) => player.Player.Connection.Close());
        bout.Walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        bout.Walk.Await(
            static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        // A connection alone is not enough; the field has to be there again before the player can
        // come to rest.
        bout.Walk.AwaitField();
        bout.AwaitRest();
        bout.Walk.Await(() => IsReady(bout, ActiveSkillTypes.Skill04), "the skill's return", seconds: 20);
        bout.Begin(Key.Digit4, Skill04);
        // The timer counts upwards, so a value below 1 means that the cooldown has just begun
        // anew.
        bout.Walk.Await(() => bout.Skills.SkillCoolDownTimeCurrent[3] < 1, "the server's consent", seconds: 1);
    }

    /// <summary>
    /// This is the client's view only. The server's own cooldowns are not asked.
    /// </summary>
    private static bool IsReady(Sparring bout, ActiveSkillTypes skill) =>
        bout.Player.Controllers.LivingObjectUtilityController.IsActiveSkillAvailable(skill);
}
