using Engine;

/// <summary>Counts down to the player's revival.</summary>
[PlainTemplate(false)]
public partial class UI_WaitRevive : UIBase
{
    public void StartCount(WeekDayDungeonRuleData rule) { }
}
