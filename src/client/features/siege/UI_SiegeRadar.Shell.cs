/*
 * Builds the siege radar on the general battle radar, giving access to the object that owns its
 * camera button, and lets a commander marker remember the recall popup last handed to it.
 */
using Engine;

namespace Brask.UI.BattleRadar;

[PlainTemplate(false)]
public partial class UI_SiegeRadar : UI_BattleRadar
{
    public SceneObject CameraTypeBtn => m_ChangeCameraTypeButton.Owner;

    public bool SetArea(Area? area) => false;
}

public partial class UI_SiegeRecallPopup : Component;

public partial class UI_SiegeRadarCommanderMarker : UI_Marker
{
    public UI_SiegeRecallPopup? ConnectedRecallPopup { get; private set; }

    public void SetRecallPopup(UI_SiegeRecallPopup recallPopup) => ConnectedRecallPopup = recallPopup;

    public void PlayRecallEffect() { }

    public void StopRecallEffect() { }
}
