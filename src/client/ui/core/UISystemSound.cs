/// <summary>The sounds of the screens themselves.</summary>
public sealed class UISystemSound
{
    public string ButtonOnClickSoundPath { get; } = "UI_Button_Click";
    public AudioKey ButtonClickAudioKey { get; set; } = new("UI_Button_Click");
}
