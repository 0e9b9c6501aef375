public partial class Main_Intro
{
    /// <summary>A developer's start, without the intro.</summary>
    public static bool UseTool { get; set; }
}
