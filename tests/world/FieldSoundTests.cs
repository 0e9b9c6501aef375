/*
 * Plays a field offline, records its sound and measures the loudness while music and then effects
 * are turned down. Hear advances the game and records a thirtieth of a second per frame, so both
 * keep the same pace. The order of the checks matters: the music's volume stays at 0, and the
 * silence expected at the end depends on it.
 */
using Engine;

namespace Tests.World;

/// <summary>What a player hears in a field, taken where the sound card would take it.</summary>
public class FieldSoundTests
{
    private const int Rate = 44100;

    [Fact]
    public void Music_surroundings_and_steps_are_heard_and_follow_the_options() => FreshProcess.Run(Listen);

    private static void Listen()
    {
        using var game = Walk.Offline(WalkSetup.Unseen);
        OfflineAccount.LogIn(E_REALM.TARSK, OfflineAccount.Character(1, E_CHARACTER_INDEX.WARRIOR, "Torgan", 12));
        CharacterManager.instance.SelectedCharacterNumber.Value = 1;
        SceneManager.instance.JoinPosition = new(0, 0, -30);
        game.Load(OfflineAccount.TarskMap);
        var scene = SceneManager.instance.SceneInfo!;
        game.Await(() => scene.backgroundMusic!.IsPlaying);
        Assert.Equal(("Tarsk", "TarskEvening"), (scene.backgroundMusic!.Clip!.Name, scene.ambientSound!.Clip!.Name));

        // One frame of sound for two channels: 44100 / 30 * 2 = 2940 values.
        var buffer = new float[Rate / 30 * 2];
        game.Await(() => Hear(1) > -40);
        Configuration.BgmVolume = 0;
        var withoutMusic = Hear(30);
        // The lower bound shows that something still sounds once the music is off.
        Assert.InRange(withoutMusic, -60, -30);

        // His steps, on the ground of this map.
        var feet = CharacterManager.instance.Player!.Owner.Get<SoundSource>()!;
        Assert.False(feet.IsPlaying);
        game.Display.Next.KeysDown[Key.W] = true;
        game.Await(() => feet.IsPlaying);
        game.Display.Next.KeysDown[Key.W] = false;
        Assert.Equal("SFX", feet.Group);

        Configuration.FxVolume = 0;
        // This result is dropped: the two frames let the sound fade before the measurement.
        Hear(2);
        Assert.True(Hear(5) < -90);

        float Hear(int frames)
        {
            var heard = new List<float>();
            for (var i = 0; i < frames; i++)
            {
                game.Step();
                SoundSystem.Running!.Record(buffer);
                heard.AddRange(buffer);
            }
            return Loudness.Of(heard.ToArray(), Rate);
        }
    }
}
