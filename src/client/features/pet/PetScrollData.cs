/// <summary>A row of the detail page: a title, or a stat with the range of its values.</summary>
public sealed class PetScrollData
{
    public PetScrollData(StatusObjectData stat) => StatusObjectData = MinStatusObjectData = MaxStatusObjectData = stat;

    public PetScrollData(string? title) => RandomStatusTitle = title ?? "";

    public StatusObjectData? StatusObjectData { get; }
    public StatusObjectData? MinStatusObjectData { get; private set; }
    public StatusObjectData? MaxStatusObjectData { get; private set; }

    /// <summary>Not empty for a title.</summary>
    public string RandomStatusTitle { get; } = "";

    /// <summary>Widens the range if the value is of the row's stat; false if not.</summary>
    public bool CheckStatusObjectData(StatusObjectData? newStat)
    {
        if (newStat is null || newStat.Index != StatusObjectData?.Index)
            return false;

        if (newStat.Value_Total < MinStatusObjectData!.Value_Total)
            MinStatusObjectData = newStat;
        if (newStat.Value_Total > MaxStatusObjectData!.Value_Total)
            MaxStatusObjectData = newStat;
        return true;
    }
}
