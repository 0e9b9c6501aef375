public partial class PortalEventObject : EventObject
{
    /// <summary>
    /// Gives 0 for every portal, whatever the portal's own data says.
    /// </summary>
    public int GetLinkedMapID() => 0;
}
