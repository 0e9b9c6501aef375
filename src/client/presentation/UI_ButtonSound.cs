using Engine;

/// <summary>The click of a button, or another sound in its place.</summary>
[Addition]
public sealed class UI_ButtonSound : Component, IClickTarget
{
    private AudioKey m_overrideOnClickSoundKey;

    /// <summary>Clicks like all buttons.</summary>
    public bool m_isDefaultKey = true;
    public bool m_isMute;
    public string m_overrideOnClickSoundPath = "";

    public void WhenClicked(Pointer pointer) => OnPointerClick();

    public void OnPointerClick()
    {
        var sounds = SoundManager.instance;
        if (m_isMute || !sounds.Exists())
            return;

        if (!m_isDefaultKey)
            sounds.PlayUISoundByKey(m_overrideOnClickSoundKey);
        else if (GameAppPrePlay.IsPrePlay)
            sounds.PlayUISoundByKey(GameAppPrePlay.instance.ButtonClickAudioKey);
        else if (UIManager.instance is var screens && screens.Exists())
            sounds.PlayUISoundByKey(screens.SystemSound.ButtonClickAudioKey);
    }

    /// <summary>For a button that clicks when it is pressed, not when it is let go. It says so itself.</summary>
    public void OnPointerDown()
    {
        CrashReporter.instance.Log("UI_ButtonSound_Down : " + GetNameStack());
        OnPointerClick();
    }

    /// <summary>The button and the screen that it stands on, for reports.</summary>
    public string GetNameStack()
    {
        var frame = Owner.GetAbove<UIFrame>();
        if (!frame.Exists())
            return Owner.Name;

        var text = frame.Owner.Get<UI_BMessageBox>() is var box && box.Exists() ? box.TextContents : "";
        return $"{Owner.Name} < {frame.Owner.Name} msg:{text}";
    }

    protected override void WhenCreated() => m_overrideOnClickSoundKey = new(m_overrideOnClickSoundPath);
}
