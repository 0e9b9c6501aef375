public partial class SiegeSkirmishManager : SingletonBehaviour<SiegeSkirmishManager>
{
    /// <summary>
    /// Set ContentsType before raising this, since SiegeSkirmishSchedule reads the property and not
    /// the argument. It is null without subscribers.
    /// </summary>
    public Action<E_SIEGE_SKIRMISH_CONTENTS_TYPE>? OnContentsType;

    public E_SIEGE_SKIRMISH_CONTENTS_TYPE ContentsType { get; set; }

    /// <summary>
    /// May be null; the schedule then passes on null as its next opening.
    /// </summary>
    public SiegeSkirmishTimeTableData? SiegeSkirmishTime { get; set; }

    public void Clear() { }

    public SiegeSkirmishRuleData? SelectRuleData { get; set; }
    public int SpecializeIndex => 0;

    public void SetState(FIELD_STATE state, float remainSec) { }

    public void UpdatePlayerAreas(List<Area>? areas) { }

    public void EnteringSiegeSkirmishField(uint mapIndex) { }

    public void ShowRewardForNoEnterSiegeSkirmish() { }
}
