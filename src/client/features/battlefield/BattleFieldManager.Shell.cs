public partial class BattleFieldManager : SingletonBehaviour<BattleFieldManager>
{
    public Action<int>? OnChangeProgressBattlefield;

    public Action<int>? OnChangeCloseBattlefield;

    public FIELD_STATE CurrentFieldState { get; private set; }
    public float PlayerRemainPlayTime { get; private set; }
    public float StateRemainSec { get; private set; }
    public BattleFieldRuleData? SelectRuleData { get; set; }

    public bool CanJoinAnyProgressBattleField() => false;

    public BATTLEFIELD_CAN_JOIN_RESULT CanJoinProgressBattleField(int ruleIndex) => BATTLEFIELD_CAN_JOIN_RESULT.CLOSED;

    public void StartBattleSceneJoin(uint mapIndex) { }

    public void ExitBattleField(bool openBattleFieldPage, SceneData? target) { }

    public void CheckEffectFieldBossZone(MonsterObject monster) { }

    public void AddBattleFieldTraceMonster(MonsterObject monster) { }

    public void AddOrUpdateBattleFieldTraceMonster(MonsterObject monster) { }

    public void RemoveBattleFieldTraceMonster(MonsterObject monster) { }

    public void ClearBattleFieldTraceMonster() { }

    public void OnCharacterContextInfo(HostPlayerContextBattleField context) { }

    public void SetState(FIELD_STATE state, float remainSec) { }

    public List<MonsterObject> BattleFieldTraceMonsterList { get; } = [];

    public eTraceTarget GetTypeByMobIndex(int mobIndex) => eTraceTarget.eNone;

    public int BattleFieldJoinEndMarginMinute => 0;
}

public enum eTraceTarget
{
    eNone = -1,
    eGoldBox = 0,
    eDragonBoss = 1,
    eEliteMonster = 2,
    eHalidom = 3,
}
