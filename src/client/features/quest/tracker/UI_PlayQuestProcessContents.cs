/*
 * Gives one quest step's row its three looks by setting the font size, colour, strike-through line
 * and target mark. The looks are derived from the font size saved in OnAwake, so that has to run
 * before a setter.
 */
using Engine;

/// <summary>A row for the description of one step: ahead, current, or struck through.</summary>
public sealed class UI_PlayQuestProcessContents : UIBase
{
    private const float Shrink = 3, LineOverhang = 4;

    private static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    public Label m_questProcessDesc;
    public Image m_completeLine;
    public SceneObject m_targetMark;

    private float baseFontSize;

    public override void OnAwake() => baseFontSize = m_questProcessDesc.FontSize;

    /// <summary>
    /// Leaves the strike-through line alone; SetQuestProcessDesc is what hides it on a row used
    /// again.
    /// </summary>
    public void SetQuestProcessing() => (m_questProcessDesc.FontSize, m_questProcessDesc.Color, m_targetMark.Active) = (baseFontSize, Color.White, true);

    public void SetQuestProcessDesc(string description)
    {
        Dim();
        (m_questProcessDesc.Text, m_completeLine.Owner.Active) = (description, false);
    }

    public void SetCompleteQuestProcess()
    {
        Dim();
        (m_completeLine.Owner.Active, m_targetMark.Active) = (true, false);
        // Measured after Dim, because the smaller font gives a narrower text: 100 wide gets a line
        // of 104.
        m_completeLine.Box.Width = m_questProcessDesc.Measure(m_questProcessDesc.Text).X + LineOverhang;
    }

    /// <summary>
    /// Subtracts from the saved size, not the current one, so repeated calls don't shrink the text
    /// further.
    /// </summary>
    private void Dim() => (m_questProcessDesc.FontSize, m_questProcessDesc.Color) = (baseFontSize - Shrink, Grey);
}
