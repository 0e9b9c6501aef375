/// <summary>An option of a rune.</summary>
public sealed class UI_RunePopupStatusText : UI_StatusTextBase
{
    /// <summary>The part that bonuses add stands before the rest.</summary>
    public bool m_DrawBonusValue;

    /// <param name="compared">The option that the rune's is set against; all of it counts when the other is of another stat, or missing.</param>
    public void Draw(StatusObjectData? stat, StatusObjectData? withoutBonus, bool useGradeColor, bool useCompareTarget, StatusObjectData? compared)
    {
        Owner.Active = stat is not null;
        if (stat is null)
            return;

        var value = m_DrawBonusValue ? Describe(stat, withoutBonus!.Value_Total) : stat.GetDisplayString();
        if (useCompareTarget)
        {
            var change = stat.Value_Total - (compared?.Index == stat.Index ? compared.Value_Total : 0);
            value += change == 0 ? "" : StatusObjectData.GetDisplayString_RichText_WithRoundBrackets(stat.GetDisplayString(change, 0), change > 0);
        }
        if (useGradeColor)
            UpdateView(stat.Name, value, stat.OptionGrade);
        else
            UpdateView(stat.Name, STATUS_NAME_COLOR, value, STATUS_VALUE_COLOR);
    }

    /// <summary>"(+12) 100" for 112, of which bonuses give 12.</summary>
    public static string Describe(StatusObjectData stat, float withoutBonus) => stat.Value_Total == withoutBonus
        ? stat.GetDisplayString()
        : $"<color=#28C31Eff>(+{stat.GetDisplayString(stat.Value_Total - withoutBonus, 0)})</color> {stat.GetDisplayString(withoutBonus, 0)}";
}
