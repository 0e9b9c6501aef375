using Engine;

[PlainTemplate(false)]
public partial class UI_SpecialDungeon_Daily : UIBase;
