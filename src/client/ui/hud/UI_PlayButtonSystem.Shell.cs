/*
 * Offers no camera button container, so callers must expect null; its calls change nothing.
 */
using Engine;

public partial class UI_PlayButtonSystem
{
    public SceneObject? CamButtonContainer => null;

    public void HideTopRightGroup() { }

    public void ShowTopRightGroup() { }

    public void OnClick_PartyStatusItem() { }
}
