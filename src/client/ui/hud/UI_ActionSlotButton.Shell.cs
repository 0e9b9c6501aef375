public partial class UI_ActionSlotButton : BComponent
{
    /// <summary>
    /// Takes a state and its target but leaves the button unchanged.
    /// </summary>
    public void OnStateAdded(StateData stateData, LivingObject targetObject) { }
}
