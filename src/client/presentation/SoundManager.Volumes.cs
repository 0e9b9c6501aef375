using Engine;

// How loud each kind of sound is, from 0 to 1. It can be set before the manager is there.
public partial class SoundManager
{
    public static void SetBGMVolumeInPlaying(float volume) => SoundMixer.Set("MusicVolume", ToDecibels(volume));

    public static void SetFxVolumeInPlaying(float volume) => SoundMixer.Set("SFXVolume", ToDecibels(volume));

    public static void SetVoiceVolumeInPlaying(float volume) => SoundMixer.Set("VoiceChatVolume", ToDecibels(volume));

    /// <summary>Ears hear it as an even scale.</summary>
    private static float ToDecibels(float volume) => SoundMixer.Silent * UtilCode.Pow4(1 - volume);
}
