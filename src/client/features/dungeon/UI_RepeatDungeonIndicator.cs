using Engine;

/// <summary>Says that a dungeon is repeated by itself.</summary>
[PlainTemplate(false)]
public partial class UI_RepeatDungeonIndicator : UIBase;
