using Engine;

/// <summary>The missions of a player who came back.</summary>
[PlainTemplate(false)]
public partial class UI_NewReturnMission : UIBase;
