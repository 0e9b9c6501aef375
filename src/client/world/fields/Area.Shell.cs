public partial class Area : BObject
{
    public AreaData? CurAreaData { get; set; }

    public E_REALM GetRealm() => E_REALM.NONE;
}
