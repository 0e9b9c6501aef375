/*
 * Shows the title of the next growth step while it is enabled, redraws on growth notices, and
 * opens the assignment page on a click.
 */
using Engine;

/// <summary>The line of the side panel that names the next step of the growth assignment.</summary>
[PlainTemplate(false)]
public sealed class UI_GrowAssignmentInGame : UIBase
{
    public Button m_Button;
    public Label m_TextTitle;
    public SceneObject m_PanelNormal, m_PanelHasReward;

    public void OnButtonClick() => UIManager.instance.PageController.Open<UIPage_GrowAssignment>(true, UIPageBase.UIPageType.UIPage_Lobby);

    public void UpdateView()
    {
        var step = UserDataStorage.GrowAssignmentInfo.NextStep();
        UpdateViewText(step?.Title ?? "", step?.HasReward ?? false);
        // With no step left, the title above has already fallen back to an empty one, and the
        // whole line is hidden.
        if (step is null)
            SetActiveObject(false);
    }

    protected override void WhenEnabled()
    {
        WhileShown.AddGrowthListener(UpdateView);
        // Draws once by hand, so that the line does not have to wait for a growth notice to be
        // filled.
        UpdateView();
    }

    private void UpdateViewText(string text, bool hasReward)
    {
        m_TextTitle.Text = $"{TextEnum.GROW_ASSIGNMENT_TITLE.Text()} {text}";
        (m_PanelNormal.Active, m_PanelHasReward.Active) = (!hasReward, hasReward);
    }
}
