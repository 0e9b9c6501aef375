/*
 * Measures that frames with held input, gestures, particles and a looping, fading sound allocate
 * nothing. The systems are built before the host, with the input already lying in the display.
 */
using Engine;

namespace Tests;

public class SteadyFrameTests : HostTest
{
    public SteadyFrameTests() : base(Systems()) { }

    private static HostSystem[] Systems()
    {
        var display = new NoDisplay();
        display.NextInput.Touches.AddRange([new RawTouch(1, new(10, 10)), new RawTouch(2, new(50, 10))]);
        display.NextInput.KeysDown[Key.W] = true;
        var input = new InputSystem(display, new RawInput());
        return [input, new GestureSystem(input, static _ => false), new EmitterSystem(), new SoundSystem()];
    }

    [Fact]
    public void Held_keys_fingers_sounds_and_particles_allocate_nothing()
    {
        var item = new SceneObject("item");
        item.Add<ParticleEmitter>().Rate = 100;
        var source = item.Add<SoundSource>();
        (source.Clip, source.Loops, source.Group) = (new SoundClip("steady", new float[1000], 1000), true, "Effects");
        source.Play();
        source.FadeTo(0, 1000);
        // Two seconds let particles and buffers settle before anything is measured.
        Step(120);

        Assert.Equal(0, Allocations.Of(() => Step(50)));
        // Proves that the fingers and the key really were held during the measurement.
        Assert.Equal((2, 1), (Input.FingerCount, Input.Vertical));
    }
}
