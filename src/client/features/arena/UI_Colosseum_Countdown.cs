using Engine;

/// <summary>Three, two, one. Its template has it all, and lasts as long as the phase.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Countdown : UIBase;
