using Engine;

[PlainTemplate(false)]
public partial class UI_PartyStatus : UIBase;
