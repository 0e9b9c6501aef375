/*
 * Walks an archer through map 2003 in a running game and checks the rain there: where its emitter
 * hangs, which way it faces, and how its emission follows the rain's Intensity. A flickering
 * light, a WeatherManager made by hand and, in SmallParts, a few small movers, billboards and a
 * light switch are then checked in the same walk. They share one world and one clock, so each
 * check counts on the time stepped before it.
 */
using System.Numerics;
using Brask;
using Brask.Weather;
using Engine;

namespace Tests;

public class WeatherWalks
{
    [Fact]
    public void Rain_follows_the_camera_through_the_marsh_and_its_braziers_flicker() => Walk.Run(Weather);

    private static void Weather()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 30, Map = 2003 });
        walk.Hold(Key.W, seconds: 1);
        walk.StepSeconds(1);
        walk.Keep("Rain");

        var rain = Loaded.First<WeatherScript>()!.RainScript!;
        var (drops, eye) = (rain.ParticleSystem!, Camera.Main!.Owner);
        Assert.InRange(drops.Count, drops.MaxCount / 2, drops.MaxCount);
        // The emitter has to hang 3 units above the camera; 1.2 units of lag are allowed, because
        // the hero has just been walking.
        Assert.InRange(Vector3.Distance(drops.Owner.Position, eye.Position + Vector3.UnitY * 3), 0, 1.2);
        Assert.InRange(drops.Owner.Forward.YawTo(eye.Forward), -1, 1);

        var light = Loaded.First<LightFlick>()!.m_Target!;
        var before = light.Intensity;
        walk.Await(() => light.Intensity != before, seconds: 1);

        // An intensity this small has to let the emitter die out. At 0.5 it must emit again at
        // half its maximum, so 1000 drops at most would mean a rate of 500.
        rain.Intensity = 0.0005f;
        walk.Await(() => !drops.IsAlive, seconds: 2);
        rain.Intensity = 0.5f;
        walk.Step();
        Assert.Equal((true, drops.MaxCount / 2f), (drops.IsEmitting, drops.Rate));

        var manager = new SceneObject("Manager").Add<WeatherManager>();
        manager.CreateRain(WeatherManager.Quality.LOW);
        walk.Step(2);
        Assert.True(Assert.Single(manager.Owner.GetAllBelow<ParticleEmitter>()).IsEmitting);
        // Asking for the quality that is already shown must leave no emitter at all, not a second
        // one.
        manager.CreateRain(WeatherManager.Quality.LOW);
        walk.Step();
        Assert.Empty(manager.Owner.GetAllBelow<ParticleEmitter>());

        SmallParts(walk, eye);
    }

    private static void SmallParts(Walk walk, SceneObject eye)
    {
        var start = eye.Position + new Vector3(4, -3, 0);
        // The object stays inactive until its fields are set. The tuple below assigns from left to
        // right, so Active comes last and the component starts with its final values.
        var noiser = new SceneObject("Noiser") { Position = start, Active = false }.Add<NoiserPosition>();
        (noiser.m_amount, noiser.m_time, noiser.m_frequency, noiser.Owner.Active) = (Vector3.One, 1, 0.3f, true);
        var shaker = new SceneObject("Shaker") { Active = false }.Add<ShakerRotation>();
        (shaker.m_amount, shaker.m_time, shaker.Owner.Active) = (new(10), 1, true);
        var upright = new SceneObject("Upright") { Position = start }.Add<BillboardVertical>().Owner;
        var rolled = new SceneObject("Rolled") { Position = start }.Add<BillboardUp>().Owner;
        var lamp = new SceneObject("Lamp", new SceneObject("Switch").Add<LightSwitch>().Owner).Add<PointLight>();

        walk.StepSeconds(0.5);
        // The upper limit is half the diagonal of a unit cube, about 0.866: an amount of 1 may
        // move each axis by 0.5 either way.
        Assert.InRange(Vector3.Distance(noiser.Owner.Position, start), 0.001, 0.87);
        Assert.NotEqual(Quaternion.Identity, shaker.Owner.Rotation);
        walk.StepSeconds(0.7);
        // By now 1.2 seconds have passed, more than the m_time of 1, so both must be back exactly
        // where they began.
        Assert.Equal((start, Quaternion.Identity), (noiser.Owner.Position, shaker.Owner.Rotation));
        // From here the eye is 4 units towards negative X and 3 units up. The upright board
        // ignores the height; the rolled one points its up axis straight at the eye.
        Assert.InRange(upright.Forward.AngleTo(Vector3.UnitX * -1), 0, 5);
        Assert.InRange(rolled.Up.AngleTo(eye.Position - start), 0, 5);
        Assert.False(lamp.IsLive);
    }
}
