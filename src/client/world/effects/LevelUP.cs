using System.Globalization;
using Engine;

/// <summary>The number in the level-up effect.</summary>
public sealed class LevelUP : Component
{
    public Label LevelText;

    public void SetLevel(int iLevel) => LevelText.Text = iLevel.ToString(CultureInfo.InvariantCulture);
}
