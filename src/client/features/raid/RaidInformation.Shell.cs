public partial class EternalSanctumInformation
{
    public E_ATTRIBUTE_OPTION_TYPE SelectedAttributeType => E_ATTRIBUTE_OPTION_TYPE.BEAST;

    public IndunRuleData? GetFloorData(IndunTypes mode) => null;

    public EternalSanctumData SelectedTower { get; } = new();

    public void ClearPref() { }

    public void Init_Dungeon() { }

    public void Clear_Dungeon() { }

    public bool is_party_mode { get; set; }
    public bool give_up { get; set; }

    public int current_wave_count { get; set; }
    public int total_wave_count { get; set; }

    public void IncreaseWaveCount() { }

    public IndunRuleData? GetFloorData() => null;

    public int selected_floor { get; set; }

    public int cleared_floor { get; set; }

    public void Initialize() { }

    public void OnSelectCharacter() { }

    public void InivitedTower() { }
}

public partial class EternalSanctumIndicatorInformation()
    : TimeCheckIndicatorInformation(IndicatorTarget.EternalSanctum, E_CONTENT_TYPE.TOWER_SINGLE);

public partial class DimensionRaidIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.DimensionRaid, E_CONTENT_TYPE.DIMENSIONRAID);

public partial class GenocideDungeonIndicatorInformation()
    : IndicatorInformation(IndicatorTarget.GeoncideDungeon, E_CONTENT_TYPE.GENOCIDE_DUNGEON);

public partial class EternalSanctumData
{
    public void UpdateDungonClear(SC_IndunResult result) { }
}
