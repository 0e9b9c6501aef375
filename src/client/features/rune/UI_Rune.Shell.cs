/*
 * Numbers the states and inventory tabs of the rune UI; its two properties return constants, so
 * neither changes with what is shown.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Rune : UIBase
{
    public enum States
    {
        None = 0,
        RuneInformation = 1,
        PutOn = 2,
        DevUpgrade = 3,
        DevCompose = 4,
        DevReinforce = 5,
        DevDecompose = 6,
    }

    public enum TabInventory
    {
        Rune = 0,
        Material = 1,
        HolyRune = 2,
    }

    public int ComparedRuneSerial => 0;

    public bool IsDevelopmentActive => false;
}
