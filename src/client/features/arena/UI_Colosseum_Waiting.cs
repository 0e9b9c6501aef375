using Engine;

/// <summary>Says that not all fighters are here yet. Its template has it all.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Waiting : UIBase;
