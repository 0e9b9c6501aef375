using Engine;

[PlainTemplate(false)]
public partial class UI_Reputation_Increase : UIBase;
