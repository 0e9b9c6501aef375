/// <summary>The battlefields: which are open, and the one that the player fights on.</summary>
public partial class BattleFieldManager : SingletonBehaviour<BattleFieldManager>
{
    /// <summary>One opened; with its row of the timetable.</summary>
    public Action<int>? OnChangeProgressBattlefield;

    /// <summary>One closed; with its row of the timetable.</summary>
    public Action<int>? OnChangeCloseBattlefield;

    public bool CanJoinAnyProgressBattleField() => false;
}
