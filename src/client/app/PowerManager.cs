/// <summary>Saves power while nobody plays.</summary>
public partial class PowerManager
{
    public void ForceApply() { }
}
