using Engine;

/// <summary>A text field that takes no letters that the game cannot show. They vanish as soon as they are typed.</summary>
public class InputFieldExpansion : TextInput
{
    protected override void WhenStarted()
    {
        base.WhenStarted();
        OnChange.Add(text => Text = ForbiddenKeywordHelper.WithoutForbiddenUnicode(text));
    }
}

/// <summary>The same for the field that it names; the template binds the field's changes to <see cref="OnValueChanged"/>.</summary>
[Addition]
public class UI_InputFieldExpansion : BComponent
{
    public TextInput m_InputField;

    public void OnValueChanged(string text) => m_InputField.Text = ForbiddenKeywordHelper.WithoutForbiddenUnicode(text);
}
