public sealed partial class ConflictManager
{
    /// <summary>
    /// In seconds; 0 is passed as the value to fall back on.
    /// </summary>
    public float HolyWarStartMargin =>
        CommonConfigDataTable.instance.FindFloatValue(CommonConfigData.Keys.HolyWarUserDivisionStartCountdownSeconds, 0);

    /// <summary>
    /// The last message received, or null before the first. Each new one replaces it whole.
    /// </summary>
    public SC_HolyDungeonOpenInfo? InfoPacket { get; private set; }

    public void UpdateHolyWarInfo() { }

    public void UpdateAlarm(SC_ConflictFieldNoti notice) { }

    public void StartHolyWarJoin() { }

    public void ExitHolyWarField(bool openPage, SceneData? target) { }

    /// <summary>
    /// No buffs are counted, whatever the state of the war.
    /// </summary>
    public int GetBuffCount() => 0;

    public void OnHolyDungeonOpenInfo(SC_HolyDungeonOpenInfo message) => InfoPacket = message;

    /// <summary>
    /// The same result, 0, for every map.
    /// </summary>
    public int GetHolyWarResult(int mapIndex) => 0;

    public void SetHolyWarData(ConflictData? data) { }

    public void OnHolyWarJoin(SC_HolyWarJoin reply) { }

    public void OnConflictPlayEvent(SC_ConflictPlayEvent notice) { }
}
