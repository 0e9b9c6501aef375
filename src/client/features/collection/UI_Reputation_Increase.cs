using Engine;

/// <summary>Tells of a higher reputation.</summary>
[PlainTemplate(false)]
public partial class UI_Reputation_Increase : UIBase;
