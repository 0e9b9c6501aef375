using Engine;

[PlainTemplate(false)]
public partial class UI_Timer_ControllableObject : UIBase;
