using Engine;

/// <summary>Colours for hair, skin and eyes.</summary>
[PlainTemplate(false)]
public partial class UI_HairColor_DYE : UIBase;
