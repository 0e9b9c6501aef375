/*
 * Puts one harmful state after another on the player through the server and checks on the client
 * that each is felt and then ends. Suffer is the common path: it applies a state, waits for its
 * sign, runs whatever is to happen meanwhile and waits for the end. Afterwards the same root and
 * stun go to a monster, and at last the player changes maps while two states still hold. The
 * states follow one another on the same player, so each has to be over before the next begins.
 */
using System.Numerics;
using Engine;
using Server;

namespace Tests;

public sealed class CrowdControlWalks
{
    /// <summary>
    /// Rows of the state table, except for Onward, which is the scene he travels to. Silence locks
    /// skills, Disarm attacks and Wound healing, while Root and Stun both lock movement. Blind and
    /// Fear are recognised by the screen.
    /// </summary>
    private const int Stun = 149001, Root = 149006, Silence = 149011, Blind = 149012, Wound = 149013, Fear = 149014, Disarm = 149016, Elixir = 880002, Onward = 1003;

    [Fact]
    public void What_monsters_do_to_a_hero_is_seen_felt_and_over_soon() => Walk.Run(CrowdControl);

    private static void CrowdControl()
    {
        using var walk = Walk.InField(new() { Level = 24, Position = new(0, 0.2f, -29) });
        var data = walk.Player.LivingData;

        Apply(walk, Elixir);
        // The elixir sets no lock that is checked here, so only its text is awaited and Suffer is
        // not used.
        walk.Await(() => walk.Sees(TextEnum.UI_TBL_EVENT_ITEM_BUFF_04.Text()), "the word of his elixir");
        Suffer(walk, Silence, () => data.SkillLock.IsLock);
        Suffer(walk, Disarm, () => data.AttackLock.IsLock);
        Suffer(walk, Wound, () => data.NoHealLock.IsLock);

        // A page in between does not give him his sight back.
        Suffer(walk, Blind, () => IsDark, () =>
        {
            var options = walk.OpenOptions();
            walk.StepSeconds(0.2);
            options.Close();
            walk.StepSeconds(0.2);
            Assert.True(IsDark);
        });
        // Fear has to move him by itself, with no key held, by more than one unit from here.
        var calm = walk.Player.Owner.Position;
        Suffer(walk, Fear, static () => IsAfraid);
        Assert.True((walk.Player.Owner.Position - calm).Length() > 1, "He runs in fear.");

        // A click during a root or a stun is for its end.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        foreach (var state in new[] { Root, Stun })
        {
            // The click falls within the lock. Suffer returns when the lock opens, and from then
            // on he has one second to set out.
            Suffer(walk, state, () => data.MoveLock.IsLock, () => walk.Click(walk.Player.Owner.Position + 3 * walk.Player.Owner.Forward));
            walk.Await(() => controller.AIState == AIStateTypes.Move, "the way to the click", seconds: 1);
            // Ends the walk, so that the next state finds him standing.
            controller.StopNavigation();
        }

        // A root also stops who is running.
        walk.Hold(Key.W, () =>
        {
            walk.StepSeconds(0.3);
            Suffer(walk, Root, () => data.MoveLock.IsLock, () =>
            {
                // W is still held down here. The two places are compared exactly, so even the
                // smallest slide would fail.
                var caught = walk.Player.Owner.Position;
                walk.StepSeconds(0.5);
                Assert.Equal(caught, walk.Player.Owner.Position);
            });
        });

        // So does a monster, which then stands and goes on after it.
        var monster = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Owner.Active && !monster.IsDie());
        // Eight units leave the monster a way to go, so that it has to chase him.
        controller.API_SetPosition(monster.Owner.Position + new Vector3(0, 0, 8));
        // A single point of damage in the player's name provokes the monster, which then comes
        // after him.
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(monster.ActorID)!, world.Players[0].Actor!, 1, isShown: false));
        walk.Await(() => monster.CompareAIState(AIStateTypes.Chase), "the monster to come", seconds: 3);
        Apply(walk, Root, monster);
        walk.Await(() => monster.LivingData.MoveLock.IsLock, seconds: 1);
        walk.Step(2);
        Assert.True(monster.CompareAIState(AIStateTypes.Idle));
        walk.Await(() => monster.CompareAIState(AIStateTypes.Chase), "the monster to go on", seconds: 5);

        // A fall does not end a stun, nor the end of a stun a fall.
        Apply(walk, Stun, monster);
        walk.Await(() => monster.CompareAIState(AIStateTypes.Stun), seconds: 1);
        // The fall is set by hand on the client during the stun. When it is over, the stun must
        // show again, as it has not yet run out.
        monster.SetAiState(AIStateTypes.KnockBack);
        walk.Await(() => !monster.CompareAIState(AIStateTypes.KnockBack), seconds: 1);
        Assert.True(monster.CompareAIState(AIStateTypes.Stun));
        // Uses up part of the stun, so that it ends while the monster still lies from the second
        // fall. The opening of the lock marks that moment.
        walk.StepSeconds(0.6);
        monster.SetAiState(AIStateTypes.KnockDown);
        walk.Await(() => monster.LivingData.MoveLock.IsUnlock, seconds: 1);
        Assert.True(monster.CompareAIState(AIStateTypes.KnockDown));

        // Whoever is taken away meanwhile has left it behind.
        Apply(walk, Fear);
        Apply(walk, Blind);
        walk.Await(static () => IsAfraid && IsDark, "fear");
        SceneManager.instance.GoToScene(Onward, E_FIELD_JOIN_TYPE.REALM);
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Onward && SceneManager.instance.IsSceneDataLoaded, "the next map", seconds: 60);
        walk.AwaitField();
        // Both signs belong to the interface and the camera, which are reached through single
        // instances and not through the player, so the change of map has to reset them.
        Assert.False(IsAfraid || IsDark);
        var start = walk.Player.Owner.Position;
        walk.Hold(Key.W, seconds: 1);
        Assert.True((walk.Player.Owner.Position - start).Length() > 1);
    }

    private static bool IsDark => CameraController.instance.BlackOutBackGroundType.IsLock;

    private static bool IsAfraid => UIManager.instance.ScreenWarning.IsLock;

    private static void Suffer(Walk walk, int state, Func<bool> isFelt, Action? meanwhile = null)
    {
        // A sign left over from before would fulfil the wait below without the new state, so it
        // must be absent at the start.
        Assert.False(isFelt());
        Apply(walk, state);
        walk.Await(isFelt, $"state {state}");
        walk.StepSeconds(0.5);
        walk.Keep(state.ToString());
        meanwhile?.Invoke();
        walk.Await(() => !isFelt(), $"the end of state {state}", seconds: 6);
    }

    private static void Apply(Walk walk, int state) => Apply(walk, state, walk.Player);

    /// <summary>
    /// The client knows only the actor's id, so the server looks up its own actor by it. The client
    /// then learns of the state from the server, which is why callers have to wait for it.
    /// </summary>
    private static void Apply(Walk walk, int state, LivingObject target) => walk.Server.Run(world =>
        world.Get<States>().Apply(world.Players[0].Actor!.Host.Find(target.ActorID)!, world.Tables.Find<StateData>(state)!, world.Players[0].Actor!));
}
