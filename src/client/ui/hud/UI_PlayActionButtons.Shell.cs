public partial class UI_PlayActionButtons
{
    /// <summary>
    /// Stores no state, so it needs no matching OffActionButtonUI call.
    /// </summary>
    public void OnActionButtonUI(ActionButtonState state) { }

    public void OffActionButtonUI(ActionButtonState state) { }

    public void UpdateSlotPad() { }
}
