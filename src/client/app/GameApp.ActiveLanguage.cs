public partial class GameApp
{
    public static Languages ActiveLanguage { get; set; }
}
