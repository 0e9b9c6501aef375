using Engine;

[PlainTemplate(false)]
public partial class UI_HairColor_DYE : UIBase;
