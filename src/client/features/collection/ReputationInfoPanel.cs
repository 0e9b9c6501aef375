/*
 * Shows the reputation level as text, icon and gauge, and opens the details on a click. Enabling
 * the panel binds UpdateView to the stored reputation for as long as it is shown. Each update
 * finds the level's row from the points, not from the stored Level, and PointsWithin turns the
 * total into the points gained inside that level.
 */
using Engine;

/// <summary>The level of reputation and the way to the next one, in the header of a screen.</summary>
public sealed class ReputationInfoPanel : BComponent
{
    public Image m_reputationIcon;
    public Label m_gradeText;
    [Optional] public Label? m_gradeBeforeText;
    [Optional] public UI_Gauge? m_gauge;
    [Optional] public Button? m_viewInfo;

    public void OnClickViewInfo() => UIManager.instance.Open<UI_ReputationInfoPopup>();

    protected override void WhenEnabled()
    {
        WhileShown.Bind(UserDataStorage.ReputationInfo, UpdateView);
        // The button is optional, so a layout without it still works.
        if (m_viewInfo.Exists())
            WhileShown.Add(m_viewInfo.OnClick, OnClickViewInfo);
    }

    private void UpdateView(ReputationInformation information, ParameterType param)
    {
        // No row fits negative points, or points at or beyond the last level's total; the panel
        // then keeps what it showed before.
        if (ReputationDataTable.instance.GetDataByReputation(information.Reputation) is not { } row)
            return;

        (m_gradeText.Text, m_gradeText.Color) = ($"{row.Level}{TextEnum.UI_Skill_3429.Text()}", row.GetReputationColor());
        // One below the current level, so level 1 shows 0 here.
        m_gradeBeforeText.Write($"{row.Level - 1}{TextEnum.UI_Skill_3429.Text()}");
        m_reputationIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.IconName);
        // With 200 points to the next level, which begins at 300, this level starts at 100, so a
        // total of 150 fills 50 of 200.
        if (m_gauge.Exists())
            m_gauge.Initialize(PointsWithin(row, information.Reputation), row.XPToNextLevel);
    }

    /// <summary>The highest level is always full.</summary>
    public static float PointsWithin(ReputationData level, long reputation) =>
        level.Level == ReputationDataTable.instance.MaxLevel ? level.XPToNextLevel : reputation - (level.NextLevelTotalXP - level.XPToNextLevel);
}
