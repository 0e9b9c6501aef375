public partial class MapEventHandler
{
    public void Clear() { }

    public void MonsterDead() { }

    public void EnterZone() { }

    /// <summary>
    /// The body is empty, so calling it changes nothing on the map.
    /// </summary>
    public void ClearMonster() { }

    public void Active() { }
}
