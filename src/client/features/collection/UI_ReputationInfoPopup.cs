/*
 * Lists the reputation grades and scrolls to the one that holds the character's level. The popup
 * passes the table's rows to the scroll view, and each UI_ReputationInfoSlot draws one of them.
 * The character's own grade goes through ShowCurrent, with level, gauge and the next level's
 * stats; the others go through ShowOther, with level range and totals. Both write the same three
 * stat lines through SetStats.
 */
using System.Globalization;
using Engine;

/// <summary>All grades of reputation: how far the character is in its own, and what the others give.</summary>
public sealed class UI_ReputationInfoPopup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    protected override void WhenStarted()
    {
        var grades = ReputationGradeDataTable.instance;
        m_ScrollView.SetData(grades.All);
        // If no grade holds the level, the list is left unscrolled.
        if (grades.GetDataByLevel(UserDataStorage.ReputationInfo.Value.Level) is { } current)
            m_ScrollView.Ensure(grades.All.IndexOf(current), false);
    }
}

/// <summary>A grade of reputation.</summary>
public sealed class UI_ReputationInfoSlot : ScrollViewSlot
{
    public UI_NameValueComponent m_AttackStatus, m_DefenceStatus, m_HpStatus;
    public Image m_ReputationIcon;
    public Label m_ReputationGradeName, m_ReputationGradeTitle, m_ReputationGrade;

    /// <summary>For the character's own grade.</summary>
    public SceneObject m_CurrentSlot, m_AfterStatus;
    public Label m_CurrentLevel, m_NextAttack, m_NextDefence, m_NextHP;
    public UI_Gauge m_Gauge;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ReputationGradeData grade)
            return;

        var reputation = UserDataStorage.ReputationInfo.Value;
        var isCurrent = grade.Holds(reputation.Level);
        m_ReputationIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(grade.IconName);
        (m_ReputationGradeName.Text, m_ReputationGradeName.Color) = (grade.Name, grade.GradeColor);
        // Both groups of objects are set on each call, so a slot that is given another grade keeps
        // nothing of the former one visible.
        m_CurrentSlot.Active = m_AfterStatus.Active = m_Gauge.Owner.Active = isCurrent;
        m_ReputationGrade.Owner.Active = m_ReputationGradeTitle.Owner.Active = !isCurrent;
        if (isCurrent)
            ShowCurrent(reputation);
        else
            ShowOther(grade);
    }

    private void ShowCurrent(ReputationInformation reputation)
    {
        m_CurrentLevel.Text = reputation.Level.ToString(CultureInfo.InvariantCulture);
        var levels = ReputationDataTable.instance;
        // The row is found by points, not by level. Without one only the level text has been
        // written.
        if (levels.GetDataByReputation(reputation.Reputation) is not { } row)
            return;

        // At the last level there is no next row, so the current one stands in and the differences
        // come out as 0.
        var next = levels.GetData(reputation.Level + 1) ?? row;
        // The gauge runs within the current level, so it takes the points gained since the level
        // began and not the total.
        m_Gauge.Initialize(ReputationInfoPanel.PointsWithin(row, reputation.Reputation), row.XPToNextLevel);
        SetStats(TextEnum.REPUTATION_UI_CURRENT_ATK, row.StatusAttack, row.StatusDefence, row.StatusHP);
        m_NextAttack.Text = NextText(row.StatusAttack, next.StatusAttack);
        m_NextDefence.Text = NextText(row.StatusDefence, next.StatusDefence);
        m_NextHP.Text = NextText(row.StatusHP, next.StatusHP);
    }

    private void ShowOther(ReputationGradeData grade)
    {
        // A grade from level 11 to 20 reads "11~20".
        m_ReputationGrade.Text = $"{grade.LevelMin}~{grade.LevelMax}";
        SetStats(TextEnum.REPUTATION_UI_MAX_ATK, grade.AttackTotal, grade.DefenceTotal, grade.HPTotal);
    }

    /// <param name="attackName">Those of defence and health follow it.</param>
    private void SetStats(TextEnum attackName, int attack, int defence, int health)
    {
        m_AttackStatus.Set(attackName.Text(), TextEnum.REPUTATION_UI_NUMBER_FORMAT.Text(attack));
        // Counts on from the attack name, so the three names must stay consecutive in TextEnum for
        // both the current and the maximum texts.
        m_DefenceStatus.Set((attackName + 1).Text(), TextEnum.REPUTATION_UI_NUMBER_FORMAT.Text(defence));
        m_HpStatus.Set((attackName + 2).Text(), TextEnum.REPUTATION_UI_NUMBER_FORMAT.Text(health));
    }

    /// <summary>
    /// Shows the next level's full value with the gain after it: from 1200 to 1500 it writes 1500
    /// in colour and passes 300 on for the brackets.
    /// </summary>
    private static string NextText(int now, int next) =>
        $"+<color=#FFE664>{next.ToString("#,##0", CultureInfo.CurrentCulture)}</color> {StatusObjectData.GetDisplayString_RichTotalDeltal_WithRoundBrackets(next - now, "")}";
}
