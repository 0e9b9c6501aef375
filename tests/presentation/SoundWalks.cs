using Brask.DataTypes;
using Engine;

namespace Tests.Presentation;

public class SoundWalks
{
    [Fact]
    public void Music_keeps_its_order_and_stays_stopped_while_tracks_load() => Walk.Run(FieldSounds);

    private static void FieldSounds()
    {
        using var walk = Walk.InField(new(), WalkSetup.Unseen);
        var sounds = SoundManager.instance;
        var music = SceneManager.instance.SceneInfo!.backgroundMusic!;
        walk.Await(() => music.IsPlaying, "the field's music", seconds: 5);

        // None of these has been loaded. The first is short, so that its end is soon reached.
        sounds.PlayBGM(new BgmPresetData { AudioKeyList = [new("UI#Count#Go"), new("BGM#Field#Marsh"), new("BGM#Field#Canyon")] }, resetSequence: false);
        sounds.StopBGM();
        walk.Await(() => music.Clip!.Name == "Go", "the first track", seconds: 5);
        Assert.False(music.IsPlaying);

        sounds.PlayBGM();
        Assert.True(music.IsPlaying);
        walk.Await(() => music.Clip!.Name != "Go", "the next track", seconds: 10);
        walk.StepSeconds(0.5);
        Assert.Equal(("Marsh", true), (music.Clip!.Name, music.IsPlaying));

        var voice = walk.Player.m_AudioSource!;
        sounds.PlayByKey(new AudioKey("SFX#Fight#Potion"), walk.Player);
        walk.Await(() => voice.IsPlaying, "the hero's sound", seconds: 5);
        sounds.StopAll(walk.Player);
        Assert.False(voice.IsPlaying);

        // Monsters that fall together drop their coins with one sound, which is not louder for their number.
        sounds.PlayByKey(new AudioKey(DropCoin.COIN_DROP_AUDIO_KEY), walk.Player);
        sounds.PlayUISoundByKey(DropCoin.COIN_DROP_AUDIO_KEY);
        walk.Await(() => voice.IsPlaying, "the coins", seconds: 5);
        Assert.False(sounds.GetAudioSource(SoundManager.OutputType.SFX)!.IsPlaying);
        sounds.StopAll(walk.Player);

        // On arrival in a field his steps wait for all that is more urgent. They are not made up for at once.
        sounds.ClearPool();
        foreach (var key in (string[])["Swing", "SwingHeavy", "Punch", "Bow", "Cast", "Fire", "Explosion", "Frost", "Wind", "Slam", "Thorns", "Buff", "Roar", "Dash", "Bite", "Spit"])
            sounds.PreLoadSound($"SFX#Fight#{key}", LOAD_PRIORITY.IMMEDIATELY);
        for (var steps = 0; steps < 5; steps++)
            sounds.PlayByKey(new AudioKey("SFX#Step#Earth"), walk.Player);
        // Two long frames are over before any machine has loaded them.
        (var usual, walk.Frame) = (walk.Frame, Clock.LongestFrame);
        walk.Step(2);
        walk.Frame = usual;
        walk.Watch = () => Assert.False(voice.IsPlaying);
        walk.StepSeconds(2);
        walk.Watch = null;

        // Its recording has to be loaded first, too.
        MovieSceneManager.instance.PlayBGM("Sound/MUSIC/BGM", "BGM#Film#Boss");
        var film = MovieSceneManager.instance.Owner.GetAllBelow<SoundSource>()[^1];
        walk.Await(() => film.IsPlaying, "the cut-scene's music", seconds: 5);
        Assert.InRange(film.Volume, 0, 0.2);
        walk.StepSeconds(0.6);
        Assert.Equal(1, film.Volume);

        // A fight against a field boss begins during this one and ends during the next: the field's music only changes its track.
        FieldManager.instance.AllowFieldBossBattle = true;
        foreach (var (isFighting, track) in new[] { (true, "FieldBoss"), (false, "Tarsk") })
        {
            MovieSceneManager.instance.PlayBGM("Sound/MUSIC/BGM", "BGM#Film#Boss");
            FieldManager.instance.OnFieldBossBattleStateChanged(isFighting, default);
            walk.Await(() => music.Clip!.Name == track, track, seconds: 5);
            Assert.False(music.IsPlaying);
            MovieSceneManager.instance.StopBGM();
            Assert.Equal((track, true), (music.Clip!.Name, music.IsPlaying));
        }

        // The button of automatic play clicks as those beside it.
        walk.Press("PlayType/Manual");
        Assert.True(sounds.GetAudioSource(SoundManager.OutputType.UI)!.IsPlaying);
    }
}
