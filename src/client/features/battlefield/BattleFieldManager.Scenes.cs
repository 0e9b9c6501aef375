public partial class BattleFieldManager
{
    public FIELD_STATE CurrentFieldState { get; private set; }
    public float PlayerRemainPlayTime { get; private set; }
    public float StateRemainSec { get; private set; }
    /// <summary>
    /// Can be null, so a reader has to allow for no rule being selected.
    /// </summary>
    public BattleFieldRuleData? SelectRuleData { get; private set; }

    /// <summary>
    /// Answers CLOSED whatever the index, so a caller that goes on only with SUCCESS stops here.
    /// </summary>
    public BATTLEFIELD_CAN_JOIN_RESULT CanJoinProgressBattleField(int ruleIndex) => BATTLEFIELD_CAN_JOIN_RESULT.CLOSED;

    public void StartBattleSceneJoin(uint mapIndex) { }

    /// <param name="target">Where the player goes from there; his last field if there is none.</param>
    public void ExitBattleField(bool openBattleFieldPage, SceneData? target) { }
}

/// <summary>
/// The values are set explicitly and skip 1 and 2, so a number cast to this type may match no name.
/// </summary>
public enum BATTLEFIELD_CAN_JOIN_RESULT
{
    SUCCESS = 0,
    BEFORE_START = 3,
    CLOSED = 4,
    CLOSING_TIME_NEAR = 5,
}

public partial class BattleFieldRuleData
{
    public int Index { get; set; }
}
