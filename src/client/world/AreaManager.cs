/// <summary>The areas of the loaded map.</summary>
public partial class AreaManager : Singleton<AreaManager>
{
    /// <summary>Where the player's realm has its first camp on a map; 0 when it has none.</summary>
    public int LoadCampStartPositionID(SceneData scene) => 0;
}
