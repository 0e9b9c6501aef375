/*
 * Declares the awakening screen and names the two boards, Info and Quest, it can be asked for.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Awaken : UIBase
{
    public enum BoardType
    {
        Info = 0,
        Quest = 1,
    }
}
