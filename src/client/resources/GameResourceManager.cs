using Engine;

public partial class GameResourceManager : SingletonObject<GameResourceManager>
{
    /// <summary>A data asset by its path; null when there is none.</summary>
    public T? LoadTable<T>(string assetPath) where T : DataTableBase => Assets.Load<T>(assetPath);
}
