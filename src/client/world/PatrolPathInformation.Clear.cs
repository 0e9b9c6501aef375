public partial class PatrolPathInformation
{
    public void Clear() { }
}
