/*
 * Opens the dye screen: the call with four arguments passes none on to Open().
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_HairColor_DYE : UIBase
{
    public enum eColorDyeType
    {
        eHair = 2,
        eSkin = 3,
        eEye = 4,
    }

    public void Open(ItemClient dye, CharacterObject figure, eColorDyeType colorType, UIPage_Inventory page) => Open();
}
