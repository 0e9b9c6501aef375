/// <summary>Shows how a box is opened.</summary>
public partial class BoxOpenDirector
{
    public static bool IsRunning { get; set; }
}
