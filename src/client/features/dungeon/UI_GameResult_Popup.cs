using Engine;

/// <summary>How a battle ended, and what it brought.</summary>
[PlainTemplate(false)]
public partial class UI_GameResult_Popup : UIPopup
{
    public override bool OnDownBackButton() => false;
}
