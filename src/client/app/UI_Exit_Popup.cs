using Engine;

/// <summary>Asks whether to leave, and where to.</summary>
[PlainTemplate(false)]
public partial class UI_Exit_Popup : UIPopup
{
    public override bool OnDownBackButton() => false;
}
