using Engine;

/// <summary>The areas of the loaded map.</summary>
public partial class AreaManager : Singleton<AreaManager>
{
    /// <summary>Where the player's realm has its first camp on a map; 0 when it has none.</summary>
    public int LoadCampStartPositionID(SceneData scene) => 0;

    public SceneObject CreateAreaGroup() => new("Areas");

    public void ClearAreas() { }

    public void LoadAreas(SceneData scene) { }
}

/// <summary>Stands on the trigger of an area in a map and tells the area who enters and leaves it.</summary>
public partial class AreaCollider : Component;
