/*
 * Checks sound playback, mixing and the reading of sound files. Most tests start a sound on one
 * shared source, step the host's clock, and then ask the source for its state or record the mixed
 * output and read its level. The constructor hands a single SoundSystem to the host and keeps it,
 * so what Hear records is what the stepped host has played. Step counts are durations at 60 frames
 * to the second, scaled by Clock.Scale. The last tests work on bytes instead, and compare what
 * SoundClip.Read makes of them.
 */
using System.Text;
using Engine;

namespace Tests;

public class SoundTests : HostTest
{
    private readonly SoundSystem system;
    private readonly SoundSource source;

    public SoundTests() : this(new SoundSystem()) { }

    /// <summary>
    /// The base constructor runs before this body, so the host already has the sound system when
    /// the source is added.
    /// </summary>
    private SoundTests(SoundSystem system) : base(system) =>
        (this.system, source) = (system, new SceneObject("source").Add<SoundSource>());

    /// <summary>
    /// All samples are 1 at 1000 a second, so a recorded level is the gain itself and 0.5 seconds
    /// are 500 samples.
    /// </summary>
    private static SoundClip Steady(float seconds) => new("steady", [.. Enumerable.Repeat(1f, (int)(seconds * 1000))], 1000);

    /// <summary>How loud it is when the changes of the last frame have arrived: left, right.</summary>
    private (float Left, float Right) Hear()
    {
        var buffer = new float[1000];
        // Takes away what was mixed before the step; the second recording then holds the new
        // state, and its last pair is read because a change may still be under way at the start.
        system.Record(buffer);
        Step();
        system.Record(buffer);
        return (MathF.Round(buffer[^2], 2), MathF.Round(buffer[^1], 2));
    }

