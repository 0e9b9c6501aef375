/*
 * Takes the first tab and the goal of the craft screen through a static call, so a caller needs no
 * instance.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Craft : UIBase
{
    public static void SetInitTab(CraftTabType tab, int goal) { }
}
