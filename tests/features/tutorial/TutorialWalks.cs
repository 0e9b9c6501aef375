using Engine;
using Server;

namespace Tests.Features.Tutorial;

/// <summary>Tutorials, played by clicks from their trigger to their reward.</summary>
public class TutorialWalks
{
    private const int Welcome = 620001, Helmet = 110117, StartField = 1001, Town = 1002;

    private static readonly WalkSetup Learning = new() { SeesTutorials = true };

    private static TutorialManager Tutorials => TutorialManager.instance;
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private static int Helmets => Bag.Items.Count(static item => item.index == Helmet);
    private static InvenItemClientContainer Bag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item];

    [Fact]
    public void A_newcomer_is_welcomed_and_rewarded_once() => Walk.Run(NewcomerIsWelcomed);

    [Fact]
    public void Nothing_that_happens_meanwhile_leaves_the_player_without_controls() => Walk.Run(Interruptions);

    private static void NewcomerIsWelcomed()
    {
        using var walk = Walk.InField(new() { Gold = 1000, Tutorials = [Welcome] }, Learning);
        walk.Await<UI_TutorialTitle>();
        walk.StepSeconds(1);
        walk.Keep("Title");

        // Until it is the player's turn, neither keys nor clicks do anything.
        var place = walk.Player.Owner.Position;
        walk.Hold(Key.W, seconds: 0.5);
        walk.Press(Key.Escape);
        Assert.Equal(place, walk.Player.Owner.Position);

        walk.Await<UI_Quest_TalkMax>(static talk => talk.OpenTweenEnd);
        walk.StepSeconds(1);
        walk.Keep("Talk");
        walk.Hold(Key.W, seconds: 0.5);
        walk.Press(Key.Escape);
        Assert.Equal(place, walk.Player.Owner.Position);
        Assert.Equal((1000, 0), (Account.GetCurrency(CurrencyType.Gold, 0), Helmets));

        walk.Press("Anywhere");
        walk.Await<UI_Quest_TalkMin>(static talk => talk.OpenTweenEnd);
        Assert.Equal((1500, 1), (Account.GetCurrency(CurrencyType.Gold, 0), Helmets));
        walk.StepSeconds(1);
        walk.Keep("Bubble");
        walk.Press("Bubble");

        var reward = walk.Await<UI_Tutorial_Reward>();
        walk.StepSeconds(0.5);
        walk.Keep("Reward");
        walk.Press(reward.m_ButtonOk);
        Assert.False(Tutorials.IsDoingTutorial);
        Assert.Empty(Tutorials.Model.RemainTutorialIndices);
        walk.Server.Run(world => Assert.Equal(1500, world.Players[0].Character.Balance(CurrencyType.Gold)));

        walk.Hold(Key.W, seconds: 0.5);
        Assert.NotEqual(place, walk.Player.Owner.Position);
    }

    private static void Interruptions()
    {
        using var walk = Walk.InField(new() { Level = 10, Tutorials = [Welcome] }, Learning with { IsSeen = false, IsDeveloper = true, AllowsCheats = true });
        AwaitTalk(walk);
        Travel(walk, Town);
        AssertFree(walk, 500);

        // Back at the start it comes again, as a developer wants it.
        Repeat(walk);
        Travel(walk, StartField);
        AwaitTalk(walk);
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, uint.MaxValue, isShown: true));
        walk.Await<UI_GameResult_Popup>();
        walk.StepSeconds(1);
        walk.Press("ReviveHere");
        walk.Await(() => !walk.Player.IsDie());
        AssertFree(walk, 1000);

        Repeat(walk);
        Tutorials.Do(Welcome, bypassServerHandshake: false);
        AwaitTalk(walk);
        walk.StopServer();
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect);
        walk.StartServer();
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected);
        AssertFree(walk, 1500);
    }

    private static void AwaitTalk(Walk walk)
    {
        walk.Await<UI_Quest_TalkMax>(static talk => talk.OpenTweenEnd);
        Assert.True(Tutorials.IsTalking);
    }

    private static void Travel(Walk walk, int map)
    {
        GameApp.LoadFieldBySceneID(map, E_FIELD_JOIN_TYPE.REALM);
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map);
        walk.AwaitField();
    }

    private static void Repeat(Walk walk)
    {
        CheatManager.instance.SendPacket(E_CHEAT_TYPE.TUTORIAL_RESET, "");
        walk.Await(static () => Tutorials.Model.RemainTutorialIndices.Contains(Welcome));
    }

    /// <param name="gold">The reward was given all the same.</param>
    private static void AssertFree(Walk walk, long gold)
    {
        walk.Await(static () => !Tutorials.IsDoingTutorial);
        Assert.Equal(gold, Account.GetCurrency(CurrencyType.Gold, 0));
        Assert.False(walk.Sees(nameof(UI_Quest_TalkMax)));
        var place = walk.Player.Owner.Position;
        walk.Hold(Key.W, seconds: 0.5);
        Assert.NotEqual(place, walk.Player.Owner.Position);
    }
}
