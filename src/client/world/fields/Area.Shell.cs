/*
 * Tells which realm an area belongs to; where the area does not exist, the realm that may enter
 * the current scene counts, and NONE when there is no scene.
 */
using Engine;

public partial class Area : BObject
{
    public AreaData? CurAreaData { get; set; }

    public E_REALM GetRealm() => E_REALM.NONE;

    public static E_REALM GetRealm(Area? area) => area.Exists() ? area.GetRealm() : SceneManager.instance.CurrentScene?.CanEnterRealm ?? E_REALM.NONE;
    public static AreaStateTypes GetAreaState(Area? area) => GetRealm(null) == E_REALM.NONE ? AreaStateTypes.Battle : AreaStateTypes.Sanctuary;
}
