/*
 * Gives callers a close event to subscribe to, and a view update that changes nothing.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_MoonstonePopupInfo : UIPopup
{
    public XAction OnCloseEvent { get; } = new();

    public void UpdateView(InvenItemClient moonstone) { }
}
