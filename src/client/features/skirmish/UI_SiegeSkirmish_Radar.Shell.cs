/*
 * Exposes the owner of the camera button; SetArea ignores its argument and returns false.
 */
using Engine;

namespace Brask.UI.BattleRadar;

[PlainTemplate(false)]
public partial class UI_SiegeSkirmish_Radar : UI_BattleRadar
{
    public SceneObject CameraTypeBtn => m_ChangeCameraTypeButton.Owner;

    public bool SetArea(Area? area) => false;
}
