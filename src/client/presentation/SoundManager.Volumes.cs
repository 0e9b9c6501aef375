using Engine;

// How loud the player wants it, from 0 to 1. It can be set before the manager is there: the title has music too.
public partial class SoundManager
{
    public const string MixerParam_MusicVolume = "MusicVolume";
    public const string MixerParam_SFXVolume = "SFXVolume";
    public const string MixerParam_VoiceVolume = "VoiceChatVolume";

    public static void SetBGMVolumeInPlaying(float volume) => SetVolume(MixerParam_MusicVolume, volume, OutputType.Music);

    public static void SetFxVolumeInPlaying(float volume) => SetVolume(
        MixerParam_SFXVolume, volume, OutputType.SFX, OutputType.UI, OutputType.Ambient, OutputType.VOX, OutputType.N_VOX);

    public static void SetVoiceVolumeInPlaying(float volume) => SetVolume(MixerParam_VoiceVolume, volume, OutputType.VoiceChat);

    private static void SetVolume(string parameter, float volume, params ReadOnlySpan<OutputType> types)
    {
        foreach (var type in types)
            SoundMixer.Group(GroupOf(type)).Parameter = parameter;

        // Ears hear it as an even scale.
        SoundMixer.Set(parameter, SoundMixer.Silent * UtilCode.Pow4(1 - volume));
    }
}