    [Fact]
    public void Without_a_sound_card_sounds_run_and_end_in_game_time()
    {
        source.Clip = Steady(0.5f);
        source.Play();
        source.PlayOnce(Steady(1));
        Clock.Scale = 0.5f;
        // 30 frames at half speed are 0.25 s of the clip. After 61 frames (0.508 s) the clip is
        // over and Time is back at 0, but the one-second sound of PlayOnce keeps IsPlaying true
        // until frame 120.
        Step(30);
        Assert.Equal(0.25f, source.Time, 0.001f);
        Step(31);
        Assert.Equal(0, source.Time);
        Assert.True(source.IsPlaying);
        Step(60);
        Assert.False(source.IsPlaying);

        source.Loops = true;
        source.Pitch = 2;
        source.Play();
        // Half speed and double pitch cancel out: 39 frames play 0.65 s, which is once round the
        // clip of 0.5 s and 0.15 s more.
        Step(39);
        Assert.Equal(0.15f, source.Time, 0.001f);
        source.Owner.Active = false;
        Assert.False(source.IsPlaying);
        source.Owner.Active = true;
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Groups_values_mixes_and_fades_make_it_quieter()
    {
        source.Clip = Steady(100);
        source.Group = "Music";
        source.Play();
        Assert.Equal((1, 1), Hear());

        SoundMixer.Group("Music").Parameter = "MusicVolume";
        // The values are decibels: -20 is a tenth of the amplitude.
        SoundMixer.Set("MusicVolume", -20);
        Assert.Equal((0.1f, 0.1f), Hear());
        SoundMixer.Set("MusicVolume", SoundMixer.Silent);
        Assert.Equal((0, 0), Hear());

        SoundMixer.Set("MusicVolume", 0);
        SoundMixer.ChangeTo(new SoundMix("Menu", new() { ["Music"] = -12 }), 1);
        // Half of the one-second change is over, and it runs evenly in decibels: half of -12 is
        // -6.
        Step(30);
        Assert.Equal(-6, SoundMixer.Group("Music").Mixed, 0.01f);
        SoundMixer.ChangeTo(SoundMix.Plain, 0);

        var isFaded = false;
        source.FadeTo(0, 0.5f, () => isFaded = true);
        // 14 frames and the one that Hear steps are 15 of the 30 that the fade takes, hence half
        // the level. 15 more end it and call back.
        Step(14);
        Assert.Equal((0.5f, 0.5f), Hear());
        Step(15);
        Assert.True(isFaded);
        source.Clip = null;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void In_the_world_a_sound_has_a_side_and_a_distance()
    {
        source.Clip = Steady(100);
        (source.InWorld, source.Near, source.Far) = (true, 2, 22);
        source.Play();
        // With no listener in the scene, a sound in the world is silent.
        Assert.Equal((0, 0), Hear());

        var ear = new SceneObject("ear");
        ear.Add<SoundListener>();
        Assert.Equal((1, 1), Hear());
        // The source is now 4 to the right of the ear, between Near and Far, so only the right
        // side hears it, more quietly. Turning the ear by 180 degrees swaps the sides, and at a
        // distance of 30 it is beyond Far.
        ear.LocalPosition = new(-4, 0, 0);
        Assert.Equal((0, 0.45f), Hear());
        ear.LocalAngles = new(0, 180, 0);
        Assert.Equal((0.45f, 0), Hear());
        ear.LocalPosition = new(0, 0, 30);
        Assert.Equal((0, 0), Hear());
    }

    [Fact]
    public void A_sound_card_is_used_or_missed_in_one_line()
    {
        using var host = new Host(live: true, new SoundSystem(audible: true));
        var source = new SceneObject("source").Add<SoundSource>();
        source.Clip = Steady(0.05f);
        source.Play();
        // Five steps make 0.1 s, twice the length of the clip.
        for (var i = 0; i < 5; i++)
            host.Step(0.02);
        Assert.False(source.IsPlaying);
        Assert.True(Logged.Count <= 1, string.Join('\n', Logged));
    }

    [Fact]
    public void Reads_sound_files_and_refuses_others()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        // The u8 literals go out as bare bytes without a length before them. The width of each
        // number counts too: an int fills four bytes, a short two.
        writer.Write("RIFF"u8);
        writer.Write(36 + 8);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        foreach (var value in (short[])[1, 2])
            writer.Write(value);
        writer.Write(8000);
        writer.Write(32000);
        foreach (var value in (short[])[4, 16])
            writer.Write(value);
        writer.Write("data"u8);
        writer.Write(8);
        // Two frames of left and right. Full scale is 32768, so 16384 reads as 0.5 and 32767
        // rounds to 1.
        foreach (var value in (short[])[16384, -16384, 0, 32767])
            writer.Write(value);

        var clip = SoundClip.Read("test", file.ToArray(), ".wav");
        Assert.Equal((2, 8000, 2), (clip.Channels, clip.Rate, clip.Samples.Length / 2));
        Assert.Equal([0.5f, -0.5f, 0, 1], clip.Samples.ToArray().Select(sample => MathF.Round(sample, 2)));
        Assert.Throws<InvalidDataException>(() => SoundClip.Read("broken", new byte[100], ".ogg"));
    }

    [Fact]
    public void A_score_says_where_it_is_wrong()
    {
        const string Beginning = "tempo 120\nharp = string step 1/2\n";
        // At tempo 120 half a beat lasts 0.25 s. The bar has two steps and % repeats it, which
        // makes four steps or one second.
        var clip = SoundClip.Read("score", Encoding.UTF8.GetBytes("loops\n" + Beginning + "harp: A3 . | %\n"), ".score");
        Assert.Equal(1, clip.Length);
        Assert.Equal(-24, Loudness.Of(clip.Samples, clip.Rate), 0.1f);

        foreach (var (line, complaint) in ((string, string)[])
            [("harp: H3", "'H3' is no note"), ("lute: A3", "no part lute"), ("x = horn", "no instrument 'horn'"), ("harp: %", "no bar"), ("", "no notes")])
        {
            var failure = Assert.Throws<InvalidDataException>(() => SoundClip.Read("score", Encoding.UTF8.GetBytes(Beginning + line), ".score"));
            Assert.Contains(complaint, failure.Message);
        }
    }

    /// <summary>Nothing is clipped, what is of one kind is equally loud, and loops go round without a step.</summary>
    [Fact]
    public void The_sounds_of_the_game_are_well_made()
    {
        var content = Path.Combine(Assets.FindContentFolder(), "sound");
        foreach (var file in Directory.GetFiles(content, "*.score", SearchOption.AllDirectories))
        {
            var clip = SoundClip.Read(Path.GetFileName(file), File.ReadAllBytes(file), ".score");
            var samples = clip.Samples;
            var (peak, step) = (0f, 0f);
            // Left and right alternate, so the sample two places back is the previous one of the
            // same side.
            for (var i = 2; i < samples.Length; i++)
                (peak, step) = (Math.Max(peak, Math.Abs(samples[i])), Math.Max(step, Math.Abs(samples[i] - samples[i - 2])));
            Assert.True(peak is > 0.02f and < 0.95f, $"{clip.Name} reaches {peak}");
            // The jump from the last left sample to the first may be no larger than the largest
            // step inside the clip.
            Assert.True(Math.Abs(samples[0] - samples[^2]) <= step, $"{clip.Name} has a seam");

            // The folder that holds the score decides how loud it has to be.
            var level = Path.GetFileName(Path.GetDirectoryName(file)) switch { "music" => -23, "place" => -35, "step" => -31, "fight" => -25, _ => -27 };
            Assert.InRange(Loudness.Of(samples, clip.Rate), level - 5.1f, level + 5.1f);
        }
    }
}
