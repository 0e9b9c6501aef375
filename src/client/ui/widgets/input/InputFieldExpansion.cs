using Engine;

/// <summary>A text field that takes no letters that the game cannot show. They vanish as soon as they are typed.</summary>
public class InputFieldExpansion : TextInput
{
    private readonly InputGuard guard = new();

    protected override void WhenStarted()
    {
        base.WhenStarted();
        guard.Begin(Text);
        OnChange.Add(text => guard.Check(this, text));
    }
}

/// <summary>The same for the field that it names; the template binds the field's changes to <see cref="OnValueChanged"/>.</summary>
[Addition]
public class UI_InputFieldExpansion : BComponent
{
    private readonly InputGuard guard = new();

    public TextInput m_InputField;

    public void OnValueChanged(string text) => guard.Check(m_InputField, text);

    protected override void WhenStarted() => guard.Begin(m_InputField.Text);
}

/// <summary>Remembers the last text of a field that was allowed.</summary>
internal sealed class InputGuard
{
    private string m_oldWriteText = "";

    /// <summary>Takes what the field says at first, if that is allowed.</summary>
    public void Begin(string text) => m_oldWriteText = ForbiddenKeywordHelper.HasForbiddebUnicode(text) ? "" : text;

    public void Check(TextInput field, string text)
    {
        if (ForbiddenKeywordHelper.HasForbiddebUnicode(text))
            field.Text = m_oldWriteText;
        else
            m_oldWriteText = text;
    }
}
