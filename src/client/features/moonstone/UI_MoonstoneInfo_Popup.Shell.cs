public partial class UI_MoonstoneInfo_Popup : UIPopup
{
    /// <summary>
    /// Leaves the popup as it is, whatever the character.
    /// </summary>
    public void Show(CharacterObjectData character) { }
}
