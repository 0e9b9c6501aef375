public partial class UI_ActionSlotPad
{
    public void SetListener(InputListenBehaviourActionPad listener) { }
}
