/*
 * Writes a tutorial's title and description straight to two labels; both properties can be set but
 * not read back.
 */
using Engine;

/// <summary>Names a tutorial at its beginning.</summary>
public sealed class UI_TutorialTitle : UIPopupTweenSeq
{
    public Label m_Title;
    public Label m_Description;

    public override bool Instant => true;

    public string Title
    {
        set => m_Title.Text = value;
    }

    public string Description
    {
        set => m_Description.Text = value;
    }
}
