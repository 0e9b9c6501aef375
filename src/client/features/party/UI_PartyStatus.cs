using Engine;

/// <summary>The members of the party on the play screen.</summary>
[PlainTemplate(false)]
public partial class UI_PartyStatus : UIBase;
