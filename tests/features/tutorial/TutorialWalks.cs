using System.Numerics;
using Brask.UI;
using Engine;
using Server;
using Tests.Presentation;

namespace Tests.Features.Tutorial;

/// <summary>The tutorials of the game, from their trigger to their reward.</summary>
public class TutorialWalks
{
    private const int Welcome = 620001, Walking = 620002, Fighting = 620003, Weapons = 620004, Skills = 620005, Dungeons = 620006, Growth = 620007, Sets = 620008, GrowthIsKnown = 620009;
    private const int Potion = 3000400, StartingPotions = 20, Helmet = 110117, StartField = 1001, Town = 1002, Plains = 3001;

    private static readonly WalkSetup Learning = new() { SeesTutorials = true };

    private static TutorialManager Tutorials => TutorialManager.instance;
    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0);
    private static int Potions => SkillOptionUtil.Bag.GetStackableItemCount(Potion);
    private static int Helmets => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items.Count(static item => item.index == Helmet);

    [Fact]
    public void The_smith_has_a_weapon_made_stronger() => Walk.Run(StrongerWeapon);

    [Fact]
    public void The_first_set_is_applied_by_following_the_finger() => Walk.Run(FirstSet);

    [Fact]
    public void The_finger_also_leads_who_is_in_his_bag_or_has_no_skill_point_left_or_has_played_by_hand() => Walk.Run(OwnWay);

    /// <summary>The warrior clicks; the archer uses keys where there are some.</summary>
    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    public void A_newcomer_learns_the_game_by_following_the_finger(string hero) => Walk.Run(Newcomer, hero);

    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    public void The_finger_leads_into_a_dungeon(string hero) => Walk.Run(FirstDungeon, hero);

    [Fact]
    public void The_skills_are_explained_also_beside_somebody_to_talk_to() => Walk.Run(LessonBesideNpc);

    [Fact]
    public void Who_skips_a_tutorial_gets_its_reward_all_the_same() => Walk.Run(Skipping);

    [Fact]
    public void Nothing_that_happens_meanwhile_leaves_the_player_without_controls() => Walk.Run(Interruptions);

    private static void Newcomer(string hero)
    {
        // The bow is better than the one to put on, but for level 5.
        const int LaterBow = 110220;
        using var walk = Walk.InField(
            new() { Class = Enum.Parse<E_CHARACTER_INDEX>(hero), Story = 0, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, LaterBow)] }, Learning, $"{nameof(Newcomer)}-{hero}");
        walk.Varying = ["<Item_Gold>"];
        var player = new FingerPlayer(walk) { PrefersKeys = hero == nameof(E_CHARACTER_INDEX.ARCHER) };
        var weapon = Weapon(walk);
        player.LearnUntil(Weapons);
        Assert.NotEqual(weapon, Weapon(walk));
        player.LearnUntil(Skills);
        player.TakeReward();

        Assert.Equal([Walking, Welcome, Fighting, Weapons, Skills], player.Learned);
        Assert.Equal([Dungeons, Growth, Sets, GrowthIsKnown], Tutorials.Model.RemainTutorialIndices);
        Assert.True(UserDataStorage.ItemInventoryInfo.Value.SortingFilter.Comparer is not ItemComparerBase { FirstItemSerial: not InvenItemClient.Invalid_Serial });
        Assert.True(SkillModel.m_Model.RemainPoint < SkillModel.m_Model.GetTotalPoint());
        AssertFree(walk);
    }

    [Fact]
    public void Lessons_come_in_the_order_in_which_the_player_needs_them() => Walk.Run(OtherOrders);

    private static void OtherOrders()
    {
        using var walk = Walk.InField(new() { Level = 4, Tutorials = [Welcome, Fighting, Growth, GrowthIsKnown] }, Learning with { IsSeen = false });

        // He has found something before anybody has talked to him.
        Find("Ember");
        Assert.False(Tutorials.IsDoingTutorial);

        // And he has found out by himself how gear grows.
        var player = new GrowthWalker(walk);
        var axe = player.Give(GrowthStock.PlainAxe);
        BagWalks.Open(walk);
        player.Grow<UI_EquipDevelopment_Levelup>(axe, ItemGrowTypes.ItemLevelup);
        for (var screen = 0; screen < 3; screen++)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
        walk.Await(static () => !Tutorials.Model.RemainTutorialIndices.Contains(Growth), "the needless lesson to go");

        // Nobody is there to be taught until somebody walks.
        Tutorials.Model.RemainTutorialIndices.Remove(Welcome);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.StepSeconds(125);
        Find("Ore");
        Assert.False(Tutorials.IsDoingTutorial);
        walk.Hold(Key.S, seconds: 0.5);
        Assert.False(Tutorials.IsDoingTutorial, "It takes his next press.");
        AwaitLesson();

        // He goes away again, and the hunt goes on. Who falls when he is back stands up first.
        EndingBanner.Close();
        walk.Await(static () => !Tutorials.IsDoingTutorial && UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Auto, "the end of the lesson");
        walk.Hold(Key.S, seconds: 0.5);
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, uint.MaxValue, isShown: true));
        walk.Await(static () => PacketFlow.TryGetScreen<UI_GameResult_Popup>(out _), "the ways back to life", seconds: 10);
        walk.Press("ReviveNear");
        AwaitLesson();

        // He has had the reward, and sees it at the end.
        var student = new FingerPlayer(walk);
        student.LearnUntil(Fighting);
        student.TakeReward();

        // The hunt also goes on if he has left his bag open over the lesson.
        BagWalks.Open(walk);
        Tutorials.Do(Fighting, bypassServerHandshake: true);
        walk.Await(static () => !Tutorials.IsDoingTutorial, "the end of the lesson", seconds: 150);
        walk.Hold(Key.S, seconds: 0.5);
        AwaitLesson();

        void AwaitLesson() => walk.Await(static () => Tutorials.Model.DoingIndices.ContainsKey(Fighting), "the lesson", seconds: 5);

        void Find(string what)
        {
            Loaded.First<UI_AlarmManager>()!.SetQuestItemGet(what, "", 1, 3, null);
            walk.StepSeconds(6);
        }
    }

    private static void OwnWay()
    {
        using var walk = Walk.InField(new() { Level = 1, Story = 101010102, Tutorials = [Welcome] }, Learning with { IsSeen = false });
        var player = new FingerPlayer(walk);

        // He had closed the game before the finger could come. He fights by himself for the quest that it has him press.
        player.LearnUntil(Welcome);
        player.TakeReward();
        walk.Await(static () => QuestManager.instance.CurMainQuest!.GetCurQuestProcess()!.ProgressCount > 0, "the first slime");

        // It waits until he has closed his bag.
        walk.Press("Inventory");
        walk.Await<UI_CharacterInfo>();
        Tutorials.Do(Skills, bypassServerHandshake: true);
        walk.StepSeconds(1);
        Assert.False(Loaded.First<UI_InputMask>().Exists());
        walk.Press(Key.Escape);
        player.LearnUntil(Skills);

        // The others spare him while he stands and is talked to.
        walk.Press(StoryPlayer.Line());
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        var (health, blows) = (0f, 0);
        walk.Watch = () => (health, blows) = (walk.Player.LivingData.Health.Value, walk.Player.LivingData.Health.Value < health ? blows + 1 : blows);
        walk.Await(() => blows > 0);
        Tutorials.Do(Welcome, bypassServerHandshake: true);
        walk.Await(static () => Tutorials.IsTalking);
        walk.StepSeconds(1);
        blows = 0;
        walk.StepSeconds(8);
        Assert.Equal(0, blows);
    }

    private static void StrongerWeapon()
    {
        const int BetterAxe = 181200;
        using var walk = Walk.InField(
            new() { Level = 6, Gold = 5000, Story = 101010401, Tutorials = [Growth, GrowthIsKnown], Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, BetterAxe)] }, Learning);
        var player = new FingerPlayer(walk);
        var weapons = CountWeapons();
        player.FollowUntil(static () => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items.Any(static item => item.level > 1));
        walk.StepSeconds(3);
        walk.Keep("Grown");
        Assert.Equal((2, 2), (weapons, CountWeapons()));

        // He may go on with other items; the story waits until he has closed the page, or has gone away.
        Assert.True(Tutorials.IsDoingTutorial);
        walk.StepSeconds(125);
        Assert.False(Tutorials.IsDoingTutorial);
        for (var screen = 0; screen < 3; screen++)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
        player.TakeReward();
        AssertFree(walk);

        static int CountWeapons() => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items
            .Count(static item => item.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_WEAPON);
    }

    /// <summary>Long enough to be told what it has brought.</summary>
    private static void Rest(Walk walk)
    {
        var frame = walk.Frame;
        walk.Frame = 1;
        walk.StepSeconds(125);
        PacketFlow_Item.OnPlayerItemAdd.Do(walk.Player.CharacterData.Equipments.Items[E_CHARACTER_EQUIP_SLOT.WEAPON]!.serial, 1);
        walk.StepSeconds(185);
        walk.Frame = frame;
    }

    private static void FirstSet()
    {
        int[] pieces = [181401, 181402, 181403];
        using var walk = Walk.InField(new() { Level = 12, Tutorials = [Sets], Rewards = [.. pieces.Select(static piece => Reward.Of(E_REWARD_TYPE.ITEM, 1, piece))] }, Learning);
        walk.Press(BagWalks.Open(walk).m_CharacterStatus.m_Stats.m_ButtonState.Owner);
        var player = new FingerPlayer(walk);
        player.LearnUntil(Sets);
        walk.Await(() => walk.Player.CharacterData.ItemSetInfo.SelectedSetIndex == 180014, "the applied set");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        player.TakeReward();
        AssertFree(walk);
    }

    private static void FirstDungeon(string hero)
    {
        var (map, story) = hero == nameof(E_CHARACTER_INDEX.WARRIOR) ? (1002, 103010804) : (2002, 203010804);
        using var walk = Walk.InField(
            new() { Class = Enum.Parse<E_CHARACTER_INDEX>(hero), Level = 16, Map = map, Story = story, Tutorials = [Dungeons] }, Learning, $"{nameof(FirstDungeon)}-{hero}");

        // He has looked at the wars before: the finger needs another tab.
        walk.Press(walk.Open<UI_MenuArena>(UI_PlayButtonSystem.ShortcutMenuItems.Battle).m_MenuArenaTab.TabButtonList[1]);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);

        // And he has folded the shortcuts, of which the finger needs one.
        Configuration.MainMenuMinimize = true;
        walk.Await<UI_PlayButtonSystem>().MainMenuRefresh();
        var player = new FingerPlayer(walk);
        player.LearnUntil(Dungeons);
        walk.Await(static () => SceneManager.instance.IsDungeonScene() && ClientLoading.isHostLoadComplete);

        Assert.True(Configuration.MainMenuMinimize);

        // The story goes on in another map, and he will follow it there.
        Assert.Equal(QuestManager.instance.CurMainQuest?.QuestGroupIndex, QuestManager.instance.LastUserTargetQuestGroupIndex);

        // The reward has come along.
        walk.StepSeconds(1);
        walk.Keep("Inside");
        player.TakeReward();

        // Back at home he is told how the story goes on, and led there, also if he goes elsewhere while the menu keeps that waiting, or has left that open.
        SceneManager.instance.GotoPrevField_DungeonAbort();
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map);
        walk.AwaitField();
        walk.Await(static () => QuestManager.instance.CurQuestEvent is not null);
        if (hero == nameof(E_CHARACTER_INDEX.WARRIOR))
            CutsceneWalks.Travel(walk, map - 1);
        else
            walk.Frame = 0.2;
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Plains, "the way into the next part of the story", seconds: 150);
    }

    private static void LessonBesideNpc()
    {
        using var walk = Walk.InField(new() { Level = 3, Position = PlayScreenWalks.Gate, Tutorials = [Fighting] }, Learning);
        walk.Await(static () => UI_PlayActionButtons.LastOnState == ActionButtonState.NPCTalkEnable);
        Tutorials.Do(Fighting, bypassServerHandshake: false);
        Await(walk);
        Assert.True(walk.Sees("Attack"));

        // Somebody else may come by only then.
        var controller = walk.Player.Controllers.BController;
        controller.API_SetPosition(new(0, 1, -6));
        walk.StepSeconds(1);
        controller.API_SetPosition(PlayScreenWalks.Gate);
        walk.StepSeconds(1);
        Assert.True(walk.Sees("Attack"));

        // Who fights by hand finds it as he has left it. He is there for the next one at once, and what his rest has brought comes after that, without what has come since.
        Rest(walk);
        walk.Press(Key.W);
        walk.Server.Run(static world => world.GrantAndTell(world.Players[0], E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.COIN, 100)));
        Skip(walk);
        Assert.False(GameApp.instance.BreakTimeManager.IsResting);
        AssertFree(walk);
        Assert.Equal(ActionButtonState.NPCTalkEnable, UI_PlayActionButtons.LastOnState);
        Assert.Equal("0", walk.Await<UI_DuringRestPopup>().m_AccrueGold.Text);
    }

    private static void Skipping()
    {
        using var walk = Walk.InField(new() { Gold = 1000, Tutorials = [Welcome, Walking] }, Learning);
        walk.Await<UI_TutorialTitle>();
        walk.StepSeconds(1);
        walk.Keep("Title");
        AssertHeld(walk);
        Skip(walk);
        Assert.Equal(StartingPotions + 10, Potions);
        AssertFree(walk);

        Tutorials.Do(Welcome, bypassServerHandshake: false);
        walk.Await<UI_Quest_TalkMax>(static talk => talk.OpenTweenEnd);
        walk.StepSeconds(1);
        walk.Keep("Talk");
        AssertHeld(walk);
        Assert.Equal((1000, 0), (Gold, Helmets));
        walk.Press(Key.Enter);

        // There is no quest left to point at: all is dark, and only skipping helps.
        Await(walk);
        Assert.Equal((1500, 1), (Gold, Helmets));
        walk.Click(new Vector2(640, 360));

        // The next one waits, or its darkness would cover the other's way out.
        Tutorials.Do(Fighting, bypassServerHandshake: true);
        walk.StepSeconds(2);
        List<UI_InputMask> masks = [];
        Loaded.All(masks);
        Assert.Single(masks);
        Skip(walk);
        Skip(walk);
        Assert.Empty(Tutorials.Model.RemainTutorialIndices);
        AssertFree(walk);
    }

    private static void Interruptions()
    {
        using var walk = Walk.InField(new() { Level = 12, Tutorials = [Welcome, Walking, Fighting, Dungeons] }, Learning with { IsSeen = false });

        // What his mercenary earns comes in the same frame as the tutorial's reward.
        PacketFlow.OnTutorialCompelte += EarnToo;
        Tutorials.Do(Welcome, bypassServerHandshake: false);
        walk.Await<UI_Quest_TalkMax>(static talk => talk.OpenTweenEnd);
        PacketFlow.OnTutorialCompelte -= EarnToo;
        Assert.Equal(walk.Server.Run(static world => world.Players[0].Character.Balance(CurrencyType.Gold)), Gold);
        Travel(Town);
        AssertFree(walk);
        Assert.Equal((600, 1), (Gold, Helmets));

        // He is still asked whether he wants to skip.
        Begin(Dungeons);
        walk.Press(Key.Escape);
        Travel(StartField);
        AssertFree(walk);

        // What a conflict has earned him waits.
        Begin(Fighting);
        var earned = UIManager.instance.New<UI_Conflict_Reward>();
        walk.StepSeconds(0.5);
        Assert.False(earned.Owner.Active);
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, uint.MaxValue, isShown: true));
        walk.Await<UI_GameResult_Popup>();
        walk.Await(() => earned.OpenTweenEnd);
        earned.CloseImmediate();
        walk.StepSeconds(1);
        walk.Press("ReviveHere");
        walk.Await(() => !walk.Player.IsDie());
        AssertFree(walk);

        Begin(Walking);
        walk.StopServer();
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect);
        walk.StartServer();
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected);
        AssertFree(walk);

        void Travel(int map)
        {
            GameApp.LoadFieldBySceneID(map, E_FIELD_JOIN_TYPE.REALM);
            walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map);
            walk.AwaitField();
        }

        void Begin(int tutorial)
        {
            Tutorials.Do(tutorial, bypassServerHandshake: false);
            Await(walk);
        }

        void EarnToo(SC_TutorialComplete reply) =>
            PacketFlow.UpdateRewardInvenResult(walk.Server.Run(static world => world.Grant(world.Players[0].Character, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.COIN, 100))));
    }

    private static long Weapon(Walk walk) => walk.Player.CharacterData.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON)!.serial;

    private static void Await(Walk walk)
    {
        walk.Await<UI_InputMask>(static mask => !mask.Owner.IsLeaving);
        walk.StepSeconds(0.5);
    }

    private static void Skip(Walk walk)
    {
        Await(walk);
        walk.Press(Key.Escape);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
    }

    /// <summary>Keys do nothing, not even Escape.</summary>
    private static void AssertHeld(Walk walk)
    {
        var place = walk.Player.Owner.Position;
        walk.Hold(Key.W, seconds: 0.5);
        walk.Press(Key.Escape);
        Assert.Equal(place, walk.Player.Owner.Position);
        Assert.False(Loaded.First<UI_BMessageBox>().Exists());
    }

    /// <summary>Nothing is left of a tutorial, and the player has what the server says.</summary>
    private static void AssertFree(Walk walk)
    {
        walk.Await(static () => !Tutorials.IsDoingTutorial && !Loaded.First<UI_InputMask>().Exists() && !Loaded.First<UI_BMessageBox>().Exists());
        Assert.False(walk.Sees(nameof(UI_Quest_TalkMax)));
        var has = (Gold, Potions);
        walk.Server.Run(world => Assert.Equal((world.Players[0].Character.Balance(CurrencyType.Gold), world.Players[0].Character.State<Bag>().StackOf(Potion).wStackCnt), has));

        var place = walk.Player.Owner.Position;
        walk.Hold(Key.S, seconds: 0.5);
        Assert.NotEqual(place, walk.Player.Owner.Position);
    }
}
