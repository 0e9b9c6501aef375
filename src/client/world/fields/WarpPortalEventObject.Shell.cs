public partial class WarpPortalEventObject : EventObject
{
    /// <summary>
    /// Starts as false; Area.WarpPortal picks a portal without asking for it.
    /// </summary>
    public bool IsActivePortal { get; set; }
}
