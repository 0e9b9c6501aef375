using Engine;

// Which of the player's volumes each group of sounds follows.
public partial class SoundManager
{
    protected override void WhenCreated()
    {
        base.WhenCreated();
        SoundMixer.Group("Music").Parameter = "MusicVolume";
        SoundMixer.Group("SFX").Parameter = "SFXVolume";
        SoundMixer.Group("UI").Parameter = "SFXVolume";
        SoundMixer.Group("Ambient").Parameter = "SFXVolume";
        SoundMixer.Group("VoiceChat").Parameter = "VoiceChatVolume";
    }
}
