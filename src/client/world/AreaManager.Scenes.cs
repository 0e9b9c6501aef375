/*
 * Hands out a new scene object named "Areas" at each call and keeps no reference to it.
 */
using Engine;

public partial class AreaManager
{
    public SceneObject CreateAreaGroup() => new("Areas");

    public void ClearAreas() { }

    public void LoadAreas(SceneData scene) { }
}
