/// <summary>A move to another server that waits to be made.</summary>
public partial class ServerMovementInfomation
{
    public void Clear() { }
}
