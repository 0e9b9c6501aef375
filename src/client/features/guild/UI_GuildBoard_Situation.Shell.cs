/*
 * Declares the board's tabs with the numbers used as indices.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_GuildBoard_Situation : UIBase
{
    public enum TabType
    {
        Notice = 0,
        Intro = 1,
    }
}
