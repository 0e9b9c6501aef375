public partial class EternalSanctumInformation
{
    /// <summary>
    /// Both counts start at 0, so check the total before dividing by it.
    /// </summary>
    public int current_wave_count { get; set; }
    public int total_wave_count { get; set; }

    /// <summary>
    /// Leaves current_wave_count as it is.
    /// </summary>
    public void IncreaseWaveCount() { }

    public int selected_floor { get; set; }

    public int cleared_floor { get; set; }

    public void Initialize() { }

    public void OnSelectCharacter() { }
}
