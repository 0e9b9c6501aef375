using Engine;

/// <summary>A line of talk beside the play field.</summary>
[PlainTemplate(false)]
public partial class UI_Quest_TalkMin : UIBase;

/// <summary>A talk that takes the player's attention.</summary>
[PlainTemplate(false)]
public partial class UI_Quest_TalkMax : UIBase;
