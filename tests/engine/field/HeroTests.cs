/*
 * Loads each hero from the game's content, starts his attack and checks three things: the events
 * told on the way, the movement that is played, and that an object tied to the right hand moves
 * along. Layers, components and assets must be ready before a template is copied.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class HeroTests : ContentTest
{
    [Theory]
    [InlineData("Warrior", "Attack")]
    [InlineData("Guardian", "Attack")]
    [InlineData("Mage", "Cast")]
    [InlineData("Archer", "Shoot")]
    [InlineData("Titan", "Attack")]
    [InlineData("Blader", "Attack")]
    public void Heroes_strike_each_in_his_way_and_what_they_hold_goes_with_the_hand(string name, string movement)
    {
        GameLayers.Name();
        ComponentClass.Register(typeof(GameLayers).Assembly);
        Assets.Open(Assets.FindContentFolder());
        using var host = EngineHost.Start(new NoDisplay());
        var hero = Templates.Find(name)!.Copy();
        var animator = hero.GetBelow<Animator>()!;
        var held = new SceneObject("held", hero.FindPath("Object/Model/SkinnedMesh"));
        held.Add<OnBone>().Bone = "HandR";
        _ = new SceneObject("sword", held);
        host.Step(Frame);
        host.Step(Frame);
        var before = held.Position;

        var told = new List<string>();
        animator.OnEvent.Add(moment => told.Add(moment.Name));
        animator.Set(NameHash.Of("Attack"), true);
        // In these 0.6 seconds both events must come, in this order and once each.
        for (var time = 0.0; time < 0.6; time += Frame)
            host.Step(Frame);
        Assert.Equal(["OnAttackStart", "OnAttackCheck"], told);
        // The motion is called Attack for all of them; the movement in it differs, such as Cast
        // for the Mage.
        Assert.Equal(movement, animator.FindMotion("Attack")!.Movement!.Name);
        Assert.True(Vector3.Distance(before, held.Position) > 0.2f, $"{before} to {held.Position}");
        Assert.Empty(Logged);
    }
}
