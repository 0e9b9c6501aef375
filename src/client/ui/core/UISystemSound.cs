using Engine;

/// <summary>The sounds of the screens themselves.</summary>
public sealed class UISystemSound
{
    public string ButtonOnClickSoundPath { get; } = "UI#Button#Click";
    public AudioKey ButtonClickAudioKey { get; set; } = new("UI#Button#Click");

    /// <summary>Plays a sound once over the screens; without a key, or before there is sound, nothing.</summary>
    public static void Play(string? key)
    {
        if (!string.IsNullOrEmpty(key) && SoundManager.instance is var sound && sound.Exists())
            sound.PlayUISoundByKey(key, 0, true, null, LOAD_PRIORITY.SOUND);
    }

    public static void PlayClick()
    {
        if (UIManager.instance is var manager && manager.Exists())
            Play(manager.SystemSound.ButtonClickAudioKey.Key);
    }
}
