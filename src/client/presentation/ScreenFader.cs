/// <summary>Darkness over the whole screen that comes and goes.</summary>
public partial class ScreenFader
{
    public bool IsEnabled() => false;

    public void SetToClear() { }

    public void SetFadeToClear(float fadeTime, float blackAlpha) { }
}

public partial class MovieSceneManager
{
    public ScreenFader m_screenFader { get; } = new();
}
