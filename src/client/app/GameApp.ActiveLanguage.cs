using System.Globalization;

public partial class GameApp
{
    public static Languages ActiveLanguage { get; set; }

    /// <summary>How the player reads dates and numbers.</summary>
    public static CultureInfo ActiveCultureInfo => CultureInfo.GetCultureInfo(ActiveLanguage == Languages.Korean ? "ko-KR" : "ja-JP");
}
