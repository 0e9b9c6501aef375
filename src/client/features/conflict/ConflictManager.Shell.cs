public partial class ConflictManager : Singleton<ConflictManager>
{
    /// <summary>
    /// In seconds; 0 is passed as the value to fall back on.
    /// </summary>
    public float HolyWarStartMargin =>
        CommonConfigDataTable.instance.FindFloatValue(CommonConfigData.Keys.HolyWarUserDivisionStartCountdownSeconds, 0);

    /// <summary>
    /// Starts as NONE, the state with value 0, and can be set only from within the class.
    /// </summary>
    public E_CONFLICT_EVENT_STATE CurrentConflictStateType { get; private set; }
    /// <summary>
    /// Listeners receive the type first and the state second.
    /// </summary>
    public XAction<E_FIELD_CONFLICT, E_CONFLICT_EVENT_STATE> OnConflictStateChanaged { get; } = new();

    public void Clear() { }

    public void ClearConflictObjects() { }

    public void LoadConflictObjects(SceneData scene) { }

    public void UpdateHolyWarInfo() { }

    public void StartHolyWarJoin() { }

    public void ExitHolyWarField(bool openPage, SceneData? target) { }

    /// <summary>
    /// False wherever the player stands, so a caller never takes the branch for someone inside.
    /// </summary>
    public bool IsPlayerInConflictArea() => false;

    /// <summary>
    /// No chase is ever reported as running, which fits the empty stop methods below.
    /// </summary>
    public bool UseAutoConflictChase => false;

    public void StopAutoConflictChase() { }

    public void StopConflictChase() { }

    /// <summary>
    /// Can be set from outside, unlike the state, and starts as NONE.
    /// </summary>
    public E_FIELD_CONFLICT CurrentConflictType { get; set; }
    public E_REALM CurrentWinningRealm { get; set; }
    public int GetBuffCount() => 0;

    public void OnPlayerDead() { }

    public void UpdatePlayerArea(List<Area>? areas) { }

    public void ReregisterPlayerConflictAreaToServer() { }

    public XAction<bool> OnPlayerIsInConflictArea { get; } = new();

    /// <summary>
    /// False even for the winning realm.
    /// </summary>
    public bool IsConflictBossEnabled => false;

    /// <summary>
    /// 0 seconds, so a caller sees no time left.
    /// </summary>
    public float CurrentRemainSeconds => 0;

    /// <summary>
    /// 0 stands for no map.
    /// </summary>
    public int CurrentConflictMapIndex => 0;

    /// <summary>
    /// Null until OnHolyDungeonOpenInfo has stored a first message; later ones replace it.
    /// </summary>
    public SC_HolyDungeonOpenInfo? InfoPacket { get; private set; }

    public void OnHolyDungeonOpenInfo(SC_HolyDungeonOpenInfo message) => InfoPacket = message;

    /// <summary>
    /// Null at all times, so a caller must test it before use.
    /// </summary>
    public Area? CurrentConflictArea => null;

    public int GetHolyWarResult(int mapIndex) => 0;

    /// <summary>
    /// Both kinds of base conquest share one area type with the holy war. DEATH_MATCH and NONE have
    /// none of their own and give AreaTypes.None, which a caller has to expect.
    /// </summary>
    public static AreaTypes ConflictTypeToAreaType(E_FIELD_CONFLICT type) => type switch
    {
        E_FIELD_CONFLICT.AREA_CONQUEST => AreaTypes.A_Conquest,
        E_FIELD_CONFLICT.BASE_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST2 or E_FIELD_CONFLICT.HOLY_WAR => AreaTypes.B_Conquest,
        _ => AreaTypes.None,
    };

    public void SetHolyWarData(ConflictData? data) { }

    public void OnHolyWarJoin(SC_HolyWarJoin reply) { }
}
