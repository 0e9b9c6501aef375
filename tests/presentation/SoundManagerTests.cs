/*
 * Tests SoundManager and its tables through a silent SoundSystem: keys, delays, fades, mixes,
 * pooled templates and the lists of sounds. The constructor builds the runtime table from the real
 * content into a temporary folder and opens both together, with two templates made in memory.
 * Sounds may have to load first, so Play steps the host until the callback has come. The last
 * tests go through the shipped tables and the client's source to find keys without a sound.
 */
using System.Text;
using System.Text.RegularExpressions;
using Brask.DataTypes;
using Engine;

namespace Tests.Presentation;

/// <summary>The sounds of the game, played by their keys, without a sound card.</summary>
public sealed class SoundManagerTests : HostTest
{
    private const string Click = "UI#Button#Click", Footstep = "SFX#Step#Earth";

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly SoundManager sounds;
    private readonly SoundSource source;

    public SoundManagerTests() : base(new SoundSystem())
    {
        // The classes of both assemblies are registered before content is opened, since templates
        // name components such as SoundPlayHelper in their text.
        ComponentClass.Register(typeof(SceneObject).Assembly);
        ComponentClass.Register(typeof(SoundManager).Assembly);
        var content = Assets.FindContentFolder();
        TableHelper.BuildBlocks([typeof(RuntimeAudioContainer)], Path.Combine(content, "table"), Path.Combine(folder, SystemDefine.DATA_TABLE_PATH));
        Assets.Open(ContentIndex.Of(content).With(
            [.. ContentIndex.Of(folder).Files, Template("Once"), Template("Repeat")]));
        // The container is static and may still hold what another test has loaded. It is dropped
        // before the manager is made.
        SoundManager.ClearAudioContainer();
        sounds = new SceneObject("sounds").Add<SoundManager>();
        source = new SceneObject("source").Add<SoundSource>();
    }

