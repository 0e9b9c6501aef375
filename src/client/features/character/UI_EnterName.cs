/// <summary>Asks for a character's name.</summary>
public partial class UI_EnterName : UIPopup
{
    /// <summary>The name is for the server that the character moves to.</summary>
    public void SetServerMovementTitle() { }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }
}
