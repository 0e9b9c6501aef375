public partial class UI_AwakenTreeChange_Popup
{
    /// <summary>
    /// Returns at once and opens no popup, whatever the arguments are.
    /// </summary>
    public static void Show(int itemSerial, CharacterDataRecord target, AwakenGrade grade) { }
}