    /// <summary>
    /// The folder goes last, because the content opened by the constructor includes files in it.
    /// </summary>
    public override void Dispose()
    {
        sounds.ClearPool();
        SoundManager.ClearAudioContainer();
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The option serves as the file's name and as its setting, so a test can pick the behaviour by
    /// the path.
    /// </summary>
    private static ContentFile Template(string option)
    {
        var text = $"""<SoundSource Clip="sound/ui/Notice"><SoundPlayHelper m_soundRepeatOption="{option}" /></SoundSource>""";
        return new($"sound/prefab/{option}.xml", option, () => new MemoryStream(Encoding.UTF8.GetBytes(text)));
    }

    private string ListFile => Path.Combine(folder, "list.xml");

    /// <summary>
    /// The items begin on the second line of the file, which is where the (2) in the expected
    /// complaints comes from. Their keys start with D#C#.
    /// </summary>
    private void WriteList(string items) => File.WriteAllText(ListFile, $"""
        <AUDIO><DOMAIN Key="D"><CATEGORY Key="C">
        {items}
        </CATEGORY></DOMAIN></AUDIO>
        """);

    /// <summary>Plays and tells what the one who waits is given.</summary>
    private (string Path, bool HasClip) Play(string key, float delay = 0, bool oneShot = true)
    {
        (string, bool)? given = null;
        // The callback also comes when nothing will be played, with an empty path and no clip.
        // Without that the wait below would not end.
        sounds.PlayByKey(new AudioKey(key), source, delay, oneShot, (path, clip) => given = (path, clip is SoundClip));
        Await(() => given is not null);
        return given!.Value;
    }

    [Fact]
    public void A_key_plays_on_the_group_of_its_kind_unless_that_is_locked()
    {
        Assert.Equal(("Sound/title/Click", true), Play(Click));
        Assert.Equal(("UI", true), (source.Group, source.IsPlaying));
        source.Stop();

        // A locked group, an unknown key and an empty key give the same answer to the one who
        // waits.
        sounds.LockOutput(SoundManager.OutputType.SFX);
        Assert.Equal(("", false), Play(Footstep));
        Assert.Equal(("", false), Play("UI#Button#Nothing"));
        Assert.Equal(("", false), Play(""));
        sounds.ClearLockOutput();
        Assert.True(Play(Footstep, delay: 0.5f).HasClip);
        // The clip has been handed over, but the sound itself waits for its delay of half a
        // second, which 32 steps carry it past.
        Assert.False(source.IsPlaying);
        Step(32);
        Assert.True(source.IsPlaying);
        // Volume and pitch may vary from one footstep to the next, so ranges are checked.
        Assert.InRange(source.Volume, 0.75f, 1);
        Assert.InRange(source.Pitch, 0.92f, 1.08f);
    }

    [Fact]
    public void A_fade_ends_what_is_played_and_not_what_begins_after_it()
    {
        Play("BGM#Title#Theme", oneShot: false);
        sounds.Stop(source, 0.5f);
        Step(15);
        Assert.InRange(source.Volume, 0.3f, 0.7f);
        // Begins on the same source while it is fading. The old fade must neither lower the new
        // music nor stop it, even long after its half second.
        Play("BGM#Field#Tarsk", oneShot: false);
        Step(60);
        Assert.Equal((1, true, "Tarsk"), (source.Volume, source.IsPlaying, source.Clip!.Name));

        sounds.Stop(source, 0.5f);
        Step(40);
        Assert.False(source.IsPlaying);
    }

    /// <summary>"Menu" starts a mix, "-Menu" ends it, "!" does either in place of all others.</summary>
    [Theory]
    [InlineData("MovieScene Menu", "MovieScene", "-MovieScene", "Menu")]
    [InlineData("VOX VOX", "VOX", "-VOX", "Plain")]
    [InlineData("VOX Menu", "Menu", "-VOX -Menu", "Plain")]
    [InlineData("Menu VoiceChat", "VoiceChat", "-Menu", "VoiceChat")]
    [InlineData("Menu VOX", "Menu", "!Default", "Plain")]
    [InlineData("Menu MovieScene", "MovieScene", "!VOX -VOX", "Plain")]
    public void Of_all_mixes_the_most_important_is_heard(string first, string heard, string then, string heardThen)
    {
        // The rows show the ranks: MovieScene and VoiceChat go before Menu, and Menu before VOX.
        // Starts are not counted, so one "-VOX" ends two of them. In the last row "!VOX" also
        // removes Menu and MovieScene, which is why nothing but Plain remains after "-VOX".
        Do(first);
        Assert.Equal(heard, SoundMixer.Mix.Name);
        Do(then);
        Assert.Equal(heardThen, SoundMixer.Mix.Name);

        void Do(string steps)
        {
            foreach (var step in steps.Split(' '))
            {
                var type = Enum.Parse<SoundManager.SnapshotType>(step.TrimStart('-', '!'));
                if (step[0] == '-')
                    sounds.EndMode(type, SoundManager.ApplyType.Change);
                else
                    sounds.StartMode(type, 0.5f, step[0] == '!' ? SoundManager.ApplyType.Force : SoundManager.ApplyType.Change);
            }
        }
    }

    [Theory]
    [InlineData("Once", 1)]
    [InlineData("Repeat", 2)]
    public void Templates_are_heard_twice_at_once_if_they_say_so(string name, int copies)
    {
        var path = "Sound/Prefab/" + name;
        var first = sounds.PlayImmediate(path, null, SoundManager.OutputType.SFX)!;
        var second = sounds.Play(path, source.Owner, SoundManager.OutputType.UI)!;
        Step();
        // "Once" gives the same source for both calls, while "Repeat" gives two.
        Assert.Equal(copies, new[] { first, second }.Distinct().Count());
        Assert.True(second.IsPlaying);
        // Even a source that is used again has to move to the object that asked last.
        Assert.Same(source.Owner, second.Owner.Parent);

        Step(60 * 6);
        // After six seconds the sound is over and its object is switched off. The next call must
        // take one from the pool instead of making a third.
        Assert.False(second.Owner.Active);
        Assert.Contains(sounds.PlayImmediate(path, null, SoundManager.OutputType.SFX)!, new[] { first, second });
    }

    [Fact]
    public void Keys_with_the_same_hash_find_their_own_sounds()
    {
        // Hashes differ from run to run, so the pair has to be looked for.
        var byHash = new Dictionary<int, int>();
        var (first, second) = (0, 0);
        // TryGetValue sets first to the number that already has this hash, and the loop ends
        // before second is raised, so the two form the pair.
        for (; !byHash.TryGetValue(new AudioKey($"D#C#{second}").Hash, out first); second++)
            byHash.Add(new AudioKey($"D#C#{second}").Hash, second);
        WriteList($"""<ITEM Key="{first}" audio_type="UI"><CLIP Key="a" /></ITEM><ITEM Key="{second}" audio_type="UI"><CLIP Key="b" /></ITEM>""");
        var built = new RuntimeAudioContainer();
        built.Build([ListFile]);
        using var stream = new MemoryStream();
        built.Write(stream);
        stream.Position = 0;

        // Goes through Write and Read because the game uses the written form. A lookup by hash
        // alone would return the same clip for both keys.
        var loaded = (RuntimeAudioContainer)DataAsset.Read(stream, typeof(RuntimeAudioContainer));
        foreach (var (key, clip) in ((int, string)[])[(first, "a"), (second, "b")])
        {
            Assert.True(loaded.Get(new AudioKey($"D#C#{key}"), out var sound));
            Assert.Equal(clip, sound.GetKey(0));
        }
        Assert.False(loaded.Get(new AudioKey(""), out var none) || none.IsValid);
    }

    /// <summary>
    /// In the third row the second A also lacks a CLIP, so the repeated key has to be noticed
    /// first. Broken XML need only name the file.
    /// </summary>
    [Theory]
    [InlineData("""<ITEM Key="A" audio_type="Loud"><CLIP Key="a" /></ITEM>""", "(2): there is no audio_type Loud")]
    [InlineData("""<ITEM Key="A" audio_type="UI" />""", "(2): A has no CLIP")]
    [InlineData("""<ITEM Key="A" audio_type="UI"><CLIP Key="a" /></ITEM><ITEM Key="A" audio_type="UI" />""", "(2): there is already a ITEM A")]
    [InlineData("<ITEM", "list.xml")]
    public void The_list_of_sounds_says_where_it_is_wrong(string items, string complaint)
    {
        WriteList(items);
        Assert.Contains(complaint, Assert.Throws<InvalidDataException>(() => new AudioContainer().LoadFromXML(ListFile)).Message);
    }

    /// <summary>Each key names files that there are.</summary>
    [Fact]
    public void Every_sound_has_its_recordings()
    {
        var list = new AudioContainer();
        var tables = Path.Combine(Assets.FindContentFolder(), "table");
        foreach (var path in Directory.GetFiles(tables, SoundManager.DefaultAudioContainerXML + ".xml", SearchOption.AllDirectories))
            list.LoadFromXML(path);
        // The query is lazy: the clips are loaded when Assert.Empty runs through it.
        var missing = list.AudioClipTable.Values.SelectMany(sound => sound.audioClips).Where(clip => !Assets.Load<SoundClip>(SoundManager.SoundPath + clip).Exists());
        Assert.Empty(missing);
        foreach (var preset in TableSources.Read<BgmPresetData>(Path.Combine(Assets.FindContentFolder(), "table"), "TBL_BGM_PRESET"))
            Assert.All(preset.AudioKey.Split('/'), key => Assert.True(SoundManager.IsExistedKey(key), key));
    }

    [Fact]
    public void Every_key_in_the_code_names_a_sound()
    {
        var files = Directory.GetFiles(Path.Combine(Assets.FindContentFolder(), "../src/client"), "*.cs", SearchOption.AllDirectories);
        // Finds literals that consist of a key and nothing else. Keys put together at run time,
        // such as "SFX#Fight#{key}", do not match and are not checked here.
        var keys = files.SelectMany(file => Regex.Matches(File.ReadAllText(file), @"(?<="")\w+#\w+#\w+(?="")")).Select(match => match.Value);
        Assert.All(keys.Distinct(), key => Assert.True(SoundManager.IsExistedKey(key), key));
    }
}
