public partial class AreaData
{
    public E_REALM Realm { get; set; }
    public int StartPositionID { get; set; }
}
