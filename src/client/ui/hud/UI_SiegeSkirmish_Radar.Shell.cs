/*
 * Hands out the radar's own object as camera button; switching it off switches off the radar.
 */
using Engine;

namespace Brask.UI.BattleRadar;

public partial class UI_SiegeSkirmish_Radar
{
    public SceneObject CameraTypeBtn => Owner;
}
