public partial class LivingObjectUtilityController
{
    /// <summary>
    /// Gives a constant without reading health; LivingObject.IsDie works from the health values.
    /// </summary>
    public bool IsDead() => false;
}
