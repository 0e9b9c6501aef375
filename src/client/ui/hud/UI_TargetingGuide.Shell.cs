public partial class UI_TargetingGuide
{
    /// <summary>
    /// Leaves the guide as it is, whichever actor has died.
    /// </summary>
    public void OnDead(LivingObject actor) { }
}
