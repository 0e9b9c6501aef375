public partial class UI_EthosSkillSelectorPopup : UIPopup
{
    /// <summary>
    /// Made once with the popup and never replaced, so listeners stay attached to it.
    /// </summary>
    public XAction OnSelectorClosed { get; } = new();

    public bool IsSelectorOpened => false;

    public bool UpdateView(InvenItemClient? weapon) => false;

    public void CloseEthosSkillSelector() { }
}
