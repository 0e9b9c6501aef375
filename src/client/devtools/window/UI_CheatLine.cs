using Engine;

/// <summary>The name of a cheat, a field if it takes a text, and the button that sends it. Enter does so too.</summary>
public sealed class UI_CheatLine : BComponent
{
    private CheatAction? action;

    public Label m_Name;
    public TextInput m_Input;
    public Button m_Apply;

    public void Show(CheatAction shown)
    {
        action = shown;
        Owner.Name = m_Name.Text = shown.Name;
        if (m_Input.Placeholder is Label hint)
            hint.Text = shown.Hint ?? "";
        m_Input.Owner.Active = shown.Hint is not null;
    }

    public void OnClickApply() => action?.Run(m_Input.Text);
}
