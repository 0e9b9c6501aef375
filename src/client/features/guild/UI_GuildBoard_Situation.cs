using Engine;

/// <summary>What the guild says of itself, to its members and to others.</summary>
[PlainTemplate(false)]
public partial class UI_GuildBoard_Situation : UIBase
{
    public enum TabType
    {
        Notice = 0,
        Intro = 1,
    }
}
