using Engine;

/// <summary>The zones of the loaded map, in which monsters live.</summary>
public partial class ZoneManager : SingletonBehaviour<ZoneManager>
{
    public SceneObject CreateZoneGroup() => new("Zones");

    public void ClearZones() { }

    public void LoadZones(SceneData scene) { }

    public void CreateRespawnObjIndexsOfZone() { }
}
