/// <summary>The battlefields: which are open, and the one that the player fights on.</summary>
public partial class BattleFieldManager : SingletonBehaviour<BattleFieldManager>
{
    /// <summary>One opened; with its row of the timetable.</summary>
    public Action<int>? OnChangeProgressBattlefield;

    /// <summary>One closed; with its row of the timetable.</summary>
    public Action<int>? OnChangeCloseBattlefield;

    public FIELD_STATE CurrentFieldState { get; private set; }
    public float PlayerRemainPlayTime { get; private set; }
    public float StateRemainSec { get; private set; }
    public BattleFieldRuleData? SelectRuleData { get; private set; }

    public bool CanJoinAnyProgressBattleField() => false;

    public BATTLEFIELD_CAN_JOIN_RESULT CanJoinProgressBattleField(int ruleIndex) => BATTLEFIELD_CAN_JOIN_RESULT.CLOSED;

    public void StartBattleSceneJoin(uint mapIndex) { }

    /// <param name="target">Where the player goes from there; his last field if there is none.</param>
    public void ExitBattleField(bool openBattleFieldPage, SceneData? target) { }
}
