/*
 * Gives the radar's own object as its camera button, so hiding that button hides the whole radar.
 */
using Engine;

namespace Brask.UI.BattleRadar;

public partial class UI_SiegeRadar
{
    public SceneObject CameraTypeBtn => Owner;
}
