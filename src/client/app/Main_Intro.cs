using System.Collections;
using Engine;

/// <summary>Leads from the start of the program to the game.</summary>
public partial class Main_Intro : Component
{
    /// <summary>A developer's start, without the intro.</summary>
    public static bool UseTool { get; set; }

    /// <summary>The next intro logs in to the server chosen last.</summary>
    public static bool SkipServerSelect { get; set; }

    /// <summary>The way through the intro, from its first step on.</summary>
    public IEnumerator CoInit()
    {
        yield break;
    }
}
