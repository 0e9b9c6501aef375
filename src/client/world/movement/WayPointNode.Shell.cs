using Engine;

public partial class WayPointNode : Component;
