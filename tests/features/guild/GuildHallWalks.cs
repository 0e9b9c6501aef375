/*
 * Drives a game client and a test server through the guild hall: once as a master who feasts,
 * enters the arena and fights the boss, once as a member whom his master expels. Walk.Run runs one
 * static scenario per test. A scenario mixes presses on the screen, packets of a second player and
 * direct changes to the server's world, then waits for the client to show the outcome. The steps
 * depend on their order, since they go on from the place, the guild and the open windows that the
 * steps before have left. Enter and MoveTo serve both scenarios and return only when the client
 * has arrived.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>The master of a guild shows himself around its hall.</summary>
public class GuildHallWalks
{
    [Fact]
    public void A_master_eats_competes_and_fights_a_boss_in_the_hall() => Walk.Run(GuildHall);

    [Fact]
    public void A_member_who_is_expelled_while_he_fights_the_boss_stands_on_the_field_without_a_guild() => Walk.Run(ExpelledFromFight);

    private static void ExpelledFromFight()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 15 });
        // Kept to prove later that he comes back to the field he started from and not just to any
        // field.
        var field = SceneManager.instance.CurrentScene!.SceneID;
        using var aldis = new ThinClient();
        // Founding costs 100 cash, so his purse is just enough. Item 720001 is the horn with which
        // he calls the boss below.
        aldis.Play(walk.Server, new() { Serial = "a", Name = "Aldis", Level = 15, Cash = 100, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, 720001)] });
        Assert.Equal(E_RESULT.SUCCESSED, aldis.Ask<SC_GuildCreate>(new CS_GuildCreate { guildName = "Wolves", categoryArr = [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE] }).result);
        // Admit skips the application and acceptance. The client hears of it only by a message, so
        // the hall must wait until it knows that it has a guild.
        walk.Server.Run(Admit);
        walk.Await(() => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        Enter(walk);

        // He stands where the boss will come, and makes room for it.
        MoveTo(walk, new(0, 0, 46));
        // Aldis has no scene of his own, so he sends by hand what a client sends on its way: leave
        // the field, join the hall, report that loading is complete. Only then does he use the
        // horn.
        aldis.Ask<SC_LeaveField>(new CS_DisconnectHost());
        aldis.Ask<SC_GuildHallJoin>(new CS_GuildHallJoin());
        aldis.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // The use request names an item by its serial, which the server assigns, so it is looked
        // up in his bag there.
        var horn = walk.Server.Run(static world => world.Accounts.FindCharacter("Aldis")!.State<Bag>().Items.First(static item => item.dwItemIndex == 720001).itemSerial);
        Assert.Equal(E_RESULT.SUCCESSED, aldis.Ask<SC_FieldUseItem>(new CS_FieldUseItem { itemSerial = horn, useCount = 1 }).result);
        walk.Await(() => FieldManager.instance.FieldBoss.Exists(), seconds: 10);
        walk.Await<UI_RemainTime>();
        var boss = FieldManager.instance.FieldBoss!;
        // He waited at the boss's own place. A distance between the centres of no more than the
        // collider radius would mean that he is still stuck inside the boss.
        Assert.True(Vector3.Distance(boss.Owner.Position, walk.Player.Owner.Position) > boss.ColliderRadius);
        walk.StepSeconds(2);

        // Aldis expels him in the middle of the fight. The way back to the field begins only when
        // the player confirms the message.
        aldis.Ask<SC_GuildMemberKick>(new CS_GuildMemberKick { charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber });
        walk.StepSeconds(1);
        walk.Keep("Expelled");
        walk.Press("m_uiButtonOk");
        // The scene's number alone does not end the wait; loading must be over as well, or the
        // next steps would act on a half-built field.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == field && !ClientLoading.IsLoading);
        walk.AwaitField();
        walk.StepSeconds(1);
        walk.Keep("Field");
        // The clock of the raid belongs to the hall and must not follow him out.
        Assert.False(UIManager.instance.Get<UI_RemainTime>().Exists());
        var place = walk.Player.Owner.Position;
        // A second of walking proves that the controls obey him again, which a correct scene
        // number alone would not show.
        walk.Hold(Key.W, 1);
        Assert.NotEqual(place, walk.Player.Owner.Position);

        // He may come back, but is expelled again while he is on his way into the hall.
        walk.Server.Run(Admit);
        walk.Await(() => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.Press("EnterHall");
        // Without an actor on the server he has left the field and does not yet stand in the hall.
        // The second expulsion has to fall into just this gap.
        walk.Await(() => walk.Server.Run(static world => world.Players[0].Actor is null));
        aldis.Ask<SC_GuildMemberKick>(new CS_GuildMemberKick { charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber });
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Refused");
        walk.Press("m_uiButtonOk");
        // An actor on the server again means that he was put back into a world, and the scene must
        // be the first field.
        walk.Await(() => walk.Server.Run(static world => world.Players[0].Actor is not null));
        walk.AwaitField();
        Assert.Equal(field, SceneManager.instance.CurrentScene?.SceneID);

        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        // Ironvow is a guild he never joined. Seeing its name means that the window offers him the
        // list of guilds again.
        walk.Await(() => walk.Sees("Ironvow"));

        // The master fights on.
        walk.Server.Run(static world =>
        {
            // The cast and the raid both rely on Aldis still being in the hall with the boss
            // alive, so this also fails if the expulsion had ended his fight.
            var master = world.PlayerOf(world.Accounts.FindCharacter("Aldis")!)!.Actor!;
            var boss = ((HallRules)master.Host.Rules).Raid!.Boss;
            world.Get<Vitals>().Hurt(boss, master, boss.Health, isShown: false);
        });
        Assert.Equal(E_GUILD_HALL_RAID_RESULT.CLEARED, aldis.Wait<SC_GuildHallRaidResult>().raidResult);
    }

    /// <summary>
    /// Relies on the guild Wolves being there and on the walk's own player having entered the world
    /// first, which makes him Players[0].
    /// </summary>
    private static void Admit(global::Server.World world) => world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, world.Players[0].Character);

    private static void GuildHall()
    {
        // Two of item 720001 cover the two calls of CallBoss. The single 660111 is the weaker cup,
        // which must still be there after he tries to use it.
        using var walk = Walk.InField(new()
        {
            Class = E_CHARACTER_INDEX.MAGE,
            Level = 15,
            Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 2, 720001), Reward.Of(E_REWARD_TYPE.ITEM, 2, 720002), Reward.Of(E_REWARD_TYPE.ITEM, 1, 660111)],
        });
        var field = SceneManager.instance.CurrentScene!.SceneID;
        walk.Server.Run(Found);
        walk.Await(() => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        Enter(walk);
        walk.Keep("Hall");

        // How he fights here says nothing about how he plays at home.
        walk.Halt();
        // Halting in the hall must not store a play type for the normal field; -1 is what is read
        // there while none is saved.
        Assert.Equal(-1, AutoBattleDataTable.instance.GetSaveBattlePlayType((int)BattleContentType.Field_Normal));
        walk.Press(walk.Await<UI_Radar>().m_Button);
        walk.Await<UI_FieldMap_Popup>();
        walk.StepSeconds(1);
        walk.Keep("Map");
        walk.Press(Key.Escape);

        // The feast room: the bar comes and goes.
        MoveTo(walk, new(40, 0, 0));
        // He asks to enter while he is already inside. The check below allows two units around X =
        // 40, so he must not be moved away from the feast room.
        Enter(walk);
        Assert.InRange(walk.Player.Owner.Position.X, 38, 42);
        var bar = walk.Await<UI_GuildAgit_Inventory>();
        walk.StepSeconds(1);
        walk.Press(((UI_GuildAgit_InventorySlot)Walk.Row(bar.m_ScrollView, 0)).m_ItemSlotHolder);
        walk.Await<UI_GuildAgitItemTooltip>();
        walk.StepSeconds(0.3);
        walk.Keep("Feast");
        walk.Press("UseItem");
        // The state on the player proves that the feast took effect; the closed tooltip alone
        // would not.
        walk.Await(() => walk.Player.Controllers.StateController.StateInfoList.Any(static state => state.StateData.Index == 860113));

        // A weaker cup of the same kind would be wasted.
        UI_UseItemAmountManualPopup.TryUseItem(UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItem(660111), "", 0);
        walk.StepSeconds(0.5);
        walk.Keep("Outdone");
        walk.Press("m_uiButtonOk");
        // He was given just one, so a cup that was drunk in spite of the message would leave none
        // to find.
        Assert.NotNull(UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItem(660111));

        // Only who stays in the arena takes part.
        MoveTo(walk, new(-40, 0, 0));
        walk.Await(() => !bar.Owner.Active);
        // In the arena he carries his own character number as IdFriendFoe and shares it with no
        // other member. Outside it is the serial of the guild, which makes the members one side
        // again.
        walk.Await(() => walk.Player.IdFriendFoe == walk.Player.CharacterData.CharacterNumber, "the arena", seconds: 5);
        walk.Keep("Arena");
        MoveTo(walk, new(0, 0, -30));
        walk.Await(() => walk.Player.IdFriendFoe == UserDataStorage.GuildInfo.Value.GetGuildSerial(), "peace", seconds: 5);

        // He blows the horn from his bag, which does not stay between him and the boss.
        CallBoss(walk);
        walk.StepSeconds(3.5);
        walk.Keep("Arrival");
        walk.Await<UI_RemainTime>();
        Assert.Equal("1/3", GuildHallManager.instance.GuildHallRaidCountText);

        // Automatic play finds the boss at the other end of the hall.
        UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        // The boss stands far from Z = -30, so the 30 seconds include the walk to it. Any health
        // below the full ratio of 1 counts as the first hit.
        walk.Await(static () => FieldManager.instance.FieldBoss!.LivingData.HealthRatio < 1, "a hit", seconds: 30);
        walk.Keep("Boss");
        walk.Server.Run(Win);
        walk.StepSeconds(1);
        walk.Keep("Victory");
        walk.Await<UI_DungeonPartyRaidResult>();
        walk.StepSeconds(1);
        walk.Keep("Banner");
        walk.Await<UI_GuildRaidResultReward>();
        walk.StepSeconds(1);
        walk.Keep("Result");
        walk.Press("Ranking");
        walk.StepSeconds(0.5);
        walk.Keep("Ranking");
        // Two windows lie on each other. The first Enter must close the ranking, and the second is
        // meant for the result beneath it.
        walk.Press(Key.Enter);
        Assert.False(PacketFlow.TryGetScreen<UI_GuildRaidResultRanking>(out _));
        walk.StepSeconds(0.3);
        walk.Press(Key.Enter);

        // The next one wins.
        walk.Await(static () => GuildHallManager.instance.CurrentState == FIELD_STATE.GUILD_HALL_IDLE, "peace", seconds: 10);
        CallBoss(walk);
        walk.Await<UI_RemainTime>();

        // The film of an end is broken off, as by a lost line: the next film does not bring its result.
        GuildHallManager.instance.OnSC_GuildHallRaidResult(new() { raidResult = E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT });
        walk.StepSeconds(0.5);
        var movies = MovieSceneManager.instance;
        movies.ForceEnd();
        // A short film of the test's own is registered just before it is played, so that its end
        // comes quickly. If the broken film had left its follow-up behind, the result would open
        // now.
        Presentation.CutsceneEndTests.Add(9003, 0.3f, ["0|UICinemaMask_Open|"]);
        movies.PlayMoveScene(9003, MovieSceneManager.PlayMode.StopAndPlay);
        walk.Await(() => !movies.IsPlaying, "the next film", seconds: 5);
        Assert.False(PacketFlow.TryGetScreen<UI_DungeonPartyRaidResult>(out _));

        // The boss is named as the one who hurts him, with damage equal to all his health, so he
        // falls as in a real fight.
        walk.Server.Run(static world =>
        {
            var hero = world.Players.Single().Actor!;
            world.Get<Vitals>().Hurt(hero, ((HallRules)hero.Host.Rules).Raid!.Boss, hero.Health, isShown: true);
        });
        World.FieldBossWalks.ExpectToLeave(walk, FieldManager.instance.FieldBoss!);
        walk.Await<UI_GuildRaidResultReward>();
        walk.StepSeconds(1);
        walk.Press("RaidOk");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Fallen");
        walk.Press("m_uiButtonOk");
        // The real defeat had a single fighter. This second result comes from the test alone and
        // brings equal scores into the ranking.
        LoseTogether();
        walk.Await<UI_GuildRaidResultReward>();
        walk.StepSeconds(1);
        walk.Keep("Defeat");
        walk.Press("Ranking");
        walk.StepSeconds(0.5);
        walk.Keep("Equals");
        walk.Press("Ok");
        walk.StepSeconds(0.3);
        walk.Press("RaidOk");

        walk.StepSeconds(1);
        walk.Press("UI_PlayButtonSystem/Exit");
        walk.Press("Leave");
        walk.StepSeconds(0.5);
        walk.Keep("Exit");
        walk.Press("m_uiButtonOk");
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == field && !ClientLoading.IsLoading);
        walk.AwaitField();
        walk.StepSeconds(1);
        // The lobby has to be reached from inside the hall, so he goes in a second time after
        // having left by the exit button.
        Enter(walk);

        // Who goes to the lobby does not stand in the hall any more.
        SceneManager.instance.GoToLobbyScene();
        walk.Press("m_uiButtonOk");
        walk.Await(static () => SceneManager.instance.IsLobbyScene() && !ClientLoading.IsLoading, "the lobby", seconds: 30);
        Assert.True(walk.Server.Run(static world => world.Players[0].Actor is null));
    }

    /// <summary>
    /// Needs a horn in the bag and no raid under way. A boss that is dead but still known to the
    /// client does not end the wait, so a second call cannot mistake the first boss for its own.
    /// </summary>
    private static void CallBoss(Walk walk)
    {
        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, 720001).m_ButtonUse);
        walk.Await(() => FieldManager.instance.FieldBoss is var boss && boss.Exists() && !boss.IsDie(), "the boss", seconds: 10);
    }

    /// <summary>
    /// Needs a client that already knows its guild. Called from inside the hall, the wait for the
    /// scene is met at once, and the pauses give the request its time.
    /// </summary>
    private static void Enter(Walk walk)
    {
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        walk.Press("EnterHall");
        walk.Await(() => SceneManager.instance.IsGuildHallScene() && !ClientLoading.IsLoading);
        walk.AwaitField();
        walk.StepSeconds(2);
    }

    /// <summary>
    /// Founds the guild without a request from the client, so SendAll has to tell it; GuildHall
    /// waits for that message.
    /// </summary>
    private static void Found(global::Server.World world)
    {
        var player = world.Players[0];
        world.Get<GuildJoining>().Found(player.Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
        world.Get<Guilds>().SendAll(player);
    }

    /// <summary>With figures that are the same each time.</summary>
    private static void Win(global::Server.World world)
    {
        var hero = world.Players.Single().Actor!;
        // The damage dealt is preset so that the last blow rounds it to 10,000. With 6,500 health
        // left it is set to 3,500, and the blow adds the other 6,500.
        var raid = ((HallRules)hero.Host.Rules).Raid!;
        (raid.FiguresOf(hero).Dealt, raid.FiguresOf(hero).Taken) = (10_000L - raid.Boss.Health, 400);
        world.Get<Vitals>().Hurt(raid.Boss, hero, raid.Boss.Health, isShown: false);
    }

    /// <summary>Another member has the player's score, and his share is no whole per cent.</summary>
    private static void LoseTogether()
    {
        var hero = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;
        // The scores add up to 12,000, so 2,000 is a share of 16.67 per cent and 8,000 one of
        // 66.67. The best fighter comes last in the list, so its order is not that of the ranking.
        GuildHallRaidPlayerData[] fighters = [Fighter(hero + 1, 2000), Fighter(hero, 2000), Fighter(hero + 2, 8000)];
        // The result names fighters by number only, so the two invented members are added to the
        // guild before it arrives.
        UserDataStorage.GuildInfo.Value.AddGuildMember(new() { charNo = hero + 1, char_nick = "Aldis", charIndex = (int)E_CHARACTER_INDEX.MAGE });
        UserDataStorage.GuildInfo.Value.AddGuildMember(new() { charNo = hero + 2, char_nick = "Brenna", charIndex = (int)E_CHARACTER_INDEX.MAGE });
        GuildHallManager.instance.OnSC_GuildHallRaidResult(new() { raidResult = E_GUILD_HALL_RAID_RESULT.FAILED_ALL_DIE, elapsedSec = 61, rating = 12, grade = FieldBossRewardGrade.C, users = fighters });

        static GuildHallRaidPlayerData Fighter(long number, int score) => new() { charNo = (ulong)number, score = score, attackDamageAmount = score };
    }

    /// <summary>
    /// Walks him there by the client's own navigation. Height is left out of the distance: at
    /// (39.5, 3, 0) he is half a unit from (40, 0, 0) and has arrived.
    /// </summary>
    private static void MoveTo(Walk walk, Vector3 place)
    {
        var steering = (PlayerController)walk.Player.Controllers.BController;
        // Fails at once if no path can be started, instead of after the 30 seconds of the wait.
        Assert.True(steering.StartNavigationByIntersectPosition(place, out _));
        walk.Await(() => ((walk.Player.Owner.Position - place) with { Y = 0 }).Length() < 1, $"the walk to {place}", seconds: 30);
    }
}
