using static UI_StatusTextBase;

public static class StatLines
{
    /// <summary>Shows a stat with what an operation would add to it. Without a stat the line is hidden.</summary>
    public static void ShowStat(this UI_StatusText line, StatusObjectData? now, StatusObjectData? expected = null)
    {
        line.SetActiveObject(now is not null);
        if (now is null)
            return;

        var gain = expected is null || expected.Value_Total == now.Value_Total ? "" : expected.GetDisplayStringWithOther(now);
        line.UpdateView(now.Name, STATUS_NAME_COLOR, now.GetDisplayString(), STATUS_VALUE_COLOR, gain);
    }
}
