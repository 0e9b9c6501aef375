using Engine;

/// <summary>Announces a field boss.</summary>
[PlainTemplate(false)]
public partial class UI_BossAppear_Alarm : UIBase;
