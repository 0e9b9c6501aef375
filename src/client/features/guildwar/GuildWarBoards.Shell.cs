using Engine;

[PlainTemplate(false)]
public partial class UI_GuildWar : UIBase;

[PlainTemplate(false)]
public partial class UI_GuildWarBoard_Rank : UIBase;
