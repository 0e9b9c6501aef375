using Engine;

/// <summary>How a battle ended, and what it brought.</summary>
[PlainTemplate(false)]
public partial class UI_GameResult_Popup : UIPopup
{
    public override bool OnDownBackButton() => false;

    public void InitPlayerDead() { }

    /// <summary>Asks to be revived nearby as soon as that is allowed.</summary>
    public void TryReviveNearRepeating() { }
}
