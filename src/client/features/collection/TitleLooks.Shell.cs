/*
 * Draws the look of a title: one class colours the label of its name, the other holds the images
 * behind it.
 */
using Engine;

[Addition]
public partial class TitleColorChanger : Component
{
    public Label m_Text;

    public void UpdateColor(Color nameColor, IReadOnlyList<Color>? changeColors, float changeTime) => m_Text.Color = nameColor;
}

[Record]
public partial class TitleBackground
{
    public Image m_ImageBackground = null!;
    public Image m_ImageBackgroundIcon = null!;

    public Image ImageBackground => m_ImageBackground;

    public void UpdateView(bool enable, string bg, string bgIcon, Color bgColor) { }

    /// <summary>
    /// Switches the background image only; the icon's own image is not touched here.
    /// </summary>
    public void Hide() => m_ImageBackground.ShowIf(false);
}
