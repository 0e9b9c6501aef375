using Engine;

/// <summary>The options of the game.</summary>
[PlainTemplate(false)]
public partial class UI_Configuration : UIPopup;
