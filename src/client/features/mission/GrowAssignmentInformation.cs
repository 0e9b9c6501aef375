/// <summary>How far the growth assignments are done.</summary>
public partial class GrowAssignmentInformation
{
    public void Clear() { }
}
