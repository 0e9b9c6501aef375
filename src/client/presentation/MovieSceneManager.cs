/// <summary>Plays cut-scenes.</summary>
public partial class MovieSceneManager : SingletonBehaviour<MovieSceneManager>
{
    /// <summary>
    /// Starts false, and only this class can set it.
    /// </summary>
    public bool IsMovieSceneMode { get; private set; }
}
