/*
 * Gives callers a rune popup whose methods have empty bodies, so calling them changes nothing.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_RunePopupDetail : UIPopup
{
    public XAction<UI_RunePopupDetail> OnClosed { get; } = new();

    public void SetDataSource(InvenItemClient rune) { }

    public void UpdateView(bool showName, bool showOptions) { }

    public void HideOptionBonus() { }
}
