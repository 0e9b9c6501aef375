/// <summary>The running game. It comes after the intro, stays over all scenes and goes with the way back to the intro.</summary>
public partial class GameApp : SingletonBehaviour<GameApp>
{
    /// <summary>The films that open a map play each time.</summary>
    public static bool repeatMovieSceneIntro { get; set; }
}
