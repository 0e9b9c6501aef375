using Engine;

[PlainTemplate(false)]
public partial class UI_PlayActionButtons_ControllableObject : UIBase;
