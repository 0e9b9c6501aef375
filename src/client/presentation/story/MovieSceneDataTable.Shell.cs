public partial class MovieSceneData;

public partial class MovieSceneDataTable : Singleton<MovieSceneDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Finds no scene whatever the index, so callers must be ready for null.
    /// </summary>
    public MovieSceneData? GetMovieScene(int index) => null;

    public MovieSceneData? GetMovieSceneFromPool(int index) => null;
}
