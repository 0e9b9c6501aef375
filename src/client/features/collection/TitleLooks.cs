using Engine;

/// <summary>Writes the name of a title in its colour, or runs through its colours.</summary>
[Addition]
public sealed class TitleColorChanger : Component
{
    private IReadOnlyList<Color>? m_CurrentChangeColors;

    public Label m_Text;

    /// <param name="changeColors">The colours that the name runs through; none for a name that stays as it is.</param>
    /// <param name="changeDuration">Seconds from one colour to the next.</param>
    public void UpdateColor(Color color, IReadOnlyList<Color>? changeColors, float changeDuration)
    {
        if (changeColors is not { Count: > 0 })
        {
            Stop();
            m_Text.Color = color;
            return;
        }

        // Name plates write their title every frame.
        if (ReferenceEquals(m_CurrentChangeColors, changeColors) || m_CurrentChangeColors?.SequenceEqual(changeColors) == true)
            return;

        Stop();
        m_CurrentChangeColors = changeColors;
        m_Text.Color = changeColors[0];
        var cycle = Tweens.Sequence();
        for (var i = 1; i <= changeColors.Count; i++)
            cycle.Append(m_Text.ColorTo(changeColors[i % changeColors.Count], changeDuration).Eased(Ease.InOutExpo));
        cycle.Tagged(this).Looped();
    }

    protected override void WhenDestroyed() => Stop();

    private void Stop()
    {
        if (m_CurrentChangeColors is null)
            return;

        m_CurrentChangeColors = null;
        Tweens.StopTagged(this);
    }
}

/// <summary>What lies behind the name of a title, and the icon on it.</summary>
[Record]
public sealed class TitleBackground
{
    private string m_LastBackground = "", m_LastBackgroundIcon = "";

    public Image m_ImageBackground = null!;
    public Image m_ImageBackgroundIcon = null!;

    public Image ImageBackground => m_ImageBackground;

    public void UpdateView(bool enable, string bg, string bgIcon, Color bgColor)
    {
        m_ImageBackground.Color = bgColor;
        Show(m_ImageBackground, enable ? bg : "", ref m_LastBackground);
        Show(m_ImageBackgroundIcon, enable ? bgIcon : "", ref m_LastBackgroundIcon);
    }

    public void Hide() => m_ImageBackground.ShowIf(false);

    /// <summary>Only a new name is looked up.</summary>
    private static void Show(Image image, string sprite, ref string last)
    {
        image.Enabled = sprite != "";
        if (sprite == last)
            return;

        last = sprite;
        if (sprite != "")
            GameResourceManager.instance.GetSpriteFromPoolAsync(sprite, image);
    }
}
