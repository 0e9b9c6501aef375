using Engine;

public partial class UI_SiegeSkirmish_Radar
{
    public SceneObject CameraTypeBtn => Owner;
}
