/// <summary>The ways that can be flown.</summary>
public partial class AirRouteManager : Singleton<AirRouteManager>
{
    public void Load(SceneData scene) { }
}
