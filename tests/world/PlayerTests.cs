using System.Numerics;
using Engine;

namespace Tests.World;

/// <summary>The player's character in its field, steered as a player does it.</summary>
public class PlayerTests
{
    [Fact]
    public void The_player_walks_by_keys_and_clicks_and_sees_others_walk() => Walk.Run(Play);

    private static void Play()
    {
        using var game = Walk.Offline(name: "Player");
        OfflineAccount.LogIn(E_REALM.TARSK, OfflineAccount.Character(1, E_CHARACTER_INDEX.WARRIOR, "Torgan", 12));
        var characters = CharacterManager.instance;
        characters.SelectedCharacterNumber.Value = 1;
        SceneManager.instance.JoinPosition = new(0, 0, -30);
        game.Load(OfflineAccount.TarskMap);

        var player = characters.Player!;
        var controller = player.Controllers!;
        var start = player.Owner.Position;
        Assert.True(Math.Abs(start.X) < 0.1f && start.Y > 0.1f && Math.Abs(start.Z + 30) < 0.1f, $"stands at {start}");
        Assert.Equal(("Torgan", 900f, 6f), (player.Name, player.LivingData.Health.Value, controller.NavigationController.GetSpeed()));
        game.Step(30);
        game.Keep("Stands");

        // Forward is where the camera looks, and it looks over his shoulder.
        game.Display.Next.KeysDown[Key.W] = true;
        game.Step(30);
        game.Keep("Runs");
        Assert.Equal(AIStateTypes.Move, controller.BController!.AIState);
        game.Display.Next.KeysDown[Key.W] = false;
        game.Step(3);
        var way = player.Owner.Position - start;
        Assert.True(way.Z is > 5 and < 8 && Math.Abs(way.X) < 1, $"ran {way}");
        Assert.Equal(AIStateTypes.Idle, controller.BController.AIState);

        // The camera comes along, never below the ground.
        var camera = Camera.Main!.Owner;
        Assert.True(Vector3.Distance(camera.Position, player.Owner.Position) < CameraController.instance.Setting.DefaultCameraDistance + 1);
        game.Display.Next.ButtonsDown = MouseButtons.Right;
        for (var i = 0; i < 20; i++)
        {
            game.Display.Next.Mouse = new(200 + i * 8, 300 + i * 30);
            game.Step();
        }
        game.Display.Next.ButtonsDown = 0;
        game.Step(20);
        Assert.True(camera.Position.Y > player.Owner.Position.Y, $"camera {camera.Position}");

        // A place ahead, so that it is in the picture wherever the camera was turned to.
        var ahead = player.Owner.Position - camera.Position;
        var ground = Camera.Main.WorldToScreen(player.Owner.Position + Vector3.Normalize(ahead with { Y = 0 }) * 3);
        game.Click(new Vector2(ground.X, ground.Y));
        Assert.True(controller.NavigationController.IsNavigationRunning());
        game.Await(() => !controller.NavigationController.IsNavigationRunning());
        Assert.True(Vector3.Distance(player.Owner.Position, controller.NavigationController.GetDestination()) < 0.5f);

        // A lock stops him, whatever he presses.
        player.LivingData.MoveLock.Lock(MoveLockType.Stun);
        var held = player.Owner.Position;
        game.Display.Next.KeysDown[Key.W] = true;
        game.Step(10);
        Assert.Equal(held, player.Owner.Position);
        game.Display.Next.KeysDown[Key.W] = false;

        // Without a host nobody counts as near, so his model must come at once.
        GameApp.instance.m_netPlayerAsyncLoad = false;
        var friend = characters.CreateCharacter(
            CharacterManager.Create_PlayerCharacterObjectData(12, OfflineAccount.Character(2, E_CHARACTER_INDEX.MAGE, "Igni", 7)), CharacterTypes.NetPlayer, false, false)!;
        Assert.Equal((int)E_CHARACTER_INDEX.MAGE, friend.CharacterData.CharacterTableIndex);
        friend.SetActorID(77);
        ActorManager.instance.Add(friend);
        friend.Controllers!.BController!.SetPositionFromServer(UtilCode.Vector3ToPos3D(held + new Vector3(2, 0, 0)), UtilCode.Vector3ToPos3D(held + new Vector3(2, 0, 0)), true);
        var goal = held + new Vector3(2, 0, 3);
        PacketFlow_Actor.SC_ActorMove(new SC_ActorMove { actorId = 77, pos = UtilCode.Vector3ToPos3D(friend.Owner.Position), posTarget = UtilCode.Vector3ToPos3D(goal) });
        game.Step(10);
        game.Keep("AndFriend");
        game.Await(() => friend.Controllers.BController.AIState == AIStateTypes.Idle);
        Assert.True(Vector2.Distance(new(goal.X, goal.Z), new(friend.Owner.Position.X, friend.Owner.Position.Z)) < 0.3f);

        // The dead only come back to life, and a number that is no state changes nothing.
        var heard = new List<AIStateTypes>();
        friend.Controllers.BController.AIStateChanged.Add((_, state, _) => { heard.Add(state); return true; });
        var utility = friend.Controllers.LivingObjectUtilityController;
        foreach (var state in (AIStateTypes[])[AIStateTypes.Die, AIStateTypes.Move, (AIStateTypes)9999])
            utility.SetAiState(state, false, false);
        game.Step();
        Assert.True(utility.IsDead() && friend.IsDie());
        utility.SetAiState(AIStateTypes.Respawn, false, false);
        game.Step(3);
        Assert.Equal([AIStateTypes.Die, AIStateTypes.Idle], heard);

        // He leaves and comes back in one frame: his number is free for the new one.
        characters.DestroyCharacter(friend.Owner, destroyParts: true);
        Assert.Null(ActorManager.instance.Get(77));
    }
}
