using Engine;

/// <summary>The click of a button of the title, where there is no <see cref="SoundManager"/> yet.</summary>
[Addition]
public sealed class UI_ButtonPlayWav : Component, IClickTarget
{
    [Optional] public SoundClip? m_AudioClip;

    public void WhenClicked(Pointer pointer) => OnPointerClick();

    public void OnPointerClick()
    {
        var intro = Loaded.First<Main_Intro>();
        if (!m_AudioClip.Exists() || !intro.Exists() || SoundManager.instance.Exists())
            return;

        var source = intro.UIAudioSource;
        source.Volume = 1;
        source.PlayOnce(m_AudioClip);
    }
}
