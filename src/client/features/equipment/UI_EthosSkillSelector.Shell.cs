public partial class UI_EthosSkillSelector : BComponent
{
    /// <summary>
    /// Hides the selector whatever the item is, null included.
    /// </summary>
    public void UpdateView(InvenItemClient? item) => SetActiveObject(false);
}
