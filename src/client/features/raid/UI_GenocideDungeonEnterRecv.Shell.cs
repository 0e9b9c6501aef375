/*
 * Declares a popup with a settable OK callback and two empty methods.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_GenocideDungeonEnterRecv : UIPopup
{
    public Action? OnOK { get; set; }

    public void Init(string text, int mapIndex) { }

    public void SetAutoCountDown(float seconds) { }
}
