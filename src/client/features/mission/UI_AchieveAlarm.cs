using Engine;

/// <summary>Tells of finished achievements.</summary>
[PlainTemplate(false)]
public partial class UI_AchieveAlarm : UIBase;
