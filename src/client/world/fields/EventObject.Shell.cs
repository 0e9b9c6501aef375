public partial class EventObject : BObject
{
    public void SetMapObjectData(MapObjectData data) { }
}
