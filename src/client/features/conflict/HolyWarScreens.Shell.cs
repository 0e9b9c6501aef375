using Engine;

public partial class UI_HolyWar : UIBase
{
    public void OnClickDungeon() { }
}

[PlainTemplate(false)]
public partial class UI_HolyWar_ReviveTicket : UIBase;
