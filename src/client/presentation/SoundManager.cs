using Engine;

/// <summary>Plays all sounds and the music of each scene, and mixes them for what is on the screen.</summary>
public partial class SoundManager : SingletonBehaviour<SoundManager>
{
    /// <summary>What kind of sound it is. Each has a group of its own in the mixer, with the same name.</summary>
    public enum OutputType
    {
        SFX = 0,
        Music = 1,
        UI = 2,
        Ambient = 3,

        /// <summary>Spoken by those who tell the story.</summary>
        VOX = 4,

        /// <summary>Spoken by whoever stands around.</summary>
        N_VOX = 5,
        VoiceChat = 6,
    }

    [Flags]
    public enum OutputTypeFlag : byte
    {
        SFX = 1,
        Music = 2,
        UI = 4,
        Ambient = 8,
        VOX = 16,
        N_VOX = 32,
        VoiceChat = 64,
    }

    /// <summary>A sound and how many seconds to wait before it.</summary>
    public record struct SoundKeyDelay(string Key, float Delay);

    /// <summary>The folder of the recordings.</summary>
    public const string SoundPath = "Sound/";
    public const string SoundPathOfUI = "Sound/UI";
    public const string SoundPathOfCreature = "Sound/SFX/Common";

    /// <summary>The document that lists all sounds.</summary>
    public const string DefaultAudioContainerXML = "OrlinAudioContainer";

    public static RuntimeAudioContainer? audioContainer { get; private set; }

    private readonly SimpleCoroutine m_SimpleCoroutine = new();

    /// <summary>The next use reads it anew: the prologue has one of its own.</summary>
    public static void ClearAudioContainer() => audioContainer = null;

    internal static string GroupOf(OutputType type) => type switch
    {
        OutputType.SFX => nameof(OutputType.SFX),
        OutputType.Music => nameof(OutputType.Music),
        OutputType.UI => nameof(OutputType.UI),
        OutputType.Ambient => nameof(OutputType.Ambient),
        OutputType.VOX => nameof(OutputType.VOX),
        OutputType.N_VOX => nameof(OutputType.N_VOX),
        _ => nameof(OutputType.VoiceChat),
    };

    private static RuntimeAudioContainer? Container =>
        audioContainer.Exists() ? audioContainer : audioContainer = RuntimeAudioContainer.Load();

    protected override void WhenStarted()
    {
        if (FieldManager.instance is var field && field.Exists())
            field.OnFieldBossBattleStateChangedEvent.Add(OnFieldBossBattleStateChanged);
    }

    protected override void WhenDestroyed()
    {
        // The title has no mixes.
        SoundMixer.ChangeTo(SoundMix.Plain, DefaultMode.duration);
        if (FieldManager.instance is var field && field.Exists())
            field.OnFieldBossBattleStateChangedEvent.Remove(OnFieldBossBattleStateChanged);
    }

    protected override void EachFrame()
    {
        ReturnFinished();
        AdvanceMusic();
        m_SimpleCoroutine.Update();
        GetTestInput();
    }
}
