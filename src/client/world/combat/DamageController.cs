/// <summary>What damage does to an actor.</summary>
public partial class DamageController
{
    /// <summary>The actor dies at once.</summary>
    public void Suicide() { }
}
