/*
 * Turns the options of a rune into rows and draws them in scroll slots. RuneStatusData.Of looks
 * each option up three times: as it is, without bonuses, and one level higher. RuneStatusSlot sets
 * name and colour, then leaves the value to Draw, where one slot shows the current value and the
 * other also the value after reinforcing.
 */
using Engine;

/// <summary>An option of a rune, as it is, without its bonuses, and as the next level makes it.</summary>
public sealed record RuneStatusData(bool m_mainStat, StatusObjectData m_statusCurrent, StatusObjectData m_statusCurrentBonusless, StatusObjectData m_statusReinfored)
{
    /// <summary>A row for each option that the rune has.</summary>
    public static IEnumerable<RuneStatusData> Of(InvenItemClient rune)
    {
        // Runs lazily, as the rows are enumerated. It needs a bonus entry for each option, since
        // both arrays share the position.
        for (var position = 0; position < rune.options.Length; position++)
        {
            var bonus = rune.bonus_options[position];
            // An option without a status gets no row. The other two lookups are taken to succeed
            // whenever this one does.
            if (At(rune.level, bonus) is { } current)
                yield return new(position == 0, current, At(rune.level, 0)!, At(rune.level + 1, bonus)!);

            StatusObjectData? At(int level, byte bonus) => StatusDataTable.instance.GetStatus_Rune(level, rune.grade, (int)rune.options[position], bonus);
        }
    }
}

public abstract class RuneStatusSlot : ScrollViewSlot
{
    private static readonly Color FurtherOption = Extension.FromBytes(170, 190, 255, 255);

    public Label txtName, txtValue;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not RuneStatusData row)
            return;

        txtName.Color = txtValue.Color = row.m_mainStat ? Color.White : FurtherOption;
        txtName.Text = row.m_statusCurrent.Name;
        Draw(row);
    }

    protected abstract void Draw(RuneStatusData row);
}

public sealed class UI_RuneDevelopmentCompound_StatusSlot : RuneStatusSlot
{
    protected override void Draw(RuneStatusData row) => txtValue.Text = row.m_statusCurrent.GetDisplayString();
}

public sealed class UI_RuneDevelopmentReinforce_StatusSlot : RuneStatusSlot
{
    public Label txtAfterValue;

    protected override void Draw(RuneStatusData row)
    {
        var (current, next) = (row.m_statusCurrent, row.m_statusReinfored);
        var change = next.Value_Total - current.Value_Total;
        txtValue.Text = row.m_mainStat ? current.GetDisplayString() : UI_RunePopupStatusText.Describe(current, row.m_statusCurrentBonusless.Value_Total);
        // The bonuses of a further option stand apart, before its value, and stay as they are.
        var bonuses = row.m_mainStat ? 0 : current.Value_Total - row.m_statusCurrentBonusless.Value_Total;
        // With 20 before bonuses, 26 now and 28 next, a further option has bonuses of 6 and shows
        // 22, then the change of 2. A main option going from 100 to 110 shows 110 and 10.
        txtAfterValue.Text = next.GetDisplayString(next.Value_Total - bonuses, 0)
            + (change == 0 ? "" : " " + StatusObjectData.GetDisplayString_RichText_WithRoundBrackets(next.GetDisplayString(change, 0), change > 0));
    }
}
