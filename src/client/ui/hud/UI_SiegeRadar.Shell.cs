using Engine;

public partial class UI_SiegeRadar
{
    public SceneObject CameraTypeBtn => Owner;
}
