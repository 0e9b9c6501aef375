using Engine;

public partial class UI_HolyWar : UIBase;

[PlainTemplate(false)]
public partial class UI_HolyWar_ReviveTicket : UIBase;
