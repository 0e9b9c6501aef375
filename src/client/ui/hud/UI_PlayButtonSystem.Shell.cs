using Engine;

public partial class UI_PlayButtonSystem
{
    public SceneObject? CamButtonContainer => null;
}
